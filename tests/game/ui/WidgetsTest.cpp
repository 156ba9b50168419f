/*
 * Builds the small widgets that many screens share, puts them into a scene and checks what they
 * show, where they stand and what a tap on them runs. Most callbacks append to a string, so one
 * comparison proves both which of them ran and in what order. The last two tests need no scene:
 * they compare the results of plain functions for table columns and picture names.
 */
#include "engine/draw/Pictures.h"
#include "engine/widget/Button.h"
#include "game/app/features.h"
#include "game/app/gallery/gallery.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/rules/goods/frames.h"
#include "game/ui/widgets/BadgeLayer.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/MenuCell.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/tableColumns.h"
#include "phone/ScreenTest.h"
#include <functional>
#include <string>
#include <vector>

namespace
{

struct WidgetsTest : ScreenTest {
    WidgetsTest()
    {
        i18n.load();
        for (const char *sheet : {"ui", "icons", "main"})
            pictures().load(sheet);
        installScreens();
    }
    template <class Widget>
    Ref<Widget> shown(Ref<Widget> widget)
    {
        scene->addChild(widget);
        return widget;
    }
};

// The outermost nodes that the player may tap, and that are in sight.
void eachTappable(Node &node, const std::function<void(Node &)> &look)
{
    // A hidden node hides whatever is inside it, so its children aren't looked at either.
    if (!node.isVisible())
        return;
    const auto *widget = dynamic_cast<Button *>(&node);
    // Stops at the outer button: a smaller one inside it needn't be large enough by itself. A
    // disabled button doesn't stop the search, and its children are still visited.
    if (widget && widget->isTouchEnabled())
        return look(node);
    for (const Ref<Node> &child : node.children())
        eachTappable(*child, look);
}

}

TEST_F(WidgetsTest, OfTheGalleryAreLargeEnoughToTapInEveryLanguage)
{
    for (const LanguageType language : {LanguageType::ENGLISH, LanguageType::CHINESE, LanguageType::ARABIC,
                                        LanguageType::TRADITIONALCHINESE}) {
        setGameLanguage(language);
        for (int tab = 1; tab <= 14; ++tab) {
            // Without this the earlier tabs would stay in the scene and be measured again.
            scene->removeAllChildren();
            shown(makeGallery(tab));
            advance(0.1);
            eachTappable(*scene, [](Node &node) { EXPECT_GE(node.height(), 44) << node.name(); });
        }
    }
}

TEST_F(WidgetsTest, TabsTellWhatTheyStandFor)
{
    std::string chosen;
    const auto tabs = shown(make<TabBarFiveBtnLayer>());
    tabs->setTitle({"a", "b", "c", "d"}, [&](int tag) { chosen += std::to_string(tag); });
    // The fourth button now reports 5, while its place stays 4. The tab bar has a fifth button,
    // which stays hidden because only four titles were given.
    tabs->setButtonTagValue(4, 5);
    EXPECT_FALSE(shows("btn_5"));
    for (const char *tab : {"btn_2", "btn_2", "btn_4"})
        tap(tab);
    // The second tap on btn_2 finds it already chosen and reports nothing, so the record is 2 and
    // then 5.
    EXPECT_EQ(chosen, "25");
    EXPECT_EQ(tabs->selected(), 4);
    // With true the tab changes silently: the callback isn't called.
    tabs->switchTab(3, true);
    EXPECT_EQ(chosen, "25");
    // There is no seventh tab, so the first one is chosen and its tag 1 is reported.
    tabs->switchTab(7);
    EXPECT_EQ(chosen, "251");
}

TEST_F(WidgetsTest, BadgesCountTo99AndGoWithTheLastNews)
{
    const auto button = shown(make<Button>("btn_green.png"));
    // The same button goes through all three counts, so each one must replace the badge before it;
    // 150 is cut to 99.
    for (const auto &[count, says] : {std::pair(5, "5"), {150, "99"}, {1, "1"}}) {
        setBadge(*button, count);
        EXPECT_EQ(text("badge"), says);
    }
    setBadge(*button, 0);
    EXPECT_FALSE(shows("badge"));
}

