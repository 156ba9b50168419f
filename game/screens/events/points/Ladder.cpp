/*
 * Turns points into places along a progress bar. The numbers, the marks and the fill all go
 * through partOf, so they agree with each other. The thresholds must rise, and the last one is the
 * end of the bar.
 */
#include "game/screens/events/points/Ladder.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/core/text/NumberText.h"
#include <algorithm>

Ladder::Ladder(const Node &place, std::vector<std::int64_t> wanted, Steps steps, std::string unit)
    : thresholds(std::move(wanted)), steps(steps), unit(std::move(unit))
{
    setName("loadingbar_point");
    setSize(place.width(), 24);
    setPosition(place.size().center());
    // This must come before the first number is placed, since placeOf asks whether the bar is
    // mirrored.
    setMirrored(steps == Even && layouts().isRightToLeft());
    addNumber(0, steps == ToScale);
    for (int number = 1; const std::int64_t threshold : thresholds) {
        // To scale, 0 stands above, the first threshold below, the second above and so on, which
        // keeps close numbers apart.
        addNumber(threshold, steps == ToScale && number++ % 2 == 0);
        // The end of the bar has its number but needs no mark.
        if (threshold == thresholds.back())
            continue;
        auto mark = make<Sprite>("bg_EXP_division.png");
        mark->setPosition(placeOf(threshold), height() / 2);
        addChild(mark);
    }
}

void Ladder::addNumber(std::int64_t points, bool above)
{
    auto number = make<Label>(unit + convertThousandToK(double(points)), "small");
    number->setAnchor(0.5, 0.5);
    number->setPosition(placeOf(points), height() / 2 + (above ? 26 : -26));
    addChild(number);
}

double Ladder::placeOf(std::int64_t points) const
{
    return width() * (isMirrored() ? 1 - partOf(points) : partOf(points));
}

double Ladder::partOf(std::int64_t points) const
{
    if (thresholds.empty())
        return 0;
    if (steps == ToScale)
        return double(points) / double(thresholds.back());
    double step = 0;
    for (std::int64_t before = 0; const std::int64_t threshold : thresholds) {
        // Each stretch between thresholds takes an equal share. With 100, 400 and 1000, 250 points
        // are one full stretch and half of the next: 1.5 / 3, the middle of the bar.
        if (points < threshold)
            return (step + double(points - before) / double(threshold - before)) / double(thresholds.size());
        before = threshold;
        ++step;
    }
    return 1;
}

void Ladder::setPoints(std::int64_t points)
{
    // To scale, points beyond the last threshold give more than 1, so the fill is capped.
    setPercent(std::min(100.0, 100 * partOf(points)));
}
