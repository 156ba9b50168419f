/*
 * Asks the server for the roulette's list, listening first so that no answer is missed, and opens
 * the page when it comes, unless it is uppermost already.
 */
#include "game/ui/RequestDataControl.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/model/events/RouletteMgr.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"

bool RequestDataControl::GetNeedDataLayer(std::int64_t id)
{
    if (id != Build_Cate::RouletteControll)
        return false;
    waiting = gViewEvent().on(event_roulettedata_success, [this] { RouletteOpen(); });
    rouletteMgr().RequestRouletteList();
    return true;
}

void RequestDataControl::RouletteOpen()
{
    // Ended first: one answer opens the page, later ones don't.
    waiting.end();
    const JumpPage &page = *pageOf(Build_Cate::RouletteControll);
    if (gNavigationController() && !gNavigationController()->isViewRepeat(page.name))
        page.open();
}
