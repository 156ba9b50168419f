/*
 * Opens throne pages from samples and feeds them the server's side of the story: tell sets the
 * state of one building, tellArmies answers a question about armies, tellTitles and tellOfUnknown
 * bring titles and a player's name. The tests then compare widgets, the requests sent and the data
 * kept for the map's tiles. A page often stays open while these messages come in, so many checks
 * are about how it follows a change, and the order of the messages is part of the case.
 */
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/TextField.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/troops.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/map/CitiesLayer.h"
#include "game/screens/map/openTile.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "proto/AllianceThroneWarPB.pb.h"
#include "proto/ArmyPB.pb.h"
#include "proto/MailPB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "support/PageTest.h"
#include <algorithm>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

namespace
{
constexpr int Royal = CMD_THRONE_WAR_PLAYER_MODULE;
// The client hears of this player's name through tellOfUnknown; until then it has just the id to
// show.
constexpr std::int64_t Unknown = 555, OtherAlliance = 99;

struct ThronePages : PageTest {
    std::string textOf(std::string_view name, std::size_t n) { return text(nth(name, n)); }
    bool reads(const std::string &words) { return labelWith(words) != nullptr; }
    static std::int64_t self() { return playerMgr().GetPlayerid(); }
    static BlockPtr tileOf(int id) { return worldMapMgr().GetPointData(*WorldMapLT::getThronePos(id)); }

    // Cases fill this by position: {1, Unknown, OtherAlliance, 90} is a war with that holder and
    // 90 seconds left. The order of the members must therefore stay, and what a case leaves out is
    // 0 or empty. Status 1 is war, 0 is peace.
    struct State {
        int status = 0;
        std::int64_t holder = 0, alliance = 0;
        int seconds = 0, flag = 0;
        std::vector<std::int64_t> armies;
    };
    static void tell(int id, const State &state)
    {
        SampleKingdom kingdom;
        auto &tile = kingdom.at(*WorldMapLT::getThronePos(id));
        // The throne is asked for first, then the ids above NorthBarrack, which become NPC cities;
        // what remains is a barracks. A new building's id has to fit this order or it gets the
        // wrong kind of tile.
        tile.set_cate(int(id == Throne        ? Block_Throne
                          : id > NorthBarrack ? Block_NPCCity
                                              : Block_ThroneBarracks));
        tile.set_blockid(id);
        auto &record = *tile.mutable_thronedata();
        record.set_throneid(id);
        record.set_status(state.status);
        record.set_occupantkingid(state.holder);
        record.set_occupant(state.alliance);
        record.set_flagid(state.flag);
        record.set_curthronemailcount(1);
        for (const std::int64_t army : state.armies)
            record.add_thronearmydata()->set_armyid(army);
        fillTime(*record.mutable_wartimeinfo(), 1, NoDefineQue, state.seconds, 1200);
        kingdom.tell();
    }
    // Without a player, its guards.
    static void tellArmies(int id, std::int64_t player = 0)
    {
        tutorial::ThroneDataPB armies;
        armies.set_throneid(id);
        // Both branches are lists of the same type, so troops refers to the list inside the
        // message and the loop fills either one in place. For a player the army is added here,
        // which is why index 0 exists below.
        auto &troops =
            player ? *armies.add_thronearmydata()->mutable_troopdatalist() : *armies.mutable_npctrooplist();
        if (player)
            armies.mutable_thronearmydata(0)->set_playerid(player);
        for (const int count : {300, 45}) {
            // Add runs before size is read, so the ids are Spearmen + 1 with 300 men and Spearmen
            // + 2 with 45, together 345. rbegin is the entry just added.
            troops.Add()->set_troopid(Spearmen + troops.size());
            troops.rbegin()->set_count(count);
        }
        serverSays(CMD_WORLD_MAP_MODULE, STC_GET_THRONE_ARMY_INFO_BACK, armies);
    }
    static void tellOfUnknown()
    {
        tutorial::NotityPlayerListPB players;
        auto &player = *players.add_listdata();
        player.set_playerid(Unknown);
        player.set_playername("Ragna");
        player.set_alliancename("Wolves");
        player.set_alliancetay("WLF");
        serverSays(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, players);
    }
    static void tellTitles(std::initializer_list<std::pair<int, std::int64_t>> titles)
    {
        tutorial::AllianceThroneWarPB list;
        for (const auto &[title, holder] : titles) {
            // Callers give the title first, the message takes the holder first.
            write(*list.mutable_titledata()->add_titlelist(), {holder, title});
        }
        serverSays(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK, list);
    }
};
}

