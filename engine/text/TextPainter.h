#pragma once
#include "engine/draw/Canvas.h"

class TextLayout;

// Draws a text as sharp as the screen allows. Each text keeps its painter: a text that grows or shrinks in an
// animation is drawn anew only when it has come to rest.
class TextPainter
{
public:
    // The origin is the text's lower left corner.
    void draw(Canvas &, const Look &, const TextLayout &, Vec2 origin);

private:
    double sharpness(const Affine &);

    double drawnAt = 0, seen = 0; // pixels a point
};
