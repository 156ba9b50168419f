/*
 * Keeps a count between a least and a most and ties it to a slider in whole percents and to two
 * step buttons. set() clamps the values and places the knob without a word to the listener, while
 * slid() and step() change the count and then call it. Until onChange() has run, the controls
 * aren't connected.
 */
#include "game/ui/widgets/CountControls.h"
#include <algorithm>
#include <tuple>

CountControls::CountControls(Parts *owner, Rounding rounding, const CountNames &names)
    : rounding(rounding),
      slider(owner, names.slider),
      btn_less(owner, names.less),
      btn_more(owner, names.more)
{
}

void CountControls::onChange(std::function<void()> listener)
{
    changed = std::move(listener);
    slider->onChange([this](int percent) { slid(percent); });
    btn_less->onTap([this] { step(-1); });
    btn_more->onTap([this] { step(1); });
}

void CountControls::set(std::int64_t count, std::int64_t most, std::int64_t fewest)
{
    const std::tuple before(chosen, limit, least);
    limit = std::max<std::int64_t>(most, 0);
    // The clamp below needs a least that isn't above the most: with a most of 3 and a fewest of 5,
    // both become 3.
    least = std::min(fewest, limit);
    chosen = std::clamp(count, least, limit);
    slider->setEnabled(limit > 0);
    // Who hears the same again leaves the knob where the finger has put it.
    if (limit == 0 || std::tuple(chosen, limit, least) != before)
        placeKnob();
}

void CountControls::placeKnob()
{
    // Rounded up, so that a small count doesn't look like none: 1 of 300 gives (100 + 299) / 300 =
    // 1 percent.
    slider->setPercent(limit ? int((100 * chosen + limit - 1) / limit) : 0);
}

void CountControls::slid(int percent)
{
    // With a most of 10 and a least of 1, 25 percent gives 250 / 100 = 2 for Down, 299 / 100 = 2
    // for Nearest and 1 + 324 / 100 = 4 for Up.
    const std::int64_t share = rounding == Rounding::Up ? least + ((limit - least) * percent + 99) / 100
                               : rounding == Rounding::Nearest ? (limit * percent + 49) / 100
                                                               : limit * percent / 100;
    chosen = std::max(share, least);
    if (share < least) // the knob goes no lower either
        placeKnob();
    changed();
}

void CountControls::step(int by)
{
    set(chosen + by, limit, least);
    changed();
}
