#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Widget.h"

// A picture that is made in code and answers a press in two steps: it grows, then it greys, and it acts
// 0.2 seconds after the finger was lifted, once. Taken out of the scene for good meanwhile, it doesn't act;
// put back, it still knows its listeners.
class PushButton : public Widget
{
public:
    // "" for a pressed or disabled one shows the normal one.
    struct Images {
        std::string normal, pressed, disabled;
    };
    enum class State { Normal, Pressed, Disabled };
    struct Event {
        PushButton &target;
        Vec2 point;
        bool touchInTarget;
    };
    using Listener = std::function<void(const Event &)>;

    explicit PushButton(Images = {});

    void setButtonImage(State, std::string_view name);
    // Stretches the images.
    void setButtonSize(double width, double height);
    // Stands in the middle, in place of the label before. Labels neither grow nor grey.
    void setButtonLabel(Ref<Node>);
    void setButtonEnabled(bool);
    State state() const { return now; }

    // Each adds a listener.
    void onButtonClicked(Listener listener) { clicked.push_back(std::move(listener)); }
    void onButtonPressed(Listener listener) { pressed.push_back(std::move(listener)); }
    void onButtonRelease(Listener listener) { released.push_back(std::move(listener)); }

    void enableButtonScale(bool on) { enableScale = on; }
    void setPressImageScale(double scale, Color);
    // Fades out and in once.
    void flashButtonImg();

    bool touch(TouchPhase, const Touch &) override;
    bool covers(Vec2 world) const override;

protected:
    void onEnter() override { layOut(); }
    void drawChildren(Canvas &canvas, const Look &look) override { Node::drawChildren(canvas, look); }
    void onCleanup() override;

private:
    void setState(State);
    void layOut();
    void dispatchClickEvent();
    void send(const std::vector<Listener> &, Vec2 point, bool inside);

    Ref<Sprite> image = make<Sprite>();
    Ref<Node> label;
    PicturePtr pictures[3];
    State now = State::Normal;
    Vec2 initScale{1, 1};
    bool enableScale = true;
    Subscription pending; // the click on its way
    std::vector<Listener> clicked, pressed, released;
};
