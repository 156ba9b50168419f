#include "game/model/map/CollectSiteMgr.h"
#include "game/core/ErrHandle.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "proto/CollectSitePB.pb.h"
#include "proto/PlayInfoPB.pb.h"

CollectSiteMgr &collectSiteMgr()
{
    return sharedMgr<CollectSiteMgr>();
}

CollectSiteMgr::CollectSiteMgr()
{
    on(CMD_GAME_INIT, STC_SET_COLLECT_SITE_BACK, &CollectSiteMgr::collected);
    on(CMD_GAME_INIT, STC_SET_COLLECT_SITE_LIST_BACK, &CollectSiteMgr::collectListArrived);
    on(CMD_GAME_INIT, STC_REMOVE_COLLECT_SITE_BACK, &CollectSiteMgr::collectRemoved);
    on(CMD_GAME_INIT, STC_GET_ENEMYLIST_BACK, &CollectSiteMgr::enemiesArrived);
    on(CMD_GAME_INIT, STC_DEL_ENEMY_BACK, &CollectSiteMgr::enemyRemoved);
    on(CMD_GAME_INIT, STC_REMAINING_BACK, &CollectSiteMgr::enemyTimesArrived);
}

void CollectSiteMgr::Refresh()
{
    collectList.clear();
    enemyList.clear();
    removeEnemyTimeList.clear();
}

void CollectSiteMgr::sendCollectSite(MapPoint pos, const std::string &remark, collectType kind)
{
    tutorial::SitePB request;
    request.mutable_pos()->set_x(pos.x);
    request.mutable_pos()->set_y(pos.y);
    request.set_remark(remark);
    request.set_dataid(int(kind));
    send(CMD_GAME_INIT, CTS_SET_COLLECT_SITE, request);
}

void CollectSiteMgr::removeCollectSite(MapPoint pos)
{
    tutorial::SitePB request;
    request.mutable_pos()->set_x(pos.x);
    request.mutable_pos()->set_y(pos.y);
    send(CMD_GAME_INIT, CTS_REMOVE_COLLECT_SITE, request);
}

void CollectSiteMgr::removeEnemySite(std::int64_t playerID)
{
    tutorial::PersonInfoPB request;
    request.set_playerid(playerID);
    send(CMD_GAME_INIT, CTS_DEL_ENEMY, request);
}

void CollectSiteMgr::collected(const tutorial::CollectSitePB &reply)
{
    if (reply.err() == Err_Site_Exsit || reply.err() == Err_SiteNum)
        ErrHandle::PopupTip(
            {.title = i18n("collect_title"),
             .content = i18n(reply.err() == Err_SiteNum ? "collect_fullnum" : "collect_site_exsit")});
    else if (reply.err() != Err_None)
        return ErrHandle::Handle(reply.err()); // and the list stays
    else
        screens().showTip(i18n("collect_done"));
    collectListArrived(reply);
}

void CollectSiteMgr::collectListArrived(const tutorial::CollectSitePB &reply)
{
    collectList.clear();
    for (const auto &site : reply.sitelist())
        collectList.push_back({MapPoint(site.pos()), site.remark(), collectType(site.dataid())});
}

void CollectSiteMgr::collectRemoved(const tutorial::CollectSitePB &reply)
{
    collectListArrived(reply);
    gViewEvent().dispatch(event_refresh_collect_list);
    screens().stopWaiting();
}

void CollectSiteMgr::enemiesArrived(const tutorial::PersonListPB &reply)
{
    enemyList = {reply.playerlistid().begin(), reply.playerlistid().end()};
    gViewEvent().dispatch(event_refresh_collect_list);
    screens().stopWaiting();
}

void CollectSiteMgr::enemyRemoved(const tutorial::PersonListPB &reply)
{
    enemyList = {reply.playerlistid().begin(), reply.playerlistid().end()};
    gViewEvent().dispatch(event_refresh_enemy_list);
    screens().stopWaiting();
}

void CollectSiteMgr::enemyTimesArrived(const tutorial::EnemyRemainingPB &notice)
{
    removeEnemyTimeList.clear();
    for (const auto &entry : notice.remaininglist())
        removeEnemyTimeList.push_back({entry.playerid(), entry.time()});
}
