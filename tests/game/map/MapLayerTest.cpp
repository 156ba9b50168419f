/*
 * Tests the kingdom's map with real layers and models on a simulated phone. The fixture joins a
 * short line to a local server with a map on top. News comes in either from that server's world or
 * as messages that a test writes itself, passes through the models such as worldMapMgr, and is
 * then looked for in the map's nodes, labels or centre tile. Time moves only by advance or by
 * setting the clock, so what takes a while needs an advance before it is checked. A few tests need
 * no line and try the geometry or a single node alone.
 */
#include "game/screens/map/MapLayer.h"
#include "engine/draw/Pictures.h"
#include "engine/effect/Particles.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/app/features.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tiles.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/Lookup.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/throne/ThroneLT.h"
#include "game/screens/map/CitiesLayer.h"
#include "game/screens/map/MapArmyAnimationLayer.h"
#include "game/screens/map/MiniMapview.h"
#include "game/screens/map/TileLabel.h"
#include "game/screens/map/tileGeometry.h"
#include "game/ui/UINavigationController.h"
#include "localserver/alliance/membership.h"
#include "localserver/map/land.h"
#include "phone/Drawn.h"
#include "phone/Hand.h"
#include "phone/ScreenTest.h"
#include "proto/AllianceThroneWarPB.pb.h"
#include "proto/WorldMapPB.pb.h"
#include "support/GameTest.h"
#include "support/ShortLine.h"
#include <algorithm>
#include <memory>
#include <optional>
#include <vector>

namespace
{
// Texts, tables and pictures are loaded before the line and the map are made, because both build
// on them.
struct WorldMap : Hand {
    WorldMap()
    {
        i18n.load();
        readTables();
        for (const char *sheet : {"icons", "map", "ground", "effects"})
            pictures().load(sheet);
        installScreens();
        line.emplace();
        map = make<MapLayer>();
        scene->addChild(map);
        advance(1);
    }
    MapPoint home() const
    {
        const CityItem &city = *cityMgr().GetCurrentCityItem();
        return {city.x, city.y};
    }
    // A march that is half over.
    static tutorial::MapDataPB marching(std::int64_t owner, MapPoint from, MapPoint to, MapBlockCate tileCate)
    {
        // The march hangs on the tile it starts from and has queue 7, the number by which the
        // tests find it again through gotoArmyPos.
        tutorial::MapDataPB news;
        auto &tile = *news.add_blockdata();
        write(*tile.mutable_point(), from);
        tile.set_cate(int(tileCate));
        auto &march = *tile.add_battlelist();
        march.set_queueid(7);
        march.mutable_armyinfo()->set_armyid(5);
        march.mutable_armyinfo()->set_playerid(owner);
        march.set_cate(int(BattleQueue_BackCity));
        write(*march.mutable_out(), from);
        write(*march.mutable_target(), to);
        march.mutable_timeinfo()->set_interval(100);
        march.mutable_timeinfo()->set_remaining(50);
        return news;
    }
    // Where the tile is on the screen.
    Vec2 screenOf(MapPoint tile) const
    {
        // The centre tile lies at the middle of the 640 by 960 screen, and distances on the map
        // shrink to 0.58. One step in x is (-102, -51) on the map and so about 59 points left and
        // 30 down on the screen.
        return Vec2{320, 480} + (mapPosFromTilePos(tile) - mapPosFromTilePos(map->centerTile())) * 0.58;
    }
    // Those that are shown.
    std::vector<BlockPtr> blocks() const
    {
        std::vector<BlockPtr> found;
        map->forEach([&](Node &node) {
            if (const auto *block = dynamic_cast<CitiesLayer *>(&node); block && block->isVisible())
                found.push_back(block->data());
        });
        return found;
    }

    // Optional, so that it can be made in the constructor's body after the tables are read. It
    // stands before map and therefore outlives it on destruction.
    std::optional<ShortLine> line;
    Ref<MapLayer> map;
};
}

