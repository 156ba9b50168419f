/*
 * Checks how the client's alliance managers ask, what they remember and whom they tell, without
 * any page. A test calls a manager, which either refuses at once or sends a request, and then
 * plays the server with answer, refuse or notice. Afterwards it looks at the stored records, at
 * the messages shown to the player and at the number of requests sent. Replies don't name their
 * request, so they have to be given in the order in which the requests went out.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/alliance/AllianceLogic.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/AllianceNotifyPB.pb.h"
#include "support/AllianceTest.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace
{
using enum AllianceRights::Operation;
using enum AllianceResult;
using Message = tutorial::AllianceBasePB;
constexpr std::int64_t Lions = 7, ViceId = 11, EliteId = 12;

struct Alliances : GameTest {
    Alliances() { i18n.load(); }

    // A reply has the number of its request plus one, so tests name the request alone.
    void answer(int request, const Message &reply = {}) { say(CMD_GAME_ALLIANCE, request + 1, reply); }
    // The reply is taken by value, since a refusal may carry further data beside its code, such as
    // how long he must wait.
    void refuse(int request, int code, Message reply = {})
    {
        reply.set_result(code);
        answer(request, reply);
    }
    // The player goes into both ID fields, so it doesn't matter which of them a notice is read by.
    // The default of 0 names nobody.
    void notice(AllianceNotifyEnum id, std::int64_t player = 0)
    {
        tutorial::NotifyPB message;
        message.set_id(id);
        message.set_cid(player);
        message.set_pid(player);
        say(CMD_GAME_ALLIANCE, STC_ALLIANCE_NOTIFY, message);
    }
    int sent(int action) const { return asked(CMD_GAME_ALLIANCE, action); }
    // Puts the player at the head of an alliance with one member of each lower post. Tests call it
    // again to start afresh after they have lost the alliance.
    void lead()
    {
        joinAlliance(Lions, AORG_APOS_PRESIDENT,
                     {{ViceId, AORG_APOS_VICEPRESIDENT}, {EliteId, AORG_APOS_ELITE}});
    }
    void boardHolds(std::initializer_list<int> ids)
    {
        tutorial::AllianceMessageBoardPB board;
        board.set_allianceid(Lions);
        for (const int id : ids)
            board.add_messagelist()->set_messageid(id);
        say(CMD_ALLIANCE_MODULE, STC_LOAD_ALLIANCE_MESSAGE_BOARD_BACK, board);
    }
    // How often the event comes from now on.
    const int &count(const AnyViewEvent &event)
    {
        listeners.push_back(gViewEvent().on(event, [this, &event] { ++heard[&event]; }));
        return heard[&event];
    }

    AllianceBaseMgr &alliances = allianceBaseMgr();
    AllianceBoardMgr &boards = allianceBoardMgr();
    const std::int64_t me = playerMgr().GetPlayerid();
    std::map<const AnyViewEvent *, int> heard;
    // Declared after heard, so the listeners are gone before the numbers they write to.
    std::vector<Subscription> listeners;
};
}

TEST_F(Alliances, AsksForThePlayersOwnListsByHisIdAlone)
{
    alliances.Init();
    for (const int action : {CTS_ALLIANCE_GET_PLAYER_APPLYLIST, CTS_ALLIANCE_GET_PLAYER_INVITELIST}) {
        const auto sent = request<Message>(CMD_GAME_ALLIANCE, action);
        EXPECT_EQ(sent.pid(), me);
        EXPECT_FALSE(sent.has_cid());
    }
}

TEST(AllianceRightsTest, APostActsOnlyOnLowerOnes)
{
    struct Case {
        AllianceRights::Operation operation;
        int post;
        std::optional<int> target;
        bool allowed;
    };
    // A target without a post, or with an unknown one such as 9999, doesn't stand in the way; only
    // a known post that is equal or higher does. Inviting compares no posts, so 2511 may invite a
    // 2512, but the one who invites needs a valid post himself: 0 and 2513 have none. Gifts need
    // no post.
    for (const Case &c : {Case{Remove, 2511, 2511, false},
                          {Remove, 2511, 2510, true},
                          {Remove, 2512, 2511, true},
                          {Remove, 2511, {}, true},
                          {Remove, 2511, 9999, true},
                          {Remove, 2510, 2509, false},
                          {AppointPresident, 2512, 2512, false},
                          {Dismiss, 2511, {}, false},
                          {Invite, 2511, 2512, true},
                          {Invite, 0, {}, false},
                          {Invite, 2513, {}, false},
                          {GetAllianceGift, 0, {}, true}})
        EXPECT_EQ(AllianceRights::operationPositionCheck(c.operation, c.post, c.target), c.allowed)
            << int(c.operation) << " by " << c.post << " on " << c.target.value_or(0);
}

TEST_F(Alliances, RepliesAreMatchedToRequestsInTheirOrder)
{
    alliances.GetAllianceInfo(21);
    alliances.GetAllianceInfo(22);
    // Neither reply names a player, so their order alone gives alliance 5 to player 21 and none to
    // 22. An ID of 0 stands for no alliance, and this answer is remembered too: the questions
    // below send nothing.
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_PID, allianceWith(5, {}));
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_PID, allianceWith(0, {}));
    EXPECT_EQ(alliances.GetAllianceInfo(21)->aid, 5);
    EXPECT_FALSE(alliances.GetAllianceInfo(22));
    EXPECT_EQ(sent(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_PID), 2) << "nobody asks again for one who has none";
    // What was learnt about others mustn't be taken for the player's own alliance.
    EXPECT_EQ(alliances.GetAllianceID(), 0);
}

TEST_F(Alliances, AReplyToTheFormerPlayerChangesAndSaysNothing)
{
    alliances.CreateAlliance("Lions", "LIO", 2000, 1000, 0);
    svrconn().close();
    // The request belongs to the connection that was closed. Its late answer must neither give the
    // next player an alliance nor show him a message.
    alliances.Refresh();
    answer(CTS_ALLIANCE_CREATE, allianceWith(Lions, {}));
    EXPECT_EQ(alliances.GetAllianceID(), 0);
    EXPECT_TRUE(messages.empty());
}

TEST_F(Alliances, ARecordKeepsWhatANewerOneLacks)
{
    lead();
    Message reply;
    // The reply has no name in it. Had it replaced the record as a whole, Lions would be lost.
    reply.mutable_allianceinfo()->set_aid(Lions);
    reply.mutable_allianceinfo()->set_introduction("Roar");
    alliances.EditIntroduction("Roar");
    answer(CTS_ALLIANCE_EDIT_INTRODUCTION, reply);
    const AllianceInfo &record = *alliances.GetAllianceInfo();
    EXPECT_EQ(record.introduction + record.name, "RoarLions");
    alliances.UpdateLocalLoyalty(70);
    // The first member is the player himself, and the new loyalty has to show in his entry there
    // too.
    EXPECT_EQ(record.memberlist.at(0)->allianceLoyalty, 70);
}

TEST_F(Alliances, ANewMemberListForgetsWhoLeftAndKnowsWhoLeads)
{
    lead();
    EXPECT_EQ(alliances.GetSelfAlliancePersinderID(), me);
    notice(Notify_Demise);
    // The new list makes the player a plain member, raises the other and leaves the third out. All
    // that hung on the old list must follow: who leads, whose alliance is known and what the
    // player may do.
    answer(CTS_ALLIANCE_GET_MEMBERLIST, allianceWith(Lions, {{me}, {ViceId, AORG_APOS_PRESIDENT}}));
    EXPECT_EQ(alliances.GetSelfAlliancePersinderID(), ViceId);
    EXPECT_EQ(alliances.GetAllianceID(EliteId), 0);
    EXPECT_FALSE(alliances.GetPlayerInfoNoSend(EliteId));
    EXPECT_EQ(alliances.Dismiss(), PlayerOperationLimited);
}

TEST_F(Alliances, WhatThePhoneRefusesIsNotSentAndThePlayerReadsWhy)
{
    lead();
    EXPECT_EQ(alliances.Quit(), PresidentCannotQuit);
    EXPECT_EQ(alliances.ApplyAlliance(9), PlayerAlreadyInAlliance);
    EXPECT_EQ(alliances.RemoveMember(99), PlayerOperationLimited) << "no member";
    // Now he is second himself, so he may not remove an equal, while the member below him can go.
    joinAlliance(Lions, AORG_APOS_VICEPRESIDENT,
                 {{ViceId, AORG_APOS_VICEPRESIDENT}, {EliteId, AORG_APOS_ELITE}});
    EXPECT_EQ(alliances.RemoveMember(ViceId), PlayerOperationLimited);
    EXPECT_EQ(boards.SetAllianceBadge(2001, 1001), PlayerOperationLimited);
    const std::string noRight = i18n("tip_errdefine_2205");
    // The messages are finer or coarser than the results. Leaving as president and lacking the
    // right read alike, while removing a stranger has a text of its own although its result is the
    // same as for a lack of right.
    EXPECT_EQ(messages, (std::vector{noRight, i18n("tip_errdefine_2208"), i18n("tip_errdefine_2209"), noRight,
                                     noRight}));
    // Counted before the last call, because that one is allowed and does send a request.
    EXPECT_EQ(sent(CTS_ALLIANCE_QUIT) + sent(CTS_ALLIANCE_APPLY) + sent(CTS_ALLIANCE_REMOVE_MEMBER), 0);
    EXPECT_EQ(alliances.RemoveMember(EliteId), PlayerOperationNeedServerResponse);
}

TEST_F(Alliances, ARefusalChangesNothing)
{
    joinAlliance(Lions);
    alliances.Quit();
    refuse(CTS_ALLIANCE_QUIT, Err_Alliance_No_Right);
    EXPECT_EQ(alliances.GetAllianceID(), Lions);

    lead();
    // A language other than the one asked for is set first, so that a change made too early would
    // be seen: the 2 would have become a 1.
    alliances.UpdateLocalAllianceInfo([](AllianceInfo &record) { record.language = 2; });
    alliances.setAllianceLanguage(1);
    refuse(CTS_SET_ALLIANCE_LANGUAGE, Err_Alliance_No_Right);
    EXPECT_EQ(alliances.GetAllianceInfo()->language, 2);
    EXPECT_EQ(messages, std::vector(2, i18n("tip_errdefine_2205")));
}

TEST_F(Alliances, WhoMustWaitIsToldHowLong)
{
    Message barred;
    // The seconds to wait come in the result of the first member. 86400 + 3661 is a day, an hour,
    // a minute and a second, shown as 1d 01h. The second reply carries no time, and the player
    // reads the general text.
    barred.add_memberlist()->set_result(86400 + 3661);
    for (const Message &reply : {barred, Message()}) {
        alliances.ApplyAlliance(Lions);
        refuse(CTS_ALLIANCE_APPLY, Err_Alliance_Player_Quit_Alliance_Limit_The_Period, reply);
    }
    EXPECT_EQ(messages,
              (std::vector{i18n("quit_alliance_limit_time", {{"time", "1d 01h"}}), i18n("on_limit_time")}));
}

TEST_F(Alliances, AnApplicationWaitsOrLetsIn)
{
    const int &entered = count(event_enter_alliance);
    int led = 0;
    const Subscription advice = alliances.adviceFollowed.add([&](auto) { ++led; });
    Message waits;
    // A reply with an application in it means that the alliance has yet to decide. One with the
    // alliance's record, as below, means that he is in.
    waits.add_playerapplylist()->set_aid(9);
    alliances.ApplyAlliance(9);
    answer(CTS_ALLIANCE_APPLY, waits);
    EXPECT_TRUE(AllianceLogic::CheckAllianceIsInApplyList(9));
    EXPECT_EQ(messages, std::vector{i18n("tip_commit_success")});
    notice(Notify_RejectApply);
    answer(CTS_ALLIANCE_GET_PLAYER_APPLYLIST);
    EXPECT_FALSE(AllianceLogic::CheckAllianceIsInApplyList(9));

    alliances.ApplyAlliance(Lions, true);
    answer(CTS_ALLIANCE_APPLY, allianceWith(Lions, {}));
    EXPECT_EQ(alliances.GetAllianceID(), Lions);
    EXPECT_FALSE(AllianceLogic::CheckAllianceIsInApplyList(9));
    // The record alone doesn't announce the entry. That is left to the notice about the player
    // himself, and the one about another member after it doesn't count again.
    EXPECT_EQ(entered, 0);
    notice(Notify_Join, me);
    notice(Notify_Join, ViceId);
    EXPECT_EQ(entered, 1);
    EXPECT_EQ(led, 1);
}

TEST_F(Alliances, TheApplicantsAreKnownAsTheyComeAndGo)
{
    lead();
    Message applicant;
    applicant.add_applylist()->set_pid(99);
    // An applicant can disappear in two ways, by withdrawing or by being let in. After either, the
    // list is asked for again, and an empty answer has to clear it.
    for (const auto end : {Notify_CancelApply, Notify_Join}) { // another leader has let him in
        notice(Notify_BeApply, 99);
        answer(CTS_ALLIANCE_GET_APPLYLIST, applicant);
        EXPECT_EQ(AllianceLogic::GetAllianceApplyList(), std::vector<std::int64_t>{99});
        notice(end, 99);
        answer(CTS_ALLIANCE_GET_APPLYLIST);
        EXPECT_TRUE(AllianceLogic::GetAllianceApplyList().empty());
    }
}

TEST_F(Alliances, WhoHasAnsweredAnInvitationIsNoLongerExpected)
{
    lead();
    Message guest;
    guest.add_invitelist()->set_pid(99);
    alliances.InvitePlayer(99);
    answer(CTS_ALLIANCE_INVITE_PLAYER);
    answer(CTS_ALLIANCE_GET_INVITELIST, guest);
    EXPECT_EQ(AllianceLogic::GetAllianceInviteList(), std::vector<std::int64_t>{99});
    notice(Notify_RejectInvite, 99);
    answer(CTS_ALLIANCE_GET_INVITELIST);
    EXPECT_TRUE(AllianceLogic::GetAllianceInviteList().empty());
}

// An advice can end by a refusal, by a rejection or because he is in an alliance already. After
// each comes an unrelated notice, which would give an advice still remembered the chance to count
// as followed.
TEST_F(Alliances, ARefusalEndsTheAdvisersAdvice)
{
    int led = 0;
    const Subscription advice = alliances.adviceFollowed.add([&](auto) { ++led; });
    alliances.ApplyAlliance(9, true);
    refuse(CTS_ALLIANCE_APPLY, Err_Alliance_No_Right);
    notice(Notify_Invited);
    alliances.ApplyAlliance(9, true);
    notice(Notify_RejectApply);
    notice(Notify_Invited);
    joinAlliance(Lions);
    EXPECT_EQ(alliances.ApplyAlliance(9, true), PlayerAlreadyInAlliance);
    notice(Notify_Gift);
    EXPECT_EQ(led, 0);
}

TEST_F(Alliances, NoticesTellOfTheOwnRemovalAndOfTheEnd)
{
    const int &removed = count(event_beremove_alliance), &dissolved = count(event_bedismiss_alliance);
    lead();
    // The same notice goes out for any member who is removed, so only the one with the player's
    // own ID may end his membership.
    notice(Notify_PlayerBeRemoved, EliteId);
    EXPECT_EQ(removed, 0);
    notice(Notify_PlayerBeRemoved, me);
    EXPECT_EQ(removed, 1);

    lead();
    notice(Notify_Dismiss);
    EXPECT_EQ(dissolved, 1);
    EXPECT_FALSE(AllianceLogic::CheckCurrPlayerInAlliance());
    // The end takes everything along: the record, the alliance of each other member and the
    // leader. Otherwise the former members would still seem to be allies.
    EXPECT_FALSE(alliances.GetAllianceInfoByAIDNoSend(Lions));
    EXPECT_EQ(alliances.GetAllianceID(ViceId), 0);
    EXPECT_EQ(alliances.GetSelfAlliancePersinderID(), 0);
}

// The notice came while the line was down. The next login asks what became of the alliance.
TEST_F(Alliances, WhoComesBackHearsOfTheEndThatHeMissed)
{
    const int &removed = count(event_beremove_alliance), &dissolved = count(event_bedismiss_alliance);
    // Init asks about the alliance that is still remembered, so he has to be in one before it. The
    // second and third rounds need it anew, since the rounds before may have ended it.
    const auto comeBack = [&] {
        joinAlliance(Lions, AORG_APOS_MEMBER, {{ViceId, AORG_APOS_PRESIDENT}});
        alliances.Init();
    };
    comeBack();
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_AID, allianceWith(Lions, {{me}, {ViceId}}));
    EXPECT_EQ(removed + dissolved, 0);
    comeBack();
    // The alliance is there, but he is no longer among its members, so he was removed. Elsewhere a
    // refusal changes nothing; here the one below says that the alliance is gone, which counts as
    // dissolved.
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_AID, allianceWith(Lions, {{ViceId}}));
    EXPECT_EQ(removed, 1);
    comeBack();
    refuse(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_AID, Err_Alliance_Not_Found);
    EXPECT_EQ(dissolved, 1);
    EXPECT_EQ(alliances.GetAllianceID(), 0);
}

TEST_F(Alliances, WhatIsHeardTwiceIsNoNews)
{
    lead();
    // Counting starts after lead(), so the news of joining isn't part of it.
    const int &records = count(event_updateAllianceInfo_Back),
              &members = count(event_refresh_alliancemember_list);
    int changes = 0;
    const Subscription listener = alliances.addModuleEventListener([&](auto &) { ++changes; });
    // This has to match what lead() set up, post for post, or the first round would already bring
    // news.
    Message known = allianceWith(
        Lions, {{me, AORG_APOS_PRESIDENT}, {ViceId, AORG_APOS_VICEPRESIDENT}, {EliteId, AORG_APOS_ELITE}});
    const auto hearAll = [&] {
        alliances.ReqAllianceAllInfo();
        answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_PID, known);
        alliances.ReqAllianceMemberList();
        answer(CTS_ALLIANCE_GET_MEMBERLIST, known);
    };
    hearAll();
    EXPECT_EQ(records + members + changes, 0);
    known.mutable_allianceinfo()->set_power(5);
    known.mutable_memberlist(1)->set_post(AORG_APOS_ELITE);
    // Both replies carry the new power and the new post. Whichever is heard first brings the news,
    // and the other one repeats it, so each event comes once.
    hearAll();
    EXPECT_EQ(records, 1);
    EXPECT_EQ(members, 1);
    EXPECT_EQ(changes, 1);
}

TEST_F(Alliances, ABoardLosesWhatOthersDeletedAndKeepsWhatIsOlder)
{
    boardHolds({1, 2, 3, 4, 6});
    boardHolds({5, 3});
    // The new list reaches from 5 down to 3 and is complete for that stretch. The 4 is missing in
    // it and the 6 is newer than its newest, so both were deleted. The 2 and the 1 are older than
    // its end and stay.
    EXPECT_EQ(boards.AllianceMessageList(Lions), (std::vector<std::int64_t>{5, 3, 2, 1}));
    // An empty list has no oldest message to keep others behind, so it means that the whole board
    // is empty.
    boardHolds({});
    EXPECT_TRUE(boards.AllianceMessageList(Lions).empty());
}
