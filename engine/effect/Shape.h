#pragma once
#include "engine/tree/Node.h"
#include <vector>

struct Stroke {
    double width = 0;
    Color color = Black;
};

// Drawn shapes instead of a picture: polygons without dents, and boxes with round corners. What is added
// later lies above; the node's colour and opacity tint all of it.
class Shape : public Node
{
public:
    void polygon(std::vector<Vec2> points, Color fill, Stroke border = {});
    void box(const Rect &, double radius, Color fill, Stroke border = {});
    void clear() { pieces.clear(); }

    // The outline that box() draws, for a CutOut.
    static std::vector<Vec2> roundBox(const Rect &, double radius);

protected:
    void draw(Canvas &, const Look &) override;

private:
    void add(const std::vector<Vec2> &convex, Color);
    void outline(const std::vector<Vec2> &, const Stroke &);

    std::vector<std::vector<Canvas::Corner>> pieces; // convex ones
};