TEST(TileGeometry, TurnsTilesIntoPlacesAndBack)
{
    // A step in x moves a place by (-102, -51) and a step in y by (102, -51). Tile (100, 200) is
    // thus at 71502 + 100 * 102 = 81702 across and 71502 - 300 * 51 = 56202 up.
    const std::pair<MapPoint, Vec2> places[] = {{{0, 0}, {71502, 71502}},
                                                {{699, 0}, {204, 35853}},
                                                {{0, 699}, {142800, 35853}},
                                                {{350, 350}, {71502, 35802}},
                                                {{100, 200}, {81702, 56202}}};
    for (const auto &[tile, point] : places) {
        EXPECT_EQ(mapPosFromTilePos(tile), point);
        EXPECT_EQ(tilePosFromLocation(point), tile);
        // A point somewhat off the tile's own place must still lead to the same tile: 60 of 102
        // across and 15 of 51 up add up to 0.88, which is short of the next tile at 1.
        EXPECT_EQ(tilePosFromLocation(point + Vec2{60, 15}), tile);
    }
    EXPECT_EQ(tilePosFromLocation({0, 0}), std::nullopt);
    // Without the filter the sum goes on beyond the kingdom: x - y = 701 and x + y = 1402 give
    // 1051.5 and 350.5, both rounded up. With the filter the same point has no tile.
    EXPECT_EQ(tilePosFromLocationWithOutFilter({0, 0}), MapPoint(1052, 351));
}

TEST_F(WorldMap, ShowsTheOwnCityAndWhatLiesAroundIt)
{
    EXPECT_EQ(map->centerTile(), home());
    const auto shown = blocks();
    EXPECT_GT(shown.size(), 15);
    int cities = 0;
    for (const BlockPtr &tile : shown) {
        cities += tile->cate == Block_City;
        // This compares pointers: the layer must show the very object that the model holds, not an
        // equal one.
        EXPECT_EQ(tile, worldMapMgr().GetPointData(tile->point));
    }
    EXPECT_GT(cities, 2) << "neighbours";

    tapAt(screenOf(home()));
    advance(1);
    EXPECT_EQ(text("lab_city_name"), i18n("city_name", {{"name", "anna"}}));
}

TEST_F(WorldMap, ADoubleClickThatClosesAWindowOpensNothingBehindIt)
{
    const auto cross = make<Button>("btn_green.png");
    cross->setPosition(screenOf(home()));
    cross->onTap([&] { cross->removeFromParent(); });
    // The higher order lays the button over the city, so it gets the first tap.
    scene->addChild(cross, 1);
    // With two clicks the first removes the button and the second falls on the bare city, which
    // must stay closed. The single click comes afterwards, when the button is gone, and proves
    // that the city does open at this place.
    for (const int clicks : {2, 1}) {
        for (int each = 0; each < clicks; ++each)
            tapAt(screenOf(home()));
        advance(1);
        EXPECT_EQ(shows("lab_city_name"), clicks == 1);
    }
}

TEST_F(WorldMap, ATapOnTheCoordinatesReachesNoLandBehindThem)
{
    tapAt(node("lab_pos").worldBox().center());
    advance(1);
    EXPECT_FALSE(foremostWindow());
}

TEST_F(WorldMap, AsksForMoreOfTheKingdomAsThePlayerDrags)
{
    const MapPoint before = map->centerTile();
    // A finger that moves right uncovers what lies to the left, where x is greater, so the
    // centre's x has to grow.
    for (int i = 0; i < 12; ++i)
        drag({{100, 480}, {350, 480}, {600, 480}});
    advance(0.5);
    const MapPoint now = map->centerTile();
    EXPECT_GT(now.x - before.x, 20);
    EXPECT_EQ(text("lab_pos"), i18n("worldmap_pos", {{"X", now.x}, {"Y", now.y}}));
    // Data must have arrived for land around the new centre too, not just for the centre itself.
    EXPECT_TRUE(worldMapMgr().GetPointData(now + MapPoint(10, 10)));
    const auto shown = blocks();
    EXPECT_GT(shown.size(), 15);
    EXPECT_LT(shown.size(), 90) << "those left behind are gone";
    for (const BlockPtr &tile : shown)
        EXPECT_TRUE(map->isPosInScreen(mapPosFromTilePos(tile->point)));

    ScreenTest::tap("btn_home_arrow");
    advance(0.5);
    EXPECT_EQ(map->centerTile(), home());
}

