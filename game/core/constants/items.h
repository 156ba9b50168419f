#pragma once
#include "game/core/constants/objectCateID.h"
#include <cstdint>

// What the city's storehouses hold.
constexpr bool isResource(std::int64_t id)
{
    return id == SILVER || (id >= FOOD && id <= ORE);
}
// That and gold.
inline constexpr int ResTypeID[] = {SILVER, GOLD, FOOD, WOOD, STONE, ORE};

// The items, by the names that players read. Some have a name of the game's design instead; horn, medal and
// lantern stand in objectCateID.h. What begins with SHOP_ is an item's place in the general shop, by which
// pages buy it.

// Packages and speed-ups, called by what they first gave: K is a thousand; of a speed-up M is a minute, H an
// hour and D a day. What each gives by now stands in assets/tables/core/objects.py.
inline constexpr int Food200 = 90000, Food500 = 90001, Food300 = 90004, Food5K = 90003, Food20K = 90002,
                     Food50K = 90005, Food100K = 90100, Food250K = 90102, Food500K = 90101;
inline constexpr int Wood500 = 91000, Wood300 = 91001, Wood5K = 91002, Wood20K = 91003, Wood40K = 91004,
                     Wood50K = 91005, Wood100K = 91100, Wood500K = 91200;
inline constexpr int Stone500 = 92000, Stone300 = 92001, Stone5K = 92002, Stone20K = 92003, Stone40K = 92100,
                     Stone50K = 92005, Stone100K = 92101, Stone500K = 92200;
inline constexpr int Ore500 = 93000, Ore300 = 93001, Ore5K = 93002, Ore20K = 93003, Ore40K = 93004,
                     Ore50K = 93005, Ore100K = 93100, Ore500K = 93200;
inline constexpr int Silver500 = 94000, Silver300 = 94001, Silver5K = 94002, Silver20K = 94003,
                     Silver40K = 94004, Silver50K = 94100, Silver100K = 94200, Silver500K = 94201;
inline constexpr int Gold10 = 95000, Gold50 = 95001, Gold100 = 95002, Gold500 = 95003, Gold1K = 95004;
inline constexpr int ChipCoin100 = 95500, ChipCoin1K = 95501;
inline constexpr int HeroExp2K = 97008, HeroExp10K = 97009, HeroExp50K = 98001, HeroExp200K = 98002;
inline constexpr int VipExp100 = 97010, VipExp300 = 97012, VipExp800 = 98000;
inline constexpr int SpeedUp1M = 46000, SpeedUp5M = 46001, SpeedUp8M = 46002, SpeedUp10M = 46003,
                     SpeedUp15M = 46005, SpeedUp1H = 46200, SpeedUp3H = 46400, SpeedUp8H = 46401,
                     SpeedUp15H = 46402, SpeedUp1D = 46403, SpeedUp3D = 47000, SpeedUp7D = 47001;
// Boxes and bundles, of gems and of materials.
inline constexpr int SmallGemBox = 96000, GemBox = 96500, LargeGemBox = 97000, NobleGemBox = 97501,
                     RoyalGemBox = 97500;
inline constexpr int WhiteBundle = 96001, GreenBundle = 96501, BlueBundle = 97001, PurpleBundle = 97504,
                     SmithsChest = 97502, TravellersChest = 97503;

// Boosts, with how long they last.
inline constexpr int Peace2H = 42015, Peace8H = 42000, Peace1D = 42001, Peace3D = 42002, Fog1D = 43000,
                     Fog7D = 43001;
inline constexpr int WarDrums1D = 45000, WarDrums2D = 45001, IronWill1D = 42003, IronWill2D = 42004;
inline constexpr int LargerMarch = 41000, GreatMarch = 41001, StrawSoldiers = 41002, HiddenCamp = 42016;
inline constexpr int FieldKitchen1D = 41003, FieldKitchen7D = 42005, FieldKitchen30D = 43004,
                     MasterCook4D = 42006;
inline constexpr int RichFields1D = 42007, BetterPicks1D = 42008, SharpSaws1D = 42009, DeepShafts1D = 42010,
                     MarketDays1D = 42011;
inline constexpr int RichFields7D = 45002, BetterPicks7D = 45003, SharpSaws7D = 45004, DeepShafts7D = 45005,
                     MarketDays7D = 45006;
inline constexpr int Vip1D = 41004, Vip7D = 42012, Vip30D = 44001;
inline constexpr int HarvestSong = 41007, BookOfDeeds = 44000;
inline constexpr int SecondBuilder = 42013, SHOP_BUILD = 120066; // for a day
inline constexpr int LightBoots = 47400, WingedBoots = 47600;    // make a march faster

// What the great buildings need to grow: blueprints, and a seal that invited friends bring.
inline constexpr int AltarPlan = 102017, PrisonPlan = 102018, WarHallPlan = 102019, FriendshipSeal = 102016;
inline constexpr int designDrawingID[] = {AltarPlan, PrisonPlan, WarHallPlan};
inline constexpr int BlastingPowder = 102021, SHOP_CHARGE = 120033; // tears a building down at once

// New quests of the day, and of the alliance.
inline constexpr int DAILY_PORTIAL = 102001, ALLIANCE_PORTIAL = 102002;
// The wandering star moves the city anywhere, the guiding star to a chosen place.
inline constexpr int RANDOM_PORTIAL = 102003, SENIOR_PORTIAL = 102004, SHOP_SENIOR_PORTIAL = 120015;
inline constexpr int TOWN_PORTIAL = 102025; // the homeward horn calls a march back
inline constexpr int RallyBanner = 102020;  // opens a rally's slots

// Name cards: the player's, the city's, the alliance's, a hero's and a prisoner's.
inline constexpr int PLAYER_CHANGE_NAME = 102005, CITY_CHANGE_NAME = 102007, AllianceNameCard = 102010,
                     HeroNameCard = 102026, NicknameCard = 102027;

// The scroll of second thoughts gives a hero's skill points back, the phoenix feather his life.
inline constexpr int REGRET_PORTIAL = 102000, SHOP_REGRET_PORTIAL = 120011;
inline constexpr int RELIVE = 102015, SHOP_RELIVE = 120027;
inline constexpr int SmallTongs = 102011, FineTongs = 102012, MastersTongs = 102013; // for gems
inline constexpr int Tongs[] = {SmallTongs, FineTongs, MastersTongs}, SHOP_TONGS[] = {120024, 120025, 120026};

inline constexpr int GIGOT = 74001; // the leg of mutton that the festival's monsters leave
// For which there are troops' fragments.
inline constexpr int WoodenToken = 74900, BronzeToken = 74901, SilverToken = 74902, GoldenToken = 74903;
