#include "game/screens/chat/ChatStrip.h"
#include "game/app/features.h"
#include "game/core/gViewEvent.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/model/player/CommentMgr.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "support/GameTest.h"
#include "support/ScreenTest.h"

namespace
{
struct Line {
    std::int64_t player;
    std::string name, content;
    int kind = 0;
};

void speak(const Line &line)
{
    CommandMessage body(CMD_GAME_CHAT, STC_USER_CHAT_BACK);
    body.WriteByte(1);
    body.WriteByte(std::uint8_t(COUNTRY_CHAT));
    body.WriteByte(0);
    body.WriteInt(line.player);
    body.WriteString(line.name);
    body.WriteString(line.content);
    body.WriteString("2026-05-01 12:00:0" + std::to_string(line.player));
    body.WriteByte(0);
    body.WriteInt(line.kind);
    body.WriteByte(0);
    body.WriteString("");
    for (int i = 0; i < 4; ++i)
        body.WriteInt(0);
    CommandMessage heard = *CommandMessage::decode(body.encode());
    svrconn().dispatchcmd(heard);
}
}

TEST_F(ScreenTest, ShowsTheLastWordOfThoseWhomThePlayerHears)
{
    i18n.load();
    installScreens();
    chatMgr();
    commentMgr();
    speak({1, "Layla", "Who rides with me?"});
    auto strip = make<ChatStrip>();
    scene->addChild(strip);
    const auto shown = [&] {
        std::string text;
        strip->forEach([&](Node &node) {
            if (const auto *rich = dynamic_cast<RichText *>(&node))
                text = rich->text();
        });
        return text;
    };
    EXPECT_EQ(shown(), "Layla: Who rides with me?");
    speak({2, "Omar", "", int(Voice_chat)});
    EXPECT_EQ(shown(), "Omar: [" + i18n("audio_message") + "]");

    tutorial::AllianceMessageBoardPB blocked;
    blocked.add_blacklist(3);
    serverSays(CMD_COMMENTS_MODULE, STC_REQUEST_COMMENTS_BLACKLIST_BACK, blocked);
    speak({3, "Troll", "Buy my swords!"});
    EXPECT_EQ(shown(), "Omar: [" + i18n("audio_message") + "]");
}
