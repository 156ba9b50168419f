#include "game/core/text/I18n.h"

#include <filesystem>

#include <gtest/gtest.h>

#include "engine/files/Files.h"

namespace
{
// The keys in i18n("key") and i18n("key", ...); one that is put together of pieces is left to its feature.
std::vector<std::string> keysIn(const std::string &code)
{
    const std::string lookup = "i18n(\"";
    std::vector<std::string> keys;
    for (std::size_t at = code.find(lookup); at != std::string::npos; at = code.find(lookup, at)) {
        at += lookup.size();
        const std::size_t end = std::min(code.find('"', at), code.size());
        if (end + 1 < code.size() && (code[end + 1] == ')' || code[end + 1] == ','))
            keys.push_back(code.substr(at, end - at));
    }
    return keys;
}
}

// Every key that the code names has a text.
TEST(TextKeys, AreAllWritten)
{
    files().setSearchFolders({ASSETS});
    i18n.load();
    const std::filesystem::path project = std::filesystem::path(__FILE__).parent_path() / "../../..";
    std::size_t found = 0;
    for (const auto &file : std::filesystem::recursive_directory_iterator(project / "game"))
        if (file.is_regular_file() && file.path().extension() == ".cpp")
            for (const std::string &key : keysIn(readFile(file.path().string()).value_or(""))) {
                EXPECT_TRUE(i18n.has(key)) << file.path().filename() << " shows " << key;
                ++found;
            }
    EXPECT_GT(found, 0u);
}

// The asset builder lists those that code, layouts and tables name, and nobody draws.
TEST(PictureNames, AllHaveARecipe)
{
    EXPECT_EQ(readFile(ASSETS "/missing.txt"), "");
}
