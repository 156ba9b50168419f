/*
 * Holds the state of one city and answers questions about it. Messages come in through update and
 * its setters, which overwrite what is stored and announce some changes by events. The getters
 * combine that state with the level tables at each call, so no derived figure is kept that could
 * grow stale. Questions about a kind of building go through GetBuildings, which relies on the
 * order of the map. The prison isn't filled by update: CityMgr sets it in a step of its own.
 */
#include "game/model/city/CityItem.h"
#include "engine/base/find.h"
#include "game/core/Manager.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/BuildingRules.h"
#include "game/rules/troops/BarracksRules.h"
#include "proto/ArmyPB.pb.h"
#include "proto/BuildPB.pb.h"
#include <algorithm>
#include <limits>

namespace
{
using Kind = Build_Cate;
}

const BuildingItem *CityItem::GetBuilding(ObjectId wanted) const
{
    return findIn(buildings, wanted);
}

std::vector<const BuildingItem *> CityItem::GetBuildings(std::int64_t kind) const
{
    // Keys sort by kind first and then by PrivateID, so the search starts at the lowest possible
    // PrivateID and stops at the first building of another kind. The pointers lead into the map
    // and die with their entries.
    std::vector<const BuildingItem *> found;
    for (auto building = buildings.lower_bound({kind, std::numeric_limits<std::int64_t>::min()});
         building != buildings.end() && building->first.ObjectID == kind; ++building)
        found.push_back(&building->second);
    return found;
}

const BuildingItem *CityItem::GetHighestBuilding(std::int64_t kind) const
{
    // Among equally high buildings the first one wins, which is the one with the lowest PrivateID.
    const auto found = GetBuildings(kind);
    const auto highest = std::ranges::max_element(found, {}, &BuildingItem::Lv);
    return highest == found.end() ? nullptr : *highest;
}

const BuildingItem *CityItem::GetBuildingLessThanLv(std::int64_t kind, int level) const
{
    // From this level on the limit no longer applies. With buildings of levels 12, 20 and 30,
    // asking for 20 gives the one of level 12, and asking for 30 gives the one of level 30. The
    // comparison starts at 0, so a building of level 0 is never chosen.
    constexpr int TopLevel = 30;
    const BuildingItem *best = nullptr;
    for (const BuildingItem *building : GetBuildings(kind))
        if (building->Lv > (best ? best->Lv : 0) && (building->Lv < level || level >= TopLevel))
            best = building;
    return best;
}

int CityItem::GetBuildingLevel(std::int64_t kind) const
{
    const BuildingItem *highest = GetHighestBuilding(kind);
    return highest ? highest->Lv : 0;
}

std::int64_t CityItem::GetBuildingPower() const
{
    std::int64_t power = 0;
    for (const auto &[building, item] : buildings)
        if (item.state != BlockState::BuildingLock)
            power += BuildLT::GetPower(building.ObjectID, item.Lv);
    return power;
}

double CityItem::GetPercentage(int bonus) const
{
    double sum = 0;
    for (const auto &[building, item] : buildings)
        if (const BuildingLevel *level = BuildLT::GetBaseInfo(building.ObjectID, item.Lv))
            sum += valueOf(level->Benefits, bonus);
    return sum;
}

std::int64_t CityItem::GetMarchSize(std::int64_t kind) const
{
    std::vector<int> levels;
    for (const BuildingItem *building : GetBuildings(kind))
        levels.push_back(building->Lv);
    return BarracksRules::capacity(ownRealm(), kind, levels);
}

std::int64_t CityItem::GetSlaveLimit() const
{
    return BuildLT::GetSlaveLimit(Kind::Build_Prison, GetBuildingLevel(Kind::Build_Prison)).value_or(0);
}

std::int64_t CityItem::GetCultureLimit() const
{
    return BuildingRules::cultureLimit(ownRealm());
}

int CityItem::GetHeroMaxLev() const
{
    return int(BuildLT::GetHeroMaxLev(Kind::Build_Castle, GetBuildingLevel(Kind::Build_Castle)).value_or(1));
}

int CityItem::GetLeadAmryNum(std::int64_t kind) const
{
    return int(BuildLT::GetLeadAmryNum(kind, GetBuildingLevel(kind)).value_or(0));
}

