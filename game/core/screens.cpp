#include "game/core/screens.h"
#include "engine/base/Log.h"

Screens &screens()
{
    static Screens instance{
        .showMessage = [](const MessageBox &box) { logLine("message: " + box.title + ": " + box.content); },
        .showToast = [](const std::string &title,
                        const std::string &text) { logLine("toast: " + title + ": " + text); },
        .showAllyToast = [](const std::string &title, const std::string &text,
                            int) { screens().showToast(title, text); },
        .showTip = [](const std::string &text) { logLine("tip: " + text); },
        .showGains =
            [](const std::vector<Screens::Gain> &gains) {
                for (const Screens::Gain &gain : gains)
                    logLine("gained: " + std::to_string(gain.objectid) + " x " + std::to_string(gain.count));
            },
        .startWaiting = [] {},
        .stopWaiting = [] {},
        .startLoading = [](const std::string &text) { logLine("loading: " + text); },
        .stopLoading = [] {},
        .checkFingerprint = [] {},
        .openRecharge = [] { logLine("page: recharge"); },
        .openGetResource = [](int category) { logLine("page: get more of " + std::to_string(category)); },
        .openSpeedUp = [](const auto &) { logLine("page: speed up"); },
    };
    return instance;
}
