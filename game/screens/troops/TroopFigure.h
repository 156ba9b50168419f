#pragma once
#include "engine/tree/Node.h"
#include <cstdint>

class Figure;
class Sprite;

// A troop or trap of one kind in full, about 190 points high, standing on its position and looking to the
// right. Footmen, archers and riders move their limbs; engines roll and kick; traps lie still.
class TroopFigure : public Node
{
public:
    enum class Doing { Stand, Walk, Fight, Cheer };
    explicit TroopFigure(std::int64_t troopID, Doing = Doing::Stand);
    // In the colour of a side: "_blue" or "_red".
    TroopFigure(std::int64_t troopID, const char *side, Doing = Doing::Stand);
    ~TroopFigure() override;

    void play(Doing);
    void setFlipped(bool looksLeft);

private:
    Ref<Figure> person;
    Ref<Sprite> machine;
    bool isEngine = false;
};
