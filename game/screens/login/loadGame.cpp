/*
 * Puts up the loading indicator, starts bringing in the texture groups with a percentage on show,
 * and then requests the data of the main scene.
 */
#include "game/screens/login/loadGame.h"
#include "game/core/text/I18n.h"
#include "game/model/login/RequestMainSceneData.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/effects/LoadingIndicatorLayer.h"

void loadGame(const std::vector<std::string> &groups, std::function<void()> done)
{
    LoadingIndicatorLayer::start({.text = i18n("loading_texture")});
    resLoadMgr().ReloadBeginTexture(groups, std::move(done), [](int loaded, int total) {
        // Whole per cent, rounded down: 1 of 3 gives 100 / 3, shown as 33%.
        LoadingIndicatorLayer::start({.text = std::to_string(loaded * 100 / total) + "%",
                                      .showtips = true,
                                      .CurNum = loaded,
                                      .TotalNum = total});
    });
    RequestMainSceneData();
}
