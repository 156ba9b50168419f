#pragma once
#include "engine/base/find.h"
#include "game/core/TimerItem.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "game/core/tables/TableCell.h"
#include "game/model/tasks/TaskItem.h"
#include "proto/GameTask.fwd.h"
#include <map>
#include <vector>

// For what a player has achieved. It gives a bonus while it is worn, and a greater one while it is activated.
struct Medal {
    int achievementMedalID = 0, achievementMedalLv = 0;
    bool isLocked = false;
    bool isSelected = false; // worn
    TimeInfo timer;          // while it is activated

    bool isActive() const { return timer.remaining() > 0; }
    bool isInUse() const { return isSelected || isActive(); }
    bool operator==(const Medal &) const = default;
};

inline constexpr ViewEvent<> event_medal_activate_back, event_other_medal_back;

// The player's medals, and those of other players who were asked for.
class Medals : public CmdHandler, public virtual TaskEvents
{
public:
    void reqAchievementMedalList();
    // Wears it; 0 takes the worn one off.
    void reqAchievementMedal(int medalID);
    void reqActivateAchievementMedal(int medalID);
    void reqOtherAchievementMedal(std::int64_t playerID);

    // By their ids.
    const std::vector<Medal> &GetWallMedal() const { return own; }
    const std::vector<Medal> &GetOtherWallMedal(std::int64_t playerID) const
    {
        return valueIn(others, playerID);
    }
    // Those that are worn or activated.
    std::vector<Medal> getMyMedal() const;
    std::vector<Medal> getOtherMedal(std::int64_t playerID) const;
    // Their bonuses, in hundredths.
    PairList GetMedalBuffList() const;

protected:
    Medals();
    ~Medals() = default;
    void forget();

private:
    void ownChanged();
    void getAchievementMedalBackRsp(const tutorial::AchievementMedalPB &);
    void getUpdateAchievementMedalRsp(const tutorial::AchievementMedalPB &);

    std::vector<Medal> own;
    std::map<std::int64_t, std::vector<Medal>> others; // by their players
    TimerItem activationEnds;
};

// It is worn or activated now; 0 when none is worn any more.
struct MedalChoice {
    int MedalID = 0;
};
inline constexpr ViewEvent<MedalChoice> event_AchievementMedal_success;
