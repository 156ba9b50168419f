#include "localserver/World.h"
#include <random>

std::vector<Player *> World::rolesOf(const std::string &account)
{
    auto &roles = accounts[account];
    if (roles.empty()) {
        const std::string name = account.empty() ? "Player" : account;
        roles.push_back(&newPlayer(name));
        if (account == "second")
            roles.push_back(&newPlayer(name + " II"));
    }
    return roles;
}

Player *World::find(std::int64_t id) const
{
    const auto found = players.find(id);
    return found == players.end() ? nullptr : found->second.get();
}

Player &World::newPlayer(const std::string &name)
{
    constexpr std::int64_t FirstPlayer = 1000001; // smaller ids are monsters and other strangers
    const std::int64_t id = FirstPlayer + std::int64_t(players.size());
    auto &player = players[id] = std::make_unique<Player>(*this, id, name);
    std::random_device random;
    player->validatekey = std::int64_t(random()) << 31 | std::int64_t(random() >> 1);
    equipNewPlayer(*player);
    return *player;
}

void World::tick()
{
    for (const auto &[id, player] : players)
        player->tick();
}
