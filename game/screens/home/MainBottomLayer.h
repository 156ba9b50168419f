#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/screens/home/AdviserRhythm.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <optional>

class MainLayer;

enum class MainCityViewType { kViewCity = 0, kViewMap = 1 };

// The foot of the main screen: the way to the game's pages, and the one between the city and the map.
class MainBottomLayer : public LayoutNode
{
public:
    explicit MainBottomLayer(MainLayer &);

    MainCityViewType viewType = MainCityViewType::kViewCity;
    bool isMap() const { return viewType == MainCityViewType::kViewMap; }

    // From the city to the map, at a tile or at the own city, or from the map back to the city, behind
    // clouds.
    void btnHomeCallback(std::optional<Vec2> tile = std::nullopt);
    // For a jump while the map isn't there yet: a change to it that is under way only gets a new target.
    void gotoMap(std::optional<Vec2> tile);
    // The same way home; "then" runs when the city stands, at once if it stands already.
    void EnterMainHome(std::function<void()> then = nullptr);
    // The map at this tile, from wherever the player is.
    void tiaozhuangEnable(const MapPlace &);

    // Where goods fly that the player has got.
    Node &getBagImg() { return *img_bag; }

private:
    void addPages();
    void changeView();
    void showCity();
    void loadMap();
    void showMap();
    void openClouds(int glances = 0);
    void setViewType(MainCityViewType);

    MainLayer &mainLayer;
    Ref<AdviserRhythm> adviser;
    std::optional<Vec2> target; // at which the map will open
    bool cloudsGather = false;
    bool loadResourceFinish = true; // no change of view is under way
    std::function<void()> openView; // as soon as the city stands
    Subscription backKey;           // leads home from the map

    Part<Panel> btn_home{this, "btn_home"}, btn_items{this, "btn_items"};
    Part<Sprite> img_home{this, "img_home"}, img_bag{this, "img_bag"};
    Part<Label> lab_world{this, "lab_world"};
};
