#include "game/app/features.h"
#include "game/ui/installUi.h"
#include <utility>

#define FEATURE(name) void name##Screens();
#include "game/app/features.def"
#undef FEATURE

void installScreens()
{
    // Once for the whole run, so that what a feature listens to needs no holder.
    static bool installed = false;
    if (std::exchange(installed, true))
        return;
    installUi();
#define FEATURE(name) name##Screens();
#include "game/app/features.def"
#undef FEATURE
}
