#include "support/TwoPhonesWalk.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/ui/pages.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"

namespace
{
struct TwoAlliesWalk : TwoPhonesWalk {
    static int headCount()
    {
        const AllianceInfo *own =
            allianceBaseMgr().GetAllianceInfoByAIDNoSend(allianceBaseMgr().GetAllianceID());
        return own ? own->headCount : 0;
    }

    void asAnna();
    void asBen();
};

void TwoAlliesWalk::asAnna()
{
    Player &anna = *server.world.rolesOf("anna")[0];
    tutorial::AllianceInfoPB roses;
    roses.set_name("Roses");
    roses.set_sign("ROS");
    roses.set_isautojoin(0);
    foundAlliance(anna, roses);
    Player &stranger = *server.world.rolesOf("ben")[0];
    stranger.state<saved::Membership>().set_courted(true); // nobody else invites him
    const std::int64_t work =
        anna.start({.kind = "resident's chore", .queue = BuildingProQue, .seconds = 9000});
    askForHelp(anna, work);
    startAs("anna");
    enterGame();
    pushPage("AllianceApplicationController");
    type("edit_search", std::to_string(stranger.id));
    tap("btn_search");
    ASSERT_TRUE(sees("btn_cancel"));
    choose(i18n("btn_title_invite"));
    ASSERT_TRUE(reads(i18n("tip_invitation_success")));
    back();
    openPage("AllianceMemberController");
    startBensPhone();

    ASSERT_TRUE(comes("ben"));
    ASSERT_TRUE(comes(i18n("alliance_alliance_help_back", {{"name", "ben"}})));
    EXPECT_LT(anna.timer(work)->end() - anna.timer(work)->begin(), 9000);

    choose(i18n("btn_title_manage"));
    choose(i18n("btn_title_rank"));
    choose(i18n("btn_title_rankup"));
    ASSERT_TRUE(inTime([] { return headCount() == 1; })); // he leaves once he has thanked her
    openPage("AllianceReviewController");
    EXPECT_TRUE(comes("Thank you, and farewell"));
    EXPECT_TRUE(benHasPassed());
}

void TwoAlliesWalk::asBen()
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
    ASSERT_TRUE(comes("(ROS)Roses"));
    advance(1);
    tapAt(node("list").find("btn_agree")->worldBox().center());

    ASSERT_TRUE(inTime([] { return headCount() == 2 && allianceExtMgr().getAllianceHelpNum() == 1; }));
    pushPage("AllianceHelpController");
    choose(i18n("alliance_help_all"));
    ASSERT_TRUE(inTime([] { return allianceBaseMgr().GetPost() == AORG_APOS_ELITE; }));
    EXPECT_GT(AllianceExtLogic::GetAllianceLoyalty(), 0);

    pushPage("AllianceReviewController");
    choose(i18n("alliance_review"));
    ASSERT_TRUE(inTime([&] { return shows("edit_comment"); }));
    type("edit_comment", "Thank you, and farewell");
    choose(i18n("alliance_discuss_review"));
    ASSERT_TRUE(inTime([&] { return !shows("edit_comment"); }));

    pushPage("AllianceExitController");
    tap("btn_end");
    choose(i18n("btn_title_sure"));
    ASSERT_TRUE(inTime([] { return !allianceBaseMgr().GetAllianceID(); }));
    advance(1);
    EXPECT_FALSE(labelWith(i18n("alliance_beremove_notify"))); // he went of his own accord
}
}

TEST_F(TwoAlliesWalk, AnnaInvitesBenWhoHelpsHerIsPromotedAndLeaves)
{
    std::getenv(AnnasServer) ? asBen() : asAnna();
}