TEST_F(WorldMap, LetsArmiesMarchInStepWithTheirTime)
{
    const MapPoint from = home();
    tutorial::MapDataPB news = marching(line->player.id, from, from + MapPoint(0, 10), Block_City);
    serverSays(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, news);
    ASSERT_EQ(worldMapMgr().GetArmyList().size(), 1);

    // Centres the map on the army and tells how many tiles in y it has come from its start.
    const auto gone = [&] {
        map->gotoArmyPos(7);
        return map->centerTile().y - from.y;
    };
    // The way is 10 tiles in 100 seconds. With 50 left the army has done 5 tiles, 25 seconds later
    // 7.5, and after another 20 it has done 9.5.
    EXPECT_NEAR(gone(), 5, 1);
    advance(25);
    EXPECT_NEAR(gone(), 7.5, 1);
    scheduler().setUnixTime(scheduler().unixTime() + 20); // the phone slept, and no frame passed
    EXPECT_NEAR(gone(), 9.5, 1);

    news.mutable_blockdata(0)->clear_battlelist(); // called back
    serverSays(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, news);
    EXPECT_TRUE(worldMapMgr().GetArmyList().empty());
    // The map goes home first, because the last call left it on the army. If gotoArmyPos then
    // finds no queue 7, the centre stays where it is and the difference is 0.
    map->jumpToHome();
    EXPECT_EQ(gone(), 0) << "there is no such army any more";
}

TEST_F(WorldMap, ACityUnderAttackSmokesMoreAndMore)
{
    constexpr std::int64_t Stranger = 999;
    tutorial::MapDataPB news = marching(Stranger, home() + MapPoint(6, 0), home(), Block_Ldle);
    auto &march = *news.mutable_blockdata(0)->mutable_battlelist(0);
    march.set_cate(int(BattleQueue_Battle));
    // Nine seconds of battle remain. The effects are counted after 0.5, 4.5 and 8 seconds, so the
    // last count still falls within the fight.
    march.mutable_timeinfo()->set_remaining(9);
    serverSays(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, news);
    const auto effects = [&] {
        int count = 0;
        map->find("army")->forEach([&](Node &each) { count += bool(dynamic_cast<Particles *>(&each)); });
        return count;
    };
    advance(0.5);
    const int first = effects();
    advance(4);
    const int later = effects();
    EXPECT_GT(later, first);
    advance(3.5);
    EXPECT_GT(effects(), later);
}

TEST_F(WorldMap, ShowsArmiesThatSetOutBeforeItOpened)
{
    // The old map must be gone before the news comes, so that the new one can learn of the army
    // only from what the model has kept.
    map->removeFromParent();
    const MapPoint from = home() + MapPoint(5, 5);
    constexpr std::int64_t Stranger = 999;
    serverSays(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA,
               marching(Stranger, from, from + MapPoint(0, 10), Block_Ldle));
    map = make<MapLayer>();
    scene->addChild(map);
    map->gotoArmyPos(7);
    EXPECT_NEAR(map->centerTile().y - from.y, 5, 1);
}

TEST_F(WorldMap, HearsAfterALostLineWhatHasGoneMeanwhile)
{
    const auto standsAt = [](MapPoint tile) { return worldMapMgr().GetPointData(tile)->cate; };
    const auto all = blocks();
    const auto monster = std::ranges::find(all, Block_Monster, &BlockData::cate);
    ASSERT_NE(monster, all.end());
    const MapPoint place = (*monster)->point;

    // With toPhone empty the server changes its world and the phone hears nothing. The sender is
    // put back only after the tile is cleared, so the change itself is lost and the phone still
    // believes in the monster.
    const auto phone = std::exchange(line->player.toPhone, nullptr);
    line->world.transaction([&] { clearTile(line->world, place); });
    line->player.forgetHeard();
    line->player.toPhone = phone;
    EXPECT_EQ(standsAt(place), Block_Monster);
    // Only this request brings the truth: the answer has to contain the tile that was emptied
    // while the line was down.
    worldMapMgr().ReqMapData(home());
    advance(1);
    EXPECT_EQ(standsAt(place), Block_Ldle);
}

