/*
 * Checks what a player sees of a battle: the popup when the mail arrives, the full report, the
 * replay, and the details of a throne war's armies. The mails and records are samples that a test
 * alters in the one point it is about. Popups are set off by arriving mail, while reports and
 * replays are opened directly from a BattleReport. A replay runs on the game's clock, so the tests
 * move time on by hand and read the labels, the places of the armies and the written story in
 * between. One button, btn_StarFight, starts a fight, skips it or leads on, depending on the state
 * the replay is in.
 */
#include "engine/files/Preferences.h"
#include "game/app/gallery/sampleBattles.h"
#include "game/core/constants/tasks.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/mail/MailSendController.h"
#include "game/screens/reports/BattlefieldReportController.h"
#include "game/screens/reports/LoseReportLayer.h"
#include "game/screens/reports/MailBattleResultController.h"
#include "game/screens/reports/MailThroneArmyDetailsWin.h"
#include "game/ui/WaitingView.h"
#include "proto/StepStatePB.pb.h"
#include "support/MailScreenTest.h"
#include <algorithm>
#include <memory>
#include <set>
#include <string>
#include <string_view>

struct ReportPages : MailScreenTest {
    static BattleReportPtr reportOf(const tutorial::Mail &mail)
    {
        return std::make_shared<BattleReport>(mail);
    }

    // A test that is about the fight alone can leave the mail out and gets a won battle.
    void openReplay(const tutorial::AllBattleRecordListPB &record,
                    const tutorial::Mail &mail = sampleBattle(MAIL_BATTLE_RESULT, true))
    {
        open(make<BattlefieldReportController>(reportOf(mail), ThisFightAllData(record)));
    }

    // The texts of all labels of that name, and those of the first fight's story.
    std::multiset<std::string> texts(std::string_view name)
    {
        // A multiset, since several rows can show the same text and their number matters. A node
        // of that name that isn't a Label makes the cast throw.
        std::multiset<std::string> all;
        scene->forEach([&](Node &each) {
            if (each.name() == name)
                all.insert(dynamic_cast<Label &>(each).text());
        });
        return all;
    }
    std::string story()
    {
        std::string all;
        // One line of the list becomes one line of text in the order shown, which lets the tests
        // search for parts of a sentence.
        for (const Ref<Node> &line : scene->find<ListView>("scroll_Fighting")->items())
            all += dynamic_cast<Label &>(*line).text() + "\n";
        return all;
    }
};

TEST_F(ReportPages, PopupsComeOneAfterTheOtherUnlessTheyAreSwitchedOff)
{
    arrives(1, sampleBattle(MAIL_BATTLE_RESULT, true));
    arrives(2, sampleBattle(MAIL_BATTLE_RESULT, false));
    advance(0.8);
    // This tap, after 0.8 seconds, completes the loot and leaves the popup open. Only the next one
    // closes it and makes room for the defeat that arrived as the second mail.
    tapAt({320, 20});
    advance(1);
    EXPECT_EQ(text("lab_title"), i18n("win_title")) << "the loot was still coming in";
    EXPECT_EQ(node<ScrollView>("scroll_loot").content().children().size(), 5u);
    tapAt({320, 20});
    advance(1.5);
    EXPECT_EQ(text("lab_title"), i18n("lose_title"));

    bool advised = false;
    const auto hears = gViewEvent().on(event_Jump_To_Hero, [&] { advised = true; });
    tap("img_hero");
    EXPECT_TRUE(advised);
    // The setting's key ends in the player's id, so the choice belongs to this player and not to
    // the device.
    preferences().set("battle_setting" + std::to_string(Me), "off");
    arrives(3, sampleBattle(MAIL_BATTLE_RESULT, true));
    advance(1);
    EXPECT_FALSE(shows("lab_rival"));
}

TEST_F(ReportPages, NoPopupBurstsInBetweenAGuidesSteps)
{
    tutorial::StepStatePB list; // all are finished but the one
    for (int guide = int(op_Welcome); guide <= int(op_Task); ++guide) {
        auto &step = *list.add_stepstate();
        step.set_step(guide);
        // True for all guides before op_Task and false for op_Task itself, which leaves a single
        // guide to start.
        step.set_state(newGuideID(guide) != op_Task);
    }
    serverSays(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, list);
    newGuideMgr().startGuide(op_Task);
    open(make<MailSendController>(MailDraft())); // or wherever he is
    // A medal and a battle both arrive while the guide is running. Neither may put its veil over
    // the screen until the loop has tapped the guide to its end; then they come in the order of
    // arrival, the medal first and the battle once it is closed.
    taskMgr().dispatchModuleEvent({.achievement = {MasterBuilderMedal}});
    arrives(1, sampleBattle(MAIL_BATTLE_RESULT, true));
    while (newGuideMgr().isGuideing()) {
        advance(1);
        EXPECT_FALSE(shows("panel_veil"));
        tapAt({320, 600});
    }
    advance(2);
    tap("btn_get_medal");
    advance(2);
    EXPECT_TRUE(shows("lab_rival"));
}

