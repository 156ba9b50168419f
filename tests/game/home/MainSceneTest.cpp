/*
 * Presses the back key on the main scene with two pages and a window open. After each press the
 * number of pages shows what was closed, and standIn().alert shows whether the question about
 * leaving the game has come up.
 */
#include "game/screens/home/MainScene.h"
#include "engine/phone/StandIn.h"
#include "engine/tree/Stage.h"
#include "game/app/features.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/ui/UINavigationController.h"
#include "phone/ScreenTest.h"

// The back key closes one thing after the other, and the game last.
TEST_F(ScreenTest, GoesBackStepByStepInTheGame)
{
    i18n.load();
    installScreens();
    stage().show(make<MainScene>());
    back();
    EXPECT_FALSE(standIn().alert) << "the scene has only just come";
    // This gets past the first moment of the scene, in which the key does nothing.
    advance(0.6);

    gNavigationController()->pushViewController(make<SimpleControllerBase>());
    gNavigationController()->pushViewController(make<SimpleControllerBase>());
    EXPECT_FALSE(shows("panel_city")) << "the pages cover it";
    screens().showMessage({.content = "a window"});
    // The first press takes the window and leaves both pages; the next two take a page each.
    for (const int pages : {2, 1, 0}) {
        back();
        EXPECT_EQ(gNavigationController()->GetLayerLength(), pages);
        EXPECT_FALSE(standIn().alert);
    }
    EXPECT_TRUE(shows("panel_city"));

    // While the key is switched off, not even the last question may come.
    gNavigationController()->SetAndroidReturnIsOff(true);
    back();
    EXPECT_FALSE(standIn().alert);
    gNavigationController()->SetAndroidReturnIsOff(false);
    back();
    EXPECT_TRUE(standIn().alert) << "nothing is left but the game";
}
