/*
 * Connects the phone's login, store, notices and sharing to the game, and handles the way to the
 * background and back. listen hangs the handlers onto phone(), which calls them from then on. A
 * login passes the device's account limit before it sets global().openid and last_openID, the
 * preference that ServerMgr falls back on. A logout and a dead line both shut the connection, and
 * global().gameStatus decides what follows.
 */
#include "game/model/login/sdkmodule.h"
#include "engine/files/Preferences.h"
#include "game/core/ErrHandle.h"
#include "game/core/Launcher.h"
#include "game/core/ModuleMgr.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/keepPreferences.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/login/Entrance.h"
#include "game/model/login/GameTop.h"
#include "game/model/login/PlayerRecord.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/PushLogic.h"
#include "game/model/settings/TouchIDMgr.h"
#include "game/model/shops/Receipts.h"

namespace
{
constexpr const char *AccountCount = "MAXLOGINCOUNT";
constexpr int MostAccounts = 5;
}

void sdkmodule::listen()
{
    phone().login.loggedIn = [](const LoginService::Account &account) { sdkLoginCallBack(account.openId); };
    phone().login.loggedOut = sdkLogoutCallBack;
    phone().login.closed = [] { gViewEvent().dispatch(event_close_login_view); };
    phone().login.chosen = [](const std::string &openId) {
        // Must be written before the list is asked for: ReqServerList without an argument reads
        // last_openID.
        preferences().set("last_openID", openId);
        keepPreferences();
        serverMgr().ReqServerList(); // which tells where he played last
    };
    phone().store.paid = rechargeSuccess;
    phone().store.failed = rechargeFail;
    phone().store.priced = rechargePrice;
    phone().notices.tokenChanged = [] { playerMgr().SetToken(); };
    phone().sharing.shared = sdkShareSuccess;
}

void sdkmodule::initPushData()
{
    PushLogic::setPushData();
}

void sdkmodule::EnterForeground()
{
    const bool lineDied = !gametop().CheckLNState();
    // An app that is too old goes no further, so neither the notices nor the connection are
    // touched. The huawei channel skips this check.
    if (Launcher.CHID != LauncherCHID::huawei && Launcher.isAppTooOld())
        return entrance().askForNewApp();
    enterForegroundCallBack(lineDied);
}

void sdkmodule::enterForegroundCallBack(bool lineDied)
{
    // Takes back what initPushData gave the phone, whether or not the line has held.
    PushLogic::removePushData();
    if (!lineDied)
        return;
    gametop().ShutDown();
    global().inMainCity = true;
    playBackgroudMusic();
    playerMgr().setMainCityViewType(0);
    // A player who was at the login gets that scene again. Disconnect and EnterForeground stay as
    // they are, so a second return to the game doesn't change a status that is already set.
    switch (global().gameStatus) {
    case gameStatusEnum::EnterLogin:
        return gametop().ReloadLoginScene();
    case gameStatusEnum::Disconnect:
    case gameStatusEnum::EnterForeground:
        return;
    default:
        global().gameStatus = gameStatusEnum::EnterForeground; // the resume scene follows
    }
}

void sdkmodule::sdkLoginCallBack(const std::string &openid)
{
    // The account button only opened the service's page: the player logs in anew at the next try.
    if (global().openUseCenter) {
        // If the logout comes back through sdkLogoutCallBack, that stops early while openUseCenter
        // is set, and the managers keep their data.
        global().openid.clear();
        phone().login.logOut();
        return;
    }
    // This is more than a test: it also remembers a new account. A refused one doesn't get into
    // global().openid here, and is logged out by the tip's callback.
    if (!checkMaxLoginAccount(openid)) {
        preferences().set("GUEST_OPENID" + openid, openid);
        ErrHandle::PopupTip(
            {.content = i18n("limit_openid_title"), .callback = [] { phone().login.logOut(); }});
        return;
    }
    global().openid = openid;
    gViewEvent().dispatch(event_login_account_success);
    preferences().set("last_openID", openid);
    preferences().flush();
    dataAnalysisMgr().OnLoginEvent(login_event_str::GetLoginOpenIDSuccess);
}

bool sdkmodule::checkMaxLoginAccount(const std::string &openid)
{
    // With three accounts remembered, a known one passes and the count stays 3, while a new one
    // makes it 4. At 5 only known ones pass, which is why the mark is looked up before the limit.
    const std::int64_t count = preferences().integer(AccountCount);
    if (!preferences().text("OPENID" + openid).empty())
        return true;
    if (count >= MostAccounts)
        return false;
    // The first account of the device also becomes its default one.
    if (count == 0)
        preferences().set("DEFAULT_OPEN_ID", openid);
    preferences().set("OPENID" + openid, openid);
    preferences().set(AccountCount, count + 1);
    preferences().flush();
    return true;
}

void sdkmodule::sdkLogoutCallBack()
{
    touchIDMgr().SetTouchIDType(TouchIDState::Empty);
    gametop().SetUserAccount("", "");
    global().openid.clear();
    global().gameStatus = gameStatusEnum::EnterLogin;
    gametop().ShutDown();
    if (global().openUseCenter)
        return;
    // Drops the old account's data before another one logs in. ServerMgr keeps its list, since its
    // Refresh does nothing.
    gModuleMgr().RefreshAllMgr();
    playerRecord().clearPlayerTrace();
}

void sdkmodule::rechargeSuccess(const StoreService::Purchase &paid)
{
    Global::Purchase &purchase = global().purchase;
    // Android's store brings the receipt to the server as well, but may give up; the server takes it once.
    receipts().add(paid);
    if (!phone().isAndroid())
        purchase.AppleReceipt = paid.transaction;
    // Set on Android as well, whatever the name says; only AppleReceipt is kept for the other
    // platform.
    purchase.isAppleRecharge = true;
    purchase.ApplePruductID = paid.product;
    purchase.ApplePrice = paid.price;
}

void sdkmodule::rechargeFail(const std::string &reason)
{
    phone().alert.show(i18n("tip_recharegefail"), reason, {i18n("close")}, nullptr);
}

void sdkmodule::rechargePrice(const StoreService::Price &price)
{
    constexpr std::string_view WideYen = "\uFFE5";
    // A full-width yen sign becomes the common one, and other symbols stay as they are. A later
    // price for the same product replaces the earlier one.
    global().storePrices[price.product] = {price.price, price.symbol == WideYen ? "\u00A5" : price.symbol,
                                           price.currency};
}

void sdkmodule::sdkShareSuccess()
{
    say(i18n("tip_share_success"));
}
