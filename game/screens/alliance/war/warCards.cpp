/*
 * Draws a war record as a card, as the head of a rally's page and as a row of the war hall.
 * WarCard keeps the record in war, and its listeners read it from there, so a card that is given
 * another record goes on working without registering again. Derived cards call load() once on
 * construction and show() for each record, then add their own line about troops: those gathered
 * for a rally, or those in the embassy of a city under attack.
 */
#include "game/screens/alliance/war/warCards.h"
#include "game/core/constants/Build_Cate.h"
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
#include "game/screens/alliance/PlayerRow.h"
#include "game/screens/alliance/embassy/SupportController.h"
#include "game/screens/alliance/war/AllianceBattleInfoController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/screenJumps.h"

namespace
{
// 0 where nothing of the throne stands.
std::int64_t throneIDAt(MapPoint tile)
{
    // Guards are looked at before buildings, so on a tile that has both, the guard gives the name.
    for (const ThroneNpc &guard : WorldMapLT::throneGuards())
        if (guard.Pos == tile)
            return guard.ID;
    const ThroneBuilding *building = WorldMapLT::throneBuildingAt(tile);
    return building ? building->BlockID : 0;
}

std::string nameOfTarget(const DeclarationRecord::Side &target)
{
    // The order matters. A monster is named by its block, then a player whose data is at hand by
    // name, even on a tile of the throne; the throne's own name comes after that. If nothing fits,
    // the bare player ID is shown, and showNames() puts the name in its place when a change for
    // that player is reported.
    if (target.blockCate == Block_Monster)
        return DescriptionLT::GetName(target.blockID);
    if (target.playerID && otherMgr().GetPlayerData(target.playerID))
        return nameWithTag(target.playerID);
    const std::int64_t throneID = throneIDAt(target.point);
    return throneID ? DescriptionLT::GetName(throneID) : std::to_string(target.playerID);
}
}

void WarCard::load(std::string_view layout)
{
    UseCSBFile(layout);
    btn_toPlayerPosition->onTap([this] { jumpToTile(war.defData.point); });
    // Changes of players who aren't in this war are passed over. Both names are written again,
    // whichever of the two sides has changed.
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == war.atkData.playerID || change.PlayerID == war.defData.playerID)
            showNames();
    });
    every(1, [this] { showTime(); });
}

void WarCard::show(const DeclarationRecord &shown)
{
    war = shown;
    const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfo();
    panel_badge->setVisible(alliance);
    if (alliance)
        panel_badge->setBadge(alliance->bottomUrl, alliance->topUrl);
    lab_position->setText(i18n("mail_point", {{"x", war.defData.point.x}, {"y", war.defData.point.y}}));
    showNames();
    // Called directly so that a new record doesn't show the old time until the next tick.
    showTime();
}

void WarCard::showTroops(const char *whose, std::int64_t count, std::int64_t room)
{
    lab_troop_num->setText(labelled(
        i18n(whose), outOf(convertNumberWithUnit(double(count)), convertNumberWithUnit(double(room)))));
}

void WarCard::showGathered()
{
    showTroops("war_gathered", war.curTroopCount(), war.maxCapacity);
}

void WarCard::showNames()
{
    lab_atk_player->setText(nameWithTag(war.atkData.playerID));
    lab_def_player->setText(nameOfTarget(war.defData));
}

void WarCard::showTime()
{
    // From 0 seconds on the hourglass is hidden and the text says that the army attacks.
    const std::int64_t left = war.timeInfo.remaining();
    img_shalou->setVisible(left > 0);
    lab_time->setText(left > 0 ? getTimeStringBySeconds(left) : i18n("army_attack"));
}

void AllianceBattleTopLayer::setData(const DeclarationRecord &rally)
{
    show(rally);
    showGathered();
}

PalaceOfWarCell::PalaceOfWarCell()
{
    load("zhan_zhen_dian_tan_huadong.csb");
    // The place from the layout has to be kept before setData() moves the button for the first
    // time; afterwards it couldn't be read back.
    besideHelp = btn_toPlayerPosition->position();
    btn_detail->onTap([this] { openOver<AllianceBattleInfoController>(war); });
    btn_help->onTap([this] { reinforce(); });
    // The event doesn't say which city has come, so the row looks up its own again. Without the
    // check of the side, a rally's gathered troops would be overwritten with embassy numbers.
    gViewEvent().on(this, event_other_city_data_receive, [this] {
        if (side == WarSide::defence)
            showEmbassy();
    });
}

void PalaceOfWarCell::setData(const WarRow &row)
{
    side = row.type;
    show(row.data);
    const bool attacked = side == WarSide::defence;
    btn_detail->setVisible(!attacked);
    btn_toPlayerPosition->setVisible(attacked);
    // Players can't reinforce themselves, so the help button is hidden on their own row, and the
    // way to the player moves into its place. When the button is there, the way goes back to its
    // place from the layout, as a row may have been filled differently before.
    btn_help->setVisible(attacked && war.defData.playerID != playerMgr().GetPlayerid());
    btn_toPlayerPosition->setPosition(btn_help->isVisible() ? besideHelp : btn_help->position());
    if (attacked)
        showEmbassy();
    else
        showGathered();
}

void PalaceOfWarCell::showEmbassy()
{
    // embassyCapacity is the room still free, so the troops inside are the difference: a size of
    // 1000 with 300 free reads as 700 of 1000. While the city's data isn't there the text is left
    // empty, and the listener in the constructor fills it later.
    if (const OtherCity *city = otherMgr().GetCityData(war.defData.playerID, war.defData.city))
        showTroops("war_room_taken", city->embassyMarchSize - city->embassyCapacity, city->embassyMarchSize);
    else
        lab_troop_num->setText("");
}

void PalaceOfWarCell::reinforce() const
{
    // Looked up anew on the tap, so the checks go by the present state of the city. Without data
    // nothing happens. A full embassy is reported before a city level that is too low, and both go
    // by the city under attack, not by the player's own.
    const OtherCity *city = otherMgr().GetCityData(war.defData.playerID, war.defData.city);
    if (!city)
        return;
    if (city->embassyCapacity <= 0)
        popUnlockTip(i18n("tip_embassy_capacity_not_enough"));
    else if (city->cityLv < SupportController::LeastCityLevel)
        popUnlockTip(
            i18n("tip_building_locked_1", {{"name", DescriptionLT::GetName(Build_Cate::Build_WarHalls)}}));
    else
        SupportController::Show(*city);
}
