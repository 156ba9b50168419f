/*
 * Shows a marching army as a group of small figures, with its owner's name above them. The
 * constructor musters the figures, walkTo moves army and name together, and playAttack turns the
 * group into a battle line with shots and, at a building, fire. lineUp reads isAttack to choose
 * between marching and battle places, so the flag must be set before it is called. The monster at
 * the target learns of the fight through an event, sent at its start and again on cleanup.
 */
#include "game/screens/map/MapArmyAnimationLayer.h"
#include "engine/base/dice.h"
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/sounds.h"
#include "game/core/constants/troops.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/map/allies.h"
#include "game/screens/map/tileGeometry.h"
#include "game/screens/marches/armies/DispatchLayer.h"
#include "game/screens/throne/throneTexts.h"
#include "game/screens/troops/shots.h"
#include <algorithm>
#include <span>

namespace
{
struct Marcher {
    int troop;
    Vec2 inFile;   // ahead of the army's middle, and beside it
    Vec2 inBattle; // those who shoot stand behind
    double height;
    bool shoots = false;
};
// A larger army has more of them.
constexpr Marcher warriors[] = {
    {Lancers, {56, 0}, {40, 0}, 104},          {Swordsmen, {-8, 30}, {62, 60}, 78},
    {Archers, {-60, 0}, {-34, 0}, 78, true},   {Swordsmen, {-8, -30}, {66, -50}, 78},
    {Archers, {-66, 52}, {-46, 50}, 78, true}, {Archers, {-66, -52}, {-46, -50}, 78, true},
    {Lancers, {26, 74}, {20, 106}, 100},       {Lancers, {26, -74}, {20, -106}, 100}};
constexpr Marcher gatherers[] = {{Scouts, {44, 0}, {44, 0}, 100},
                                 {Militia, {-22, 26}, {-22, 26}, 76},
                                 {Militia, {-40, -26}, {-40, -26}, 76}};
constexpr double NameWidth = 260;

std::span<const Marcher> marchersOf(bool isCollect)
{
    return isCollect ? std::span<const Marcher>(gatherers) : warriors;
}

// Only of the player's own armies it is known how large they are.
std::size_t warriorsIn(const MarchRecord &march)
{
    const std::int64_t people = march.armyInfo.isOwn() ? march.peopleCount() : 0;
    // The number is how many entries are taken from the front of the table: 999 people make 3
    // figures, 1000 make 4, 15000 make 8. The order of the table therefore matters, and its first
    // three already give a lancer, a swordsman and an archer. Armies of others have 0 people here
    // and show 4.
    return people <= 0 ? 4 : people < 1000 ? 3 : people < 5000 ? 4 : people < 15000 ? 6 : 8;
}

bool isBuilding(MapPoint tile)
{
    // A tile whose data is not loaded counts as no building.
    const BlockPtr block = worldMapMgr().GetPointData(tile);
    return block && block->cate != Block_Monster;
}
}

MapArmyAnimationLayer::MapArmyAnimationLayer(MarchRecord march, Vec2 way, bool isCollect)
    : armydata(std::move(march)),
      way(way),
      isCollect(isCollect),
      owner(make<Label>("", TextStyle{.size = 26, .outlineWidth = 2}))
{
    setName("army");
    setSize(150, 150);
    setAnchor(0.5, 0.25);
    // Around the throne, armies would hide the buildings from the finger.
    setPassTouches(armydata.out.isInThroneZone() || armydata.target.isInThroneZone());
    onTap([this] { make<DispatchLayer>(armydata)->open(); });

    owner->setWidth(NameWidth);
    owner->setMaxLines(1);
    owner->setAlignment(TextAlign::Center);
    owner->setColor(armydata.armyInfo.isOwn() ? COLOR_LIGHT_BLUE : COLOR_LIGHT_RED);
    // There are no figures yet, so this call also musters them, whichever side the army is on.
    initPlayerData();
}

// The names must be built just as in muster. They are not unique: 11 marchers on two sides give 22
// names, with that of the lancers repeated for each of their entries.
std::vector<std::string> MapArmyAnimationLayer::allFigures()
{
    std::vector<std::string> names;
    for (const auto troop : {std::span<const Marcher>(warriors), std::span<const Marcher>(gatherers)})
        for (const Marcher &marcher : troop)
            for (const char *side : {"_blue", "_red"})
                names.push_back(std::to_string(marcher.troop) + side);
    return names;
}

void MapArmyAnimationLayer::muster()
{
    // The old figures leave the tree before the list is emptied, since the list is what finds
    // them.
    for (const Ref<Figure> &figure : figures)
        figure->removeFromParent();
    figures.clear();
    const std::string side = isFriend ? "_blue" : "_red";
    const auto all = marchersOf(isCollect);
    for (const Marcher &marcher : isCollect ? all : all.first(warriorsIn(armydata))) {
        Figure &figure = *figures.emplace_back(make<Figure>(std::to_string(marcher.troop) + side, false));
        // Brings drawings of different size to the height in the table: one that is 156 high is
        // halved for a swordsman of 78.
        figure.setScale(marcher.height / figure.height());
        figure.play("walk", Play::Loop);
        figure.gotoFrame(int(figures.size()) * 7); // out of step
        addChild(&figure);
    }
    // The figures have no place until this runs, and it also works out the height of the name.
    lineUp(way);
}

