/*
 * Plays out alliance life through simulated phones and checks the answers, the pushed notices and
 * the server's own records. Each test starts with anna leading "Roses", which the fixture founds
 * before the test body runs. Requests go out through ask() or board() and the answer is read at
 * once, while pushed messages gather in a phone's heard, where lastNotice() finds the newest.
 * Where the way in isn't the subject, tests call enterAlliance() or leaveAlliance() directly and
 * skip the asking. pass() moves the world on by so many seconds, and it is during these that
 * residents apply, answer and move.
 */
#include "localserver/alliance/membership.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/items.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/reports/reports.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/AllianceNotifyPB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <tuple>
#include <vector>

namespace
{
using Message = tutorial::AllianceBasePB;
using Board = tutorial::AllianceMessageBoardPB;

// googletest builds a new fixture for each test, so alliances, letters and notices of one test
// can't reach the next.
struct Membership : ServerTest {
    // The default request is empty, which serves actions that concern only the asker, such as
    // dismissing or quitting.
    static Message ask(Phone &phone, int action, const Message &request = {})
    {
        return phone.ask(CMD_GAME_ALLIANCE, action, request);
    }
    // Keeps only the result code. A test that needs more of the answer has to call ask() itself.
    static int against(Phone &phone, int action, const Phone &target)
    {
        Message request;
        request.set_pid(target.player.id);
        return ask(phone, action, request).result();
    }
    // Gives all applicants this answer.
    static std::vector<std::int64_t> answerAll(Phone &leader, int action)
    {
        // The list is fetched once, before the first answer, so answers that shorten it on the
        // server don't disturb the loop. An id is recorded whether or not the server accepted the
        // answer, as the result isn't looked at.
        std::vector<std::int64_t> answered;
        const Message waiting = ask(leader, CTS_ALLIANCE_GET_APPLYLIST);
        for (const auto &applicant : waiting.applylist()) {
            Message request;
            request.set_pid(applicant.pid());
            ask(leader, action, request);
            answered.push_back(applicant.pid());
        }
        return answered;
    }
    // Hands back the whole answer, because callers read different parts of it: the result, the
    // waiting applications or the alliance that was entered.
    static Message about(Phone &phone, int action, std::int64_t aid)
    {
        Message request;
        request.set_aid(aid);
        return ask(phone, action, request);
    }
    // Serves founding, renaming and the search by name alike, as all three take a name and a sign.
    static Message label(Phone &phone, int action, const std::string &name, const std::string &sign)
    {
        Message request;
        request.set_name(name);
        request.set_sign(sign);
        return ask(phone, action, request);
    }
    // The board belongs to another module than the rest, and its answers carry their code in err()
    // instead of result().
    static int write(Phone &phone, std::int64_t aid, const std::string &text)
    {
        Board request;
        request.set_allianceid(aid);
        request.set_content(text);
        return board(phone, CTS_LEAVE_A_ALLIANCE_MESSAGE, request).err();
    }
    static Board board(Phone &phone, int action, const Board &request)
    {
        return phone.ask(CMD_ALLIANCE_MODULE, action, request);
    }
    // Sees only the newest notice, so a test must look before its next step sends the same phone
    // another one.
    static int lastNotice(Phone &phone)
    {
        return phone.last<tutorial::NotifyPB>(CMD_GAME_ALLIANCE, STC_ALLIANCE_NOTIFY).id();
    }

    // This initializer runs after ServerTest is built, which is why anna's phone can already be
    // used here. The alliance is founded as a side effect, so even a test that never reads aid has
    // anna as a leader.
    const std::int64_t aid = label(anna, CTS_ALLIANCE_CREATE, "Roses", "ROS").allianceinfo().aid();
};
}

