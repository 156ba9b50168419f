/*
 * Holds the one shared state, built at the first call.
 */
#include "game/core/global.h"

Global &global()
{
    static Global state;
    return state;
}
