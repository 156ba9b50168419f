/*
 * Checks how names are looked up through an ordered list of folders, how the answers follow
 * changes on the disk, and what a failed write leaves behind. The last test fixes which names
 * count as plain relative ones.
 */
#include "engine/files/Files.h"
#include <filesystem>
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <string_view>

namespace
{
class FilesTest : public testing::Test
{
protected:
    std::string path(const std::string &name) { return files().writable(name); }
    void put(const std::string &name, const std::string &text)
    {
        // ASSERT_TRUE leaves only this helper; the failure is recorded, but the calling test goes
        // on.
        ASSERT_TRUE(files().write(path(name), text));
    }
};
}

TEST_F(FilesTest, AnEarlierFolderHidesTheFilesOfALaterOne)
{
    put("res/ui/page.csb", "installed");
    put("res/icons/a/icon.png", "icon");
    put("upd/new/page.csb", "update");
    files().setSearchFolders({path("upd"), path("res/")});

    // A bare name is found below the search folders too: page.csb lies in upd/new and icon.png in
    // res/icons/a. Naming ui/ as well reaches the installed page that the update hides.
    EXPECT_EQ(files().read("page.csb"), "update");
    EXPECT_EQ(files().read("ui/page.csb"), "installed");
    EXPECT_EQ(files().read("icon.png"), "icon");
    EXPECT_EQ(files().read("a/icon.png"), "icon");
    EXPECT_EQ(files().read("none.png"), std::nullopt);
    EXPECT_EQ(files().read("ui"), std::nullopt);
    EXPECT_EQ(files().read(""), std::nullopt);
}

TEST_F(FilesTest, FindsWhatCameAndForgetsWhatWent)
{
    // The folder upd does not exist yet. It must count as soon as it appears, although page.csb
    // has been answered from res before.
    files().setSearchFolders({path("upd"), path("res")});
    put("res/page.csb", "installed");
    EXPECT_EQ(files().read("page.csb"), "installed");

    put("stage/page.csb", "update");
    ASSERT_TRUE(files().rename(path("stage"), path("upd")));
    EXPECT_EQ(files().read("page.csb"), "update");

    ASSERT_TRUE(files().remove(path("upd")));
    EXPECT_EQ(files().read("page.csb"), "installed");
}

TEST_F(FilesTest, AFailedWriteLeavesTheOldFile)
{
    put("save", "old");
    // A folder cannot be opened as a file, so the write fails before it gets to the old save.
    std::filesystem::create_directory(path("save.part")); // what is written first has no room
    EXPECT_FALSE(files().write(path("save"), "new"));
    EXPECT_EQ(readFile(path("save")), "old");
}

TEST_F(FilesTest, NamesFromOutsideStayInTheirFolder)
{
    for (const char *good : {"a", "a/b.png", "..a", "a..b/c"})
        EXPECT_TRUE(isPlainRelativeName(good)) << good;
    // Two dots are refused only as a whole part of the path, which is why "..a" and "a..b/c" pass
    // above.
    for (const char *bad :
         {"", "/a", "..", "../a", "a/../b", "a/..", "a//b", "a/", "./a", "a\\b", "c:a", "a\nb"})
        EXPECT_FALSE(isPlainRelativeName(bad)) << bad;
    // The length is given because a string made from the bare literal would end at the zero byte
    // and read as "a".
    EXPECT_FALSE(isPlainRelativeName(std::string_view("a\0b", 3)));
}
