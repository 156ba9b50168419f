#include "localserver/World.h"
#include "engine/base/Log.h"
#include "engine/time/Scheduler.h"
#include "localserver/Handlers.h"
#include "localserver/player/player.h"
#include "localserver/writing.h"
#include <cmath>

namespace
{
constexpr std::int64_t FirstPlayer = 1000001; // smaller ids are monsters and other strangers
constexpr double Rest = ONE_MINUTE_SEC;       // before what has failed is tried again

// While it lives, the kingdom's clock shows that time.
class Moment
{
public:
    Moment(std::optional<double> &shown, double time) : shown(shown), before(std::exchange(shown, time)) {}
    Moment(const Moment &) = delete;
    ~Moment() { shown = before; }

private:
    std::optional<double> &shown;
    const std::optional<double> before;
};

// Empty unless a player could choose it.
std::string freeName(const World &world, const std::string &wanted)
{
    return isFitName(wanted) && !isNameTaken(world, wanted) ? wanted : "";
}
}

World::World(const std::string &path)
    : Owner(*this, 0),
      file(path),
      epoch(double(scheduler().unixTime()) - scheduler().now()),
      random(path == WorldFile::InMemory ? 7 : std::random_device()())
{
    for (WorldFile::Row &row : file.read()) {
        if (row.owner != id && !find(row.owner))
            players[row.owner] = std::make_unique<Player>(*this, row.owner);
        Owner &owner = ownerOf(row.owner);
        owner.keep(std::move(row));
    }
    lived = now();
    if (const auto &clock = std::as_const(*this).state<saved::Clock>(); clock.has_latest())
        goOnFrom(saved::Clock(clock));
}

// A computer's clock that was ahead is set right some day. The kingdom's never goes back, or all that was
// begun would end so much later. It stays ahead until the computer's has overtaken it.
void World::goOnFrom(const saved::Clock &clock)
{
    lived = clock.latest();
    auto &counters = state<saved::Counters>();
    counters.clear_ahead();
    const double passed = now() - lived;
    if (passed < 0)
        counters.set_ahead(std::clamp(clock.ahead(), -passed, LongestAbsence - passed));
    else if (passed > LongestAbsence) // by whole days, so that midnight stays midnight
        counters.set_skipped(counters.skipped() -
                             std::ceil((passed - LongestAbsence) / ONE_DAY_SEC) * ONE_DAY_SEC);
}

// Friends come one by one. Whoever makes up names finds the kingdom full before it is.
bool World::takesNewcomer()
{
    constexpr int MostPlayers = 1000;
    auto &counters = state<saved::Counters>();
    const double settled = std::max(counters.settled(), now());
    if (counters.players() >= MostPlayers || settled > now() + ONE_HOUR_SEC)
        return false;
    counters.set_settled(settled + ONE_MINUTE_SEC);
    return true;
}

std::vector<Player *> World::rolesOf(const std::string &account)
{
    if (!state<saved::Accounts>().roles().contains(account)) {
        if (!takesNewcomer())
            return {};
        const Start start = account == "newcomer"  ? Start::Newcomer
                            : account == "settled" ? Start::Settled
                            : account == "veteran" ? Start::Veteran
                                                   : usualStart;
        saved::Accounts::Roles made;
        made.add_ids(addPlayer(freeName(*this, account), start).id);
        if (account == "second")
            made.add_ids(addPlayer(freeName(*this, account + " II"), start).id);
        (*state<saved::Accounts>().mutable_roles())[account] = made;
    }
    std::vector<Player *> roles;
    for (const std::int64_t role : state<saved::Accounts>().roles().at(account).ids())
        roles.push_back(find(role));
    return roles;
}

Player &World::addPlayer(const std::string &name, Start start)
{
    auto &counters = state<saved::Counters>();
    const std::int64_t role = FirstPlayer + counters.players();
    counters.set_players(counters.players() + 1);
    Player &player = *(players[role] = std::make_unique<Player>(*this, role));
    std::random_device secret;
    player.state<saved::Role>().set_name(name.empty() ? "Player." + std::to_string(role) : name);
    player.state<saved::Role>().set_validatekey(std::int64_t(secret()) << 31 | std::int64_t(secret() >> 1));
    handlers().equip(player, start);
    return player;
}

Player *World::find(std::int64_t role) const
{
    const auto found = players.find(role);
    return found == players.end() ? nullptr : found->second.get();
}

Owner &World::ownerOf(std::int64_t owner)
{
    return owner == id ? static_cast<Owner &>(*this) : *players.at(owner);
}

std::vector<Owner *> World::owners()
{
    std::vector<Owner *> all{this};
    for (const auto &[role, player] : players)
        all.push_back(player.get());
    return all;
}

bool World::handle(Player &player, CommandMessage &message)
{
    bool readable = true;
    transaction([&] { readable = handlers().handle(player, message); });
    return readable;
}

