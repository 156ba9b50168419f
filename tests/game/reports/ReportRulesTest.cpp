/*
 * Checks what battle, scouting and early warning messages turn into before a player reads them. A
 * sample message is built or borrowed, the few fields in question are changed, and the report,
 * lines or sentence made from it are compared with a literal result. Some results depend on who is
 * reading, so the fixture sets the player's id before a test body runs. Tests on lines fold them
 * into one string first, so that a single comparison covers order, heads and values together.
 */
#include "game/app/gallery/sampleBattles.h"
#include "game/core/constants/map.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/reports/WordFightLT.h"
#include "game/model/reports/bonusComparison.h"
#include "game/model/reports/reportLines.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/samples/sampleMails.h"
#include "support/MailTest.h"
#include <algorithm>
#include <span>
#include <string>
#include <vector>

using tutorial::Mail;

struct Reports : GameTest {
    static constexpr std::int64_t Me = 1000001, Other = 1000002;
    Reports() { playerMgr().SetPayerid(Me); }

    static Mail sample(MessageType kind)
    {
        // The vector ends with this call, so the mail is returned as a copy that a test may alter
        // freely. The kind has to be among the sample mails, since the found element is used
        // directly.
        const std::vector<Mail> mails = sampleMails(Me, Other);
        return *std::ranges::find(mails, int(kind), &Mail::messagetype);
    }

    // What stands at the end of the lines; heads are in brackets.
    static std::string ends(const MailLines &lines, std::size_t from = 0)
    {
        // A plain line adds its right side and a semicolon. A head whose right side is only the
        // column title Amount is shown by its left side, giving [Defenders]; other heads show
        // their right side, as in [yes], or [] when that is empty. The start index must not exceed
        // the number of lines, as subspan requires.
        std::string all;
        for (const MailLine &line : std::span(lines).subspan(from)) {
            const bool head = line.kind == MailLine::Head || line.kind == MailLine::MarkedHead;
            all += head ? "[" + (line.right == "Amount" ? line.left : line.right) + "]" : line.right + ";";
        }
        return all;
    }
};

TEST_F(Reports, AddUpAnArmyAlsoFromListsOfUnequalLength)
{
    Mail mail = newMail(MAIL_BATTLE_RESULT);
    auto &army = *mail.mutable_battleresult()->add_atkarmylist();
    // The three lists differ in length and in the troops they name, so the sums have to go by
    // troop id and not by position. Only one level is given for three kinds of troops.
    write(*army.mutable_death(), {{Slingers, 5}, {Rams, 1}});
    write(*army.mutable_wounded(), {{Slingers, 3}});
    write(*army.mutable_troops(), {{Slingers, 2}, {Scouts, 7}});
    army.add_levellist(4);
    const BattleReport report(mail);
    // Dead are 5 + 1 = 6, wounded 3 and unhurt 2 + 7 = 9, which makes 18 in all.
    EXPECT_EQ(report.atkArmyList[0].totalArmy, (TroopTotal{18, 6, 3, 9, 1}));
    // The Slingers stand in all three lists: 5 + 3 + 2 = 10, at the given level 4. Scouts and Rams
    // have no level of their own in the message and count as level 1.
    EXPECT_EQ(
        report.atkArmyList[0].totalTroops,
        (TroopTotals{{Slingers, {10, 5, 3, 2, 4}}, {Scouts, {7, 0, 0, 7, 1}}, {Rams, {1, 1, 0, 0, 1}}}));
    EXPECT_FALSE(report.hasReplay()) << "nobody defended";
}

TEST_F(Reports, AHelperSeesHisOwnArmyFirstHisOwnGainsAndTheAttackerAsRival)
{
    Mail mail = sampleBattle(MAIL_THRONE_BATTLE_RESULT, false, 1, 3);
    auto &battle = *mail.mutable_battleresult();
    battle.set_armycate(1);
    battle.mutable_atkinfo()->set_name("Raider");
    // The sample must hold at least three defending armies. Ours is put at index 2, so that
    // finding it at index 0 later proves the reordering.
    auto &mine = *battle.mutable_defarmylist(2);
    mine.set_id(Me);
    mine.set_exp(42);
    mine.clear_resourcelist();
    write(*mine.mutable_resourcelist(), {{GOLD, 7}});

    const BattleReportPtr report = arrives(1, mail)->battleResult();
    EXPECT_EQ(report->defArmyList[0].id, Me);
    EXPECT_EQ(report->defArmyList[1].id, SampleRival);
    // The experience of the player's own army joins its goods as a count of HERO_EXPPOOL, so 7
    // gold and 42 experience make two entries.
    EXPECT_EQ(report->resourceList, (ObjectCounts{{GOLD, 7}, {HERO_EXPPOOL, 42}}));
    EXPECT_EQ(report->rivalName(), "Raider");
    // Built straight from the same mail, the report keeps the message's order; only the way
    // through arrives moves the reader's army to the front.
    EXPECT_EQ(BattleReport(mail).defArmyList[0].id, SampleRival) << "a shared one keeps its order";
}

