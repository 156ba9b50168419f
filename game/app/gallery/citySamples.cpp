/*
 * Gives the sample player a city and opens the city's screens on it. settle() is the common
 * set-up, a modest town with eight buildings; pages that need another state send their own city
 * data over it before they open. showCity() goes further, filling a city with the known kinds of
 * building and some troops and putting the whole scene on display. A building's kind serves as its
 * id, and slotOf() turns it into a place on the map.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleCity.h"
#include "game/app/gallery/samplePlayers.h"
#include "game/app/gallery/tradeSamples.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/queues.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/buildings/BuildingUpgradeViewController.h"
#include "game/screens/city/buildings/BuyBuildingQueuePopWin.h"
#include "game/screens/city/buildings/DestroyOrDeconstructWindow.h"
#include "game/screens/city/list/NewBuildingListViewController.h"
#include "game/screens/city/pages/CityWallController.h"
#include "game/screens/city/scene/CityNavigation.h"
#include "game/screens/player/ChangeNameWindow.h"
#include "game/screens/spare/BuildingsButtonLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "proto/globalcmd.h"
#include <algorithm>

namespace
{
constexpr std::pair<int, double> stored[] = {
    {SILVER, 8450}, {FOOD, 184200}, {WOOD, 96400}, {STONE, 51000}, {ORE, 12700}};

// As addBuilding() numbers them.
const ObjectId Academy{Build_Cate::Build_Institute, Build_Cate::Build_Institute},
    Quarry{Build_Cate::Build_Quarry, Build_Cate::Build_Quarry};

int slotOf(int kind)
{
    // The castle and the wall have fixed slots and must be tested first. Other kinds are placed by
    // their last two digits: a kind ending in 05 goes to Castle + 5 if it is below Build_Farm,
    // otherwise to FirstOuter + 6. Two kinds of the same group with equal endings would share a
    // slot.
    return kind == Build_Cate::Build_Castle ? CitySlot::Castle
           : kind == Build_Cate::Build_Wall ? CitySlot::Wall
           : kind < Build_Cate::Build_Farm  ? CitySlot::Castle + kind % 100
                                            : CitySlot::FirstOuter + 1 + kind % 100;
}

// A prisoner was executed: the altar serves the troops for a while.
void executePrisoner()
{
    tutorial::CityDataPB city;
    // The same id as in settle(), so the update concerns the city the player already has. Only the
    // prison's time is filled in, with 50000 of 86400 seconds left.
    write(*city.mutable_cityid(), {CityOnMap, 1});
    fillTime(*city.mutable_prisondata()->mutable_timeinfo(), 31, NoDefineQue, 50000, 86400);
    hear(CMD_CITY_MODULE, STC_UPDATE_PRISON_DATA, city);
}

void settle()
{
    tutorial::CityDataPB city;
    write(*city.mutable_cityid(), {CityOnMap, 1});
    for (const auto &[resource, count] : stored) {
        write(*city.mutable_cityresource()->add_resourcelist(), {resource, std::int64_t(count)});
    }
    for (const int kind : {Build_Cate::Build_Castle, Build_Cate::Build_Wall, Build_Cate::Build_Storehouse,
                           Build_Cate::Build_Institute, Build_Cate::Build_Watchtower, Build_Cate::Build_Altar,
                           Build_Cate::Build_Farm, Build_Cate::Build_Quarry}) {
        // All start at level 8. The quarry is also being worked on, with 9900 of 14400 seconds to
        // go, and the farm has 900 food, which gives the pages of these two something to show.
        auto &building = addBuilding(city, kind, 8);
        // The slot is carried in the x of the block's position; y is left unset.
        building.mutable_mapblock()->mutable_posinfo()->set_x(slotOf(kind));
        if (kind == Build_Cate::Build_Quarry)
            fillTime(*building.mutable_timeinfo(), 7, BuildingProQue, 9900, 14400);
        if (kind == Build_Cate::Build_Farm)
            write(*building.mutable_resource()->add_resourcelist(), {FOOD, 900});
    }
    // The city is added before the resource message goes out, so that the message speaks of a city
    // the manager already holds.
    cityMgr().AddData(city);
    tutorial::CityDataListPB resources;
    *resources.add_citydatalist() = city;
    hear(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, resources);
}

// With all kinds of building, the fields full.
CityMap &showCity(int level, int slot, BlockState state = BlockState::Normal_State)
{
    // Starts from a fresh sample city, not from the one settle() made. The state set on the city's
    // own block is apart from the states of its buildings.
    tutorial::CityDataPB city = sampleCity();
    city.mutable_mapblock()->set_blockstate(int(state));
    for (const std::int64_t kind : BuildLT::GetBuildIDList()) {
        // Not every kind need reach the level asked for, so it is capped: asked for 25, a kind
        // that ends at 10 is built at 10.
        auto &building = addBuilding(city, kind, std::min(level, BuildLT::GetBuildingMaxLevel(kind)));
        // The cemetery is the exception to slotOf() and takes the last outer slot.
        building.mutable_mapblock()->mutable_posinfo()->set_x(
            kind == Build_Cate::Build_HeroCemetery ? CitySlot::LastOuter : slotOf(int(kind)));
        // Zero means that the building yields no resource, and it then gets no stock.
        if (const std::int64_t resource = BuildingLogic::BuildToResource(kind)) {
            write(*building.mutable_resource()->add_resourcelist(),
                  {resource, BuildLT::GetCapacity(kind, level).value_or(0)});
        }
        // One building is shown at work, with 100 of 14400 seconds left. It needs both the block
        // state and the time.
        if (kind == Build_Cate::Build_Ore) {
            building.mutable_mapblock()->set_blockstate(int(BlockState::UnderConstruction));
            fillTime(*building.mutable_timeinfo(), 8, BuildingProQue, 100, 14400);
        }
    }
    auto &idle = *city.add_troopdata();
    idle.set_state(int(TroopState::Troop_Idle));
    // Only the first pair names its type; the list takes its element type from there, so the rest
    // can be bare braces.
    for (const auto &[troop, count] :
         {std::pair{Militia, 15000}, {Slingers, 11000}, {Scouts, 12500}, {Rams, 9000}}) {
        auto &entry = *idle.add_troopdata();
        entry.set_troopid(troop);
        entry.set_count(count);
    }
    // The city and its troops are handed over before the layer is made, so that the scene is built
    // from the new data.
    cityMgr().UpdateData(city);
    hear(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, city);
    const auto layer = makeSampleCity();
    gNavigationController()->addChild(layer);
    // The view is moved to the slot once the layer hangs in the navigation controller.
    layer->navigation().mapMoveToTag(slot);
    // The local handle ends here and the layer lives on as the controller's child, so the map may
    // be used only while that layer stays in place.
    return layer->map();
}

// As under a finger: all tell their names and numbers.
void showParade()
{
    CityMap &map = showCity(12, CitySlot::Castle);
    // Replaces the view that showCity() had moved to the castle with one chosen by a point on the
    // map, set against the middle of the visible size.
    map.setOffset(map.offsetFor({760, 1500}, map.size().center()));
    // The lambda refers to the map itself, not to this function's local name for it, so it may run
    // after the function has returned.
    map.after(0.6, [&map] { map.setNameVisible(true); });
}

void showRing()
{
    constexpr std::int64_t Tower = Build_Cate::Build_Watchtower;
    showCity(12, slotOf(Tower));
    // Both halves of the id are the kind, as with every building here. The ring is hung by its
    // anchor (0.5, 1) at the centre of the screen area, over the city added before it, and its
    // callback does nothing.
    const auto ring = make<BuildingsButtonLayer>(ObjectId(Tower, Tower), [] {});
    ring->setAnchor(0.5, 1);
    ring->setPosition(gNavigationController()->size().center());
    gNavigationController()->addChild(ring);
}

// The kind is a template argument so that each page gets a plain function without parameters,
// which can stand in the table of samples as it is.
template <std::int64_t kind>
void openPageOf()
{
    pageOf(kind)->open({kind, kind});
}

// The builder is done with the quarry in so many seconds.
void buildQuarry(int level, int seconds)
{
    // The quarry is put into a fresh sample city, which is then given to the manager as an update.
    // With 0 seconds no time is left on the work; with 200, most of the 14400 have passed.
    tutorial::CityDataPB city = sampleCity();
    auto &quarry = addBuilding(city, Build_Cate::Build_Quarry, level);
    fillTime(*quarry.mutable_timeinfo(), 7, BuildingProQue, seconds, 14400);
    cityMgr().UpdateData(city);
}

void finishQuarry()
{
    buildQuarry(8, 200);
    openPageOf<Build_Cate::Build_Quarry>();
}

void upgradeQuarry()
{
    // settle() left the quarry with 9900 seconds of work, so that time is cleared before the
    // upgrade page opens.
    buildQuarry(5, 0);
    push(make<BuildingUpgradeViewController>(Quarry));
}

void raiseWall()
{
    tutorial::CityDataPB city = sampleCity();
    // One level above the 8 that settle() gave the wall. It arrives as a building update through
    // hear(), not by a direct call to the manager.
    addBuilding(city, Build_Cate::Build_Wall, 9);
    hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, city);
}

void chooseField()
{
    buildQuarry(8, 0);
    // The first argument is the slot to build on, here an outer one, and the second names a kind
    // of field. The page for the inside passes a slot alone.
    push(make<NewBuildingListViewController>(2015, Build_Cate::Build_Loggingfield));
}
}

Samples citySamples()
{
    // Where a page has two steps, the first usually prepares the player and the second opens the
    // screen, as with giveNoAlliance before openMarket. In city_market the order is turned round:
    // the allies are heard of when the market is already open.
    return {settle,
            {
                {"building", [] { pageOf(Academy.ObjectID)->open(Academy); }},
                {"building_busy", [] { pageOf(Quarry.ObjectID)->open(Quarry); }},
                {"building_nearly_done", finishQuarry},
                {"demolish", [] { make<DestroyOrDeconstructWindow>(Quarry)->open(); }},
                {"second_builder", giveVip, [] { make<BuyBuildingQueuePopWin>(9 * 86400)->open(); }},
                {"upgrade", [] { push(make<BuildingUpgradeViewController>(Academy)); }},
                {"upgrade_ready", upgradeQuarry},
                {"city_young", [] { showCity(3, CitySlot::HonourFlag); }},
                {"city_grand", [] { showCity(25, CitySlot::NoticeBoard); }},
                {"city_fields", [] { showCity(12, 2006); }},
                {"city_parade", showParade},
                {"city_burning", [] { showCity(12, CitySlot::Wall, BlockState::Fired); }},
                {"city_new_inside", [] { push(make<NewBuildingListViewController>(1021)); }},
                {"city_new_outside", chooseField},
                {"city_market", openMarket, hearAllies},
                {"city_market_alone", giveNoAlliance, openMarket},
                {"city_transport", openTransport},
                {"city_gold_mine", openGoldMine},
                {"city_gold_mine_ready", openGoldMineReady},
                {"city_gold_mine_at_work", openGoldMineAtWork},
                {"city_gold_mine_alone", giveNoAlliance, openGoldMine},
                {"city_donation", openDonation},
                {"city_castle", openPageOf<Build_Cate::Build_Castle>},
                {"city_rename", [] { make<ChangeNameWindow>(cityMgr().GetCurrentCityID())->open(); }},
                {"city_storehouse", openPageOf<Build_Cate::Build_Storehouse>},
                {"city_farm", openPageOf<Build_Cate::Build_Farm>},
                {"city_quarry", openPageOf<Build_Cate::Build_Quarry>},
                {"city_altar", executePrisoner, openPageOf<Build_Cate::Build_Altar>},
                {"city_tower", openPageOf<Build_Cate::Build_Watchtower>},
                {"city_ring", showRing},
                {"city_culture", raiseWall, CityWallController::openCulture},
            }};
}
