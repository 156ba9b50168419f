#include "engine/base/dice.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/CheckBox.h"
#include "game/app/gallery/Samples.h"
#include "game/core/gViewEvent.h"
#include "game/core/net/Svrconn.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include "phone/places.h"
#include "support/EveryFeature.h"
#include "support/fields.h"
#include <algorithm>
#include <cmath>
#include <map>
#include <random>
#include <ranges>
#include <set>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

namespace
{
// All that is seen of a node, a line for each in it.
void describe(Node &node, std::ostream &out, const std::string &indent = "")
{
    if (!node.isVisible() || node.opacity() == 0)
        return;
    out << indent << node.name() << ' ' << lookOf(node);
    if (const Rect box = node.worldBox(); dynamic_cast<const Label *>(&node) || pictureOf(node))
        out << " at " << std::lround(box.x) << ' ' << std::lround(box.y) << ", " << std::lround(box.width)
            << " x " << std::lround(box.height);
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

    // What is seen in each cell that stands in no list.
    using Cells = std::map<std::string, std::multiset<std::string>>;
    static void read(const Node &node, Cells &cells)
    {
        if (dynamic_cast<const LayoutNode *>(&node)) {
            for (const auto &[place, look] : allOf(node))
                if (!look.empty())
                    cells[placeOf(node)].insert(look);
        } else if (node.isVisible() && !dynamic_cast<const TableViewController *>(&node)) {
            for (const Ref<Node> &child : node.children())
                read(*child, cells);
        }
    }

    // Of the rows that offer the same to tap, the first and the last one.
    using Ends = std::pair<std::size_t, std::size_t>;
    static std::map<std::string, Ends> unlike(const std::vector<TableRow> &rows)
    {
        std::map<std::string, Ends> found;
        for (std::size_t row = 0; row < rows.size(); ++row) {
            const Ref<Node> cell = rows[row].make();
            rows[row].setData(*cell);
            std::string offer;
            cell->forEach([&](Node &node) {
                if (isToTap(node) && isShown(node))
                    offer += node.name() + ' ';
            });
            found.try_emplace(offer, row, row).first->second.second = row;
        }
        return found;
    }
    static bool isToTap(const Node &node)
    {
        const auto *widget = dynamic_cast<const Widget *>(&node);
        return widget && widget->isTouchEnabled() && widget->isEnabled();
    }

    // Nobody minds a second one: it brings him something, or takes nothing from anybody.
    static bool isHarmless(const CommandMessage &order)
    {
        static const std::set<std::pair<int, int>> harmless = {
            {CMD_ALLIANCE_MEMBER_MODULE, CTS_GET_ALLIANCE_GIFT},
            {CMD_GAME_TASK, CTS_TASK_CLAIM_PRIZE},
            {CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY}, // a castle's gift, as it shows no price
            {CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_ACCEPT_HELP},
            {CMD_ALLIANCE_MODULE, CTS_REQUEST_SEND_RED_PACKET_AGAIN}, // only says that it is there
            {CMD_GAME_GUILD, CTS_COURSE_FINISH_STEP}};                // opens a lesson
        return harmless.contains({order.Cmd(), order.Action()});
    }
    // What a tap has just ordered without a question, unless that is harmless or another tap puts it right.
    static std::string takenBy(const Widget &widget)
    {
        std::string taken;
        const auto *button = dynamic_cast<const Button *>(&widget);
        if (button && !dynamic_cast<const CheckBox *>(button))
            for (const CommandMessage &order : svrconn().orders())
                if (button->isPrice() || !isHarmless(order))
                    taken += commandName(order.Cmd(), order.Action()) + order.encode();
        return taken;
    }

    struct Deed {
        std::string button, orders, sight;
        std::string sign, taken; // what HastyFinger knows the button by, and what it takes at once
        std::string all() const { return button + "\n" + orders + sight; }
    };
    // What the player's tap on a button of a row does, and his consent; nothing where there is none. A cell
    // that is used has shown all the rows before.
    Deed tap(const std::string &page, std::size_t list, std::size_t row, std::size_t button, bool isUsed)
    {
        begin(page);
        const auto rows = lists().at(list);
        const Ref<Node> cell = rows[row].make();
        if (isUsed)
            for (const TableRow &former : rows)
                former.setData(*cell);
        rows[row].setData(*cell);
        stage().scene()->addChild(cell, 1000);
        Widget::setTapRule([](const Widget &, Vec2) { // nobody is hasty here
            Wish::beginNext();
            return true;
        });
        std::vector<Ref<Node>> buttons;
        cell->forEach([&](Node &node) {
            if (isToTap(node) && obstacleTo(node).empty())
                buttons.emplace_back(&node);
        });
        offered = buttons.size();
        if (button >= offered)
            return {};
        sent.clear();
        ways.clear();
        const auto &widget = dynamic_cast<const Widget &>(*buttons[button]);
        const std::string sign = lookOf(widget) + std::to_string(widget.takes());
        ScreenTest::tap(*buttons[button]);
        const std::string taken = takenBy(widget);
        cell->removeFromParent(false);
        const std::string asked = sightOf(*stage().scene());
        if (Node *question = foremostWindow())
            if (Node *consent = question->find("btn_left"); consent && obstacleTo(*consent).empty())
                ScreenTest::tap(*consent);
        Deed done{buttons[button]->name(), "", ways + asked + sightOf(*stage().scene()), sign, taken};
        for (const CommandMessage &message : sent) {
            const std::string name = commandName(message.Cmd(), message.Action());
            if (!name.ends_with("_INVITELIST")) // the player's own, with anybody's card
                done.orders += name + testing::PrintToString(message.encode()) + "\n";
        }
        return done;
    }

    std::size_t offered = 0; // buttons of the latest row
    std::string ways;        // where a tap leads on the map and in the city
    const Subscription map = gViewEvent().on(event_tiaozhuang_world_change, [this](const MapPlace &place) {
        if (place.point)
            ways += testing::PrintToString(std::pair(place.point->x, place.point->y)) + "\n";
    });
    const Subscription city = gViewEvent().on(event_city_move_to_buildpos, [this](const CityPlace &place) {
        ways += std::to_string(place.ObjectID) + "\n";
    });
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
            message = withChanged(message, [&](const std::string &) { return random() % 6 == 0; });
        };
        begin(page);
        onHearing = nullptr;
        std::ranges::for_each(lists(), compare);
    }
}

