#include "game/screens/player/Celebrations.h"
#include "game/app/features.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/ui/UINavigationController.h"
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
        advance(1);
        const bool shown = shows("panel_1");
        advance(8); // it leaves by itself
        EXPECT_FALSE(shows("panel_1"));
        return shown;
    }
    const Ref<UINavigationController> pages = make<UINavigationController>(); // none is open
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
    tap("panel_veil");
    advance(2);
    EXPECT_EQ(text("lab_title"), i18n("build_lv_up_title"));
}

TEST_F(Celebrating, OfABuildingWaitUntilThePageIsReadAndTellThePowerOfTheirTime)
{
    pages->pushViewController(make<SimpleControllerBase>());
    lvUpMgr().addLvUpLayer({LvUpType::Build, Build_Cate::Build_Castle, {10, 11}});
    lvUpMgr().setBuildOldPower(100);
    lvUpMgr().setBuildNewPower(150);
    advance(1);
    EXPECT_FALSE(shows("panel_1"));
    lvUpMgr().setBuildNewPower(170);
    lvUpMgr().addLvUpLayer({LvUpType::Troop, 80000, {1, 2}});
    pages->popToRootViewController();
    advance(2);
    ASSERT_TRUE(shows("panel_1"));
    EXPECT_TRUE(labelWith("150"));
    tap("panel_veil");
    advance(2);
    EXPECT_EQ(text("lab_title"), i18n("arm_fragment_title")) << "earned later";
}

TEST_F(Celebrating, TellOfMorePowerAndPassItOn)
{
    bool told = false;
    const auto rise = [&](std::int64_t from, std::int64_t to) {
        lvUpMgr().setBuildOldPower(from);
        lvUpMgr().setBuildNewPower(to);
        celebrations().addPowerUpLayer([&](Vec2) { told = true; });
    };
    rise(100, 90);
    EXPECT_FALSE(shows("lab_power"));
    rise(90, 120);
    EXPECT_EQ(text("lab_power"), "+30");
    advance(5);
    EXPECT_FALSE(shows("lab_power"));
    EXPECT_TRUE(told);
}
