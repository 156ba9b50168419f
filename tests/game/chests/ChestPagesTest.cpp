#include "game/core/net/Svrconn.h"
#include "game/ui/WaitingView.h"
#include "support/PageTest.h"

struct ChestPages : PageTest {
    int timesAsked() const { return asked(CMD_CHEST_MODULE, CTS_CHEST_OPREATE); }
    void tapChest(std::string_view chest)
    {
        tapAt(node(chest).worldBox().center());
        advance(2);
    }
};

TEST_F(ChestPages, AChestShutsAgainWithoutAnAnswer)
{
    for (const char *chest : {"btn_free_chest", "btn_slot_2"}) {
        open("chests_page");
        sent.clear();
        for (int tries = 1; tries <= 2; ++tries) {
            tapChest(chest);
            tapChest(chest); // it is open and waits
            EXPECT_EQ(timesAsked(), tries) << chest;
            svrconn().close(); // and with the line the wait
            advance(1);
        }
    }
}
