#include "game/app/gallery/Samples.h"

Samples researchSamples()
{
    return {};
}