TEST_F(ReportPages, SayWhatBecameOfTheWounded)
{
    // Three mails from one battle: the defeat as it is, the same losses with a victory, and a
    // defeat in which no army has wounded without a bed.
    tutorial::Mail defeat = sampleBattle(MAIL_BATTLE_RESULT, false), costly = defeat, healing = defeat;
    costly.mutable_battleresult()->set_win(true);
    for (auto *armies : {healing.mutable_battleresult()->mutable_atkarmylist(),
                         healing.mutable_battleresult()->mutable_defarmylist()})
        for (tutorial::BattleArmyPB &army : *armies)
            army.clear_withoutbed();
    // The 750 without a bed are named whether the battle was won or lost. Only when there are none
    // does the line speak of the 2,100 wounded.
    for (const auto &[battle, fate] : {std::pair{costly, i18n("no_bed_tip", {{"count", 750}})},
                                       {defeat, i18n("no_bed_tip", {{"count", 750}})},
                                       {healing, i18n("wounded_tip", {{"count", 2100}})}}) {
        arrives(1, battle);
        advance(1.5);
        EXPECT_EQ(text("lab_fate"), fate);
        tapAt({320, 20});
        advance(1.5);
    }
    open(make<MailBattleResultController>(reportOf(defeat)));
    // One of the two sides gets the text with the number, the other the plain one; which label
    // comes first doesn't matter here.
    EXPECT_EQ(texts("lab_destroyed"),
              std::multiset({i18n("mail_destroyed_no_bed", {{"count", 750}}), i18n("mail_destroyed")}));
}

TEST_F(ReportPages, OnTheMapTheBeatenFallBeforeThePopup)
{
    // Outside the city the popup isn't there after 1.5 seconds but is after 2.5, which leaves time
    // for the scene on the map.
    global().inMainCity = false;
    arrives(1, sampleBattle(MAIL_BATTLE_RESULT, true));
    advance(1.5);
    EXPECT_FALSE(shows("lab_rival"));
    advance(1);
    EXPECT_TRUE(shows("lab_rival"));
}

TEST_F(ReportPages, AnArmyShowsItsOwnSpoilsAlsoInAComradesReport)
{
    tutorial::Mail mail = sampleBattle(MAIL_BATTLE_RESULT, true, 2, 1);
    // Only this army loses its resources; the battle remains a victory. The list must follow the
    // chosen army and not the report as a whole.
    mail.mutable_battleresult()->mutable_atkarmylist(0)->clear_resourcelist();
    open(make<MailBattleResultController>(reportOf(mail)));
    tapAt(node("panel_my").find("btn_look")->worldBox().center());
    advance(1);
    EXPECT_EQ(node<ListView>("list_goods").items().size(), 1u) << "only experience";
}

TEST_F(ReportPages, ArrowsTurnASideAndTheComparisonFollows)
{
    tutorial::Mail mail = sampleBattle(MAIL_BATTLE_RESULT, true, 3, 1);
    // The middle one of three armies has no herobuff, so the comparison must be off for it and on
    // again for the third.
    mail.mutable_battleresult()->mutable_atkarmylist(1)->clear_herobuff();
    open(make<MailBattleResultController>(reportOf(mail)));
    Node &own = node("panel_my");
    const auto turn = [&] {
        tapAt(own.find("btn_next")->worldBox().center());
        advance(1);
    };
    // The arrows don't go round: there is none back at the first army and none onward at the
    // third.
    EXPECT_FALSE(own.find("btn_before")->isVisible());
    turn();
    EXPECT_FALSE(enabled("btn_vs"));
    turn();
    EXPECT_FALSE(own.find("btn_next")->isVisible());
    tap("btn_vs");
    EXPECT_EQ(text("lab_tittle_hero"), mail.battleresult().atkarmylist(2).name());
}

