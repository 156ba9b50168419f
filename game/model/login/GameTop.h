#pragma once
#include "engine/base/StateMachine.h"
#include "game/model/login/GameLoginCntr.h"
#include <string>

// The session, from the login screen through the game and back: it starts the login, begins the game, and
// decides what the player sees when the line is lost, the server refuses or another device takes over.
class GameTop
{
public:
    GameTop();

    void SetServerPort(std::string server, int port, int zone);
    void SetUserAccount(std::string account, std::string proof);
    // Logs in with these; nothing while a login or a game goes on.
    void StartGame() { machine.fire(idready); }
    // Closes the connection; what follows depends on the game status.
    void ShutDown() { controller.ShutDown(); }
    bool CheckLNState() const { return controller.CheckLNState(); }
    // Which only the player's own phone and the server know.
    std::int64_t validatekey() const { return controller.validatekey(); }

    void ReloadLoginScene();
    void LoadEnterForegroundScene();
    // Drops what the running session left behind on the screen.
    void ReleaseGlobalData();
    // Back to the login screen, which then asks for the role again.
    void OpenLoginView();
    void Reconnect();

    bool isEnterForeground = false; // the resume screen was opened and hasn't logged in yet

private:
    enum State { idle, gamelogin, gaming };
    enum Event { idready, entergame, rejected, disconnected, kickedoff };

    void begin();
    // No frame passes while the phone sleeps. Its line may live on, but news have waited and tell old times.
    // So do all running times once its clock was set.
    void noticeSleep();
    void lost();
    void thrownOut();

    GameLoginCntr controller;
    StateMachine<State, Event> machine{"session", idle};
    std::string server, account, proof;
    int port = 0, zone = 0;
    std::int64_t lastFrame = 0; // unix time
    Subscription frames, firstData, message, news;
};

GameTop &gametop();
