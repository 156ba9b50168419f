#include "engine/widget/ProgressBar.h"
#include "game/core/constants/LanguageType.h"
#include "game/core/text/Language.h"
#include "support/PageTest.h"
#include <string>

TEST_F(PageTest, NewcomersPresentsNeverOverlap)
{
    for (const char *page : {"events_newcomer_power", "events_newcomer_castle"}) {
        open(page);
        double end = 0;
        for (int stage = 1; Node *gift = scene->find("btn_reward_" + std::to_string(stage)); ++stage) {
            const Rect box = gift->worldBox();
            EXPECT_GE(box.x, end) << page << ", present " << stage;
            EXPECT_GE(gift->width(), 64);
            end = box.x + box.width;
        }
        EXPECT_GT(end, 0) << page;
        EXPECT_LE(end, 640) << page;
    }
}

TEST_F(PageTest, InArabicNewcomersPresentsBeginOnTheRight)
{
    setGameLanguage(LanguageType::ARABIC);
    open("events_newcomer_patron");
    EXPECT_GT(node("btn_reward_1").worldBox().x, node("btn_reward_2").worldBox().x);
    const auto &ladder = node<ProgressBar>("loadingbar_point");
    EXPECT_NEAR(ladder.fillBox().x + ladder.fillBox().width, ladder.width(), 4);
}
