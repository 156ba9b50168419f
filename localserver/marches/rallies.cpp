/*
 * Runs a rally from its call to its attack. openRally stores a record under its id in
 * saved::Armies, lets the leader's army wait in his city and starts a timer; joinRally sends
 * allies there, who wait with him. When the timer ends, only the leader's army marches, and on its
 * arrival the rally is dissolved and those who waited fight beside it. If the target is lost or
 * the leader leaves his alliance, callOff sends everybody home instead. Armies are tied to their
 * rally only by the id that they carry, and many lookups are dereferenced unchecked, so record,
 * timer and leader's army must come and go together.
 */
#include "localserver/marches/rallies.h"
#include "game/core/constants/ErrDefine.h"
#include "game/rules/city/BuildLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/membership.h"
#include "localserver/chat/chat.h"
#include "localserver/city/city.h"
#include "localserver/mail/mail.h"
#include "localserver/map/Kingdom.h"
#include "localserver/map/map.h"
#include "localserver/marches/marches.h"
#include "localserver/reports/reports.h"
#include <algorithm>

namespace
{
constexpr const char *RallyWait = "rally";

// A copy of the record as it is stored. Its timeid remains that of the wait even after the rally
// has begun; allRallies and rallyLedBy give the march's instead.
std::optional<Rally> findRally(const World &world, std::int64_t id)
{
    const auto &rallies = world.state<saved::Armies>().rallies();
    return rallies.contains(id) ? std::optional(rallies.at(id)) : std::nullopt;
}

// An id that isn't there yet gets an empty record, which is how openRally adds its rally.
// Elsewhere the rally must exist.
Rally &changeRally(World &world, std::int64_t id)
{
    return (*world.state<saved::Armies>().mutable_rallies())[id];
}

// The war halls of both sides ask anew.
void tellSides(const World &world, const Rally &rally, std::int64_t aid)
{
    notifyMembers(world, aid, Notify_DeclareBattle);
    if (const Player *target = world.find(rally.enemy()))
        notifyMembers(world, allianceOf(*target), Notify_DeclareBattle);
}

// Of the alliance that has called it. The one who is attacked may stand alone, or have become an ally.
std::vector<Player *> enemiesOf(const World &world, const Rally &rally, std::int64_t aid)
{
    Player *target = world.find(rally.enemy());
    if (!target || allianceOf(*target) == aid)
        return {};
    return allianceOf(*target) ? membersOf(world, allianceOf(*target)) : std::vector{target};
}

// To all but the leader, who knows, and those who can't join in yet.
void announce(const std::vector<Player *> &readers, const Rally &rally, MessageType news)
{
    const BattleSide leader{rally.leader(), MapPoint(rally.out()), {}},
        enemy{rally.enemy(), MapPoint(rally.target()), {}};
    // The one who is attacked is told even without a war hall; his allies and the leader's need
    // one.
    for (Player *reader : readers)
        if (reader->id != rally.leader() && (mayRally(*reader) || reader->id == rally.enemy()))
            sendRallyNotice(*reader, news, leader, enemy);
}

// All letters about its leader's rallies go, too: he leads one at a time.
void forgetRally(World &world, const Rally &rally)
{
    // `rally` must be a copy, not a reference into this map, because its leader is read again
    // after the record is erased.
    world.state<saved::Armies>().mutable_rallies()->erase(rally.id());
    for (const auto &[id, player] : world.everybody())
        takeBackMails(*player, [&](const tutorial::Mail &mail) {
            return mail.has_alliancedec() && mail.alliancedec().atkplayerid() == rally.leader();
        });
}

// The limit for all troops of a rally together, the leader's included. A hall of level 0 counts as
// level 1, and a level without a capacity gives 0, so that no healthy troops fit in.
std::int64_t capacityOf(const Player &leader)
{
    const int halls = std::max(1, int(leader.level(Build_Cate::Build_WarHalls)));
    return BuildLT::GetCapacity(Build_Cate::Build_WarHalls, halls).value_or(0);
}

bool makesWay(const World &world, const Rally &rally, const Army &army)
{
    return army.id() != rally.army() && isResident(*world.find(army.owner()));
}

std::int64_t troopsOf(const std::vector<Army> &armies)
{
    std::int64_t troops = 0;
    for (const Army &army : armies)
        troops += healthyTroops(army);
    return troops;
}

// Being exactly at a limit is still fine. The leader's army takes a slot, too: with 5 slots, 4
// others may join. The capacity was fixed when the rally was called, while the slots are looked up
// anew and can grow meanwhile.
bool areTooMany(const World &world, const Rally &rally, const std::vector<Army> &armies)
{
    return troopsOf(armies) > rally.capacity() ||
           std::ssize(armies) > rallySlots(*world.find(rally.leader()));
}

// One army can hold a field or a camp, not many.
bool canBeRallied(const Tile &tile)
{
    const auto kind = MapBlockCate(tile.cate());
    return kind != Block_Ldle && kind != Block_Resources && kind != Block_BeStationed;
}

void alliesArrive(World &world, Army army)
{
    const auto rally = findRally(world, army.rally());
    // joinRally turns down those who would be late, but the wait can be hastened after they have
    // set out, or the rally called off.
    if (!rally || rally->begun()) {
        sendTurnedRound(*world.find(army.owner()), MapPoint(army.target()), Err_Rally_Gone);
        return sendHome(world, std::move(army));
    }
    sendHelpReport(*world.find(rally->leader()), fighterOf(world, army), MapPoint(army.out()), {}, true);
    stay(world, std::move(army), Army::WAITS);
}

// From where the rally is by now.
void leaveRally(World &world, const Rally &rally, Army army)
{
    // Those who joined have no march of their own, so their place is that of the leader's army. It
    // must still be under way when this is asked.
    if (rally.begun() && army.id() != rally.army())
        write(*army.mutable_target(), positionOf(world, *findArmy(world, rally.army())));
    sendHome(world, std::move(army));
}

// `aid` is the alliance that it was called in, `why` an ErrDefine code.
void callOff(World &world, const Rally &rally, std::int64_t aid, int why)
{
    std::vector<Army> armies = armiesOf(world, rally);
    // The old letters go before the new ones are written, or this sweep might take the
    // cancellation back as well.
    forgetRally(world, rally);
    announce(enemiesOf(world, rally, aid), rally, MAIL_CANCEL_ALLIANCE_DECLARE);
    for (Player *member : membersOf(world, aid))
        if (mayRally(*member))
            sendRallyOff(*member, MapPoint(rally.target()), why);
    // A timer left behind would call waitEnded, which counts on finding the rally. Once the rally
    // has begun, that timer has already ended.
    if (!rally.begun())
        world.forget(rally.timeid());
    // The leader's comes last: it knows the way.
    std::ranges::partition(armies, [&](const Army &army) { return army.id() != rally.army(); });
    for (const Army &army : armies)
        leaveRally(world, rally, army);
    tellOfTiles(world, {MapPoint(rally.target())});
    tellSides(world, rally, aid);
}

// Nobody fights on for his former allies. Whoever leads them reads how many go and how many stay.
void rallyLosesMember(Player &player, const MembershipChange &change)
{
    if (!change.hasLeft())
        return;
    // His own rally has to go first: its record is erased then, so the loop below finds no rally
    // for armies that callOff has already sent home.
    if (const auto led = rallyLedBy(player)) {
        callOff(player.world, *led, change.aid, Err_Help_Alliance);
        sendRallyOff(player, MapPoint(led->target()), Err_Help_Alliance);
    }
    for (const Army &army : armiesOf(player))
        if (const auto rally = findRally(player.world, army.rally())) {
            leaveRally(player.world, *rally, army);
            if (change.what != opType_Dismiss_Alliance) // or else the whole rally is over
                sendNews(*player.world.find(rally->leader()), "rally_left",
                         {{"name", player.name()},
                          {"gone", healthyTroops(army)},
                          {"left", troopsOf(armiesOf(player.world, *rally))}});
        }
}

// Why it can't attack what it was called against: an ErrDefine code.
int refusalOf(const World &world, const Rally &rally)
{
    const Tile tile = Kingdom::tileAt(world, MapPoint(rally.target()));
    if (!isStillItsAim(*findArmy(world, rally.army()), tile))
        return Err_MapPoint_Target;
    return checkTarget(*world.find(rally.leader()), tile);
}

void waitEnded(World &world, const Timer &timer)
{
    const Rally rally = *findRally(world, timer.subject());
    if (const int why = refusalOf(world, rally))
        return callOff(world, rally, allianceOf(*world.find(rally.leader())), why);
    // Set in the stored record, as `rally` is only a copy. From now on nobody can join. The
    // allies' armies keep WAITING while the leader's alone marches for all of them.
    changeRally(world, rally.id()).set_begun(true);
    attack(world, *findArmy(world, rally.army()), Kingdom::tileAt(world, MapPoint(rally.target())),
           BattleQueue_AllianceBattle);
    tellOfRally(world, rally.id());
}

// None of its armies can be called back: they don't go on for something that has died or left, nor wait for
// somebody who is an ally or under a shield by now. Only guardians may be back in time.
void seeTargets(World &world)
{
    // callOff erases from the map of rallies, which is harmless here because allRallies returns
    // copies.
    for (const Rally &rally : allRallies(world)) {
        const int why = refusalOf(world, rally);
        // A waiting rally ends on any refusal but Err_Target_Closed, which waitEnded judges when
        // the time is up. One that marches ends only on Err_MapPoint_Target; any other refusal
        // lets it go on.
        const bool waitsInVain = !rally.begun() && why && why != Err_Target_Closed;
        if (waitsInVain || why == Err_MapPoint_Target)
            callOff(world, rally, allianceOf(*world.find(rally.leader())), why);
    }
}

void waitHastened(World &world, const Timer &timer)
{
    const Rally rally = *findRally(world, timer.subject());
    tellOfTiles(world, {MapPoint(rally.out()), MapPoint(rally.target())});
}

// Whoever comes along must be allowed to attack, too; only which monster they dare is up to their leader.
int refusesGuest(const Player &guest, const Tile &tile)
{
    return tile.cate() == int(Block_Monster) ? Err_None : checkTarget(guest, tile);
}

void rallyArrives(World &world, Army leader)
{
    const Rally rally = *findRally(world, leader.rally());
    std::vector<Army> armies = armiesOf(world, rally);
    // An ally who is still on his way to the leader's city takes no part. He finds the rally gone
    // when he gets there, and alliesArrive turns him round.
    std::erase_if(armies,
                  [&](const Army &army) { return army.id() != leader.id() && army.doing() != Army::WAITS; });
    forgetRally(world, rally);
    // tellOfRally would find nothing any more, so both sides are told from the copy.
    tellSides(world, rally, allianceOf(*world.find(rally.leader())));
    const Tile tile = Kingdom::tileAt(world, MapPoint(rally.target()));
    std::vector<Army> attackers;
    for (Army &army : armies) {
        // From here on each is an army of its own.
        *army.mutable_target() = leader.target();
        army.set_cate(int(BattleQueue_Battle));
        army.clear_rally();
        Player &owner = *world.find(army.owner());
        const bool isAsked = army.id() != leader.id() && tile.cate() == leader.aim(); // or else all go home
        const int refusal = isAsked ? refusesGuest(owner, tile) : Err_None;
        // The leader is never refused here; his own case is left to reachTarget.
        if (refusal == Err_None) {
            owner.did({Deed::Rallied});
            attackers.push_back(army);
        } else {
            sendTurnedRound(owner, MapPoint(rally.target()), refusal);
            sendHome(world, army);
        }
    }
    reachTarget(world, std::move(attackers));
}

// A rally's time is that of its march as soon as it marches.
Rally withTime(const World &world, Rally rally)
{
    if (const auto leader = findArmy(world, rally.army()); leader && rally.begun())
        rally.set_timeid(leader->timeid());
    return rally;
}
}

