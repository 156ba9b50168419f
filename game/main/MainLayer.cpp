/*
 * Builds the main screen from the city, the timers, the header, the resource bar and the open
 * pages. Each is added at a fixed depth, so the order of creation is free to follow what the parts
 * need of one another. The navigation controller gets this layer as its MapHolder and can hide the
 * city through it.
 */
#include "game/main/MainLayer.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/widget/Button.h"
#include "game/app/development.h"
#include "game/gallery/gallery.h"
#include "game/main/AllTimeQueueView.h"
#include "game/main/MainHeaderLayer.h"
#include "game/main/ResourceBarLayer.h"

namespace
{
enum Depth { City = 0, Timers = 1, Header = 3, Bars = 4, Pages = 5 };

class GalleryPage : public SimpleControllerBase
{
public:
    GalleryPage()
    {
        setTitle("Gallery");
        addChild(makeGallery(1, room()), 100);
    }
};
}

MainLayer::MainLayer()
{
    setSize(display().size);
    MainlayerHeader = make<MainHeaderLayer>();
    addChild(MainlayerHeader, Header);
    navigation = make<UINavigationController>(this);
    addChild(navigation, Pages);
    layerMainCity = layouts().make("main_city.csb", std::nullopt, {"building"});
    addChild(layerMainCity, City);
    // Only after layerMainCity is set, because SetMapLayerVisible dereferences it.
    navigation->refreshView();
    resourceBar = make<ResourceBarLayer>();
    // Centred under the header with a gap of 6: at a height of 1280 and a bar 50 high, y is 1280 -
    // 104 - 50 - 6 = 1120.
    resourceBar->setPosition((width() - resourceBar->width()) / 2,
                             height() - MainHeaderLayer::Height - resourceBar->height() - 6);
    addChild(resourceBar, Bars);
    addChild(make<AllTimeQueueView>(), Timers);
    if (isDevelopmentBuild())
        addGalleryButton();
}

void MainLayer::addGalleryButton()
{
    auto button = make<Button>("btn_quiet.png", [] {
        gNavigationController()->pushViewController(make<GalleryPage>(), "gallery", true);
    });
    button->setSize(150, 56);
    button->setText("Gallery", "button_small");
    button->setPosition(width() - 90, 44);
    addChild(button, Bars);
}

void MainLayer::SetMapLayerVisible(bool shown)
{
    layerMainCity->setVisible(shown);
}
