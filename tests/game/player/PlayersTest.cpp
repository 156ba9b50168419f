/*
 * Plays server messages straight into the player, other-player, comment and buff managers and
 * checks what they remember, what they ask for and whom they tell. No screen takes part: say
 * delivers an answer, asked counts the requests sent, and toasts, messages and tips collect what
 * the player would read. The managers keep their state between the steps of a test, so later
 * expectations rest on earlier answers. The main rules are that a refusal leaves known data alone
 * and that one request is under way at a time.
 */
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "game/core/ModuleMgr.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/tiles.h"
#include "game/core/gViewEvent.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/player/CommentMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "proto/AllianceMessageBoardPB.pb.h"
#include "proto/BuffPB.pb.h"
#include "proto/DailyPB.pb.h"
#include "proto/NamePB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/PushDataPB.pb.h"
#include "support/GameTest.h"
#include <string>
#include <vector>

namespace
{
class Players : public GameTest
{
protected:
    // 1001 is the player himself; page compares with it to choose between the two kinds of answer.
    Players() { playerMgr().SetPayerid(1001); }

    // Delivers a list with one player in it, the way the server announces player data.
    void tellOf(std::int64_t player, const std::string &name)
    {
        tutorial::NotityPlayerListPB notice;
        notice.add_listdata()->set_playerid(player);
        notice.mutable_listdata(0)->set_playername(name);
        say(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, notice);
    }
    // Message ids start at 0 on each page, so two pages for one wall repeat ids. The managers are
    // expected to append them all the same: 20 and 5 make 25.
    void page(std::int64_t owner, int comments)
    {
        tutorial::AllianceMessageBoardPB reply;
        reply.set_playerid(owner);
        for (int i = 0; i < comments; ++i)
            reply.add_messagelist()->set_messageid(i);
        say(CMD_COMMENTS_MODULE, owner == 1001 ? STC_LOAD_COMMENTS_BACK : STC_REQUEST_OTHER_COMMENTS_BACK,
            reply);
    }
};
}

TEST_F(Players, MayTakeANewName)
{
    // His own entry has to exist before the answers come, or there would be no old name to keep.
    tellOf(1001, "Old");
    playerMgr().ChangeName("New");
    struct Case {
        int err;
        const char *toldBy, *name;
    };
    for (const Case &c : {Case{Err_ChangeName_Item, "You need a name card for that.", "Old"},
                          {Err_Resource, "You don't have enough resources.", "Old"},
                          {Err_None, "From now on you are New.", "New"}}) {
        toasts.clear();
        messages.clear();
        // The new name is in the refusals too, so the manager must look at err before it takes the
        // name.
        tutorial::NamePB reply;
        reply.set_err(c.err);
        reply.set_namestr("New");
        say(CMD_GAME_INIT, STC_PLAYER_NAME_CHANGE_BACK, reply);
        // A message box goes before a toast; with neither, the empty text fails the comparison.
        EXPECT_EQ(messages.empty() ? toasts.empty() ? "" : toasts[0] : messages[0], c.toldBy);
        EXPECT_EQ(otherMgr().GetOwnData()->playerName, c.name);
    }
    EXPECT_EQ(playerMgr().GetName(), "New");
}

TEST_F(Players, WearAPortraitOrASkin)
{
    tutorial::ExteriorListPB skins;
    // The skins message is shared by the calls, so an error set on it stays for those that follow.
    const auto use = [&](int skin) {
        skins.set_usediconid(skin);
        say(CMD_BUFF_MODULE, STC_USE_EXTERIOR_BACK, skins);
    };
    // The portrait is held as the amount of the item ICON, so gaining 5 chooses portrait 5. Using
    // skin 0 then shows this portrait instead of a skin.
    gain(ICON, 5);
    use(0);
    EXPECT_EQ(playerMgr().GetIconPng(), "avatar_12011.png");
    EXPECT_EQ(playerMgr().GetIconPngBg(), "icon_hero_blue.png");
    EXPECT_EQ(tips.back(), "Now in use");
    skins.set_err(Err_Exterior_NoHas);
    use(GOLD); // any id that has a picture
    EXPECT_EQ(playerMgr().GetIconPng(), "avatar_12011.png") << "a refusal changes nothing";
    EXPECT_EQ(messages.size(), 1u);
    EXPECT_EQ(buffMgr().getExteriorInfoList().size(), 0u);
}

