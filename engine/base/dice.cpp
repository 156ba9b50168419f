/*
 * Holds the one shared random generator, made on first use.
 */
#include "engine/base/dice.h"

std::minstd_rand &dice()
{
    static std::minstd_rand shared;
    return shared;
}
