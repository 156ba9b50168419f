#pragma once
#include "engine/tree/Node.h"
#include <vector>

// A layer of one colour with holes in it: what a guide darkens, all but the button it points to.
class CutOut : public Node
{
public:
    explicit CutOut(Size size, Color color = Black);

    // A shape without dents, in the layer's space; Shape::roundBox() makes one.
    void addHole(std::vector<Vec2> shape) { holes.push_back(std::move(shape)); }
    void clearHoles() { holes.clear(); }

protected:
    void draw(Canvas &, const Look &) override;

private:
    std::vector<std::vector<Vec2>> holes;
};
