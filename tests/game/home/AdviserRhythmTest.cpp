#include "engine/tree/Stage.h"
#include "game/app/features.h"
#include "game/core/text/I18n.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/screens/home/MainScene.h"
#include "game/ui/UINavigationController.h"
#include "support/ScreenTest.h"

// Ten seconds after the last turn, then twenty, then thirty; never over an open page.
TEST_F(ScreenTest, LetsTheAdviserSpeakEverMoreRarely)
{
    i18n.load();
    installScreens();
    stage().show(make<MainScene>());
    advance(10.5);
    EXPECT_EQ(toDoMgr().tipTime, 1);
    advance(1);
    EXPECT_EQ(toDoMgr().tipTime, 2);
    advance(19);
    EXPECT_EQ(toDoMgr().tipTime, 2);
    advance(1);
    EXPECT_EQ(toDoMgr().tipTime, 3);
    gNavigationController()->pushViewController(make<SimpleControllerBase>());
    advance(31);
    EXPECT_EQ(toDoMgr().tipTime, 3) << "the player reads a page";
}
