#pragma once
#include "localserver/marches/Battle.h"
#include "proto/BattleRecord.fwd.h"
#include <random>

// Two armies march towards each other and fight, round by round, and all that happens is written down. The
// fallen are added to their squads' dead. True when the attacker has the field to himself.
bool duel(Fighter &attacker, Fighter &defender, std::mt19937_64 &luck, tutorial::BattleFightPB &record);

// What hero and city add together.
double bonusOf(const Fighter &, int bonus);
