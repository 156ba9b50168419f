/*
 * Runs the game proper: it clears away what the login left, puts up the MainLayer and the attack
 * alarm, and leaves the remaining start-up work to a callback once the scene runs. Afterwards its
 * main task is the back key, which backKey() offers to one taker after another.
 */
#include "game/screens/home/MainScene.h"
#include "engine/files/Preferences.h"
#include "game/core/Launcher.h"
#include "game/core/constants/layers.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/model/goods/ItemCenter.h"
#include "game/model/login/Entrance.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/chat/TextBoardCell.h"
#include "game/screens/home/AttackAlarm.h"
#include "game/screens/home/MainLayer.h"
#include "game/ui/ResLoadMgr.h"

MainScene::MainScene() : GameScene("MainScene")
{
    resLoadMgr().unloadUITexturePacker("login");
    screens().stopLoading();
    global().btnStatus = true;
    layer = make<MainLayer>();
    addChild(layer);
    addChild(make<AttackAlarm>(), int(Layer::AttackAlarm));
    global().gameStatus = gameStatusEnum::Home;
    after(0, [] { // once it is the scene that runs
        preferences().set(GOT_IN_KEY, true);
        preferences().flush();
        TextBoardCell::showNextTips();
        itemCenter().tellOfUnheardOrder();
        entrance().lookForNewData();
    });
}

void MainScene::onCleanup()
{
    TextBoardCell::Onclean();
}

// The popups that go with the scene would move the guide on, over the next one.
void MainScene::onExit()
{
    newGuideMgr().interrupt();
}

void MainScene::backKey()
{
    const UINavigationController &pages = *gNavigationController();
    if (newGuideMgr().isGuideing() || pages.GetAndroidReturnIsOff())
        return;
    // Read before anything is closed. With one page open, the count could be 0 after backToPage(),
    // and the same key press would also ask the player to leave.
    const bool anyPage = pages.GetLayerLength() > 0;
    if (gViewEvent().backToWindow())
        return;
    // A web page counts as open when somebody listens for its event; the first one heard takes the
    // key.
    for (const auto *webPage : {&event_announce_back, &event_discuss_back})
        if (gViewEvent().heard(*webPage))
            return gViewEvent().dispatch(*webPage);
    gViewEvent().backToPage();
    if (!anyPage && !layer->isWorldMap())
        askToLeave();
}
