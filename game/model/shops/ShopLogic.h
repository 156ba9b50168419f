#pragma once
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLT.h"
#include <optional>
#include <vector>

// Who sells what, what the player has of it already, and whether it can be used.
struct ShopLogic {
    // What the player gets who pays for this number: the server's word, or the catalogue's where it has said
    // nothing.
    static const ShopGoods *GetGoods(int goods);
    // As the shops offer it, at today's price; nothing before they have been asked.
    static std::optional<ShopGoods> GetInfoByShopID(int goods);
    // An activity may make the general shop's goods cheaper or dearer for some days.
    static ShopGoods atTodaysPrice(ShopGoods);

    // As many as the limit and the purse allow.
    static std::int64_t GetMostAffordable(const ShopGoods &);
    // How many of a thing do anything for the player.
    static std::int64_t GetUseful(std::int64_t item);

    struct OwnState {
        std::int64_t ObjectID = 0, Count = 0;
    };
    // Of goods that are one piece of one thing; nothing for packs.
    static std::optional<OwnState> GetOwnStateInfo(int goods, int shop = SHOP_ITEM);

    struct Use {
        bool canUse = false;
        std::optional<std::int64_t> page; // opens this screen instead
    };
    // One condition that is met is enough.
    static Use CheckUseCond(const PairList &);

    // The general shop's goods that are only this object; 0 when it has none.
    static int GetShopIDByGoodID(std::int64_t ObjectID) { return ShopLT::GetShopIDByGoodID(ObjectID); }
    // What the general shop's goods cost today in gold.
    static double GetGoldPrice(int goods);
    // The general shop's goods that are one thing of this category. Pages use it at once; packs go into the
    // bag, from the shop itself.
    static std::vector<ShopGoods> GetItemsByCate(std::int64_t category);
    // One tab of the bag in the shop's order, in which the player knows the things; what the shop lacks comes
    // first.
    static std::vector<BagEntry> GetBagInShopOrder(DetailTabs);
    // What the player has of a category that no shop sells.
    static std::vector<BagEntry> GetItemsNotForSaleByCate(std::int64_t category);
    struct ResourceItems {
        std::vector<ShopGoods> goods;
        std::vector<BagEntry> owned;
    };
    static ResourceItems GetShopItemsByCateID(std::int64_t resource);
    // All goods of a shop by the catalogue, whatever the server says of it.
    static std::vector<ShopGoods> GetShopItemList(int shop);
    // The shop for an item that something else needs.
    static std::optional<int> GetManagerIDByPropID(std::int64_t ObjectID);
};
