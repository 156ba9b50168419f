#pragma once
#include <cstddef>

// Numbers of the heroes that client and server agree on.
inline constexpr int MaxStarNum = 5;
inline constexpr int HeroEquipSlotNum = 6;
inline constexpr std::size_t hero_max = 80;           // heroes that a player may have
inline constexpr std::size_t HeroMaxForTenDraws = 77; // with so many, ten draws are refused
inline constexpr int ShardsForHero = 10;
inline constexpr int CityPostSlots = 2;     // open without an altar; each army that may be led opens one more
inline constexpr int CastleLvToExecute = 8; // both castles

// What can be done with shards, and with heroes that the player gives up.
enum class DebrisOperation { Recruit = 1, Resolve = 2, StarUp = 3, ToExp = 4 };

// How many draws at once.
enum class DrawCount { One = 1, Ten = 2 };
