/*
 * Follows one player through a long sitting against the local server: he renames his city and
 * himself, picks a portrait, comments, writes a mail, unblocks someone and flips a push switch.
 * The steps share one world and build on each other, so their order matters. Most of them act
 * through the screens and then wait until the server's saved state shows the result, because the
 * answer takes time to arrive.
 */
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/player/PlayerLT.h"
#include "game/screens/mail/mailPages.h"
#include "game/screens/player/ChangeNameWindow.h"
#include "game/screens/player/SetIconWindow.h"
#include "game/screens/player/playerPages.h"
#include "game/screens/settings/settingsPages.h"
#include "localserver/city/city.pb.h"
#include "localserver/mail/mail.pb.h"
#include "localserver/player/player.pb.h"
#include "proto/MailPB.pb.h"
#include "support/Sitting.h"
#include <string>

namespace
{
using PlayerWalk = Sitting;
}

TEST_F(PlayerWalk, NamesHisCityAndWritesToTheChosenPlayer)
{
    Player &ben = *server.world.rolesOf("ben").front(), &eve = *server.world.rolesOf("eve").front();
    // Both are blocked before he sits down, ben first. The black list near the end needs two rows
    // in this order.
    server.world.transaction([&] {
        auto &wall = server.world.rolesOf("settled").front()->state<saved::Wall>();
        for (const Player *pest : {&ben, &eve})
            wall.add_blocked(pest->id);
    });
    sitDown("settled", {{CITY_CHANGE_NAME, 1}, {PLAYER_CHANGE_NAME, 1}});
    // With a city id the window renames that city; without one, as below, it renames the player.
    make<ChangeNameWindow>(cityMgr().GetCurrentCityID())->open();
    advance(1);
    type("edit_name", "Tulip");
    press("btn_confirm");
    EXPECT_TRUE(waitUntil([&] { return std::as_const(me()).state<saved::City>().name() == "Tulip"; }));

    make<ChangeNameWindow>()->open();
    advance(1);
    type("edit_name", "Falco");
    press("btn_confirm");
    EXPECT_TRUE(waitUntil([&] { return me().name() == "Falco"; }));

    make<SetIconWindow>()->open();
    // Index 3 is the fourth portrait on the screen and must be the fourth in GetAllIcon as well.
    press("img_icon_bg", 3);
    EXPECT_TRUE(waitUntil([&] { return playerMgr().GetIcon() == PlayerLT::GetAllIcon().at(3); }));
    EXPECT_EQ(playerMgr().GetIcon(), me().count(ICON));
    back();

    server.makeTrouble("visit", ben.id);
    open(PlayerReviewPage, PlayerNo(ben.id));
    ASSERT_TRUE(reads("Well fought! That was battle 25."));
    drag("list", {0, 100});
    press("@alliance_review");
    advance(1);
    type("edit_comment", "Well fought");
    press("@alliance_discuss_review");
    // Waits for the window to close and for the comment to be visible without scrolling.
    EXPECT_TRUE(waitUntil([&] { return !shows("edit_comment") && labelWith("Well fought"); }))
        << "at the top";
    EXPECT_EQ(std::as_const(ben).state<saved::Wall>().comments().rbegin()->content(), "Well fought");

    press("@alliance_review");
    advance(1);
    type("edit_comment", "Again!");
    // The slow server keeps the reload of the wall under way while he scrolls down, which is the
    // moment to be tested.
    server.makeTrouble("slow", 1);
    press("@alliance_discuss_review");
    ASSERT_TRUE(waitUntil([&] { return !shows("edit_comment"); }));
    drag("list", {0, 300});
    // The pointer is taken during the reload and read after it, so the list must stay in the same
    // place. The two new comments bring it to 27.
    const auto *wall = commentMgr().GetComments(ben.id);
    EXPECT_TRUE(waitUntil([&] { return wall->size() == 27; }));
    EXPECT_FALSE(labelWith("Again!")) << "he reads on while the wall comes";
    server.makeTrouble("slow", 0);

    open(MailSendPage, PlayerNo(ben.id));
    advance(1);
    type("edit_subject", "Peace");
    type("edit_text", "Shall we?");
    press("@btn_send_mail");
    // A reference to the live mailbox, so the wait sees the letter arrive. The wait must succeed
    // before rbegin() is read, as an empty box has no last letter.
    const auto &letters = std::as_const(ben).state<saved::MailBox>().mails();
    ASSERT_TRUE(waitUntil([&] { return !letters.empty(); }));
    EXPECT_EQ(letters.rbegin()->sender(), me().id);
    EXPECT_EQ(letters.rbegin()->title() + letters.rbegin()->content(), "PeaceShall we?");
    press("@btn_title_sure");

    open(BlackListPage);
    press("btn_revoke");
    // The place is noted before ben's row goes. Tapping it again once only eve is left must not
    // unblock her too.
    const Vec2 first = node("btn_revoke").worldBox().center();
    const auto &blocked = std::as_const(me()).state<saved::Wall>().blocked();
    EXPECT_TRUE(waitUntil([&] { return blocked.size() == 1 && all("btn_revoke").size() == 1; }));
    tapAt(first); // a double click
    advance(1);
    ASSERT_EQ(blocked.size(), 1);
    EXPECT_EQ(blocked[0], eve.id);

    open(ExchangeGiftPage);
    advance(1);
    drag("btn_switch_5", {0, 500});
    const auto &wanted = std::as_const(me()).state<saved::Pushes>().wanted();
    // The switch starts on, so the first press turns it off and the second on again.
    for (const bool state : {false, true}) {
        press("btn_push", 1);
        ASSERT_TRUE(waitUntil([&] { return wanted.size() == 1 && wanted.begin()->second == state; }));
        // The saved key tells which switch was pressed, and that number leads to the label
        // expected beside it.
        const auto chosen = PushType(wanted.begin()->first);
        EXPECT_TRUE(waitUntil([&] { return playerMgr().GetPushState(chosen) == state; }));
        EXPECT_EQ(text(nth("lab_push", 1)), i18n("push_text_" + std::to_string(int(chosen))));
    }
}
