/*
 * Holds the movements that full-screen news shares: loading the layout, turning its light,
 * colouring its glow, and springing cards in and out. A subclass calls load() first, starts its
 * movements and calls settle() when they have ended. Until then close() does nothing, whether it
 * comes from a tap, the back key or the countdown; afterwards it starts the subclass's leave().
 */
#include "game/ui/effects/Celebration.h"
#include "engine/text/Label.h"
#include "engine/time/smooth.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/rules/goods/frames.h"
#include <algorithm>

void Celebration::load(const char *layout, const char *sound)
{
    UseCSBFile(layout);
    Panel &veil = part<Panel>("panel_veil");
    veil.setPressFeedback(false);
    veil.onTap([this] { close(); });
    everyFrame([](double) { keepSmooth(); });
    constexpr double SecondsRound = 12; // slow enough for people who can't bear flashes
    // The light is optional: a layout without it still works.
    if (Node *light = find("img_light"))
        light->run(forever(rotateBy(SecondsRound, 360)));
    if (sound)
        playSoundDeffect(sound);
}

void Celebration::closeOnBack()
{
    gViewEvent().addBackSecondEventView(this, [this] { close(); });
}

void Celebration::shineFor(std::int64_t ObjectID)
{
    constexpr const char *lights[] = {"reward_glow.png", "reward_glow_green.png", "reward_glow_blue.png",
                                      "reward_glow_purple.png"};
    // Only ever rises, so the order of calls doesn't matter: qualities 1, 3 and 2 end with 3, the
    // purple glow. A quality of 4 or more is past the end of the list and takes the first picture.
    best = std::max(best, qualityOf(ObjectID));
    part<Sprite>("img_glow").setPicture(lights[best < int(std::size(lights)) ? best : 0]); // or gold
}

void Celebration::close()
{
    // Clears the flag as it reads it, so a second tap during the way out doesn't start leave()
    // again.
    if (std::exchange(isStill, false))
        leave();
}

void Celebration::closeAfter(int seconds, Label &label)
{
    label.setText(i18n("touch_remove_tip", {{"time", seconds}}));
    // Calls itself once a second: from 3 the label shows 3, 2, 1 and 0, and close() follows a
    // second after the 0. The label is held by reference and must live as long as the countdown.
    after(1, [this, seconds, &label] { seconds > 0 ? closeAfter(seconds - 1, label) : close(); });
}

void Celebration::springUp(Node &card, std::function<void()> then)
{
    card.setScale(0);
    // Grows to 1.2 and settles at 1 after 0.55 seconds, whatever scale the card had before.
    card.run(sequence(ease(Ease::SineIn, scaleTo(0.4, 1.2)), ease(Ease::SineOut, scaleTo(0.15, 1)),
                      call(std::move(then))));
}

void Celebration::springAway(Node &card)
{
    // Only the card shrinks, but at the end the whole celebration is removed with it.
    card.run(sequence(ease(Ease::SineOut, scaleTo(0.15, 1.1)), ease(Ease::SineIn, scaleTo(0.35, 0)),
                      call([this] { removeFromParent(); })));
}

void Celebration::popIn(Node &thing, double delay, std::function<void()> then)
{
    // Keeps the scale from the layout to come back to: a thing at 0.5 grows to 0.7 and returns to
    // 0.5. Only x is read, so both directions end with the same scale.
    const double scale = thing.scale().x;
    thing.setScale(0);
    // The check is needed because calling an empty std::function throws, and then is empty by
    // default.
    thing.run(sequence(wait(delay), scaleTo(0.2, scale + 0.2), scaleTo(0.1, scale), call([then] {
                           if (then)
                               then();
                       })));
}

Ref<Particles> Celebration::sparks(const char *name, Vec2 place)
{
    auto particles = make<Particles>(name);
    particles->setPosition(place);
    return particles;
}