bool mayRally(const Player &player)
{
    return isUnlocked(player, Build_Cate::Build_WarHalls);
}

std::vector<Rally> allRallies(const World &world)
{
    std::vector<Rally> all;
    for (const auto &[id, rally] : world.state<saved::Armies>().rallies())
        all.push_back(withTime(world, rally));
    // The map has no order that can be relied on, hence the sorting.
    std::ranges::sort(all, {}, &Rally::id);
    return all;
}

bool isRalliedAgainst(const World &world, MapPoint point)
{
    return std::ranges::any_of(allRallies(world),
                               [=](const Rally &rally) { return MapPoint(rally.target()) == point; });
}

std::optional<Rally> rallyLedBy(const Player &player)
{
    const std::vector<Rally> all = allRallies(player.world);
    const Rally *rally = findBy(all, player.id, &Rally::leader);
    return rally ? std::optional(*rally) : std::nullopt;
}

std::vector<Army> armiesOf(const World &world, const Rally &rally)
{
    return armiesWhere(world, [&](const Army &army) { return army.rally() == rally.id(); });
}

std::vector<Army> armiesFor(const Player &player, const Rally &rally)
{
    const World &world = player.world;
    std::vector<Army> armies = armiesOf(world, rally);
    // Only somebody who could still join is shown the free places; one who is in already sees
    // everybody. Say a rally with 5 slots holds the leader, two players and two residents: a
    // newcomer sees three armies, and his own would be the fourth.
    if (!rally.begun() && !isResident(player) && areAllies(player, *world.find(rally.leader())) &&
        !std::ranges::count(armies, player.id, &Army::owner))
        std::erase_if(armies, [&](const Army &army) { return makesWay(world, rally, army); });
    return armies;
}

