/*
 * Opens the upgrade page of a farm in four different cities and checks which buttons each city
 * allows, then buys the upgrade from the last one. The fixture puts a page stack into the scene
 * and counts the upgrade orders that pass the connection. open() replaces the city before it
 * builds the page, so the page finds the new data when it is made.
 */
#include "game/building/BuildingUpgradeViewController.h"

#include "engine/draw/Pictures.h"
#include "game/gallery/samplePlayer.h"
#include "game/net/Svrconn.h"
#include "game/screens/UINavigationController.h"
#include "game/screens/messages.h"
#include "game/text/I18n.h"
#include "support/CityTest.h"
#include "support/ScreenTest.h"

namespace
{
// The page of a farm's next level, for a player with 4,820 gold.
struct UpgradePage : ScreenTest {
    UpgradePage()
    {
        i18n.load();
        for (const char *sheet : {"ui", "icons", "items", "main"})
            pictures().load(sheet);
        installScreens();
        becomeSamplePlayer();
        scene->addChild(pages);
        // The sum grows by one only if command and action both match, so other traffic of the page
        // isn't counted.
        svrconn().overhear = [this](const CommandMessage &message) {
            orders += message.Cmd() == CMD_CITY_MODULE && message.Action() == CTS_UPGRADE_BUILDING;
        };
    }
    // The hook holds this, so it must be gone before the fixture is.
    ~UpgradePage() override { svrconn().overhear = nullptr; }

    void open(const tutorial::CityDataPB &city)
    {
        cityMgr().Refresh();
        cityMgr().AddData(city);
        // The former case's page goes first, so that the buttons found are those of the new one.
        pages->popToRootViewController();
        pages->pushViewController(make<BuildingUpgradeViewController>(ObjectId(Build_Cate::Build_Farm, 1)));
        advance(0.5);
    }

    Ref<UINavigationController> pages = make<UINavigationController>();
    int orders = 0;
};
}

TEST_F(UpgradePage, OffersTheButtonsThatTheStateAllows)
{
    const auto farm = [](int level) { return CityTest::building(Build_Cate::Build_Farm, 1, level); };
    const auto busy = CityTest::building(Build_Cate::Build_Villa, 2, 1, 5, 60);
    const std::initializer_list<std::pair<std::int64_t, int>> rich = {
        {FOOD, 500}, {WOOD, 500}, {STONE, 500}, {ORE, 500}};
    struct Case {
        const char *name;
        tutorial::CityDataPB city;
        bool normal, instant, now;
    };
    for (const Case &c : {Case{"all there", CityTest::city({farm(1)}, rich), true, true, false},
                          {"no castle", CityTest::city({farm(2)}, rich), false, false, false},
                          {"the builder is busy", CityTest::city({farm(1), busy}, rich), false, true, false},
                          {"no resources", CityTest::city({farm(1)}), false, false, true}}) {
        SCOPED_TRACE(c.name);
        open(c.city);
        EXPECT_EQ(shows("btn_upgrade") && enabled("btn_upgrade"), c.normal);
        EXPECT_EQ(shows("btn_instant_build") && enabled("btn_instant_build"), c.instant);
        EXPECT_EQ(shows("btn_upgrade_now"), c.now);
    }
    // The page without resources is still open from the loop, so that case must stay the last.
    tap("btn_upgrade_now");
    advance(1);
    EXPECT_EQ(orders, 0) << "the player is asked first";
    tap("btn_left");
    advance(1);
    EXPECT_EQ(orders, 1);
    EXPECT_EQ(pages->GetLayerLength(), 0);
}
