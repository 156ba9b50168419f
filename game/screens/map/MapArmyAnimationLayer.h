#pragma once
#include "engine/anim/Figure.h"
#include "engine/text/Label.h"
#include "engine/widget/Widget.h"
#include "game/core/ViewEvent.h"
#include "game/model/map/BlockData.h"
#include <string>
#include <string_view>
#include <vector>

// An army on the map: a troop of figures in file along its way, under its owner's name. A tap tells of its
// march.
class MapArmyAnimationLayer : public Widget
{
public:
    // Gatherers and merchants are no warriors.
    MapArmyAnimationLayer(MarchRecord, Vec2 way, bool isCollect);

    // On the map's plane. Armies further down the screen cover those above.
    void walkTo(Vec2);
    // Its owner's name. It stands in the map itself, over all armies.
    Label &label() const { return *owner; }
    // The name may have become known.
    void initPlayerData();
    // It turns to what it has come to.
    void playAttack(Vec2 foe);

    // The figures of all kinds of armies.
    static std::vector<std::string> allFigures();

private:
    void onCleanup() override;
    void muster();
    // Towards there: in file, or for the battle.
    void lineUp(Vec2 towards, double seconds = 0);
    void addParticles(const char *name, Vec2);
    void exchangeShots(Vec2 foe);
    void burn(Vec2 building);

    const MarchRecord armydata;
    const Vec2 way;
    const bool isCollect;
    bool isAttack = false, isFriend = false; // the player's own, or an ally's
    std::vector<Ref<Figure>> figures;
    Ref<Label> owner;
    double nameHeight = 0; // over the highest head
};

// An army begins to fight what stands on the tile, or has finished.
struct MonsterFight {
    MapPoint targetPoint, outPoint;
    bool fights = false;
};
inline constexpr ViewEvent<MonsterFight> event_change_monster_status;
