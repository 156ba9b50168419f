/*
 * Plays a host and his friends on a copy of the project in a folder of its own, and checks that
 * each player ends with the data he should have. Sources get a rising number, the real tools build
 * and publish them, and the fixture keeps in `published` what they should have made. `play` then
 * starts the server, lets each player's update run against it and compares the files he reads with
 * that record. The test at the end takes the steps in a shuffled order, so each step must leave
 * the record in agreement with the folders.
 */
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/phone/StandIn.h"
#include "game/app/launcher/LauncherUpdate.h"
#include "game/core/Launcher.h"
#include "phone/waitUntil.h"
#include "support/ServerProgram.h"
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <gtest/gtest.h>
#include <iostream>
#include <map>
#include <nlohmann/json.hpp>
#include <random>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace
{
// What a host changes: the source, what is written there each time with another number, and the file that is
// made of it.
struct Changeable {
    const char *source, *text, *made;
    bool isInPackages;
} constexpr parts[] = {
    {"texts/app/rumour.csv", "key,en,zh_CN,zh_TW,ar\nrumour,Rumour @,传闻@,傳聞@,إشاعة @\n",
     "texts/en_us.texts", true},
    {"tables/core/L_ServerText.csv", "Key,Language,Text\nmaintenance,en,@ days\n", "tables/L_ServerText.csv",
     true},
    {"layouts/app/rumour.xml", "<image picture=\"btn_gold.png\" x=\"@\"/>\n", "layouts/rumour.csb", true},
    // Sent like pictures, but made at once, while a change in art/ draws all of them anew.
    {"particles/rumour.particles", "rumour picture=btn_gold.png life=@\n", "particles/rumour.particles",
     false},
};

// A copy of the project, where somebody is host to two friends.
class Publishing : public testing::TestWithParam<int>
{
protected:
    // A copy of this is a snapshot: `play` keeps one from the server's start, and each player has
    // his own. `code` is the state of the sources at the last build, not the newest one written.
    struct Data {
        std::map<std::string, std::string> files; // by the names of what is made
        int code = 0, build = 0;                  // with which they came, each counted
    };

    struct Player {
        fs::path installed;
        bool isOfHost; // his game, or a copy of it, and not one that he has built himself
        Data plays;
    };

    // `host/build` must exist before `build/cache` can be linked into it, and the players' copies
    // are taken only after the first build, so that all start from the same data.
    Publishing()
    {
        fs::remove_all(host);
        fs::create_directories(build);
        for (const char *part : {"assets", "tools", "game", "package.json"})
            fs::copy("../../" + std::string(part), host / part, fs::copy_options::recursive);
        // The targets are made absolute because a relative link would be resolved from the folder
        // that holds it.
        for (const char *part : {"engine", "build/cache"})
            fs::create_directory_symlink(fs::canonical("../../" + std::string(part)), host / part);
        fs::create_hard_link("localserver", build / "localserver");
        fs::copy("assets", build / "assets", fs::copy_options::recursive);
        for (const Changeable &part : parts)
            change(part);
        EXPECT_TRUE(beginWithNewProgram());
        for (const char *name : {"copied", "built"}) {
            fs::copy(build / "assets", host / name, fs::copy_options::recursive);
            players.push_back({host / name, name == std::string("copied"), published});
        }
        EXPECT_TRUE(run("build/play/localserver published=strange assets=built publish=built"));
    }
    // Removing the links leaves the project's own engine and cache alone, as `remove_all` doesn't
    // follow them.
    ~Publishing() override { fs::remove_all(host); }

    bool run(const std::string &command) const
    {
        return std::system(("cd \"" + host.string() + "\" && " + command + " >>said 2>&1").c_str()) == 0;
    }
    void change(const Changeable &part)
    {
        std::string text = part.text;
        ++number;
        // All the signs in a text get the same number, so the first rumour reads "Rumour 21" in
        // each language. The loop ends because a number holds no @.
        for (std::size_t at; (at = text.find('@')) != text.npos;)
            text.replace(at, 1, std::to_string(number));
        files().write(host / "assets" / part.source, text);
    }
    void changeCode() { files().write(host / "game/news.h", "// " + std::to_string(++code) + "\n"); }
    bool look() { return run("tools/assets/build.py build/play/assets"); }
    bool publish(bool isWhole)
    {
        return run(isWhole ? "tools/publish --whole" : "tools/publish") && remember(isWhole);
    }
    // As the build does it.
    bool beginWithNewProgram()
    {
        if (!look() || !run("build/play/localserver publish=build/play/assets && touch "
                            "build/play/published/program"))
            return false;
        // Reached only if building and publishing both succeeded; otherwise the record stays as it
        // was.
        published.code = code;
        ++published.build;
        remember(true);
        players.front().plays = published;
        return true;
    }
    // After a publishing that is not whole, the particles keep their entry from the last whole
    // one, even if their source has changed since.
    bool remember(bool isWhole)
    {
        for (const Changeable &part : parts)
            if (isWhole || part.isInPackages)
                published.files[part.made] = readFile(build / "assets" / part.made).value();
        return true;
    }

    // What the host does meanwhile is for the server's next start, but his new program has its own data.
    void play(const std::function<void()> &meanwhile = [] {})
    {
        const ServerProgram server(0, build / "localserver");
        const auto notice = nlohmann::json::parse(server.ask("/qelphp/GetAnnouncement.php?lang=en"));
        EXPECT_EQ("Key,Language,Text\nmaintenance,en," + std::string(notice.at("title")) + "\n",
                  published.files["tables/L_ServerText.csv"]);
        // Copied before `meanwhile`, which may replace `published` while the server runs on.
        const Data played = published;
        meanwhile();
        for (Player &player : players) {
            SCOPED_TRACE(player.installed);
            // A player takes the server's data only if his program has the same code and is no
            // newer. If the server started with build 1 and the host makes build 2 meanwhile, 2 <=
            // 1 fails and he keeps the data of build 2. A friend's copy with code 0 likewise keeps
            // its own once the host has built with code 1.
            if (player.isOfHost && player.plays.code == played.code && player.plays.build <= played.build)
                player.plays = played;
            // Each player has a folder by the name of his installation, which stays from one
            // `play` to the next, so later updates meet what earlier ones left.
            files().setWritableFolder(host / "phone" / player.installed.filename());
            preferences().reload();
            settings().set("update_host", server.address());
            Launcher.installedPath = player.installed.string() + "/";
            bool entered = false;
            LauncherUpdate update;
            update.enter = [&] { entered = true; };
            update.open();
            update.start();
            EXPECT_TRUE(waitUntil([&] { return entered; }, 60, {.frame = 0.01}));
            for (const auto &[name, content] : player.plays.files)
                EXPECT_TRUE(files().read(name) == content) << name;
            EXPECT_EQ(standIn().alert.has_value(), player.plays.files != played.files)
                << "he reads whether the server's differ";
            // Otherwise the next player would seem to have read this alert.
            standIn().alert.reset();
        }
    }

    // The parameter keeps the instances out of each other's folders. Members are initialised in
    // the order they are declared, so `host` must precede `build`, and `build` must precede
    // `players`.
    const fs::path host = fs::absolute("publishing" + std::to_string(GetParam())),
                   build = host / "build/play";
    int number = 20, code = 0;
    Data published;
    std::vector<Player> players = {{build / "assets", true, {}}};
};
}

