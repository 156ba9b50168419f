#include "game/core/development.h"

bool isDevelopmentBuild()
{
#ifdef DEVELOPMENT
    return true;
#else
    return false;
#endif
}
