#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/model/tasks/TaskItem.h"
#include "proto/GameTask.fwd.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

// A target of the hall of fame that a player has reached.
struct HonorPlace {
    int honorID = 0;
    int ranking = 0;        // among its first finishers; 0 for none
    std::int64_t score = 0; // the seconds it took, negated
};

// How the player did so far.
struct HallPoints {
    std::int64_t score = 0;
    int ranking = 0;
    std::int64_t duration = 0; // seconds played
};

// How far the player is with one target.
struct HonorProcess {
    int honorID = 0;
    TaskItem data;
};
inline constexpr ViewEvent<HonorProcess> event_honor_process_back;

// Who was the first with each target of a group.
struct HonorFirsts {
    struct First {
        int honorID = 0;
        std::string name;
        std::int64_t score = 0; // the seconds it took, negated
    };
    int type = 0; // the group
    std::vector<First> honorRankList;
};
inline constexpr ViewEvent<HonorFirsts> event_honor_first_back;

inline constexpr ViewEvent<> event_honor_detail_back, event_playTime_back;

// What the hall of fame rests on.
class HonorRecords : public CmdHandler
{
public:
    // event_honor_detail_back follows.
    void RequestHonorDetailList(std::int64_t playerID);
    // 0 is the player himself. Nothing before the server has told.
    const std::vector<HonorPlace> *getHonorRankDetail(std::int64_t playerID = 0) const;
    // The player's own entry for a target; nothing while he hasn't finished it.
    const HonorPlace *ownHonorPlace(int honorID) const;

    // event_playTime_back follows.
    void RequestPlayTime();
    std::optional<HallPoints> getMyHallPointInfo() const { return career; }

    void ReqHonorProcess(int honorID);
    void RequestFirstList(int groupID);

protected:
    HonorRecords();
    ~HonorRecords() = default;
    void forget();

private:
    void placesArrived(const tutorial::HonorTargetFinishListPB &);
    void processArrived(const tutorial::TaskProcessPB &);
    void firstsArrived(const tutorial::HonorBatchFirstPB &);

    std::map<std::int64_t, std::vector<HonorPlace>> places; // by player
    std::optional<HallPoints> career;
};
