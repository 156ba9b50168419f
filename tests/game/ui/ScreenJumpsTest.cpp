/*
 * Checks where the game leads the player from a task, a building or an object: to a building, to a
 * free place in the city, to a page or to a message that says why not. The fixture fills the city
 * through the same message type that cityMgr takes and catches message boxes; the tests then
 * listen to view events, call the caught callbacks or read the log of errors.
 */
#include "game/ui/screenJumps.h"
#include "game/app/features.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/jumps.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/screens.h"
#include "game/core/tables/TableReader.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "phone/ScreenTest.h"
#include "proto/BuildPB.pb.h"
#include "support/flaws.h"
#include <functional>
#include <optional>
#include <string>

namespace
{

// A city with two farms, of level 3 and 5, a castle of level 30 and a locked embassy.
struct ScreenJumpsTest : ScreenTest {
    ScreenJumpsTest()
    {
        i18n.load();
        installScreens();
        tutorial::CityDataPB city;
        city.mutable_cityid()->set_objectid(1);
        // Buildings of one kind differ by their instance number, which the tests later expect as
        // PrivateID.
        const auto add = [&](std::int64_t kind, int instance, int level, BlockState state) {
            auto *building = city.add_buildinglist();
            write(*building->mutable_buildingid(), {kind, instance});
            building->mutable_mapblock()->set_lv(level);
            building->mutable_mapblock()->set_blockstate(int(state));
        };
        add(Build_Cate::Build_Farm, 1, 3, BlockState::Normal_State);
        add(Build_Cate::Build_Farm, 2, 5, BlockState::Normal_State);
        add(Build_Cate::Build_Castle, 1, 30, BlockState::Normal_State);
        add(Build_Cate::Build_Embassy, 1, 0, BlockState::BuildingLock);
        cityMgr().AddData(city);
        // Keeps the box instead of showing it, so that a test can press its button through
        // callback and ask isOver.
        screens().showMessage = [this](const MessageBox &box) { message = box; };
    }
    MessageBox message;
};

}

TEST_F(ScreenJumpsTest, SendsATaskToTheHighestBuildingThatItCanStillRaise)
{
    // level is the one that the task asks for; instance is the building expected as the goal, or 0
    // for a free place.
    struct Case {
        const char *name;
        std::int64_t kind;
        int level;
        const ViewEvent<CityPlace> &event;
        std::int64_t instance;
    };
    // The farms have levels 3 and 5. For level 5 just farm 1 is still below, for 6 both are and
    // the higher one, farm 2, is chosen, and for 3 neither is, so a new one is to be built. The
    // castle already has the 30 asked for, yet the way still leads to it and not to a free place.
    for (const Case &c : std::initializer_list<Case>{
             {"one farm is below 5", Build_Cate::Build_Farm, 5, event_city_move_to_buildpos, 1},
             {"both are below 6", Build_Cate::Build_Farm, 6, event_city_move_to_buildpos, 2},
             {"none is below 3", Build_Cate::Build_Farm, 3, event_city_move_to_empty_block, 0},
             {"the last level counts", Build_Cate::Build_Castle, 30, event_city_move_to_buildpos, 1},
             {"not built yet", Build_Cate::Build_Smithy, 1, event_city_move_to_empty_block, 0}}) {
        SCOPED_TRACE(c.name);
        std::optional<CityPlace> place;
        // place is declared first and so outlives heard, whose listener writes to it.
        Subscription heard = gViewEvent().on(c.event, [&](const CityPlace &where) { place = where; });
        buildBuildingToLevel(c.kind, c.level);
        ASSERT_TRUE(place);
        EXPECT_EQ(place->PrivateID, c.instance);
        // Kinds numbered below Build_Farm are expected inside the city; the farm itself counts as
        // outside.
        EXPECT_EQ(place->isInside, c.kind < Build_Cate::Build_Farm);
    }
}

TEST_F(ScreenJumpsTest, LeavesTheMapForTheCityToBuildWhatItLacks)
{
    // Says that the map is in view and keeps the continuation of EnterMainHome, so the test
    // decides when the city has been reached.
    struct OnTheMap : MapHolder {
        void SetMapLayerVisible(bool) override {}
        bool isWorldMap() const override { return true; }
        void EnterMainHome(std::function<void()> then) override { atHome = std::move(then); }
        void gotoWorldMapPos(std::optional<Vec2>, bool) override {}
        void gotoArmyPos(std::int64_t) override {}
        std::function<void()> atHome;
    } map;
    // Has to stay alive during the jump, as it is what ties the map to the pages; map is declared
    // before it and outlives it.
    const auto pages = make<UINavigationController>(&map);
    bool choosesPlace = false;
    Subscription heard =
        gViewEvent().on(event_city_move_to_empty_block, [&](const CityPlace &) { choosesPlace = true; });
    buildBuildingToLevel(Build_Cate::Build_Smithy, 1);
    EXPECT_FALSE(choosesPlace) << "the city isn't in view yet";
    ASSERT_TRUE(map.atHome);
    map.atHome();
    EXPECT_TRUE(choosesPlace);
}

TEST_F(ScreenJumpsTest, ThereIsAPageForEachKindOfBuilding)
{
    for (const std::int64_t kind : BuildLT::GetBuildIDList())
        EXPECT_TRUE(pageOf(kind)) << kind << ": a tap on it in the city does nothing";
}

TEST_F(ScreenJumpsTest, TellsWhyABuildingsPageDoesNotOpen)
{
    // The city has no smithy, so a message comes instead of the page, and its callback leads to
    // the place to build one.
    openBuildingLayerByObjID(Build_Cate::Build_Smithy);
    std::int64_t offered = 0;
    Subscription heard = gViewEvent().on(event_city_move_to_empty_block,
                                         [&](const CityPlace &place) { offered = place.ObjectID; });
    ASSERT_TRUE(message.callback);
    message.callback();
    EXPECT_EQ(offered, Build_Cate::Build_Smithy);
    EXPECT_FALSE(message.isOver());
    tutorial::CityDataPB built;
    // The same city id as in the fixture, so that the smithy arrives in the city that the message
    // is about.
    built.mutable_cityid()->set_objectid(1);
    write(*built.add_buildinglist()->mutable_buildingid(), {Build_Cate::Build_Smithy, 1});
    built.mutable_buildinglist(0)->mutable_mapblock()->set_lv(1);
    cityMgr().AddData(built);
    // isOver is asked twice, before and after the news, because it must follow the state of the
    // city and not a value taken when the box was made.
    EXPECT_TRUE(message.isOver()) << "it was finished while the message stood";
    // The embassy exists but is locked, which is told by a layer of its own and not by the message
    // box.
    openBuildingLayerByObjID(Build_Cate::Build_Embassy);
    EXPECT_NE(text("unLockLayer").find(i18n("tip_errdefine_3009")), std::string::npos);
    // Nothing is expected but that the call returns.
    openModuleById(5000); // leads nowhere
}

TEST_F(ScreenJumpsTest, FindsThePageOnWhichAThingIsUsed)
{
    // Reads just the two columns that the check needs from each row.
    struct Thing {
        std::int64_t id = 0;
        PairList cond;
        void read(TableReader &cell) { cell("Index", id).any("Cond", cond); }
    };
    LoggedErrors errors;
    for (const Thing &thing : readTable<Thing>("L_Object"))
        for (const IdValue &need : thing.cond)
            if (need.id == PAGE_JUMP) {
                openModuleById(std::int64_t(need.value));
                // A jump is judged by the log alone: an error written during it fails the check,
                // and the id names the row to look at.
                EXPECT_EQ(errors.take(), "") << thing.id;
            }
}
