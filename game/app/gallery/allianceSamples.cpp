#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleAlliance.h"

Samples allianceSamples()
{
    return {giveSampleAlliance, membershipSamples()};
}
