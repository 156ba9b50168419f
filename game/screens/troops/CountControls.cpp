/*
 * Keeps a chosen count between 0 and a limit, and in step with a slider and two buttons.
 */
#include "game/screens/troops/CountControls.h"

CountControls::CountControls(Parts *owner, Rounding rounding)
    : rounding(rounding),
      slider_value(owner, "slider_value"),
      btn_reduce(owner, "btn_reduce"),
      btn_add(owner, "btn_add")
{
}

void CountControls::onChange(std::function<void()> listener)
{
    changed = std::move(listener);
    slider_value->onChange([this](int percent) { slid(percent); });
    btn_reduce->onTap([this] { step(-1); });
    btn_add->onTap([this] { step(1); });
}

void CountControls::set(std::int64_t count, std::int64_t most)
{
    limit = std::max<std::int64_t>(most, 0);
    chosen = std::clamp<std::int64_t>(count, 0, limit);
    // If setPercent() reports back to slid(), the flag keeps 301 of 1000 from turning into 310 by
    // way of 31 percent.
    setting = true;
    // Rounded up, so 1 of 300 stands at 1 percent and not at 0.
    slider_value->setPercent(limit ? int((100 * chosen + limit - 1) / limit) : 0);
    setting = false;
    slider_value->setEnabled(limit > 0);
}

void CountControls::slid(int percent)
{
    if (setting)
        return;
    // With Nearest, 59 percent of 30 is 17.7 and gives 18; without the 49 it gives 17.
    chosen = (limit * percent + (rounding == Rounding::Nearest ? 49 : 0)) / 100;
    changed();
}

void CountControls::step(int by)
{
    set(chosen + by, limit);
    changed();
}
