/*
 * Sets up one training order: the amount leads to a cost, a time and a gold price, and these
 * decide which buttons work. setBuilding stores the building and subscribes to changes; setTroop
 * then picks the kind, its queue and the starting amount. Call setBuilding first, since the upper
 * limit is read from the building, and setPreset before setTroop if a preset is wanted. Nearly
 * everything ends in refreshData, which redraws the panel from the current amount and queue.
 */
#include "game/screens/troops/TrainingPanel.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/troops/BarracksLogic.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "game/ui/WaitingView.h"
#include "game/ui/payGold.h"

TrainingPanel::TrainingPanel()
{
    UseCSBFile("camp_training.csb");
    costs->setResources({STONE, WOOD, ORE, FOOD, SLAVE_COUNT}, {});
    barlayer->hideBackground();
    amount.onChange([this] {
        isChosen = true;
        refreshData();
    });
    btn_product_army->onTap([this] { order(*btn_product_army, PM_Resources); });
    btn_pro_instant->onTap([this] { btnProInstant(); });
}

void TrainingPanel::setBuilding(std::int64_t kind)
{
    building = kind;
    newGuideMgr().SetGuideWidget(GuidePlace::TrainAtOnce, *btn_pro_instant, [this] { btnProInstant(); });
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) {
        if (change.queueType != queue)
            return;
        // When an order leaves the queue, setTroop works out the amount and its limit afresh.
        // Other changes of the queue only need a redraw.
        if (change.type == OperateType::REMOVE)
            setTroop(troop);
        else
            refreshData();
    });
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &change) {
        if (change.ObjectID == building) // a higher one trains more at once
            setTroop(troop);
    });
    // The army eats on. More in the stores raises no price that is being read.
    gViewEvent().on(this, event_Update_AllResource_back, [this] {
        // Must come before the test, as it renews isMeed from the new stores.
        refreshData();
        if (!isMeed || amount.count() == 0 || !isRunning())
            setTroop(troop);
    });
    whenPricesChange(*this, [this] { refreshData(); });
}

void TrainingPanel::setTroop(std::int64_t troopID)
{
    // Choosing another kind forgets the player's amount, while calling again with the same kind
    // keeps it. That is why the listeners can pass troop back in without losing the choice.
    if (std::exchange(troop, troopID) != troopID)
        isChosen = false;
    queue = BarracksLogic::GetQueueType(TroopLT::GetTroopCate(troop));
    // A preset other than 0 wins over the calculated amount: with setPreset(50) the panel begins
    // at 50, without it at what GetCanProductMaxSizeByWall returns.
    const std::int64_t first = selectCount ? selectCount : BarracksLogic::GetCanProductMaxSizeByWall(troop);
    // If CheckTroopLock returns false, the upper limit is 0 and not the capacity of the building.
    amount.set(isChosen ? amount.count() : first, barracksMgr().CheckTroopLock(troop) ? marchSize() : 0);
    refreshData();
}

std::optional<QueueOrder> TrainingPanel::underWay() const
{
    // Only the front order of the queue counts as under way; an empty queue gives nullopt.
    const auto orders = barracksMgr().GetQueueOrders(queue);
    return orders.empty() ? std::nullopt : std::optional(orders.front());
}

bool TrainingPanel::isTrainingIt() const
{
    const auto running = underWay();
    return running && running->ObjectID == troop;
}

std::int64_t TrainingPanel::marchSize() const
{
    return cityMgr().city().GetMarchSize(building);
}

void TrainingPanel::refreshData()
{
    const std::int64_t count = amount.count(), capacity = marchSize();
    const BarracksLogic::Quote quote = BarracksLogic::IsCanProductTroop(troop, count);
    // isMeed is kept as a member because btnProInstant reads it at the tap to choose between
    // PM_Instant and PM_Replace.
    isMeed = costs->show(BarracksLogic::GetTrainingCost(troop, count));
    lab_count->setText(outOf(count, capacity));
    lab_time->setText(getTimeStringBySeconds(quote.RecruitTime));
    lab_dm_count->setText(convertkDecimalStyle(quote.InstantCraft));

    const auto running = underWay();
    const bool isShowTime = isTrainingIt();
    // Once the shown kind is in training, the choice has been used, so the next setTroop starts
    // from the first amount again.
    isChosen = isChosen && !isShowTime;
    panel_resource->setVisible(!isShowTime);
    barlayer->setVisible(isShowTime);
    barlayer->setTimeInfo(isShowTime ? running->timeInfo : nullptr);
    // Any running order in this queue blocks training with resources. The instant button is
    // blocked only while the shown kind itself is being trained.
    btn_product_army->setEnabled(count > 0 && count <= capacity && isMeed && !running);
    btn_pro_instant->setEnabled(count > 0 && !isShowTime);
}

void TrainingPanel::order(Button &button, ProductionMode mode)
{
    // Everything is captured by value, because the answer to the question below may come later:
    // the order keeps the kind and amount from the time of the tap. The button is held weakly, so
    // a waiting question doesn't keep it alive.
    const auto send = [button = Weak<Button>(&button), troop = troop, count = amount.count(), mode] {
        if (barracksMgr().ProductTroop(troop, count, mode))
            WaitingView::startWaiting(button.lock().get());
    };
    // Without a warning the order goes out at once. Otherwise it is only handed to the message as
    // its callback.
    if (!BarracksLogic::tipOfTrain(amount.count()))
        return send();
    screens().showMessage({.title = i18n("btn_tittle_notity"),
                           .content = i18n("tip_cost_food"),
                           .altertype = BtnAlter_YesNo,
                           .btnTitle = i18n("yes"),
                           .costsGold = mode != PM_Resources,
                           .callback = send,
                           .rBtnTitle = i18n("no")});
}
