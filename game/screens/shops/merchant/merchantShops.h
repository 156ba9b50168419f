/*
 * Ties each shop number to its name, texts and page, so that the list of entries and the title of
 * a shop's page draw on the same row.
 */
#pragma once
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"
#include "game/screens/shops/shopsPages.h"

// The merchant's shops, as his list and their own pages show them.
struct MerchantShop {
    objectCateID shop;
    const char *name; // of its entry in the list, and of its picture
    const char *title, *text;
    Page<objectCateID> page;
};
// Rows are found by shop, so each number stands here once. The name also forms a file name:
// "shop_geb" leads to merchant_shop_geb.png.
inline constexpr MerchantShop merchantShops[] = {
    {GOBLIN_SHOP_ITEM, "shop", "obj_exchange_obj", "goblin_shop_dec", ExchangeShopPage},
    {ARM_MONEY_SHOP, "army_token", "inner_token_title", "token_desc", ExchangeShopPage},
    {FASTING_MONTH_SHOP, "ramadan", "celebrate_ramadan", "roast_duck_des", ExchangeShopPage},
    {ACTIVITY_SHOP_ITEM, "shop_geb", "geb_activity_shop_title", "geb_activity_shop_dec", ExchangeShopPage},
    {TROOP_DEATH_SHOP_ITEM, "shop_troop_death", "title_troop_shop", "troop_death_shop_dec", RevengeShopPage},
    {HERO_DEATH_SHOP_ITEM, "shop_hero_death", "title_hero_shop", "hero_death_shop_dec", RevengeShopPage},
    {PVPLOST_SHOP_ITEM, "shop_pvplost", "title_pvp_shop", "pvplost_shop_dec", RevengeShopPage},
};

// Never null: a number without a row gets the general title.
inline const char *titleOfShop(int number)
{
    const MerchantShop *shop = findBy(merchantShops, number, &MerchantShop::shop);
    return shop ? shop->title : "title_revenge_shop";
}
