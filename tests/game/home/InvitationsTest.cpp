/*
 * Walks through the page for inviting friends, against the local server: typing a friend's code,
 * collecting the reward for a friend who came, and sharing one's own code. What the server has
 * accepted is read from the tips on the screen. Launcher.DefaultDomain is switched between the
 * working address and one where nothing answers, to play requests that fail.
 */
#include "engine/phone/StandIn.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/core/Launcher.h"
#include "game/core/text/I18n.h"
#include "game/model/settings/SharedMgr.h"
#include "game/screens/settings/settingsPages.h"
#include "game/ui/pages.h"
#include "localserver/settings/settings.pb.h"
#include "support/GameWalk.h"
#include <string>

TEST_F(GameWalk, TakesAFriendsCodeHoweverItIsTyped)
{
    startAs("anna");
    enterGame();
    openPage(FBSharedPage);
    ASSERT_TRUE(sees("btn_get"));
    // Blanks, a word in small letters and a line end surround the id, and the code must still be
    // accepted.
    type("edit_code", " oasis " + std::to_string(server.world.rolesOf("ben")[0]->id) + "\n");
    tap("btn_get");
    EXPECT_TRUE(reads(i18n("tip_send_invite_code_success")));
}

TEST_F(GameWalk, BringsFriendsIntoTheKingdom)
{
    const auto player = [this](const char *account) { return server.world.rolesOf(account)[0]; };
    // Ben's saved state names Anna as the one who invited him, which gives her list its one
    // friend, 1 of 1.
    player("ben")->state<saved::WebPresents>().set_invitedby(player("anna")->id);
    startAs("anna");
    enterGame();
    constexpr const char *Nowhere = "http://127.0.0.1:1";
    // The exchange keeps the working address for later. The page opens without its list, and
    // requestRewardList has to fetch it once the address is back.
    const std::string web = std::exchange(Launcher.DefaultDomain, Nowhere);
    openPage(FBSharedPage);
    tapText(i18n("reward"));
    Launcher.DefaultDomain = web;
    shareMgr().requestRewardList();
    ASSERT_TRUE(reads(i18n("facebook_invite_reward_title", {{"cur_count", 1}, {"count", 1}})));
    const auto &button = *stage().scene()->find<Button>("btn_get_reward"); // of the first friend
    const auto collect = [&] {
        advance(1);
        tapAt(button.worldBox().center());
    };
    Launcher.DefaultDomain = Nowhere;
    collect();
    // A failed request must free the button again, or the second collect would tap in vain.
    EXPECT_TRUE(waitUntil([&] { return button.isEnabled(); }));
    Launcher.DefaultDomain = web;
    collect();
    EXPECT_TRUE(reads(i18n("tip_send_invite_code_success")));
    advance(1);
    back();

    tapText(i18n("share"));
    ASSERT_TRUE(sees("btn_shared"));
    EXPECT_NE(text("shared_text").find(shareMgr().getInviteCode()), std::string::npos);
    EXPECT_FALSE(enabled("btn_get"));
    tap("btn_shared");
    EXPECT_EQ(standIn().posts.size(), 1u);
    EXPECT_TRUE(reads(i18n("tip_share_success")));
}
