/*
 * Puts a player through tasks, quests, medals, chests and courses as her phone would, and checks
 * the error codes, numbers and goods that come back. A test usually reports deeds straight to the
 * player with did(), lets time go by with pass(), then sends requests through the fixture's
 * helpers. The phone, the world and the clock come from ServerTest. Within a test the steps build
 * on each other, since a claim or a purchase changes what the next request is answered.
 */
#include "game/core/constants/tasks.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/skins.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/rules/player/PlayerLT.h"
#include "game/rules/shops/RechargeLT.h"
#include "game/rules/tasks/TaskLT.h"
#include "localserver/boosts/boosts.h"
#include "localserver/city/city.h"
#include "proto/BuffPB.pb.h"
#include "proto/GameTask.pb.h"
#include "proto/GrowPlanPB.pb.h"
#include "proto/QuestPB.pb.h"
#include "proto/StepStatePB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <map>
#include <ranges>

namespace
{
using tutorial::QuestCatePB;

struct ServerTasks : ServerTest {
    // Asks for the whole list anew, so it sees what the client would see. It reads the first
    // target of the task, and -1 for a task that isn't listed can't be mistaken for one at zero.
    std::int64_t progressOf(int id)
    {
        const auto list = anna.ask(CMD_GAME_TASK, CTS_TASK_GET_TASK_LIST, tutorial::GroupTaskPB());
        for (const auto &task : list.taskgroup())
            if (task.taskid() == id)
                return task.targetgroup(0).targetfinishnum();
        return -1;
    }
    int claim(int id)
    {
        tutorial::TaskPB request;
        request.set_taskid(id);
        return anna.ask<tutorial::GroupTaskPB>(CMD_GAME_TASK, CTS_TASK_CLAIM_PRIZE, request).error();
    }
    QuestCatePB quests(int category)
    {
        QuestCatePB request;
        request.set_cate(category);
        return anna.ask(CMD_QUEST_MODULE, CTS_GET_QUESTLIST, request);
    }
    // Each answer's number follows that of its request.
    template <class Reply = QuestCatePB>
    int order(int action, const tutorial::QuestEntryPB &quest)
    {
        tutorial::QuestPB request;
        *request.mutable_questid() = quest.questid();
        // The reply type has to match the action: finishing at once is answered with a QuestPB,
        // while the other orders here use the default.
        return anna.ask<Reply>(CMD_QUEST_MODULE, action, request).err();
    }
    int medal(int action, int id)
    {
        tutorial::AchievementMedalPB request;
        request.set_achievementmedalid(id);
        return int(anna.ask(CMD_GAME_TASK, action, request).err());
    }
    // A chest is named by the points it asks for, not by its place in the row, so a number between
    // two chests opens nothing.
    int openChest(int points)
    {
        tutorial::ToDoProGetRewardPB request;
        request.set_integral(points);
        return anna.ask(CMD_GAME_TASK, CTS_REQUEST_GET_REWARD, request).err();
    }
};
}

TEST_F(ServerTasks, CountOnlyTheDeedsThatFit)
{
    struct Case {
        int task;
        // Both deeds are reported, but only the fitting one may move the task to the expected
        // progress.
        Deed fitting, other;
        int progress;
    };
    // The first entry spells out its type because the loop can't deduce one from bare braces. The
    // last number of a deed isn't always what is counted: the draw {2, 10} and the bandits {1, 3}
    // both make a progress of 1.
    for (const Case &each :
         {Case{HarvestFood, {Deed::Harvested, FOOD, 7}, {Deed::Harvested, WOOD, 7}, 7},
          {ShieldWall, {Deed::Trained, Militia, 9}, {Deed::Trained, Slingers, 9}, 9},
          {650001, {Deed::Trained, Caltrops, 4}, {Deed::Trained, Militia, 9}, 4},
          {680301, {Deed::HeroDrawn, 2, 10}, {Deed::HeroDrawn, 1}, 1},
          {640401, {Deed::MonsterBeaten, Bandits, 1, 3}, {Deed::MonsterBeaten, FestivalMonster}, 1},
          {GoodNeighbours, {Deed::Spoke, 1}, {Deed::Scouted}, 1}}) {
        // The deed that doesn't fit goes first, while the task is still at zero, so anything it
        // wrongly added would show by itself.
        anna.player.did(each.other);
        EXPECT_EQ(progressOf(each.task), 0) << each.task;
        anna.player.did(each.fitting);
        EXPECT_EQ(progressOf(each.task), each.progress) << each.task;
    }
}

