#include "game/app/gallery/Samples.h"

Samples heroesSamples()
{
    return {};
}
