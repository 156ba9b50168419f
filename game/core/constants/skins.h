#pragma once

// What players dress up with, by the names that they read: portraits, chat bubbles and cities.
inline constexpr int FootmanPortrait = 140000, ArcherPortrait = 140001, NobleLadyPortrait = 140002;
inline constexpr int RangerPortrait = 140103, AssassinPortrait = 140208;
inline constexpr int CrownBubble = 141000, JewelBubble = 141001, FireworkBubble = 141002, SnowBubble = 141003,
                     OasisBubble = 141004, MoonlightBubble = 141005;
inline constexpr int ThroneCity = 141500, CityOfFame = 141501, RubyCity = 141502;
