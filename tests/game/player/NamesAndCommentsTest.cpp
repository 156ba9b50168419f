/*
 * Types into the windows for names and comments as a player would, and checks what the field
 * keeps, whether the button is enabled and which message comes up. Input is filtered while it is
 * typed and checked again on sending, and only the server's answer closes a window, so the tests
 * play that answer with serverSays. Two further tests cover the medals on the player's page and
 * the tables of portraits, titles and skins.
 */
#include "engine/files/Files.h"
#include "game/app/features.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/skins.h"
#include "game/core/gViewEvent.h"
#include "game/core/net/Svrconn.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/screens/player/ChangeNameWindow.h"
#include "game/screens/player/PlayInputDiscussController.h"
#include "game/screens/player/PlayerInfoController.h"
#include "game/ui/UINavigationController.h"
#include "phone/ScreenTest.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/NamePB.pb.h"
#include "support/GameTest.h"
#include <optional>
#include <string>
#include <vector>

namespace
{
struct NamesAndComments : ScreenTest {
    NamesAndComments()
    {
        i18n.load();
        installScreens();
        // Only the latest message is kept, so a test that expects silence must clear it first.
        screens().showMessage = [this](const MessageBox &box) { told = box.content; };
    }
    // Empties the field first so that nothing typed earlier counts towards its limit, then enters
    // the words through the opened field, where its filters apply.
    void type(const char *field, const char *words)
    {
        auto &box = node<TextField>(field);
        box.setText("");
        box.open();
        box.type(words);
    }
    std::string told;
};
}

TEST_F(NamesAndComments, RefuseNamesThatNobodyShouldBear)
{
    make<ChangeNameWindow>()->open();
    // The field holds kept after typed was entered; mayTry is the state of the button, and refusal
    // is the key of the expected message, empty for none.
    struct Case {
        const char *typed, *kept;
        bool mayTry;
        const char *refusal;
    };
    // "Layla the Great" is cut after ten characters, the last of them a space, and ten Chinese
    // signs fit as well. The star makes the whole entry vanish, not just itself, while a percent
    // sign only turns into an asterisk. The insult is refused during typing, with the button
    // disabled; the names with a leading space are refused only when the button is tapped.
    for (const Case &c :
         std::initializer_list<Case>{{"Layla", "Layla", true, ""},
                                     {"Layla the Great", "Layla the ", true, ""},
                                     {"一二三四五六七八九十", "一二三四五六七八九十", true, ""},
                                     {"Star\u2605", "", false, ""},
                                     {"50%{x}", "50*{x}", true, ""},
                                     {"asshole", "asshole", false, "reenter_because_of_shielded"},
                                     {" Mia", " Mia", true, "content_wrong_style"},
                                     {" 一二三四", " 一二三四", true, "content_too_long"}}) {
        SCOPED_TRACE(c.typed);
        told.clear();
        type("edit_name", c.typed);
        EXPECT_EQ(node<TextField>("edit_name").text(), c.kept);
        EXPECT_EQ(enabled("btn_confirm"), c.mayTry);
        if (c.mayTry)
            tap("btn_confirm");
        EXPECT_EQ(told, *c.refusal ? i18n(c.refusal) : "");
        svrconn().close(); // and with the line the wait
        advance(1);
    }
    type("edit_name", "Layla");
    // The same event serves both kinds of name. With only newCityName set, the window for the
    // player's name has to stay open.
    gViewEvent().dispatch(event_change_name_success, NewPlayerName{.newCityName = "Falcon"});
    EXPECT_TRUE(shows("edit_name")) << "that was the city";
    tap("btn_confirm");
    serverSays(CMD_GAME_INIT, STC_PLAYER_NAME_CHANGE_BACK, tutorial::NamePB());
    EXPECT_FALSE(shows("edit_name"));
}

