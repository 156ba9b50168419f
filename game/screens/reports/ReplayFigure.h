#pragma once
#include "game/screens/reports/MailSoldiersNode.h"
#include "game/screens/troops/TroopFigure.h"

// Acts on the replay's field what its row tells in numbers: it marches, strikes and, with its last man,
// fades.
class ReplayFigure : public Node
{
public:
    // A depth of 0 is at the back of the field, 1 in front.
    ReplayFigure(Ref<MailSoldiersNode> row, Size field, double depth);

private:
    double placeOfRow() const;
    void follow(double seconds);

    const Ref<MailSoldiersNode> row;
    const double fieldWidth, stagger;
    std::vector<Ref<TroopFigure>> figures;
    TroopFigure::Doing doing = TroopFigure::Doing::Stand;
};
