/*
 * Keeps a table of names, each with a function that opens one page or window on sample data, and
 * builds a navigation stack for the name that is asked for. makeSamplePage first fills the
 * managers, then leaves the opener to the new stack, because many openers push onto the current
 * navigation controller. The reward windows share one list of gains.
 */
#include "game/gallery/samplePages.h"
#include "game/building/BuildingPage.h"
#include "game/building/BuildingUpgradeViewController.h"
#include "game/building/BuyBuildingQueuePopWin.h"
#include "game/building/DestroyOrDeconstructWindow.h"
#include "game/city/CityMgr.h"
#include "game/core/constants/objectCateID.h"
#include "game/effects/nodeEffects.h"
#include "game/gallery/samplePlayer.h"
#include "game/items/BuffItemController.h"
#include "game/items/BuffResourcesController.h"
#include "game/items/BuffShopController.h"
#include "game/items/GetItemPopLayer.h"
#include "game/items/ItemAndResFlight.h"
#include "game/items/ObjectCell.h"
#include "game/items/PopBuffTipLayer.h"
#include "game/items/PropGetController.h"
#include "game/items/PropWindow.h"
#include "game/items/ResourceGetController.h"
#include "game/items/ResourceUseLayer.h"
#include "game/items/RewardItemCell.h"
#include "game/items/SelectPresentController.h"
#include "game/items/ShopBagviewController.h"
#include "game/items/ShowResource.h"
#include "game/items/UpPopItemLayer.h"
#include "game/items/UseItemsController.h"
#include "game/screens/UINavigationController.h"
#include "game/text/I18n.h"

namespace
{
// Takes it for granted that a navigation controller is there, so openers that use it must not run
// before makeSamplePage has made its stack.
void push(Ref<UIViewController> page)
{
    gNavigationController()->pushViewController(std::move(page));
}

// Pairs of an id and an amount. The order matters to "gains_popping", which shows the first three:
// 250 GOLD, 12500 FOOD and three of 46200.
const std::vector<Reward> gains = {{GOLD, 250}, {FOOD, 12500}, {46200, 3}, {75023, 1},
                                   {73601, 10}, {70510, 4},    {12000, 1}};

// Plain function pointers, so the lambdas may not capture anything: what they need is global, like
// gains, or fetched when they run. The names are the keys of makeSamplePage, and the first row
// with a name wins.
constexpr std::pair<const char *, void (*)()> pages[] = {
    {"get_resource", [] { push(make<ResourceGetController>(FOOD)); }},
    {"get_more", [] { push(make<PropGetController>(PropGetController::Shop{HERO_GET_EXP_SHOP_ITEM})); }},
    {"shop", [] { push(make<ShopBagviewController>()); }},
    {"boosts", [] { push(make<BuffShopController>()); }},
    {"boost", [] { push(make<BuffItemController>(451)); }},
    {"production", [] { push(make<BuffResourcesController>(417)); }},
    {"production_none", [] { push(make<BuffResourcesController>(416)); }},
    {"present", [] { push(make<SelectPresentController>([](std::int64_t) {})); }},
    {"speed_up",
     [] { push(make<UseItemsController>(cityMgr().GetQueueOrders(BuildingProQue).front().timeInfo)); }},
    {"use_item",
     [] {
         // The numbers have to fit each other: 12 are owned, the slider may go up to 12 and starts
         // at 7.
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
         // Buying needs a price and leaves count at its default; the slider starts at 3 of at most
         // 9.
         make<ResourceUseLayer>(ResourceUseLayer::Contents{
                                    .itemId = 120037,
                                    .buyType = ResourceUseLayer::Buy,
                                    .slideNum = 3,
                                    .maxNum = 9,
                                    .price = 2450,
                                })
             ->open();
     }},
    {"buy_one", [] { ResourceUseLayer::single(102005)->open(); }},
    {"prop", [] { make<PropWindow>(PropWindow::Prop{.objID = 102003})->open(); }},
    {"gains", [] { make<GetItemPopLayer>(gains)->open(); }},
    {"gains_strip", [] { addWidgetToCurWindow(make<UpPopItemLayer>(gains), 99); }},
    {"gains_popping",
     [] {
         // Copies the first three gains into a list of their own, so gains must keep at least
         // three entries.
         ShowResource::show({gains.begin(), gains.begin() + 3});
     }},
    {"flight", [] { addWidgetToCurWindow(make<ItemAndResFlight>(gains), 99); }},
    {"boost_tips",
     [] {
         // Puts the tip in the middle of a width of 640: one that is 400 wide gets x = (640 - 400)
         // / 2 = 120. Position and popUp come before the move, after which tip is empty.
         const auto show = [](Ref<PopBuffTipLayer> tip, double y) {
             tip->setPosition((640 - tip->width()) / 2, y);
             tip->popUp();
             addWidgetToCurWindow(std::move(tip), 99);
         };
         show(PopBuffTipLayer::production(417, 1800, 2700), 650);
         show(make<PopBuffTipLayer>(std::vector<int>{451, 417, 455}), 400);
     }},
    {"rewards",
     [] {
         // Claimable shows the list in the state where the player can act; the listener does
         // nothing, so a tap changes no data.
         auto list =
             make<RewardListWidget>(RewardListWidget::Contents{.title = i18n("bottom_pop_info_get_item"),
                                                               .list = gains,
                                                               .status = RewardListWidget::Claimable,
                                                               .listener = [] {}});
         list->setPosition(11, 120);
         addWidgetToCurWindow(std::move(list), 99);
     }},
    {"building", [] { push(make<BuildingPage>(ObjectId(20009, 20009))); }},
    {"building_busy", [] { push(make<BuildingPage>(ObjectId(21002, 21002))); }},
    {"demolish", [] { make<DestroyOrDeconstructWindow>(ObjectId(21002, 21002))->open(); }},
    {"second_builder", [] { make<BuyBuildingQueuePopWin>(9 * 86400)->open(); }},
    {"upgrade", [] { push(make<BuildingUpgradeViewController>(ObjectId(20009, 20009))); }},
    {"about_gem", [] { make<SimpleObjInfoWindow>(i18n("info_gem"), 75023)->open(); }},
};
}

Ref<Node> makeSamplePage(const std::string &name)
{
    // Compares the text of the names. The managers are filled only after a match, so an unknown
    // name leaves them as they were.
    for (const auto &[known, open] : pages)
        if (name == known) {
            // Has to come before the opener, as the pages read the managers. "speed_up", for one,
            // takes front() of the orders in BuildingProQue and counts on the building that the
            // sample player has under way.
            becomeSamplePlayer();
            auto stack = make<UINavigationController>();
            // Handed to the stack instead of being called here, because the openers look for the
            // navigation controller themselves.
            stack->after(0, open);
            return stack;
        }
    return nullptr;
}

std::string samplePageNames()
{
    std::string names;
    // The separator goes in front of each name but the first, when names is still empty:
    // "get_resource, get_more, shop" and so on, in the order of the table.
    for (const auto &[name, open] : pages)
        names += (names.empty() ? "" : ", ") + std::string(name);
    return names;
}
