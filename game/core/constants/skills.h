/*
 * Gives names to three unbroken runs of hero skill ids, one for each role: 53001 to 53013, 53101
 * to 53113 and 53201 to 53221. The constants are inline, so many sources can include them and
 * still share one definition.
 */
#pragma once

// What heroes learn, by the names that players read: as a commander, a guard and a steward.
inline constexpr int BattleCry = 53001, Foragers = 53002, ForcedMarch = 53003, ClosedRanks = 53004,
                     SwordDrill = 53005, Volley = 53006, Charge = 53007, Bombardment = 53008,
                     BaggageTrain = 53009, GreatHost = 53010, FieldSurgeons = 53011, Warlord = 53012,
                     UnbrokenLine = 53013;
// Thirteen ids like the commander's, so each lies 100 above the one in the same place there:
// BattleCry 53001, DrillYard 53101.
inline constexpr int DrillYard = 53101, Sappers = 53102, Barbs = 53103, Camouflage = 53104, Sally = 53105,
                     Battlements = 53106, FullGranary = 53107, VeteranTrainers = 53108, Muster = 53109,
                     GuestQuarters = 53110, IronStakes = 53111, BurningPitch = 53112, LastBastion = 53113;
// This run is longer: its last eight, from Cranes on, have no counterpart 100 lower.
inline constexpr int Foreman = 53201, CropRotation = 53202, Forestry = 53203, Stonecutting = 53204,
                     Prospecting = 53205, FairTaxes = 53206, PatronOfScholars = 53207, HerbGarden = 53208,
                     Infirmary = 53209, Rationing = 53210, Bellows = 53211, Irrigation = 53212,
                     Sawmills = 53213, Cranes = 53214, DeepShafts = 53215, Mint = 53216,
                     MasterBuilder = 53217, GreatLibrary = 53218, Mentor = 53219, Quartermaster = 53220,
                     MasterSmith = 53221;
