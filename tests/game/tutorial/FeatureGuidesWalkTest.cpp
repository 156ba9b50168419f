/*
 * Checks the guides that explain a page when it is opened, with the account "veteran". The tests
 * mark guides as unfinished in the server's saved state before arrive, so that the client starts
 * with them pending. Opening the page then starts its guide, and followGuides does what it asks
 * where the test goes that far. Afterwards the tests look at the server's list of unfinished
 * guides, at what was spent, or at which page or dialogue is shown and when.
 */
#include "Newcomer.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/events.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/tables/GlobalLT.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/mail/MailController.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/Player.h"
#include "localserver/eraseIf.h"
#include "localserver/forge/equipment.h"
#include "localserver/shops/shops.pb.h"
#include "localserver/tutorial/tutorial.pb.h"
#include "support/flaws.h"
#include <functional>

namespace
{
// TEST_P runs this fixture once for each Habit. The TEST_F tests share it but have no parameter,
// so they must not call GetParam and set habit themselves if they need one.
struct FeatureGuides : Newcomer, testing::WithParamInterface<Habit> {
};
}

// A veteran has all the buildings. The smithy's guides, which need a newcomer's bag, are met in the first
// hour.
TEST_P(FeatureGuides, EachShowsOnItsPageToItsEndAndTheServerHearsOfIt)
{
    habit = GetParam();
    using Kind = Build_Cate;
    // Both helpers return a function, so that a page opens when the loop below reaches its entry
    // and not while the table is built. The argument is captured by value because it is gone by
    // then.
    const auto building = [](std::int64_t kind) { return [kind] { openBuildingLayerByObjID(kind); }; };
    const auto page = [](Page<> page) { return [page] { openPage(page); }; };
    // The order matters for the smithy, which has three entries: each visit must bring the guide
    // of its own entry, first op_Forge, then op_Inlay, then op_Equip.
    const std::pair<newGuideID, std::function<void()>> places[] = {
        {op_MainBuild, building(Kind::Build_Castle)},
        {op_Academy, building(Kind::Build_Institute)},
        {op_Hores, building(Kind::Build_Hores)},
        {op_Shooting, building(Kind::Build_ShootingRange)},
        {op_Siege, building(Kind::Build_Siege)},
        {op_Hospital, building(Kind::Build_Hospital)},
        {op_CityWall, building(Kind::Build_Wall)},
        {op_Prison, building(Kind::Build_Prison)},
        {op_Hieron, building(Kind::Build_Altar)},
        {op_Cemetery, building(Kind::Build_HeroCemetery)},
        {op_Embassy, building(Kind::Build_Embassy)},
        {op_PalaceOfWar, building(Kind::Build_WarHalls)},
        {op_GoldOre, building(Kind::Build_Gold)},
        {op_GoblinShop, building(Kind::Build_GoblinShop)},
        {op_Forge, building(Kind::Build_Smithy)},
        {op_Inlay, building(Kind::Build_Smithy)},
        {op_Equip, building(Kind::Build_Smithy)},
        {op_HeroSkill, page(HeroesPage)},
        {op_DebrisManage, page(DebrisManagePage)},
        {op_Task, page(TasksPage)},
        {op_Mail,
         [] { gNavigationController()->pushViewController(make<MailController>(MailSortType::System)); }},
    };
    account = "veteran";
    Player &veteran = player();
    const std::int64_t gold = veteran.count(GOLD);
    // The guides and the deed are saved in one transaction, before the client enters.
    server.world.transaction([&] {
        for (const auto &[guide, open] : places)
            veteran.state<saved::Guides>().add_unfinished(int(guide));
        // The castle's level is read from the unlock condition of the smithy, so it follows the
        // table. The dereference needs that condition to exist.
        veteran.did({.kind = Deed::Built,
                     .subject = Kind::Build_Castle,
                     .level = *GlobalLT::GetBuildUnlockCond(Kind::Build_Smithy)});
    });
    // Created before arrive, so that errors logged while entering count too; take at the end must
    // find none.
    LoggedErrors errors;
    arrive();
    for (const auto &[guide, open] : places) {
        SCOPED_TRACE(int(guide));
        // Each page is opened from the city, not on top of the previous one.
        goHome();
        open();
        // The guide may start a little after its page, so its number is read once it is running.
        // The assertion ends the test here, since the remaining visits would only fail in turn.
        ASSERT_TRUE(waitUntil([] { return newGuideMgr().isGuideing(); }));
        EXPECT_EQ(newGuideMgr().guide(), guide);
        followGuides();
    }
    // A guide could come to its end without pointing at anything, so these three are checked for
    // having done so.
    for (const newGuideID guide : {op_Hospital, op_GoldOre, op_HeroSkill})
        EXPECT_TRUE(pointedAt.contains(guide)) << int(guide);
    // Gives the report of the last guide time to reach the server before its list is read.
    pass(1);
    if (habit != Habit::LosesTheLine) // which may take the report along
        EXPECT_EQ(veteran.state<saved::Guides>().unfinished_size(), 0);
    // Gold may be given on the way, but in the end there must be no less than before.
    EXPECT_GE(veteran.count(GOLD), gold);
    EXPECT_EQ(errors.take(), "");
}

