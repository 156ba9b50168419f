#pragma once
#include "engine/tree/Node.h"
#include <vector>

// The distance behind a scrolling map: its layers move with the map at a share of its speed, 1 as fast as
// the map, 0 not at all.
class Parallax : public Node
{
public:
    // The offset is where the layer stands while the map isn't scrolled.
    void addLayer(Ref<Node>, int order, Vec2 ratio, Vec2 offset);

protected:
    void drawChildren(Canvas &, const Look &) override;

private:
    struct Layer {
        Ref<Node> node;
        Vec2 ratio, offset;
    };
    std::vector<Layer> layers;
};