TEST_F(ReportPages, OnlyItsOwnRecordOpensTheReplayHoweverLateItComes)
{
    open(make<MailBattleResultController>(reportOf(sampleBattle(MAIL_BATTLE_RESULT, true))));
    tap("img_fight_report");
    EXPECT_EQ(request<tutorial::AllBattleRecordListPB>(CTS_MAIL_GET_MAIL_BATTLERECORD)->recordkey(),
              "sample");
    auto foreign = sampleReplay(1);
    foreign.set_recordkey("another");
    // Neither record may open the replay: the first has another key, the second has the right one
    // but no fight in it.
    for (const auto &record : {foreign, sampleReplay(0)}) {
        serverSays(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_BATTLERECORD_BACK, record);
        tap("img_fight_report");
    }
    advance(11); // he waits no longer
    tap("img_fight_report");
    // The player has moved on to writing a letter when the answers come. The replay opens on top
    // of it, so the stack holds the report, the letter and the replay, and what was typed is still
    // there afterwards.
    open(make<MailSendController>(MailDraft{.receiveList = {Me + 1}}));
    node<TextField>("edit_text").type("Well fought!");
    // The button was tapped more than once, so more than one answer can come; the second must open
    // nothing and leave no veil behind.
    for (int tap = 0; tap < 2; ++tap)
        serverSays(CMD_GAME_MAIL, STC_MAIL_GET_MAIL_BATTLERECORD_BACK, sampleReplay(1));
    EXPECT_TRUE(shows("btn_StarFight"));
    EXPECT_FALSE(shows(WaitingView::VeilName)) << "for the second answer";
    EXPECT_EQ(stack->GetLayerLength(), 3) << "once";
    stack->popViewController();
    EXPECT_EQ(node<TextField>("edit_text").text(), "Well fought!");
}

TEST_F(ReportPages, APlayedFightAndASkippedOneEndAlike)
{
    tutorial::AllBattleRecordListPB record = sampleReplay(1);
    // Adds a blow by troops that the replay has no row for; it has to be passed over without
    // disturbing the rest.
    auto &blows = *record.mutable_battlerecordlistpb(0)->mutable_battlerecordlist(1)->mutable_rounddata(1);
    blows.add_recordlist()->set_troopid(Champions); // who have no row
    openReplay(record);
    const auto before = texts("fnt_HeroBlood");
    tap("btn_StarFight");
    advance(15);
    // Kept as the measure for the skipped run below, which has to end with the same counts and
    // places.
    const auto counts = texts("fnt_HeroBlood"), places = texts("fnt_SoldierDisT");
    EXPECT_EQ(counts.count("1,700/2,000"), 3u);
    EXPECT_EQ(counts.count("0/1,000"), 3u);
    EXPECT_EQ(places.count("Position: 110M"), 2u);
    EXPECT_NE(story().find("Soraya: The last of the Militia have fallen."), std::string::npos);
    EXPECT_NE(story().find("Aldric has won"), std::string::npos);

    // After the end the first tap only sets everything back, with full troops and an empty story.
    // The second starts the fight, and a third while it is running skips to the end.
    tap("btn_StarFight"); // again
    EXPECT_EQ(texts("fnt_HeroBlood"), before);
    EXPECT_EQ(story(), "");
    tap("btn_StarFight");
    advance(1);
    tap("btn_StarFight"); // skip
    advance(3);
    EXPECT_EQ(texts("fnt_HeroBlood"), counts);
    EXPECT_EQ(texts("fnt_SoldierDisT"), places);
    EXPECT_NE(story().find("Aldric has won"), std::string::npos);
}

TEST_F(ReportPages, AReplaysArmiesKeepApartAndOneOfThemWins)
{
    // Finds the foremost figure of a side: towards is 1 for the largest x and -1 for the smallest.
    // With enemies at 400 and 350, the larger of -400 and -350 is -350, which gives 350; with the
    // own side at 200 and 250 it gives 250, so the gap is 100. If a side has no figures, the gap
    // is huge.
    const auto farthest = [&](std::string_view side, int towards) {
        double place = -1e9;
        scene->forEach([&](Node &each) {
            if (each.name() == side)
                place = std::max(place, towards * each.worldPoint({}).x);
        });
        return towards * place;
    };
    openReplay(sampleReplay(1));
    EXPECT_FALSE(shows("victory"));
    tap("btn_StarFight");
    // Begins above the upper bound, so a run in which no figure is found or the armies don't
    // approach fails the second check.
    double narrowest = 1000;
    // Looks every tenth of a second for 8 seconds, as the armies are closest only for a part of
    // the fight.
    for (int i = 0; i < 80; ++i) {
        advance(0.1);
        narrowest = std::min(narrowest, farthest("enemies", -1) - farthest("own", 1));
    }
    EXPECT_GT(narrowest, 60);
    EXPECT_LT(narrowest, 130) << "nobody has come to blows";
    advance(5);
    EXPECT_TRUE(shows("victory"));
    EXPECT_EQ(text("lab_victor"), "Aldric");

    tap("btn_StarFight"); // again
    // The victory belongs to the end of a run: setting the fight back has to hide it, and skipping
    // has to bring it again.
    EXPECT_FALSE(shows("victory"));
    tap("btn_StarFight");
    advance(1);
    tap("btn_StarFight"); // skip
    advance(0.5);
    EXPECT_TRUE(shows("victory"));
}

