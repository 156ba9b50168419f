#pragma once
#include "game/app/GameScene.h"

// The game itself.
class MainScene : public GameScene
{
public:
    MainScene();
};
