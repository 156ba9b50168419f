/*
 * Fills the numbered label pairs of a statistics layout from the battle record that allianceExtMgr
 * holds. The page asks for the record in its constructor, shows what is already held once its
 * layout is loaded, and runs setData again at each refresh event. Layout and table are tied only
 * by row number, so they have to change together.
 */
#include "game/screens/alliance/AllianceStatistics.h"
#include "engine/text/Label.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"

void AllianceStatistics::setData(std::int64_t aid)
{
    // A null record means that none is held; a default one then takes its place, so that the
    // labels are written all the same.
    const AllianceBattleInfo *known = allianceExtMgr().GetBattleInfoList(aid);
    const AllianceBattleInfo info = known ? *known : AllianceBattleInfo{};
    const auto number = [](std::int64_t count) { return convertNumberWithUnit(double(count)); };
    // The order here is the order of the labels: the first pair goes to lab_what_1 and
    // lab_value_1, the eleventh to lab_what_11 and lab_value_11. The ratio isn't divided: 30 won
    // and 12 lost read 30:12.
    const std::pair<const char *, std::string> lines[] = {
        {"alliance_sp_attack", number(info.Attack)},
        {"alliance_sp_citydestroy", number(info.CityDestroy)},
        {"alliance_sp_battlewin", number(info.BattleWin)},
        {"alliance_sp_battlelost", number(info.BattleLost)},
        {"alliance_sp_battleratio",
         convertkDecimalStyle(info.BattleWin) + ":" + convertkDecimalStyle(info.BattleLost)},
        {"alliance_sp_power_rank", number(info.PowerRank)},
        {"alliance_sp_troopkilled_rank", number(info.TroopKilledRank)},
        {"alliance_sp_citydestroy_rank", number(info.CityDestroyRank)},
        {"alliance_sp_attack_rank", number(info.AttackRank)},
        {"alliance_sp_battlewin_rank", number(info.BattleWinRank)},
        {"alliance_sp_ratio_rank", number(info.RatioRank)},
    };
    for (int line = 1; const auto &[key, value] : lines) {
        part<Label>("lab_what_" + std::to_string(line)).setText(i18n(key));
        // The row number moves on only here, after both labels of the row have used it.
        part<Label>("lab_value_" + std::to_string(line++)).setText(value);
    }
}

AlianceStaAndPropertyController::AlianceStaAndPropertyController(std::int64_t aid)
    : aid(aid ? aid : allianceBaseMgr().GetAllianceID())
{
    setTitle(i18n("alliance_statistic_property"));
    // The bare name would be the parameter, which may be 0; the member already holds the player's
    // own alliance in that case.
    allianceExtMgr().RequestAllianceBattleInfo(this->aid);
}

void AlianceStaAndPropertyController::loadView()
{
    load("alliance_statistics_page.csb");
    statistics->setData(aid);
    gViewEvent().on(this, event_refresh_alliance_battle_info, [this] { statistics->setData(aid); });
}
