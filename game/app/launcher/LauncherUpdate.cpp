#include "game/app/launcher/LauncherUpdate.h"
#include "engine/base/Log.h"
#include "engine/draw/Texture.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include "engine/files/Preferences.h"
#include "engine/files/Zip.h"
#include "engine/net/Url.h"
#include "engine/phone/Phone.h"
#include "engine/time/Scheduler.h"
#include "game/core/Launcher.h"
#include "game/core/text/I18n.h"
#include <algorithm>
#include <charconv>
#include <chrono>
#include <filesystem>
#include <nlohmann/json.hpp>

namespace
{
constexpr int mostVersionRetries = 5, mostEmptyPackages = 3;
constexpr double versionTimeout = 5, longestPause = 10;
constexpr std::size_t longestAddress = 7000; // web servers take no longer ones
constexpr const char *noRoom = "STR_LCHER_NO_ROOM";

// The number after "name": in the version file.
std::optional<std::int64_t> member(const std::string &body, const std::string &name)
{
    const std::string start = '"' + name + "\":";
    for (std::size_t at = 0; (at = body.find(start, at)) != std::string::npos;) {
        at += start.size();
        std::int64_t number = 0;
        if (at < body.size() && std::isdigit(static_cast<unsigned char>(body[at])) &&
            std::from_chars(&body[at], body.data() + body.size(), number).ec == std::errc())
            return number;
    }
    return std::nullopt;
}

HttpRequest versionQuestion(const std::string &address)
{
    HttpRequest question;
    question.url = address;
    question.timeout = versionTimeout;
    question.mostBytes = 1 << 16;
    return question;
}

// By which the server played when this game began.
std::optional<std::int64_t> itsVersion, itsPackage;

// Data belong to the program that they were built with, or to all where none is named. What its own publisher
// had before is for an older one.
bool isFor(const std::optional<FileList> &program, std::int64_t version, const std::string &theirs)
{
    return !program || ((theirs.empty() || theirs == program->program) &&
                        (Launcher.publicKey() != program->publisher || version >= program->version));
}

// An update may have brought wrong addresses, and what puts them right would have to come from there. So
// those that came with the app take turns with them.
void useInstalledAddresses()
{
    const auto table = readFile(Launcher.installedPath + "tables/L_ChannelUrl.csv");
    guarded([&] { Launcher.init(table.value_or("")); });
}

void usePublishedAddresses()
{
    guarded([] { Launcher.init(); });
}

// The list tells how the app's own files were built.
void lookAtFiles(FileList &installed)
{
    for (auto &[name, code] : installed.fileInfoList)
        code = fileCode(readFile(Launcher.installedPath + name).value_or(""));
}

// As a copy does that was cut off, which also has one that ends in the middle.
bool lacksFiles(const FileList &list)
{
    return std::ranges::any_of(list.fileInfoList, [](const auto &file) {
        const auto path = files().find(file.first);
        return (!path || std::filesystem::file_size(*path) == 0) && file.second != fileCode("");
    });
}

void alertDataFault()
{
    phone().alert.show(i18n("UPDATE_ERR_TITLE"), i18n("update_progress_false"), {i18n("UPDATE_title_sure")},
                       nullptr);
}

// What was fetched is damaged, on the way or on the phone.
void fetchAnewNextTime(UpdateFolder folder)
{
    folder.clear();
    phone().alert.show(i18n("UPDATE_ERR_TITLE"), i18n("STR_LCHER_DAMAGED_DATA"), {i18n("UPDATE_title_sure")},
                       [](int) { phone().outside.leaveGame(); });
}
}

