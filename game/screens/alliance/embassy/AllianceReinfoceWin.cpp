/*
 * Asks for confirmation before reinforcing, and shows how much of the room for troops is taken.
 */
#include "game/screens/alliance/embassy/AllianceReinfoceWin.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"

AllianceReinfoceWin::AllianceReinfoceWin(std::int64_t capacity, std::int64_t marchSize,
                                         std::function<void()> confirmCallback)
    : WindowBase({.title = i18n("alliance_reinfoce"), .wType = WindowType::Small})
{
    load("lian_meng5_reinfoce.csb");
    // The first argument is the room still free, not the whole: with 50 free of 200, 150 are
    // stationed and the bar stands at 75 percent.
    const std::int64_t stationed = marchSize - capacity;
    lab_limit->setText(labelled(i18n("support_limit"), i18n("barrack_lab_total_troops_num",
                                                            {{"num", stationed}, {"maxsize", marchSize}})));
    // A total of 0 would mean dividing by zero, so the bar is then left empty.
    bar_embassy->setPercent(marchSize > 0 ? 100.0 * double(stationed) / double(marchSize) : 0);
    // The callback is moved into the button and runs while the window is still open.
    btn_sure->onTap([this, confirmed = std::move(confirmCallback)] {
        confirmed();
        closeWindow();
    });
}
