#include "game/screens/city/buildings/BuildingBaseController.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/measures.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/BuildLT.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/screens/city/buildings/BuildingUpgradeViewController.h"
#include "game/screens/city/buildings/DestroyOrDeconstructWindow.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"

namespace
{
constexpr double Above = 10, HeaderHeight = 226;
}

BuildingBaseController::BuildingBaseController(ObjectId building) : building(building)
{
    setTitle(DescriptionLT::GetName(building.ObjectID));
}

Size BuildingBaseController::room() const
{
    const Size page = SimpleControllerBase::room();
    return {page.width, page.height - HeaderHeight - Above};
}

void BuildingBaseController::loadView()
{
    const Ref<Node> top = layouts().make("junying_dingbu.csb", Size{612, HeaderHeight});
    top->setAnchor(0.5, 0);
    top->setPosition(width() / 2, room().height);
    addChild(top, 101);
    head.bind(*top);
    btn_upgrade->onTap([this] { btnUpgradeCallback(); });
    btn_deconstruct->onTap([this] { btnDeconstructCallback(); });
    btn_speedup->onTap([this] { btnSpeedUpCallback(); });
    btn_cancel->onTap([this] { btnCancelCallback(); });
    btn_mainCiy_help->onTap([this] { btnMoreInformationCallback(); });
    lb_time->addLBUpdateEventListener([this] { refreshTime(); });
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
    lab_level->setText(i18n("city_level") + " " + std::to_string(level) + " / " +
                       std::to_string(BuildLT::GetBuildingMaxLevel(building.ObjectID)));
    lab_des->setText(DescriptionLT::GetDes(building.ObjectID));
    showBuilding(*panel_building, building.ObjectID, level);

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
}

void BuildingBaseController::refreshTime()
{
    if (!upgrade)
        return;
    const bool free = QueueLogic::CheckQueueIsFree(*upgrade), help = QueueLogic::CheckQueueIsHelp(*upgrade);
    btn_speedup->setPicture(free || help ? "btn_green_normal.png" : "btn_yellow_normal.png");
    btn_speedup->setText(i18n(free   ? "btn_title_free"
                              : help ? "btn_title_help"
                                     : "btn_title_speedup"),
                         "button_small");
}

void BuildingBaseController::cityChanged(const BuildingChange &change)
{
    if (change.type != OperateType::REMOVE || ObjectId(change.ObjectID, change.PrivateID) != building)
        return refreshView();
    closePage(*this);
}

void BuildingBaseController::btnUpgradeCallback()
{
    openUpgradePage(building);
}

void BuildingBaseController::btnDeconstructCallback()
{
    make<DestroyOrDeconstructWindow>(building)->open();
}

void BuildingBaseController::btnSpeedUpCallback()
{
    if (!upgrade)
        return;
    const bool free = QueueLogic::CheckQueueIsFree(*upgrade), help = QueueLogic::CheckQueueIsHelp(*upgrade);
    if (!free && !help)
        return screens().openSpeedUp(upgrade);
    WaitingView::startWaiting(&*btn_speedup);
    if (free)
        cityMgr().SpeedUpUpgradeByVip(building.ObjectID, building.PrivateID);
    else
        allianceExtMgr().GetAllianceRequestHelp(upgrade->timeID, upgrade->queueCate);
}

void BuildingBaseController::btnCancelCallback()
{
    screens().showMessage({.title = i18n("tip_cancle_title"),
                           .content = i18n("tip_build_cancle_content"),
                           .altertype = BtnAlter_YesNo,
                           .btnTitle = i18n("yes"),
                           .callback =
                               [time = upgrade] {
                                   if (time && time->remaining() > 0)
                                       timeQueueMgr().CancelTimeQueue(time->timeID);
                               },
                           .rBtnTitle = i18n("no")});
}

void BuildingBaseController::btnMoreInformationCallback()
{
    showBuildingInfo(building);
}
