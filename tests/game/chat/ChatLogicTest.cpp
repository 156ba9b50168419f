/*
 * Checks the rules that turn the raw content of a chat line into a place, an emoticon, a voice
 * file, a notice in words or a banner, and those that refuse typed text. Limits are tried from
 * both sides, such as 699 and 700 for a coordinate or 48 and 49 for an emoticon. Notices are
 * rewritten in the line itself, while a banner comes back as a line of its own.
 */
#include "game/rules/chat/ChatLogic.h"
#include "chatLines.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/model/chat/ExpressionDefine.h"
#include "game/model/chat/chatTexts.h"
#include "support/GameTest.h"
#include <string>
#include <vector>

using ChatRules = GameTest;

TEST_F(ChatRules, FindAPlaceOnlyWhereOneIsNamed)
{
    EXPECT_EQ(ChatLogic::placeIn("Boar ( X:350 Y:120 ) "), MapPoint(350, 120));
    EXPECT_EQ(ChatLogic::placeIn("Y:699 and X:1"), MapPoint(1, 699));
    // Zero and 700 lie just outside the range. 4294967301 is 2 to the 32nd plus 5 and would pass
    // as 5 if it were cut to 32 bits; the longest number fits no 64-bit integer.
    for (const char *text : {"X:350 Y:1200", "X:0 Y:5", "X:12,Y:30", "X:abc Y:40", "X:700 Y:5", "X: Y:", ":",
                             "X:-4 Y:5", "X:4294967301 Y:5", "X:99999999999999999999999 Y:5", "x:4 y:5"})
        EXPECT_FALSE(ChatLogic::placeIn(text)) << text;
}

TEST_F(ChatRules, TellEmoticonsFromWords)
{
    EXPECT_EQ(ExpressionDefine::find("#007"), 7);
    EXPECT_EQ(ExpressionDefine::find("#48"), 48);
    // 4294967297 would come out as 1 in 32 bits. A valid number with something before or after it
    // isn't an emoticon either.
    for (const char *text : {"#0", "#49", "# 7", "#7a", "a#7", "#", "", "#-1", "#4294967297"})
        EXPECT_FALSE(ExpressionDefine::find(text)) << text;
    // The file numbers skip one after 7 and one after 9, so 8 is icon_gif9 and 10 is icon_gif12;
    // at 48 the distance is still two.
    for (const auto &[emoticon, file] : {std::pair{7, 7}, {8, 9}, {9, 10}, {10, 12}, {48, 50}})
        EXPECT_EQ(ExpressionDefine::picture(emoticon), "icon_gif" + std::to_string(file) + ".png");
}

TEST_F(ChatRules, LetNoVoiceFileLeaveItsFolder)
{
    const auto voice = [](const std::string &content) { return ChatLogic::voiceOf({.content = content}); };
    EXPECT_EQ(voice("v_1-a.ogg_time_3.2").file, "v_1-a.ogg");
    // A part of a second counts as a whole one, so 3.2 gives 4, while 3.0 stays 3.
    EXPECT_EQ(voice("v.ogg_time_3.2").seconds, 4);
    EXPECT_EQ(voice("v.ogg_time_3.0").seconds, 3);
    EXPECT_FALSE(voice("v.ogg").seconds);
    EXPECT_FALSE(voice("v.ogg_time_1e999").seconds);
    // The length added to these names is valid, so only the name can be the cause. The last has 65
    // characters with its ending.
    for (const std::string &name :
         std::vector<std::string>{"../v.ogg", "/etc/v.ogg", "a.b.ogg", "main.csb", ".ogg", "v?x=1.ogg", "",
                                  std::string(61, 'v') + ".ogg"})
        EXPECT_EQ(voice(name + "_time_2").file, "") << name;
}

