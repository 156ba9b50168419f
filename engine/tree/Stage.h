#pragma once
#include "engine/base/Listeners.h"
#include "engine/tree/Keyboard.h"
#include "engine/tree/Node.h"
#include <functional>
#include <map>
#include <string_view>
#include <vector>

// What the player sees and touches: the running scene, its time and its input.
class Stage
{
public:
    // Ends the scene before, with its clean-up.
    void show(Ref<Node> scene);
    Node *scene() const { return current.get(); }

    void advance(double seconds);
    void draw(Canvas &, const Affine &toPixels);
    // When its window last came to the front, if anybody tells: before, it may have been behind another one.
    double inFrontSince = -1;

    // A finger went down, moved, went up or was lost, at a point of the scene.
    void touch(TouchPhase, int finger, Vec2 point);
    void cancelTouches();
    // Tells of each touch before any node hears of it.
    [[nodiscard]] Subscription onTouch(std::function<void(const std::pair<TouchPhase, Touch> &)> callback)
    {
        return touchListeners.add(std::move(callback));
    }
    // What takes touches, the foremost first, and the part of the scene in which it does.
    struct Target {
        Node *node;
        Rect place;
    };
    std::vector<Target> targets() const;
    bool isDown(int finger) const { return fingers.contains(finger); }
    // On this node or on what stands in it.
    int fingersOn(const Node &) const;
    // Keys are told when they are released: "back", "menu" or their own name. The back key closes an open
    // keyboard first.
    void key(std::string_view name);
    [[nodiscard]] Subscription onKey(std::function<void(std::string_view name)> callback)
    {
        return keyListeners.add(std::move(callback));
    }
    // Goes to the foremost node under the pointer, as a touch does.
    void turnWheel(Vec2 point, Vec2 notches);

    Keyboard &keyboard() { return typing; }

    // For nodes: their actions go on while they are in the scene.
    void acts(Node &node) { acting.emplace_back(&node); }
    // One that is taken away lives until the next frame: the callback that did it may be its own, or that of
    // something in it.
    void outlive(Ref<Node> node) { gone.push_back(std::move(node)); }

private:
    struct Finger {
        Touch touch;
        std::vector<Ref<Node>> receivers;
    };
    bool begin(Node &, Finger &);
    void offer(Finger &, TouchPhase);
    void handOver(Finger &, TouchPhase, const Ref<Node> &claimer);
    void deliver(Finger &, TouchPhase);

    Ref<Node> current;
    std::vector<Weak<Node>> acting;
    std::vector<Ref<Node>> gone;
    std::map<int, Finger> fingers;
    Listeners<std::pair<TouchPhase, Touch>> touchListeners;
    Listeners<std::string_view> keyListeners;
    Keyboard typing;
};

Stage &stage();
