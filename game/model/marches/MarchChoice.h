#pragma once
#include "game/core/ObjectCount.h"
#include "game/core/TimeInfo.h"
#include "game/core/constants/heroes.h"
#include "game/model/map/BlockData.h"
#include <functional>
#include <optional>
#include <vector>

// What a march is to be put together for.
struct MarchParam {
    MapPoint point;
    // An attack (also to gather or camp), a rally that is opened, or one that is joined.
    BattleQueue_Cate mType = BattleQueue_Battle;
    BlockPtr blockData;
    std::optional<std::int64_t> maxCount; // troops, where the target or the rally has a limit of its own
    std::optional<TimeInfo> moveTime;     // the army must be there before this ends
    std::int64_t time = 0;                // that a new rally waits
    std::int64_t declareID = 0;           // the rally to join

    // In the war for the throne: the building that it is for, and whether garrisons may go there too.
    BattleQueue_Cate throneType = BattleQueue_Err;
    int throneID = 0;
    ListType listType = ListType::normalMarch;

    ObjectId hero;                  // who is offered first, in place of the one of the highest level
    std::function<void()> callback; // the march was sent
};

// The march that the player puts together: who leads it, which troops go with him, and what follows from
// that.
class MarchChoice
{
public:
    explicit MarchChoice(MarchParam);
    const MarchParam param;

    // A commander at home, or one who holds a building of the throne and marches with all of his garrison.
    struct Leader {
        ObjectId hero;
        int throneID = 0;
        std::int64_t armyID = 0;
        ObjectCounts garrison;
    };
    // Looks again who is there, and chooses anew. What the player has picked by hand stays, as far as it is
    // there, and where he sees it: what comes home then joins at the end.
    void follow();
    // Goes on with the one who is offered, though a better one may come home.
    void acceptLeader() { isLeaderPicked = true; }
    const std::vector<Leader> &leaders() const { return candidates; }
    const ObjectCounts &idleTroops() const { return troopList; }
    // Room is lacking in a rally that has all the troops it can hold.
    enum class Lack { Nothing, Room, Troops, Commander };
    Lack lack() const;

    // Nothing while nobody is chosen.
    const Leader *selected() const;
    void select(ObjectId hero);
    void unSelect();
    // Chooses by itself, where it can: the last army again, or the strongest.
    void AllQueueCall();
    // The strongest army; or no troops, when some are chosen.
    void quickFill();
    // Fewer where the limit has no room for so many.
    void setTroop(std::int64_t kind, std::int64_t count);

    const ObjectCounts &getSendTroopList() const;
    std::int64_t troopCount() const;
    std::int64_t limitCount() const;
    // In units of the target's resource.
    std::int64_t load() const;
    // From where the leader is.
    double moveTime() const;
    bool isRes() const;
    // A young city sends fewer troops into a fight than it could.
    bool isRookieMarch() const;

    void send() const;

private:
    void read();
    void clear();
    void readGarrisons();
    bool hasGarrison() const { return !candidates.empty() && candidates.back().throneID != 0; }
    // True when a commander at home is chosen who has troops to lead.
    bool chooseLeader();

    std::vector<Leader> candidates; // the commanders first
    ObjectCounts troopList, selectedTroopList;
    ObjectId selectHeroID;
    bool byHand = false;         // the player has picked the troops
    bool isLeaderPicked = false; // and who leads them, or that nobody does
};