TEST_F(ServerTasks, NobodyHasToPlunderForTheNextOfTheTaskBar)
{
    // The map sorts by place, so the order in which the table lists its tasks doesn't matter.
    // Tasks without a place in the bar are left out.
    std::map<int, bool> isPlunder; // in the bar's order
    for (const auto &[id, task] : TaskLT::Task())
        if (const auto place = TaskLT::GetTaskIndex(id))
            isPlunder[*place] = task.Target.targetClass == TaskClass::GRAB_RES;
    // As false sorts before true, this holds only if no other task follows a plundering one:
    // false, false, true passes, and false, true, false fails.
    EXPECT_TRUE(std::ranges::is_sorted(isPlunder | std::views::values));
}

TEST_F(ServerTasks, PayEachStepOnceAndInItsTurn)
{
    EXPECT_EQ(claim(HarvestFood), Err_COND_NOT_ENOUGH);
    // 150 is enough for the first two steps, yet the second stays shut until the first has been
    // claimed.
    anna.player.did({Deed::Harvested, FOOD, 150});
    EXPECT_EQ(claim(HarvestFood + 1), Err_COND_NOT_ENOUGH);
    const std::int64_t silver = anna.player.count(SILVER);
    EXPECT_EQ(claim(HarvestFood), Err_None);
    EXPECT_EQ(claim(HarvestFood), Err_Aready_Done);
    // Checked after both claims, so it also shows that the refused one paid nothing.
    EXPECT_EQ(anna.player.count(SILVER), silver + 300);
    EXPECT_EQ(claim(HarvestFood + 1), Err_None) << "what was done before counts";
    // Claiming uses nothing up: the third step still starts from the full 150.
    EXPECT_EQ(progressOf(HarvestFood + 2), 150);
    EXPECT_EQ(claim(123), Err_ITEM_NULL);
}

TEST_F(ServerTasks, RunOneQuestAtATimeAndKeepItOverANewDeal)
{
    // The two references below point into this answer, so it has to live as long as they are used.
    const QuestCatePB dealt = quests(DAILY_TASK);
    const auto &first = dealt.questlist(0), &second = dealt.questlist(1);
    EXPECT_EQ(order<tutorial::QuestPB>(CTS_AUTO_COMPLETE, first), Err_Vip);
    EXPECT_EQ(order(CTS_START_DAILY_QUEST, first), Err_None);
    EXPECT_EQ(order(CTS_START_DAILY_QUEST, second), Err_Quest);
    EXPECT_EQ(order(CTS_GET_DAILY_REWARD, first), Err_Quest);
    EXPECT_EQ(order(CTS_START_ALLIANCE_QUEST, quests(ALLIANCE_TASK).questlist(0)), Err_Quest)
        << "she has no alliance";
    EXPECT_EQ(order(CTS_REFRESH_ALLIANCE_QUESTLIST, {}), Err_Quest) << "nor pays for others";

    // Six hours are enough for the running quest to end and for new quests to be dealt. The
    // finished one can still be cashed in with the id from the old deal, but only once.
    pass(21600);
    EXPECT_EQ(quests(DAILY_TASK).questlist_size(), 6);
    EXPECT_EQ(order(CTS_START_DAILY_QUEST, second), Err_Quest);
    EXPECT_EQ(order(CTS_GET_DAILY_REWARD, first), Err_None);
    EXPECT_EQ(order(CTS_GET_DAILY_REWARD, first), Err_Quest);
}

TEST_F(ServerTasks, LetAHighVipFinishQuestsAtOnce)
{
    // change() adds a difference, so this lands on level 7 whatever she had before.
    anna.player.change(VIP_LV, 7 - anna.player.count(VIP_LV));
    startBuff(anna.player, Vip1D);
    const QuestCatePB dealt = quests(DAILY_TASK);
    EXPECT_EQ(dealt.questlist_size(), 8);
    EXPECT_EQ(order<tutorial::QuestPB>(CTS_AUTO_COMPLETE, dealt.questlist(0)), Err_None);
    // A quest finished at once leaves the list, and no other fills its place: 8 - 1 = 7.
    EXPECT_EQ(quests(DAILY_TASK).questlist_size(), 7);
}

TEST_F(ServerTasks, DealAnewForAnItemOrItsPrice)
{
    const auto refresh = [&](bool atOnce) {
        tutorial::SingleDataPB mode;
        // A key of 1 pays with gold, and 0 uses up the item.
        mode.set_key(atOnce);
        return anna.ask<QuestCatePB>(CMD_QUEST_MODULE, CTS_REFRESH_DAILY_QUESTLIST, mode);
    };
    const std::int64_t before = quests(DAILY_TASK).questlist(0).questid().privateid();
    // Leaves her no item and exactly 400 gold, so the first try fails for want of the item and the
    // second can be paid.
    anna.player.change(
        {{DAILY_PORTIAL, -anna.player.count(DAILY_PORTIAL)}, {GOLD, 400 - anna.player.count(GOLD)}});
    EXPECT_EQ(refresh(false).err(), Err_Not_Enough);
    EXPECT_NE(refresh(true).questlist(0).questid().privateid(), before);
    // The price is 400 - 50 = 350, so what is left can't pay for another deal.
    EXPECT_EQ(anna.player.count(GOLD), 50);
    EXPECT_EQ(refresh(true).err(), Err_Shop_Cond);

    beginDay(6);
    // 315 is 350 less a tenth: it would not do at the usual price, and is just enough on this day.
    anna.player.goods()[GOLD] = 315;
    EXPECT_EQ(refresh(true).err(), Err_None) << "the shops are cheaper today";
}

