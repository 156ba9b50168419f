#include "game/app/gallery/Samples.h"

Samples playerSamples()
{
    return {};
}
