#include "game/screens/tutorial/guideOverlays.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/rules/tutorial/guideOrder.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/tutorial/GuideHole.h"
#include "game/screens/tutorial/GuideLayers.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>
#include <vector>

namespace
{
constexpr double Patience = 15, AfterDrop = 3, LeaveTime = 1, WindowTime = 1.5;
std::vector<Weak<Node>> rewards;
constexpr const char *WaitLayer = "waitLayer", *SkipLabel = "skipLabel", *Dialogue = "dialogueLayer",
                     *Shade = "shadeLayer", *Delay = "delayLayer", *DAndS = "dAndSLayer";

Node *overlay(std::string_view name)
{
    for (const Ref<Node> &child : stage().scene()->children())
        if (child->name() == name)
            return child.get();
    return nullptr;
}

template <class Overlay>
Overlay &add(Ref<Overlay> made, const char *name, Layer layer = Layer::Guide)
{
    made->setName(name);
    addWidgetToCurWindow(made, layer);
    return *made;
}

void takeAway(std::initializer_list<const char *> names)
{
    for (const char *name : names)
        while (Node *layer = overlay(name))
            layer->removeFromParent();
}

// The forge's guide hands the player his first piece, and is as little to be missed as the main line.
bool mayBeSkipped(newGuideID guide)
{
    return !isMainLine(guide) && guide != op_Forge;
}

// A window that the guide has opened goes with it: it may have no cross.
void skip()
{
    newGuideMgr().skipGuide();
    gViewEvent().backToWindow();
}

void addSkipLabel()
{
    if (overlay(SkipLabel))
        return;
    Node &label = add(layouts().make("guide_skip.csb"), SkipLabel, Layer::GuideSkip);
    label.part<Button>("btn_skip").onTap(skip);
}

// The guides of the main line set out from the city, wherever the last one was left.
void goToCity()
{
    if (UINavigationController *pages = gNavigationController()) {
        pages->popToRootViewController();
        pages->EnterMainHome(nullptr);
    }
}

void begin(const NewGuideMgr &guides)
{
    takeAway({WaitLayer, SkipLabel, Dialogue, Shade, Delay, DAndS});
    if (isMainLine(guides.guide()) && guides.stepNumber() == 0)
        goToCity();
    if (mayBeSkipped(guides.guide()))
        addSkipLabel();
}

void showDialogue(const GuideStep &step)
{
    auto *speaker = static_cast<GuideDialogueLayer *>(overlay(Dialogue));
    (speaker ? *speaker : add(make<GuideDialogueLayer>(step.type), Dialogue)).runAction(step);
}

void showRequest(const GuideStep &step)
{
    auto *adviser = static_cast<GuideDAndSLayer *>(overlay(DAndS));
    (adviser ? *adviser : add(make<GuideDAndSLayer>(), DAndS)).runAction(step);
}

void showModel(const GuideStep &step)
{
    switch (step.model) {
    case model_dialogue:
        return showDialogue(step);
    case model_shade:
        return void(add(make<GuideShadeLayer>(step), Shade));
    case model_d_and_s:
        return showRequest(step);
    case model_delay:
        return void(add(make<GuideDelayLayer>(step), Delay));
    default:
        return addWaitLayer(step.isSwallow || step.model == model_move);
    }
}

// A grey button is nothing to tap: nobody is wounded, or there is nothing to pay with.
bool isThere(const GuideStep &step)
{
    const std::optional<GuideTarget> target = guideTarget();
    const auto *button = target ? dynamic_cast<const Widget *>(target->widget) : nullptr;
    return target && (step.model == model_delay || !button || button->isEnabled());
}

// A page that starts its guide isn't on the screen yet: it gets a moment to show the widget.
void showIfThere(const GuideStep &step)
{
    addWaitLayer(true);
    overlay(WaitLayer)->after(0.1, [&step] {
        removeWaitLayer();
        if (isThere(step))
            showModel(step);
        else if (step.model == model_delay)
            newGuideMgr().doNextStep();
        else if (step.key)
            showDialogue(step);
        else
            newGuideMgr().passOver(isSeen);
    });
}

// An open page covers the city and the map with all their bars, but no window and no flying reward.
bool liesUnderPage(const Node &part)
{
    const UINavigationController *pages = gNavigationController();
    const Node *node = pages && pages->GetLayerLength() > 0 ? &part : nullptr;
    while (node && node != pages && node != gMainLayer())
        node = node->parent();
    return node && node != pages;
}

// A page closes with the answer to its order. Without one, what comes next may lie under it.
void uncoverTarget()
{
    const std::optional<GuideTarget> target = guideTarget();
    if (target && liesUnderPage(*target->widget))
        gNavigationController()->popToRootViewController();
}

void showStep(const GuideStep &step)
{
    removeWaitLayer();
    if (step.model != model_wait)
        stage().cancelTouches(); // a finger that is down meant what the guide covers now
    const bool isDark = step.isMask || step.model == model_dialogue;
    if (isDark && seesReward()) {
        addWaitLayer(true);
        return overlay(WaitLayer)->after(0.3, [&step] { showStep(step); });
    }
    const bool hasGoneBack = step.place == GuidePlace::BackButton && looksAtCity();
    if ((step.isOptional || hasGoneBack) && !isThere(step))
        showIfThere(step);
    else
        showModel(step);
}
}

void showGuide(GuideCue cue)
{
    if (!stage().scene())
        return;
    switch (cue) {
    case GuideCue::Began:
        return begin(newGuideMgr());
    case GuideCue::Stepped:
        return showStep(newGuideMgr().step());
    case GuideCue::Overtaken:
        return takeAway({DAndS});
    case GuideCue::Ended:
        return takeAway({WaitLayer, SkipLabel, Dialogue, Shade, Delay, DAndS});
    }
}

void letSee(Node &reward)
{
    std::erase_if(rewards, [](const Weak<Node> &before) { return !before; });
    rewards.emplace_back(&reward);
}

bool seesReward()
{
    return std::ranges::any_of(rewards, [](const Weak<Node> &reward) {
        return reward && isSeen(*reward.get()) && !liesUnderPage(*reward.get());
    });
}

void addWaitLayer(bool isSwallow)
{
    if (overlay(WaitLayer))
        return;
    Node &layer = add(make<Node>(), WaitLayer, Layer::GuideWait);
    layer.setSize(display().size);
    // A window that is still there after the guide's own would have opened is the player's to close.
    layer.onTouch([opened = scheduler().now() + WindowTime](TouchPhase, const Touch &) {
        return scheduler().now() < opened || !foremostWindow();
    });
    layer.setTouchEnabled(isSwallow);
    // What it waits for may have gone down with the line, also while the adviser left: then it shows soon
    // after the line is back. First the server says what is done, so that nobody pays for it twice, nor
    // misses a lesson while the line is only silent.
    layer.everyFrame([began = scheduler().now(), asked = 0.0](double) mutable {
        const double now = scheduler().now(), back = global().lastLogin;
        const double ends = back > began - LeaveTime ? back + AfterDrop : began + Patience;
        if (now < ends)
            return;
        if (foremostWindow()) {
            if (newGuideMgr().step().model == model_wait)
                takeAway({DAndS}); // who has stayed for the answer asks for a tap, but her hand has gone
            return;
        }
        if (asked < std::max(ends, now - Patience)) { // a server may fail to answer
            asked = now;
            newGuideMgr().RequestNewGuideData();
        } else if (newGuideMgr().lastTold() > asked) {
            newGuideMgr().findWay(isSeen);
            uncoverTarget();
        }
    });
}

void removeWaitLayer()
{
    takeAway({WaitLayer});
}
