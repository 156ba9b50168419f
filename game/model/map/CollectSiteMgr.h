#pragma once
#include "game/core/MapPoint.h"
#include "game/core/ModuleMgr.h"
#include "game/core/TimeInfo.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/questions.h"
#include "proto/CollectSitePB.fwd.h"
#include "proto/PlayInfoPB.fwd.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

// A place on the map that the player wants to find again.
struct BookmarkRecord {
    MapPoint pos;
    std::string remark;
    // What stood there: the block id of a field or monster, the owner of a city, or emptyType.
    std::int64_t dataID = int(collectType::emptyType);

    collectType kind() const;
    bool operator==(const BookmarkRecord &) const = default;
};

inline constexpr ViewEvent<> event_refresh_collect_list, event_refresh_enemy_list;

// The player's bookmarks on the map, and his enemies. The server keeps both.
class CollectSiteMgr : public Manager, public CmdHandler
{
public:
    CollectSiteMgr();
    void Refresh() override;

    const std::vector<BookmarkRecord> &getCollectList() const { return collectList; }
    const std::vector<std::int64_t> &getEnemyList() const { return enemyList; }
    // Seconds until the attack of this enemy is forgotten; nothing when the server hasn't said.
    std::optional<std::int64_t> getRemoveEnemyTime(std::int64_t playerID) const;

    void sendCollectSite(const BookmarkRecord &);
    void removeCollectSite(MapPoint);
    void removeEnemySite(std::int64_t playerID);
    // Ask for the lists.
    void getCollectSiteList();
    void getEnemySiteList();

private:
    void collectListArrived(const tutorial::CollectSitePB &);
    void takeEnemies(const tutorial::PersonListPB &);
    void enemiesArrived(const tutorial::PersonListPB &);

    std::vector<BookmarkRecord> collectList;
    std::vector<std::int64_t> enemyList;
    std::map<std::int64_t, TimeInfo> removeEnemyTimeList;
};

inline constexpr auto &collectSiteMgr = sharedMgr<CollectSiteMgr>;
