#pragma once
#include "game/model/shops/ShopLT.h"
#include "game/screens/boosts/BoostKindPage.h"
#include "game/screens/goods/GoodsRow.h"
#include "game/ui/widgets/TableViewController.h"

// An item that starts a boost: it is used, or bought and used at once, and the page closes.
class BuffItemCell : public GoodsRow
{
public:
    void setData(const ShopGoods &);

private:
    void btnBuyCheck() override;

    ShopGoods goods;
};

// The items for one kind of boost.
class BuffItemController : public BoostKindPage
{
public:
    explicit BuffItemController(int Detail) : BoostKindPage(Detail) {}

private:
    void loadView() override;

    Part<TableViewController> list{this, "list"};
};
