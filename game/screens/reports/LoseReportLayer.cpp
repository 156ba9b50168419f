/*
 * Shows the popup for a lost battle: a top and a bottom banner slide in from 600 above and below
 * their places while the panel fades in, and three buttons each dispatch a view event and then
 * remove the popup. The constructor wires the buttons and starts the entrance. leave() slides the
 * banners out again and removes the node at the end.
 */
#include "game/screens/reports/LoseReportLayer.h"
#include "engine/widget/Widget.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"

namespace
{
constexpr std::pair<const char *, const ViewEvent<> *> advice[] = {
    {"img_equip", &event_Jump_To_Equip}, {"img_hero", &event_Jump_To_Hero}, {"img_arm", &event_Jump_To_Arm}};
constexpr double OffScreen = 600;

// It comes from so far above its place and rocks until it lies still.
ActionPtr dropIn(Node &banner, double from)
{
    // The layout's own position is the resting place, so it is read before the banner is shifted.
    const Vec2 rest = banner.position();
    banner.setPosition(rest + Vec2{0, from});
    return sequence(together(ease(Ease::SineOut, moveTo(0.3, rest)), rotateTo(0.3, 2)), rotateTo(0.1, -2),
                    rotateTo(0.1, 1), rotateTo(0.1, -1), rotateTo(0.1, 0));
}
}

LoseReportLayer::LoseReportLayer(const BattleReport &report)
    : BattlePopup("lose_pop_layer.csb", report, Sound::LoseWindown)
{
    for (const auto &[name, event] : advice)
        part<Widget>(name).onTap([this, event] {
            gViewEvent().dispatch(*event);
            removeFromParent();
        });
    playOpenAction();
}

void LoseReportLayer::playOpenAction()
{
    // Wait and fade take 0.7 together, as long as a banner's 0.3 drop and four swings of 0.1.
    panel->setOpacity(0);
    panel->run(sequence(wait(0.5), fadeIn(0.2)));
    img_top->run(sequence(dropIn(*img_top, OffScreen), call([this] { settle(); })));
    img_bottom->run(dropIn(*img_bottom, -OffScreen));
}

void LoseReportLayer::leave()
{
    BattlePopup::leave();
    panel->run(fadeOut(0.1));
    img_bottom->run(ease(Ease::SineIn, moveBy(0.4, {0, -OffScreen})));
    // The removal hangs on the 0.4 slide, which outlasts the panel's 0.1 fade.
    img_top->run(
        sequence(ease(Ease::SineIn, moveBy(0.4, {0, OffScreen})), call([this] { removeFromParent(); })));
}
