#pragma once
#include "engine/base/Listeners.h"
#include "engine/base/StateMachine.h"
#include "game/core/net/CmdPB.h"
#include "proto/LoginPB.fwd.h"
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

// One of the account's roles on a server.
struct LoginRole {
    std::int64_t roleid = 0, validatekey = 0;
    int svrzoneid = 0;
    std::string svrzonename;
};

struct LoginReply {
    int errorcode = 0;
    std::string accountid;
    int thissvrzoneid = 0; // the player's kingdom
    std::vector<LoginRole> roles;
};

// Speaks with the game server until a role may play: first the account, then the role that was chosen.
class Login : public CmdHandler
{
public:
    Login();

    void LogIn(std::string account, std::string proof, int zone);
    void LoginSuccess(std::int64_t role, std::int64_t key);
    // Every attempt begins with this.
    void Shutdown() { machine.fire(shutdown); }

    std::function<void(const LoginReply &)> answered;
    std::function<void(bool passed)> checked;
    std::function<void()> kickedOff;

private:
    enum State { idle, loginwaiting, gatewaychecking, done, failed };
    enum Event { login, loginsuccess, gatewaychecksuccess, gatewaycheckfailed, shutdown };

    void LoginCmdRsp(const NCLogin::LoginPB &);
    void GatewayCmdRsp(CommandMessage &);
    void KickedOff();

    StateMachine<State, Event> machine{"login", idle};
    std::string account, proof;
    int zone = 0;
    std::int64_t role = 0, key = 0;
};