TEST_F(WorldMap, FindsTheNearestMonstersAndWaitsBeforeTheNextSearch)
{
    scheduler().setUnixTime(1800000000); // the clock goes on with the test
    MapSearchMgr &search = mapSearchMgr();
    EXPECT_TRUE(search.ReqMonsterData(home(), 2));
    advance(0.1);
    const auto found = search.getMapMonsterList();
    ASSERT_GT(found.size(), 3);
    for (std::size_t i = 0; i < found.size(); ++i) {
        EXPECT_EQ(found[i].tile->blockID, Wolf);
        EXPECT_EQ(worldMapMgr().GetPointData(found[i].tile->point)->blockID, Wolf) << "as on the map";
        // The list runs from the shortest time to the longest, and equal times are allowed. The
        // first entry has none before it.
        EXPECT_TRUE(i == 0 || found[i - 1].time <= found[i].time);
    }
    // Within the waiting time a search is refused if its last argument is false and let through if
    // it is true.
    EXPECT_FALSE(search.ReqCityData(home(), 5, false)) << "too early";
    EXPECT_TRUE(search.ReqResourceData(home(), FOOD, true)) << "a page that opens may look";
    advance(0.1);
    EXPECT_FALSE(search.getMapResourceList().empty());
    // The wait is counted in full from here, so it is over even if the search just made has begun
    // it anew.
    advance(SearchAgainTime);
    EXPECT_TRUE(search.ReqCityData(home(), 5, false));
}

TEST_F(WorldMap, KnowsWhoHoldsTheThrone)
{
    tutorial::AllianceThroneWarPB titles;
    // Each pair is a player's id and his title. The player with 900 counts as king, and a player
    // who isn't in the list has title 0.
    for (const auto &[player, title] : {std::pair{101, 900}, {102, 903}}) {
        write(*titles.mutable_titledata()->add_titlelist(), {player, title});
    }
    ThroneWarMgr &throne = throneWarMgr();
    serverSays(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK, titles);
    EXPECT_EQ(throne.getThroneKingID(), 101);
    EXPECT_EQ(throne.getTitleWithPlayId(102), 903);
    EXPECT_EQ(throne.getTitleWithPlayId(103), 0);
    EXPECT_EQ(throne.getThroneTaxCount(), 5);
    // The message still carries both titles, but the error outweighs them and there is no king.
    titles.set_err(Err_War_Honor_Not_Have_Winner);
    serverSays(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK, titles);
    EXPECT_EQ(throne.getThroneKingID(), 0);
    // A full hour already belongs to the next step: 3599 seconds give 10 percent and 3600 give 20.
    for (const auto &[seconds, percent] : {std::pair{3599, 10}, {3600, 20}, {36000, 30}})
        EXPECT_DOUBLE_EQ(ThroneLT::getThroneResurreRate(seconds), percent);
}

TEST_F(WorldMap, MonstersThatWereBeatenFallAndLeave)
{
    const auto shown = blocks();
    const auto prey =
        std::ranges::find(shown, Block_Monster, [](const BlockPtr &tile) { return tile->cate; });
    ASSERT_NE(prey, shown.end());
    // Looks through the whole map for a sprite whose current picture is one of a fallen monster.
    const auto lies = [this] {
        bool found = false;
        map->forEach([&](Node &node) {
            const auto *sprite = dynamic_cast<Sprite *>(&node);
            found =
                found || (sprite && sprite->picture() && sprite->picture()->name.ends_with("_02_fall.png"));
        });
        return found;
    };
    // The fight is told before the tile is emptied, so the fall has to outlast the monster's own
    // data. It is still seen after 0.7 seconds and over after 2.2.
    gViewEvent().dispatch(event_change_monster_status, MonsterFight{(*prey)->point, home(), true});
    tutorial::MapDataPB news;
    auto &tile = *news.add_blockdata();
    write(*tile.mutable_point(), (*prey)->point);
    tile.set_cate(int(Block_Ldle));
    serverSays(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, news);
    advance(0.7);
    EXPECT_TRUE(lies());
    advance(1.5);
    EXPECT_FALSE(lies());
}

