/*
 * Turns chat lines that arrive as a kind and some values into sentences in the player's language,
 * and makes the banners. putIntoWords picks the path: system lines go through systemKey and
 * systemText, alliance notices through noticeText, and the result replaces the line's content.
 * bannerOf works apart from this: horns and the game master are quoted as they stand, while
 * marquee lines get their words from announcementText, which reads the raw values. A marquee line
 * must therefore reach bannerOf with its values still in content.
 */
#include "game/model/chat/chatTexts.h"
#include "engine/base/split.h"
#include "game/core/constants/qualities.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/forge/EquipGemLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/chat/ChatLogic.h"

namespace
{
constexpr int Herald = 5; // the portrait of those lines

std::int64_t valueAt(const ChatMessage &line, std::size_t field)
{
    // A field in which no number is found counts as 0, so callers can't tell it from a real 0.
    return ChatLogic::numberAt(line.content, field).value_or(0);
}

const char *forgedKey(std::int64_t piece)
{
    // Pieces of other colours have no key, which leaves systemText with empty words.
    const Colors color = EquipGemLogic::GetColor(piece);
    return color == Colors::PURPLE   ? "chat_show_merge_equ2"
           : color == Colors::ORANGE ? "chat_show_merge_equ3"
                                     : nullptr;
}

const char *systemKey(const ChatMessage &line)
{
    constexpr std::pair<ChatCate, const char *> keys[] = {
        {OpenGem, "chat_show_open_gem"},       {Roulette_NoColor, "chat_show_roulette_noColor"},
        {RecruitHero, "chat_show_get_hero"},   {FiveStart, "chat_show_upgrade_hero1"},
        {Get_Chest, "chat_show_get_treasure"},
    };
    for (const auto &[kind, key] : keys)
        if (line.is(kind))
            return key;
    // Forged equipment isn't in the table because its key depends on the colour of the piece in
    // field 1.
    return line.is(MergeEquipment) ? forgedKey(valueAt(line, 1)) : nullptr;
}

std::string systemText(const ChatMessage &line)
{
    const char *key = systemKey(line);
    if (!key)
        return "";
    // Fields count from 0: with the content "7,1204,3" the item is 1204 and its number 3.
    return i18n(key, {{"pName", line.name},
                      {"itemName", DescriptionLT::GetName(valueAt(line, 1))},
                      {"itemNum", valueAt(line, 2)}});
}

std::string noticeText(const ChatMessage &line)
{
    if (line.is(Chat_Join))
        return i18n("text_email_all_join_content", {{"name", line.name}});
    if (line.is(Chat_Quit))
        return i18n("text_email_all_quit_content", {{"name", line.name}});
    if (line.is(Chat_Qut))
        return i18n("text_email_all_out_content", {{"name", line.name}});
    if (!line.is(Chat_Demise))
        return "";
    // The line carries one name; the other is looked up by the number in field 1.
    return i18n("text_email_all_demise_content",
                {{"demise", line.name}, {"name", otherMgr().nameOf(valueAt(line, 1))}});
}

bool needsNoticeText(const ChatMessage &line)
{
    // The kinds excluded here keep their content. A notice that passes but is none of noticeText's
    // four kinds ends up with empty words.
    return line.chatType == UNION_CHAT && line.messageId != 0 && !line.isShare() &&
           !line.is(Chat_RedPacket) && !line.is(Chat_Declare_War) && !line.is(Voice_chat);
}

std::string announcementText(const ChatMessage &line)
{
    const auto npcName = [&] { return DescriptionLT::GetName(valueAt(line, 0)); };
    const auto time = [&](std::size_t field) { return getTimeStringBySeconds(valueAt(line, field)); };
    if (line.is(Chat_Throne_King_Login))
        return i18n("lab_king_pop_content", {{"name", line.name}});
    // Content that isn't a number as a whole falls through to the single space at the end.
    if (line.is(Chat_Throne_Begin) && ChatLogic::numberIn(line.content))
        return i18n("throne_announcement_start", {{"time", time(0)}});
    if (line.is(Chat_Throne_Winner))
        return i18n("throne_announcement_win", {{"name", line.name}});
    if (line.is(Chat_Throne_Win_NPC))
        return i18n("throne_announcement_win_npc",
                    {{"allianceName", line.allianceName}, {"playerName", line.name}, {"npcName", npcName()}});
    // Must stand before the next check, which takes the same kind: a 0 in field 1 leaves no time
    // to name.
    if (line.is(Chat_Throne_NPC_Begin_Attack) && valueAt(line, 1) == 0)
        return i18n("throne_defense_startoff", {{"npcName", npcName()}});
    if (line.is(Chat_Throne_NPC_Begin_Attack))
        return i18n("throne_announcement_npc_attack", {{"npcName", npcName()}, {"time", time(1)}});
    if (line.is(Chat_Throne_NPC_Begin_Refresh))
        return i18n("throne_announcement_npc_refresh", {{"npcName", npcName()}, {"time", time(1)}});
    return " ";
}
}

void putIntoWords(ChatMessage &line)
{
    if (!line.isSystem() && !needsNoticeText(line))
        return;
    // Split first, because the next step overwrites content; afterwards the values are found in
    // table_content.
    line.table_content = split(line.content, ",");
    line.content = line.isSystem() ? systemText(line) : noticeText(line);
    line.icon = Herald;
}

const char *officialNameOf(const ChatMessage &line)
{
    return line.isSystem()           ? "chat_system"
           : line.isAllianceNotice() ? "alliance_msg"
           : line.isGameMaster()     ? "game_master"
                                     : nullptr;
}

std::optional<Banner> bannerOf(const ChatMessage &line)
{
    // Gives "[Ann]:hello" for the name Ann. The horn's call passes a speaker; for the game master
    // it stays 0.
    const auto saidBy = [&](const std::string &name, std::int64_t speaker = 0) {
        return Banner{Banner::ShowType::staying, "[" + name + "]:" + line.content, speaker};
    };
    if (line.isHorn())
        return saidBy(line.name, line.playerID);
    if (line.isGameMaster())
        return saidBy(i18n("game_master"));
    if (line.chatType == MARQUEE_CHAT)
        return Banner{Banner::ShowType::moveing, announcementText(line)};
    return std::nullopt;
}
