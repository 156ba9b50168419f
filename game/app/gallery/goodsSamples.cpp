#include "game/app/gallery/Samples.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/screens/goods/ItemAndResFlight.h"
#include "game/screens/goods/PropGetController.h"
#include "game/screens/goods/PropWindow.h"
#include "game/screens/goods/ResourceGetController.h"
#include "game/screens/goods/ResourceUseLayer.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/screens/goods/SelectPresentController.h"
#include "game/screens/goods/ShopBagviewController.h"
#include "game/screens/goods/UseItemsController.h"
#include "game/screens/spare/GetItemPopLayer.h"
#include "game/screens/spare/ObjectIconView.h"
#include "game/screens/spare/ShowResource.h"
#include "game/screens/spare/UpPopItemLayer.h"
#include "game/ui/effects/nodeEffects.h"
#include <vector>

namespace
{
const Goods owned = {
    {GOLD, 4820}, {VIP_LV, 4}, {46000, 12}, {46005, 12}, {46200, 3},  {46400, 1}, {90000, 24},
    {90001, 8},   {90005, 3},  {91001, 12}, {92001, 8},  {97008, 5},  {42015, 2}, {42007, 2},
    {45002, 1},   {45000, 1},  {102003, 1}, {102005, 1}, {96000, 3},  {99000, 1}, {75011, 4},
    {75023, 12},  {70004, 30}, {70510, 25}, {73601, 12}, {55001, 40}, {74004, 3}, {CARRIER_PIGEON, 3},
};
const std::vector<Reward> gains = {{GOLD, 250}, {FOOD, 12500}, {46200, 3}, {75023, 1},
                                   {73601, 10}, {70510, 4},    {12000, 1}};
}

Samples goodsSamples()
{
    return {[] { giveGoods(owned); },
            {
                {"get_resource", [] { push(make<ResourceGetController>(FOOD)); }},
                {"get_more",
                 [] { push(make<PropGetController>(PropGetController::Shop{HERO_GET_EXP_SHOP_ITEM})); }},
                {"shop", [] { push(make<ShopBagviewController>()); }},
                {"present", [] { push(make<SelectPresentController>([](std::int64_t) {})); }},
                {"speed_up",
                 [] {
                     push(
                         make<UseItemsController>(cityMgr().GetQueueOrders(BuildingProQue).front().timeInfo));
                 }},
                {"use_item",
                 [] {
                     make<ResourceUseLayer>(ResourceUseLayer::Contents{
                                                .itemId = 46005,
                                                .buyType = ResourceUseLayer::Use,
                                                .count = 12,
                                                .slideNum = 7,
                                                .maxNum = 12,
                                            })
                         ->open();
                 }},
                {"buy_item",
                 [] {
                     make<ResourceUseLayer>(ResourceUseLayer::Contents{
                                                .itemId = 120037,
                                                .buyType = ResourceUseLayer::Buy,
                                                .slideNum = 3,
                                                .maxNum = 9,
                                                .price = 2450,
                                            })
                         ->open();
                 }},
                {"prop", [] { make<PropWindow>(PropWindow::Prop{.objID = 102003})->open(); }},
                {"gains", [] { make<GetItemPopLayer>(gains)->open(); }},
                {"gains_strip", [] { addWidgetToCurWindow(make<UpPopItemLayer>(gains), Layer::Windows); }},
                {"gains_popping",
                 [] {
                     ShowResource::show({gains.begin(), gains.begin() + 3});
                 }},
                {"flight", [] { addWidgetToCurWindow(make<ItemAndResFlight>(gains), Layer::Windows); }},
                {"rewards",
                 [] {
                     auto list = make<RewardListWidget>(
                         RewardListWidget::Contents{.title = i18n("bottom_pop_info_get_item"),
                                                    .list = gains,
                                                    .status = RewardListWidget::Claimable,
                                                    .listener = [] {}});
                     list->setPosition(11, 120);
                     addWidgetToCurWindow(std::move(list), Layer::Windows);
                 }},
                {"about_gem", [] { make<SimpleObjInfoWindow>(i18n("info_gem"), 75023)->open(); }},
            }};
}
