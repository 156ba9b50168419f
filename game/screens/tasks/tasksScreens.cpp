#include "game/core/constants/jumps.h"
#include "game/ui/pages.h"

void tasksScreens()
{
    addPages({
        {"TaskViewController", nullptr, int(module_task)},
    });
}
