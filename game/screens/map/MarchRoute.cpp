/*
 * Turns one march record into a way, a clock and what is drawn of them. The constructor fixes both
 * ends and the times; after that passed() gives the elapsed seconds, from which the army's place,
 * the start of the fight and the end of the route follow. show() adds the visible dashes to the
 * shared batch, and makes or drops the army as it enters or leaves the seen part. The colour is
 * kept until refreshLayer() works it out again.
 */
#include "game/screens/map/MarchRoute.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/colors.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/map/allies.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/map/CitiesLayer.h"
#include "game/screens/map/MapArmyAnimationLayer.h"
#include "game/screens/map/tileGeometry.h"
#include <algorithm>
#include <cmath>
#include <numbers>

namespace
{
constexpr double Spacing = 50;  // of the dashes
constexpr double FightTime = 9; // seconds before the march's end

bool isField(MapPoint point)
{
    const BlockPtr tile = worldMapMgr().GetPointData(point);
    return tile && tile->cate == Block_Resources;
}

Vec2 placeOf(MapPoint point)
{
    const BlockPtr tile = worldMapMgr().GetPointData(point);
    return tile ? CitiesLayer::placeOf(*tile) : mapPosFromTilePos(point);
}

bool endsInFight(const MarchRecord &march)
{
    const BlockPtr goal = worldMapMgr().GetPointData(march.target);
    // 0 stands for a throne that nobody holds; it is ruled out below before alliances are
    // compared, so it can't pass for the army's own.
    const std::int64_t holder = goal && goal->throneData ? goal->throneData->occupant : 0;
    if (holder && holder == allianceOf(march.armyInfo.playerID))
        return false;
    // A march that sets out from a throne with NPC data counts as its guardians attacking, unless
    // it is on its way back.
    const bool guardians =
        WorldMapLT::getThroneNPCData(WorldMapLT::throneIdAt(march.out)) && !march.isReturning();
    const bool hostile =
        guardians || march.cate == BattleQueue_Battle || march.cate == BattleQueue_AllianceBattle;
    // An attack on a resource tile thus walks all the way, as does one on a goal without block
    // data; a throne battle fights in either case.
    const bool defended = goal && goal->cate != Block_Ldle && goal->cate != Block_Resources;
    return (hostile && defended) || march.cate == BattleQueue_ThroneBattle;
}

// Who fights stands beside what he has come to, on his own side of it, so that neither hides the other.
Vec2 fightingPlace(const MarchRecord &march)
{
    constexpr double Reach = 100;
    const BlockPtr goal = worldMapMgr().GetPointData(march.target);
    const double apart = Reach + TileSize.width / 4 * CitiesLayer::widthOf(goal);
    // Taken from the record's tiles, not from where the army was last seen, so a resumed march
    // keeps its side. One that comes from straight above or below stands on the right.
    const bool fromLeft = mapPosFromTilePos(march.out).x < mapPosFromTilePos(march.target).x;
    return placeOf(march.target) + Vec2{fromLeft ? -apart : apart, 0};
}

// The part of a way that lies inside a box, as shares of it; the first is the greater when there is none.
std::pair<double, double> partInside(Vec2 from, Vec2 way, const Rect &box)
{
    double first = 0, last = 1;
    const auto narrow = [&](double start, double length, double least, double most) {
        if (length == 0) {
            // Without movement along this axis the start decides alone: outside the box, -1 puts
            // the last share below the first, which is at least 0.
            last = start < least || start > most ? -1 : last;
            return;
        }
        // A way from 0 to 200 through a box from 50 to 150 gives 0.25 and 0.75. Going backwards
        // swaps the two, hence the min and max below.
        const double one = (least - start) / length, other = (most - start) / length;
        first = std::max(first, std::min(one, other));
        last = std::min(last, std::max(one, other));
    };
    narrow(from.x, way.x, box.x, box.x + box.width);
    narrow(from.y, way.y, box.y, box.y + box.height);
    return {first, last};
}
}

// The header's order of members matters here: attacks must be known before target and walkTime. A
// whole time of at least 1 keeps the later divisions from zero. An attack of 60 seconds walks for
// 51 and fights for 9; one of 10 seconds walks for 5, as the fight takes at most half. With 40 of
// 60 seconds left, begun lies 20 seconds back.
MarchRoute::MarchRoute(MarchRecord march, std::optional<Vec2> start)
    : record(std::move(march)),
      isGathing(record.gathers || record.cate == BattleQueue_Business || isField(record.target) ||
                isField(record.out)),
      attacks(endsInFight(record)),
      out(start.value_or(placeOf(record.out))),
      target(attacks ? fightingPlace(record) : placeOf(record.target)),
      wholeTime(double(std::max({std::int64_t(1), record.timeInfo->interval, record.timeInfo->remaining()}))),
      walkTime(attacks ? wholeTime - std::min(FightTime, wholeTime / 2) : wholeTime),
      begun(scheduler().now() - wholeTime + double(record.timeInfo->remaining()))
{
    refreshLayer();
}

