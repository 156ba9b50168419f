#include "game/core/constants/Build_Cate.h"
#include "game/ui/pages.h"

void chestsScreens()
{
    addPages({
        {"ChestsViewController", nullptr, Build_Cate::ChestsViewController},
    });
}
