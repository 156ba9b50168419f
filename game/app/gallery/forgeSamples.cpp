/*
 * Prepares an invented smithy: loose equipment, a hero who wears a sword, a forging job and dust
 * slots, followed by the samples that open pages on them. Some data goes into the managers
 * directly as records, the rest as messages through hear. Commander and Sword join the two sides,
 * since the data steps and the pages name the same ids. giveEquipment stands before the list,
 * while an entry adds postCommander, beginForging or openDustSlots where its page needs more.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleCity.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/forge/ObjListController.h"
#include "game/screens/forge/craft/CraftController.h"
#include "game/screens/forge/craft/CraftLayer.h"
#include "game/screens/forge/dust/DustComDetailLayer.h"
#include "game/screens/forge/dust/DustResolveWindow.h"
#include "game/screens/forge/forgePages.h"
#include "game/screens/forge/fragments/DebrisManageInfoLayer.h"
#include "game/screens/forge/gems/GemDownItemsController.h"
#include "game/screens/forge/gems/ObjCombineController.h"
#include "game/screens/forge/gems/SelectGemController.h"
#include "game/screens/forge/gems/SettingGemsViewController.h"
#include "game/screens/forge/wear/EquipInfoViewController.h"
#include "game/screens/forge/wear/HeroEquipSlots.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "proto/DustPB.pb.h"
#include "proto/MergeEquipPB.pb.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"
#include <array>
#include <optional>
#include <vector>

namespace
{
const ObjectId Commander{Yasmin, 8800}, Sword{inColour(SoldiersSword, Colors::BLUE), 8801};

// Gems left out become zeros, so a piece gets its full number of GemSockets records whether or not
// gems are named. Without a wearer the belong list stays unset.
void givePiece(ObjectId id, std::array<int, GemSockets> gems = {}, std::optional<ObjectId> wearer = {})
{
    tutorial::StoreItemPB piece;
    write(*piece.mutable_objectid(), id);
    piece.set_count(1);
    auto &data = *piece.mutable_equipdata();
    data.set_lv(EquipGemLT::GetEquipLV(id.ObjectID));
    for (const int gem : gems) {
        auto &socket = *data.add_gemslot();
        // The size is read after the socket was added, so indexes start at 1: the sword has Ruby +
        // 2 in socket 1, a zero in 2 and Emerald + 3 in 3. The samples for selecting and removing
        // a gem name sockets 2 and 1 to match.
        socket.set_index(data.gemslot_size());
        socket.set_gemid(gem);
    }
    if (wearer)
        write(*data.mutable_belonglist()->add_belonglist()->mutable_belongid(), *wearer);
    equipCardMgr().AddData(piece);
}

void giveEquipment()
{
    givePiece(Sword, {Ruby + 2, 0, Emerald + 3});
    // The number goes up before it is used, so the fifteen pieces get 8802 to 8816 and stay clear
    // of the sword's own 8801.
    std::int64_t which = Sword.PrivateID;
    for (const int kind : {1000003, 1010009, 1030006, 1040018, 1000030, 1120009, 1110003, 1230012, 1310006,
                           1420012, 1400021, 1010004, 1220010, 1020011, 1130008})
        givePiece({kind, ++which});
    const Goods materials = {{70002, 7}, {70502, 1}, {71002, 1},  {70005, 3}, {70000, 9},
                             {70001, 2}, {70007, 4}, {71514, 2},  {71021, 5}, {70028, 1},
                             {75046, 5}, {75067, 1}, {75102, 18}, {75125, 4}, {Dust_COUNT, 86}};
    giveGoods(materials);
}

// With the sword in its hand.
void postCommander()
{
    tutorial::StoreItemPB hero;
    write(*hero.mutable_objectid(), Commander);
    hero.set_count(1);
    auto &data = *hero.mutable_herodata();
    data.mutable_baseproperty()->set_lv(24);
    data.mutable_baseproperty()->set_startlevel(2);
    // Slot types count from 1 but the list counts from 0, so index 3 below is slot type 4, the
    // number forge_wear passes on. EquipSlots must be at least 4 for the sword to find its place.
    for (int slot = 1; slot <= EquipSlots; ++slot)
        data.add_equipslot()->set_slottype(slot);
    write(*data.mutable_equipslot(3)->mutable_object(), Sword);
    // The link is written from both ends: the hero's slot names the sword, and the sword's belong
    // list names the hero. The gems repeat those in giveEquipment because this is the same piece,
    // under the same id.
    givePiece(Sword, {Ruby + 2, 0, Emerald + 3}, Commander);
    heroMgr().AddData(hero);

    tutorial::CityDataPB city = sampleCity();
    auto &post = *city.mutable_cityposition()->add_positionlist();
    post.set_position(int(City_Position::Commander));
    write(*post.add_heroid(), Commander);
    cityMgr().UpdateData(city);
    // These two calls take no arguments and work from what the managers hold, so they come after
    // the hero, the sword and the post are in.
    heroMgr().setHeroEquipWithPosition();
    heroMgr().updateRecommEquipList();
}

void beginForging()
{
    tutorial::MergeEquipListPB list;
    auto &job = *list.add_mergelist();
    // The job and its time record carry the same 8800, while openDustSlots uses 8801 for its own
    // clock. 384 of 600 remain, so 216 have passed.
    job.set_timeid(8800);
    job.set_reelid(CopperSword);
    fillTime(*job.mutable_timeinfo(), 8800, EquipMergeProQue, 384, 600);
    write(*job.mutable_city(), cityMgr().GetCurrentCityID());
    write(*job.mutable_item(), {{CopperBar, 2}, {inColour(PineWood, Colors::GREEN), 1}, {Flint, 1}});
    hear(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK, list);
}

void openDustSlots()
{
    tutorial::MergeDustListPB list;
    // Slots 1 to 5 come unlocked and those after them locked. The first is then set to work and
    // the second gets an id but no status.
    for (int slot = 1; slot <= DustSlots; ++slot)
        list.add_dustslot()->set_isunlock(slot <= 5);
    auto &first = *list.mutable_dustslot(0);
    first.set_id(9);
    first.set_status(DustSlot::Producing);
    // The 4100 is repeated in the time record below, and the two must stay equal for the slot to
    // tell one story.
    first.set_remaining(fromNow(4100));
    fillTime(*first.mutable_timeinfo(), 8801, DustQue, 4100, 5400);
    list.mutable_dustslot(1)->set_id(4);
    dustMgr();
    hear(CMD_EQUIP_CARD, STC_DUST_LIST_BACK, list);

    tutorial::CityDataListPB captives;
    auto &city = *captives.add_citydatalist();
    // The assignment replaces the whole record, so it must come before the resource is added, or
    // the 2400 would be lost.
    city = sampleCity();
    write(*city.mutable_cityresource()->add_resourcelist(), {SLAVE_COUNT, 2400});
    hear(CMD_CITY_RESOURCE_MODULE, STC_UPDATE_CITY_RESOURCE_DATA, captives);
}

void showSlots()
{
    // HeroEquipSlots is a part of a page and not a page itself, so an empty controller is made to
    // carry it. The hero it asks for comes from postCommander, which the entry runs first.
    auto page = make<SimpleControllerBase>();
    auto slots = make<HeroEquipSlots>();
    slots->setHero(Commander);
    slots->setPosition(0, 300);
    page->addChild(slots, 100);
    push(page);
}

void showFragment()
{
    // Takes the first troop listed under 3, so that list must exist and must not be empty.
    const TroopLT::Entry troop = TroopLT::TroopManage().at(3).front();
    make<DebrisManageInfoLayer>(DebrisInfo{DebrisManageType::armDebris, troop.debris, troop.id, troop.rank})
        ->open();
}
}

Samples forgeSamples()
{
    // showTab follows pushPage in an entry because it acts on the page that is open.
    // forge_anvil_burning depends on beginForging having started CopperSword, the same design its
    // page is made with.
    return {
        giveEquipment,
        {
            {"forge_smithy", beginForging, [] { openBuildingLayerByObjID(Build_Cate::Build_Smithy, true); }},
            {"forge_designs", postCommander, beginForging, [] { push(make<CraftController>()); }},
            {"forge_anvil", postCommander, [] { push(make<CraftLayer>(CopperSword)); }},
            {"forge_pick_material",
             [] {
                 // The page is kept in a variable because the material is selected on it after it
                 // has been pushed.
                 const auto page = make<CraftLayer>(CopperSword);
                 push(page);
                 page->selectMaterial(0);
             }},
            {"forge_anvil_burning", beginForging, [] { push(make<CraftLayer>(CopperSword)); }},
            {"forge_anvil_orange", [] { push(make<CraftLayer>(inColour(SilverSword, Colors::ORANGE))); }},
            {"forge_combine_gems", [] { push(make<ObjCombineController>(GEM)); }},
            {"forge_combine_materials", [] { push(make<ObjCombineController>(MATERIAL)); }},
            {"forge_gems", [] { push(make<ObjListController>(GEM)); }},
            {"forge_materials", [] { push(make<ObjListController>(MATERIAL)); }},
            {"forge_equipment", postCommander, [] { push(make<ObjListController>(EQUIPMENT)); }},
            {"forge_sockets", [] { push(make<SettingGemsViewController>(Sword)); }},
            {"forge_select_gem", [] { push(make<SelectGemController>(Sword, 2, std::nullopt)); }},
            {"forge_remove_gem", [] { push(make<GemDownItemsController>(Sword, Ruby + 2, 1)); }},
            {"forge_hero_slots", postCommander, showSlots},
            {"forge_wear", postCommander, [] { push(make<EquipInfoViewController>(Commander, 4)); }},
            {"forge_dust", openDustSlots, [] { pushPage(DustPage); }},
            {"forge_dust_orders", openDustSlots, [] { push(make<DustComDetailLayer>()); }},
            {"forge_resolve", [] { pushPage(DustPage); }, showTab<2>},
            {"forge_resolve_one", [] { make<DustResolveWindow>(inColour(OakWood, Colors::GREEN))->open(); }},
            {"forge_resolve_many",
             [] {
                 make<DustResolveManyWindow>(std::vector<std::int64_t>{CoarseCloth, Heartwood})->open();
             }},
            {"forge_fragments", [] { pushPage(DebrisManagePage); }},
            {"forge_shards", [] { pushPage(DebrisManagePage); }, showTab<2>},
            {"forge_recommended", postCommander, [] { pushPage(DebrisManagePage); }, showTab<3>},
            {"forge_fragment_info", showFragment},
            {"forge_shard_info",
             [] {
                 make<DebrisManageInfoLayer>(
                     DebrisInfo{DebrisManageType::heroDebris, PrinceFragment, Adrian, 3})
                     ->open();
             }},
            {"forge_piece_info",
             [] {
                 // No shard id applies to a recommended piece, so 0 fills that place and the last
                 // field is left to its default.
                 make<DebrisManageInfoLayer>(DebrisInfo{DebrisManageType::recommEquip, 0, CopperSword})
                     ->open();
             }},
        }};
}
