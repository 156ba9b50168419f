#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/constants/events.h"
#include "game/core/net/CmdPB.h"
#include "game/rules/events/PointEvent.h"
#include "proto/GameTask.fwd.h"
#include "proto/MiracleEventPB.fwd.h"
#include <functional>
#include <optional>
#include <vector>

// The events of this kind have come.
struct SoloEventData {
    soloType kind = Solo_Player;
};
inline constexpr ViewEvent<SoloEventData> event_solo_event_data;

inline constexpr ViewEvent<> event_new_year_time_back, event_open_newyear_box_back;

// The timed events of the player and of his alliance, the festivals, and the reward for visiting the store.
// An event is named by its kind and its id; one that isn't there has no time, points, milestones or tasks.
class PointEvents : public CmdHandler
{
public:
    PointEvents();

    void RequestData(soloType);
    void RequestSoloEvent();

    // In the server's order; ended ones stay until the next list comes.
    const std::vector<PointEvent> &events(soloType) const;
    const PointEvent *findEvent(soloType, std::int64_t id) const;
    // The first of the player's own that is of this class and still runs.
    const PointEvent *runningEvent(EventClass) const;
    std::int64_t GetLastTime(soloType, std::int64_t id) const;
    std::int64_t GetActivation(soloType, std::int64_t id) const;
    std::vector<PointEvent::Milestone> GetRewardList(soloType, std::int64_t id) const;
    std::vector<int> GetTaskList(soloType, std::int64_t id) const;
    // Seconds until the first of the hub's running events ends.
    std::int64_t GetShortTime() const;
    // The event in which VIPs draw heroes; 0 while there is none.
    std::int64_t GetActiveHeroRecruitID() const { return ActiveHeroRecruitID; }
    // Who runs it hears with each list how many seconds it has left, or 0.
    std::function<void(std::int64_t seconds)> recruitment;

    // --- The festival whose monsters roam the kingdom some times a day
    void sendRequestGEBTime();
    // Its id; 0 for none.
    std::int64_t GetSignByGEB() const { return geb_sign; }
    std::int64_t GetPointByGEB() const { return geb_point; }
    void SetPointByGEB(std::int64_t points) { geb_point = points; }
    // Seconds until they leave, or until they come. Nothing while no festival runs, before its times are
    // known, and when they won't come again.
    struct GEBRefresh {
        std::int64_t seconds = 0;
        bool isInWindow = false; // they are here
        bool operator==(const GEBRefresh &) const = default;
    };
    std::optional<GEBRefresh> GetGEBRefreshTime() const;

    // --- The festival with boxes
    void askForFestival();
    // The same, with the veil over the screen until the answer is there.
    void ReqFestival();
    const std::vector<PointEvent> &GetNewyearEventList() const { return newyearEvent_; }
    void openNewyearBox(std::int64_t id);

    // --- Visiting the game's page in the store
    bool GetCommentStarStatus() const { return isCommentStar; }
    const ObjectCounts &GetCommentStarReward() const { return comment_star_reward; }
    void RequestCommentStarReward();

protected:
    void forgetEvents();

private:
    void RequestSoloEventRsp(const tutorial::ActivityEventListPB &);
    void RequestAllianceSoloEventRsp(const tutorial::ActivityEventListPB &);
    void ReadGEBTimeRsp(const tutorial::acMonsterLiveTimeListPB &);
    void FestivalRsp(const tutorial::ActivityEventListPB &);
    void RequestOpenNewyearBoxRsp(const tutorial::FestivalEventOpenBoxPB &);
    void RequestCommentStarActivityDataRsP(const tutorial::EventExistPB &);

    struct Window {
        std::int64_t beginTime = 0, endTime = 0; // seconds of the day
    };
    std::vector<PointEvent> soloEvent_, allianceSoloEvent_, newyearEvent_;
    std::int64_t ActiveHeroRecruitID = 0, geb_sign = 0, geb_point = 0;
    std::vector<Window> acMonsterInfoList;
    bool isCommentStar = false;
    ObjectCounts comment_star_reward;
};
