#pragma once
#include "engine/tree/Node.h"

struct Stroke {
    double width = 0;
    Color color = Black;
};

// Drawn shapes instead of a picture: polygons, lines and boxes with round corners. What is added later lies
// above; the node's colour and opacity tint all of it.
class Shape : public Node
{
public:
    // Also a hollow one, but its sides must not cross.
    void polygon(const std::vector<Vec2> &points, Color fill, Stroke border = {});
    void box(const Rect &, double radius, Color fill, Stroke border = {});
    void circle(Vec2 centre, double radius, Color fill, Stroke border = {});
    void line(Vec2 from, Vec2 to, double width, Color);
    void clear() { pieces.clear(); }

    // The outlines that box() and circle() draw, for a CutOut.
    static std::vector<Vec2> roundBox(const Rect &, double radius);
    static std::vector<Vec2> round(Vec2 centre, double radius);

protected:
    void draw(Canvas &, const Look &) override;

private:
    void add(const std::vector<Vec2> &convex, Color);
    void outline(const std::vector<Vec2> &, const Stroke &);

    std::vector<std::vector<Canvas::Corner>> pieces; // convex ones
};
