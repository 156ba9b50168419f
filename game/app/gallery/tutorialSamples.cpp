#include "game/app/gallery/Samples.h"

Samples tutorialSamples()
{
    return {};
}
