#pragma once
#include "engine/base/find.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectId.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/heroes.h"
#include "game/core/net/CmdPB.h"
#include "game/model/heroes/HeroItem.h"
#include "game/rules/heroes/heroRules.h"
#include "proto/HeroData.fwd.h"
#include "proto/StoreHouse.fwd.h"
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

// One of the player's heroes has come, changed or gone; without an id, others hold the city's posts.
struct HeroChange {
    OperateType type = OperateType::CHANGE;
    ObjectId id;
};

// A hero was taken from its post in the city.
struct HeroCapture {
    ObjectId hero;
    City_Position pos = City_Position::Vindicator;
};

// A hero of another player has come; without one, all that hold a post.
struct OtherHeroBack {
    std::int64_t playerID = 0;
    ObjectId heroID;
};
inline constexpr ViewEvent<OtherHeroBack> event_hero_data_back;
// Came with the game's design; nothing depends on it today.
inline constexpr ViewEvent<OtherHeroBack> event_get_herodata_back;

struct ExpPoolChange {
    std::int64_t differ = 0;
};
inline constexpr ViewEvent<ExpPoolChange> event_Update_Exp_Pool_Back;

inline constexpr ViewEvent<ObjectId> event_UpdateHeroPower, event_update_hero_post;
inline constexpr ViewEvent<> event_heroSkill_Update; // any of the player's heroes has changed
inline constexpr ViewEvent<> event_operate_hero_success, event_relive_hero_success, event_use_Exp_Back;

// The player's heroes, the experience that they share, and the heroes of others that the player has looked
// at. Heroes that it hands out are good until the server's next news: pages keep their ids.
class HeroMgr : public Manager, public CmdHandler, public ModuleEvent<HeroChange>
{
public:
    using Heroes = std::vector<const HeroItem *>;

    HeroMgr();
    void Refresh() override;

    // From the player's store.
    void AddData(const tutorial::StoreItemPB &);
    void UpdateData(const tutorial::StoreItemPB &);
    // Heroes have left their post in the city, perhaps not by their will.
    void setBeCatchHeroInfo(City_Position, const std::vector<ObjectId> &before,
                            const std::vector<ObjectId> &now);
    // Whatever brings it, an answer, a notice or a return to the line, all who show heroes hear of it.
    void tell(const HeroChange &) const;

    // Nothing, and level 0, for a hero that the player doesn't own.
    const HeroItem *GetHeroItemByID(ObjectId) const;
    int GetLevel(ObjectId) const;
    // Those with a post first, then the best.
    Heroes GetSelfHeroItemList() const;
    Heroes GetHeroListByState(HeroState) const;
    // One for each open slot of postList; nothing where it is empty.
    Heroes GetSelfHeroBattleList() const;
    std::size_t count() const { return herolist.size(); }
    // The level of the best one; 0 without heroes.
    int GetMaxHeroLV() const;
    // Of those that hold a post.
    std::int64_t getHeroPower() const;
    // What these heroes add to a bonus; those that the player doesn't own add nothing.
    double GetPercentage(int bonus, const std::vector<ObjectId> &heroes) const;

    // Those that came since a draw was asked for.
    const std::vector<ObjectId> &getNewHero() const { return newGetHeroList; }
    void setNewHeroByEmpty() { newGetHeroList.clear(); }

    // All other heroes are gone.
    void keepOnly(const std::set<ObjectId> &);
    // Heroes or their equipment have changed: it is looked at again for whom there are better pieces.
    void setHeroEquipWithPosition();
    // What this hero wears has changed.
    void updateHeroPower(ObjectId);
    // The pieces that suit the best hero, a row for each post.
    void updateRecommEquipList();
    const std::vector<std::vector<std::int64_t>> &getRecommEquipList() const { return recommEquipList; }

    // Orders. Each reply ends the wait; those that answer false have sent nothing.
    bool UpgradeSkill(ObjectId, std::int64_t skill, bool isFull = false);
    bool ResetSkillPoint(ObjectId);
    bool BuyUseResetSkillPoint(ObjectId, int goods);
    // Teaches a hero with items that the player has, or with goods that are bought for it.
    bool UsePropAddHeroEXP(ObjectId, std::int64_t item, std::int64_t count, int goods = 0);
    bool SetHeroPosition(ObjectId, ObjectId replaced, City_Position);
    bool ReqReviveHero(ObjectId);
    void RecruitHero(ObjectId shard) { operate(DebrisOperation::Recruit, {shard}); }
    void ResolveHero(const std::vector<ObjectId> &heroes) { operate(DebrisOperation::Resolve, heroes); }
    void UpgradeHero(ObjectId hero) { operate(DebrisOperation::StarUp, {hero}); }
    void ChangeHero(const std::vector<ObjectId> &heroesOrShards)
    {
        operate(DebrisOperation::ToExp, heroesOrShards);
    }

    // The experience that any hero may be given.
    std::int64_t getExpPool() const { return expPool.value_or(0); }
    void sendUpdateExpPool();
    void UseExpPool(ObjectId, std::int64_t amount);

    // Heroes of other players, as they were when the player last asked.
    void ReqOtherHeroInfo(std::int64_t playerID, ObjectId);
    void ReqOtherHeroList(std::int64_t playerID);
    const OtherHero *GetOtherPlayerHeroByID(std::int64_t playerID, ObjectId) const;
    // One for each slot of postList; nothing where it is empty.
    std::vector<const OtherHero *> GetOtherHeroBattleList(std::int64_t playerID) const;
    City_Position GetOtherPlayerHeroPost(std::int64_t playerID, ObjectId) const;

    // What the player is shown unasked: a hero was captured; shards have called one of this kind.
    Listeners<HeroCapture> captured;
    Listeners<std::int64_t> recruited;

    // Came with the game's design; nothing depends on it today.
    bool findHeroInfo(std::int64_t kind) const;

private:
    HeroItem *find(ObjectId hero) { return findIn(herolist, hero); }
    void tellOfRansomSoon(const HeroItem &);
    void remove(const std::vector<ObjectId> &);
    void operate(DebrisOperation, const std::vector<ObjectId> &);
    OtherHero &keep(std::int64_t playerID, const tutorial::HeroDetailPB &);
    std::string whyNoPost(const tutorial::HeroPostPB &) const;

    void skillUpgraded(const tutorial::HeroData &);
    void taught(const tutorial::AddExpPB &);
    void posted(const tutorial::HeroPostPB &);
    void operated(const tutorial::HeroDebrisPB &);
    void otherHeroArrived(const tutorial::HeroDetailPB &);
    void otherHeroesArrived(const tutorial::HeroDetailListPB &);

    std::map<ObjectId, HeroItem> herolist;
    std::map<std::int64_t, std::map<ObjectId, OtherHero>> otherHeroList; // by player
    std::vector<ObjectId> newGetHeroList;
    std::map<ObjectId, City_Position> beCatchheroList; // the post that each has lost last
    std::vector<std::vector<std::int64_t>> recommEquipList;
    std::optional<std::int64_t> expPool; // nothing until the server has told
    bool isEquip = false;                // the hero that is being replaced wears something
    Subscription ransomNotice;
};

inline constexpr auto &heroMgr = sharedMgr<HeroMgr>;
