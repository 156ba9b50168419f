#pragma once
#include "game/screens/city/buildings/BuildingBaseController.h"
#include "game/ui/widgets/TabBar.h"

// The castle's page: the whole city at a glance, and the gifts that its levels bring.
class MainBuildViewController : public BuildingBaseController
{
public:
    explicit MainBuildViewController(ObjectId castle) : BuildingBaseController(castle, "statue_gallery.csb")
    {
    }

private:
    enum Tab { Details = 1, Gifts = 2 };

    void loadView() override;
    void refreshView() override;
    void tabBarCallBack(int tab);
    void refreshNotice();

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<Node> panel_tab{this, "panel_tab"};
};
