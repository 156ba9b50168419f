#include "engine/effect/CutOut.h"

CutOut::CutOut(Size size, Color color)
{
    setSize(size);
    setColor(color);
}

void CutOut::draw(Canvas &canvas, const Look &look)
{
    for (const auto &hole : holes)
        canvas.pushClip(look.at, hole, true);
    canvas.box(look, nullptr, {}, {0, 0, width(), height()});
    for (std::size_t i = 0; i < holes.size(); ++i)
        canvas.popClip();
}
