// The server's own members ask a player for help and give theirs, so that nobody is alone in an alliance.
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/ErrDefine.h"
#include "game/rules/alliance/AllianceLT.h"
#include "game/rules/city/BuildLT.h"
#include "game/rules/shops/Catalogue.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/heroes/heroes.h"
#include "localserver/marches/allies.h"
#include <algorithm>
#include <map>
#include <vector>

namespace
{
constexpr const char *Chore = "resident's chore"; // work that only exists to be helped with
constexpr int Pause = 6;                          // seconds between two of them

// One after the other, until none of them can.
template <class Act>
void nextResident(Player &player, const Timer &timer, Act act)
{
    std::vector<Player *> residents = residentsWith(player);
    // Without this the remainder below would divide by zero.
    if (residents.empty())
        return;
    // The count decides who is asked first: with three residents and count 4 it is the second, as
    // 4 % 3 is 1.
    std::ranges::rotate(residents, residents.begin() + timer.count() % std::ssize(residents));
    // any_of stops at the first who succeeds, so one resident acts each time. Only then does the
    // timer start again, with the count raised; when all have failed, the chain ends.
    if (std::ranges::any_of(residents, [&](Player *resident) { return act(*resident); }))
        player.start({.kind = timer.kind().c_str(),
                      .seconds = Pause,
                      .subject = timer.subject(),
                      .count = timer.count() + 1});
}

void helps(Player &asker, const Timer &timer)
{
    // Gathered anew each time, so that works begun or ended since the last help are taken into
    // account.
    std::vector<std::int64_t> works;
    for (const auto &wait : std::as_const(asker).state<saved::Pleas>().waits())
        works.push_back(wait.timeid());
    nextResident(asker, timer, [&](Player &resident) { return help(resident, asker, works) > 0; });
}

void givesSlaves(Player &asker, const Timer &timer)
{
    nextResident(asker, timer, [&](Player &resident) {
        const int mine = int(resident.level(Build_Cate::Build_Gold));
        const std::int64_t slaves =
            mine > 0 ? BuildLT::GetGoldOreDonateAmount(Build_Cate::Build_Gold, mine).value_or(0) : 0;
        // Tops him up to what he is about to give: with 50 to give and 20 at hand he gets 30, and
        // with 80 at hand nothing is taken from him.
        resident.change(SLAVE_COUNT, std::max<std::int64_t>(0, slaves - resident.count(SLAVE_COUNT)));
        return giveSlaves(resident, asker, slaves) == Err_None;
    });
}

// Some of them, each what a market like the asker's brings after its tax.
void sendsResources(Player &asker, const Timer &timer)
{
    constexpr int Suppliers = 3;
    // Counts 0, 1 and 2 send something; at 3 the chain ends.
    if (timer.count() >= Suppliers)
        return;
    constexpr auto Market = Build_Cate::Build_Market;
    // An asker without a market is served as if he had one of level 1.
    const int level = std::max(1, int(asker.level(Market)));
    const double load =
        double(*BuildLT::GetHelpCapacity(Market, level)) * (1 - *BuildLT::GetTax(Market, level));
    const auto &wanted = std::as_const(asker).state<saved::Pleas>().resources();
    std::map<std::int64_t, std::int64_t> goods;
    // Even shares in whole numbers: a capacity of 1000 at a tax of 0.2 leaves 800, which is 266
    // for each of three resources. With nothing wanted the loop doesn't run, so there is no
    // division by zero.
    for (const int resource : wanted)
        goods[resource] = std::int64_t(load) / wanted.size();
    nextResident(asker, timer,
                 [&](Player &resident) { return sendMerchants(resident, asker.id, goods) == Err_None; });
}

// They leave the rest to the players.
void takesShare(Player &sender, const Timer &timer)
{
    // Counts 0 and 1 take a share, so at most two residents do in one chain.
    constexpr int Takers = 2;
    if (timer.count() < Takers)
        nextResident(sender, timer,
                     [&](Player &resident) { return takeShare(resident, timer.subject()) == Err_None; });
}

bool isBusy(const Player *resident)
{
    return !resident->timers(Chore).empty();
}

// One of them who is free begins something that an ally can help with.
void beginChore(Player &player)
{
    constexpr int Least = 10 * ONE_MINUTE_SEC;
    constexpr QueueType queues[] = {BuildingProQue, TechProQue, CureProQue};
    World &world = player.world;
    std::vector<Player *> idle = residentsWith(player);
    // Keeps a resident from getting a second chore while one is running.
    std::erase_if(idle, isBusy);
    if (idle.empty())
        return;
    Player &resident = *world.oneOf(idle);
    // The chore has to run before help is asked for, as the request names it by its time's id. It
    // lasts from 10 to just under 20 minutes.
    askForHelp(resident, resident.start({.kind = Chore,
                                         .queue = queues[world.dice(std::size(queues))],
                                         .seconds = Least + world.dice(Least)}));
}

void goOnWorking(World &world)
{
    // Goes by players, not by alliances: two who are playing in the same one bring it two chores a
    // round.
    for (const auto &[id, player] : world.everybody())
        if (player->toPhone && !world.isCatchingUp())
            beginChore(*player);
}

// Whenever a player comes, or a new day finds him playing, some of them have something to ask, and one may
// have bought gold.
void liven(Player &player)
{
    constexpr std::size_t Busy = 5;
    constexpr int Chores = 3, Pack = 123004, ItsGold = 2800;
    const std::vector<Player *> residents = residentsWith(player);
    if (isResident(player) || residents.empty())
        return;
    const auto one = [&](std::size_t place) -> Player & {
        // Wraps around when there are few: with three residents, place 4 is the second. Of more
        // than five, only the first five are ever chosen.
        return *residents[place % std::min(Busy, residents.size())];
    };
    for (Player *resident : residents)
        if (postOf(*resident) == AORG_APOS_PRESIDENT)
            refillShop(*resident);
    // Counts attempts, not successes, so it ends even when nobody is free. With one already busy,
    // two more are tried.
    for (auto chores = std::ranges::count_if(residents, isBusy); chores < Chores; ++chores)
        beginChore(player);
    for (std::size_t place = 0; place < Busy; ++place)
        askForSlaves(one(place));
    if (const auto offers = AllianceLT::GetAllianceFundShopItemList(1); !offers.empty())
        setStar(one(2), Catalogue::GetGoods(offers.back()), true);
    // The gift depends on the request: if that is refused, no gold is shared either.
    if (askForResources(one(4), {WOOD, STONE}) == Err_None)
        shareGifts(one(0), Pack, ItsGold);
}

void prisonersCryOut(Player &captor)
{
    // Only heroes of residents cry out; those of other players are left to their owners.
    for (const auto &prisoner : std::as_const(captor).city().prisondata().prisondata())
        if (Player &owner = *captor.world.find(prisoner.playerid()); isResident(owner)) {
            tutorial::CapturedHeroPB hero;
            // Names the captor, who holds the hero, and not its owner, who does the asking.
            hero.set_playerid(captor.id);
            *hero.mutable_heroid() = prisoner.heroid();
            askForRescue(owner, hero);
        }
}

void allyLosesHero(Player &player)
{
    if (const auto allies = residentsWith(player); !allies.empty())
        loseHeroToWarlord(*player.world.oneOf(allies));
}
}

