#pragma once
#include "engine/tree/Sprite.h"
#include "game/screens/map/MonsterAnimationManager.h"
#include "game/screens/reports/MailSoldiersNode.h"
#include "game/screens/reports/ReplayGround.h"
#include "game/screens/troops/TroopFigure.h"
#include <algorithm>
#include <vector>

// Acts on the replay's field what its rows tell in numbers: it marches, steps forward for a blow, and its men
// fall as their numbers do.
class ReplayFigure : public Node
{
public:
    using Rows = std::vector<Ref<MailSoldiersNode>>;
    struct Place {
        double depth = 0.6, behind = 0; // as many points behind the first line
    };
    // So many men stand for all rows of a type of troops, or a monster for its charges.
    ReplayFigure(Rows, ReplayGround, Place, int men, std::int64_t monster = 0);

    bool standsFor(const MailSoldiersNode &row) const
    {
        return std::ranges::find(rows, &row, &Ref<MailSoldiersNode>::get) != rows.end();
    }
    bool isOfOpponent() const { return isOpponent; }
    bool shoots() const;
    // Traps don't.
    bool moves() const;
    // For the time of a blow.
    void stepTo(Vec2 place, bool strikes);
    void recoil() { pushed = 22; }
    // After the fight: the victors cheer, the others run.
    void end(bool victorious);
    void beginAnew();

private:
    enum class Outcome { Open, Won, Lost };
    struct Man {
        Ref<Node> node;
        Ref<TroopFigure> figure;
        bool fell = false;
    };
    void addMen(int count);
    void addMonster();
    void play(MonsterAnimationManager::State);
    const MailSoldiersNode &leader() const;
    Vec2 placeOnField() const;
    void lookLeft(bool);
    void follow(double seconds);
    void act(TroopFigure::Doing);
    void letFall();

    const Rows rows;
    const std::int64_t monster; // its art
    const ReplayGround ground;
    const Place line;
    const bool isOpponent, looksLeft;
    std::vector<Man> men; // the foremost first
    Ref<Sprite> beast;
    TroopFigure::Doing doing = TroopFigure::Doing::Stand;
    Vec2 stand, blowPlace;
    double blowTime = 0, pushed = 0; // seconds left; points back
    bool isStriking = false, isDown = false;
    Outcome outcome = Outcome::Open;
};
