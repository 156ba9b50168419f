#include "game/screens/map/openTile.h"
#include "game/core/constants/sounds.h"
#include "game/core/screens.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/map/WorldMapLT.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/map/CitiesLayer.h"
#include "game/screens/map/WorldInfoWindow.h"
#include "game/ui/UnlockTip.h"

namespace
{
using Info = WorldInfoWindow::Info;

std::string placeText(MapPoint point)
{
    return i18n("worldmap_pos", {{"X", point.x}, {"Y", point.y}});
}

void addOwner(Info &info, std::int64_t playerID)
{
    const PlayerData *player = otherMgr().GetPlayerData(playerID);
    if (!player)
        return;
    info.facts.push_back({i18n("map_owner"), player->playerName});
    if (!player->allianceName.empty())
        info.facts.push_back({i18n("map_alliance"), player->allianceName});
    info.facts.push_back({i18n("map_power"), convertkDecimalStyle(player->power)});
}

Info infoOf(const BlockData &tile)
{
    Info info{DescriptionLT::GetName(tile.blockID), CitiesLayer::pictureOf(tile), tile.point, {}, {}};
    const auto add = [&](const char *key, std::string value) {
        info.facts.push_back({i18n(key), std::move(value)});
    };
    const auto level = [&](int lv) { add("map_level", std::to_string(lv)); };
    switch (tile.cate) {
    case Block_City:
        info.kind = collectType::cityType;
        if (const OtherCity *city = otherMgr().GetCityData(tile.playerID, tile.cityID)) {
            info.name = city->cityName;
            level(city->cityLv);
        }
        addOwner(info, tile.playerID);
        break;
    case Block_Resources:
        info.kind = collectType::resType;
        level(WorldMapLT::GetLV(tile.blockID));
        add("map_left", convertkDecimalStyle(std::int64_t(tile.lastResource.value)));
        if (tile.gatherData)
            addOwner(info, tile.gatherData->armyInfo.playerID);
        break;
    case Block_Monster:
        info.kind = collectType::monsterType;
        level(WorldMapLT::GetLV(tile.blockID));
        if (tile.timeInfo)
            add("map_leaves", getTimeStringBySeconds(double(tile.timeInfo->remaining())));
        break;
    case Block_BeStationed:
        info.name = DescriptionLT::GetName(30100);
        addOwner(info, tile.armyInfo.playerID);
        break;
    case Block_Ldle:
        info.name = DescriptionLT::GetName(30200);
        break;
    default:
        if (tile.throneData && tile.throneData->occupantKingID)
            addOwner(info, tile.throneData->occupantKingID);
        else
            add("map_owner", i18n("map_nobody"));
    }
    add("map_place", placeText(tile.point));
    return info;
}
}

void openTile(const BlockPtr &tile)
{
    if (tile->cate == Block_ProtectBlock)
        return popUnlockTip(i18n("tip_error_produce_block"), {tile->point.x + tile->point.y, 0});
    constexpr IdRange festivalMonsters{30650, 30699, std::nullopt};
    if (tile->cate == Block_Monster && festivalMonsters.holds(tile->blockID)) {
        screens().startWaiting();
        return worldMapMgr().sendTouchActivityMonster(tile->point);
    }
    if (tile->cate == Block_City || tile->isThroneFamily())
        playSoundDeffect(Sound::CityWorld);
    make<WorldInfoWindow>(infoOf(*tile))->open(100);
}

void openMarch(const MarchRecord &march)
{
    Info info{i18n("map_march"), "map_march.png", march.target, {}, {}};
    addOwner(info, march.armyInfo.playerID);
    info.facts.push_back({i18n("map_from"), placeText(march.out)});
    info.facts.push_back({i18n("map_to"), placeText(march.target)});
    info.facts.push_back({i18n("map_arrives"), getTimeStringBySeconds(double(march.timeInfo->remaining()))});
    make<WorldInfoWindow>(info)->open();
}
