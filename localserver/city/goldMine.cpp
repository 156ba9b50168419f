// The gold mine: it uses up its slaves for one spell of work, and rises by experience.
#include "localserver/city/goldMine.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/rules/city/BuildLT.h"
#include "localserver/Handlers.h"
#include <algorithm>
#include <vector>

namespace
{
constexpr auto Mine = Build_Cate::Build_Gold;
// A stretch of the work; its detail is the seconds that follow it, its count the gold that it brings.
constexpr const char *Mining = "mining";
// Ten minutes. Longer work is cut into such stretches, and each one starts the next when it ends,
// so gold arrives in the mine bit by bit.
constexpr std::int64_t Stretch = 10 * 60;

// Gives the entry in the city itself, so changes to it last. The city must have a mine; foundCity
// gives one to every start.
tutorial::BuildingPB &changeMine(Player &player)
{
    return *std::ranges::find(*player.city().mutable_buildinglist(), int(Mine),
                              [](const auto &building) { return building.buildingid().objectid(); });
}

// May be null when the table has no row for the level, which begin checks before it takes any
// slaves.
const BuildingLevel *levelOf(const Player &player)
{
    return BuildLT::GetBaseInfo(Mine, int(player.level(Mine)));
}

// All stretches together bring what the mine holds.
void work(Player &player, std::int64_t secondsLeft)
{
    const BuildingLevel &level = *levelOf(player);
    // The gold of a stretch is the difference of two running totals, so the parts add up to the
    // whole. With a capacity of 900 and a limit of 1500 seconds the stretches last 600, 600 and
    // 300 seconds and bring 900 - 540 = 360, 540 - 180 = 360 and 180.
    const auto goldOf = [&](std::int64_t seconds) { return *level.Capacity * seconds / *level.TimeLimit; };
    const std::int64_t seconds = std::min(secondsLeft, Stretch), after = secondsLeft - seconds;
    player.start(
        {.kind = Mining, .seconds = seconds, .detail = after, .count = goldOf(secondsLeft) - goldOf(after)});
}

// Puts the gold of the finished stretch into the mine, then either starts the next from the
// seconds left in its detail or lets the mine rest. The level is looked up anew each time, so a
// mine that has risen meanwhile goes on with the capacity and time of its new level.
void stretchEnded(Player &player, const Timer &stretch)
{
    auto &stores = *changeMine(player).mutable_resource();
    // A mine that has never held gold has no entry yet; afterwards the gold is the entry at index
    // 0.
    if (stores.resourcelist().empty())
        stores.add_resourcelist()->set_key(GOLD);
    auto &gold = *stores.mutable_resourcelist(0);
    gold.set_value(
        std::min<std::int64_t>(std::int64_t(gold.value()) + stretch.count(), *levelOf(player)->Capacity));
    if (stretch.detail() > 0) {
        work(player, stretch.detail());
    } else {
        player.city().mutable_goldmine()->set_iscollecting(false);
        player.city().mutable_goldmine()->set_lastgoldrequesttime(1);
    }
    tellMine(player);
}

// What lies in the mine goes to the player before the next work fills it again.
void bringOut(Player &player)
{
    // Empty entries are passed over, so that no harvest of nothing is counted as a deed.
    for (auto &stored : *changeMine(player).mutable_resource()->mutable_resourcelist())
        if (const std::int64_t gold = stored.value()) {
            stored.set_value(0);
            player.change(GOLD, gold);
            player.did({Deed::Harvested, GOLD, gold});
        }
}

int begin(Player &player, const tutorial::OpenCollectGoldMinePB &)
{
    const BuildingLevel *level = levelOf(player);
    tutorial::GoldMinePB &mine = *player.city().mutable_goldmine();
    // Both refusals come before the first change, so a refused order costs no slaves and leaves
    // the old gold in the mine.
    if (!level || mine.iscollecting())
        return Err_NOT_USE;
    if (mine.accumulativeslave() < level->NeedSlave)
        return Err_COND_NOT_ENOUGH;
    mine.set_accumulativeslave(mine.accumulativeslave() - level->NeedSlave);
    mine.set_iscollecting(true);
    bringOut(player);
    work(player, *level->TimeLimit);
    tellMine(player);
    return Err_None;
}
}

std::int64_t miningTimeLeft(const Player &player)
{
    // Only one stretch runs at a time, because begin refuses while the mine is collecting. With
    // 120 seconds left in it and 1200 in its detail, the answer is 1320.
    const std::vector<Timer> stretches = player.timers(Mining);
    return stretches.empty() ? 0 : player.timeInfo(stretches[0].id()).remaining() + stretches[0].detail();
}

void tellMine(const Player &player)
{
    const tutorial::CityDataPB city = player.cityNow();
    tutorial::CityDataPB notice;
    *notice.mutable_cityid() = city.cityid();
    *notice.mutable_goldmine() = city.goldmine();
    // Of the buildings only the mine goes along, marked as changed.
    for (const auto &building : city.buildinglist())
        if (building.buildingid().objectid() == Mine)
            (*notice.add_buildinglist() = building).set_operation("CHANGE");
    player.send(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, notice);
}

void learnByGiving(Player &player, std::int64_t slaves)
{
    tutorial::GoldMinePB &mine = *player.city().mutable_goldmine();
    int level = int(player.level(Mine));
    std::int64_t experience =
        mine.accumulativeexp() +
        BuildLT::GetDonationExp(level, slaves, player.bonus(PropertyAdditionID::GoldExpUp));
    // One gift can raise the mine by several levels, and each step pays the need of the level it
    // leaves. If two levels need 100 and 150, an experience of 270 passes both and 20 stay for the
    // next. At the highest level it just goes on adding up.
    while (level < BuildLT::GetBuildingMaxLevel(Mine) && experience >= *levelOf(player)->NeedEXP) {
        // Must come before set_lv, since levelOf reads the current level and would then give the
        // need of the next one.
        experience -= *levelOf(player)->NeedEXP;
        changeMine(player).mutable_mapblock()->set_lv(++level);
        // The power of the old level is already counted, so only the difference is added.
        player.changePower(BuildLT::GetPower(Mine, level) - BuildLT::GetPower(Mine, level - 1));
        player.did({.kind = Deed::Built, .subject = Mine, .level = level});
    }
    mine.set_accumulativeexp(experience);
}

void goldMineRules(Handlers &on)
{
    on.timer(
        Mining, stretchEnded, +[](Player &player, const Timer &) { tellMine(player); });
    on.order(CMD_CITY_MODULE, CTS_BEGIN_COLLECT_GOLDMINE, begin);
}
