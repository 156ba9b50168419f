#include "game/app/gallery/Samples.h"

Samples reportsSamples()
{
    return {};
}