void LauncherUpdate::open()
{
    files().setSearchFolders({Launcher.installedPath});
    useInstalledAddresses();
    folder.open(Launcher.publicKey());
    const std::string list = readFile(Launcher.installedPath + LauncherTable::fListName).value_or("");
    const std::string built = readFile(Launcher.installedPath + "program").value_or("");
    installed = FileList::parse(list);
    program = FileList::parse(built);
    if (!installed && program) { // a copy lacks its list
        installed = FileList{1, 1, program->fileInfoList};
        lookAtFiles(*installed); // the host may have published since
    }

    // What was fetched for another app, or laid over other data than it now brings, is of no use.
    const std::string app = phone().appVersion(), data = fileCode(list + built);
    if (preferences().text("AppVersionCache", app) != app || preferences().text("AppDataCache") != data)
        folder.clear();
    preferences().set("AppVersionCache", app);
    preferences().set("AppDataCache", data);
    preferences().flush();

    current = folder.list();
    if (!current)
        current = installed;
    if (current)
        lastPackage = folder.layPackages(current->bgkVersion);
    useNewestData();
}

void LauncherUpdate::useNewestData()
{
    setPackageNumber(BACKGROUND_PKG_CLI_KEY, lastPackage);
    files().setSearchFolders(folder.searchFolders(Launcher.installedPath));
    usePublishedAddresses(); // others may have come
    if (laid)
        laid();
}

bool LauncherUpdate::isUpdated() const
{
    return current &&
           (!installed || current->version > installed->version || lastPackage > installed->bgkVersion);
}

void LauncherUpdate::start()
{
    if (Launcher.id.empty()) // no server is meant for this build
        return show("STR_LCHER_FAULTY_APP");
    show("STR_LCHER_HAS_UPDATE");
    if (folder.lackedRoom()) // for what was fetched before
        return offerRetry(noRoom, [this] { beginAgain(); });
    if (!current)
        return endUpdate(false);
    // A damaged file may have kept him out, or a picture was missing. To read them all takes a while, so
    // nobody else waits for it.
    const bool isWhole = preferences().flag(GOT_IN_KEY, true) && !preferences().flag(UNREADABLE_KEY);
    preferences().set(UNREADABLE_KEY, false);
    inBackground(
        [this, isWhole] {
            if (installed && (!isWhole || lacksFiles(*current)))
                lookAtFiles(*installed);
            return folder.repair(installed.value_or(FileList()), isWhole);
        },
        [this](bool wasDamaged) {
            if (wasDamaged && !std::exchange(beganAnew, true))
                return beginAgain();
            lookForUpdates();
        });
}

void LauncherUpdate::lookForUpdates()
{
    if (!Launcher.isUpdate)
        return enterGame();
    tell("RequestVersion", "NO1");
    requestVersion(&L_ChannelUrl::versionUrl);
}

void LauncherUpdate::beginAgain()
{
    open();
    start();
}

void LauncherUpdate::requestVersion(std::string L_ChannelUrl::*address)
{
    request = httpSend(versionQuestion(Launcher.*address), [this, address](const HttpResponse &answer) {
        if (answer.ok() && member(answer.body, "version") && member(answer.body, "bgk_version") &&
            member(answer.body, "config_value"))
            return readVersion(answer.body);
        if (++curReUpdateCount <= mostVersionRetries) {
            tell("RequestVersionRetry", "NO1");
            return requestVersion(address);
        }
        curReUpdateCount = 0;
        const std::string asked = Launcher.*address;
        useInstalledAddresses();
        if (Launcher.*address != asked)
            return requestVersion(address);
        alertUpdateErrView();
        tell("RequestVersionFail", "NO1");
        // What he reads in the window doesn't say that a friend who hosts the game has yet to start it.
        logError("no game server answers at " + urlOrigin(asked) + "; its host starts it with ./play");
    });
}

void LauncherUpdate::alertUpdateErrView()
{
    offerRetry("UPDATE_ERR_1", [this] {
        usePublishedAddresses();
        requestVersion(&L_ChannelUrl::versionUrl_reser);
    });
}

void LauncherUpdate::offerRetry(const char *reason, std::function<void()> step)
{
    const auto wanted = std::make_shared<bool>(true);
    alert = Subscription(wanted);
    phone().alert.show(i18n("UPDATE_ERR_TITLE"), i18n(reason), {i18n("UPDATE_ERR_OK")},
                       [wanted, step = std::move(step)](int) {
                           if (*wanted)
                               step();
                       });
}

