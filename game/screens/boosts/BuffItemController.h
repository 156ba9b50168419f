#pragma once
#include "engine/text/Label.h"
#include "game/model/shops/ShopLT.h"
#include "game/screens/boosts/BoostPage.h"
#include "game/screens/goods/GoodsRow.h"
#include "game/ui/widgets/TableViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"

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
class BuffItemController : public BoostPage
{
public:
    explicit BuffItemController(int Detail) : Detail(Detail) {}

private:
    void loadView() override;
    void showRunning();

    int Detail;
    Part<Label> lab_desc{this, "lab_desc"};
    Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
    Part<TableViewController> list{this, "list"};
};
