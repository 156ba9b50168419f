#include "game/app/gallery/Samples.h"

Samples allianceSamples()
{
    return {};
}
