/*
 * Plays the war for the throne from its start through battles, garrisons and guardians' marches to
 * the crowning, and then the king's rights in peace. Most tests start a war or crown somebody
 * through the named handlers that trouble() calls, send armies with send() or take(), and read the
 * outcome from the map's record, the mailbox or the messages a phone has heard. The clock matters
 * throughout: guardians keep a rhythm of one hour, so a test's waiting times decide whether they
 * are at home, away or finished for this war. The last test uses a world in a file of its own.
 */
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/rules/rankings/rankingKinds.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/chat/chat.h"
#include "localserver/heroes/heroes.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/rallies.h"
#include "localserver/marches/sieges.h"
#include "localserver/player/language.h"
#include "localserver/throne/war.h"
#include "localserver/troops/troops.h"
#include "proto/AllianceThroneWarPB.pb.h"
#include "proto/RankingListPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <filesystem>
#include <optional>
#include <string>
#include <unistd.h>
#include <vector>

namespace
{
// War and Peace are seconds: four hours and six days. King and Marshal are title ids, and Royal is
// the module that takes the king's orders.
constexpr int War = 14400, Peace = 518400, King = 900, Marshal = 901, Royal = CMD_THRONE_WAR_PLAYER_MODULE;

// Anna and Ben live near the throne, and each leads an alliance.
struct ThroneWar : ServerTest {
    ThroneWar()
    {
        // y grows before it is used, so Anna lives at (335, 349) and Ben at (335, 353). Short
        // marches keep the waiting times in the tests small.
        for (int y = 345; Phone * phone : {&anna, &ben}) {
            write(*phone->player.city().mutable_mapblock()->mutable_posinfo(), MapPoint(335, y += 4));
            foundAlliance(phone->player, {});
        }
        pass(0);
    }
    // The value means what the named handler makes of it: for "war" 1 begins and 0 ends one, for
    // "crown" it is a player's id. A failed assertion leaves this helper but not the test that
    // called it.
    void trouble(const char *name, std::int64_t value)
    {
        ASSERT_TRUE(world.transaction([&] { handlers().troubleNamed(name)(world, value); }));
    }
    // With a handful of guards everywhere.
    void beginWar()
    {
        // The war has to begin first, and then the guards are cut down to five of each kind, so
        // that a few hundred spearmen can win.
        trouble("war", 1);
        for (auto &[id, site] : *world.state<saved::ThroneWar>().mutable_sites())
            for (auto &[kind, count] : *site.mutable_guards())
                count = 5;
    }
    // Goes through the map's tile, so the tests see a building as the map shows it.
    tutorial::ThroneRecord record(int id) { return Kingdom::tileAt(world, placeOfSite(id)).thronedata(); }
    std::vector<Army> armies(const Phone &phone)
    {
        return armiesWhere(world, [&](const Army &army) { return army.owner() == phone.player.id; });
    }
    // Waits for the army with the highest id, which is the one sent last, and a hundredth of a
    // second more so that it has surely arrived. The phone's player must have an army out. For an
    // army that has turned back, it waits until it is home.
    void arrive(const Phone &phone)
    {
        pass(double(world.timeInfo(std::ranges::max(armies(phone), {}, &Army::id).timeid()).remaining()) +
             0.01);
    }

    // Sends the first commander's army and returns the answer at once, without waiting for it to
    // arrive. Without troops given, 500 spearmen go.
    static int send(Phone &phone, int id, const TroopCounts &troops = {{Spearmen, 500}})
    {
        tutorial::ArmyPB order;
        write(*order.mutable_heroid(), heroesAt(phone.player, City_Position::Commander).at(0));
        write(*order.mutable_targetpos(), placeOfSite(id));
        order.set_cate(int(BattleQueue_Battle));
        for (const auto &[kind, count] : troops)
            write(*order.mutable_troop(), {{kind, double(count)}});
        return phone.ask(CMD_ARMY_MODULE, CTS_REQUEST_ARMY_EXPEDITION, order).err();
    }
    // Ensures that the army could leave and has arrived, not that it won; callers look at the
    // record for that.
    void take(Phone &phone, int id, std::int64_t spearmen = 500)
    {
        ASSERT_EQ(send(phone, id, {{Spearmen, spearmen}}), Err_None);
        arrive(phone);
    }
    static tutorial::ThroneDataPB look(Phone &phone, int action, int id)
    {
        tutorial::ThroneDataPB question;
        question.set_throneid(id);
        // Looking at one's own garrison and sending scouts are different actions with the same
        // answer, which is therefore named here.
        return phone.ask<tutorial::ThroneDataPB>(CMD_WORLD_MAP_MODULE, action, question,
                                                 STC_GET_THRONE_ARMY_INFO_BACK);
    }
    static int move(Phone &phone, std::int64_t army, int from, int to)
    {
        // The order names the building the army is supposed to be in, so a test can also send a
        // wrong one.
        tutorial::ThroneDataPB order;
        order.set_throneid(from);
        order.add_thronearmydata()->set_armyid(army);
        order.set_otherthroneid(to);
        return phone.ask(CMD_WORLD_MAP_MODULE, CTS_MOVE_TO_OTHER_THRONE, order).err();
    }

