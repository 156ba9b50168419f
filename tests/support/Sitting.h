#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Stage.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/World.h"
#include "support/GameWalk.h"
#include <algorithm>
#include <map>
#include <string>
#include <vector>

// What a player does in one sitting: one order after the other, each with its page's own buttons.
struct Sitting : GameWalk {
    // What he gets before he logs in is no news to him.
    void sitDown(const std::string &account, const std::map<std::int64_t, std::int64_t> &goods = {})
    {
        server.world.transaction([&] { server.world.rolesOf(account).front()->change(goods); });
        startAs(account);
        enterGame();
    }
    Player &me() { return *server.world.find(global().playerid); }
    // A switch of /trouble for this player.
    void meet(const char *trouble)
    {
        server.makeTrouble(trouble, global().playerid);
        advance(0.5);
    }
    template <class About>
    void open(Page<About> page, std::type_identity_t<About> about = {})
    {
        popToMain();
        advance(0.5);
        pushPage(page, about);
    }
    void openBuilding(std::int64_t kind)
    {
        popToMain();
        advance(0.5);
        openBuildingLayerByObjID(kind, true);
    }
    void pass(double seconds) { server.makeTrouble("skip", std::int64_t(seconds)); }

    // The nth from the top of those that a finger reaches, by its name or, as "@key", by its text.
    void press(const std::string &button, std::size_t n = 0)
    {
        std::vector<Node *> found;
        const auto isReached = [&] {
            found = inReach(button);
            return found.size() > n && global().btnStatus;
        };
        ASSERT_TRUE(waitUntil(isReached, 10)) << "no finger reaches " << button;
        advance(1); // he reads
        ASSERT_TRUE(waitUntil(isReached, 10)) << button << " has gone";
        tap(*found[n]);
    }

    // For press(): which of these buttons stands in the row that begins with these words.
    std::size_t rowOf(const std::string &words, const std::string &button)
    {
        const double top = labelWith(words)->worldBox().y;
        return std::size_t(std::ranges::count_if(inReach(button),
                                                 [=](const Node *each) { return each->worldBox().y > top; }));
    }

private:
    static std::vector<Node *> inReach(const std::string &button)
    {
        const std::string text = button[0] == '@' ? i18n(button.substr(1)) : "";
        std::vector<Node *> found;
        stage().scene()->forEach([&](Node &node) {
            const auto *label = text.empty() ? nullptr : dynamic_cast<const Label *>(&node);
            if ((label ? label->text() == text : node.name() == button) && obstacleTo(node).empty())
                found.push_back(&node);
        });
        std::ranges::stable_sort(found, std::greater(), [](Node *node) { return node->worldBox().y; });
        return found;
    }
};
