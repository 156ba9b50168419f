/*
 * Keeps its own copy of one war record and builds a list of numbered rows from it. When a newer
 * record with the same declareID comes in, it replaces the copy, banner and list are drawn again,
 * and an open OpenHelpSlotWindow is told to close. Taps on the rows come back here: a free slot
 * runs join(), which checks the player before a march is set up, and a locked one runs unlock().
 * The showsSlots flag and a timer of one second take the open slots away shortly before the armies
 * set out.
 */
#include "game/screens/alliance/war/AllianceBattleInfoController.h"
#include "game/core/constants/items.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/alliance/war/OpenHelpSlotWindow.h"
#include "game/screens/alliance/war/rallyRows.h"
#include "game/screens/marches/setup/MarchController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include <algorithm>

void AllianceBattleInfoController::loadView()
{
    setTitle(i18n("alliance_battle"));
    load("alliance_rally_page.csb");
    banner->setData(rally);
    panel_banner->addChild(banner);
    list->setDelegateClass([this] { return GetAllResourceCell(); });

    // showsSlots tells what the last build of the rows showed, so this refreshes when the time
    // runs down to one second and not again on later ticks: the rebuild itself sets the flag to
    // false.
    every(1, [this] {
        if (showsSlots && isSettingOut())
            list->refreshView();
    });
    gViewEvent().on(this, event_declaredata_change, [this](const DeclarationRecord &war) { changed(war); });
    gViewEvent().on(this, event_declaredata_back, [this] { leaveIfOver(); });
}

TableViewController::Rows AllianceBattleInfoController::GetAllResourceCell()
{
    // Has to be set before the slots are counted, since the count depends on it and the timer in
    // loadView() compares against it.
    showsSlots = !isSettingOut();
    const int armies = int(rally.armyList.size());
    // Once the rally sets out, the rows are just the armies. Before that its owner gets rows up to
    // MaxHelpSlot, others no more than are unlocked. Were MaxHelpSlot 8, with 2 armies and a
    // maxArmyCount of 4, the owner would see armies in 1 and 2, free slots in 3 and 4 and locked
    // ones in 5 to 8; another player would see 1 to 4.
    const int slots = !showsSlots ? armies
                      : isOwn()   ? MaxHelpSlot
                                  : std::min(rally.maxArmyCount, MaxHelpSlot);
    TableViewController::Rows rows;
    for (int slot = 1; slot <= slots; ++slot) {
        if (slot <= armies)
            rows.push_back(tableRow<SupportArmyCell>(SupportArmyCell::Data{slot, rally.armyList[slot - 1]}));
        else if (slot <= rally.maxArmyCount)
            rows.push_back(tableRow<RallySlotCell>(RallySlotCell::Data{slot, false, [this] { join(); }}));
        else
            rows.push_back(tableRow<RallySlotCell>(RallySlotCell::Data{slot, true, [this] { unlock(); }}));
    }
    return rows;
}

bool AllianceBattleInfoController::isOwn() const
{
    return rally.atkData.playerID == playerMgr().GetPlayerid();
}

void AllianceBattleInfoController::changed(const DeclarationRecord &war)
{
    // The event brings records of other rallies too, so the ID decides. The copy is replaced
    // before the list is refreshed, because the rows are built from it.
    if (war.declareID == rally.declareID) {
        rally = war;
        banner->setData(rally);
        list->refreshWithLine();
        gViewEvent().dispatch(event_Return_OpenSlot_Back);
    }
}

void AllianceBattleInfoController::leaveIfOver()
{
    // The event carries no record. Whether the rally is over is read from the declare list: an ID
    // that is no longer in it closes the page.
    const bool listed = std::ranges::count(AllianceExtLogic::GetDeclareList(), rally.declareID,
                                           &DeclarationRecord::declareID) > 0;
    if (!listed)
        closePage(*this);
}

void AllianceBattleInfoController::join() const
{
    const MapBlockCate target = rally.defData.blockCate;
    // One level above the highest beaten is still allowed: a player who has beaten level 7 may
    // join against level 8, while level 9 brings up the tip.
    const int strongest = playerMgr().GetBeatedLevel() + 1;
    if (target == Block_Monster && WorldMapLT::GetLV(rally.defData.blockID) > strongest)
        return popUnlockTip(i18n("monster_not_unlock_title", {{"lv", strongest}}));
    if (rally.timeInfo.remaining() <= 0)
        return say(i18n("tip_alliance_help_tip"));
    if (isOwn())
        return say(i18n("tip_alliance_helpself_tip"));
    if (std::ranges::count(rally.armyList, playerMgr().GetPlayerid(), &DeclarationRecord::Army::playerID))
        return say(i18n("tip_errdefine_89011"));
    // The march goes to the tile of the rally's owner, not to the target. It may take as many
    // troops as the rally still has room for: with a maxCapacity of 50000 and 32000 gathered,
    // maxCount is 18000.
    const MarchParam march{.point = rally.atkData.point,
                           .mType = BattleQueue_AllianceHelp,
                           .maxCount = rally.maxCapacity - rally.curTroopCount(),
                           .moveTime = rally.timeInfo,
                           .declareID = rally.declareID};
    // No monster minds his peace shield; where it has been killed, there is open land.
    if (target == Block_Monster || target == Block_Ldle)
        openOver<MarchController>(march);
    else
        MarchController::March(march);
}

void AllianceBattleInfoController::unlock() const
{
    // The price is looked up by the present maxArmyCount, so it is good for the next slot alone.
    // That is why changed() sends the event that closes this window.
    make<OpenHelpSlotWindow>(RallyBanner, AllianceExtLogic::GetOpenHelpSlotItemCount(rally.maxArmyCount))
        ->open();
}
