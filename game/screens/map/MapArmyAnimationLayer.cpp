#include "game/screens/map/MapArmyAnimationLayer.h"
#include "engine/effect/Particles.h"
#include "engine/tree/Action.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/screens/map/tileGeometry.h"
#include "game/screens/marches/armies/DispatchLayer.h"
#include "game/screens/throne/throneTexts.h"
#include <algorithm>
#include <span>

namespace
{
struct Marcher {
    const char *figure;
    double ahead, beside; // of the army's middle
    double height;
};
constexpr Marcher warriors[] = {
    {"82002", 56, 0, 104}, {"82000", -8, 30, 78}, {"82000", -8, -30, 78}, {"81001", -60, 0, 78}};
constexpr Marcher gatherers[] = {{"80002", 44, 0, 100}, {"80000", -22, 26, 76}, {"80000", -40, -26, 76}};
constexpr double NameWidth = 260;

std::span<const Marcher> marchersOf(bool isCollect)
{
    return isCollect ? std::span<const Marcher>(gatherers) : warriors;
}
}

MapArmyAnimationLayer::MapArmyAnimationLayer(MarchRecord march, Vec2 way, bool isCollect)
    : armydata(std::move(march)),
      isCollect(isCollect),
      owner(make<Label>("", TextStyle{.size = 26, .outlineWidth = 2}))
{
    setName("army");
    setSize(150, 150);
    setAnchor(0.5, 0.25);
    for (const Marcher &marcher : marchersOf(isCollect)) {
        Figure &figure = *figures.emplace_back(make<Figure>(marcher.figure, false));
        figure.setScale(marcher.height / figure.height());
        figure.play("walk", Play::Loop);
        figure.gotoFrame(int(figures.size()) * 7); // out of step
        addChild(&figure);
    }
    lineUp(way);
    // Around the throne, armies would hide the buildings from the finger.
    setPassTouches(armydata.out.isInThroneZone() || armydata.target.isInThroneZone());
    onTap([this] { make<DispatchLayer>(armydata)->open(); });

    owner->setWidth(NameWidth);
    owner->setMaxLines(1);
    owner->setAlignment(TextAlign::Center);
    owner->setColor(armydata.armyInfo.isOwn() ? COLOR_LIGHT_BLUE : COLOR_LIGHT_RED);
    initPlayerData();
}

std::vector<std::string_view> MapArmyAnimationLayer::allFigures()
{
    std::vector<std::string_view> names;
    for (const auto troop : {std::span<const Marcher>(warriors), std::span<const Marcher>(gatherers)})
        for (const Marcher &marcher : troop)
            names.push_back(marcher.figure);
    return names;
}

void MapArmyAnimationLayer::lineUp(Vec2 way, double seconds)
{
    // The land is seen from above and the side, so that a step upwards is half as long as one across.
    const Vec2 level{way.x, 2 * way.y};
    const Vec2 ahead = level * (1 / std::max(level.length(), 1.0));
    nameHeight = 0;
    for (auto figure = figures.begin(); const Marcher &marcher : marchersOf(isCollect)) {
        const Vec2 step = ahead * marcher.ahead + Vec2{-ahead.y, ahead.x} * marcher.beside;
        const Vec2 place{width() / 2 + step.x, height() / 4 + step.y / 2 - 8};
        (*figure)->setFlipped(way.x < 0);
        (*figure)->setOrder(-int(step.y));
        seconds > 0 ? (*figure)->run(moveTo(seconds, place)) : (*figure)->setPosition(place);
        nameHeight = std::max(nameHeight, step.y / 2 + marcher.height + 10);
        ++figure;
    }
}

void MapArmyAnimationLayer::walkTo(Vec2 place)
{
    setPosition(place);
    setOrder(-int(place.y));
    owner->setPosition(place + Vec2{0, nameHeight});
}

void MapArmyAnimationLayer::initPlayerData()
{
    owner->setText(nameOfMarcher(armydata.armyInfo.playerID));
}

void MapArmyAnimationLayer::playAttack()
{
    if (std::exchange(isAttack, true))
        return;
    playSoundDeffect(Sound::BATTLE);
    const double side = mapPosFromTilePos(armydata.target).x < position().x ? -1 : 1;
    lineUp({side, 0}, 0.3);
    for (int frame = 0; const Ref<Figure> &figure : figures) {
        figure->play("fight", Play::Loop);
        figure->gotoFrame(frame += 7);
    }
    for (const char *name : {"fight_dust", "fight_sparks"}) {
        auto particles = make<Particles>(name);
        particles->setPosition(width() / 2 + 100 * side, height() / 4 + 30);
        addChild(std::move(particles), 1000);
    }
    gViewEvent().dispatch(event_change_monster_status, MonsterFight{armydata.target, armydata.out, true});
}

void MapArmyAnimationLayer::onCleanup()
{
    if (std::exchange(isAttack, false))
        gViewEvent().dispatch(event_change_monster_status,
                              MonsterFight{armydata.target, armydata.out, false});
}
