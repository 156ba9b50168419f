/*
 * Plays one story on two phones at once, each running its own half of the same test. Anna's half
 * has the server: it founds the Roses, starts Ben's phone and may look into server.world. Ben's
 * half sees the game alone and gets the alliance's id through the environment. The halves keep
 * step by waiting for what the other has caused, such as a head count, a promotion or a letter, so
 * a wait removed on one side can break the other.
 */
#include "support/TwoPhonesWalk.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/mail/MailItem.h"
#include "game/model/mail/MailLogic.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/ui/pages.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include <algorithm>
#include <cstdlib>
#include <string>

namespace
{
struct TwoAlliesWalk : TwoPhonesWalk {
    // Static, so that the lambdas without captures can call it while they wait.
    static int headCount()
    {
        const AllianceInfo *own =
            allianceBaseMgr().GetAllianceInfoByAIDNoSend(allianceBaseMgr().GetAllianceID());
        return own ? own->headCount : 0;
    }

    // Has to run before Ben's phone starts, as that phone reads the id from its environment.
    // Automatic joining is off, so an application waits until Anna decides on it.
    void foundRoses()
    {
        tutorial::AllianceInfoPB roses;
        roses.set_name("Roses");
        roses.set_sign("ROS");
        roses.set_isautojoin(0);
        const std::int64_t aid = foundAlliance(*server.world.rolesOf("anna")[0], roses);
        setenv(RosesID, std::to_string(aid).c_str(), 1); // for Ben's phone
        // Nobody else invites him.
        server.world.rolesOf("ben")[0]->state<saved::Membership>().set_courted(true);
    }
    void lookForAnAllianceAsBen();

    void asAnna();
    void asBen();
    void asAnnaWhoDecides();
    void asBenWhoApplies();

