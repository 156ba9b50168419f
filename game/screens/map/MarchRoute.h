#pragma once
#include "engine/effect/SpriteBatch.h"
#include "game/model/map/BlockData.h"
#include <optional>
#include <vector>

class MapArmyAnimationLayer;

// What all marches are drawn on, one over the other. Each has a texture of its own, so that it leaves for the
// screen in one piece however many armies there are.
struct MarchLayers {
    Ref<SpriteBatch> dashes;
    Ref<Node> armies, names;
};

// One march: dashes that flow from where it left to where it goes, and the army that walks along them as its
// time runs. One that attacks stops before its goal and fights. Only what lies on the screen exists.
class MarchRoute
{
public:
    // From where the army was last seen, or else from the tile that it leaves.
    explicit MarchRoute(MarchRecord, std::optional<Vec2> start = {});
    ~MarchRoute();

    const MarchRecord &march() const { return record; }
    // One that strikes goes on until the server tells what became of it, or fails to.
    bool isOver() const;
    // On the map's plane.
    Vec2 armyPosition() const;
    // Each frame: the part of the plane that the player sees, and what stands there.
    void show(const Rect &seen, const std::vector<Rect> &standing, const MarchLayers &);
    void hideArmy();

    // Who owns the place where it goes; 0 when that isn't known.
    void setTargetPlayerID(std::int64_t);
    std::int64_t targetPlayerID() const { return tagetPlayerID; }
    // Its colour and its owner's name, which may have become known.
    void refreshLayer();

private:
    double passed() const;
    void showDashes(const Rect &seen, const std::vector<Rect> &standing, SpriteBatch &) const;
    void showArmy(const Rect &seen, const MarchLayers &);
    Color color() const;

    const MarchRecord record;
    const bool isGathing, attacks;
    const Vec2 out, target;           // where it walks
    const double wholeTime, walkTime; // seconds; the rest is for the fight
    mutable double begun;             // on the scheduler's clock, which stands still while the phone sleeps
    std::int64_t tagetPlayerID = 0;
    Color dashColor;
    Ref<MapArmyAnimationLayer> army; // while it is seen
};
