#include "game/core/constants/Build_Cate.h"
#include "game/ui/pages.h"

void eventsScreens()
{
    addPages({
        {"RouletteController", nullptr, Build_Cate::RouletteControll},
    });
}
