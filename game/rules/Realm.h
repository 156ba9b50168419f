#pragma once
#include "game/core/constants/events.h"
#include "game/core/constants/heroes.h"
#include <cstdint>

// What a rule must know of a player. The phone answers from its managers, the server from its books.
class Realm
{
public:
    // How much he has of a thing.
    virtual std::int64_t count(std::int64_t object) const = 0;
    // Of a technology, a kind of troops, the best building of a kind, or the best hero (HERO_LV); 0 for none.
    virtual std::int64_t level(std::int64_t thing) const = 0;
    // 0.25 for a quarter more, with the heroes whose post it belongs to.
    virtual double bonus(int bonus) const = 0;
    // With those who hold another post.
    virtual double bonus(int bonus, City_Position) const = 0;
    // By how much today's event changes a price: -0.2 is a fifth less.
    virtual double todaysChange(ActivitiesType) const = 0;

protected:
    ~Realm() = default;
};
