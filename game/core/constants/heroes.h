#pragma once

enum class HeroQuality {
    GREEN = 1,
    BLUE = 2,
    PURPLE = 3,
};

// What a hero does now.
enum class HeroState {
    Idle = 0,
    InMarch = 1,
    BeCaptured = 2,
    Dead = 3,
    Pray = 4,
};

// What a hero is best at.
enum class Hero_Cate {
    Attack_Cate = 1,
    Production_Cate = 2,
    Defense_Cate = 3,
};
using enum Hero_Cate;

// The post that a hero holds in the city.
enum class City_Position {
    Civilian = 0,
    Commander = 1,
    Aediles = 2,
    Vindicator = 3,
};

// Which heroes a march may choose from: the city's, or those that hold a building of the throne.
enum class ListType {
    normalMarch = 1,
    throneMarch = 2,
};

// What a draw of heroes costs.
enum class BuyHeroType {
    coinType = 1,
    goldType = 2,
    vipType = 3,
};

// What the window of a draw shows.
enum class PopWindownType {
    GetItem = 1,
    DebrisOne = 2,
    HeroOne = 3,
    DebrisTen = 4,
    armyOne = 5,
};

inline constexpr int HeroMaxLv = 60;

// The post of each place for a hero in the city: two that care for the city, then one for each army.
inline constexpr City_Position postList[] = {
    City_Position::Aediles,   City_Position::Vindicator, City_Position::Commander, City_Position::Commander,
    City_Position::Commander, City_Position::Commander,  City_Position::Commander, City_Position::Commander,
};
