/*
 * Shortens a running training with an item and then calls it off, reading the time left from the
 * client's queue after each step. The timers' panel counts 3 before and 2 after, so the training
 * alone has gone.
 */
#include "engine/tree/Stage.h"
#include "game/core/constants/items.h"
#include "game/core/text/I18n.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/TableViewController.h"
#include "game/ui/widgets/TimeLBMainWidget.h"
#include "support/GameWalk.h"

// From the row of what is under way, on the real local server.
TEST_F(GameWalk, HastensATrainingAndCallsItOff)
{
    startAs("anna");
    enterGame();
    // An empty queue counts as 0 seconds, which is how the end of the test sees the cancellation.
    const auto left = [] {
        const auto trainings = QueueLogic::GetTimeQueue(ArmyProQue);
        return trainings.empty() ? 0 : trainings.front().timeInfo->remaining();
    };
    const std::int64_t before = left();
    // One piece takes 60 seconds off, and some time must remain to be called off.
    ASSERT_GT(before, 60);
    ASSERT_TRUE(sees("btn_state"));
    EXPECT_EQ(node("main_timers.csb").find<Label>("lab_count")->text(), "3")
        << "a building, a technology and the troops are on their way";
    Ref<Node> training;
    stage().scene()->forEach([&](Node &part) {
        // Rows of this type are told apart by their label's text.
        auto *row = dynamic_cast<TimeLBMainWidget *>(&part);
        if (row && row->find<Label>("lab_tip")->text() == i18n("lab_queue_troop"))
            training = Ref<Node>(row);
    });
    ASSERT_TRUE(training);

    tapAt(training->find("btn_state")->worldBox().center());
    ASSERT_TRUE(sees("btn_buy_new"));
    const double owned = bagMgr().GetCountByOID(SpeedUp1M);
    Node *row = node<TableViewController>("list").getCellAtIndex(0);
    tapAt(row->find("btn_buy_new")->worldBox().center());
    advance(1);
    EXPECT_EQ(text("lab_saved"), i18n("items_saves", {{"time", "00:01:00"}}));
    tap("btn_use");
    // The clock runs on meanwhile, so the time may have fallen by more than 60.
    ASSERT_TRUE(waitUntil([&] { return left() <= before - 60; }));
    EXPECT_GT(left(), 0);
    ASSERT_TRUE(waitUntil([&] { return bagMgr().GetCountByOID(SpeedUp1M) == owned - 1; }));
    back();

    auto page = make<SimpleControllerBase>();
    // The view gets the time info as it is now, after the piece was used.
    auto order = make<TimeLBSpeedUpAndCancelView>(QueueLogic::GetTimeQueue(ArmyProQue).front().timeInfo);
    order->setPosition(10, 400);
    page->addChild(order, 100);
    gNavigationController()->pushViewController(page);
    ASSERT_TRUE(sees("btn_cancel"));
    tap("btn_cancel");
    advance(1);
    tap("btn_left"); // "OK"
    ASSERT_TRUE(waitUntil([&] { return left() == 0; }));
    back();
    advance(0.5);
    EXPECT_EQ(node("main_timers.csb").find<Label>("lab_count")->text(), "2");
}
