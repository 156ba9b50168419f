#include "game/screens/alliance/manage/AllianceSettingsController.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/model/alliance/AllianceBoardMgr.h"
#include "game/model/player/PlayerLT.h"
#include "game/screens/alliance/typing.h"

AllianceSetRecruitController::AllianceSetRecruitController()
{
    UseCSBFile("lian_meng_zhao_mu.csb");
    btn_recruit->onTap([this] {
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
    if (const AllianceInfo *alliance =
            allianceBaseMgr().GetAllianceInfoByAIDNoSend(allianceBaseMgr().GetAllianceID()))
        show(alliance->isAutoJoin);
}

AllianceDescribeController::AllianceDescribeController()
{
    UseCSBFile("input_cell.csb");
    find<Button>("btn_open")->onTap([this] { edit_introduction->open(); });
    edit_introduction->onChange([this] { changed(); });
    setText("");
}

void AllianceDescribeController::setText(const std::string &words)
{
    accepted = PlayerLT::maskLeachKeyWord(utf8sub(words, 1, AllianceRights::IntroductionLength));
    if (accepted != text()) // the caret stays where it is
        edit_introduction->setText(accepted);
    lab_count->setText(std::to_string(utf8len(accepted)) + "/" +
                       std::to_string(AllianceRights::IntroductionLength));
}

// It is one paragraph: the return key ends the typing.
void AllianceDescribeController::changed()
{
    undoEmoji(*edit_introduction, accepted);
    std::string typed = text();
    if (std::erase(typed, '\n'))
        edit_introduction->close();
    setText(typed);
}

AllianceSettingsController::AllianceSettingsController()
{
    setTitle(i18n("alliance_right_13"));
}

void AllianceSettingsController::viewDidLoad()
{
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
    filled = true;
    language->setLanguage(alliance->language.value_or(language->language()));
    badge_picker->showStored();
    description->setText(alliance->introduction);
    bottom->button(1).setEnabled(true);
}

void AllianceSettingsController::save() const
{
    allianceBaseMgr().EditIntroduction(description->text());
    allianceBaseMgr().setAllianceLanguage(language->language());
    allianceBoardMgr().SetAllianceBadge(badge_picker->getCurBadgeID(), badge_picker->getCurFlagID());
}
