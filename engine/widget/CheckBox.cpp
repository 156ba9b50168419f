/*
 * Keeps a ticked state and shows one of two pictures for it; a tap flips the state before the
 * callback hears of it.
 */
#include "engine/widget/CheckBox.h"
#include "engine/draw/Pictures.h"

CheckBox::CheckBox(std::string_view on, std::string_view off)
{
    setPictures(on, off);
}

void CheckBox::setPictures(std::string_view ticked, std::string_view empty)
{
    on = pictures().get(ticked);
    off = pictures().get(empty);
    setPicture(checked ? on : off);
}

void CheckBox::setChecked(bool now)
{
    checked = now;
    setPicture(checked ? on : off);
}

void CheckBox::tapped(const Touch &touch)
{
    if (!maySendTap(touch))
        return;
    setChecked(!checked);
    // A copy, so that the callback may replace itself through onChange() while it runs.
    if (const auto callback = changed)
        callback(checked);
}
