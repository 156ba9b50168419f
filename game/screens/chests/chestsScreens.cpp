#include "game/core/constants/Build_Cate.h"
#include "game/screens/chests/ChestsViewController.h"
#include "game/screens/chests/chestsPages.h"
#include "game/ui/pages.h"

void chestsScreens()
{
    addPages({
        {ChestsPage, plainPage<ChestsViewController>, Build_Cate::ChestsViewController},
    });
}
