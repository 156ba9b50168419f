/*
 * Carries the two exchanges with the game server, first the account and then the chosen role.
 * Entering a waiting state sends the request, and the answers go out through the callbacks.
 * Between the two the machine rests in loginwaiting until the owner calls LoginSuccess with a
 * role. A new attempt needs Shutdown first, since LogIn counts only when idle.
 */
#include "game/model/login/Login.h"
#include "proto/LoginPB.pb.h"
#include "proto/globalcmd.h"

Login::Login()
{
    machine.rows({
        {login, {idle}, loginwaiting},
        {loginsuccess, {loginwaiting}, gatewaychecking},
        {gatewaychecksuccess, {gatewaychecking}, done},
        {gatewaycheckfailed, {gatewaychecking}, failed},
        {shutdown, {}, idle},
    });
    machine.entering(loginwaiting, [this] {
        NCLogin::LoginPB request;
        request.set_accountid(account);
        request.set_proof(proof);
        request.set_thissvrzoneid(zone);
        send(CMD_GAME_LOGIN, CTS_ACTION_LOGIN, request);
    });
    machine.entering(gatewaychecking, [this] {
        send(CMD_QEL_GAME_PLAYER_CHECK, CTS_ACTION_PLAYER_CHECK_REQUEST, [this](CommandMessage &body) {
            body.WriteInt(role);
            body.WriteInt(key);
        });
    });

    on(CMD_GAME_LOGIN, STC_ACTION_LOGIN_BACK, &Login::LoginCmdRsp);
    on(CMD_QEL_GAME_PLAYER_CHECK, STC_ACTION_PLAYER_CHECK_BACK, &Login::GatewayCmdRsp);
    on(CMD_MANAGER_NOTIFY_CLIENT_KICKEDOFF, 0, &Login::KickedOff);
}

void Login::LogIn(std::string newAccount, std::string newProof, int newZone)
{
    account = std::move(newAccount);
    proof = std::move(newProof);
    zone = newZone;
    machine.fire(login);
}

void Login::LoginSuccess(std::int64_t newRole, std::int64_t newKey)
{
    role = newRole;
    key = newKey;
    machine.fire(loginsuccess);
}

void Login::LoginCmdRsp(const NCLogin::LoginPB &message)
{
    // The values are given by position and must follow the field order of LoginReply. Errors are
    // passed on unjudged, as is an empty role list.
    LoginReply reply{message.errorcode(), message.accountid(), message.thissvrzoneid(), {}};
    for (const NCLogin::RolePB &role : message.rsprolelist())
        reply.roles.push_back({role.roleid(), role.validatekey(), role.svrzoneid(), role.svrzonename()});
    answered(reply);
}

void Login::GatewayCmdRsp(CommandMessage &message)
{
    // Any byte is a yes, also 0; a refusal is empty.
    const bool passed = !message.empty();
    // The machine settles before the callback, because a refusal makes the controller call
    // Shutdown from in there.
    machine.fire(passed ? gatewaychecksuccess : gatewaycheckfailed);
    checked(passed);
}

void Login::KickedOff()
{
    // Back to idle before the owner hears of it, so that he may log in again at once.
    machine.fire(shutdown);
    kickedOff();
}
