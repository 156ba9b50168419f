#pragma once
#include "game/core/constants/times.h"
#include "localserver/Player.h"
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <random>
#include <string>
#include <vector>

// How far along a role is when it is made.
enum class Start {
    Newcomer, // a castle of level 1, and the tutorial ahead
    Settled,  // some days into the game
    Veteran,  // with something of everything
};

// The kingdom and all its players. Whatever happens to them happens in a transaction: it is stored whole or
// not at all, and no phone hears of it before it is stored.
class World : public Owner
{
public:
    static constexpr int Kingdom = 1;
    // No more time passes at once: ten years come from a wrong clock, and would keep the server busy.
    static constexpr double LongestAbsence = 366.0 * ONE_DAY_SEC;

    // Throws WorldFileError.
    explicit World(const std::string &file = WorldFile::InMemory);

    // The roles of an account; a new account gets its first one, or none while the kingdom is full. The
    // account "second" has two, and "newcomer", "settled" and "veteran" start as their names say.
    std::vector<Player *> rolesOf(const std::string &account);
    Start usualStart = Start::Settled;
    // One who has no account: the server's own people. Without a name he is "Player." with his number, whom
    // the game asks to choose one.
    Player &addPlayer(const std::string &name, Start);
    Player *find(std::int64_t id) const;
    const std::map<std::int64_t, std::unique_ptr<Player>> &everybody() const { return players; }

    // False when the body isn't what the request needs.
    bool handle(Player &, CommandMessage &);
    // When `work` throws, all that it did is undone and false is the answer.
    bool transaction(const std::function<void()> &work);
    // For a player's phone, once it is stored.
    void post(std::int64_t player, CommandMessage);

    // The kingdom's clock, in seconds since 1970. While a time that ran out long ago is ended, it shows that
    // moment: what begins then begins then.
    double now() const;
    // By how much it was ahead of the computer's when the server started.
    double ahead() const { return state<saved::Counters>().ahead(); }
    // It ends what ran out some while ago, as after a night with the laptop shut: nobody was there to hear of
    // it.
    bool isCatchingUp() const;
    // Days begin at midnight, UTC.
    std::int64_t today() const { return std::int64_t(now()) / ONE_DAY_SEC; }
    // Ends what is over by now, in the order in which it ran out. What it has slept through it lives through
    // hour by hour, after more than a week in longer steps.
    void tick();
    // So much time passes at once.
    void skip(double seconds);

    // Ids that are used once: running times must not share one, whatever they are for.
    std::int64_t newID();
    // Luck: from 0 up to, but without, 1 or the number of sides.
    double chance() { return std::uniform_real_distribution()(random); }
    int dice(int sides) { return int(chance() * sides); }
    template <class Choices>
    const auto &oneOf(const Choices &choices)
    {
        return choices[std::size_t(dice(int(std::size(choices))))];
    }
    // One of them, each as likely as its weight says: pick(prizes, &Prize::rate).
    template <class Choices, class Weight>
    const auto &pick(const Choices &choices, Weight weight)
    {
        std::vector<double> weights;
        for (const auto &choice : choices)
            weights.push_back(double(std::invoke(weight, choice)));
        std::discrete_distribution<std::size_t> lots(weights.begin(), weights.end());
        return *std::next(std::begin(choices), std::ptrdiff_t(lots(random)));
    }

private:
    bool takesNewcomer();
    void goOnFrom(const saved::Clock &);
    std::vector<Owner *> owners();
    Owner &ownerOf(std::int64_t id);
    void store();
    void undo();
    void catchUp();
    void liveUntil(double time);
    bool endNext();
    void doRounds();
    bool isResting(std::int64_t timeID) const;
    double present() const;

    WorldFile file;
    std::map<std::int64_t, std::unique_ptr<Player>> players;
    std::optional<std::vector<std::pair<std::int64_t, CommandMessage>>> outbox; // during a transaction
    const double epoch;           // the calendar at the scheduler's 0
    std::optional<double> moment; // that is being made up for
    double lived;                 // all until then has happened
    std::map<std::size_t, double> nextRounds;
    std::map<std::int64_t, double> resting; // times whose end has failed, and when it is tried again
    std::mt19937_64 random;
};
