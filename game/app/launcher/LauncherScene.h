#pragma once
#include "engine/tree/Node.h"
#include "game/app/launcher/LauncherUpdate.h"
#include <functional>

class Label;
class ProgressBar;

// The first screen: a tip to read while the game's data are brought up to date, and how far that is.
class LauncherScene : public Node
{
public:
    // The callback starts the game.
    explicit LauncherScene(std::function<void()> enterGame);

private:
    void onEnter() override;
    void addProgress();
    void addTip();
    void show(const LauncherUpdate::Shown &);

    LauncherUpdate update;
    bool started = false;
    Label *status = nullptr, *percent = nullptr, *tip = nullptr;
    ProgressBar *bar = nullptr;
    Subscription tips;
};

// Shows the launcher. The program says once what it leads to.
void runLauncher();
void afterLauncher(std::function<void()> startGame);
// Ends the game and begins anew with the launcher, so that newer data are used.
void restartGame();
