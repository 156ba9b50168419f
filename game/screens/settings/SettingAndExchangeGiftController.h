#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// The settings, and beside them the exchange of gift codes.
class SettingAndExchangeGiftController : public SimpleControllerBase
{
    void loadView() override;
    void show(int tab);

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_tab{this, "panel_tab"};
};
