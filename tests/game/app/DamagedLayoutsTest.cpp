/*
 * Opens all sample pages with layouts in which a third of the names are misspelt, and expects that
 * no page runs into a caught error.
 */
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"
#include "support/EveryFeature.h"
#include <filesystem>
#include <string>
#include <string_view>

namespace
{
// One letter too many in every third name.
std::string damaged(std::string layout, int which)
{
    // The blank in front keeps attributes that merely end in name from being counted.
    constexpr std::string_view Name = " name=\"";
    int number = 0;
    for (std::size_t at = 0; (at = layout.find(Name, at)) != layout.npos;) {
        at += Name.size();
        // For which = 1 the names 1, 4, 7 and so on get the letter, counted from 0. Over the three
        // rounds each name is wrong once.
        if (number++ % 3 == which)
            layout.insert(at, "x");
    }
    return layout;
}

struct DamagedLayouts : EveryFeature {
    DamagedLayouts()
    {
        onCaughtError([this](const CaughtError &error) { caught += error.message + "\n" + error.trace; });
    }
    ~DamagedLayouts() override
    {
        // The handler holds this object, so it must go first.
        onCaughtError(nullptr);
        layouts().forget();
    }

    std::string caught;
};
}

TEST_P(DamagedLayouts, ShowTheRest)
{
    namespace fs = std::filesystem;
    const fs::path folder = fs::path(files().writableFolder()) / "damaged";
    for (int which = 0; which < 3; ++which) {
        for (const auto &layout : fs::directory_iterator(ASSETS "/layouts"))
            files().write((folder / layout.path().filename()).string(),
                          damaged(*readFile(layout.path().string()), which));
        files().setSearchFolders({folder.string(), ASSETS});
        // Otherwise the pages would be built from the layouts of the round before.
        layouts().forget();
        for (const std::string &page : samples()) {
            SCOPED_TRACE(page + ", " + std::to_string(which));
            open(page);
            // Emptied here, so that each page answers only for its own errors.
            EXPECT_EQ(std::exchange(caught, {}), "");
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, DamagedLayouts, DamagedLayouts::all(), DamagedLayouts::nameOf);
