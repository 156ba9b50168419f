/*
 * Says whether the build was compiled with DEVELOPMENT defined.
 */
#include "game/app/development.h"

bool isDevelopmentBuild()
{
#ifdef DEVELOPMENT
    return true;
#else
    return false;
#endif
}
