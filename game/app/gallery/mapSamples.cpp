#include "game/app/gallery/Samples.h"

Samples mapSamples()
{
    return {};
}
