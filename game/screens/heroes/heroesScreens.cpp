/*
 * Makes the hero screens known to the rest of the game. heroesScreens() registers the widget
 * classes, ties page keys to the functions that build the pages, and adds two listeners to
 * heroMgr(). It has to run before a layout uses one of these widgets or a page is opened by its
 * key.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/screens/heroes/details/HeroInfoController.h"
#include "game/screens/heroes/details/HeroTalentView.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/heroes/list/HeroListController.h"
#include "game/screens/heroes/posts/HeroGoFightLayer.h"
#include "game/screens/heroes/posts/HeroViewController.h"
#include "game/screens/heroes/posts/OtherHeroController.h"
#include "game/screens/heroes/prison/CemeteryController.h"
#include "game/screens/heroes/prison/DeadHeroInfoController.h"
#include "game/screens/heroes/prison/PrisonViewController.h"
#include "game/screens/heroes/prison/RecommendHeroLayer.h"
#include "game/screens/heroes/recruit/HeroAltarController.h"
#include "game/screens/heroes/rewards/RecruitHeroPopWindown.h"
#include "game/screens/heroes/skills/HeroSkillController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/layoutWidgets.h"

namespace
{
// Built from a post instead of a hero or a player, and returned as the base type that the page
// table takes.
Ref<UIViewController> choiceForPost(City_Position post)
{
    return make<HeroGoFightLayer>(post);
}
}

void heroesScreens()
{
    addWidgetClass<HeroIconCell>("HeroIconCell");
    addWidgetClass<HeroExpBar>("HeroExpBar");
    addWidgetClass<TalentIcon>("TalentIcon");
    // HeroesPage stands here twice because two numbers lead to it, one of a building and one of a
    // jump. The last three pages have a bare name and no key in heroesPages.h, and are tied to
    // their buildings.
    addPages({
        {HeroesPage, plainPage<HeroViewController>, Build_Cate::HeroViewController},
        {HeroesPage, plainPage<HeroViewController>, int(module_hero)},
        {OtherHeroesPage, pageAbout<OtherHeroController>},
        {HeroGoFightPage, choiceForPost},
        {HeroListPage, plainPage<HeroListController>},
        {HeroInfoPage, pageAbout<HeroInfoController>},
        {HeroTalentPage, pageAbout<HeroTalentView>},
        {HeroSkillPage, pageAbout<HeroSkillController>},
        {DeadHeroInfoPage, pageAbout<DeadHeroInfoController>},
        {"HeroAltarController", pageAbout<HeroAltarController>, Build_Cate::Build_HeroExpAltar},
        {"PrisonViewController", pageAbout<PrisonViewController>, Build_Cate::Build_Prison},
        {"CemeteryController", pageAbout<CemeteryController>, Build_Cate::Build_HeroCemetery},
    });
    // Detached, so both listeners belong to no page and work whichever one is open. They capture
    // nothing that could end before them.
    heroMgr().recruited.add([](std::int64_t kind) { make<RecruitHeroPopWindown>(kind)->open(); }).detach();
    heroMgr()
        .captured.add([](const HeroCapture &capture) { captureNotices().addShowTips(capture); })
        .detach();
}