    // How many banners of a kind ran over this phone.
    static std::ptrdiff_t banners(const Phone &phone, ChatCate kind)
    {
        // Takes a copy, because reading uses a message up and the same ones are counted again by
        // later calls.
        return std::ranges::count_if(phone.heard, [kind](CommandMessage message) {
            if (message.Cmd() != CMD_GAME_CHAT || message.Action() != STC_USER_CHAT_BACK)
                return false;
            message.ReadByte();
            // The answer has to wait: the kind comes last, so the fields between must be read
            // first to get to it.
            const bool runs = message.ReadByte() == int(MARQUEE_CHAT);
            message.ReadByte(); // form
            message.ReadInt();  // player
            for (int text = 0; text < 3; ++text)
                message.ReadString();
            message.ReadByte(); // VIP level
            return runs && message.ReadInt() == int(kind);
        });
    }

    static int decree(Phone &phone, int action, std::int64_t player, int what = 0)
    {
        tutorial::AllianceThroneWarPB order;
        order.set_playerid(player);
        // The same number goes into both fields, so one helper serves titles and flags. Levies
        // leave it at 0.
        order.set_titleid(what);
        order.set_flagid(what);
        return phone.ask(Royal, action, order).err();
    }
    static int notice(Phone &phone, const std::string &text)
    {
        tutorial::ThroneDataPB order;
        order.set_thronedeclaration(text);
        return phone.ask(Royal, CTS_THRONE_DECLARATION, order).err();
    }
    static int proclaim(Phone &phone)
    {
        tutorial::Mail letter;
        letter.set_content("Hear ye!");
        return phone.ask(Royal, CTS_THRONE_MAIL, letter).err();
    }
    static std::vector<tutorial::Mail> mails(const Phone &phone, MessageType kind)
    {
        // Copies in the order of the mailbox, so back() is the last entry of its kind.
        std::vector<tutorial::Mail> found;
        std::ranges::copy_if(phone.player.state<saved::MailBox>().mails(), std::back_inserter(found),
                             [kind](const tutorial::Mail &mail) { return mail.messagetype() == int(kind); });
        return found;
    }
};
}

TEST_F(ThroneWar, WarAndPeaceTakeTurnsByThemselves)
{
    EXPECT_EQ(send(anna, Throne), Err_No_War);
    EXPECT_EQ(record(Throne).wartimeinfo().remaining(), Peace);
    // In peace the guardians' camps are closed, which is status 1. In war it is the other way
    // round: the barracks have 1 and the camps open with 0.
    EXPECT_EQ(record(EastGuardian).status(), 1);

    pass(Peace + 1);
    EXPECT_EQ(record(NorthBarrack).status(), 1);
    EXPECT_EQ(record(EastGuardian).status(), 0);
    // The camps stay open for the first 1200 seconds, then close until an hour has gone by since
    // the war began.
    pass(1200);
    EXPECT_EQ(send(anna, EastGuardian), Err_Target_Closed);
    pass(2400);
    EXPECT_EQ(record(EastGuardian).status(), 0);

    // 1200 + 2400 + (14400 - 3600) makes 14400, so the war that began a second before the first
    // check is now just over.
    pass(War - 3600);
    EXPECT_EQ(record(Throne).status(), 0);
    EXPECT_EQ(kingOf(world), 0) << "nobody has fought";
}

TEST_F(ThroneWar, GuardsStayAsWeakAsTheyWereLeft)
{
    // Not beginWar(), since this test needs the guards in full strength.
    trouble("war", 1);
    const auto guards = [&] {
        std::int64_t sum = 0;
        // Each count sends scouts, which costs silver, and adds up the troops in their report.
        const auto seen = look(anna, CTS_INVESTIGATE_THRONE_ARMY_INFO, Throne);
        for (const auto &troop : seen.npctrooplist())
            sum += troop.count();
        return sum;
    };
    const std::int64_t silver = anna.player.count(SILVER);
    EXPECT_EQ(guards(), 7875);
    EXPECT_LT(anna.player.count(SILVER), silver);
    take(anna, Throne);
    EXPECT_EQ(record(Throne).occupant(), 0);
    // 500 spearmen can't take the place, but those they killed stay dead for whoever comes next.
    EXPECT_LT(guards(), 7875);
    EXPECT_EQ(mails(anna, MAIL_THRONE_BATTLE_RESULT).size(), 1);
}

