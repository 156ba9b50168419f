#include "game/ui/effects/nodeEffects.h"
#include "engine/anim/Armature.h"
#include "engine/anim/FrameAnimation.h"
#include "engine/app/Display.h"
#include "engine/text/Label.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"

void addWidgetToCurWindow(Ref<Node> node, int order)
{
    if (const Ref<Node> scene = stage().scene())
        scene->addChild(std::move(node), order);
}

void addGlow(Node &button, const char *animation, double everySeconds)
{
    auto glow = make<Armature>(animation);
    glow->setPosition(button.size().center());
    const auto play = [light = glow.get()] { light->play("Animation1", Play::Once); };
    play();
    glow->every(everySeconds, play);
    button.addChild(std::move(glow), 10);
}

void runObjAction(Node &node, const std::function<std::unique_ptr<Action>()> &maker)
{
    for (const Ref<Node> &child : std::vector(node.children()))
        runObjAction(*child, maker);
    node.run(maker());
}

void stopObjActions(Node &node)
{
    node.forEach([](Node &each) { each.stopActions(); });
}

void addHighLightSprite(Node &widget, std::string_view picture)
{
    constexpr Color grey{150, 150, 150};
    auto light = make<Sprite>(picture);
    light->setPosition(widget.size().center());
    light->setBlend(Blend::Add);
    light->setColor(Black);
    light->run(sequence(tintTo(0.2, grey), tintTo(0.2, Black), vanish()));
    widget.addChild(light);
}

void upFlutterEffect(std::string_view text)
{
    constexpr int topmost = 999;
    auto label = make<Label>(text, TextStyle{.size = 32, .outlineWidth = 2.5});
    label->setWidth(500);
    label->setAlignment(TextAlign::Center);
    label->setPosition(display().cx, display().cy);
    label->run(sequence(wait(0.2),
                        together(ease(Ease::SineIn, moveBy(1, {0, 200})), ease(Ease::SineIn, fadeOut(1))),
                        vanish()));
    addWidgetToCurWindow(label, topmost);
}

std::vector<PicturePtr> randomFrames(std::string_view pattern, int first, int count)
{
    std::vector<int> numbers;
    for (int i = 0; i < count; ++i)
        numbers.push_back(first + i > count ? first + i - count : first + i);
    return framePictures(pattern, numbers);
}
