/*
 * Decides when the adviser speaks. A repeating timer calls popTodoLayer(), which gives up its turn
 * when something else matters more, and otherwise lengthens the timer for the next one. Coming
 * back to the main screen starts the timer anew with the interval reached so far. News of the
 * revenge shop bypasses the timer, and the hint about an alliance waits for the server's time.
 */
#include "game/screens/home/AdviserRhythm.h"
#include "engine/time/Scheduler.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/marches/comingAttacks.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tasks/ToDoMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/home/BottomPopControl.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/UINavigationController.h"

AdviserRhythm::AdviserRhythm()
{
    after(1, [this] { startTodoScheduler(); });
    gViewEvent().on(this, event_navigation_controller_pop_to_root, [this] { startTodoScheduler(); });
    shopMgr().addModuleEventListener(this, [this](const ShopChange &news) { RevengeShopPop(news); });
    // Ends its own subscription first, so only the first such event leads to the alliance hint.
    serverTime = gViewEvent().on(event_ServerTime_back, [this] {
        serverTime.end();
        commaderAlliance();
    });
}

void AdviserRhythm::startTodoScheduler()
{
    // Assigning replaces the former subscription, so there is one timer at a time. A tipTime of 3
    // gives an interval of 30.
    adviser = scheduler().every(10 * toDoMgr().tipTime, [this] { popTodoLayer(); });
}

void AdviserRhythm::popTodoLayer()
{
    const Node *window = foremostWindow();
    const bool isSpeaking = window && window->name() == "AdviserNode";
    if (global().gameStatus != gameStatusEnum::Home || !looksAtCity() || (window && !isSpeaking) ||
        !comingAttacks().empty() || seesReward() || bottomPopControl().hasNews())
        return; // her turn comes again
    // If she is already on the screen no second layer opens, yet the turn counts and the interval
    // still grows.
    if (!isSpeaking)
        toDoMgr().popTodoLayer();
    constexpr int Slowest = 15;
    // Grows by one step up to 15, which makes the longest interval 150. The timer must be
    // restarted, as it took its interval when it was made.
    if (toDoMgr().tipTime < Slowest) {
        ++toDoMgr().tipTime;
        startTodoScheduler();
    }
}

void AdviserRhythm::RevengeShopPop(const ShopChange &news)
{
    const auto *revenge = shopMgr().openRevengeShop();
    if (revenge && revenge->shop == news.managerID && news.type == OperateType::ADD)
        toDoMgr().RevengepopTodoLayer(revenge->loss);
}

// Whom the adviser may suggest to a player without an alliance.
void AdviserRhythm::commaderAlliance(bool again)
{
    // During the tutorial it tries once more after 5 seconds, and then lets it be.
    if (newGuideMgr().isGuideing()) {
        if (!again)
            after(5, [this] { commaderAlliance(true); });
        return;
    }
    if (!allianceBaseMgr().GetAllianceID())
        allianceBaseMgr().GetCommanderAllianceInfo();
}
