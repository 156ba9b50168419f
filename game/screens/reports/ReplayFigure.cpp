#include "game/screens/reports/ReplayFigure.h"
#include "engine/layout/Layouts.h"

namespace
{
constexpr double Margin = 50, Speed = 320, Scale = 0.42; // points, and points a second
}

ReplayFigure::ReplayFigure(Ref<MailSoldiersNode> row, Size field, double depth)
    : row(std::move(row)),
      fieldWidth(field.width),
      stagger(36 * depth),
      figure(make<TroopFigure>(this->row->troop.key.troopID))
{
    figure->setScale(Scale);
    figure->setFlipped(this->row->opponent != layouts().isRightToLeft());
    addChild(figure);
    setPosition(placeOfRow(), 8 + 0.36 * field.height * (1 - depth));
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
        figure->play(now);
    setGrey(!row->stands());
    setOpacity(row->stands() ? 255 : std::max(0.0, opacity() - 400 * seconds));
}
