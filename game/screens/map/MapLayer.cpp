/*
 * Puts the parts of the map together and leads the view over them. When the panel scrolls,
 * scrolled() pulls the view back into the kingdom, works out the part in sight and the middle
 * tile, and passes the place on to the ground, the cities, the header and the arrow. The cities
 * ask back through isPosInScreen(), seenPart() and tilesInReach(), so seen must be right before
 * they draw. Jumps set the panel's offset through lookAt(), and taps go to the tile that the
 * cities find under the last touch.
 */
#include "game/screens/map/MapLayer.h"
#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "game/core/gViewEvent.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/screens/map/HomeArrow.h"
#include "game/screens/map/MapBackstage.h"
#include "game/screens/map/MapCitiesLayer.h"
#include "game/screens/map/MapGround.h"
#include "game/screens/map/MapMarches.h"
#include "game/screens/map/MonsterAnimationManager.h"
#include "game/screens/map/WorldHeaderLayer.h"
#include "game/screens/map/tileGeometry.h"
#include <algorithm>
#include <cmath>

namespace
{
constexpr double Zoom = 0.58; // five tiles fit across the screen

enum Depth { Ground = 1, Cities = 4, Marches = 5, Pointer = 6, Arrow = 10, Header = 11 };

// Every place of the kingdom can be brought to the middle of the screen.
class MapPanel : public ScrollView
{
public:
    MapPanel()
    {
        setSize(display().size);
        setDirection(Direction::Both);
        setContentSize(MapPlane);
        setBackColor({120, 180, 82}); // shines through the tiles' joints
        setInertia(0.91);
        setClipping(false); // it fills the screen, and drawing in software cuts a dot too much
        setBounce(false);
        setZoomLimits(Zoom, Zoom);
        setZoom(Zoom);
    }
    Vec2 leastOffset() const override
    {
        // Here the plane's far corner lies in the middle of the screen, and with mostOffset() its
        // origin does.
        return size().center() - Vec2{MapPlane.width, MapPlane.height} * Zoom;
    }
    Vec2 mostOffset() const override { return size().center(); }
};

std::optional<MapPoint> homeTile()
{
    return cityMgr().GetCurrentCityItem() ? std::optional(homePoint()) : std::nullopt;
}
}

MapLayer::MapLayer(std::optional<Vec2> tile, bool isHomeToWorld) : isHomeToWorld(isHomeToWorld)
{
    setName("map");
    setSize(display().size);
    addChild(make<MapBackstage>());
    dragPanel = make<MapPanel>();
    addChild(dragPanel);
    ground = make<MapGround>();
    dragPanel->content().addChild(ground, Ground);
    citiesMap = make<MapCitiesLayer>(*this);
    dragPanel->content().addChild(citiesMap, Cities);
    marches = make<MapMarches>(*this, *citiesMap);
    dragPanel->content().addChild(marches, Marches);
    backButton = make<HomeArrow>([this] { jumpToHome(); });
    addChild(backButton, Arrow);
    header = make<WorldHeaderLayer>(*this);
    addChild(header, Header);

    // Set before the first jump below, since seen is filled nowhere but in scrolled().
    dragPanel->onScroll([this] { scrolled(); });
    // onTap brings no place with it, so the last touch is kept for tapped().
    dragPanel->onTouchEventBack([this](TouchPhase, const Touch &touch) { touchPoint = touch.point; });
    dragPanel->setTapSound("-");
    dragPanel->onTap([this] { tapped(); });
    gViewEvent().on(this, event_worldmap_data,
                    [this] { header->setWaiting(!worldMapMgr().GetPointData(centerTile())); });
    gViewEvent().on(this, event_move_city, [this] { jumpToHome(); });

    if (tile)
        jumpToTilePos(*tile);
    else
        jumpToHome();
}

void MapLayer::onCleanup()
{
    MonsterAnimationManager::cleanAnimaiton();
    worldMapMgr().RemoveCenterPoint();
}

// --- Where the player looks

Vec2 MapLayer::center() const
{
    // The reverse of lookAt(): with half a screen of 360 and an offset of -220, 580 / 0.58 gives
    // 1000 on the plane.
    return (size().center() - dragPanel->offset()) * (1 / Zoom);
}

