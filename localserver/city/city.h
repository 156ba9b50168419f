#pragma once
#include <cstdint>

class Handlers;
class Player;
enum class Start;

void buildingRules(Handlers &);
// The land and the buildings that a role begins with.
void foundCity(Player &, Start);
void beginUpgrade(Player &, int building, std::int64_t seconds);
// The farms, mines and houses make what they have made by now.
void grow(Player &);
