/*
 * Opens the ranking pages with sample data and plays the server's part by letting them hear
 * rankings, heroes and careers. The tests look at what the uppermost page then shows and at which
 * requests went out. Much of this is about order: an answer may come before the page that needs
 * it, after it, twice, or for another event. The pages under the top one stay open meanwhile, so
 * the helpers count in the top page only.
 */
#include "engine/widget/ProgressBar.h"
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/samplePages.h"
#include "game/app/gallery/sampleRankings.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/screens/player/PlayerInfoWindow.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/MenuCell.h"
#include "proto/GameTask.pb.h"
#include "support/PageTest.h"
#include <string_view>

namespace
{
struct RankingPages : PageTest {
    void tapEntry(int entry)
    {
        // Scrolls to the end first, so that the lower entries are within reach of a tap; the half
        // second lets the next page come in.
        auto &menu = node<MenuScrollView>("menu");
        menu.jumpToBottom();
        tap(menu.cell(entry));
        advance(0.5);
    }
    void tapHelp(const char *header)
    {
        tap(*node(header).find("btn_help"));
        advance(0.5);
    }
    int count(std::string_view name)
    {
        int found = 0;
        top().forEach([&](Node &each) { found += each.name() == name; });
        return found;
    }
    int piecesWorn()
    {
        int worn = 0;
        // The panel is there for an empty place too, so only panels with something in them count.
        top().forEach([&](Node &each) { worn += each.name() == "panel_worn" && !each.children().empty(); });
        return worn;
    }
    static Node &top() { return *gNavigationController()->topViewController(); }
    static bool isOn(const char *page) { return gNavigationController()->isViewRepeat(page); }
    // Counts from the start of the test and isn't set back by an answer.
    int askedHeroes() { return asked(CMD_HERO_MODULE, CTS_OTHER_HEOR_DATA); }
};
}

TEST_F(RankingPages, AnEventsRankingTakesOnlyItsOwnAnswer)
{
    open("rank_menu");
    pushPage(RankDetailPage, {RL_SOLO_EVENT, 11});
    // Each of these two answers fits the open page in one respect only: the first has the kind but
    // event 12, the second has event 11 but the other kind.
    hearRanking(sampleRanking(RL_SOLO_EVENT, 5, 12));
    hearRanking(sampleRanking(RL_ALLIANCE_EVENT, 5, 11));
    EXPECT_EQ(count("panel_row"), 0);
    EXPECT_EQ(text("lab_my_rank"), "");

    auto own = sampleRanking(RL_SOLO_EVENT, 5, 11);
    hearRanking(own);
    EXPECT_EQ(count("panel_row"), 5);
    EXPECT_EQ(text("lab_my_rank"), "My rank: 4");

    // The player's own row is the fourth. With a score of 0 the row is still in the list, yet its
    // place no longer counts as a rank.
    own.mutable_rankinglist(3)->set_score(0);
    hearRanking(own);
    EXPECT_EQ(text("lab_my_rank"), "My rank: not ranked");
}

TEST_F(RankingPages, OnlyRankingsWithRewardsHaveAButton)
{
    constexpr std::int64_t Recharge = 800'000'001;
    open("rank_menu");
    // Heard before the pages open, so the event's ranking is already stored when the loop comes to
    // it.
    hearRanking(sampleRanking(RL_SOLO_EVENT, 1, Recharge));
    for (const auto &[ranking, buttons] : {std::pair{Ranking{RL_PowerRank}, 0},
                                           {{RL_THRONE_WAR_WIN_PID}, 0},
                                           {{RL_THRONE_WAR_KILLS_PID}, 1},
                                           {{PL_THRONE_WAR_HONOR}, 1},
                                           {{RL_ALLIANCE_EVENT, 11}, 1},
                                           {{RL_SOLO_EVENT, Recharge}, 0}}) {
        pushPage(RankDetailPage, ranking);
        EXPECT_EQ(count("bottom"), buttons) << int(ranking.kind);
    }
    hearRanking(sampleRanking(RL_SOLO_EVENT, 1, Recharge));
    EXPECT_EQ(text("lab_power"), "") << "what was paid stays secret";
}

TEST_F(RankingPages, TheShowcaseWaitsForExactlyItsHeroes)
{
    open("rank_menu");
    tapEntry(8);
    EXPECT_EQ(askedHeroes(), 0) << "the ranking isn't there yet";

    auto ranking = sampleRanking(RL_HeroPowerRank, 2);
    auto &second = *ranking.mutable_rankinglist(1);
    // Gives both ranked heroes the same objectid, so the kind of hero can't tell them apart and
    // the page has to look at whose hero it is.
    second.mutable_heroobject()->set_objectid(ranking.rankinglist(0).heroobject().objectid());
    hearRanking(ranking);
    tapEntry(8);
    hearRankedHero(second);
    EXPECT_EQ(askedHeroes(), 2) << "one of the same kind doesn't count, and who taps has asked anew";
    // The first player's hero doesn't open the showcase, although the second's was heard before;
    // it opens when the second's is heard once more.
    hearRankedHero(ranking.rankinglist(0));
    EXPECT_FALSE(isOn("HeroRankLayer"));
    hearRankedHero(second);
    ASSERT_TRUE(isOn("HeroRankLayer"));

    advance(0.5);
    EXPECT_TRUE(shows("img_star_5"));
    EXPECT_EQ(piecesWorn(), 6);
    // With two heroes, going back from the first leads round to the second. The samples differ in
    // their stars and worn pieces, so a page that changed the name alone would fail.
    tap("btn_previous");
    EXPECT_EQ(text("lab_player"), second.name());
    EXPECT_FALSE(shows("img_star_5"));
    EXPECT_EQ(piecesWorn(), 5);
    // The same ranking once more leads to one more request, but to no second showcase on the
    // stack.
    hearRanking(ranking);
    EXPECT_EQ(askedHeroes(), 3);
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 2);
}