TEST_F(ChatRules, SayWhyALineIsNotSent)
{
    // The letter takes two bytes in UTF-8. Fifty of them are 100 bytes and still pass, so the
    // limit counts letters.
    std::string fifty;
    for (int letter = 0; letter < 50; ++letter)
        fifty += "م";
    for (const auto &[typed, reason] : std::vector<std::pair<std::string, const char *>>{
             {"", "content_nil"},
             {fifty, nullptr},
             {fifty + "م", "content_too_long"},
             {"word\n" + fifty, nullptr},
             {"word ", nullptr},
             {" word", "content_wrong_style"},
             {"\nword", "content_wrong_style"},
             {"you bastard", "reenter_because_of_shielded"},
         })
        EXPECT_STREQ(ChatLogic::refusalOf(typed), reason) << typed;
}

TEST_F(ChatRules, PutNoticesIntoWords)
{
    // The lines are taken by value because putIntoWords changes them. What a player says himself,
    // such as "%{name}" in the country channel, must come through unchanged.
    for (auto [line, words] : std::vector<std::pair<ChatMessage, std::string>>{
             {lineOfKind(SYSTEM_MESSAGE_CHAT, Roulette_NoColor, "1,342,500"),
              "Layla has won " + DescriptionLT::GetName(342) + " ×500 at the wheel!"},
             {lineOfKind(SYSTEM_MESSAGE_CHAT, Get_Chest, ""), "Layla has found a splendid chest!"},
             {lineOfKind(SYSTEM_MESSAGE_CHAT, MergeEquipment, "1,342"), ""},
             {lineOfKind(UNION_CHAT, Chat_Quit, "1,2"), "Layla has left the alliance."},
             {lineOfKind(UNION_CHAT, Chat_Demise, "1,1000009"),
              "Layla has handed the alliance over to 1000009."},
             {lineOfKind(UNION_CHAT, Chat_Radio, "unknown here"), ""},
             {lineOfKind(UNION_CHAT, Chat_RedPacket, "1,2"), "1,2"},
             {lineOfKind(COUNTRY_CHAT, Chat_Radio, "%{name}"), "%{name}"},
         }) {
        putIntoWords(line);
        EXPECT_EQ(line.content, words);
    }
}

TEST_F(ChatRules, MakeBannersOfHornsAndAnnouncements)
{
    const std::string npc = DescriptionLT::GetName(342);
    // The time is given in seconds: 3600 becomes 01:00:00, and with 0 the attack is already on.
    // What isn't a number leaves a banner of one blank.
    for (const auto &[line, words] : std::vector<std::pair<ChatMessage, std::string>>{
             {lineOfKind(COUNTRY_CHAT, Chat_Radio, "Hear me"), "[Layla]:Hear me"},
             {lineOfKind(MARQUEE_CHAT, Chat_GameManager, "Hear me"), "[Game master]:Hear me"},
             {lineOfKind(MARQUEE_CHAT, Chat_Throne_Begin, "3600"),
              "The war for the throne begins in 01:00:00."},
             {lineOfKind(MARQUEE_CHAT, Chat_Throne_Begin, "soon"), " "},
             {lineOfKind(MARQUEE_CHAT, Chat_Throne_NPC_Begin_Attack, "342,0"),
              "The " + npc + " are marching on the throne!"},
             {lineOfKind(MARQUEE_CHAT, Chat_Throne_NPC_Begin_Attack, "342,60"),
              "The " + npc + " will march on the throne in 00:01:00."},
         })
        EXPECT_EQ(bannerOf(line).value().content, words);
}

TEST_F(ChatRules, TakeASharedReportForNoKindWhateverItsMail)
{
    for (const ChatType channel : {COUNTRY_CHAT, UNION_CHAT})
        for (const ChatCate kind : {Chat_Radio, Chat_GameManager, Chat_RedPacket, Chat_Join, Voice_chat}) {
            ChatMessage line = lineOfKind(channel, kind, "See the report!");
            // This mark outweighs the kind: is(kind) is false even for the kind the line was made
            // with.
            line.chatFormal = ChatFormal::ShareBattle;
            putIntoWords(line);
            EXPECT_EQ(line.content, "See the report!");
            EXPECT_FALSE(bannerOf(line) || line.isRedPacket() || line.is(kind));
        }
}
