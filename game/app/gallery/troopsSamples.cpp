#include "game/app/gallery/Samples.h"

Samples troopsSamples()
{
    return {};
}
