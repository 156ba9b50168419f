#include "game/screens/city/buildings/BuildingBaseController.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/buildings/BuildingUpgradeViewController.h"
#include "game/screens/city/buildings/DestroyOrDeconstructWindow.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/widgets/hurry.h"

namespace
{
constexpr double Above = 10, HeaderHeight = 226;
}

BuildingBaseController::BuildingBaseController(ObjectId id, std::string_view place)
    : SimpleControllerBase(place), building(id)
{
    setTitle(DescriptionLT::GetName(building.ObjectID));
    const Ref<Node> top = layouts().make("junying_dingbu.csb", Size{612, HeaderHeight});
    top->setAnchor(0.5, 0);
    top->setPosition(width() / 2, room().height);
    addChild(top, 101);
    head.bind(*top);
    btn_upgrade->setEnabled(BuildLT::GetBuildingMaxLevel(building.ObjectID) > 1);
    btn_upgrade->onTap([this] { openUpgradePage(building); });
    btn_deconstruct->setEnabled(BuildLT::GetMaxNumber(building.ObjectID) > 1); // the only one stays
    btn_deconstruct->onTap([this] { make<DestroyOrDeconstructWindow>(building)->open(); });
    btn_speedup->onTap([this] {
        if (upgrade)
            hurry(*btn_speedup, upgrade, building);
    });
    btn_cancel->onTap([this] { btnCancelCallback(); });
    btn_mainCiy_help->onTap([this] { showBuildingInfo(building); });
    lb_time->addLBUpdateEventListener([this] { refreshTime(); });
}

Size BuildingBaseController::room() const
{
    const Size page = SimpleControllerBase::room();
    return {page.width, page.height - HeaderHeight - Above};
}

void BuildingBaseController::viewDidLoad()
{
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        if (change.queueType == BuildingProQue)
            refreshView();
    });
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &change) { cityChanged(change); });
    refreshView();
}

void BuildingBaseController::refreshView()
{
    const BuildingItem *item = cityMgr().GetBuilding(building);
    const int level = item ? item->Lv : 0;
    lab_level->setText(
        i18n("city_level", {{"level", outOf(level, BuildLT::GetBuildingMaxLevel(building.ObjectID))}}));
    lab_des->setText(DescriptionLT::GetDes(building.ObjectID));
    showBuilding(*panel_building, building.ObjectID, level);
    if (shownLevel && level > *shownLevel)
        celebrateLevel();
    shownLevel = level;

    upgrade = nullptr;
    for (const QueueRecord &record : QueueLogic::GetTimeQueue(BuildingProQue))
        if (ObjectId(record.ObjectID, record.PrivateID) == building)
            upgrade = record.timeInfo;
    panel_idle->setVisible(!upgrade);
    panel_busy->setVisible(bool(upgrade));
    lab_des->setVisible(!upgrade);
    lb_time->setVisible(bool(upgrade));
    lb_time->setTimeInfo(upgrade);
    refreshTime();
    if (level > 0 && waitingGuide != op_NullCate && parent()) // else another page covers this one
        startGuide(std::exchange(waitingGuide, op_NullCate));
}

void BuildingBaseController::startGuide(newGuideID guide)
{
    const BuildingItem *item = cityMgr().GetBuilding(building);
    if (item && item->Lv > 0)
        newGuideMgr().startGuide(guide);
    else
        waitingGuide = guide;
}

// The building jumps in a golden ring, as it does in the city, and the new number with it.
void BuildingBaseController::celebrateLevel()
{
    const Ref<Armature> ring = playing("jianzhushengji", panel_building->size().center());
    ring->onComplete([ring = ring.get()](auto &) { ring->removeFromParent(); });
    panel_building->addChild(ring, -1);
    panel_building->run(sequence(jumpBy(0.35, {}, 34, 1), jumpBy(0.2, {}, 12, 1)));
    lab_level->setScale(1.5);
    lab_level->run(ease(Ease::BackOut, scaleTo(0.5, 1)));
}

void BuildingBaseController::refreshTime()
{
    if (upgrade)
        showHurry(*btn_speedup, hurryOf(*upgrade));
}

void BuildingBaseController::cityChanged(const BuildingChange &change)
{
    if (change.type != OperateType::REMOVE || ObjectId(change.ObjectID, change.PrivateID) != building)
        return refreshView();
    closePage(*this);
}

void BuildingBaseController::btnCancelCallback()
{
    const auto isOver = [time = upgrade] { return !time || time->remaining() == 0; };
    screens().showMessage({.title = i18n("tip_cancle_title"),
                           .content = i18n("tip_build_cancle_content"),
                           .altertype = BtnAlter_YesNo,
                           .btnTitle = i18n("yes"),
                           .callback =
                               [time = upgrade, isOver] {
                                   if (!isOver())
                                       timeQueueMgr().CancelTimeQueue(time->timeID);
                               },
                           .rBtnTitle = i18n("no"),
                           .isOver = isOver});
}
