/*
 * Fills one row of the technology list and opens the windows for donating and activating. setData
 * stores the ID, looks up the technology and passes the result on to showButtons and showProgress,
 * both of which accept null. A row without a record still shows its icon, name and description.
 */
#include "game/screens/alliance/technology/AllianceTechcell.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/screens/alliance/technology/AllianceTechActivate.h"
#include "game/screens/alliance/technology/AllianceTechUpGrade.h"
#include "game/screens/alliance/technology/technologyLook.h"

// Null counts as not at the top, so callers needn't test for it first.
static bool isAtTop(const AllianceTechnology *technology)
{
    return technology && technology->lv >= AllianceTechLT::MaxLevel;
}

// Looks the technology up at the tap instead of keeping a pointer from setData, so the window
// starts from the current record. Without one the player gets a message.
template <class Window>
void AllianceTechcell::open() const
{
    if (const AllianceTechnology *technology = allianceExtMgr().getAllianceTech(id))
        make<Window>(*technology)->open();
    else
        say(i18n("tip_not_data"));
}

AllianceTechcell::AllianceTechcell()
{
    UseCSBFile("lian_meng_keji_cell.csb");
    // The places must be read here, before showButtons first moves the buttons; read later, they
    // could both be the middle.
    upperPlace = btn_activate->position().y;
    lowerPlace = btn_upgrade->position().y;
    btn_check->setPressFeedback(false);
    btn_check->onTap([this] { open<AllianceTechUpGrade>(); });
    btn_upgrade->onTap([this] { open<AllianceTechUpGrade>(); });
    btn_activate->onTap([this] { open<AllianceTechActivate>(); });
    // Uses the ID the cell holds when the time runs out, so it also fits after the cell was given
    // another technology.
    bar_buff->addLBFinishEventListener([this] { setData(id); });
}

void AllianceTechcell::setData(std::int64_t technologyID)
{
    id = technologyID;
    setName("technology_" + std::to_string(id));
    const AllianceTechnology *technology = allianceExtMgr().getAllianceTech(id);
    img_icon->setPicture(DescriptionLT::GetIcon(id));
    lab_name->setText(DescriptionLT::GetName(id));
    lab_level->setText(technology ? levelText(*technology) : "");
    lab_effect->setText(technology ? effectNow(*technology) : DescriptionLT::GetDes(id));
    showButtons(technology);
    showProgress(technology);
}

void AllianceTechcell::showButtons(const AllianceTechnology *technology)
{
    // A missing record is neither locked nor always working, so both buttons show and a tap ends
    // in the message from open.
    const bool locked = technology && technology->state == allianceSienceState::lock;
    const bool alwaysWorks = technology && technology->state == allianceSienceState::activity_long;
    img_icon->setGrey(locked);
    btn_check->setTouchEnabled(!locked);
    btn_upgrade->setVisible(!locked && !isAtTop(technology));
    btn_activate->setVisible(!locked && !alwaysWorks);
    // One alone stands in the middle.
    const bool both = btn_upgrade->isVisible() && btn_activate->isVisible();
    // With places at 40 and 90 a single button stands at 65. The visibility has to be set before
    // this, since it decides which place applies.
    const double middle = (lowerPlace + upperPlace) / 2;
    btn_upgrade->setPosition(btn_upgrade->position().x, both ? lowerPlace : middle);
    btn_activate->setPosition(btn_activate->position().x, both ? upperPlace : middle);
}

void AllianceTechcell::showProgress(const AllianceTechnology *technology)
{
    // Two things must hold: the record says the boost is active, and the player's own buff still
    // has time left.
    const auto buff = technology && technology->isBuffActive ? runningBuff(*technology) : nullptr;
    btn_activate->setText(buff ? i18n("activity_had") : i18n("btn_activation"), "button_small");
    btn_activate->label()->setIcon(buff ? "yes.png" : "");
    bar_buff->setTimeInfo(buff);
    bar_buff->setVisible(bool(buff));
    // Experience and remaining time take turns in the row, and without a record neither bar shows.
    bar_exp->setVisible(technology && !buff);
    if (!technology)
        return;
    const bool atTop = isAtTop(technology);
    const std::int64_t needed = expNeeded(*technology);
    bar_exp->setPercent(atTop ? 100 : 100.0 * double(technology->curExp) / double(needed));
    lab_exp->setText(atTop ? i18n("tech_max_level") : outOf(technology->curExp, needed));
}
