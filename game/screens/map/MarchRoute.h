#pragma once
#include "engine/anim/Armature.h"
#include "engine/effect/SpriteBatch.h"
#include "engine/text/Label.h"
#include "engine/widget/Widget.h"
#include "game/model/map/BlockData.h"

// One march: dashes that flow from where it left to where it goes, and the army that walks along them as its
// time runs. One that attacks stops before its goal and fights.
class MarchRoute : public Node
{
public:
    explicit MarchRoute(MarchRecord);

    const MarchRecord &march() const { return record; }
    // On the map's plane.
    Vec2 armyPosition() const { return army->position(); }
    // Who owns the place where it goes; 0 when that isn't known.
    void setTargetPlayerID(std::int64_t);
    // Its colour and its owner's name, which may have become known.
    void refresh();

private:
    bool attacks() const;
    void walk();
    void fight();
    Color color() const;
    void onCleanup() override;

    const MarchRecord record;
    std::int64_t tagetPlayerID = 0;
    const Vec2 out, target;
    bool isAttack = false;
    Ref<SpriteBatch> dashes;
    Ref<Widget> army;
    Ref<Armature> soldiers;
    Ref<Label> owner;
};

// event_change_monster_status: an army begins to fight what stands on the tile, or has finished.
struct MonsterFight {
    MapPoint targetPoint, outPoint;
    bool fights = false;
};
