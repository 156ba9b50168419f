#include "game/app/gallery/Samples.h"

Samples mailSamples()
{
    return {};
}
