/*
 * Walks through the rankings and the hall of fame with a client that is connected to the local
 * server. The server's world is read and changed within transactions, while the client is driven
 * by taps, and the tests wait until a change has reached the managers or the screen. Covered are
 * the ways from a ranking to profiles, heroes and alliances, a player's card whose record is late
 * or missing, and a deed that brings a place in the hall.
 */
#include "engine/widget/Button.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/citySlots.h"
#include "game/core/global.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/player/PlayerInfoController.h"
#include "game/screens/player/PlayerInfoWindow.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/MenuCell.h"
#include "localserver/player/player.h"
#include "localserver/rankings/hall.h"
#include "proto/RankingListPB.pb.h"
#include "support/GameWalk.h"
#include <algorithm>
#include <string>

namespace
{
struct RankingsWalk : GameWalk {
    // Gives the server's own Player, so changes to it are changes to the world. The id in global()
    // belongs to this player only after entering, hence the order.
    Player &enterAs(const std::string &account)
    {
        startAs(account);
        enterGame();
        return *server.world.find(global().playerid);
    }
    bool reaches(const char *page)
    {
        const bool isThere = waitUntil([&] { return gNavigationController()->isViewRepeat(page); });
        // Waits even when the page is there, so that its way in is over before the next tap.
        advance(0.5);
        return isThere;
    }
    bool showsProfile()
    {
        // Asks for the type of the uppermost page; a profile that lies under another page doesn't
        // count.
        return dynamic_cast<PlayerInfoController *>(gNavigationController()->topViewController());
    }
    void leavePage()
    {
        gNavigationController()->popViewController();
        advance(0.5);
    }
};
}

TEST_F(RankingsWalk, FromTheRankingsToCardsAndHeroes)
{
    enterAs("veteran");
    openPage(RankingsPage);
    // The condition can't come true, so this merely lets the time run out; the result is of no
    // interest.
    waitUntil([] { return false; }, 1);
    tapText(i18n("rank_power"));
    ASSERT_TRUE(reads("My rank: 1"));
    // The veteran is first himself, so the second in the list is the best player who isn't him.
    tapText(rankingMgr().bestOf(RL_PowerRank_PID, 2).at(1).name());
    ASSERT_TRUE(sees("btn_info"));
    advance(0.5);
    tap("btn_info");
    ASSERT_TRUE(waitUntil([this] { return showsProfile(); }));
    // The first call leaves the profile, the second the ranking, which brings the menu back for
    // the next entry.
    leavePage();
    leavePage();

    node<MenuScrollView>("menu").jumpToBottom();
    tapText(i18n("rank_hero"));
    ASSERT_TRUE(reaches("HeroRankLayer"));
    EXPECT_NE(text("lab_hero_name").find("LV.35"), std::string::npos);
    leavePage();

    tapText(i18n("rank_title_alliance"));
    advance(0.5);
    tapText(i18n("rank_power"));
    ASSERT_TRUE(reads("Leader: Layla"));
    advance(0.5);
    tapText("Leader: Layla");
    ASSERT_TRUE(sees("btn_info"));
    advance(0.5);
    tap("btn_info");
    EXPECT_TRUE(reaches("AllianceInfoController"));
}

TEST_F(RankingsWalk, ACardWaitsForItsRecordAndStaysWithoutOne)
{
    enterAs("anna");
    const std::string kingdom = serverMgr().GetServerInfoByID(serverMgr().GetCurrentServerID())->Name;
    const auto askFor = [&](std::int64_t player) {
        make<RankPlayerInfoWindow>(PlayerInfoWindow::About{player}, kingdom)->open();
        advance(0.5);
        tap("btn_info");
        waitUntil([] { return false; }, 0.5);
    };
    // No record comes for this id. Even after 16 seconds the card is still open and no profile has
    // taken its place.
    askFor(987654);
    advance(16);
    EXPECT_TRUE(shows("btn_info"));
    EXPECT_FALSE(showsProfile());
    back();

    // The silent server keeps ben's record back while it is asked for. Once it speaks again,
    // publishing the record is enough to open the profile, without another tap on the card.
    server.trouble.silent = true;
    Player *ben = nullptr;
    server.world.transaction([&] { ben = server.world.rolesOf("ben")[0]; });
    askFor(ben->id);
    EXPECT_FALSE(showsProfile());
    server.trouble.silent = false;
    server.world.transaction([&] { publishRecord(*ben); });
    EXPECT_TRUE(waitUntil([this] { return showsProfile(); }));
}

TEST_F(RankingsWalk, DeedsLeadIntoTheHallOfFame)
{
    Player &anna = enterAs("anna");
    // Read before the deed, because the place in the hall is expected to add 0.1 to whatever anna
    // already has.
    const double before = buffMgr().GetAdditionPercentage(PropertyAdditionID::TrainSpeed);
    server.world.transaction([&] { anna.did({.kind = Deed::MonsterBeaten, .level = 20}); });
    // Until the first points arrive there is no value; the empty HallPoints takes its place so
    // that the wait can go on.
    ASSERT_TRUE(waitUntil([] { return taskMgr().getMyHallPointInfo().value_or(HallPoints()).ranking == 1; }));
    EXPECT_NEAR(buffMgr().GetAdditionPercentage(PropertyAdditionID::TrainSpeed), before + 0.1, 1e-9);

    // From here on the client's pages are followed; 1460005 is the target looked up in the deed's
    // details, in the list of targets and in the server's finishers.
    tapSlot(CitySlot::HonourFlag);
    ASSERT_TRUE(reaches("HallOfFameController"));
    EXPECT_EQ(text("lab_player"), anna.name());
    tapText(i18n("score_detail"));
    ASSERT_TRUE(reads(DescriptionLT::GetName(1460005)));
    back();
    advance(0.5);

    tapText(i18n("honor_privilege"));
    EXPECT_TRUE(reads(convertkDecimalStyle(taskMgr().getMyHallPointInfo()->score)));
    advance(0.5);
    tapText(i18n("honor_rank"));
    waitUntil([] { return false; }, 0.5);
    tapText(DescriptionLT::GetName(1461000));
    ASSERT_TRUE(reaches("HonorItemList"));
    tapText(DescriptionLT::GetName(1460005));
    ASSERT_TRUE(reaches("HonorItemRankList"));
    std::ptrdiff_t faster = 0; // the kingdom's people may have done it, too
    server.world.transaction([&] {
        const Standings finishers = finishersOf(server.world, 1460005);
        // The index among the finishers is the number of people who came before anna: at index 0
        // she reads "My rank: 1", at index 2 "My rank: 3". It is worked out inside the
        // transaction, while the finishers still exist.
        faster = std::ranges::find(finishers, anna.id, &Standing::id) - finishers.begin();
    });
    EXPECT_EQ(text("lab_my_rank"), "My rank: " + std::to_string(faster + 1));
}
