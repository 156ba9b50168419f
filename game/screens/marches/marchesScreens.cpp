#include "game/core/constants/Build_Cate.h"
#include "game/screens/marches/armies/ArmyListController.h"
#include "game/screens/marches/bookmarks/CollectViewController.h"
#include "game/screens/marches/search/FindMonsterController.h"
#include "game/screens/spare/RobberyController.h"
#include "game/ui/pages.h"

namespace
{
Ref<UIViewController> fieldSearch(ObjectId)
{
    return make<FindMonsterController>(FindBottomLayer::Resources);
}
}

void marchesScreens()
{
    addPages({
        {"FindMonsterController", plainPage<FindMonsterController>, Build_Cate::FindMonsterController},
        {"FindMonsterController", fieldSearch, Build_Cate::FindMonster},
        {"ArmyListController", plainPage<ArmyListController>},
        {"CollectViewController", plainPage<CollectViewController>},
        {"RobberyController", plainPage<RobberyController>},
    });
}