// A cell that stands alone is filled again with each news. Nothing stays of those that came and went.
TEST_P(ReusedRows, ShowNothingOfFormerNews)
{
    const auto noField = [](const std::string &) { return false; };
    for (const std::string &page : samples()) {
        Cells seen[2];
        for (const bool hasOthers : {false, true}) {
            std::vector<CommandMessage> told;
            onHearing = [&](const CommandMessage &message) { told.push_back(message); };
            begin(page);
            onHearing = nullptr;
            for (const bool isOther : {hasOthers, false}) {
                scheduler().setUnixTime(1'800'000'000);
                for (const CommandMessage &message : told)
                    hearAgain(withChanged(message, noField, isOther));
                advance(0.9);
            }
            read(*stage().scene(), seen[hasOthers]);
        }
        for (const auto &[cell, looks] : seen[true])
            if (seen[false].contains(cell)) // else news have closed a window
                EXPECT_EQ(looks, seen[false][cell]) << page << ": " << cell;
    }
}

TEST_P(ReusedRows, ActForTheOneThatTheyShow)
{
    for (const std::string &page : samples()) {
        begin(page);
        std::vector<std::map<std::string, Ends>> rows;
        std::ranges::transform(lists(), std::back_inserter(rows), unlike);
        for (std::size_t list = 0; list < rows.size(); ++list)
            for (const auto &[first, row] : rows[list] | std::views::values)
                for (std::size_t button = 0, count = 1; button < count; ++button) {
                    const Deed done = tap(page, list, row, button, false);
                    count = offered;
                    if (count == 0)
                        break;
                    ASSERT_EQ(tap(page, list, row, button, true).all(), done.all()) << page;
                    if (row == 0 || done.orders.empty())
                        continue;
                    const Deed other = tap(page, list, first < row ? first : 0, button, false);
                    if (other.button != done.button)
                        continue;
                    ASSERT_NE(other.orders, done.orders)
                        << page << ": " << done.button << " orders the same in each row";
                    EXPECT_FALSE(other.sign == done.sign && other.taken != done.taken)
                        << page << ": " << done.button
                        << " uses something up, and doesn't say what (setTakes)";
                }
    }
}

INSTANTIATE_TEST_SUITE_P(, ReusedRows, ReusedRows::all(), ReusedRows::nameOf);
