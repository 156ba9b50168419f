/*
 * Gives a derived window two foot buttons, each of which closes it after running what the window
 * has set for it.
 */
#pragma once
#include "game/ui/WindowBase.h"
#include <functional>

// Two buttons that a window of its own wires up.
class WindowWithTwoButton : public WindowBase
{
public:
    explicit WindowWithTwoButton(const WindowFrame &);

protected:
    void addLeftButtonListener(std::function<void()> callback) { lBtnCallback = std::move(callback); }
    void addRightButtonListener(std::function<void()> callback) { rBtnCallback = std::move(callback); }
    void setRightButtonHide();

    Ref<Button> btn_left, btn_right;

private:
    // Either may stay empty; its button then only closes the window.
    std::function<void()> lBtnCallback, rBtnCallback;
};
