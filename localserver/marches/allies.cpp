/*
 * Sends troops and goods between allies and receives them. reinforce and transport refuse an
 * errand or let it set out; on arrival the handlers registered in allyRules take over, and
 * meetHost checks once more that the host is still an ally and still at the target. Who is whose
 * guest is read from the armies' cate and host whenever it is needed, so there is no separate
 * guest list to keep in step.
 */
#include "localserver/marches/allies.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/items.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/city/Shipment.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/mail/mail.h"
#include "localserver/marches/rules.h"
#include "localserver/player/player.h"
#include "localserver/reports/reports.h"
#include "localserver/troops/troops.h"
#include <algorithm>

namespace
{
// Null for an unknown id, for the player himself and for anybody who is no ally, so callers need
// just one check.
Player *allyOf(const Player &player, std::int64_t id)
{
    Player *other = player.world.find(id);
    return other && other != &player && areAllies(player, *other) ? other : nullptr;
}

// Whom the army has come to help. Nobody when he has moved away or is no ally any more, as its owner reads.
Player *meetHost(const World &world, const Army &army)
{
    Player &owner = *world.find(army.owner());
    Player *host = allyOf(owner, army.host());
    if (host && homeOf(world, host->id) == MapPoint(army.target()))
        return host;
    // A host who is still an ally has moved away; otherwise the alliance is the reason given. The
    // caller has to send the army back.
    sendTurnedRound(owner, MapPoint(army.target()), host ? Err_MapPoint_Target : Err_Help_Alliance);
    return nullptr;
}

double wayTo(const Player &ally, const Army &army)
{
    return moveTime(ally.world, army, MapPoint(army.out()), homeOf(ally.world, ally.id));
}

// Players' armies. Residents make way for them, and so take no room.
std::vector<Army> guestsOf(const Player &host)
{
    // army.doing() isn't asked, so a guest on the march counts like one on guard.
    return armiesWhere(host.world, [&](const Army &army) {
        return army.cate() == int(BattleQueue_Help) && army.host() == host.id &&
               !isResident(*host.world.find(army.owner()));
    });
}

std::int64_t troopsFor(const Player &host)
{
    std::int64_t troops = 0;
    for (const Army &guest : guestsOf(host))
        troops += healthyTroops(guest);
    return troops;
}

// An embassy hosts so many armies, however small they are.
bool takesGuests(const Player &host)
{
    const auto level = int(host.level(Build_Cate::Build_Embassy));
    return std::ssize(guestsOf(host)) < BuildLT::GetForceLimit(Build_Cate::Build_Embassy, level);
}

// The host must be set before march gets the army: meetHost and guestsOf go by it.
void setOut(Player &player, Army army, const Player &ally)
{
    takeFromCity(player, army);
    army.set_host(ally.id);
    march(player.world, army, BattleQueue_Cate(army.cate()), homeOf(ally.world, ally.id), wayTo(ally, army));
}

// --- Troops

void guestsArrive(World &world, Army army)
{
    Player *host = meetHost(world, army);
    if (!host)
        return withdraw(world, army);
    sendHelpReport(*host, fighterOf(world, army), MapPoint(army.out()));
    world.find(army.owner())->did({Deed::Reinforced});
    stay(world, std::move(army), Army::GUARDS);
    // Residents who no longer fit make way, each measured alone against what the players' guests
    // leave: with a capacity of 1000 and 700 guests, a resident army of 400 goes and one of 300
    // stays. The host is compared because the list also holds the armies he has sent to others.
    for (const Army &guest : reinforcementsOf(*host))
        if (guest.host() == host->id && isResident(*world.find(guest.owner())) &&
            healthyTroops(guest) > capacityOf(*host, Build_Cate::Build_Embassy) - troopsFor(*host))
            withdraw(world, guest);
}

void allianceLeft(Player &player, const MembershipChange &change)
{
    if (change.hasLeft())
        for (const Army &army : reinforcementsOf(player)) {
            sendTurnedRound(*player.world.find(army.owner()), MapPoint(army.target()), Err_Help_Alliance);
            withdraw(player.world, army);
        }
}

// --- Resources

bool fitsMarket(const Player &player, const PairList &shipment)
{
    // A negative part would make up for too large a one: 5000 and -4000 would pass a limit of
    // 1000. An empty shipment fails on its sum of zero.
    double sum = 0;
    for (const IdValue &part : shipment) {
        if (part.value < 0 || !isResource(part.id))
            return false;
        sum += part.value;
    }
    return sum > 0 && sum <= double(Shipment::termsOf(player).limit());
}

void merchantsArrive(World &world, Army army)
{
    if (Player *host = meetHost(world, army)) {
        Player &sender = *world.find(army.owner());
        PairList goods;
        std::int64_t sent = 0, arrived = 0; // the tax is taken on all together
        // A protobuf map has no fixed order, and the order decides which resource bears the
        // rounding of the tax; the std::map settles it.
        for (const auto &[resource, amount] : std::map(army.load().begin(), army.load().end())) {
            sent += amount;
            // If the tax were a tenth, rounded down, 15 and 15 would arrive as 14 and then 30 - 3
            // - 14 = 13. That makes 27, where taxing each alone would let 28 through.
            const std::int64_t left = sent - Shipment::termsOf(sender).taxOn(sent) - arrived;
            arrived += left;
            goods.push_back({resource, double(left)});
            sender.did({Deed::SentResources, resource, left});
        }
        host->give(goods);
        sendHelpReport(*host, fighterOf(world, army), MapPoint(army.out()), goods);
        // The goods are the host's now and mustn't travel home as well. When no host is met, the
        // load stays with the army.
        army.clear_load();
    }
    sendHome(world, std::move(army));
}
}

