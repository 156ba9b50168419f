#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/ui/pages.h"

void chatScreens()
{
    addPages({
        {"ChatController", nullptr, Build_Cate::ChatController},
        {"ChatController", nullptr, int(module_talk)},
    });
}
