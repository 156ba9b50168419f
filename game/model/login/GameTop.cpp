/*
 * Runs the session as three states and turns the login controller's events into what the player
 * sees. StartGame passes the stored server and account to the controller; its first success begins
 * the game and asks for the first data, while a later one only catches up on missed news. When the
 * line is lost, the global game status decides between a message, the login scene and the resume
 * scene. Each way back to a scene first clears what the session left behind.
 */
#include "game/model/login/GameTop.h"
#include "engine/time/Scheduler.h"
#include "game/core/ErrHandle.h"
#include "game/core/global.h"
#include "game/core/net/CmdPB.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/login/DataLoadMgr.h"
#include "game/model/login/Entrance.h"
#include "game/model/login/ModuleCntr.h"
#include "game/model/login/PlayerRecord.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/PlayerMgr.h"

namespace
{
// Unless `mayClose` is set, the box has no close button, so that the player goes on through
// `sure`.
void tell(const char *text, std::function<void()> sure, bool mayClose = false)
{
    ErrHandle::PopupTip({.content = i18n(text), .callback = std::move(sure), .hideCloseBtn = !mayClose});
}
}

GameTop &gametop()
{
    static GameTop instance;
    return instance;
}

GameTop::GameTop()
{
    machine.rows({
        {idready, {idle}, gamelogin},
        {entergame, {gamelogin, gaming}, gaming},
        {rejected, {gamelogin, gaming}, idle},
        {disconnected, {gamelogin, gaming}, idle},
        {kickedoff, {gaming}, idle},
    });
    machine.entering(gamelogin, [this] {
        dataAnalysisMgr().OnLoginEvent(login_event_str::login_gateway_check_before);
        global().gameStatus = gameStatusEnum::Connecting;
        // The server goes first. After an earlier session the controller stands in serverready,
        // where the account alone starts the connection; the other way round it would connect to
        // the former server.
        controller.GameServerPort(server, port, zone);
        controller.UserAccount(account, proof);
    });
    // A login that was repeated unseen finds the game running and leaves it as it is.
    machine.entering(gaming, [this] { begin(); });
    machine.after(disconnected, [this] { lost(); });
    machine.after(kickedoff, [this] { thrownOut(); });

    frames = scheduler().everyFrame([this](double) { noticeSleep(); });
    controller.happened = [this](GameLoginCntr::Event event) {
        switch (event) {
        case GameLoginCntr::GAME_ENTERED:
            global().lastLogin = scheduler().now();
            // Must be asked before entergame is fired, as the state is gaming afterwards in either
            // case. Already gaming means that the controller has logged in again after a drop.
            if (machine.state() == gaming) {
                news = ModuleCntr::catchUp();
                entrance().lookForNewData();
            }
            machine.fire(entergame);
            break;
        case GameLoginCntr::GAME_REJECTED:
            ReloadLoginScene();
            machine.fire(rejected);
            break;
        case GameLoginCntr::SERVER_DISCONNECTED:
            // After a refusal or a kick the session is idle already, and the line that falls then
            // must not bring up a second message.
            if (machine.state() != idle)
                machine.fire(disconnected);
            break;
        case GameLoginCntr::PLAYER_KICKEDOFF:
            machine.fire(kickedoff);
            break;
        }
    };
}

void GameTop::SetServerPort(std::string newServer, int newPort, int newZone)
{
    server = std::move(newServer);
    port = newPort;
    zone = newZone;
}

void GameTop::SetUserAccount(std::string newAccount, std::string newProof)
{
    account = std::move(newAccount);
    proof = std::move(newProof);
}

void GameTop::begin()
{
    dataAnalysisMgr().OnLoginEvent(login_event_str::gateway_check_finish);
    setTargetID(controller.playerid());
    playerMgr().SetKingdom(controller.kingdom());
    // Listens before RefreshGame sends the first requests, so that no failure is missed. A new
    // game replaces the listener of the one before.
    firstData = dataLoadMgr().addEventListener([this](DataLoadMgr::Event event) {
        if (event == DataLoadMgr::GAMEDATAFAILED)
            ShutDown(); // and with the line the login has failed
    });
    ModuleCntr::RefreshGame(controller.playerid());
    serverMgr().WriteDefaultServer();
}

void GameTop::noticeSleep()
{
    constexpr std::int64_t Nap = 5; // seconds
    const std::int64_t now = scheduler().unixTime(), before = std::exchange(lastFrame, now);
    // The difference counts in both directions, so a clock set back is noticed too. From 1000 to
    // 1006 is a nap, from 1000 to 1005 isn't. The first frame compares with 0, but no game runs
    // yet. With the line down nothing is asked, because the repeated login catches up anyway.
    if (std::abs(now - before) > Nap && machine.state() == gaming && CheckLNState())
        news = ModuleCntr::catchUp();
}

void GameTop::lost()
{
    // A window still open would let the player choose a role for a login that is over.
    entrance().dropRoleChoice();
    switch (global().gameStatus) {
    case gameStatusEnum::Home:
        // Set before the message appears, so that a further loss finds Disconnect and doesn't open
        // another one.
        global().gameStatus = gameStatusEnum::Disconnect;
        tell("tip_disconnect", [this] { Reconnect(); });
        break;
    case gameStatusEnum::Connecting:
        screens().stopLoading();
        global().btnStatus = true;
        tell("tip_error_login_server_fail", [this] { OpenLoginView(); });
        break;
    case gameStatusEnum::EnterLogin:
        OpenLoginView();
        break;
    case gameStatusEnum::EnterForeground:
        LoadEnterForegroundScene();
        break;
    case gameStatusEnum::Disconnect:
    // The message is up or the login scene has been called for already; there is nothing to add.
    case gameStatusEnum::Reconnect:
        break;
    }
}

void GameTop::thrownOut()
{
    global().gameStatus = gameStatusEnum::Disconnect;
    OpenLoginView();
    // Has to follow OpenLoginView, which drops delayed calls on its way and would take this
    // message along.
    message = scheduler().after(1, [] { tell("tip_kickedoff", {}, true); });
}

void GameTop::OpenLoginView()
{
    // Forgets that a role was selected, so an account with several roles is asked again.
    playerRecord().clearPlayerTrace();
    ReloadLoginScene();
}

void GameTop::Reconnect()
{
    // Unlike OpenLoginView, this keeps the mark of the selected role, and the next login can take
    // the remembered one without asking.
    global().gameStatus = gameStatusEnum::Reconnect;
    ReloadLoginScene();
}

void GameTop::ReleaseGlobalData()
{
    // Stops the requests that catchUp spreads over time; they would go on for a session that has
    // ended.
    news.end();
    screens().stopLoading();
    entrance().dropGameScreens();
    scheduler().dropDelayed();
}

void GameTop::ReloadLoginScene()
{
    ReleaseGlobalData();
    entrance().showLoginScene();
}

void GameTop::LoadEnterForegroundScene()
{
    isEnterForeground = true;
    ReleaseGlobalData();
    entrance().showResumeScene();
}
