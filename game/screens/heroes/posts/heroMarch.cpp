#include "game/screens/heroes/posts/heroMarch.h"

std::optional<HeroMarch> marchOf(ObjectId)
{
    return std::nullopt; // no army leaves the city yet
}
