/*
 * Answers requests about a player's name, portrait and push settings, and sends out what others
 * may know of him and his city. recordOf and cityRecordOf build that record afresh from his state;
 * sendRecord sends it to one player, publishRecord to everybody who has a toPhone. tellChanges is
 * registered as the watcher of changes: it compares the record with the one last told and
 * publishes it if they differ. So a handler such as rename only changes the state and leaves the
 * telling to the watcher.
 */
#include "localserver/player/player.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/StateDefine.h"
#include "game/core/constants/items.h"
#include "game/core/constants/settings.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/player/PlayerLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/boosts/boosts.h"
#include "localserver/city/city.h"
#include "localserver/heroes/heroes.pb.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/marches/allies.h"
#include "localserver/marches/sieges.h"
#include "localserver/marches/warrior.h"
#include "localserver/player/player.pb.h"
#include "localserver/troops/troops.h"
#include "localserver/writing.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/PushDataPB.pb.h"
#include <algorithm>
#include <vector>

namespace
{
void property(Player &player)
{
    sendProperty(player);
    // He gets his own record in the same form as others do, and without onlyNews, so that a
    // request is answered even when nothing has changed.
    sendRecord(player, player);
}

int rename(Player &player, const tutorial::NamePB &order)
{
    if (order.namestr() == player.name())
        return Err_None; // he has it already: its answer was lost
    // Has to follow the test above, because isNameTaken goes through everybody, himself included.
    // It stands before the payment, so that a refused name costs nothing.
    if (!isFitName(order.namestr()) || isNameTaken(player.world, order.namestr()))
        return Err_Name_Repeat;
    if (!player.pay({{PLAYER_CHANGE_NAME, 1}}))
        return Err_ChangeName_Item;
    player.state<saved::Role>().set_name(order.namestr());
    return Err_None;
}

int setIcon(Player &player, const tutorial::AvatarPB &order)
{
    const int portrait = order.avatarid();
    const std::vector<int> free = PlayerLT::GetAllIcon();
    // A portrait has to be one of the free ones or his as a skin. The check belongs here, as
    // wearPortrait makes none.
    if (!std::ranges::count(free, portrait) && !ownsSkin(player, portrait))
        return Err_Exterior_NoHas;
    wearPortrait(player, portrait);
    return Err_None;
}

int otherPlayer(Player &player, const tutorial::PersonInfoPB &order)
{
    if (!Kingdom::isRuler(player.world, order.playerid()))
        return Err_Alliance_No_Player;
    tellOfRulers(player, {order.playerid()});
    return Err_None;
}

tutorial::PushDataList pushesOf(const Player &player)
{
    const auto &wanted = player.state<saved::Pushes>().wanted();
    tutorial::PushDataList reply;
    for (int kind = int(PushCommon) + 1; kind <= int(PushPrivateChat); ++kind) { // general news always come
        auto &entry = *reply.add_pushdatalist();
        entry.set_pushtype(kind);
        // A kind that he has never set counts as wanted. The test with contains also keeps at()
        // from being asked for a missing key.
        entry.set_state(!wanted.contains(kind) || wanted.at(kind));
    }
    return reply;
}

// Answers with the whole list, not just the entry that was changed.
tutorial::PushDataList setPush(Player &player, const tutorial::PushDataPB &request)
{
    (*player.state<saved::Pushes>().mutable_wanted())[request.pushtype()] = request.state();
    return pushesOf(player);
}

// Power is what the player's own page adds up: buildings, heroes with a post, troops and traps. In an older
// world research counted, too.
void countPower(Player &player)
{
    // Added up from nothing each time, so that an earlier difference between the count and what he
    // really has doesn't last.
    std::int64_t power = player.state<saved::Heroes>().power() + troopPower(player, readyTroops(player));
    // A building that is still locked has a place in the list but adds no power.
    for (const auto &building : player.city().buildinglist())
        if (building.mapblock().blockstate() != int(BlockState::BuildingLock))
            power += BuildLT::GetPower(building.buildingid().objectid(), building.mapblock().lv());
    // Only the difference is booked: with 900 on the count and a sum of 1000, the change is 100.
    player.change(POWER, power - player.count(POWER));
}

tutorial::NotityPlayerPB recordOf(const Player &about)
{
    tutorial::NotityPlayerPB record;
    record.set_playerid(about.id);
    record.set_playername(about.name());
    record.set_icon(int(about.count(ICON)));
    record.set_power(about.count(POWER));
    record.set_kills(about.count(KILLS));
    record.set_viplv(int(about.count(VIP_LV)));
    record.set_vipbuff(enjoys(about, PropertyAdditionID::VipActiveBuff));
    addMembership(record, about);
    addBattleFigures(record, about);
    return record;
}

tutorial::NotityCityPB cityRecordOf(const Player &about)
{
    tutorial::NotityCityPB city;
    city.set_playerid(about.id);
    *city.mutable_cityid() = about.city().cityid();
    city.set_citylv(about.city().mapblock().lv());
    city.set_cityname(cityNameOf(about));
    *city.mutable_point() = about.city().mapblock().posinfo();
    // The surface stays unset when he wears no city skin.
    for (const int skin : about.state<saved::Skins>().inuse())
        if (PlayerLT::kindOf(skin) == ExteriorKind::CityType)
            city.set_surface(skin);
    city.set_citystate(int(isBurning(about.world, about.id) ? BlockState::Fired : BlockState::Normal_State));
    city.set_embassymarchsize(embassySize(about));
    city.set_embassycapacity(embassyRoom(about));
    city.set_warfree(enjoys(about, PropertyAdditionID::WarFreeBuff));
    return city;
}

// Whatever changes a player, all who play hear of it, and their maps of a city that comes or moves. His
// power, which changes all the time, comes along, or else with what tellOfRulersAround has to say.
void tellChanges(Player &player)
{
    // Leaves the stored record untouched, so that the comparison still finds all that changed in
    // the meantime.
    if (player.world.isCatchingUp())
        return; // with the next change
    saved::Told now;
    *now.mutable_player() = recordOf(player);
    // The stored record leaves these two out, so that neither can cause a telling by itself. What
    // publishRecord sends is built anew and has the power in it.
    now.mutable_player()->clear_power();
    now.mutable_player()->clear_logintime();
    *now.mutable_city() = cityRecordOf(player);
    // Has to be a copy: the stored record is overwritten below, and the old place of the city is
    // still needed after that.
    const saved::Told before = std::as_const(player).state<saved::Told>();
    if (before.SerializeAsString() == now.SerializeAsString())
        return;
    player.state<saved::Told>() = now;
    publishRecord(player);
    const MapPoint from(before.city().point()), to(now.city().point());
    if (from == to)
        return;
    // A move concerns two places, the one he left and the one he reached. The first time there is
    // no old city, and its point would be a mere default.
    if (before.has_city())
        tellOfCity(player.world, from);
    tellOfCity(player.world, to);
}

// An empty handler, for requests that are accepted but change nothing.
void noted(Player &) {}

void noteLanguage(Player &player, const tutorial::TokenPB &token)
{
    player.state<saved::Pushes>().set_language(token.language());
}
}

