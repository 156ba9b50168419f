/*
 * A layout is loaded once, then the figure and its bubble are moved by actions that start from the
 * figure's home place. The flag for the resting bubble links them: entering and each new tip clear
 * it, the end of the pop sets it, and leaving needs it.
 */
#include "game/ui/effects/Speaker.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"

void Speaker::load(std::string_view layout, const std::vector<std::string> &kept)
{
    addChild(layouts().make(layout, std::nullopt, kept));
    bind(*this);
    veil->setPressFeedback(false);
    home = adviser->position();
}

Vec2 Speaker::wayOut() const
{
    const double way = adviser->width() + 40;
    // A figure 200 wide goes 240 to the nearer side: right from the right half, otherwise left.
    return {home.x > adviser->parent()->width() / 2 ? way : -way, 0};
}

void Speaker::playEnterAction()
{
    constexpr double VeilOpacity = 184;
    veil->setTouchEnabled(true);
    veil->setOpacity(0);
    veil->run(fadeTo(0.2, VeilOpacity));
    adviser->setPosition(home + wayOut());
    adviser->setOpacity(0);
    adviser->run(together(fadeIn(0.05), ease(Ease::SineIn, moveTo(0.3, home))));
    playTipAction();
}

void Speaker::playTipAction()
{
    // For the 0.8 seconds of the pop, playExitAction() refuses.
    resting = false;
    img_bg->setScale(0);
    img_bg->setRotation(10);
    img_bg->run(sequence(wait(0.45), together(scaleTo(0.17, 1), rotateTo(0.2, -7)), rotateTo(0.1, 3),
                         rotateTo(0.05, 0), call([this] { resting = true; })));
}

bool Speaker::playExitAction(std::function<void()> gone)
{
    // Taking the flag away here makes a second call fail while the first is still leaving.
    if (!std::exchange(resting, false))
        return false;
    veil->setTouchEnabled(false);
    veil->run(fadeOut(0.2));
    img_bg->run(sequence(scaleTo(0.12, 1.2), scaleTo(0.25, 0)));
    adviser->run(
        sequence(wait(0.4), ease(Ease::SineIn, moveBy(0.3, wayOut() + Vec2{0, -70})), call(std::move(gone))));
    return true;
}
