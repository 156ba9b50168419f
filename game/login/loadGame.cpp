/*
 * Puts up the loading indicator, hands the texture groups and done to the loader, and sends the
 * scene's first requests.
 */
#include "game/login/loadGame.h"
#include "game/effects/LoadingIndicatorLayer.h"
#include "game/login/RequestMainSceneData.h"
#include "game/resources/ResLoadMgr.h"
#include "game/text/I18n.h"

void loadGame(const std::vector<std::string> &groups, std::function<void()> done)
{
    LoadingIndicatorLayer::start({.text = i18n("loading_texture")});
    resLoadMgr().ReloadBeginTexture(groups, std::move(done), [](int loaded, int total) {
        // Whole percents, rounded down: 3 of 8 gives 300 / 8 = 37%.
        LoadingIndicatorLayer::start({.text = std::to_string(loaded * 100 / total) + "%",
                                      .showtips = true,
                                      .CurNum = loaded,
                                      .TotalNum = total});
    });
    RequestMainSceneData();
}
