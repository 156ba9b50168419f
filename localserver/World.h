#pragma once
#include "localserver/Player.h"
#include <deque>
#include <memory>

struct ChatLine {
    std::uint8_t type = 0, form = 0, vipLevel = 0, vip = 0;
    std::int64_t playerID = 0, messageID = 0, alliancePost = 0, allianceID = 0, icon = 0, bubble = 0;
    std::string name, content, time, allianceName;
};

// All players of the kingdom. It lives in memory: each start of the server begins a new one.
class World
{
public:
    static constexpr int Kingdom = 1;

    // The roles of an account; a new account gets its first one. The account "second" has two.
    std::vector<Player *> rolesOf(const std::string &account);
    Player *find(std::int64_t id) const;
    const std::map<std::int64_t, std::unique_ptr<Player>> &everybody() const { return players; }

    // Ids that are used once: running times must not share one, whatever they are for.
    std::int64_t newID() { return ++latestID; }

    void tick();

    std::deque<ChatLine> chat; // oldest first

private:
    Player &newPlayer(const std::string &name);

    std::map<std::string, std::vector<Player *>> accounts;
    std::map<std::int64_t, std::unique_ptr<Player>> players;
    std::int64_t latestID = 1000;
};

// What a role begins with.
void equipNewPlayer(Player &);
