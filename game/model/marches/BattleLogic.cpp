/*
 * Works out what the player can know before a march is ordered: its duration, what forbids it,
 * what the army can do, and which heroes and troops could go. The formulas are in the shared
 * rules; the code here feeds them with the player's realm, the hero's bonuses and the map's tiles.
 * Armies on offer are built from the idle troops, strongest first, and cut to a limit. The one
 * thing remembered between calls is historyArmyList, which UpdateHistoryArmyList writes and
 * GetAutoArmy reads.
 */
#include "game/model/marches/BattleLogic.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include <tuple>

namespace
{
ObjectCounts historyArmyList;

BattleRules::Bonuses bonusesWith(ObjectId hero)
{
    // The hero is captured by value, since the function is called after bonusesWith has returned.
    return [hero](int bonus) { return buffMgr().GetAdditionPercentage(bonus, std::vector{hero}); };
}

std::int64_t categoryAt(MapPoint point)
{
    const BlockPtr tile = worldMapMgr().GetPointData(point);
    // An unknown tile has category 0.
    return tile ? ItemLibClassify::GetCateIDOID(tile->blockID) : 0;
}

// The higher, the sooner the hero is offered.
auto heroRank(ObjectId id)
{
    // The hero must be known, as the pointer isn't checked: remove unknown ids before ranking. The
    // id comes last to give equal heroes a fixed order.
    const HeroItem &hero = *heroMgr().GetHeroItemByID(id);
    return std::tuple(HeroLT::GetHeroQuality(id.ObjectID), hero.star, hero.lv, hero.exp, id);
}

// The lower, the sooner the kind is offered: the thousands of its id tell how strong it is.
auto troopRank(const ObjectCount &troop)
{
    // An id of 3001 gives -3 and 12002 gives -2, so 3001 comes first. Within the same digit the
    // lower id does.
    return std::pair(-(troop.id / 1000 % 10), troop.id);
}
}

double BattleLogic::GetMoveTime(ObjectId hero, MapPoint target, BattleQueue_Cate kind,
                                std::optional<std::int64_t> category, std::optional<MapPoint> start)
{
    // During the tutorial neither hero, target nor bonuses count, which also holds for
    // CheckMoveTime.
    if (newGuideMgr().isGuideing())
        return FirstMarchTime;
    // The conditional looks up the tile only if the caller named no category; value_or would do so
    // every time.
    return moveTime(&ownRealm(), bonusesWith(hero), start.value_or(homePoint()), target, kind,
                    category ? *category : categoryAt(target));
}

// --- Whether it may go

MarchRefusal BattleLogic::CheckCanBattle(MapPoint target, BattleQueue_Cate kind)
{
    const bool attacks = kind == BattleQueue_Battle || kind == BattleQueue_AllianceBattle;
    // The first reason found is the one the player hears: a target both too far and in the same
    // alliance yields TooFar. Rallies aren't measured for distance here, only plain attacks.
    if (kind == BattleQueue_Battle && !CheckMoveTime(target, kind))
        return MarchRefusal::TooFar;
    if (attacks && !CheckAlliance(target))
        return MarchRefusal::SameAlliance;
    if (attacks && CheckOtherProtection(target))
        return MarchRefusal::OtherProtection;
    return CheckMyProtection(target, kind) ? MarchRefusal::MyProtection : MarchRefusal::None;
}

std::string BattleLogic::refusalText(MarchRefusal refusal)
{
    switch (refusal) {
    case MarchRefusal::TooFar:
        return i18n("tip_max_move_time");
    case MarchRefusal::SameAlliance:
        return i18n("tip_atk_same_alliance");
    case MarchRefusal::OtherProtection:
        return i18n("tip_other_protection");
    case MarchRefusal::MyProtection:
        return i18n("tip_my_protection");
    case MarchRefusal::None:
        break;
    }
    return "";
}

bool BattleLogic::CheckMoveTime(MapPoint target, BattleQueue_Cate kind)
{
    // Asked with an empty hero id, so the answer doesn't depend on who will lead the army.
    return GetMoveTime({}, target, kind) <= MaxMoveTime;
}

bool BattleLogic::CheckAlliance(MapPoint target)
{
    const BlockPtr tile = worldMapMgr().GetPointData(target);
    // A tile that the server hasn't told of raises no objection, here and in CheckOtherProtection.
    return !tile || !tile->belongsToAlly();
}

bool BattleLogic::CheckOtherProtection(MapPoint target)
{
    const BlockPtr tile = worldMapMgr().GetPointData(target);
    return tile && tile->CheckProtection();
}

bool BattleLogic::CheckMyProtection(MapPoint target, BattleQueue_Cate kind)
{
    if (const BlockPtr tile = worldMapMgr().GetPointData(target)) {
        // A field with playerID 0 is held by nobody. Neither such fields nor monsters nor
        // reinforcements conflict with the player's own protection.
        const bool freeField = tile->cate == Block_Resources && tile->playerID == 0;
        if (freeField || tile->cate == Block_Monster || kind == BattleQueue_Help)
            return false;
    }
    // The bonus serves as a switch, 0 for off and 1 for on; the middle value avoids comparing
    // fractions for equality.
    return ownRealm().bonus(PropertyAdditionID::WarFreeBuff) > 0.5;
}

