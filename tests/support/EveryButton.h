#pragma once
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "engine/widget/Panel.h"
#include "engine/widget/ScrollView.h"
#include "engine/widget/TextField.h"
#include "game/core/gViewEvent.h"
#include "support/EveryFeature.h"
#include <map>
#include <set>
#include <string>
#include <vector>

// A test that taps all buttons of a page, and those of what they open.
struct EveryButton : EveryFeature {
    // The buttons that the player taps one after the other, each by its place among those in reach.
    using Way = std::vector<std::size_t>;

    static std::vector<Ref<Node>> buttons()
    {
        return inReach([](Node &node) {
            auto *panel = dynamic_cast<Panel *>(&node);
            const bool isButton =
                panel && !dynamic_cast<ScrollView *>(panel) && !dynamic_cast<TextField *>(panel);
            return isButton && panel->isEnabled() && node.isTouchEnabled();
        });
    }
    // The player goes on to each button that is there now. Of the same in each row two are enough.
    static void goOn(const Way &way, std::vector<Way> &ways, const std::set<std::string> &idle = {})
    {
        std::map<std::string, int> known;
        const auto there = buttons();
        for (std::size_t button = 0; button < there.size(); ++button)
            if (const std::string kind = kindOf(*there[button]); !idle.contains(kind) && known[kind]++ < 2) {
                ways.push_back(way);
                ways.back().push_back(button);
            }
    }
    // Those that say the same, whatever it costs.
    static std::string kindOf(const Node &node)
    {
        const auto *button = dynamic_cast<const Button *>(&node);
        std::string words = button ? button->text() : "";
        std::erase_if(words, [](char letter) { return letter >= '0' && letter <= '9'; });
        return node.parent()->name() + "/" + node.name() + words;
    }
    static Node *foremost()
    {
        Node *window = foremostWindow(), *page = gNavigationController()->topViewController();
        return window ? window : page ? page : stage().scene();
    }
    std::vector<Ref<Node>> write()
    {
        const auto fields = inReach<TextField>();
        for (const Ref<Node> &field : fields)
            type(*field, "777");
        if (!fields.empty())
            advance(0.3);
        return fields;
    }
};
