/*
 * Gives GoogleTest a PrintTo for enums and for some small types of the game, which it finds by the
 * type of the argument. An overload has to be visible where the comparison is compiled. Enums
 * appear as their number, the others as their fields in braces.
 */
#pragma once
#include "game/core/MapPoint.h"
#include "game/core/ObjectCount.h"
#include "game/core/ObjectId.h"
#include "game/rules/troops/Troop.h"
#include <ostream>
#include <type_traits>

// How a failed comparison writes what it compared, in place of the bytes in memory.

template <class Enum>
requires std::is_enum_v<Enum>
void PrintTo(const Enum &value, std::ostream *out)
{
    *out << std::int64_t(value);
}

// The first field stands apart so that commas come only between fields: "{7, 3}", or "{7}" for a
// single one.
template <class First, class... Others>
void printFields(std::ostream &out, const First &first, const Others &...others)
{
    out << '{' << first;
    ((out << ", " << others), ...);
    out << '}';
}

inline void PrintTo(const ObjectId &id, std::ostream *out)
{
    printFields(*out, id.ObjectID, id.PrivateID);
}
inline void PrintTo(const ObjectCount &entry, std::ostream *out)
{
    printFields(*out, entry.id, entry.count);
}
inline void PrintTo(const IdValue &entry, std::ostream *out)
{
    printFields(*out, entry.id, entry.value);
}
inline void PrintTo(const MapPoint &tile, std::ostream *out)
{
    printFields(*out, tile.x, tile.y);
}
inline void PrintTo(const Troop &troop, std::ostream *out)
{
    printFields(*out, troop.troopID, troop.lv, troop.count, troop.cureCount);
}
