#include "engine/effect/Parallax.h"

void Parallax::addLayer(Ref<Node> node, int order, Vec2 ratio, Vec2 offset)
{
    addChild(node, order);
    layers.push_back({std::move(node), ratio, offset});
}

void Parallax::drawChildren(Canvas &canvas, const Look &look)
{
    const Vec2 scrolled = ownPoint({0, 0}); // as far as the map has moved, in its own measure
    for (const Layer &layer : layers)
        layer.node->setPosition(layer.offset +
                                Vec2{scrolled.x * (1 - layer.ratio.x), scrolled.y * (1 - layer.ratio.y)});
    Node::drawChildren(canvas, look);
}