int rallySlots(const Player &leader)
{
    return BaseHelpSlot + leader.state<saved::Warrior>().moreslots();
}

void addSlot(Player &leader, const Rally &rally)
{
    auto &warrior = leader.state<saved::Warrior>();
    warrior.set_moreslots(warrior.moreslots() + 1);
    keep(leader.world, *findArmy(leader.world, rally.army()));
    tellOfRally(leader.world, rally.id());
}

void tellOfRally(const World &world, std::int64_t id)
{
    if (const auto rally = findRally(world, id))
        tellSides(world, *rally, allianceOf(*world.find(rally->leader())));
}

void showRallies(const World &world, Tile &tile)
{
    for (const Rally &rally : allRallies(world)) {
        const auto leader = findArmy(world, rally.army());
        const bool begunHere = MapPoint(rally.out()) == MapPoint(tile.point());
        if (!leader || (!begunHere && MapPoint(rally.target()) != MapPoint(tile.point())))
            continue;
        auto &record = *(begunHere ? tile.add_declarelist() : tile.add_bedeclarelist()) =
            marchRecord(world, *leader);
        // The record was made from the leader's army, which has no march to show while it waits.
        // Time and target are therefore replaced by the rally's: first the wait, then the march.
        record.set_queueid(rally.timeid());
        *record.mutable_target() = rally.target();
        *record.mutable_timeinfo() = world.timeInfo(rally.timeid());
        record.mutable_declarddata()->set_beginbattle(rally.begun());
    }
}

