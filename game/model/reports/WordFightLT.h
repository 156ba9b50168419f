#pragma once
#include "game/model/reports/ReplayBout.h"

// Puts the steps of a fight into words.
struct WordFightLT {
    static std::string GetFightStartWord(const std::string &first, const std::string &second);
    static std::string GetWalkWord();
    // Who hits whom with which skills, and what it costs. The opening is one of several.
    static std::string GetFightingWord(const ReplayAction &hit, const std::string &targetOwner);
    static std::string GetFightDeadWord(const std::string &troop);
    static std::string GetFightEndWord(const std::string &winner);
};
