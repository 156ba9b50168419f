#pragma once
#include "engine/anim/Armature.h"
#include "engine/tree/Sprite.h"
#include "game/model/map/BlockData.h"
#include "game/screens/map/TileLabel.h"
#include <array>
#include <memory>
#include <string>

struct OtherCity;

// What stands on a tile of the map: a city, a monster, a field, a camp or a building of the throne. The map
// keeps those that the player has left behind and uses them for other tiles of their kind.
class CitiesLayer : public Node
{
public:
    explicit CitiesLayer(MapBlockCate);

    // Shows this tile, or what has become of it.
    void refreshLayer(BlockPtr);
    // Something may have come or gone beside it.
    void refreshLabel();
    const BlockPtr &data() const { return tile; }
    // Its name and level. It stands in the map itself, before its neighbours.
    TileLabel &label() const { return *sign; }

    // Fights back, towards the side that the army came from, or stands again.
    void ChangeMonsterStatus(bool fights, bool towardsLeft);
    bool hasFought() const { return fought; }
    // The monster is beaten: it falls, fades and leaves the map for good.
    void fall();

    // What it and its name cover, on the map's plane.
    std::array<Rect, 2> boxes() const;

    // The player has given up his protection.
    void removeShield();

    // The middle of what stands on the tile, on the map's plane. A city covers four tiles.
    static Vec2 placeOf(const BlockData &);
    // Whether anything stands there but plants.
    static bool isTaken(MapPoint);
    // How many tiles it covers each way.
    static int widthOf(const BlockPtr &);
    static std::string pictureOf(const BlockData &);

private:
    Rect body() const;
    void showCity(const OtherCity *);
    void showFlag();
    void showTitle();
    void showGathering();
    void showThrone();
    void standStill();
    // One node for as long as it is needed.
    template <class Maker>
    void effect(Ref<Node> &, bool wanted, Vec2 place, Maker);

    // The same for one that shows something by its id: another id makes another, and 0 none.
    template <class Id>
    void signOf(Ref<Node> &, Id id, Vec2 place, Ref<Node> (*maker)(Id));

    const MapBlockCate cate;
    BlockPtr tile;
    std::string shown; // the picture
    bool fought = false;
    std::shared_ptr<TimeInfo> counted;
    Ref<Sprite> building;
    Ref<TileLabel> sign;
    Ref<Node> shield, fire, crown, rally, title, countdown, gathering, gatherer, flag, holder;
};
