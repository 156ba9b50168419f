/*
 * Draws the balloon with its icon and swings it in short bursts with a pause between them, drawn
 * from a seed.
 */
#include "game/screens/city/scene/HarvestIcon.h"
#include "engine/tree/Action.h"
#include <random>

namespace
{
constexpr int Wobble = 1;
}

HarvestIcon::HarvestIcon(std::string_view picture) : Panel("city_balloon.png")
{
    constexpr double IconShare = 0.7;
    setAnchor(0.5, 0);
    icon->setSize(width() * IconShare, width() * IconShare);
    icon->setPosition(width() / 2, height() - width() / 2);
    addChild(icon);
    setIcon(picture);
}

void HarvestIcon::playAction(std::int64_t seed)
{
    if (isActing(Wobble))
        return;
    std::mt19937_64 dice{std::uint64_t(seed)};
    const double pause = std::uniform_real_distribution(3.0, 7.0)(dice);
    // One swing takes 0.4 seconds, so each round is 0.8 seconds of movement and then the pause.
    auto swing = sequence(rotateTo(0.1, -10), rotateTo(0.2, 10), rotateTo(0.1, 0));
    run(forever(sequence(repeat(2, std::move(swing)), wait(pause))), Wobble);
}

void HarvestIcon::stopAction()
{
    // The swing may be stopped while tilted.
    stopActions(Wobble);
    setRotation(0);
}
