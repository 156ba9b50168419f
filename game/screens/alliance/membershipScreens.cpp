#include "game/screens/alliance/membershipScreens.h"
#include "game/core/constants/jumps.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/alliance/AllianceInfoController.h"
#include "game/screens/alliance/AllianceViewController.h"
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
// An alliance and the player through whom the way leads there; without them, the player's own.
Ref<UIViewController> publicPage(ObjectId about)
{
    return make<AllianceInfoController>(about.ObjectID, about.PrivateID);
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
    addWidgetClass<AllianceChangeBadgeWidget>("AllianceChangeBadgeWidget");
    addWidgetClass<AllianceDescribeController>("AllianceDescribeController");
    addWidgetClass<AllianceLanguageController>("AllianceLanguageController");
    addWidgetClass<AllianceSearchView>("AllianceSearchView");
    addWidgetClass<AllianceSetRecruitController>("AllianceSetRecruitController");
    addWidgetClass<AllianceSignController>("AllianceSignController");
    addWidgetClass<AllianceStatistics>("AllianceStatistics");
    addPages({
        {"AllianceViewController", plainPage<AllianceViewController>, int(module_alliance)},
        {"AllianceCreateController", plainPage<AllianceCreateController>, AllianceCreatePage},
        {"AllianceInfoController", publicPage},
        {"AlianceStaAndPropertyController", plainPage<AlianceStaAndPropertyController>},
        {"AllianceReviewController", plainPage<AllianceReviewController>},
        {"AllianceMemberController", plainPage<AllianceMemberController>},
        {"AllianceApplicationController", plainPage<AllianceApplicationController>},
        {"AllianceShieldController", plainPage<AllianceShieldController>},
        {"AllianceManageController", plainPage<AllianceManageController>},
        {"AllianceSettingsController", plainPage<AllianceSettingsController>},
        {"AllianceRenameController", plainPage<AllianceRenameController>},
        {"AllianceDemiseController", plainPage<AllianceDemiseController>},
        {"AllianceDismissController", dismissPage},
        {"AllianceExitController", exitPage},
        {"AlianceRightController", plainPage<AlianceRightController>},
        {"AllianceRightInfoController", pageAbout<AllianceRightInfoController>},
    });
    allianceBaseMgr().adviceFollowed.add(followAdvice).detach();
}
