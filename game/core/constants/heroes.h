#pragma once

// The heroes, by the names that players read: a line of four each, of whom the first attacks, the second
// defends, the third builds and the fourth does a little of everything.
inline constexpr int Corvin = 10001, Brandt = 10002, Osric = 10003, Ragnar = 10004;
inline constexpr int Marcus = 10011, Doran = 10012, Titus = 10013, Gareth = 10014;
inline constexpr int Roland = 10021, Alban = 10022, Edmund = 10023, Tristan = 10024;
inline constexpr int Nizam = 12001, Basil = 12002, Hakim = 12003, Zoran = 12004;
inline constexpr int Aldric = 12011, Harald = 12012, Alfred = 12013, Leon = 12014;
inline constexpr int Zenobia = 12021, Matilda = 12022, Sophia = 12023, Isolde = 12024;
inline constexpr int Yasmin = 14001, Elena = 14002, Amara = 14003, Roxana = 14004;
inline constexpr int Adrian = 14011, Casimir = 14012, Florian = 14013, Rayan = 14014;
inline constexpr int Tariq = 14021, Samir = 14022, Idris = 14023, Zayd = 14024;
inline constexpr int Freya = 14031, Sigrid = 14032, Astrid = 14033, Thyra = 14034;
inline constexpr int Galahad = 14041, Godfrey = 14042, Anselm = 14043, Tancred = 14044;
inline constexpr int Sinan = 14051, Kael = 14052, Silas = 14053, Draven = 14054;
inline constexpr int Aurelian = 18001, Darius = 18002, Cyrus = 18003, Maximus = 18004;
// Ten such fragments call a hero of their line.
inline constexpr int BlackKnightFragment = 73000, GeneralFragment = 73001, WhiteKnightFragment = 73002,
                     MinisterFragment = 73300, KingFragment = 73301, QueenFragment = 73302,
                     PrincessFragment = 73600, PrinceFragment = 73601, EmirFragment = 73602,
                     EmperorFragment = 73603, ShieldMaidenFragment = 73604, PaladinFragment = 73605,
                     AssassinFragment = 73606;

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
