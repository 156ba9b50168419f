/*
 * Keeps a table from tile to what is drawn there, in step with the world's data and the part of
 * the map in sight. New data or a new centre sets a flag, and the next frame's refresh() lets go
 * of tiles out of sight and draws new ones in small portions, with the flag left set while work
 * may remain. Layers and woods that go are hidden and kept as spares for other tiles. News that
 * changes the look but not the data refreshes the layers at once. For a tap, tileAt() finds the
 * tile and interactPosition() lights and opens it.
 */
#include "game/screens/map/MapCitiesLayer.h"
#include "engine/base/find.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Pictures.h"
#include "engine/tree/Action.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/map/placeDice.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/map/MapArmyAnimationLayer.h"
#include "game/screens/map/MapLayer.h"
#include "game/screens/map/lands.h"
#include "game/screens/map/openTile.h"
#include "game/screens/map/tileGeometry.h"
#include "game/screens/marches/search/FindCells.h"
#include "game/screens/marches/setup/MarchController.h"
#include "game/screens/throne/throneGrounds.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/CloudLayer.h"
#include <algorithm>
#include <iterator>
#include <limits>

namespace
{
constexpr int NewInAFrame = 4;     // so that dragging stays smooth
constexpr int LabelsAbove = 300;   // names cover the next rows
constexpr std::size_t Spares = 30; // of a kind

// Tiles further down the screen cover those above.
int orderOf(MapPoint tile)
{
    // Tile (3, 4) gets 1007. The 1000 keeps the order positive for the forest beyond the edge too,
    // where coordinates fall below zero: (-2, -3) gets 995.
    return tile.x + tile.y + 1000;
}

bool isShown(const BlockData &tile)
{
    return tile.cate != Block_Ldle && tile.cate != Block_ProtectBlock && tile.BlockOrd <= 1;
}

// The throne reaches into the screen from further away than anything else.
bool isSeen(const MapLayer &map, MapPoint tile)
{
    const Vec2 place = mapPosFromTilePos(tile);
    if (tile != MapPoint(MapMaxX / 2, MapMaxY / 2))
        return map.isPosInScreen(place);
    constexpr double More = 1.5 * TileSize.width;
    const Rect &seen = map.seenPart();
    return Rect{seen.x - More, seen.y - More, seen.width + 2 * More, seen.height + 2 * More}.contains(place);
}

// Trees would hide what stands right behind them, and to its left and right armies fight.
bool isBesideSomething(MapPoint tile)
{
    constexpr MapPoint neighbours[] = {{-1, 0}, {0, -1}, {-1, -1}, {-1, 1}, {1, -1}};
    return std::ranges::any_of(neighbours, [tile](MapPoint way) { return CitiesLayer::isTaken(tile + way); });
}

// A page or a window lies over the map, or the player is leaving it.
bool isCovered()
{
    const UINavigationController *pages = gNavigationController();
    return CloudLayer::isShown() || (pages && pages->GetLayerLength() > 0) || foremostWindow();
}
}

MapCitiesLayer::MapCitiesLayer(const MapLayer &map) : map(map)
{
    gViewEvent().on(this, event_worldmap_data, [this] { outdated = true; });
    otherMgr().addModuleEventListener(this,
                                      [this](const PlayerChange &change) { ownerKnown(change.PlayerID); });
    // Hands the layers the data they already have. drawTiles() would skip these tiles, since it
    // compares the data alone and that has not changed.
    const auto showAnew = [this] {
        for (auto &[tile, drawn] : mapdata)
            if (drawn.layer)
                drawn.layer->refreshLayer(drawn.data);
    };
    gViewEvent().on(this, {event_throne_Title_refresh, event_change_throne_flag, event_refresh_enemy_list},
                    showAnew);
    gViewEvent().on(this, event_other_city_data_receive, [this] {
        for (const OtherCity &city : otherMgr().getTempData())
            ownerKnown(city.playerID);
    });
    gViewEvent().on(this, event_change_monster_status, [this](const MonsterFight &fight) {
        // The tile may have left the screen or hold something else by now. The second argument
        // tells whether outPoint lies to the left of the monster on the map's plane.
        const auto *found = findIn(mapdata, fight.targetPoint);
        if (found && found->layer && found->data->cate == Block_Monster)
            found->layer->ChangeMonsterStatus(fight.fights, mapPosFromTilePos(fight.outPoint).x <
                                                                mapPosFromTilePos(fight.targetPoint).x);
    });
    gViewEvent().on(this, event_delete_new_protect, [this](const TileChange &home) {
        if (const auto *found = findIn(mapdata, home.point); found && found->layer)
            found->layer->removeShield();
    });
    gViewEvent().on(this, event_Monster_tiaozhuan, [](const FoundTile &monster) { openTile(monster.tile); });
    everyFrame([=, this, alliance = allianceBaseMgr().GetAllianceID()](double) mutable {
        if (takeOver(alliance, allianceBaseMgr().GetAllianceID()))
            showAnew(); // who was a friend is one no longer
        if (outdated)
            refresh();
    });
}

