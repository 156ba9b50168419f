/*
 * Puts pieces on heroes and gems into pieces, and takes them off again. putOn and takeDown look at
 * the holder's id: if it is one of the player's pieces the request is about a gem, otherwise about
 * a hero. Gems are checked and paid for here, while the links between hero and piece are left to
 * equipment.cpp.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/equipment.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/rules/forge/ForgeRules.h"
#include "game/rules/shops/Catalogue.h"
#include "localserver/Handlers.h"
#include "localserver/forge/equipment.h"
#include "localserver/shops/shops.h"
#include "proto/MergeEquipPB.pb.h"
#include <algorithm>

// One pair of requests serves both: a piece goes on a hero, or a gem into a piece.
namespace
{
using Sockets = google::protobuf::RepeatedPtrField<tutorial::GemSlotPB>;

// Only for a piece that exists; putOn and takeDown have found it before they come here. The
// reference is to the stored data and not to a copy.
const Sockets &socketsOf(Player &player, ObjectId piece)
{
    return findPiece(player, piece)->equipdata().gemslot();
}

int inlay(Player &player, ObjectId piece, std::int64_t gem, int socket)
{
    const Sockets &sockets = socketsOf(player, piece);
    // A filled socket isn't overwritten: its gem has to be taken out first.
    if (socket < 1 || socket > sockets.size() || sockets[socket - 1].gemid())
        return Err_Not_Found_Gem_Slot;
    const auto isSameKind = [gem](const auto &each) {
        return ForgeRules::gemKind(each.gemid()) == ForgeRules::gemKind(gem);
    };
    // A level of 0 means the id can't be used as a gem. A piece also takes just one gem of each
    // kind, whatever the level.
    if (EquipGemLT::GetGemLV(gem) == 0 || std::ranges::any_of(sockets, isSameKind))
        return Err_Type;
    // The gem is paid last, so a refused request doesn't use it up.
    if (!player.pay({{gem, 1}}))
        return Err_Not_Enough;
    setSocket(player, piece, socket, gem);
    return Err_None;
}

// With the player's own tongs, or with a pair from the shop.
int payForRemoval(Player &player, const PairList &tongs, const tutorial::EquipCard &request)
{
    if (!request.buy())
        return player.pay(tongs) ? Err_None : Err_Not_Enough;
    const ShopGoods *goods = Catalogue::GetGoods(request.shopid());
    // The goods must come from the item shop and yield the very tongs that this way of removal
    // needs. Otherwise the client could name any other goods in their place.
    if (!goods || goods->shop != SHOP_ITEM || goods->Result.front().key != tongs.front().id)
        return Err_GemDown_Cate;
    return payInShop(player, goods, 1);
}

int removeGem(Player &player, ObjectId piece, const tutorial::EquipCard &request)
{
    const Sockets &sockets = socketsOf(player, piece);
    const int socket = request.index(), gem = request.equipid().objectid();
    // The client names the gem it expects, and a mismatch with what the socket holds is refused.
    if (socket < 1 || socket > sockets.size() || gem == 0 || sockets[socket - 1].gemid() != gem)
        return Err_Gem_NULL;
    // The normal way is free but the gem is lost. The other ways need tongs that reach the gem's
    // level and put the gem back into the bag: tongs for level 3 serve a gem of level 3, but not
    // one of level 4.
    if (const auto way = GemDown_Cate(request.gemdowntype()); way != Down_Normal) {
        const PairList tongs = EquipGemLT::GetGemDownCond(way);
        if (tongs.empty() || EquipGemLT::GetGemDownLV(way) < EquipGemLT::GetGemLV(gem))
            return Err_GemDown_Cate;
        // Nothing is handed back and the socket stays filled until the tongs are paid for.
        if (const int err = payForRemoval(player, tongs, request))
            return err;
        player.change(gem, 1);
    }
    setSocket(player, piece, socket, 0);
    return Err_None;
}

int putOn(Player &player, const tutorial::EquipCard &order)
{
    const ObjectId holder(order.rolecardid()), thing(order.equipid());
    // An id that is neither piece nor hero ends up in wear, which answers that there is no such
    // hero.
    return findPiece(player, holder) ? inlay(player, holder, thing.ObjectID, order.index())
                                     : wear(player, holder, thing, order.index());
}

int takeDown(Player &player, const tutorial::EquipCard &order)
{
    const ObjectId holder(order.rolecardid());
    return findPiece(player, holder) ? removeGem(player, holder, order)
                                     : takeOff(player, holder, ObjectId(order.equipid()), order.index());
}

int oneKeyReload(Player &player, const tutorial::OneKeyReloadPB &order)
{
    return wearTheBest(player, ObjectId(order.heroid()));
}
}

void fittingRules(Handlers &on)
{
    on.order(CMD_EQUIP_CARD, CTS_REQUEST_EQUIP_CARD, putOn);
    on.order(CMD_EQUIP_CARD, CTS_REQUEST_DOWN_EQUIP_CARD, takeDown);
    on.order(CMD_EQUIP_CARD, CTS_ONE_KEY_RELOAD, oneKeyReload);
}
