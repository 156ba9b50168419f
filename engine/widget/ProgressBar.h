#pragma once
#include "engine/widget/Panel.h"
#include <string_view>

// A bar that fills up, from the left unless told otherwise. It stands at its centre.
class ProgressBar : public Panel
{
public:
    explicit ProgressBar(std::string_view fill = "bar_green.png", std::string_view back = "bar_back.png");

    // 0 to 100.
    void setPercent(double);
    double percent() const { return filled; }
    // Runs there.
    void setPercent(double, double seconds);

    void setFill(std::string_view picture);
    // How far the fill keeps from the edges.
    void setPadding(double points) { padding = points; }
    // Grows upwards.
    void setVertical(bool on) { vertical = on; }
    // From where it grows: 0 the beginning, 1 the end, between them to both sides.
    void setMidpoint(double part) { midpoint = part; }

    // The filled box, and the middle of its growing edge, for a light that rides on it.
    Rect fillBox() const;
    Vec2 head() const;

protected:
    void draw(Canvas &, const Look &) override;

private:
    PicturePtr fill;
    double filled = 0, padding = 2, midpoint = 0;
    bool vertical = false;
};
