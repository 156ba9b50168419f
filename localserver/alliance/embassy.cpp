// What the embassy shows of the reinforcements, and how either side ends one.
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/mail/mail.h"
#include "localserver/marches/allies.h"
#include "localserver/marches/rules.h"

namespace
{
// Lists both the armies that stand or march for the player and those he sent to others; owner and
// host tell the phone which is which.
tutorial::CityDataPB embassyOf(const Player &player)
{
    tutorial::CityDataPB city;
    *city.mutable_cityid() = player.city().cityid();
    tutorial::EmbassyDataPB &embassy = *city.mutable_embassydata();
    for (const Army &army : reinforcementsOf(player)) {
        auto &detail = *embassy.add_embassydetaillist();
        detail.set_playerid(army.owner());
        detail.set_targetplayerid(army.host());
        detail.set_isarrived(army.doing() == Army::GUARDS);
        for (const Army::Troop &troop : army.troops()) {
            auto &entry = *detail.add_troopdatalist();
            entry.set_troopid(int(troop.kind()));
            entry.set_lv(troop.level());
            entry.set_count(troop.count());
        }
        // The total counts the healthy troops that have arrived in his own city. With 300 there
        // and 200 still on the way, both armies are listed but the count is 300.
        if (army.host() == player.id && detail.isarrived())
            embassy.set_count(embassy.count() + healthyTroops(army));
    }
    return city;
}

void sendEmbassy(Player &player)
{
    player.send(CMD_CITY_MODULE, STC_REQUEST_EMBASSY_LIST_BACK, embassyOf(player));
}

void armyChanged(World &world, const Army &army)
{
    // The way home counts too, so that both lists are renewed when an army has left its host.
    if (army.cate() != int(BattleQueue_Help) && army.cate() != int(BattleQueue_HelpBack))
        return;
    // The army stands in the lists of both sides, so both get theirs anew; a side that isn't found
    // is skipped.
    for (const std::int64_t side : {army.owner(), army.host()})
        if (Player *player = world.find(side))
            sendEmbassy(*player);
}

// Only one of the player's own two kinds, and only when it has arrived.
void end(Player &player, std::int64_t owner, std::int64_t host)
{
    for (const Army &army : reinforcementsOf(player))
        if (army.owner() == owner && army.host() == host && army.doing() == Army::GUARDS) {
            // The owner gets news when the host ends it. If he recalls the army himself, owner and
            // player are the same and no mail is sent.
            if (owner != player.id)
                sendNews(*player.world.find(owner), "guards_released", {{"name", player.name()}});
            withdraw(player.world, army);
        }
}

void recall(Player &player, const tutorial::RequestReinforceRecallPB &request)
{
    // The request names just the host; the owner is always the asking player, so nobody can recall
    // another's army.
    end(player, player.id, request.playerid());
    // The answer goes out even when no army matched, and then shows the list as it stands.
    player.send(CMD_CITY_MODULE, STC_EMBASSY_CALLBACK_ARMY_BACK, embassyOf(player));
}

// The mirror of recall: here the request names the owner, and the asking player is the host.
void sendAllyHome(Player &player, const tutorial::RequestReinforceRecallPB &request)
{
    end(player, request.playerid(), player.id);
}
}

void embassyRules(Handlers &on)
{
    on.add(ArmyWatcher{armyChanged});
    on.on(CMD_CITY_MODULE, CTS_REQUEST_EMBASSY_LIST, sendEmbassy);
    on.on(CMD_CITY_MODULE, CTS_EMBASSY_CALLBACK_ARMY, recall);
    on.on(CMD_CITY_MODULE, CTS_EMBASSY_REQUEST_CALLBACK_ARMY, sendAllyHome);
}
