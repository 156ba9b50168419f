#include "game/screens/reports/ReplayFigure.h"
#include "engine/layout/Layouts.h"

namespace
{
constexpr double Margin = 100, Speed = 320, Scale = 0.52; // points, and points a second
// Three stand for the whole row: one ahead, and two a little behind him.
constexpr Vec2 places[] = {{0, 0}, {-46, 15}, {-54, -13}};
}

ReplayFigure::ReplayFigure(Ref<MailSoldiersNode> row, Size field, double depth)
    : row(std::move(row)), fieldWidth(field.width), stagger(36 * depth)
{
    const bool looksLeft = this->row->opponent != layouts().isRightToLeft();
    for (const Vec2 place : places) {
        auto man = make<Node>();
        man->setPosition(looksLeft ? -place.x : place.x, place.y);
        man->addChild(make<Sprite>(this->row->opponent ? "report_foot_enemy.png" : "report_foot_own.png"));
        const Ref<TroopFigure> &figure =
            figures.emplace_back(make<TroopFigure>(this->row->troop.key.troopID));
        figure->setScale(Scale);
        figure->setFlipped(looksLeft);
        man->addChild(figure);
        addChild(std::move(man), -int(place.y));
    }
    setPosition(placeOfRow(), 26 + 0.36 * field.height * (1 - depth));
    everyFrame([this](double seconds) { follow(seconds); });
}

// Those in front stand a little behind, so that nobody hides his neighbour.
double ReplayFigure::placeOfRow() const
{
    const double x = Margin + (fieldWidth - 2 * Margin) * row->distance() / MailSoldiersNode::FieldLength +
                     (row->opponent ? stagger : -stagger);
    return layouts().isRightToLeft() ? fieldWidth - x : x;
}

void ReplayFigure::follow(double seconds)
{
    using enum TroopFigure::Doing;
    const double way = placeOfRow() - position().x;
    setPosition(position() + Vec2{std::clamp(way, -Speed * seconds, Speed * seconds), 0});
    const auto now = std::abs(way) > 1 ? Walk : row->isStriking() ? Fight : Stand;
    if (std::exchange(doing, now) != now)
        for (const Ref<TroopFigure> &figure : figures)
            figure->play(now);
    setGrey(!row->stands());
    setOpacity(row->stands() ? 255 : std::max(0.0, opacity() - 400 * seconds));
}
