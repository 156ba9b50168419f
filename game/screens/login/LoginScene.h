#pragma once
#include "game/ui/GameScene.h"

// The first scene of the game, and the one to which every session returns.
class LoginScene : public GameScene
{
public:
    LoginScene();

protected:
    void backKey() override;
};
