#include "localserver/chat/chat.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/chat.h"
#include "game/core/constants/objectCateID.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/chat.pb.h"

namespace
{
using ChatLine = saved::Chat::Line;

// A line as the phones send it. Who speaks is the server's word, not the line's.
ChatLine read(const Player &player, CommandMessage &message)
{
    ChatLine line;
    line.set_type(message.ReadByte());
    line.set_form(message.ReadByte());
    message.ReadInt();
    message.ReadString();
    line.set_playerid(player.id);
    line.set_name(player.name());
    line.set_content(message.ReadString());
    line.set_viplevel(message.ReadByte());
    line.set_messageid(message.ReadInt());
    line.set_vip(message.ReadByte());
    line.set_alliancename(message.ReadString());
    line.set_alliancepost(message.ReadInt());
    message.ReadInt();
    line.set_allianceid(allianceOf(player));
    line.set_icon(message.ReadInt());
    line.set_time(message.ReadString());
    line.set_bubble(message.ReadInt());
    return line;
}

void write(CommandMessage &body, const ChatLine &line)
{
    body.WriteByte(line.type());
    body.WriteByte(line.form());
    body.WriteInt(line.playerid());
    body.WriteString(line.name());
    body.WriteString(line.content());
    body.WriteString(line.time());
    body.WriteByte(line.viplevel());
    body.WriteInt(line.messageid());
    body.WriteByte(line.vip());
    body.WriteString(line.alliancename());
    body.WriteInt(line.alliancepost());
    body.WriteInt(line.allianceid());
    body.WriteInt(line.icon());
    body.WriteInt(line.bubble());
}

// What is said in an alliance stays in it.
bool mayRead(const Player &player, const ChatLine &line)
{
    return line.type() != int(UNION_CHAT) || (allianceOf(player) && line.allianceid() == allianceOf(player));
}

void tellEverybody(World &world, const ChatLine &line)
{
    constexpr int Kept = 200;
    auto &lines = *world.state<saved::Chat>().mutable_lines();
    *lines.Add() = line;
    if (lines.size() > Kept)
        lines.erase(lines.begin());
    for (const auto &[id, player] : world.everybody())
        if (mayRead(*player, line))
            player->send(CMD_GAME_CHAT, STC_USER_CHAT_BACK, [&](CommandMessage &body) {
                body.WriteByte(1);
                write(body, line);
            });
}

void welcome(Player &player, Start)
{
    if (player.world.state<saved::Chat>().lines_size())
        return;
    ChatLine line;
    line.set_type(int(COUNTRY_CHAT));
    line.set_playerid(1);
    line.set_name("Layla");
    line.set_content("Welcome, neighbour! Who rides with me?");
    line.set_time(serverTimeText(player.world.now()));
    tellEverybody(player.world, line);
}

void say(Player &player, CommandMessage &message)
{
    const ChatLine line = read(player, message);
    if (!message.failed() && !line.content().empty())
        tellEverybody(player.world, line);
}

void blowHorn(Player &player, CommandMessage &message)
{
    constexpr double HornPrice = 70;
    const ChatLine line = read(player, message);
    if (message.failed())
        return;
    const bool paid = player.pay({{CHAT_RADIO, 1}}) || player.pay({{GOLD, HornPrice}});
    player.answer(CMD_STORE_HOUSE, STC_USE_MARQUEE_BACK, tutorial::UsePB(), paid ? Err_None : Err_Shop_Cond);
    if (paid)
        tellEverybody(player.world, line);
}

void history(Player &player, CommandMessage &message)
{
    const int type = message.ReadByte();
    const std::int64_t known = message.ReadInt(), count = std::clamp<std::int64_t>(message.ReadInt(), 0, 50);
    std::vector<const ChatLine *> lines;
    for (const ChatLine &line : player.world.state<saved::Chat>().lines())
        if (line.type() == type && mayRead(player, line))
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

void tellAlliance(Player &player, ChatFormal form, ChatCate kind, const std::string &content)
{
    ChatLine line;
    line.set_type(int(UNION_CHAT));
    line.set_form(int(form));
    line.set_messageid(int(kind));
    line.set_playerid(player.id);
    line.set_name(player.name());
    line.set_icon(player.count(ICON));
    line.set_allianceid(allianceOf(player));
    line.set_alliancepost(postOf(player));
    line.set_content(content);
    line.set_time(serverTimeText(player.world.now()));
    tellEverybody(player.world, line);
}

void chatRules(Handlers &on)
{
    on.newRole(welcome);
    on.on(CMD_GAME_CHAT, CTS_USER_CHAT, say);
    on.on(CMD_STORE_HOUSE, CTS_USE_MARQUEE, blowHorn);
    on.on(CMD_CHAT_MODULE, CTS_CHAT_CACHE, history);
}
