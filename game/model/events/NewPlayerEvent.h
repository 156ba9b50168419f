#pragma once
#include "game/core/TimeInfo.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/events.h"
#include "game/core/net/CmdPB.h"
#include "proto/MiracleEventPB.fwd.h"
#include <map>
#include <vector>

// How far a new player is in one kind of his event.
struct NewPlayerProgress {
    struct Stage {
        int id = 0, stage = 0;
        bool receive = false; // its reward is taken
        bool operator==(const Stage &) const = default;
    };
    std::int64_t value = 1;
    std::vector<Stage> stages;
    TimeInfo time; // until its rewards can't be taken any more, a day after its end
    bool operator==(const NewPlayerProgress &) const = default;
};

inline constexpr ViewEvent<> event_new_event_data_back;
// Came with the game's design; nothing depends on it today.
inline constexpr ViewEvent<> event_new_event_data_open_back;

// The event of a player's first days: up to five kinds, each a ladder of stages with rewards.
class NewPlayerEvent : public CmdHandler
{
public:
    NewPlayerEvent();

    void getNewPlayerData();
    // Claims a stage's reward.
    void getNewPlayerRewardData(int id);

    // The kinds that aren't over, in their order.
    std::vector<NewActivityType> getEventKinds() const;
    int getEventListNum() const { return int(eventList_.size()); }
    // Presents that only wait to be taken, of all kinds or of all but one; those for places come by mail.
    int countPresents(NewActivityType besides = {}) const;
    // Without stages for a kind that is over.
    const NewPlayerProgress &getEventListValueByType(NewActivityType) const;
    std::int64_t getEventEndTime(NewActivityType kind) const
    {
        return getEventListValueByType(kind).time.remaining();
    }

protected:
    void forgetNewPlayer() { eventList_.clear(); }

private:
    void getNewPlayerDataRsp(const tutorial::NewPlayerEventListPB &);
    void getNewPlayerRewardDataRsp(const tutorial::NewPlayerEventListPB &) {} // the new state comes by itself
    void synNewPlayerDataRsp(const tutorial::NewPlayerEventListPB &);
    void setEventList(const tutorial::NewPlayerEventListPB &);

    std::map<NewActivityType, NewPlayerProgress> eventList_;
};
