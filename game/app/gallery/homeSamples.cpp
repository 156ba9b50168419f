#include "game/app/gallery/Samples.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/home/noticeWindows.h"
#include "game/ui/effects/nodeEffects.h"

Samples homeSamples()
{
    return {nullptr,
            {
                {"home", [] { addWidgetToCurWindow(make<MainLayer>(), 10); }},
                {"home_notices",
                 [] {
                     make<GameNoticeView>(std::vector<GameNotice>{
                                              {"The throne is free", "On Friday its gates open.", 26},
                                              {"Thank you", "A present lies in your mail."}})
                         ->open();
                 }},
            }};
}
