#pragma once
#include "game/rules/heroes/HeroRecord.h"
#include "proto/HeroData.fwd.h"
#include <optional>
#include <vector>

class Player;

// A player's heroes, for all features. What is asked of a hero that he doesn't have does nothing.

// Its record among the player's things; who changes it calls tellHero.
tutorial::HeroData *findHero(Player &, ObjectId);
const tutorial::HeroData *findHero(const Player &, ObjectId);
std::optional<HeroRecord> heroRecord(const Player &, ObjectId);
std::vector<ObjectId> heroesOf(const Player &);
int bestHeroLevel(const Player &);
std::vector<ObjectId> heroesAt(const Player &, City_Position);
City_Position heroPost(const Player &, ObjectId);

// With skills, talents and equipment, as the phone counts them. Player::bonus has those of the aedile and
// the vindicator that make the city work, and none of a battle or a march.
double heroBonus(const Player &, ObjectId, int bonus);
double postBonus(const Player &, City_Position, int bonus);
std::int64_t heroPower(const Player &, ObjectId);

// The phone hears of the hero as it is now, and the player's power follows.
void tellHero(Player &, ObjectId);
// Idle or InMarch, for one who is neither captured nor dead.
void setHeroState(Player &, ObjectId, HeroState);
// For what it has done, raised by the player's bonus; it tells how much that is. Player::change(HERO_EXP)
// gives it to all with a post who can still learn.
std::int64_t giveHeroExp(Player &, ObjectId, std::int64_t experience);
// Player::change(kind, 1) does the same. The source is a SystemCate.
ObjectId addHero(Player &, std::int64_t kind, int source = 0);

// The heroes of the server's own people: each has drawn his, and they learn as far as his castle and his zeal
// let them.
void engageHeroes(Player &resident);
void raiseHeroes(Player &resident);

// It loses its post and lies in the cemetery until it is revived.
void killHero(Player &, ObjectId);
// It loses its post and goes to the captor's prison, and both are told by mail. False where there is no
// prison, no free cell, or none that holds so great a hero.
bool captureHero(Player &owner, ObjectId, Player &captor);
// A hero of the player's falls into the hands of the kingdom's warlord, who asks a ransom.
void loseHeroToWarlord(Player &);
// The captor's city has fallen: the heroes of the victor and of his allies go home.
void freePrisoners(Player &captor, Player &victor);
