/*
 * Starts the music and the login layer, and has the back key deal with open windows before it asks
 * about leaving.
 */
#include "game/screens/login/LoginScene.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/sound.h"
#include "game/screens/login/LoginLayer.h"

LoginScene::LoginScene() : GameScene("LoginScene")
{
    global().btnStatus = true;
    playBackgroudMusic();
    addChild(make<LoginLayer>());
}

void LoginScene::backKey()
{
    if (!gViewEvent().backToWindow())
        askToLeave();
}
