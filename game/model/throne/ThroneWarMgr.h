#pragma once
#include "game/core/MapPoint.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/TimeInfo.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/core/tables/TableCell.h"
#include "proto/AllianceThroneWarPB.fwd.h"
#include "proto/WorldMapPB.fwd.h"
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// Who holds the titles has changed.
struct TitleChange {
    int titleID = 0; // 0: any of them
};
inline constexpr ViewEvent<TitleChange> event_throne_Title_refresh;

// What a place, or a band of places such as "4-5", wins in the war.
struct ThroneReward {
    std::string rank;
    PairList award;
};

inline constexpr ViewEvent<std::string> event_update_battle_notice; // the king's word to the kingdom
inline constexpr ViewEvent<> event_set_throne_flag, event_change_throne_flag;

// Came with the game's design; nothing depends on it today.
// Who holds the building whose armies have just been told.
struct ThroneHolder {
    std::int64_t occupantKingID = 0;
    int status = 0;
};
inline constexpr ViewEvent<ThroneHolder> event_throne_getinfo_success;
inline constexpr ViewEvent<> event_who_is_king_back, event_throne_invest_lost;

// The throne of the kingdom: who is king, whom he honours, what the war for it brings and how long it is
// until the next. The module event tells that a list of rewards has come.
class ThroneWarMgr : public Manager, public CmdHandler, public ModuleEvent<>
{
public:
    static constexpr int King = 900; // the title
    // His own and the eight next to it; the other eight are low.
    static bool isHigh(int titleID) { return titleID <= King + 8; }

    ThroneWarMgr();
    void Refresh() override;

    // The title that a player holds, 0 for none; and the other way round.
    int getTitleWithPlayId(std::int64_t playerID) const;
    std::int64_t getPlayerIdByTitle(int titleID) const;
    std::int64_t getThroneKingID() const { return getPlayerIdByTitle(King); }
    // The player himself is.
    bool isKing() const;
    // Levies that the king may still raise today.
    int getThroneTaxCount() const;
    int getThroneFlagID() const { return flagID; }
    // Nothing while no war is near.
    const TimeInfo *getThroneCountdown() const { return nextWar.get(); }
    // For the most kills, and for troops that fell. Empty until they were asked for.
    const std::vector<ThroneReward> &GetThroneRankingAwardList() const { return killRewards; }
    const std::vector<ThroneReward> &getDeathTroopList() const { return lossRewards; }

    void ReqThroneWarTitleList();
    void ReqSendAfterThroneTime();
    void ReqThroneRankingAward();
    void ReqThroneDeathTroopReward();
    // For its holders; others send scouts. Both are answered with event_throne_invest_success.
    void ReqGetThroneArmyInfo(int throneID);
    // The king's orders.
    void ReqConferThroneWarTitle(std::int64_t playerID, int titleID);
    void ReqThroneWarTax(std::int64_t playerID);
    void ReqSetThroneFlag(int flagID);
    void ReqBattleNoticeUpdate(const std::string &text); // his word to the kingdom

    // Came with the game's design; nothing depends on it today.
    // The building or camp that the player has looked at last.
    void setCurThronePointRecord(MapPoint point) { lastPoint = point; }
    std::optional<MapPoint> getCurThronePointRecord() const { return lastPoint; }

private:
    void titlesArrived(const tutorial::AllianceThroneWarPB &);
    void flagSet(const tutorial::AllianceThroneWarPB &);
    void armiesArrived(const tutorial::ThroneDataPB &);
    void timeArrived(CommandMessage &);
    void keepTitles(const tutorial::AllianceThroneWarPB &);

    std::map<int, std::int64_t> titles; // title -> player
    std::optional<int> taxCount;
    int flagID = 0;
    std::shared_ptr<TimeInfo> nextWar;
    std::vector<ThroneReward> killRewards, lossRewards;
    std::optional<MapPoint> lastPoint;
    Subscription titleEnd;
};

inline constexpr auto &throneWarMgr = sharedMgr<ThroneWarMgr>;