TEST_F(RankingPages, TheThroneEntryShowsKingsOnceThereAreAny)
{
    open("rank_menu");
    tapEntry(7);
    EXPECT_TRUE(isOn("RankDetailLayer"));
    auto kings = sampleRanking(RL_THRONE_WAR_WIN_PID, 5);
    // Gives the third king an id whose record isn't sent, so his power has to stay empty.
    kings.mutable_rankinglist(2)->set_id(987654);
    hearRanking(kings);
    gNavigationController()->popViewController();
    advance(0.1); // with its page the wait is over
    tapEntry(7);
    ASSERT_TRUE(isOn("ThroneHeroView"));
    EXPECT_NE(text("lab_power"), "");
    // Five kings were heard, but the view goes round among the first three: back from the first is
    // the third, and the drag to the left leads from there to the first again.
    tap("btn_previous");
    EXPECT_EQ(text("lab_player"), kings.rankinglist(2).name());
    EXPECT_EQ(text("lab_power"), "") << "his record hasn't come";
    drag("page_role", {-450, 0});
    advance(1);
    EXPECT_EQ(text("lab_player"), kings.rankinglist(0).name());
}

TEST_F(RankingPages, TheRulesOfTheWarListEveryRewardForTheFallen)
{
    open("hall_throne_rules");
    int cells = 0;
    // Counts by type instead of by name, as the reward cells are recognised by their class.
    top().forEach([&](Node &each) { cells += dynamic_cast<GetItemCellLayer *>(&each) != nullptr; });
    EXPECT_EQ(cells, 6) << "two bands of three";
}

TEST_F(RankingPages, PrivilegesFollowTheCareer)
{
    open("hall_unranked");
    struct Case {
        int ranking, score, rows;
    };
    // Rows need both a place up to 100 and 800 points: place 5 fails with 799, place 101 in spite
    // of 900. Without rows, the page says so in two spots.
    for (const Case &c : {Case{1, 800, 10}, {5, 799, 0}, {100, 800, 4}, {101, 900, 0}, {7, 500, 0}}) {
        hearCareer(c.ranking, c.score);
        EXPECT_EQ(count("lab_value"), c.rows) << c.ranking;
        EXPECT_EQ(count("lab_no_rank"), c.rows ? 0 : 2) << c.ranking;
    }
    // Nothing is heard in these 2.1 seconds, so the label has to count on by itself.
    advance(2.1);
    EXPECT_EQ(text("lab_time"), "12d 01:01:03");
    tapHelp("head_privileges");
    // The career heard last has place 7, so the help opens at the band from 4 to 10. Places 3, 2
    // and 1 are bands of their own, hence three steps to the first. It lists its 10 rows although
    // the player himself, with 500 points, has none.
    EXPECT_EQ(text("lab_range"), "4~10");
    for (int step = 0; step < 3; ++step) {
        tap("btn_next");
        advance(0.5);
    }
    EXPECT_EQ(text("lab_range"), "1");
    EXPECT_EQ(count("lab_value"), 10);
}

TEST_F(RankingPages, InArabicTheGameTimeBeginsWithItsWordOnTheRight)
{
    // Set before the page opens, as its labels are laid out in the language of that moment.
    setGameLanguage(LanguageType::ARABIC);
    open("hall_fastest");
    const TextLayout &line = node<Label>("lab_play_time").layout();
    // The caret before the first character stands at the full width, that is at the right edge.
    EXPECT_NEAR(line.caret(0).foot.x, line.size().width, 1);
}

TEST_F(RankingPages, ATargetShowsTheOwnFinishOrProgress)
{
    open("hall_fastest");
    EXPECT_EQ(text("lab_my_rank"), "My rank: 4");
    EXPECT_FALSE(shows("bar_progress"));
    open("hall_progress");
    // Nobody has finished this target, so the panel for an empty list and the player's own
    // progress appear together.
    EXPECT_EQ(node<ProgressBar>("bar_progress").percent(), 66);
    EXPECT_TRUE(shows("panel_empty"));
}

TEST_F(RankingPages, ATargetAsksWhoWasFirstAndThenHowFarThePlayerIs)
{
    open("hall_targets");
    press(nth("panel_row", 3));
    const auto first = requests<tutorial::RankingListPB>(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST).back();
    EXPECT_EQ(asked(CMD_GAME_TASK, CTS_REQUEST_TASK_PROCESS), 0);
    // The request's extraid is the id of the target's task. The answer has to carry it back, and
    // only then is the player's progress asked for, under the same id.
    hearRanking(sampleRanking(RL_HonorRank, 3, first.extraid()));
    const auto own = requests<tutorial::TaskProcessPB>(CMD_GAME_TASK, CTS_REQUEST_TASK_PROCESS);
    ASSERT_EQ(own.size(), 1u);
    EXPECT_EQ(own[0].task().taskid(), first.extraid());
}
