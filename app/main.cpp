#include "engine/app/App.h"
#include "engine/app/Display.h"
#include "engine/base/Log.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Stage.h"
#include <filesystem>
#include <iostream>
#include <map>

namespace
{

constexpr const char *help = R"(kingdom [options]
  --language en|ar|zh|hk   the game's language
  --size 640x1136          the window's size
  --layout NAME            shows one layout file only
  --picture FILE.png       no window: writes the screen to a file and ends
  --after SECONDS          ... after so much time
)";

void showLayout(const std::string &name)
{
    for (const char *sheet : {"ui", "icons", "main"})
        pictures().load(sheet);
    auto scene = make<Node>();
    scene->setSize(display().size);
    auto root = layouts().make(name + ".csb");
    root->setAnchor(0.5, 0.5);
    root->setPosition(display().cx, display().cy);
    scene->addChild(root);
    stage().show(scene);
}

}

int main(int count, char **words)
{
    std::map<std::string, std::string> options;
    for (int i = 1; i + 1 < count; i += 2)
        options[words[i]] = words[i + 1];
    if (count % 2 == 0) {
        std::cout << help;
        return 0;
    }
    App::Options window;
    window.picture = options["--picture"];
    if (const std::string &after = options["--after"]; !after.empty())
        window.pictureAfter = std::stod(after);
    if (int width, height; std::sscanf(options["--size"].c_str(), "%dx%d", &width, &height) == 2)
        window.window = {double(width), double(height)};

    const auto program = std::filesystem::canonical("/proc/self/exe").parent_path();
    files().setSearchFolders({program / "assets"});
    layouts().setRightToLeft(options["--language"] == "ar");

    return app().run(window, [&] { showLayout(options["--layout"]); });
}