TEST_F(ThroneWar, AVeteranCanBeatTheWholeGuardAlone)
{
    Phone veteran(world, "veteran");
    write(*veteran.player.city().mutable_mapblock()->mutable_posinfo(), MapPoint(335, 340));
    trouble("war", 1);
    // 11500 soldiers in four kinds go against 7875 guards. No alliance is founded here, yet one is
    // needed to march in a war, so the veteran comes with his own.
    ASSERT_EQ(
        send(veteran, Throne, {{Spearmen, 4000}, {Archers, 3000}, {LightRiders, 2000}, {Swordsmen, 2500}}),
        Err_None);
    arrive(veteran);
    EXPECT_EQ(record(Throne).occupant(), allianceOf(veteran.player));
}

TEST_F(ThroneWar, TheStrongerTakesTheThroneAndSomeOfTheDeadComeBack)
{
    beginWar();
    // Lets Ben send 2000 spearmen later, five times as many as Anna's 400.
    gainTroops(ben.player, {{Spearmen, 2000}});
    take(anna, Throne, 400);
    EXPECT_EQ(record(Throne).occupantkingid(), anna.player.id);
    EXPECT_EQ(look(anna, CTS_GET_THRONE_ARMY_INFO, Throne).thronearmydata_size(), 1);
    EXPECT_NE(look(ben, CTS_GET_THRONE_ARMY_INFO, Throne).err(), Err_None) << "he must send scouts";
    // From now on scouts see twice the soldiers that are there, while she still sees the true
    // number.
    startBuff(anna.player, StrawSoldiers);
    const auto garrison = [&](Phone &phone, int action) {
        return look(phone, action, Throne).thronearmydata(0).troopdatalist(0).count();
    };
    EXPECT_EQ(garrison(ben, CTS_INVESTIGATE_THRONE_ARMY_INFO), 2 * garrison(anna, CTS_GET_THRONE_ARMY_INFO));

    // Counted while her army is away. As the beaten army is still on its way home when she is
    // counted again, the difference is made up only of those revived.
    const std::int64_t atHome = troopsAtHome(anna.player)[Spearmen];
    take(ben, Throne, 2000);
    EXPECT_EQ(record(Throne).occupant(), allianceOf(ben.player));
    EXPECT_TRUE(isReturning(armies(anna).at(0)));
    const std::int64_t revived = troopsAtHome(anna.player)[Spearmen] - atHome;
    EXPECT_GT(revived, 0);
    // About a tenth of her dead come back; the tolerance of 1 allows for rounding.
    EXPECT_NEAR(revived, throneWar(world).dead().at(anna.player.id) / 10, 1);
}

TEST_F(ThroneWar, AlliesReinforceAndLeaveWithTheirAlliance)
{
    Phone cleo(world, "cleo");
    write(*cleo.player.city().mutable_mapblock()->mutable_posinfo(), MapPoint(335, 340));
    beginWar();
    EXPECT_EQ(send(cleo, Throne), Err_War_Needs_Alliance);
    enterAlliance(cleo.player, allianceOf(anna.player));
    ASSERT_EQ(send(cleo, Throne), Err_None);
    // She leaves while her army is marching, so whether she may fight has to be checked again when
    // it arrives.
    leaveAlliance(cleo.player, opType_Quit, cleo.player.id);
    arrive(cleo);
    EXPECT_EQ(mails(cleo, MAIL_SYSTEM).back().content(), serverText("war_needs_alliance", "en"));
    // Waits for the way back, so that her soldiers are at home before she sends them again.
    arrive(cleo);
    enterAlliance(cleo.player, allianceOf(anna.player));
    take(anna, Throne);
    take(cleo, Throne);
    EXPECT_EQ(record(Throne).thronearmydata_size(), 2);
    // Joining an ally's garrison is no battle, so she gets no report, neither now nor from the
    // march that was turned back.
    EXPECT_TRUE(mails(cleo, MAIL_THRONE_BATTLE_RESULT).empty());

    leaveAlliance(cleo.player, opType_Quit, cleo.player.id);
    // Her army leaves the throne along with her, and Anna's keeps it for the alliance.
    EXPECT_EQ(record(Throne).thronearmydata_size(), 1);
    EXPECT_EQ(record(Throne).occupant(), allianceOf(anna.player));
}

