#include "game/app/gallery/Samples.h"

Samples homeSamples()
{
    return {};
}
