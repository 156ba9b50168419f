/*
 * Fills the home screen for a few gallery pages. Each page is a name with a row of steps, which
 * put a layer into the current window or let the client hear a message as if a server had sent it.
 * The steps stand in the order they need: the list of buffs is heard before the home layer is
 * made, the news only after it.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/samplePlayers.h"
#include "game/core/global.h"
#include "game/screens/home/AttackAlarm.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/home/noticeWindows.h"
#include "game/ui/WaitingView.h"
#include "game/ui/effects/nodeEffects.h"
#include "proto/BuffPB.pb.h"
#include "proto/TimeInfoPB.pb.h"
#include "proto/globalcmd.h"
#include <vector>

namespace
{
// Only who is in the game is told.
void hearOfHelp()
{
    bottomPopControl().stopBottomPop();
    // Set to Home just while the message is heard and put back after it, so later steps find the
    // status as it was.
    const auto before = std::exchange(global().gameStatus, gameStatusEnum::Home);
    tutorial::AllianceHelpFeedbackPB help;
    help.set_helpername("Layla");
    hear(CMD_TIMEUPDATE_MODULE, STC_ALLIANCE_HELP_FEEDBACK, help);
    global().gameStatus = before;
}

// An army is on its way to him, which his shield would stop.
void dropShield()
{
    // The list is empty: no buff is in it, hence no shield.
    hear(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, tutorial::BuffPropertyListPB());
}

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
                {"home_attacked", dropShield, showHome,
                 [] { addWidgetToCurWindow(make<AttackAlarm>(), Layer::AttackAlarm); }},
                {"home_news", showHome, hearOfHelp},
                {"home_notices",
                 [] {
                     make<GameNoticeView>(
                         std::vector<GameNotice>{{"The throne is free", "On Friday its gates open.", 26},
                                                 {"Thank you", "A present lies in your mail."}})
                         ->open();
                 }},
            }};
}
