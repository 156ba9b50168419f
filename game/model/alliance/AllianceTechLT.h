#pragma once
#include <cstdint>

// What an alliance can find out.
struct AllianceTechLT {
    // The boost that a technology gives, 0 for none; ObjectLT knows its bonuses.
    static std::int64_t getBuffObjID(std::int64_t technologyID);
};
