#pragma once
#include "engine/layout/Parts.h"
#include "engine/widget/Button.h"
#include "engine/widget/Slider.h"
#include <functional>
#include <string_view>

// How the layout calls the three.
struct CountNames {
    std::string_view slider = "slider_value", less = "btn_reduce", more = "btn_add";
};

// How many: a slider between a minus and a plus. It is a member of the page, window or row whose layout has
// them, for example from troop_count.xml.
class CountControls
{
public:
    // What becomes of a share of the most that isn't a whole number. A half is nearest to what lies below;
    // Up counts the share from the least on.
    enum class Rounding { Down, Nearest, Up };
    explicit CountControls(Parts *owner, Rounding = Rounding::Down, const CountNames & = {});

    // Once the layout is loaded. The listener hears what the player chooses, not what set() does.
    void onChange(std::function<void()>);
    void set(std::int64_t count, std::int64_t most, std::int64_t least = 0);
    std::int64_t count() const { return chosen; }
    std::int64_t most() const { return limit; }

private:
    void slid(int percent);
    void placeKnob();
    void step(int by);

    const Rounding rounding;
    std::int64_t chosen = 0, limit = 0, least = 0;
    std::function<void()> changed;
    Part<Slider> slider;
    Part<Button> btn_less, btn_more;
};
