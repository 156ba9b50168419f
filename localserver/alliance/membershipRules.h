#pragma once
#include "proto/AllianceBasePB.fwd.h"
#include <cstdint>
#include <string>

class Player;
class World;

// What the files about membership need of each other.

// What keeps a player out of an alliance, as an ErrDefine code.
int refusalToEnter(const Player &, std::int64_t aid);
// It takes nobody more.
bool isFull(const World &, std::int64_t aid);
// Somebody asks to be let in, and is. Letters tell of players.
void addApplicant(Player &, std::int64_t aid);
void letInApplicant(Player &, std::int64_t aid);
// The alliances to which he has applied, and those that invite him.
void addOwnLists(const Player &, tutorial::AllianceBasePB &reply);
// Whether others may be shown this text, as an ErrDefine code.
int refusalOfText(const std::string &);
void writeOnBoard(Player &author, std::int64_t aid, const std::string &content, double secondsAgo = 0);

// The server's own people invite a player without an alliance once, and answer after a little while.
void courtPlayer(Player &);
void residentsConsider(World &, std::int64_t aid);
void residentsKnock(World &, std::int64_t aid);
