#include "game/app/gallery/Samples.h"

Samples tasksSamples()
{
    return {};
}
