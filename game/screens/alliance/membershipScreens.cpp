/*
 * Registers the alliance's membership pages and the widget classes of their layouts, and decides
 * where the player lands after following an advice. membershipScreens() does all the registering
 * in one call and builds no page itself: each row of the page table pairs a page name with a
 * function that makes the page. Most rows take that function from the plainPage template, and the
 * others name a function written for the purpose. The listener added at the end connects the
 * alliance model to the two ways out of followAdvice().
 */
#include "game/screens/alliance/membershipScreens.h"
#include "game/core/constants/jumps.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/AllianceInfoController.h"
#include "game/screens/alliance/AllianceViewController.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/board/AllianceReviewController.h"
#include "game/screens/alliance/join/AllianceCreateController.h"
#include "game/screens/alliance/manage/AllianceManageController.h"
#include "game/screens/alliance/manage/AllianceRenameController.h"
#include "game/screens/alliance/manage/AllianceSettingsController.h"
#include "game/screens/alliance/manage/endings.h"
#include "game/screens/alliance/manage/rightsPages.h"
#include "game/screens/alliance/members/AllianceApplicationController.h"
#include "game/screens/alliance/members/AllianceMemberController.h"
#include "game/screens/alliance/members/AllianceShieldController.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/layoutWidgets.h"

namespace
{
// A function of its own, because this controller is built from two ids, the alliance's and the
// player's, which it takes out of the way that led here.
Ref<UIViewController> publicPage(AllianceVia way)
{
    return make<AllianceInfoController>(std::int64_t(way.alliance), std::int64_t(way.player));
}

// Who has just joined may not know his alliance yet.
void followAdvice(AllianceNotifyEnum notice)
{
    if (notice == Notify_Join)
        pageOf(std::int64_t(module_alliance))->open({}, true);
    else
        jumpToAlliance();
}
}

void membershipScreens()
{
    // The string is the name under which the class is registered, so it has to stay the same as in
    // the layouts even if the C++ class is renamed.
    addWidgetClass<AllianceChangeBadgeWidget>("AllianceChangeBadgeWidget");
    addWidgetClass<AllianceDescribeController>("AllianceDescribeController");
    addWidgetClass<AllianceLanguageController>("AllianceLanguageController");
    addWidgetClass<AllianceSearchView>("AllianceSearchView");
    addWidgetClass<AllianceSetRecruitController>("AllianceSetRecruitController");
    addWidgetClass<AllianceSignController>("AllianceSignController");
    addWidgetClass<AllianceStatistics>("AllianceStatistics");
    // The third value is given in the first two rows alone: the home page is tied to the alliance
    // module, the create page to having no alliance. The other rows leave it at its default.
    addPages({
        {AllianceHomePage, plainPage<AllianceViewController>, int(module_alliance)},
        {AllianceCreatePage, plainPage<AllianceCreateController>, WithoutAlliance},
        {AllianceInfoPage, publicPage},
        {AllianceStatisticsPage, plainPage<AlianceStaAndPropertyController>},
        {AllianceReviewPage, plainPage<AllianceReviewController>},
        {AllianceMemberPage, plainPage<AllianceMemberController>},
        {AllianceApplicationPage, plainPage<AllianceApplicationController>},
        {AllianceShieldPage, plainPage<AllianceShieldController>},
        {AllianceManagePage, plainPage<AllianceManageController>},
        {AllianceSettingsPage, plainPage<AllianceSettingsController>},
        {AllianceRenamePage, plainPage<AllianceRenameController>},
        {AllianceDemisePage, plainPage<AllianceDemiseController>},
        {AllianceDismissPage, dismissPage},
        {AllianceExitPage, exitPage},
        {AllianceRightPage, plainPage<AlianceRightController>},
        {AllianceRightInfoPage, pageAbout<AllianceRightInfoController>},
    });
    // detach() leaves the listener without an owner that would end it. That suits followAdvice, a
    // free function that holds no object which could die before it.
    allianceBaseMgr().adviceFollowed.add(followAdvice).detach();
}