TEST_F(Membership, AnApplicantWaitsForTheLeadersWord)
{
    // An application that has to wait is answered with the list of pending ones. One that is let
    // in at once carries allianceinfo instead, as in WhoQuitsWaitsBeforeHeEntersAgain.
    const Message applied = about(ben, CTS_ALLIANCE_APPLY, aid);
    ASSERT_EQ(applied.playerapplylist_size(), 1);
    EXPECT_FALSE(applied.has_allianceinfo());
    // Time alone must not let him in. A leader who is a resident would have answered by now:
    // ResidentsApplyInviteAndAccept allows only 30 seconds for that.
    pass(60);
    EXPECT_EQ(allianceOf(ben.player), 0);
    // Who has already applied is not offered to the leader as somebody to invite.
    const auto toInvite = anna.ask(CMD_GAME_ALLIANCE, CTS_GET_NEIGHBOR, tutorial::PersonListPB());
    EXPECT_EQ(std::ranges::count(toInvite.playerlistid(), ben.player.id), 0);

    EXPECT_EQ(against(anna, CTS_ALLIANCE_AGREE_APPLICATION, ben), Err_None);
    EXPECT_EQ(lastNotice(ben), Notify_Join);
    EXPECT_EQ(ask(ben, CTS_ALLIANCE_GET_MEMBERLIST).memberlist_size(), 2);
    // What ben heard on joining is cleared and anna's power is changed, so that only a message
    // sent for the next request, with the new number, can satisfy the check below.
    ben.heard.clear();
    anna.player.change(POWER, 1000);
    ask(ben, CTS_ALLIANCE_GET_MEMBERLIST);
    // Command and action are compared first, so that only messages of the right kind are parsed.
    // The body is read from a copy, since the heard message is const here.
    EXPECT_TRUE(std::ranges::any_of(ben.heard, [&](const CommandMessage &message) {
        tutorial::NotityPlayerListPB players;
        return message.Action() == STC_NOTITY_PLAYERDATA && message.Cmd() == CMD_NOTITY_MODULE &&
               players.ParseFromString(std::string(CommandMessage(message).ReadBinary())) &&
               players.listdata(0).playerid() == anna.player.id &&
               players.listdata(0).power() == anna.player.count(POWER);
    })) << "with the members' present power";
    // Being accepted also uses up the application.
    EXPECT_EQ(ask(ben, CTS_ALLIANCE_GET_PLAYER_APPLYLIST).playerapplylist_size(), 0);
}

TEST_F(Membership, LettersTellOfAnApplicationAndOfItsAnswer)
{
    // Takes system letters only, in the order of the mailbox, so that back() below is the latest.
    const auto titles = [](const Phone &phone) {
        std::vector<std::string> titles;
        for (const tutorial::Mail &mail : std::as_const(phone.player).state<saved::MailBox>().mails())
            if (mail.messagetype() == int(MAIL_SYSTEM))
                titles.push_back(mail.title());
        return titles;
    };
    const auto apply = [&] { about(ben, CTS_ALLIANCE_APPLY, aid); };
    // Within this minute two residents apply, which gives the silence about them something to
    // prove.
    pass(60);
    EXPECT_EQ(ask(anna, CTS_ALLIANCE_GET_APPLYLIST).applylist_size(), 2);
    EXPECT_TRUE(titles(anna).empty()) << "of residents, who come each day";
    // He can apply again right after the refusal further down, so the same lambda serves twice.
    apply();
    EXPECT_EQ(titles(anna), std::vector<std::string>{"ben wants to join your alliance"});
    against(anna, CTS_ALLIANCE_REJECT_APPLICATION, ben);
    EXPECT_EQ(titles(ben), std::vector<std::string>{"Roses has declined your application"});
    EXPECT_EQ(lastNotice(ben), Notify_RejectApply);
    EXPECT_EQ(lastNotice(anna), Notify_CancelApply) << "the other leaders see it, too";
    apply();
    against(anna, CTS_ALLIANCE_AGREE_APPLICATION, ben);
    // The letter of refusal is still in his mailbox, therefore only the last title is compared.
    EXPECT_EQ(titles(ben).back(), "Welcome to Roses");
}

// Dissolving answers whoever still waits with the same notice as a refusal, so a phone needs no
// separate case for it.
TEST_F(Membership, AnApplicantHearsThatTheAllianceIsNoMore)
{
    about(ben, CTS_ALLIANCE_APPLY, aid);
    ask(anna, CTS_ALLIANCE_DISMISS);
    EXPECT_EQ(lastNotice(ben), Notify_RejectApply);
}

TEST_F(Membership, ALeaderSeesThatAnotherAllianceHasTakenWhomSheExpects)
{
    const std::int64_t other = settleResidents(world);
    about(ben, CTS_ALLIANCE_APPLY, aid);
    // The same entry into the other alliance is made twice, and the notice depends on what was
    // pending: an application is reported as cancelled, an invitation as rejected.
    enterAlliance(ben.player, other);
    EXPECT_EQ(lastNotice(anna), Notify_CancelApply);
    // He has to be free again before anna can invite him. The direct entry that follows isn't
    // preceded by a wait, although an application after quitting would have to be.
    leaveAlliance(ben.player, opType_Quit, ben.player.id);
    against(anna, CTS_ALLIANCE_INVITE_PLAYER, ben);
    enterAlliance(ben.player, other);
    EXPECT_EQ(lastNotice(anna), Notify_RejectInvite);
}

