/*
 * Carries out what a player orders his armies to do: attack, reinforce, call or join a rally, send
 * resources, hurry or come back. Attacks, whether ordered or given to a new veteran, go through
 * attackTile; rallies, help and transports are handed on to functions of their own. In the orders
 * carried out here, troops or payment are taken only after the other checks, so a refusal costs
 * nothing.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/troops.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/shops/Catalogue.h"
#include "localserver/Handlers.h"
#include "localserver/heroes/heroes.h"
#include "localserver/map/Kingdom.h"
#include "localserver/marches/allies.h"
#include "localserver/marches/rallies.h"
#include "localserver/marches/rules.h"
#include "localserver/shops/shops.h"
#include <algorithm>
#include <optional>

namespace
{
// A kind that is named twice counts once.
TroopCounts countsIn(const google::protobuf::RepeatedPtrField<tutorial::SingleDataPB> &list)
{
    TroopCounts counts;
    for (const auto &entry : list)
        counts[entry.key()] = entry.value();
    return counts;
}

// The id comes from the request and may name anybody's army, so another player's is answered like
// one that doesn't exist. The result is a copy: changes to it don't reach the world.
std::optional<Army> ownArmy(const Player &player, std::int64_t id)
{
    const auto army = findArmy(player.world, id);
    return army && army->owner() == player.id ? army : std::nullopt;
}

tutorial::ArmyInfoListPB listArmies(const Player &player)
{
    tutorial::ArmyInfoListPB reply;
    *reply.mutable_armylist() = armyRecords(player);
    return reply;
}

// --- Setting out

int attackTile(Player &player, ObjectId hero, const TroopCounts &troops, MapPoint target)
{
    if (!target.isOnMap())
        return Err_MapPoint_Target;
    const Tile tile = Kingdom::anchorAt(player.world, target);
    Army army = drawUp(player, hero, troops, BattleQueue_Battle);
    army.set_aim(tile.cate());
    if (const int refusal = checkTarget(player, tile))
        return refusal;
    if (const int refusal = checkArmy(player, army))
        return refusal;
    if (moveTime(player.world, army, MapPoint(army.out()), MapPoint(tile.point())) > MaxMoveTime)
        return Err_Max_Move_Time;
    // Nothing may refuse from here on: the troops leave the city now, and the early returns above
    // rely on that not having happened yet.
    takeFromCity(player, army);
    attack(player.world, army, tile);
    return Err_None;
}

int setOut(Player &player, const tutorial::ArmyPB &order)
{
    const ObjectId hero(order.heroid());
    const TroopCounts troops = countsIn(order.troop());
    switch (BattleQueue_Cate(order.cate())) {
    case BattleQueue_Battle:
        return hero.ObjectID ? attackTile(player, hero, troops, MapPoint(order.targetpos()))
                             : Err_Not_Found_Hero;
    case BattleQueue_Help:
        return reinforce(player, order.playerid(), troops);
    case BattleQueue_AllianceHelp:
        return joinRally(player, order.declareid(), hero, troops);
    default:
        return Err_Cannot_Battle;
    }
}

int declare(Player &player, const tutorial::DeclareBattlePB &order)
{
    const ObjectId hero(order.heroid());
    return hero.ObjectID
               ? openRally(player, hero, countsIn(order.troop()), MapPoint(order.defpos()), order.time())
               : Err_Not_Found_Hero;
}

int business(Player &player, const tutorial::ArmyPB &order)
{
    return transport(player, order.playerid(), countsIn(order.resource()));
}

// A veteran's youngest commander is on his way to a field near the city.
void firstArmy(Player &player, Start start)
{
    constexpr int Reach = 6;
    if (start != Start::Veteran)
        return;
    // Youngest means lowest level. std::ranges::min needs a range that isn't empty, so a veteran
    // must start with at least one commander.
    const ObjectId hero = std::ranges::min(heroesAt(player, City_Position::Commander), {},
                                           [&](ObjectId each) { return heroRecord(player, each)->lv; });
    const Survey kingdom(player.world);
    for (int x = -Reach; x <= Reach; ++x)
        for (int y = -Reach; y <= Reach; ++y) {
            const MapPoint point = homeOf(player.world, player.id) + MapPoint(x, y);
            const Tile tile = point.isOnMap() ? kingdom.tileAt(point) : Tile();
            // A refusal just leads on to the next of the 13 x 13 points, and the first field that
            // is accepted ends the search, so it needn't be the nearest. If none is accepted, no
            // army sets out.
            if (tile.cate() == int(Block_Resources) && !tile.playerid() &&
                attackTile(player, hero, {{Militia, 1000}}, point) == Err_None)
                return;
        }
}

// --- Under way

// The share of a march's time that an item takes off; 0 for any other item.
double hasteOf(std::int64_t item)
{
    return ItemLibClassify::GetCateIDOID(item) == EXPEDITION_ITEM
               ? ObjectLT::GetBuffResult(item)[PropertyAdditionID::MarchSpeed]
               : 0;
}

int hasten(Player &player, tutorial::SpeedUpBattleQueuePB &order)
{
    const auto army = ownArmy(player, order.armyid());
    const ShopGoods *goods = order.buy() ? Catalogue::GetGoods(order.shopid()) : nullptr;
    const std::int64_t item = goods && !goods->Result.empty() ? goods->Result.front().key : order.itemid();
    // The queue id must be that of the army's present march, so a late request can't shorten a
    // different one.
    if (!army || army->doing() != Army::MARCHES || army->timeid() != order.queueid() || hasteOf(item) <= 0)
        return Err_NOT_USE;
    // What is bought to be used at once never lies in the bag.
    if (order.buy())
        if (const int refusal = payInShop(player, goods, 1))
            return refusal;
    if (!order.buy() && !player.pay({{item, 1}}))
        return Err_Not_Enough;
    World &world = player.world;
    // The share is taken of the time that is left, not of the whole march: with 600 seconds to go
    // and a share of 0.5, 300 come off, and a second such item takes off only 150.
    const double seconds = (world.timer(army->timeid())->end() - world.now()) * hasteOf(item);
    world.shorten(army->timeid(), seconds);
    world.tellHastened(army->timeid());
    player.did({Deed::ItemUsed, item});
    player.did({Deed::SpedUp, int(MarchQue), std::int64_t(seconds)});
    *order.mutable_armydata() = marchRecord(world, *findArmy(world, order.armyid()));
    return Err_None;
}

int recall(Player &player, tutorial::BackCityArmyPB &order)
{
    const auto army = ownArmy(player, order.armyid());
    order.set_queueid(army ? army->timeid() : 0);
    if (!army || army->doing() == Army::WAITS || army->cate() == int(BattleQueue_AllianceBattle))
        return Err_No_Recall;
    if (isReturning(*army))
        return Err_troop_callback;
    // Only a march costs a portal, and not even that when it goes to a throne; an army that has
    // settled somewhere leaves for nothing. An ally still on his way to a rally pays like any
    // other.
    const bool free = army->doing() != Army::MARCHES || WorldMapLT::throneIdAt(MapPoint(army->target()));
    if (!free && !player.pay({{TOWN_PORTIAL, 1}}))
        return Err_Not_Enough;
    if (army->cate() == int(BattleQueue_Help))
        withdraw(player.world, *army);
    else
        sendHome(player.world, *army);
    return Err_None;
}
}

void orderRules(Handlers &on)
{
    on.newRole(firstArmy);
    on.on(CMD_ARMY_MODULE, CTS_REQUEST_ARMYLIST, listArmies);
    on.order(CMD_ARMY_MODULE, CTS_REQUEST_ARMY_EXPEDITION, setOut);
    on.order(CMD_ARMY_MODULE, CTS_ALLIANCE_DECLARE_BATTLE, declare);
    on.order(CMD_ARMY_MODULE, CTS_REQUSET_ARMY_BUSINESS, business);
    on.order(CMD_ARMY_MODULE, CTS_SPEED_UP_BATTLEQUEUE, hasten);
    on.order(CMD_ARMY_MODULE, CTS_BACK_BATTLEQUEUE, recall);
    // reachTarget takes a list, since a rally brings several armies at once; an army on its own
    // arrives as a list of one.
    on.add(
        Errand{BattleQueue_Battle, [](World &world, Army army) { reachTarget(world, {std::move(army)}); }});
}