std::vector<Player *> residentsWith(const Player &player)
{
    // The callers get a list of their own, which nextResident() rotates and beginChore() thins
    // out.
    std::vector<Player *> members = membersOf(player.world, allianceOf(player));
    std::erase_if(members, [](const Player *member) { return !isResident(*member); });
    return members;
}

void callResidents(Player &player, const char *deed, std::int64_t subject)
{
    // The first answer comes after one pause. The deed has to be one of the kinds that
    // companionRules() registers, which then carry on by themselves through nextResident().
    player.start({.kind = deed, .seconds = Pause, .subject = subject});
}

void companionRules(Handlers &on)
{
    on.timer(ResidentsHelp, helps);
    on.timer(ResidentsGiveSlaves, givesSlaves);
    on.timer(ResidentsSendResources, sendsResources);
    on.timer(ResidentsTakeShares, takesShare);
    // Nothing is left to do when a chore runs out: isBusy() looks only at running timers, so the
    // resident is free again.
    on.timer(
        Chore, +[](Player &, const Timer &) {});
    on.every(2 * ONE_MINUTE_SEC, goOnWorking);
    on.deed(Deed::HeroCaptured, prisonersCryOut);
    for (const Deed::Kind kind : {Deed::LoggedIn, Deed::PlayedOn, Deed::JoinedAlliance})
        on.deed(kind, liven);
    on.trouble("rescue", allyLosesHero);
}