TEST_F(NamesAndComments, KeepCommentsShortAndDecent)
{
    auto pages = make<UINavigationController>();
    scene->addChild(pages);
    pages->pushViewController(make<PlayInputDiscussController>(7));
    EXPECT_FALSE(enabled("btn_left"));
    // Spaces alone count as nothing to send.
    type("edit_comment", "   ");
    EXPECT_FALSE(enabled("btn_left"));
    // Masking while typing leaves one of the three words standing, so sending has to check the
    // text again instead of relying on the stars.
    type("edit_comment", "bitch, asshole, whore");
    EXPECT_NE(node<TextField>("edit_comment").text().find("***"), std::string::npos);
    tap("btn_left");
    EXPECT_EQ(told, i18n("reenter_because_of_shielded")) << "one of the words is still there";

    // A Chinese sign counts as two: fifty of them make 100 of 100, and one more would make 102.
    std::string fifty;
    for (int i = 0; i < 50; ++i)
        fifty += "好";
    type("edit_comment", fifty.c_str());
    node<TextField>("edit_comment").type("好");
    EXPECT_EQ(node<TextField>("edit_comment").text(), fifty);
    node<TextField>("edit_comment").type("\U0001F600");
    EXPECT_EQ(node<TextField>("edit_comment").text(), fifty);
    EXPECT_EQ(text("lab_count"), "100/100");
    // Makes room, so the emoji that follows is not turned away merely because the field is full.
    node<TextField>("edit_comment").erase();
    const std::string shorter = node<TextField>("edit_comment").text();
    node<TextField>("edit_comment").type("\U0001F600");
    EXPECT_EQ(node<TextField>("edit_comment").text(), shorter) << "what was deleted stays away";

    tutorial::AllianceMessageBoardPB reply;
    // The refusal comes first. The words are compared at the start of each round, so the second
    // round proves that they outlived it and can be sent again; the success then closes the page.
    for (const int err : {Err_Person, Err_None}) {
        EXPECT_EQ(node<TextField>("edit_comment").text(), shorter) << "a refusal loses no words";
        tap("btn_left");
        reply.set_err(err);
        serverSays(CMD_COMMENTS_MODULE, STC_COMMENT_BACK, reply);
    }
    EXPECT_EQ(pages->GetLayerLength(), 0);
}

TEST_F(NamesAndComments, MedalsStaySideBySideWhenTheyAreShownAgain)
{
    auto pages = make<UINavigationController>();
    scene->addChild(pages);
    pages->pushViewController(make<PlayerInfoController>(7));
    const auto places = [this] {
        std::vector<double> x;
        for (const char *slot : {"btn_cj_bg_3", "btn_cj_bg_4", "btn_cj_bg_5"})
            x.push_back(node(slot).position().x);
        return x;
    };
    const std::vector<double> before = places();
    EXPECT_LT(before[0], before[1]);
    // The medals are laid out a second time on the same nodes. Offsets added to the current places
    // instead of the original ones would move them here.
    gViewEvent().dispatch(event_other_medal_back);
    EXPECT_EQ(places(), before);
}

TEST(PlayerTables, TellOfPortraitsTitlesAndSkins)
{
    // This test has no fixture to prepare the files, so it names the asset folder before the
    // tables are read.
    files().setSearchFolders({ASSETS});
    EXPECT_EQ(PlayerLT::GetIcon(0), "avatar_10001.png");
    // 15000 gets the same green frame as portrait 0.
    for (const auto &[portrait, frame] : {std::pair{0, "icon_hero_green.png"},
                                          {140200, "icon_hero_purple.png"},
                                          {140300, "icon_hero_brown.png"},
                                          {15000, "icon_hero_green.png"}})
        EXPECT_EQ(PlayerLT::GetIconBg(portrait), frame) << portrait;
    // front() here and back() below depend on the order of the lists, not just on their contents.
    EXPECT_EQ(PlayerLT::getThroneTitleList().front().TitleID, 900);
    EXPECT_EQ(PlayerLT::getBuffIdByTitleID(909), 45020);
    EXPECT_EQ(PlayerLT::getBuffIdByTitleID(0), std::nullopt);
    EXPECT_EQ(PlayerLT::getExterList(ExteriorKind::BuddleType).back().Id, MoonlightBubble);
    EXPECT_EQ(PlayerLT::getExterList(ExteriorKind::IconType).size(), 20u);
}
