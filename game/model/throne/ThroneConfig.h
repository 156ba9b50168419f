#pragma once

// How the kingdom's throne works.
struct ThroneConfig {
    double TaxRate = 0.05; // the king's share of what a city has gathered
};
inline constexpr ThroneConfig getThronefiginfo{};
