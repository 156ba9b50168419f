#include "game/core/IDEvent.h"
#include "game/tables/ItemLibClassify.h"

std::int64_t categoryOfObject(std::int64_t ObjectID)
{
    return ItemLibClassify::GetCateIDOID(ObjectID);
}
