/*
 * Drives the launcher's screen from its first question to the server until the game would start,
 * and checks the words, the progress and the alerts that the player sees. The answers come from a
 * small web server that each test fills as it needs, and a flag takes the place of the game.
 * Further tests cover the error report, the loading tips, the comparison of versions and the
 * choice of the server.
 */
#include "game/app/launcher/LauncherScene.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/files/Zip.h"
#include "engine/layout/Layouts.h"
#include "engine/phone/Cipher.h"
#include "engine/phone/Phone.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "game/app/launcher/CrashReport.h"
#include "game/core/Launcher.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/LoadingTips.h"
#include "game/ui/AlertView.h"
#include "localserver/web/Publisher.h"
#include "phone/ScreenTest.h"
#include "phone/waitUntil.h"
#include "support/TestWebServer.h"
#include <stdexcept>
#include <string>

namespace
{
// A screen with an installed app and a web server that knows no answers at first. A test has to
// give its answers and settings before runLauncher(), unless it wants to see what happens without
// them.
class LauncherSceneTest : public ScreenTest
{
protected:
    LauncherSceneTest()
    {
        Launcher.installedPath = std::string(ASSETS) + "/";
        settings().set("web_host", web.url("").substr(7));
        afterLauncher([this] { started = true; });
        drawAlerts();
    }

    TestWebServer web;
    bool started = false;
};
}

TEST_F(LauncherSceneTest, AsksThePlayerAndThenStartsTheGame)
{
    runLauncher();
    ASSERT_TRUE(waitUntil([&] { return shows("alert_1"); }));
    EXPECT_EQ(text("lab_status"), "Checking for updates, please wait.");
    EXPECT_NE(text("lab_tip"), "");
    EXPECT_FALSE(started);

    // The answer exists only from here on, so the game can start only if the tap makes the
    // launcher ask again.
    web.answer("/qelphp/checkVersion.php", {200, R"({"version":1,"bgk_version":1,"config_value":1})"});
    tap("alert_1");
    EXPECT_TRUE(waitUntil([&] { return started; }));
    EXPECT_FALSE(shows("alert_1"));
}

TEST_F(LauncherSceneTest, SpeaksWithTheWordsOfTheNewestUpdate)
{
    const std::string folder = files().writableFolder();
    Publisher publisher(folder + "published/", folder + "res/");
    // Read after the publisher was made, as it is he who puts update.pub into this folder.
    settings().set("publisher_key", *readFile(folder + "res/update.pub"));
    settings().set("update", "off");
    using namespace std::string_literals;
    FileList next{1, 1, {}};
    // The suffix s keeps the zeros that end the key and its text. A plain literal would stop at
    // the first of them when it becomes a string.
    for (const auto &[name, content] :
         {std::pair{"texts/en_us.texts", "STR_LCHER_HAS_UPDATE\0One moment...\0"s},
          {"tables/L_Tip_EN.csv", "Index,Tip\n1,Build farms.\n"s}}) {
        files().write(folder + "next/" + name, content);
        next.fileInfoList[name] = fileCode(content);
    }
    publisher.publishPackage(folder + "next/", next.fileInfoList);
    runLauncher();
    Zip package(*readFile(folder + "published/BGK_2.zip"));
    ASSERT_TRUE(package.unpack(files().writable("upd"))); // as that start would have left it

    runLauncher();
    EXPECT_EQ(text("lab_status"), "One moment...");
    EXPECT_EQ(text("lab_tip"), "Build farms.");

    // The words are gone at first and come back after a while. So this check waits, where the one
    // above expects them at once.
    files().write(files().writable("packages/texts/en_us.texts"), ""); // a worn memory
    runLauncher();
    EXPECT_TRUE(waitUntil([&] { return text("lab_status") == "One moment..."; }));
}

