#include "support/PageTest.h"

TEST_F(PageTest, NewcomersPresentsNeverOverlap)
{
    for (const char *page : {"events_newcomer_power", "events_newcomer_castle"}) {
        open(page);
        double end = 0;
        for (int stage = 1; Node *gift = scene->find("btn_reward_" + std::to_string(stage)); ++stage) {
            const Rect box = gift->worldBox();
            EXPECT_GE(box.x, end) << page << ", present " << stage;
            EXPECT_GE(box.width, 64);
            end = box.x + box.width;
        }
        EXPECT_GT(end, 0) << page;
        EXPECT_LE(end, 640) << page;
    }
}
