#pragma once
#include "game/core/ViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "proto/AllianceBasePB.fwd.h"
#include "proto/AllianceMessageBoardPB.fwd.h"
#include "proto/PlayInfoPB.fwd.h"
#include <map>
#include <string>
#include <vector>

// What somebody has written on an alliance's board.
struct BoardEntry {
    std::int64_t messageID = 0, playerID = 0;
    std::string playerName, content;
    std::int64_t interval = 0; // its age in seconds, when it was loaded
};

inline constexpr ViewEvent<> event_refresh_message_board, event_leave_message_board_success,
    event_Delete_alliancemessage;
inline constexpr ViewEvent<> event_set_alliancebadge_success, event_refresh_neighbor_list;

// How alliances face the world: their message boards, the own badge, and the neighbours whom it may invite.
// Where an alliance may be left out, it is the player's own.
class AllianceBoardMgr : public Manager, public CmdHandler
{
public:
    AllianceBoardMgr();
    void Refresh() override;

    void LoadAllianceMessageBoard(int begin, std::int64_t aid = 0);
    void LeaveAllianceMessage(const std::string &content, std::int64_t aid = 0);
    void DelAllianceMessage(std::int64_t messageID);
    // Ids, newest first.
    std::vector<std::int64_t> AllianceMessageList(std::int64_t aid = 0) const;
    const BoardEntry *getMsgByMID(std::int64_t aid, std::int64_t messageID) const;

    AllianceResult SetAllianceBadge(int topUrl, int bottomUrl);

    void ReqNeighborList();
    const std::vector<std::int64_t> &GetNeighborList() const { return neighborList; }

private:
    using Board = std::map<std::int64_t, BoardEntry, std::greater<>>;

    void boardArrived(const tutorial::AllianceMessageBoardPB &);
    void deleted(const tutorial::AllianceMessageBoardPB &);
    void somebodyWrote() {} // a board is loaded when it is opened
    void SetAllianceBadgeRsp(const tutorial::AllianceBasePB &);

    std::map<std::int64_t, Board> messageList; // by alliance
    std::vector<std::int64_t> neighborList;
};

inline constexpr auto &allianceBoardMgr = sharedMgr<AllianceBoardMgr>;