void LauncherUpdate::readVersion(const std::string &body)
{
    curReUpdateCount = 0;
    version = *member(body, "version");
    bgk_version = *member(body, "bgk_version");
    config_value = *member(body, "config_value");
    itsVersion = version;
    itsPackage = bgk_version;
    tell("RequestVersionSuccess", "NO1");
    // The signed list decides for whom a version is. Our own server says so at once, which saves the fetch.
    const auto played = parseJson(body).value_or(nlohmann::json());
    theirFiles = jsonText(played, "files");
    const std::string publisher = jsonText(played, "publisher");
    if (!publisher.empty() &&
        (publisher != Launcher.publicKey() || !isFor(program, version, jsonText(played, "program"))))
        return goOnWithoutForeign();

    const bool wasCutOff = !preferences().flag("download_res", true);
    if (current->version < version) {
        shown.progress = true;
        if (wasCutOff && folder.resume(version))
            return resumeResources();
        show("STR_LCHER_UPD_LAUNCHER_TEXT");
        return requestLauncher();
    }
    if (wasCutOff) {
        folder.cancel(); // the server took back an update that was never finished
        preferences().set("download_res", true);
    }
    updatePackages();
}

Subscription LauncherUpdate::whenServerHasChanged(std::function<void()> told)
{
    if (!itsVersion) // nobody was asked
        return {};
    return httpSend(
        versionQuestion(Launcher.versionUrl), [told = std::move(told)](const HttpResponse &answer) {
            const auto version = member(answer.body, "version"), package = member(answer.body, "bgk_version");
            if (answer.ok() && version && package && (version != itsVersion || package != itsPackage))
                told();
        });
}

void LauncherUpdate::requestLauncher()
{
    download(Launcher.updateUrl + LauncherTable::lcherZipName_new, [this](const HttpResponse &answer) {
        if (answer.ok() && takeLauncher(answer.body)) {
            if (isFor(program, folder.next().version, folder.next().program)) {
                useNextAddresses();
                return updateResources();
            }
            folder.cancel();
            return goOnWithoutForeign();
        }
        tell("DownLoadLaunchFailRestart", "NO2");
        if (!Launcher.updateUrl_reserve.empty())
            Launcher.updateUrl = Launcher.updateUrl_reserve;
        if (answer.ok() && folder.isForeign()) // which may be a mix-up: the server itself is well
            return ++requestTime > mostEmptyPackages ? goOnWithoutForeign() : requestLauncher();
        later([this] { requestLauncher(); });
    });
}

bool LauncherUpdate::takeLauncher(const std::string &bytes)
{
    tell("DownLoadLaunchSuccess", "NO2");
    Zip archive(bytes);
    if (!folder.begin(archive) || folder.next().version < current->version) {
        logError("the launcher archive is refused" +
                 (archive.problem().empty() ? "" : ": " + archive.problem()));
        return false;
    }
    tell("DownLoadLaunch", "NO2");
    return true;
}

void LauncherUpdate::useNextAddresses()
{
    const auto table = Zip(folder.nextLauncherPackage()).read("L_ChannelUrl.csv");
    if (table && !isInstalledTurn())
        guarded([&] { Launcher.init(*table); });
}

void LauncherUpdate::resumeResources()
{
    useNextAddresses();
    unfinishedUrl = preferences().text("download_res_url");
    updateResources();
}

void LauncherUpdate::updateResources()
{
    if (Launcher.isAppTooOld())
        return baseVersionDifferent();
    if (folder.next().version == current->version) {
        folder.cancel();
        return updatePackages();
    }
    inBackground(
        [this] {
            missing = folder.missingFiles(installed.value_or(FileList()));
            return missing.empty() && folder.install();
        },
        [this](bool installed) {
            if (!missing.empty())
                return requestResources();
            if (!installed)
                return later([this] { beginAgain(); });
            preferences().set("download_res", true);
            current = folder.next();
            lastPackage = folder.lastPackage(current->bgkVersion);
            fetched = true;
            updatePackages();
        });
}