MapPoint MapLayer::centerTile() const
{
    const MapPoint tile = tilePosFromLocationWithOutFilter(center());
    return {std::clamp(tile.x, MapMinX, MapMaxX - 1), std::clamp(tile.y, MapMinY, MapMaxY - 1)};
}

bool MapLayer::isDrawn() const
{
    return citiesMap->isDrawn();
}

int MapLayer::tilesInReach() const
{
    // On slanting tiles, a way across and a way down are shared between x and y, hence the half of
    // their sum. A part 5 tiles wide and 9 high gives 7, and one more for the rim.
    return int(std::ceil((seen.width / TileSize.width + seen.height / TileSize.height) / 2)) + 1;
}

void MapLayer::scrolled()
{
    // Comes first, so that the middle read next is the corrected one and all parts get the same
    // place.
    keepOnMap();
    const Vec2 middle = center();
    // High things reach up into the screen from below it.
    constexpr double Beside = TileSize.width, Above = TileSize.height, Below = 2.5 * TileSize.height;
    // The screen's size in the plane's measure, which is larger as the map is shown reduced.
    const Size view{width() / Zoom, height() / Zoom};
    seen = {middle.x - view.width / 2 - Beside, middle.y - view.height / 2 - Below, view.width + 2 * Beside,
            view.height + Below + Above};

    const MapPoint tile = centerTile();
    ground->follow(tile);
    citiesMap->updateCenterPos(tile);
    header->setPos(tile);
    header->setWaiting(!worldMapMgr().GetPointData(tile));
    if (const auto home = homeTile())
        backButton->pointAt(mapPosFromTilePos(*home) - middle, Zoom);
}

// The kingdom is a diamond: beside its middle, the player gets less far up and down.
void MapLayer::keepOnMap()
{
    const Vec2 middle{MapPlane.width / 2, MapPlane.height / 2}, now = center();
    // On a plane of 1000 by 600, a view at x = 750 is halfway to the side corner: room is 150, and
    // y stays within 150 and 450. The max keeps room from falling below zero, which would turn the
    // clamp's bounds round.
    const double room = middle.y * std::max(0.0, 1 - std::abs(now.x - middle.x) / middle.x);
    const Vec2 inside{now.x, std::clamp(now.y, middle.y - room, middle.y + room)};
    if (inside.y != now.y)
        dragPanel->content().setPosition(size().center() - inside * Zoom);
}

void MapLayer::lookAt(Vec2 point)
{
    dragPanel->setOffset(size().center() - point * Zoom);
}

// --- Jumps

void MapLayer::jumpToHome()
{
    if (const auto home = homeTile())
        jumpToTilePos(*home);
    else
        jumpToTilePos(MapPoint(MapMaxX / 2, MapMaxY / 2));
}

void MapLayer::jumpToTilePos(Vec2 tile, bool isChatJump)
{
    lookAt(mapPosFromTilePos(tile));
    // Without a city, homeTile() is empty and equals no tile. A plain jump elsewhere leaves an
    // earlier pointer standing.
    if (homeTile() == MapPoint(tile))
        removePointer();
    else if (isChatJump || isHomeToWorld)
        addPointer(MapPoint(tile));
}

void MapLayer::gotoArmyPos(std::int64_t queueID)
{
    // An army without a place on the map leaves the view where it is.
    if (const auto place = marches->getArmyOnMapPosition(queueID))
        lookAt(*place);
}

void MapLayer::removePointer()
{
    if (tip_node)
        std::exchange(tip_node, {})->removeFromParent();
}

void MapLayer::addPointer(MapPoint tile)
{
    removePointer();
    tip_node = make<Sprite>("guide_finger.png");
    tip_node->setPosition(mapPosFromTilePos(tile) + Vec2{30, 0});
    tip_node->run(forever(
        sequence(ease(Ease::SineIn, moveBy(0.4, {20, -20})), ease(Ease::SineOut, moveBy(0.4, {-20, 20})))));
    dragPanel->content().addChild(tip_node, Pointer);
}

void MapLayer::tapped()
{
    removePointer();
    // The touch is turned into a point on the plane first. Beyond the kingdom's edge there is no
    // tile, and the tap does no more than remove the pointer.
    if (const auto tile = citiesMap->tileAt(dragPanel->content().ownPoint(touchPoint)))
        citiesMap->interactPosition(*tile);
}
