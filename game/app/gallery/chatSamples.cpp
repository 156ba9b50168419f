#include "game/app/gallery/Samples.h"

Samples chatSamples()
{
    return {};
}
