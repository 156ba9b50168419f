/*
 * Gives buildings and screens their numbers in one common range, so that a single id can name
 * either. The thousands tell the groups apart: 20 inside the walls, 21 outside, 22 and 23 for
 * screens.
 */
#pragma once
#include <cstdint>

// The kinds of building. Tasks and notices also name the screen that they lead to by such a number.
struct Build_Cate {
    // A plain enum inside a struct: the names need Build_Cate:: before them, yet turn into 64-bit
    // numbers without a cast.
    enum : std::int64_t {
        // Inside the walls.
        Build_Castle = 20000,
        Build_Wall = 20001,
        Build_Barrack = 20002,
        Build_Hospital = 20003,
        Build_Embassy = 20004,
        Build_Prison = 20005,
        Build_Villa = 20006,
        Build_Smithy = 20007,
        Build_Storehouse = 20008,
        Build_Institute = 20009,
        Build_Watchtower = 20010,
        Build_HeroCemetery = 20011,
        Build_HeroExpAltar = 20012,
        Build_Altar = 20013,
        Build_WarHalls = 20014,
        Build_Market = 20015,
        // 20016 is left out, as is 22015 further down, so a value must be written out and not left
        // to count on.
        Build_Hores = 20017,
        Build_ShootingRange = 20018,
        Build_Siege = 20019,

        // Outside.
        Build_Farm = 21000,
        Build_Loggingfield = 21001,
        Build_Quarry = 21002,
        Build_Ore = 21003,
        Build_Gold = 21004,
        Build_GoblinShop = 21005,

        // Screens.
        RouletteControll = 22001,
        ChestsViewController = 22002,
        DebrisManageControllers = 22003,
        FindMonsterController = 22004,
        ChatController = 22005,
        VIPController = 22006,
        HeroViewController = 22007,
        Dailyreward = 22008,
        TaskControll = 22009,
        helpControll = 22010,
        fourBarrack = 22011,
        // Not the same as FindMonsterController, which is 22004.
        FindMonster = 22012,
        activityControll = 22013,
        ShopControll = 22014,
        growupControl = 22016,
        worldMap = 23000,
        CityMenu = 23001,
    };
};
