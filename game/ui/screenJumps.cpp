/*
 * Turns the ids of buildings, screens, tasks and modules into one of a few results: a page opens,
 * the city scrolls to a building or a free place, the map comes up, or a message offers a button
 * that leads on. doBuildTask and the button of noBuildPopWindow both end in buildBuildingToLevel,
 * which decides between page and city. Pages come from pageOf(), while places in the city and
 * tiles on the map are reached through events. What needs the city while the map is in front is
 * handed to EnterMainHome as a callback.
 */
#include "game/ui/screenJumps.h"
#include "engine/base/Log.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/tasks/TaskLT.h"
#include "game/ui/RequestDataControl.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/pages.h"

namespace
{

// The order of the ids matters: those below RouletteControll have to be built first, and from
// there on they are screens that need nothing built.
bool isBuilding(std::int64_t id)
{
    return id < Build_Cate::RouletteControll;
}

}

void noBuildPopWindow(std::int64_t kind, const std::string &text, const std::string &title)
{
    const std::string missing = i18n("no_building_content", {{"name", DescriptionLT::GetName(kind)}});
    // True for an instance at level 0 as well, which openBuildingLayerByObjID also sends here; the
    // button then offers to go there instead of to build.
    const bool isRising = cityMgr().city().GetHighestBuilding(kind);
    screens().showMessage({.title = title,
                           .content = text.empty() ? missing : text,
                           .altertype = BtnAlter_YesNo,
                           .btnTitle = i18n(isRising ? "btn_title_goto" : "btn_title_build"),
                           .callback = [kind] { buildBuildingToLevel(kind, 1); },
                           .isOver = [kind] { return cityMgr().city().IsBuildingExist(kind); }});
}

void showLocked(ObjectId building)
{
    std::string text = i18n("tip_errdefine_3009");
    // Without a castle level in the table, only the general text is shown.
    if (const auto level = GlobalLT::GetBuildUnlockCond(building.ObjectID))
        text += "\n" + i18n("build_unlock_cond",
                            {{"name", DescriptionLT::GetName(Build_Cate::Build_Castle)}, {"lv", *level}});
    popUnlockTip(text, {building.ObjectID, building.PrivateID});
}

void openBuildingLayerByObjID(std::int64_t id, bool evenIfNotBuilt)
{
    const JumpPage *page = pageOf(id);
    if (!page)
        return logError("no page belongs to " + std::to_string(id));
    const BuildingItem *building = cityMgr().city().GetHighestBuilding(id);
    // The lock is asked about first, so a locked building doesn't open its page here, even with
    // evenIfNotBuilt.
    if (building && building->state == BlockState::BuildingLock)
        showLocked(building->id);
    else if ((building && building->Lv > 0) || evenIfNotBuilt || !isBuilding(id))
        page->open(building ? building->id : ObjectId(id));
    else
        noBuildPopWindow(id);
}

void buildBuildingToLevel(std::int64_t id, int level)
{
    // Comes before pageOf(), so that the map needs no page of its own.
    if (id == Build_Cate::worldMap) {
        if (gNavigationController())
            gNavigationController()->gotoWorldMapPos();
        return;
    }
    const JumpPage *page = pageOf(id);
    if (!page)
        return logError("a task leads nowhere: " + std::to_string(id));
    if (requestDataControl().GetNeedDataLayer(id))
        return;
    if (!isBuilding(id))
        return page->open();
    const bool isInside = id < Build_Cate::Build_Farm;
    // A building that is too low goes before a free place: with a level of 5, one that stands at 3
    // is scrolled to, and no new one is suggested.
    if (const BuildingItem *building = cityMgr().city().GetBuildingLessThanLv(id, level))
        return gViewEvent().dispatch(event_city_move_to_buildpos,
                                     CityPlace{isInside, id, building->id.PrivateID});
    // Captures copies, since EnterMainHome takes it as a callback and may call it after this
    // function has returned.
    const auto choosePlace = [=] {
        gViewEvent().dispatch(event_city_move_to_empty_block, CityPlace{isInside, id});
    };
    if (UINavigationController *stack = gNavigationController(); stack && stack->isWorldMap())
        stack->EnterMainHome(choosePlace);
    else
        choosePlace();
}

void doBuildTask(std::int64_t taskID)
{
    const TaskLT::TaskRow *task = TaskLT::GetTask(taskID);
    UINavigationController *stack = gNavigationController();
    if (!task || !stack)
        return logError("no jump belongs to the task " + std::to_string(taskID));
    // The jump comes first, because the event is meant for an academy that is already open.
    const auto jump = [task] {
        buildBuildingToLevel(task->JumpID, task->BuildingLv);
        if (task->Type == EmpireTaskKinds::technology)
            gViewEvent().dispatch(event_show_technology, task->Target.targetOtherID);
    };
    if (!stack->isWorldMap() || task->JumpID == Build_Cate::FindMonster) // opens over the map, too
        return jump();
    // The map is in front whenever this line is reached, so these two stay on it and skip the way
    // through the city.
    if (task->JumpID == Build_Cate::worldMap || task->JumpID == Build_Cate::FindMonsterController)
        return stack->gotoWorldMapPos();
    stack->EnterMainHome(jump);
}

void openModuleById(std::int64_t id)
{
    // Ids from 10000 to 29999 go by the rules for buildings; 30000 is already treated as a module.
    if (id >= 10000 && id < 30000)
        return openBuildingLayerByObjID(id);
    // Has a way of its own, since the page depends on whether the player has an alliance.
    if (id == std::int64_t(module_alliance))
        return jumpToAlliance();
    if (id == std::int64_t(module_world)) {
        popToMain();
        if (gNavigationController())
            gNavigationController()->gotoWorldMapPos();
        return;
    }
    const JumpPage *page = pageOf(id);
    if (!page)
        return logError("no page belongs to " + std::to_string(id));
    page->open({}, true);
}

void jumpToAlliance()
{
    const bool member = allianceBaseMgr().GetAllianceID() != 0;
    pageOf(member ? std::int64_t(module_alliance) : WithoutAlliance)->open({}, true);
}

void popToMain()
{
    if (gNavigationController())
        gNavigationController()->popToRootViewController();
}

void jumpToTile(MapPoint tile, bool isMarked)
{
    gViewEvent().dispatch(event_tiaozhuang_world_change, MapPlace{tile, isMarked});
    popToMain();
}

void jumpToMap()
{
    gViewEvent().dispatch(event_tiaozhuang_world_change, MapPlace{});
    popToMain();
}

void refuseWay(const std::string &why, MapPoint tile)
{
    screens().showMessage({.content = why,
                           .altertype = BtnAlter_YesNo,
                           .rBtnTitle = i18n("btn_title_goto"),
                           .rBtnCallback = [tile] { jumpToTile(tile); }});
}
