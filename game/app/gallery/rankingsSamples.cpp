#include "game/app/gallery/Samples.h"

Samples rankingsSamples()
{
    return {};
}