// Consent is needed from both sides. Each half is first tried alone and refused, then the very
// request that failed for ben succeeds once anna has invited him.
TEST_F(Membership, NobodyEntersWithoutBeingAsked)
{
    EXPECT_EQ(about(ben, CTS_ALLIANCE_AGREE_INVITATION, aid).result(), Err_Alliance_Not_Pending);
    EXPECT_EQ(against(anna, CTS_ALLIANCE_AGREE_APPLICATION, ben), Err_Alliance_Not_Pending);
    EXPECT_EQ(against(anna, CTS_ALLIANCE_INVITE_PLAYER, ben), Err_None);
    EXPECT_EQ(about(ben, CTS_ALLIANCE_AGREE_INVITATION, aid).result(), Err_None);
    EXPECT_TRUE(areAllies(anna.player, ben.player));
}

TEST_F(Membership, AForgedOrderOfALowerPostChangesNothing)
{
    // One message fills in the fields for all the actions below and names anna both as sender and
    // as target. The server has to judge by whose phone it came from, not by the cid inside.
    Message forged;
    forged.set_cid(anna.player.id);
    forged.set_pid(anna.player.id);
    forged.set_name("Thorns");
    forged.set_sign("THO");
    forged.set_isautojoin(1);
    // He holds a high post in the same alliance, so the refusals come from his rank and not from
    // his being a stranger.
    enterAlliance(ben.player, aid, AORG_APOS_VICEPRESIDENT);
    // Comparing the serialized record notices a change in any field, including those that no
    // single check here names.
    const std::string before = findAlliance(world, aid)->SerializeAsString();
    for (const int action :
         {CTS_ALLIANCE_DISMISS, CTS_ALLIANCE_DEMISE, CTS_ALLIANCE_REMOVE_MEMBER, CTS_ALLIANCE_APPOINT_MEMBER,
          CTS_ALLIANCE_APPOINT_ELITE, CTS_ALLIANCE_ADD_TO_BLACKLIST, CTS_ALLIANCE_APPOINT_VICEPRESIDENT,
          CTS_ALLIANCE_EDIT_NAME_AND_SIGN, CTS_ALLIANCE_EDIT_INTRODUCTION, CTS_ALLIANCE_SET_AUTO_JOIN,
          CTS_SET_ALLIANCE_LANGUAGE})
        EXPECT_EQ(ask(ben, action, forged).result(), Err_Alliance_No_Right) << action;
    // The badge is ordered through the other module, so it can't be part of the loop.
    EXPECT_EQ(ben.ask(CMD_ALLIANCE_MODULE, CTS_SET_ALLIANCE_BADGE, forged).result(), Err_Alliance_No_Right);
    EXPECT_EQ(findAlliance(world, aid)->SerializeAsString(), before);
    EXPECT_EQ(postOf(anna.player), AORG_APOS_PRESIDENT);
}

// Her rank would allow these orders, so the code must say that the target isn't a member, not that
// she lacks the right.
TEST_F(Membership, ALeaderHasNoSayInAnotherAlliance)
{
    enterAlliance(ben.player, settleResidents(world));
    for (const int action : {CTS_ALLIANCE_REMOVE_MEMBER, CTS_ALLIANCE_DEMISE, CTS_ALLIANCE_APPOINT_ELITE})
        EXPECT_EQ(against(anna, action, ben), Err_Alliance_Not_Member);
}

TEST_F(Membership, NamesAndTagsAreCheckedAgain)
{
    // Each row breaks one rule and is otherwise acceptable, so the code shows which check
    // answered. "Thirteenbytes" has 13 letters, and "System" is refused although its letters are
    // ordinary. Only the first row spells out std::tuple, from which the compiler takes the type
    // of the others.
    for (const auto &[name, sign, code] : {std::tuple{"Roses", "NEW", Err_Alliance_Name_Repeat},
                                           {"Tulips", "ROS", Err_Alliance_Sign_Repeat},
                                           {"Thirteenbytes", "NEW", Err_Alliance_Text_Too_Long},
                                           {"Two words", "NEW", Err_Alliance_Text_Illegal},
                                           {"System", "NEW", Err_Alliance_Text_Illegal},
                                           {"Tulips", "N_W", Err_Alliance_Text_Illegal}})
        EXPECT_EQ(label(ben, CTS_ALLIANCE_CREATE, name, sign).result(), code) << name;

    // One card pays for one new name. The same order is sent twice, as a phone does that never got
    // the first answer, and the repetition must succeed without a second card. A really different
    // name then fails for want of one. Keeping "ROS" shows that her own sign doesn't count as
    // taken.
    anna.player.goods()[AllianceNameCard] = 1;
    for (const char *answer : {"lost", "heard"})
        EXPECT_EQ(label(anna, CTS_ALLIANCE_EDIT_NAME_AND_SIGN, "Thorns", "ROS").result(), Err_None) << answer;
    EXPECT_EQ(label(anna, CTS_ALLIANCE_EDIT_NAME_AND_SIGN, "Lilies", "ROS").result(), Err_ChangeName_Item);
}