bool World::transaction(const std::function<void()> &work)
{
    if (outbox) {
        work(); // as a part of the one that is open
        return true;
    }
    bool stored = false;
    outbox.emplace();
    guarded([&] {
        store(); // what tests and tools did beforehand isn't undone with it
        work();
        for (const auto &[role, player] : players)
            if (player->isTouched())
                for (const ChangeWatcher &watcher : handlers().all<ChangeWatcher>())
                    watcher.look(*player);
        store();
        stored = true;
    });
    const auto messages = *std::exchange(outbox, std::nullopt);
    if (!stored) {
        undo();
        return false;
    }
    for (const auto &[player, message] : messages)
        post(player, message);
    return true;
}

void World::store()
{
    std::vector<WorldFile::Row> rows;
    for (Owner *owner : owners())
        owner->addChanges(owner->id, rows);
    if (!rows.empty()) {
        saved::Clock clock;
        clock.set_latest(now());
        clock.set_ahead(epoch + scheduler().now() + ahead() - double(scheduler().unixTime()));
        rows.push_back({id, clock.GetTypeName(), clock.SerializeAsString()});
    }
    file.write(rows);
    for (WorldFile::Row &row : rows) {
        Owner &owner = ownerOf(row.owner);
        owner.keep(std::move(row));
    }
    for (Owner *owner : owners())
        owner->untouch();
}

void World::undo()
{
    for (Owner *owner : owners())
        owner->States::undo();
    for (const auto &[role, player] : players)
        player->forgetHeard(); // it may not have been sent
    const std::int64_t unborn = FirstPlayer + state<saved::Counters>().players();
    players.erase(players.lower_bound(unborn), players.end());
}

void World::post(std::int64_t role, CommandMessage message)
{
    if (outbox)
        outbox->emplace_back(role, std::move(message));
    else if (const Player *player = find(role); player && player->toPhone)
        player->toPhone(message);
}

double World::present() const
{
    return epoch + scheduler().now() + state<saved::Counters>().skipped() + ahead();
}

double World::now() const
{
    return moment.value_or(present());
}

bool World::isCatchingUp() const
{
    return present() - now() > ONE_MINUTE_SEC;
}

void World::tick()
{
    if (present() - lived > ONE_HOUR_SEC)
        catchUp();
    liveUntil(present());
}

// Should the machine go off meanwhile, it begins anew: so no step waits for the disk.
void World::catchUp()
{
    constexpr double MostSteps = 200; // after weeks away they are longer than an hour
    const double end = present(), step = std::max<double>(ONE_HOUR_SEC, (end - lived) / MostSteps);
    logLine("the kingdom makes up for the time that has passed");
    file.waitForDisk(false);
    while (lived < end)
        liveUntil(std::min(lived + step, end));
    file.waitForDisk(true);
}

void World::liveUntil(double time)
{
    const Moment then(moment, time);
    while (endNext()) {
    }
    doRounds();
    lived = time;
}

void World::doRounds()
{
    const auto &rounds = handlers().rounds();
    for (std::size_t i = 0; i < rounds.size(); ++i) {
        double &due = nextRounds[i];
        if (due > now())
            continue;
        const bool done = transaction([&] { rounds[i].work(*this); });
        due = now() + (done ? rounds[i].seconds : std::min(rounds[i].seconds, Rest));
    }
}

bool World::isResting(std::int64_t timeID) const
{
    const double *until = findIn(resting, timeID);
    return until && *until > present();
}

// An end that fails, be it that the disk is full, changes nothing. It is tried again and again, and then
// comes about at that moment; meanwhile all else goes on.
bool World::endNext()
{
    Owner *first = nullptr;
    std::pair<double, std::int64_t> earliest{now(), INT64_MAX};
    for (Owner *owner : owners())
        for (const auto &[timeID, timer] : std::as_const(*owner).state<saved::Timers>().running())
            if (std::pair(timer.end(), timeID) < earliest && !isResting(timeID)) {
                first = owner;
                earliest = {timer.end(), timeID};
            }
    if (!first)
        return false;
    const std::int64_t timeID = earliest.second;
    const Moment then(moment, std::max(earliest.first, lived));
    doRounds(); // what lay before it
    if (transaction([&] { first->finish(timeID); }))
        resting.erase(timeID);
    else
        resting[timeID] = present() + Rest; // not again in each hour that is being made up for
    return true;
}

void World::skip(double seconds)
{
    transaction([&] {
        auto &counters = state<saved::Counters>();
        counters.set_skipped(counters.skipped() + std::clamp(seconds, 0.0, LongestAbsence));
    });
    tick();
    transaction([&] {
        for (Owner *owner : owners()) {
            const saved::Timers left = std::as_const(*owner).state<saved::Timers>();
            for (const auto &[timeID, timer] : left.running())
                guarded([&] { owner->tellHastened(timeID); });
        }
    });
}

std::int64_t World::newID()
{
    auto &counters = state<saved::Counters>();
    counters.set_latestid(counters.latestid() + 1);
    return counters.latestid();
}
