/*
 * Shows and changes the alliance's recruitment switch, introduction, language and badge. The
 * switch sends each tap by itself and keeps following the alliance's record. The other three are
 * filled from the record once, edited on the page and sent by its button, which stays off until
 * the record is there.
 */
#include "game/screens/alliance/manage/AllianceSettingsController.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/ui/WaitingView.h"
#include "game/ui/guardTyping.h"

AllianceSetRecruitController::AllianceSetRecruitController()
{
    UseCSBFile("lian_meng_zhao_mu.csb");
    btn_recruit->onTap([this] {
        // The switch turns only if the model reports that the request awaits the server. From
        // open, a tap asks for false and then shows turn_off.png; the next change of the record
        // sets the picture anew.
        if (allianceBaseMgr().SetAutoJoin(!isOpen) == AllianceResult::PlayerOperationNeedServerResponse)
            show(!isOpen);
    });
    allianceBaseMgr().addModuleEventListener(this, [this](const AllianceChange &) { showStored(); });
    showStored();
}

void AllianceSetRecruitController::show(bool open)
{
    isOpen = open;
    btn_recruit->setPicture(isOpen ? "turn_on.png" : "turn_off.png");
}

void AllianceSetRecruitController::showStored()
{
    // Without a record the switch stays as it is.
    if (const AllianceInfo *alliance =
            allianceBaseMgr().GetAllianceInfoByAIDNoSend(allianceBaseMgr().GetAllianceID()))
        show(alliance->isAutoJoin);
}

AllianceDescribeController::AllianceDescribeController()
{
    UseCSBFile("input_cell.csb");
    part<Button>("btn_open").onTap([this] { edit_introduction->open(); });
    guardTyping(*edit_introduction, {.letters = AllianceRights::IntroductionLength}, [this] { changed(); });
    // Goes through setText so that the count starts at 0 instead of the layout's text.
    setText("");
}

void AllianceDescribeController::setText(const std::string &words)
{
    edit_introduction->setText(words);
    changed();
}

void AllianceDescribeController::changed()
{
    // Counts characters, not bytes: four characters of three bytes each count as 4, not 12.
    lab_count->setText(outOf(utf8len(text()), AllianceRights::IntroductionLength));
}

void AllianceSettingsController::loadView()
{
    setTitle(i18n("alliance_right_13"));
    load("alliance_settings_page.csb");
    bottom->setButtons({{i18n("setting_change"), [this] { save(); }}});
    bottom->button(1).setEnabled(false);
    allianceBaseMgr().addModuleEventListener(this, [this](const AllianceChange &) { fillOnce(); });
    fillOnce();
}

void AllianceSettingsController::fillOnce()
{
    const AllianceInfo *alliance = filled ? nullptr : allianceBaseMgr().GetAllianceInfo();
    if (!alliance)
        return;
    // Later changes must not refill the page, or unsaved choices would be lost.
    filled = true;
    // A record without a language leaves the picker's own choice in place.
    language->setLanguage(alliance->language.value_or(language->language()));
    badge_picker->showStored();
    description->setText(alliance->introduction);
    bottom->button(1).setEnabled(true);
}

void AllianceSettingsController::save() const
{
    // The introduction goes first because its result decides about the rest: if it isn't on its
    // way to the server, neither language nor badge is sent and no waiting starts.
    const AllianceResult first = allianceBaseMgr().EditIntroduction(description->text());
    if (first != AllianceResult::PlayerOperationNeedServerResponse)
        return; // who leads no longer reads that once
    WaitingView::startWaiting(&bottom->button(1));
    allianceBaseMgr().setAllianceLanguage(language->language());
    allianceBoardMgr().SetAllianceBadge(badge_picker->getCurBadgeID(), badge_picker->getCurFlagID());
}