TEST_F(LauncherSceneTest, ShowsHowFarADownloadIs)
{
    web.answer("/qelphp/checkVersion.php", {200, R"({"version":1,"bgk_version":2,"config_value":1})"});
    // 500 of 1000 bytes give the 50% that is expected below.
    web.answer("/update/server1/BGK_2.zip", {200, std::string(1000, 'x'), "", 500, true});
    runLauncher();
    EXPECT_TRUE(waitUntil([&] { return text("lab_percent") == "50%"; }));
    EXPECT_EQ(text("lab_status"), i18n("STR_LCHER_UPDATING_SRC_TEXT"));
}

TEST_F(LauncherSceneTest, SendsTheFirstErrorOfARun)
{
    web.answer("/osticket/upload/getbug_vrex.php", {200, ""});
    reportFirstError();
    // Thrown from within the scheduler, as errors of the running game are, and not into the test
    // itself.
    for (const char *what : {"first", "second"})
        scheduler().after(0, [what] { throw std::runtime_error(what); }).detach();
    ASSERT_TRUE(waitUntil([&] { return !web.requests().empty(); }));
    // The condition never holds: this is just time in which a second report could arrive.
    waitUntil([] { return false; }, 0.1);
    ASSERT_EQ(web.requests().size(), 1u);
    const auto form = web.requests()[0].form;
    EXPECT_EQ(form.at("v"), "799");
    EXPECT_EQ(form.at("p"), "9999999");
    const std::string report = decipher(form.at("m")).value_or("");
    EXPECT_TRUE(report.starts_with(std::string(40, '-') + "android1.1.9(1)\nERROR: first\n")) << report;
}

TEST(LoadingTips, SpeakThePlayersLanguage)
{
    files().setSearchFolders({ASSETS});
    setGameLanguage(LanguageType::ENGLISH);
    // A first byte below 0x80 is plain ASCII, as English text begins with.
    EXPECT_LT(static_cast<unsigned char>(loadingTip()[0]), 0x80);
    setGameLanguage(LanguageType::ARABIC);
    const auto letter = static_cast<unsigned char>(loadingTip()[0]);
    // In UTF-8 the lead bytes 0xd8 to 0xdb cover U+0600 to U+06FF, the Arabic block.
    EXPECT_TRUE(letter >= 0xd8 && letter <= 0xdb);
}

TEST(Launcher, ComparesVersionsByTheirNumbers)
{
    EXPECT_TRUE(isOlderVersion("1.1.8", "1.1.9"));
    // As text, "1.1.10" would come before "1.1.9"; as numbers, 10 is more than 9.
    EXPECT_FALSE(isOlderVersion("1.1.10", "1.1.9"));
    EXPECT_FALSE(isOlderVersion("1.2", "1.1.9"));
    // A version that ends early is the older one if all its numbers agree with the longer one.
    EXPECT_TRUE(isOlderVersion("1.1", "1.1.9"));
    EXPECT_FALSE(isOlderVersion("1.1.9", "1.1.9"));
}

TEST(Launcher, TakesTheTestServersWhenADevelopersChannelIsUnknown)
{
    files().setSearchFolders({ASSETS});
    settings().set("test_web_host", "test.example");
    settings().set("channel", "nobody");
    Launcher.init();
    EXPECT_EQ(Launcher.id, "ulvar_developer_ios");
    EXPECT_EQ(Launcher.versionUrl, "https://test.example/qelphp/checkVersion.php?plat=ios");
}

TEST_F(LauncherSceneTest, AsksNoServerWhenAReleasedAppKnowsNoChannel)
{
    settings().set("channel", "nobody");
    // This alone sets the case apart from the unknown channel above, which falls back on the test
    // servers.
    settings().set("as_released", "1");
    runLauncher();
    advance(2);
    EXPECT_EQ(text("lab_status"), "This app is faulty. Please install it again.");
    EXPECT_TRUE(web.requests().empty());
    EXPECT_FALSE(started);
}
