#include "game/core/IDEvent.h"

std::int64_t categoryOfObject(std::int64_t ObjectID)
{
    return ObjectID;
}