int openRally(Player &player, ObjectId hero, const TroopCounts &troops, MapPoint target, std::int64_t wait)
{
    World &world = player.world;
    if (!allianceOf(player))
        return Err_Help_Alliance;
    if (!target.isOnMap() || !std::ranges::count(RallyTimes, wait))
        return Err_Cannot_Battle;
    if (rallyLedBy(player))
        return Err_Rally_Led;
    const Tile tile = Kingdom::anchorAt(world, target);
    Army army = drawUp(player, hero, troops, BattleQueue_AllianceBattle);
    if (const int refusal = canBeRallied(tile) ? checkTarget(player, tile) : Err_Target_Closed)
        return refusal;
    if (const int refusal = checkArmy(player, army))
        return refusal;
    // What the leader brings is taken off the room for his allies: with a capacity of 100000, his
    // 60000 leave them 40000.
    if (healthyTroops(army) > capacityOf(player))
        return Err_Rally_Full;
    if (moveTime(world, army, MapPoint(army.out()), MapPoint(tile.point())) > MaxMoveTime)
        return Err_Max_Move_Time;

    takeFromCity(player, army);
    Rally rally;
    rally.set_id(world.newID());
    rally.set_leader(player.id);
    rally.set_army(army.id());
    *rally.mutable_out() = army.out();
    *rally.mutable_target() = tile.point();
    // On a tile that nobody owns this is the block's id instead of a player's. Those who read it
    // look it up with world.find and must expect to find no player.
    rally.set_enemy(tile.playerid() ? tile.playerid() : tile.blockid());
    // The timer knows its rally only by the subject, so the rally needs its id before this.
    rally.set_timeid(world.start({.kind = RallyWait, .seconds = wait, .subject = rally.id()}));
    rally.set_capacity(capacityOf(player));
    changeRally(world, rally.id()) = rally;

    // These must be set before stay takes the army over. armiesOf finds it by the rally's id, and
    // rallyArrives compares the aim with what stands there by then.
    army.set_rally(rally.id());
    army.set_aim(tile.cate());
    army.set_host(tile.playerid());
    stay(world, army, Army::WAITS);
    tellOfTiles(world, {MapPoint(tile.point())});
    const std::int64_t aid = allianceOf(player);
    announce(membersOf(world, aid), rally, MAIL_ALLIANCE_DECLARE);
    announce(enemiesOf(world, rally, aid), rally, MAIL_ALLIANCE_DECLARE);
    tellOfRally(world, rally.id());
    tellAlliance(player, ChatFormal::Normal_CHAT, Chat_Declare_War,
                 std::to_string(player.id) + "," + std::to_string(rally.id()) + "=" +
                     serverTimeText(world.now()) + "=" + serverTimeText(world.now() + double(wait)));
    return Err_None;
}

