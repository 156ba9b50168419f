/*
 * Turns the command line into settings and then shows either the whole game behind its launcher or
 * a single layout, gallery or sample page. readOptions checks the words, runGame copies them into
 * the settings, and start reads its choices from there once the app calls it. The folders are set
 * first, then the settings, then the language, and only then are the texts loaded.
 */
#include "game/app/runGame.h"
#include "engine/app/App.h"
#include "engine/base/dice.h"
#include "engine/base/find.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/layout/Layouts.h"
#include "engine/net/Url.h"
#include "engine/phone/StandIn.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/app/ZalApp.h"
#include "game/app/gallery/gallery.h"
#include "game/app/gallery/samplePages.h"
#include "game/app/launcher/CrashReport.h"
#include "game/app/launcher/LauncherScene.h"
#include "game/core/Launcher.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/ui/AlertView.h"
#include <algorithm>
#include <cstdlib>
#include <deque>
#include <filesystem>
#include <iostream>
#include <map>
#include <optional>
#include <random>
#include <sstream>
#include <stdexcept>

namespace
{

// Also the table of options: readOptions looks each word up in this text, so an option needs two
// spaces before its name and one after it to be accepted with a separate value.
constexpr const char *help = R"(kingdom [--option value ...]
  --language en|ar|zh|hk   the game's language
  --size 640x1136          the window's size
  --server HOST:PORT       where the list of game servers is
  --open_id NAME           the account; "second" has two roles
  --new-world              ./play begins a new kingdom; world=FILE names where it is kept
  --tap NAME,NAME          taps each part of the screen until the next one is there, and then ends
  --layout NAME            shows one layout file only
  --page gallery           shows the game's widgets with sample data
  --tab 1 to 14            ... and which of them
  --page NAME              shows a page of the game to a sample player; an unknown name tells which there are
  --picture FILE.png       no window: writes the screen to a file and ends
  --after SECONDS          ... after so much time
These and other settings can also be given as setting=value, or stand in the player's settings.json.
)";

const std::map<std::string, LanguageType> languages = {{"en", LanguageType::ENGLISH},
                                                       {"ar", LanguageType::ARABIC},
                                                       {"zh", LanguageType::CHINESE},
                                                       {"hk", LanguageType::TRADITIONALCHINESE}};

using Options = std::map<std::string, std::string>;

void checkPage(const std::string &wanted)
{
    // Gathers the names while it searches, so that the message can list them by feature if the
    // page isn't found.
    std::string all = "gallery";
    for (const auto &[feature, names] : samplePageNames()) {
        if (std::ranges::count(names, wanted))
            return;
        all += "\n  " + feature + ":";
        for (const std::string &name : names)
            all += " " + name;
    }
    // The gallery is shown by start itself and needn't be among the sample pages.
    if (wanted != "gallery")
        throw std::invalid_argument("there is no page " + wanted + ", but " + all);
}

// Written as 640x1136.
std::optional<Size> windowSize(const std::string &text)
{
    int width, height;
    // Both numbers must be there and above zero: "640" and "640x0" give nothing.
    if (std::sscanf(text.c_str(), "%dx%d", &width, &height) != 2 || width <= 0 || height <= 0)
        return std::nullopt;
    return Size{double(width), double(height)};
}

void checkValues(const Options &options)
{
    // An option that wasn't given passes. isKnown may give a bool or, like windowSize, an
    // optional, since it is only tested for true.
    const auto refuse = [&](const std::string &name, const auto &isKnown) {
        const auto value = options.find(name);
        if (value != options.end() && !isKnown(value->second))
            throw std::invalid_argument("there is no " + name + " " + value->second);
    };
    refuse("language", [](const std::string &language) { return languages.contains(language); });
    refuse("size", windowSize);
    // Looks in the search folders, which must therefore be set before the options are read.
    refuse("layout", [](const std::string &layout) { return files().exists(layout + ".csb"); });
    if (options.contains("page"))
        checkPage(options.at("page"));
}

// "--option value", or "setting=value" for any setting; throws at anything else.
Options readOptions(const std::vector<std::string> &words)
{
    Options options;
    for (std::size_t i = 0; i < words.size(); ++i) {
        // The first equals sign divides, so "a=b=c" sets a to "b=c".
        const std::size_t equals = words[i].find('=');
        // The spaces around the word make it match whole names only: "--tab" is found, "--ta"
        // isn't. The next word is taken as the value whatever it looks like.
        if (std::string(help).find("  " + words[i] + " ") != std::string::npos && i + 1 < words.size()) {
            options[words[i].substr(2)] = words[i + 1];
            ++i;
        } else if (equals != std::string::npos)
            options[words[i].substr(0, equals)] = words[i].substr(equals + 1);
        else
            throw std::invalid_argument(words[i] + " is no option, or lacks its value");
    }
    checkValues(options);
    return options;
}

