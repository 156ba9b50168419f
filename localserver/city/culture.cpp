/*
 * Governs a city's culture, which a beaten city loses and which comes back with time, for gold or
 * with a higher wall. setAblaze takes a part of it and sees that two timers run: the short alarm,
 * at whose start the city is shown as Fired, and the longer fire, which is what burns asks about.
 * setCityState both saves the city's state and announces it.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/tables/GlobalLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/BuildingRules.h"
#include "localserver/Handlers.h"
#include "localserver/city/city.h"
#include "localserver/city/city.pb.h"
#include <algorithm>

namespace
{
constexpr const char *Fire = "fire", *Alarm = "alarm";

int resumeCulture(Player &player, const tutorial::UsePB &)
{
    const std::int64_t missing = BuildingRules::cultureLimit(player) - player.count(CULTURE_LEVEL);
    if (missing <= 0 || !player.pay({{GOLD, double(GlobalLT::GetResumeNeedGold(missing))}}))
        return Err_Gold;
    player.change(CULTURE_LEVEL, missing);
    return Err_None;
}

// A point after so many seconds, counted by the clock so that a night without a round is made up for.
void regrowCulture(Player &player)
{
    const GlobalLT::Recovery recovery = GlobalLT::GetResumeTimeAndNum();
    // Steps are counted on the clock and the two counts subtracted: at 300 seconds a step, a round
    // from 290 to 350 gives one. The 1 keeps a recovery of 0 seconds from dividing by zero.
    const auto steps = [&](double time) { return std::int64_t(time) / std::max(1, recovery.seconds); };
    auto &city = player.state<saved::City>();
    const double now = player.world.now(), since = city.has_cultureuntil() ? city.cultureuntil() : now;
    // Moved on even when nothing is missing, so that time spent at the limit does not count
    // towards a later loss.
    city.set_cultureuntil(now);
    const std::int64_t missing = BuildingRules::cultureLimit(player) - player.count(CULTURE_LEVEL);
    if (const std::int64_t points = std::min(missing, (steps(now) - steps(since)) * recovery.points);
        points > 0)
        player.change(CULTURE_LEVEL, points, int(SystemCate::ResourceGet)); // nothing flies
}

void setCityState(Player &player, BlockState state)
{
    player.city().mutable_mapblock()->set_blockstate(int(state));
    tutorial::CityDataPB notice;
    *notice.mutable_cityid() = player.city().cityid();
    *notice.mutable_mapblock() = player.city().mapblock();
    player.send(CMD_CITY_MODULE, STC_UPDATE_CITY_STATE, notice);
}

// The room for culture that a higher wall brings is filled, so that nobody harvests less for building it.
void hearWall(Player &player, const Deed &deed)
{
    if (deed.kind == Deed::Built && deed.subject == Build_Cate::Build_Wall && deed.level > 1)
        player.change(CULTURE_LEVEL,
                      BuildLT::GetCultureLimit(Build_Cate::Build_Wall, deed.level) -
                          BuildLT::GetCultureLimit(Build_Cate::Build_Wall, deed.level - 1),
                      int(SystemCate::ResourceGet)); // nothing flies
}

void alarmEnded(Player &player, const Timer &)
{
    if (player.city().mapblock().blockstate() == int(BlockState::Fired))
        setCityState(player, BlockState::Normal_State);
}
}

bool burns(const Player &player)
{
    return !player.timers(Fire).empty();
}

void setAblaze(Player &player)
{
    constexpr int LostPart = 5, AlarmTime = 600; // seconds in which he sees his own city burn and flash red
    // A fifth of the limit, or all he has if that is less: with a limit of 500, 300 become 200 and
    // 60 become 0.
    player.change(CULTURE_LEVEL,
                  -std::min(player.count(CULTURE_LEVEL), BuildingRules::cultureLimit(player) / LostPart));
    // Another defeat while these run takes culture again, but lengthens neither the alarm nor the
    // fire.
    if (player.timers(Alarm).empty()) {
        setCityState(player, BlockState::Fired);
        player.start({.kind = Alarm, .seconds = AlarmTime});
    }
    if (!burns(player))
        player.start({.kind = Fire, .seconds = FireTime});
}

void cultureRules(Handlers &on)
{
    on.order(CMD_CITY_MODULE, CTS_RECOVER_PROSPERITY, resumeCulture);
    on.timer(Alarm, alarmEnded);
    on.timer(Fire, alarmEnded); // of an older world
    on.deeds(hearWall);
    on.every(60, [](World &world) {
        for (const auto &[id, player] : world.everybody())
            regrowCulture(*player);
    });
    on.trouble("burn", setAblaze);
}
