#include "game/app/gallery/Samples.h"

Samples throneSamples()
{
    return {};
}
