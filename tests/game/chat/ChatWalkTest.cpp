#include "game/model/player/OtherMgr.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, WhoHasNoNameYetIsAskedForOneBeforeHeSpeaks)
{
    server.world.transaction([&] {
        Player &anna = *server.world.rolesOf("anna")[0];
        anna.state<saved::Role>().set_name("Player." + std::to_string(anna.id));
    });
    startAs("anna");
    enterGame();
    ASSERT_TRUE(waitUntil([] { return otherMgr().GetOwnData() != nullptr; }));
    advance(1);
    tap("pancel_chat_content");
    EXPECT_TRUE(sees("edit_name"));
}
