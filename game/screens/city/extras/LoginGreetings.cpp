/*
 * Decides what pops up after the player has come into the city. A notice event sets off the daily
 * greeting, while a short delay after construction leads to the fingerprint question. Windows that
 * might collide wait in the popup queue. The fingerprint's outcome comes back as events, whichever
 * screen asked for it, and the stored state tells what the check was for.
 */
#include "game/screens/city/extras/LoginGreetings.h"
#include "engine/files/Preferences.h"
#include "engine/phone/Phone.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/settings/TouchIDMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/home/noticeWindows.h"
#include "game/screens/shops/recharge/RechargeCell.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/pages.h"
#include "game/ui/popWinManagerController.h"

namespace
{

void addRechargeWindow()
{
    if (const auto &offers = rechargeMgr().getTopRechargeData(); !offers.empty())
        make<RechargeCell>(offers.front())->open();
}

// While a notice is new, it and the offer take turns.
void showNoticeOrOffer()
{
    // The stored value names whose turn it is and is flipped before anything opens. Unset or "0"
    // shows the notice and stores "1"; the next time it is the offer's turn.
    const bool isOffersTurn = preferences().text("NoticeOrRechargeType", "0") == "1";
    preferences().set("NoticeOrRechargeType", std::string(isOffersTurn ? "0" : "1"));
    if (isOffersTurn)
        return addRechargeWindow();
    make<GameNoticeView>()->open();
    activityMgr().setPopNoticeSwitchOff();
}

void showOfferNowAndThen()
{
    constexpr int Logins = 5;
    // The count runs 1, 2, 3, 4, 5 and back to 1, and the offer opens at 1, thus at the first,
    // sixth and eleventh call. Days with a bonus or a notice don't reach this and don't count.
    const int login = std::atoi(preferences().text("RechargePopNum", "1").c_str());
    preferences().set("RechargePopNum", std::to_string(login >= Logins ? 1 : login + 1));
    if (login == 1)
        addRechargeWindow();
}

void tellOfExile()
{
    const auto told = [] { playerMgr().SetExileState(); };
    // Both ways of closing the message record that the player was told.
    if (playerMgr().GetExileState())
        screens().showMessage({.content = i18n("exile_tip"), .callback = told, .isCloseCallback = told});
}

void offerTouchID()
{
    if (touchIDMgr().GetTouchIDState() != TouchIDState::Empty || !phone().fingerprint.supported())
        return;
    screens().showMessage({.content = i18n("touch_id_des"),
                           .altertype = BtnAlter_YesNo,
                           .btnTitle = i18n("touch_id_bind_text"),
                           .callback = [] { phone().fingerprint.check(); },
                           .rBtnTitle = i18n("touch_id_not_bind_text"),
                           .rBtnCallback =
                               [] {
                                   // Refusing leaves the Empty state, the only one in which this
                                   // question is put.
                                   touchIDMgr().SetTouchIDType(TouchIDState::No);
                                   say(i18n("touch_id_not_bind_fail"));
                               },
                           .layer = Layer::Refusals});
}

bool isBound()
{
    return touchIDMgr().GetTouchIDState() == TouchIDState::Yes;
}

// Whoever asked for the finger, the settings or the question above.
void checkTouchIDSuccess()
{
    // A success flips the binding: Empty or No becomes Yes, Yes becomes No. The next line asks
    // isBound again and so reads the new state.
    touchIDMgr().SetTouchIDType(isBound() ? TouchIDState::No : TouchIDState::Yes);
    say(i18n(isBound() ? "touch_id_bind_success" : "touch_id_remove_bind_success"));
}

void checkTouchIDFail()
{
    // A failure leaves the state alone, so being bound means that the check was meant to undo it.
    say(i18n(isBound() ? "touch_id_unlock_fail" : "touch_id_bind_fail"));
}
}

LoginGreetings::LoginGreetings()
{
    gViewEvent().on(this, event_GameNotice_Back, [this] { PopNoticeList(); });
    gViewEvent().on(this, event_touch_id_success, [] { checkTouchIDSuccess(); });
    gViewEvent().on(this, {event_touch_id_failure, event_touch_id_cancel}, [] { checkTouchIDFail(); });
    after(0.5, [] {
        if (!phone().isIos() || newGuideMgr().isGuideing())
            return;
        phone().notices.askPermission();
        popupQueue().whenFree(offerTouchID);
    });
}

void LoginGreetings::PopNoticeList()
{
    // The news of the move is queued ahead of the greeting, which is left out until the guide's
    // op_RecommendTask step is finished.
    popupQueue().whenFree(tellOfExile);
    if (newGuideMgr().getGuideIsFinish(op_RecommendTask))
        popupQueue().whenFree(this, [this] { greet(); });
    toDoMgr().DailyRevengepopTodoLayer();
}

void LoginGreetings::greet()
{
    const std::string today = activityMgr().today();
    // The day is marked before anything is chosen, so a second event on the same day ends here
    // even if the first showed nothing.
    if (std::exchange(greetedOn, today) == today)
        return;
    if (playerMgr().CheckCanCheckIn(DailyLogin_Bonus))
        pushPage(BonusPage);
    else if (activityMgr().isNeedPopNotice() && !activityMgr().getGameNotice().empty())
        showNoticeOrOffer();
    else
        showOfferNowAndThen();
}