TEST_F(ThronePages, ThePopupOffersWhatTheStateAllows)
{
    open("throne_war");
    struct Case {
        const char *name;
        State state;
        std::string caption;
        const char *march; // the words of the button; nothing in peace
        bool rally, royal;
    };
    const std::string left = i18n("vip_remaining_time") + ": ", safe = i18n("lab_notoccupand") + ": ";
    // The table sets the holder against the state: in war the button's words turn from attack to
    // support when the player's own alliance holds the throne. Members left out of a case are null
    // or false, so the peaceful ones have no march and no rally.
    for (const Case &c : std::initializer_list<Case>{
             {"never fought for", {}, i18n("lab_startime")},
             {"protected", {.seconds = 90}, safe},
             {"war, free", {1, 0, 0, 90}, left, "btn_title_attack", true},
             {"war, theirs", {1, Unknown, OtherAlliance, 90}, left, "btn_title_attack", true},
             {"war, ours", {1, self(), SampleAlliance, 90}, left, "alliance_support", false},
             {"another's reign", {0, FirstSampleAlly, SampleAlliance, 90}, safe},
             {"the own reign, run out", {0, self(), SampleAlliance, 0}, left, nullptr, false, true}}) {
        SCOPED_TRACE(c.name);
        tell(Throne, c.state);
        EXPECT_EQ(text("lab_time_title"), c.caption);
        EXPECT_EQ(all("btn_attack").size(), c.march ? 1 : 0);
        EXPECT_EQ(all("btn_rank").size(), c.march ? 0 : 1);
        EXPECT_EQ(all("btn_edit").size(), c.royal);
        EXPECT_EQ(enabled("btn_mail"), c.royal);
        if (!c.march)
            continue;
        EXPECT_EQ(node<Button>("btn_attack").text(), i18n(c.march));
        EXPECT_EQ(enabled("btn_assembly"), c.rally);
    }
}

TEST_F(ThronePages, AHolderIsNamedAsSoonAsHeIsKnown)
{
    open("throne_war");
    press("btn_main");
    tell(Throne, {1, Unknown, OtherAlliance, 90});
    tellArmies(Throne, Unknown);
    EXPECT_EQ(textOf("lab_name", 0), "555");
    EXPECT_EQ(text("lab_occupant"), i18n("troop_lab_no_strongvs"));

    // Nothing is reopened or told again: the data of the player alone has to renew the list and
    // both labels.
    tellOfUnknown();
    EXPECT_EQ(textOf("lab_name", 0), "Ragna");
    EXPECT_EQ(text("lab_occupant"), "[WLF] Wolves");
    EXPECT_EQ(text("lab_holder"), i18n("occupy_player", {{"name", "Ragna"}}));
}

TEST_F(ThronePages, ThePopupWaitsBehindItsPagesAndGetsTheBackKeyAgain)
{
    open("throne_war");
    press("btn_main");
    // The popup gives way while its page is open. Once that is popped, the popup comes back within
    // a second, and the back key then closes the popup itself.
    EXPECT_TRUE(all("btn_main").empty());
    EXPECT_EQ(
        requests<tutorial::ThroneDataPB>(CMD_WORLD_MAP_MODULE, CTS_GET_THRONE_ARMY_INFO).at(0).throneid(),
        Throne);
    gNavigationController()->popViewController();
    advance(1);
    EXPECT_EQ(all("btn_main").size(), 1);
    gViewEvent().backToWindow();
    advance(1);
    EXPECT_FALSE(scene->find("btn_main"));
}

TEST_F(ThronePages, ArmiesAreShownOnlyByTheirOwnBuilding)
{
    open("throne_barracks");
    // The popup belongs to WestBarrack. Replies for the throne arrive once before and once after
    // the fitting one and must neither open a page nor add a row.
    tellArmies(Throne);
    EXPECT_EQ(pages(), 0);
    tellArmies(WestBarrack);
    tellArmies(Throne, Unknown);
    advance(1);
    ASSERT_EQ(all("lab_count").size(), 1);
    EXPECT_EQ(textOf("lab_name", 0), i18n("starField_npc"));
    EXPECT_EQ(textOf("lab_count", 0), i18n("lab_army_count", {{"count", 345}}));
}

TEST_F(ThronePages, AnEmptyBuildingNeedsNoMoreScouts)
{
    open("throne_unscouted");
    EXPECT_EQ(text("lab_next_honor"), "10/5 min");
    EXPECT_EQ(text("lab_revival"), "0%");
    EXPECT_TRUE(reads(i18n("btn_title_detect")));
    // A reply with an id but neither guards nor armies means that nobody is there.
    tutorial::ThroneDataPB nobody;
    nobody.set_throneid(WestBarrack);
    serverSays(CMD_WORLD_MAP_MODULE, STC_GET_THRONE_ARMY_INFO_BACK, nobody);
    EXPECT_TRUE(reads(i18n("StarField_occupyTip")));
    EXPECT_FALSE(reads(i18n("btn_title_detect")));
}

