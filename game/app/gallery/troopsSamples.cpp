#include "engine/files/Preferences.h"
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleCity.h"
#include "game/core/constants/Build_Cate.h"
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

struct Owned {
    TroopState state;
    int troop, level;
    std::int64_t count;
};
constexpr Owned ownedTroops[] = {
    {Troop_Idle, 80000, 4, 12400},  {Troop_Idle, 80001, 2, 8000},  {Troop_Idle, 80002, 1, 3100},
    {Troop_Idle, 80003, 1, 640},    {Troop_Idle, 81000, 1, 5200},  {Troop_Idle, 81001, 1, 2750},
    {Troop_Idle, 82002, 6, 900},    {Troop_Idle, 82003, 1, 120},   {Troop_Idle, 83005, 1, 60},
    {Troop_Idle, 86001, 1, 120},    {Troop_Idle, 86002, 1, 80},    {Troop_Idle, 86003, 1, 0},
    {Troop_Injured, 80000, 4, 240}, {Troop_Injured, 81001, 1, 96}, {Troop_Injured, 82002, 6, 35},
    {Troop_Injured, 82003, 1, 8},
};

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

template <class Order>
void fillOrder(Order &order, QueueType queue, int troop)
{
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

void heal()
{
    tutorial::CureTroopListPB orders;
    fillOrder(*orders.add_curetrooplist(), CureProQue, 80001);
    hear(CMD_TROOP_MODULE, STC_REQUEST_CURE_TROOP_LIST_BACK, orders);
}

// The sample city gets it if it has none.
ObjectId needed(std::int64_t kind)
{
    const CityItem &city = *cityMgr().GetCurrentCityItem();
    if (!city.IsBuildingExist(kind)) {
        tutorial::CityDataPB notice = sampleCity();
        addBuilding(notice, kind, 8);
        hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, notice);
    }
    return present(city.GetHighestBuilding(kind))->id;
}

void giveSmallCastle()
{
    tutorial::CityDataPB notice = sampleCity();
    addBuilding(notice, Build_Cate::Build_Castle, 4);
    hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, notice);
}

void visit(std::int64_t kind)
{
    pageOf(kind)->open(needed(kind));
}

void camp(std::int64_t kind, std::int64_t troop)
{
    needed(Build_Cate::Build_Barrack);
    preferences().set(std::to_string(kind) + "TroopID", troop);
    visit(kind);
}
}

Samples troopsSamples()
{
    using Kind = Build_Cate;
    return {muster,
            {
                // With enough fragments to make the troops stronger.
                {"troops_barracks", giveThings<55004, 12>, [] { camp(Kind::Build_Barrack, 81000); }},
                {"troops_training", train<HoresProQue, 82002>, [] { camp(Kind::Build_Hores, 82002); }},
                // With a small castle, where more troops would eat too much.
                {"troops_workshop", giveSmallCastle, [] { camp(Kind::Build_Siege, 82003); }},
                {"troops_locked", [] { camp(Kind::Build_ShootingRange, 83001); }},
                {"troops_fragments", [] { camp(Kind::Build_Hores, 83006); }},
                {"troops_unlock", giveThings<56003, 34>, [] { camp(Kind::Build_Siege, 83007); }},
                {"troops_not_open", [] { camp(Kind::Build_Hores, 88012); }},
                {"troops_info", [] { openTroopInfo(82002); }},
                {"troops_strengthen", [] { make<ArmFragmentLayer>(80000)->open(); }},
                {"troops_stronger",
                 [] {
                     addWidgetToCurWindow(make<TroopLvUpWindown>(LvUp{LvUpType::Troop, 82002, {5, 6}}),
                                          Layer::NewTroops);
                 }},
                {"troops_drill_ground",
                 [] {
                     needed(Kind::Build_Hospital);
                     needed(Kind::Build_Wall);
                     push(make<DrillGroundViewController>());
                 }},
                {"troops_hospital", [] { visit(Kind::Build_Hospital); }},
                {"troops_healing", heal, [] { visit(Kind::Build_Hospital); }},
                {"troops_dismiss_wounded", [] { make<TroopDismissWindow>(81001, 96)->open(); }},
                {"troops_traps", [] { visit(Kind::Build_Wall); }},
                {"troops_traps_building", train<TrapProQue, 86002>, [] { visit(Kind::Build_Wall); }},
                {"troops_trap_info", [] { openTroopInfo(86501); }},
            }};
}
