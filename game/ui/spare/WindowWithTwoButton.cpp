/*
 * Builds a confirm and a cancel button, whose taps run a callback if one is set and then close the
 * window.
 */
#include "game/ui/spare/WindowWithTwoButton.h"
#include "game/core/text/I18n.h"
#include "game/ui/messages.h"

WindowWithTwoButton::WindowWithTwoButton(const WindowFrame &frame) : WindowBase(frame)
{
    constexpr double aside = 120;
    constexpr int depth = 99;
    // Takes the callback by reference to the member, which is still empty during construction, so
    // that a listener set later is the one that runs.
    const auto add = [this](const char *picture, const char *title, double x, std::function<void()> &action) {
        auto button = footButton(picture, i18n(title), getViewSize().width, x, [this, &action] {
            if (action)
                action();
            closeWindow();
        });
        addToWindow(button, depth);
        return button;
    };
    btn_left = add("btn_green.png", "btn_title_sure", -aside, lBtnCallback);
    btn_right = add("btn_quiet.png", "btn_title_cancel", aside, rBtnCallback);
}

void WindowWithTwoButton::setRightButtonHide()
{
    btn_right->setVisible(false);
    // Left alone, the confirm button moves to the middle.
    btn_left->setPosition(getViewSize().width / 2, btn_left->position().y);
}
