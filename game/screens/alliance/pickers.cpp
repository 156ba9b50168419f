/*
 * Provides small widgets that step through a fixed range with arrows: two badge pickers on a
 * common base, and a language picker. The badge pickers keep no choice of their own, since the ids
 * are read back from the badge on show. The language picker stores its choice as a number that
 * also indexes the table of names. Screens read the result through the getters.
 */
#include "game/screens/alliance/pickers.h"
#include "engine/widget/Button.h"
#include "game/core/constants/alliance.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/alliance/AllianceBoardMgr.h"

namespace
{
// A language without a case of its own counts as English.
languageType playersLanguage()
{
    const std::string_view spoken = getGameLanguage();
    return spoken == "alb"  ? languageType::ARABIC
           : spoken == "hk" ? languageType::TRADITIONALCHINESE
           : spoken == "cn" ? languageType::CHINESE
                            : languageType::ENGLISH;
}
}

BadgePicker::BadgePicker(const std::string &title, int up)
{
    UseCSBFile("widget_change_badge.csb", {"btn_left", "btn_right"});
    part<Label>("lab_title").setText(title);
    part<Button>("btn_left").onTap([this] { step(0, -1); });
    part<Button>("btn_right").onTap([this] { step(0, 1); });
    // The sign of `up` turns the vertical arrows round: with -1 the upper one asks for a flag step
    // of -1 and the lower for +1, with 1 the reverse.
    part<Button>("btn_up").onTap([this, up] { step(up, 0); });
    part<Button>("btn_down").onTap([this, up] { step(-up, 0); });
}

void BadgePicker::step(int flags, int emblems)
{
    show(AllianceRights::flag_range.step(getCurFlagID(), flags),
         AllianceRights::badge_range.step(getCurBadgeID(), emblems));
}

AllianceChangeBadgeWidget::AllianceChangeBadgeWidget() : BadgePicker(i18n("alliance_select_badge"), -1)
{
    show(AllianceRights::flag_range.random(), AllianceRights::badge_range.random());
}

AllianceSignController::AllianceSignController() : BadgePicker(i18n("alliance_current_sign"), 1)
{
    // The constructor only subscribes. The stored badge appears when showStored() is called or the
    // event arrives.
    gViewEvent().on(this, event_set_alliancebadge_success, [this] { showStored(); });
}

void AllianceSignController::showStored()
{
    // Without an alliance the badge stays as it is. bottomUrl holds the flag and topUrl the
    // emblem.
    if (const AllianceInfo *alliance = allianceBaseMgr().GetAllianceInfo())
        show(alliance->bottomUrl, alliance->topUrl);
}

AllianceLanguageController::AllianceLanguageController()
{
    UseCSBFile("lian_meng_language.csb", {"btn_previous", "btn_next"});
    // `by` is copied into the handler, which outlives the loop's list, while `chosen` is read at
    // each tap.
    for (const auto &[button, by] : {std::pair{"btn_previous", -1}, {"btn_next", 1}})
        part<Button>(button).onTap(
            [this, by = by] { setLanguage(AllianceRights::language_range.step(chosen, by)); });
    setLanguage(int(playersLanguage()));
}

void AllianceLanguageController::setLanguage(int code)
{
    // Passed through the range first, because the result is used as an index into the names below.
    chosen = AllianceRights::language_range.orFirst(code);
    lab_language->setText(getAllianceLanguage()[std::size_t(chosen)]);
}