    static constexpr const char *RosesID = "ROSES_ID";
};

// Leaves Ben at the list of invitations, with the banner closed. What follows there is up to the
// caller.
void TwoAlliesWalk::lookForAnAllianceAsBen()
{
    startAs("ben");
    ASSERT_TRUE(inTime([&] { return shows("btn_enter_game"); }));
    advance(1.5);
    tap("btn_enter_game");
    ASSERT_TRUE(inTime([&] { return sceneName() == "MainScene" && shows("btn_alliance"); }));
    advance(2);
    tap("btn_alliance");
    ASSERT_TRUE(sees("benefits"));
    back();
    choose(i18n("alliance_invite"));
}

void TwoAlliesWalk::asAnna()
{
    Player &anna = *server.world.rolesOf("anna")[0], &stranger = *server.world.rolesOf("ben")[0];
    foundRoses();
    // The chore and the call for help exist before Anna logs in. Its 9000 seconds give Ben
    // something to shorten, and the timer is measured against them later.
    const std::int64_t work =
        anna.start({.kind = "resident's chore", .queue = BuildingProQue, .seconds = 9000});
    askForHelp(anna, work);
    startAs("anna");
    enterGame();
    pushPage(AllianceApplicationPage);
    type("edit_search", std::to_string(stranger.id));
    tap("btn_search");
    ASSERT_TRUE(sees("btn_cancel"));
    choose(i18n("btn_title_invite"));
    ASSERT_TRUE(reads(i18n("tip_invitation_success")));
    back();
    openPage(AllianceMemberPage);
    // Ben starts only now, when the invitation is out and Anna has the member page open, where she
    // will see him arrive.
    startBensPhone();

    ASSERT_TRUE(comes("ben"));
    ASSERT_TRUE(comes(i18n("alliance_alliance_help_back", {{"name", "ben"}})));
    EXPECT_LT(anna.timer(work)->end() - anna.timer(work)->begin(), 9000);

    // Ben's half is waiting for this promotion; without it he would neither write nor leave, and
    // the wait for a head count of 1 would run out.
    choose(i18n("btn_title_manage"));
    choose(i18n("btn_title_rank"));
    choose(i18n("btn_title_rankup"));
    ASSERT_TRUE(inTime([] { return headCount() == 1; })); // he leaves once he has thanked her
    openPage(AllianceReviewPage);
    EXPECT_TRUE(comes("Thank you, and farewell"));
    EXPECT_TRUE(benHasPassed());
}

void TwoAlliesWalk::asBen()
{
    lookForAnAllianceAsBen();
    ASSERT_TRUE(comes("(ROS)Roses"));
    advance(1);
    tapAt(node("list").find("btn_agree")->worldBox().center());

    // Both conditions are needed: the head count tells that the record is there, the second that
    // Anna's call for help has come too.
    ASSERT_TRUE(inTime([] { return headCount() == 2 && allianceExtMgr().getAllianceHelpNum() == 1; }));
    pushPage(AllianceHelpPage);
    choose(i18n("alliance_help_all"));
    // Set by Anna's half, after she has read that Ben helped her.
    ASSERT_TRUE(inTime([] { return allianceBaseMgr().GetPost() == AORG_APOS_ELITE; }));
    EXPECT_GT(AllianceExtLogic::GetAllianceLoyalty(), 0);

    pushPage(AllianceReviewPage);
    choose(i18n("alliance_review"));
    ASSERT_TRUE(inTime([&] { return shows("edit_comment"); }));
    type("edit_comment", "Thank you, and farewell");
    choose(i18n("alliance_discuss_review"));
    ASSERT_TRUE(inTime([&] { return !shows("edit_comment"); }));

    pushPage(AllianceExitPage);
    tap("btn_end");
    choose(i18n("btn_title_sure"));
    ASSERT_TRUE(inTime([] { return !allianceBaseMgr().GetAllianceID(); }));
    advance(1);
    // Leaving by oneself and being removed both end the membership, but the notice belongs to the
    // second alone.
    EXPECT_FALSE(labelWith(i18n("alliance_beremove_notify"))); // he went of his own accord
    EXPECT_EQ(text(*node("Panel_task").find("lab_count")), std::to_string(taskMgr().unFinishNum(DAILY_TASK)))
        << "the alliance's quests count no more";
}

void TwoAlliesWalk::asAnnaWhoDecides()
{
    foundRoses();
    startAs("anna");
    enterGame();
    startBensPhone();
    tap("btn_mail");
    choose(i18n("text_email_system"));
    const std::int64_t ben = server.world.rolesOf("ben")[0]->id;
    // Looks the alliance up on the server at each call, so the wait sees the current list of
    // applicants.
    const auto isWaiting = [&] {
        const saved::Alliance &roses = *findAlliance(server.world, std::atoll(std::getenv(RosesID)));
        return std::ranges::count(roses.applicants(), ben) > 0;
    };
    ASSERT_TRUE(comes("ben wants to join your alliance"));
    // Rejects the first application and accepts the second through the same steps. Waiting until
    // Ben is off the list matters: otherwise the next round could take the old application for his
    // new one.
    for (const auto answer : {&AllianceBaseMgr::RejectApply, &AllianceBaseMgr::AgreeApply}) {
        ASSERT_TRUE(inTime(isWaiting));
        (allianceBaseMgr().*answer)(ben);
        ASSERT_TRUE(inTime([&] { return !isWaiting(); }));
    }
    EXPECT_TRUE(benHasPassed());
}

void TwoAlliesWalk::asBenWhoApplies()
{
    lookForAnAllianceAsBen();
    const std::int64_t roses = std::atoll(std::getenv(RosesID));
    allianceBaseMgr().ApplyAlliance(roses);
    ASSERT_TRUE(comes(i18n("applying") + "..."));
    // The label disappears when the rejection has arrived, and only then does Ben apply again.
    ASSERT_TRUE(inTime([&] { return !labelWith(i18n("applying") + "..."); }));
    allianceBaseMgr().ApplyAlliance(roses);
    ASSERT_TRUE(inTime([&] { return allianceBaseMgr().GetAllianceID() == roses; }));
    // Exactly one letter with that title: a missing one fails as well as one delivered twice.
    const auto isThere = [](const std::string &letter) {
        return std::ranges::count(MailLogic::GetMailListBySort(MailSortType::System), letter,
                                  [](const MailPtr &mail) { return mail->title; }) == 1;
    };
    EXPECT_TRUE(inTime([&] { return isThere("Welcome to Roses"); }));
    EXPECT_TRUE(isThere("Roses has declined your application"));
}
}

TEST_F(TwoAlliesWalk, BenAppliesAndBothHearWhatBecomesOfIt)
{
    // The variable is set on Ben's phone alone, so the same test name picks the right half on each
    // side.
    std::getenv(AnnasServer) ? asBenWhoApplies() : asAnnaWhoDecides();
}

TEST_F(TwoAlliesWalk, AnnaInvitesBenWhoHelpsHerIsPromotedAndLeaves)
{
    std::getenv(AnnasServer) ? asBen() : asAnna();
}
