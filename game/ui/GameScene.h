#pragma once
#include "engine/tree/Node.h"

// One of the screens that fill the phone alone: the login, the resume, the game itself. On phones with a back
// key, the key counts from half a second after the scene was shown; unless a scene has another use for it,
// the player is asked whether to leave the game.
class GameScene : public Node
{
protected:
    explicit GameScene(const char *name);
    virtual void backKey() { askToLeave(); }
    void askToLeave();
    void onEnter() override;

private:
    bool asking = false;
};
