/*
 * Gives the sample player troops, traps, training and healing orders, then opens the troop screens
 * on them. The messages go through hear, as they would when sent by the server, and needed adds a
 * missing building before a page is opened for it. Most camp samples also choose the troop to show
 * through a stored preference. The table at the end combines these steps by name.
 */
#include "engine/files/Preferences.h"
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleCity.h"
#include "game/app/gallery/sampleHeroes.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/screens/player/LvUpWindows.h"
#include "game/screens/troops/ArmFragmentLayer.h"
#include "game/screens/troops/DrillGroundViewController.h"
#include "game/screens/troops/TroopDismissWindow.h"
#include "game/screens/troops/troopJumps.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"
#include <string>

namespace
{
using enum TroopState;

// One row of the table below; muster turns it into one troop group of the message.
struct Owned {
    TroopState state;
    int troop, level;
    std::int64_t count;
};
// A troop may appear twice, once idle and once injured. Stakes stay in the list with a count of 0,
// so the message also covers a kind of which none are left. Some samples repeat numbers from here,
// such as the 96 injured Archers to dismiss and the Lancers' level 6, so change them together.
constexpr Owned ownedTroops[] = {
    {Troop_Idle, Militia, 4, 12400},  {Troop_Idle, Slingers, 2, 8000}, {Troop_Idle, Scouts, 1, 3100},
    {Troop_Idle, Rams, 1, 640},       {Troop_Idle, Spearmen, 1, 5200}, {Troop_Idle, Archers, 1, 2750},
    {Troop_Idle, Lancers, 6, 900},    {Troop_Idle, Catapults, 1, 120}, {Troop_Idle, FireArchers, 1, 60},
    {Troop_Idle, Caltrops, 1, 120},   {Troop_Idle, Pitfall, 1, 80},    {Troop_Idle, Stakes, 1, 0},
    {Troop_Injured, Militia, 4, 240}, {Troop_Injured, Archers, 1, 96}, {Troop_Injured, Lancers, 6, 35},
    {Troop_Injured, Catapults, 1, 8},
};

// Each row becomes a group of its own with a single entry, even when neighbouring rows share a
// state.
void muster()
{
    tutorial::CityDataPB notice = sampleCity();
    for (const Owned &kind : ownedTroops) {
        auto &group = *notice.add_troopdata();
        group.set_state(int(kind.state));
        auto &entry = *group.add_troopdata();
        entry.set_troopid(kind.troop);
        entry.set_lv(kind.level);
        entry.set_count(kind.count);
    }
    hear(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, notice);
}

// A template because training and healing orders are separate message types that merely share the
// field names timeinfo and troop.
template <class Order>
void fillOrder(Order &order, QueueType queue, int troop)
{
    // Adding the queue type to 1100 gives orders in different queues different time ids.
    fillTime(*order.mutable_timeinfo(), 1100 + int(queue), queue, 1500, 2400);
    write(*order.add_troop(), {troop, 150});
}

template <QueueType queue, int troop>
void train()
{
    tutorial::TroopProductDataPB orders;
    fillOrder(*orders.add_troopproductlist(), queue, troop);
    hear(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_DATA_BACK, orders);
}

// The Slingers being cured are not among the injured in ownedTroops, so the order comes on top of
// those still waiting.
void heal()
{
    tutorial::CureTroopListPB orders;
    fillOrder(*orders.add_curetrooplist(), CureProQue, Slingers);
    hear(CMD_TROOP_MODULE, STC_REQUEST_CURE_TROOP_LIST_BACK, orders);
}

// The sample city gets it if it has none.
ObjectId needed(std::int64_t kind)
{
    // The reference is taken before the notice is heard and used again after it, so the lookup at
    // the end relies on the same city item having been updated.
    const CityItem &city = *cityMgr().GetCurrentCityItem();
    if (!city.IsBuildingExist(kind)) {
        tutorial::CityDataPB notice = sampleCity();
        // A building that already exists is left at its own level; only a missing one is added, at
        // level 8.
        addBuilding(notice, kind, 8);
        hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, notice);
    }
    return present(city.GetHighestBuilding(kind))->id;
}

void visit(std::int64_t kind)
{
    pageOf(kind)->open(needed(kind));
}

void camp(std::int64_t kind, std::int64_t troop)
{
    // Called for its effect only: the city also gets barracks when another camp is visited.
    needed(Build_Cate::Build_Barrack);
    // The key is the building kind's number followed by TroopID, so each camp has its own choice;
    // kind 7 would use 7TroopID. It is stored before visit so that the page can find it when it
    // opens.
    preferences().set(std::to_string(kind) + "TroopID", troop);
    visit(kind);
}
}

Samples troopsSamples()
{
    using Kind = Build_Cate;
    // muster stands apart from the named samples, which assume its troops.
    return {muster,
            {
                // With enough fragments to make the troops stronger.
                {"troops_barracks", giveThings<SpearmenFragment, 12>,
                 [] { camp(Kind::Build_Barrack, Spearmen); }},
                {"troops_training", train<HoresProQue, Lancers>, [] { camp(Kind::Build_Hores, Lancers); }},
                // With a small castle, where more troops would eat too much.
                {"troops_workshop", giveSmallCastle, [] { camp(Kind::Build_Siege, Catapults); }},
                {"troops_locked", [] { camp(Kind::Build_ShootingRange, Crossbowmen); }},
                {"troops_fragments", [] { camp(Kind::Build_Hores, CamelRiders); }},
                {"troops_unlock", giveThings<TrebuchetsFragment, 34>,
                 [] { camp(Kind::Build_Siege, Trebuchets); }},
                {"troops_not_open", [] { camp(Kind::Build_Hores, DragonRiders); }},
                {"troops_info", [] { openTroopInfo(Lancers); }},
                {"troops_info_heroes",
                 [] {
                     // Gives a commander, so that the same troop page can be compared with and
                     // without heroes.
                     SampleHero{{Yasmin, 801}, 24, 3, City_Position::Commander}.give();
                 },
                 [] { openTroopInfo(Lancers); }},
                {"troops_strengthen", [] { make<ArmFragmentLayer>(Militia)->open(); }},
                {"troops_stronger",
                 [] {
                     addWidgetToCurWindow(make<TroopLvUpWindown>(LvUp{LvUpType::Troop, Lancers, {5, 6}}),
                                          Layer::NewTroops);
                 }},
                {"troops_drill_ground",
                 [] {
                     // The ids are dropped; the calls only make sure that a hospital and a wall
                     // exist before the drill ground is shown.
                     needed(Kind::Build_Hospital);
                     needed(Kind::Build_Wall);
                     push(make<DrillGroundViewController>());
                 }},
                {"troops_hospital", [] { visit(Kind::Build_Hospital); }},
                {"troops_healing", heal, [] { visit(Kind::Build_Hospital); }},
                {"troops_dismiss_wounded", [] { make<TroopDismissWindow>(Archers, 96)->open(); }},
                {"troops_traps", [] { visit(Kind::Build_Wall); }},
                {"troops_traps_building", train<TrapProQue, Pitfall>, [] { visit(Kind::Build_Wall); }},
                {"troops_trap_info", [] { openTroopInfo(Boulders); }},
            }};
}
