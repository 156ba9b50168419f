/*
 * Asks for the newest package number of a server, fetches what lies between it and the packages at
 * hand, and ends with a message that restarts the game. The constructor starts the chain, and each
 * answer sends the next request. The answers use this object, so it must live as long as they may
 * come.
 */
#include "game/app/launcher/spare/CheckVersion.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Zip.h"
#include "engine/net/Http.h"
#include "game/app/launcher/LauncherScene.h"
#include "game/core/Launcher.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/login/ServerMgr.h"
#include <cstdlib>

namespace
{
constexpr double patience = 10;

HttpRequest to(std::string url)
{
    HttpRequest request;
    request.url = std::move(url);
    request.patience = patience;
    return request;
}
}

CheckVersion::CheckVersion()
{
    // Server 0 means none, and sid keeps its 1.
    if (const int current = serverMgr().GetCurrentServerID())
        sid = current;
    // Without an address of its own a channel has no such check.
    if (!Launcher.installedPath.empty() && Launcher.bgk_ver_url != Launcher.bgk_url &&
        !Launcher.bgk_ver_url.empty())
        _checkUpdate();
}

void CheckVersion::_checkUpdate()
{
    folder.open(Launcher.publicKey());
    auto list = folder.list();
    if (!list)
        list = FileList::parse(readFile(Launcher.installedPath + LauncherTable::fListName).value_or(""));
    if (!list)
        return;
    // If the list holds 5, packages 6 and 7 are there and the server answers 9, then 8 and 9 are
    // fetched.
    const std::int64_t local = folder.lastPackage(list->bgkVersion);
    request = httpSend(to(fillText(Launcher.bgk_ver_url, {sid})), [this, local](const HttpResponse &answer) {
        // A failed answer, or one that starts with no number, gives 0 and ends the check.
        newest = answer.ok() ? std::strtoll(answer.body.c_str(), nullptr, 10) : 0;
        if (newest <= local)
            return;
        setPackageNumber(BACKGROUND_PKG_SER_KEY, newest);
        _downloadpkg(local + 1);
    });
}

void CheckVersion::_downloadpkg(std::int64_t number)
{
    request =
        httpSend(to(fillText(Launcher.bgk_url, {sid, number})), [this, number](const HttpResponse &answer) {
            Zip archive(answer.body);
            // Packages taken before this one stay in the folder, so a later check counts on from
            // them.
            if (!answer.ok() || !folder.takePackage(number, archive))
                return;
            setPackageNumber(BACKGROUND_PKG_CLI_KEY, number);
            preferences().flush();
            if (number < newest)
                _downloadpkg(number + 1);
            else
                _endUpdate();
        });
}

void CheckVersion::_endUpdate()
{
    MessageBox box;
    box.title = i18n("tip_default_title");
    box.content = i18n("tip_new_bg_download");
    // Nothing here unpacks the packages; they are only stored.
    box.callback = restartGame;
    box.hideCloseBtn = true;
    screens().showMessage(box);
}