// Five runs of the whole table, each with a fixture of its own.
INSTANTIATE_TEST_SUITE_P(ForPupilsOfAllKinds, FeatureGuides,
                         testing::Values(Habit::TapsOnce, Habit::TapsThrice, Habit::TakesHisTime,
                                         Habit::LosesTheLine, Habit::GoesHome));

TEST_F(FeatureGuides, TheFirstWeaponIsAlsoForgedWithoutGold)
{
    account = "veteran";
    server.world.transaction([&] {
        player().state<saved::Guides>().add_unfinished(int(op_Forge));
        // Taking away exactly what he owns leaves 0 gold.
        player().change(GOLD, -player().count(GOLD));
    });
    // Read before the guide begins: less silver at the end shows that the weapon was forged and
    // paid for in silver.
    const std::int64_t silver = player().count(SILVER);
    arrive();
    openBuildingLayerByObjID(Build_Cate::Build_Smithy);
    followGuides();
    EXPECT_TRUE(pointedAt.contains(op_Forge));
    EXPECT_LT(player().count(SILVER), silver);
}

// The second time, the gift is taken and the socket holds its gem.
TEST_F(FeatureGuides, WhatIsDoneAlreadyHoldsNobodyUp)
{
    account = "veteran";
    habit = Habit::TapsThrice;
    const std::int64_t gold = player().count(GOLD);
    // The same guides are marked again for the second round, which restarts the client instead of
    // arriving, so that they run on a city where their work is already done.
    for (const bool again : {false, true}) {
        SCOPED_TRACE(again);
        server.world.transaction([&] {
            for (const newGuideID guide : {op_MainBuild, op_Inlay})
                player().state<saved::Guides>().add_unfinished(int(guide));
        });
        again ? restart() : arrive();
        // Same order as the guides above: op_MainBuild belongs to the castle, op_Inlay to the
        // smithy.
        for (const std::int64_t building : {Build_Cate::Build_Castle, Build_Cate::Build_Smithy}) {
            goHome();
            openBuildingLayerByObjID(building);
            ASSERT_TRUE(waitUntil([] { return newGuideMgr().isGuideing(); }));
            followGuides();
        }
        pass(1);
        EXPECT_EQ(player().state<saved::Guides>().unfinished_size(), 0);
    }
    EXPECT_GE(player().count(GOLD), gold);
}

