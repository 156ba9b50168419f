/*
 * Checks level tables and the window that shows them. Tables are read back from their labels as
 * plain text and compared whole; for the window, the first ListView found in its tree shows by its
 * items and height what scrolls and how much room the content takes.
 */
#include "game/ui/widgets/MoreInformation.h"
#include "engine/app/Display.h"
#include "engine/draw/Pictures.h"
#include "engine/widget/ListView.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/ui/widgets/InfoTable.h"
#include "phone/ScreenTest.h"
#include <map>
#include <string>
#include <vector>

namespace
{

struct MoreInformationTest : ScreenTest {
    MoreInformationTest()
    {
        i18n.load();
        pictures().load("ui");
    }
    // All texts of one table row, from left to right; the current level's row in brackets.
    static std::string read(const Node &row)
    {
        // The map sorts the labels by x, whatever order the children were added in, which also
        // lets a mirrored table read as it looks. Two labels at the same x would leave just the
        // last.
        std::map<double, std::string> texts;
        bool lit = false;
        for (const Ref<Node> &each : row.children()) {
            if (const auto *label = dynamic_cast<Label *>(each.get()))
                texts[label->position().x] = label->text();
            // A panel counts as the highlight if it is exactly as high as the row.
            lit |= dynamic_cast<Panel *>(each.get()) && each->height() == row.height();
        }
        std::string line;
        for (const auto &[x, text] : texts)
            line += (line.empty() ? "" : " ") + text;
        return lit ? "[" + line + "]" : line;
    }
    static std::string readAll(const NewForm &form)
    {
        std::string lines;
        for (const Ref<Node> &row : form.children())
            lines += read(*row) + "\n";
        return lines;
    }
};

}

TEST_F(MoreInformationTest, TablesLightUpTheCurrentLevel)
{
    // Level cells may be numbers or text: curLv 2 matches the text "2" but not "two". Numbers are
    // formatted, 12000 as 12,000 and 1500000 as 1.5m.
    const std::vector<InfoRow> rows = {{1, "first", 12000}, {"2", "second", 1500000}, {"two", 2, 0.5}};
    EXPECT_EQ(readAll(*make<NewForm>(rows, NewForm::Look{.viewWidth = 600, .curLv = 2})),
              "1 first 12,000\n[2 second 1.5m]\ntwo 2 0.5\n");
    setGameLanguage(LanguageType::ARABIC);
    EXPECT_EQ(readAll(*make<NewForm>(rows, NewForm::Look{.viewWidth = 600})),
              "12,000 first 1\n1.5m second 2\n0.5 2 two\n");
}

TEST_F(MoreInformationTest, OnlyTheTableScrollsUnderASingleHead)
{
    InfoSection levels{.desc = "What it is", .subTitle = "Levels", .tbHead = {"Level", "Bonus"}, .currLv = 3};
    for (int level = 1; level <= 40; ++level)
        levels.tbData.push_back({level, level * 10});
    const auto list = [](MoreInformation &window) {
        ListView *found = nullptr;
        window.forEach([&](Node &node) { found = found ? found : dynamic_cast<ListView *>(&node); });
        return found;
    };
    const auto one = make<MoreInformation>(MoreInformation::Contents{{.title = "Castle"}, {levels}});
    one->open();
    // The head stays outside the list when there is one section, so the table is the list's single
    // item.
    EXPECT_EQ(list(*one)->items().size(), 1u);
    EXPECT_LT(list(*one)->height(), one->getViewSize().height - 100);
    EXPECT_EQ(text("lab_title"), "Castle");

    // The second table knows the building's level from the first one.
    const InfoSection privileges{.tbData = {{2, "gate"}, {3, "tower"}}};
    const auto two = make<MoreInformation>(MoreInformation::Contents{{}, {levels, privileges}});
    two->open();
    // Stops here on a wrong count, because the next line takes the last item as the second table.
    ASSERT_EQ(list(*two)->items().size(), 5u);
    EXPECT_EQ(readAll(dynamic_cast<NewForm &>(*list(*two)->items().back())), "2 gate\n[3 tower]\n");

    // Empty contents must open too; there is no expectation beyond getting through.
    make<MoreInformation>(MoreInformation::Contents{})->open();
}

TEST_F(MoreInformationTest, IsAsHighAsItsRowsWhileTheyFit)
{
    for (const std::size_t rows : {2, 5, 60}) {
        const InfoSection troops{.tbHead = {"Troops", "Number"}, .tbData{rows, InfoRow{"Spearmen", 100}}};
        const auto window = make<MoreInformation>(MoreInformation::Contents{{}, {troops, troops}});
        window->open();
        ListView *list = nullptr;
        window->forEach([&](Node &node) { list = list ? list : dynamic_cast<ListView *>(&node); });
        double needed = 0;
        for (const Ref<Node> &item : list->items())
            needed += item->height();
        // Up to five rows in each table the list is as high as its items together, within 10; with
        // sixty it must stay below the display's height.
        if (rows < 60)
            EXPECT_NEAR(list->height(), needed, 10) << rows;
        else
            EXPECT_LT(list->height(), display().height);
    }
}
