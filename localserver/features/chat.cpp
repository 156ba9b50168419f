/*
 * Passes chat lines between players and keeps the latest 200 in world.chat for those who ask for
 * earlier ones. say and blowHorn both read a line and hand it to tellEverybody, the horn after
 * payment; history picks from the kept lines. read and write hold the two wire layouts, whose
 * fields stand in different orders.
 */
#include "game/core/constants/chat.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"

namespace
{
// A line as the phones send it. Who speaks is the server's word, not the line's.
ChatLine read(const Player &player, CommandMessage &message)
{
    ChatLine line;
    line.type = message.ReadByte();
    line.form = message.ReadByte();
    // These two values are thrown away, but the reads must stay: the fields after them are found
    // by position alone.
    message.ReadInt();
    message.ReadString();
    line.playerID = player.id;
    line.name = player.name;
    line.content = message.ReadString();
    line.vipLevel = message.ReadByte();
    line.messageID = message.ReadInt();
    line.vip = message.ReadByte();
    line.allianceName = message.ReadString();
    line.alliancePost = message.ReadInt();
    line.allianceID = message.ReadInt();
    line.icon = message.ReadInt();
    line.time = message.ReadString();
    line.bubble = message.ReadInt();
    return line;
}

void write(CommandMessage &body, const ChatLine &line)
{
    body.WriteByte(line.type);
    body.WriteByte(line.form);
    body.WriteInt(line.playerID);
    body.WriteString(line.name);
    body.WriteString(line.content);
    // The time goes out before the VIP level, though it comes in near the end.
    body.WriteString(line.time);
    body.WriteByte(line.vipLevel);
    body.WriteInt(line.messageID);
    body.WriteByte(line.vip);
    body.WriteString(line.allianceName);
    body.WriteInt(line.alliancePost);
    body.WriteInt(line.allianceID);
    body.WriteInt(line.icon);
    body.WriteInt(line.bubble);
}

void tellEverybody(World &world, const ChatLine &line)
{
    constexpr std::size_t Kept = 200;
    world.chat.push_back(line);
    if (world.chat.size() > Kept)
        world.chat.pop_front();
    for (const auto &[id, player] : world.everybody())
        player->send(CMD_GAME_CHAT, STC_USER_CHAT_BACK, [&](CommandMessage &body) {
            body.WriteByte(1);
            write(body, line);
        });
}

void say(Player &player, CommandMessage &message)
{
    const ChatLine line = read(player, message);
    if (!message.failed() && !line.content.empty())
        tellEverybody(player.world, line);
}

void blowHorn(Player &player, CommandMessage &message)
{
    constexpr double HornPrice = 70;
    const ChatLine line = read(player, message);
    if (message.failed())
        return;
    // The second payment is tried only if the first fails, so a player with a CHAT_RADIO keeps his
    // gold.
    const bool paid = player.pay({{CHAT_RADIO, 1}}) || player.pay({{GOLD, HornPrice}});
    player.answer(CMD_STORE_HOUSE, STC_USE_MARQUEE_BACK, tutorial::UsePB(), paid ? Err_None : Err_Shop_Cond);
    if (paid)
        tellEverybody(player.world, line);
}

void history(Player &player, CommandMessage &message)
{
    const int type = message.ReadByte();
    // known counts the newest lines the phone already has. The reads happen in the order written,
    // known before count.
    const std::int64_t known = message.ReadInt(), count = std::clamp<std::int64_t>(message.ReadInt(), 0, 50);
    std::vector<const ChatLine *> lines;
    for (const ChatLine &line : player.world.chat)
        if (line.type == type)
            lines.push_back(&line);
    const std::int64_t end =
        std::max<std::int64_t>(std::int64_t(lines.size()) - std::max<std::int64_t>(known, 0), 0);
    const std::int64_t begin = std::max<std::int64_t>(end - count, 0);
    player.send(CMD_CHAT_MODULE, STC_CHAT_CACHE_BACK, [&](CommandMessage &body) {
        body.WriteByte(1);
        body.WriteByte(std::uint8_t(type));
        body.WriteInt(end - begin);
        for (std::int64_t i = begin; i < end; ++i)
            write(body, *lines[std::size_t(i)]);
    });
}
}

void chatRequests(Handlers &on)
{
    on.on(CMD_GAME_CHAT, CTS_USER_CHAT, say);
    on.on(CMD_STORE_HOUSE, CTS_USE_MARQUEE, blowHorn);
    on.on(CMD_CHAT_MODULE, CTS_CHAT_CACHE, history);
}
