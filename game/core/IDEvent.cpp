/*
 * Finds an object's category, by which IDEvent reaches its category listeners.
 */
#include "game/core/IDEvent.h"
#include "game/core/tables/ItemLibClassify.h"

std::int64_t categoryOfObject(std::int64_t ObjectID)
{
    return ItemLibClassify::GetCateIDOID(ObjectID);
}