TEST_F(ThroneWar, ARallyTakesABuildingWithAllItsArmies)
{
    // Ben leads an alliance of his own and has to leave it before he can enter Anna's.
    leaveAlliance(ben.player, opType_Quit, ben.player.id);
    enterAlliance(ben.player, allianceOf(anna.player));
    beginWar();
    const ObjectId hero = heroesAt(anna.player, City_Position::Commander).at(0);
    // The last number is how many seconds the rally waits for others. Ben joins within that time,
    // without a hero.
    ASSERT_EQ(openRally(anna.player, hero, {{Spearmen, 300}}, placeOfSite(WestBarrack), 300), Err_None);
    ASSERT_EQ(joinRally(ben.player, rallyLedBy(anna.player)->id(), {}, {{Spearmen, 300}}), Err_None);
    pass(301);
    // The rally marches as an army of its leader, so waiting for Anna's newest army is enough.
    arrive(anna);
    EXPECT_EQ(record(WestBarrack).thronearmydata_size(), 2);

    // Five minutes in a barrack bring 10 points of honour, both to the player and to the alliance.
    pass(300);
    EXPECT_EQ(throneWar(world).honour().at(ben.player.id), 10);
    EXPECT_EQ(throneWar(world).alliancehonour().at(allianceOf(anna.player)), 10);
}

TEST_F(ThroneWar, ARallyWaitsForGuardiansButNotForTheNextWar)
{
    beginWar();
    const ObjectId hero = heroesAt(anna.player, City_Position::Commander).at(0);
    ASSERT_EQ(openRally(anna.player, hero, {{Spearmen, 300}}, placeOfSite(EastGuardian), 3600), Err_None);
    // Ten seconds after the camp has closed. The rally was opened for an hour, so it may still
    // find the guardians at home when they return.
    pass(1210);
    EXPECT_EQ(record(EastGuardian).status(), 1) << "they are away";
    EXPECT_TRUE(rallyLedBy(anna.player));
    trouble("war", 0);
    pass(10);
    EXPECT_FALSE(rallyLedBy(anna.player));
}

TEST_F(ThroneWar, OnlyItsOwnerMovesAGarrison)
{
    beginWar();
    take(anna, EastBarrack);
    const std::int64_t army = armies(anna).at(0).id();
    // Four orders that must fail: by somebody else, from a building the army isn't in, to the
    // place where it already is, and to no building at all.
    EXPECT_NE(move(ben, army, EastBarrack, Throne), Err_None);
    EXPECT_NE(move(anna, army, WestBarrack, Throne), Err_None);
    EXPECT_NE(move(anna, army, EastBarrack, EastBarrack), Err_None);
    EXPECT_NE(move(anna, army, EastBarrack, 0), Err_None);
    EXPECT_EQ(move(anna, army, EastBarrack, Throne), Err_None);
    // The building is given up when the army leaves, not when it arrives at the other one.
    EXPECT_EQ(record(EastBarrack).occupant(), 0);
    EXPECT_NE(move(anna, army, Throne, WestBarrack), Err_None) << "it isn't there yet";
    arrive(anna);
    EXPECT_EQ(record(Throne).occupant(), allianceOf(anna.player));

    // The army is called back as soon as it has left the throne, so its way home is the whole way
    // from there.
    EXPECT_EQ(move(anna, army, Throne, EastBarrack), Err_None);
    tutorial::BackCityArmyPB recall;
    recall.set_armyid(army);
    EXPECT_EQ(anna.ask(CMD_ARMY_MODULE, CTS_BACK_BATTLEQUEUE, recall).err(), Err_None);
    const Army returning = armies(anna).at(0);
    EXPECT_EQ(world.timeInfo(returning.timeid()).remaining(),
              moveTime(world, returning, placeOfSite(Throne), homeOf(world, anna.player.id)))
        << "it didn't come from home";
}

