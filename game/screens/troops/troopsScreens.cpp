/*
 * Registers the troop screens with the UI: widget classes by name, and pages by name and mostly by
 * building category too. It also subscribes to the unlock event, which opens a popup for the
 * unlocked kind.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/screens/heroes/rewards/RecruitHeroPopWindown.h"
#include "game/screens/troops/BarrackViewController.h"
#include "game/screens/troops/DrillGroundViewController.h"
#include "game/screens/troops/HospitalViewController.h"
#include "game/screens/troops/TrainingPanel.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/screens/troops/TroopStars.h"
#include "game/screens/troops/troopsPages.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/layoutWidgets.h"

void troopsScreens()
{
    addWidgetClass<CostBar>("CostBar");
    addWidgetClass<TrainingPanel>("TrainingPanel");
    addWidgetClass<TroopIcon>("TroopIcon");
    addWidgetClass<TroopStars>("TroopStars");
    // Four building categories share one controller and one page name. The drill ground is given
    // no category, so it has only its name to be found by.
    addPages({
        {"BarrackViewController", pageAbout<BarrackViewController>, Build_Cate::Build_Barrack},
        {"BarrackViewController", pageAbout<BarrackViewController>, Build_Cate::Build_Hores},
        {"BarrackViewController", pageAbout<BarrackViewController>, Build_Cate::Build_ShootingRange},
        {"BarrackViewController", pageAbout<BarrackViewController>, Build_Cate::Build_Siege},
        {"HospitalViewController", pageAbout<HospitalViewController>, Build_Cate::Build_Hospital},
        {DrillGroundPage, plainPage<DrillGroundViewController>},
    });
    // No node owns this subscription, so it is detached to stay in force after this function
    // returns.
    gViewEvent()
        .on(event_new_troop_unlock_back,
            [](const TroopChange &unlocked) { make<RecruitHeroPopWindown>(unlocked.ObjectID)->open(); })
        .detach();
}
