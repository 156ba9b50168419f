#pragma once
#include "engine/tree/Node.h"
#include <functional>
#include <string>

// A node that the player taps. It answers the finger at once: it grows a little and darkens, and springs
// back when let go. A finger that is lifted beside it has changed its mind: that touch arrives as cancelled.
class Widget : public Node
{
public:
    // Runs when the finger is lifted on the widget. The widget takes touches from now on.
    void onTap(std::function<void()>);

    // The game's word on every tap: it may refuse it, and it makes the widget's sound.
    static void setTapRule(std::function<bool(Widget &, Vec2 point)>);
    // The name of the sound; "" is the usual one and "-" is none.
    void setTapSound(std::string key) { sound = std::move(key); }
    const std::string &tapSound() const { return sound; }

    // Without colours, and deaf to taps, which reach what lies behind only when touches are passed on.
    void setEnabled(bool);
    bool isEnabled() const { return enabled; }
    // Which of his things a tap takes from the player: a list may bring another to the same place. 0: none.
    void setTakes(std::int64_t thing) { taken = thing; }
    std::int64_t takes() const { return taken; }
    // Off for what is tapped but shouldn't move, such as a backdrop.
    void setPressFeedback(bool on) { feedback = on; }
    bool isPressed() const { return pressed; }

    bool touch(TouchPhase, const Touch &) override;

protected:
    // Asks the game's rule, which also makes the sound: once, and before any listener of the tap.
    bool maySendTap(const Touch &);
    // A tap, as the widget understands it.
    virtual void tapped(const Touch &);
    void setPressed(bool);
    // The look with the finger's mark on it. Draw with this.
    Look felt(Look) const;
    void drawChildren(Canvas &, const Look &) override;
    void onExit() override { pressed = false; }

private:
    double pressure() const;

    std::function<void()> tapCallback;
    std::string sound;
    std::int64_t taken = 0;
    bool enabled = true, feedback = true, pressed = false;
    double pressureBefore = 0, changedAt = -1;
};