TEST_F(ThroneWar, OneBannerSpeaksForAllCampsThatChangeTogether)
{
    trouble("war", 1);
    EXPECT_EQ(banners(anna, Chat_Throne_NPC_Begin_Attack), 1);
    // 1200 seconds into the war the camps close, and after 2400 more they open for the second
    // time.
    pass(1200);
    EXPECT_EQ(banners(anna, Chat_Throne_NPC_Begin_Refresh), 1);
    pass(2400);
    EXPECT_EQ(banners(anna, Chat_Throne_NPC_Begin_Attack), 2);
    // One jump to 10800 seconds, still within the war. The closings at 4800 and 8400 fall inside
    // it and are over by its end, so they get no banner.
    pass(2 * 3600);
    EXPECT_EQ(banners(anna, Chat_Throne_NPC_Begin_Refresh), 1) << "what is over isn't announced any more";
}

TEST_F(ThroneWar, GuardiansWhomNobodyBeatsMarchOnTheHolders)
{
    beginWar();
    postGuards(world, NorthGuardian);
    take(ben, EastGuardian);
    // A beaten camp closes at once and can't be held, so Ben's army turns back after its victory.
    EXPECT_EQ(record(EastGuardian).status(), 1);
    EXPECT_TRUE(isReturning(armies(ben).at(0)));
    take(anna, Throne);
    const std::size_t reports = mails(anna, MAIL_THRONE_BATTLE_RESULT).size();

    pass(1200);
    // Three attacks reach Anna, and each brings a report. Together they drive her out but keep
    // nothing: the throne then belongs to nobody.
    EXPECT_EQ(mails(anna, MAIL_THRONE_BATTLE_RESULT).size(), reports + 3);
    EXPECT_EQ(record(Throne).occupant(), 0);
    pass(300);
    // Guardians on the march are armies whose owner is the id of their camp; five minutes later
    // those of the north are gone.
    EXPECT_TRUE(armiesWhere(world, [](const Army &army) { return army.owner() == NorthGuardian; }).empty());
}

TEST_F(ThroneWar, ItsEndCrownsTheHoldersLeaderAndPaysThoseWhoFought)
{
    beginWar();
    // This is 12900 seconds into the war. The last march began at 3 * 3600 + 1200 = 12000, so
    // nobody comes to drive Anna out.
    pass(War - 1500); // the guardians have marched for the last time
    take(anna, Throne);
    pass(610);
    // 610 seconds hold two full spans of five minutes, at 20 points each.
    EXPECT_EQ(record(Throne).occupanthonor(), 40);
    // Longer than what is left of the war, but far from long enough to reach the next one.
    pass(War);

    EXPECT_EQ(kingOf(world), anna.player.id);
    // She took the throne alone, yet the king gets the other buildings with it.
    EXPECT_EQ(record(WestBarrack).occupantkingid(), anna.player.id);
    EXPECT_TRUE(armies(anna).empty());
    // This bonus holds the id of the player's title rather than a share or an amount.
    EXPECT_EQ(anna.player.bonus(PropertyAdditionID::ThroneWarTitleBuff), King);
    EXPECT_EQ(mails(anna, MAIL_THRONE_WAR).at(0).item_size(), 3);
    const tutorial::Mail medals = mails(anna, MAIL_THRONE_MEDAL_OF_HONOR).at(0);
    EXPECT_EQ(medals.item(0).key(), HONOR_MEDAL);
    // One medal for every 20 points of honour, rounded down.
    EXPECT_EQ(medals.item(0).value(), medals.thronemedalofhonor().value() / 20);
    // Everybody learns who the king is, but the letter with the items goes to those who fought,
    // and Ben didn't.
    EXPECT_EQ(mails(ben, MAIL_KING_OF_THRONE).size(), 1);
    EXPECT_TRUE(mails(ben, MAIL_THRONE_WAR).empty());

    // The 20 kills are the guards of the throne, five of each kind. A ranking has one entry
    // because nobody else scored in this war.
    for (const auto &[kind, score] : {std::pair{RL_THRONE_WAR_KILLS_PID, 20},
                                      {PL_THRONE_WAR_HONOR, int(medals.thronemedalofhonor().value())},
                                      {RL_THRONE_WAR_WIN_PID, 1},
                                      {RL_THRONE_WAR_WIN_AID, 1}}) {
        tutorial::RankingListPB question;
        question.set_rankingtype(int(kind));
        question.set_stop(9);
        const auto ranking = ben.ask(CMD_RANK_MODULE, CTS_REQUEST_RANKING_LIST, question);
        ASSERT_EQ(ranking.rankinglist_size(), 1) << int(kind);
        // Some kinds rank alliances and others players, so the id to expect depends on the kind.
        EXPECT_EQ(ranking.rankinglist(0).id(),
                  ranksAlliances(kind) ? allianceOf(anna.player) : anna.player.id);
        EXPECT_EQ(ranking.rankinglist(0).score(), score) << int(kind);
    }
}

