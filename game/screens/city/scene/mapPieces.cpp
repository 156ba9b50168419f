/*
 * Makes the small pieces that the city's map is built from: sprites placed by their foot, scaled
 * looping figures, layouts loaded without mirroring, and groups that skip drawing while out of
 * view.
 */
#include "game/screens/city/scene/mapPieces.h"
#include "engine/anim/Figure.h"
#include "engine/layout/Layouts.h"

void MapGroup::drawChildren(Canvas &canvas, const Look &look)
{
    if (canvas.sees(look, {-reach, -reach, 2 * reach, 2 * reach}))
        Node::drawChildren(canvas, look);
}

Ref<Sprite> standing(std::string_view picture, Vec2 place)
{
    auto sprite = make<Sprite>(picture);
    const Size size = sprite->size();
    // Without a pivot the foot is the middle of the edge at y 0. The anchor is a fraction: 30 of
    // 120 points gives 0.25.
    const Vec2 foot = sprite->picture()->pivot.value_or(Vec2{size.width / 2, 0});
    sprite->setAnchor(foot.x / size.width, foot.y / size.height);
    sprite->setPosition(place);
    return sprite;
}

Ref<Armature> townsman(std::string_view figure, Vec2 place, std::string_view doing)
{
    constexpr double Scale = 0.46;
    auto person = make<Figure>(figure);
    person->setName(std::string(figure));
    person->setPosition(place);
    person->setScale(Scale);
    person->play(doing, Play::Loop);
    return person;
}

Ref<Node> unmirrored(std::string_view layout)
{
    const bool rightToLeft = layouts().isRightToLeft();
    layouts().setRightToLeft(false);
    Ref<Node> root = layouts().make(layout);
    // The direction is shared by all layouts, so it must be put back.
    layouts().setRightToLeft(rightToLeft);
    return root;
}
