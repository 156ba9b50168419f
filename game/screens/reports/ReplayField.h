#pragma once
#include "engine/anim/Figure.h"
#include "game/screens/reports/ReplayFigure.h"
#include <vector>

// The field of a replay: two armies in blue and red that face each other, each with its hero. Who strikes and
// who is struck step forward.
class ReplayField : public Node
{
public:
    explicit ReplayField(Size);

    // One side's: each type stands and fights together. The largest troops of both sides count so many.
    void addTroops(const ReplayFigure::Rows &, std::int64_t largest);
    void addMonster(const ReplayFigure::Rows &charges, std::int64_t monster);
    void addHero(bool isOpponent, std::int64_t kind);
    // What a side comes from, or defends.
    void addHome(bool isOpponent, std::string_view picture);

    void begin(); // the heroes come
    void strike(const MailSoldiersNode &actor, const MailSoldiersNode &target, std::int64_t losses);
    void end(bool opponentWon);
    void beginAnew(); // as before the beginning

private:
    struct Hero {
        bool isOpponent;
        Ref<Figure> figure;
    };
    void addFigure(ReplayFigure::Rows, ReplayFigure::Place, int men, std::int64_t monster = 0);
    ReplayFigure *figureOf(const MailSoldiersNode &) const;
    void keepAway(const Hero &);
    void walk(const Hero &, double seconds, Vec2 place, const char *then);
    void toTheirPosts(double seconds);
    void shootThrice(std::int64_t troop, Vec2 from, Vec2 to);
    void land(ReplayFigure &, std::int64_t losses);

    const ReplayGround ground;
    std::vector<Ref<ReplayFigure>> troops;
    std::vector<Hero> heroes;
    bool heroesInFront = false;
    Ref<Node> air; // above all: arrows, and losses that rise
};