TEST_F(ThroneWar, NobodyButTheKingGivesOrders)
{
    trouble("crown", anna.player.id);
    EXPECT_EQ(decree(ben, CTS_CONFER_THRONE_WAR_TITLE, ben.player.id, Marshal), Err_Not_King);
    EXPECT_EQ(decree(ben, CTS_THRONE_WAR_TAX, anna.player.id), Err_Not_King);
    EXPECT_EQ(decree(ben, CTS_SET_THRONE_WAR_FLAG, 0, 700), Err_Not_King);
    EXPECT_EQ(notice(ben, "Mine"), Err_Not_King);
    EXPECT_EQ(proclaim(ben), Err_Mail_Rank);
    // A new war ends the reign at its start, not when the next king is crowned.
    trouble("war", 1);
    EXPECT_EQ(decree(anna, CTS_SET_THRONE_WAR_FLAG, 0, 700), Err_Not_King) << "her reign is over";
}

TEST_F(ThroneWar, ATitleHasOneHolderAndBringsItsBonusUntilTheNextWar)
{
    Phone cleo(world, "cleo");
    trouble("crown", anna.player.id);
    // Noted before Ben gets his title, to compare with during his office and after it.
    const double attack = ben.player.bonus(PropertyAdditionID::TroopAttack);
    struct Case {
        std::int64_t player;
        int title, err;
    };
    // The rows build on the first, which makes Ben marshal. A title that is held, the crown and
    // the number 917 are refused alike; then come two players who already have a title, and an id
    // that belongs to nobody.
    for (const Case &c : std::initializer_list<Case>{{ben.player.id, Marshal, Err_None},
                                                     {cleo.player.id, Marshal, Err_Title_Taken},
                                                     {cleo.player.id, King, Err_Title_Taken},
                                                     {cleo.player.id, 917, Err_Title_Taken},
                                                     {ben.player.id, 902, Err_Has_Title},
                                                     {anna.player.id, 902, Err_Has_Title},
                                                     {77, 902, Err_Alliance_No_Player}})
        EXPECT_EQ(decree(anna, CTS_CONFER_THRONE_WAR_TITLE, c.player, c.title), c.err) << c.player << c.title;
    EXPECT_DOUBLE_EQ(ben.player.bonus(PropertyAdditionID::TroopAttack), attack + 0.1);
    const auto heard = cleo.last<tutorial::AllianceThroneWarPB>(CMD_WORLD_MAP_MODULE,
                                                                STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK);
    // Cleo didn't ask for the list. It holds Anna as king and Ben as marshal; the refused orders
    // have left no trace.
    EXPECT_EQ(heard.titledata().titlelist_size(), 2);

    trouble("war", 1);
    EXPECT_DOUBLE_EQ(ben.player.bonus(PropertyAdditionID::TroopAttack), attack);
}

TEST_F(ThroneWar, OnlyAKingWhoWasAwayIsAnnounced)
{
    trouble("crown", anna.player.id);
    const auto away = [&](double seconds) {
        // Without a phone the player counts as away. The old one is kept and put back after the
        // login, so that the next absence starts from somebody connected.
        const auto phone = std::exchange(anna.player.toPhone, nullptr);
        pass(seconds);
        anna.player.did({Deed::LoggedIn});
        anna.player.toPhone = phone;
        return banners(ben, Chat_Throne_King_Login);
    };
    pass(60);
    EXPECT_EQ(away(30), 0);
    // The count runs over the whole test, so 1 here means that the absence of 30 seconds brought
    // no banner and that of 600 did.
    EXPECT_EQ(away(600), 1);
}

TEST_F(ThroneWar, AKingOfTheServersOwnPeopleThanksThoseWhoFoughtForHim)
{
    // The king is the president of an alliance that the server itself has settled.
    const std::int64_t alliance = settleResidents(world),
                       king = allianceRecord(world, alliance).presidentid();
    for (Phone *phone : {&anna, &ben}) {
        leaveAlliance(phone->player, opType_Quit, phone->player.id);
        enterAlliance(phone->player, alliance);
    }
    beginWar();
    // Written directly instead of fought for: Ben 20, the king 15, Anna 10. The king has his title
    // already, so the first of the others goes to Ben and the next to Anna.
    auto &kills = *world.state<saved::ThroneWar>().mutable_kills();
    kills[anna.player.id] = 10;
    kills[king] = 15;
    kills[ben.player.id] = 20;
    trouble("crown", king);
    const auto &titles = world.state<saved::Dynasty>().titles();
    EXPECT_EQ(std::pair(titles.at(Marshal), titles.at(Marshal + 1)),
              std::pair(ben.player.id, anna.player.id));
    // Every member of the alliance holds one title, the king included.
    EXPECT_EQ(titles.size(), membersOf(world, alliance).size()) << "his own people take what is left";
}

