/*
 * Puts guide steps on the screen as layers with speech, with a hole over a widget, or with both.
 * The hole reports its box through a callback, by which a layer hides and waits while there is no
 * widget, or moves the bubble aside. When the player has tapped or the time is up, the layer hands
 * control back to newGuideMgr, directly or through leave.
 */
#include "game/screens/tutorial/GuideLayers.h"
#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "game/core/text/I18n.h"
#include "game/screens/tutorial/GuideHole.h"
#include "game/screens/tutorial/guideOverlays.h"

namespace
{
void swallowTouches(Node &layer)
{
    layer.setSize(display().size);
    layer.setTouchEnabled(true);
}

// A step whose widget isn't there waits for it, as any step that waits.
void showOrWait(Node &layer, bool hasWidget)
{
    layer.setVisible(hasWidget);
    if (hasWidget)
        removeWaitLayer();
    else
        addWaitLayer(true);
}
}

GuideDialogueLayer::GuideDialogueLayer(GuideFigure figure) : GuideSpeaker(figure)
{
    veil->onTap([this] {
        if (!isOpen())
            return;
        if (isClose)
            leave();
        else
            newGuideMgr().doNextStep();
    });
}

void GuideDialogueLayer::runAction(const GuideStep &step)
{
    isClose = step.isClose;
    speak(step.key, i18n("guide_skips"));
}

GuideShadeLayer::GuideShadeLayer(const GuideStep &step)
{
    if (!step.isPierce)
        swallowTouches(*this);
    auto hole =
        make<GuideHole>(step, [this](std::optional<Rect> box) { showOrWait(*this, box.has_value()); });
    hole->invite([this, delay = step.delay] { tapped(delay); });
    addChild(hole);
}

void GuideShadeLayer::tapped(double delay)
{
    const auto goOn = [this] {
        // The layer goes first, so that what tapEnded starts doesn't find it still on the screen.
        removeFromParent();
        newGuideMgr().tapEnded();
    };
    if (delay > 0)
        after(delay, goOn);
    else
        goOn();
}

GuideDAndSLayer::GuideDAndSLayer() : GuideSpeaker(GuideFigure::WOMAN)
{
    veil->setVisible(false);
}

void GuideDAndSLayer::runAction(const GuideStep &step)
{
    swallowTouches(*this);
    // The layer can be given another step while it stays, so the hole of the last one has to go.
    if (hole)
        hole->removeFromParent();
    hole = make<GuideHole>(step, [this](std::optional<Rect> box) { holeMoved(box); });
    addChild(hole, -1);
    // The finger appears only when the text can be read. `step` is held by reference until the
    // tap, so it must outlive this call.
    speak(step.key, i18n("guide_tips"), [this, &step] { hole->invite([this, &step] { tapped(step); }); });
}

void GuideDAndSLayer::holeMoved(std::optional<Rect> box)
{
    showOrWait(*this, box.has_value());
    if (box)
        keepClearOf(*box);
}

void GuideDAndSLayer::tapped(const GuideStep &step)
{
    if (step.isClose)
        return leave();
    setTouchEnabled(false); // a refusal may have to be closed while she stays
    newGuideMgr().tapEnded();
}

GuideDelayLayer::GuideDelayLayer(const GuideStep &step) : GuideSpeaker(GuideFigure::WOMAN)
{
    swallowTouches(*this);
    veil->setBackColor(Color().withAlpha(0)); // the shade round the hole is dark enough
    // Without a widget an empty box is passed on, and this layer stays visible instead of waiting.
    addChild(make<GuideHole>(step, [this](std::optional<Rect> box) { keepClearOf(box.value_or(Rect())); }),
             -1);
    if (step.delay > 0) {
        // The delay counts from when the text can be read: a delay of 2 starts the exit about 2.82
        // seconds after speak.
        speak(step.key, "",
              [this, delay = step.delay] { run(sequence(wait(delay), call([this] { leave(); }))); });
    } else {
        veil->onTap([this] { leave(); });
        speak(step.key, i18n("guide_skips"));
    }
}
