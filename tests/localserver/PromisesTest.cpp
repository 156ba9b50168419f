/*
 * Brings one player to the end of all that the game offers and then walks through the rule tables,
 * looking for entries that still can't be reached. The fixture's constructor does the work in
 * order: heroes, gold and plans, buildings and research, experience, and finally a huge amount of
 * every deed. The test compares the result with the tables for buildings, technologies, tasks,
 * achievements, honours, events and skins. Levels are raised by requests from anna's phone, so
 * they pass the server's own conditions, while goods and deeds are given directly.
 */
#include "engine/base/find.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/items.h"
#include "game/core/constants/queues.h"
#include "game/core/messageParts.h"
#include "game/core/tables/TableReader.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/events/ActivityLT.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroRules.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/player/PlayerLT.h"
#include "game/rules/rankings/HonorLT.h"
#include "game/rules/research/TechnologyLT.h"
#include "game/rules/tasks/AchievementLT.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/city/goldMine.h"
#include "localserver/events/calendar.h"
#include "localserver/events/eventTasks.h"
#include "localserver/heroes/heroes.h"
#include "localserver/player/player.h"
#include "localserver/rankings/rankings.pb.h"
#include "localserver/tasks/targets.h"
#include "localserver/tasks/tasks.pb.h"
#include "localserver/throne/war.h"
#include "proto/BuffPB.pb.h"
#include "proto/GameTask.pb.h"
#include "proto/TechnologyPB.pb.h"
#include "support/ServerTest.h"
#include "support/deeds.h"
#include <algorithm>
#include <vector>