TEST_F(WorldMap, FindsPlacesOnTheMiniMap)
{
    const auto kingdom = make<MiniMapview>(600);
    // Half a tile is added so that the point lies inside the tile. A point on its corner could
    // come back as a neighbour through rounding.
    for (const MapPoint tile : {MapPoint(0, 0), MapPoint(699, 0), MapPoint(350, 350), MapPoint(12, 640)})
        EXPECT_EQ(kingdom->TilePosFromMapPos(kingdom->mapPosFromTilePos(Vec2(tile) + Vec2{0.5, 0.5})), tile);
    // The island is a diamond, so a point near the left edge at half height can lie within the
    // square picture and still be off the map.
    EXPECT_FALSE(kingdom->TilePosFromMapPos({10, 290}).isOnMap());
}

TEST_F(WorldMap, ItsLandReachesTheScreensEdge)
{
    map->jumpToTilePos(MapPoint(350, 500));
    advance(0.1);
    const Drawn snow(scene, 640, 960);
    int bright = 0;
    // Reads the rightmost column of pixels from bottom to top. Snow has much blue and green ground
    // has little, so more than 400 of the 960 pixels must be bright in blue.
    for (int y = 0; y < 960; ++y)
        bright += snow.at(639, y).b > 150;
    EXPECT_GT(bright, 400) << "no green line stands there";
}

TEST_F(WorldMap, EndsAtTheKingdomsEdge)
{
    // Tile (0, 0) has the greatest height on the map. The drags go down and to the right, which
    // pulls the view up and left past that corner.
    map->jumpToTilePos(MapPoint(0, 0));
    for (int i = 0; i < 6; ++i)
        drag({{100, 200}, {500, 100}});
    EXPECT_TRUE(map->centerTile().isOnMap());
    // A higher y on the screen is a higher place on the map, so this tap falls above the corner.
    tapAt({320, 900});
    advance(1);
    EXPECT_FALSE(shows("lab_title")) << "there is nothing beyond it";
}

TEST_F(WorldMap, FollowsACityThatMoves)
{
    const MapPoint before = home();
    MapPoint target = before + MapPoint(3, 3);
    line->player.goods()[SENIOR_PORTIAL] = 1;
    scheduler().setUnixTime(1800000000);
    // Starts a waiting time, so that the test can see the move end it.
    mapSearchMgr().ReqMonsterData(before, 2);
    EXPECT_GT(mapSearchMgr().waitingTime(), 0);
    int tries = 0;
    // A place may be taken, so the next one is tried until the city has moved or the tries run
    // out. From (3, 3) beside home the targets go to (4, 4), (5, 6), (6, 6) and so on. The advance
    // lets the answer come in before home is read again, so the last target is the one that
    // worked.
    while (home() == before && ++tries < 60) {
        worldMapMgr().ReqMoveCity(target = target + MapPoint(1, tries % 3));
        advance(0.1);
    }
    EXPECT_EQ(home(), target);
    EXPECT_EQ(mapSearchMgr().waitingTime(), 0) << "new neighbours";
    advance(1);
    EXPECT_EQ(map->centerTile(), target);
    EXPECT_EQ(worldMapMgr().GetPointData(target)->playerID, line->player.id);
    EXPECT_NE(worldMapMgr().GetPointData(before)->playerID, line->player.id);
}

TEST_F(WorldMap, ShowsAFriendsCastleAsAStrangersOnceThePlayerHasLeftHim)
{
    Player &ben = *line->world.rolesOf("ben").front();
    const MapPoint place(ben.city().mapblock().posinfo());
    enterAlliance(line->player, foundAlliance(ben, {}));
    map->jumpToTilePos({double(place.x), double(place.y)});
    advance(2);
    // Finds the picture of ben's city by its tile. The first child of its layer is the castle's
    // sprite, and the cast relies on that order.
    const auto castle = [&] {
        PicturePtr shown;
        map->forEach([&](Node &node) {
            if (const auto *city = dynamic_cast<CitiesLayer *>(&node);
                city && city->isVisible() && city->data()->point == place)
                shown = static_cast<const Sprite &>(*city->children().front()).picture();
        });
        return shown;
    };
    const PicturePtr green = castle();
    // There must be a picture to start with, or the comparison below would prove nothing.
    ASSERT_TRUE(green);
    allianceBaseMgr().Quit();
    advance(0.5);
    EXPECT_NE(castle(), green);
}

