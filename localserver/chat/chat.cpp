// What players say themselves: plain lines, horns and shared reports.
#include "engine/text/Utf8.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/rules.h"
#include "game/core/text/TextRules.h"
#include "game/rules/chat/ChatLogic.h"
#include "game/rules/chat/ChatMessage.h"
#include "game/rules/player/PlayerLT.h"
#include "game/rules/shops/Catalogue.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/channels.h"
#include "localserver/mail/mail.h"
#include "localserver/writing.h"
#include <algorithm>

namespace
{
constexpr double BanTime = 600;
// In UTF-8 a character takes four bytes at most.
constexpr std::size_t LongestShare = 120, WidestCharacter = 4;

// Of all that a phone says of its line, only this is believed.
struct Words {
    ChatType channel;
    std::string content;
    std::int64_t mailID = 0;
    std::string time; // by which that phone knows it again
};

// A request that could not be read in full gives empty content, which fits() refuses, so nothing
// of it is said.
Words read(CommandMessage &request)
{
    const ChatMessage line = readLine(request, Writer::Phone);
    return {line.chatType, request.failed() ? "" : line.content, line.messageId, line.sendTime};
}

// Counts characters and bytes: 120 characters may take up to 480 bytes. Content that firstLine
// would shorten is refused, not cut.
bool fits(const std::string &content, std::size_t characters)
{
    return !content.empty() && utf8len(content) <= characters &&
           content.size() <= characters * WidestCharacter && ChatLogic::firstLine(content) == content;
}

bool isSayable(const std::string &content)
{
    return fits(content, ChatLogic::LongestLine) && !ChatLogic::refusalOf(content) &&
           isFitToRead(content, ChatLogic::LongestLine);
}

// One who is banned is told so.
bool maySpeak(const Player &player, ChatType channel)
{
    const auto &speaker = player.state<saved::Speaker>();
    // A ban set at 1000 is over at 1600 sharp. After it, or without one, the kingdom's channel is
    // open to all and the alliance's to its members; other channels are refused without a word.
    if (!speaker.has_bannedat() || player.world.now() >= speaker.bannedat() + BanTime)
        return channel == COUNTRY_CHAT || (channel == UNION_CHAT && allianceOf(player));
    player.send(CMD_GAME_CHAT, STC_USER_CHATBAN, [&](CommandMessage &body) {
        body.WriteByte(0);
        body.WriteByte(std::uint8_t(channel));
        body.WriteInt(player.id);
        body.WriteString(player.name());
        body.WriteString(serverTimeText(speaker.bannedat()));
        body.WriteString(serverTimeText(speaker.bannedat() + BanTime));
    });
    return false;
}

// The phone waits five seconds after each line and after each emoticon. What it has sent without a net comes
// at once, a minute later.
bool isHasty(Player &player)
{
    // Each line moves spokenuntil on by 2.5 seconds, starting no earlier than a minute ago.
    // Someone long silent at 1000 starts from 940, so 25 lines pass at once and leave the mark at
    // 1002.5; the next has to wait until then. A refused line doesn't move the mark.
    constexpr double Pause = 2.5, Late = ONE_MINUTE_SEC;
    auto &speaker = player.state<saved::Speaker>();
    const double before = std::max(speaker.spokenuntil(), player.world.now() - Late);
    if (before > player.world.now())
        return true;
    speaker.set_spokenuntil(before + Pause);
    return false;
}

void sayRequest(Player &player, CommandMessage &request)
{
    const Words words = read(request);
    // isHasty comes last because it moves the mark: a line refused for its channel or its words
    // costs no waiting time.
    if (!maySpeak(player, words.channel) || !isSayable(words.content) || isHasty(player))
        return;
    // The line must be kept before the deed is told, since hearGreeting in talkers.cpp takes the
    // newest line of the chat for the one just said.
    publish(player.world, lineOf(player, words.channel, words.content), words.time);
    player.did({Deed::Spoke, int(words.channel)});
}

int blowHorn(Player &player, const std::string &content)
{
    if (!maySpeak(player, COUNTRY_CHAT) || !isSayable(content))
        return Err_COND_NOT_ENOUGH;
    // A horn that he owns goes first, and the shop's price is tried only if he has none. Both come
    // after the checks, so refused words cost nothing.
    if (!player.pay({{CHAT_RADIO, 1}}) && !player.pay(Catalogue::GetOldCond(SHOP_ITEM, CHAT_RADIO_GOODSID)))
        return Err_Shop_Cond;
    publish(player.world, ofKind(Chat_Radio, lineOf(player, COUNTRY_CHAT, content)));
    player.did({Deed::Spoke, int(COUNTRY_CHAT)});
    return Err_None;
}

void hornRequest(Player &player, CommandMessage &request)
{
    // The channel that the phone names is ignored: a horn sounds in the kingdom's.
    const int err = blowHorn(player, read(request).content);
    player.answer(CMD_STORE_HOUSE, STC_USE_MARQUEE_BACK, tutorial::UsePB(), err);
}

// The count holds only for the day stored beside it, so no one has to reset it at midnight: on a
// new day it reads as 0.
int sharesOfToday(const Player &player)
{
    const auto &speaker = player.state<saved::Speaker>();
    return speaker.shareday() == player.world.today() ? speaker.shares() : 0;
}

bool share(Player &player, const Words &words)
{
    const int shares = sharesOfToday(player);
    // shareReport is asked last, so it isn't reached when the day's limit, a ban or the length
    // already forbids the share. Being over the limit is tested before maySpeak, which may send
    // the notice of a ban.
    if (shares >= max_share_num || !maySpeak(player, words.channel) || !fits(words.content, LongestShare) ||
        !shareReport(player, words.mailID))
        return false;
    // The day and the count are written together, and only after success: after five shares
    // yesterday, today's first stores 1.
    player.state<saved::Speaker>().set_shareday(player.world.today());
    player.state<saved::Speaker>().set_shares(shares + 1);
    // Unlike a plain line, a share isn't put to isSayable; its words pass through writable and the
    // mask instead.
    ChatLine line = lineOf(player, words.channel, PlayerLT::maskLeachKeyWord(writable(words.content)));
    line.set_form(int(ChatFormal::ShareBattle));
    line.set_messageid(words.mailID);
    publish(player.world, line);
    return true;
}

void shareRequest(Player &player, CommandMessage &request)
{
    // The phone gets its answer either way, 1 for shared and 0 for refused.
    const bool shared = share(player, read(request));
    player.send(CMD_STORE_HOUSE, STC_SHARE_BATTLE_BACK, [&](CommandMessage &body) { body.WriteInt(shared); });
}

void sharesLeftRequest(Player &player)
{
    player.send(CMD_STORE_HOUSE, STC_GET_BATTLETIME_BACK,
                [&](CommandMessage &body) { body.WriteInt(max_share_num - sharesOfToday(player)); });
}

void ban(Player &player)
{
    // A second ban starts the ten minutes anew.
    player.state<saved::Speaker>().set_bannedat(player.world.now());
}
}

void chatRules(Handlers &on)
{
    on.on(CMD_GAME_CHAT, CTS_USER_CHAT, sayRequest);
    on.on(CMD_CHAT_MODULE, CTS_CHAT_CACHE, historyRequest);
    on.on(CMD_STORE_HOUSE, CTS_USE_MARQUEE, hornRequest);
    on.on(CMD_STORE_HOUSE, CTS_SHARE_BATTLE, shareRequest);
    on.on(CMD_STORE_HOUSE, CTS_GET_BATTLETIME, sharesLeftRequest);
    on.trouble("ban", ban);
}
