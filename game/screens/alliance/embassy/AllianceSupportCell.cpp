/*
 * Shows one member city as a row and takes a tap on btn_manage through the checks that come before
 * sending troops. setData keeps a copy of the entry and hands the player's id to the base row;
 * fill writes what depends on the player's record and leaves the texts empty without one.
 * reinforce looks the city up again at each tap, so level, capacity and travel time are those
 * known at that moment.
 */
#include "game/screens/alliance/embassy/AllianceSupportCell.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/alliance/embassy/AllianceReinfoceWin.h"
#include "game/screens/alliance/embassy/SupportController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/numberColors.h"

AllianceSupportCell::AllianceSupportCell()
{
    UseCSBFile("alliance_support_cell.csb");
    btn_manage->onTap([this] { reinforce(); });
}

void AllianceSupportCell::setData(const SupportEntry &shown)
{
    entry = shown;
    // Nobody reinforces their own city, so the player's own row shows no button.
    btn_manage->setVisible(entry.member.playerID != playerMgr().GetPlayerid());
    lab_position->setText(
        i18n("worldmap_pos", {{"K", playerMgr().GetKingdom()}, {"X", entry.point.x}, {"Y", entry.point.y}}));
    lab_position->setColor(isExiled() ? missingColor() : goodColor());
    setPlayer(entry.member.playerID);
}

void AllianceSupportCell::fill(const PlayerData *member)
{
    portrait->setPlayer(player());
    lab_name->setText(member ? member->playerName : "");
    lab_power->setText(member ? convertThousandToK(double(member->power)) : "");
}

void AllianceSupportCell::reinforce() const
{
    if (isExiled())
        return say(i18n("exile_err"));
    const OtherCity *city = otherMgr().GetCityData(entry.member.playerID, entry.member.city);
    // A city whose data isn't known ends the tap without a message.
    if (!city)
        return;
    // The first case that applies decides the message: a city of level 4 with no capacity gets the
    // hint about the building, not the one about capacity.
    if (city->cityLv < SupportController::LeastCityLevel)
        popUnlockTip(
            i18n("tip_building_locked_1", {{"name", DescriptionLT::GetName(Build_Cate::Build_Embassy)}}));
    else if (city->embassyCapacity <= 0)
        say(i18n("notice"), i18n("tip_embassy_capacity_not_enough"));
    else if (BattleLogic::GetMoveTime({}, {city->x, city->y}, BattleQueue_Help) > Max_Limit_distance)
        say(i18n("tip_over_limit_distance"));
    else
        make<AllianceReinfoceWin>(city->embassyCapacity, city->embassyMarchSize, [member = entry.member] {
            // With the room that is left by then.
            if (const OtherCity *now = otherMgr().GetCityData(member.playerID, member.city))
                SupportController::Show(*now);
        })->open();
}
