#include "game/app/gallery/Samples.h"

Samples eventsSamples()
{
    return {};
}
