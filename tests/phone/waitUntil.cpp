/*
 * Steps the stage and naps in turn until the condition holds or the game's time is used up.
 */
#include "phone/waitUntil.h"
#include "engine/tree/Stage.h"
#include <thread>

bool waitUntil(const std::function<bool()> &isTrue, double seconds, const Pace &pace)
{
    for (double passed = 0; passed < seconds; passed += pace.frame) {
        if (isTrue())
            return true;
        stage().advance(pace.frame);
        std::this_thread::sleep_for(pace.nap);
    }
    // The last frame may have made it true, and with 0 seconds this is the only look.
    return isTrue();
}