// --- What an army can do

std::int64_t BattleLogic::GetCurCityBattlePeopleLimit(ObjectId hero)
{
    return marchSize(bonusesWith(hero), cityMgr().city().GetMarchSize(Build_Cate::Build_Castle));
}

BattleLogic::Boosted BattleLogic::GetArmyLoadLimit(ObjectId hero, const ObjectCounts &troops)
{
    return load(bonusesWith(hero), troops);
}

BattleLogic::Boosted BattleLogic::GetResourceGatherSpeed(std::int64_t blockID, ObjectId hero)
{
    return gatherSpeed(bonusesWith(hero), blockID);
}

// --- Who is at home

std::vector<ObjectId> BattleLogic::GetCurCityIdleHeroList()
{
    std::vector<ObjectId> heroes = cityMgr().city().GetHeroListByPosition(City_Position::Commander);
    // Must happen before the sort, because heroRank relies on every id being known.
    std::erase_if(heroes, [](ObjectId id) {
        const HeroItem *hero = heroMgr().GetHeroItemByID(id);
        return !hero || hero->state != HeroState::Idle;
    });
    std::ranges::sort(heroes, std::greater(), heroRank);
    return heroes;
}

std::optional<ObjectId> BattleLogic::GetMaxLvHero()
{
    const std::vector<ObjectId> heroes = GetCurCityIdleHeroList();
    // The maximum of an empty range is undefined, hence the early way out.
    if (heroes.empty())
        return std::nullopt;
    // Among heroes of the same level the first is taken, which the sorted list makes the one of
    // the highest rank.
    return std::ranges::max(heroes, {}, [](ObjectId hero) { return heroMgr().GetLevel(hero); });
}

ObjectCounts BattleLogic::GetCutCityIdleTroop()
{
    ObjectCounts troops;
    for (const auto &[kind, count] : barracksMgr().GetTroopCountInfo())
        troops.push_back({kind, count});
    // GetMaxArmy takes from the front, so this order decides which troops are offered first.
    std::ranges::sort(troops, {}, troopRank);
    return troops;
}

ObjectCounts BattleLogic::stillPossible(ObjectCounts troops, std::int64_t limit)
{
    const ObjectCounts idle = GetCutCityIdleTroop();
    for (ObjectCount &troop : troops) {
        // Earlier rows are served first. With a limit of 100, wishes for 80 and 50, and 60 and 50
        // idle, the first row gets 60 and the second the remaining 40. Rows left with 0 are
        // removed below.
        troop.count = std::min({troop.count, countOf(idle, troop.id), limit});
        limit -= troop.count;
    }
    std::erase_if(troops, [](const ObjectCount &troop) { return troop.count <= 0; });
    return troops;
}

std::int64_t BattleLogic::GetArmyPeopleyCount(const ObjectCounts &troops)
{
    std::int64_t sum = 0;
    for (const ObjectCount &troop : troops)
        sum += troop.count;
    return sum;
}

// --- Armies that are offered

ObjectCounts BattleLogic::GetMaxArmy(std::int64_t limit)
{
    ObjectCounts army;
    for (const auto &[kind, idle] : GetCutCityIdleTroop()) {
        if (limit <= 0)
            break;
        // With 70 and 60 idle and a limit of 100, the army gets 70 of the first kind and 30 of the
        // second. A limit of 0 or less gives an empty army.
        army.push_back({kind, std::min(idle, limit)});
        limit -= army.back().count;
    }
    return army;
}

ObjectCounts BattleLogic::GetAutoArmy(std::int64_t limit)
{
    const ObjectCounts idle = GetCutCityIdleTroop();
    // The last army is offered again only if all its troops are idle in full number. This is also
    // true of an empty list, which is why `fits` asks for a non-empty one.
    const bool atHome = std::ranges::all_of(historyArmyList, [&idle](const ObjectCount &troop) {
        return countOf(idle, troop.id) >= troop.count;
    });
    const bool fits = !historyArmyList.empty() && GetArmyPeopleyCount(historyArmyList) <= limit;
    return atHome && fits ? historyArmyList : GetMaxArmy(limit);
}

void BattleLogic::UpdateHistoryArmyList(ObjectCounts troops, std::optional<std::int64_t> room)
{
    // An army that filled the room exactly is forgotten: after 500 with room for 500, GetAutoArmy
    // fills up to whatever the limit is then. Without a given room the comparison is false and the
    // army is kept.
    historyArmyList = GetArmyPeopleyCount(troops) == room ? ObjectCounts() : std::move(troops);
}

const ObjectCounts &BattleLogic::getHistoryArmyList()
{
    // The reference shows the list itself, so its content changes with the next
    // UpdateHistoryArmyList; copy it to keep it.
    return historyArmyList;
}
