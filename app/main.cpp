/*
 * Turns the command line into window options, prepares the folders, settings, language and texts,
 * and then gives the app a function that fills the stage. App::run() calls that function once the
 * window is there, so nothing that needs the display or pictures may be done earlier. The function
 * shows one layout, the gallery or the whole game, in that order of preference.
 */
#include "engine/app/App.h"
#include "engine/app/Display.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/AlertView.h"
#include "engine/tree/Stage.h"
#include "game/app/ZalApp.h"
#include "game/gallery/gallery.h"
#include "game/launcher/CrashReport.h"
#include "game/launcher/Launcher.h"
#include "game/launcher/LauncherScene.h"
#include "game/screens/messages.h"
#include "game/text/I18n.h"
#include "game/text/Language.h"
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <map>

namespace
{

const std::map<std::string, LanguageType> languages = {{"en", LanguageType::ENGLISH},
                                                       {"ar", LanguageType::ARABIC},
                                                       {"zh", LanguageType::CHINESE},
                                                       {"hk", LanguageType::TRADITIONALCHINESE}};

constexpr const char *help = R"(kingdom [options] [setting=value ...]
  --language en|ar|zh|hk   the game's language
  --size 640x1136          the window's size
  --layout NAME            shows one layout file only
  --page gallery           shows the game's widgets with sample data; --tab 2 to 4 show more of them
  --picture FILE.png       no window: writes the screen to a file and ends
  --after SECONDS          ... after so much time
)";

// Where this player's settings and updates lie.
std::string playersFolder()
{
    // Without XDG_DATA_HOME, a HOME of "/home/me" gives "/home/me/.local/share/kingdom"; without
    // either, the folder lies below the current one.
    const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
    return (data ? std::string(data) : std::string(home ? home : ".") + "/.local/share") + "/kingdom";
}

// On an empty scene, with all that it may need.
void showAlone(const std::function<Ref<Node>()> &makeRoot)
{
    for (const char *sheet : {"ui", "icons", "main", "effects"})
        pictures().load(sheet);
    installScreens();
    auto scene = make<Node>();
    scene->setSize(display().size);
    auto root = makeRoot();
    root->setAnchor(0.5, 0.5);
    root->setPosition(display().cx, display().cy);
    scene->addChild(root);
    stage().show(scene);
}

}

int main(int count, char **words)
{
    std::map<std::string, std::string> options;
    // A word with two dashes takes the next word as its value, whatever that is. As the last word
    // it has none and, like any other word without "=", prints the help and ends the program.
    // Words such as "a=b" are passed over here, since settings().take() gets the whole command
    // line below.
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word.starts_with("--") && i + 1 < count)
            options[word] = words[++i];
        else if (word.find('=') == std::string::npos) {
            std::cout << help;
            return 0;
        }
    }
    App::Options window;
    window.picture = options["--picture"];
    if (const std::string &after = options["--after"]; !after.empty())
        window.pictureAfter = std::stod(after);
    // Both numbers must be read, so "640" alone or no size at all leaves the window unset, and the
    // app takes its usual size.
    if (int width, height; std::sscanf(options["--size"].c_str(), "%dx%d", &width, &height) == 2)
        window.window = {double(width), double(height)};

    // Only for a picture of the game itself does the app wait between the frames it steps through;
    // a layout or the gallery is stepped through without delay.
    window.inRealTime = options["--layout"].empty() && options["--page"].empty();

    const std::string assets = std::filesystem::canonical("/proc/self/exe").parent_path() / "assets/";
    if (window.picture.empty()) // a picture is taken of a fresh phone
        files().setWritableFolder(playersFolder());
    settings().take(count, words);
    files().setSearchFolders({assets});
    // A missing or unknown code isn't in the table and leaves the stored preference as it was.
    if (const auto language = languages.find(options["--language"]); language != languages.end())
        preferences().set("DefaultLanguage", int(language->second));
    i18n.load();
    setGameLanguage();

    // The function may refer to main's variables because run() calls it before returning.
    return app().run(window, [&] {
        if (const std::string &layout = options["--layout"]; !layout.empty())
            return showAlone([&] { return layouts().make(layout + ".csb"); });
        if (options["--page"] == "gallery")
            return showAlone([&] { return makeGallery(std::atoi(options["--tab"].c_str())); });
        Launcher.installedPath = assets;
        drawAlerts();
        reportFirstError();
        afterLauncher([] { ZalApp().run(); });
        runLauncher();
    });
}
