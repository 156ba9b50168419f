/*
 * Works out what may be built, raised or taken down in the player's city, and what its buildings
 * yield. IsCanUpgradeBuilding is the centre: it goes through the building's state, its level, the
 * conditions, the payment and the queue, and IsCanCreateBuilding and GetCreateBuildingList rest on
 * its answer. The yield methods start from a building's level and put it through yieldOf together
 * with ownRealm(). Results are computed from the managers at each call, so they hold for that
 * moment. Asking for a building that doesn't exist gives an empty answer, 0 or false.
 */
#include "game/model/city/BuildingLogic.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/player/ownRealm.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/producers.h"
#include <algorithm>

namespace
{
using Kind = Build_Cate;

std::int64_t totalOutput(const CityItem &city, std::int64_t kind)
{
    std::int64_t sum = 0;
    // Each building is reckoned at its own level, so two of the same kind can add different
    // amounts.
    for (const BuildingItem *building : city.GetBuildings(kind))
        sum += BuildingLogic::yieldOf(ownRealm(), kind, building->Lv).hourly;
    return sum;
}

std::int64_t storage(const CityItem &city)
{
    return BuildingLogic::GetStorage(city.GetBuildingLevel(Kind::Build_Storehouse));
}

bool isOnlyOne(BuildingPlace place)
{
    return place == BuildingPlace::InnerCityOne || place == BuildingPlace::ExterCityOne;
}

bool isInside(BuildingPlace place)
{
    return place == BuildingPlace::InnerCityOne || place == BuildingPlace::InnerCityMore;
}
}

BuildingLogic::Answer BuildingLogic::IsCanUpgradeBuilding(std::int64_t kind, bool isNeedData,
                                                          std::int64_t PrivateID)
{
    const CityItem *city = cityMgr().GetCurrentCityItem();
    // A PrivateID of 0 asks about a building yet to be made: it counts as level 0, and the bill is
    // for level 1. Any other PrivateID must be found in the city.
    const BuildingItem *building = city && PrivateID ? city->GetBuilding({kind, PrivateID}) : nullptr;
    if (!city || (PrivateID && !building))
        return {};
    if (building && building->state != BlockState::Normal_State)
        return {OperateState::QueueFull, {}};
    const int level = building ? building->Lv : 0;
    // Comes before the bill, so that level + 1 doesn't go past the kind's highest level.
    if (level >= BuildLT::GetBuildingMaxLevel(kind))
        return {OperateState::MaxLevel, {}};

    const LevelBill bill = levelBill(ownRealm(), kind, level + 1);
    // With isNeedData the work goes on despite the missing conditions, so that the caller also
    // gets the costs and times.
    if (!bill.isAllowed() && !isNeedData)
        return {OperateState::PrepositionLack, {}};
    // A granted kind gets the default Answer, without costs, times or reward.
    if (isGranted(kind))
        return {};

    const GeneralLogic::Payment payment = GeneralLogic::CheckCond(bill.cost);
    Upgrade data{.InstantCraft = bill.goldAtOnce(ownRealm()),
                 .ResourceCond = payment.amounts,
                 .Preposition = bill.conditions,
                 .OriginalTime = BuildLT::GetNeedTime(kind, level + 1),
                 .RealTime = bill.seconds,
                 .EndTime = checkQueue(),
                 .Reward = GetBuildingUpgradeReward(kind, level)};
    // The first obstacle in this order is reported: with too few resources and no free builder it
    // is ResourceLack. NotCond means that nothing stands in the way. This is settled before the
    // return, which moves data away.
    const OperateState state = !bill.isAllowed() ? OperateState::PrepositionLack
                               : !payment.enough ? OperateState::ResourceLack
                               : data.EndTime    ? OperateState::QueueFull
                                                 : OperateState::NotCond;
    return {state, std::move(data)};
}

std::shared_ptr<const TimeInfo> BuildingLogic::checkQueue()
{
    std::vector<std::shared_ptr<const TimeInfo>> busy;
    for (const auto &[id, building] : cityMgr().city().buildings)
        if (building.isBusy())
            busy.push_back(building.timeInfo);
    // Null means that a builder is free. With 2 builders, one busy building gives null, and two
    // give the time that ends sooner. builders must be at least 1, since an empty list has no
    // element to return.
    if (std::ssize(busy) < builders(buffMgr().GetBuff(PropertyAdditionID::ExConstructQue)))
        return nullptr;
    return *std::ranges::min_element(busy, {}, [](const auto &time) { return time->remaining(); });
}

bool BuildingLogic::HasPreposition(std::int64_t kind, int level)
{
    return levelBill(ownRealm(), kind, level).isAllowed();
}

bool BuildingLogic::IsCanCreateBuilding(std::int64_t kind)
{
    // Asks without a PrivateID, and so about level 1. The check for a second building is made here
    // because IsCanUpgradeBuilding doesn't make it.
    return checkOnlyOne(kind) && IsCanUpgradeBuilding(kind, false).state == OperateState::NotCond;
}

std::int64_t BuildingLogic::GetRealTime(std::int64_t seconds)
{
    // This is the time for taking a building down; for raising one it is levelBill that gives the
    // seconds.
    return demolitionTime(ownRealm(), seconds);
}

