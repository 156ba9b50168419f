/*
 * Plays two people, Anna and Ben, against the server to check the life of heroes: posts, skills,
 * experience, shards, draws, prison, ransom and execution. Most steps go through ask(), as a
 * client's request would, and are judged by the error code and by the stored record. Other steps
 * change the stored state directly, to reach a situation without playing up to it. Time moves by
 * pass(), so waits of days cost nothing.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/skills.h"
#include "game/core/messageParts.h"
#include "game/core/tables/GlobalLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/heroes/HeroDraw.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include "localserver/alliance/membership.h"
#include "localserver/heroes/heroParts.h"
#include "localserver/heroes/heroes.pb.h"
#include "localserver/mail/mail.h"
#include "proto/GameTask.pb.h"
#include "proto/HeroData.pb.h"
#include "proto/RoulettePB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>

namespace
{
using enum City_Position;
using Kind = Build_Cate;

struct ServerHeroes : ServerTest {
    // Writes the level straight into the city, adding the building if there is none of that kind.
    // Nothing is announced as built, so a test that depends on the deed has to report it itself,
    // as the one about the castle does.
    static void raise(Player &player, int kind, int level)
    {
        auto &buildings = *player.city().mutable_buildinglist();
        const auto found =
            std::ranges::find(buildings, kind, [](const auto &each) { return each.buildingid().objectid(); });
        auto &building = found == buildings.end() ? *buildings.Add() : *found;
        building.mutable_buildingid()->set_objectid(kind);
        building.mutable_mapblock()->set_lv(level);
    }
    // A copy of the moment: ask again after each change. The hero must exist, for the result is
    // dereferenced unchecked.
    HeroRecord record(ObjectId id) { return *heroRecord(anna.player, id); }

    // Leaving out the replaced hero asks for a free place in that post.
    int post(ObjectId id, City_Position post, ObjectId replaced = {})
    {
        tutorial::HeroPostPB order;
        write(*order.mutable_heroid(), id);
        write(*order.mutable_beheroid(), replaced);
        order.set_position(int(post));
        return anna.ask(CMD_CITY_MODULE, CTS_SET_CITY_POSITION, order).err();
    }
    // For Recruit the id is that of the shards, for the other operations that of the hero.
    int operate(DebrisOperation operation, ObjectId id)
    {
        tutorial::HeroDebrisPB order;
        order.set_operatetype(int(operation));
        order.set_err(Err_None);
        write(*order.add_id(), id);
        return anna.ask(CMD_HERO_MODULE, CTS_HERO_DEBRIS_OPERATE, order).err();
    }
    // The same order serves to reset the points; the tests then pass 0 as the skill.
    int learn(ObjectId id, int skill, int action = CTS_UPGRADE_SKILL)
    {
        tutorial::HeroData order;
        write(*order.mutable_object(), id);
        // With isfull set, one request spends what points there are: three points bring a skill to
        // level 3 at once.
        order.mutable_skilllist()->add_skilldata()->set_key(skill);
        order.set_isfull(true);
        return anna.ask(CMD_HERO_MODULE, action, order).err();
    }
    tutorial::TavernLotteryRequestPB draw(const HeroDraw &draw)
    {
        tutorial::TavernLotteryRequestPB order;
        order.set_ltype(int(draw.LType));
        order.set_ttype(int(draw.TType));
        order.set_isfree(draw.isFree);
        return anna.ask(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY, order);
    }

    // One of Anna's lies in Ben's prison.
    ObjectId hostage()
    {
        // The hero gets a post before the capture, so that a test can see the post being lost.
        // EXPECT is used because ASSERT cannot leave a function that returns a value.
        const ObjectId id = addHero(anna.player, Basil);
        post(id, Vindicator);
        raise(ben.player, Kind::Build_Prison, 1);
        EXPECT_TRUE(captureHero(anna.player, id, ben.player));
        return id;
    }
    // Ben's order about the first prisoner in his list, so the list must not be empty. Order can
    // be any message that has an index and an error.
    template <class Order>
    int judge(int module, int action)
    {
        Order order;
        order.set_index(ben.player.city().prisondata().prisondata(0).index());
        return ben.ask(module, action, order).err();
    }
};
}

TEST_F(ServerHeroes, AnAedileSpeedsTheBuilding)
{
    const ObjectId steward = addHero(anna.player, Osric), other = addHero(anna.player, Titus);
    const double before = anna.player.bonus(Bonus::Construction);
    const auto power = anna.player.count(POWER);
    ASSERT_EQ(post(steward, Aediles), Err_None);
    EXPECT_GT(anna.player.bonus(Bonus::Construction), before);
    // A hero at a post adds exactly its own power to the player's.
    EXPECT_EQ(anna.player.count(POWER), power + heroPower(anna.player, steward));

    // The place is taken. It passes to another only if the request names who is to leave, and only
    // while that one is idle.
    EXPECT_EQ(post(other, Aediles), Err_City_Position_Max);
    setHeroState(anna.player, steward, HeroState::InMarch);
    EXPECT_EQ(post(other, Aediles, steward), Err_HeroIsNotIdle);
    setHeroState(anna.player, steward, HeroState::Idle);
    EXPECT_EQ(post(other, Aediles, steward), Err_None);
    EXPECT_EQ(heroPost(anna.player, steward), Civilian);
}

TEST_F(ServerHeroes, ATalentLetsSomeOfThemEscapeCapture)
{
    const ObjectId id = hostage();
    // Set after hostage(), which counts on the capture to succeed.
    findHero(anna.player, id)->mutable_baseproperty()->set_startlevel(5);
    constexpr int Tries = 100;
    int escapes = 0;
    for (int i = 0; i < Tries; ++i) {
        // A prisoner is released before the next try. An escaped hero is still free, and there is
        // nobody to judge.
        if (record(id).state == HeroState::BeCaptured)
            judge<tutorial::PrisonRequestPB>(CMD_CITY_MODULE, CTS_RELEASE_HERO);
        // Capture takes the post away, so it is given again before each try.
        post(id, Vindicator);
        escapes += !captureHero(anna.player, id, ben.player);
    }
    // With a chance of 30 in 100 the spread over 100 tries is about 4.6, so a margin of 20 is more
    // than four times that and chance alone hardly breaks the test.
    EXPECT_NEAR(escapes, 30, 20);
}

TEST_F(ServerHeroes, LevelsBringPointsThatSkillsUseAndAResetReturns)
{
    const ObjectId id = addHero(anna.player, Corvin);
    anna.player.change(REGRET_PORTIAL, 1);
    // With no skill learnt there is nothing to reset, and the refusal must not use up the one item
    // given above.
    EXPECT_EQ(learn(id, 0, CTS_RESET_SKILL_POINT), Err_Not_Found_Hero_Skill);
    EXPECT_EQ(learn(id, BattleCry), Err_Hero_Skill_Point_Not_Enough);
    // Enough to go from level 1 to level 4, which makes three levels and so three points.
    giveHeroExp(anna.player, id, HeroLT::GetHeroExpByLv(4));
    ASSERT_EQ(record(id).skillPoint, 3);
    // Foragers stays locked until BattleCry has been learnt; the reset below locks it again.
    EXPECT_EQ(learn(id, Foragers), Err_Not_Unlock_Hero_Skill);
    EXPECT_EQ(learn(id, BattleCry), Err_None);
    EXPECT_EQ(record(id).GetHeroSkill(BattleCry).lv, 3);
    EXPECT_TRUE(record(id).GetHeroSkill(Foragers).UnLock);

    EXPECT_EQ(learn(id, 0, CTS_RESET_SKILL_POINT), Err_None) << "the item is still there";
    EXPECT_EQ(record(id).skillPoint, 3);
    EXPECT_FALSE(record(id).GetHeroSkill(Foragers).UnLock);
}

TEST_F(ServerHeroes, ExperienceBeyondTheCapWaitsForTheNextCastle)
{
    const ObjectId id = addHero(anna.player, Corvin);
    // Far more than the present castle lets a hero use. The rest must be kept, not lost.
    giveHeroExp(anna.player, id, 100'000'000);
    const int capped = record(id).lv, next = int(anna.player.level(Kind::Build_Castle)) + 1;
    raise(anna.player, Kind::Build_Castle, next);
    // raise() only writes the level; this deed is what makes the waiting experience count.
    anna.player.did({.kind = Deed::Built, .subject = Kind::Build_Castle, .level = next});
    EXPECT_GT(record(id).lv, capped);
    EXPECT_EQ(record(id).lv, BuildLT::GetHeroMaxLev(Kind::Build_Castle, next));
}

TEST_F(ServerHeroes, NobodyLearnsMoreThanHisCapAllows)
{
    constexpr int Many = 1000, Pool = 200'000'000;
    const int cap = HeroLT::levelCap(int(anna.player.level(Kind::Build_Castle)));
    // The count means books for CTS_ADD_EXP_OBJECT but points of experience for
    // CTS_USE_HEROEXPBOOL. The answer's count is what was really used.
    const auto teach = [&](int action, ObjectId hero, int count) {
        tutorial::AddExpPB order;
        write(*order.mutable_heroid(), hero);
        write(*order.mutable_propid(), {HeroExp200K, 0});
        order.set_count(count);
        return anna.ask(CMD_HERO_MODULE, action, order);
    };
    const ObjectId reader = addHero(anna.player, Corvin), pupil = addHero(anna.player, Brandt);
    anna.player.change({{HeroExp200K, Many}, {HERO_EXPPOOL, Pool}});
    // Worked out before the lesson, since the record changes with it. The books beyond this number
    // have to stay in the store.
    const std::int64_t books = record(reader).itemsTo(cap, HeroExp200K);
    EXPECT_EQ(teach(CTS_ADD_EXP_OBJECT, reader, Many).count(), books);
    EXPECT_EQ(anna.player.count(HeroExp200K), Many - books);
    EXPECT_EQ(record(reader).lv, cap);

    // The whole pool is offered, but only what fills the hero up to the end of the cap's level is
    // taken. After that even a single point is refused.
    EXPECT_EQ(teach(CTS_USE_HEROEXPBOOL, pupil, Pool).count(), HeroLT::HeroExpCumulative(cap));
    EXPECT_EQ(record(pupil).lv, cap);
    EXPECT_EQ(record(pupil).exp, HeroLT::GetHeroExp(cap)) << "the bar is full";
    EXPECT_EQ(teach(CTS_USE_HEROEXPBOOL, pupil, 1).err(), Err_MaxLv);
}

TEST_F(ServerHeroes, TheAltarTeachesOnWhileNobodyPlays)
{
    constexpr auto Altar = Kind::Build_HeroExpAltar;
    pass(8 * 3600); // what was being built teaches, too
    // Added after the first hours, so that it starts without experience from them.
    const ObjectId pupil = addHero(anna.player, Osric);
    ASSERT_EQ(post(pupil, Aediles), Err_None); // who fights nobody
    raise(anna.player, Altar, 1);
    pass(8 * 3600);
    const double lesson = valueOf(BuildLT::GetProductReward(Altar, 1), HERO_EXP);
    EXPECT_GT(lesson, 0);
    // Experience within a level starts again at each level, so the sum needed to reach the level
    // is added to it. Eight hours hold 48 lessons, one each ten minutes, and the margin is one
    // lesson.
    EXPECT_NEAR(double(HeroLT::GetHeroExpByLv(record(pupil).lv) + record(pupil).exp), 48 * lesson, lesson);
}

TEST_F(ServerHeroes, ARewardOfExperienceIsKeptWhileNobodyWithAPostCanLearn)
{
    // Tells how much of a reward of 500 went to the pool: 0 if heroes took it, 500 if none could.
    const auto kept = [&] {
        const auto pool = [&] { return std::as_const(anna.player).state<saved::Heroes>().pool(); };
        const std::int64_t before = pool();
        anna.player.change(HERO_EXP, 500);
        return pool() - before;
    };
    const auto raiseAll = [&](int level) {
        for (const ObjectId hero : heroesOf(anna.player))
            findHero(anna.player, hero)->mutable_baseproperty()->set_lv(level);
    };
    EXPECT_EQ(kept(), 0);
    raiseAll(HeroMaxLv);
    EXPECT_EQ(kept(), 500);
    // Back to a level at which they could learn, so that the missing posts are the one reason left
    // for the last result.
    raiseAll(1);
    for (const ObjectId hero : heroesOf(anna.player))
        leavePost(anna.player, hero);
    EXPECT_EQ(kept(), 500);
}

TEST_F(ServerHeroes, EachLevelIsADeedOfItsOwn)
{
    pass(5 * 86400); // the day on which it counts
    // The points of the first event in the list, fetched anew by each call.
    const auto points = [&] {
        return anna.ask(CMD_GAME_TASK, CTS_TASK_GET_SOLO_LIST, tutorial::ActivityEventListPB())
            .activityeventlist(0)
            .activation();
    };
    const ObjectId id = addHero(anna.player, Corvin);
    const auto none = points();
    // Just enough for one level, which gives the worth of a single deed.
    giveHeroExp(anna.player, id, HeroLT::GetHeroExp(1));
    const auto one = points();
    EXPECT_GT(one, none);
    // From level 2 to level 5 in one gift. It must count as three deeds, not as one.
    giveHeroExp(anna.player, id, HeroLT::GetHeroExpByLv(5) - HeroLT::GetHeroExpByLv(2));
    EXPECT_EQ(points() - one, 3 * (one - none));
}

TEST_F(ServerHeroes, ShardsBecomeAHeroAndStarsAndComeBack)
{
    EXPECT_EQ(operate(DebrisOperation::Recruit, EmirFragment), Err_Not_Enough_Debris);
    // Exactly the price of the hero and of its first star, so the second star must fail for want
    // of shards.
    anna.player.change(EmirFragment, ShardsForHero + GlobalLT::GetNeedChip(1));
    ASSERT_EQ(operate(DebrisOperation::Recruit, EmirFragment), Err_None);
    // The new hero's id is known only from the server's answer.
    const ObjectId id(anna.last<tutorial::HeroDebrisPB>(CMD_HERO_MODULE, STC_HERO_DEBRIS_OPERATE_BACK).id(0));
    EXPECT_EQ(operate(DebrisOperation::StarUp, id), Err_None);
    EXPECT_EQ(record(id).star, 2);
    EXPECT_EQ(operate(DebrisOperation::StarUp, id), Err_Not_Enough_Debris);
    EXPECT_EQ(operate(DebrisOperation::Resolve, id), Err_None);
    EXPECT_FALSE(findHero(anna.player, id));
    // No shards were left before, so the count is just what a hero with two stars gives back.
    EXPECT_EQ(anna.player.count(EmirFragment), GlobalLT::GetHeroResolveNum(2));
}

TEST_F(ServerHeroes, AHeroWithAPostIsNotGivenUp)
{
    // The commander has held his post from the start.
    EXPECT_EQ(operate(DebrisOperation::ToExp, heroesAt(anna.player, Commander).at(0)), Err_HeroIsNotIdle);
}

TEST_F(ServerHeroes, AFreeDrawComesBackAfterItsWait)
{
    const HeroDraw gift{.isFree = true};
    // The free draw is used up here; the next one is refused until 600 seconds have gone by.
    EXPECT_EQ(draw(gift).rewardlist(0).value(), ShardsForHero);
    EXPECT_EQ(draw(gift).err(), Err_TavernLottery_FreeTime);
    pass(600);
    EXPECT_EQ(draw(gift).err(), Err_None);
}

TEST_F(ServerHeroes, TenDrawsCostTheirGoldAndBringAHero)
{
    const HeroDraw ten{BuyHeroType::goldType, DrawCount::Ten};
    const std::size_t before = heroesOf(anna.player).size();
    // Sets the gold to exactly the price of ten draws, adding or taking the difference, so that a
    // second round cannot be paid.
    anna.player.change(GOLD, DrawPrice::of(ten.LType, 1, 0).tens - anna.player.count(GOLD));
    EXPECT_EQ(draw(ten).rewardlist_size(), 10);
    EXPECT_GT(heroesOf(anna.player).size(), before);
    EXPECT_EQ(draw(ten).err(), Err_TavernLottery_CondNotMeet);
    // Fills the list of heroes up to hero_max. From then on a draw is refused for lack of room.
    anna.player.change(Corvin, hero_max - heroesOf(anna.player).size());
    EXPECT_EQ(draw({}).err(), Err_Hero_MaxCount);
}

TEST_F(ServerHeroes, ACaptiveLosesItsPostAndFleesInTheEnd)
{
    const ObjectId id = hostage();
    EXPECT_EQ(heroPost(anna.player, id), Civilian);
    EXPECT_EQ(record(id).state, HeroState::BeCaptured);
    // The time comes from the table for a prison of level 1, the level that hostage() builds.
    pass(double(*BuildLT::GetBaseInfo(Kind::Build_Prison, 1)->CapturedTime));
    EXPECT_EQ(record(id).state, HeroState::Idle);
    // The kind of the newest mail. The word template is needed because the player's type is
    // deduced here.
    const auto reads = [](auto &player) {
        return player.template last<tutorial::MailList>(CMD_GAME_MAIL, STC_NOTICE_NEW_MAIL)
            .mail(0)
            .messagetype();
    };
    EXPECT_EQ(reads(anna), int(MAIL_HERO_RESCUE)) << "her hero comes home";
    EXPECT_EQ(reads(ben), int(MAIL_HERO_FLEE)) << "his prisoner is gone";
    EXPECT_TRUE(ben.last<tutorial::CityDataPB>(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA)
                    .prisondata()
                    .prisondata()
                    .empty());
}

TEST_F(ServerHeroes, TheServerSetsTheRansomAndTheCaptorGetsIt)
{
    const ObjectId id = hostage();
    using Order = tutorial::BlackailHeroPB;
    // The order names no sum; the answer and the mail carry the one that the server has set.
    ASSERT_EQ(judge<Order>(CMD_HERO_MODULE, CTS_BLACKMAIL_HERO), Err_None);
    EXPECT_EQ(ben.last<Order>(CMD_HERO_MODULE, STC_BLACKMAIL_HERO_BACK).money(), 105);
    const auto mail = anna.last<tutorial::MailList>(CMD_GAME_MAIL, STC_NOTICE_NEW_MAIL).mail(0);
    EXPECT_EQ(mail.ransom().playerid(), ben.player.id);
    EXPECT_EQ(mail.ransom().item(0).value(), 105);
    EXPECT_FALSE(mail.has_attachmentstatus()) << "it is a price, no present";
    const auto pay = [&](std::int64_t money) {
        Order order;
        write(*order.mutable_heroid(), id);
        order.set_money(money);
        return anna.ask(CMD_HERO_MODULE, CTS_PAYRANSOM, order).err();
    };
    const auto gold = ben.player.count(GOLD);
    // A wrong sum is refused and moves no gold: the captor ends up with exactly 105 more.
    EXPECT_EQ(pay(1), Err_Hero_State);
    EXPECT_EQ(pay(105), Err_None);
    EXPECT_EQ(ben.player.count(GOLD), gold + 105);
    EXPECT_EQ(record(id).state, HeroState::Idle);
}

TEST_F(ServerHeroes, ResidentsHaveAWardenAndSaveForHisRansom)
{
    settleResidents(world);
    // Needs room for up to ten prisoners at once.
    raise(ben.player, Kind::Build_Prison, 30);
    // In the second round only one hour is left before they go free, so the ransom has to come
    // within that hour.
    for (const int waited : {0, 24}) { // hours, of the 25 until they go free
        pass(3 * ONE_DAY_SEC);         // somebody stands on their walls again
        int captives = 0;
        for (const auto &[id, player] : world.everybody())
            if (isResident(*player) && captives < 10) {
                ASSERT_TRUE(captureHero(*player, heroesAt(*player, Vindicator).at(0), ben.player));
                ++captives;
            }
        pass(waited * ONE_HOUR_SEC);
        // One whom he releases after all costs nobody anything, so that they still pay for the next.
        ASSERT_EQ(judge<tutorial::BlackailHeroPB>(CMD_HERO_MODULE, CTS_BLACKMAIL_HERO), Err_None);
        ASSERT_EQ(judge<tutorial::PrisonRequestPB>(CMD_CITY_MODULE, CTS_RELEASE_HERO), Err_None);
        // Read after the release, so that only ransoms can make the difference.
        const std::int64_t gold = ben.player.count(GOLD);
        for (const auto &prisoner : ben.player.city().prisondata().prisondata()) {
            tutorial::BlackailHeroPB order;
            order.set_index(prisoner.index());
            ASSERT_EQ(ben.ask(CMD_HERO_MODULE, CTS_BLACKMAIL_HERO, order).err(), Err_None);
        }
        // Read before the time passes, because a prisoner who is paid for leaves the list.
        const std::int64_t asked = ben.player.city().prisondata().prisondata(0).blackmailmoney();
        pass(8 * ONE_HOUR_SEC);
        EXPECT_EQ(ben.player.count(GOLD), gold + asked) << "they pay one at a time, asked after " << waited;
    }
}

TEST_F(ServerHeroes, AnExecutionWaitsForItsTimeAndTheDeadRiseAfterADay)
{
    const ObjectId id = hostage();
    // Both castles have the level that executions ask for, so that the first refusal comes from
    // the time alone.
    for (Player *player : {&anna.player, &ben.player})
        raise(*player, Kind::Build_Castle, CastleLvToExecute);
    const auto execute = [&] { return judge<tutorial::PrisonRequestPB>(CMD_CITY_MODULE, CTS_EXECUTED_HERO); };
    EXPECT_EQ(execute(), Err_COND_NOT_ENOUGH);
    pass(double(*BuildLT::GetBaseInfo(Kind::Build_Prison, 1)->ExecutedReduction));
    // The waiting time is over by now, so this refusal can only come from the alliance.
    enterAlliance(anna.player, foundAlliance(ben.player, {}));
    EXPECT_EQ(execute(), Err_Target_Ally);
    leaveAlliance(anna.player, opType_Quit, anna.player.id);
    EXPECT_EQ(execute(), Err_None);
    EXPECT_EQ(record(id).state, HeroState::Dead);
    pass(86400);
    EXPECT_EQ(record(id).state, HeroState::Idle);
}

TEST_F(ServerHeroes, EachExecutionAddsItsDayOfBonuses)
{
    for (Player *player : {&anna.player, &ben.player})
        raise(*player, Kind::Build_Castle, CastleLvToExecute);
    raise(ben.player, Kind::Build_Prison, 30);
    raise(ben.player, Kind::Build_Altar, 1);
    for (int each = 0; each < 2; ++each)
        ASSERT_TRUE(captureHero(anna.player, addHero(anna.player, Basil), ben.player));
    // Both were captured at the same moment, so one wait serves for both.
    pass(double(*BuildLT::GetBaseInfo(Kind::Build_Prison, 30)->ExecutedReduction));
    for (int each = 0; each < 2; ++each) {
        tutorial::PrisonRequestPB order;
        // Index 0 is read anew each time: once the first is executed, the other stands at the head
        // of the list.
        order.set_index(ben.player.city().prisondata().prisondata(0).index());
        ASSERT_EQ(ben.ask(CMD_CITY_MODULE, CTS_EXECUTED_HERO, order).err(), Err_None);
    }
    // One timer holds the bonuses, and the second execution lengthens it instead of starting it
    // again: two executions make twice the time of a level 1 altar.
    EXPECT_EQ(world.timeInfo(ben.player.city().prisondata().timeinfo().timeid()).remaining(),
              2 * *BuildLT::GetBuffTime(Kind::Build_Altar, 1));
}

TEST_F(ServerHeroes, AVictorFreesHisOwn)
{
    const ObjectId id = hostage();
    // The jailer comes first, then the one whose heroes go home.
    freePrisoners(ben.player, anna.player);
    EXPECT_EQ(record(id).state, HeroState::Idle);
}

TEST_F(ServerHeroes, OthersSeeOnlyThoseWithAPost)
{
    tutorial::HeroDetailListPB request;
    request.set_playerid(anna.player.id);
    const auto list = ben.ask(CMD_HERO_MODULE, CTS_OTHER_HEORLIST_DATA, request);
    ASSERT_EQ(list.herolist_size(), 1);
    EXPECT_EQ(ObjectId(list.herolist(0).heroid()), heroesAt(anna.player, Commander).at(0));
}
