#pragma once
#include "engine/widget/TextField.h"
#include "game/ui/WindowBase.h"
#include <functional>
#include <string>

// The player types where on the map he wants to look.
class GotoPositionLayer : public WindowBase
{
public:
    // The callback runs before the jump.
    explicit GotoPositionLayer(std::function<void()> callback = nullptr);

private:
    void checkEntry(const TextField &);
    void okButtonCallback();
    void refuse(const std::string &why);

    const std::function<void()> callback;

    Part<TextField> input_x{this, "input_x"}, input_y{this, "input_y"};
    Part<Button> btn_sure{this, "btn_sure"}, btn_cancel{this, "btn_cancel"};
};
