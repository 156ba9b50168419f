#pragma once
#include "game/core/Manager.h"
#include "game/core/TimeInfo.h"
#include "game/core/net/CmdPB.h"
#include <map>
#include <memory>
#include <optional>
#include <string>

namespace tutorial
{
class AllianceThroneWarPB;
class ThroneDataPB;
}

// event_throne_Title_refresh: who holds the titles has changed.
struct TitleChange {
    int titleID = 0; // 0: any of them
};

// The throne of the kingdom: who is king, whom he honours, and how long until the next war for it.
class ThroneWarMgr : public Manager, public CmdHandler
{
public:
    static constexpr int King = 900; // the title

    ThroneWarMgr();
    void Refresh() override;

    // The title that a player holds, 0 for none; and the other way round.
    int getTitleWithPlayId(std::int64_t playerID) const;
    std::int64_t getPlayerIdByTitle(int titleID) const;
    std::int64_t getThroneKingID() const { return getPlayerIdByTitle(King); }
    // Levies that the king may still raise today.
    int getThroneTaxCount() const;
    int getThroneFlagID() const { return flagID; }
    // Nothing while no war is near.
    const TimeInfo *getThroneCountdown() const { return nextWar.get(); }
    // How many of their dead its holders get back, in percent, after so many seconds.
    static double getThroneResurreRate(std::int64_t secondsHeld);

    void ReqThroneWarTitleList() { send(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONE_WAR_TITLE_LIST); }
    void ReqSendAfterThroneTime() { send(CMD_WORLD_MAP_MODULE, CTS_REQUEST_THRONEWAR_LEFT); }
    // The king's orders.
    void ReqConferThroneWarTitle(std::int64_t playerID, int titleID);
    void ReqThroneWarTax(std::int64_t playerID);
    void ReqSetThroneFlag(int flagID);
    void ReqBattleNoticeUpdate(const std::string &text);

private:
    void titlesArrived(const tutorial::AllianceThroneWarPB &);
    void titleConferred(const tutorial::AllianceThroneWarPB &);
    void taxRaised(const tutorial::AllianceThroneWarPB &);
    void flagSet(const tutorial::AllianceThroneWarPB &);
    void noticeChanged(const tutorial::ThroneDataPB &);
    void timeArrived(CommandMessage &);
    void keepTitles(const tutorial::AllianceThroneWarPB &);

    std::map<int, std::int64_t> titles; // title -> player
    std::optional<int> taxCount;
    int flagID = 0;
    std::shared_ptr<TimeInfo> nextWar;
};

ThroneWarMgr &throneWarMgr();
