#include "game/screens/reports/ReplayFigure.h"
#include "engine/layout/Layouts.h"
#include "engine/time/smooth.h"
#include <algorithm>

namespace
{
constexpr double Margin = 100, Speed = 320, Scale = 0.52; // points, and points a second
// Three stand for the whole row: one ahead, and two a little behind him.
constexpr Vec2 places[] = {{0, 0}, {-46, 15}, {-54, -13}};
}

ReplayFigure::ReplayFigure(Rows ofOneSide, Size field, double depth, std::int64_t monster)
    : rows(std::move(ofOneSide)),
      monster(monster),
      fieldWidth(field.width),
      stagger(36 * depth),
      isOpponent(rows.front()->opponent),
      looksLeft(isOpponent != layouts().isRightToLeft())
{
    monster ? addMonster() : addMen();
    setPosition(placeOnField(), 26 + 0.36 * field.height * (1 - depth));
    everyFrame([this](double seconds) { follow(seconds); });
}

void ReplayFigure::addMen()
{
    for (const Vec2 place : places) {
        auto man = make<Node>();
        man->setPosition(looksLeft ? -place.x : place.x, place.y);
        man->addChild(make<Sprite>(isOpponent ? "report_foot_enemy.png" : "report_foot_own.png"));
        const Ref<TroopFigure> &figure = men.emplace_back(make<TroopFigure>(rows.front()->troop.key.troopID));
        figure->setScale(Scale);
        figure->setFlipped(looksLeft);
        man->addChild(figure);
        addChild(std::move(man), -int(place.y));
    }
}

void ReplayFigure::addMonster()
{
    beast = make<Sprite>();
    beast->setAnchor(looksLeft ? 0.25 : 0.75, 0.1); // its head reaches the men
    addChild(beast);
    play(MonsterAnimationManager::State::idle);
}

// They are drawn looking to the left, but when they attack to the right.
void ReplayFigure::play(MonsterAnimationManager::State state)
{
    const bool isDrawnLeft = state == MonsterAnimationManager::State::idle;
    MonsterAnimationManager::playMonsterAnimation(*beast, monster, state, isDrawnLeft != looksLeft);
}

// The foremost of those who still stand.
const MailSoldiersNode &ReplayFigure::leader() const
{
    return **std::ranges::max_element(rows, {}, [](const auto &row) {
        return std::pair(row->stands(), row->opponent ? -row->distance() : row->distance());
    });
}

// Those in front stand a little behind, so that nobody hides his neighbour.
double ReplayFigure::placeOnField() const
{
    const double x = Margin +
                     (fieldWidth - 2 * Margin) * leader().distance() / MailSoldiersNode::FieldLength +
                     (isOpponent ? stagger : -stagger);
    return layouts().isRightToLeft() ? fieldWidth - x : x;
}

void ReplayFigure::follow(double seconds)
{
    using enum TroopFigure::Doing;
    const double way = placeOnField() - position().x;
    setPosition(position() + Vec2{std::clamp(way, -Speed * seconds, Speed * seconds), 0});
    const bool strikes = std::ranges::any_of(rows, &MailSoldiersNode::isStriking);
    const auto now = std::abs(way) > 1 ? Walk : strikes ? Fight : Stand;
    if (now != Stand)
        keepSmooth();
    if (std::exchange(doing, now) != now) {
        for (const Ref<TroopFigure> &man : men)
            man->play(now);
        if (beast)
            play(now == Fight ? MonsterAnimationManager::State::attack
                              : MonsterAnimationManager::State::idle);
    }
    const bool stands = leader().stands();
    setGrey(!stands);
    setOpacity(stands ? 255 : std::max(0.0, opacity() - 400 * seconds));
}
