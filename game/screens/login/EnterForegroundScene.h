#pragma once
#include "game/ui/GameScene.h"

// The player is back after the line was lost in the background: the game logs in again by itself, as it was
// before. Where a fingerprint is asked for, it comes first.
class EnterForegroundScene : public GameScene
{
public:
    EnterForegroundScene();

private:
    // As soon as the pictures are there and the player has passed.
    void startGame();
    void gameDataReady();

    bool loaded = false, passed = true;
};