int joinRally(Player &player, std::int64_t id, ObjectId hero, const TroopCounts &troops)
{
    World &world = player.world;
    const auto rally = findRally(world, id);
    if (!rally || rally->begun())
        return Err_Rally_Gone;
    const Player &leader = *world.find(rally->leader());
    if (!areAllies(player, leader))
        return Err_Help_Alliance;
    // Residents who would make way are left out already, so they neither fill the slots nor use up
    // the capacity in the check below.
    std::vector<Army> together = armiesFor(player, *rally);
    if (std::ranges::count(together, player.id, &Army::owner))
        return Err_Rally_Joined;
    const Tile tile = Kingdom::tileAt(world, MapPoint(rally->target()));
    if (!isStillItsAim(*findArmy(world, rally->army()), tile))
        return Err_MapPoint_Target;
    if (const int refusal = refusesGuest(player, tile))
        return refusal;
    Army army = drawUp(player, hero, troops, BattleQueue_AllianceHelp);
    if (const int refusal = checkArmy(player, army))
        return refusal;
    together.push_back(army);
    if (areTooMany(world, *rally, together))
        return Err_Rally_Full;
    const double seconds = moveTime(world, army, MapPoint(army.out()), MapPoint(rally->out()));
    // Arriving at the very end is too late: with 60 seconds remaining, a march of 60 is refused
    // and one of 59 may go.
    if (seconds >= double(world.timeInfo(rally->timeid()).remaining())) // which is rounded up
        return Err_Rally_Too_Far;

    takeFromCity(player, army);
    army.set_rally(id);
    march(world, army, BattleQueue_AllianceHelp, MapPoint(rally->out()), seconds);
    // Residents leave one by one, and only until the rest fits, so the armies are counted anew
    // each time. With a capacity of 100000, a leader's 60000, a resident's 30000 and a newcomer's
    // 30000 make 120000; once the resident goes, 90000 are left and any other resident may stay.
    for (const Army &other : armiesOf(world, *rally))
        if (makesWay(world, *rally, other) && areTooMany(world, *rally, armiesOf(world, *rally)))
            sendHome(world, other);
    tellOfRally(world, id);
    return Err_None;
}

void rallyRules(Handlers &on)
{
    on.timer(RallyWait, waitEnded, waitHastened);
    // A lost target may go unnoticed until the next round, which is why waitEnded and rallyArrives
    // look at the tile again themselves.
    on.every(10, seeTargets);
    on.membership(rallyLosesMember);
    // Allies reach the leader's city under the first of these errands, and the leader's army
    // reaches the target under the second.
    on.add(Errand{BattleQueue_AllianceHelp, alliesArrive});
    on.add(Errand{BattleQueue_AllianceBattle, rallyArrives});
}