TEST_F(Players, KeepTheirSettingsAndPresents)
{
    // A switch the server has not mentioned yet counts as off.
    EXPECT_FALSE(playerMgr().GetPushState(PushBattle));
    tutorial::PushDataList notices;
    for (auto [type, state] : {std::pair{PushBattle, true}, {PushChest, true}}) {
        notices.add_pushdatalist()->set_pushtype(int(type));
        notices.mutable_pushdatalist(notices.pushdatalist_size() - 1)->set_state(state);
    }
    say(CMD_NOTITY_MODULE, STC_GET_PUSHDATA_BACK, notices);
    notices.mutable_pushdatalist(0)->set_state(false);
    // Leaves only PushBattle, now off, in the answer. Had the manager replaced its whole table
    // with it, PushChest would be lost.
    notices.mutable_pushdatalist()->DeleteSubrange(1, 1);
    say(CMD_NOTITY_MODULE, STC_SET_PUSHDATA_BACK, notices);
    EXPECT_FALSE(playerMgr().GetPushState(PushBattle));
    EXPECT_TRUE(playerMgr().GetPushState(PushChest)) << "only the switch that was answered changes";

    // Checking in is allowed before the server has said anything about the day.
    EXPECT_TRUE(playerMgr().CheckCanCheckIn(DailyLogin_Bonus));
    tutorial::DailyLoginInfoPB day;
    day.set_id(int(DailyLogin_Bonus));
    day.set_checked(true);
    day.set_days(3);
    say(CMD_GAME_INIT, STC_DAILY_LOGIN_CHECK_IN_BACK, day);
    EXPECT_FALSE(playerMgr().CheckCanCheckIn(DailyLogin_Bonus));
    EXPECT_EQ(playerMgr().GetSerialLoginDays(), 0) << "the other series";

    say(CMD_GAME_INIT, STC_SEND_CITYCHANGE);
    EXPECT_TRUE(playerMgr().GetExileState());
    // Clears what the managers hold, as a change of player needs: the exile state and the push
    // switches must both be gone.
    gModuleMgr().RefreshAllMgr();
    EXPECT_FALSE(playerMgr().GetExileState()) << "it was another player's city";
    EXPECT_FALSE(playerMgr().GetPushState(PushChest));
}

