#include "localserver/alliance/pace.h"
#include "localserver/events/calendar.h"
#include <cmath>
#include <random>

// Few are much quicker than the rest, as rivals for whoever plays all day.
double paceOf(const Player &resident)
{
    constexpr double Slowest = 0.5, Quickest = 2.5;
    return std::lerp(Slowest, Quickest, std::pow(bentFor(resident, 0), 2));
}

double daysLived(const Player &resident)
{
    constexpr int Ahead = 1; // of the first player
    return paceOf(resident) * double(kingdomDay(resident.world) + Ahead);
}

double bentFor(const Player &resident, std::int64_t what)
{
    std::seed_seq seed{what, resident.id};
    std::minstd_rand dice(seed);
    return std::uniform_real_distribution()(dice);
}