// Whoever has done everything has everything. What he still lacks is held out by a table, and no rule of the
// server ever gives it.
namespace
{
// The player and the list of deeds are set before the constructor's body, which needs both. The
// test reads the deeds again to match them with the event tasks.
struct Promises : ServerTest {
    Player &player = anna.player;
    const std::vector<Deed> deeds = everyDeed(1'000'000'000);

    Promises()
    {
        // Collects the heroes through the shards that they are made from. They must be there
        // before experience is handed out below, since heroesOf() is asked only once.
        for (const int quality : {1, 2, 3, 4})
            for (const auto &shard : HeroLT::HeroManage(quality))
                for (const std::int64_t hero : HeroLT::GetHeroesOfDebris(shard.debris))
                    player.change(hero, 1);
        pass(7 * ONE_DAY_SEC); // what he has begun is over
        player.change(GOLD, 1'000'000'000'000);
        for (const int plan :
             {AltarPlan, PrisonPlan, WarHallPlan}) // without them no gold builds altar, prison and war hall
            player.change(plan, 1'000'000);
        // Tries each kind on each inner and outer slot and ignores refusals, so the server decides
        // what may stand where.
        for (const std::int64_t kind : BuildLT::GetBuildIDList())
            for (int slot = CitySlot::Castle; slot <= CitySlot::LastOuter; ++slot)
                if (CitySlot::isInner(slot) || CitySlot::isOuter(slot))
                    build(CTS_CREATE_BUILDING, {kind, 0}, slot);
        // What is refused in one round may be allowed in the next, once another building or
        // technology has risen. It ends with the first round in which nothing rises.
        while (raisesSomething())
            continue;
        learnByGiving(player, 1'000'000'000'000);
        for (const ObjectId hero : heroesOf(player))
            giveHeroExp(player, hero, 1'000'000'000'000);
        for (const Deed &deed : deeds)
            player.did(deed);
    }

    // One level of all that gold can raise.
    bool raisesSomething()
    {
        int raised = 0;
        // A copy, because the upgrades change the player's own list while this loop runs.
        const auto standing = player.city().buildinglist();
        for (const auto &building : standing)
            raised += build(CTS_UPGRADE_BUILDING, ObjectId(building.buildingid()));
        for (const std::int64_t technology : TechnologyLT::TechnologyIDList()) {
            tutorial::TechnologyPB order;
            order.mutable_technologyid()->set_objectid(int(technology));
            order.set_researchway(int(PM_Instant));
            raised += anna.ask(CMD_TECHNOLOGY, CTS_RESEARCH_TECHNOLOGY, order).err() == Err_None;
        }
        // Many rounds follow one another, and their pushed messages would only pile up.
        anna.heard.clear();
        return raised > 0;
    }
    // Instant production finishes the work within the request, so no time has to pass between
    // levels. Upgrades name a standing building and leave the slot at 0.
    bool build(int action, ObjectId id, int slot = 0)
    {
        tutorial::BuildingDataPB order;
        write(*order.mutable_buildingid(), id);
        order.mutable_mapblock()->mutable_posinfo()->set_x(slot);
        order.set_productionmode(int(PM_Instant));
        return anna.ask(CMD_CITY_MODULE, action, order).err() == Err_None;
    }

    // Chores are counted one by one, so that the first is proof enough.
    bool leadsSomewhere(const TaskTarget &target) const
    {
        // One of fifty chores passes, but any other target must be reached exactly: 9 of 10 fails,
        // and so would 11.
        const std::int64_t reached =
            progressOf(player, target, std::as_const(player).state<saved::Tasks>().tally());
        return target.targetClass == TaskClass::FINISH_COUNT ? reached > 0 : reached == target.targetNum;
    }
};
}

TEST_F(Promises, AreKeptToWhoeverHasDoneEverything)
{
    for (const std::int64_t kind : BuildLT::GetBuildIDList())
        EXPECT_EQ(player.level(kind), BuildLT::GetBuildingMaxLevel(kind)) << "building " << kind;
    for (const std::int64_t id : TechnologyLT::TechnologyIDList())
        EXPECT_EQ(player.level(id), TechnologyLT::GetTechnologyMaxLevel(id)) << "technology " << id;
    for (const auto &[id, task] : TaskLT::Task())
        EXPECT_TRUE(leadsSomewhere(task.Target)) << "task " << id;
    for (const auto &[id, achievement] : AchievementLT::Achievement())
        EXPECT_TRUE(leadsSomewhere(achievement.ReachedCond)) << "achievement " << id;
    for (const auto &[group, targets] : HonorLT::getHonorList())
        for (const HonorTarget &target : targets)
            EXPECT_TRUE(player.state<saved::Career>().finished().contains(target.HonorID))
                << "honour target " << target.HonorID;
    // Each event task needs at least one deed that counts for it, whatever the amount.
    for (const SoloEventRow &row : readTable<SoloEventRow>("L_SoloEvent"))
        EXPECT_TRUE(std::ranges::any_of(deeds, [&](const Deed &deed) { return counts(row, deed); }))
            << "event task " << row.TaskID;
    const auto todos =
        anna.ask(CMD_GAME_TASK, CTS_REQUEST_TODOPRO_LIST, tutorial::ToDoProTaskGroupPB()).taskgroup();
    for (const auto &todo : todos)
        EXPECT_GT(todo.task().targetgroup(0).targetfinishnum(), 0) << "to-do " << todo.task().taskid();

    // Prizes are claimed and the crown is worn before the skins are checked, because a skin
    // without a price has to come from something the player has done or won.
    for (const auto &[id, achievement] : AchievementLT::Achievement()) {
        tutorial::TaskPB order;
        order.set_taskid(id);
        anna.ask<tutorial::GroupTaskPB>(CMD_GAME_TASK, CTS_TASK_CLAIM_PRIZE, order);
    }
    crown(player, ONE_DAY_SEC);
    // A skin with a price can be bought and passes unowned; the others he must have by now.
    for (const ExteriorKind kind : {ExteriorKind::IconType, ExteriorKind::BuddleType, ExteriorKind::CityType})
        for (const ExteriorRow &skin : PlayerLT::getExterList(kind))
            EXPECT_TRUE(!skin.Price.empty() || ownsSkin(player, skin.Id)) << "skin " << skin.Id;
}
