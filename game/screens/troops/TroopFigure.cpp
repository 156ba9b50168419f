/*
 * Shows a troop either as an animated figure or as a single picture moved by actions. The
 * constructor sets exactly one of person and machine, and the other methods branch on person.
 * Siege engines and traps are pictures; all other types are figures.
 */
#include "game/screens/troops/TroopFigure.h"
#include "engine/anim/Figure.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "game/rules/troops/TroopLT.h"
#include <algorithm>

namespace
{
// Indexed by the value of Doing, so the order must match that enum: Fight is 2 and gives "fight".
constexpr const char *Movements[] = {"stand", "walk", "fight", "cheer"};

ActionPtr rocking(double seconds, double degrees)
{
    return sequence(rotateTo(seconds, degrees), rotateTo(seconds, -degrees));
}

ActionPtr kick()
{
    return sequence(rotateTo(0.08, -7), ease(Ease::BounceOut, rotateTo(0.42, 0)), wait(0.4));
}
}

TroopFigure::TroopFigure(std::int64_t troopID, Doing doing) : TroopFigure(troopID, "", doing) {}

TroopFigure::TroopFigure(std::int64_t troopID, const char *side, Doing doing)
{
    const TroopType type = TroopLT::GetTroopCate(troopID);
    isEngine = type == TroopType::Siege;
    if (isEngine || type == TroopType::Trap) {
        // Only engines have a picture for each side; for a trap the side is ignored.
        machine = make<Sprite>(std::to_string(troopID) + (isEngine ? side : "") + ".png");
        machine->setAnchor(0.5, isEngine ? 0.13 : 0);
        // Fits the longer edge to 190 or 130: an engine picture 380 wide and 200 high is scaled by
        // 0.5. The 1.0 prevents division by zero for a picture without size.
        machine->setScale((isEngine ? 190 : 130) / std::max({machine->width(), machine->height(), 1.0}));
        addChild(machine);
    } else {
        person = make<Figure>(std::to_string(troopID) + side);
        addChild(person);
    }
    play(doing);
}

TroopFigure::~TroopFigure() = default;

void TroopFigure::play(Doing doing)
{
    if (person)
        return person->play(Movements[int(doing)], Play::Loop);
    // A rocking or kick may be cut off halfway, so the tilt is reset before the next movement.
    // Traps stop here, and engines rock for Cheer as well as for Walk.
    machine->stopActions();
    machine->setRotation(0);
    if (isEngine && doing != Doing::Stand)
        machine->run(forever(doing == Doing::Fight ? kick() : rocking(0.25, 1.5)));
}

void TroopFigure::setFlipped(bool looksLeft)
{
    if (person)
        person->setFlipped(looksLeft);
    else
        machine->setFlipped(looksLeft);
}
