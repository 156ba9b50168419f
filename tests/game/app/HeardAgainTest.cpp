#include "engine/base/find.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/ScrollView.h"
#include "engine/widget/Slider.h"
#include "engine/widget/TextField.h"
#include "game/app/gallery/Samples.h"
#include "game/ui/widgets/TabBar.h"
#include "phone/places.h"
#include "support/EveryFeature.h"
#include "support/flaws.h"
#include "support/hearOfOthers.h"
#include <cmath>
#include <map>
#include <string>
#include <vector>

namespace
{
// The player's choices, the places in lists, and what is written and marked where he taps: each by where it
// stands in the tree.
using Sight = std::map<std::string, std::string>;

// On a button, or on what he taps in a list.
bool isToTap(const Node &node, bool isTouchable = false)
{
    if (dynamic_cast<const Button *>(&node))
        return true;
    if (dynamic_cast<const ScrollView *>(&node))
        return isTouchable;
    return node.parent() && isToTap(*node.parent(), isTouchable || (dynamic_cast<const Widget *>(&node) &&
                                                                    node.isTouchEnabled()));
}

std::string stateOf(Node &node)
{
    if (const auto *list = dynamic_cast<ScrollView *>(&node)) {
        const Vec2 place = list->offset(), top = list->leastOffset();
        return std::to_string(std::lround(place.x)) + ", " + std::to_string(std::lround(place.y - top.y));
    }
    if (const auto *slider = dynamic_cast<Slider *>(&node))
        return std::to_string(slider->percent()) + "%";
    if (const auto *box = dynamic_cast<CheckBox *>(&node)) {
        const bool isOrdered = !box->isTouchEnabled(); // the server will say what becomes of the tick
        return isOrdered ? "" : box->isChecked() ? "ticked" : "not ticked";
    }
    if (const auto *field = dynamic_cast<TextField *>(&node))
        return field->text();
    if (const auto *tabs = dynamic_cast<TabBar *>(&node))
        return "tab " + std::to_string(tabs->selected());
    if (!isToTap(node))
        return "";
    if (const auto *label = dynamic_cast<Label *>(&node))
        return label->text();
    const auto *panel = dynamic_cast<Panel *>(&node);
    const auto *sprite = dynamic_cast<Sprite *>(&node);
    const PicturePtr picture = panel ? panel->picture() : sprite ? sprite->picture() : nullptr;
    return picture ? picture->name : "";
}

// A player is in the middle of something when his line drops and the phone hears everything again.
struct HeardAgain : EveryFeature {
    // Taps the last tab or row that he sees, if there is one, and stays with what comes up.
    enum class Way { Straight, Tab, Row };
    bool goFirst(Way way)
    {
        if (way == Way::Straight)
            return true;
        const auto found = inReach([&](Node &node) {
            if (way == Way::Tab)
                return dynamic_cast<Button *>(&node) && dynamic_cast<TabBar *>(node.parent());
            return typeid(node) == typeid(Panel) && node.isTouchEnabled();
        });
        if (!found.empty()) {
            tap(*found.back());
            advance(1);
        }
        return !found.empty();
    }

    // Scrolls, ticks, types and slides; gives what he has touched.
    std::vector<Ref<Node>> choose()
    {
        for (const Ref<Node> &list : inReach<ScrollView>()) {
            auto &view = static_cast<ScrollView &>(*list);
            view.setOffset(view.within(view.offset() + Vec2{0, 130}));
        }
        advance(0.5);
        std::vector<Ref<Node>> touched;
        const auto keep = [&](const std::vector<Ref<Node>> &some) {
            touched.insert(touched.end(), some.begin(), some.end());
        };
        for (const Ref<Node> &box : inReach<CheckBox>())
            if (box->isRunning() && obstacleTo(*box).empty()) // a tick may move or hide the next box
                tap(*box);
        for (const Ref<Node> &field : inReach<TextField>()) {
            static_cast<TextField &>(*field).open();
            stage().keyboard().type("7");
            static_cast<TextField &>(*field).close();
        }
        // After the numbers beside them, which may be too high.
        for (const Ref<Node> &slider : inReach<Slider>()) {
            const Rect bar = slider->worldBox();
            tapAt({bar.x + bar.width * 0.37, bar.center().y});
        }
        advance(1);
        keep(inReach<CheckBox>());
        keep(inReach<Slider>());
        keep(inReach<TextField>());
        return touched;
    }

    static Sight look()
    {
        Sight sight;
        stage().scene()->forEach([&](Node &node) {
            if (const std::string state = stateOf(node); !state.empty() && node.isVisible())
                sight[placeOf(node)] = state;
        });
        return sight;
    }
};
}

TEST_P(HeardAgain, NothingNewChangesNothing)
{
    for (const std::string &page : samples())
        for (const Way way : {Way::Straight, Way::Tab, Way::Row}) {
            SCOPED_TRACE(page + ", " + std::to_string(int(way)));
            LoggedErrors errors;
            open(page);
            if (!goFirst(way))
                continue;
            const auto touched = choose();
            const Sight first = look();
            advance(1.5);
            const Sight before = look();
            hearAgain();
            hearOfOthers();
            advance(1.5);
            const Sight after = look();
            for (const auto &[place, state] : before) {
                const std::string *now = findIn(after, place), *then = findIn(first, place);
                if (then && *then == state) // else it runs on by itself, as a countdown does
                    EXPECT_EQ(now ? *now : "gone", state) << place;
            }
            for (const Ref<Node> &control : touched)
                EXPECT_TRUE(control->isRunning()) << control->name() << " was taken from under his finger";
            EXPECT_EQ(errors.take(), "");
        }
}

INSTANTIATE_TEST_SUITE_P(, HeardAgain, HeardAgain::all(), HeardAgain::nameOf);
