/*
 * Turns throne records, players and times into words, and opens the windows that explain a
 * garrison and the crown. Nothing is kept between calls: the functions read the managers and
 * tables anew, so a screen must ask again after news. Missing data has a set answer, such as
 * nobody for an alliance or 0 for a time, which spares the callers their own checks.
 */
#include "game/screens/throne/throneTexts.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/map/BlockData.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/throne/ThroneArmies.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/player/PlayerLT.h"
#include "game/screens/marches/armies/armyActions.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/ui/widgets/MoreInformation.h"

bool isOurs(const ThroneRecord &building)
{
    // Without the test for 0, a player without an alliance would count as the holder of each empty
    // building, since his alliance's id is 0 too.
    return building.occupant != 0 && building.occupant == allianceBaseMgr().GetAllianceID();
}

std::string nobody()
{
    return i18n("troop_lab_no_strongvs");
}

std::string allianceOf(const PlayerData *player)
{
    if (!player || player->allianceName.empty())
        return nobody();
    return i18n("alliance_player_tag", {{"tag", player->allianceTay}, {"name", player->allianceName}});
}

std::string nameOfMarcher(std::int64_t ownerID)
{
    // An id found in the table of guardians is theirs; any other is taken for a player's.
    if (WorldMapLT::getThroneNPCData(ownerID))
        return DescriptionLT::GetName(ownerID);
    return otherMgr().nameOf(ownerID, "");
}

std::int64_t secondsLeft(const std::shared_ptr<TimeInfo> &time)
{
    return time ? time->remaining() : 0;
}

std::string timeLeftText(std::int64_t seconds)
{
    return i18n("task_finish_time", {{"time", getTimeStringBySeconds(seconds)}});
}

void showTroopDetails(const Garrison &garrison)
{
    InfoSection troops{.tbHead = {i18n("title_tropp_name"), i18n("title_troop_count"), i18n("level")}};
    for (const Troop &troop : garrison.troopDataList)
        if (troop.count != 0)
            troops.tbData.push_back(
                {{DescriptionLT::GetName(troop.troopID), TroopIcon::headOf(troop.troopID)},
                 troop.count,
                 troop.lv});
    showArmyTable(garrison.armyID, troops);
}

void explainCrown()
{
    // The rate is a share: 0.125 times 100 is shown as 12.5, with at most two decimals.
    InfoSection crown{
        .desc = i18n("tip_levy", {{"num", roundTo(WorldMapLT::getThronefiginfo().TaxRate * 100, 2)}}),
        .subTitle = i18n("starField_addDetail"),
        .tbHead = {i18n("starField_kingProfit"), i18n("starField_kingAdd")},
        .isReversal = true};
    const int item = PlayerLT::getBuffIdByTitleID(ThroneWarMgr::King).value_or(0);
    // The title's own marker bonus is left out; the others are shown as percentages.
    for (const auto &[bonus, share] : ObjectLT::GetBuffResult(item))
        if (bonus != PropertyAdditionID::ThroneWarTitleBuff)
            crown.tbData.push_back({DescriptionLT::GetName(bonus), convertPercent(share)});
    const WindowFrame frame{
        .title = DescriptionLT::GetName(ThroneWarMgr::King), .wType = WindowType::Custom, .Cheight = 508};
    make<MoreInformation>(MoreInformation::Contents{frame, {crown}})->open(Layer::UpperWindows);
}
