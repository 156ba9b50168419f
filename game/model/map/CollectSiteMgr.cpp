/*
 * Keeps the player's bookmarks and enemies as local copies of what the server holds. The methods
 * that change something send a request and leave the lists alone; the handlers registered in the
 * constructor replace a list when an answer arrives, then dispatch an event for the views. Times
 * until an enemy is forgotten come in a separate notice and sit in their own map, keyed by player
 * id.
 */
#include "game/model/map/CollectSiteMgr.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/rules/map/WorldMapLT.h"
#include "proto/CollectSitePB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/globalcmd.h"

// The id alone decides: emptyType first, then the resource table, then the monster table. An id
// that neither table knows is taken for a city owner's.
collectType BookmarkRecord::kind() const
{
    if (dataID == int(collectType::emptyType))
        return collectType::emptyType;
    if (WorldMapLT::resource(dataID))
        return collectType::resType;
    return WorldMapLT::monster(dataID) ? collectType::monsterType : collectType::cityType;
}

CollectSiteMgr::CollectSiteMgr()
{
    on(CMD_GAME_INIT, STC_SET_COLLECT_SITE_LIST_BACK, &CollectSiteMgr::collectListArrived);
    on(CMD_GAME_INIT, STC_REMOVE_COLLECT_SITE_BACK, &CollectSiteMgr::collectListArrived);
    on(CMD_GAME_INIT, STC_GET_ENEMYLIST_BACK, &CollectSiteMgr::enemiesArrived);
    // Unlike enemiesArrived, this dispatches the event even when the list stays the same.
    on<tutorial::PersonListPB>(CMD_GAME_INIT, STC_DEL_ENEMY_BACK, [this](const auto &reply) {
        takeEnemies(reply);
        gViewEvent().dispatch(event_refresh_enemy_list);
    });
    // The notice replaces all times, so an enemy it leaves out has none afterwards and
    // getRemoveEnemyTime gives nothing for him.
    on<tutorial::EnemyRemainingPB>(CMD_GAME_INIT, STC_REMAINING_BACK, [this](const auto &notice) {
        removeEnemyTimeList.clear();
        for (const auto &entry : notice.remaininglist())
            removeEnemyTimeList[entry.playerid()] = TimeInfo(entry.time());
    });
}

void CollectSiteMgr::Refresh()
{
    collectList.clear();
    enemyList.clear();
    removeEnemyTimeList.clear();
}

std::optional<std::int64_t> CollectSiteMgr::getRemoveEnemyTime(std::int64_t playerID) const
{
    const auto *time = findIn(removeEnemyTimeList, playerID);
    return time ? std::optional(time->remaining()) : std::nullopt;
}

void CollectSiteMgr::getCollectSiteList()
{
    fetch(CMD_GAME_INIT, CTS_SET_COLLECT_SITE_LIST);
}

void CollectSiteMgr::getEnemySiteList()
{
    fetch(CMD_GAME_INIT, CTS_GET_ENEMYLIST);
}

void CollectSiteMgr::sendCollectSite(const BookmarkRecord &site)
{
    tutorial::SitePB request;
    write(*request.mutable_pos(), site.pos);
    request.set_remark(site.remark);
    request.set_dataid(site.dataID);
    // Granted or refused, the answer goes through the same handler, which reports errors and takes
    // the list. The remark is copied into the callback because site is a reference that may be
    // gone by the time the answer comes.
    const auto arrived = std::bind_front(&CollectSiteMgr::collectListArrived, this);
    ask<tutorial::CollectSitePB>(CMD_GAME_INIT, CTS_SET_COLLECT_SITE, request,
                                 {.granted =
                                      [=, name = site.remark](const auto &reply) {
                                          arrived(reply);
                                          screens().showToast(name, i18n("collect_ok"));
                                      },
                                  .refused = arrived,
                                  .reply = STC_SET_COLLECT_SITE_BACK});
}

void CollectSiteMgr::removeCollectSite(MapPoint pos)
{
    tutorial::SitePB request;
    write(*request.mutable_pos(), pos);
    send(CMD_GAME_INIT, CTS_REMOVE_COLLECT_SITE, request);
}

void CollectSiteMgr::removeEnemySite(std::int64_t playerID)
{
    // An empty optional doesn't equal 0, so an enemy without a known time passes by here.
    if (getRemoveEnemyTime(playerID) == 0) // it runs out only once
        removeEnemyTimeList.erase(playerID);
    tutorial::PersonInfoPB request;
    request.set_playerid(playerID);
    send(CMD_GAME_INIT, CTS_DEL_ENEMY, request);
}

void CollectSiteMgr::collectListArrived(const tutorial::CollectSitePB &reply)
{
    if (reply.err() == Err_Site_Exsit || reply.err() == Err_SiteNum)
        say(i18n("collect_title"),
            i18n(reply.err() == Err_SiteNum ? "collect_fullnum" : "collect_site_exsit"));
    else if (reply.err() != Err_None)
        ErrHandle::Handle(reply.err());
    // An error without sites says nothing about the bookmarks, so the old ones stay. An empty list
    // without an error does clear them.
    if (reply.err() != Err_None && reply.sitelist().empty())
        return;
    std::vector<BookmarkRecord> sites;
    for (const auto &site : reply.sitelist())
        sites.push_back({MapPoint(site.pos()), site.remark(), site.dataid()});
    if (takeOver(collectList, std::move(sites)))
        gViewEvent().dispatch(event_refresh_collect_list);
}

void CollectSiteMgr::takeEnemies(const tutorial::PersonListPB &reply)
{
    // The same rule as for bookmarks: a refusal that brings no ids leaves the list as it was.
    if (ErrHandle::isGranted(reply.err()) || !reply.playerlistid().empty())
        enemyList = {reply.playerlistid().begin(), reply.playerlistid().end()};
}

void CollectSiteMgr::enemiesArrived(const tutorial::PersonListPB &reply)
{
    // Copied first, because takeEnemies overwrites the list that the comparison needs.
    const std::vector<std::int64_t> before = enemyList;
    takeEnemies(reply);
    if (enemyList != before)
        gViewEvent().dispatch(event_refresh_enemy_list);
}