void LauncherUpdate::requestResources()
{
    show("STR_LCHER_UPDATING_RES_TEXT");
    std::string url;
    const auto ask = [&] {
        url = fillText(Launcher.request_res_zip, {urlEncode(nlohmann::json(missing).dump())});
    };
    for (ask(); url.size() > longestAddress && missing.size() > 1; ask())
        missing.resize(missing.size() / 2); // the others have their turn when these are there
    if (!unfinishedUrl.empty())
        url = std::exchange(unfinishedUrl, "");
    preferences().set("download_res_url", url);
    preferences().set("download_res", false);
    preferences().flush();
    const auto retry = [this] {
        tell("DownloadResFailRestart", "NO3");
        later([this] { requestLauncher(); }); // a still newer version may have come in the meantime
    };
    download(url, [this, retry](const HttpResponse &answer) {
        if (!answer.ok())
            return retry();
        inBackground([this, bytes = answer.body]() mutable { return takeResources(std::move(bytes)); },
                     [this, retry](bool whole) {
                         if (!whole)
                             return retry();
                         failures = 0;
                         tell("DownloadResSuccess", "NO3");
                         updateResources();
                     });
    });
}

bool LauncherUpdate::takeResources(std::string bytes)
{
    Zip archive(std::move(bytes));
    bool whole = true;
    for (const std::string &name : missing) {
        const auto content = archive.read(name);
        whole = content && folder.takeFile(name, *content) && whole;
    }
    if (!whole)
        logError("files of the update are missing or damaged");
    return whole;
}

void LauncherUpdate::updatePackages()
{
    if (installed)
        setPackageNumber(BACKGROUND_BEGIN_BGK_KEY, installed->bgkVersion);
    setPackageNumber(BACKGROUND_PKG_CLI_KEY, lastPackage);
    if (lastPackage >= bgk_version)
        return endUpdate(true);

    shown.progress = true;
    show("STR_LCHER_UPDATING_SRC_TEXT");
    setPackageNumber(BACKGROUND_PKG_SER_KEY, bgk_version);
    requestPackage(lastPackage + 1);
}

void LauncherUpdate::requestPackage(std::int64_t number)
{
    download(fillText(Launcher.bgk_url, {1, number}), [this, number](const HttpResponse &answer) {
        if (!answer.ok()) {
            tell("DownloadSrcFailRestart", "NO4");
            if (!Launcher.bgk_url_reserve.empty())
                Launcher.bgk_url = Launcher.bgk_url_reserve;
            return later([this] { updatePackages(); });
        }
        tell("DownloadSrcSuccess", "NO4");
        Zip archive(answer.body);
        if (folder.takePackage(number, archive)) {
            requestTime = failures = 0;
            lastPackage = number;
            fetched = true;
            setPackageNumber(BACKGROUND_PKG_CLI_KEY, number);
            preferences().flush();
            return number < bgk_version ? requestPackage(number + 1) : endUpdate(true);
        }
        if (++requestTime > mostEmptyPackages)
            return folder.isForeign() ? goOnWithoutForeign() : alertDataFault();
        if (folder.isForeign())
            return requestPackage(number);
        later([this, number] { requestPackage(number); });
    });
}

// Who plays on a friend's server, which publishes for the friend's own build, isn't kept out, nor is who has
// built his game anew while his server runs on. While both have the same data there is nothing to tell.
void LauncherUpdate::goOnWithoutForeign()
{
    if (theirFiles != folder.withPackages(*current).filesCode())
        phone().alert.show(i18n("tip_default_title"), i18n("STR_LCHER_FOREIGN_DATA"),
                           {i18n("UPDATE_title_sure")}, nullptr);
    theirFiles.clear();
    endUpdate(false);
}

