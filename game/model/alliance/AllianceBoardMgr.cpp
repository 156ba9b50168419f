/*
 * Keeps the message boards of alliances, one per alliance id, and the list of the player's
 * neighbours, and sends the order for a new badge. Requests go out with fetch or send, and the
 * handlers registered in the constructor put the answers into messageList or neighborList before
 * they dispatch an event. The methods that read the boards never ask the server, so a board has to
 * be loaded first. A confirmed badge is not kept here but written into the alliance record of
 * allianceBaseMgr.
 */
#include "game/model/alliance/AllianceBoardMgr.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/AllianceBasePB.pb.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/globalcmd.h"

AllianceBoardMgr::AllianceBoardMgr()
{
    // boardArrived and deleted test err themselves, because they dispatch their event after a
    // refusal too.
    on(CMD_ALLIANCE_MODULE, STC_LOAD_ALLIANCE_MESSAGE_BOARD_BACK, &AllianceBoardMgr::boardArrived);
    onGranted<tutorial::AllianceMessageBoardPB>(
        CMD_ALLIANCE_MODULE, STC_LEAVE_A_ALLIANCE_MESSAGE_BACK,
        [](auto &) { gViewEvent().dispatch(event_leave_message_board_success); });
    on(CMD_ALLIANCE_MODULE, STC_DEL_ALLIANCE_MESSAGE_BACK, &AllianceBoardMgr::deleted);
    on(CMD_ALLIANCE_MODULE, STC_NOTICE_NEW_ALLIANCE_MESSAGE, &AllianceBoardMgr::somebodyWrote);
    onGranted(CMD_ALLIANCE_MODULE, STC_SET_ALLIANCE_BADGE_BACK, &AllianceBoardMgr::SetAllianceBadgeRsp);
    // Neighbours travel under CMD_GAME_ALLIANCE, unlike the rest; ReqNeighborList has to use the
    // same command. Each answer replaces the whole list.
    onGranted<tutorial::PersonListPB>(CMD_GAME_ALLIANCE, STC_GET_NEIGHBOR_BACK, [this](const auto &reply) {
        neighborList.assign(reply.playerlistid().begin(), reply.playerlistid().end());
        gViewEvent().dispatch(event_refresh_neighbor_list);
    });
}

void AllianceBoardMgr::Refresh()
{
    messageList.clear();
    neighborList.clear();
}

void AllianceBoardMgr::LoadAllianceMessageBoard(int begin, std::int64_t aid)
{
    tutorial::AllianceMessageBoardPB request;
    request.set_allianceid(allianceBaseMgr().orOwn(aid));
    // A begin of 0 asks for the first page, and boardArrived treats that page differently from
    // later ones.
    request.set_begin(begin);
    request.set_size(0);
    fetch(CMD_ALLIANCE_MODULE, CTS_LOAD_ALLIANCE_MESSAGE_BOARD, request);
}

void AllianceBoardMgr::boardArrived(const tutorial::AllianceMessageBoardPB &reply)
{
    if (ErrHandle::isGranted(reply.err())) {
        Board page;
        for (const auto &entry : reply.messagelist())
            page[entry.messageid()] = {entry.messageid(), entry.playerid(), entry.playername(),
                                       entry.content(), entry.interval()};
        // What a first page lacks, from its oldest entry on, was deleted meanwhile.
        Board &board = messageList[reply.allianceid()];
        // Take a board ordered newest first with 9 8 7 6 5 and a first page of 9 7: the entries 9,
        // 8 and 7 are erased, 6 and 5 stay, and the merge gives 9 7 6 5, without the deleted 8. An
        // empty first page clears the board. Later pages erase nothing.
        if (reply.begin() == 0)
            board.erase(board.begin(), page.empty() ? board.end() : board.upper_bound(page.rbegin()->first));
        // merge takes over only the ids that the page lacks, so for an id in both the fresh entry
        // wins. Merging the page into the board would keep the old one.
        page.merge(board);
        board = std::move(page);
    }
    gViewEvent().dispatch(event_refresh_message_board);
}

void AllianceBoardMgr::LeaveAllianceMessage(const std::string &content, std::int64_t aid)
{
    tutorial::AllianceMessageBoardPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    request.set_allianceid(allianceBaseMgr().orOwn(aid));
    request.set_content(content);
    send(CMD_ALLIANCE_MODULE, CTS_LEAVE_A_ALLIANCE_MESSAGE, request);
}

void AllianceBoardMgr::DelAllianceMessage(std::int64_t messageID)
{
    tutorial::AllianceMessageBoardPB request;
    request.set_playerid(playerMgr().GetPlayerid());
    request.add_messagelist()->set_messageid(messageID);
    send(CMD_ALLIANCE_MODULE, CTS_DEL_ALLIANCE_MESSAGE, request);
}

void AllianceBoardMgr::deleted(const tutorial::AllianceMessageBoardPB &reply)
{
    // The answer names the messages that are gone but is applied to the player's own board, the
    // only one from which this class deletes. An id that isn't stored does no harm.
    if (ErrHandle::isGranted(reply.err()))
        for (const auto &entry : reply.messagelist())
            messageList[allianceBaseMgr().GetAllianceID()].erase(entry.messageid());
    gViewEvent().dispatch(event_Delete_alliancemessage);
}

std::vector<std::int64_t> AllianceBoardMgr::AllianceMessageList(std::int64_t aid) const
{
    std::vector<std::int64_t> ids;
    // The ids come in the order of the board's keys; an aid of 0 means the own alliance.
    for (const auto &[id, entry] : valueIn(messageList, allianceBaseMgr().orOwn(aid)))
        ids.push_back(id);
    return ids;
}

const BoardEntry *AllianceBoardMgr::getMsgByMID(std::int64_t aid, std::int64_t messageID) const
{
    // The result points to the stored entry. boardArrived replaces entries when a page comes, so
    // look it up again rather than keep it.
    return findIn(valueIn(messageList, aid), messageID);
}

AllianceResult AllianceBoardMgr::SetAllianceBadge(int topUrl, int bottomUrl)
{
    // The same check and results as orderIf gives, made here because that method is private to
    // allianceBaseMgr's class.
    if (!allianceBaseMgr().CheckPositionAuthority(AllianceRights::Operation::SetBadge)) {
        ErrHandle::Handle(Err_Alliance_No_Right);
        return AllianceResult::PlayerOperationLimited;
    }
    tutorial::AllianceBasePB request;
    request.set_cid(playerMgr().GetPlayerid());
    request.set_topurl(topUrl);
    request.set_bottomurl(bottomUrl);
    send(CMD_ALLIANCE_MODULE, CTS_SET_ALLIANCE_BADGE, request);
    return AllianceResult::PlayerOperationNeedServerResponse;
}

void AllianceBoardMgr::SetAllianceBadgeRsp(const tutorial::AllianceBasePB &reply)
{
    // The record takes the badge from the answer before the event goes out, so that listeners draw
    // the new one.
    allianceBaseMgr().UpdateLocalAllianceInfo([&](AllianceInfo &alliance) {
        alliance.topUrl = reply.topurl();
        alliance.bottomUrl = reply.bottomurl();
    });
    gViewEvent().dispatch(event_set_alliancebadge_success);
    say(i18n("tip_change_success"));
}

void AllianceBoardMgr::ReqNeighborList()
{
    fetch(CMD_GAME_ALLIANCE, CTS_GET_NEIGHBOR, tutorial::PersonListPB());
}