// Works in both directions, the player's troops with others and others' troops with him. Whoever
// wants just one must compare host or owner.
std::vector<Army> reinforcementsOf(const Player &player)
{
    return armiesWhere(player.world, [&](const Army &army) {
        return army.cate() == int(BattleQueue_Help) &&
               (army.owner() == player.id || army.host() == player.id);
    });
}

std::int64_t embassySize(const Player &player)
{
    // Once no further army is taken, the size shrinks to what is there, so embassyRoom gives 0
    // even if 600 troops stand where 1000 would fit.
    return takesGuests(player) ? capacityOf(player, Build_Cate::Build_Embassy) : troopsFor(player);
}

std::int64_t embassyRoom(const Player &player)
{
    return std::max<std::int64_t>(0, embassySize(player) - troopsFor(player));
}

int reinforce(Player &player, std::int64_t allyID, const TroopCounts &troops)
{
    Player *ally = allyOf(player, allyID);
    // Drawing up comes before the checks, but the troops leave the city only in setOut, so a
    // refusal costs nothing.
    const Army army = drawUp(player, {}, troops, BattleQueue_Help);
    if (!ally)
        return Err_Help_Alliance;
    if (ally->level(Build_Cate::Build_Castle) < Limit_Help_lv)
        return Err_City_Too_Small;
    if (std::ranges::count(reinforcementsOf(player), allyID, &Army::host))
        return Err_Once_Reinforce;
    if (player.world.now() < player.state<saved::Warrior>().nexthelp())
        return Err_March_Too_Soon;
    if (const int refusal = checkArmy(player, army))
        return refusal;
    if (!takesGuests(*ally))
        return Err_Embassy_Taken;
    if (healthyTroops(army) > embassyRoom(*ally))
        return Err_My_Embassy_CountLimit;
    if (wayTo(*ally, army) > MaxMoveTime)
        return Err_Max_Move_Time;
    // Set only when nothing has refused, so a failed attempt costs no waiting. With now at 1000
    // and an interval of 300 this gives 1299, and the check above lets him send again from 1299
    // on.
    player.state<saved::Warrior>().set_nexthelp(player.world.now() + HelpIntervalTime - 1);
    setOut(player, army, *ally);
    publishRecord(*ally);
    return Err_None;
}

void withdraw(World &world, const Army &army)
{
    sendHome(world, army, BattleQueue_HelpBack);
    Player &host = *world.find(army.host());
    // The host is told of guards who leave alive or have fallen; an army that never stood guard
    // goes without a word.
    if (army.doing() == Army::GUARDS && healthyTroops(army) > 0)
        sendHelpWithdrawn(host, army.owner());
    else if (army.doing() == Army::GUARDS)
        sendNews(host, "guests_fallen", {{"name", world.find(army.owner())->name()}});
    publishRecord(host);
}

// Neither compares the goods with the market's limit nor asks whether the player has them;
// transport does both beforehand and pays afterwards.
int sendMerchants(Player &player, std::int64_t allyID, const std::map<std::int64_t, std::int64_t> &goods)
{
    const Player *ally = allyOf(player, allyID);
    Army army = drawUp(player, {}, {}, BattleQueue_Business);
    army.mutable_load()->insert(goods.begin(), goods.end());
    if (!ally)
        return Err_Help_Alliance;
    if (player.world.now() < player.state<saved::Warrior>().nexttransport())
        return Err_March_Too_Soon;
    if (wayTo(*ally, army) > MaxMoveTime)
        return Err_Max_Move_Time;
    player.state<saved::Warrior>().set_nexttransport(player.world.now() + BusinessIntervalTime - 1);
    setOut(player, army, *ally);
    return Err_None;
}

int transport(Player &player, std::int64_t allyID, std::map<std::int64_t, std::int64_t> resources)
{
    std::erase_if(resources, [](const auto &part) { return part.second == 0; });
    PairList shipment;
    for (const auto &[resource, amount] : resources)
        shipment.push_back({resource, double(amount)});
    if (!fitsMarket(player, shipment) || !player.has(shipment))
        return Err_COND_NOT_ENOUGH;
    if (const int refusal = sendMerchants(player, allyID, resources))
        return refusal;
    // Paid only once the merchants are on their way, so a refusal leaves the stock untouched.
    player.pay(shipment);
    return Err_None;
}

void allyRules(Handlers &on)
{
    on.add(Errand{BattleQueue_Help, guestsArrive});
    on.add(Errand{BattleQueue_Business, merchantsArrive});
    on.membership(allianceLeft);
}
