#pragma once
#include "engine/text/Label.h"
#include "game/core/constants/objectCateID.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TableViewController.h"

// After a loss the merchant sells what makes up for it, cheaper, for some hours.
class RevengeShopController : public SimpleControllerBase
{
public:
    explicit RevengeShopController(objectCateID shop) : allshopid(shop) {}

private:
    void loadView() override;
    void tick();
    TableViewController::Rows GetAllResourceCell() const;

    int allshopid;
    Part<TableViewController> list{this, "list"};
    Part<Label> lab_time{this, "lab_time"};
};