void MapCitiesLayer::updateCenterPos(MapPoint tile)
{
    if (tile == center)
        return;
    center = tile;
    outdated = true;
    if (tile.isOnMap())
        worldMapMgr().SetCenterPoint(tile);
}

// Leaves what has gone from the screen, and draws a few of those that are new on it.
void MapCitiesLayer::refresh()
{
    for (auto entry = mapdata.begin(); entry != mapdata.end();)
        if (isSeen(map, entry->first))
            ++entry;
        else {
            // Must come before the erasing: the table's entry would be gone, but the layer and the
            // wood would still be children here and stay visible.
            leave(entry->second);
            entry = mapdata.erase(entry);
        }
    // Counts the tiles for which drawTiles() reports work; woods are not among them. With ten new
    // cities and four in a frame, three frames draw 4, 4 and 2. Tiles already done cost little the
    // next time, as their data is unchanged.
    int drawn = 0;
    const int most = CloudLayer::isShown() ? 1000 : NewInAFrame; // nobody drags it behind the clouds
    const int reach = map.tilesInReach();
    for (int x = center.x - reach; x <= center.x + reach; ++x)
        for (int y = center.y - reach; y <= center.y + reach; ++y)
            if (drawn < most && isSeen(map, {x, y}))
                drawn += drawTiles({x, y}, mapdata[{x, y}]);
    // A full portion may mean that more is waiting, so the next frame looks again. If exactly four
    // were new, that frame draws none and clears the flag.
    outdated = drawn == most;
    for (const auto &[tile, shown] : mapdata)
        if (shown.layer && shown.data->cate == Block_Monster)
            shown.layer->refreshLabel();
}

// Whether it took some work.
bool MapCitiesLayer::drawTiles(MapPoint tile, Drawn &now)
{
    const BlockPtr data = worldMapMgr().GetPointData(tile);
    // A new entry has no data either, so for a tile without data it is the wood that shows it has
    // been dealt with. Otherwise the forest beyond the edge would never be planted.
    if (data == now.data && (data || now.wood))
        return false;
    const bool isBlock = data && isShown(*data);
    // The same kind of thing keeps its layer and takes the new data, without a way through the
    // spares. A layer in the table always has data beside it, so now.data can be read here.
    if (now.layer && isBlock && now.data->cate == data->cate) {
        now.data = data;
        now.layer->refreshLayer(data);
        return true;
    }
    if (isBlock) {
        // Before now.data is replaced: leave() picks the pool by the old data's kind, and the new
        // one would put a monster's layer among the cities, say.
        leave(now);
        auto &pool = spare[data->cate];
        if (pool.empty()) {
            now.layer = make<CitiesLayer>(data->cate);
            addChild(now.layer);
            // The name is a child of this node, not of its thing, so that it can have an order of
            // its own. Whoever removes the layer must remove the name as well.
            addChild(Ref<Node>(&now.layer->label()));
        } else {
            now.layer = pool.back();
            pool.pop_back();
        }
        now.data = data;
        now.layer->setVisible(true);
        now.layer->setOrder(orderOf(tile));
        now.layer->label().setOrder(orderOf(tile) + LabelsAbove);
        now.layer->refreshLayer(data);
        return true;
    }
    // Has to be worked out while now.layer still tells that something stood here; the next steps
    // empty it. Once true, it stays so until the tile leaves the screen.
    now.isLow = now.isLow || now.layer || isBesideSomething(tile);
    // What has fought is taken out of the table first, so that leave() neither hides it nor puts
    // it among the spares while it falls.
    if (now.layer && data && now.layer->hasFought())
        std::exchange(now.layer, {})->fall();
    if (now.layer)
        leave(now);
    now.data = data;
    const std::string wood = woodAt(tile, data, now.isLow);
    if (wood.empty()) {
        // The layer is already gone at this point, so this puts away a wood at most, and the new
        // data does no harm to the choice of a pool.
        leave(now);
        return false;
    }
    if (!now.wood && spareWoods.empty()) {
        now.wood = make<Sprite>();
        addChild(now.wood);
    } else if (!now.wood) {
        now.wood = spareWoods.back();
        spareWoods.pop_back();
    }
    now.wood->setPicture(wood);
    now.wood->setFlipped(placeDice(tile) % 2); // few pictures are a whole country
    now.wood->setVisible(true);
    // Raised by half its own height, less a fifth of a tile, so that high and low pictures stand
    // with their feet at the same depth of the tile.
    now.wood->setPosition(mapPosFromTilePos(tile) + Vec2{0, now.wood->height() / 2 - TileSize.height * 0.2});
    now.wood->setOrder(orderOf(tile));
    return false;
}