TEST_F(Players, AreLookedUpOnceUntilTheAnswerComes)
{
    // The qualified name is needed because the lambda's own name hides the helper of the fixture.
    const auto asked = [this] { return GameTest::asked(CMD_GAME_INIT, CTS_GET_PLAYER_BYID); };
    std::vector<std::int64_t> heard;
    auto listener =
        otherMgr().addModuleEventListener([&](auto &change) { heard.push_back(change.PlayerID); });

    // Three lookups of an unknown player, one of them for his city, share a single request while
    // it is unanswered.
    EXPECT_FALSE(otherMgr().GetPlayerData(7));
    EXPECT_FALSE(otherMgr().GetPlayerData(7));
    EXPECT_FALSE(otherMgr().getCityPoint(7));
    EXPECT_EQ(asked(), 1);

    tutorial::PersonInfoPB failed;
    failed.set_playerid(7);
    failed.set_err(Err_Person);
    // The failure ends the wait, so the next lookup sends the second request. It tells the
    // listener nothing: heard holds one 7 later, from the real data.
    say(CMD_GAME_INIT, STC_GET_PLAYER_BYID_BACK, failed);
    EXPECT_FALSE(otherMgr().GetPlayerData(7));
    EXPECT_EQ(asked(), 2) << "a failed search may be tried again";

    tellOf(7, "Mira");
    EXPECT_EQ(otherMgr().GetPlayerData(7)->playerName, "Mira");
    EXPECT_EQ(heard, (std::vector<std::int64_t>{7}));
    // An explicit request goes out even though the player is known, unlike a lookup.
    otherMgr().reqPlayerByID(7);
    EXPECT_EQ(asked(), 3);

    tutorial::NotityCityListPB cities;
    auto &city = *cities.add_listdata();
    city.set_playerid(7);
    city.mutable_cityid()->set_objectid(CityOnMap);
    city.mutable_point()->set_x(12);
    say(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
    EXPECT_EQ(otherMgr().getCityPoint(7)->x, 12);
}

TEST_F(Players, LoadWallsPageByPage)
{
    const auto pages = [this] { return asked(CMD_COMMENTS_MODULE, CTS_REQUEST_OTHER_COMMENTS); };
    int loaded = 0;
    auto listener = gViewEvent().on(event_refresh_comment_list, [&](const WallLoaded &) { ++loaded; });
    commentMgr().RequestOtherComments(7);
    // Twenty comments are a full page, so the manager asks for the next one and stays quiet. The
    // five that follow are a short page and end the load, which makes two requests and one event.
    page(7, 20);
    EXPECT_EQ(loaded, 0);
    page(7, 5);
    EXPECT_EQ(loaded, 1);
    EXPECT_EQ(pages(), 2);
    EXPECT_EQ(commentMgr().GetComments(7)->size(), 25u);

    // Two comments close together: one load at a time, and the second begins anew when the first page is
    // there.
    say(CMD_COMMENTS_MODULE, STC_NOTIFY_NEW_COMMENT);
    // The second notice arrives while the first load is still running: it raises the count of new
    // comments to 2 but sends no second request yet.
    say(CMD_COMMENTS_MODULE, STC_NOTIFY_NEW_COMMENT);
    EXPECT_EQ(asked(CMD_COMMENTS_MODULE, CTS_LOAD_COMMENTS), 1);
    EXPECT_EQ(commentMgr().getNewComment(), 2);
    // This page belongs to the load that the second notice made stale, so loading starts over. The
    // next 20 are the first page of the new load and the empty page ends it, leaving 20 comments
    // and not 40.
    page(1001, 20);
    page(1001, 20);
    page(1001, 0);
    EXPECT_EQ(commentMgr().GetComments()->size(), 20u);
    EXPECT_EQ(commentMgr().getNewComment(), 0);

    commentMgr().RequestOtherComments(7);
    tutorial::AllianceMessageBoardPB refused;
    refused.set_playerid(7);
    refused.set_err(Err_Person);
    say(CMD_COMMENTS_MODULE, STC_REQUEST_OTHER_COMMENTS_BACK, refused);
    EXPECT_EQ(messages.size(), 1u);
    EXPECT_EQ(commentMgr().GetComments(7)->size(), 25u) << "what was known stays";
    commentMgr().RequestOtherComments(7);
    // Two requests came from the first load, one was refused, and this is the fourth. A refusal
    // that left the load marked as running would stop the count at 3.
    EXPECT_EQ(pages(), 4) << "and the wall may be asked for again";
}

TEST_F(Players, CanBeBlocked)
{
    tutorial::AllianceMessageBoardPB reply;
    // The answer carries the list of blocked players, and the list in the later answer takes its
    // place.
    reply.add_blacklist(7);
    reply.add_blacklist(8);
    say(CMD_COMMENTS_MODULE, STC_ADD_COMMENTS_BLACKLIST_BACK, reply);
    EXPECT_TRUE(commentMgr().CheckInBlackList(7));

    std::int64_t unblocked = 0, recounted = 0;
    auto listener =
        gViewEvent().on(event_blacklist_remove, [&](const PlayerUnblocked &e) { unblocked = e.playerID; });
    // Copies unblocked at the moment this event fires. It would stay 0 if the mails were announced
    // before the player was.
    auto mails = gViewEvent().on(event_Delete_Blacklist_Mail_Back, [&] { recounted = unblocked; });
    commentMgr().RemoveBlockList(7);
    // The answer names only who is still blocked, yet the event must name 7, who is no longer in
    // it.
    reply.clear_blacklist();
    reply.add_blacklist(8);
    say(CMD_COMMENTS_MODULE, STC_REMOVE_COMMENTS_BLACKLIST_BACK, reply);
    EXPECT_EQ(unblocked, 7);
    EXPECT_EQ(recounted, 7) << "the mails come after him";
    EXPECT_FALSE(commentMgr().CheckInBlackList(7));
    EXPECT_EQ(commentMgr().getBlackList(), (std::vector<std::int64_t>{8}));
}
