#include "game/app/gallery/Samples.h"

Samples forgeSamples()
{
    return {};
}
