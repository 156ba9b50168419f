#include "game/core/constants/Build_Cate.h"
#include "game/ui/pages.h"

void marchesScreens()
{
    addPages({
        {"FindMonsterController", nullptr, Build_Cate::FindMonsterController},
    });
}
