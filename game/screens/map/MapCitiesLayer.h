#pragma once
#include "engine/tree/Sprite.h"
#include "game/screens/map/CitiesLayer.h"
#include <map>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

class MapLayer;

// What the player sees on the kingdom's tiles: cities, monsters and fields, woods on the free land and beyond
// the kingdom's edge. Only what lies on the screen exists.
class MapCitiesLayer : public Node
{
public:
    explicit MapCitiesLayer(const MapLayer &);

    // The player looks at another place.
    void updateCenterPos(MapPoint);
    // The one whose ground lies there, but over free ground, and behind a city's front, what the player sees
    // there: of pictures and names, the one whose middle is nearest. Nothing beyond the kingdom's edge.
    std::optional<MapPoint> tileAt(Vec2 point) const;
    // A tap on the map: the tile lights up, and then tells what it is.
    void interactPosition(MapPoint);
    // The server has told of the place, and all of it stands there.
    bool isDrawn() const;
    // What castles, monsters and names cover, on the map's plane.
    std::vector<Rect> boxes() const;

protected:
    void draw(Canvas &, const Look &) override;

private:
    struct Drawn {
        BlockPtr data; // as it is drawn; nothing for a wood
        Ref<CitiesLayer> layer;
        Ref<Sprite> wood;
        bool isLow = false; // since something stood there or beside it: no wood springs up under his eyes
    };
    void refresh();
    bool drawTiles(MapPoint, Drawn &);
    void leave(Drawn &);
    static std::string woodAt(MapPoint, const BlockPtr &, bool isLow);
    void ownerKnown(std::int64_t playerID);

    const MapLayer &map;
    MapPoint center{-MapMaxX, -MapMaxY}; // none yet, so that any first one is reported
    bool outdated = false;
    std::unordered_map<MapPoint, Drawn> mapdata;
    std::map<MapBlockCate, std::vector<Ref<CitiesLayer>>> spare;
    std::vector<Ref<Sprite>> spareWoods;
    Ref<Sprite> light;
};
