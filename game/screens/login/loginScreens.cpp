/*
 * Fills the login entrance with functions that open and close screens, so that the model can call
 * for them without knowing their classes. This has to run before the entrance uses one of these
 * hooks.
 */
#include "engine/draw/Pictures.h"
#include "engine/tree/Stage.h"
#include "game/model/login/Entrance.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/screens/login/EnterForegroundScene.h"
#include "game/screens/login/LoginScene.h"
#include "game/screens/login/SelectAccountWindow.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/popWinManagerController.h"

void loginScreens()
{
    Entrance &way = entrance();
    way.showLoginScene = [] { stage().show(make<LoginScene>()); };
    way.showResumeScene = [] { stage().show(make<EnterForegroundScene>()); };
    way.chooseRole = SelectAccountWindow::open;
    way.dropRoleChoice = SelectAccountWindow::close;
    // Loaded map textures, waiting pictures, tips and popups belong to the game being left, so
    // they go together.
    way.dropGameScreens = [] {
        resLoadMgr().Refresh();
        resLoadMgr().unloadUITexturePacker("mapModuleRes");
        pictures().dropWaiting();
        stopUnlockTip();
        popupQueue().onCleanup();
        bottomPopControl().stopBottomPop();
    };
}
