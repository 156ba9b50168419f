#include "game/app/gallery/Samples.h"

Samples settingsSamples()
{
    return {};
}
