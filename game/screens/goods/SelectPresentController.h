#pragma once
#include "game/core/constants/shops.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"
#include <functional>

// Something from the bag that goes with a letter. Left without a choice, nobody is called.
class SelectPresentController : public SimpleControllerBase
{
public:
    using Chosen = std::function<void(std::int64_t ObjectID)>;
    explicit SelectPresentController(Chosen callback) : callback(std::move(callback)) {}

private:
    void loadView() override;
    TableViewController::Rows GetAllResourceCell();

    Chosen callback;
    DetailTabs tab = DetailTabs::Special_S;
    Part<TabBarFiveBtnLayer> tabs{this, "tabs"};
    Part<TableViewController> list{this, "list"};
};
