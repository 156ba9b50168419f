#include "game/main/MainLayer.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "game/main/MainHeaderLayer.h"
#include "game/main/ResourceBarLayer.h"

namespace
{
enum Depth { City = 0, Header = 3, Bars = 4, Pages = 5 };
}

MainLayer::MainLayer()
{
    setSize(display().size);
    MainlayerHeader = make<MainHeaderLayer>();
    addChild(MainlayerHeader, Header);
    navigation = make<UINavigationController>(this);
    addChild(navigation, Pages);
    layerMainCity = layouts().make("main_city.csb");
    addChild(layerMainCity, City);
    navigation->refreshView();
    resourceBar = make<ResourceBarLayer>();
    resourceBar->setPosition((width() - resourceBar->width()) / 2,
                             height() - MainHeaderLayer::Height - resourceBar->height() - 6);
    addChild(resourceBar, Bars);
}

void MainLayer::SetMapLayerVisible(bool shown)
{
    layerMainCity->setVisible(shown);
}
