/*
 * Checks how the event bus hands a struct to its listeners, and how the back key finds the one
 * window or page that it closes. A listener is ended through the Subscription it got, or is tied
 * to a node and goes with it. The tests share the bus of gViewEvent().
 */
#include "game/core/gViewEvent.h"
#include "engine/tree/Node.h"
#include <gtest/gtest.h>
#include <string>

namespace
{
struct Coins {
    int count = 0;
};
constexpr ViewEvent<Coins> event_coins;
constexpr ViewEvent<> event_plain;
}

TEST(ViewEvent, BringsItsStructToAllWhoListen)
{
    int coins = 0, told = 0;
    auto first = gViewEvent().on(event_coins, [&](const Coins &e) { coins += e.count; });
    auto second = gViewEvent().on(event_coins, [&] { ++told; });
    gViewEvent().dispatch(event_coins, Coins{5});
    first.end();
    gViewEvent().dispatch(event_coins, Coins{5});
    EXPECT_EQ(coins, 5);
    EXPECT_EQ(told, 2);
}

TEST(ViewEvent, LeavesOutWhoLeavesWhileItIsTold)
{
    Subscription second;
    int told = 0;
    // This listener comes first in the dispatch and ends the other one there, so dispatch has to
    // skip a listener that was still subscribed when it began.
    const auto first = gViewEvent().on(event_plain, [&] { second.end(); });
    second = gViewEvent().on(event_plain, [&] { ++told; });
    gViewEvent().dispatch(event_plain);
    EXPECT_EQ(told, 0);
}

TEST(ViewEvent, TheBackKeyClosesTheWindowInFrontThenTheNewestPage)
{
    std::string closed;
    ViewEvents &bus = gViewEvent();
    const auto city = bus.addBackEventView([&] { closed += "city "; });
    const auto bag = bus.addBackEventView([&] { closed += "bag "; });
    const Ref<Node> scene = make<Node>(), layer = make<Node>();
    scene->addChild(layer, 5);
    const auto open = [&](const Ref<Node> &parent, const char *name, int depth) {
        const Ref<Node> window = make<Node>();
        parent->addChild(window, depth);
        bus.addBackSecondEventView(window.get(), [&closed, name, shown = window.get()] {
            closed += name;
            shown->removeFromParent();
        });
    };
    open(scene, "box ", 99);
    open(scene, "question ", 99);
    open(scene, "notice ", 98);
    open(layer, "maintenance ", 99);
    // Under one parent the greater depth closes first, and among equals the later: question before
    // box at 99, then notice at 98. Maintenance has its 99 only within a layer that itself lies at
    // 5, so it comes last.
    while (bus.backToWindow())
        ;
    EXPECT_TRUE(bus.backToPage());
    EXPECT_EQ(closed, "question box notice maintenance bag ");
    {
        const Ref<Node> shop = make<Node>();
        bus.addBackEventView(shop.get(), [&] { closed = "shop"; });
        bus.backToPage();
        shop->removeFromParent();
    }
    EXPECT_EQ(closed, "shop");

    open(scene, "box ", 99);
    const auto shop = bus.addBackEventView([] {});
    EXPECT_FALSE(bus.backToWindow()) << "a new page takes the key from the windows under it";
}

TEST(ViewEvent, HoldsAPageThatClosesItselfWhenItHears)
{
    struct Page : Node {
        explicit Page(int &seen)
        {
            // The scene holds the only reference to the page, so removeFromParent() would destroy
            // it before coins is written if dispatch did not keep it until the listener returns.
            gViewEvent().on(this, event_coins, [this, &seen](const Coins &e) {
                removeFromParent();
                coins = e.count;
                seen += coins;
            });
        }
        int coins = 0;
    };
    int seen = 0;
    Ref<Node> scene = make<Node>();
    scene->addChild(make<Page>(seen));
    gViewEvent().dispatch(event_coins, Coins{5});
    gViewEvent().dispatch(event_coins, Coins{5});
    EXPECT_EQ(seen, 5);
    EXPECT_TRUE(scene->children().empty());
}
