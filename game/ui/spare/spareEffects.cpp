/*
 * Runs or stops actions on whole trees of nodes, floats a line of text over the screen and lists
 * animation frames from a chosen start.
 */
#include "game/ui/spare/spareEffects.h"
#include "engine/anim/FrameAnimation.h"
#include "engine/app/Display.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "game/ui/effects/nodeEffects.h"

void runObjAction(Node &node, const std::function<std::unique_ptr<Action>()> &maker)
{
    // Walks a copy, so that a change to the children on the way doesn't upset the loop.
    for (const Ref<Node> &child : std::vector(node.children()))
        runObjAction(*child, maker);
    // The node takes the action over, so the maker has to supply a new one for each.
    node.run(maker());
}

void stopObjActions(Node &node)
{
    node.forEach([](Node &each) { each.stopActions(); });
}

void upFlutterEffect(std::string_view text)
{
    auto label = make<Label>(text, TextStyle{.size = 32, .outlineWidth = 2.5});
    label->setWidth(500);
    label->setAlignment(TextAlign::Center);
    label->setPosition(display().cx, display().cy);
    // Rising and fading share the same second, after which vanish() ends the label's life, 1.2
    // seconds after the start.
    label->run(sequence(wait(0.2),
                        together(ease(Ease::SineIn, moveBy(1, {0, 200})), ease(Ease::SineIn, fadeOut(1))),
                        vanish()));
    addWidgetToCurWindow(label, Layer::Topmost);
}

std::vector<PicturePtr> randomFrames(std::string_view pattern, int first, int count)
{
    std::vector<int> numbers;
    // Wraps only once, so first has to lie between 1 and count: 7 of 5 would give 2 to 6.
    for (int i = 0; i < count; ++i)
        numbers.push_back(first + i > count ? first + i - count : first + i);
    return framePictures(pattern, numbers);
}
