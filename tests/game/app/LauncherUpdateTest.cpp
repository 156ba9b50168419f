/*
 * Takes the launcher's update through whole starts of the app, against a real publisher and an
 * update server that answers over HTTP from this process. A test publishes changes to a few tiny
 * files, lets the server misbehave or damages what lies on the phone, and calls run(). Then data()
 * tells what the game would read: "a3 b1 c1 " is the third text of a.txt beside the first ones of
 * the others. The server plays the state that it was started with, so publishing starts it anew
 * unless serverRunsOn is set. The count in requests shows what the phone had to ask for.
 */
#include "game/app/launcher/LauncherUpdate.h"
#include "engine/draw/Texture.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/files/Zip.h"
#include "engine/phone/StandIn.h"
#include "engine/time/Scheduler.h"
#include "game/app/launcher/spare/CheckVersion.h"
#include "game/core/Launcher.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "localserver/web/Publisher.h"
#include "localserver/web/UpdateServer.h"
#include "phone/FullPhone.h"
#include "phone/waitUntil.h"
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <gtest/gtest.h>
#include <iostream>
#include <nlohmann/json.hpp>
#include <optional>
#include <regex>
#include <signal.h>
#include <stdexcept>
#include <string>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <vector>

namespace fs = std::filesystem;

namespace
{
using Fault = UpdateServer::Fault;

// A small app with its data, as a build leaves them, an update server, and a player's phone, all in one
// temporary folder.
class LauncherUpdateTest : public testing::Test
{
protected:
    LauncherUpdateTest()
    {
        // Such a client uses the folder and the server of the process that started it, so it must
        // neither write data nor publish here.
        if (const char *given = std::getenv("UPDATE_TEST_FOLDER")) { // a client that another test started
            files().setWritableFolder(given);
            setUp(std::getenv("UPDATE_TEST_HOST"));
            return;
        }
        if (access("/dev/shm", W_OK) == 0) // no disk to wait for
            setenv("TMPDIR", "/dev/shm", 0);
        // The folder must be known before anything is written or published, but the host only once
        // the web server listens. Therefore setUp() is called again at the end.
        setUp("");
        files().setSearchFolders({ASSETS});
        i18n.load();
        // The app has res/ installed, and next/ is what the host publishes from. They begin alike,
        // so that only what a test writes counts as a change.
        for (const char *where : {"res/", "next/"})
            write(where,
                  {{"tables/L_ChannelUrl.csv", *readFile(std::string(ASSETS) + "/tables/L_ChannelUrl.csv")},
                   {"a.txt", "a1"},
                   {"deep/b.txt", "b1"},
                   {"c.txt", "c1"}});
        publisher.emplace(folder + published, installed());
        publishProgram("res/");
        // Runs on the web server's thread, beside the test. That is why the counter and the switch
        // that it reads are atomic.
        web.emplace([this](const HttpServer::Request &request) {
            ++requests;
            if (request.path.ends_with("CreateZip.php") && beforeFiles)
                std::exchange(beforeFiles, nullptr)();
            // Asked for only after beforeFiles has run, so a version published in there already
            // shapes this answer.
            auto answer = server->answer(request).value_or(HttpServer::Response{404});
            if (saysOnlyNumbers && request.path.ends_with("checkVersion.php")) {
                auto reply = nlohmann::json::parse(answer.body);
                for (const char *more : {"publisher", "program", "files"})
                    reply.erase(more);
                answer.body = reply.dump();
            }
            return answer;
        });
        setUp(web->address().substr(7));
    }

    void setUp(const std::string &host)
    {
        // Both hosts lead to the one server. A test that wants the first to be down changes
        // update_host alone, and the reserve still answers.
        folder = files().writableFolder();
        settings().set("update_host", host);
        settings().set("reserve_update_host", host);
        Launcher.installedPath = installed();
    }

    std::string installed() const { return folder + "res/"; }
    void write(const std::string &where, const std::vector<std::pair<std::string, std::string>> &content)
    {
        for (const auto &[name, text] : content)
            ASSERT_TRUE(files().write(folder + where + name, text));
        // Lists all that lies in the folder, not just what was written now. The list itself stays
        // out, as its own code would change with each writing.
        FileList list{1, 1, {}, "", code};
        for (const std::string &name : files().list(folder + where))
            if (name != "flist" && name != "program" && name != "update.pub")
                list.fileInfoList[name] = fileCode(*readFile(folder + where + name));
        ASSERT_TRUE(files().write(folder + where + "flist", list.text()));
    }
    // The server gets the publisher's state as it is now. A fault set with misbehave() goes with
    // the old server, so tests set it after they have published.
    void startServer() { server.emplace(folder + published, publisher->state()); }
    void publishProgram(const std::string &data)
    {
        publisher->publishProgram(folder + data, publisher->changesIn(folder + data));
        startServer();
    }
    // The changes pile up in next/, and the publisher takes what differs from his last state.
    // After a.txt in one call and c.txt in the next, a later version holds both.
    void publishPackage(const std::vector<std::pair<std::string, std::string>> &changes)
    {
        write("next/", changes);
        publisher->publishPackage(folder + "next/", publisher->changesIn(folder + "next/"));
        if (!serverRunsOn)
            startServer();
    }
    // Publishes a whole version, of which the phone asks for single files through CreateZip. A
    // package comes as one archive instead. Both kinds share one count: after version 1, a package
    // is 2 and a version after it 3.
    void publishVersion(const std::vector<std::pair<std::string, std::string>> &changes)
    {
        write("next/", changes);
        publisher->publishVersion(folder + "next/", publisher->changesIn(folder + "next/"));
        if (!serverRunsOn)
            startServer();
    }

