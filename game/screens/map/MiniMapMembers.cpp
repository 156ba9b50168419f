/*
 * Puts a marker on the mini map for each member city that is known, a few per tick. The
 * constructor asks for the list; its arrival starts a timer that calls drawSome() until index has
 * passed the last member. Each marker opens the city's popup.
 */
#include "game/screens/map/MiniMapMembers.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/map/MiniMapCityInfoLayer.h"
#include "game/screens/map/MiniMapview.h"
#include <algorithm>

namespace
{
struct Sign {
    const char *picture;
    double size;
};

// Allies live side by side: small dots can still be told apart, and leave the leader's crown to be seen.
Sign signOf(std::int64_t playerID)
{
    // Asked before the leader, so a player who leads the alliance still sees the own sign.
    if (playerID == playerMgr().GetPlayerid())
        return {"minimap_own.png", 32};
    const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfo();
    return alliance && alliance->presidentID == playerID ? Sign{"minimap_leader.png", 24}
                                                         : Sign{"minimap_ally.png", 12};
}
}

MiniMapMembers::MiniMapMembers(const MiniMapview &map) : map(map)
{
    setName("MiniMapMembers");
    allianceExtMgr().addModuleEventListener(this, [this](AllianceExtChange change) {
        // A further list starts the timer again but leaves index where it was, so members already
        // passed aren't drawn twice.
        if (change == AllianceExtChange::cityList)
            drawing = scheduler().every(0.1, [this] { drawSome(); });
    });
    allianceExtMgr().AllianceSupportList();
}

void MiniMapMembers::drawSome()
{
    constexpr std::size_t AtOnce = 3;
    if (!allianceBaseMgr().GetAllianceID()) {
        // The check for children keeps a second list from adding the player's city again.
        if (const OtherCity *own = otherMgr().getCityPoint(playerMgr().GetPlayerid());
            own && children().empty())
            addMarker(*own);
        return drawing.end();
    }
    const std::vector<MemberCity> &members = allianceExtMgr().GetAllMemberCityList();
    // Seven members take three ticks: 3, 3 and 1. One whose city isn't known is passed over for
    // good, as index moves on regardless.
    for (const std::size_t end = std::min(index + AtOnce, members.size()); index < end; ++index)
        if (const OtherCity *city = otherMgr().GetCityData(members[index].playerID, members[index].city))
            addMarker(*city);
    if (index >= members.size())
        drawing.end();
}

// Neighbours cover each other at this scale, but the player's own rises above them all.
void MiniMapMembers::addMarker(const OtherCity &city)
{
    const MapPoint tile(city.x, city.y);
    if (!tile.isOnMap())
        return;
    // The city is copied into the handler, so a later tap doesn't rely on the manager's entry
    // still being there.
    auto marker = make<Button>("", [city] { make<MiniMapCityInfoLayer>(city)->open(); });
    marker->setName("city_" + std::to_string(city.playerID));
    // The tap area is larger than the sign, which may be only 12 wide.
    marker->setSize(44, 44);
    const bool isOwn = city.playerID == playerMgr().GetPlayerid();
    const auto [picture, size] = signOf(city.playerID);
    auto sign = make<Sprite>(picture);
    sign->setSize(size, size);
    sign->setAnchor(0.5, isOwn ? 0 : 0.5);
    sign->setPosition(marker->size().center());
    marker->addChild(sign);
    marker->setPosition(map.mapPosFromTilePos(tile));
    // Tiles nearer the viewer go above those behind. The largest sum of another city's tile is
    // MapMaxX + MapMaxY - 2, so the own marker stays on top.
    addChild(marker, isOwn ? MapMaxX + MapMaxY : tile.x + tile.y);
}