TEST_F(FeatureGuides, WhoHasNoPieceHearsOfGemsOnceHeHasOne)
{
    account = "veteran";
    std::int64_t kind = 0;
    server.world.transaction([&] {
        for (const newGuideID guide : {op_Inlay, op_Equip})
            player().state<saved::Guides>().add_unfinished(int(guide));
        // Removes every piece of equipment and keeps the object id of the last one removed, so
        // that givePiece can hand out a real kind later.
        eraseIf(player().things(), [&](const tutorial::StoreItemPB &thing) {
            if (thing.has_equipdata())
                kind = thing.objectid().objectid();
            return thing.has_equipdata();
        });
    });
    arrive();
    // Without a piece the smithy starts with op_Equip, although op_Inlay goes first for a player
    // who has one.
    for (const newGuideID guide : {op_Equip, op_Inlay}) {
        goHome();
        openBuildingLayerByObjID(Build_Cate::Build_Smithy);
        ASSERT_TRUE(waitUntil([] { return newGuideMgr().isGuideing(); }));
        EXPECT_EQ(newGuideMgr().guide(), guide);
        followGuides();
        // The piece given after the first guide is what lets op_Inlay start on the second visit.
        // The one given after the last visit no longer matters to the checks.
        server.world.transaction([&] { givePiece(player(), kind); });
    }
}

TEST_F(FeatureGuides, TheDaysGiftsWaitUntilTheGuideOfAPageThatWasOpenedAtOnceIsOver)
{
    account = "veteran";
    server.world.transaction([&] {
        player().state<saved::Guides>().add_unfinished(int(op_MainBuild));
        // Without a last day, the day's gift is due again.
        player().state<saved::LoginSeries>().mutable_bonus()->clear_lastday();
    });
    arrive();
    openBuildingLayerByObjID(Build_Cate::Build_Castle);
    const UINavigationController &pages = *gNavigationController();
    // Asserted without a wait: the guide must be running as soon as the page is open, before the
    // gifts get a chance to come up.
    ASSERT_TRUE(newGuideMgr().isGuideing());
    pass(4);
    // After four seconds the castle's page is still the only one, so the gifts weren't pushed over
    // it.
    EXPECT_EQ(pages.GetLayerLength(), 1);
    followGuides();
    pass(2);
    closeWindow(); // the gift of a level
    pass(1);
    touch(node("btn_return"));
    // Back in the city nothing holds the gifts up any more, and their page must open by itself.
    EXPECT_TRUE(waitUntil([&] { return pages.isViewRepeat("BonusController"); }));
}

TEST_F(FeatureGuides, NobodyWaitsForNewPowerThatFliesToItsNumberUnderThePage)
{
    account = "veteran";
    server.world.transaction([&] { player().state<saved::Guides>().add_unfinished(int(op_Task)); });
    arrive();
    goHome();
    server.world.transaction([&] { player().change(POWER, 100); });
    // Waits for the flight to begin, so that the page opens in the middle of it.
    ASSERT_TRUE(waitUntil([this] { return shows("wulitisheng"); }));
    openPage(TasksPage);
    pass(0.4);
    // Checked once after 0.4 seconds and not with waitUntil, which would also accept an adviser
    // who came late.
    EXPECT_TRUE(shows("dialogueLayer"));
}

TEST_F(FeatureGuides, TheAdviserOfAPageWaitsForTheRewardsThatFlyOverIt)
{
    account = "veteran";
    server.world.transaction([&] { player().state<saved::Guides>().add_unfinished(int(op_Task)); });
    arrive();
    goHome();
    // The rewards are shown by the client alone; the server isn't involved.
    screens().showGains({{FOOD, 300, int(TaskSys)}, {GOLD, 300, int(TaskSys)}});
    pass(0.6);
    openPage(TasksPage);
    // Both halves are needed: the first shows that the adviser holds back while the rewards fly,
    // the second that he still comes.
    EXPECT_FALSE(shows("dialogueLayer"));
    EXPECT_TRUE(waitUntil([this] { return shows("dialogueLayer"); }));
}