// Bare earth under them, where people and beasts come and go. All of it lies below the first of them.
void MapCitiesLayer::draw(Canvas &canvas, const Look &look)
{
    const PicturePtr earth = pictures().get("ground_trodden.png");
    for (const Ref<Node> &child : children()) {
        const auto *thing = dynamic_cast<const CitiesLayer *>(child.get());
        // Names and woods are children too and fail the cast. Spare layers stay children while
        // hidden, so they have to be passed over here.
        if (!thing || !thing->isVisible() || thing->data()->isThroneFamily())
            continue;
        const double size = thing->data()->cate == Block_City ? 1.5 : 1;
        // The picture is drawn from its corner: its middle goes 26 below the thing's place, then
        // half its size is taken off. Under a city, a picture 200 wide begins 150 to the left.
        const Vec2 corner = thing->position() - Vec2{0, 26} - earth->size.center() * size;
        Look each = look;
        each.at = look.at * Affine{size, 0, 0, size, corner.x, corner.y};
        each.color = look.color * earthAt(thing->data()->point).withAlpha(std::uint8_t(thing->opacity()));
        canvas.picture(each, *earth, earth->size);
    }
}

void MapCitiesLayer::leave(Drawn &old)
{
    if (old.wood) {
        old.wood->setVisible(false);
        spareWoods.push_back(std::exchange(old.wood, {}));
    }
    const auto layer = std::exchange(old.layer, {});
    if (!layer)
        return;
    layer->setVisible(false);
    layer->label().setVisible(false);
    // Reads the kind from old.data, which must still be that of the layer. With 30 spares of the
    // kind already there, the layer and its name are removed instead.
    if (auto &pool = spare[old.data->cate]; pool.size() < Spares)
        return pool.push_back(layer);
    layer->label().removeFromParent();
    layer->removeFromParent();
}

// Free land bears a wood or a rock here and there; beyond the edge stands a dense forest.
std::string MapCitiesLayer::woodAt(MapPoint tile, const BlockPtr &data, bool isLow)
{
    // Two out of three results bear trees: a dice of 14 gives 2 and a tree, 21 gives 0 and none.
    if (!tile.isOnMap())
        return placeDice(tile) / 7 % 3 ? "DT_SHU.png" : "";
    if (!data || data->cate != Block_Ldle)
        return "";
    if (throneFloorAt(tile))
        return throneOrnamentAt(tile);
    return plantsAt(tile, isLow);
}

std::vector<Rect> MapCitiesLayer::boxes() const
{
    std::vector<Rect> all;
    for (const auto &[tile, drawn] : mapdata)
        if (drawn.layer)
            std::ranges::copy(drawn.layer->boxes(), std::back_inserter(all));
    return all;
}

bool MapCitiesLayer::isDrawn() const
{
    // Both are needed: with no data from the server yet, a refresh can end with nothing left to
    // do.
    return !outdated && worldMapMgr().GetPointData(center);
}

void MapCitiesLayer::ownerKnown(std::int64_t playerID)
{
    // A player can be on a tile in three ways: as its owner, with an army there, or as the one who
    // gathers.
    const auto isHis = [playerID](const BlockData &tile) {
        return tile.playerID == playerID || tile.armyInfo.playerID == playerID ||
               (tile.gatherData && tile.gatherData->armyInfo.playerID == playerID);
    };
    for (auto &[tile, drawn] : mapdata)
        if (drawn.layer && isHis(*drawn.data))
            drawn.layer->refreshLayer(drawn.data);
}

std::optional<MapPoint> MapCitiesLayer::tileAt(Vec2 point) const
{
    const auto ground = tilePosFromLocation(point);
    const BlockPtr data = ground ? worldMapMgr().GetPointData(*ground) : nullptr;
    if (!data || isShown(*data))
        return ground;
    // Free ground stays the answer if no box holds the point. Where two boxes do, with middles 30
    // and 50 away, the first one's tile wins.
    auto seen = ground;
    double nearest = std::numeric_limits<double>::max();
    for (const auto &[tile, drawn] : mapdata)
        if (drawn.layer)
            for (const Rect &box : drawn.layer->boxes())
                if (const double way = (box.center() - point).length();
                    box.contains(point) && way < nearest) {
                    seen = tile;
                    nearest = way;
                }
    return seen;
}

void MapCitiesLayer::interactPosition(MapPoint tapped)
{
    if (!tapped.isOnMap())
        return;
    const BlockPtr touched = worldMapMgr().GetPointData(tapped);
    // A tap on any part of a large thing leads to the one tile that stands for it, and a throne
    // building to its own Pos.
    MapPoint tile = touched ? touched->anchor() : tapped;
    if (const ThroneBuilding *building = WorldMapLT::throneBuildingAt(tile))
        tile = building->Pos;
    if (light)
        light->removeFromParent();
    const BlockPtr data = worldMapMgr().GetPointData(tile);
    light = make<Sprite>("block_light.png");
    light->setPosition(data ? CitiesLayer::placeOf(*data) : mapPosFromTilePos(tile));
    light->setScale(0.95 * CitiesLayer::widthOf(data));
    light->setOpacity(0);
    // The tile opens 0.32 seconds after the tap. Its data is fetched anew then, as it may have
    // changed, and nothing opens if a page, a window or the clouds have come over the map
    // meanwhile.
    light->run(sequence(fadeTo(0.12, 220), fadeTo(0.2, 0), call([tile] {
                            if (const BlockPtr now = worldMapMgr().GetPointData(tile); now && !isCovered())
                                openTile(now);
                        }),
                        vanish()));
    // One below the tile's own order, so that the light lies under what stands there.
    addChild(light, orderOf(tile) - 1);
}