    void meetStranger()
    {
        // This publisher has a folder and a key of his own, while the phone keeps the key in res/.
        // He knows of nothing published so far, but publishes from the same next/.
        published = "other/";
        publisher.emplace(folder + published, folder + "elsewhere/");
    }

    // Starts the app; true when the game was entered, and with it the city.
    bool run(double patience = 10)
    {
        bool entered = false;
        LauncherUpdate update;
        update.downloadPatience = patience;
        update.enter = [&] {
            entered = true;
            // Tells the next start that this one got the player in. Tests that set only their own
            // flag leave a start behind that ended before the city.
            preferences().set(GOT_IN_KEY, true);
        };
        update.changed = [this](const LauncherUpdate::Shown &shown) { status = shown.status; };
        update.open();
        update.start();
        // Far longer than the game's pauses: a stalled download takes real seconds to be given up.
        waitUntil([&] { return entered || standIn().alert; }, 6000, {.frame = 0.1});
        // An alert doesn't always keep the player out, so one more second decides. An alert left
        // over from an earlier run would end the long wait above at once: press or reset it before
        // running again.
        return entered || waitUntil([&] { return entered; }, 1, {.frame = 0.1}); // under a message
    }
    void tryAgainWhileTheServerIsDown()
    {
        // Nothing listens on port 1, so each try fails at once. The reserve host stays as it was.
        settings().set("update_host", "127.0.0.1:1");
        const int before = requests;
        bool entered = false;
        LauncherUpdate update;
        update.enter = [&] { entered = true; };
        update.open();
        update.start();
        ASSERT_TRUE(waitUntil([&] { return standIn().alert.has_value(); }));
        // Up to the alert nobody has asked the reserve server. Only the tap sends the phone there.
        EXPECT_EQ(requests, before);
        standIn().press(1);
        EXPECT_TRUE(waitUntil([&] { return entered; })) << "the reserve server answers";
    }
    std::string data()
    {
        // Reads by bare names, as the lookup finds deep/b.txt too. A file that isn't found shows
        // as "-".
        std::string all;
        for (const char *name : {"a.txt", "b.txt", "c.txt"})
            all += files().read(name).value_or("-") + " ";
        return all;
    }

    // A test may change the last two: published is the folder that the server and the publisher
    // work in, and code goes into each list that write() makes.
    std::string folder, status, published = "published/", code = "code";
    std::optional<Publisher> publisher;
    std::optional<UpdateServer> server;
    bool serverRunsOn = false; // while something is published
    std::atomic<bool> saysOnlyNumbers = false;
    std::atomic<int> requests = 0;
    // Called once, on the server's thread, when the phone asks for files and before it gets them.
    // It is emptied before the call, so a test can wait for that moment with !beforeFiles.
    std::function<void()> beforeFiles;
    std::optional<HttpServer> web; // last: its thread ends first
};
}

