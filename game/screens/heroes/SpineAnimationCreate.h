#pragma once
#include "engine/anim/Figure.h"

// A hero from head to foot, its feet at its position: about 330 high, and 290 at the scale 0.5. What is no
// hero looks like the first one.
class SpineAnimationCreate : public Node
{
public:
    explicit SpineAnimationCreate(std::int64_t kind, bool play = true);
    // A new one on a panel's floor, as large as it allows.
    static SpineAnimationCreate &standIn(Node &panel, std::int64_t kind, bool play = true);

    void playStandAction() { figure->play("stand", Play::Loop); }
    // Raises its arms once, then stands again.
    void cheer();
    // In chains, and without its weapon.
    void standCaptive() { figure->play("captive", Play::Loop); }
    // Of the figure, not of what else is put on this node.
    void setScale(double);
    // As large as this height allows, within reason.
    void fitInto(double height);
    void setFlipped(bool leftToRight) { figure->setFlipped(leftToRight); }

private:
    Ref<Figure> figure;
};
