/*
 * Ties each event page key to the controller that is made for it. ActivityRankPage goes through
 * pageAbout because its key carries a Ranking; the others take no argument.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/events/hub/ActivityViewController.h"
#include "game/screens/events/newcomers/NewPlayerActivityViewController.h"
#include "game/screens/events/points/ActivityRankLayer.h"
#include "game/screens/events/wheel/WheelController.h"
#include "game/ui/pages.h"

void eventsScreens()
{
    addPages({
        {ActivityPage, plainPage<ActivityViewController>, Build_Cate::activityControll},
        {ActivityRankPage, pageAbout<ActivityRankLayer>},
        {NewPlayerActivityPage, plainPage<NewPlayerActivityViewController>},
        {WheelPage, plainPage<WheelController>},
    });
}