TEST_F(WorldMap, BringsItsButtonsBackAfterAnImpatientFinger)
{
    const Vec2 place = node<Node>("Panel_slide").position();
    ScreenTest::tap("btn_zoom");
    advance(1);
    EXPECT_LT(node<Node>("Panel_slide").position().x, place.x - 100);
    // These taps come faster than the panel can be sure to have settled. It must still end exactly
    // where it began, so no tap may take a half-way position as the place to return to.
    for (int i = 0; i < 3; ++i) {
        ScreenTest::tap("btn_zoom");
        advance(0.2);
    }
    advance(1);
    EXPECT_EQ(node<Node>("Panel_slide").position(), place);
}

// The same node stands for one camp after the other.
TEST_F(WorldMap, CountsTheTimeOfTheCampThatItShows)
{
    const auto camp = make<CitiesLayer>(Block_NPCCity);
    scene->addChild(camp);
    // 100 seconds read as 00:01:40. The second record goes to the same node, which must drop the
    // first time at once, without a frame in between.
    for (const auto &[seconds, text] : {std::pair{100, "00:01:40"}, {50, "00:00:50"}}) {
        tutorial::MapBlockRecord record;
        record.set_cate(int(Block_NPCCity));
        record.mutable_thronedata()->mutable_wartimeinfo()->set_interval(100);
        record.mutable_thronedata()->mutable_wartimeinfo()->set_remaining(seconds);
        camp->refreshLayer(std::make_shared<BlockData>(record));
        bool found = false;
        camp->forEach([&](Node &node) {
            const auto *label = dynamic_cast<Label *>(&node);
            found = found || (label && label->text() == text);
        });
        EXPECT_TRUE(found) << text;
    }
}

TEST_F(WorldMap, ShowsWhatIsGathered)
{
    const auto field = make<CitiesLayer>(Block_Resources);
    scene->addChild(field);
    // Gives the same node another record and tells whether it then has the named effect. The
    // resource decides which effect it is, and a gatherer of 0 means that nobody is at work.
    const auto shows = [&](int resource, int gatherer, const char *dust) {
        tutorial::MapBlockRecord record;
        record.set_cate(int(Block_Resources));
        record.mutable_lastresource()->set_key(resource);
        record.mutable_gatherdata()->mutable_armyinfo()->set_playerid(gatherer);
        field->refreshLayer(std::make_shared<BlockData>(record));
        return field->find(dust) != nullptr;
    };
    EXPECT_TRUE(shows(FOOD, 5, "LCLZ1"));
    EXPECT_TRUE(shows(WOOD, 5, "MTLZ1"));
    // The call before has left this effect on the node, so refreshing must also take it away.
    EXPECT_FALSE(shows(WOOD, 0, "MTLZ1"));
}

TEST_F(WorldMap, NamesACityInFullWithItsAlliance)
{
    const auto sign = make<TileLabel>();
    scene->addChild(sign);
    // Wide letters, Chinese and Arabic each need their own room, and no label of the sign may
    // shorten its text.
    for (const char *name : {"[WWW] WWWWWWWWWW", "[WWW] 天下无敌大将军天下无", "[WWW] ضصشسضصشسضص"}) {
        sign->show({.name = name, .level = 30});
        sign->forEach([&](Node &node) {
            if (const auto *label = dynamic_cast<Label *>(&node))
                EXPECT_FALSE(label->layout().wasCut()) << name;
        });
    }
}

TEST_F(ScreenTest, AMonstersNameIsntWrittenAcrossWhatStandsBelow)
{
    i18n.load();
    showSamplePage("map");
    advance(1);
    // Searches the whole scene for a label that reads exactly as the monster's name in the tables.
    const auto isNamed = [](int monster) {
        bool found = false;
        stage().scene()->forEach([&](const Node &node) {
            const auto *label = dynamic_cast<const Label *>(&node);
            found = found || (label && label->text() == DescriptionLT::GetName(monster));
        });
        return found;
    };
    EXPECT_TRUE(isNamed(Wolf));
    EXPECT_FALSE(isNamed(Dragon)) << "a field lies below";
    SampleKingdom kingdom;
    // The field's tile is told again with nothing on it, which makes room for the Dragon's name.
    kingdom.at(homePoint() + MapPoint(-3, -1));
    kingdom.tell();
    advance(0.5);
    EXPECT_TRUE(isNamed(Dragon)) << "it has gone";
}
