/*
 * Registers a callback that posts the first caught error, enciphered, along with the edition and
 * the player's number. Later errors are dropped by a flag that lives inside the callback.
 */
#include "game/app/launcher/CrashReport.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/Phone.h"
#include "game/core/Launcher.h"
#include "game/core/gNetAddress.h"
#include "game/core/global.h"
#include <string>

namespace
{
constexpr const char *edition = "799";
// Sent in place of a player number that is still 0.
constexpr std::int64_t nobody = 9999999;

std::string reportText(const CaughtError &error)
{
    // Frames the report above and below. The number in brackets is the stored package, or 1 where
    // none is stored.
    const std::string line = std::string(40, '-') + (phone().isAndroid() ? "android" : "ios") +
                             phone().appVersion() + "(" + preferences().text(BACKGROUND_PKG_CLI_KEY, "1") +
                             ")";
    return line + "\nERROR: " + error.message + "\n\n" + error.trace + "\n" + line;
}
}

void reportFirstError()
{
    onCaughtError([sent = false](const CaughtError &error) mutable {
        // The flag is set before the report is built, so an error raised while sending can't start
        // a second report.
        if (std::exchange(sent, true))
            return;
        const std::int64_t player = global().playerid ? global().playerid : nobody;
        httpPost(gNetAddress::SEND_ERROR_HTTP(),
                 {{"v", edition}, {"p", std::to_string(player)}, {"m", encipher(reportText(error))}}, nullptr)
            .detach();
    });
}
