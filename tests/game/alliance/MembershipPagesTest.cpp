/*
 * Opens one alliance page at a time against a scripted server and checks what it shows and what it
 * sends. A test goes to a named page, sets the player's membership with helpers such as
 * joinAlliance, and acts through taps and typing. It then plays the server's reply itself and
 * looks at the widgets again, so the state between request and reply can be checked as well.
 * MembershipPages holds the shared steps for typing, replying and counting requests.
 */
#include "engine/widget/TextField.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/screens/alliance/RankAllianceWindow.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/board/ReviewInfoWindow.h"
#include "game/screens/alliance/members/memberWindows.h"
#include "game/screens/alliance/pickers.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/player/PlayerInfoWindow.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/MenuCell.h"
#include "game/ui/widgets/TableViewController.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/AllianceNotifyPB.pb.h"
#include "proto/BuildPB.pb.h"
#include "support/AllianceTest.h"
#include "support/PageTest.h"
#include "support/fields.h"
#include <string>
#include <tuple>

namespace
{
using Message = tutorial::AllianceBasePB;
// Plain ints, so that posts fit the tables and failure messages below. EachPostHasItsMenu compares
// them with >=, which needs Vice and Leader to be numbered above the other two.
constexpr int Member = AORG_APOS_MEMBER, Elite = AORG_APOS_ELITE, Vice = AORG_APOS_VICEPRESIDENT,
              Leader = AORG_APOS_PRESIDENT;

struct MembershipPages : PageTest {
    // Clears the field first, so the words replace the old text instead of joining it. With finish
    // the entry is ended by enter; without it the field stays open, for tests about text that is
    // still being edited.
    void type(const char *box, const std::string &words, bool finish = true)
    {
        TextField &field = node<TextField>(box);
        field.setText("");
        field.open();
        field.type(words);
        if (finish)
            field.enter();
    }
    // A reply bears the number of its request plus one, so callers name the request they are
    // answering. The base is copied before the result goes in, which leaves the caller's message
    // untouched; with no base the reply carries the result alone.
    void answer(int request, int code, const Message &base = {})
    {
        Message reply = base;
        reply.set_result(code);
        serverSays(CMD_GAME_ALLIANCE, request + 1, reply);
    }
    // Whatever part of it is scrolled out of sight.
    void press(const char *button)
    {
        // Every list under the controller jumps to its end, not just the one with the button, so
        // this suits buttons at the foot of a page.
        gNavigationController()->forEach([](Node &part) {
            if (auto *list = dynamic_cast<ListView *>(&part))
                list->jumpToBottom();
        });
        tap(button);
    }
    Button &bottomButton() { return node<CommonBottomLayer>("bottom").button(1); }
    // A count rather than a yes or no, so a test can tell one request from two.
    int asked(int action) { return Overheard::asked(CMD_GAME_ALLIANCE, action); }
};
}

TEST_F(MembershipPages, TheSearchWaitsUntilTheBannerIsClosed)
{
    open("alliance_banner");
    EXPECT_FALSE(enabled("edit_search"));
    tap("benefits");
    EXPECT_TRUE(shows("benefits"));
    // A bare point of the screen rather than a named button: the banner has to go wherever the tap
    // lands beside it.
    tapAt({320, 30});
    EXPECT_FALSE(shows("benefits"));
    EXPECT_TRUE(enabled("edit_search"));

    type("edit_search", "Skywatch");
    tap("btn_search");
    // Alliance 8 is the one the sample player has already applied to; its card in the last test
    // reads already_apply for the same reason. Finding it therefore must not offer joining again,
    // and cancelling the search brings back both the button and an empty box.
    Message found = allianceWith(8, {});
    found.mutable_allianceinfo()->set_isautojoin(0);
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ANAME, Err_None, found);
    EXPECT_FALSE(enabled("btn_join")) << "the player has applied there";
    tap("btn_cancel");
    EXPECT_TRUE(enabled("btn_join"));
    EXPECT_EQ(node<TextField>("edit_search").text(), "");
}

