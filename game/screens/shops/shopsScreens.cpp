/*
 * Ties the page names of the shops to the controllers that draw them. shopsScreens hands the whole
 * table to addPages and sets the hook that opens the recharge page, so it has to run before these
 * pages are asked for.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/screens.h"
#include "game/screens/shops/gifts/BonusController.h"
#include "game/screens/shops/merchant/ExchangeShopController.h"
#include "game/screens/shops/merchant/GoblinShopController.h"
#include "game/screens/shops/merchant/RevengeShopController.h"
#include "game/screens/shops/merchant/RouletteController.h"
#include "game/screens/shops/recharge/FirstPayLayer.h"
#include "game/screens/shops/recharge/GrowthController.h"
#include "game/screens/shops/recharge/RechargeGiveBackLayer.h"
#include "game/screens/shops/shopsPages.h"
#include "game/screens/shops/vip/VIPController.h"
#include "game/ui/pages.h"

void shopsScreens()
{
    // A new shop page needs an entry here as well as its name in shopsPages.h. The Build_Cate at
    // the end of an entry is optional.
    addPages({
        {GoblinShopPage, plainPage<GoblinShopController>, Build_Cate::Build_GoblinShop},
        {ExchangeShopPage, pageAbout<ExchangeShopController>},
        {RevengeShopPage, pageAbout<RevengeShopController>},
        {RoulettePage, plainPage<RouletteController>, Build_Cate::RouletteControll},
        {VIPPage, plainPage<VIPController>, Build_Cate::VIPController},
        {BonusPage, plainPage<BonusController>, Build_Cate::Dailyreward},
        {FirstPayPage, plainPage<FirstPayLayer>},
        {GrowthPage, plainPage<GrowthController>},
        {RechargeGiveBackPage, plainPage<RechargeGiveBackLayer>},
    });
    // Whoever calls openRecharge needs to know neither the page nor its controller.
    screens().openRecharge = [] { pushOnce(FirstPayPage); };
}
