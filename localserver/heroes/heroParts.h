#pragma once
#include "localserver/heroes/heroes.h"
#include "proto/HeroData.fwd.h"

// What the files of this folder share.

// As it stands, and levels as far as the castle allows; the rest is kept.
void teach(Player &, ObjectId, std::int64_t experience);
// Opens the skills whose conditions the hero meets.
void openSkills(ObjectId, tutorial::HeroData &);
void changePool(Player &, std::int64_t difference);
void appoint(Player &, ObjectId, City_Position);
// It takes off what it wears, too.
void leavePost(Player &, ObjectId);
// The share of its experience that a dead hero keeps; 0 without an altar.
double inheritedShare(const Player &);
