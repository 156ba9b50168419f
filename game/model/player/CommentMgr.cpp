/*
 * Keeps the walls by owner, the count of unread comments and the blacklist, all as the server
 * reports them. Posting, deleting and blocking change nothing here by themselves: the reply
 * reloads the wall or brings the new list. A wall is fetched in pages, each asked for when the one
 * before has arrived, and loads remembers which walls are under way. Views learn of the results
 * through events.
 */
#include "game/model/player/CommentMgr.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/TextRules.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
constexpr int PageSize = 20;

std::int64_t own()
{
    return playerMgr().GetPlayerid();
}
}

CommentMgr::CommentMgr()
{
    onGranted<Board>(CMD_COMMENTS_MODULE, STC_COMMENT_BACK, [this](const auto &reply) {
        load(reply.playerid());
        dispatchModuleEvent();
    });
    on(CMD_COMMENTS_MODULE, STC_NOTIFY_NEW_COMMENT, &CommentMgr::newCommentAnnounced);
    // The reloaded wall is the own one, whichever comment was deleted.
    onGranted<Board>(CMD_COMMENTS_MODULE, STC_DEL_COMMENT_BACK, [this](auto &) { LoadComments(); });
    on(CMD_COMMENTS_MODULE, STC_REQUEST_COMMENTS_BLACKLIST_BACK, &CommentMgr::blackListArrived);
    onGranted(CMD_COMMENTS_MODULE, STC_ADD_COMMENTS_BLACKLIST_BACK, &CommentMgr::blackListArrived);
    onGranted<Board>(CMD_COMMENTS_MODULE, STC_REMOVE_COMMENTS_BLACKLIST_BACK, [this](const auto &reply) {
        // The new list is taken over first, so that whoever hears of the removal already finds the
        // player gone from it. His id comes from RemoveBlockList(), which noted it when asking.
        blackListArrived(reply);
        gViewEvent().dispatch(event_blacklist_remove, PlayerUnblocked{removePlayerID});
        gViewEvent().dispatch(event_Delete_Blacklist_Mail_Back);
    });
}

void CommentMgr::Refresh()
{
    commentList.clear();
    loads.clear();
    blacklist.clear();
    newComment = 0;
    removePlayerID = 0;
}

void CommentMgr::LoadComments()
{
    load(own());
}

void CommentMgr::RequestOtherComments(std::int64_t playerID)
{
    load(playerID);
}

void CommentMgr::load(std::int64_t playerID)
{
    // While a wall is loading, a further request only marks it. pageArrived() then starts over, so
    // two loads never mix their pages in one list.
    if (const auto running = loads.find(playerID); running != loads.end())
        running->second = Again;
    else
        askForPage(playerID, 0);
}

void CommentMgr::askForPage(std::int64_t playerID, int begin)
{
    // This also clears an earlier Again, as the page asked for now will be newer than that
    // request.
    loads[playerID] = Once;
    Board request;
    request.set_begin(begin);
    request.set_size(PageSize);
    // The own wall has its own command and reply, and is asked for without a player id.
    const bool isOwn = playerID == own();
    if (!isOwn)
        request.set_playerid(playerID);
    fetch<Board>(CMD_COMMENTS_MODULE, isOwn ? CTS_LOAD_COMMENTS : CTS_REQUEST_OTHER_COMMENTS, request,
                 {.granted = [=, this](const Board &page) { pageArrived(playerID, begin, page); },
                  .refused =
                      [=, this](const Board &page) {
                          // The entry has to go when a request fails, too. Otherwise load() would
                          // take the wall for one still loading and never ask again.
                          loads.erase(playerID);
                          ErrHandle::Handle(page.err());
                      },
                  .lost = [=, this] { loads.erase(playerID); },
                  .reply = isOwn ? STC_LOAD_COMMENTS_BACK : STC_REQUEST_OTHER_COMMENTS_BACK});
}

void CommentMgr::pageArrived(std::int64_t playerID, int begin, const Board &page)
{
    std::vector<PlayerComment> &wall = commentList[playerID];
    // The old comments stay readable until the first page of the new load is there.
    if (begin == 0)
        wall.clear();
    for (const auto &row : page.messagelist())
        wall.push_back(
            {row.messageid(), row.playerid(), filterEmoji(row.playername()), filterEmoji(row.content())});

    // A new comment at the top shifts the others: the one at position 19 moves to 20, and the page
    // from 20 on would bring it twice. So the load begins again at 0, even if this page was the
    // last.
    if (loads[playerID] == Again)
        return askForPage(playerID, 0);
    // A full page may have more behind it. A wall of 45 comes as 20, 20 and 5, while one of 40
    // needs a third, empty page to end.
    if (page.messagelist_size() == PageSize)
        return askForPage(playerID, begin + PageSize);
    // Erased before the event, so that a listener who asks for this wall again starts a new load.
    loads.erase(playerID);
    gViewEvent().dispatch(event_refresh_comment_list, WallLoaded{playerID});
}

const std::vector<PlayerComment> *CommentMgr::GetComments(std::int64_t playerID)
{
    // Reading the own wall sends the event each time, even if nothing was unread. A listener of
    // event_new_comment that reads the own wall here would set it off again.
    if (!playerID || playerID == own()) {
        playerID = own();
        newComment = 0;
        gViewEvent().dispatch(event_new_comment);
    }
    // The list may still grow page by page, and Refresh() ends the pointer's life.
    return findIn(commentList, playerID);
}

void CommentMgr::Comment(std::int64_t playerID, const std::string &content)
{
    Board request;
    request.set_playerid(playerID);
    request.set_content(content);
    send(CMD_COMMENTS_MODULE, CTS_COMMENT, request);
}

void CommentMgr::newCommentAnnounced()
{
    // Counted before the event, so that listeners see the new number. Loading the wall doesn't
    // reset it, only reading does.
    ++newComment;
    gViewEvent().dispatch(event_new_comment);
    LoadComments();
}

void CommentMgr::DelComment(std::int64_t messageID)
{
    Board request;
    request.add_messagelist()->set_messageid(messageID);
    send(CMD_COMMENTS_MODULE, CTS_DEL_COMMENT, request);
}

void CommentMgr::ReqBlackList()
{
    fetch(CMD_COMMENTS_MODULE, CTS_REQUEST_COMMENTS_BLACKLIST);
}

void CommentMgr::AddBlackList(std::int64_t playerID)
{
    Board request;
    request.set_playerid(playerID);
    send(CMD_COMMENTS_MODULE, CTS_ADD_COMMENTS_BLACKLIST, request);
}

void CommentMgr::RemoveBlockList(std::int64_t playerID)
{
    removePlayerID = playerID;
    Board request;
    request.add_blacklist(playerID);
    send(CMD_COMMENTS_MODULE, CTS_REMOVE_COMMENTS_BLACKLIST, request);
}

void CommentMgr::blackListArrived(const Board &reply)
{
    // The reply carries the whole list and replaces the old one.
    if (takeOver(blacklist, {reply.blacklist().begin(), reply.blacklist().end()}))
        gViewEvent().dispatch(event_Delete_Blacklist_Mail_Back);
}
