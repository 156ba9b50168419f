/*
 * Runs the message walls. A player's wall holds its newest message first, and blocked holds the
 * IDs of those who may not write there. Both ways of reading a wall go through sendPage; comment
 * adds to the owner's wall and notifies him; block and unblock end in sendBlocked, which returns
 * the full list.
 */
#include "engine/time/Scheduler.h"
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/World.h"

namespace
{
using Board = tutorial::AllianceMessageBoardPB;

void sendPage(Player &reader, const Player &owner, const Board &request, int action)
{
    Board page;
    page.set_playerid(owner.id);
    // The request is cut to what exists: with 120 messages, begin 100 and size 50 give 100 to 119,
    // and begin 200 gives an empty page at 120. A size of 0 or less counts as 1.
    const int written = int(owner.wall.size()), begin = std::clamp(request.begin(), 0, written);
    const int end = std::min(written, begin + std::clamp(request.size(), 1, 50));
    page.set_begin(begin);
    for (int i = begin; i < end; ++i)
        *page.add_messagelist() = owner.wall[std::size_t(i)];
    reader.answer(CMD_COMMENTS_MODULE, action, page, Err_None);
}

void ownWall(Player &player, const Board &request)
{
    sendPage(player, player, request, STC_LOAD_COMMENTS_BACK);
}

void otherWall(Player &player, const Board &request)
{
    if (const Player *owner = player.world.find(request.playerid()))
        return sendPage(player, *owner, request, STC_REQUEST_OTHER_COMMENTS_BACK);
    player.answer(CMD_COMMENTS_MODULE, STC_REQUEST_OTHER_COMMENTS_BACK, request, Err_Person);
}

void comment(Player &player, const Board &request)
{
    constexpr std::size_t Longest = 600; // bytes
    Board reply;
    reply.set_playerid(request.playerid());
    Player *owner = player.world.find(request.playerid());
    // owner is tested first because the next test uses it. An unknown owner, a blocked writer and
    // an empty or overlong text all get the same Err_Person.
    const bool allowed = owner && !owner->blocked.contains(player.id) && !request.content().empty() &&
                         request.content().size() <= Longest;
    if (allowed) {
        tutorial::BoardMessagePB message;
        message.set_messageid(player.world.newID());
        message.set_playerid(player.id);
        message.set_playername(player.name);
        message.set_content(request.content());
        // Put in front, so that begin 0 in sendPage is the latest message.
        owner->wall.insert(owner->wall.begin(), message);
        if (owner != &player)
            owner->send(CMD_COMMENTS_MODULE, STC_NOTIFY_NEW_COMMENT, Board());
    }
    player.answer(CMD_COMMENTS_MODULE, STC_COMMENT_BACK, reply, allowed ? Err_None : Err_Person);
}

void remove(Player &player, const Board &request)
{
    // Searches the player's own wall alone: he can remove what others wrote there, but nothing
    // from their walls. Unknown IDs are passed over.
    for (const auto &message : request.messagelist())
        std::erase_if(player.wall, [&](const auto &mine) { return mine.messageid() == message.messageid(); });
    player.answer(CMD_COMMENTS_MODULE, STC_DEL_COMMENT_BACK, Board(), Err_None);
}

void sendBlocked(Player &player, int action)
{
    Board list;
    for (const std::int64_t id : player.blocked)
        list.add_blacklist(id);
    player.answer(CMD_COMMENTS_MODULE, action, list, Err_None);
}

void blockList(Player &player)
{
    sendBlocked(player, STC_REQUEST_COMMENTS_BLACKLIST_BACK);
}

void block(Player &player, const Board &request)
{
    // Blocking stops later messages; those already on the wall stay. His own ID is passed over,
    // yet the list is still sent.
    if (request.playerid() != player.id)
        player.blocked.insert(request.playerid());
    sendBlocked(player, STC_ADD_COMMENTS_BLACKLIST_BACK);
}

void unblock(Player &player, const Board &request)
{
    // Takes several IDs from the blacklist field, while block takes one from playerid.
    for (const std::int64_t id : request.blacklist())
        player.blocked.erase(id);
    sendBlocked(player, STC_REMOVE_COMMENTS_BLACKLIST_BACK);
}
}

void commentRequests(Handlers &on)
{
    on.on(CMD_COMMENTS_MODULE, CTS_LOAD_COMMENTS, ownWall);
    on.on(CMD_COMMENTS_MODULE, CTS_REQUEST_OTHER_COMMENTS, otherWall);
    on.on(CMD_COMMENTS_MODULE, CTS_COMMENT, comment);
    on.on(CMD_COMMENTS_MODULE, CTS_DEL_COMMENT, remove);
    on.on(CMD_COMMENTS_MODULE, CTS_REQUEST_COMMENTS_BLACKLIST, blockList);
    on.on(CMD_COMMENTS_MODULE, CTS_ADD_COMMENTS_BLACKLIST, block);
    on.on(CMD_COMMENTS_MODULE, CTS_REMOVE_COMMENTS_BLACKLIST, unblock);
}
