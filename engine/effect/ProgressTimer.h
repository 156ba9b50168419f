#pragma once
#include "engine/tree/Sprite.h"

// A picture of which only a part is shown: a share of its width or height, or of a turn around its middle.
class ProgressTimer : public Sprite
{
public:
    enum class Kind { Bar, Circle };

    explicit ProgressTimer(std::string_view picture, Kind = Kind::Bar);

    void setPercent(double from0to100) { percentShown = std::clamp(from0to100, 0.0, 100.0); }
    double percent() const { return percentShown; }

    // A bar: which of its sides grow, and the point (0 to 1) from which they do.
    void setGrowing(bool across, bool up) { growsAcross = across, growsUp = up; }
    void setMidpoint(Vec2 point) { midpoint = point; }
    // A circle begins at the top and goes clockwise, or the other way.
    void setReversed(bool on) { reversed = on; }

protected:
    void draw(Canvas &, const Look &) override;

private:
    Kind kind;
    double percentShown = 0;
    bool growsAcross = true, growsUp = false, reversed = false;
    Vec2 midpoint;
};