TEST_F(MembershipPages, TheAdviserLeadsANewMemberIntoHisAlliance)
{
    open("alliance_list");
    allianceBaseMgr().ApplyAlliance(9, true);
    // The notice names the player himself as the one who joined, so the page has to change for him
    // even though the alliance's record has not arrived.
    tutorial::NotifyPB joined; // an alliance that nothing is known of yet
    joined.set_id(Notify_Join);
    joined.set_cid(playerMgr().GetPlayerid());
    serverSays(CMD_GAME_ALLIANCE, STC_ALLIANCE_NOTIFY, joined);
    advance(1);
    EXPECT_TRUE(isOpen("AllianceViewController"));
    EXPECT_FALSE(isOpen("AllianceCreateController"));
}

TEST_F(MembershipPages, WhoIsAcceptedWhileHeWritesFindsTheAllianceAfterwards)
{
    open("alliance_list");
    // The letter lies on top of the alliance list when the acceptance comes. It must stay open,
    // and only popping it may reveal that the list beneath has given way to the alliance's own
    // page.
    pushPage(MailSendPage, PlayerNo(9));
    advance(1);
    joinAlliance(9);
    gViewEvent().dispatch(event_enter_alliance);
    advance(1);
    EXPECT_TRUE(shows("edit_text"));
    gNavigationController()->popViewController();
    advance(1);
    EXPECT_TRUE(isOpen("AllianceViewController"));
}

TEST_F(MembershipPages, TheFormChecksBothTextsAndAgainAtTheTap)
{
    open("alliance_create");
    // Each entry breaks a rule the phone can judge alone: a blank in the name, a shielded word, an
    // underscore in the tag. The fault appears in the hint of that box, and the sum below shows
    // that the server was asked about none of them.
    for (const auto &[box, hint, words, fault] :
         {std::tuple{"edit_name", "lab_name_hint", "a b", i18n("tip_error_alliance_name")},
          {"edit_name", "lab_name_hint", "asshole", i18n("reenter_because_of_shielded")},
          {"edit_sign", "lab_sign_hint", "a_b", i18n("tip_error_alliance_sign_len", {{"num", 3}})}}) {
        type(box, words);
        EXPECT_EQ(text(hint), fault);
    }
    EXPECT_EQ(asked(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ANAME) + asked(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ASIGN),
              0);

    // Here the reply means the opposite of a search: finding an alliance makes the tag taken,
    // while Err_Alliance_Not_Found is the answer that lets it pass.
    Message taken;
    taken.set_aid(9);
    type("edit_sign", "SKY");
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ASIGN, Err_None, taken);
    EXPECT_EQ(text("lab_sign_hint"), i18n("alliance_tag_repeat"));
    type("edit_sign", "A1b");
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ASIGN, Err_Alliance_Not_Found);
    // Five characters of three UTF-8 bytes each count as 15 against a limit of 12. The server
    // calls the name free, yet the button has to stay off because of the length.
    type("edit_name", "北境之狼群");
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ANAME, Err_Alliance_Not_Found);
    EXPECT_EQ(text("lab_name_count"), "15/12");
    EXPECT_FALSE(enabled("btn_create"));
    // The percent sign is replaced by a star in the box itself, and the changed name is accepted.
    type("edit_name", "Ab%c");
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ANAME, Err_Alliance_Not_Found);
    EXPECT_EQ(node<TextField>("edit_name").text(), "Ab*c");
    ASSERT_TRUE(enabled("btn_create"));
    EXPECT_FALSE(shows("lab_tip")) << "the search on the other tab keeps quiet";

    // setText changes the box without the enter that ends a typed entry, so the button is still on
    // from the last good name. The tap has to check the text once more, and no create request may
    // leave.
    node<TextField>("edit_name").setText("a b");
    press("btn_create");
    EXPECT_EQ(asked(CTS_ALLIANCE_CREATE), 0);
    type("edit_name", "Abc");
    answer(CTS_ALLIANCE_GET_ALLIANCEINFO_BY_ANAME, Err_Alliance_Not_Found);
    press("btn_create");
    ASSERT_EQ(asked(CTS_ALLIANCE_CREATE), 1);
    const auto &badge = node<BadgePicker>("badge_picker");
    // Compares the request field by field as it is written: 4 is the name, 5 the tag accepted
    // earlier, 6 and 7 the picker's current badge and flag. A value under a wrong number, or an
    // additional field, fails here.
    EXPECT_EQ(written(last(CMD_GAME_ALLIANCE, CTS_ALLIANCE_CREATE).ReadBinary()),
              "1: 9999, 4: \"Abc\", 5: \"A1b\", 6: " + std::to_string(badge.getCurBadgeID()) +
                  ", 7: " + std::to_string(badge.getCurFlagID()) + ", 8: 0");
}

