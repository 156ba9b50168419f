#pragma once
#include "engine/tree/Node.h"
#include <string>

class Label;
struct ShopGoods;

// What the pages of the shops share.

// The guide of the challenges keeps quiet while an offer or a gift is shown.
void letChallengeGuideSpeak(bool);

// How many of a thing do anything for the player. For none he is told.
std::int64_t usefulPieces(std::int64_t item);
// Asks how many, and buys them. Nothing opens for goods of which the player can't have one.
void chooseAmountAndBuy(int shop, int goods);
// "x1,050" of a price list's first entry.
std::string priceLabel(double amount);
// Makes the line as long as it takes to strike out a former price.
void strikeOut(Node &line, const Label &price);