TEST_F(Reports, ThroneBattlesNameWhoDefendedAndForWhat)
{
    const auto subtitle = [](std::int64_t place, std::int64_t defender) {
        Mail mail = sampleBattle(MAIL_THRONE_BATTLE_RESULT, true);
        auto &battle = *mail.mutable_battleresult();
        battle.mutable_atkinfo()->set_name("Anna");
        battle.mutable_definfo()->set_id(place);
        battle.mutable_defarmylist(0)->set_id(defender);
        battle.mutable_defarmylist(0)->set_name("Ben");
        // Ids below the first player id count as computer defenders here. Other is Me + 1, so Ben
        // is a player, and his name appears only in that case.
        battle.set_isnpc(defender < Me);
        return arrives(place + defender, mail)->tabSubTitle;
    };
    EXPECT_EQ(subtitle(Throne, Throne), "Anna fought Guardians of the throne for Throne at (131, 142)");
    EXPECT_EQ(subtitle(Throne, Other), "Anna fought Ben for Throne at (131, 142)");
    EXPECT_EQ(subtitle(EastGuardian, EastGuardian), "Anna attacked Guardians of the throne at (131, 142)");
}

TEST_F(Reports, ScoutsTellMoreWithEveryLevel)
{
    // Four lines, with indexes 0 to 3, are skipped, so each expected text starts with the silver.
    constexpr std::size_t Silver = 4; // the last line of the resources
    // What a level adds shows in the step between two rows: from 4 to 5 the traps turn from a mere
    // yes into a rough amount, from 5 to 6 the reinforcements do so from Unknown, and from 8 to 9
    // words such as many become 12,000.
    const std::pair<int, std::string> cases[] = {
        {0, "Unknown;[yes]"},
        {2, "5,000;[yes][yes]"},
        {3, "5,000;[yes][yes][yes]"},
        {4, "5,000;[Defenders]many;a few;a few;[yes][Reinforcements]Unknown;"},
        {5, "5,000;[Defenders]many;a few;a few;[Wall traps]a few;[State]At home;[Reinforcements]Unknown;"},
        {6, "5,000;[Defenders]many;a few;a few;[Wall traps]a few;[State]At home;[Reinforcements]a few;"},
        {8, "5,000;[Defenders]many;a few;a few;[Wall traps]a few;[State]At home;[Players: 1];a few;"},
        {9, "5,000;[Defenders]12,000;6,400;900;[Wall traps]1,500;[State]At home;[Players: 1];a few;"},
        {12, "5,000;[Defenders]12,000;6,400;900;[Wall traps]1,500;[State]At home;[Players: 1];3,000;[];"},
    };
    tutorial::InvestigatePB seen = sample(MAIL_INVESTIGATE).investigate();
    for (const auto &[level, told] : cases)
        EXPECT_EQ(ends(scoutLines(seen, level), Silver), told) << level;
    // Without any army the head still appears, with a count of 0.
    seen.clear_armydata();
    EXPECT_NE(ends(scoutLines(seen, 7)).find("[Players: 0]"), std::string::npos);
    seen.mutable_blockdata()->set_blockcate(int(Block_Resources));
    EXPECT_EQ(ends(scoutLines(seen, 3), Silver), "5,000;[none]") << "only cities have walls and embassies";
}

