#pragma once
#include "game/core/IDEvent.h"
#include "game/core/ModuleEvent.h"
#include "game/core/ModuleMgr.h"
#include "game/core/ObjectId.h"
#include "game/core/ViewEvent.h"
#include "game/core/constants/events.h"
#include "game/core/constants/settings.h"
#include "game/core/net/CmdPB.h"
#include "game/core/tables/TableCell.h"
#include "proto/DailyPB.fwd.h"
#include "proto/NamePB.fwd.h"
#include "proto/PlayInfoPB.fwd.h"
#include "proto/PushDataPB.fwd.h"
#include <map>
#include <string>
#include <vector>

// The presents for coming every day.
struct DailyLogin {
    DailyLoginCate id = DailyLogin_Bonus;
    int days = 0;
    bool checked = false; // today's is taken
    bool claimed = false;
    std::vector<PairList> rewards; // one a day, as far as the server told
    bool operator==(const DailyLogin &) const = default;
};

// The player or the city has a new name.
struct NewPlayerName {
    std::string newPlayName, newCityName;
};
inline constexpr ViewEvent<NewPlayerName> event_change_name_success;
struct DailyLoginNews {
    DailyLoginCate cate = DailyLogin_Bonus;
};
inline constexpr ViewEvent<DailyLoginNews> event_dailylogindata_success;

inline constexpr ViewEvent<> event_ResetPlayIcon_Back, event_push_set_back;

// Who the player is, and how much the player has of anything.
class PlayerMgr : public Manager, public CmdHandler, public ModuleEvent<>, public IDEvent<>
{
public:
    PlayerMgr();
    void Refresh() override;

    void SetPayerid(std::int64_t);
    std::int64_t GetPlayerid() const { return playerid; }
    const std::string &GetName() const { return name; }
    void SetKingdom(int zone) { kingdom = zone; }
    int GetKingdom() const { return kingdom; }
    // The strongest monster that the player has beaten.
    int GetBeatedLevel() const { return beatedLevel; }

    // The one answer to "how much does the player have": of an item, a resource, a level. Whole numbers,
    // rounded up.
    std::int64_t GetGoodsCount(ObjectId) const;
    bool ObjectEnough(ObjectId id, double value) const { return value <= double(GetGoodsCount(id)); }
    // Tells those who watch it.
    void dispatchIDEvent(ObjectId);

    void PlayerProperty();
    void ChangeName(const std::string &name);

    // The portrait: its number, its picture and its frame.
    void SetIcon(int icon);
    int GetIcon() const;
    std::string GetIconPng() const;
    std::string GetIconPngBg() const;

    // Tells the server how to reach this phone while the game sleeps.
    void SetToken();
    void sendDeviceType();
    void GetPsuhData();
    void SetPsuhData(PushType, bool wanted);
    // The player wants notices of this kind.
    bool GetPushState(PushType) const;
    const std::map<PushType, bool> &getPushData() const { return pushData; }

    void RequestDailyLoginData();
    void RequestGetDailyLoginReward(DailyLoginCate);
    DailyLogin GetDailyLoginData(DailyLoginCate) const;
    bool CheckCanCheckIn(DailyLoginCate cate) const { return !GetDailyLoginData(cate).checked; }
    int GetSerialLoginDays() const { return GetDailyLoginData(DailyLogin_VIP).days; }
    void RequestCheckPushGift();

    // The city was moved while the player was away, and the player hasn't been told yet.
    bool GetExileState() const { return exilestate; }
    void SetExileState() { exilestate = false; }

    // Came with the game's design; nothing depends on it today.
    // 0: the main screen shows the city, 1: the world map.
    void setMainCityViewType(int type) { mainCityViewType = type; }
    int getMainCityViewType() const { return mainCityViewType; }

private:
    void propertyArrived(const tutorial::PlayInfoPB &);
    void renamed(const tutorial::NamePB &);
    void noticesArrived(const tutorial::PushDataList &);
    void dailyLoginsArrived(const tutorial::DailyPB &);
    void exiled() { exilestate = true; }
    void keep(const tutorial::DailyLoginInfoPB &);

    std::int64_t playerid = 9999;
    std::string name;
    int kingdom = 0, beatedLevel = 0, mainCityViewType = 0;
    bool exilestate = false;
    std::map<PushType, bool> pushData;
    std::map<DailyLoginCate, DailyLogin> dailyLoginData;
};

inline constexpr auto &playerMgr = sharedMgr<PlayerMgr>;
