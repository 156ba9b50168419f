/*
 * Shows the chat screens with a made-up conversation. said() makes a plain line, ofKind() and
 * inSkin() return altered copies of it, and openChat() hands the finished lines over as history
 * before it pushes the page. The emoticon page builds on the kingdom one, while the horn, the
 * share window and the banners open without any history.
 */
#include "engine/tree/Stage.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleBattles.h"
#include "game/app/gallery/sampleChat.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/skins.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/reports/BattleReport.h"
#include "game/rules/alliance/AllianceRights.h"
#include "game/samples/portraits.h"
#include "game/screens/chat/ChatController.h"
#include "game/screens/chat/MailBattleShareLayer.h"
#include "game/screens/chat/TextBoardCell.h"
#include "game/screens/chat/chatRadioLayer.h"
#include "game/ui/effects/nodeEffects.h"
#include <string>
#include <vector>

namespace
{
// Said by one of the sample player's allies, so many minutes ago.
ChatMessage said(ChatType channel, int ally, const char *name, const std::string &content, int minutes)
{
    // The ally's number varies the line: ally 3 gets VIP level 12 and the elite post, ally 0 gets
    // level 0, no active VIP and the vice president's post. Times count back in seconds, so 40
    // minutes become -2400.
    return {.chatType = channel,
            .playerID = FirstSampleAlly + ally,
            .name = name,
            .content = content,
            .sendTime = activityMgr().getServerTimeStr(fromNow(-60 * minutes)),
            .vipLevel = 4 * ally,
            .vipActivation = ally > 0,
            .allianceName = "Lionheart",
            .alliancePost = ally % 2 ? AORG_APOS_ELITE : AORG_APOS_VICEPRESIDENT,
            .allianceID = SampleAlliance,
            .icon = portraitFor(name, FirstSampleAlly + ally)};
}

ChatMessage ofKind(ChatCate kind, ChatMessage line)
{
    // The kind travels in messageId. The line is taken by value, so the call can be wrapped around
    // said() and leaves no other line changed.
    line.messageId = int(kind);
    return line;
}

ChatMessage inSkin(int skin, ChatMessage line)
{
    line.bubbleID = skin;
    return line;
}

void openChat(ChatType channel, const std::vector<ChatMessage> &lines)
{
    // The cache is asked for first, for as many lines as hearHistory() then delivers, and the page
    // is pushed after both. Callers list their lines oldest first.
    chatMgr().GetChatCache(channel, 0, int(lines.size()));
    hearHistory(channel, lines);
    push(make<ChatController>(channel));
}

void kingdom()
{
    ChatMessage own = said(COUNTRY_CHAT, 0, "Roland", "On my way!", 1);
    // said() gave this line the id FirstSampleAlly, the same as Layla's; the current player's id
    // marks it as the player's own.
    own.playerID = playerMgr().GetPlayerid();
    openChat(COUNTRY_CHAT,
             {said(COUNTRY_CHAT, 0, "Layla", "Welcome, neighbour! Who rides with me at dawn?", 40),
              inSkin(JewelBubble, said(COUNTRY_CHAT, 1, "صلاح", "السلام عليكم يا أهل المملكة", 30)),
              ofKind(Chat_Radio, said(COUNTRY_CHAT, 3, "木兰", "北境之狼招人，每晚八点集结！", 20)),
              said(COUNTRY_CHAT, 2, "Bjorn", "Boar ( X:52 Y:47 ) ", 2), own});
}

void specialLines()
{
    ChatMessage report = said(COUNTRY_CHAT, 1, "Gareth", "Gareth has beaten Boar. See the report!", 4);
    report.chatFormal = ChatFormal::ShareBattle;
    // The content is three fields joined by commas (0, the number of GOLD, and 500) rather than
    // text to read.
    const std::string prize = "0," + std::to_string(GOLD) + ",500";
    openChat(COUNTRY_CHAT,
             {ofKind(Chat_GameManager, said(COUNTRY_CHAT, 0, "", "The masons mend the roads tonight.", 7)),
              ofKind(Roulette_NoColor, said(SYSTEM_MESSAGE_CHAT, 0, "Layla", prize, 6)),
              inSkin(SnowBubble, said(COUNTRY_CHAT, 2, "Noor", "#6", 5)), report,
              ofKind(Voice_chat, said(COUNTRY_CHAT, 3, "Yasmin", "voice_1_1.wav_time_3.2", 3))});
}

void alliance()
{
    // Two server times follow the leading 0,1, each after an equals sign: now, and 600 seconds or
    // ten minutes later.
    const std::string rally = "0,1=" + activityMgr().getServerTimeStr(fromNow(0)) + "=" +
                              activityMgr().getServerTimeStr(fromNow(600));
    openChat(UNION_CHAT,
             {ofKind(Chat_Join, said(UNION_CHAT, 3, "Runa", "0,0", 15)),
              inSkin(OasisBubble, said(UNION_CHAT, 0, "Layla", "Has everybody donated today?", 12)),
              ofKind(Chat_Declare_War, said(UNION_CHAT, 1, "Gareth", rally, 2)),
              ofKind(Chat_RedPacket, said(UNION_CHAT, 2, "Isolde", "0,77", 1))});
}

void emoticons()
{
    kingdom();
    // The input layer is looked up by name in the current scene, which is why kingdom() has to
    // push the chat page first.
    stage().scene()->part<InputFieldLayer>("input").toggleExpressions();
}

void share()
{
    // The count is told before the window is made, so that it is already known when the window is
    // built.
    hearSharesLeft(4);
    const auto window = make<MailBattleShareLayer>(BattleReport(sampleBattle(MAIL_BATTLE_RESULT, true)));
    window->part<CheckBox>("btn_world").setChecked(true);
    window->open();
}

void showBanner(Banner::ShowType type, const char *text)
{
    addWidgetToCurWindow(make<TextBoardCell>(Banner{type, text}), Layer::Banners);
}
}

Samples chatSamples()
{
    using enum Banner::ShowType;
    // There is no common set-up: the pages that need lines or a count supply them themselves.
    return {
        nullptr,
        {
            {"chat_kingdom", kingdom},
            {"chat_special_lines", specialLines},
            {"chat_alliance", alliance},
            {"chat_emoticons", emoticons},
            {"chat_horn", [] { make<chatRadioLayer>()->open(); }},
            {"chat_share", share},
            {"chat_banner",
             [] {
                 showBanner(staying, "[Layla]:Lionheart has room for all who like to build and to march!");
             }},
            {"chat_announcement", [] { showBanner(moveing, "The war for the throne begins in 01:00:00."); }},
        }};
}