TEST_F(ThronePages, OnlyTheOwnGarrisonIsCalledHome)
{
    open("throne_garrisons");
    EXPECT_EQ(text("lab_revival"), "20%");
    EXPECT_EQ(textOf("lab_name", 0), i18n("starField_npc")) << "who stand beside the holders";
    EXPECT_EQ(all("img_arrow").size(), 3);
    ASSERT_EQ(all("btn_recall").size(), 1);
    tap(nth("btn_recall", 0));
    EXPECT_EQ(requests<tutorial::BackCityArmyPB>(CMD_ARMY_MODULE, CTS_BACK_BATTLEQUEUE).at(0).armyid(), 1);
    EXPECT_EQ(pages(), 0);
}

TEST_F(ThronePages, WhoHasGoneLeavesTheListOfArmies)
{
    open("throne_garrisons");
    struct Case {
        const char *name;
        State state;
        int rows;
        const char *words;
    };
    constexpr std::int64_t Own = 1;
    // The cases run one after another on the same open page, so a later one starts from what the
    // one before it left. Three armies and the guards make 4 rows, two and the guards 3. Army 40
    // gives no row, for it belongs to another alliance and hasn't been scouted.
    for (const Case &c : std::initializer_list<Case>{
             {"all stay", {1, FirstSampleAlly, SampleAlliance, 90, 0, {30, Own, 32}}, 4, "starField_npc"},
             {"he is beaten", {1, FirstSampleAlly, SampleAlliance, 90, 0, {30, 32}}, 3, "starField_npc"},
             {"others take it", {1, Unknown, OtherAlliance, 90, 0, {40}}, 0, "StarField_detectTip"},
             {"they leave", {1, 0, 0, 90}, 0, "StarField_occupyTip"},
             {"peace", {0, Unknown, OtherAlliance, 90}, 0, "empty_tip"}}) {
        SCOPED_TRACE(c.name);
        tell(Throne, c.state);
        EXPECT_EQ(all("lab_count").size(), c.rows);
        EXPECT_EQ(all("btn_recall").size(), std::ranges::count(c.state.armies, Own));
        EXPECT_TRUE(reads(i18n(c.words)));
        // 90 seconds read 00:01:30, but only in war; the peace case has 90 too and still has to
        // show zeros.
        EXPECT_EQ(text("lab_end"), c.state.status == 1 ? "00:01:30" : "00:00:00");
    }
}

TEST_F(ThronePages, ItsHoldersNeedNoScoutsToLearnWhoHasComeMeanwhile)
{
    open("throne_garrisons");
    // The throne changes hands twice, so army 41 is one that the page has no details of. The
    // player's alliance holds it again by then, and asking is a plain request without the window
    // about costs.
    tell(Throne, {1, Unknown, OtherAlliance, 90, 0, {40}});
    tell(Throne, {1, FirstSampleAlly, SampleAlliance, 90, 0, {41}});
    tapText(i18n("btn_title_detect"));
    EXPECT_TRUE(asked(CMD_WORLD_MAP_MODULE, CTS_GET_THRONE_ARMY_INFO));
    EXPECT_EQ(foremostWindow(), nullptr) << "what scouts cost";
}

TEST_F(ThronePages, ACampCountsAgainAfterItsTimeHasRunOut)
{
    open("throne_camp");
    // With status 1 the camp can't be attacked and its count stands at 0; status 0 with 100
    // seconds sets it going again, which the changed text after 3 seconds shows.
    tell(EastGuardian, {.status = 1});
    EXPECT_FALSE(enabled("btn_attack"));
    EXPECT_EQ(text("lab_countdown"), "0");
    tell(EastGuardian, {.status = 0, .seconds = 100});
    const std::string before = text("lab_countdown");
    advance(3);
    EXPECT_NE(text("lab_countdown"), before);

    press("btn_detect");
    press("btn_sure");
    const auto scouts =
        requests<tutorial::ThroneDataPB>(CMD_WORLD_MAP_MODULE, CTS_INVESTIGATE_THRONE_ARMY_INFO);
    EXPECT_EQ(scouts.at(0).otherthroneid(), EastGuardian);
    tellArmies(WestGuardian);
    EXPECT_FALSE(reads(i18n("title_troop_detail")));
    tellArmies(EastGuardian);
    EXPECT_TRUE(reads(i18n("title_troop_detail")));
}

TEST_F(ThronePages, NobodyMarchesWithoutAnAlliance)
{
    open("throne_barracks");
    giveNoAlliance();
    press("btn_attack");
    EXPECT_TRUE(reads(i18n("tip_no_alliance_join")));
    EXPECT_EQ(pages(), 0);
}