TEST_F(Membership, WhoQuitsWaitsBeforeHeEntersAgain)
{
    enterAlliance(ben.player, aid);
    // A president can't quit, so she hands her post to ben first and leaves as an ordinary member.
    EXPECT_EQ(ask(anna, CTS_ALLIANCE_QUIT).result(), Err_Alliance_No_Right);
    EXPECT_EQ(against(anna, CTS_ALLIANCE_DEMISE, ben), Err_None);
    EXPECT_EQ(ask(anna, CTS_ALLIANCE_QUIT).result(), Err_None);
    EXPECT_EQ(lastNotice(ben), Notify_PlayerQuit);

    pass(100);
    // The refusal carries the remaining seconds in the first memberlist entry. With 100 seconds
    // gone, about 500 of 600 are left, and the tolerance of 1 allows for rounding or a clock tick.
    // The ASSERT guards the access to that entry.
    const Message barred = about(anna, CTS_ALLIANCE_APPLY, settleResidents(world));
    ASSERT_EQ(barred.result(), Err_Alliance_Player_Quit_Alliance_Limit_The_Period);
    EXPECT_NEAR(double(barred.memberlist(0).result()), 500, 1);
    // 100 + 501 = 601 seconds, just past the end of the wait.
    pass(501);
    EXPECT_EQ(about(anna, CTS_ALLIANCE_APPLY, settleResidents(world)).allianceinfo().headcount(), 12);
    EXPECT_EQ(allianceOf(anna.player), settleResidents(world));
}

// Members must lose their post along with the alliance, or they would belong to something that
// can't be found any more.
TEST_F(Membership, DissolvingFreesAllMembers)
{
    enterAlliance(ben.player, aid);
    EXPECT_EQ(ask(anna, CTS_ALLIANCE_DISMISS).result(), Err_None);
    EXPECT_EQ(lastNotice(ben), Notify_Dismiss);
    EXPECT_EQ(postOf(ben.player), AORG_APOS_NONE);
    EXPECT_FALSE(findAlliance(world, aid));
    pass(60); // residents were on their way to it
}

TEST_F(Membership, ResidentsApplyInviteAndAccept)
{
    // Two invitations reach ben without any step of his.
    EXPECT_EQ(ask(ben, CTS_ALLIANCE_GET_PLAYER_INVITELIST).playerinvitelist_size(), 2);
    // The search returns the id in aid() itself, whereas founding returns it in allianceinfo().
    const Message closed = label(ben, CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ANAME, "北境之狼", "");
    about(ben, CTS_ALLIANCE_APPLY, closed.aid());
    EXPECT_EQ(allianceOf(ben.player), 0);
    // Here the leader is a resident, who accepts by himself in this time. The same wait also
    // brings two applicants to anna.
    pass(30);
    EXPECT_EQ(allianceOf(ben.player), closed.aid());
    EXPECT_EQ(ask(anna, CTS_ALLIANCE_GET_APPLYLIST).applylist_size(), 2);
}

TEST_F(Membership, AFullAllianceInvitesNobodyAndNoResidentsMoveIn)
{
    const std::int64_t largest = settleResidents(world);
    // Fills both alliances to the limit. The size is read anew in each round, and number only
    // makes names unique, together with the alliance's id in front.
    for (const std::int64_t full : {aid, largest})
        for (int number = 0; findAlliance(world, full)->members_size() < AllianceRights::HeadCount; ++number)
            enterAlliance(
                world.addPlayer(std::to_string(full) + "-" + std::to_string(number), Start::Settled), full);
    EXPECT_EQ(against(anna, CTS_ALLIANCE_INVITE_PLAYER, ben), Err_Alliance_Full);
    // Two hours in which residents would otherwise move in, so the unchanged count means that they
    // respect the limit.
    pass(2 * 3600);
    EXPECT_EQ(findAlliance(world, largest)->members_size(), AllianceRights::HeadCount);
    const Message inviting = ask(ben, CTS_ALLIANCE_GET_PLAYER_INVITELIST);
    EXPECT_EQ(inviting.playerinvitelist_size(), 2) << "the smaller ones";
    EXPECT_EQ(std::ranges::count(inviting.playerinvitelist(), largest, &tutorial::AllianceInfoPB::aid), 0);
}

