/*
 * Unloads the login's textures, ends the loading screen, then adds the main layer and marks the
 * game as Home.
 */
#include "game/main/MainScene.h"
#include "game/core/global.h"
#include "game/core/screens.h"
#include "game/main/MainLayer.h"
#include "game/resources/ResLoadMgr.h"

MainScene::MainScene() : GameScene("MainScene")
{
    resLoadMgr().unloadUITexturePacker("login");
    screens().stopLoading();
    global().btnStatus = true;
    addChild(make<MainLayer>());
    global().gameStatus = gameStatusEnum::Home;
}
