#include "game/screens/boosts/BoostKindPage.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/screens/boosts/boosts.h"

void BoostKindPage::loadKind(const char *layout)
{
    setTitle(boostName(Detail));
    load(layout);
    lab_desc->setText(i18n("buff_desc_" + std::to_string(Detail)));
    gViewEvent().on(this, event_initnotice, [this] { showRunning(); });
    showRunning();
}

// Whoever has bought one and comes back while the answer is under way would else pay for it again.
void BoostKindPage::showRunning()
{
    const Buff *running = buffMgr().GetBuff(Detail);
    bar_time->setVisible(running);
    if (running)
        bar_time->setTimeInfo(running->timeInfo);
    lab_desc->setPosition(lab_desc->position().x, running ? 50 : 36);
}
