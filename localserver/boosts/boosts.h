#pragma once
#include "game/core/tables/TableCell.h"
#include <cstdint>
#include <map>

class Player;

// A boost from an item begins, and lasts as long as so many of them. Its time is added to that of all that
// give the same as strongly, be it a shield that keeps scouts away, too; one that is weaker or stronger is
// replaced.
void startBuff(Player &, std::int64_t item, std::int64_t count = 1);
void startBuff(Player &, const std::map<std::int64_t, double> &bonuses, std::int64_t seconds);
// One that a technology of his alliance gives: a bonus and its share. It replaces that technology's last one.
void startAllianceBuff(Player &, IdValue bonus, std::int64_t seconds);
bool enjoysFromAlliance(const Player &, int bonus);
// That of a title of the throne, in place of the one that he had; with no seconds he has none.
void setTitleBuff(Player &, std::int64_t item, std::int64_t seconds);
// A boost with this bonus runs.
bool enjoys(const Player &, int bonus);
