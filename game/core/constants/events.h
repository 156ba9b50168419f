#pragma once

// What an event counts.
enum class ActivitiesType {
    Kill_Monster = 5500,
    Get_Gem = 5501,
    Get_Resource = 5502,
    Get_Gathering = 5503,
    Get_PutResource = 5504,
    Get_Box = 5505,
    Get_Forge = 5506,
    Get_Academy = 5507,
    Get_Buildings = 5508,
    Get_Barrack = 5509,
    Get_Lucky = 5510,
    Get_Consume = 5511,
    Get_Hero = 5512,
    Get_Hero_Change = 5513,
};
using enum ActivitiesType;

// The tabs of the event for new players.
enum class NewActivityType {
    NewEvent_No = 0,
    NewEvent_Login = 1,
    NewEvent_Pow = 2,
    NewEvent_City = 3,
    NewEvent_Money = 4,
    NewEvent_Achievement = 5,
};
using enum NewActivityType;

// Whose places in the last event a list shows.
enum class LastRankType {
    Solo_Type = 0,
    Alliance_Type = 1,
    Hero_Type = 2,
    Recharge_Type = 3,
};
using enum LastRankType;

// How far the growth fund and each of its days are.
enum class GrowPlanStatus {
    Can_Buy = 0,
    CanNot_Buy = 1,
    Already_Buy = 2,
    NotClaim = 3,
    Claimed = 4,
};

// The timed events.
enum class soloType {
    Solo_Player = 1,
    Solo_Alliance = 2,
    Comment_Star = 3,
    Solo_Buy = 4,
    Throne_War = 5,
};
using enum soloType;

// The two series of presents for those who come every day.
enum class DailyLoginCate {
    DailyLogin_VIP = 100,
    DailyLogin_Bonus = 101,
};
using enum DailyLoginCate;

// Where a gain came from.
enum class SystemCate {
    BattleSys = 1,
    DailyOnline = 2,
    DailyReward = 3,
    ResourceGet = 4,
    RouletteSys = 5,
    TaskSys = 6,
    TavernLotterySys = 7,
    WheelSys = 8,
};
using enum SystemCate;

// What happened to the magic wheel.
enum class wheelOperatType {
    setRewardback = 0,
    cleanWheel = 1,
    resetWheel = 2,
};

// What the wall of achievements shows.
enum class WallListType {
    Wl_Hero_medal = 1,
    Wl_personage_achievement = 2,
    Wl_wall_achievement = 3,
    Wl_wall_medal = 4,
};
using enum WallListType;
