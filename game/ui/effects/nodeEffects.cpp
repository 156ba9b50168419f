/*
 * Small helpers that put nodes on the scene or dress up existing ones. The effects are children of
 * what they decorate, at its centre, and run by their own timers or actions once added.
 */
#include "game/ui/effects/nodeEffects.h"
#include "engine/time/fade.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "engine/tree/Stage.h"
#include "game/ui/UINavigationController.h"

void addWidgetToCurWindow(Ref<Node> node, Layer layer)
{
    const Ref<Node> scene = stage().scene();
    if (!scene)
        return;
    // The hook is set before the node is handed to the scene, since the pointer is moved away
    // there. Without a scene the node is never added.
    node->whenGone([&gone = *node] {
        if (isWindow(gone))
            fadeOver();
    });
    scene->addChild(std::move(node), int(layer));
}

Ref<Armature> playing(std::string_view name, Vec2 place, double scale, std::string_view movement)
{
    auto animation = make<Armature>(name);
    animation->setName(std::string(name));
    animation->setPosition(place);
    animation->setScale(scale);
    animation->play(movement);
    return animation;
}

void addGlow(Node &button, const char *animation, double everySeconds)
{
    auto glow = make<Armature>(animation);
    glow->setPosition(button.size().center());
    // The timer belongs to the glow itself, so it gets a plain pointer; a counted one would keep
    // the glow alive through its own timer.
    const auto play = [light = glow.get()] { light->play("Animation1", Play::Once); };
    play();
    glow->every(everySeconds, play);
    button.addChild(std::move(glow), 10);
}

void addHighLightSprite(Node &widget, std::string_view picture)
{
    constexpr Color grey{150, 150, 150};
    auto light = make<Sprite>(picture);
    light->setPosition(widget.size().center());
    light->setBlend(Blend::Add);
    // Black adds nothing in this blend, so the light starts and ends unseen.
    light->setColor(Black);
    light->run(sequence(tintTo(0.2, grey), tintTo(0.2, Black), vanish()));
    widget.addChild(light);
}
