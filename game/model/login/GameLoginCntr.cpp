/*
 * Turns a chosen server and account into a running game, through a state machine fed by the
 * connection, by Login's answers and by the role choice. The usual path connects, logs in, settles
 * on a role, has the gateway check it and reports the game as entered. A line that comes back
 * during the check or the game takes the same path with the role already known. Failures lead to
 * serverready, from where the account must be given again to connect.
 */
#include "game/model/login/GameLoginCntr.h"
#include "engine/time/Scheduler.h"
#include "game/core/global.h"
#include "game/core/net/CmdPB.h"
#include "game/core/net/Svrconn.h"
#include "game/model/login/DataAnalysisMgr.h"

namespace
{
// The 15 seconds are shared by all attempts in a row, not granted to each one. Only a game that
// has run for 3 seconds earns a new allowance.
constexpr double AnswerSeconds = 15, StableSeconds = 3;
}

GameLoginCntr::GameLoginCntr()
{
    machine.rows({
        {gameserverchosen, {idle, serverready}, serverready},
        {gameserverchosen, {accountready}, connecting},
        {useraccountgot, {idle, accountready}, accountready},
        {useraccountgot, {serverready}, connecting},
        {connected, {connecting, gamelogining}, gamelogining},
        {connected, {gatewaychecking, gamerunning, gamerelogining}, gamerelogining},
        {disconnected, {}, serverready},
        {loginreturn, {gamelogining}, pidselecting},
        {loginreturn, {gamerelogining}, pidreselecting},
        {pidselected, {pidselecting, pidreselecting}, gatewaychecking},
        {loginfailed, {pidselecting, pidreselecting}, serverready},
        {gatewaysuccess, {gatewaychecking}, gamerunning},
        {gatewayfailed, {gatewaychecking}, serverready},
        {kickedoff, {gamerunning}, serverready},
    });

    machine.entering(serverready, [this] { startOver(); });
    machine.entering(accountready, [this] { startOver(); });
    machine.entering(connecting, [this] {
        // The gate opens only while the game runs and the line is up, so it stays shut during a
        // repeated login too.
        setGate([this] { return machine.state() == gamerunning && CheckLNState(); });
        svrconn().connect(server, port);
    });
    machine.entering(pidselecting, [this] {
        renewPatience(); // the player may think as long as he likes
        roles.Process(reply);
    });
    machine.entering(pidreselecting, [this] {
        patience.end(); // who reads why he may not come back has been answered
        roles.ProcessAgain(reply, role.roleid);
    });
    machine.entering(gatewaychecking, [this] {
        awaitAnswer();
        login.LoginSuccess(role.roleid, role.validatekey);
    });
    machine.entering(gamerunning, [this] {
        // Taking over `patience` also cancels the pending close of the line. If the line drops and
        // returns within these seconds, logIn replaces this timer and the old limit still counts.
        patience = scheduler().after(StableSeconds, [this] { renewPatience(); });
        dataAnalysisMgr().OnLoginEvent(login_event_str::gateway_check);
        happened(GAME_ENTERED);
    });
    // Also when the line has fallen before the last login was answered.
    machine.after(connected, [this] { logIn(); });
    machine.after(loginfailed, [this] { happened(GAME_REJECTED); });
    machine.after(gatewayfailed, [this] { happened(GAME_REJECTED); });
    machine.after(kickedoff, [this] { happened(PLAYER_KICKEDOFF); });

    connection = svrconn().addEventListener([this](Svrconn::Event event) {
        if (event == Svrconn::SERVER_CONNECTED)
            machine.fire(connected);
        if (event != Svrconn::SERVER_BLOCKED)
            return;
        machine.fire(disconnected);
        happened(SERVER_DISCONNECTED);
    });
    login.answered = [this](const LoginReply &answer) {
        // Stored before the change, because entering pidselecting or pidreselecting hands this
        // copy to the role choice.
        reply = answer;
        machine.fire(loginreturn);
    };
    login.checked = [this](bool passed) {
        dataAnalysisMgr().OnLoginEvent(login_event_str::login_gateway_check_finish);
        machine.fire(passed ? gatewaysuccess : gatewayfailed);
    };
    login.kickedOff = [this] { machine.fire(kickedoff); };
    roles.selected = [this](const LoginRole *chosen, int itsKingdom) {
        // Without a chosen role the former role and kingdom stay. They must be set before the
        // change, since entering gatewaychecking reads the role.
        if (chosen) {
            role = *chosen;
            home = itsKingdom;
        }
        machine.fire(chosen ? pidselected : loginfailed);
    };
}

void GameLoginCntr::GameServerPort(std::string newServer, int newPort, int newZone)
{
    // Stored before the change, which may enter connecting at once and read server and port there.
    server = std::move(newServer);
    port = newPort;
    zone = newZone;
    machine.fire(gameserverchosen);
}

void GameLoginCntr::UserAccount(std::string newAccount, std::string newProof)
{
    account = std::move(newAccount);
    proof = std::move(newProof);
    machine.fire(useraccountgot);
}

void GameLoginCntr::ShutDown()
{
    svrconn().close();
}

bool GameLoginCntr::CheckLNState() const
{
    return svrconn().CheckLNState();
}

void GameLoginCntr::startOver()
{
    renewPatience();
    login.Shutdown();
    svrconn().close();
}

void GameLoginCntr::logIn()
{
    // A line that returns after the limit is closed without another login, or a server that keeps
    // hanging up would be tried forever.
    if (patienceEnds && scheduler().now() >= *patienceEnds)
        return svrconn().close();
    awaitAnswer();
    // Login accepts a new login only when idle, and an earlier one has left it in another state.
    login.Shutdown();
    login.LogIn(account, proof, zone);
}

// A server that says nothing counts as one that is gone, and so does one that hangs up again and again, be it
// just after each login: the patience of the first line goes for all that follow, until the game has run for
// a while. The closed line reports itself down.
void GameLoginCntr::awaitAnswer()
{
    const double now = scheduler().now();
    if (!patienceEnds)
        patienceEnds = now + AnswerSeconds;
    // The timer gets what is left of the limit: with a first login at second 100 the limit is 115,
    // so a repeat at 108 waits 7 seconds.
    patience = scheduler().after(*patienceEnds - now, [] { svrconn().close(); });
}

void GameLoginCntr::renewPatience()
{
    patience.end();
    patienceEnds.reset();
}
