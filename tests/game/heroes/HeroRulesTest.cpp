/*
 * Checks the hero rules, from property tables and experience to skills, posts, captures and paid
 * draws, with the test playing the server. A fixture builds a city and reaches for the managers,
 * then a test gives sample heroes, calls a manager and reads its state back. Where an order is
 * involved, the fixture takes the order that was sent and returns it as the reply, so a test can
 * look at the state before, after a refusal and after consent. Timed behaviour is driven by
 * advancing the scheduler by hand.
 */
#include "game/app/gallery/sampleHeroes.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/heroes/HeroDraw.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include "proto/GameTask.pb.h"
#include "proto/HeroData.pb.h"
#include "proto/RoulettePB.pb.h"
#include "support/CityTest.h"
#include <optional>
#include <vector>

namespace
{
using enum City_Position;

// The second number tells heroes of one kind apart, so a test can hold Corvin 1 and Corvin 5
// together.
const ObjectId Warrior{Corvin, 1}, Guard{Brandt, 2}, Steward{Osric, 3};

struct Heroes : CityTest {
    Heroes()
    {
        cityMgr().AddData(
            city({building(Kind::Build_Castle, 1, 10), building(Kind::Build_HeroExpAltar, 2, 5)}));
        // The results are dropped on purpose. Some tests say a server message before they touch
        // buyHeroMgr() themselves, so both managers are asked for here first.
        heroMgr();
        buyHeroMgr();
    }

    // The hero must already have been given, since the lookup result is dereferenced unchecked.
    static const HeroItem &hero(ObjectId id) { return *heroMgr().GetHeroItemByID(id); }
    static std::vector<ObjectId> idsOf(const HeroMgr::Heroes &heroes)
    {
        std::vector<ObjectId> ids;
        // An empty slot becomes a default ObjectId instead of being skipped, so positions in the
        // result still match the slots.
        for (const HeroItem *each : heroes)
            ids.push_back(each ? each->id : ObjectId());
        return ids;
    }
    // The server answers the latest order with the order itself.
    template <class Order>
    void echo(int module, int action, int replyAction, int err = Err_None)
    {
        // The order must have been sent before this point. Reading it does not use it up, so a
        // test may refuse an order and then grant the same one with a second call.
        auto reply = request<Order>(module, action);
        reply.set_err(err);
        say(module, replyAction, reply);
    }
    void answerPost(int err = Err_None)
    {
        echo<tutorial::HeroPostPB>(CMD_CITY_MODULE, CTS_SET_CITY_POSITION, STC_SET_CITY_POSITION_BACK, err);
    }
    void answerShards(int err = Err_None)
    {
        echo<tutorial::HeroDebrisPB>(CMD_HERO_MODULE, CTS_HERO_DEBRIS_OPERATE, STC_HERO_DEBRIS_OPERATE_BACK,
                                     err);
    }
    void tellOfFreeDraws(std::int64_t silver, std::int64_t gold)
    {
        tutorial::TavernLotteryRefreshTimePB times;
        times.set_silverremainingtime(silver);
        times.set_goldremainingtime(gold);
        times.set_isopenvip(true);
        times.set_rewardheroid(Aurelian);
        say(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_TIME_BACK, times);
    }
    // Adds up all three ways of notifying the player, so a test need not know which one a refusal
    // uses.
    std::size_t told() const { return toasts.size() + tips.size() + messages.size(); }
};
}

TEST_F(Heroes, PropertiesGrowWithLevelAndStars)
{
    const double first = HeroLT::GetHeroBaseProp(Corvin, 1, Bonus::AtkAddition, 1);
    // Ten levels add 27, or 2.7 a level on average; below, two more stars add 81. Differences are
    // compared so that the starting value does not matter.
    EXPECT_NEAR(HeroLT::GetHeroBaseProp(Corvin, 11, Bonus::AtkAddition, 1) - first, 27, 1e-6);
    EXPECT_NEAR(HeroLT::GetHeroBaseProp(Corvin, 1, Bonus::AtkAddition, 3) - first, 81, 1e-6);
    // A kind that is not in the tables yields 0 instead of failing.
    EXPECT_EQ(HeroLT::GetHeroBaseProp(19999, 1, Bonus::AtkAddition, 1), 0);
}

