#pragma once
#include "game/core/Manager.h"
#include "game/core/net/CmdPB.h"
#include "game/model/map/MapPoint.h"
#include <string>
#include <vector>

namespace tutorial
{
class CollectSitePB;
class PersonListPB;
class EnemyRemainingPB;
}

// A place on the map that the player wants to find again.
struct BookmarkRecord {
    MapPoint pos;
    std::string remark;
    collectType dataID = collectType::emptyType;
};

// Somebody who attacked the player, and the seconds until that is forgotten.
struct EnemyTime {
    std::int64_t playerID = 0, time = 0;
};

// The player's bookmarks on the map, and his enemies. The server keeps both.
class CollectSiteMgr : public Manager, public CmdHandler
{
public:
    CollectSiteMgr();
    void Refresh() override;

    const std::vector<BookmarkRecord> &getCollectList() const { return collectList; }
    const std::vector<std::int64_t> &getEnemyList() const { return enemyList; }
    const std::vector<EnemyTime> &getRemoveEnemyTimeList() const { return removeEnemyTimeList; }

    void sendCollectSite(MapPoint, const std::string &remark, collectType);
    void removeCollectSite(MapPoint);
    void removeEnemySite(std::int64_t playerID);
    // Ask for the lists.
    void getCollectSiteList() { send(CMD_GAME_INIT, CTS_SET_COLLECT_SITE_LIST); }
    void getEnemySiteList() { send(CMD_GAME_INIT, CTS_GET_ENEMYLIST); }

private:
    void collected(const tutorial::CollectSitePB &);
    void collectListArrived(const tutorial::CollectSitePB &);
    void collectRemoved(const tutorial::CollectSitePB &);
    void enemiesArrived(const tutorial::PersonListPB &);
    void enemyRemoved(const tutorial::PersonListPB &);
    void enemyTimesArrived(const tutorial::EnemyRemainingPB &);

    std::vector<BookmarkRecord> collectList;
    std::vector<std::int64_t> enemyList;
    std::vector<EnemyTime> removeEnemyTimeList;
};

CollectSiteMgr &collectSiteMgr();
