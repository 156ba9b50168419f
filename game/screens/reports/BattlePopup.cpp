#include "game/screens/reports/BattlePopup.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"

BattlePopup::BattlePopup(const char *layout, const BattleReport &report, const char *sound)
{
    addChild(layouts().make(layout));
    bind(*this);
    lab_rival->setText(i18n("rival_text", {{"name", report.rivalName()}}));
    veil->setPressFeedback(false);
    veil->onTap([this] { close(); });
    gViewEvent().addBackSecondEventView(this, [this] { close(); });
    playSoundDeffect(sound);
}

void BattlePopup::close()
{
    if (std::exchange(busy, true))
        return;
    img_tip->setVisible(false);
    playCloseAction();
}
