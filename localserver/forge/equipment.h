#pragma once
#include "game/core/ObjectId.h"
#include "proto/EquipPB.fwd.h"
#include "proto/StoreHouse.pb.h"
#include <vector>

class Player;

// A player's pieces of equipment. They are gained like all goods: player.change(kind, 1).

// Nothing when it isn't the player's. Good until a thing comes or goes.
tutorial::StoreItemPB *findPiece(Player &, ObjectId);
ObjectId givePiece(Player &, std::int64_t kind, int source = 0);
// Its wearer takes it off, its gems go back into the bag, and it is gone.
void destroyPiece(Player &, ObjectId);
// Its wearer is away with an army.
bool isOnTheMarch(Player &, ObjectId piece);

// What a hero wears, and what that and its gems add to one of its properties.
std::vector<tutorial::EquipPB> piecesWornBy(const Player &, ObjectId hero);
double wornProperty(const Player &, ObjectId hero, int property);
// For a hero who changes its post or is given up.
void takeOffAll(Player &, ObjectId hero);

// These answer with an ErrDefine code. Slots and sockets count from 1.
int wear(Player &, ObjectId hero, ObjectId piece, int slot);
int takeOff(Player &, ObjectId hero, ObjectId piece, int slot);
// Each empty slot gets the piece that adds most to the hero's power, its gems included, of those that nobody
// wears.
int wearTheBest(Player &, ObjectId hero);
// 0 empties it.
void setSocket(Player &, ObjectId piece, int socket, std::int64_t gem);