TEST_F(Membership, SomeResidentsComeToEachAllianceOfAPlayer)
{
    // Four rounds of six hours make one day, with all applicants accepted after each. The alliance
    // is looked up at the end because anna leads a different one the second time.
    const auto members = [&](Phone &leader) {
        for (int round = 0; round < 4; ++round) {
            pass(6 * 3600);
            answerAll(leader, CTS_ALLIANCE_AGREE_APPLICATION);
        }
        return membersOf(world, allianceOf(leader.player)).size();
    };
    beginDay(2);
    EXPECT_GT(members(anna), 6u);
    label(ben, CTS_ALLIANCE_CREATE, "Lilies", "LIL");
    EXPECT_GT(members(ben), 6u) << "those of the first days are with Anna";
    ask(anna, CTS_ALLIANCE_DISMISS);
    label(anna, CTS_ALLIANCE_CREATE, "Tulips", "TUL");
    EXPECT_GT(members(anna), 6u) << "they know her already";
}

// Her rival lets in whoever comes, and calls away who waits at her door.
TEST_F(Membership, SeekersAlsoComeToWhoAnswersLaterThanAnotherLeader)
{
    label(ben, CTS_ALLIANCE_CREATE, "Lilies", "LIL");
    std::set<std::int64_t> came;
    for (int round = 0; round < 8; ++round) {
        pass(4 * 3600);
        // A copy, taken before ben answers his own applicants, so it still shows who stood at
        // anna's door at that moment.
        const auto waiting = findAlliance(world, aid)->applicants();
        for (const std::int64_t id : answerAll(ben, CTS_ALLIANCE_AGREE_APPLICATION))
            EXPECT_EQ(std::ranges::count(waiting, id), 0) << "nobody waits at two doors";
        // Ben invites everybody who waits for anna, and she never answers. The set counts each
        // person once, however often he comes.
        for (const std::int64_t id : waiting) {
            Message invitation;
            invitation.set_pid(id);
            EXPECT_EQ(ask(ben, CTS_ALLIANCE_INVITE_PLAYER, invitation).result(), Err_None);
            came.insert(id);
        }
        // Gives the invited time to accept before the next round.
        pass(60);
    }
    EXPECT_GT(came.size(), 7u) << "others follow those whom she has lost";
}

// Her rival takes in whom she refuses.
TEST_F(Membership, WhomTheAllianceRefusedDoesNotComeAgainAndNoMoreThanTwoADayDo)
{
    constexpr std::size_t Days = 5;
    label(ben, CTS_ALLIANCE_CREATE, "Lilies", "LIL");
    beginDay(0);
    std::set<std::int64_t> refused;
    // Twenty quarters of six hours are five days. insert() reports false for an id that is already
    // there, so a second application by the same person fails the test.
    for (std::size_t quarter = 0; quarter < 4 * Days; ++quarter) {
        pass(6 * 3600);
        for (const std::int64_t id : answerAll(anna, CTS_ALLIANCE_REJECT_APPLICATION))
            EXPECT_TRUE(refused.insert(id).second);
        answerAll(ben, CTS_ALLIANCE_AGREE_APPLICATION);
    }
    // 2 * 5 + 1 = 11, give or take one, so 10 to 12 people may have come.
    EXPECT_NEAR(double(refused.size()), 2 * Days + 1, 1);
}

TEST_F(Membership, ThePortraitsOfResidentsTakeTurns)
{
    // Counts how many members wear each portrait; a new key starts at 0.
    std::map<std::int64_t, int> worn;
    for (const Player *member : membersOf(world, settleResidents(world)))
        ++worn[member->count(ICON)];
    EXPECT_EQ(worn.size(), 9u) << "three of women and six of men, as many as these are";
    for (const auto &[portrait, count] : worn)
        EXPECT_LE(count, 2);
}

