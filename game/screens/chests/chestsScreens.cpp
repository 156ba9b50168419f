#include "game/core/constants/Build_Cate.h"
#include "game/screens/chests/ChestsViewController.h"
#include "game/ui/pages.h"

void chestsScreens()
{
    addPages({
        {"ChestsViewController", plainPage<ChestsViewController>, Build_Cate::ChestsViewController},
    });
}
