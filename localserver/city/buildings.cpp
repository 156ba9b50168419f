/*
 * Runs the life of a city's buildings: placing, raising and demolishing them, and the goods that
 * some of them make. An order is checked first and paid last, then takes effect at once or starts
 * a timer, whose end comes back in workEnded. The timeinfo of a building marks it as being worked
 * on; it keeps other orders away and counts as a busy builder. Levels are gained through setLevel
 * and lost through takeDown, which keep the power and the record of torn-down levels in step.
 * Meanwhile grow fills the stores by the clock, and collect empties them.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/items.h"
#include "game/core/messageParts.h"
#include "game/core/tables/GlobalLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/BuildingRules.h"
#include "game/rules/city/producers.h"
#include "game/rules/shops/VIPLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/city/city.h"
#include "localserver/city/city.pb.h"
#include "localserver/eraseIf.h"
#include "localserver/goods/bill.h"
#include "localserver/research/research.h"
#include <algorithm>
#include <cmath>

namespace
{
using Building = tutorial::BuildingPB;
using Kind = Build_Cate;
constexpr const char *Builders = "builders"; // at work on a building: its kind, and which of them

Building *find(Player &player, ObjectId id)
{
    return findBy(*player.city().mutable_buildinglist(), id,
                  [](const Building &building) { return ObjectId(building.buildingid()); });
}

void tell(const Player &player, const Building &building, const char *operation)
{
    tutorial::CityDataPB notice;
    *notice.mutable_cityid() = player.city().cityid();
    // The assignment hands back the new entry in the notice, so the operation and the time below
    // are written to the copy. The building itself gets only the timer's id from beginWork; how
    // the time stands is asked from the player.
    Building &entry = *notice.add_buildinglist() = building;
    entry.set_operation(operation);
    *entry.mutable_timeinfo() = player.timeInfo(building.timeinfo().timeid());
    player.send(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, notice);
}

void setState(Building &building, BlockState state)
{
    building.mutable_mapblock()->set_blockstate(int(state));
}

bool isLocked(const Building &building)
{
    return building.mapblock().blockstate() == int(BlockState::BuildingLock);
}

// What has stood locked until the castle was high enough.
void unlockBuildings(Player &player)
{
    for (Building &building : *player.city().mutable_buildinglist()) {
        const int kind = building.buildingid().objectid();
        if (!isLocked(building) || !isUnlocked(player, kind))
            continue;
        setState(building, BlockState::Normal_State);
        player.changePower(BuildLT::GetPower(kind, building.mapblock().lv()));
        tell(player, building, "CHANGE");
    }
}

// A city's first field of each kind, and its first villa, have something to harvest at once.
void sowFirstOfItsKind(const Player &player, Building &field)
{
    const std::int64_t kind = field.buildingid().objectid();
    const Producer *producer = producerOf(&Producer::kind, kind);
    // Told apart by address, so field must be the building in the city's list and not a copy, or
    // it would count as another of its own kind.
    const auto isAnother = [&](const Building &other) {
        return &other != &field && other.buildingid().objectid() == kind;
    };
    if (!producer || std::ranges::any_of(player.city().buildinglist(), isAnother))
        return;
    // Half of what level 1 holds: a capacity of 1000 gives 500, and a kind without one gets an
    // entry of 0.
    write(*field.mutable_resource()->add_resourcelist(),
          {producer->resource, BuildLT::GetCapacity(kind, 1).value_or(0) / 2});
}

// Whoever tears a building down and builds it again has had its levels before: they earn him nothing.
int levelKey(int kind, int level)
{
    // One key for both, such as 1203 for level 3 of kind 12; it stays unambiguous as long as
    // levels are below 100.
    return kind * 100 + level;
}

bool isRebuilt(Player &player, int kind, int level)
{
    // Each torn-down level is good for one rebuilding. The call uses it up, so it may be made only
    // once for a level gained.
    auto &tornDown = *player.state<saved::City>().mutable_torndown();
    const auto waiting = tornDown.find(levelKey(kind, level));
    if (waiting == tornDown.end())
        return false;
    if (--waiting->second == 0)
        tornDown.erase(waiting);
    return true;
}

// The building gets its next level, and the player the power that comes with it.
void setLevel(Player &player, Building &building, int level)
{
    const int kind = building.buildingid().objectid();
    const std::int64_t power = BuildLT::GetPower(kind, level) - BuildLT::GetPower(kind, level - 1);
    const bool rebuilt = isRebuilt(player, kind, level);
    building.mutable_mapblock()->set_lv(level);
    player.changePower(power, rebuilt ? power : 0);
    if (kind == Kind::Build_Castle) {
        // Both levels are set before the others are unlocked, since isUnlocked asks for the
        // castle's level.
        player.city().mutable_mapblock()->set_lv(level);
        unlockBuildings(player);
    }
    if (level == 1 && !rebuilt)
        sowFirstOfItsKind(player, building);
    // The deed is reported for a rebuilt level too, but with an amount of 0.
    player.did({.kind = Deed::Built, .subject = kind, .amount = !rebuilt, .level = level});
}

bool hasFreeBuilder(const Player &player)
{
    // Building and demolishing share the same builders: either one sets timeinfo, and workEnded
    // clears it.
    const auto busy = std::ranges::count_if(player.city().buildinglist(), &Building::has_timeinfo);
    return busy < BuildingRules::builders(enjoys(player, PropertyAdditionID::ExConstructQue));
}

void beginWork(Player &player, Building &building, BlockState state, std::int64_t seconds, PairList paid = {})
{
    setState(building, state);
    // Kind and private id are what subjectOf later finds the building by. The price goes along
    // with the timer, so that workEnded can refund a cancelled work; one begun without it has
    // nothing to give back.
    building.mutable_timeinfo()->set_timeid(player.start({.kind = Builders,
                                                          .queue = BuildingProQue,
                                                          .seconds = seconds,
                                                          .subject = building.buildingid().objectid(),
                                                          .detail = building.buildingid().privateid(),
                                                          .paid = std::move(paid)}));
}

// Takes the price and begins the next level, or reaches it at once. An ErrDefine code.
int raise(Player &player, Building &building, ProductionMode way)
{
    const std::int64_t kind = building.buildingid().objectid();
    const int next = building.mapblock().lv() + 1;
    if (next > BuildLT::GetBuildingMaxLevel(kind))
        return Err_MaxLv;
    if (BuildingRules::isGranted(kind))
        return Err_NOT_USE;
    // The refusals come before charge, so that a refused order costs nothing. A builder is needed
    // only for PM_Resources, the way that takes time; the others reach the level at once.
    const auto bill = BuildingRules::levelBill(player, kind, next);
    if (isLocked(building) || !bill.isAllowed())
        return Err_Up_Not_Enough;
    if (way == PM_Resources && !hasFreeBuilder(player))
        return Err_Building_Queue_Is_Full;
    if (const int err = charge(player, bill, way))
        return err;
    if (way == PM_Resources)
        beginWork(player, building, BlockState::UnderConstruction, bill.seconds, bill.cost);
    else
        setLevel(player, building, next);
    return Err_None;
}

int whyNotHere(const Player &player, int kind, int place)
{
    const BuildingPlace where = BuildLT::GetOnlyOne(kind);
    const bool isInner = where == BuildingPlace::InnerCityOne || where == BuildingPlace::InnerCityMore;
    if (!(isInner ? CitySlot::isInner(place) : CitySlot::isOuter(place)))
        return Err_Building_Tag_Engaged;
    std::int64_t ofItsKind = 0;
    for (const Building &other : player.city().buildinglist()) {
        if (other.mapblock().posinfo().x() == place)
            return Err_Building_Tag_Engaged;
        ofItsKind += other.buildingid().objectid() == kind;
    }
    const std::int64_t most = BuildLT::GetMaxNumber(kind);
    // With most at 3 and two standing, one more is allowed; at the limit, the answer depends on
    // whether that limit is 1.
    return ofItsKind < most ? Err_None : most == 1 ? Err_Building_OnlyOne : Err_Build_MaxNumber;
}

int create(Player &player, const tutorial::BuildingDataPB &order)
{
    const int kind = order.buildingid().objectid(), place = order.mapblock().posinfo().x();
    if (!BuildLT::GetBuildingMaxLevel(kind))
        return Err_NOT_USE;
    if (const int err = whyNotHere(player, kind, place))
        return err;
    // It stands before anybody hears of the deed.
    auto &all = *player.city().mutable_buildinglist();
    // It enters the list with level 0, and raise makes that 1, at once or when the work ends.
    // Until then the 0 marks a building that has not yet stood, which workEnded relies on.
    Building &building = *all.Add();
    write(*building.mutable_buildingid(), {kind, player.world.newID()});
    building.mutable_mapblock()->mutable_posinfo()->set_x(place);
    if (const int err = raise(player, building, ProductionMode(order.productionmode()))) {
        // A failed raise has added nothing to the list, so the last entry is still the new one.
        all.RemoveLast();
        return err;
    }
    tell(player, building, "ADD");
    openTechnologies(player);
    return Err_None;
}

int upgrade(Player &player, const tutorial::BuildingDataPB &order)
{
    Building *building = find(player, ObjectId(order.buildingid()));
    if (!building || building->has_timeinfo())
        return building ? Err_Building_Queue_Is_Full : Err_NOT_USE;
    if (const int err = raise(player, *building, ProductionMode(order.productionmode())))
        return err;
    tell(player, *building, "CHANGE");
    openTechnologies(player);
    return Err_None;
}

// What it has made and nobody has collected goes to the city.
void takeDown(Player &player, Building building)
{
    // The building comes as a copy, because its entry in the list is erased below while its id is
    // still needed for the notice.
    for (const auto &stored : building.resource().resourcelist())
        player.change(stored.key(), stored.value());
    const int kind = building.buildingid().objectid(), height = building.mapblock().lv();
    // A building of level 3 leaves one mark each for levels 1, 2 and 3, which isRebuilt uses up;
    // one whose first level was not finished leaves none.
    for (int level = 1; level <= height; ++level)
        ++(*player.state<saved::City>().mutable_torndown())[levelKey(kind, level)];
    player.changePower(-BuildLT::GetPower(kind, height));
    eraseIf(*player.city().mutable_buildinglist(), [&](const Building &each) {
        return ObjectId(each.buildingid()) == ObjectId(building.buildingid());
    });
    tell(player, building, "REMOVE");
}

Building &subjectOf(Player &player, const Timer &work)
{
    // Goes without a null check because demolish refuses a building with timeinfo, so one that is
    // being worked on stays in the list until its timer ends.
    return *find(player, {work.subject(), work.detail()});
}

void workEnded(Player &player, const Timer &work, bool finished)
{
    Building &building = subjectOf(player, work);
    // Must be read before setState below writes over it, as the state is what tells a demolition
    // from building work.
    const bool demolished = building.mapblock().blockstate() == int(BlockState::Demolishing);
    building.clear_timeinfo();
    setState(building, BlockState::Normal_State);
    if (!finished)
        player.refund(work);
    else if (!demolished)
        setLevel(player, building, building.mapblock().lv() + 1);
    // A finished demolition goes, and so does a first level that was cancelled, as its level is
    // still 0. A cancelled upgrade from level 4 stays at 4, and a cancelled demolition leaves the
    // building as it was.
    if ((finished && demolished) || building.mapblock().lv() == 0)
        return takeDown(player, building);
    openTechnologies(player);
    tell(player, building, "CHANGE");
}

void workHastened(Player &player, const Timer &work)
{
    tell(player, subjectOf(player, work), "CHANGE");
}

double buildingBonus(const Player &player, int bonus)
{
    double sum = 0;
    for (const Building &building : player.city().buildinglist())
        sum +=
            valueOf(BuildLT::GetBenefits(building.buildingid().objectid(), building.mapblock().lv()), bonus);
    return sum;
}

// Of these a city may have several, and do without.
bool mayGo(std::int64_t kind)
{
    return BuildLT::GetMaxNumber(kind) > 1;
}

// At once with an item, or for nothing in its time.
int demolish(Player &player, const tutorial::BuildingDataPB &order)
{
    Building *building = find(player, ObjectId(order.buildingid()));
    if (!building || building->has_timeinfo() || !mayGo(building->buildingid().objectid()))
        return Err_NOT_USE;
    const std::int64_t seconds =
        BuildLT::GetDeconstructTime(building->buildingid().objectid(), building->mapblock().lv()).value_or(0);
    if (seconds == 0)
        return Err_NOT_USE;
    if (order.productionmode() == int(PM_Instant)) {
        if (!player.pay({{BlastingPowder, 1}}))
            return Err_Not_Enough;
        takeDown(player, *building);
        return Err_None;
    }
    if (!hasFreeBuilder(player))
        return Err_Building_Queue_Is_Full;
    beginWork(player, *building, BlockState::Demolishing, BuildingRules::demolitionTime(player, seconds));
    tell(player, *building, "CHANGE");
    return Err_None;
}

int finishForVip(Player &player, const tutorial::BuildingDataPB &order)
{
    // Without the active buff the VIP level counts as 0. If the level allows 300 seconds, 301 left
    // still pass below and 302 do not.
    const int vip = enjoys(player, PropertyAdditionID::VipActiveBuff) ? int(player.count(VIP_LV)) : 0;
    const Building *building = find(player, ObjectId(order.buildingid()));
    const std::int64_t timeID = building ? building->timeinfo().timeid() : 0;
    // The phone counts whole seconds, and may be one ahead.
    if (!player.running(timeID) ||
        player.timeInfo(timeID).remaining() > VIPLT::GetVIPCount(Vip_cate::BuildingSpeedUp, vip) + 1)
        return Err_Vip;
    player.finish(timeID);
    return Err_None;
}

// The phone learns that the building is empty, then what the city has gained, and then whose harvest it was.
int collect(Player &player, const tutorial::BuildingDataPB &order)
{
    Building *building = find(player, ObjectId(order.buildingid()));
    if (!building || building->resource().resourcelist().empty())
        return Err_NOT_USE;
    auto &stored = *building->mutable_resource()->mutable_resourcelist(0);
    const std::int64_t resource = stored.key(), amount = stored.value();
    if (amount <= 0)
        return Err_Aready_Done;
    if (!BuildingRules::hasRoomFor(player, resource))
        return Err_STOREHOUSE_FULLED;
    stored.set_value(0);

    tutorial::CityDataListPB emptied;
    emptied.set_systemcate(int(SystemCate::ResourceGet));
    *emptied.add_buildinglist() = *building;
    player.send(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, emptied);
    player.change(resource, amount, int(SystemCate::ResourceGet));
    player.did({Deed::Harvested, resource, amount});
    if (!producerOf(&Producer::resource, resource)) // the notice above is read only for these
        tell(player, *building, "CHANGE");
    return Err_None;
}

// What a building has made between two moments, whole pieces only.
std::int64_t madeBetween(double from, double to, double hourly)
{
    // Counts whole pieces from the clock's zero and takes the difference, so that fractions are
    // not lost between rounds. At 90 an hour, rounds ending at 60 and 120 seconds give 1 and 2,
    // together 3; rounding each by itself would give 1 and 1.
    return std::int64_t(std::floor(to * hourly / 3600) - std::floor(from * hourly / 3600));
}

// Nobody watches the fields of the server's own people: once an hour will do for them.
void growEverywhere(World &world)
{
    for (const auto &[id, player] : world.everybody())
        if (!isResident(*player) ||
            world.now() - std::as_const(*player).state<saved::City>().grownuntil() >= 3600)
            grow(*player);
}
}

bool isUnlocked(const Player &player, std::int64_t building)
{
    // A kind without a condition of its own needs only a castle of level 1.
    return player.level(Kind::Build_Castle) >= GlobalLT::GetBuildUnlockCond(building).value_or(1);
}

void beginUpgrade(Player &player, int kind, std::int64_t seconds)
{
    // Takes the first of its kind, and does nothing if there is none. Price, free builder, highest
    // level and notice are left to the caller.
    for (Building &building : *player.city().mutable_buildinglist())
        if (building.buildingid().objectid() == kind)
            return beginWork(player, building, BlockState::UnderConstruction, seconds);
}

void raiseCastle(Player &player, int level)
{
    // Goes the way of finished work, so the unlocking and the deed come with it. The power added
    // is the step from the level below to this one.
    for (Building &building : *player.city().mutable_buildinglist())
        if (building.buildingid().objectid() == Kind::Build_Castle)
            return setLevel(player, building, level);
}

void grow(Player &player)
{
    const double since = player.state<saved::City>().grownuntil(), now = player.world.now();
    // Written at once, so that the next call starts here and no stretch of time is counted twice.
    player.state<saved::City>().set_grownuntil(now);
    tutorial::CityDataListPB notice;
    for (Building &building : *player.city().mutable_buildinglist()) {
        const std::int64_t kind = building.buildingid().objectid();
        const auto yield = BuildingRules::yieldOf(player, kind, building.mapblock().lv());
        if (yield.capacity == 0)
            continue;
        auto &stores = *building.mutable_resource();
        if (stores.resourcelist().empty())
            stores.add_resourcelist()->set_key(int(BuildingRules::BuildToResource(kind)));
        auto &stored = *stores.mutable_resourcelist(0);
        const std::int64_t before = stored.value(), made = madeBetween(since, now, double(yield.hourly));
        // Growth stops at the capacity, but nothing is taken away: with a capacity of 1000, 950
        // and 100 made give 1000, while a store already at 1200 stays there.
        stored.set_value(std::max(before, std::min(before + made, yield.capacity)));
        *notice.add_buildinglist() = building;
    }
    player.send(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, notice);
}

void buildingRules(Handlers &on)
{
    on.timer(Builders, workEnded, workHastened);
    on.bonus(buildingBonus);
    on.every(60, growEverywhere);
    on.order(CMD_CITY_MODULE, CTS_CREATE_BUILDING, create);
    on.order(CMD_CITY_MODULE, CTS_UPGRADE_BUILDING, upgrade);
    on.order(CMD_CITY_MODULE, CTS_DEMOLISH_BUILDING, demolish);
    on.order(CMD_CITY_MODULE, CTS_BUING_SPEED_UP_BY_VIP, finishForVip);
    on.order(CMD_CITY_MODULE, CTS_COLLECT_GOLD, collect);
}