TEST_F(MembershipPages, EachPostHasItsMenu)
{
    // Members and elites share the short menu of three rows; a vice president gets five and the
    // leader eight. The button for applications follows the same border, on from Vice upwards.
    for (const auto &[post, rows] : {std::pair{Member, 3u}, {Elite, 3u}, {Vice, 5u}, {Leader, 8u}}) {
        open("alliance_home");
        joinAlliance(SampleAlliance, post);
        EXPECT_EQ(enabled("btn_apply"), post >= Vice);
        pushPage(AllianceManagePage);
        EXPECT_EQ(node<MenuScrollView>("menu").items().size(), rows);
    }
}

TEST_F(MembershipPages, AMemberMovesOnePostAtATime)
{
    struct Case {
        int own, his;
        const char *button;
        int order; // 0: the button is off
    };
    // An order names the post to be reached, not the direction, so raising a member and lowering a
    // vice president both send CTS_ALLIANCE_APPOINT_ELITE. A button is off where the step would
    // leave the ranks below the player's own, as when a vice president raises an elite, or where
    // there is no lower post.
    for (const Case &c : {Case{Leader, Member, "btn_rankup", CTS_ALLIANCE_APPOINT_ELITE},
                          {Leader, Member, "btn_rankdown", 0},
                          {Leader, Elite, "btn_rankup", CTS_ALLIANCE_APPOINT_VICEPRESIDENT},
                          {Leader, Vice, "btn_rankup", 0},
                          {Leader, Vice, "btn_rankdown", CTS_ALLIANCE_APPOINT_ELITE},
                          {Vice, Elite, "btn_rankup", 0},
                          {Vice, Elite, "btn_rankdown", CTS_ALLIANCE_APPOINT_MEMBER}}) {
        SCOPED_TRACE(testing::Message() << c.own << " on " << c.his << ": " << c.button);
        open("alliance_members");
        joinAlliance(SampleAlliance, c.own, {{FirstSampleAlly, c.his}});
        make<AllianceMemChangeRankPop>("Layla", *allianceBaseMgr().GetPlayerInfo(FirstSampleAlly))->open();
        advance(1);
        // Forgets what went out while the page and the window opened, so that the tap alone is
        // judged.
        sent.clear();
        EXPECT_EQ(enabled(c.button), c.order != 0);
        tap(c.button);
        EXPECT_EQ(asked(c.order), c.order != 0);
    }
}

TEST_F(MembershipPages, NoWindowOfItsPagesOutlivesTheAlliance)
{
    open("alliance_home");
    // The window is about a member of the alliance that is lost in the next step. It has to close
    // together with the page below it, leaving just the notice, and after that nothing.
    make<AllianceManagePopWin>("Layla", *allianceBaseMgr().GetPlayerInfo(FirstSampleAlly))->open();
    advance(1);
    gViewEvent().dispatch(event_beremove_alliance);
    advance(1);
    EXPECT_EQ(text("lab_tip"), i18n("alliance_beremove_notify"));
    tap("btn_left");
    EXPECT_EQ(pages(), 0);
    EXPECT_EQ(foremostWindow(), nullptr);
}

