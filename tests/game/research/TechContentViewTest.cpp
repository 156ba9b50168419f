/*
 * Shows every technology tree in a view of fixed size and checks its places, its choice of
 * technology and the scroll position it remembers. The nodes come from the real tables but with a
 * made-up state, so no academy is needed. Taps and openings both report through one callback into
 * a list, which a test empties before it counts again.
 */
#include "game/screens/research/TechContentView.h"
#include "engine/draw/Pictures.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "game/app/features.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/technologies.h"
#include "game/core/text/I18n.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/research/TechnologyLT.h"
#include "game/screens/research/TechConfig.h"
#include "phone/ScreenTest.h"
#include <vector>

namespace
{
class TechnologyTree : public ScreenTest
{
protected:
    TechnologyTree()
    {
        files().setSearchFolders({files().writableFolder(), ASSETS});
        i18n.load();
        for (const char *sheet : {"ui", "icons", "effects"})
            pictures().load(sheet);
        installScreens();
    }
    Ref<TechContentView> open(const TechTree &tree)
    {
        const auto node = [](std::int64_t id) {
            // Opens the technologies whose last two digits are below 9, so that a tree mixes open
            // and locked ones: 08 is open, 09 is locked.
            TechNode node{.id = id, .MaxLv = 10, .UnLock = id % 100 < 9};
            for (const IdValue &condition : TechnologyLT::GetUnlockCond(id, 0))
                node.after.push_back(condition.id);
            return node;
        };
        auto view = make<TechContentView>(TechContentView::Tree{tree.cate, tree.json, tree.techIDs(), node},
                                          Size{640, 700}, [this](std::int64_t id) { chosen.push_back(id); });
        scene->addChild(view);
        advance(0.1);
        return view;
    }
    // How far from its top the player finds it.
    static double scrolled(const TechContentView &view) { return view.offset().y - view.leastOffset().y; }

    std::vector<std::int64_t> chosen;
};
}

TEST_F(TechnologyTree, HasAPlaceForEachTechnologyAndChoosesTheFirst)
{
    for (const TechTree &tree : techConfig()) {
        SCOPED_TRACE(tree.json);
        const auto view = open(tree);
        int places = 0;
        view->forEach([&](Node &node) { places += node.name() == "img_tech_bk"; });
        EXPECT_EQ(places, tree.count);
        // The view chooses its first technology by itself on opening. Taking the list empties it
        // for the next tree.
        EXPECT_EQ(std::exchange(chosen, {}), std::vector{tree.first});
        view->removeFromParent();
    }
    open(techConfig()[0]);
    // Heights count from the lower edge, so this is 436. The one entry left is the choice made on
    // opening; a tap into a gap adds none.
    tapAt({320, 700 - 18 - 150 - 36 - 60});
    EXPECT_EQ(chosen.size(), 1u) << "between two of them";
    tapAt({240, 700 - 14 - 150 - 36 - 60});
    EXPECT_EQ(chosen.back(), BarbedArrows);
}

TEST_F(TechnologyTree, OpensWhereThePlayerLeftIt)
{
    const TechTree &army = techConfig()[0], &resources = techConfig()[3];
    // Leaves both trees at their foot. Each starts at the top although the other was scrolled, so
    // every tree has a place of its own.
    for (const TechTree *tree : {&army, &resources}) {
        const auto view = open(*tree);
        EXPECT_EQ(scrolled(*view), 0);
        view->jumpToBottom();
        view->removeFromParent();
        advance(0.1);
    }
    const auto again = open(army);
    EXPECT_NEAR(scrolled(*again), again->mostOffset().y - again->leastOffset().y, 1);
    again->removeFromParent();
    advance(0.1);

    // The remembered places belong to a player id; with another one stored, both trees start at
    // the top again.
    preferences().set("PlayerID", std::int64_t(4711)); // somebody else has played meanwhile
    for (const TechTree *tree : {&army, &resources})
        EXPECT_EQ(scrolled(*open(*tree)), 0);
}
