/*
 * Checks the three ways of a payment in gold: to the shop when there is too little, at once, or
 * after a question. The last message box's callback is kept, and calling it plays the player's
 * consent.
 */
#include "game/ui/payGold.h"
#include "engine/files/Preferences.h"
#include "engine/tree/Node.h"
#include "game/core/constants/objectCateID.h"
#include "support/GameTest.h"
#include <functional>

namespace
{
struct PayGoldTest : GameTest {
    std::function<void()> agree;
    int paid = 0, shopOpened = 0;
    Ref<Node> page = make<Node>();

    PayGoldTest()
    {
        screens().showMessage = [this](const MessageBox &box) { agree = box.callback; };
        screens().openRecharge = [this] { ++shopOpened; };
    }
    void pay()
    {
        // The callback merely counts, so the 50 gold are still there for the next payment.
        payGold(50, "", page.get(), [this] { ++paid; });
    }
};
}

TEST_F(PayGoldTest, LeadsToMoreGoldOrPaysAtOnceOrAsks)
{
    gain(GOLD, 49);
    pay();
    agree();
    EXPECT_EQ(shopOpened, 1);
    EXPECT_EQ(paid, 0);

    gain(GOLD, 1);
    preferences().set("instant_setting", "off");
    pay();
    EXPECT_EQ(paid, 1);

    preferences().set("instant_setting", "on");
    pay();
    EXPECT_EQ(paid, 1);
    agree();
    EXPECT_EQ(paid, 2);

    pay();
    page = nullptr; // the player has left
    agree();
    EXPECT_EQ(paid, 2);
}