void LauncherUpdate::endUpdate(bool successed)
{
    if (successed) {
        preferences().set("appVersion", std::to_string(config_value));
        preferences().set("version", std::to_string(version));
    }
    if (!std::exchange(fetched, false))
        return leave();
    inBackground(
        [this] {
            lastPackage = folder.layPackages(current->bgkVersion);
            return !folder.lackedRoom();
        },
        [this](bool laid) {
            if (!laid)
                return offerRetry(noRoom, [this] { beginAgain(); });
            useNewestData();
            leave();
        });
}

void LauncherUpdate::leave()
{
    if (Launcher.isAppTooOld())
        return baseVersionDifferent();
    // Ann copies her built game for Bob, with its key. Both change it and publish a version 7. Bob joins
    // Ann's server: by the numbers he has all, by the files he hasn't, and he begins anew.
    if (!theirFiles.empty() && theirFiles != folder.withPackages(*current).filesCode() &&
        !std::exchange(beganAnew, true)) {
        folder.clear();
        return beginAgain();
    }
    enterGame();
}

void LauncherUpdate::baseVersionDifferent()
{
    if (Launcher.CHID == LauncherCHID::huawei)
        return enterGame();
    if (ended)
        ended();
    folder.clear();
    shown.progress = false;
    show("STR_LCHER_NEW_BASE_VERSION_TITLE"); // also for those who come back without it
    askForNewApp();
}

void LauncherUpdate::askForNewApp()
{
    phone().alert.show(i18n("STR_LCHER_NEW_BASE_VERSION_TITLE"), i18n("STR_LCHER_NEW_BASE_VERSION"),
                       {i18n("STR_LCHER_NEW_BASE_VERSION_BUTTOM_LABEL")},
                       [](int) { phone().outside.openAddress(Launcher.downloadUrl); });
}

void LauncherUpdate::enterGame()
{
    if (ended)
        ended();
    preferences().set("unzip", true);
    preferences().set(GOT_IN_KEY, false);
    preferences().flush();
    // Not from inside of whatever led here: the game takes the launcher off the screen.
    pause =
        scheduler().after(0, [start = enter, folder = isUpdated() ? std::optional(folder) : std::nullopt] {
            try {
                if (start)
                    start();
            } catch (...) { // data that the game can't read
                if (folder)
                    fetchAnewNextTime(*folder);
                else
                    alertDataFault();
                throw;
            }
        });
}

void LauncherUpdate::download(const std::string &url, std::function<void(const HttpResponse &)> answer)
{
    HttpRequest archive;
    archive.url = url;
    archive.patience = downloadPatience;
    archive.mostBytes = 256 << 20;
    shown.percent = 0;
    show(shown.status);
    archive.progress = [this](std::uint64_t received, std::uint64_t total) {
        shown.percent = total ? std::min(100., 100. * double(received) / double(total)) : 0;
        show(shown.status);
    };
    request = httpSend(std::move(archive), std::move(answer));
}

void LauncherUpdate::inBackground(std::function<bool()> work, std::function<void(bool)> then)
{
    busy = std::async(std::launch::async, std::move(work));
    frame = scheduler().everyFrame([this, then = std::move(then)](double) {
        if (busy.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
            return;
        frame.end();
        bool done = false;
        guarded([&] { done = busy.get(); });
        then(done);
    });
}

void LauncherUpdate::later(std::function<void()> step)
{
    if (folder.lackedRoom()) {
        requestTime = 0;
        return offerRetry(noRoom, std::move(step));
    }
    pause = scheduler().after(std::min(longestPause, double(1 << std::min(failures, 4))), std::move(step));
    if (++failures % 2 == 0)
        isInstalledTurn() ? useInstalledAddresses() : usePublishedAddresses();
}

void LauncherUpdate::show(const std::string &status)
{
    shown.status = status;
    if (changed)
        changed(shown);
}

void LauncherUpdate::tell(const char *event, const char *data)
{
    phone().analytics.event(event, data);
}
