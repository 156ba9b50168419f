#pragma once

// What stands on a tile of the map, by the names that players read. The throne and its guards stand in map.h.
inline constexpr int CityOnMap = 30000, CampOnMap = 30100;

// Fields of level 1; those of the next five levels follow each.
inline constexpr int SilverVein = 30300, WildFields = 30306, OldForest = 30312, RockyHill = 30318,
                     OreField = 30324;
inline constexpr int GoldVein = 30331; // of three levels

// Monsters, from level 1 to 20.
inline constexpr int Boar = 30500, Wolf = 30501, Bandits = 30502, Bear = 30503, GiantSpider = 30504;
inline constexpr int Goblins = 30505, Skeletons = 30506, Harpy = 30507, Ogre = 30508, Werewolf = 30509;
inline constexpr int LionKing = 30510, Golem = 30511, Manticore = 30512, Troll = 30513, Griffin = 30514;
inline constexpr int Minotaur = 30515, Hydra = 30516, FireGiant = 30517, Demon = 30518, Dragon = 30519;
inline constexpr int FestivalMonster = 30650;
inline constexpr int WanderingMonster = 30900; // the weakest of six