TEST_F(ServerTasks, BeginTheNextOnlineGiftWhenOneIsOpened)
{
    const tutorial::QuestEntryPB gift = quests(ONLINE_TASK).questlist(0);
    EXPECT_EQ(order(CTS_GET_ONLINE_REWARD, gift), Err_Quest);
    pass(300);
    EXPECT_EQ(order(CTS_GET_ONLINE_REWARD, gift), Err_None);
    EXPECT_EQ(quests(ONLINE_TASK).timeinfo().remaining(), 300);

    const tutorial::TimeInfoPB wait = quests(ONLINE_TASK).timeinfo();
    // A timer that still runs is refused differently from one that is gone, which the empty
    // message stands for.
    EXPECT_EQ(anna.ask(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, wait).err(), Err_NOT_USE)
        << "another might be better";
    EXPECT_EQ(anna.ask(CMD_TIMEUPDATE_MODULE, CTS_TIME_CANCEL, tutorial::TimeInfoPB()).err(), Err_Aready_Done)
        << "what has just ended";
}

TEST_F(ServerTasks, ActivateTwoMedalsAtATimeForOthersToSee)
{
    EXPECT_EQ(medal(CTS_LIGHT_ACHIEVEMENT_MEDAL, GathererMedal), Err_COND_NOT_ENOUGH);
    EXPECT_EQ(medal(CTS_ACTIVATE_ACHIEVEMENT_MEDAL, GathererMedal), Err_COND_NOT_ENOUGH);
    // The bonus is noted when the lambda is made, before any medal is active, so each call gives
    // what the medals add.
    const auto gathering = [&, plain = anna.player.bonus(PropertyAdditionID::Gathering)] {
        return anna.player.bonus(PropertyAdditionID::Gathering) - plain;
    };
    for (const Deed::Kind kind : {Deed::Gathered, Deed::MonsterBeaten, Deed::Plundered})
        anna.player.did({kind, FOOD, 500000});
    for (const int id : {GathererMedal, MonsterHunterMedal, RaiderMedal}) {
        // The task that earns a medal has the medal's id less 10000, and it must be claimed before
        // the medal can be activated.
        ASSERT_EQ(claim(id - 10000), Err_None);
        ASSERT_EQ(medal(CTS_ACTIVATE_ACHIEVEMENT_MEDAL, id), Err_None);
        // The gatherer's 0.06 outlasts the second medal. The third puts out the one activated
        // first, and the bonus falls back to 0.
        EXPECT_NEAR(gathering(), id == RaiderMedal ? 0 : 0.06, 1e-9);
        // Sets the activations ten seconds apart, so there is no doubt which is the oldest.
        pass(10);
    }
    tutorial::AchievementMedalPB whose;
    // This request carries the id of the player asked about in its err field.
    whose.set_err(anna.player.id);
    const auto seen =
        ben.ask<tutorial::AchievementMedalListPB>(CMD_GAME_TASK, CTS_GET_OTHER_ACHIEVEMENT_MESSAGE, whose);
    EXPECT_EQ(
        std::ranges::count_if(seen.achievementlist(), [](const auto &each) { return each.leftacsec() > 0; }),
        2);
}

TEST_F(ServerTasks, GiveThePortraitThatAMedalEarns)
{
    const auto wearRanger = [&] {
        tutorial::ExteriorPB skin;
        skin.set_id(RangerPortrait);
        return anna.ask<tutorial::ExteriorListPB>(CMD_BUFF_MODULE, CTS_USE_EXTERIOR, skin).err();
    };
    // 150 boars are enough for both steps, so what keeps the portrait back at first is the
    // unclaimed second step.
    anna.player.did({Deed::MonsterBeaten, Boar, 150, 1});
    ASSERT_EQ(claim(MonsterHunterAchievement), Err_None);
    EXPECT_EQ(wearRanger(), Err_Exterior_NoHas);
    ASSERT_EQ(claim(MonsterHunterAchievement + 1), Err_None);
    EXPECT_EQ(wearRanger(), Err_None);
}

