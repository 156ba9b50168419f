/*
 * Queues level-ups and gains of power, moves the test clock and reads what appears on the screen
 * by node name. Records enter through lvUpMgr().addLvUpLayer and come up one after another as
 * panel_1, which goes when its time is over or when panel_veil is tapped. An open page holds
 * building celebrations back until it is closed or a troop celebration arrives. The notice of more
 * power goes through celebrations() instead and reports back through a callback.
 */
#include "game/screens/player/Celebrations.h"
#include "game/app/features.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/troops.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/ui/UINavigationController.h"
#include "phone/ScreenTest.h"

namespace
{
struct Celebrating : ScreenTest {
    Celebrating()
    {
        i18n.load();
        installScreens();
        global().gameStatus = gameStatusEnum::Home;
    }
    // Must let the panel run out before it returns, or the next call would find the old panel and
    // take it for its own.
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
    // Both altar records rise from 1 to 2 in the first pair, so the last pair decides: {1, 1}
    // stays quiet and {1, 2} is celebrated.
    EXPECT_FALSE(celebrates({Build, Build_Cate::Build_HeroExpAltar, {1, 2}, {}, {1, 1}}));
    EXPECT_TRUE(celebrates({Build, Build_Cate::Build_HeroExpAltar, {1, 2}, {}, {1, 2}}));
    EXPECT_TRUE(celebrates({Troop, Militia, {1, 2}}));
    EXPECT_FALSE(celebrates({Hero, Corvin, {1, 2}})) << "a hero without a post";
    // The same castle record was celebrated at Home, so here only the game status can hold it
    // back.
    global().gameStatus = gameStatusEnum::Connecting;
    EXPECT_FALSE(celebrates({Build, Build_Cate::Build_Castle, {10, 11}}));
}

TEST_F(Celebrating, ACastleShowsWhatIsNewOnIt)
{
    for (const auto &[level, picture] : {std::pair(2, "30000_1a.png"),
                                         {3, "30000_1b.png"},
                                         {6, "30000_1c.png"},
                                         {8, "30000_1.png"},
                                         {11, "30000_2.png"},
                                         {20, "30000_3.png"}}) {
        // The table names the level reached, so 11 becomes a rise from 10 to 11.
        lvUpMgr().addLvUpLayer({LvUpType::Build, Build_Cate::Build_Castle, {level - 1, level}});
        advance(1);
        // One matching child is enough. The cast passes over parts that are not sprites, and the
        // expected file name goes through a Sprite too, so both sides are compared in the same
        // form.
        EXPECT_TRUE(std::ranges::any_of(node("panel_content").children(), [&](const Ref<Node> &part) {
            const auto *sprite = dynamic_cast<const Sprite *>(part.get());
            return sprite && sprite->picture() == Sprite(picture).picture();
        })) << level;
        advance(8);
    }
}

TEST_F(Celebrating, WaitForEachOther)
{
    lvUpMgr().addLvUpLayer({LvUpType::Troop, Militia, {1, 2}});
    // A second rise of the same troop is not merged with the first: two troop panels are expected
    // before the castle.
    lvUpMgr().addLvUpLayer({LvUpType::Troop, Militia, {2, 3}});
    lvUpMgr().addLvUpLayer({LvUpType::Build, Build_Cate::Build_Castle, {10, 11}});
    for (const char *title : {"arm_fragment_title", "arm_fragment_title", "build_lv_up_title"}) {
        advance(2);
        EXPECT_EQ(text("lab_title"), i18n(title));
        tap("panel_veil");
    }
    advance(2);
    EXPECT_FALSE(shows("panel_1"));
}

TEST_F(Celebrating, OfABuildingWaitUntilThePageIsReadAndTellThePowerOfTheirTime)
{
    pages->pushViewController(make<SimpleControllerBase>());
    lvUpMgr().addLvUpLayer({LvUpType::Build, Build_Cate::Build_Castle, {10, 11}});
    // The power is set after the record is queued and changes to 170 while the record waits. The
    // panel must still say 150, the value that belonged to this level-up.
    lvUpMgr().setBuildOldPower(100);
    lvUpMgr().setBuildNewPower(150);
    advance(1);
    EXPECT_FALSE(shows("panel_1"));
    lvUpMgr().setBuildNewPower(170);
    pages->popToRootViewController();
    advance(2);
    ASSERT_TRUE(shows("panel_1"));
    EXPECT_TRUE(labelWith("150"));
}

TEST_F(Celebrating, OfABuildingComeBeforeWhatThePlayerReachesOnAPage)
{
    pages->pushViewController(make<SimpleControllerBase>());
    for (const LvUp &record : {LvUp{LvUpType::Build, Build_Cate::Build_Castle, {10, 11}},
                               LvUp{LvUpType::Build, Build_Cate::Build_Gold, {1, 2}}})
        lvUpMgr().addLvUpLayer(record);
    advance(1);
    EXPECT_FALSE(shows("panel_1"));
    // The page is still open here. The troop record brings the two waiting buildings out ahead of
    // itself, although it was queued last.
    lvUpMgr().addLvUpLayer({LvUpType::Troop, Militia, {1, 2}});
    for (const char *title : {"build_lv_up_title", "build_lv_up_title", "arm_fragment_title"}) {
        advance(2);
        EXPECT_EQ(text("lab_title"), i18n(title));
        tap("panel_veil");
    }
    // Closing the page would release waiting buildings, so this shows that none is left to be
    // celebrated twice.
    pages->popToRootViewController();
    advance(2);
    EXPECT_FALSE(shows("panel_1"));
}

TEST_F(Celebrating, TellOfMorePowerAndPassItOn)
{
    bool told = false;
    const auto rise = [&](std::int64_t power) {
        celebrations().addPowerUpLayer(power, [&](Vec2) { told = true; });
    };
    // A loss must put no label on the screen; only the gain of 30 is shown, with its plus sign.
    rise(-10);
    EXPECT_FALSE(shows("lab_power"));
    rise(30);
    EXPECT_EQ(text("lab_power"), "+30");
    advance(5);
    EXPECT_FALSE(shows("lab_power"));
    EXPECT_TRUE(told);
}
