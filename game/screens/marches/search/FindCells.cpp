/*
 * Fills the cards for what a search found: monsters, fields and cities. The monster card stores
 * its FoundTile and its handlers read it, so setData() must come before a tap. A monster may
 * vanish while its card is shown, so attacking and going there first check with mapSearchMgr()
 * through isStillThere(), which reports a missing one by event. The field and city cards keep just
 * the tile, in their tap handler, and open a window about it.
 */
#include "game/screens/marches/search/FindCells.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/marches/marchTexts.h"
#include "game/screens/marches/tiles/OtherCityInfoLayer.h"
#include "game/screens/marches/tiles/ResBlockInfoLayer.h"
#include "game/screens/marches/tiles/tileActions.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/numberColors.h"
#include "game/ui/placing.h"
#include "game/ui/screenJumps.h"

namespace
{
std::string nameWithLevel(const BlockData &tile)
{
    return ofLevel(levelText(WorldMapLT::GetLV(tile.blockID)), tileName(tile));
}
}

// --- Monsters

FindMonsterCell::FindMonsterCell()
{
    UseCSBFile("monster_cell.csb");
    panel_icon->onTap([this] {
        popUnlockTip(DescriptionLT::GetDes(found.tile->blockID), {found.tile->point.x, found.tile->point.y});
    });
    btn_attack->onTap([this] { attack(); });
    btn_go->onTap([this] { goThere(); });
}

void FindMonsterCell::setData(const FoundTile &monster)
{
    found = monster;
    const BlockData &tile = *found.tile;
    showFitted(*img_icon, DescriptionLT::GetIcon(tile.blockID));
    lab_name->setText(nameWithLevel(tile));
    lab_pos->setText(i18n("find_monster_point", {{"X", tile.point.x}, {"Y", tile.point.y}}));
    lab_time->setText(getTimeStringBySeconds(found.time));
    // With level 11 beaten, a monster of level 12 shows the tip, yet its button stays on; an
    // attack under way is what turns the button off.
    lab_tip->setVisible(found.isAttcking || WorldMapLT::GetLV(tile.blockID) > playerMgr().GetBeatedLevel());
    lab_tip->setText(found.isAttcking ? i18n("attck_monstering") : i18n("not_attck_monster_tip"));
    btn_attack->setEnabled(!found.isAttcking);
}

bool FindMonsterCell::isStillThere() const
{
    // The list is fetched anew. The monster counts as there if an entry has the same point and
    // isn't marked gone.
    const auto monsters = mapSearchMgr().getMapMonsterList();
    const bool there = std::ranges::any_of(
        monsters, [this](const FoundTile &now) { return now.tile->point == found.tile->point && !now.gone; });
    // The event carries a copy, because a listener may drop this cell, and found with it, while it
    // handles the event.
    if (!there)
        gViewEvent().dispatch(event_FindMonster_NoFind_Back, FoundTile(found));
    return there;
}

void FindMonsterCell::attack() const
{
    if (isStillThere())
        marchTo(found.tile);
}

void FindMonsterCell::goThere() const
{
    if (!isStillThere())
        return;
    // Copied because the jump may close the page that holds this cell, and the event still needs
    // the monster.
    const FoundTile monster = found;
    jumpToTile(monster.tile->point);
    gViewEvent().dispatch(event_Monster_tiaozhuan, monster);
}

// --- Fields

void FindResourceCell::setData(const FoundTile &field)
{
    showFitted(*img_icon, DescriptionLT::GetIcon(field.tile->blockID));
    lab_name->setText(nameWithLevel(*field.tile));
    lab_time->setText(getTimeStringBySeconds(field.time));
    showOccupant(field);
    panel_card->onTap(
        [tile = field.tile] { make<ResBlockInfoLayer>(tile, true)->open(Layer::UpperWindows); });
}

void FindResourceCell::showOccupant(const FoundTile &field)
{
    // Without gatherData nobody is gathering here, and isAttcking chooses between somebody on the
    // way and no owner.
    if (!field.tile->gatherData) {
        lab_owner->setText(field.isAttcking ? i18n("is_going_to") : i18n("worldmap_no_owner"));
        return lab_owner->setColor(field.isAttcking ? goodColor() : plainColor());
    }
    const ArmyInfo &army = field.tile->gatherData->armyInfo;
    lab_owner->setText(otherMgr().nameOf(army.playerID));
    lab_owner->setColor(army.isOwn() || field.tile->belongsToAlly() ? goodColor() : missingColor());
}

// --- Cities

void FindCityCell::setData(const FoundTile &found)
{
    const BlockPtr &tile = found.tile;
    const PlayerData *owner = otherMgr().GetPlayerData(tile->playerID);
    // The city is looked up only if its owner is known, so the lines below may use owner wherever
    // they have checked city.
    const OtherCity *city = owner ? tile->GetCityData() : nullptr;
    const bool allied = city && owner->InAlliance && !owner->allianceName.empty();
    // Needs the player to have an alliance himself; without one, no other alliance is coloured as
    // a rival.
    const bool rival = allied && allianceBaseMgr().GetAllianceID() && !tile->belongsToAlly();

    showFitted(*img_icon, cityPicture(city));
    shield->setVisible(city && city->warFree);
    // Until both records are in, the ID stands in for the name and the power shows as 0.
    lab_name->setText(city ? ofLevel(levelText(city->cityLv), owner->playerName)
                           : std::to_string(tile->playerID));
    lab_alliance->setText(allied ? owner->allianceName : i18n("no_alliance"));
    lab_alliance->setColor(rival ? missingColor() : plainColor());
    lab_power->setText(
        labelled(i18n("player_info_title_power"), convertSousandToK(city ? double(owner->power) : 0)));
    panel_card->onTap([tile] {
        // Asked again at the tap, since the data may have come after the card was drawn.
        if (tile->GetCityData() && otherMgr().GetPlayerData(tile->playerID))
            make<OtherCityInfoLayer>(tile, true)->open(Layer::UpperWindows);
        else
            popUnlockTip(i18n("data_not_back_plistWait"));
    });
}
