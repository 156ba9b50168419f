/*
 * Turns one slider, which holds the wanted total of a trap kind, into either a build order or a
 * dismissal. setData loads the kind's state and sets the slider's range, unless that kind is in
 * the queue, when the running order is shown instead. Moves of the slider and updates of resources
 * end in refresh, which compares the total with what is owned and prices the difference from zero
 * upwards. The buttons then order that same difference, and btn_instant picks its mode by the
 * `enough` that the last pricing left.
 */
#include "game/screens/troops/TroopTrainLayer.h"
#include "engine/base/find.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/troops/BarracksLogic.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/screens/troops/troopJumps.h"
#include "game/ui/WaitingView.h"
#include "game/ui/numberColors.h"

TroopTrainLayer::TroopTrainLayer()
{
    UseCSBFile("chengfangxiangqing.csb");
    costs->setResources({STONE, WOOD, ORE, FOOD}, {});
    queue_bar->hideBackground();
    wanted.onChange([this] {
        selection = wanted.count();
        isChosen = true;
        refresh();
    });
    btn_info->onTap([this] { openTroopInfo(trap); });
    btn_train->onTap([this] { train(*btn_train, PM_Resources); });
    btn_instant->onTap([this] { train(*btn_instant, enough ? PM_Instant : PM_Replace); });
    btn_dismiss->onTap([this] {
        isChosen = false;
        hasDismissed = true;
        WaitingView::startWaiting(&*btn_dismiss); // what he chooses next counts from what is left
        barracksMgr().DismissTroop(trap, owned - wanted.count());
    });
    gViewEvent().on(this, event_Update_AllResource_back, [this] { refresh(); });
}

std::string TroopTrainLayer::capacityText()
{
    return i18n("barrack_lab_total_troops_num", {{"num", barracksMgr().GetIdleTroopTotalCount(TRAP_ARMY)},
                                                 {"maxsize", BarracksLogic::GetTrapCapacity()}});
}

void TroopTrainLayer::setData(std::int64_t trapID)
{
    // Only a change of kind forgets the choice; new data for the same kind keeps it.
    if (std::exchange(trap, trapID) != trapID)
        isChosen = hasDismissed = false;
    // Taken before `owned` is renewed, so that a choice survives as a difference: 25 wanted with
    // 10 owned is 15 more, which becomes 27 once 12 are owned.
    const std::int64_t more = wanted.count() - owned;
    owned = barracksMgr().GetIdleTroopCount(trap);
    const auto orders = barracksMgr().GetQueueOrders(TrapProQue);
    const auto *running = findBy(orders, trap, &QueueOrder::ObjectID);
    panel_train->setVisible(!running);
    panel_queue->setVisible(running);
    queue_bar->setTimeInfo(running ? running->timeInfo : nullptr);
    if (running)
        return queue_bar->setTitleData(i18n("defence_num"), capacityText());

    const std::int64_t top = BarracksLogic::GetTrapRoom() + owned;
    wanted.set(isChosen ? owned + more : startValue(top), top);
    // Loading a kind he owns clears the number that would carry over.
    selection = owned ? 0 : wanted.count();
    lab_capacity->setText(capacityText());
    refresh();
}

// A wall that has other traps is offered all its room. An empty one is offered nothing, nor is who has just
// torn these down.
std::int64_t TroopTrainLayer::startValue(std::int64_t top) const
{
    // Starting at the owned total makes the difference zero, which leaves both build buttons
    // disabled.
    if (owned > 0 || hasDismissed || barracksMgr().GetIdleTroopTotalCount(TRAP_ARMY) == 0)
        return owned;
    return selection > 0 ? selection : top;
}

void TroopTrainLayer::refresh()
{
    // With 40 owned, a slider at 25 gives -15 and shows the dismissal; 40 itself still shows the
    // building panel.
    const std::int64_t change = wanted.count() - owned;
    const bool dismisses = change < 0;
    lab_count->setText(convertkDecimalStyle(change));
    lab_count->setColor(dismisses ? missingColor() : COLOR_ORANGE);
    costs->setVisible(!dismisses);
    panel_build->setVisible(!dismisses);
    lab_dismiss_tip->setVisible(dismisses);
    btn_dismiss->setVisible(dismisses);
    if (!dismisses)
        showTraining(change);
}

void TroopTrainLayer::showTraining(std::int64_t count)
{
    const BarracksLogic::Quote quote = BarracksLogic::IsCanProductTroop(trap, count);
    enough = costs->show(BarracksLogic::GetTrainingCost(trap, count));
    lab_time->setText(getTimeStringBySeconds(quote.RecruitTime));
    lab_gold->setText(convertkDecimalStyle(quote.InstantCraft));
    btn_train->setEnabled(count > 0 && enough && barracksMgr().GetQueueOrders(TrapProQue).empty());
    // Instant building asks only for the gold, and unlike the ordinary order needs neither enough
    // resources nor an empty queue.
    btn_instant->setEnabled(count > 0 && quote.InstantCraft <= playerMgr().GetGoodsCount(GOLD));
}

void TroopTrainLayer::train(Button &button, ProductionMode mode)
{
    // Dropped whether or not the order goes through, so the next setData takes its number from
    // startValue.
    isChosen = false;
    if (barracksMgr().ProductTroop(trap, wanted.count() - owned, mode))
        WaitingView::startWaiting(&button);
    selection = 0;
}
