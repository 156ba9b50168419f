/*
 * Tests the small map of the whole kingdom on its sample page, without a server. Taps on it end in
 * an event that asks for a jump to a tile. The fixture collects those events in jumps, so a test
 * compares that list with the tiles it expects, and an extra jump fails it as much as a missing
 * one. The last test only borrows the page to play a monster's animation.
 */
#include "engine/tree/Sprite.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/tiles.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/screens/map/MiniMapview.h"
#include "game/screens/map/MonsterAnimationManager.h"
#include "game/ui/screenJumps.h"
#include "phone/ScreenTest.h"
#include <set>
#include <string>
#include <vector>

namespace
{
struct MiniMap : ScreenTest {
    MiniMap()
    {
        i18n.load();
        showSamplePage("minimap");
        advance(0.5);
    }
    Vec2 onScreen(Vec2 tile)
    {
        // The throne's button is a direct child of the map, which gives the way to it. The cast
        // throws if that changes.
        const auto &map = dynamic_cast<MiniMapview &>(*node("btn_throne").parent());
        return map.worldPoint(map.mapPosFromTilePos(tile + Vec2{0.5, 0.5}));
    }

    std::vector<MapPoint> jumps;
    // Stands after jumps and so ends before it, and no event can reach a list that is gone.
    const Subscription hears = gViewEvent().on(event_tiaozhuang_world_change, [this](const MapPlace &place) {
        jumps.emplace_back(int(place.point->x), int(place.point->y));
    });
};
}

TEST_F(MiniMap, ShowsTheWholeIsland)
{
    for (const Vec2 corner : {Vec2{0, 0}, {699, 0}, {0, 699}, {699, 699}})
        EXPECT_TRUE((Rect{0, 0, 640, 960}.contains(onScreen(corner)))) << corner.x << ' ' << corner.y;
}

TEST_F(MiniMap, DivesToTheFirstTileThatIsTappedAfterADrag)
{
    const MapPoint farEast(20, 660);
    drag("scroll_map", {-300, 0}, 1);
    advance(2);
    ASSERT_TRUE(jumps.empty()) << "a drag leads nowhere";
    tapAt(onScreen(farEast));
    EXPECT_TRUE(jumps.empty()) << "it zooms first";
    // The second tap lies elsewhere, yet the jump must lead to the tile chosen by the first.
    tapAt({200, 430});
    EXPECT_EQ(jumps, std::vector{farEast});
}

TEST_F(MiniMap, LeadsToTheThroneItselfAndHidesItsZones)
{
    // A tap on the sea adds no jump: the list at the end holds the throne alone.
    tapAt({60, 200}); // the sea
    tap("btn_zones");
    EXPECT_FALSE(shows("btn_more_info"));
    // A little beside the middle of the button still means tile (350, 350), not a neighbour.
    tapAt(node("btn_throne").worldBox().center() + Vec2{15, 10});
    EXPECT_EQ(jumps, std::vector{MapPoint(350, 350)});
}

TEST_F(MiniMap, MonstersBreatheAndKeepToItWithoutAnAttackOfTheirOwn)
{
    using enum MonsterAnimationManager::State;
    const auto golem = make<Sprite>("30510.png");
    node("scroll_map").addChild(golem);
    ASSERT_TRUE(MonsterAnimationManager::playMonsterAnimation(*golem, LionKing, idle));
    // The refused attack must leave the idle animation running. The 80 frames last 1.33 seconds
    // and have to show nine different pictures.
    EXPECT_FALSE(MonsterAnimationManager::playMonsterAnimation(*golem, LionKing, attack));
    std::set<std::string> seen;
    for (int frame = 0; frame < 80; ++frame) {
        advance(1 / 60.0);
        seen.insert(golem->picture()->name);
    }
    EXPECT_EQ(seen.size(), 9u);
}