// Whatever else he does before or after. RANDOM_SEED=100 in the environment tries other orders.
TEST_P(Publishing, GivesEverybodyWhatWasPublishedLast)
{
    const char *const seed = std::getenv("RANDOM_SEED");
    std::mt19937 dice(GetParam() + (seed ? std::atoi(seed) : 0));
    const fs::path mistake = host / "assets/texts/app/mistake.csv";
    const auto changeAny = [&] { change(parts[dice() % std::size(parts)]); };
    // The two must differ: publishing succeeds exactly when the mistake is not there. After "be
    // refused" it therefore has to fail until "mend" has run.
    const auto publishes = [&](bool isWhole) { EXPECT_NE(publish(isWhole), fs::exists(mistake)); };
    const auto buildAnew = [&] { EXPECT_NE(beginWithNewProgram(), fs::exists(mistake)); };
    std::vector<std::pair<const char *, std::function<void()>>> steps = {
        {"look", [&] { look(); }},
        {"publish", [&] { publishes(false); }},
        {"publish whole", [&] { publishes(true); }},
        {"be refused",
         [&] {
             files().write(mistake, "key,en,zh_CN,zh_TW,ar\nmistake,Mistake,错误,錯誤,\n");
             publishes(dice() % 2);
         }},
        {"mend", [&] { fs::remove(mistake); }},
        {"change the code", [&] { changeCode(); }},
        {"build a new program", buildAnew},
        {"play", [&] { play(); }},
        {"build a new program while the server runs on", [&] { play(buildAnew); }},
    };
    std::string order;
    std::ranges::shuffle(steps, dice);
    for (const auto &[name, step] : steps) {
        order += std::string(name) + ", ";
        SCOPED_TRACE(order);
        // Something new is written before each step, so a "play" with no publishing before it must
        // still give the older data.
        changeAny();
        step();
    }
    play();
    if (HasFailure())
        std::cout << readFile(host / "said").value_or("");
}

// The end is excluded, so the parameters are 1, 2 and 3.
INSTANTIATE_TEST_SUITE_P(InOrder, Publishing, testing::Range(1, 4));
