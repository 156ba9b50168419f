#pragma once
#include "game/core/ViewEvent.h"
#include "game/screens/home/MainBottomLayer.h"
#include "game/ui/UINavigationController.h"
#include <functional>
#include <optional>

class AllTimeQueueView;
class MainCityLayer;
class MainHeaderLayer;
class MapLayer;
class ResourceBarLayer;

inline constexpr ViewEvent<> event_is_open_facebook, event_is_open_ramadan;

// The game's main screen: the player's city or the kingdom's map, who the player is and what lies in the
// stores, the way to all pages, and over everything the pages that are open.
class MainLayer : public Node, public MapHolder
{
public:
    // What covers what.
    enum Depth { Map = 0, Timers = 1, Header = 3, Bars = 4, Pages = 5 };

    MainLayer();
    ~MainLayer() override;

    // Pages hide the city or map that they cover.
    void SetMapLayerVisible(bool) override;
    bool isWorldMap() const override { return layerBottom->isMap(); }
    void EnterMainHome(std::function<void()> then = nullptr) override;
    void gotoWorldMapPos(std::optional<Vec2> tile, bool isChatJump) override;
    void gotoArmyPos(std::int64_t queueID) override;

    // For the bottom bar, which changes between the two behind its clouds.
    void enterWorldMap(std::optional<Vec2> tile);
    bool isMapDrawn() const; // or it has been left
    void enterMainCity();

    // Slides the bottom bar and the running times out of sight, and back.
    void showToolbar(bool);

    MainCityLayer &city() const { return *layerMainCity; }
    MainHeaderLayer &header() const { return *MainlayerHeader; }
    MainBottomLayer &bottom() const { return *layerBottom; }
    ResourceBarLayer &resources() const { return *resourceBar; }

    // Features that the web side switches on, after a moment.
    bool isOpenFacebook = false, isOpenRamadan = false;
    // Nothing in the first moments.
    const AllTimeQueueView *timers() const { return timeQueueLayer.get(); }

private:
    void drawChildren(Canvas &, const Look &) override;
    void doGuide();
    void placeResourceBar();
    double timersFoot() const;
    // What comes a moment after the rest.
    void addSoftly(const Ref<Node> &, Depth);
    void getOpenFacebook();
    void getRamadanOpen();

    Ref<MainCityLayer> layerMainCity;
    Ref<MapLayer> layerWorldMap; // while the map is shown
    Ref<MainHeaderLayer> MainlayerHeader;
    Ref<MainBottomLayer> layerBottom;
    Ref<ResourceBarLayer> resourceBar;
    Ref<AllTimeQueueView> timeQueueLayer;
    Ref<UINavigationController> navigation; // out of the scene while no page is open
    bool isHomeToWorld = false;             // the latest jump from the city came from the chat
    std::int64_t queueID = 0;               // a march to show when the map has been drawn
    Subscription mapDrawn, facebook, ramadan;
};

// Nothing before the game is entered.
MainLayer *gMainLayer();
