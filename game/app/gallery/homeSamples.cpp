#include "game/app/gallery/Samples.h"
#include "game/app/gallery/samplePlayers.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/home/noticeWindows.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"
#include <vector>

namespace
{
void showHome()
{
    addWidgetToCurWindow(make<MainLayer>(), Layer::Scene);
    WaitingView::stopWaiting(); // no server hears what it asks
}
}

Samples homeSamples()
{
    return {nullptr,
            {
                {"home", giveVip, showHome},
                {"home_notices",
                 [] {
                     make<GameNoticeView>(
                         std::vector<GameNotice>{{"The throne is free", "On Friday its gates open.", 26},
                                                 {"Thank you", "A present lies in your mail."}})
                         ->open();
                 }},
            }};
}
