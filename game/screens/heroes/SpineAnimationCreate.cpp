/*
 * Wraps a Figure that is named after the hero's number, and scales that figure rather than this
 * node.
 */
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/core/constants/heroes.h"
#include "game/rules/heroes/HeroLT.h"
#include <algorithm>

namespace
{
constexpr double UsualScale = 0.58;
constexpr double FullSize = 2.9; // what a doll is enlarged by at the scale 1
}

SpineAnimationCreate::SpineAnimationCreate(std::int64_t kind, bool play)
{
    // A kind without shards counts as no hero and takes Corvin's figure.
    if (!HeroLT::GetHeroDebris(kind))
        kind = Corvin;
    figure = make<Figure>(std::to_string(kind), play);
    addChild(figure);
    setScale(UsualScale);
}

SpineAnimationCreate &SpineAnimationCreate::standIn(Node &panel, std::int64_t kind, bool play)
{
    auto figure = make<SpineAnimationCreate>(kind, play);
    figure->fitInto(panel.height());
    figure->setPosition(panel.width() / 2, 0);
    panel.addChild(figure);
    return *figure;
}

void SpineAnimationCreate::cheer()
{
    // Cheering does not loop, so its end has to start the standing loop again.
    figure->onComplete([this](const std::string &) { playStandAction(); });
    figure->play("cheer", Play::Once);
}

void SpineAnimationCreate::setScale(double scale)
{
    figure->setScale(scale * FullSize);
}

void SpineAnimationCreate::fitInto(double height)
{
    constexpr double DollHeight = 200, Largest = 0.7;
    // The full doll is 200 * 2.9 = 580 high: a height of 290 gives 0.5, and 580 would give 1 but
    // stops at 0.7.
    setScale(std::min(height / (DollHeight * FullSize), Largest));
}