void MapArmyAnimationLayer::lineUp(Vec2 towards, double seconds)
{
    // The land is seen from above and the side, so that a step upwards is half as long as one across.
    const Vec2 level{towards.x, 2 * towards.y};
    // With a way of {30, 20}, level is {30, 40} with length 50, and ahead is {0.6, 0.8}. The first
    // lancer, 56 ahead, gets the step {33.6, 44.8}; halved again in height and lowered by 8, he
    // stands at 75 + 33.6 and 37.5 + 22.4 - 8, that is {108.6, 51.9}. The lower bound of 1 avoids
    // a division by zero when there is no way.
    const Vec2 ahead = level * (1 / std::max(level.length(), 1.0));
    nameHeight = 0;
    // Figures and table run side by side: the first figure belongs to the first entry, as muster
    // made them in that order.
    for (auto marcher = marchersOf(isCollect).begin(); const Ref<Figure> &figure : figures) {
        const Vec2 own = isAttack ? marcher->inBattle : marcher->inFile;
        const Vec2 step = ahead * own.x + Vec2{-ahead.y, ahead.x} * own.y;
        const Vec2 place{width() / 2 + step.x, height() / 4 + step.y / 2 - 8};
        figure->setFlipped(towards.x < 0);
        // Who stands lower on the screen is nearer and gets the higher order, so that he covers
        // those behind him.
        figure->setOrder(-int(step.y));
        seconds > 0 ? figure->run(moveTo(seconds, place)) : figure->setPosition(place);
        // The name must clear the tallest head, so the highest sum of place and height counts,
        // with 10 to spare.
        nameHeight = std::max(nameHeight, step.y / 2 + marcher->height + 10);
        ++marcher;
    }
}

// The name is placed on the same plane as the army, not inside it, so it has to be moved here too.
// nameHeight comes from the last lineUp.
void MapArmyAnimationLayer::walkTo(Vec2 place)
{
    setPosition(place);
    setOrder(-int(place.y));
    owner->setPosition(place + Vec2{0, nameHeight});
}

void MapArmyAnimationLayer::initPlayerData()
{
    owner->setText(nameOfMarcher(armydata.armyInfo.playerID));
    const bool isOnOurSide = armydata.armyInfo.isOwn() || isAlly(armydata.armyInfo.playerID);
    // A change of side needs new figures, as the colour is part of their name. During an attack
    // this waits, since muster would set them walking again; a later call catches up, because
    // isFriend still holds the old side.
    if (figures.empty() || (isOnOurSide != isFriend && !isAttack)) {
        isFriend = isOnOurSide;
        muster();
    }
}

void MapArmyAnimationLayer::playAttack(Vec2 foe)
{
    // A second call does nothing; otherwise another timer for shots and another set of flames
    // would start.
    if (std::exchange(isAttack, true))
        return;
    playSoundDeffect(Sound::BATTLE);
    const double side = foe.x < position().x ? -1 : 1;
    // The army faces its foe straight to the left or right, whatever way it came, and takes 0.3
    // seconds to form the line.
    lineUp({side, 0}, 0.3);
    for (int frame = 0; const Ref<Figure> &figure : figures) {
        figure->play("fight", Play::Loop);
        figure->gotoFrame(frame += 7);
    }
    for (const char *name : {"fight_dust", "fight_sparks"})
        addParticles(name, {width() / 2 + 100 * side, height() / 4 + 12});
    // Moves the foe's place from the map's plane into this node's own, where the army's middle is
    // a quarter up. An army at {1000, 500} sees a foe at {1100, 520} at {100 + 75, 20 + 37.5} =
    // {175, 57.5}.
    const Vec2 there = foe - position() + Vec2{width() / 2, height() / 4};
    every(0.45, [=, this] { exchangeShots(there); });
    if (isBuilding(armydata.target))
        burn(there);
    gViewEvent().dispatch(event_change_monster_status, MonsterFight{armydata.target, armydata.out, true});
}

void MapArmyAnimationLayer::addParticles(const char *name, Vec2 place)
{
    auto particles = make<Particles>(name);
    particles->setPosition(place);
    addChild(std::move(particles), 1000);
}

// Archers shoot, and from a wall they are answered.
void MapArmyAnimationLayer::exchangeShots(Vec2 foe)
{
    const auto about = [](Vec2 place) {
        return place + Vec2{double(dice()() % 50) - 25, double(dice()() % 40) - 10};
    };
    // The index is shared with the figures, so entry i tells whether figure i shoots.
    const auto archer = marchersOf(isCollect).begin();
    for (std::size_t i = 0; i < figures.size(); ++i)
        if (archer[i].shoots)
            shoot(*this, "fx_arrow.png", figures[i]->position() + Vec2{0, 44}, about(foe));
    // Here the arrows fly the other way, from above the building to the army's middle.
    if (isBuilding(armydata.target))
        shoot(*this, "fx_arrow.png", about(foe + Vec2{0, 50}), about({width() / 2, height() / 4 + 30}));
}

// More and more, until it falls or the army is beaten.
void MapArmyAnimationLayer::burn(Vec2 building)
{
    constexpr std::tuple<double, const char *, Vec2> steps[] = {
        {0.8, "smoke_cuihui", {-26, 34}}, {2.4, "smoke_cuihui", {24, 46}}, {3.6, "fire_cuihui", {-26, 26}},
        {4.8, "smoke_cuihui", {0, 64}},   {5.8, "fire_cuihui", {24, 36}},  {7, "smoke_cuihui", {-10, 50}}};
    // The timers all start together, so the seconds count from the start of the attack and not
    // from the step before.
    for (const auto &[seconds, name, place] : steps)
        after(seconds, [=, this] { addParticles(name, building + place); });
}

void MapArmyAnimationLayer::onCleanup()
{
    // Only an army that has attacked reports the end of a fight; one that was merely passing would
    // otherwise set a monster back that it never fought.
    if (std::exchange(isAttack, false))
        gViewEvent().dispatch(event_change_monster_status,
                              MonsterFight{armydata.target, armydata.out, false});
}
