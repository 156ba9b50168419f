/*
 * What the player can do with a marching army, shared by the rows and windows that show one: call
 * it back, hasten it, go to it and look at what it holds. The functions keep no state; they read
 * the march given to them and pass the work on to the managers, the pages or a popup. The tables
 * are built separately from the window that shows them, so one window serves both troops and
 * resources.
 */
#include "game/screens/marches/armies/armyActions.h"
#include "game/core/constants/items.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/reports/reportLines.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/goods/PropWindow.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/MoreInformation.h"
#include <algorithm>

namespace
{
InfoSection resourcesOf(const ArmyData &army)
{
    InfoSection section{.tbHead = {i18n("items_type_resource"), i18n("title_troop_count")}};
    for (const auto &[resource, amount] : army.GetResource())
        section.tbData.push_back(
            {{DescriptionLT::GetName(resource), DescriptionLT::GetIcon(resource)}, amount});
    return section;
}
}

// The ID of the item that a recall uses up, or 0 when it is free. Only an army on the move costs
// one, and not if it is bound for a throne building.
std::int64_t takenByRecall(const MarchRecord &march)
{
    return march.isMarching() && !WorldMapLT::throneIdAt(march.target) ? TOWN_PORTIAL : 0;
}

void recallMarch(const MarchRecord &march, std::function<void()> sent)
{
    // Holds copies, not the march itself, because it may run long after this function has
    // returned, when the item window is done.
    const auto recall = [armyID = march.armyInfo.armyID, sent = std::move(sent)] {
        armyMgr().ReqCallBackArmy(armyID);
        if (sent)
            sent();
    };
    // Goes out at once if it is free or an item is in the bag; otherwise the item window gets the
    // recall as its callback.
    if (!takenByRecall(march) || bagMgr().GetCountByOID(TOWN_PORTIAL) >= 1)
        return recall();
    // Lets the item window learn that the march has left the queue, when a recall would have no
    // use.
    const auto hasArrived = [queue = march.queueID] {
        return !std::ranges::count(worldMapMgr().GetCityBattleQueue(), queue, &MarchRecord::queueID);
    };
    make<PropWindow>(PropWindow::Prop{.objID = TOWN_PORTIAL, .useCallback = recall, .isOver = hasArrived})
        ->open(Layer::UpperWindows);
}

void openSpeedUp(const MarchRecord &march)
{
    // Must be set before the screen opens. It writes to the shared time record, although the march
    // is const, so the march needs a timeInfo.
    march.timeInfo->queueCate = MarchQue;
    screens().openSpeedUp(march.timeInfo);
}

void gotoArmy(const MarchRecord &march)
{
    // Armies that stand still, and rallies, are found at their target. One on the move is found by
    // its queueID, as its place changes.
    if (!march.isMarching() || march.cate == BattleQueue_AllianceBattle)
        return jumpToTile(march.target);
    gNavigationController()->gotoArmyPos(march.queueID);
    gNavigationController()->popToRootViewController();
}

InfoSection troopTable(const ArmyData &army)
{
    InfoSection section{
        .tbHead = {i18n("title_tropp_name"), i18n("title_troop_count"), i18n("lab_disabled_soldier")},
        .isReversal = true};
    for (const Troop &troop : army.GetTroopList())
        if (troop.count || troop.cureCount)
            section.tbData.push_back(
                {{troopNameWithLevel(troop.troopID, troop.lv), TroopIcon::headOf(troop.troopID)},
                 troop.count,
                 troop.cureCount});
    return section;
}

void showArmyTable(std::int64_t armyID, const InfoSection &table)
{
    std::vector<InfoSection> sections;
    const ArmyData *own = armyMgr().GetArmyData(armyID);
    // The hero's section comes first and only for an army that armyMgr knows; for others the table
    // stands alone.
    if (const std::int64_t hero = own ? own->GetHeroID().ObjectID : 0; hero > 0)
        sections.push_back(
            {.tbHead = {i18n("hero_title"), i18n("level")},
             .tbData = {{{DescriptionLT::GetName(hero), DescriptionLT::GetIcon(hero)}, own->GetHeroLv()}}});
    sections.push_back(table);
    const WindowFrame frame{.title = i18n("title_troop_detail"), .wType = WindowType::Custom, .Cheight = 500};
    make<MoreInformation>(MoreInformation::Contents{.frame = frame, .info = sections, .evenColumns = true})
        ->open();
}

void showArmyData(const MarchRecord &march)
{
    const std::int64_t armyID = march.armyInfo.armyID;
    // Nothing opens for an army that armyMgr doesn't have. A trade march shows its goods, others
    // their troops.
    if (const ArmyData *army = armyMgr().GetArmyData(armyID))
        showArmyTable(armyID, march.cate == BattleQueue_Business ? resourcesOf(*army) : troopTable(*army));
}
