/*
 * Brings the city's figures to life: an adviser stands still with a speech bubble over him, a
 * walker follows a fixed route without end. Both start transparent and fade in. The adviser leaves
 * the timing of his words to the bubble and merely starts or stops its timer.
 */
#include "game/screens/city/extras/GeneralAnime.h"
#include "engine/tree/Action.h"
#include "game/screens/city/extras/NPCDialogue.h"
#include "game/screens/city/scene/mapPieces.h"
#include <cmath>

namespace
{
constexpr double FadeTime = 0.6;
constexpr double Pace = 17; // points a second

// The first and the last leg lie within the gate.
constexpr Vec2 Route[] = {{2801, 1580}, {2590, 1656}, {1820, 2100}, {2190, 2295}, {2495, 2140}, {2985, 2395},
                          {2615, 2585}, {2105, 2335}, {2170, 2290}, {1820, 2100}, {2590, 1656}, {2801, 1580}};
}

Adviser::Adviser(const char *figure, Vec2 place, Ref<NPCDialogueBase> words, std::function<void()> action)
    : bubble(std::move(words))
{
    constexpr double Scale = 0.7;
    setName(std::string("adviser_") + figure);
    setSize(120, 150);
    setAnchor(0.5, 0);
    setPosition(place);
    setPressFeedback(false);
    const Ref<Armature> person = townsman(figure, {width() / 2, 0});
    person->setScale(Scale);
    addChild(person);
    bubble->setPosition(width() / 2, height());
    addChild(bubble, 1);
    if (action) {
        onTap(action);
        bubble->onTap(action);
    }
    setOpacity(0);
    run(fadeIn(FadeTime));
}

// Defined here, where NPCDialogueBase is complete; the header only declares it.
Adviser::~Adviser() = default;

void Adviser::showDialogue(bool on)
{
    // The bubble starts its own timer when made, which is why isShow begins as true and a first
    // call with true changes nothing.
    if (std::exchange(isShow, on) == on)
        return;
    if (on)
        return bubble->startTimer();
    bubble->stopTimer();
    bubble->setLayerVisible(false);
}

Walker::Walker(const char *figure, Vec2 aside) : person(townsman(figure, {}, "walk"))
{
    setName("walker");
    person->setSpeed(0.6);
    addChild(person);
    setPosition(Route[0] + aside);
    setOpacity(0);

    std::vector<ActionPtr> legs;
    constexpr std::size_t Last = std::size(Route) - 1;
    for (std::size_t leg = 1; leg <= Last; ++leg) {
        // The first leg is measured from the shifted start: (2801, 1580) gives 224 / 17 = 13.2
        // seconds, an offset of (55, -30) gives 286 / 17 = 16.8. Later rounds keep these times, so
        // the walkers drift further apart.
        const Vec2 way = Route[leg] - (leg == 1 ? position() : Route[leg - 1]);
        legs.push_back(call([this, way] { person->setFlipped(way.x < 0); }));
        legs.push_back(together(moveTo(std::floor(way.length()) / Pace, Route[leg]),
                                fadeTo(FadeTime, leg == 1 || leg == Last ? 0 : 255)));
    }
    run(forever(sequence(std::move(legs))));
    every(2, [this] { setOrder(depthAt(position())); });
}
