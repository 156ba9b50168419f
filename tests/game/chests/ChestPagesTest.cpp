#include "game/core/constants/ErrDefine.h"
#include "proto/ChestPB.pb.h"
#include "support/PageTest.h"

struct ChestPages : PageTest {
    int timesAsked() const { return asked(CMD_CHEST_MODULE, CTS_CHEST_OPREATE); }
    void tapChest(std::string_view chest)
    {
        tapAt(node(chest).worldBox().center());
        advance(2);
    }
};

TEST_F(ChestPages, AChestShutsAgainWhenItIsRefused)
{
    tutorial::ChestOperate refusal;
    refusal.set_err(Err_Gold);
    for (const char *chest : {"btn_free_chest", "btn_slot_2"}) {
        open("chests_page");
        for (int tries = 1; tries <= 2; ++tries) {
            tapChest(chest);
            tapChest(chest); // it is open and waits
            EXPECT_EQ(timesAsked(), tries) << chest;
            serverSays(CMD_CHEST_MODULE, STC_CHEST_OPREATE_BACK, refusal);
            back(); // from the words of the refusal
            advance(1);
        }
    }
}
