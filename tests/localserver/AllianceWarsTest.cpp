/*
 * Plays alliance wars through simulated phones against a local server: rallies, extra rally slots,
 * reinforcements, residents who join in, and the battle statistics. The tests act either by
 * calling game functions on a player or by sending a command from a phone, then move the clock on
 * with pass() and look at what the server lists, sends or counts. Time is part of the setup: a
 * rally gathers for RallyTimes[0] seconds before it marches, so the length of each pass() decides
 * which phase is checked. The fixture supplies three players in two alliances and the helpers that
 * read lists, notices and embassies.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/map/land.h"
#include "localserver/map/map.h"
#include "localserver/marches/allies.h"
#include "localserver/marches/rallies.h"
#include "localserver/troops/troops.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/AllianceNotifyPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <string>
#include <tuple>

using namespace tutorial;

namespace
{

// Anna and Ben are allies; Carl leads another alliance.
class AllianceWar : public ServerTest
{
protected:
    // carl is a member of this class, so he is constructed before this body runs and can found his
    // alliance here.
    AllianceWar()
    {
        enterAlliance(ben.player, foundAlliance(anna.player, {}));
        foundAlliance(carl.player, {});
    }

    // The answer depends on who asks: declarelist holds the rallies of the reader's own alliance,
    // bedeclarelist those aimed at it.
    static DeclareBattleListDB wars(Phone &phone)
    {
        return phone.ask(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_DECLARE_BATTLE_DATA, DeclareBattleListDB());
    }
    static int openSlot(Phone &phone)
    {
        return phone.ask(CMD_ALLIANCE_MEMBER_MODULE, CTS_OPEN_ALLIANCE_HELP, OpenAllianceHelpPB()).err();
    }
    // Ben's phone asks whichever alliance is meant; member only supplies the alliance id for the
    // request.
    AllianceBattleInfoPB statisticsOf(const Phone &member)
    {
        AllianceBattleInfoPB request;
        request.set_allianceid(allianceOf(member.player));
        return ben.ask(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_BATTLEINFO, request);
    }
    // Since this was asked last.
    static bool wasToldOfWars(Phone &phone)
    {
        // The exchange empties the whole list, messages of other kinds included. A second call
        // with nothing new in between therefore returns false.
        return std::ranges::any_of(std::exchange(phone.heard, {}), [](CommandMessage message) {
            NotifyPB notice;
            return message.Cmd() == CMD_GAME_ALLIANCE && message.Action() == STC_ALLIANCE_NOTIFY &&
                   notice.ParseFromString(std::string(message.ReadBinary())) &&
                   notice.id() == Notify_DeclareBattle;
        });
    }
    // Takes the embassy from a message the phone has already received instead of asking for it, so
    // a test sees only what the server sent by itself.
    static EmbassyDataPB embassy(Phone &phone)
    {
        return phone.last<CityDataPB>(CMD_CITY_MODULE, STC_REQUEST_EMBASSY_LIST_BACK).embassydata();
    }
    // The action decides who is ending it: the sender calling his army back, or the host sending
    // it away. In both cases playerid names the other party.
    void endReinforcement(Phone &phone, int action, const Phone &other)
    {
        RequestReinforceRecallPB request;
        request.set_playerid(other.player.id);
        CommandMessage message(CMD_CITY_MODULE, action, phone.player.id);
        message.WriteBinary(request.SerializeAsString());
        world.handle(phone.player, message);
    }

    // Ben does not move with her; a test that needs him beside her calls joinHer afterwards.
    void annaJoinsTheResidents()
    {
        anna.ask(CMD_GAME_ALLIANCE, CTS_ALLIANCE_DISMISS, AllianceBasePB());
        enterAlliance(anna.player, settleResidents(world));
    }

    void joinHer(Phone &phone) { enterAlliance(phone.player, allianceOf(anna.player)); }

    Phone carl{world, "carl"};
};
}

TEST_F(AllianceWar, BothSidesFollowARallyFromItsCallToItsEnd)
{
    ASSERT_EQ(openRally(anna.player, {}, {{Militia, 100}}, homeOf(world, carl.player.id), RallyTimes[0]),
              Err_None);
    EXPECT_TRUE(wasToldOfWars(ben));
    EXPECT_TRUE(wasToldOfWars(carl));
    ASSERT_EQ(wars(carl).bedeclarelist_size(), 1);
    EXPECT_EQ(wars(carl).declarelist_size(), 0);

    ASSERT_EQ(joinRally(ben.player, wars(ben).declarelist(0).declareid(), {}, {{Militia, 50}}), Err_None);
    EXPECT_TRUE(wasToldOfWars(anna));
    // Entry 0 is Anna's own army and entry 1 is Ben's, which still has some way to go to her.
    EXPECT_GT(wars(anna).declarelist(0).armylist(1).timeinfo().remaining(), 0);

    // One second past the gathering time the rally is under way. It stays listed, but with no time
    // remaining, until its end takes it off the list.
    pass(double(RallyTimes[0]) + 1);
    EXPECT_TRUE(wasToldOfWars(ben));
    EXPECT_EQ(wars(ben).declarelist(0).timeinfo().remaining(), 0);
    pass(3600);
    EXPECT_TRUE(wasToldOfWars(ben));
    EXPECT_EQ(wars(ben).declarelist_size(), 0);
}

TEST_F(AllianceWar, WhoLeavesHisAllianceLeavesItsRallies)
{
    // Looks at the first army only, so each player may have just one out when this is called.
    const auto isGoingHome = [](const Phone &phone) { return isReturning(armiesOf(phone.player).at(0)); };
    // The first round breaks up a rally that is still gathering, the second one that has already
    // set out.
    for (const bool begun : {false, true}) {
        ASSERT_EQ(openRally(anna.player, {}, {{Militia, 100}}, homeOf(world, carl.player.id), RallyTimes[0]),
                  Err_None);
        ASSERT_EQ(joinRally(ben.player, rallyLedBy(anna.player)->id(), {}, {{Militia, 50}}), Err_None);
        if (begun)
            pass(double(RallyTimes[0]) + 1);
        // Kept now because both leave in turn and need the id to come back.
        const std::int64_t aid = allianceOf(anna.player);
        leaveAlliance(ben.player, opType_Quit, ben.player.id);
        EXPECT_TRUE(isGoingHome(ben));
        EXPECT_FALSE(isGoingHome(anna));
        // The mailbox carries over from round to round, so the same text is found once in the
        // first and twice in the second. 50 is Ben's army, 100 is Anna's.
        EXPECT_EQ(std::ranges::count(std::as_const(anna.player).state<saved::MailBox>().mails(),
                                     "Troops on their way home: 50. Troops still in your rally: 100.",
                                     &Mail::content),
                  begun ? 2 : 1);
        enterAlliance(ben.player, aid);
        // Ben is back by now, so the alliance still has a member when she quits and she can enter
        // it again below.
        leaveAlliance(anna.player, opType_Quit, anna.player.id);
        EXPECT_TRUE(isGoingHome(anna));
        EXPECT_EQ(wars(carl).bedeclarelist_size(), 0);
        enterAlliance(anna.player, aid);
        // Lets the armies get home, so that the next round's army is again the first in each list.
        pass(2 * 3600);
    }
}

TEST_F(AllianceWar, HisAlliesHearWhenWhoIsAttackedComesAndGoes)
{
    const std::int64_t aid = allianceOf(ben.player);
    ASSERT_EQ(openRally(carl.player, {}, {{Militia, 100}}, homeOf(world, ben.player.id), RallyTimes[0]),
              Err_None);
    // Reads the last list sent to Anna without asking for a new one. The counts after Ben leaves
    // and returns thus show that the server updates his allies unasked.
    const auto attacked = [this] {
        return anna.last<DeclareBattleListDB>(CMD_ALLIANCE_MODULE, STC_ALLIANCE_DECLARE_BATTLE_DATA_BACK)
            .bedeclarelist_size();
    };
    EXPECT_EQ(wars(anna).bedeclarelist_size(), 1);
    leaveAlliance(ben.player, opType_Quit, ben.player.id);
    EXPECT_EQ(attacked(), 0);
    enterAlliance(ben.player, aid);
    EXPECT_EQ(attacked(), 1);
}

TEST_F(AllianceWar, NobodySetsOutForARallyThatLeavesAMomentBeforeHeComes)
{
    const auto join = [&] {
        return joinRally(ben.player, rallyLedBy(anna.player)->id(), {}, {{Militia, 50}});
    };
    ASSERT_EQ(openRally(anna.player, {}, {{Militia, 100}}, homeOf(world, carl.player.id), RallyTimes[0]),
              Err_None);
    ASSERT_EQ(join(), Err_None);
    // The travel time is taken from a real march, which is then sent home so that Ben can try
    // again later.
    const double way = double(armiesOf(ben.player).at(0).waytime());
    sendHome(world, armiesOf(ben.player).at(0));
    // Leaves half a second less than the march needs. Were the wait 300 seconds and the way 40,
    // this would pass 260.5 and leave 39.5.
    pass(double(RallyTimes[0]) - way + 0.5);
    EXPECT_EQ(join(), Err_Rally_Too_Far);
}

TEST_F(AllianceWar, ASwitchHasResidentsRallyAgainstAPlayer)
{
    settleResidents(world);
    handlers().troubleNamed("rally")(world, anna.player.id);
    EXPECT_EQ(wars(ben).bedeclarelist_size(), 1);
}

TEST_F(AllianceWar, OnlyTheLeaderOpensSlotsAndEachCostsMore)
{
    // change() adds a difference, so this brings each to exactly 10 banners: whoever holds 3 gains
    // 7. Ben has as many as Anna, so his refusal is not for want of banners.
    for (Phone *phone : {&anna, &ben})
        phone->player.change(RallyBanner, 10 - phone->player.count(RallyBanner));
    ASSERT_EQ(openRally(anna.player, {}, {{Militia, 100}}, homeOf(world, carl.player.id), RallyTimes[0]),
              Err_None);
    EXPECT_NE(openSlot(ben), Err_None);
    EXPECT_EQ(openSlot(anna), Err_None);
    EXPECT_EQ(openSlot(anna), Err_None);
    EXPECT_NE(openSlot(anna), Err_None);
    // Two slots took 6 of the 10 banners, and the refused third took none.
    EXPECT_EQ(anna.player.count(RallyBanner), 4);
    EXPECT_EQ(wars(ben).declarelist(0).maxarmycount(), BaseHelpSlot + 2);

    // Time enough for the first rally to be over before she calls another.
    pass(2 * ONE_HOUR_SEC);
    ASSERT_EQ(openRally(anna.player, {}, {{Militia, 100}}, homeOf(world, carl.player.id), RallyTimes[0]),
              Err_None);
    EXPECT_EQ(wars(ben).declarelist(0).maxarmycount(), BaseHelpSlot + 2) << "also for her next rally";
}

TEST_F(AllianceWar, EitherSideEndsAReinforcementAndNobodyElse)
{
    // Anna sent the troops and calls them back in the first round; Ben hosts them and sends them
    // away in the second. The first entry spells out std::tuple so that the list's type can be
    // deduced.
    for (const auto &[who, action, other] : {std::tuple{&anna, CTS_EMBASSY_CALLBACK_ARMY, &ben},
                                             {&ben, CTS_EMBASSY_REQUEST_CALLBACK_ARMY, &anna}}) {
        ASSERT_EQ(reinforce(anna.player, ben.player.id, {{Militia, 200}}), Err_None);
        EXPECT_FALSE(embassy(ben).embassydetaillist(0).isarrived());
        pass(3600);
        EXPECT_TRUE(embassy(anna).embassydetaillist(0).isarrived());
        // Carl sends the same request as the rightful player would, and the 200 troops stay.
        endReinforcement(carl, action, *other);
        EXPECT_EQ(embassy(ben).count(), 200);

        endReinforcement(*who, action, *other);
        EXPECT_EQ(embassy(anna).embassydetaillist_size(), 0);
        EXPECT_EQ(embassy(ben).embassydetaillist_size(), 0);
        const auto &mails = std::as_const(anna.player).state<saved::MailBox>().mails();
        // The comparison gives 0 or 1: no mail when Anna recalls her own troops, one when Ben
        // dismisses them.
        EXPECT_EQ(std::ranges::count(mails, "ben has sent your troops home", &Mail::title), who == &ben);
        pass(3600);
    }
}

TEST_F(AllianceWar, ResidentsFillARallyButForItsLastSlot)
{
    annaJoinsTheResidents();
    ASSERT_EQ(openRally(anna.player, {}, {{Militia, 100}}, homeOf(world, carl.player.id), RallyTimes[0]),
              Err_None);
    pass(60);
    // Anna's own army is among those counted, so exactly one slot is left free.
    EXPECT_EQ(wars(anna).declarelist(0).armylist_size(), BaseHelpSlot - 1);

    // The new slot raises the limit to BaseHelpSlot + 1. The residents move up by one army and
    // again leave one slot free.
    anna.player.change(RallyBanner, 1);
    ASSERT_EQ(openSlot(anna), Err_None);
    pass(30);
    EXPECT_EQ(wars(anna).declarelist(0).armylist_size(), BaseHelpSlot);

    Phone dora(world, "dora");
    const std::int64_t rally = rallyLedBy(anna.player)->id();
    // The count depends on the reader: Dora, who has not joined, sees only Anna's and Ben's
    // armies, while Ben sees the residents' too.
    const auto armies = [](Phone &reader) { return wars(reader).declarelist(0).armylist_size(); };
    joinHer(ben), joinHer(dora);
    ASSERT_EQ(joinRally(ben.player, rally, {}, {{Militia, 50}}), Err_None);
    pass(10);
    EXPECT_EQ(armies(ben), BaseHelpSlot + 1) << "the residents stay until somebody wants their place";
    EXPECT_EQ(armies(dora), 2) << "which she sees";
    // The rally is full at this point, so she gets in only because a resident's army leaves; the
    // total stays the same.
    ASSERT_EQ(joinRally(dora.player, rally, {}, {{Militia, 50}}), Err_None);
    EXPECT_EQ(armies(dora), BaseHelpSlot + 1) << "one of them has made way";
}

TEST_F(AllianceWar, OneResidentCallsAHuntAndItsVictoryCountsForTheAlliance)
{
    annaJoinsTheResidents();
    pass(10 * ONE_DAY_SEC); // until they'd beat it
    // Surrounds each resident's home with monsters of another kind, so that the hunt has wrong
    // targets close at hand to pass over.
    for (const Player *resident : residentsWith(anna.player))
        for (const auto place : tilesAround(homeOf(world, resident->id), 3))
            placeOnTile(world, place, WanderingMonster + 2, ONE_DAY_SEC);
    pass(130);
    anna.player.did({Deed::LoggedIn});
    pass(130);
    ASSERT_EQ(wars(anna).declarelist_size(), 1);
    EXPECT_EQ(wars(anna).declarelist(0).defdata().blockcate(), int(Block_Monster));
    EXPECT_NE(wars(anna).declarelist(0).defdata().blockid(), WanderingMonster + 2)
        << "which came for a player";
    ASSERT_EQ(joinRally(anna.player, wars(anna).declarelist(0).declareid(), {}, {{Militia, 1000}}), Err_None);

    // Read before the battle, because the check is for a rise and not for a fixed number.
    const std::int64_t before = statisticsOf(anna).battlewin();
    pass(3600);
    EXPECT_GT(statisticsOf(anna).battlewin(), before);
    EXPECT_EQ(statisticsOf(anna).battlewinrank(), 1);
    EXPECT_EQ(statisticsOf(carl).battlewin(), 0);
    EXPECT_GT(statisticsOf(carl).battlewinrank(), 1);
}

TEST_F(AllianceWar, NobodyBothersWhoHasNoWarHallYetWithRallies)
{
    Phone newcomer(world, "newcomer");
    enterAlliance(newcomer.player, settleResidents(world));
    pass(130);
    EXPECT_TRUE(allRallies(world).empty()) << "called for him";
    // Now a player who may have rallies calls one in the newcomer's alliance, and his own list
    // still leaves it out.
    annaJoinsTheResidents();
    ASSERT_EQ(openRally(anna.player, {}, {{Militia, 100}}, homeOf(world, carl.player.id), RallyTimes[0]),
              Err_None);
    EXPECT_EQ(wars(newcomer).declarelist_size(), 0) << "which his alliance's page would count";
}

TEST_F(AllianceWar, AnAttackThatFailsCountsForBothSides)
{
    // Far more than the 150 attackers, so that the defence is sure to win.
    gainTroops(carl.player, {{Militia, 20'000}});
    ASSERT_EQ(openRally(anna.player, {}, {{Militia, 100}}, homeOf(world, carl.player.id), RallyTimes[0]),
              Err_None);
    ASSERT_EQ(joinRally(ben.player, rallyLedBy(anna.player)->id(), {}, {{Militia, 50}}), Err_None);
    pass(2 * ONE_HOUR_SEC);
    // The attackers count per army, Anna's and Ben's, hence 2 attacks and 2 defeats. The defenders
    // count the battle once, as a single win and no attack of their own.
    const AllianceBattleInfoPB attackers = statisticsOf(anna), defenders = statisticsOf(carl);
    EXPECT_EQ(std::tuple(attackers.attack(), attackers.battlewin(), attackers.battlelost()),
              std::tuple(2, 0, 2))
        << "one for each army, as in its owner's record";
    EXPECT_EQ(std::tuple(defenders.attack(), defenders.battlewin(), defenders.battlelost()),
              std::tuple(0, 1, 0));
}

TEST_F(AllianceWar, OneResidentGuardsAThreatenedCity)
{
    annaJoinsTheResidents();
    ASSERT_EQ(openRally(carl.player, {}, {{Militia, 100}}, homeOf(world, anna.player.id), RallyTimes[0]),
              Err_None);
    // By ten seconds after Carl's rally has set out, the resident's troops must already be
    // standing in the city.
    pass(RallyTimes[0] + 10);
    ASSERT_EQ(embassy(anna).embassydetaillist_size(), 1);
    EXPECT_TRUE(embassy(anna).embassydetaillist(0).isarrived());
    EXPECT_EQ(embassy(anna).embassydetaillist(0).targetplayerid(), anna.player.id);

    joinHer(ben);
    const std::int64_t room = embassyRoom(anna.player);
    gainTroops(ben.player, {{Militia, room}});
    // A single soldier fits in beside the resident, which leaves two armies. An army as large as
    // the whole room fits only without him, which leaves one.
    for (const auto &[troops, armies] : {std::pair<std::int64_t, int>{1, 2}, {room, 1}}) {
        ASSERT_EQ(reinforce(ben.player, anna.player.id, {{Militia, troops}}), Err_None);
        EXPECT_TRUE(embassy(anna).embassydetaillist(0).isarrived()) << "the resident stays until then";
        EXPECT_LE(embassy(anna).count(), room) << "whoever is still on his way isn't there";
        pass(1200);
        EXPECT_EQ(embassy(anna).embassydetaillist_size(), armies) << "he makes way where there is no room";
        // Takes Ben's troops out again, so that the second round starts with the resident alone in
        // the embassy.
        for (const Army &guest : reinforcementsOf(ben.player))
            withdraw(world, guest);
        pass(1200);
    }
}
