// Members shorten each other's waits, and ask for the rescue of their heroes.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/text/TimeText.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/eraseIf.h"
#include <algorithm>
#include <map>
#include <string>
#include <vector>

namespace
{
using Wait = saved::Pleas::Wait;

// Each help takes off the larger of the two: a wait of 20000 seconds loses 200, one of 1000 loses
// 60. The minimum applies up to 6000 seconds.
constexpr double LeastHelp = 60, HelpShare = 0.01; // seconds, and of the whole time
// Loyalty is paid for each wait helped; LeastHelps is what an embassy of level 0 would allow.
constexpr int LoyaltyForHelp = 20, LeastHelps = 5;
constexpr double RescueTime = 86400;

// A wait takes one help from each member until its own limit is reached. The lists and shorten
// both ask here, so what is shown is what can be done.
bool canUse(const Wait &wait, const Player &helper)
{
    return wait.helpers_size() < wait.most() && std::ranges::count(wait.helpers(), helper.id) == 0;
}

// The timer must still exist, as its queue is read without a test; callers check that it is
// running first.
void describe(tutorial::AllianceRequestHelpPB &request, const Player &asker, const Wait &wait)
{
    request.set_playerid(asker.id);
    request.set_timeid(wait.timeid());
    request.set_type(asker.timer(wait.timeid())->queue());
    request.set_helptime(wait.helpers_size());
    request.set_maxtime(wait.most());
}

// The prison's entry for this hero of the owner.
const tutorial::PrisonerPB *findPrisoner(const Player &owner, const tutorial::CapturedHeroPB &hero)
{
    // The hero's player ID names the holder, not the owner. The entry must match both the owner
    // and the hero, with the hero's IDs compared as ObjectId.
    if (const Player *holder = owner.world.find(hero.playerid()))
        for (const auto &prisoner : holder->city().prisondata().prisondata())
            if (prisoner.playerid() == owner.id && ObjectId(prisoner.heroid()) == ObjectId(hero.heroid()))
                return &prisoner;
    return nullptr;
}

// Nobody may attack an ally to free a hero.
bool isHeldByAlly(const Player &owner, const tutorial::CapturedHeroPB &hero)
{
    // The holder is used without a test, so callers must have found the prisoner first, which
    // proves that he exists.
    return areAllies(owner, *owner.world.find(hero.playerid()));
}

// A plea stands while the hero is in prison, the holder is no ally and the end time lies ahead.
// The order matters: findPrisoner comes before isHeldByAlly.
bool needsRescue(const Player &owner, const tutorial::CapturedHeroPB &hero)
{
    return findPrisoner(owner, hero) && !isHeldByAlly(owner, hero) &&
           convertToSecondByTimeStr(hero.endtime()) >
               convertToSecondByTimeStr(serverTimeText(owner.world.now()));
}

void addPleas(tutorial::AllianceHelpListPB &lists, const Player &asker, const Player &helper)
{
    const auto &pleas = asker.state<saved::Pleas>();
    // His own waits are left out of a player's list, while his pleas for slaves and heroes do
    // appear in it.
    for (const Wait &wait : pleas.waits())
        if (asker.id != helper.id && asker.running(wait.timeid()) && canUse(wait, helper))
            describe(*lists.add_helplist(), asker, wait);
    if (asksForSlaves(asker))
        lists.add_slavehelplist(asker.id);
    for (const auto &hero : pleas.heroes())
        if (needsRescue(asker, hero)) {
            auto &rescue = *lists.add_saveherolist();
            rescue.set_playerid(asker.id);
            *rescue.mutable_herodata() = hero;
        }
}

// What the player himself asked for, as far as it is still running, including waits that have had
// all their helps.
void sendOwnRequests(Player &player)
{
    tutorial::AllianceHelpListPB own;
    for (const Wait &wait : std::as_const(player).state<saved::Pleas>().waits())
        if (player.running(wait.timeid()))
            describe(*own.add_helplist(), player, wait);
    player.send(CMD_ALLIANCE_MODULE, STC_ALLIANCE_REQUEST_HELP_LIST_BACK, own);
}

void helpRequest(Player &player, const tutorial::AllianceRequestHelpPB &request)
{
    // May refuse silently; the request is echoed and the list sent in either case.
    askForHelp(player, request.timeid());
    player.send(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_REQUEST_HELP_BACK, request);
    sendOwnRequests(player);
}

void helpGiven(Player &player, const tutorial::AllianceHelpListPB &request)
{
    // Gathered by asker, so that each is told once, however many of his works were helped.
    std::map<std::int64_t, std::vector<std::int64_t>> works; // of each asker
    for (const auto &entry : request.helplist())
        works[entry.playerid()].push_back(entry.timeid());
    int helped = 0;
    for (const auto &[id, timeIDs] : works)
        if (Player *asker = player.world.find(id))
            helped += help(player, *asker, timeIDs);
    // Nothing was shortened, perhaps because the phone's list was old: he gets a new one, and no
    // loyalty.
    if (helped == 0)
        return sendHelpList(player);
    // Three waits helped give 60 loyalty and one deed with the amount 3.
    player.change(LOYAL_POINT, LoyaltyForHelp * helped);
    player.did({.kind = Deed::Helped, .amount = helped});
    sendHelpLists(player.world, allianceOf(player));
}

// Nobody needs to help any more.
void waitOver(Player &player, const Timer &timer)
{
    // Called for timers that nobody asked help for as well, so the pleas are searched before they
    // are opened for changes.
    const auto &waits = std::as_const(player).state<saved::Pleas>().waits();
    if (!findBy(waits, timer.id(), &Wait::timeid))
        return;
    eraseBy(*player.state<saved::Pleas>().mutable_waits(), timer.id(), &Wait::timeid);
    sendHelpLists(player.world, allianceOf(player));
}

void tellHelped(const Player &asker, std::int64_t icon, const std::string &helper)
{
    tutorial::AllianceHelpFeedbackPB notice;
    notice.set_icon(int(icon));
    notice.set_helpername(helper);
    asker.send(CMD_TIMEUPDATE_MODULE, STC_ALLIANCE_HELP_FEEDBACK, notice);
}

// One help for one wait. It tells by its result whether it counted, and help adds these up.
bool shorten(Player &asker, std::int64_t timeID, const Player &helper)
{
    // Helper and asker must be different members of one alliance. A timer that has already ended
    // is refused before it is read below.
    if (helper.id == asker.id || !areAllies(helper, asker) || !asker.running(timeID))
        return false;
    auto &waits = *asker.state<saved::Pleas>().mutable_waits();
    const auto wait = std::ranges::find(waits, timeID, &Wait::timeid);
    if (wait == waits.end() || !canUse(*wait, helper))
        return false;
    // Recording the helper is what makes canUse refuse him the next time.
    wait->add_helpers(helper.id);
    asker.shorten(timeID, std::max(LeastHelp, HelpShare * double(asker.timer(timeID)->seconds())));
    asker.tellHastened(timeID);
    // With its last help the wait drops out of everyone's list, so the lists are sent again.
    if (wait->helpers_size() == wait->most())
        sendHelpLists(asker.world, allianceOf(asker));
    return true;
}

int rescueOrder(Player &player, const tutorial::SaveHeroHelpPB &order)
{
    return askForRescue(player, order.herodata());
}
}

