#include "game/core/constants/Build_Cate.h"
#include "game/core/screens.h"
#include "game/ui/pages.h"

void shopsScreens()
{
    addPages({
        {"GoblinShopController", nullptr, Build_Cate::Build_GoblinShop},
        {"VIPController", nullptr, Build_Cate::VIPController},
    });
    screens().openRecharge = [] { openPage("RechargeController"); };
}
