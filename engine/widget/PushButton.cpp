#include "engine/widget/PushButton.h"
#include "engine/draw/Pictures.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"

namespace
{

constexpr double StepTime = 0.1, ClickDelay = 0.2; // in seconds
constexpr double PressScale = 1.1;
constexpr Color PressTint{192, 192, 192};
constexpr int FeedbackTag = 1;

}

PushButton::PushButton(Images names)
{
    setAnchor(0.5, 0.5);
    setTouchEnabled(true);
    addChild(image);
    setButtonImage(State::Normal, names.normal);
    setButtonImage(State::Pressed, names.pressed);
    setButtonImage(State::Disabled, names.disabled);
}

void PushButton::setButtonImage(State which, std::string_view name)
{
    pictures[int(which)] = name.empty() ? nullptr : ::pictures().get(name);
    layOut();
}

void PushButton::setButtonSize(double width, double height)
{
    const Size own = image->size();
    initScale = own.width > 0 && own.height > 0 ? Vec2{width / own.width, height / own.height} : Vec2{1, 1};
    setSize(width, height);
    layOut();
}

void PushButton::setButtonLabel(Ref<Node> node)
{
    if (label)
        label->removeFromParent();
    label = std::move(node);
    if (label)
        addChild(label, 1);
    layOut();
}

void PushButton::setButtonEnabled(bool on)
{
    if (on == isEnabled())
        return;
    setEnabled(on);
    setState(on ? State::Normal : State::Disabled);
}

void PushButton::setState(State next)
{
    now = next;
    layOut();
}

// The image grows and shrinks about its own middle.
void PushButton::layOut()
{
    const PicturePtr &own = pictures[int(now)], &shown = own ? own : pictures[int(State::Normal)];
    if (image->picture() != shown)
        image->setPicture(shown);
    if (initScale == Vec2{1, 1} && shown)
        setSize(shown->size);
    if (!image->isActing(FeedbackTag))
        image->setScale(initScale);
    image->setPosition(size().center());
    if (label)
        label->setPosition(size().center());
}

void PushButton::setPressImageScale(double scale, Color color)
{
    if (enableScale)
        image->run(sequence(scaleTo(StepTime, initScale * scale), tintTo(StepTime, color)), FeedbackTag);
}

void PushButton::flashButtonImg()
{
    image->run(sequence(fadeOut(StepTime), fadeIn(StepTime)));
}

bool PushButton::covers(Vec2 world) const
{
    return Node::covers(world) || (label && label->covers(world));
}

bool PushButton::touch(TouchPhase phase, const Touch &touch)
{
    if (now == State::Disabled)
        return false;
    const Ref<Node> held(this);
    const bool inside = covers(touch.point) && covers(touch.start);
    if (phase == TouchPhase::Began) {
        setState(State::Pressed);
        setPressImageScale(PressScale, PressTint);
        send(pressed, touch.point, true);
        return true;
    }
    if (phase == TouchPhase::Moved) {
        if (inside == (now == State::Pressed))
            return true;
        setState(inside ? State::Pressed : State::Normal);
        send(inside ? pressed : released, touch.point, inside);
        return true;
    }
    setPressImageScale(1, White);
    if (now == State::Pressed) {
        setState(State::Normal);
        send(released, touch.point, inside);
    }
    if (phase == TouchPhase::Ended && inside && !pending.active())
        pending = scheduler().after(ClickDelay, [self = Weak<PushButton>(this)] {
            if (const auto button = self.lock())
                button->dispatchClickEvent();
        });
    return true;
}

void PushButton::onCleanup()
{
    pending.end();
    image->stopActions();
    image->setColor(White);
    image->setOpacity(255);
}

void PushButton::dispatchClickEvent()
{
    if (maySendTap())
        send(clicked, size().center(), true);
}

void PushButton::send(const std::vector<Listener> &listeners, Vec2 point, bool inside)
{
    const auto all = listeners; // one may add another
    for (const Listener &listener : all)
        listener({*this, point, inside});
}
