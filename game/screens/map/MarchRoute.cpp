#include "game/screens/map/MarchRoute.h"
#include "engine/tree/Action.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/map/CitiesLayer.h"
#include "game/screens/map/openTile.h"
#include "game/screens/map/tileGeometry.h"
#include <numbers>

namespace
{
constexpr double Spacing = 50;     // of the dashes
constexpr double FightTime = 9;    // seconds before the march's end
constexpr double FightReach = 130; // from the army to what it attacks
constexpr int ArmyCover = 999;

bool isAlly(std::int64_t playerID)
{
    const std::int64_t own = allianceBaseMgr().GetAllianceID();
    const PlayerData *player = playerID && own ? otherMgr().GetPlayerData(playerID) : nullptr;
    return player && player->aid == own;
}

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
}

MarchRoute::MarchRoute(MarchRecord march)
    : record(std::move(march)), out(placeOf(record.out)), target(placeOf(record.target))
{
    const Vec2 way = target - out;
    const double length = way.length();
    dashes = make<SpriteBatch>("dispatch_camel.png");
    const int count = std::max(1, int(length / Spacing));
    const Vec2 step = way * (1.0 / count);
    for (int i = 0; i < count; ++i)
        dashes->copies.push_back(
            {out + step * i, -std::atan2(way.y, way.x) * 180 / std::numbers::pi, 1, White});
    const double pace = length / double(std::max<std::int64_t>(1, record.timeInfo->interval));
    const double flow = std::clamp(3 / std::max(pace, 0.01), 0.4, 1.2);
    dashes->run(forever(sequence(moveBy(flow, step), moveBy(0, step * -1))));
    addChild(dashes);

    const bool gathers = isField(record.target) || isField(record.out);
    soldiers = make<Armature>(gathers ? "caijibudui" : "xingjunduilie");
    soldiers->play(gathers ? "xj_caiji" : "An_Move", Play::Loop);
    soldiers->setFlipped(way.x < 0);
    army = make<Widget>();
    army->setAnchor(0.5, 0.5);
    army->setSize(150, 120);
    soldiers->setPosition(army->size().center());
    soldiers->setScale(0.8);
    army->addChild(soldiers);
    army->onTap([this] { openMarch(record); });
    addChild(army, ArmyCover);
    refresh();
    walk();
}

bool MarchRoute::attacks() const
{
    const BlockPtr goal = worldMapMgr().GetPointData(record.target);
    const bool defended = goal && goal->cate != Block_Ldle && goal->cate != Block_Resources;
    const bool helps = goal && goal->throneData && goal->throneData->occupant &&
                       isAlly(record.armyInfo.playerID) &&
                       goal->throneData->occupant == allianceBaseMgr().GetAllianceID();
    return defended && !helps &&
           (record.cate == BattleQueue_Battle || record.cate == BattleQueue_AllianceBattle ||
            record.cate == BattleQueue_ThroneBattle);
}

void MarchRoute::walk()
{
    const double left = double(record.timeInfo->remaining()),
                 whole = double(std::max<std::int64_t>(1, record.timeInfo->interval));
    const Vec2 way = target - out;
    const bool battle = attacks();
    const double reach = battle ? std::min(FightReach / std::max(way.length(), 1.0), 0.5) : 0;
    const Vec2 stop = target - way * reach;
    army->setPosition(out + (stop - out) * std::clamp(1 - left / whole, 0.0, 1.0));
    const double time = std::max(0.0, left - (battle ? FightTime : 0));
    army->run(sequence(moveTo(time, stop), call([this, battle] {
                           if (battle)
                               fight();
                       })));
    run(sequence(wait(std::max(left, battle ? FightTime : 0.0)), vanish()));
}

void MarchRoute::fight()
{
    playSoundDeffect(Sound::BATTLE);
    soldiers->play("An_Attack", Play::Loop);
    isAttack = true;
    gViewEvent().dispatch(event_change_monster_status, MonsterFight{record.target, record.out, true});
}

void MarchRoute::onCleanup()
{
    if (std::exchange(isAttack, false))
        gViewEvent().dispatch(event_change_monster_status, MonsterFight{record.target, record.out, false});
}

void MarchRoute::setTargetPlayerID(std::int64_t player)
{
    if (std::exchange(tagetPlayerID, player) != player)
        refresh();
}

void MarchRoute::refresh()
{
    for (SpriteBatch::Copy &dash : dashes->copies)
        dash.color = color();
    const PlayerData *player = otherMgr().GetPlayerData(record.armyInfo.playerID);
    if (!player)
        return;
    if (!owner) {
        owner = make<Label>("", TextStyle{.size = 24, .outlineWidth = 2});
        owner->setPosition(army->width() / 2, army->height() + 6);
        army->addChild(owner);
    }
    owner->setText(player->playerName);
    owner->setColor(record.armyInfo.isOwn() ? COLOR_LIGHT_BLUE : COLOR_LIGHT_RED);
}

Color MarchRoute::color() const
{
    constexpr Color ownArmy{161, 56, 254};
    if (record.armyInfo.isOwn())
        return isField(record.target) || isField(record.out) ? COLOR_WORLD_BLUE : ownArmy;
    if (isAlly(record.armyInfo.playerID))
        return COLOR_GREEN;
    const bool threatens =
        tagetPlayerID && (tagetPlayerID == playerMgr().GetPlayerid() || isAlly(tagetPlayerID));
    return threatens ? COLOR_WORLD_RED : Color{255, 244, 214};
}
