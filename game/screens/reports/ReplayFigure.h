#pragma once
#include "engine/tree/Sprite.h"
#include "game/screens/map/MonsterAnimationManager.h"
#include "game/screens/reports/MailSoldiersNode.h"
#include "game/screens/troops/TroopFigure.h"
#include <vector>

// Acts on the replay's field what its rows tell in numbers: it marches, strikes and, with their last man,
// fades.
class ReplayFigure : public Node
{
public:
    using Rows = std::vector<Ref<MailSoldiersNode>>;
    // Three men stand for a row of troops, and a monster for all of its rows. A depth of 0 is at the back of
    // the field, 1 in front.
    ReplayFigure(Rows, Size field, double depth, std::int64_t monster = 0);

private:
    void addMen();
    void addMonster();
    void play(MonsterAnimationManager::State);
    const MailSoldiersNode &leader() const;
    double placeOnField() const;
    void follow(double seconds);

    const Rows rows;
    const std::int64_t monster; // its art
    const double fieldWidth, stagger;
    const bool isOpponent, looksLeft;
    std::vector<Ref<TroopFigure>> men;
    Ref<Sprite> beast;
    TroopFigure::Doing doing = TroopFigure::Doing::Stand;
};