TEST_F(ThroneWar, OneOfTheKingdomsOwnAlliancesTakesWhatNoPlayerHolds)
{
    constexpr int BeforeTheEnd = 1700; // seconds
    settleResidents(world);
    // Fetches the public notice page, which names the king, or says "empty" while there is none.
    const auto board = [&] {
        return handlers().webPageAt("/qelphp/GetNotice.php")(world, {.query = {{"lang", "en"}}}).body;
    };
    // Two wars in one world: in the first nobody holds the throne, in the second Anna does.
    for (const bool isHeld : {false, true}) {
        beginWar();
        EXPECT_NE(board().find("empty"), std::string::npos);
        // 12200 seconds in, just after the last march at 12000.
        pass(War - 2200); // the guardians have marched for the last time
        if (isHeld)
            take(anna, Throne);
        // Reckoned from the war's own timer, because Anna's march in the second round has already
        // used up some of the time.
        pass(double(world.timeInfo(throneWar(world).timeid()).remaining()) - BeforeTheEnd);
        // Somebody must hold the throne by now: without a player, one of the residents' alliances
        // has taken it in the last 500 seconds.
        const Player &holder = *world.find(record(Throne).occupantkingid());
        EXPECT_EQ(isResident(holder), !isHeld);
        // One army either way, so the residents don't come to a throne that a player holds.
        EXPECT_EQ(record(Throne).thronearmydata_size(), 1);
        pass(BeforeTheEnd + 1);
        ASSERT_EQ(kingOf(world), holder.id);
        EXPECT_NE(board().find(holder.name()), std::string::npos);
        // Leaves some peace before the next round begins its war.
        pass(7200);
    }
    beginWar();
    pass(War - BeforeTheEnd);
    // A third war, in which the residents have already moved in. A player can still beat them, so
    // their arrival doesn't settle the war.
    gainTroops(ben.player, {{Spearmen, 20000}});
    take(ben, Throne, 2000);
    EXPECT_EQ(record(Throne).occupantkingid(), ben.player.id) << "there is somebody to drive out";
}

TEST_F(ThroneWar, AHandfulOfSoldiersWinsNoPlace)
{
    settleResidents(world);
    beginWar();
    (*world.state<saved::ThroneWar>().mutable_kills())[anna.player.id] = 1;
    // With a single kill to her name she ranks below tenth place, the residents being ahead of
    // her, and one of them becomes king.
    pass(War + 1);
    EXPECT_GT(mails(anna, MAIL_THRONE_WAR).at(0).rankinfo().ranking(), 10);
    const std::int64_t king = kingOf(world);
    ASSERT_TRUE(isResident(*world.find(king)));
}

TEST_F(ThroneWar, TheKingLeviesFiveCitiesADay)
{
    trouble("crown", anna.player.id);
    // Empties his stores, so that the first levy finds nothing to take. The refused orders don't
    // count towards the five of the day.
    for (const IdValue &stock : stockOf(world, ben.player.id))
        ben.player.change(stock.id, -ben.player.count(stock.id));
    EXPECT_EQ(decree(anna, CTS_THRONE_WAR_TAX, ben.player.id), Err_Nothing_To_Levy);
    ben.player.change(WOOD, 1'000'000);
    const std::int64_t wood = ben.player.count(WOOD);
    // A twentieth of what stockOf() reports, rounded down.
    const auto tax = std::int64_t(valueOf(stockOf(world, ben.player.id), WOOD) / 20);
    EXPECT_EQ(decree(anna, CTS_THRONE_WAR_TAX, anna.player.id), Err_Target_Ally);
    EXPECT_EQ(decree(anna, CTS_THRONE_WAR_TAX, ben.player.id), Err_None);
    EXPECT_EQ(ben.player.count(WOOD), wood - tax);
    EXPECT_EQ(mails(anna, MAIL_THRONE_TAX).at(0).attachmentstatus(), int(UNPROCESSOR));
    // The king's letter has the goods attached to collect. Ben's letter must not, or he could
    // collect what was taken from him.
    EXPECT_FALSE(mails(ben, MAIL_THRONE_TAX).at(0).has_attachmentstatus()) << "he can't take it back";
    EXPECT_EQ(decree(anna, CTS_THRONE_WAR_TAX, ben.player.id), Err_Levied_Today);

    const std::vector<Settler> settlers = Kingdom::settlers(world, {100, 100}, {130, 130});
    // Ben's levy was the first of the day, so four settlers make it five and the fifth of them is
    // refused.
    for (std::size_t i = 0; i < 5; ++i)
        EXPECT_EQ(decree(anna, CTS_THRONE_WAR_TAX, settlers.at(i).id), i < 4 ? Err_None : Err_No_Levy_Left);
    // A day later both limits are lifted: the number of levies and the one on the same city.
    pass(86400);
    EXPECT_EQ(decree(anna, CTS_THRONE_WAR_TAX, ben.player.id), Err_None);
}