std::optional<int> CityItem::GetArmyUnlockLv(std::size_t n)
{
    // Counts down n at each level where the number of leaders changes. With 1, 1 and 2 leaders at
    // levels 1 to 3, n = 1 gives level 1 and n = 2 gives level 3. An n of 0 wraps round when
    // lowered and finds nothing.
    std::int64_t leaders = 0;
    for (int level = 1; level <= BuildLT::GetBuildingMaxLevel(Kind::Build_HeroExpAltar); ++level) {
        const auto now = BuildLT::GetLeadAmryNum(Kind::Build_HeroExpAltar, level).value_or(0);
        if (std::exchange(leaders, now) != now && --n == 0)
            return level;
    }
    return {};
}

double CityItem::GetResourceCount(std::int64_t resource) const
{
    return valueIn(resources, resource);
}

std::vector<ObjectId> CityItem::GetHeroListByPosition(City_Position post) const
{
    return valueIn(positions, post);
}

PairList CityItem::GetExecuteBuffList() const
{
    const int level = GetBuildingLevel(Kind::Build_Altar);
    return level && GetExecutionBuffTime() > 0 ? BuildLT::GetExecuteBuff(Kind::Build_Altar, level)
                                               : PairList();
}

void CityItem::update(const tutorial::CityDataPB &data)
{
    setMapBlock(data.mapblock());
    setTroops(data);
    // A known building keeps its entry and is only refreshed; a new one is made first. Buildings
    // that the message leaves out stay here, and CityMgr::SetData removes them.
    for (const auto &sent : data.buildinglist()) {
        const ObjectId building(sent.buildingid());
        buildings.try_emplace(building, building).first->second.take(sent);
    }
    SetResourceList(data.cityresource());
    goldMine = GoldOreItem(data.goldmine());
    setPositions(data);
}

void CityItem::setTroops(const tutorial::CityDataPB &data)
{
    troops = groupsOf(data.troopdata());
    // Built aside first, so that the event depends on a comparison with the old list.
    std::vector<CityArmy> armies;
    for (const auto &army : data.armylist())
        armies.push_back({army.armyid(), groupsOf(army.troopdata())});
    if (takeOver(armyList, std::move(armies)))
        gViewEvent().dispatch(event_march_army);
}

void CityItem::setMapBlock(const tutorial::MapBlockPB &block)
{
    Lv = block.lv();
    state = BlockState(block.blockstate());
    x = block.posinfo().x();
    y = block.posinfo().y();
}

void CityItem::SetResourceList(const tutorial::ResourceListPB &amounts)
{
    // A resource that the message doesn't name keeps its amount.
    for (const auto &resource : amounts.resourcelist()) {
        if (takeOver(resources[resource.key()], double(resource.value())))
            playerMgr().dispatchIDEvent(resource.key());
    }
}

void CityItem::setPositions(const tutorial::CityDataPB &data)
{
    for (const auto &sent : data.cityposition().positionlist()) {
        const auto post = City_Position(sent.position());
        std::vector<ObjectId> heroes;
        for (const auto &hero : sent.heroid())
            heroes.emplace_back(hero);
        // Only a shorter list is reported to the heroes' manager: from two holders to one counts,
        // one hero replaced by another doesn't.
        const std::vector<ObjectId> before = std::exchange(positions[post], heroes);
        if (before.size() > heroes.size() && post > City_Position::Civilian)
            heroMgr().setBeCatchHeroInfo(post, before, heroes);
    }
}

void CityItem::eatFood()
{
    // Upkeep is given per hour, so 7200 an hour takes 2 here. The store stops at 0, and without a
    // food entry no event goes out.
    auto *food = findIn(resources, FOOD);
    if (!food)
        return;
    *food = std::max(0.0, *food - barracksMgr().GetTroopUpKeep() / 3600);
    gViewEvent().dispatch(event_Update_AllResource_back);
}

std::vector<ObjectId> CityItem::GetHeroList() const
{
    std::vector<ObjectId> all;
    for (const auto &[post, heroes] : positions)
        all.insert(all.end(), heroes.begin(), heroes.end());
    return all;
}
