#pragma once
#include "game/core/IDEvent.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectId.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/net/questions.h"
#include "proto/NotityDataPB.fwd.h"
#include "proto/PlayInfoPB.fwd.h"
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

// What everybody may know of a player.
struct PlayerData {
    std::int64_t playerID = 0;
    std::string playerName;
    int icon = 0;
    std::int64_t power = 0, kills = 0;
    int vipLv = 0;
    bool vipBuff = false; // VIP is active

    std::int64_t aid = 0; // alliance, 0 for none
    std::string allianceName, allianceTay;
    int alliancePost = 0, InAlliance = 0;
    std::int64_t AllianceLoyalty = 0;
    int AllHeraldryTop = 0, AllHeraldryBottom = 0;
    std::string loginTime;

    double BattleRatio = 0;
    std::int64_t BattleWin = 0, BattleLost = 0, AttackWin = 0, AttackLost = 0, DefenseWin = 0,
                 DefenseLost = 0;
    std::int64_t TroopSkilled = 0, TroopsLost = 0, CityDestroy = 0, CityLost = 0, KillMonster = 0;

    bool operator==(const PlayerData &) const = default;
};

struct OtherCity {
    std::int64_t playerID = 0;
    ObjectId cityID;
    int cityLv = 0;
    std::string cityName;
    int x = 0, y = 0;         // its tile
    int surFace = 0;          // its skin, 0 for the look of its level
    std::int64_t warFree = 0; // seconds in which nobody may attack it
    BlockState cityState = BlockState::Normal_State;
    std::int64_t embassyMarchSize = 0, embassyCapacity = 0; // allied troops it can host, and the room left
};

struct PlayerChange {
    OperateType type = OperateType::CHANGE;
    std::int64_t PlayerID = 0;
};
struct CityChange : ObjectChange {
    int cityLvs = 0;
};

// Lists of such tiles read their names again.
struct FindBack {
    int mtype = 0; // 2000 resources, 3000 cities
};
inline constexpr ViewEvent<FindBack> event_Find_Resource_Back, event_Find_City_Back;
// The server has looked a player up.
struct PlayerSearch {
    int err = 0;
    std::int64_t playerID = 0;
};
inline constexpr ViewEvent<PlayerSearch> event_search_playerinfo_success;

inline constexpr ViewEvent<> event_other_city_data_receive;

// What the game knows of other players and their cities, and of the own player as others see it. Whoever
// finds nothing here has set off a question to the server, and hears when the answer is there.
class OtherMgr : public Manager,
                 public CmdHandler,
                 public ModuleEvent<PlayerChange>,
                 public IDEvent<CityChange>
{
public:
    OtherMgr();
    void Refresh() override;

    // Good until the next news from the server. Id 0 is nobody, and nobody is asked about it.
    const PlayerData *GetPlayerData(std::int64_t playerID);
    const PlayerData *GetOwnData();
    // For a text: his name, and until the server has told it his id or what is given.
    std::string nameOf(std::int64_t playerID, const std::optional<std::string> &unknown = {});
    // Asks for fresh data, once until it comes.
    void reqPlayerByID(std::int64_t playerID);

    const OtherCity *GetCityData(std::int64_t playerID, ObjectId city) const;
    // One city of the player; asks the server when none is known.
    const OtherCity *getCityPoint(std::int64_t playerID);
    // The same without asking the server.
    const OtherCity *knownCity(std::int64_t playerID) const;

    // The cities of the server's last news.
    const std::vector<OtherCity> &getTempData() const { return tempData; }

    // For what the client learns in another way. Does nothing for a player who isn't known.
    void updatePlayerData(const std::function<void(PlayerData &)> &change, std::int64_t playerID = 0);
    void updateCityName(std::int64_t playerID, ObjectId city, const std::string &name);

private:
    void playersArrived(const tutorial::NotityPlayerListPB &);
    void citiesArrived(const tutorial::NotityCityListPB &);

    std::map<std::int64_t, PlayerData> playerData;
    std::map<std::int64_t, std::map<ObjectId, OtherCity>> cityData; // by player
    std::vector<OtherCity> tempData;
    std::set<std::int64_t> requestPlayList;
};

inline constexpr auto &otherMgr = sharedMgr<OtherMgr>;
