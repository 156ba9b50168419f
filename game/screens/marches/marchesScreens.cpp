/*
 * Tells the page system how to build each page of marchesPages.h, so marchesScreens() has to run
 * before one of them is opened.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/screens/marches/armies/ArmyListController.h"
#include "game/screens/marches/bookmarks/CollectViewController.h"
#include "game/screens/marches/marchesPages.h"
#include "game/screens/marches/search/FindMonsterController.h"
#include "game/screens/spare/RobberyController.h"
#include "game/ui/pages.h"

namespace
{
Ref<UIViewController> fieldSearch(Nothing)
{
    return make<FindMonsterController>(FindBottomLayer::Resources);
}
}

void marchesScreens()
{
    // FindMonsterPage stands here twice, told apart by its Build_Cate: FindMonster gets the
    // controller built with Resources, FindMonsterController the plain one.
    addPages({
        {FindMonsterPage, plainPage<FindMonsterController>, Build_Cate::FindMonsterController},
        {FindMonsterPage, fieldSearch, Build_Cate::FindMonster},
        {ArmyListPage, plainPage<ArmyListController>},
        {CollectPage, plainPage<CollectViewController>},
        {RobberyPage, plainPage<RobberyController>},
    });
}