TEST_F(LauncherUpdateTest, BringsWhatWasPublished)
{
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a1 b1 c1 ");
    EXPECT_EQ(requests, 2) << "the version and its list, which names nothing that he lacks";

    publishPackage({{"a.txt", "a2"}});
    // Two packages wait by now, and the later one has to win: a3, not a2.
    publishPackage({{"a.txt", "a3"}, {"deep/b.txt", "b3"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a3 b3 c1 ");
    EXPECT_EQ(packageNumber(BACKGROUND_PKG_CLI_KEY), 3);

    // This is number 4, after the packages 2 and 3, and the next package is 5, as their texts say.
    publishVersion({{"c.txt", "c4"}});
    publishPackage({{"deep/b.txt", "b5"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a3 b5 c4 ");

    requests = 0;
    EXPECT_TRUE(run());
    // He has everything, so the question for the version is enough and no list is fetched.
    EXPECT_EQ(requests, 1);
    EXPECT_EQ(data(), "a3 b5 c4 ");
}

TEST_F(LauncherUpdateTest, GetsThereWhateverTheServerDoes)
{
    std::string expected;
    int step = 0;
    for (const Fault fault : {Fault::Fail, Fault::Truncate, Fault::Swap, Fault::Damage}) {
        SCOPED_TRACE(int(fault));
        const std::string text = std::to_string(++step);
        publishPackage({{"a.txt", "old" + text}, {"c.txt", "c" + text}}); // to be swapped for a newer one
        publishVersion({{"a.txt", "a" + text}, {"deep/b.txt", "b" + text}});
        // Three answers go wrong, and then the server behaves again. The run succeeds only if the
        // phone keeps asking and takes nothing of what it got meanwhile.
        server->misbehave(fault, 3);
        EXPECT_TRUE(run());
        EXPECT_EQ(data(), "a" + text + " b" + text + " c" + text + " ");

        // The second half of each round brings a package alone, which takes another way to the
        // phone than the files of a version.
        publishPackage({{"c.txt", "d" + text}});
        server->misbehave(fault, 2);
        EXPECT_TRUE(run());
        EXPECT_EQ(data(), "a" + text + " b" + text + " d" + text + " ");
    }
}

TEST_F(LauncherUpdateTest, FollowsAVersionThatIsPublishedMeanwhile)
{
    publishVersion({{"a.txt", "a2"}, {"deep/b.txt", "b2"}});
    // The phone has read the list that names a2 and now asks for its files, but by then the server
    // plays a3. It must take up the newer list and still bring b2, which only the version before
    // has changed.
    beforeFiles = [&] { publishVersion({{"a.txt", "a3"}}); };
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a3 b2 c1 ");
}

TEST_F(LauncherUpdateTest, GoesOnWhereTheLastStartWasCutOff)
{
    publishVersion({{"a.txt", "a2"}});
    std::atomic<bool> asked = false;
    // Fails the very request for the files, so that the list is on the phone and the files aren't.
    beforeFiles = [&] {
        server->misbehave(Fault::Fail, 1);
        asked = true;
    };
    {
        // The update is destroyed at the end of this block with its files still owed, as when the
        // app is closed.
        LauncherUpdate update;
        update.open();
        update.start();
        ASSERT_TRUE(waitUntil([&] { return asked.load(); }));
    }
    // What is still owed is kept in the preferences, where the next start finds it.
    EXPECT_NE(preferences().text("download_res_url").find("a.txt"), std::string::npos);

    requests = 0;
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a2 b1 c1 ");
    EXPECT_EQ(requests, 2) << "the version and the files, and not the launcher once more";
}

TEST_F(LauncherUpdateTest, AsksForManyFilesInSeveralRequests)
{
    // 200 names of more than 120 letters make over 24,000 letters, too many for one address. With
    // the version and the list taken off, more than two of the requests counted below are for
    // files.
    std::vector<std::pair<std::string, std::string>> changes;
    for (int i = 0; i < 200; ++i)
        changes.emplace_back(std::string(120, 'n') + std::to_string(i), std::to_string(i));
    publishVersion(changes);
    EXPECT_TRUE(run());
    for (const auto &[name, text] : changes)
        EXPECT_EQ(files().read(name), text);
    EXPECT_GT(requests, 4);
}

TEST_F(LauncherUpdateTest, GetsWhatItsServerPlaysAndNothingNewer)
{
    // From here on publishing doesn't reach the running server until startServer() is called.
    serverRunsOn = true;
    publishPackage({{"a.txt", "a2"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a1 b1 c1 ");

    publishVersion({{"c.txt", "c3"}});
    startServer();
    // These two are published, but the server still plays c3. Its phone gets a2 and c3 and no
    // more, since a game with newer data than its server would show other things than are played.
    publishVersion({{"c.txt", "c4"}});
    publishPackage({{"a.txt", "a5"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a2 b1 c3 ");
    startServer();
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a5 b1 c4 ");
}

TEST_F(LauncherUpdateTest, AnOldVersionCannotPassForANewOne)
{
    // Worked out at each call: the path of whichever version is the newest then.
    const auto archive = [&] {
        return folder + "published/" + Publisher::archive(publisher->state().version);
    };
    publishVersion({{"a.txt", "a2"}});
    const std::string old = *readFile(archive());
    publishVersion({{"a.txt", "a3"}});
    EXPECT_TRUE(run());

    publishVersion({{"a.txt", "a4"}});
    const std::string newest = *readFile(archive());
    // The old archive is genuine and comes from the right publisher, so a check of its origin
    // alone would let it pass. What gives it away is that it isn't the version asked for.
    files().write(archive(), old);
    bool entered = false;
    LauncherUpdate update;
    update.enter = [&] { entered = true; };
    update.open();
    update.start();
    requests = 0;
    // Several requests have to go by, so that the phone has had the old archive and turned it
    // down, not merely not got to it.
    ASSERT_TRUE(waitUntil([&] { return requests > 3; }, 600, {.frame = 0.1}));
    EXPECT_FALSE(entered);
    EXPECT_EQ(data(), "a3 b1 c1 ");

    files().write(archive(), newest);
    // The same update goes on and needs no new start once the right archive is back.
    EXPECT_TRUE(waitUntil([&] { return entered; }, 600, {.frame = 0.1}));
    EXPECT_EQ(data(), "a4 b1 c1 ");
}

TEST_F(LauncherUpdateTest, GivesAFailingServerTimeToRecover)
{
    publishVersion({{"a.txt", "a2"}});
    // So many failures outlast the test: the server doesn't recover here.
    beforeFiles = [&] { server->misbehave(Fault::Fail, 1000); };
    LauncherUpdate update;
    update.open();
    update.start();
    ASSERT_TRUE(waitUntil([&] { return !beforeFiles; }));
    requests = 0;
    const double began = scheduler().now();
    waitUntil([&] { return scheduler().now() > began + 100; }, 600, {.frame = 0.1});
    // 9 to 15 requests in 100 seconds of game time are one in about 7 to 11 seconds: neither a
    // storm on a weak server nor a phone that has given up.
    EXPECT_GT(requests, 8);
    EXPECT_LT(requests, 16);
}

TEST_F(LauncherUpdateTest, GivesItTimeAlsoWhenItFailsAfterAMixUp)
{
    publishPackage({{"a.txt", "a2"}});
    EXPECT_TRUE(run());
    publishPackage({{"a.txt", "a3"}});
    // Wrong content comes first and plain failures after it. The pauses between the tries have to
    // hold also when the phone has just been busy with a mix-up.
    server->misbehave(Fault::Swap, 3);
    auto &events = standIn().events;
    // The first run has left the same event behind, which would end the wait below at once.
    events.clear();
    LauncherUpdate update;
    update.open();
    update.start();
    ASSERT_TRUE(waitUntil([&] { return !events.empty() && events.back().first == "DownloadSrcSuccess"; }));
    server->misbehave(Fault::Fail, 1000);
    requests = 0;
    const double began = scheduler().now();
    waitUntil([&] { return scheduler().now() > began + 100; }, 600, {.frame = 0.1});
    EXPECT_GT(requests, 8);
    EXPECT_LT(requests, 20);
}

TEST_F(LauncherUpdateTest, EndsAStalledDownloadAndTriesAgain)
{
    publishPackage({{"a.txt", "a2"}});
    server->misbehave(Fault::Stall, 1);
    // One second of patience instead of ten, since a stalled download is timed by the real clock.
    EXPECT_TRUE(run(1));
    EXPECT_EQ(data(), "a2 b1 c1 ");
}

TEST_F(LauncherUpdateTest, GivesUpOnAPackageThatStaysWrong)
{
    publishPackage({{"a.txt", "a2"}});
    // A proper zip with the wrong content: it can be opened, so only a look at what it holds shows
    // the mistake.
    files().write(folder + "published/BGK_2.zip", makeZip({{"another", "file"}}));
    EXPECT_FALSE(run());
    ASSERT_TRUE(standIn().alert);
    EXPECT_EQ(standIn().alert->message, i18n("update_progress_false"));
    EXPECT_EQ(requests, 6) << "the version, its list, and the package four times";
}

TEST_F(LauncherUpdateTest, SaysNothingOfAStrangerWhoHasPublishedTheSame)
{
    publishPackage({{"a.txt", "a2"}});
    EXPECT_TRUE(run());
    meetStranger();
    // Nothing is changed, but to this publisher all of next/ is new. The phone has the very same
    // content, so there is nothing to warn of.
    publishVersion({});
    EXPECT_TRUE(run());
    EXPECT_FALSE(standIn().alert);
}

// A friend's server publishes for the friend's own build.
TEST_F(LauncherUpdateTest, PlaysOnWithoutWhatAStrangerHasPublished)
{
    publishVersion({{"a.txt", "a2"}});
    EXPECT_TRUE(run());
    meetStranger();
    for (const bool isWhole : {true, false}) { // the former with the number that his own has
        SCOPED_TRACE(isWhole);
        // His table has no addresses in it, and would leave the phone without a server if it were
        // taken.
        if (isWhole)
            publishVersion({{"tables/L_ChannelUrl.csv", "id\nlocal\n"}, {"c.txt", "strange"}});
        else
            publishPackage({{"a.txt", "stranger"}});
        EXPECT_TRUE(run());
        EXPECT_EQ(data(), "a2 b1 c1 ");
        ASSERT_TRUE(standIn().alert);
        EXPECT_EQ(standIn().alert->message, i18n("STR_LCHER_FOREIGN_DATA"));
        standIn().press(1);
    }
    // The signing key must be closed to other users of the machine, while its public half has to
    // be readable.
    const auto mayAnybodyRead = [&](const char *file) {
        return (fs::status(folder + file).permissions() & fs::perms::others_read) != fs::perms::none;
    };
    EXPECT_FALSE(mayAnybodyRead("other/key"));
    EXPECT_TRUE(mayAnybodyRead("elsewhere/update.pub"));
    // With the stranger's key in the settings the same data are accepted: a.txt from his package,
    // c.txt from his version.
    settings().set("publisher_key", *readFile(folder + "elsewhere/update.pub"));
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "stranger b1 strange ") << "once he trusts him";
}

// Somebody has written a server of his own, or put what was published on a plain web server.
TEST_F(LauncherUpdateTest, TheSignedListSaysForWhomItIsWhereTheServerDoesnt)
{
    // The server's reply now lacks the publisher, the program and the files, so the phone has to
    // learn from the list whether the data are meant for it.
    saysOnlyNumbers = true;
    publishVersion({{"a.txt", "a2"}});
    publishPackage({{"c.txt", "c2"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a2 b1 c2 ");
    EXPECT_FALSE(standIn().alert);

    // Goes into the list that write() makes next, which then belongs to another program than the
    // one on the phone.
    code = "other code";
    write("next/", {{"a.txt", "a3"}});
    publishProgram("next/");
    preferences().set("download_res", false); // an earlier update was cut off
    // The second start must refuse just as the first did, and not take up what that one may have
    // left behind.
    for (int start = 0; start < 2; ++start) {
        standIn().alert.reset();
        EXPECT_TRUE(run());
        EXPECT_EQ(data(), "a2 b1 c2 ");
        ASSERT_TRUE(standIn().alert);
        EXPECT_EQ(standIn().alert->message, i18n("STR_LCHER_FOREIGN_DATA"));
    }
}

// Somebody has copied the built game with its publisher's key, and both have published since.
TEST_F(LauncherUpdateTest, GetsWhatItsServerPlaysAlsoFromTwoWhoCountAlike)
{
    publishVersion({{"a.txt", "a2"}});
    // Copied at version 2, so both count on from there: 3 and 4 exist twice, with different
    // content.
    std::filesystem::copy(folder + "published", folder + "copied", std::filesystem::copy_options::recursive);
    publishVersion({{"a.txt", "a3"}});
    publishPackage({{"c.txt", "c3"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a3 b1 c3 ");

    published = "copied/";
    publisher.emplace(folder + published, installed());
    // This is version 3 again, while the phone already holds 4 of the other. The number alone
    // would tell it that it has nothing to fetch.
    publishVersion({{"a.txt", "a4"}, {"c.txt", "c1"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a4 b1 c1 ");
    publishPackage({{"c.txt", "c4"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a4 b1 c4 ");
}

TEST_F(LauncherUpdateTest, AWrongAddressKeepsNobodyOut)
{
    const std::string table = "tables/L_ChannelUrl.csv", right = *readFile(installed() + table);
    // Each is a piece of some address in the table. It is spoiled once in a version and once in a
    // package, and the piece itself serves as the new text of the files.
    for (const std::string part : {"checkVersion", "update/res", "CreateZip", "BGK"})
        for (const bool isWhole : {true, false}) {
            SCOPED_TRACE(part + (isWhole ? ", published as a whole" : ""));
            const auto publish = [&](const std::string &addresses, const std::string &text) {
                isWhole ? publishVersion({{table, addresses}, {"a.txt", text}})
                        : publishPackage({{table, addresses}, {"a.txt", text}});
                publishPackage({{"c.txt", text}});
                EXPECT_TRUE(run());
                EXPECT_EQ(data(), text + " b1 " + text + " ");
                EXPECT_FALSE(standIn().alert);
            };
            publish(std::regex_replace(right, std::regex(part), "mistyped"), part);
            // By now the phone holds the mistyped address, and this has to reach it all the same.
            publish(right, "right");
        }
}

// He has asked for a newer app than there is, and takes that back in either way.
TEST_F(LauncherUpdateTest, WhatTheHostPutsRightLetsEverybodyInAgain)
{
    const std::string table = "tables/L_ChannelUrl.csv", right = *readFile(installed() + table);
    for (const bool isWhole : {true, false}) {
        // The table now asks for app 9.1.9, which nobody has, so the phone says that a new app is
        // needed and stays out.
        publishVersion({{table, std::regex_replace(right, std::regex("1\\.1\\.9"), "9.1.9")}});
        EXPECT_FALSE(run());
        EXPECT_EQ(status, "STR_LCHER_NEW_BASE_VERSION_TITLE");
        // Left standing, the alert would cut the wait of the next run short.
        standIn().alert.reset();
        isWhole ? publishVersion({{table, right}}) : publishPackage({{table, right}});
        EXPECT_TRUE(run());
    }
}

TEST_F(LauncherUpdateTest, AsksThePlayerWhenTheServerIsDown)
{
    EXPECT_TRUE(run());
    standIn().events.clear();
    tryAgainWhileTheServerIsDown();
    std::vector<std::string> events;
    for (const auto &[event, data] : standIn().events)
        events.push_back(event);
    const std::string retry = "RequestVersionRetry";
    // One question and five more tries, then the alert. The success at the end comes from the
    // reserve server after the tap.
    EXPECT_EQ(events, (std::vector<std::string>{"RequestVersion", retry, retry, retry, retry, retry,
                                                "RequestVersionFail", "RequestVersionSuccess"}));
}

TEST_F(LauncherUpdateTest, AWrongReserveAddressKeepsNobodyOutWhileTheServerIsDown)
{
    const std::string table = "tables/L_ChannelUrl.csv", right = *readFile(installed() + table);
    // The group keeps what stands before the name, so only the reserve host's address for the
    // version is spoiled. The first run still gets through by the other one, and leaves the phone
    // with the wrong reserve address.
    const std::regex reserve("(reserve_update_host\\}/qelphp/)checkVersion");
    publishPackage({{table, std::regex_replace(right, reserve, "$1mistyped")}});
    EXPECT_TRUE(run());
    tryAgainWhileTheServerIsDown();
}

TEST_F(LauncherUpdateTest, ADamagedOrMissingPackageIsFetchedAgain)
{
    // These are the packages 2 to 4. Each also brings a file named after its text, which shows
    // whether the middle one is in use though the last overwrites its a.txt.
    for (const char *text : {"a2", "a3", "a4"})
        publishPackage({{"a.txt", text}, {text, text}});
    EXPECT_TRUE(run());
    files().write(files().writable("upd/game3.zip"), "damaged");
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a4 b1 c1 ");
    EXPECT_EQ(files().read("a3"), "a3");

    // Package 4 is still there, but it builds on 3. The phone goes back to what it has without a
    // gap: a2, and number 2.
    files().remove(files().writable("upd/game3.zip"));
    settings().set("update", "off"); // nothing is fetched: what lies after the gap must not be used
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a2 b1 c1 ");
    EXPECT_EQ(packageNumber(BACKGROUND_PKG_CLI_KEY), 2);
}

TEST_F(LauncherUpdateTest, PackagesThatTheFilesHoldLeaveThePhone)
{
    publishPackage({{"a.txt", "a2"}});
    EXPECT_TRUE(run());
    publishPackage({{"a.txt", "a3"}}); // which never reaches the phone
    publishVersion({{"c.txt", "c4"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a3 b1 c4 ");
    // The version holds the texts of both packages, so no archive of a package may stay and take
    // up room.
    for (const std::string &name : files().list(files().writable("upd/")))
        EXPECT_FALSE(name.starts_with("game")) << name;
}

TEST_F(LauncherUpdateTest, DamageOnTheDiskLeavesAWholeVersion)
{
    publishVersion({{"a.txt", "a2"}, {"deep/b.txt", "b2"}});
    publishPackage({{"c.txt", "c3"}, {"deep/b.txt", "b3"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a2 b3 c3 ");

    settings().set("update", "off");
    files().remove(files().writable("packages/laid")); // cut off while it was unpacked
    // Without the network this file can come only from the package, which the phone has kept.
    files().remove(files().writable("packages/c.txt"));
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a2 b3 c3 ");

    // This list says which version the fetched files are. Without it all three fall back to the
    // installed state together, which is old but whole.
    files().write(files().writable("upd/launcher_new/flist"), "damaged");
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a1 b1 c1 ") << "nobody knows any more what the other files belong to";
    settings().set("update", "on");
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a2 b3 c3 ");
}

TEST_F(LauncherUpdateTest, WhatAWornMemoryHasDamagedIsMadeGoodAtTheNextStart)
{
    publishVersion({{"a.txt", "a2"}, {"deep/b.txt", "b2"}});
    publishPackage({{"c.txt", "c3"}});
    EXPECT_TRUE(run());
    const auto damage = [](const std::string &name) { files().write(files().writable(name), "c"); };
    const auto lose = [](const std::string &name) { files().remove(files().writable(name)); };
    // The plus turns the lambdas into plain function pointers, so that both have one type and can
    // stand in one list.
    for (void (*harm)(const std::string &) : {+damage, +lose}) {
        harm("packages/c.txt");
        requests = 0;
        EXPECT_TRUE(run());
        EXPECT_EQ(data(), "a2 b2 c3 ");
        EXPECT_EQ(requests, 1) << "the package is on the phone";

        harm("upd/a.txt");
        std::string asked;
        // Set in each round, as it is used up by the first request. It notes which files the phone
        // has asked for.
        beforeFiles = [&] { asked = preferences().text("download_res_url"); };
        EXPECT_TRUE(run());
        EXPECT_EQ(data(), "a2 b2 c3 ");
        EXPECT_NE(asked.find("a.txt"), std::string::npos);
        EXPECT_EQ(asked.find("b.txt"), std::string::npos) << "only what is damaged";
    }
}

TEST_F(LauncherUpdateTest, SoIsAPictureOnceItWasMissing)
{
    const std::string picture = "atlas/a.png", sheet = "atlas/a.atlas";
    publishVersion({{picture, "whole"}, {sheet, "whole"}});
    EXPECT_TRUE(run());
    // The sheet is checked at each start, unlike the picture below.
    files().write(files().writable("upd/" + sheet), "damaged");
    EXPECT_TRUE(run());
    EXPECT_EQ(files().read(sheet), "whole") << "no picture on it would be found";
    files().write(files().writable("upd/" + picture), "damaged");
    EXPECT_TRUE(run());
    EXPECT_EQ(files().read(picture), "damaged") << "no start reads all pictures";
    // Loading is what finds the damage out. The start after it fetches the picture again.
    make<Texture>(files().find(picture).value(), 1, 1)->load();
    EXPECT_TRUE(run());
    EXPECT_EQ(files().read(picture), "whole");
}

TEST_F(LauncherUpdateTest, SoIsWhatCameWithTheAppWhenItHasKeptHimOut)
{
    EXPECT_TRUE(run());
    files().write(installed() + "deep/b.txt", "b");
    files().remove(installed() + "c.txt");
    bool isAtLogin = false;
    LauncherUpdate update;
    // This start comes as far as the login and no further: GOT_IN_KEY isn't set as run() sets it.
    // The next start then also looks at what came with the app.
    update.enter = [&] { isAtLogin = true; };
    update.open();
    update.start();
    ASSERT_TRUE(waitUntil([&] { return isAtLogin; }));
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a1 b1 c1 ");
}

TEST_F(LauncherUpdateTest, SoIsWhatACopyLacksThoughItLetsHimIn)
{
    files().remove(installed() + "c.txt"); // the copy was cut off
    files().write(installed() + "a.txt", "a");
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a1 b1 c1 ");

    // This time the damage comes after a good start, and it must be noticed just the same.
    files().write(installed() + "deep/b.txt", "");
    std::string asked;
    beforeFiles = [&] { asked = preferences().text("download_res_url"); };
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a1 b1 c1 ");
    EXPECT_NE(asked.find("b.txt"), std::string::npos);
    // The first run has already brought c.txt, so it isn't owed any more.
    EXPECT_EQ(asked.find("c.txt"), std::string::npos) << "only what is damaged";

    requests = 0;
    EXPECT_TRUE(run());
    // What was made good counts as whole, so the files aren't fetched at each start.
    EXPECT_EQ(requests, 1);
}

TEST_F(LauncherUpdateTest, AlsoWhereItLacksItsListOrThePublishersKey)
{
    for (const char *last : {"update.pub", "flist"}) {
        SCOPED_TRACE(last);
        const std::string kept = *readFile(installed() + last);
        files().remove(installed() + last);
        files().remove(installed() + "c.txt");
        // Takes away what the round before has fetched, so that each round has only the installed
        // copy to begin with.
        files().remove(files().writable("upd"));
        EXPECT_TRUE(run());
        EXPECT_EQ(data(), "a1 b1 c1 ");
        files().write(installed() + last, kept);
    }
}

TEST_F(LauncherUpdateTest, ACopyWithoutItsListKnowsWhatWasPublishedBefore)
{
    publishVersion({{"a.txt", "a2"}});
    // The file is as new as the published one, but no list says so: the phone has to tell by the
    // content that only c.txt is missing.
    files().write(installed() + "a.txt", "a2"); // copied from the host since
    files().remove(installed() + "flist");
    files().remove(installed() + "c.txt");
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a2 b1 c1 ");
    requests = 0;
    EXPECT_TRUE(run());
    EXPECT_EQ(requests, 1) << "he has it all";
}

TEST_F(LauncherUpdateTest, WithoutItsAddressesTheAppSaysThatItIsFaulty)
{
    files().remove(installed() + "tables/L_ChannelUrl.csv");
    LauncherUpdate update;
    update.changed = [this](const LauncherUpdate::Shown &shown) { status = shown.status; };
    update.open();
    update.start();
    // Checked without waiting: with no address to ask there is no answer to come, and start() must
    // say so itself.
    EXPECT_EQ(status, "STR_LCHER_FAULTY_APP");
}

TEST_F(LauncherUpdateTest, AFaultyUpdateDoesNotStandInTheWayOfABetterOne)
{
    // Neither this table nor the next one has an address in it. A phone that has taken them in
    // must still find its server for the update after them.
    publishPackage({{"tables/L_ChannelUrl.csv", "no,such,columns\n1,2,3\n"}, {"a.txt", "a2"}});
    EXPECT_TRUE(run());
    publishVersion({{"tables/L_ChannelUrl.csv", "id\nlocal\n"}, {"a.txt", "a3"}});
    EXPECT_TRUE(run());
    publishPackage({{"a.txt", "a4"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a4 b1 c1 ");
}

TEST_F(LauncherUpdateTest, DataThatTheGameCannotReadAreFetchedAnew)
{
    const auto alertOfFailedStart = [] {
        LauncherUpdate update;
        // Stands for a game that fails while it reads its data. The update has to catch this and
        // turn it into an alert.
        update.enter = [] { throw std::runtime_error("a table has a mistake"); };
        update.open();
        update.start();
        EXPECT_TRUE(waitUntil([&] { return standIn().alert.has_value(); }));
        // Read before the tap, which may take the alert away.
        const std::string message = standIn().alert->message;
        standIn().press(1);
        return message;
    };
    settings().set("update", "off");
    EXPECT_EQ(alertOfFailedStart(), i18n("update_progress_false")) << "nobody has others";

    settings().set("update", "on");
    publishVersion({{"a.txt", "a2"}});
    publishPackage({{"c.txt", "c3"}});
    EXPECT_TRUE(run());
    // One file in each place that data come from: the installed app, the fetched files and the
    // unpacked packages. The failed start gives the alert, and the next one finds the damaged file
    // and replaces it.
    for (const char *damaged : {"res/deep/b.txt", "upd/a.txt", "packages/c.txt"}) {
        files().write(files().writable(damaged), "damaged");
        EXPECT_EQ(alertOfFailedStart(), i18n("STR_LCHER_DAMAGED_DATA"));
        EXPECT_TRUE(run());
        EXPECT_EQ(data(), "a2 b1 c3 ");
    }
}

// The files of a new version, and what is unpacked of a small package.
TEST_F(LauncherUpdateTest, AFullPhoneFetchesNothingUntilThePlayerHasMadeRoom)
{
    const std::string large(1 << 20, 'x');
    const std::function<void()> news[] = {[&] {
                                              publishVersion({{"a.txt", large}});
                                          },
                                          [&] {
                                              publishPackage({{"c.txt", large}});
                                          }};
    for (const auto &publish : news) {
        publish();
        // Leaves room for half of the file. Being optional, it can be taken away in the middle of
        // the test, as when the player deletes something.
        std::optional<FullPhone> full(large.size() / 2);
        bool entered = false;
        LauncherUpdate update;
        update.enter = [&] { entered = true; };
        update.open();
        update.start();
        ASSERT_TRUE(waitUntil([&] { return standIn().alert || entered; }, 600, {.frame = 0.1}));
        ASSERT_FALSE(entered);
        EXPECT_EQ(standIn().alert->message, i18n("STR_LCHER_NO_ROOM"));
        const int asked = requests;
        const double began = scheduler().now();
        waitUntil([&] { return scheduler().now() > began + 100; }, 600, {.frame = 0.1});
        // Not one request in 100 seconds: asking again can't help before there is room, so the
        // phone waits for the tap.
        EXPECT_EQ(requests, asked);

        full.reset();
        standIn().press(1);
        EXPECT_TRUE(waitUntil([&] { return entered; }, 600, {.frame = 0.1}));
    }
    EXPECT_EQ(data(), large + " b1 " + large + " ");
}

TEST_F(LauncherUpdateTest, ANewAppForgetsWhatTheOldOneFetched)
{
    publishVersion({{"a.txt", "a2"}});
    EXPECT_TRUE(run());
    EXPECT_EQ(data(), "a2 b1 c1 ");

    settings().set("app_version", "1.1.10");
    // The new app comes with the data as they are published now, a2 included, and with the list
    // that says so.
    FileList list = publisher->state();
    files().write(installed() + "a.txt", "a2");
    files().write(installed() + "flist", list.text());
    requests = 0;
    EXPECT_TRUE(run());
    EXPECT_EQ(requests, 1);
    // What the old app had fetched is gone, or it would lie over the newer installed data.
    EXPECT_EQ(files().list(files().writable("upd")), std::vector<std::string>{});

    settings().set("app_version", "1.1.8"); // too old for the data of today
    EXPECT_FALSE(run());
    ASSERT_TRUE(standIn().alert);
    standIn().press(1);
    // The tap on the message leads to one address, and the game stays closed.
    EXPECT_EQ(standIn().addresses.size(), 1u);
    EXPECT_EQ(status, "STR_LCHER_NEW_BASE_VERSION_TITLE");
}

TEST_F(LauncherUpdateTest, OffersARestartWhenPackagesComeDuringTheGame)
{
    EXPECT_TRUE(run());
    publishPackage({{"a.txt", "a2"}});
    publishPackage({{"a.txt", "a3"}});
    std::vector<std::string> messages;
    screens().showMessage = [&](const MessageBox &box) { messages.push_back(box.content); };
    const CheckVersion check;
    ASSERT_TRUE(waitUntil([&] { return !messages.empty(); }));
    EXPECT_EQ(data(), "a1 b1 c1 ") << "nothing changes under a running game";
    requests = 0;
    EXPECT_TRUE(run());
    // Both packages came while the game ran, so this start asks only for the version and puts them
    // to use.
    EXPECT_EQ(requests, 1);
    EXPECT_EQ(data(), "a3 b1 c1 ");
}

// The server is started anew while a friend's game runs on: he would read yesterday's prices, and pay
// today's.
TEST_F(LauncherUpdateTest, AGameThatRunsOnHearsOfWhatWasPublishedSince)
{
    const auto hears = [&] {
        bool told = false;
        const int before = requests;
        // Held in a variable for as long as the answer may take: a subscription that is dropped
        // hears nothing.
        const Subscription question = LauncherUpdate::whenServerHasChanged([&] { told = true; });
        EXPECT_TRUE(waitUntil([&] { return requests > before; }));
        // The request has reached the server, and its answer gets one more second. Without news
        // nothing is called, so the time simply runs out.
        waitUntil([&] { return told; }, 1);
        return told;
    };
    const std::function<void()> news[] = {[&] {
                                              publishPackage({{"a.txt", "a2"}});
                                          },
                                          [&] {
                                              publishVersion({{"b.txt", "b2"}});
                                          }};
    EXPECT_TRUE(run());
    EXPECT_FALSE(hears());
    for (const auto &publish : news) {
        publish();
        EXPECT_TRUE(hears());
        EXPECT_TRUE(run());
        EXPECT_FALSE(hears()) << "a game that has begun anew isn't asked again";
    }
}

// Also the client that the next test starts and kills.
TEST_F(LauncherUpdateTest, EntersTheGame)
{
    EXPECT_TRUE(run());
}

TEST_F(LauncherUpdateTest, EndsWithOneWholeVersionWheneverItIsKilled)
{
    using namespace std::chrono;
    // More files make the step in which they take their places longer, so that more of the kills
    // fall into it.
    constexpr int Many = 12;
    const auto startClient = [&] {
        // Worked out before the fork, so that the child does nothing but set its two variables and
        // start the program anew.
        const std::string host = web->address().substr(7);
        const pid_t client = fork();
        if (client == 0) {
            setenv("UPDATE_TEST_FOLDER", folder.c_str(), 1);
            setenv("UPDATE_TEST_HOST", host.c_str(), 1);
            execl("/proc/self/exe", "client", "--gtest_filter=LauncherUpdateTest.EntersTheGame", nullptr);
            // Reached only if the program couldn't be started. It skips the destructors, which
            // belong to the parent's folder and server.
            _exit(1);
        }
        return client;
    };
    // What the installed data and the update's parts make of the files, without any network.
    const auto dataNow = [&] {
        settings().set("update", "off");
        // The client is another process and has written the preferences since this one read them.
        preferences().reload();
        EXPECT_TRUE(run());
        std::string all = data();
        for (int i = 0; i < Many; ++i)
            all += files().read("many" + std::to_string(i)).value_or("-");
        return all;
    };
    const auto publish = [&](const std::string &text) {
        std::vector<std::pair<std::string, std::string>> changes = {{"a.txt", "a" + text},
                                                                    {"c.txt", "c" + text}};
        for (int i = 0; i < Many; ++i)
            changes.emplace_back("many" + std::to_string(i), text);
        publishVersion(changes);
    };
    const auto expected = [&](const std::string &text, const std::string &b) {
        std::string all = "a" + text + " " + b + " c" + text + " ";
        for (int i = 0; i < Many; ++i)
            all += text;
        return all;
    };

    publish("0");
    publishPackage({{"deep/b.txt", "b0"}});
    const auto began = steady_clock::now();
    int status = 0;
    // One client runs undisturbed first. It shows that a client works at all, and its time is the
    // measure for the kills below.
    waitpid(startClient(), &status, 0);
    ASSERT_EQ(status, 0);
    const auto whole = steady_clock::now() - began;
    std::string before = "0";
    ASSERT_EQ(dataNow(), expected("0", "b0"));

    int old = 0, fresh = 0;
    // The same row of random numbers in each run of the test.
    std::srand(7);
    for (int moment = 1; moment <= 20; ++moment) {
        SCOPED_TRACE(moment);
        // One digit, and never that of the round before: 9 is followed by 0. So old and new files
        // can't be mistaken for each other.
        const std::string text = std::to_string(moment % 10);
        publish(text);
        publishPackage({{"deep/b.txt", "b" + text}});
        const pid_t client = startClient();
        // Every other time just when the new files begin to take their places.
        const auto end = steady_clock::now() + (moment % 2 ? whole * (std::rand() % 1000) / 1000 : whole);
        // In odd rounds only the clock counts: with 400 ms for a whole run and 250 drawn, the kill
        // comes after 100 ms. In even rounds the wait ends as soon as upd/installing is there, or
        // after the time of a whole run.
        while (steady_clock::now() < end && (moment % 2 || !readFile(files().writable("upd/installing"))))
            std::this_thread::sleep_for(microseconds(std::rand() % 200));
        kill(client, SIGKILL);
        // The client has to be gone before its folder is read.
        waitpid(client, &status, 0);

        const std::string found = dataNow();
        // The version carries the b.txt of the last package along. So in the first round "a1 b0 c1
        // " is whole, as is "a1 b1 c1 " with the new package, but "a1 b0 c0 " is not.
        if (found == expected(before, "b" + before))
            ++old;
        else if (found == expected(text, "b" + before) || found == expected(text, "b" + text))
            ++fresh; // all files of the new version, with or without the package published after it
        else
            ADD_FAILURE() << "a mix: " << found;

        waitpid(startClient(), &status, 0); // the next start brings the rest
        EXPECT_EQ(status, 0);
        EXPECT_EQ(dataNow(), expected(text, "b" + text));
        // Holds because the second client has run to its end, so the phone now has all of this
        // round.
        before = text;
    }
    std::cout << "killed before the change " << old << " times, after it " << fresh << " times\n";
}
