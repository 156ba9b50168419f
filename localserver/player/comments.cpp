/*
 * Keeps the walls on which players and settlers are written to, and each player's list of those he
 * blocks. A player's wall lives in his own state, a settler's in a shared table of the world;
 * wallOf and changeWall hide the difference, the first for reading, the second for writing. A
 * comment passes the checks in comment, then write clears space with makeRoom, adds it under a new
 * id and tells the reader. The same Board message serves as request and reply.
 */
#include "game/core/constants/ErrDefine.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/eraseIf.h"
#include "localserver/firstToGo.h"
#include "localserver/map/Kingdom.h"
#include "localserver/player/player.h"
#include "localserver/player/player.pb.h"
#include "localserver/writing.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
using Board = tutorial::AllianceMessageBoardPB;

constexpr int Kept = 500; // on a player's wall, and on those of all settlers together

// A settler never reads his, but whoever has written there finds it again.
const saved::Wall &wallOf(const World &world, std::int64_t owner)
{
    if (const Player *ruler = world.find(owner))
        return ruler->state<saved::Wall>();
    // A settler without a wall gets the empty default, so reading creates no entry.
    const saved::Wall *settlers = findIn(world.state<saved::SettlersWalls>().byid(), owner);
    return settlers ? *settlers : saved::Wall::default_instance();
}

saved::Wall &changeWall(World &world, std::int64_t owner)
{
    if (Player *ruler = world.find(owner))
        return ruler->state<saved::Wall>();
    // The index creates the wall if there is none yet.
    return (*world.state<saved::SettlersWalls>().mutable_byid())[owner];
}

Board pageOf(const World &world, std::int64_t owner, const Board &request)
{
    Board page;
    page.set_playerid(owner);
    const auto &comments = wallOf(world, owner).comments();
    const int written = comments.size(), begin = std::clamp(request.begin(), 0, written);
    // A page holds at most 50, and a size of 0 or less counts as 1.
    const int end = std::min(written, begin + std::clamp(request.size(), 1, 50));
    page.set_begin(begin);
    // New comments are appended, so the index runs backwards to put the newest first. Of 120
    // comments, a page from 100 with size 50 ends at 120 and shows indexes 19 down to 0.
    for (int i = begin; i < end; ++i)
        *page.add_messagelist() = comments[written - 1 - i];
    return page;
}

Board ownWall(Player &player, const Board &request)
{
    return pageOf(player.world, player.id, request);
}

int otherWall(Player &player, Board &request)
{
    if (!Kingdom::isRuler(player.world, request.playerid()))
        return Err_Person;
    // The reply is written over the request, whose owner and range are read before the page
    // replaces it.
    request = pageOf(player.world, request.playerid(), request);
    return Err_None;
}

void makeRoom(const Player &writer, std::int64_t owner)
{
    struct Comment {
        std::int64_t id, writer, owner;
    };
    World &world = writer.world;
    std::vector<Comment> comments;
    const auto add = [&](std::int64_t itsOwner, const saved::Wall &wall) {
        for (const auto &comment : wall.comments())
            comments.push_back({comment.messageid(), comment.playerid(), itsOwner});
    };
    // A player's wall is counted alone, while those of the settlers share one limit, so writing to
    // one settler may remove a comment from another's wall.
    if (world.find(owner))
        add(owner, wallOf(world, owner));
    else
        for (const auto &[settler, wall] : std::as_const(world).state<saved::SettlersWalls>().byid())
            add(settler, wall);
    std::ranges::sort(comments, {}, &Comment::id);
    // Stops at 499, leaving room for the one that write is about to add.
    while (std::ssize(comments) >= Kept) {
        const auto old = firstToGo(
            comments, writer.id, [](auto &) { return true; }, &Comment::writer);
        saved::Wall &wall = changeWall(world, old->owner);
        eraseBy(*wall.mutable_comments(), old->id, &tutorial::BoardMessagePB::messageid);
        // A settler's wall left empty is dropped from the table; the reference to it must not be
        // used after that.
        if (wall.comments().empty() && !world.find(old->owner))
            world.state<saved::SettlersWalls>().mutable_byid()->erase(old->owner);
        comments.erase(old);
    }
}

