#pragma once
#include "engine/tree/Node.h"
#include "game/screens/UINavigationController.h"

class MainHeaderLayer;
class ResourceBarLayer;

// The game's main screen: the player's city, who the player is and what lies in the stores, and over them
// the pages that are open.
class MainLayer : public Node, public MapHolder
{
public:
    MainLayer();

    void SetMapLayerVisible(bool) override;
    bool isWorldMap() const override { return false; }
    void EnterMainHome(std::function<void()>) override {}
    void gotoWorldMapPos(std::optional<Vec2>, bool) override {}
    void gotoArmyPos(std::int64_t) override {}

private:
    void addGalleryButton();

    Ref<Node> layerMainCity;
    Ref<MainHeaderLayer> MainlayerHeader;
    Ref<ResourceBarLayer> resourceBar;
    Ref<UINavigationController> navigation; // out of the scene while no page is open
};
