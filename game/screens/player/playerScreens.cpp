#include "game/model/player/PlayerMgr.h"
#include "game/screens/player/Celebrations.h"
#include "game/screens/player/ExteriorController.h"
#include "game/screens/player/GainViewController.h"
#include "game/screens/player/PlayerInfoController.h"
#include "game/screens/player/PlayerReviewController.h"
#include "game/ui/pages.h"

namespace
{
template <class Page>
Ref<UIViewController> ofPlayer(ObjectId player)
{
    return make<Page>(player.ObjectID ? player.ObjectID : playerMgr().GetPlayerid());
}
}

void playerScreens()
{
    addPages({
        {"PlayerInfoController", ofPlayer<PlayerInfoController>},
        {"PlayerReviewController", ofPlayer<PlayerReviewController>},
        {"ExteriorController", plainPage<ExteriorController>},
        {"GainViewController", plainPage<GainViewController>},
    });
    celebrations(); // they listen from now on
}
