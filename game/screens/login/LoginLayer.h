#pragma once
#include "engine/text/Label.h"

class EnterGameView;

// Asks for the list of servers, lets the player choose and enter, and goes on to the main scene when the
// first data of the game are there.
class LoginLayer : public Node
{
public:
    LoginLayer();

private:
    void addVersion();
    void serverListArrived();
    void serverListFailed();
    void gameDataReady();

    Ref<Label> waiting;
    Ref<EnterGameView> view;
};
