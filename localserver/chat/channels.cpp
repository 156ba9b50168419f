// The kingdom's channel and those of the alliances: what they keep, and who reads it.
#include "localserver/chat/channels.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/rules/chat/ChatMessage.h"
#include "localserver/World.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/eraseIf.h"
#include "localserver/firstToGo.h"
#include "localserver/player/language.h"
#include "localserver/player/player.h"
#include <algorithm>
#include <vector>

namespace
{
// Kept is counted apart for each group of readers, not for the whole list; LargestPage caps what
// one history request brings.
constexpr std::int64_t Kept = 200, LargestPage = 50; // lines of one channel
constexpr std::int64_t Everybody = -1;

// The alliance in which it stays.
std::int64_t readersOf(const ChatLine &line)
{
    // The type decides, not the alliance's id: a kingdom line of a player who has an alliance
    // carries that id too.
    return line.type() == int(UNION_CHAT) ? line.allianceid() : Everybody;
}

// The kingdom itself speaks each reader's language.
ChatMessage toldTo(const Player &reader, const ChatLine &line)
{
    // A line with player id 0 holds the key of a text, which serverText turns into the reader's
    // language; what a player has said goes out as it was kept.
    return {.chatType = ChatType(line.type()),
            .chatFormal = ChatFormal(line.form()),
            .messageId = line.messageid(),
            .playerID = line.playerid(),
            .name = line.name(),
            .content = line.playerid() ? line.content() : serverText(line.content(), languageOf(reader)),
            .sendTime = line.time(),
            .vipLevel = line.viplevel(),
            .vipActivation = line.vip() != 0,
            .allianceName = line.alliancename(),
            .alliancePost = int(line.alliancepost()),
            .allianceID = line.allianceid(),
            .icon = int(line.icon()),
            .bubbleID = int(line.bubble())};
}

// The new line is added first and then counted among those with the same readers. The 201st makes
// firstToGo choose one of just these, so a busy kingdom never pushes out an alliance's lines. One
// goes for one that comes, which holds each group at 200.
void keep(World &world, const ChatLine &line)
{
    auto &lines = *world.state<saved::Chat>().mutable_lines();
    *lines.Add() = line;
    const auto isBeside = [&](const ChatLine &other) { return readersOf(other) == readersOf(line); };
    if (std::ranges::count_if(lines, isBeside) > Kept)
        lines.erase(firstToGo(lines, line.playerid(), isBeside, &ChatLine::playerid));
}
}

ChatLine lineOf(const World &world, ChatType channel, const std::string &content)
{
    ChatLine line;
    line.set_type(int(channel));
    line.set_content(content);
    line.set_time(serverTimeText(world.now()));
    return line;
}

// Starts from the world's line and puts the player on it. Without an alliance the three alliance
// fields stay unset, so the id reads 0.
ChatLine lineOf(const Player &player, ChatType channel, const std::string &content)
{
    ChatLine line = lineOf(player.world, channel, content);
    line.set_playerid(player.id);
    line.set_name(player.name());
    line.set_icon(player.count(ICON));
    line.set_bubble(bubbleOf(player));
    line.set_viplevel(int(player.count(VIP_LV)));
    line.set_vip(enjoys(player, PropertyAdditionID::VipActiveBuff));
    if (const saved::Alliance *alliance = findAlliance(player.world, allianceOf(player))) {
        line.set_allianceid(allianceOf(player));
        line.set_alliancename(alliance->record().name());
        line.set_alliancepost(postOf(player));
    }
    return line;
}

// The message id holds the kind here; share() in chat.cpp puts a mail's id in the same field.
ChatLine ofKind(ChatCate kind, ChatLine line)
{
    line.set_messageid(int(kind));
    return line;
}

void publish(World &world, const ChatLine &line, const std::string &speakersTime)
{
    if (line.type() != int(MARQUEE_CHAT))
        keep(world, line);
    // Only the speaker's own copy bears his phone's time. The line was kept before this, so the
    // history shows the server's time to him as well.
    ChatLine echo = line;
    if (!speakersTime.empty())
        echo.set_time(speakersTime);
    for (const auto &[id, player] : world.everybody())
        if (player->toPhone && (readersOf(line) == Everybody || readersOf(line) == allianceOf(*player)))
            sendLine(*player, id == line.playerid() ? echo : line);
}

void sendLine(const Player &to, const ChatLine &line)
{
    to.send(CMD_GAME_CHAT, STC_USER_CHAT_BACK, [&](CommandMessage &body) {
        body.WriteByte(1);
        write(body, toldTo(to, line), Writer::Server);
    });
}

void historyRequest(Player &player, CommandMessage &request)
{
    // The request holds the channel, how many of the newest lines to skip, and how many are
    // wanted; the reads must stay in this order.
    const std::uint8_t channel = request.ReadByte();
    const std::int64_t readers = channel == int(UNION_CHAT) ? allianceOf(player) : Everybody;
    std::vector<const ChatLine *> lines;
    for (const ChatLine &line : std::as_const(player.world).state<saved::Chat>().lines())
        if (readersOf(line) == readers)
            lines.push_back(&line);
    const std::int64_t all = std::ssize(lines);
    const std::int64_t end = all - std::clamp<std::int64_t>(request.ReadInt(), 0, all);
    const std::int64_t count = std::clamp<std::int64_t>(request.ReadInt(), 0, std::min(end, LargestPage));
    player.send(CMD_CHAT_MODULE, STC_CHAT_CACHE_BACK, [&](CommandMessage &body) {
        body.WriteByte(1);
        body.WriteByte(channel);
        body.WriteInt(count);
        for (std::int64_t i = end - count; i < end; ++i)
            write(body, toldTo(player, *lines[std::size_t(i)]), Writer::Server);
    });
}

void forgetChannel(World &world, std::int64_t aid)
{
    // Lines for everybody yield -1 here, so what members said to the kingdom stays.
    eraseBy(*world.state<saved::Chat>().mutable_lines(), aid, readersOf);
}
