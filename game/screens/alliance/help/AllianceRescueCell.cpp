/*
 * Shows a captured hero's holder, the holder's place and the time left, and drops the request when
 * that time is over. setData keeps a copy of the request, which the tap on the portrait and the
 * tick of each second read later. Two players are involved: request.playerID asks, and
 * request.heroData.playerID holds the hero.
 */
#include "game/screens/alliance/help/AllianceRescueCell.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/player/playerPages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include <algorithm>

AllianceRescueCell::AllianceRescueCell()
{
    UseCSBFile("alliance_rescue_cell.csb");
    btn_portrait->onTap([this] { pushPage(PlayerInfoPage, PlayerNo(request.heroData.playerID)); });
    every(1, [this] { tick(); });
}

void AllianceRescueCell::setData(const RescueRequest &shown)
{
    request = shown;
    const PlayerData *member = otherMgr().GetPlayerData(request.playerID);
    lab_des->setText(member ? i18n("rescue_des", {{"name", member->playerName}}) : "");
    // Until both players are known the time stays blank and the request cannot run out; a later
    // setData starts the count.
    counting = member && otherMgr().GetPlayerData(request.heroData.playerID);
    showHolder();
    showTime();
}

void AllianceRescueCell::showHolder()
{
    const std::int64_t holderID = request.heroData.playerID;
    const PlayerData *holder = otherMgr().GetPlayerData(holderID);
    lab_name->setText(otherMgr().nameOf(holderID));
    portrait->setPlayer(holderID);

    // Without a known holder or city the tile is a default MapPoint and the button stays off.
    const OtherCity *city = holder ? otherMgr().getCityPoint(holderID) : nullptr;
    const MapPoint tile = city ? MapPoint(city->x, city->y) : MapPoint();
    lab_point->setText(i18n("find_monster_point", {{"X", tile.x}, {"Y", tile.y}}));
    btn_goto->setEnabled(city && tile.isOnMap());
    btn_goto->onTap([tile] { jumpToTile(tile); });
}

void AllianceRescueCell::showTime()
{
    lab_time->setText(counting ? getTimeStringBySeconds(std::max<std::int64_t>(0, secondsLeft())) : "");
}

void AllianceRescueCell::tick()
{
    showTime();
    // The request lasts through second 0: with an endTime of 1000 it stays at 1000 and goes at
    // 1001, when -1 is left.
    if (!counting || secondsLeft() >= 0)
        return;
    // Cleared first, so that later ticks do not remove the request again.
    counting = false;
    allianceExtMgr().AllianceHeroHelpRemove(request.playerID);
}

std::int64_t AllianceRescueCell::secondsLeft() const
{
    return request.endTime - activityMgr().getServerTimeSeconds();
}
