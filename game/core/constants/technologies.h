#pragma once

// Technologies of the academy, by the names that players read. Scouting is InvestigateTec in map.h; who names
// another one adds it here.
inline constexpr int TemperedBlades = 50001, BarbedArrows = 50002, WarSaddles = 50003, Counterweights = 50004;
inline constexpr int PlateArmour = 50009, TrapWorkshops = 51000;
inline constexpr int Masonry = 52000, Libraries = 52001, PavedRoads = 52004, SupplyLines = 52008;
inline constexpr int Ploughs = 52100, SharpAxes = 52101, Chisels = 52102, Pickaxes = 52103,
                     Wheelbarrows = 52104;

// And of the alliance.
inline constexpr int CommonGranaries = 60000, BuildersLodge = 60002;