// A better embassy lets more members help.
void askForHelp(Player &player, std::int64_t timeID)
{
    const Timer *timer = player.timer(timeID);
    // An ended or unknown timer gets a queue that the next test refuses, so it needs no check of
    // its own.
    const QueueType queue = timer ? QueueType(timer->queue()) : NoDefineQue;
    if (!allianceOf(player) || (queue != BuildingProQue && queue != TechProQue && queue != CureProQue))
        return;
    auto &waits = *player.state<saved::Pleas>().mutable_waits();
    // Waits that no longer run are cleared away before a new one is added.
    eraseIf(waits, [&](const Wait &wait) { return !player.running(wait.timeid()); });
    // Asking twice changes nothing: the helpers counted so far stay.
    if (std::ranges::count(waits, timeID, &Wait::timeid) > 0)
        return;
    Wait &wait = *waits.Add();
    wait.set_timeid(timeID);
    // With an embassy of level 10, 15 members can help.
    wait.set_most(LeastHelps + int(player.level(Build_Cate::Build_Embassy)));
    sendHelpLists(player.world, allianceOf(player));
    if (!isResident(player) && player.timers(ResidentsHelp).empty()) // each who comes helps with all works
        callResidents(player, ResidentsHelp);
}

int help(Player &helper, Player &asker, const std::vector<std::int64_t> &works)
{
    int helped = 0;
    // Each success counts as 1, each refusal as 0.
    for (const std::int64_t timeID : works)
        helped += shorten(asker, timeID, helper);
    // One notice for all works together, and none if no help counted.
    if (helped > 0)
        tellHelped(asker, helper.count(ICON), helper.name());
    return helped;
}

