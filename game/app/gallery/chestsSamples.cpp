#include "game/app/gallery/Samples.h"

Samples chestsSamples()
{
    return {};
}