TEST_F(MembershipPages, WhatThePhoneRefusesDoesNotLockTheScreen)
{
    open("alliance_neighbors");
    joinAlliance(SampleAlliance, Member);
    // A plain member may not invite, so the phone refuses without sending anything. If that tap
    // left the screen waiting for a reply, none would come, and the tap as vice president further
    // down would never send its one request.
    tap("btn_single");
    EXPECT_EQ(asked(CTS_ALLIANCE_INVITE_PLAYER), 0);
    advance(0.5);
    tap("btn_left"); // in the window that says why
    advance(1);
    joinAlliance(SampleAlliance, Vice);
    tap("btn_single");
    EXPECT_EQ(asked(CTS_ALLIANCE_INVITE_PLAYER), 1);
}

TEST_F(MembershipPages, TheSettingsWaitForTheRecordAndFollowARefusal)
{
    open("alliance_manage");
    // Leaves the page without the alliance's record when it opens. Saving must be impossible until
    // the record is there, since the boxes have nothing of the alliance to show before.
    allianceBaseMgr().Refresh();
    pushPage(AllianceSettingsPage);
    EXPECT_FALSE(bottomButton().isEnabled());
    giveSampleAlliance();
    EXPECT_TRUE(bottomButton().isEnabled());
    EXPECT_TRUE(node<TextField>("edit_introduction").text().starts_with("We help"));

    // The switch is told by its picture. It turns at the tap, before the server has spoken, so a
    // refusal has to bring back the very picture remembered here.
    const PicturePtr on = node<Button>("btn_recruit").picture();
    tap("btn_recruit");
    EXPECT_NE(node<Button>("btn_recruit").picture(), on);
    answer(CTS_ALLIANCE_SET_AUTO_JOIN, Err_Alliance_No_Right);
    EXPECT_EQ(node<Button>("btn_recruit").picture(), on);

    // Of 208 characters typed, 136 remain: the shielded word shrinks to three stars, and 68 of the
    // 200 letters behind it are cut off. Both happen with the field still open, without enter.
    type("edit_introduction", "asshole " + std::string(200, 'x'), false);
    EXPECT_EQ(node<TextField>("edit_introduction").text(), "*** " + std::string(132, 'x'));
}

