#pragma once
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"

// The settings, and beside them the exchange of gift codes.
class SettingAndExchangeGiftController : public SimpleControllerBase
{
public:
    SettingAndExchangeGiftController();

private:
    void viewDidLoad() override;
    void show(int tab);

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> panel_content{this, "panel_content"};
    Ref<Node> setting, exchange; // each from its first showing on
};
