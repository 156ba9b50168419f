#pragma once
#include "engine/widget/ScrollView.h"
#include "game/core/MapPoint.h"
#include <optional>

class HomeArrow;
class MapCitiesLayer;
class MapGround;
class MapMarches;
class WorldHeaderLayer;

// The kingdom that the player drags over: its ground, what stands on it and who marches there, the way back
// to the own city, and the buttons over it.
class MapLayer : public Node
{
public:
    // Begins at the tile, or at the player's own city. A jump from the chat marks each place that it shows.
    explicit MapLayer(std::optional<Vec2> tile = std::nullopt, bool isHomeToWorld = false);

    void jumpToHome();
    void jumpToTilePos(Vec2 tile, bool isChatJump = false);
    void gotoArmyPos(std::int64_t queueID);

    // Whether something that stands there, on the map's plane, can be seen.
    bool isPosInScreen(Vec2 point) const { return seen.contains(point); }
    const Rect &seenPart() const { return seen; }
    // How many tiles that may be each way.
    int tilesInReach() const;
    MapPoint centerTile() const;
    // What lies there has come from the server and can be seen.
    bool isDrawn() const;

private:
    void onCleanup() override;
    void scrolled();
    void keepOnMap();
    void lookAt(Vec2 point);
    Vec2 center() const;
    void tapped();
    void addPointer(MapPoint);
    void removePointer();

    const bool isHomeToWorld;
    Rect seen; // of the plane
    Vec2 touchPoint;
    Ref<ScrollView> dragPanel;
    Ref<MapGround> ground;
    Ref<MapCitiesLayer> citiesMap;
    Ref<MapMarches> marches;
    Ref<HomeArrow> backButton;
    Ref<WorldHeaderLayer> header;
    Ref<Node> tip_node; // the pointer at a jump's target
};
