#pragma once
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectId.h"
#include "game/core/SharedTime.h"
#include "game/core/TimerItem.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/heroes.h"
#include "game/model/player/Exteriors.h"
#include "proto/BuffPB.fwd.h"
#include "proto/SingleDataPB.fwd.h"
#include <functional>
#include <list>
#include <utility>
#include <vector>

// A boost that runs: which bonuses it gives and until when.
struct Buff {
    buffType kind = BT_Personal;
    std::vector<std::pair<int, double>> bonuses; // ids of PropertyAdditionID, and shares: 0.05 is 5 %
    SharedTime timeInfo;

    bool gives(int bonus) const;
    bool operator==(const Buff &) const = default;
};

struct BuffChange {
    OperateType type = OperateType::CHANGE;
    int addPropertyID = 0; // the bonus
};

// Where a bonus comes from, each part as a share.
struct BonusParts {
    double research = 0, heroes = 0, buildings = 0;
    double boosts = 0;         // the player's own and the world's
    double allianceBoosts = 0; // those that the alliance has switched on
    double vip = 0, execution = 0, medals = 0, hallOfFame = 0, events = 0, allianceTechnology = 0;

    double total() const;

    // Came with the game's design; nothing depends on it today.
    // What buildings and boosts bring together, as the page of gains tells it.
    double items() const { return buildings + boosts; }
    // The total of that page, which leaves out what passes with an event, a place in the hall or an alliance.
    double lasting() const { return research + heroes + items() + vip + execution + medals; }
};

inline constexpr ViewEvent<> event_call_buff_back;
inline constexpr ViewEvent<> event_title_ended;            // the throne title that the player held
inline constexpr ViewEvent<int> event_loss_to_make_up_for; // with the bonus by which the server announced it

// The boosts that the player has, what all bonuses together come to, and the player's skins.
class BuffMgr : public Manager, public Exteriors, public ModuleEvent<BuffChange>
{
public:
    BuffMgr();
    void Refresh() override;

    // What shortens a time, raises an output and so on: 0.25 for a quarter. Heroes count only when named.
    double GetAdditionPercentage(int bonus, const std::vector<ObjectId> &heroes = {}) const;
    BonusParts getDetailBuffList(int bonus, const std::vector<ObjectId> &heroes = {}) const;
    // What a feature adds to each bonus. It hands this over when it is made; before, it has nothing to add.
    using Share = std::function<double(int bonus, const std::vector<ObjectId> &heroes)>;
    void addShare(double BonusParts::*part, Share share) { shares.emplace_back(part, std::move(share)); }

    void ReqBuffList();
    // Of the boosts that give this bonus, the one that lasts longest; at first of the player's own. Good
    // until the server's next news.
    const Buff *GetBuff(int bonus) const { return GetBuffbyType(bonus, BT_Personal); }
    const Buff *GetBuffbyType(int bonus, buffType) const;
    // All that run, in the server's order.
    const std::vector<Buff> &GetBuffList() const { return buffs; }
    // The throne title that the player holds.
    const Buff *GetKingBuffList() const;

    // The player gives up the protection of newcomers.
    void DeleteProtect();

    // A loss that a shop makes up for. It is told while the main screen shows, or as soon as it does.
    void setDataWithRevengeBuffList();
    bool isShowBuffWithRevenge = false;

private:
    void ReqBuffListRsp(const tutorial::BuffPropertyListPB &);

    // A list, as a share that is asked may make the manager who brings the next.
    std::list<std::pair<double BonusParts::*, Share>> shares;
    std::vector<Buff> buffs;
    TimerItem titleEnds, shieldNearlyEnds;
    int revenge = 0; // the bonus with which the server announced it
};

inline constexpr auto &buffMgr = sharedMgr<BuffMgr>;
