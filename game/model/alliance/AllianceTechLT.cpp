#include "game/model/alliance/AllianceTechLT.h"

// The two technologies that always work. The others are switched on for a time and then come as boosts.
std::int64_t AllianceTechLT::getBuffObjID(std::int64_t technologyID)
{
    return technologyID == 60000 ? 42082 : technologyID == 60001 ? 42083 : 0;
}
