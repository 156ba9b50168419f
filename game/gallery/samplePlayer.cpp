/*
 * Fills the managers with fixed goods, a city, boosts and a shop, in place of a server's answers.
 * Goods and city are given to their managers directly, while boosts and shop are packed into
 * commands and dispatched through the connection, so the usual handlers take them in.
 * becomeSamplePlayer runs the steps in turn.
 */
#include "game/gallery/samplePlayer.h"
#include "engine/time/Scheduler.h"
#include "game/buff/BuffMgr.h"
#include "game/city/CityMgr.h"
#include "game/core/constants/objectCateID.h"
#include "game/items/ItemMgr.h"
#include "game/net/Svrconn.h"
#include "game/shop/ShopMgr.h"
#include "game/tables/ItemLibClassify.h"
#include "proto/BuffPB.pb.h"
#include "proto/BuildPB.pb.h"
#include "proto/ShopPB.pb.h"

namespace
{
// Pairs of an id and a count. They may stand in any order of library, since becomeSamplePlayer
// sorts them; goods of the same library keep the order they have here.
constexpr std::pair<std::int64_t, std::int64_t> owned[] = {
    {GOLD, 4820}, {VIP_LV, 4}, {46000, 12}, {46005, 12}, {46200, 3},  {46400, 1}, {90000, 24},
    {90001, 8},   {90005, 3},  {91001, 12}, {92001, 8},  {97008, 5},  {42015, 2}, {42007, 2},
    {45002, 1},   {45000, 1},  {102003, 1}, {102005, 1}, {96000, 3},  {99000, 1}, {75011, 4},
    {75023, 12},  {70004, 30}, {70510, 25}, {73601, 12}, {55001, 40}, {74004, 3},
};
constexpr std::pair<int, double> stored[] = {
    {SILVER, 8450}, {FOOD, 184200}, {WOOD, 96400}, {STONE, 51000}, {ORE, 12700}};

// Encodes the command and decodes it again, so the message takes the form that it has on the wire.
// If decoding yields nothing, nothing is dispatched.
void hear(int module, int action, const google::protobuf::MessageLite &message)
{
    CommandMessage command(module, action);
    command.WriteBinary(message.SerializeAsString());
    if (auto heard = CommandMessage::decode(command.encode()))
        svrconn().dispatchcmd(*heard);
}

// left is what remains of whole, in the same unit: 9900 of 14400 means that 4500 have passed.
void fillTime(tutorial::TimeInfoPB &time, int id, QueueType queue, int left, int whole)
{
    time.set_timeid(id);
    time.set_queuecate(int(queue));
    time.set_remaining(left);
    time.set_interval(whole);
}

void settle()
{
    tutorial::CityDataPB city;
    city.mutable_cityid()->set_objectid(30000);
    city.mutable_cityid()->set_privateid(1);
    for (const auto &[resource, count] : stored) {
        auto &entry = *city.mutable_cityresource()->add_resourcelist();
        entry.set_key(resource);
        entry.set_value(std::int64_t(count));
    }
    // Each kind serves as both halves of the building's id, so sample pages can name a building as
    // ObjectId(20009, 20009).
    for (const int kind : {20000, 20008, 20009, 21002}) {
        auto &building = *city.add_buildinglist();
        building.mutable_buildingid()->set_objectid(kind);
        building.mutable_buildingid()->set_privateid(kind);
        building.mutable_mapblock()->set_lv(8);
        // Just this building gets a time, which makes it the one under way; the sample pages for a
        // busy building and for speeding up depend on it.
        if (kind == 21002)
            fillTime(*building.mutable_timeinfo(), 7, BuildingProQue, 9900, 14400);
    }
    cityMgr().AddData(city);
}

void boost()
{
    // The result is dropped: the call makes sure that the manager is there before the list is
    // dispatched.
    buffMgr();
    tutorial::BuffPropertyListPB list;
    int id = 20, left = 4000;
    // The first pair is spelled out so that the type of the list can be deduced. The boosts get
    // the time ids 21, 22 and 23, with 4000, 13000 and 22000 left of 86400.
    for (const auto &[bonus, share] : {std::pair{451, 0.2}, {417, 0.25}, {455, 1.0}}) {
        auto &buff = *list.add_bufflist();
        auto &gives = *buff.add_addproperty();
        gives.set_addpropertyid(bonus);
        gives.set_value(share);
        fillTime(*buff.mutable_timeinfo(), ++id, NoDefineQue, left, 86400);
        left += 9000;
    }
    hear(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
}

void openShop(int shop)
{
    // The request goes first and the reply made below follows, as in a real exchange.
    shopMgr().ReqShopInfo(shop);
    tutorial::ShopPB reply;
    reply.set_managerid(shop);
    for (const int number : ShopLT::GetShopIDList(shop)) {
        // GetGoods must know each number of the list, and each good needs at least one condition
        // and one result, because front() is taken from both. Further ones don't go into the
        // reply.
        const ShopGoods &goods = *ShopLT::GetGoods(number);
        auto &entry = *reply.add_shopitem();
        entry.set_shopid(number);
        entry.set_detailtab(goods.DetailTab);
        auto &price = *entry.add_cond();
        price.set_key(goods.Cond.front().id);
        price.set_value(std::int64_t(goods.price()));
        auto &content = *entry.add_result();
        content.set_key(goods.Result.front().key);
        content.set_value(std::int64_t(goods.Result.front().value));
    }
    hear(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, reply);
}
}

void becomeSamplePlayer()
{
    // SetLibrary takes the goods of a library together, so they are grouped by library first.
    std::map<int, std::vector<ItemMgr::Item>> libraries;
    for (const auto &[id, count] : owned)
        libraries[ItemLibClassify::GetLibraryOID(id)].push_back({id, count});
    for (const auto &[library, goods] : libraries)
        itemMgr().SetLibrary(library, goods);
    settle();
    boost();
    openShop(SHOP_ITEM);
}
