/*
 * A page with two main tabs, each with its own bar of kinds, above one list that both share.
 */
#pragma once
#include "game/core/constants/shops.h"
#include "game/ui/PlacePage.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"

// The general shop and the player's bag.
class ShopBagviewController : public PlacePage
{
public:
    ShopBagviewController() : PlacePage("treasury.csb") {}

private:
    // The values match the tab numbers of main_tabs, which showMainTab casts directly.
    enum MainTab { Shop = 1, Bag = 2 };

    void loadView() override;
    void showMainTab(int);
    TableViewController::Rows GetAllResourceCell() const;

    MainTab mainTab = Shop;
    // Kept apart, so each side remembers its kind.
    DetailTabs shopTab = Special_S, bagTab = Special_S;
    Part<TabBarThreeBtnLayer> main_tabs{this, "main_tabs"};
    Part<TabBarFiveBtnLayer> shop_tabs{this, "shop_tabs"}, bag_tabs{this, "bag_tabs"};
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
