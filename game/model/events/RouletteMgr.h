#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectCount.h"
#include "game/core/ViewEvent.h"
#include "game/core/net/CmdPB.h"
#include "proto/RoulettePB.fwd.h"
#include <algorithm>
#include <optional>
#include <vector>

// The goblin's lucky wheel, as the server last told of it.
struct RouletteData {
    struct Cell {
        int index = 0; // from 1
        ObjectCount reward;
        int rank = 0;
    };
    int err = 0; // of the last answer; a refusal changes nothing else
    int id = 0;  // 0: none is open
    std::vector<Cell> rouletteList;
    std::optional<ObjectCount> baseCost, exCost;

    bool rewardFlag = false; // a prize waits to be collected
    int rewardType = 0, index = 0;
    ObjectCount reward;    // of an extra spin
    std::int64_t gain = 0; // so much of it, with a lucky day's share; 0: the server doesn't say
    ObjectCounts exRewardList;
};

// One of the magic wheel's reels, with its ten prizes.
struct Reel {
    struct Prize {
        ObjectCount reward;
        bool rewardFlag = false; // it is drawn
    };
    int index = 0; // from 1
    std::int64_t point = 0;
    std::vector<Prize> wheelRewardList;
    std::int64_t cost = 0, allCost = 0; // gold for one draw, and for all that is left
    int rewardIndex = 0;                // the slot that a draw has won, from 1

    bool isSpent() const { return std::ranges::all_of(wheelRewardList, &Prize::rewardFlag); }
};

struct WheelData {
    std::vector<Reel> wheelList;
    std::int64_t wheelCost = 0; // gold for choosing a reel
};

struct WheelChange {
    enum Type { getNewWheel, setRewardback, cleanWheel, resetWheel, refused } type = refused;
    Reel wheelreward; // after a draw
};

inline constexpr ViewEvent<> event_roulettedata_success, event_getWheelList_success;

// The goblin's two games of luck. The server draws; the phone only shows what came of it.
class RouletteMgr : public Manager, public CmdHandler, public ModuleEvent<WheelChange>
{
public:
    RouletteMgr();
    void Refresh() override;

    // --- The lucky wheel. Every answer ends the wait and is followed by event_roulettedata_success.
    static constexpr int RouletteBase = 0, RouletteEx = 1; // a spin for chips, and one for gold
    void RequestRouletteList();
    void RequestStartRoulette(int type);
    void RequestGetReward();
    const RouletteData &getRouletteData() const { return rouletteData_; }
    std::optional<ObjectCount> getNeedResource(int type) const;

    // --- The magic wheel. event_getWheelList_success tells when its list is there.
    void ReqGetWheelList();
    // The server chooses a reel; the other three are about that one.
    void ReqGetSingleWheel();
    void ReqGetWheelReward(); // draws a prize
    void ReqCleanWheel();     // takes all that are left
    void ReqResetWheel();
    const WheelData &getWheelData() const { return wheelData_; }
    // The chosen reel; 0 and nothing for none.
    int getWheelID() const { return selectedWheelID_; }
    const Reel *getSingeWheelData() const;
    // The list has been answered since the login.
    bool getWheelBackState() const { return wheelBack; }

    // Came with the game's design; nothing depends on it today.
    // The lucky wheel has a prize that waits, or the player can afford a spin.
    bool checkGoblinSign() const;

private:
    void orderWheel(int action);
    void RouletteListBack(const tutorial::RoulettePB &);
    void getWheelListRsp(const tutorial::WheelPB &);
    void getSingleWheelRsp(const tutorial::SingleWheelPB &);
    void getWheelRewardRsp(const tutorial::SingleWheelPB &);
    void getCleanWheelRsp(const tutorial::WheelPB &);
    void getResetWheelRsp(const tutorial::WheelPB &);
    void store(const tutorial::WheelPB &);
    // False when no reel has its number.
    bool replace(Reel);
    void refuse(int err);

    RouletteData rouletteData_;
    WheelData wheelData_;
    int selectedWheelID_ = 0;
    bool wheelBack = false;
};

inline constexpr auto &rouletteMgr = sharedMgr<RouletteMgr>;
