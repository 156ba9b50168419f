#pragma once
#include "engine/widget/Button.h"
#include <functional>
#include <string_view>

// A button that answers a press in two steps: its picture grows, then it greys. It acts 0.2 seconds after the
// finger was lifted, once; taken out of the scene for good meanwhile, it doesn't.
class PushButton : public Button
{
public:
    explicit PushButton(std::string_view picture = "", std::function<void()> tapped = nullptr);

    void enableButtonScale(bool on) { enableScale = on; }
    void setPressImageScale(double scale, Color);
    // Its picture fades out and in once.
    void flashButtonImg();

    bool touch(TouchPhase, const Touch &) override;

protected:
    void draw(Canvas &, const Look &) override;
    void tapped(const Touch &) override;
    void onCleanup() override;

private:
    double growth = 1, shown = 1;
    Color shade;
    bool enableScale = true;
    Subscription pending; // the click on its way
};
