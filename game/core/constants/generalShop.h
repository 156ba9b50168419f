#pragma once

// Items with their numbers in the general shop, by which pages buy them.
inline constexpr int DemolitionCharge = 102021, SHOP_CHARGE = 120033; // tears a building down at once
inline constexpr int Tongs[] = {102011, 102012, 102013}, SHOP_TONGS[] = {120024, 120025, 120026};
