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
#include "game/screens/shops/vip/VIPController.h"
#include "game/ui/pages.h"

void shopsScreens()
{
    addPages({
        {"GoblinShopController", plainPage<GoblinShopController>, Build_Cate::Build_GoblinShop},
        {"ExchangeShopController", pageAbout<ExchangeShopController>},
        {"RevengeShopController", pageAbout<RevengeShopController>},
        {"RouletteController", plainPage<RouletteController>, Build_Cate::RouletteControll},
        {"VIPController", plainPage<VIPController>, Build_Cate::VIPController},
        {"BonusController", plainPage<BonusController>, Build_Cate::Dailyreward},
        {"FirstPayLayer", plainPage<FirstPayLayer>},
        {"GrowthController", plainPage<GrowthController>},
        {"RechargeGiveBackLayer", plainPage<RechargeGiveBackLayer>},
    });
    screens().openRecharge = [] { pushOnce("FirstPayLayer"); };
}
