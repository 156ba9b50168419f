#pragma once
#include "game/core/constants/heroes.h"
#include "game/core/constants/qualities.h"
#include "game/rules/goods/Bill.h"
#include <map>

// The chance of each quality; together they are 1.
using ForgeOdds = std::map<Colors, double>;

// What can be forged out of what, with which odds, and which gems go where.
struct ForgeRules {
    // A material or a piece, not silver or a hero's level.
    static bool goesOnTheAnvil(std::int64_t ObjectID);
    // The materials and the lower piece of a design.
    static PairList GetMaterials(std::int64_t design);
    // Whether these are what the design takes, in whichever colours.
    static bool makesDesign(std::int64_t design, const PairList &materials);
    static ForgeOdds GetRate(const PairList &materials, bool isOrange);
    // What the smith takes beside the materials: time, and today's silver as the page writes it.
    static Bill forgingBill(const Realm &, std::int64_t design);

    static Colors GetColor(std::int64_t ObjectID);
    static bool CheckGemMaxLv(std::int64_t gem);
    static bool CheckMaterialMaxColor(std::int64_t material);

    // A piece holds one gem of a kind at most, and each post has kinds of its own.
    static int gemKind(std::int64_t gem) { return int(gem / 10 % 100); }
    static bool gemSuitsPost(std::int64_t gem, City_Position);
};
