/*
 * Loads and unloads picture sheets by group, at once and in the background, and checks which
 * sheets stay in memory and in what order requests report. The fixture writes a small group list
 * and its sheets into the writable folder; load then notes progress and completion in log, which
 * the tests compare as one string.
 */
#include "game/ui/ResLoadMgr.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/tree/Stage.h"
#include "game/core/ModuleMgr.h"
#include "phone/waitUntil.h"
#include <gtest/gtest.h>
#include <string>

namespace
{

// Three sheets of one picture each; "shared" belongs to two groups.
struct ResLoadMgrTest : testing::Test {
    ResLoadMgrTest()
    {
        // With the writable folder as the one search folder, the groups and sheets come from what
        // put writes below.
        files().setSearchFolders({files().writableFolder()});
        put("atlas/groups.txt", "heroModule: hero shared\nvipModule: vip shared\n");
        for (const std::string sheet : {"hero", "vip", "shared"})
            put("atlas/" + sheet + ".atlas", "sheet none.png 8 8 1\n" + sheet + ".png 0 0 8 8 0 0 8 8\n");
    }
    static void put(const std::string &name, const std::string &text)
    {
        // A failed ASSERT returns from the function it stands in, which must therefore return
        // void; the caller goes on.
        ASSERT_TRUE(files().write(files().writable(name), text));
    }
    void load(const std::string &group)
    {
        resLoadMgr().ReloadBeginTexture(
            {group}, [this, group] { log += group + " "; },
            [this](int loaded, int total) {
                // A group of two sheets writes "1/2 2/2 " and then its own name from the callback
                // above.
                log += std::to_string(loaded) + "/" + std::to_string(total) + " ";
            });
    }
    std::string log;
};

}

TEST_F(ResLoadMgrTest, KeepsSheetsThatAnotherGroupNeeds)
{
    resLoadMgr().loadUITexturePacker("heroModule");
    resLoadMgr().loadUITexturePacker("vipModule");
    resLoadMgr().loadUITexturePacker("no such group");
    const PicturePtr shown = pictures().get("hero.png");
    // The group is named twice on purpose: if each mention gave up a hold on "shared", vipModule
    // would lose a sheet it still needs.
    resLoadMgr().unloadTexture({"heroModule", "heroModule"});
    EXPECT_FALSE(pictures().loaded("hero"));
    EXPECT_TRUE(pictures().loaded("shared"));
    EXPECT_EQ(shown->name, "hero.png");       // who shows it keeps it
    EXPECT_TRUE(pictures().find("hero.png")); // and a page that still asks for it gets it again
    resLoadMgr().unloadUITexturePacker("vipModule");
    EXPECT_FALSE(pictures().loaded("shared"));
}

TEST_F(ResLoadMgrTest, LoadsOneRequestAfterTheOther)
{
    load("heroModule");
    load("no such group");
    load("vipModule");
    waitUntil([this] { return log.ends_with("vipModule "); });
    // The unknown group reports its end without any progress, and so doesn't hold up the request
    // behind it.
    EXPECT_EQ(log, "1/2 2/2 heroModule no such group 1/2 2/2 vipModule ");
    EXPECT_TRUE(pictures().loaded("vip"));
}

TEST_F(ResLoadMgrTest, DropsRunningAndWaitingRequestsAlike)
{
    load("heroModule");
    load("vipModule");
    // One frame passes, so that the reset meets requests that are already under way.
    stage().advance(1 / 60.0);
    gModuleMgr().RefreshAllMgr();
    // The condition should stay false here; the 0.3 is how long a late callback gets to betray
    // itself.
    waitUntil([this] { return !log.empty(); }, 0.3);
    EXPECT_EQ(log, "");
    load("vipModule");
    waitUntil([this] { return log.ends_with("vipModule "); });
    EXPECT_EQ(log, "1/2 2/2 vipModule ");
}
