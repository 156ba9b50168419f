#pragma once
#include "engine/base/Subscription.h"
#include "engine/net/Http.h"
#include "game/app/launcher/UpdateFolder.h"
#include "game/core/Launcher.h"
#include <functional>
#include <future>
#include <optional>
#include <string>
#include <vector>

class Zip;

// Brings the game's data up to date before it starts: asks the update server for its version, fetches what is
// newer, checks it and lays it over the installed data. It knows no pictures: the launcher scene (or a test)
// shows what it says.
class LauncherUpdate
{
public:
    // What the player sees.
    struct Shown {
        std::string status; // a key of the texts
        bool progress = false;
        double percent = 0;
    };

    std::function<void()> laid; // there are other data from now on, also for the launcher's own words
    std::function<void(const Shown &)> changed;
    std::function<void()> ended; // nothing more is fetched
    std::function<void()> enter; // the data are in their places: start the game

    double downloadPatience = 10; // seconds without a byte

    // Lays what earlier updates brought over the installed data. Asks nobody.
    void open();
    void start();
    // The game gets other data than those that came with the app.
    bool isUpdated() const;

    static void askForNewApp();
    // A game may go on while its server begins anew, with what was published since: other prices, perhaps.
    static Subscription whenServerHasChanged(std::function<void()> told);

private:
    void beginAgain();
    void lookForUpdates();
    void useNewestData();
    void requestVersion(std::string L_ChannelUrl::*address);
    void readVersion(const std::string &body);
    void alertUpdateErrView();
    void offerRetry(const char *reason, std::function<void()> step);

    void requestLauncher();
    bool takeLauncher(const std::string &archive);
    void useNextAddresses();
    bool isInstalledTurn() const { return failures / 2 % 2; } // of the addresses that came with the app
    void resumeResources();
    void updateResources();
    void requestResources();
    bool takeResources(std::string archive);

    void updatePackages();
    void requestPackage(std::int64_t number);

    void goOnWithoutForeign();
    void endUpdate(bool successed);
    void leave();
    void baseVersionDifferent();
    void enterGame();

    void download(const std::string &url, std::function<void(const HttpResponse &)> answer);
    // Unpacking and checking take longer than a frame.
    void inBackground(std::function<bool()> work, std::function<void(bool)> then);
    // Tries again after a pause that grows with each failure in a row; on a full phone when the player says
    // so.
    void later(std::function<void()> step);
    void show(const std::string &status);
    void tell(const char *event, const char *data);

    UpdateFolder folder;
    std::optional<FileList> installed, current;
    std::optional<FileList> program;                             // what was published when it was built
    std::vector<std::string> missing;                            // files that the new version still needs
    std::int64_t version = 0, bgk_version = 0, config_value = 0; // the server's
    std::string theirFiles;       // the code of those by which the server plays
    std::string unfinishedUrl;    // with which an earlier start asked for files in vain
    std::int64_t lastPackage = 1; // that is there
    bool fetched = false;         // something that isn't laid over the installed data yet
    bool beganAnew = false;       // once a start, whatever comes of it
    int curReUpdateCount = 0;     // failed version requests in a row
    int requestTime = 0;          // archives in a row that came without their file
    int failures = 0;             // downloads in a row that failed
    Shown shown;
    Subscription request, pause, alert, frame;
    std::future<bool> busy; // last: it ends before what it works with
};