TEST_F(WidgetsTest, TheBottomBarSpreadsItsButtons)
{
    const auto bar = shown(make<CommonBottomLayer>());
    std::string done;
    const auto entry = [&](const std::string &name) {
        return CommonBottomLayer::Entry{name, [&done, name] { done += name; }};
    };
    struct Case {
        std::vector<CommonBottomLayer::Entry> entries;
        std::vector<double> places;
    };
    // Two buttons stand 145 to either side of the middle at 320, three stand 200 apart. The same
    // bar is used for all cases, so buttons left over from a former case would show up as extra
    // places.
    for (const Case &c : {Case{{}, {}},
                          {{entry("a")}, {320}},
                          {{entry("a"), entry("b")}, {175, 465}},
                          {{entry("a"), entry("b"), entry("c")}, {120, 320, 520}}}) {
        bar->setButtons(c.entries);
        std::vector<double> places;
        for (int i = 1; i <= 3 && bar->button(i).isVisible(); ++i)
            places.push_back(bar->button(i).position().x);
        EXPECT_EQ(places, c.places);
    }
    // The names don't follow the places: btn_left runs the first entry, btn_right the second and
    // btn_centre the third, which gives "cab" for this order of taps.
    for (const char *name : {"btn_centre", "btn_left", "btn_right"})
        tap(name);
    EXPECT_EQ(done, "cab");
}

TEST_F(WidgetsTest, AMenuRunsWhatIsTapped)
{
    const auto menu = shown(make<MenuScrollView>(Size{612, 600}));
    std::string done;
    auto top = make<Node>();
    top->setSize(612, 50);
    menu->setItemList(
        {{"Mail", "icon_food.png", [&] { done += "mail "; }, 3}, {"Shop", "icon_wood.png", nullptr}}, top,
        [&] { done += "more "; });
    // The node for the top, the two entries and a last row for "more" make four. As the top comes
    // first, cell(1) is the first entry.
    EXPECT_EQ(menu->items().size(), 4u);
    EXPECT_EQ(menu->items().front(), top);
    tapAt(menu->cell(1).worldBox().center());
    tapAt(menu->items().back()->worldBox().center());
    EXPECT_EQ(done, "mail more ");
    // The new data carries no count, so the badge with the 3 has to go.
    menu->cell(1).setData({"Mail", "icon_food.png", nullptr});
    EXPECT_FALSE(shows("badge"));
}

TEST_F(WidgetsTest, AnEmptyListOffersAWayOnlyWhereThereIsOne)
{
    int taps = 0;
    const auto empty =
        shown(make<EmptyListLayer>(EmptyListLayer::Contents{"No heroes", [&] { ++taps; }, "Recruit"}));
    tap("btn_empty");
    EXPECT_EQ(taps, 1);
    empty->setContents({"No alliance"});
    EXPECT_EQ(text("lab_empty"), "No alliance");
    EXPECT_FALSE(shows("btn_empty"));
}

TEST_F(WidgetsTest, ColumnsShareTheTable)
{
    struct Case {
        int count;
        bool reversed;
        std::vector<std::pair<double, double>> columns;
    };
    // Each pair is a column's centre and width. The narrow column takes 140 of the 620 and the
    // others share the 480 that are left; four columns get 155 each. Narrow columns at the edge
    // move 10 inwards: 140 / 2 + 10 = 80, and 155 / 2 + 10 = 87.5.
    for (const Case &c : {Case{1, false, {{310, 620}}},
                          {2, false, {{80, 140}, {380, 480}}},
                          {2, true, {{240, 480}, {540, 140}}},
                          {3, false, {{80, 140}, {260, 240}, {500, 240}}},
                          {3, true, {{120, 240}, {360, 240}, {540, 140}}},
                          {4, true, {{87.5, 155}, {232.5, 155}, {387.5, 155}, {532.5, 155}}}}) {
        std::vector<std::pair<double, double>> columns;
        for (const TableColumn &column : getGap(620, c.count, c.reversed))
            columns.emplace_back(column.point, column.width);
        EXPECT_EQ(columns, c.columns) << c.count << c.reversed;
    }
}

TEST_F(WidgetsTest, FramesTellTheQuality)
{
    EXPECT_EQ(getheroQualityFrame(2), "icon_hero_blue.png");
    EXPECT_EQ(getheroQualityFrame(9, true), "icon_HDhero_brown.png");
    EXPECT_EQ(getArmRankFrame(4, true), "icon_HDhero_purple.png");
    // Rank 5 gets the plain picture although the HD one is asked for, unlike rank 4.
    EXPECT_EQ(getArmRankFrame(5, true), "icon_hero_brown.png");
    EXPECT_EQ(GetHeroTalentBgColor(70013), "icon_hero_purple.png");
    // A number without a frame gives an empty name instead of some default picture.
    EXPECT_EQ(getQualityFrame(342), "");
}
