/*
 * Fills the bag with invented goods and lists samples for the shop, for using and buying an item,
 * and for the ways to show a gain. Things reach the screen by different routes: whole pages are
 * pushed, windows open themselves, and loose effects are added to the current window as widgets.
 * The table owned goes to giveGoods and so becomes what the player has, while gains is handed
 * straight to the displays.
 */
#include "game/app/gallery/Samples.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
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
// Gold and VIP level stand among the items, so one call gives everything. The 12 of SpeedUp15M
// comes back in use_item, and RANDOM_PORTIAL is the thing the prop window shows.
const Goods owned = {{GOLD, 4820},
                     {VIP_LV, 4},
                     {SpeedUp1M, 12},
                     {SpeedUp15M, 12},
                     {SpeedUp1H, 3},
                     {SpeedUp3H, 1},
                     {Food200, 24},
                     {Food500, 8},
                     {Food50K, 3},
                     {Wood300, 12},
                     {Stone300, 8},
                     {HeroExp2K, 5},
                     {Peace2H, 2},
                     {RichFields1D, 2},
                     {RichFields7D, 1},
                     {WarDrums1D, 1},
                     {RANDOM_PORTIAL, 1},
                     {PLAYER_CHANGE_NAME, 1},
                     {SmallGemBox, 3},
                     {99000, 1},
                     {Ruby, 4},
                     {Sapphire + 2, 12},
                     {PineWood, 30},
                     {70510, 25},
                     {PrinceFragment, 12},
                     {SlingersFragment, 40},
                     {CHAT_RADIO, 3},
                     {CARRIER_PIGEON, 3}};
// Shared by the five samples that display a gain. One of them cuts off the first three entries, so
// the list must not get shorter than that.
const std::vector<Reward> gains = {{GOLD, 250},          {FOOD, 12500}, {SpeedUp1H, 3}, {Sapphire + 2, 1},
                                   {PrinceFragment, 10}, {70510, 4},    {12000, 1}};
}

Samples goodsSamples()
{
    // The goods are given by the function before the list, so the entries need no data step of
    // their own. The present page gets an empty callback, which means that a choice there has no
    // effect.
    return {[] { giveGoods(owned); },
            {
                {"get_resource", [] { push(make<ResourceGetController>(FOOD)); }},
                {"get_more",
                 [] { push(make<PropGetController>(PropGetController::Shop{HERO_GET_EXP_SHOP_ITEM})); }},
                {"shop", [] { push(make<ShopBagviewController>()); }},
                {"present", [] { push(make<SelectPresentController>([](std::int64_t) {})); }},
                {"speed_up",
                 [] {
                     // front needs at least one building order in the queue. giveGoods brings
                     // none, so the order must be there already.
                     push(
                         make<UseItemsController>(cityMgr().GetQueueOrders(BuildingProQue).front().timeInfo));
                 }},
                {"use_item",
                 [] {
                     // The slider stands at 7 of at most 12. Both the count and the maximum repeat
                     // the amount in owned, so change them together.
                     make<ResourceUseLayer>(ResourceUseLayer::Contents{
                                                .itemId = SpeedUp15M,
                                                .buyType = ResourceUseLayer::Use,
                                                .count = 12,
                                                .slideNum = 7,
                                                .maxNum = 12,
                                            })
                         ->open();
                 }},
                {"buy_item",
                 [] {
                     // The count is left to its default here, unlike in use_item. The price is
                     // given as a ready 2450 and does not follow from the 3 chosen out of 9.
                     make<ResourceUseLayer>(ResourceUseLayer::Contents{
                                                .itemId = 120037,
                                                .buyType = ResourceUseLayer::Buy,
                                                .slideNum = 3,
                                                .maxNum = 9,
                                                .price = 2450,
                                            })
                         ->open();
                 }},
                {"prop", [] { make<PropWindow>(PropWindow::Prop{.objID = RANDOM_PORTIAL})->open(); }},
                {"gains", [] { make<GetItemPopLayer>(gains)->open(); }},
                {"gains_strip", [] { addWidgetToCurWindow(make<UpPopItemLayer>(gains), Layer::Windows); }},
                {"gains_popping",
                 [] {
                     // The braces build a new list from the range, so entries 0 to 2 are shown:
                     // gold, food and SpeedUp1H.
                     ShowResource::show({gains.begin(), gains.begin() + 3});
                 }},
                {"flight", [] { addWidgetToCurWindow(make<ItemAndResFlight>(gains), Layer::Windows); }},
                {"rewards",
                 [] {
                     // The state is fixed at Claimable and the listener is empty, so the list
                     // looks ready to claim but a claim changes nothing.
                     auto list = make<RewardListWidget>(
                         RewardListWidget::Contents{.title = i18n("bottom_pop_info_get_item"),
                                                    .list = gains,
                                                    .status = RewardListWidget::Claimable,
                                                    .listener = [] {}});
                     // Must be set before the next line, which moves the widget away and leaves
                     // list unfit for use.
                     list->setPosition(11, 120);
                     addWidgetToCurWindow(std::move(list), Layer::Windows);
                 }},
                {"about_gem", [] { make<SimpleObjInfoWindow>(i18n("info_gem"), Sapphire + 2)->open(); }},
            }};
}