TEST_F(ThroneWar, FlagNoticeAndLettersKeepToTheirLimits)
{
    trouble("crown", anna.player.id);
    // Not every number is a flag: 709 is refused, while 727 is accepted and shown on the throne.
    EXPECT_NE(decree(anna, CTS_SET_THRONE_WAR_FLAG, 0, 709), Err_None);
    EXPECT_EQ(decree(anna, CTS_SET_THRONE_WAR_FLAG, 0, 727), Err_None);
    EXPECT_EQ(record(Throne).flagid(), 727);

    EXPECT_EQ(notice(anna, std::string(130, 'a')), Err_None);
    // Also 130 characters, but refused: the last one takes three bytes in UTF-8, so this text has
    // 132 bytes and the one before it 130.
    EXPECT_EQ(notice(anna, std::string(129, 'a') + "王"), Err_Alliance_Text_Too_Long);
    EXPECT_EQ(notice(anna, "Tell me your password"), Err_Alliance_Text_Illegal);
    // Asked of another building, as the notice stands on those too. The two refused texts haven't
    // replaced it.
    EXPECT_EQ(record(SouthBarrack).thronedeclaration(), std::string(130, 'a'));

    // Ten letters may go out and the eleventh is refused, so ten arrive at Ben's.
    for (int letter = 1; letter <= 11; ++letter)
        EXPECT_EQ(proclaim(anna), letter <= 10 ? Err_None : Err_Mail_Rank);
    EXPECT_EQ(mails(ben, MAIL_CHAT).size(), 10);
}

TEST_F(ThroneWar, GoesOnToItsEndWhileTheServerIsOff)
{
    constexpr std::int64_t Today = 1'800'000'000;
    // The world has to be closed and opened again, so it lives in a real file. The process id
    // keeps tests that run side by side from sharing it.
    const std::string file = testing::TempDir() + "throne" + std::to_string(getpid()) + ".sqlite";
    scheduler().setUnixTime(Today);
    std::int64_t queen = 0, closed = 0;
    {
        World stored(file);
        // Declared after the world, so that it is gone before the world closes. It is filled
        // inside the transaction, as making the player writes to the world.
        std::optional<Phone> cleo;
        stored.transaction([&] {
            Player &player = cleo.emplace(stored, "cleo").player;
            write(*player.city().mutable_mapblock()->mutable_posinfo(), MapPoint(335, 350));
            foundAlliance(player, {});
            handlers().troubleNamed("war")(stored, 1);
            // An empty throne needs no battle, so her honour comes from holding it alone.
            changeSite(stored, Throne).clear_guards();
            queen = player.id;
        });
        stored.skip(War - 1500); // the guardians march no more
        ASSERT_EQ(send(*cleo, Throne), Err_None);
        // She is offline before the world closes; the rest happens without her.
        cleo->player.toPhone = nullptr;
        closed = scheduler().unixTime();
    }
    // The clock moves on by a day while no world is open.
    scheduler().setUnixTime(closed + 86400);
    // The first start has to catch up on what was missed. The second, at the same time, shows that
    // the outcome was saved and isn't added once more: honour stays at 80.
    for (int start = 0; start < 2; ++start) {
        World stored(file);
        stored.tick();
        EXPECT_EQ(kingOf(stored), queen);
        EXPECT_EQ(throneWar(stored).honour().at(queen), 4 * 20) << "from her arrival to the war's end";
        EXPECT_TRUE(garrisonsOf(stored, Throne).empty());
        // 1500 seconds of the day off still belonged to the war, so 84900 of the peace have gone
        // by and 518400 - 84900 = 433500 are left.
        EXPECT_NEAR(stored.timeInfo(throneWar(stored).timeid()).remaining(), Peace - (86400 - 1500), 2);
    }
    std::filesystem::remove(file);
}
