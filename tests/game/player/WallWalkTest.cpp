/*
 * Lets a visit fill anna's wall with 25 comments, reads them and deletes one. The count of new
 * comments brings her to the wall, and opening it must set that count back to 0.
 */
#include "game/core/text/I18n.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/player/playerPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/TableViewController.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, ReadsItsWallAndDeletesAComment)
{
    startAs("anna");
    enterGame();
    const std::int64_t own = playerMgr().GetPlayerid();
    server.makeTrouble("visit", own);
    openPage(PlayerInfoPage);
    ASSERT_TRUE(waitUntil([] { return commentMgr().getNewComment() > 0; }));
    tap("btn_review");
    // Gives 0 while there is no wall yet, so it can be polled before the comments have come.
    const auto comments = [&] {
        const auto *wall = commentMgr().GetComments(own);
        return wall ? wall->size() : 0;
    };
    ASSERT_TRUE(waitUntil([&] { return comments() == 25; }));
    ASSERT_TRUE(reads("Well fought! That was battle 25."));
    EXPECT_EQ(commentMgr().getNewComment(), 0);
    tapText("Well fought! That was battle 24.");
    advance(1);
    tap("btn_left"); // "OK"
    EXPECT_TRUE(waitUntil([&] { return comments() == 24; }));
    EXPECT_FALSE(labelWith("Well fought! That was battle 24."));
}
