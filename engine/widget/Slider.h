#pragma once
#include "engine/widget/Panel.h"
#include <functional>
#include <optional>
#include <string_view>

// A knob on a bar, which the player drags from 0 to 100 percent. It stands at its centre.
class Slider : public Panel
{
public:
    explicit Slider(std::string_view back = "slider_back.png", std::string_view fill = "bar_green.png",
                    std::string_view knob = "slider_knob.png");

    void setPictures(std::string_view back, std::string_view fill, std::string_view knob);
    // Calls nobody.
    void setPercent(int);
    int percent() const { return value; }
    // As the finger does it.
    void slideTo(int percent);

    // The player moved it: every percent on the way.
    void onChange(std::function<void(int percent)> callback) { changed = std::move(callback); }
    // The finger let go.
    void onRelease(std::function<void(int percent)> callback) { released = std::move(callback); }

    bool touch(TouchPhase, const Touch &) override;
    // Along the bar the finger is the slider's, though a list around it scrolls that way.
    bool claims(TouchPhase, const Touch &) override;

protected:
    void draw(Canvas &, const Look &) override;

private:
    double knobPlace() const;
    int percentAt(double x) const;

    PicturePtr bar, fill, knob;
    int value = 0;
    std::optional<double> grip; // from the finger to the knob's middle, when it went down on it
    std::function<void(int)> changed, released;
};
