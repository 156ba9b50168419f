#include "game/app/gallery/Samples.h"

Samples marchesSamples()
{
    return {};
}
