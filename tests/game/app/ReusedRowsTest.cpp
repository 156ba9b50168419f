#include "engine/base/dice.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "game/app/gallery/Samples.h"
#include "game/core/net/Svrconn.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/TableViewController.h"
#include "support/EveryFeature.h"
#include "support/fields.h"
#include "support/places.h"
#include <random>

namespace
{
// All that is seen of a node, a line for each in it.
void describe(Node &node, std::ostream &out, const std::string &indent = "")
{
    if (!node.isVisible() || node.opacity() == 0)
        return;
    const auto *label = dynamic_cast<const Label *>(&node);
    const auto *sprite = dynamic_cast<const Sprite *>(&node);
    const auto *panel = dynamic_cast<const Panel *>(&node);
    const PicturePtr picture = panel ? panel->picture() : sprite ? sprite->picture() : nullptr;
    const Rect box = node.worldBox();
    const Color color = node.color();
    out << indent << node.name() << (label ? " \"" + label->text() + '"' : "")
        << (picture ? " " + picture->name : "") << (panel && !panel->isEnabled() ? " disabled" : "")
        << (node.isTouchEnabled() ? " to tap" : "") << (node.isGrey() ? " grey" : "");
    if (label || picture)
        out << " color " << int(color.r) << ' ' << int(color.g) << ' ' << int(color.b) << ' '
            << node.opacity() << " at " << std::lround(box.x) << ' ' << std::lround(box.y) << ", "
            << std::lround(box.width) << " x " << std::lround(box.height);
    out << '\n';
    for (const Ref<Node> &child : node.drawnOrder())
        describe(*child, out, indent + "  ");
}

std::string sightOf(Node &node)
{
    std::ostringstream out;
    describe(node, out);
    return out.str();
}

// A list fills the cell of a row that has scrolled out for one that scrolls in. Nothing of the former stays.
struct ReusedRows : EveryFeature {
    ~ReusedRows() override { onHearing = nullptr; }

    void begin(const std::string &page)
    {
        dice().seed();
        scheduler().setUnixTime(1'800'000'000);
        open(page);
    }
    // Rows that share their cells, some from all over each list on the page.
    static std::vector<std::vector<TableRow>> lists()
    {
        constexpr std::size_t Enough = 12;
        std::vector<std::vector<TableRow>> all;
        stage().scene()->forEach([&](Node &node) {
            const auto *list = dynamic_cast<TableViewController *>(&node);
            std::map<std::string_view, std::vector<TableRow>> kinds;
            for (const TableRow &row : list ? list->rows() : TableViewController::Rows())
                kinds[row.cellName].push_back(row);
            for (const auto &[name, rows] : kinds)
                if (const std::size_t count = std::min(rows.size(), Enough); count > 1)
                    for (std::size_t place = 0, last = rows.size() - 1; place < count; ++place)
                        (place ? all.back() : all.emplace_back()).push_back(rows[place * last / (count - 1)]);
        });
        return all;
    }
    static void compare(const std::vector<TableRow> &rows)
    {
        const Ref<Node> used = rows.front().make();
        for (const TableRow &row : rows) {
            const Ref<Node> fresh = row.make();
            row.setData(*fresh);
            for (const TableRow &other : rows) {
                other.setData(*used);
                row.setData(*used);
                ASSERT_EQ(sightOf(*used), sightOf(*fresh))
                    << row.cellName << " keeps something of another row";
            }
        }
    }

    struct Deed {
        std::string button, orders, sight;
        std::string all() const { return button + "\n" + orders + sight; }
    };
    enum class Row { First, Last, LastAfterFirst };
    // What the player's tap on a button of a row does, and his consent; nothing where there are fewer
    // buttons.
    Deed tap(const std::string &page, std::size_t list, std::size_t button, Row row)
    {
        begin(page);
        const auto rows = lists().at(list);
        const Ref<Node> cell = rows.back().make();
        if (row != Row::Last)
            rows.front().setData(*cell);
        if (row != Row::First)
            rows.back().setData(*cell);
        stage().scene()->addChild(cell, 1000);
        Widget::setTapRule([](const Widget &, Vec2) { // nobody is hasty here
            Wish::beginNext();
            return true;
        });
        std::vector<Ref<Node>> buttons;
        cell->forEach([&](Node &node) {
            const auto *widget = dynamic_cast<Widget *>(&node);
            if (widget && widget->isTouchEnabled() && widget->isEnabled() && obstacleTo(node).empty())
                buttons.emplace_back(&node);
        });
        if (button >= buttons.size())
            return {};
        sent.clear();
        ScreenTest::tap(*buttons[button]);
        cell->removeFromParent(false);
        const std::string asked = sightOf(*stage().scene());
        if (Node *question = foremostWindow())
            if (Node *consent = question->find("btn_left"); consent && obstacleTo(*consent).empty())
                ScreenTest::tap(*consent);
        Deed done{buttons[button]->name(), "", asked + sightOf(*stage().scene())};
        for (const CommandMessage &message : sent) {
            const std::string name = commandName(message.Cmd(), message.Action());
            if (!name.ends_with("_INVITELIST")) // the player's own, with anybody's card
                done.orders += name + testing::PrintToString(message.encode()) + "\n";
        }
        return done;
    }
};
}

TEST_P(ReusedRows, ShowNothingOfTheFormer)
{
    for (const std::string &page : samples()) {
        SCOPED_TRACE(page);
        begin(page);
        const auto alike = lists();
        std::ranges::for_each(alike, compare);
        if (alike.empty())
            continue;
        // Nobody's samples have each part with and without: in another world some of the numbers differ.
        onHearing = [random = std::mt19937(1)](CommandMessage &message) mutable {
            CommandMessage changed(message.Cmd(), message.Action());
            changed.WriteBinary(
                withChanged(message.ReadBinary(), [&](const std::string &) { return random() % 6 == 0; }));
            message = *CommandMessage::decode(changed.encode());
        };
        begin(page);
        onHearing = nullptr;
        std::ranges::for_each(lists(), compare);
    }
}

TEST_P(ReusedRows, ActForTheOneThatTheyShow)
{
    for (const std::string &page : samples()) {
        begin(page);
        const std::size_t count = lists().size();
        for (std::size_t list = 0, button = 0; list < count; ++button) {
            const Deed done = tap(page, list, button, Row::Last);
            ASSERT_EQ(tap(page, list, button, Row::LastAfterFirst).all(), done.all()) << page;
            if (!done.orders.empty()) {
                const Deed other = tap(page, list, button, Row::First);
                ASSERT_FALSE(other.button == done.button && other.orders == done.orders)
                    << page << ": " << done.button << " orders the same in each row:\n"
                    << done.orders;
            }
            if (done.button.empty())
                ++list, button = -1;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, ReusedRows, ReusedRows::all(), ReusedRows::nameOf);
