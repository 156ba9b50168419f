#include "game/screens/player/Celebrations.h"
#include "game/app/features.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/ui/popWinManagerController.h"
#include "support/ScreenTest.h"

namespace
{
struct Celebrating : ScreenTest {
    Celebrating()
    {
        i18n.load();
        installScreens();
        global().gameStatus = gameStatusEnum::Home;
    }
    bool celebrates(const LvUp &record)
    {
        lvUpMgr().addLvUpLayer(record);
        const bool shown = shows("panel_1");
        advance(8); // it leaves by itself
        EXPECT_FALSE(shows("panel_1"));
        return shown;
    }
};
}

TEST_F(Celebrating, AreForWhatDeservesThem)
{
    using enum LvUpType;
    EXPECT_TRUE(celebrates({Build, Build_Cate::Build_Castle, {10, 11}}));
    EXPECT_TRUE(celebrates({Build, Build_Cate::Build_Gold, {1, 2}}));
    EXPECT_FALSE(celebrates({Build, Build_Cate::Build_Castle, {10, 10}})) << "it only began to be built";
    EXPECT_FALSE(celebrates({Build, Build_Cate::Build_Farm, {1, 2}}));
    EXPECT_FALSE(celebrates({Build, Build_Cate::Build_HeroExpAltar, {1, 2}, {}, {1, 1}}));
    EXPECT_TRUE(celebrates({Build, Build_Cate::Build_HeroExpAltar, {1, 2}, {}, {1, 2}}));
    EXPECT_TRUE(celebrates({Troop, 80000, {1, 2}}));
    EXPECT_FALSE(celebrates({Hero, 10001, {1, 2}})) << "a hero without a post";
    global().gameStatus = gameStatusEnum::Connecting;
    EXPECT_FALSE(celebrates({Build, Build_Cate::Build_Castle, {10, 11}}));
}

TEST_F(Celebrating, WaitForEachOther)
{
    lvUpMgr().addLvUpLayer({LvUpType::Troop, 80000, {1, 2}});
    lvUpMgr().addLvUpLayer({LvUpType::Build, Build_Cate::Build_Castle, {10, 11}});
    advance(1);
    EXPECT_EQ(text("lab_title"), i18n("arm_fragment_title"));
    tap("list_view");
    advance(1);
    EXPECT_EQ(text("lab_title"), i18n("build_lv_up_title"));
}

TEST_F(Celebrating, LeaveTheNewsItsPlace)
{
    lvUpMgr().addLvUpLayer({LvUpType::Build, Build_Cate::Build_Castle, {10, 11}});
    bottomPopControl().setPopInfo("News", "More experience");
    advance(1);
    const Rect news = node("BottomPopLayer").worldBox();
    EXPECT_GE(node("lab_tip").worldBox().y, news.y + news.height);
}

TEST_F(Celebrating, TellOfMorePowerAndPassItOn)
{
    std::int64_t told = 0;
    const auto rise = [&](std::int64_t from, std::int64_t to) {
        lvUpMgr().setBuildOldPower(from);
        lvUpMgr().setBuildNewPower(to);
        celebrations().addPowerUpLayer([&](std::int64_t power, Vec2) { told = power; });
    };
    rise(100, 90);
    EXPECT_FALSE(shows("lab_power"));
    rise(90, 120);
    EXPECT_EQ(text("lab_power"), "+30");
    advance(5);
    EXPECT_FALSE(shows("lab_power"));
    EXPECT_EQ(told, 120);
}
