#pragma once
#include <cstdint>
#include <string>

class Player;
enum class Start;

// The land and the buildings that a role begins with.
void foundCity(Player &, Start);
// Its ruler's, until he gives it one of its own.
std::string cityNameOf(const Player &);
// His castle is high enough for this kind of building.
bool isUnlocked(const Player &, std::int64_t building);
void beginUpgrade(Player &, int building, std::int64_t seconds);
// Without work: for the server's own people.
void raiseCastle(Player &, int level);
// The farms, mines and houses make what they have made by now.
void grow(Player &);

// A beaten city loses some of its culture, and burns. As long as it does, it can lose only its stores.
void setAblaze(Player &);
bool burns(const Player &);
constexpr int FireTime = 3 * 3600; // seconds
