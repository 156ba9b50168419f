/*
 * Keeps one current wish until beginNext() drops it, and runs a wish's followers when nothing is
 * under way; a single refusal holds back those from whenGranted().
 */
#include "game/core/Wish.h"

namespace
{
std::shared_ptr<Wish> current;
}

std::shared_ptr<Wish> Wish::now()
{
    if (!current)
        current = std::make_shared<Wish>();
    return current;
}

void Wish::beginNext()
{
    current.reset();
}

void Wish::whenOver(std::function<void()> then)
{
    followers.push_back({false, std::move(then)});
}

void Wish::whenGranted(std::function<void()> then)
{
    followers.push_back({true, std::move(then)});
}

void Wish::end(bool isGranted)
{
    ++ended;
    allGranted = allGranted && isGranted;
    // Takes the list away first, so a follower can add another during the loop.
    if (!isUnderWay())
        for (const Follower &follower : std::exchange(followers, {}))
            if (allGranted || !follower.onlyGranted)
                guarded(follower.run);
}
