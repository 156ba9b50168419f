#pragma once
#include "game/core/ViewEvent.h"
#include "game/ui/GameScene.h"

class MainLayer;

// The back key closes the web page that is open.
inline constexpr ViewEvent<> event_announce_back, event_discuss_back;

// The game itself, and what the phone's back key does in it: it closes the newest window, else the newest
// page, else it returns from the map to the city, and only then asks whether to leave the game.
class MainScene : public GameScene
{
public:
    MainScene();

private:
    void backKey() override;
    void onExit() override;
    void onCleanup() override;

    Ref<MainLayer> layer;
};