void sendProperty(Player &player)
{
    tutorial::PlayInfoPB property;
    property.set_name(player.name());
    property.set_beatedlevel(beatenLevel(player));
    player.send(CMD_GAME_INIT, STC_PLAYER_PROPERTY_BACK, property);
}

// Goes to him too if he has a toPhone, and doesn't ask whether the receiver has heard it before.
void publishRecord(const Player &about)
{
    for (const auto &[id, player] : about.world.everybody())
        if (player->toPhone)
            sendRecord(*player, about);
}

bool isNameTaken(const World &world, const std::string &name)
{
    const auto &everybody = world.everybody();
    const auto bearsIt = [&](const auto &player) { return player.second->name() == name; };
    const auto bearsItsLike = [&](const auto &player) { return lookAlike(player.second->name(), name); };
    return std::ranges::any_of(everybody, bearsIt) || // which is seen quickest
           std::ranges::any_of(everybody, bearsItsLike);
}

void sendRecord(Player &to, const Player &about, bool onlyNews)
{
    tutorial::NotityPlayerListPB players;
    tutorial::NotityCityListPB cities;
    tutorial::NotityPlayerPB record = recordOf(about);
    *players.add_listdata() = record;
    *cities.add_listdata() = cityRecordOf(about);
    // The list above already holds its own copy with the time in it. Only the text that is
    // compared goes without, or each login time would pass for news.
    record.clear_logintime(); // for who is there it is always now
    // isNews stands before onlyNews on purpose: it is then called for every record, also for one
    // that is sent regardless. The other way round, && would skip the call whenever onlyNews is
    // false.
    if (!to.isNews(Player::Topic::Ruler, about.id, record.SerializeAsString() + cities.SerializeAsString()) &&
        onlyNews)
        return;
    to.send(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, players);
    to.send(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
}

void playerRules(Handlers &on)
{
    on.add(ChangeWatcher{tellChanges});
    // Recounts the power at login, which also brings an older world's figure in line with today's
    // sum.
    on.deed(Deed::LoggedIn, countPower);
    on.on(CMD_GAME_INIT, CTS_PLAYER_PROPERTY, property);
    on.order(CMD_GAME_INIT, CTS_PLAYER_NAME_CHANGE, rename);
    on.order(CMD_GAME_INIT, CTS_SET_PLAYER_ICON, setIcon);
    on.order(CMD_GAME_INIT, CTS_GET_PLAYER_BYID, otherPlayer);
    on.on(CMD_NOTITY_MODULE, CTS_GET_PUSHDATA, pushesOf);
    on.on(CMD_NOTITY_MODULE, CTS_SET_PUSHDATA, setPush);
    // Nobody waits for an answer to these.
    on.on(CMD_NOTITY_MODULE, CTS_SAVE_TOKEN, noteLanguage);
    on.on(CMD_GAME_INIT, CTS_SAVE_GAMETYPE, noted);
    on.on(CMD_GAME_INIT, CTS_CHECK_PUSHGIFT, noted);
}
