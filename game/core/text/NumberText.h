#pragma once
#include "engine/base/Geometry.h"
#include <cstdint>
#include <optional>
#include <string>

// How the screens write amounts, powers and percentages.

// 1000000 is "1,000,000". Prices are written so; only what troops cost in food, wood and the like is written
// as the stores are.
std::string convertkDecimalStyle(std::int64_t number);
// From 10,000 on in thousands: 10500 is "11k".
std::string convertThousandToK(double number);
// The same from 100,000 on.
std::string convertSousandToK(double number);
// The same from 1,000,000 on.
std::string convertThousandToKM(double number);
// As short as a counter needs: "99,999", "100k", "1.5m", "2b".
std::string convertNumberWithUnit(double number);
// 0.125 is "12.5%"; at most two decimals unless their number is given.
std::string convertPercent(double fraction, std::optional<int> decimals = {});

// Halves go upwards.
double roundTo(double value, int decimals = 0);
// How far two tiles lie apart, as the player reads it.
std::int64_t getPosDistance(Vec2 from, Vec2 to);