TEST_F(Heroes, EveryShardCallsFourKindsOfItsOwnQuality)
{
    int kinds = 0;
    for (int quality = 1; quality <= 3; ++quality)
        for (const HeroLT::Shard &shard : HeroLT::HeroManage(quality))
            for (const std::int64_t kind : HeroLT::GetHeroesOfDebris(shard.debris)) {
                ++kinds;
                EXPECT_EQ(HeroLT::GetHeroDebris(kind), shard.debris);
                EXPECT_EQ(HeroLT::GetHeroQuality(kind), HeroLT::GetDebrisQuality(shard.debris));
                for (const auto &[talent, star] : HeroLT::GetHeroTalentID(kind))
                    EXPECT_FALSE(HeroLT::GetHeroTalentEffect(talent).empty());
            }
    // 52 is what 13 shards with four kinds each come to. The total also keeps the loops from
    // passing on empty tables.
    EXPECT_EQ(kinds, 52);
}

TEST_F(Heroes, ExperienceAddsUpToTheLastLevel)
{
    EXPECT_EQ(HeroLT::GetHeroExpByLv(3), 4500);
    // Thresholds are inclusive: 4500 in total is level 3, one point less is still level 2.
    EXPECT_EQ(HeroLT::GetHeroLv(4499), 2);
    EXPECT_EQ(HeroLT::GetHeroLv(4500), 3);
    EXPECT_EQ(HeroLT::GetHeroExpByLv(HeroMaxLv), 696'891'000);
    EXPECT_EQ(HeroLT::GetHeroExpCumulative({1, 2}), 4800);
    EXPECT_EQ(HeroLT::GetHeroExpCumulative({HeroMaxLv}), HeroLT::GetHeroExpCumulative({HeroMaxLv - 1}));
}

