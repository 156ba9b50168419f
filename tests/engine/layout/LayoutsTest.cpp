/*
 * Writes small layouts as XML, lets layouts() build node trees from them and compares the boxes of
 * named nodes with sums done by hand. World coordinates grow upward, so the first part of a column
 * has the largest y. Reading direction is a setting of layouts() that takes effect while a tree is
 * made, so a test sets it before calling make.
 */
#include "engine/layout/Layouts.h"
#include "engine/app/Display.h"
#include "engine/files/Files.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "phone/ScreenTest.h"
#include <string>
#include <vector>

namespace
{

// Writes a layout as the asset builder does and makes it.
struct LayoutsTest : ScreenTest {
    // The writable folder is searched before the assets, so the file just written is the one
    // found. Each call reuses the same name, and without forget a layout read earlier could come
    // back.
    Ref<Node> make(const std::string &xml, Size room = {640, 960}, const std::vector<std::string> &kept = {})
    {
        files().write(files().writable("test.csb"), xml);
        files().setSearchFolders({files().writableFolder(), ASSETS});
        layouts().forget();
        return layouts().make("test.csb", room, kept);
    }
};

// The name must exist in the tree, since the found node is used at once.
Rect boxOf(Ref<Node> &root, const char *name)
{
    return root->find(name)->worldBox();
}

}

TEST_F(LayoutsTest, SharesTheRoomOfAColumnAndKeepsPartsToTheirSides)
{
    const std::string page = R"(<column width="fill" height="fill" gap="10" pad="20">
        <panel name="top" height="100"><box name="mark" width="30" height="30" at="right" dx="-5"/></panel>
        <box name="rest" grow="1"/>
        <row name="foot" height="50"><box name="a" grow="1"/><box name="b" grow="3"/></row></column>)";
    Ref<Node> root = make(page, {640, 1000});
    // The column's upper edge is 1000 - 20 = 980, less the height of 100. The width is 640 less 20
    // on both sides.
    EXPECT_EQ(boxOf(root, "top"), (Rect{20, 880, 600, 100}));
    // The panel's right edge is 620, less the width of 30 and the shift of 5. Upright it is
    // centred: 880 + (100 - 30) / 2.
    EXPECT_EQ(boxOf(root, "mark"), (Rect{585, 915, 30, 30}));
    // Of 960 inside the padding, 100, 50 and two gaps of 10 are taken, which leaves 790.
    EXPECT_EQ(boxOf(root, "rest"), (Rect{20, 80, 600, 790}));
    // The free 600 are shared 1 to 3.
    EXPECT_EQ(boxOf(root, "a"), (Rect{20, 20, 150, 50}));
    EXPECT_EQ(boxOf(root, "b"), (Rect{170, 20, 450, 50}));
}

TEST_F(LayoutsTest, MirrorsEveryPartWithinItsParentButTheKeptOnes)
{
    layouts().setRightToLeft(true);
    const std::string page = R"(<box width="640" height="100">
        <box name="moved" x="100" y="0" anchor="0.2 0" width="50" height="50"><box name="inner" x="0" y="0" width="10" height="10"/></box>
        <box name="kept" x="100" y="0" width="50" height="50"><box name="in_kept" x="0" y="0" width="10" height="10"/></box></box>)";
    Ref<Node> root = make(page, {640, 960}, {"kept"});
    // The box spans 90 to 140 and mirrored 500 to 550. With the anchor turned to 0.8, its position
    // is 500 + 40 = 540.
    EXPECT_EQ(root->find("moved")->position(), (Vec2{540, 0}));
    EXPECT_NEAR(root->find("moved")->anchor().x, 0.8, 1e-9);
    EXPECT_EQ(root->find("inner")->position().x, 50);
    EXPECT_EQ(root->find("kept")->position().x, 100);
    // Keeping a part holds only its own place; what lies within it is still mirrored.
    EXPECT_EQ(root->find("in_kept")->position().x, 50);
}

TEST_F(LayoutsTest, GoesOnWithoutADamagedOrUnknownLayout)
{
    // Even a layout that can't be read gives a node, so callers needn't check for null.
    EXPECT_TRUE(make("<box><label</box>")->children().empty());
    EXPECT_TRUE(layouts().make("nothing.csb")->children().empty());
    // An unknown tag still becomes a node that can be found by its name.
    EXPECT_TRUE(make("<box><unheard name='x'/></box>")->find("x"));
}

TEST_F(LayoutsTest, MakesAPageThatThePlayerCanUse)
{
    Ref<Node> page = layouts().make("sample.csb");
    scene->addChild(page);
    int taps = 0;
    node<Button>("btn_upgrade").onTap([&] { ++taps; });
    tap("btn_upgrade");
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(text("btn_upgrade"), "Upgrade");
    // Wrapped in its column, beside the building.
    EXPECT_GT(node<Label>("lab_des").layout().lines().size(), 1u);
    EXPECT_LE(node("lab_des").worldBox().x + node("lab_des").width(),
              node("img_building").worldBox().x + 612);
}

TEST_F(LayoutsTest, BeginsAListAtTheReadersSide)
{
    const std::string list = R"(<list direction="horizontal" width="300" height="50">
        <box name="first" width="50" height="50"/><box name="second" width="50" height="50"/></list>)";
    Ref<Node> root = make(list);
    EXPECT_EQ(boxOf(root, "first").x, 0);
    layouts().setRightToLeft(true);
    root = make(list);
    // From the right edge at 300, the first box takes 250 to 300 and the second 200 to 250.
    EXPECT_EQ(boxOf(root, "first").x, 250);
    EXPECT_EQ(boxOf(root, "second").x, 200);
}
