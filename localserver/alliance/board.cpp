// The alliances' message boards: everybody may read them, and write there unless he is blocked.
#include "game/core/constants/ErrDefine.h"
#include "game/core/text/TextRules.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/alliance/membershipRules.h"
#include "localserver/eraseIf.h"
#include "localserver/firstToGo.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include <algorithm>
#include <string>

namespace
{
using Board = tutorial::AllianceMessageBoardPB;
// For each alliance: at 500 entries one goes before the next is added, so the board stays at 500.
constexpr int Kept = 500;

// Creates an empty board when the alliance has none yet, so load(), which must change nothing,
// reads the const state instead.
auto &entriesOf(World &world, std::int64_t aid)
{
    return *(*world.state<saved::Boards>().mutable_byalliance())[aid].mutable_entries();
}

int load(Player &player, const Board &request, Board &reply)
{
    const World &world = player.world;
    reply.set_allianceid(request.allianceid());
    const auto &boards = world.state<saved::Boards>().byalliance();
    // An alliance on whose board nobody has written has no entry here; the list then stays empty,
    // which is no error.
    if (const auto *board = findIn(boards, request.allianceid()))
        for (const auto &entry : board->entries()) {
            auto &message = *reply.add_messagelist();
            message.set_messageid(entry.id());
            message.set_playerid(entry.author());
            message.set_playername(world.find(entry.author())->name());
            message.set_content(entry.content());
            // An age, not a date, cut to whole seconds: written at 1000 and read at 1090.7, it is
            // 90.
            message.set_interval(std::int64_t(world.now() - entry.writtenat()));
        }
    return findAlliance(world, request.allianceid()) ? Err_None : Err_Alliance_Not_Found;
}

// The first reason found is the answer. Membership isn't asked for, so strangers may write as
// well.
int refusalToWrite(const Player &player, const Board &request)
{
    const saved::Alliance *alliance = findAlliance(player.world, request.allianceid());
    if (!alliance)
        return Err_Alliance_Not_Found;
    if (std::ranges::count(alliance->blocked(), player.id))
        return Err_Alliance_Blocked;
    if (getStringByByteNum(request.content()) > AllianceRights::BoardMessageWidth)
        return Err_Alliance_Text_Too_Long;
    // Empty text is refused here and never reaches refusalOfText().
    return request.content().empty() ? Err_Alliance_Text_Illegal : refusalOfText(request.content());
}

int post(Player &player, const Board &message)
{
    if (const int refusal = refusalToWrite(player, message))
        return refusal;
    writeOnBoard(player, message.allianceid(), message.content());
    // The notice has an empty body: it tells that something is new, not what. It goes to the
    // members of the board's alliance, even when the writer belongs to another.
    sendToMembers(player.world, message.allianceid(), CMD_ALLIANCE_MODULE, STC_NOTICE_NEW_ALLIANCE_MESSAGE,
                  Board());
    return Err_None;
}

// Only from the own alliance's board, whatever the ids are.
int strike(Player &player, const Board &order)
{
    if (!may(player, AllianceRights::Operation::ApproveApply))
        return Err_Alliance_No_Right;
    // Ids that aren't on this board are passed over, and the answer is still Err_None.
    eraseIf(entriesOf(player.world, allianceOf(player)), [&](const saved::Boards::Entry &entry) {
        return std::ranges::count(order.messagelist(), entry.id(), &tutorial::BoardMessagePB::messageid) > 0;
    });
    return Err_None;
}
}

// With secondsAgo an entry is dated back: given 3600, load() shows it as an hour old from the
// start. The checks of refusalToWrite() aren't made here, so a caller with a player's text makes
// them first, as post() does.
void writeOnBoard(Player &author, std::int64_t aid, const std::string &content, double secondsAgo)
{
    auto &entries = entriesOf(author.world, aid);
    if (entries.size() >= Kept)
        entries.erase(firstToGo(
            entries, author.id, [](auto &) { return true; }, &saved::Boards::Entry::author));
    auto &entry = *entries.Add();
    // Drawn from the world's ids, which are used once, so strike() can't hit two entries with one
    // id.
    entry.set_id(author.world.newID());
    entry.set_author(author.id);
    entry.set_content(content);
    entry.set_writtenat(author.world.now() - secondsAgo);
}

void boardRules(Handlers &on)
{
    on.order(CMD_ALLIANCE_MODULE, CTS_LOAD_ALLIANCE_MESSAGE_BOARD, load);
    on.order(CMD_ALLIANCE_MODULE, CTS_LEAVE_A_ALLIANCE_MESSAGE, post);
    on.order(CMD_ALLIANCE_MODULE, CTS_DEL_ALLIANCE_MESSAGE, strike);
}
