#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/questions.h"
#include "proto/AllianceMessageBoardPB.fwd.h"
#include <map>
#include <set>
#include <string>
#include <vector>

// What one player wrote on another's wall.
struct PlayerComment {
    std::int64_t messageID = 0, playerID = 0;
    std::string playerName, content;
};

// A wall has been loaded.
struct WallLoaded {
    std::int64_t PlayerID = 0;
};
inline constexpr ViewEvent<WallLoaded> event_refresh_comment_list;
struct PlayerUnblocked {
    std::int64_t playerID = 0;
};
inline constexpr ViewEvent<PlayerUnblocked> event_blacklist_remove;

inline constexpr ViewEvent<> event_new_comment;
// The player wants to hear of others than before.
inline constexpr ViewEvent<> event_Delete_Blacklist_Mail_Back;

// The walls on which players write to each other, and whom this player doesn't want to hear of.
class CommentMgr : public Manager, public CmdHandler, public ModuleEvent<>
{
public:
    CommentMgr();
    void Refresh() override;

    // Loads a wall from its newest comment on; without an id, the own one.
    void RequestOtherComments(std::int64_t playerID);
    void LoadComments();
    // What is known of a wall; nothing before it was loaded. Reading the own one counts its news as read.
    const std::vector<PlayerComment> *GetComments(std::int64_t playerID = 0);
    int getNewComment() const { return newComment; }

    // The module event tells that it was posted.
    void Comment(std::int64_t playerID, const std::string &content);
    void DelComment(std::int64_t messageID);

    void ReqBlackList();
    void AddBlackList(std::int64_t playerID);
    void RemoveBlockList(std::int64_t playerID);
    bool CheckInBlackList(std::int64_t playerID) const { return blacklist.contains(playerID); }
    std::vector<std::int64_t> getBlackList() const { return {blacklist.begin(), blacklist.end()}; }

private:
    using Board = tutorial::AllianceMessageBoardPB;

    // A wall comes page by page, one page at a time.
    enum Load { Once, Again }; // again: something was written meanwhile
    void load(std::int64_t playerID);
    void askForPage(std::int64_t playerID, int begin);
    void pageArrived(std::int64_t playerID, int begin, const Board &);

    void newCommentAnnounced();
    void blackListArrived(const Board &);

    std::map<std::int64_t, std::vector<PlayerComment>> commentList; // by the wall's owner
    std::map<std::int64_t, Load> loads;
    std::set<std::int64_t> blacklist;
    int newComment = 0;
    std::int64_t removePlayerID = 0;
};

inline constexpr auto &commentMgr = sharedMgr<CommentMgr>;