// Defined here, where MapArmyAnimationLayer, only declared in the header, is a complete type for
// the Ref to it.
MarchRoute::~MarchRoute() = default;

bool MarchRoute::isOver() const
{
    constexpr double Outcome = 10; // seconds until the server must have told who has won
    return passed() >= wholeTime + (attacks ? Outcome : 0);
}

// By its record, which knows whole seconds; the frames smooth the way between them.
double MarchRoute::passed() const
{
    const double left = double(record.timeInfo->remaining()), now = scheduler().now();
    // How far the smooth clock runs before the record. With 40 of 60 seconds left the record says
    // 20: a clock at 20.6 is let be, one at 22 is set back to 20, and one at 18 is moved forward.
    // Once nothing is left, a clock that runs ahead isn't held back, so that an attack can reach
    // the extra seconds for which isOver() waits.
    const double ahead = now - begun - (wholeTime - left);
    if (ahead < -1 || (ahead > 1 && left > 0))
        begun = now - (wholeTime - left);
    return now - begun;
}

Vec2 MarchRoute::armyPosition() const
{
    // The share stops at 1, which holds the army in its place during the fight.
    return out + (target - out) * std::min(1.0, passed() / walkTime);
}

void MarchRoute::show(const Rect &seen, const std::vector<Rect> &standing, const MarchLayers &layers)
{
    showDashes(seen, standing, *layers.dashes);
    showArmy(seen, layers);
}

// Castles and names stay clear of them.
void MarchRoute::showDashes(const Rect &seen, const std::vector<Rect> &standing, SpriteBatch &dashes) const
{
    const Vec2 way = target - out;
    const auto [first, last] = partInside(out, way, seen);
    if (first > last)
        return;
    // The faster the army, the faster they flow.
    const double pace = way.length() / wholeTime;
    // The part of one gap that the dashes have moved, from 0 to below 1. At a pace of 5 a gap
    // takes 3 / 5 = 0.6 seconds; a pace of 1 is held at 1.2 and one of 10 at 0.4. The least pace
    // of 0.01 avoids dividing by zero.
    const double flow = std::fmod(scheduler().now() / std::clamp(3 / std::max(pace, 0.01), 0.4, 1.2), 1);
    // A way of 220 has 4 gaps of 55, so the dashes are spread evenly up to its end.
    const double count = std::max(1.0, std::floor(way.length() / Spacing));
    const double turn = -std::atan2(way.y, way.x) * 180 / std::numbers::pi;
    // Begins with the first dash inside the seen part: for a share of 0.25, 10 gaps and a flow of
    // 0.3 that is 3.3, since 2.3 lies before 2.5.
    for (double dash = std::ceil(first * count - flow) + flow; dash <= last * count; ++dash) {
        const Vec2 place = out + way * (dash / count);
        if (std::ranges::none_of(standing, [place](const Rect &box) { return box.contains(place); }))
            dashes.copies.push_back({place, turn, 1, dashColor});
    }
}

void MarchRoute::showArmy(const Rect &seen, const MarchLayers &layers)
{
    const Vec2 place = armyPosition();
    if (!seen.contains(place))
        return hideArmy();
    if (!army) {
        army = make<MapArmyAnimationLayer>(record, target - out, isGathing);
        layers.armies->addChild(army);
        layers.names->addChild(&army->label());
    }
    army->walkTo(place);
    // Asked on each frame of the fight, as the army may have been made only now, when the player
    // scrolled to a fight already going on.
    if (attacks && passed() >= walkTime)
        army->playAttack(placeOf(record.target));
}

void MarchRoute::hideArmy()
{
    if (!army)
        return;
    army->label().removeFromParent();
    // Leaves army empty, so that showArmy() makes a new one when the place is seen again.
    std::exchange(army, {})->removeFromParent();
}

void MarchRoute::setTargetPlayerID(std::int64_t player)
{
    if (std::exchange(tagetPlayerID, player) != player)
        refreshLayer();
}

void MarchRoute::refreshLayer()
{
    // Kept, so that the frames needn't ask about alliances for each dash.
    dashColor = color();
    if (army)
        army->initPlayerData();
}

Color MarchRoute::color() const
{
    constexpr Color ownArmy{161, 56, 254};
    if (record.armyInfo.isOwn())
        return isGathing ? COLOR_WORLD_BLUE : ownArmy;
    if (isAlly(record.armyInfo.playerID))
        return COLOR_GREEN;
    // An unknown owner, 0, is sorted out first and leaves the march in the neutral colour.
    const bool threatens =
        tagetPlayerID && (tagetPlayerID == playerMgr().GetPlayerid() || isAlly(tagetPlayerID));
    return threatens ? COLOR_WORLD_RED : Color{255, 244, 214};
}
