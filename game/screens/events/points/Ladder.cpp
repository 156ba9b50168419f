#include "game/screens/events/points/Ladder.h"

#include "game/core/text/NumberText.h"

Ladder::Ladder(const Node &place, std::vector<std::int64_t> thresholds, bool staggered)
    : last(thresholds.empty() ? 0 : thresholds.back())
{
    setName("loadingbar_point");
    setSize(place.width(), 24);
    setPosition(place.size().center());
    addNumber(0, staggered);
    for (int number = 1; const std::int64_t threshold : thresholds) {
        addNumber(threshold, staggered && number++ % 2 == 0);
        if (threshold == last)
            continue;
        auto mark = make<Sprite>("bg_EXP_division.png");
        mark->setPosition(placeOf(threshold), height() / 2);
        addChild(mark);
    }
}

void Ladder::addNumber(std::int64_t points, bool above)
{
    auto number = make<Label>(convertThousandToK(double(points)), "small");
    number->setAnchor(0.5, 0.5);
    number->setPosition(placeOf(points), height() / 2 + (above ? 26 : -26));
    addChild(number);
}

double Ladder::placeOf(std::int64_t points) const
{
    return last > 0 ? width() * double(points) / double(last) : 0;
}

void Ladder::setPoints(std::int64_t points)
{
    setPercent(points >= last ? 100 : 100 * placeOf(points) / width());
}