TEST_F(MembershipPages, OnlyTheOwnStatisticsShowAndOnce)
{
    open("alliance_public");
    tutorial::AllianceBattleInfoPB info;
    // The foreign alliance comes second on purpose: were its 5 attacks taken over, they would
    // replace the 100k. Two replies also must not add rows twice, hence the count of two at the
    // end.
    for (const auto &[aid, attacks] : {std::pair{SampleAlliance, 100'000}, {8, 5}}) {
        info.set_allianceid(aid);
        info.set_attack(attacks);
        serverSays(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_BATTLEINFO_BACK, info);
    }
    EXPECT_EQ(text("lab_value_1"), "100k");
    EXPECT_EQ(node<ListView>("list").items().size(), 2u);
}

TEST_F(MembershipPages, WhatIsBeingPostedStaysAsItIs)
{
    // The refusal is played first and the success second, each on a fresh page. Refused, the page
    // stays with its text and can be edited again; accepted, it closes, so the checks after the
    // continue would find no widgets.
    for (const int err : {Err_Alliance_Blocked, Err_None}) {
        open("alliance_write");
        type("edit_comment", "Hello", false);
        tapAt(bottomButton().worldBox().center());
        EXPECT_FALSE(enabled("edit_comment")) << "the page would close over what he adds";
        tutorial::AllianceMessageBoardPB reply;
        reply.set_err(err);
        serverSays(CMD_ALLIANCE_MODULE, STC_LEAVE_A_ALLIANCE_MESSAGE_BACK, reply);
        ASSERT_EQ(shows("edit_comment"), err != Err_None);
        if (err == Err_None)
            continue;
        EXPECT_EQ(text("lab_tip"), i18n("tip_errdefine_2213"));
        EXPECT_EQ(node<TextField>("edit_comment").text(), "Hello");
        EXPECT_TRUE(enabled("edit_comment"));
    }
}

TEST_F(MembershipPages, OnlyLeadersDeleteAndBlockOnTheirOwnBoard)
{
    // The player belongs to alliance 7, so board 8 is a foreign one, where even a leader may do
    // nothing. At home a vice president may delete what the leader wrote but not block him:
    // deleting depends on the reader's post, blocking on the author's as well.
    for (const auto &[own, author, board, deletes, blocks] : {std::tuple{Member, Member, 7, false, false},
                                                              {Vice, Member, 7, true, true},
                                                              {Vice, Leader, 7, true, false},
                                                              {Leader, Member, 8, false, false}}) {
        open("alliance_board");
        joinAlliance(7, own, {{FirstSampleAlly, author}});
        make<ReviewInfoWindow>(board, BoardEntry{1, FirstSampleAlly})->open();
        EXPECT_EQ(enabled("btn_delete"), deletes) << own << " " << author;
        EXPECT_EQ(enabled("btn_shield"), blocks) << own << " " << author;
    }
}

// These windows open under his finger.
TEST_F(MembershipPages, ASecondTapOnAnEntryOrAMemberChangesNothing)
{
    struct Case {
        const char *opener, *window, *button;
    };
    for (const Case &c : {Case{"alliance_board", "alliance_entry", "btn_delete"},
                          {"alliance_board", "alliance_entry", "btn_shield"},
                          {"alliance_member", "alliance_post", "btn_rankup"},
                          {"alliance_member", "alliance_post", "btn_rankdown"}}) {
        // Opens the window by itself first, just to learn where its button will lie. The page that
        // leads to it is then opened, and all three taps go to that same point.
        open(c.window);
        const Vec2 place = node(c.button).worldBox().center();
        open(c.opener, 2);
        // This tap brings up the window. The next one, 0.3 seconds later, falls on the button that
        // has just appeared there and must send nothing; 0.5 seconds after that, a tap has to
        // count.
        tapAt(place);
        advance(0.3);
        sent.clear();
        tapAt(place);
        EXPECT_TRUE(sent.empty()) << c.button;
        advance(0.5);
        tapAt(place);
        EXPECT_FALSE(sent.empty()) << c.button << " takes no calm tap";
    }
}

TEST_F(MembershipPages, WhoHasNoEmbassyReadsWhatIsMissing)
{
    for (const int castle : {1, 20}) {
        open("alliance_home");
        std::string message;
        // Catches the text of the message box, so an empty string afterwards means that no box was
        // asked for.
        screens().showMessage = [&](const MessageBox &box) { message = box.content; };
        tutorial::CityDataPB city;
        write(*city.mutable_cityid(), cityMgr().GetCurrentCityID());
        // The castle is the only building in the list, so the embassy is missing in both rounds.
        // At castle level 1 the row stays silent; at level 20 the message names the embassy. The
        // support page opens in neither.
        auto &building = *city.add_buildinglist();
        write(*building.mutable_buildingid(), {Build_Cate::Build_Castle, 1});
        building.mutable_mapblock()->set_lv(castle);
        cityMgr().SetData(city);
        node<TableViewController>("list").tableView().jumpToBottom();
        tapText(i18n("alliance_reinfoce"));
        EXPECT_EQ(message, castle == 1 ? ""
                                       : i18n("no_building_content",
                                              {{"name", DescriptionLT::GetName(Build_Cate::Build_Embassy)}}));
        EXPECT_FALSE(isOpen("AllianceSupportController"));
    }
}

TEST_F(MembershipPages, AnEntryOfTheBoardIsAsHighAsItsText)
{
    open("alliance_board");
    // The id grows with each call, 101 being the first, so each text arrives as an entry of its
    // own and not as one already measured.
    auto heightOf = [this, id = 100](const char *text) mutable {
        tutorial::AllianceMessageBoardPB board;
        board.set_allianceid(SampleAlliance);
        auto &entry = *board.add_messagelist();
        entry.set_messageid(++id);
        entry.set_content(text);
        serverSays(CMD_ALLIANCE_MODULE, STC_LOAD_ALLIANCE_MESSAGE_BOARD_BACK, board);
        return node<TableViewController>("list").getCellAtIndex(0)->height();
    };
    // Ten lines less nine leaves the height of a single line, free of the cell's margins. Below,
    // five blank lines, two of them holding spaces, have to take no more room than one.
    const double line = heightOf("1\n2\n3\n4\n5\n6\n7\n8\n9\n10") - heightOf("1\n2\n3\n4\n5\n6\n7\n8\n9");
    EXPECT_GT(line, 18);
    EXPECT_EQ(heightOf("1\n\n\n \n  \n\n2"), heightOf("1\n\n2")) << "empty lines in a row";
}

TEST_F(MembershipPages, WhomToInviteIsAskedAnewWhenSomebodyApplies)
{
    open("alliance_neighbors");
    // Settles the page's first request for neighbours, so the count taken next is a steady base.
    // An applicant list must then raise it by exactly one.
    answer(CTS_GET_NEIGHBOR, Err_None);
    const int before = asked(CTS_GET_NEIGHBOR);
    Message applicants;
    applicants.add_applylist()->set_pid(FirstSampleStranger + 5);
    answer(CTS_ALLIANCE_GET_APPLYLIST, Err_None, applicants);
    EXPECT_EQ(asked(CTS_GET_NEIGHBOR), before + 1);
}

TEST_F(MembershipPages, APlayersCardInvitesAndAnAlliancesCardApplies)
{
    using About = PlayerInfoWindow::About;
    // Opens the card and expects inviting to be off until the player's invitations have been
    // answered; the result is whether it is on afterwards. An ally and a player of another kingdom
    // both stay off.
    const auto invites = [&](Ref<PlayerInfoWindow> card) {
        card->open();
        EXPECT_FALSE(enabled("btn_invite"));
        answer(CTS_ALLIANCE_GET_PLAYER_INVITELIST, Err_None);
        return enabled("btn_invite");
    };
    open("alliance_manage");
    EXPECT_TRUE(invites(make<PlayerInfoWindow>(About{FirstSampleStranger})));
    EXPECT_FALSE(invites(make<PlayerInfoWindow>(About{FirstSampleAlly})));
    EXPECT_FALSE(invites(make<RankPlayerInfoWindow>(About{FirstSampleStranger}, "another kingdom")));

    giveNoAlliance();
    // The label follows the first hindrance: applied already, then full at 80 heads; otherwise it
    // tells whether one applies or joins at once. For a foreign alliance the label is the joining
    // one in each case, and the button is off.
    for (const auto &[about, label, on] :
         {std::tuple{AllianceInfo{.aid = 8}, "already_apply", false},
          {AllianceInfo{.aid = 20, .headCount = 80}, "already_full", false},
          {AllianceInfo{.aid = 20, .isAutoJoin = false}, "btn_title_apply", true},
          {AllianceInfo{.aid = 20}, "alliance_join", true}}) {
        for (const bool isForeign : {false, true}) {
            make<RankAllianceWindow>(about, isForeign)->open();
            EXPECT_EQ(text("btn_apply"), i18n(isForeign ? "alliance_join" : label));
            EXPECT_EQ(enabled("btn_apply"), on && !isForeign);
        }
    }
    make<RankAllianceWindow>(AllianceInfo{.aid = 20}, false)->open();
    // The card of alliance 20 is still open when alliance 8 takes the player in, so its button has
    // to go off without being reopened.
    joinAlliance(8);
    EXPECT_FALSE(enabled("btn_apply")) << "another has let him in";
}