TEST_F(ThronePages, TheKingsNoticeAndLettersHoldForAllBuildings)
{
    open("throne_peace");
    EXPECT_EQ(text("lab_notice"), i18n("default_battle_notice"));
    press("btn_edit");
    type(node("edit_comment"), "Peace!");
    press(node<CommonBottomLayer>("bottom").button(1));
    tutorial::ThroneDataPB notice;
    notice.set_thronedeclaration("Peace!");
    // The reply names no building, yet the tile of NorthBarrack has to take the words over as well
    // as the throne's page.
    serverSays(Royal, STC_THRONE_DECLARATION_BACK, notice);
    EXPECT_EQ(pages(), 0);
    EXPECT_EQ(text("lab_notice"), "Peace!");
    EXPECT_EQ(tileOf(NorthBarrack)->throneData->throneDeclaration, "Peace!");

    serverSays(Royal, STC_THRONE_MAIL_BACK, tutorial::Mail());
    EXPECT_EQ(node<Button>("btn_mail").text(), i18n("StrField_btn_Tell_World") + "(6)");
    EXPECT_EQ(tileOf(NorthBarrack)->throneData->curThroneMailCount, 6);
}

TEST_F(ThronePages, OnlyTheKingConfersAndOnlyFreeTitles)
{
    open("throne_confer");
    EXPECT_EQ(all("btn_goto").size(), 1);
    tap(nth("btn_action", 2));
    const auto order = requests<tutorial::AllianceThroneWarPB>(Royal, CTS_CONFER_THRONE_WAR_TITLE).at(0);
    EXPECT_EQ(order.playerid(), FirstSampleStranger);
    EXPECT_EQ(order.titleid(), 902);

    // With 900 in an ally's hands the player may confer nothing: btn_goto is gone and the
    // remaining buttons are disabled.
    tellTitles({{900, FirstSampleAlly}});
    EXPECT_TRUE(all("btn_goto").empty());
    for (Node *button : all("btn_action"))
        EXPECT_FALSE(dynamic_cast<Button &>(*button).isEnabled());
}

TEST_F(ThronePages, AFlagIsInUseOnceTheServerHasAgreed)
{
    open("throne_flags");
    tap(nth("panel_flag", 4));
    EXPECT_EQ(all("img_selected").size(), 1);
    press("btn_use");
    auto order = requests<tutorial::AllianceThroneWarPB>(Royal, CTS_SET_THRONE_WAR_FLAG).at(0);
    EXPECT_EQ(order.flagid(), 704);
    // Choosing and asking change nothing yet; the order sent back as the server's answer is what
    // puts the flag in use.
    EXPECT_TRUE(enabled("btn_use"));
    serverSays(Royal, STC_SET_THRONE_WAR_FLAG_BACK, order);
    EXPECT_FALSE(enabled("btn_use"));
}

TEST_F(ThronePages, TheMapShowsHolderFlagAndShield)
{
    open("throne_map_peace");
    EXPECT_EQ(all("sign_700").size(), 1) << "barracks bear no flag";
    EXPECT_FALSE(all("sign_7").empty());
    tutorial::AllianceThroneWarPB flag;
    flag.set_flagid(712);
    serverSays(Royal, STC_SET_THRONE_WAR_FLAG_BACK, flag);
    EXPECT_TRUE(all("sign_700").empty());
    EXPECT_EQ(all("sign_712").size(), 1);

    // A single layer outside the map, refreshed by hand. The same node is used for both states, so
    // the second refresh has to take away the shield and the signs that the first one put there.
    const auto throne = make<CitiesLayer>(Block_Throne);
    throne->refreshLayer(tileOf(Throne));
    EXPECT_TRUE(throne->find("shield"));
    tell(Throne, {1, Unknown, OtherAlliance, 90});
    throne->refreshLayer(tileOf(Throne));
    EXPECT_FALSE(throne->find("shield") || throne->find("sign_7") || throne->find("sign_712"));
    EXPECT_FALSE(throne->find("sign_99")->isVisible()) << "that alliance isn't known yet";
}

TEST_F(ThronePages, ATitledCityShinesOrSmokesAndKeepsItsOwnMarker)
{
    open("throne_rewards");
    const auto city = make<CitiesLayer>(Block_City);
    // One node goes through the titles in turn, with 0, no title, at the end. What an earlier
    // title lit must not stay: the smoke of 909 has to be gone again at 0.
    for (const auto &[title, shines, smokes] :
         {std::tuple{900, true, false}, {908, true, false}, {909, false, true}, {0, false, false}}) {
        SCOPED_TRACE(title);
        tellTitles({{title, self()}});
        city->refreshLayer(worldMapMgr().GetPointData(homePoint()));
        EXPECT_EQ(city->find("glow") && city->find("sparks"), shines);
        EXPECT_EQ(city->find("smoke") != nullptr, smokes);
        EXPECT_TRUE(city->find("own_city"));
    }
}