std::vector<BuildingLogic::Offer> BuildingLogic::GetCreateBuildingList(bool isInner)
{
    std::vector<Offer> offers;
    for (const std::int64_t kind : BuildLT::GetBuildIDList())
        if (isInside(BuildLT::GetOnlyOne(kind)) == isInner && checkOnlyOne(kind) && !isGranted(kind))
            offers.push_back({kind, IsCanCreateBuilding(kind)});
    // Moves what can be built now to the front and keeps the table's order within both groups: if
    // B and D of A, B, C, D can be built, the list is B, D, A, C.
    std::ranges::stable_partition(offers, &Offer::isCanCreate);
    return offers;
}

bool BuildingLogic::checkOnlyOne(std::int64_t kind)
{
    return !isOnlyOne(BuildLT::GetOnlyOne(kind)) || GetBuildingNum(kind) == 0;
}

std::int64_t BuildingLogic::GetBuildingNum(std::int64_t kind)
{
    return std::int64_t(cityMgr().city().GetBuildings(kind).size());
}

std::int64_t BuildingLogic::GetBuildingPrivateID(std::int64_t kind)
{
    const BuildingItem *highest = cityMgr().city().GetHighestBuilding(kind);
    // A building of level 0 doesn't stand yet and counts as none. The 0 given then is what
    // IsCanUpgradeBuilding takes for a new building.
    return highest && highest->Lv > 0 ? highest->id.PrivateID : 0;
}

BuildingLogic::FarmInfo BuildingLogic::GetFarmInfo(std::int64_t kind, std::int64_t PrivateID)
{
    const CityItem &city = cityMgr().city();
    const BuildingItem *building = city.GetBuilding({kind, PrivateID});
    const Yield yield = building ? yieldOf(ownRealm(), kind, building->Lv) : Yield();
    // Also catches a missing building, whose empty Yield has no capacity; building is dereferenced
    // below on the strength of this.
    if (yield.capacity == 0)
        return {};
    return {.Capacity = storage(city),
            .CanGet = building->GetResource(BuildToResource(kind)),
            .MaxCanGet = yield.capacity,
            .OutPut = yield.hourly,
            .TotalOutPut = totalOutput(city, kind),
            .UpKeep = barracksMgr().GetTroopUpKeep()};
}

double BuildingLogic::GetBaseOutput(ObjectId id)
{
    const BuildingItem *building = cityMgr().GetBuilding(id);
    return building ? yieldOf(ownRealm(), id.ObjectID, building->Lv).base : 0;
}

bool BuildingLogic::IsCultureDown()
{
    constexpr double Enough = 0.7;
    const CityItem *city = cityMgr().GetCurrentCityItem();
    // With a limit of 1000, 699 is down and 700 isn't. Without a current city the answer is false.
    return city && city->GetResourceCount(CULTURE_LEVEL) < double(city->GetCultureLimit()) * Enough;
}

BuildingLogic::ResourceInfo BuildingLogic::GetResourceInfo(std::int64_t resource)
{
    const CityItem *city = cityMgr().GetCurrentCityItem();
    // Looks the producer up by what it makes, to get from the resource to the kind of building. A
    // resource without a producer gives an empty answer.
    const Producer *producer = producerOf(&Producer::resource, resource);
    if (!city || !producer)
        return {};
    return {storage(*city), totalOutput(*city, producer->kind), playerMgr().GetGoodsCount(resource)};
}

std::optional<BuildingLogic::GoldOreData> BuildingLogic::GetGoldOreData(std::int64_t PrivateID)
{
    const BuildingItem *mine = cityMgr().city().GetBuilding({Kind::Build_Gold, PrivateID});
    if (!mine)
        return {};
    // The output is the gold entry of the mine's product reward at its level, not a result of
    // yieldOf.
    return GoldOreData{mine->GetResource(GOLD),
                       std::int64_t(valueOf(BuildLT::GetProductReward(Kind::Build_Gold, mine->Lv), GOLD)),
                       mine->getCapacity()};
}

bool BuildingLogic::isCanReceiveRes(std::int64_t kind, std::int64_t PrivateID, double rate)
{
    const BuildingItem *building = PrivateID ? cityMgr().city().GetBuilding({kind, PrivateID}) : nullptr;
    const std::int64_t capacity = building ? building->getCapacity() : 0;
    // True above the given share, not at it: with a rate of 0.5 and a capacity of 200, 100 isn't
    // enough and 101 is. The capacity is 0 for a missing building, so the first test also keeps
    // the null pointer from being used.
    return capacity > 0 && double(building->GetResource(BuildToResource(kind))) > rate * double(capacity);
}

bool BuildingLogic::CheckResourceCapacity(std::int64_t resource, bool isNoTip)
{
    // The result is true when the storage is full, the reverse of hasRoomFor. The tip is shown in
    // that case alone, unless isNoTip is set.
    if (hasRoomFor(ownRealm(), resource))
        return false;
    if (!isNoTip)
        screens().showTip(i18n("tip_error_capacity_isfull", {{"name", DescriptionLT::GetName(resource)}}));
    return true;
}

bool BuildingLogic::IsCanDemolishBuilding(std::int64_t kind, std::int64_t PrivateID)
{
    const BuildingItem *building = cityMgr().city().GetBuilding({kind, PrivateID});
    // A building in any state other than the normal one, such as during work on it, can't be taken
    // down.
    return building && building->state == BlockState::Normal_State;
}
