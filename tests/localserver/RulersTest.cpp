/*
 * Checks that the requests a phone can make about another ruler work alike for a player, a
 * resident and a settler. The fixture founds an alliance for Anna, settles the residents and picks
 * one ruler of each kind; the tests then send requests in her name or let time pass, and look at
 * the answers or at her alliance. Names, applications and invitations have their own tests, as the
 * kinds behave differently there.
 */
#include "localserver/alliance/membership.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/marches/armies.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/HeroData.pb.h"
#include "proto/MailPB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "support/ServerTest.h"
#include <map>
#include <set>
#include <string>

using namespace tutorial;

// A player, one of the server's own people, and a settler, of whom the server keeps no record.
class EveryRuler : public ServerTest
{
protected:
    EveryRuler()
    {
        foundAlliance(anna.player, {});
        settleResidents(world);
        const ::MapPoint home = homeOf(world, anna.player.id), reach{9, 9};
        rulers["a player"] = ben.player.id;
        rulers["a settler"] = Kingdom::settlers(world, home - reach, home + reach).at(0).id;
        // Looks for a resident who is free to join an alliance; the last one found stays. If there
        // were none the map would have two entries, which is why a test checks its size first.
        for (const auto &[id, player] : world.everybody())
            if (isResident(*player) && !allianceOf(*player))
                rulers["a resident"] = id;
    }

    int alliance(int action, const AllianceBasePB &order)
    {
        return anna.ask(CMD_GAME_ALLIANCE, action, order).result();
    }
    int comments(int action, const AllianceMessageBoardPB &order)
    {
        return anna.ask(CMD_COMMENTS_MODULE, action, order).err();
    }

    std::map<std::string, std::int64_t> rulers;
};

TEST_F(EveryRuler, KeepsTheNameThatHeHasChosenAndASettlerGivesWay)
{
    const std::int64_t settler = rulers["a settler"];
    const std::string name = Kingdom::settler(world, settler)->name;
    const auto told = [&] {
        tellOfRulers(anna.player, {settler});
        return anna.last<NotityPlayerListPB>(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA)
            .listdata(0)
            .playername();
    };
    EXPECT_EQ(told(), name);
    // The settler yields with a number that rises until the name is free: once Ben has the plain
    // name he becomes II, and once Anna has taken II as well he becomes III.
    ben.player.state<saved::Role>().set_name(name);
    EXPECT_EQ(told(), name + " II");
    anna.player.state<saved::Role>().set_name(name + " II");
    EXPECT_EQ(told(), name + " III");
}

TEST_F(EveryRuler, IsAnsweredForWhereverThePhoneOffersIt)
{
    ASSERT_EQ(rulers.size(), 3);
    for (const auto &[kind, id] : rulers) {
        SCOPED_TRACE(kind);
        PersonInfoPB record;
        record.set_playerid(id);
        EXPECT_EQ(anna.ask(CMD_GAME_INIT, CTS_GET_PLAYER_BYID, record).err(), Err_None);
        const auto known =
            anna.last<NotityPlayerListPB>(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA).listdata(0);
        EXPECT_EQ(known.playerid(), id);
        EXPECT_EQ(known.kills(), known.troopskilled()) << "on the map, and in his profile";

        AllianceBasePB his;
        // The id goes into both fields, so that one order serves all the actions below, whichever
        // field they read.
        his.set_pid(id);
        his.set_cid(id);
        // The order counts: an invitation must exist before it is cancelled, and a blacklist entry
        // before it is removed.
        for (const int action :
             {CTS_ALLIANCE_GET_PLAYERINFO, CTS_ALLIANCE_GET_ALLIANCEINFO_BY_PID, CTS_ALLIANCE_INVITE_PLAYER,
              CTS_ALLIANCE_CANCEL_INVITE, CTS_ALLIANCE_ADD_TO_BLACKLIST, CTS_ALLIANCE_REMOVE_FROM_BLACKLIST})
            EXPECT_EQ(alliance(action, his), Err_None) << commandName(CMD_GAME_ALLIANCE, action);

        AllianceMessageBoardPB comment;
        comment.set_playerid(id);
        comment.set_content("Well met!");
        comment.set_size(20);
        // The comment is written before the wall is asked for, so the wall must show it.
        for (const int action : {CTS_COMMENT, CTS_REQUEST_OTHER_COMMENTS, CTS_ADD_COMMENTS_BLACKLIST})
            EXPECT_EQ(comments(action, comment), Err_None) << commandName(CMD_COMMENTS_MODULE, action);
        const auto wall =
            anna.last<AllianceMessageBoardPB>(CMD_COMMENTS_MODULE, STC_REQUEST_OTHER_COMMENTS_BACK);
        EXPECT_EQ(wall.messagelist_size(), 1) << "she finds again what she has written";

        Mail letter;
        letter.add_receiver(id);
        letter.set_title("Hello");
        letter.set_content("Well met!");
        EXPECT_EQ(anna.ask(CMD_GAME_MAIL, CTS_MAIL_SEND_MAIL, letter).err(), Err_None);

        HeroDetailListPB heroes;
        heroes.set_playerid(id);
        EXPECT_EQ(anna.ask(CMD_HERO_MODULE, CTS_OTHER_HEORLIST_DATA, heroes).err(), Err_None);
    }
}

TEST_F(EveryRuler, FindsAnAllianceThatAPlayerLeads)
{
    constexpr int Days = 6;
    const std::int64_t aid = allianceOf(anna.player);
    for (int visit = 0; visit < 4 * Days; ++visit) {
        pass(ONE_DAY_SEC / 4.);
        // A copy, since agreeing to an application changes the alliance's own list while this loop
        // runs.
        const auto applicants = findAlliance(world, aid)->applicants();
        for (const std::int64_t id : applicants) {
            AllianceBasePB order;
            order.set_pid(id);
            EXPECT_EQ(alliance(CTS_ALLIANCE_AGREE_APPLICATION, order), Err_None);
        }
    }
    // Six days give at least 12 members and at most 18, Anna included.
    EXPECT_GE(findAlliance(world, aid)->members_size(), 2 * Days) << "two a day";
    EXPECT_LE(findAlliance(world, aid)->members_size(), 2 * Days + 6) << "and no more";
}

TEST_F(EveryRuler, EntersAnOpenAllianceWhoeverStillWaitsAtItsDoor)
{
    const std::int64_t aid = allianceOf(anna.player);
    // With the door still closed nobody gets in, so Anna is alone after two days. Those who
    // applied meanwhile mustn't keep others out once it opens.
    pass(2 * ONE_DAY_SEC);
    ASSERT_EQ(findAlliance(world, aid)->members_size(), 1);
    world.transaction([&] { changeAlliance(world, aid).mutable_record()->set_isautojoin(true); });
    pass(ONE_DAY_SEC);
    EXPECT_GT(findAlliance(world, aid)->members_size(), 2);
}

TEST_F(EveryRuler, IsInvitedAndASettlerNeverAnswers)
{
    for (const auto &[kind, id] : rulers) {
        AllianceBasePB order;
        order.set_pid(id);
        EXPECT_EQ(alliance(CTS_ALLIANCE_INVITE_PLAYER, order), Err_None) << kind;
    }
    pass(60);
    // Within the minute the resident has answered and is off the list. Ben remains because nobody
    // answers for a player, and the settler because he never does. Sets are compared, as the order
    // of invitations doesn't matter.
    const auto &invited = findAlliance(world, allianceOf(anna.player))->invited();
    EXPECT_EQ(std::set(invited.begin(), invited.end()), (std::set{rulers["a player"], rulers["a settler"]}));
}
