/*
 * Keeps a cache of players and cities that the server fills by notices. GetPlayerData and
 * getCityPoint send a question when they find nothing, and requestPlayList holds the ids in flight
 * so that repeated lookups don't ask again. The data itself comes through playersArrived and
 * citiesArrived, which store it and tell the watchers. An id leaves the set when its player row
 * arrives, when the server answers with an error, when the question is lost or on Refresh.
 */
#include "game/model/player/OtherMgr.h"
#include "engine/base/find.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/TextRules.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
std::int64_t orOwn(std::int64_t playerID)
{
    // 0 stands for the own player, the default of updatePlayerData.
    return playerID ? playerID : playerMgr().GetPlayerid();
}

PlayerData read(const tutorial::NotityPlayerPB &row)
{
    PlayerData data;
    data.playerID = row.playerid();
    data.playerName = filterEmoji(row.playername());
    data.icon = row.icon();
    data.power = row.power();
    data.kills = row.kills();
    data.vipLv = row.viplv();
    data.vipBuff = row.vipbuff() == 1;
    data.aid = row.aid();
    data.allianceName = filterEmoji(row.alliancename());
    data.allianceTay = filterEmoji(row.alliancetay());
    data.alliancePost = row.alliancepost();
    data.InAlliance = row.inalliance();
    data.AllianceLoyalty = row.allianceloyalty();
    data.AllHeraldryTop = row.allheraldrytop();
    data.AllHeraldryBottom = row.allheraldrybottom();
    data.loginTime = row.logintime();
    data.BattleRatio = row.battleratio();
    data.BattleWin = row.battlewin();
    data.BattleLost = row.battlelost();
    data.AttackWin = row.attackwin();
    data.AttackLost = row.attacklost();
    data.DefenseWin = row.defensewin();
    data.DefenseLost = row.defenselost();
    data.TroopSkilled = row.troopskilled();
    data.TroopsLost = row.troopslost();
    data.CityDestroy = row.citydestroy();
    data.CityLost = row.citylost();
    data.KillMonster = row.killmonster();
    return data;
}
}

OtherMgr::OtherMgr()
{
    on(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, &OtherMgr::playersArrived);
    on(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, &OtherMgr::citiesArrived);
    on<tutorial::PersonInfoPB>(CMD_GAME_INIT, STC_GET_PLAYER_BYID_BACK, [this](const auto &reply) {
        // A good answer leaves the id in requestPlayList, as the data comes in a notice of its
        // own; taking it out here would let a lookup in between ask twice.
        if (reply.err() != Err_None)
            requestPlayList.erase(reply.playerid());
        gViewEvent().dispatch(event_search_playerinfo_success, PlayerSearch{reply.err(), reply.playerid()});
    });
}

void OtherMgr::Refresh()
{
    playerData.clear();
    cityData.clear();
    // Ids left over here would keep reqPlayerByID from asking about those players again.
    requestPlayList.clear();
}

const PlayerData *OtherMgr::GetPlayerData(std::int64_t playerID)
{
    if (const PlayerData *known = findIn(playerData, playerID))
        return known;
    reqPlayerByID(playerID);
    return nullptr;
}

const PlayerData *OtherMgr::GetOwnData()
{
    return GetPlayerData(playerMgr().GetPlayerid());
}

std::string OtherMgr::nameOf(std::int64_t playerID, const std::optional<std::string> &unknown)
{
    // The lookup may itself ask the server; until the answer comes, player 42 is shown as "42" if
    // no other text is given.
    const PlayerData *player = GetPlayerData(playerID);
    return player ? player->playerName : unknown.value_or(std::to_string(playerID));
}

void OtherMgr::reqPlayerByID(std::int64_t playerID)
{
    // insert reports false for an id that is already awaited, so no second question is sent.
    if (playerID == 0 || !requestPlayList.insert(playerID).second)
        return;
    tutorial::PersonInfoPB request;
    request.set_playerid(playerID);
    fetch(CMD_GAME_INIT, CTS_GET_PLAYER_BYID, request,
          {.lost = [=, this] { requestPlayList.erase(playerID); }});
}

const OtherCity *OtherMgr::GetCityData(std::int64_t playerID, ObjectId city) const
{
    return findIn(valueIn(cityData, playerID), city);
}

const OtherCity *OtherMgr::knownCity(std::int64_t playerID) const
{
    const auto *player = findIn(cityData, playerID);
    // begin() needs at least one city: citiesArrived creates a player's map together with its
    // first city, and updateCityName adds none. With several cities the first in ObjectId order is
    // taken.
    return player ? &player->begin()->second : nullptr;
}

const OtherCity *OtherMgr::getCityPoint(std::int64_t playerID)
{
    const OtherCity *city = knownCity(playerID);
    if (!city)
        reqPlayerByID(playerID);
    return city;
}

void OtherMgr::updatePlayerData(const std::function<void(PlayerData &)> &change, std::int64_t playerID)
{
    auto known = playerData.find(orOwn(playerID));
    if (known == playerData.end())
        return;
    change(known->second);
    dispatchModuleEvent({OperateType::CHANGE, known->first});
}

void OtherMgr::updateCityName(std::int64_t playerID, ObjectId city, const std::string &name)
{
    auto *player = findIn(cityData, playerID);
    // contains comes first because [] would add an empty city under an unknown id.
    if (player && player->contains(city))
        (*player)[city].cityName = name;
}

void OtherMgr::playersArrived(const tutorial::NotityPlayerListPB &notice)
{
    for (const auto &row : notice.listdata()) {
        const bool isAwaited = requestPlayList.erase(row.playerid());
        // takeOver has to stand on the left: for an awaited player || would otherwise skip it and
        // the row would be lost. An awaited player is announced even if nothing changed, since
        // someone waits for the answer.
        if (takeOver(playerData[row.playerid()], read(row)) || isAwaited)
            dispatchModuleEvent({OperateType::CHANGE, row.playerid()});
    }
    gViewEvent().dispatch(event_Find_Resource_Back, FindBack{2000});
}

void OtherMgr::citiesArrived(const tutorial::NotityCityListPB &notice)
{
    tempData.clear();
    for (const auto &row : notice.listdata())
        tempData.push_back({row.playerid(), ObjectId(row.cityid()), row.citylv(), filterEmoji(row.cityname()),
                            row.point().x(), row.point().y(), row.surface(), row.warfree(),
                            BlockState(row.citystate()), row.embassymarchsize(), row.embassycapacity()});
    for (const OtherCity &city : tempData) {
        // Watchers are told city by city, when later cities of this notice are in tempData but may
        // not be in cityData yet.
        cityData[city.playerID][city.cityID] = city;
        dispatchObjectIDEvent({{city.cityID.ObjectID, city.cityID.PrivateID}, city.cityLv});
    }
    gViewEvent().dispatch(event_Find_City_Back, FindBack{3000});
    gViewEvent().dispatch(event_other_city_data_receive);
}
