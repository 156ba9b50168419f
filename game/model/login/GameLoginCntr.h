#pragma once
#include "engine/base/Listeners.h"
#include "engine/base/StateMachine.h"
#include "game/model/login/Login.h"
#include "game/model/login/LoginResultPorcess.h"
#include <functional>
#include <optional>
#include <string>

// Takes a login from the chosen server and account to a role that may play, and repeats it unseen when the
// line drops and comes back.
class GameLoginCntr
{
public:
    GameLoginCntr();

    // Both are needed before the connection starts.
    void GameServerPort(std::string server, int port, int zone);
    void UserAccount(std::string account, std::string proof);
    void ShutDown();
    bool CheckLNState() const;

    enum Event { GAME_REJECTED, GAME_ENTERED, SERVER_DISCONNECTED, PLAYER_KICKEDOFF };
    std::function<void(Event)> happened;
    std::int64_t playerid() const { return role.roleid; }
    std::int64_t validatekey() const { return role.validatekey; }
    int kingdom() const { return home; }

private:
    enum State {
        idle,
        serverready,
        accountready,
        connecting,
        gamelogining,
        pidselecting,
        gatewaychecking,
        gamerunning,
        gamerelogining,
        pidreselecting
    };
    enum Change {
        gameserverchosen,
        useraccountgot,
        connected,
        disconnected,
        loginreturn,
        pidselected,
        loginfailed,
        gatewaysuccess,
        gatewayfailed,
        kickedoff
    };

    void startOver();
    void logIn();
    void awaitAnswer();
    void renewPatience();

    StateMachine<State, Change> machine{"login controller", idle};
    Login login;
    LoginResultPorcess roles;
    std::string server, account, proof;
    int port = 0, zone = 0;
    LoginReply reply;
    LoginRole role;
    int home = 0;
    Subscription connection, patience;
    std::optional<double> patienceEnds; // with a server that gives trouble
};
