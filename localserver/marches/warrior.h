#pragma once
#include "proto/NotityDataPB.fwd.h"
#include <cstdint>

class Player;
struct Fighter;

// What a player's battles leave behind: figures that everybody may see, and enemies.

// The level of the strongest monster that he has beaten.
int beatenLevel(const Player &);
void recordMonster(Player &, int blockID, int level);
// Against other players.
void recordBattle(Player &, const Fighter &his, bool attacked, bool won);
// For one whom nobody sees march: as many as he lacks of so many attacks.
void inventBattles(Player &, std::int64_t attacks, double winShare);
// To be changed in place, and added to his public record.
tutorial::NotityPlayerPB &battleFigures(Player &);
void addBattleFigures(tutorial::NotityPlayerPB &, const Player &);

void addEnemy(Player &, std::int64_t attacker);
