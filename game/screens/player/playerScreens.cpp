/*
 * Connects the player page keys with functions that build their controllers, and starts the
 * celebrations. playerScreens() has to run before these pages can be opened by key.
 */
#include "game/model/player/PlayerMgr.h"
#include "game/screens/player/Celebrations.h"
#include "game/screens/player/ExteriorController.h"
#include "game/screens/player/GainViewController.h"
#include "game/screens/player/PlayerInfoController.h"
#include "game/screens/player/PlayerReviewController.h"
#include "game/screens/player/playerPages.h"
#include "game/ui/pages.h"

namespace
{
template <class Class>
Ref<UIViewController> ofPlayer(PlayerNo player)
{
    // A default PlayerNo stands for the local player, so the own profile can be opened without an
    // ID.
    return make<Class>(player == PlayerNo() ? playerMgr().GetPlayerid() : std::int64_t(player));
}
}

void playerScreens()
{
    addPages({
        {PlayerInfoPage, ofPlayer<PlayerInfoController>},
        {PlayerReviewPage, ofPlayer<PlayerReviewController>},
        {ExteriorPage, plainPage<ExteriorController>},
        {GainPage, plainPage<GainViewController>},
    });
    celebrations(); // they listen from now on
}