void write(const Player &writer, std::int64_t owner, const std::string &words)
{
    World &world = writer.world;
    makeRoom(writer, owner);
    // Fetched only after makeRoom, which may have erased this very wall.
    auto &message = *changeWall(world, owner).add_comments();
    message.set_messageid(world.newID());
    message.set_playerid(writer.id);
    message.set_playername(writer.name());
    message.set_content(words);
    // Sends an empty message as a mere signal. A settler has no Player to tell, and a player isn't
    // told of his own words.
    if (const Player *reader = world.find(owner); reader && reader != &writer)
        reader->send(CMD_COMMENTS_MODULE, STC_NOTIFY_NEW_COMMENT, Board());
}

// A neighbour writes more on the player's wall than a page of it holds.
void visit(Player &host)
{
    constexpr int Comments = 25;
    const std::vector<Player *> residents = membersOf(host.world, settleResidents(host.world));
    const auto visitor =
        std::ranges::find_if(residents, [](const Player *each) { return isResident(*each); });
    // Without a resident to write them there are no comments at all.
    for (int i = 1; visitor != residents.end() && i <= Comments; ++i)
        write(**visitor, host.id, "Well fought! That was battle " + std::to_string(i) + ".");
}

int comment(Player &player, Board &order)
{
    constexpr std::size_t Longest = 100;
    const std::string words = std::exchange(*order.mutable_content(), {});
    const Player *owner = player.world.find(order.playerid());
    if (!Kingdom::isRuler(player.world, order.playerid()))
        return Err_Alliance_No_Player;
    // Only players can block; a settler has no Player and so no list to check.
    if (owner && blocks(*owner, player.id))
        return Err_Blocked_By_Player;
    if (words.empty() || !isFitToRead(words, Longest))
        return Err_Alliance_Text_Illegal;
    write(player, order.playerid(), words);
    return Err_None;
}

Board remove(Player &player, const Board &request)
{
    // Only the asker's own wall is searched, whichever player the request names.
    for (const auto &message : request.messagelist())
        eraseBy(*player.state<saved::Wall>().mutable_comments(), message.messageid(),
                &tutorial::BoardMessagePB::messageid);
    return {};
}

Board blockedBy(const Player &player)
{
    Board list;
    *list.mutable_blacklist() = player.state<saved::Wall>().blocked();
    return list;
}

Board block(Player &player, const Board &request)
{
    // Nobody can block himself, and an id already on the list isn't added twice.
    if (request.playerid() != player.id && !blocks(player, request.playerid()))
        player.state<saved::Wall>().add_blocked(request.playerid());
    return blockedBy(player);
}

Board unblock(Player &player, const Board &request)
{
    for (const std::int64_t id : request.blacklist())
        eraseBy(*player.state<saved::Wall>().mutable_blocked(), id);
    return blockedBy(player);
}
}

bool blocks(const Player &player, std::int64_t other)
{
    return std::ranges::count(player.state<saved::Wall>().blocked(), other) > 0;
}

void commentRules(Handlers &on)
{
    on.trouble("visit", visit);
    on.on(CMD_COMMENTS_MODULE, CTS_LOAD_COMMENTS, ownWall);
    on.order(CMD_COMMENTS_MODULE, CTS_REQUEST_OTHER_COMMENTS, otherWall);
    on.order(CMD_COMMENTS_MODULE, CTS_COMMENT, comment);
    on.on(CMD_COMMENTS_MODULE, CTS_DEL_COMMENT, remove);
    on.on(CMD_COMMENTS_MODULE, CTS_REQUEST_COMMENTS_BLACKLIST, blockedBy);
    on.on(CMD_COMMENTS_MODULE, CTS_ADD_COMMENTS_BLACKLIST, block);
    on.on(CMD_COMMENTS_MODULE, CTS_REMOVE_COMMENTS_BLACKLIST, unblock);
}
