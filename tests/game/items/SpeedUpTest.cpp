/*
 * Shortens a training with an item and then calls the training off, starting from its row on a
 * gallery page. The remaining time from QueueLogic and the count in the bag show what the server
 * has done, so each step waits for them.
 */
#include "game/core/QueueLogic.h"
#include "game/gallery/gallery.h"
#include "game/items/BagMgr.h"
#include "game/screens/UINavigationController.h"
#include "game/text/I18n.h"
#include "game/widgets/TableViewController.h"
#include "support/GameWalk.h"

// From the row of what is under way, on the real local server.
TEST_F(GameWalk, HastensATrainingAndCallsItOff)
{
    startAs("anna");
    enterGame();
    // The seconds left of the first training, or 0 once none is running.
    const auto left = [] {
        const auto trainings = QueueLogic::GetTimeQueue(ArmyProQue);
        return trainings.empty() ? 0 : trainings.front().timeInfo->remaining();
    };
    const std::int64_t before = left();
    // More than a minute must be left, or the item would finish the training and nothing would
    // remain to be cancelled.
    ASSERT_GT(before, 60);
    auto page = make<SimpleControllerBase>();
    page->addChild(makeGallery(5, Size{640, 850}), 100);
    gNavigationController()->pushViewController(page);
    advance(0.1);

    tap("btn_state");
    ASSERT_TRUE(sees("btn_buy_new"));
    constexpr int Minute = 46000;
    const double owned = bagMgr().GetCountByOID(Minute);
    Node *row = node<TableViewController>("list").getCellAtIndex(0);
    tapAt(row->find("btn_buy_new")->worldBox().center());
    ASSERT_TRUE(waitUntil([&] { return left() <= before - 60; }));
    EXPECT_GT(left(), 0);
    // Exactly one item is used up, which also rules out an order that was sent twice.
    ASSERT_TRUE(waitUntil([&] { return bagMgr().GetCountByOID(Minute) == owned - 1; }));

    back();
    ASSERT_TRUE(sees("btn_cancel"));
    tap("btn_cancel");
    advance(1);
    tap("btn_left"); // "OK"
    ASSERT_TRUE(waitUntil([&] { return left() == 0; }));
    EXPECT_TRUE(reads(i18n("empty_tip")));
}