TEST_F(ServerTasks, OpenEachChestOnceADay)
{
    pass(2 * 3600); // what a role begins with is finished, whatever the hour
    // The second round shows that both the points and the opened chests start afresh; otherwise
    // its first try would find the chest within reach or already opened.
    for (int day = 0; day < 2; ++day) {
        pass(86400);
        EXPECT_EQ(openChest(30), Err_COND_NOT_ENOUGH);
        anna.player.did({Deed::Trained, Militia, 100});
        anna.player.did({Deed::MonsterBeaten, Boar, 3, 1});
        // She has the 30 points by now, but there is no chest for 29.
        EXPECT_EQ(openChest(29), Err_COND_NOT_ENOUGH);
        EXPECT_EQ(openChest(30), Err_None);
        EXPECT_EQ(openChest(30), Err_Aready_Done);
    }
    // Forgets earlier lists, so the one found below must have been sent at the change of day
    // without being asked for.
    anna.heard.clear();
    pass(86400);
    EXPECT_EQ(
        anna.last<tutorial::ToDoProTaskGroupPB>(CMD_GAME_TASK, STC_REQUEST_TODOPRO_LIST_BACK).curintegral(),
        0)
        << "who plays on past midnight is told";
}

TEST_F(ServerTasks, CountASkinAndAGrowthPlanAsBought)
{
    const auto bought = [](Phone &phone) {
        constexpr int BuySomething = 24014;
        // The reply is a temporary; auto copies the group out of it, so the loop reads something
        // that still exists.
        const auto list =
            phone.ask(CMD_GAME_TASK, CTS_REQUEST_TODOPRO_LIST, tutorial::ToDoProTaskGroupPB()).taskgroup();
        for (const auto &entry : list)
            if (entry.task().taskid() == BuySomething)
                return entry.task().targetgroup(0).targetfinishnum();
        return std::int64_t(-1);
    };
    const auto &plans = RechargeLT::GetPlans();
    tutorial::GrowPlanData plan;
    // Takes a plan whose cond is 0. The result is used unchecked, so the table must hold such a
    // row.
    plan.set_shopid(std::ranges::find(plans, 0, &GrowPlanRow::cond)->shopID);
    anna.player.change(GOLD, RechargeLT::GoldPlanPrice);
    EXPECT_EQ(bought(anna), 0);
    EXPECT_EQ(anna.ask<tutorial::GrowPlanListPB>(CMD_SHOP_MODULE, CTS_REQUEST_ADD_PLAN, plan).err(),
              Err_None);
    EXPECT_EQ(bought(anna), 1);

    const IdValue offer =
        PlayerLT::getExteriorsingleInfo(ExteriorKind::BuddleType, FireworkBubble)->Price.front();
    tutorial::ExteriorPB skin;
    skin.set_id(FireworkBubble);
    // The offer's id travels as the time id and picks the price she pays. Ben buys the skin
    // because his count is still 0, while Anna's already stands at 1.
    skin.set_timeid(offer.id);
    EXPECT_EQ(bought(ben), 0);
    EXPECT_EQ(ben.ask<tutorial::ExteriorListPB>(CMD_BUFF_MODULE, CTS_BUY_EXTERIOR, skin).err(), Err_None);
    EXPECT_EQ(bought(ben), 1);
}

TEST_F(ServerTasks, MoreCoursesOpenAsTheCastleGrows)
{
    Phone young(world, "newcomer");
    world.transaction([&] { raiseCastle(young.player, 2); });
    // She asks for nothing: raising the castle has to send the new list by itself.
    const auto told = young.last<tutorial::CourseStatePB>(CMD_GAME_GUILD, STC_COURSE_UPDATE_STEP_BACK);
    EXPECT_EQ(told.coursestate_size(), 8);
}

TEST_F(ServerTasks, PayForACourseOnceItIsRead)
{
    tutorial::CourseStatePB course;
    course.add_coursestate()->set_step(700001);
    // The gold is noted once, when the lambda is made, so each call returns the sum paid since
    // then and not just the last payment.
    const auto paid = [&, gold = anna.player.count(GOLD)](int action) {
        anna.ask<tutorial::CourseStatePB>(CMD_GAME_GUILD, action, course, STC_COURSE_UPDATE_STEP_BACK);
        return anna.player.count(GOLD) - gold;
    };
    EXPECT_EQ(paid(CTS_COURSE_CLIAM_REWARD), 0);
    // The second round reads and claims the same course again. The sum must stay at 210; a second
    // payment would make it 420.
    for (int round = 0; round < 2; ++round) {
        paid(CTS_COURSE_FINISH_STEP);
        EXPECT_EQ(paid(CTS_COURSE_CLIAM_REWARD), 210);
    }
}
