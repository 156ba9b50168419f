#pragma once
#include "game/core/constants/objectCateID.h"
#include "game/screens/shops/CommonController.h"
#include "game/ui/widgets/TableViewController.h"
#include <string>

// Goods for gold or for tokens: the goblin's own, an event's, the lanterns' and the army tokens' shop.
class ExchangeShopController : public CommonController
{
public:
    explicit ExchangeShopController(objectCateID shop) : allshopid(shop) {}

private:
    void loadView() override;
    void refreshView();
    void refreshOwnTokenCount();
    void tick();
    bool hasCountdown() const;
    std::string description() const;
    TableViewController::Rows GetAllResourceCell() const;

    int allshopid;
    Part<TableViewController> list{this, "list"};
};
