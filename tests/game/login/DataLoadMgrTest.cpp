/*
 * Plays the server's part in a login by hand: the tests feed replies to DataLoadMgr and count what
 * it announces, GAMEDATAREADY in one counter and any other event in the second. The fixture
 * subscribes before RefreshGame starts the load, so no announcement is missed. Tests move the
 * scheduler forward themselves, so a minute of silence costs no waiting.
 */
#include "game/model/login/DataLoadMgr.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/time/Scheduler.h"
#include "game/core/Launcher.h"
#include "game/model/login/ModuleCntr.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/QuestPB.pb.h"
#include "support/GameTest.h"

namespace
{
// A server that answers the first requests of a login, and what the login screen hears of it.
class FirstData : public testing::Test
{
protected:
    void SetUp() override
    {
        files().setSearchFolders({ASSETS});
        listener = dataLoadMgr().addEventListener(
            [this](DataLoadMgr::Event event) { ++(event == DataLoadMgr::GAMEDATAREADY ? ready : failed); });
        ModuleCntr::RefreshGame(1001);
    }

    // An empty message serves for any reply whose arrival is all that counts: protobuf writes a
    // message with no fields set as zero bytes, whatever its type.
    void say(int module, int action) { serverSays(module, action, tutorial::StoreHouseMsg()); }
    void library(int number, int err = 0)
    {
        tutorial::StoreHouseMsg reply;
        reply.set_cate(number);
        reply.set_err(err);
        serverSays(CMD_STORE_HOUSE, STC_REQUEST_ITEM_STORE_HOUSE_BACK, reply);
    }
    void allLibraries()
    {
        for (int number = 0; number < 9; ++number)
            library(number);
    }
    void managersButChests()
    {
        say(CMD_GAME_INIT, STC_PLAYER_PROPERTY_BACK);
        say(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK);
        say(CMD_EQUIP_CARD, STC_MERGE_EQUIP_LIST_BACK);
        say(CMD_ARMY_MODULE, STC_REQUEST_ARMYLIST_BACK);
        say(CMD_WORLD_MAP_MODULE, STC_REQUEST_PLAYER_POINT_BACK);
        say(CMD_WORLD_MAP_MODULE, STC_REQUEST_MAPDATA_BACK);
        say(CMD_TROOP_MODULE, STC_TROOP_PRODUCT_DATA_BACK);
        say(CMD_TROOP_MODULE, STC_REQUEST_CURE_TROOP_LIST_BACK);
        say(CMD_GAME_ALLIANCE, STC_ALLIANCE_GET_PLAYERINFO_BACK);
        say(CMD_ALLIANCE_MODULE, STC_ALLIANCE_REQUEST_HELP_LIST_BACK);
        say(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK);
        say(CMD_GAME_TASK, STC_TASK_GET_TASK_LIST_BACK);
        // These replies must carry their category, so they cannot go through say().
        for (const int category : {2611, 2612, 2613}) {
            tutorial::QuestCatePB quests;
            quests.set_cate(category);
            serverSays(CMD_QUEST_MODULE, STC_GET_QUESTLIST_BACK, quests);
        }
    }
    void chests() { say(CMD_CHEST_MODULE, STC_REQUEST_CHEST_DATA_BACK); }

    Subscription listener;
    int ready = 0, failed = 0;
};
}

TEST_F(FirstData, IsReadyWhenAllTenManagersHaveTheirs)
{
    EXPECT_EQ(playerMgr().GetPlayerid(), 1001);
    allLibraries();
    managersButChests();
    EXPECT_EQ(ready, 0);
    chests();
    EXPECT_EQ(ready, 1);
    chests();
    EXPECT_EQ(ready, 1);
    EXPECT_FALSE(preferences().flag(GOT_IN_KEY)) << "a damaged table may still keep him out of his city";

    // A new login starts from nothing: the data of the first no longer counts. This time the
    // chests come before the other managers, as the order must not matter.
    ModuleCntr::RefreshGame(1002); // the next login of the same run
    allLibraries();
    chests();
    EXPECT_EQ(ready, 1);
    managersButChests();
    EXPECT_EQ(ready, 2);
    // Longer than the silence allowed during loading, so a timer left running after the data was
    // complete would show up as a failure.
    scheduler().advance(100);
    EXPECT_EQ(failed, 0);
}

TEST_F(FirstData, GivesUpAfterASecondRefusal)
{
    // The first refusal of a library is borne, the second ends the load.
    library(3, 5);
    EXPECT_EQ(failed, 0);
    library(3, 5);
    EXPECT_EQ(failed, 1);
}

TEST_F(FirstData, GivesUpAfterAMinuteOfSilence)
{
    scheduler().advance(50);
    // This reply at 50 seconds starts the minute anew: at 100 seconds the silence has lasted 50,
    // at 110 the full 60.
    library(0);
    scheduler().advance(50);
    EXPECT_EQ(failed, 0);
    scheduler().advance(10);
    EXPECT_EQ(failed, 1);
}
