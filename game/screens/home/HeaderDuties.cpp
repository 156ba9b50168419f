/*
 * Puts four entries into a shared column and keeps them in step with the models. The constructor
 * fills them once and then ties the same methods to events; these read their model afresh, so they
 * can run again at any time. The collect entry works apart from that: a tap asks for the ready
 * harvests and starts a countdown in CanGetTime, which turns further taps away until it has run
 * out.
 */
#include "game/screens/home/HeaderDuties.h"
#include "engine/time/Scheduler.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/model/tasks/CourseMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/BadgeLayer.h"
#include <algorithm>

namespace
{
void openCourses()
{
    openPage(TutorialPage);
}
}

// The initialisers of the four references call column.add, so column has to stay declared before
// them. The entries are children of the column; this object merely refers to them and must not be
// used after they are gone.
HeaderDuties::HeaderDuties(HeaderColumn &place)
    : column(place),
      help(column.add({"btn_AllianceHelp", "icon_homepage_help.png", "header_help"},
                      [this] {
                          // Without an alliance the tap leads there instead, and the entry stays
                          // visible.
                          if (!allianceBaseMgr().GetAllianceID())
                              return jumpToAlliance();
                          column.show(help, false); // until the next request
                          openPage(AllianceHelpPage);
                      })),
      todo(column.add({"btn_todo", "icon_homepage_todo.png", "to_do"}, [] { openPage(ToDoPage); })),
      collect(column.add({"btn_Challenge", "Icon_resource.png", "OneKeyGetResource"},
                         [this] { btnChallengeCallBack(); })),
      guide(column.add({"btn_guide", "icon_homepage_guide.png", "btn_guide"}, openCourses))
{
    newGuideMgr().SetGuideWidget(GuidePlace::LessonsButton, guide, openCourses);
    initAllianceHelpData();
    initUpDateTodoReward();
    refreshGuide();
    showLessons();
    gViewEvent().on(this, event_refresh_tableview, [this] { showLessons(); });
    gViewEvent().on(this, event_refresh_alliance_helplist, [this] { initAllianceHelpData(); });
    gViewEvent().on(this, event_get_todo_reward, [this] { initUpDateTodoReward(); });
    gViewEvent().on(this, event_guide_state_refresh, [this] { refreshGuide(); });
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &) { refreshGuide(); });
}

void HeaderDuties::initAllianceHelpData()
{
    const int requests = allianceExtMgr().getAllianceHelpNum();
    setBadge(help.badgeHolder(), requests);
    column.show(help, requests > 0);
}

void HeaderDuties::initUpDateTodoReward()
{
    // Emptied first, so that a repeated event doesn't stack marks and the mark goes once no chest
    // is left.
    todo.badgeHolder().removeAllChildren();
    if (!taskMgr().hasTodoChest())
        return;
    auto mark = make<BadgeLayer>();
    mark->setPosition(todo.badgeHolder().width() - 8, todo.badgeHolder().height() - 8);
    mark->setExclamation();
    todo.badgeHolder().addChild(std::move(mark));
}

void HeaderDuties::refreshGuide()
{
    constexpr int GrownUp = 5;
    const BuildingItem *castle = cityMgr().city().GetHighestBuilding(Build_Cate::Build_Castle);
    // Levels below 5 show the entry, level 5 hides it, and so does a city without a castle.
    column.show(guide, castle && castle->Lv < GrownUp);
}

// Each pays gold once.
void HeaderDuties::showLessons()
{
    const auto unpaid = std::ranges::count(courseMgr().getCourseSteptable(), false, &Course::isClaim);
    setBadge(guide.badgeHolder(), int(unpaid));
}

void HeaderDuties::btnChallengeCallBack()
{
    constexpr int VipLevel = 6, Pause = 30;
    if (playerMgr().GetGoodsCount(VIP_LV) < VipLevel || !VipLogic::IsVipActive())
        return popUnlockTip(i18n("need_VIP_Lv", {{"value", VipLevel}}));
    if (CanGetTime > 0)
        return popUnlockTip(i18n("click_too_Quite"));
    // Asked before the pause is set: a tap that finds nothing to collect costs no waiting time.
    const std::vector<ObjectId> ready = cityMgr().GetHarvests();
    if (ready.empty())
        return popUnlockTip(i18n("not_get_Resource"));
    // The direct call below counts at once, so the entry shows 29 right after the tap. The timer
    // then needs 29 more ticks to reach 0.
    CanGetTime = Pause;
    resourceTime = scheduler().every(1, [this] { updategetReousourceTime(); });
    updategetReousourceTime();
    WaitingView::startWaiting(&collect);
    for (const ObjectId &building : ready)
        cityMgr().sendGetBuildingResource(building.ObjectID, building.PrivateID);
}

void HeaderDuties::updategetReousourceTime()
{
    collect.showTime(--CanGetTime);
    // At 0 showTime has already put the name back, and the countdown ends itself until the next
    // harvest starts a new one.
    if (CanGetTime <= 0)
        resourceTime.end();
}