TEST_F(ReportPages, AMonsterHasChargesWhereOthersHaveTroops)
{
    tutorial::Mail hunt = sampleBattle(MAIL_BATTLE_RESULT, false);
    // The mark for a monster and the id of the boar together make the defender one; the rows and
    // the story then take their words from its charges.
    hunt.mutable_battleresult()->set_isnpc(true);
    hunt.mutable_battleresult()->mutable_definfo()->set_id(Boar);
    tutorial::AllBattleRecordListPB record = sampleReplay(1);
    // The mail tells of a lost hunt, and the third battle of the record is given the winner 1
    // along with it.
    record.mutable_battlerecordlistpb(0)->mutable_battlerecordlist(2)->set_winarmy(1);
    openReplay(record, hunt);
    const auto rows = texts("txt_SoldierName");
    for (const char *charge : {"First charge", "Second charge", "Third charge"})
        EXPECT_EQ(rows.count(charge), 1u) << charge;
    tap("btn_StarFight");
    advance(15);
    for (const char *line : {"Aldric attacks the lair.", "The boar's first charge crashes into the Militia.",
                             "meet the second charge. It loses 1,000 of its strength.",
                             "The boar's third charge is broken.", "The attack on the lair has failed."})
        EXPECT_NE(story().find(line), std::string::npos) << line << " isn't in\n" << story();
    // These words belong to the fall of human troops, as in "The last of the Militia have
    // fallen."; a charge is told in other words.
    EXPECT_EQ(story().find("The last of the"), std::string::npos) << story();
}

TEST_F(ReportPages, AReplayBringsWhoStrikesIntoView)
{
    openReplay(sampleReplay(1));
    const ScrollView &troops = node<ScrollView>("scroll_troops");
    const double top = troops.offset().y;
    tap("btn_StarFight");
    double lowest = top;
    for (int i = 0; i < 100; ++i) {
        advance(0.1);
        // The first losses in the story mark the end of the march. Until then the list must stay
        // at the top, and afterwards it has to scroll down by more than 20 to the rows that are
        // fighting.
        if (story().find("Losses") == std::string::npos)
            EXPECT_EQ(troops.offset().y, top) << "they still march";
        lowest = std::max(lowest, troops.offset().y);
    }
    EXPECT_GT(lowest, top + 20);
}

TEST_F(ReportPages, TheReplayGoesFromFightToFightAndASkipLeadsBackToTheFirst)
{
    openReplay(sampleReplay(3));
    EXPECT_FALSE(shows("img_LastFightBt"));
    tap("btn_StarFight");
    advance(15);
    // Each row is the state before a tap. After the first fight the tap leads to the second, which
    // waits for its start; the next one starts it, the third skips it, and the fourth leads back
    // to fight 1. The last tap starts that one again.
    const std::pair<const char *, const char *> steps[] = {{"word_Fight_Next", "Fight 1"},
                                                           {"word_Star_Fight", "Fight 2"},
                                                           {"word_jump_Fight", "Fight 2"},
                                                           {"word_Fight_Rest", "Fight 2"},
                                                           {"word_Star_Fight", "Fight 1"}};
    for (const auto &[button, fight] : steps) {
        EXPECT_EQ(text("btn_StarFight"), i18n(button));
        EXPECT_EQ(text("fnt_FightCounts"), fight);
        tap("btn_StarFight");
        // Short enough that the second fight is still running when the word for skipping is
        // expected.
        advance(0.7);
    }
    // Leaves while the fight is still going on; the 2 seconds after it would show anything that
    // runs on without its page.
    back(); // in the middle of a fight
    advance(2);
}

TEST_F(ReportPages, OneThroneFighterAtATimeUnfoldsWhereHeStands)
{
    open(make<MailThroneArmyDetailsWin>(
        reportOf(sampleBattle(MAIL_THRONE_BATTLE_RESULT, true, 9))->atkArmyList));
    auto &list = node<TableViewController>("list");
    // Finds the row's cell anew on each call, because unfolding and scrolling move the arrows. The
    // row must have a cell at that moment.
    const auto arrow = [&](int row) {
        return list.getCellAtIndex(row)->find("btn_show")->worldBox().center();
    };
    const auto troops = [&] { return all("img_troop").size(); };
    tapAt(arrow(1));
    EXPECT_EQ(troops(), 3u);
    // Scrolled so far that unfolding row 5 needs no scrolling of its own.
    list.tableView().showRow(7); // the fifth has room for his troops
    const Vec2 place = arrow(5);
    tapAt(place);
    // Row 1 folds as row 5 unfolds, which takes height away above it. The list has to make up for
    // this, or the arrow would slip from under the finger and the second tap at the same place
    // would miss it.
    EXPECT_NEAR(arrow(5).y, place.y, 0.1) << "though the one above him has folded";
    tapAt(place);
    EXPECT_EQ(troops(), 0u);
}
