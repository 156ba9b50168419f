/*
 * Draws a page into a picture and reads single pixels to tell the dark tray behind a list from the
 * bright place around it. Brightness is the sum of red, green and blue, set against one threshold.
 */
#include "engine/app/Display.h"
#include "game/ui/widgets/MenuCell.h"
#include "phone/Drawn.h"
#include "support/PageTest.h"

namespace
{
struct TrayTest : PageTest {
    static constexpr int Dark = 100;

    // How light the page is there.
    int at(double x, double y)
    {
        const auto [width, height] = display().size;
        const Color seen = Drawn(scene, int(width), int(height)).at(int(x), int(y));
        return seen.r + seen.g + seen.b;
    }
    // So far below an entry of its menu.
    int below(int entry, double points)
    {
        // The y axis points up, so subtracting from the entry's lower edge leads into the gap
        // beneath it.
        return at(display().width / 2, node<MenuScrollView>("menu").cell(entry).worldBox().y - points);
    }
};
}

TEST_F(TrayTest, LiesBetweenTheRowsAndEndsWithThem)
{
    open("alliance_posts");
    EXPECT_LT(below(1, 4), Dark) << "the place shines through between two rows";
    EXPECT_LT(below(3, 4), Dark);
    EXPECT_GT(below(4, 40), Dark) << "the place isn't seen below the list";
}

TEST_F(TrayTest, LeavesThePlaceBrightBesideIt)
{
    open("profile");
    EXPECT_GT(at(1, node("list").worldBox().y + 2), 3 * Dark) << "where the rows go on below, they fade";
}
