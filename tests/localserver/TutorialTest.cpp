/*
 * Takes a newcomer through the tutorial and checks which guides count as finished, what he is
 * given once, and how the kingdom treats him meanwhile. `young` is the one being taught, while
 * `anna` stands for a player who is past it. Tests report deeds straight to the player inside a
 * transaction or send messages as his phone would, and then read the outcome from the guide list,
 * from the messages he heard or from the player's state. Reporting op_RecommendTask, or setting
 * out often enough, ends the first steps.
 */
#include "localserver/tutorial/tutorial.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/chat.h"
#include "game/core/constants/guides.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/map/WorldMapLT.h"
#include "localserver/chat/chat.pb.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/marches/armies.h"
#include "localserver/marches/marches.pb.h"
#include "proto/NamePB.pb.h"
#include "proto/StepStatePB.pb.h"
#include "proto/WorldMapPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <optional>
#include <set>
#include <string>

namespace
{
struct TutorialServer : ServerTest {
    // Nothing for a guide that isn't listed.
    std::optional<bool> stateOf(newGuideID guide, Phone &phone)
    {
        // The request carries no steps; the answer lists the guides with their states.
        const auto list = phone.ask(CMD_GAME_GUILD, CTS_GUILD_UPDATE_STEP, tutorial::StepStatePB());
        for (const auto &step : list.stepstate())
            if (step.step() == int(guide))
                return step.state();
        return std::nullopt;
    }
    // Hands the message to the world directly instead of using ask(), so no answer is needed, just
    // that the message is handled.
    void report(newGuideID guide)
    {
        tutorial::StepStatePB steps;
        steps.add_stepstate()->set_step(int(guide));
        CommandMessage message(CMD_GAME_GUILD, CTS_GUILD_FINISH_STEP, young.player.id);
        message.WriteBinary(steps.SerializeAsString());
        EXPECT_TRUE(world.handle(young.player, message));
    }

    Phone young{world, "newcomer"};
};
}

TEST_F(TutorialServer, ADeedFinishesItsGuideThoughThePhoneSaysNothing)
{
    EXPECT_EQ(stateOf(op_Welcome, anna), true);
    EXPECT_EQ(stateOf(op_GetRes, young), std::nullopt) << "listed, it would never be shown";
    // The field after the kind of a deed can decide which guide it finishes: a draw with 1 ends
    // the coin guide, one with 2 the gold guide.
    const std::pair<Deed, newGuideID> deeds[] = {
        {{Deed::Built, Build_Cate::Build_Farm}, op_BuildFarm},
        {{Deed::HeroDrawn, 1}, op_CoinLottery},
        {{Deed::HeroDrawn, 2}, op_GoldLottery},
        {{Deed::HeroGained}, op_HeroSYN},
        {{Deed::HeroPosted}, op_Battle},
        {{Deed::Trained, Militia}, op_Produce},
        {{Deed::MonsterBeaten, Boar, 1, 1}, op_FMonster},
        {{Deed::ChestOpened}, op_Chests},
        {{Deed::Bought, CITY_LV_REWARD_SHOP_ITEM}, op_MainBuild},
        {{Deed::Forged}, op_Forge},
    };
    for (const auto &each : deeds) {
        // Asked right before the deed, so a guide that one of the earlier deeds had finished by
        // mistake would show here.
        EXPECT_EQ(stateOf(each.second, young), false) << int(each.second);
        world.transaction([&] { young.player.did(each.first); });
        EXPECT_EQ(stateOf(each.second, young), true) << int(each.second);
    }
    // None of the deeds above belongs to this guide, yet it is finished by now.
    EXPECT_EQ(stateOf(op_Welcome, young), true);
}

TEST_F(TutorialServer, WhoHasChosenHisNameIsNotAskedForItAgain)
{
    EXPECT_EQ(stateOf(op_Bag, young), std::nullopt);
    tutorial::NamePB name;
    name.set_namestr("Saladin");
    young.ask(CMD_GAME_INIT, CTS_PLAYER_NAME_CHANGE, name);
    // The guide isn't left out any more but listed as finished, so the phone has nothing to ask.
    EXPECT_EQ(stateOf(op_Bag, young), true);
}

TEST_F(TutorialServer, WhoseArmyIsOutIsNotSentOnAnotherHunt)
{
    world.transaction([&] {
        Army army;
        army.set_id(world.newID());
        army.set_owner(young.player.id);
        write(*army.mutable_out(), homeOf(world, young.player.id));
        // A march of 60 seconds to the neighbouring tile. The guide is asked for at once, while
        // the army is still on its way and no monster has been beaten.
        march(world, army, BattleQueue_Battle, homeOf(world, young.player.id) + MapPoint(1, 0), 60);
    });
    EXPECT_EQ(stateOf(op_FMonster, young), true);
}

TEST_F(TutorialServer, TheFirstStepsAreRewardedOnce)
{
    const auto mails = [&] {
        return std::ranges::count(young.heard, int(CMD_GAME_MAIL), &CommandMessage::Cmd);
    };
    EXPECT_TRUE(isOnFirstSteps(young.player));
    // The first call gives something, the second finds that it was given already, and anna gets
    // nothing because she is no newcomer.
    world.transaction([&] {
        EXPECT_FALSE(grantFirstSpoils(young.player).empty());
        EXPECT_TRUE(grantFirstSpoils(young.player).empty());
        EXPECT_TRUE(grantFirstSpoils(anna.player).empty());
    });
    report(op_RecommendTask);
    const auto sent = mails();
    EXPECT_GT(sent, 0);
    // Reporting the same step again is still handled, but must not send the reward a second time.
    report(op_RecommendTask);
    EXPECT_EQ(mails(), sent);
    EXPECT_FALSE(isOnFirstSteps(young.player));
}