// Takes the hero as a copy, completes it from the prison's entry and keeps it as the plea.
int askForRescue(Player &player, tutorial::CapturedHeroPB hero)
{
    if (!allianceOf(player))
        return Err_NotInAlliance;
    // Must come before the ally test, which relies on the holder being there.
    const tutorial::PrisonerPB *prisoner = findPrisoner(player, hero);
    if (!prisoner)
        return Err_Hero_State;
    if (isHeldByAlly(player, hero))
        return Err_Target_Ally;
    // The levels come from the prison's entry, not from what the phone sent.
    hero.set_herolv(prisoner->herolv());
    hero.set_herostartlv(prisoner->herostartlv());
    *hero.mutable_cityid() = player.world.find(hero.playerid())->city().cityid();
    // The plea runs for RescueTime from now; needsRescue drops it afterwards.
    hero.set_endtime(serverTimeText(player.world.now() + RescueTime));

    auto &heroes = *player.state<saved::Pleas>().mutable_heroes();
    // Pleas that no longer hold go, and so does an older one for the same hero, which the new one
    // replaces with a fresh end time.
    eraseIf(heroes, [&](const tutorial::CapturedHeroPB &other) {
        return !needsRescue(player, other) || ObjectId(other.heroid()) == ObjectId(hero.heroid());
    });
    *heroes.Add() = hero;
    sendHelpLists(player.world, allianceOf(player));
    return Err_None;
}

void sendHelpList(Player &player)
{
    renewGoldMine(player); // the phone sifts the list by it
    tutorial::AllianceHelpListPB lists;
    // Without an alliance there are no members, and the phone gets an empty list.
    for (const Player *member : membersOf(player.world, allianceOf(player)))
        addPleas(lists, *member, player);
    player.send(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK, lists);
}

void sendHelpLists(World &world, std::int64_t aid)
{
    // Members without a phone to send to are skipped, which also spares building their lists.
    for (Player *member : membersOf(world, aid))
        if (member->toPhone)
            sendHelpList(*member);
}

void helpRules(Handlers &on)
{
    on.add(TimeWatcher{waitOver});
    on.trouble(
        "help", +[](Player &player) { tellHelped(player, 2, "Layla"); });
    on.on(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_HELP, helpRequest);
    on.on(CMD_ALLIANCE_MODULE, CTS_ALLIANCE_REQUEST_HELP_LIST, sendOwnRequests);
    on.on(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_HELP_LIST, sendHelpList);
    on.on(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_ACCEPT_HELP, helpGiven);
    on.order(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_HEROHELP, rescueOrder);
}
