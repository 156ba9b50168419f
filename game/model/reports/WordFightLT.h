#pragma once
#include "game/model/reports/ReplayBout.h"
#include <string>

// Puts the steps of a fight into words.
struct WordFightLT {
    static std::string GetFightStartWord(const std::string &first, const std::string &second);
    static std::string GetWalkWord();
    // Who hits whom with which skills, and what it costs. The opening is one of several.
    static std::string GetFightingWord(const ReplayAction &hit, const std::string &targetOwner);
    static std::string GetFightDeadWord(const std::string &troop);
    static std::string GetFightEndWord(const std::string &winner);

    // Against a monster. What are troops to the rules of battle are its charges to the player, counted from
    // 1: "The boar's first charge is broken."
    static int chargeOf(std::int64_t troopID);
    static std::string GetChargeName(std::int64_t troopID);
    static std::string GetHuntStartWord(const std::string &hunter);
    static std::string GetHuntingWord(std::int64_t monster, const ReplayAction &hit);
    static std::string GetChargeBrokenWord(std::int64_t monster, std::int64_t troopID);
    static std::string GetHuntLostWord();
};