TEST_F(Reports, AHigherWatchtowerTellsMore)
{
    const std::pair<int, std::string> cases[] = {
        {8, ""},
        {9, "[Troops]many;a few;a few;"},
        {13, "[Troops]many;a few;a few;a few;"},
        {17, "[Troops]12,000;6,400;900;5;[State]March;"},
        {19, "[Troops]12,000;6,400;900;5;[State]March;[];"},
    };
    tutorial::EarlyWarningPB alert = sample(MAIL_EARLYWARN).earlywarn();
    // A second army in the same message, whose 5 Spearmen form the fourth line. That line is
    // missing at level 9, reads "a few" at 13 and gives the exact 5 from 17 on.
    write(*alert.mutable_armydata()->add_armydata()->mutable_troop(), {{Spearmen, 5}});
    for (const auto &[level, told] : cases)
        EXPECT_EQ(ends(alertLines(alert, level)), told) << level;
    EXPECT_EQ(ends(helpLines(alert)), "[]12,000;6,400;900;5;[]20,000;") << "of both groups";
    alert.clear_herodata();
    EXPECT_EQ(alertLines(alert, 17).back().left, "none");
}

TEST_F(Reports, CompareTheCitysBonusesUpToTheFirstThatIsMissing)
{
    // Each entry has an id and up to two values; 452 lacks the second one on our side, and the
    // enemy has neither 411 nor 410.
    const ReportArmy own{.heroBuff = {{451, 10, 3}, {411, 1, 2}, {452, 5}, {410, 7, 9}}};
    const ReportArmy enemy{.heroBuff = {{451, 12.5, 1}, {452, 5, 1}}};
    const auto differences = [](const std::vector<ComparedBonus> &rows) {
        std::vector<double> all;
        std::ranges::transform(rows, std::back_inserter(all), &ComparedBonus::difference);
        return all;
    };
    // Compares the first values: 10 - 12.5 for 451, 5 - 5 for 452, and 7 against nothing for 410.
    // These numbers are exact in binary, so plain equality will do.
    EXPECT_EQ(differences(getMoreInfo(own, enemy)), (std::vector<double>{-2.5, 0, 7}));
    // Compares the second values: 3 - 1 for 451 and 2 against nothing for 411. The missing value
    // of 452 ends the list, so the 9 of 410 gives no row.
    EXPECT_EQ(differences(getMoreBuffInfo(own, enemy)), (std::vector<double>{2, 2}));
}

TEST_F(Reports, AReplayLeavesOutFightsInWhichNothingHappened)
{
    tutorial::AllBattleRecordListPB record = sampleReplay(2);
    // Every round of the second fight becomes one without action, which must remove the whole
    // fight and leave the first with its four rounds.
    for (auto &step : *record.mutable_battlerecordlistpb(0)->mutable_battlerecordlist(1)->mutable_rounddata())
        step.set_battlecate(int(BattleRule_NoActionMy));
    const std::vector<ReplayBout> fights = ThisFightAllData(record);
    ASSERT_EQ(fights.size(), 1u);
    EXPECT_EQ(fights[0].roundData.size(), 4u);
    for (const ReplayTroop &troop : fights[0].armyDataList) {
        EXPECT_EQ(troop.MoveValue, 40);
        EXPECT_EQ(troop.BloodValue, troop.key.attacks ? 300 : 1000);
    }
}

TEST_F(Reports, ABlowAgainstATrapNamesNeitherItNorItsSkills)
{
    constexpr std::int64_t Block = 3010, Critical = 3012, Nameless = 3999;
    // The attacker uses two skills, of which 3999 has no name and must drop out of the sentence
    // without leaving a gap or a stray comma.
    ReplayAction hit{A_Atk, {true, Scouts, 1}, {false, Militia, 1}, 77, {Critical, Nameless}, {Block}};
    EXPECT_TRUE(WordFightLT::GetFightingWord(hit, "Ben")
                    .ends_with(", using Critical hit and meet the infantry of Ben, the Militia, who answer "
                               "with Block. Losses: 77."));
    // With a trap as target the clause about Ben's infantry goes, and Block with it, while the
    // attacker's own skill and the losses stay.
    hit.target.troopID = Caltrops;
    EXPECT_TRUE(WordFightLT::GetFightingWord(hit, "Ben").ends_with(", using Critical hit. Losses: 77."));
}

TEST_F(Reports, EachMonsterHasWordsForItsCharges)
{
    for (const WorldTileRow &monster : WorldMapLT::monsters())
        for (const IdValue &troop : monster.Troop) {
            // Looking for the monster's number in the sentence needs no list of expected words, so
            // new rows in the monster table are covered as they come.
            const std::string line = WordFightLT::GetChargeBrokenWord(monster.BlockID, troop.id);
            EXPECT_EQ(line.find(std::to_string(monster.BlockID)), std::string::npos) << line;
        }
}
