/*
 * Builds one table of what the features answer, on first use, and then routes to it: requests by
 * module and action, running times by kind, goods by category, troubles and web pages by name,
 * while deeds and membership changes go to each hearer in turn. Features register through the
 * Handlers still under construction; callers of handlers() get a const reference. Requests and
 * deeds first pass closeWhatIsOver, so that a feature's rule comes after it.
 */
#include "localserver/Handlers.h"
#include "engine/base/Log.h"
#include "game/core/tables/ItemLibClassify.h"
#include "localserver/events/endings.h"
#include <ranges>

#define RULES(name) void name##Rules(Handlers &);
#include "localserver/features.def"
#undef RULES

const Handlers &handlers()
{
    static const Handlers all = [] {
        Handlers on;
// The same list that declared the functions now calls them, so its order is the order in which
// equippers, hearers and watchers run later.
#define RULES(name) name##Rules(on);
#include "localserver/features.def"
#undef RULES
        return on;
    }();
    return all;
}

bool readBody(CommandMessage &message, google::protobuf::MessageLite &into)
{
    if (message.empty())
        return true;
    const std::string_view block = message.ReadBinary();
    return !message.failed() && into.ParseFromArray(block.data(), int(block.size()));
}

void Handlers::listen(int module, int action, Listener listener)
{
    // try_emplace leaves an existing entry alone, so a second claim on the same pair throws while
    // the table is built instead of quietly replacing the first.
    if (!table.try_emplace({module, action}, std::move(listener)).second)
        throw std::logic_error("two features answer " + commandName(module, action));
}

void Handlers::on(int module, int action, void (*handler)(Player &, CommandMessage &))
{
    // Such a handler reads the message itself, so a failed read shows only after it has run; the
    // typed ones are not called with an unreadable body.
    listen(module, action, [handler](Player &player, CommandMessage &message) {
        handler(player, message);
        return !message.failed();
    });
}

void Handlers::trouble(const char *name, void (*make)(Player &))
{
    troubles[name] = [make](World &world, std::int64_t id) {
        if (Player *player = world.find(id))
            make(*player);
        else
            logLine("there is no player " + std::to_string(id) + " to make trouble for");
    };
}

bool Handlers::handle(Player &player, CommandMessage &message) const
{
    const auto found = table.find({message.Cmd(), message.Action()});
    if (found == table.end()) {
        // An unknown request still counts as handled: false would make LocalServer close the line.
        logOnce("server: nobody answers " + commandName(message.Cmd(), message.Action()));
        return true;
    }
    closeWhatIsOver(player);
    return found->second(player, message);
}

std::vector<std::pair<int, int>> Handlers::requests() const
{
    const auto keys = std::views::keys(table);
    return {keys.begin(), keys.end()};
}

const Handlers::TimerKind &Handlers::kindOf(const Owner &owner, const Timer &timer) const
{
    // An owner that is its own world is the kingdom. With that in the key, a player's kind and a
    // kingdom's may share a name, and the casts in Handlers::timer get the right type.
    const auto found = timerKinds.find({&owner == &owner.world, timer.kind()});
    if (found == timerKinds.end())
        throw std::logic_error("no feature knows running times of the kind " + timer.kind());
    return found->second;
}

void Handlers::ended(Owner &owner, const Timer &timer, bool finished) const
{
    // The kind's own work comes first, then the watchers, who hear only of players' times.
    kindOf(owner, timer).ended(owner, timer, finished);
    if (&owner != &owner.world)
        for (const TimeWatcher &watcher : all<TimeWatcher>())
            watcher.ended(static_cast<Player &>(owner), timer);
}

void Handlers::hastened(Owner &owner, const Timer &timer) const
{
    kindOf(owner, timer).hastened(owner, timer);
}

void Handlers::equip(Player &player, Start start) const
{
    for (const auto equip : equippers)
        equip(player, start);
}

void Handlers::hear(Player &player, const Deed &deed) const
{
    closeWhatIsOver(player);
    for (const auto &hear : hearers)
        hear(player, deed);
}

void Handlers::hear(Player &player, const MembershipChange &change) const
{
    for (const auto hear : allianceHearers)
        hear(player, change);
}

double Handlers::bonusOf(const Player &player, int bonus) const
{
    double sum = 0;
    for (const auto share : shares)
        sum += share(player, bonus);
    return sum;
}

bool Handlers::gained(Player &player, std::int64_t object, std::int64_t count, int source) const
{
    // False means that no feature took the goods and nothing was done with them.
    const auto found = gainers.find(ItemLibClassify::GetCateIDOID(object));
    if (found != gainers.end())
        found->second(player, object, count, source);
    return found != gainers.end();
}

Handlers::Trouble Handlers::troubleNamed(const std::string &name) const
{
    return valueIn(troubles, name);
}

Handlers::WebPage Handlers::webPageAt(const std::string &path) const
{
    return valueIn(webPages, path);
}
