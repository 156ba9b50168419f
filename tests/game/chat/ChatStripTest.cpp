/*
 * Follows the strip that shows the last line of chat while lines are heard, a player is blocked
 * and notices are switched off. The steps build on the lines heard before, so their order matters:
 * player 3 stays blocked once he is on the list, and the strip has to fall back to the newest line
 * that may still be read.
 */
#include "game/screens/chat/ChatStrip.h"
#include "chatLines.h"
#include "engine/files/Preferences.h"
#include "game/app/features.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/player/CommentMgr.h"
#include "game/ui/UINavigationController.h"
#include "phone/ScreenTest.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "support/AllianceTest.h"
#include <string>
#include <vector>

namespace
{
void speak(std::int64_t player, const std::string &name, const std::string &content, int kind = 0)
{
    hearLine({.messageId = kind, .playerID = player, .name = name, .content = content});
}
}

TEST_F(ScreenTest, ShowsTheLastWordOfThoseWhomThePlayerHears)
{
    i18n.load();
    installScreens();
    chatMgr();
    commentMgr();
    speak(1, "Layla", "Who rides with me?");
    auto strip = make<ChatStrip>();
    scene->addChild(strip);
    // Takes the text of the last RichText found in the strip, or an empty one if there is none.
    const auto shown = [&] {
        std::string text;
        strip->forEach([&](Node &node) {
            if (const auto *rich = dynamic_cast<RichText *>(&node))
                text = rich->text();
        });
        return text;
    };
    EXPECT_EQ(shown(), "Layla: Who rides with me?");
    speak(2, "Omar", "", int(Voice_chat));
    EXPECT_EQ(shown(), "Omar: [" + i18n("audio_message") + "]");

    speak(3, "Troll", "Buy my swords!");
    tutorial::AllianceMessageBoardPB blocked;
    blocked.add_blacklist(3);
    serverSays(CMD_COMMENTS_MODULE, STC_ADD_COMMENTS_BLACKLIST_BACK, blocked);
    EXPECT_EQ(shown(), "Omar: [" + i18n("audio_message") + "]");
    speak(3, "Troll", "Buy my shields!");
    EXPECT_EQ(shown(), "Omar: [" + i18n("audio_message") + "]");

    joinAlliance(7);
    // Player 3 is blocked and player 1 is not, so only the second line brings up the envelope.
    for (const std::int64_t ally : {3, 1}) {
        hearLine({.chatType = UNION_CHAT, .playerID = ally, .content = "Hear me", .allianceID = 7});
        EXPECT_EQ(strip->part("img_allianceChat").isVisible(), ally == 1) << "the envelope";
    }

    speak(1, "Layla", "1000013,77", int(Chat_Declare_War));
    EXPECT_EQ(shown(), "Layla: " + i18n("massHelpMessage"));

    speak(1, "Layla", "#3");
    EXPECT_EQ(shown().find('#'), std::string::npos) << "its picture stands there";

    speak(1, "Layla", "Good night");
    hearLine(lineOfKind(SYSTEM_MESSAGE_CHAT, Get_Chest, ""));
    EXPECT_NE(shown(), "Layla: Good night");
    preferences().set("SysChat_setting", std::string("off"));
    // The strip looks at the setting again on this event, and the chest notice gives way to the
    // line before it.
    gViewEvent().dispatch(event_navigation_controller_pop_to_root); // back from the settings
    EXPECT_EQ(shown(), "Layla: Good night");

    std::vector<ChatMessage> history = linesNumbered(1, 3);
    history.back().playerID = 3;
    chatMgr().Refresh();
    chatMgr().askForNews(COUNTRY_CHAT);
    hearHistory(COUNTRY_CHAT, history);
    EXPECT_EQ(shown(), "Layla: 2") << "though he spoke last";
}
