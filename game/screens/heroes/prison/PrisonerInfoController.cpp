/*
 * Shows a single captive and lets the player act on it, set up by loadPrisoner or loadOwnHero as
 * data.isOwn says. That setup comes before showTimes, which runs at once and then each second and
 * reaches into the bottom buttons made there. News goes to takeNews, which replaces data with the
 * present state or leaves the page. Acts that end the stay are wrapped by lastly.
 */
#include "game/screens/heroes/prison/PrisonerInfoController.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/heroes/prison/PrisonKillWindow.h"
#include "game/screens/mail/mailPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"

namespace
{
// Places in the bottom row, counted from 1 in the order in which loadPrisoner lists the buttons;
// the two must change together.
enum BottomButton { btn_kill = 1, btn_release };
}

void PrisonerInfoController::loadView()
{
    setTitle(i18n("prison_title"));
    load("jian_yu.csb");
    showHeroName(*lab_name, data.heroID.ObjectID, data.name + " " + heroLevelText(data.lv));
    SpineAnimationCreate::standIn(*panel_role, data.heroID.ObjectID).standCaptive();
    btn_mail->onTap([this] { pushPage(MailSendPage, PlayerNo(data.playerID)); });
    data.isOwn ? loadOwnHero() : loadPrisoner();
    gViewEvent().on(this, {event_prion_refresh_time, event_refresh_prison_data, event_heroSkill_Update},
                    [this] { takeNews(); });

    showTimes();
    every(1, [this] {
        showTimes();
        // Judged by the clock, so the page leaves even if no news of the release arrives.
        if (data.releaseTime->remaining() <= 0)
            closePage(*this);
    });
}

// A ransom is asked for once. blackmail disables the button on opening, and
// event_prison_extortion_send does so later, because takeNews doesn't touch this button.
void PrisonerInfoController::loadPrisoner()
{
    btn_extortion->setEnabled(!data.blackmail);
    btn_extortion->onTap([this] {
        WaitingView::startWaiting(&*btn_extortion);
        cityMgr().HeroExtortion(data.index);
    });
    bottom->setButtons({{i18n("prison_btn_kill"), [this] { checkExecution(); }},
                        {i18n("prison_btn_release"), [this] { askToRelease(); }}});
    bottom->button(btn_kill).setPicture("btn_danger.png");
    bottom->button(btn_release).setPicture("btn_green.png");
    gViewEvent().on(this, event_prison_extortion_send, [this] { btn_extortion->setEnabled(false); });
}

void PrisonerInfoController::loadOwnHero()
{
    btn_extortion->setPicture("Icon_prison_help.png");
    lab_extortion->setText(i18n("prison_help"));
    btn_extortion->onTap([this] {
        WaitingView::startWaiting(&*btn_extortion);
        allianceExtMgr().RequestAllianceSaveHeroinfo(
            {data.playerID, data.cityID, data.heroID, data.lv, data.star});
    });
    // An own hero shows no execution time, so the release panel is moved to the middle: in a
    // parent 600 wide its x becomes 300, and the anchor of 0.5 puts its centre there.
    panel_kill->setVisible(false);
    panel_release->setAnchor(0.5, panel_release->anchor().y);
    panel_release->setPosition(panel_release->parent()->width() / 2, panel_release->position().y);
    // With an empty action, what lastly returns does nothing but close the page.
    bottom->setButtons(
        {{i18n("btn_extortionPayment"), [this] { askToPayRansom(data.heroID, lastly([] {})); }}});
    bottom->button(1).setPrice(true);
}

void PrisonerInfoController::takeNews()
{
    if (const auto now = data.anew()) {
        data = *now;
        showTimes();
    } else // ransomed, rescued or released
        closePage(*this);
}

void PrisonerInfoController::showTimes()
{
    lab_release->setText(getTimeStringBySeconds(data.releaseTime->remaining()));
    panel_level->setVisible(!data.isOwn && !isExecutionAllowed(data.playerID));
    // An own hero must stop here: its executedTime is null, and its bottom row has no second
    // button. The row holds just the ransom payment, so it shows only once a ransom has been asked
    // for.
    if (data.isOwn)
        return bottom->setVisible(data.blackmail);
    lab_kill->setText(getTimeStringBySeconds(data.executedTime->remaining()));
    bottom->button(btn_kill).setEnabled(data.executedTime->remaining() <= 0);
}

// The action comes first because it may read data, which belongs to the page being closed. It also
// reads it late: if news changes index from 3 to 2 while a question is open, the confirmed request
// carries 2.
std::function<void()> PrisonerInfoController::lastly(std::function<void()> action)
{
    return heldBy(this, std::function<void()>([this, action = std::move(action)] {
                      action();
                      closePage(*this);
                  }));
}

void PrisonerInfoController::askToRelease()
{
    ask(i18n("notice"), i18n("prison_release_personer"),
        lastly([this] { cityMgr().ReleaseHero(data.index); }));
}

// The kill button is enabled by the waiting time alone, so the other conditions are tested at the
// tap. The prisoner is looked up anew because the page's copy may be out of date.
void PrisonerInfoController::checkExecution()
{
    if (!data.anew())
        return say(i18n("prison_hero_already_kill"));
    if (!isExecutionAllowed(data.playerID))
        return say(i18n("notice"), i18n("prison_kill_lv_not_enough"));
    make<PrisonKillWindow>(data, lastly([this] { cityMgr().ExecuteHero(data.index); }))->open();
}