// An account that is named plays on a phone of its own, beside others on this machine. The first one is the
// host's, who plays on at his server by naming it.
std::string ownFolder(const Options &options)
{
    const std::string account = valueIn(options, "open_id");
    // "second" gives "-second", which runGame appends to the folder's name. The encoding keeps a
    // slash in an account from making a folder within a folder.
    return account.empty() || account == "player1" ? "" : "-" + urlEncode(account);
}

const Node *touchable(const std::string &name)
{
    const Node *part = stage().scene()->find(name);
    // A part that is hidden or takes no touch counts as absent, so tapThrough goes on waiting for
    // it.
    return part && part->isVisible() && part->isTouchEnabled() ? part : nullptr;
}

void tapThrough(const std::string &names)
{
    std::deque<std::string> left;
    std::istringstream list(names);
    for (std::string name; std::getline(list, name, ',');)
        left.push_back(name);
    // The list is the step's own copy and shrinks from call to call. With "a,b,c" it taps a until
    // b can be touched, then b until c can.
    const auto step = [left]() mutable {
        // Asked before the tap, so that a part isn't tapped once more when the next one has come.
        if (left.size() > 1 && touchable(left[1]))
            left.pop_front();
        const Node *part = touchable(left.front());
        if (!part)
            return;
        // The last name is only waited for and never tapped.
        if (left.size() == 1)
            return app().quit();
        const Vec2 point = part->worldBox().center();
        stage().touch(TouchPhase::Began, 0, point);
        stage().touch(TouchPhase::Ended, 0, point);
    };
    // Detached because nothing here keeps the subscription, and the steps must go on after this
    // function returns.
    scheduler().every(0.5, step).detach();
}

void start(const std::string &assets)
{
    // A layout goes before a page, and a page before the game. Each of them returns, so the
    // launcher isn't started for them.
    if (const std::string layout = settings().text("layout"); !layout.empty())
        return showAlone([&] { return layouts().make(layout + ".csb"); });
    if (settings().text("page") == "gallery")
        return showAlone([] { return makeGallery(int(settings().integer("tab", 1))); });
    if (const std::string page = settings().text("page"); !page.empty())
        return void(showSamplePage(page));

    // The installed list is looked for under this path, so it is set before the launcher runs.
    Launcher.installedPath = assets;
    drawAlerts();
    if (const std::string names = settings().text("tap"); !names.empty())
        tapThrough(names);
    standIn().text = [](const std::string &key) { return i18n(key); };
    standIn().accounts = {"player1", "player2", "second"};
    standIn().leave = [] { app().quit(); };
    reportFirstError();
    // Says what follows the launcher before the launcher gets its chance to end.
    afterLauncher([] { ZalApp().run(); });
    runLauncher();
}

}

int runGame(const std::vector<std::string> &words)
{
    // Wins over all other words, even wrong ones, because none has been checked yet.
    if (std::ranges::count(words, "--help")) {
        std::cout << help;
        return 0;
    }
    // The data lie beside the program itself, so it can be started from any folder.
    const std::string assets = std::filesystem::canonical("/proc/self/exe").parent_path() / "assets/";
    files().setSearchFolders({assets});
    Options options;
    try {
        options = readOptions(words);
    } catch (const std::invalid_argument &mistake) {
        std::cerr << mistake.what() << "\n--help names all options\n";
        return 2;
    }
    if (!options.contains("picture")) // a picture is taken of a fresh phone
        files().setWritableFolder(userDataFolder("kingdom" + ownFolder(options)));
    // The option is called server, but the setting behind it is web_host.
    for (const auto &[name, value] : options)
        settings().set(name == "server" ? "web_host" : name, value);

    // Asks the settings and not the options, since the language may also come from the player's
    // settings file. An unknown one leaves the preference as it was.
    if (const auto *language = findIn(languages, settings().text("language")))
        preferences().set("DefaultLanguage", int(*language));
    i18n.load();
    setGameLanguage();

    App::Options window;
    window.icon = assets + "icon.png";
    window.picture = settings().text("picture");
    // One second unless told otherwise; text that is no number gives 0.
    window.pictureAfter = std::atof(settings().text("after", "1").c_str());
    window.inRealTime = settings().text("layout").empty() && settings().text("page").empty();
    // Only the game itself gets a random seed; a single layout or page leaves the dice as they
    // are.
    if (window.inRealTime)
        dice().seed(std::random_device{}());
    window.window = windowSize(settings().text("size"));
    // The callback refers to assets in this function, so it may be called only until run returns.
    return app().run(window, [&] { start(assets); });
}