// As players do: a castle of level 14 after a month, the slowest 11 and the quickest 17.
TEST_F(Membership, ResidentsGrowWithTheKingdomsDays)
{
    const std::int64_t largest = settleResidents(world);
    const std::int64_t before = allianceRecord(world, largest).power();
    // Looks the record up at each call, so it returns the present count and not that of the start.
    const auto kills = [&] { return allianceRecord(world, largest).kills(); };
    pass(15 * 86'400);
    // Splitting the month shows that kills still grow in its second half, not just at the
    // beginning.
    const std::int64_t killsBefore = kills();
    pass(15 * 86'400);
    EXPECT_GT(kills(), killsBefore);
    std::set<std::int64_t> powers;
    for (const Player *member : membersOf(world, largest)) {
        EXPECT_GE(member->level(Build_Cate::Build_Castle), 11);
        EXPECT_LE(member->level(Build_Cate::Build_Castle), 17);
        powers.insert(member->count(POWER));
    }
    EXPECT_GT(powers.size(), 8u) << "each at his own pace";
    EXPECT_GT(allianceRecord(world, largest).power(), 3 * before);
}

TEST_F(Membership, AResidentGainsNoPowerWhenHisHeroesLearn)
{
    // The list of members is temporary, but it holds pointers to players of the world, so the
    // reference outlives it.
    const Player &resident = *membersOf(world, settleResidents(world))[0];
    const double before = double(resident.count(POWER));
    pass(60);      // another hero stands on his walls
    pass(45 * 60); // and learns from a finished building
    EXPECT_NEAR(double(resident.count(POWER)), before, 1000);
}

TEST_F(Membership, WhatOneWritesOrDoesWithoutEndWipesNobodyElsesWords)
{
    constexpr int Kept = 500;
    enterAlliance(ben.player, aid);
    // Ben's message and his battle report come first, so they are the oldest and would go first if
    // the server simply dropped from the front.
    EXPECT_EQ(write(ben, aid, "We meet at eight"), Err_None);
    world.transaction([&] { sendMail(ben.player, newMail(MAIL_BATTLE_RESULT)); });
    for (int time = 0; time < Kept; ++time) {
        write(anna, aid, "ha");
        // Even rounds make him elite, odd ones a member again, so each order really changes his
        // post.
        against(anna, time % 2 ? CTS_ALLIANCE_APPOINT_MEMBER : CTS_ALLIANCE_APPOINT_ELITE, ben);
        world.transaction([&] { sendScoutReport(anna.player, {.owner = ben.player.id}); });
    }
    Board request;
    request.set_allianceid(aid);
    const Board loaded = board(ben, CTS_LOAD_ALLIANCE_MESSAGE_BOARD, request);
    // With ben's, at least 501 messages were written and 500 are kept. His is still the first, so
    // what was dropped came from anna's flood.
    EXPECT_EQ(loaded.messagelist_size(), Kept);
    EXPECT_EQ(loaded.messagelist(0).playerid(), ben.player.id);
    EXPECT_EQ(std::ranges::count(std::as_const(ben.player).state<saved::MailBox>().mails(),
                                 int(MAIL_BATTLE_RESULT), &tutorial::Mail::messagetype),
              1);
}

TEST_F(Membership, TheBoardIsOpenToAllButTheBlocked)
{
    // Ben is no member here, and still may write until he is blocked.
    EXPECT_EQ(write(ben, aid, "Hello"), Err_None);
    EXPECT_EQ(write(ben, aid, std::string(101, 'x')), Err_Alliance_Text_Too_Long);
    against(anna, CTS_ALLIANCE_ADD_TO_BLACKLIST, ben);
    EXPECT_EQ(write(ben, aid, "Hello again"), Err_Alliance_Blocked);

    Board request;
    request.set_allianceid(aid);
    const Board loaded = board(ben, CTS_LOAD_ALLIANCE_MESSAGE_BOARD, request);
    // Just one message: neither the one of 101 characters nor the one after the blocking was
    // stored. The block doesn't keep him from reading.
    ASSERT_EQ(loaded.messagelist_size(), 1);
    // The loaded board itself serves as the order to delete. Ben is refused although the message
    // is his own, and the leader may remove it.
    EXPECT_EQ(board(ben, CTS_DEL_ALLIANCE_MESSAGE, loaded).err(), Err_Alliance_No_Right);
    EXPECT_EQ(board(anna, CTS_DEL_ALLIANCE_MESSAGE, loaded).err(), Err_None);
    EXPECT_EQ(board(ben, CTS_LOAD_ALLIANCE_MESSAGE_BOARD, request).messagelist_size(), 0);
}
