#include "engine/app/Display.h"
#include "game/ui/widgets/MenuCell.h"
#include "phone/Drawn.h"
#include "support/PageTest.h"

namespace
{
struct TrayTest : PageTest {
    // How light the page is so far below an entry of its menu.
    int below(int entry, double points)
    {
        const auto [width, height] = display().size;
        const double y = node<MenuScrollView>("menu").cell(entry).worldBox().y - points;
        const Color seen = Drawn(scene, int(width), int(height)).at(int(width) / 2, int(y));
        return seen.r + seen.g + seen.b;
    }
};
}

TEST_F(TrayTest, LiesBetweenTheRowsAndEndsWithThem)
{
    constexpr int Dark = 100;
    open("alliance_posts");
    EXPECT_LT(below(1, 4), Dark) << "the place shines through between two rows";
    EXPECT_LT(below(3, 4), Dark);
    EXPECT_GT(below(4, 40), Dark) << "the place isn't seen below the list";
}