TEST_F(Heroes, MoreExperienceStopsAtTheCastlesCap)
{
    SampleHero{.id = Warrior, .exp = 1000}.give();
    // The amount is added to the 1000 the hero has: 1499 stays at level 1, and 4500 reaches level
    // 3 exactly. A billion exceeds even the 696,891,000 of the last level, so there the cap
    // decides.
    EXPECT_EQ(HeroLogic::levelWith(hero(Warrior), 499), 1);
    EXPECT_EQ(HeroLogic::levelWith(hero(Warrior), 3500), 3);
    EXPECT_EQ(HeroLogic::levelWith(hero(Warrior), 1'000'000'000), HeroLogic::levelCap());
}

TEST_F(Heroes, ASkillNeedsAPointAndTheSkillBeforeIt)
{
    SampleHero{.id = Warrior, .skills = {{BattleCry, 0}}}.give();
    EXPECT_FALSE(HeroLogic::IsCanUpgradeHeroSkill(hero(Warrior), BattleCry).SkillPoint->isMet());
    EXPECT_EQ(HeroLogic::IsCanUpgradeHeroSkill(hero(Warrior), Foragers).SkillLv->skill, BattleCry);
    // Without a point the call returns false and sends nothing, which the count of orders
    // confirms.
    EXPECT_FALSE(heroMgr().UpgradeSkill(Warrior, BattleCry));
    EXPECT_EQ(asked(CMD_HERO_MODULE, CTS_UPGRADE_SKILL), 0);

    heroMgr().UpdateData(SampleHero{.id = Warrior, .skills = {{BattleCry, 0}}, .skillPoint = 1}.entry());
    // The third argument travels in the order as isfull.
    EXPECT_TRUE(heroMgr().UpgradeSkill(Warrior, BattleCry, true));
    EXPECT_TRUE(request<tutorial::HeroData>(CMD_HERO_MODULE, CTS_UPGRADE_SKILL).isfull());
}

TEST_F(Heroes, SkillsCountOnlyAtTheirPost)
{
    SampleHero{.id = Steward, .skills = {{Foreman, 5}, {BattleCry, 5}}}.give();
    EXPECT_EQ(hero(Steward).GetSkillPercentage(Bonus::Construction), 0);
    cityMgr().SetPosition(Steward, {}, Aediles);
    // Guard is named but was not given in this test, so the sum is Steward's alone: 0.05 plus the
    // share from the base property. BattleCry, though also at 5, still yields nothing in this
    // post.
    EXPECT_NEAR(heroMgr().GetPercentage(Bonus::Construction, {Steward, Guard}),
                0.05 + hero(Steward).baseProperty(Bonus::BuildAddition) / 4000, 1e-4);
    EXPECT_EQ(hero(Steward).GetSkillPercentage(Bonus::TroopAttackBuff), 0);
}

TEST_F(Heroes, AStarBringsItsTalent)
{
    SampleHero{Warrior, 1, 1, Commander}.give();
    EXPECT_EQ(hero(Warrior).GetTalentPercentage(Bonus::ReEnemyTroopsATK), 0);
    // Power has to be read before the update, which changes the held hero.
    const std::int64_t power = heroMgr().getHeroPower();
    heroMgr().UpdateData(SampleHero{Warrior, 1, 2}.entry());
    EXPECT_NEAR(hero(Warrior).GetTalentPercentage(Bonus::ReEnemyTroopsATK), 0.05, 1e-9);
    EXPECT_GT(heroMgr().getHeroPower(), power);
}

TEST_F(Heroes, ThoseWithAPostComeFirstAndStandInTheirSlots)
{
    const ObjectId purple{Yasmin, 4};
    for (const SampleHero &each :
         {SampleHero{Warrior, 1, 1, Commander}, SampleHero{Guard}, SampleHero{purple}})
        each.give();
    // Warrior leads because of the post. Yasmin then precedes Guard although Guard was given
    // first, so this is not the order of arrival.
    EXPECT_EQ(idsOf(heroMgr().GetSelfHeroItemList()), (std::vector{Warrior, purple, Guard}));
    const auto slots = idsOf(heroMgr().GetSelfHeroBattleList());
    // The list has one entry for each open slot, filled or not. The size is asserted before single
    // slots are read by index.
    ASSERT_EQ(std::ssize(slots), HeroLogic::openSlots());
    EXPECT_EQ(slots[0], ObjectId());
    EXPECT_EQ(slots[2], Warrior);
}

TEST_F(Heroes, CandidatesAreFreeAndOfAKindThatThePostLacks)
{
    for (const SampleHero &each :
         {SampleHero{Warrior, 1, 1, Commander}, SampleHero{{Corvin, 5}}, SampleHero{Guard},
          SampleHero{Steward}, SampleHero{{Nizam, 6}, 1, 1, Civilian, HeroState::Dead}})
        each.give();
    // Of five heroes, Warrior holds the post, the other Corvin is of the same kind and Nizam is
    // dead, which leaves Guard and Steward.
    EXPECT_EQ(HeroLogic::candidatesFor(Commander).size(), 2u);
    EXPECT_EQ(HeroLogic::candidatesFor(Aediles).front()->id, Steward);
    EXPECT_EQ(HeroLogic::candidatesFor(Vindicator).front()->id, Guard);
}

TEST_F(Heroes, APostChangesOnlyWhenTheServerAgrees)
{
    SampleHero{Warrior, 1, 1, Aediles}.give();
    SampleHero{Steward}.give();
    // True here means only that the order went out; Steward stays a Civilian until a reply without
    // an error arrives.
    ASSERT_TRUE(heroMgr().SetHeroPosition(Steward, Warrior, Aediles));
    answerPost(Err_HeroIsNotIdle);
    EXPECT_EQ(hero(Steward).GetPosition(), Civilian);
    EXPECT_EQ(told(), 1u);
    // The same order is now granted, and this one reply both seats Steward and frees Warrior.
    answerPost();
    EXPECT_EQ(hero(Steward).GetPosition(), Aediles);
    EXPECT_EQ(hero(Warrior).GetPosition(), Civilian);
}

TEST_F(Heroes, ANegativeCountTakesAHeroAway)
{
    SampleHero{Warrior}.give();
    auto lost = SampleHero{Warrior}.entry();
    lost.set_count(-1);
    heroMgr().AddData(lost);
    EXPECT_EQ(heroMgr().count(), 0u);
}

TEST_F(Heroes, ARefusedDismissalKeepsTheHero)
{
    SampleHero{Warrior}.give();
    // The hero is still held after this call and after a refusal; only the granted reply removes
    // it.
    heroMgr().ResolveHero({Warrior});
    answerShards(Err_HeroIsNotIdle);
    EXPECT_EQ(told(), 1u);
    EXPECT_EQ(heroMgr().count(), 1u);
    answerShards();
    EXPECT_EQ(heroMgr().count(), 0u);
}

TEST_F(Heroes, ARefusedResetIsTold)
{
    SampleHero{Warrior}.give();
    heroMgr().ResetSkillPoint(Warrior);
    echo<tutorial::HeroData>(CMD_HERO_MODULE, CTS_RESET_SKILL_POINT, STC_RESET_SKILL_POINT_BACK,
                             Err_Not_Found_Reset_SP_Item);
    EXPECT_EQ(told(), 1u);
}

TEST_F(Heroes, PouredExperienceIsAnnouncedOnSuccess)
{
    SampleHero{Warrior}.give();
    heroMgr().UseExpPool(Warrior, 500);
    EXPECT_EQ(told(), 0u);
    echo<tutorial::AddExpPB>(CMD_HERO_MODULE, CTS_USE_HEROEXPBOOL, STC_USE_HEROEXPBOOL_BACK);
    EXPECT_EQ(toasts.size(), 1u);
}

TEST_F(Heroes, ACaptureNamesThePostThatWasLost)
{
    SampleHero{Warrior}.give();
    // Declared before the subscription, whose handler writes to it by reference, so that it is
    // destroyed after it.
    std::optional<HeroCapture> capture;
    const Subscription listening = heroMgr().captured.add([&](const HeroCapture &news) { capture = news; });
    // This must come before the update. The hero was given no post and the captured entry names
    // none, so Commander can only come from here.
    heroMgr().setBeCatchHeroInfo(Commander, {Warrior}, {});
    heroMgr().UpdateData(SampleHero{.id = Warrior, .state = HeroState::BeCaptured}.entry());
    ASSERT_TRUE(capture);
    EXPECT_EQ(capture->pos, Commander);
}

TEST_F(Heroes, ARansomIsToldLaterButNotToTheNextAccount)
{
    const SampleHero hostage{.id = Warrior, .state = HeroState::BeCaptured, .ransom = 70};
    hostage.give();
    // The notice is delayed, so nothing shows at once; it has appeared by the time 11 has passed.
    EXPECT_TRUE(toasts.empty());
    scheduler().advance(11);
    EXPECT_EQ(toasts.size(), 1u);
    hostage.give();
    // Refreshing while the second notice is still waiting drops it, so the count stays at one.
    heroMgr().Refresh();
    scheduler().advance(11);
    EXPECT_EQ(toasts.size(), 1u);
}

TEST_F(Heroes, ANewListOfAnotherPlayerClearsOldPosts)
{
    const auto tell = [&](ObjectId aedile) {
        tutorial::HeroDetailListPB list;
        list.set_playerid(9);
        auto &record = *list.add_herolist();
        *record.mutable_heroid() = SampleHero{aedile}.entry().objectid();
        *record.mutable_herodata() = SampleHero{aedile}.entry().herodata();
        record.set_post(int(Aediles));
        say(CMD_HERO_MODULE, STC_OTHER_HEORLIST_DATA_BACK, list);
    };
    tell(Warrior);
    tell(Steward);
    // The second list replaces the first one for player 9 instead of adding to it, so Warrior
    // falls back to Civilian.
    EXPECT_EQ(heroMgr().GetOtherHeroBattleList(9).front()->id, Steward);
    EXPECT_EQ(heroMgr().GetOtherPlayerHeroPost(9, Warrior), Civilian);
    EXPECT_TRUE(HeroLogic::GetHeroAdditionList(Steward, 9).invalid.empty());
}

TEST_F(Heroes, ADrawCostsMoreWithTheCastleAndLessInAnEvent)
{
    EXPECT_EQ(buyHeroMgr().getRecruitMoney(BuyHeroType::coinType).value, 4000);
    const std::int64_t usual = DrawPrice::of(BuyHeroType::vipType, 1, 0).value;
    // Needed for the next check, which a price of 0 would pass: (0 + 1) / 2 is 0 as well.
    EXPECT_GT(usual, 0);
    // Half price is rounded up: a usual 5 would become 3, and 4 would become 2.
    EXPECT_EQ(DrawPrice::of(BuyHeroType::vipType, 1, -0.5).value, (usual + 1) / 2);
}

TEST_F(Heroes, TheChancesOfADrawAddUpAlsoOnAHerosDay)
{
    for (const auto kind : {BuyHeroType::coinType, BuyHeroType::goldType, BuyHeroType::vipType})
        for (const double more : {0.0, 1.0}) {
            double sum = 0;
            for (const DrawOdds &odds : DrawOdds::of(kind, more)) {
                sum += odds.rate;
                // With more at 1.0 the event hero's rate goes from 0.03 to 0.06. The sum must
                // remain 1, so the other pools have to give up that share.
                if (odds.pool == DrawPool::EventHero)
                    EXPECT_DOUBLE_EQ(odds.rate, 0.03 * (1 + more));
            }
            EXPECT_NEAR(sum, 1, 1e-9);
        }
}

TEST_F(Heroes, FreeDrawsCountDown)
{
    EXPECT_FALSE(buyHeroMgr().getGoldRemainingTime());
    tellOfFreeDraws(-1, 30);
    scheduler().advance(10);
    // The -1 is reported as NoFreeDraw and does not count down, while gold goes from 30 to 20 and
    // later stops at 0 instead of turning negative.
    EXPECT_EQ(buyHeroMgr().getSilverRemainingTime(), NoFreeDraw);
    EXPECT_EQ(buyHeroMgr().getGoldRemainingTime(), 20);
    scheduler().advance(60);
    EXPECT_EQ(buyHeroMgr().getGoldRemainingTime(), 0);
}

TEST_F(Heroes, TheEndOfTheVipEventAsksForTheNext)
{
    tellOfFreeDraws(0, 0);
    tutorial::ActivityEventListPB events;
    auto &recruitment = *events.add_activityeventlist();
    recruitment.set_actid(900000001);
    recruitment.set_remainingtime(2);
    say(CMD_GAME_TASK, STC_TASK_GET_SOLO_LIST_BACK, events);
    EXPECT_EQ(buyHeroMgr().getRewardHeroID(), Aurelian);
    // Five steps run past the event's 2 remaining, so the single request expected below also shows
    // that later ticks do not ask again.
    for (int second = 0; second < 5; ++second)
        scheduler().advance(1);
    EXPECT_FALSE(buyHeroMgr().getRewardHeroID());
    EXPECT_EQ(asked(CMD_ROULETTE_MODULE, CTS_REQUEST_TAVERNLOTTERY_TIME), 1);
}