// The phone may never say that they are over.
TEST_F(TutorialServer, TheFirstStepsLeadOutAFewTimesOnly)
{
    // Five marches leave him on his first steps; the sixth ends them, whatever the phone reports.
    for (int marches = 0; marches < 5; ++marches)
        world.transaction([&] { young.player.did({Deed::SetOut}); });
    EXPECT_TRUE(isOnFirstSteps(young.player));
    world.transaction([&] { young.player.did({Deed::SetOut}); });
    EXPECT_FALSE(isOnFirstSteps(young.player));
}

TEST_F(TutorialServer, WhoComesBackDaysLaterCanStillBuildHisFirstFarm)
{
    const auto food = [&] { return young.player.count(FOOD); };
    const std::int64_t before = food();
    pass(5 * ONE_DAY_SEC);
    world.transaction([&] { young.player.did({Deed::LoggedIn}); });
    // Five days away would normally cost food for his troops; a newcomer finds his stock
    // untouched.
    EXPECT_EQ(food(), before);

    const double price = valueOf(BuildLT::GetBuildCond(Build_Cate::Build_Farm, 1), FOOD);
    // With a farm that costs 100, the first round empties the stock and the login fills it to 100;
    // the second empties it again and it stays at 0.
    for (const double enough : {price, 0.0}) { // it is given once
        world.transaction([&] { young.player.change(FOOD, -food()); });
        world.transaction([&] { young.player.did({Deed::LoggedIn}); });
        EXPECT_EQ(double(food()), enough);
    }
}

TEST_F(TutorialServer, NoResidentBlowsAHornWhileSomebodyIsTaught)
{
    const auto hornsAfterAnHour = [&] {
        // 70 steps of 61 seconds make 4270 seconds, a little more than an hour.
        for (int minute = 0; minute < 70; ++minute)
            pass(61);
        return std::ranges::count(world.state<saved::Chat>().lines(), int(Chat_Radio),
                                  &saved::Chat::Line::messageid);
    };
    world.transaction([&] { young.player.did({Deed::LoggedIn}); });
    EXPECT_EQ(hornsAfterAnHour(), 0);
    report(op_RecommendTask);
    // The whole chat is counted, not just the last hour. As the first count was zero, whatever is
    // found now was blown after the lesson ended.
    EXPECT_GT(hornsAfterAnHour(), 0);
}

TEST_F(TutorialServer, OnlyANewcomersFirstLoadIsGatheredQuickly)
{
    EXPECT_FALSE(awaitsFirstLoad(anna.player));
    EXPECT_TRUE(awaitsFirstLoad(young.player));
    // A single load counts, however small; after it he gathers at the usual speed.
    world.transaction([&] { young.player.did({Deed::Gathered, FOOD, 100}); });
    EXPECT_FALSE(awaitsFirstLoad(young.player));
}

TEST_F(TutorialServer, ASearchForAnyMonsterFindsTheLevelThatIsNextToBeat)
{
    for (int beaten = 0; beaten < 4; ++beaten) {
        world.transaction([&] { young.player.state<saved::Warrior>().set_beatenlevel(beaten); });
        // The empty request names no monster and no level, so the server has to choose by what he
        // has beaten.
        const auto found = young.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_MONSTER, tutorial::MapDataPB());
        int strongest = 0;
        for (const auto &tile : found.blockdata())
            strongest = std::max(strongest, int(WorldMapLT::monster(tile.blockid())->Lv));
        // Weaker monsters may be among the tiles found, but the strongest is one level above the
        // last beaten: level 1 for 0, level 4 for 3.
        EXPECT_EQ(strongest, beaten + 1);
    }
}

TEST_F(TutorialServer, TheFirstMonsterStandsOnAMeadowWithinSightOfTheCity)
{
    // Takes the first tile of the answer, which therefore must hold at least one.
    const auto search = [](Phone &phone) {
        const auto found = phone.ask(CMD_WORLD_MAP_MODULE, CTS_REQUEST_NEARBY_MONSTER, tutorial::MapDataPB());
        return MapPoint(found.blockdata(0).point());
    };
    std::set<MapPoint> preys;
    // Twenty newcomers with cities of their own, so that the rule is tried in many places and two
    // of them could claim the same monster.
    for (int i = 0; i < 20; ++i) {
        Phone pupil(world, "pupil" + std::to_string(i));
        world.transaction([&] { pupil.player.state<saved::Warrior>().set_beatenlevel(0); });
        const MapPoint home(pupil.player.city().mapblock().posinfo()), prey = search(pupil),
                                                                       way = prey - home;
        // The difference of the two coordinates tells how far the prey is to the side, their sum
        // how far up or down. A way of (5, 3) gives 2 and 8 and passes; (6, 1) gives 5 and is too
        // far aside.
        EXPECT_LE(std::abs(way.x - way.y), 4) << "it stands beside the screen";
        EXPECT_LE(std::abs(way.x + way.y), 8) << "it stands under the bars";
        const auto beside = tilesAround(prey, 1);
        EXPECT_LE(std::ranges::count_if(
                      beside,
                      [&](MapPoint tile) { return Kingdom::tileAt(world, tile).cate() != int(Block_Ldle); }),
                  1)
            << "others are in the way";
        // Searching again must not put a new monster elsewhere, or he would lose sight of the
        // first.
        EXPECT_EQ(search(pupil), prey) << "it has moved";
        EXPECT_TRUE(preys.insert(prey).second) << "two newcomers hunt the same";
    }
}
