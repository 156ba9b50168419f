#pragma once
#include "engine/widget/Button.h"
#include "game/ui/WindowBase.h"
#include <functional>
#include <string_view>

// A window of buttons, of which the player taps one.
class ChoiceWindow : public WindowBase
{
protected:
    using WindowBase::WindowBase;

    // The button closes the window, then acts.
    void bindButton(std::string_view name, bool enabled, std::function<void()> action)
    {
        Button &button = part<Button>(name);
        button.setEnabled(enabled);
        button.onTap([this, action = std::move(action)] {
            closeWindow();
            action();
        });
    }
};
