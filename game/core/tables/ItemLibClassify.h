#pragma once
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/qualities.h"
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <vector>

// A range of ids that belong to one category, both ends included.
struct IdRange {
    std::int64_t BEGINID = 0, ENDID = 0;
    std::optional<Colors> COLOR;

    bool holds(std::int64_t id) const { return BEGINID <= id && id <= ENDID; }
};

// What kind of thing an id names, and in which library of the player's store it lies.
struct ItemLibClassify {
    // The category of an object; an id that belongs to none is its own, such as GOLD.
    static std::int64_t GetCateIDOID(std::int64_t ObjectID);

    static const std::vector<int> &GetLibraryList();
    static std::optional<int> GetLibraryCID(std::int64_t category);
    // 0 when the object lies in no library.
    static int GetLibraryOID(std::int64_t ObjectID);

    // Came with the game's design; nothing depends on it today.
    static const std::vector<IdRange> &GetObjectIDInfo(int category);
    // How many of one object lie in one place of the store.
    static std::optional<int> GetPileNumByCID(std::int64_t category);
};

// How good an object is; nothing for those without a quality.
std::optional<Colors> GetPropertyColor(std::int64_t ObjectID);

// For the tables: a row whose id lies outside these categories is a mistake.
class TableReader;
void expectCategory(const TableReader &cell, const char *column, std::int64_t id,
                    std::initializer_list<std::int64_t> categories);
