#pragma once
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "engine/base/Subscription.h"
#include "engine/draw/Canvas.h"
#include "engine/tree/Touch.h"
#include <functional>
#include <memory>
#include <string>
#include <vector>

class Action;

// Everything on the screen is a node. A node stands in its parent's space, whose origin is the parent's
// lower left corner; the parent owns it. Removing a node is harmless at any moment, also twice and also
// inside its own callback: it lives on until the next frame.
class Node : public Counted
{
public:
    Node();

    // --- Place. The anchor (0 to 1) is the point of the node that stands at its position and that it
    // turns and grows about.
    void setPosition(Vec2 point) { place = point; }
    void setPosition(double x, double y) { setPosition({x, y}); }
    Vec2 position() const { return place; }
    void setAnchor(Vec2 point) { pin = point; }
    void setAnchor(double x, double y) { setAnchor({x, y}); }
    Vec2 anchor() const { return pin; }
    virtual void setSize(Size size) { extent = size; }
    void setSize(double width, double height) { setSize(Size{width, height}); }
    Size size() const { return extent; }
    double width() const { return extent.width; }
    double height() const { return extent.height; }
    void setScale(double both) { setScale({both, both}); }
    void setScale(Vec2 factor) { stretch = factor; }
    Vec2 scale() const { return stretch; }
    void setRotation(double degreesClockwise) { turn = degreesClockwise; }
    double rotation() const { return turn; }

    // --- Look. Opacity is handed down to the children unless that is switched off; colour isn't.
    void setVisible(bool shown) { visible = shown; }
    bool isVisible() const { return visible; }
    void setOpacity(double from0to255);
    double opacity() const { return alpha; }
    void setCascadeOpacity(bool on) { cascadeOpacity = on; }
    virtual void setColor(Color color) { tint = color; }
    Color color() const { return tint; }
    void setBlend(Blend way) { blend = way; }
    // Without colours, with everything below.
    void setGrey(bool on) { grey = on; }
    bool isGrey() const { return grey; }

    // --- Tree. Children with a higher order are drawn later, equal ones as they came.
    void addChild(Ref<Node>, int order = 0);
    // Without clean-up the node keeps its timers, actions and state, to come back later.
    void removeFromParent(bool cleanup = true);
    void removeAllChildren(bool cleanup = true);
    // Ends its timers, actions and listeners: for a node that was taken out to come back later, and won't.
    void cleanup();
    void setOrder(int);
    int order() const { return depth; }
    Node *parent() const { return above; }
    const std::vector<Ref<Node>> &children() const { return below; }
    bool isRunning() const { return running; } // in the scene that is shown

    void setName(std::string text) { title = std::move(text); }
    const std::string &name() const { return title; }
    void setTag(int number) { mark = number; }
    int tag() const { return mark; }
    Node *childByTag(int) const;
    // This node or the first below it that bears the name, each child's subtree before the next child.
    template <class T = Node>
    T *find(std::string_view name)
    {
        T *own = title == name ? dynamic_cast<T *>(this) : nullptr;
        for (auto child = below.begin(); !own && child != below.end(); ++child)
            own = (*child)->template find<T>(name);
        return own;
    }
    // The same for what belongs there: for a part that is missing, which is logged, an unseen one stands in.
    template <class T = Node>
    T &part(std::string_view name)
    {
        if (T *found = find<T>(name))
            return *found;
        const Ref<T> standIn = make<T>();
        addStandIn(name, standIn);
        return *standIn;
    }
    // Every node of the tree, parents first.
    void forEach(const std::function<void(Node &)> &);

    // --- Spaces. The world is the scene's space.
    Affine toParent() const;
    Affine toWorld() const;
    Vec2 worldPoint(Vec2 own) const { return toWorld() * own; }
    Vec2 ownPoint(Vec2 world) const { return toWorld().inverse() * world; }
    Rect worldBox() const { return toWorld().bounds({0, 0, extent.width, extent.height}); }
    virtual bool covers(Vec2 world) const;

    // --- Time. All of it ends with the node's clean-up.
    void run(std::unique_ptr<Action>, int tag = 0);
    void stopActions();
    void stopActions(int tag);
    bool isActing(int tag = 0) const;
    void every(double seconds, std::function<void()>);
    void everyFrame(std::function<void(double seconds)>);
    void after(double seconds, std::function<void()>);
    // Keeps a subscription as long as the node is in use.
    void keep(Subscription);
    // Calls back once, when the node is cleaned up or merely let go.
    void whenGone(std::function<void()>);
    // Every frame in which the node is in the scene that is shown. It stays so through a clean-up.
    void whileShown(std::function<void(double seconds)>);

    // --- Touch. The foremost node that takes the beginning of a touch has all the rest of it. Nodes
    // behind it see the touch only when it is passed on.
    void setTouchEnabled(bool on) { touchable = on; }
    bool isTouchEnabled() const { return touchable; }
    void setPassTouches(bool on) { passing = on; }
    bool passesTouches() const { return passing; }
    // The listener answers, when a touch begins, whether it takes it.
    void onTouch(std::function<bool(TouchPhase, const Touch &)>);
    virtual bool touch(TouchPhase, const Touch &);
    // Asked about every event of a touch that this node or one below it has taken, the innermost first. True
    // takes the touch over, and those below see it cancelled. This is how a list scrolls though the finger
    // went down on one of its buttons.
    virtual bool claims(TouchPhase, const Touch &) { return false; }
    // The mouse wheel was turned over this node or one below it, or fingers stroked a touchpad: so far to the
    // right and upwards. True when that was meant for this node; else the ones that it stands in are asked.
    virtual bool turnWheel(Vec2 world, Vec2 notches);

    // --- For the stage.
    void visit(Canvas &, const Look &);
    void step(double seconds);
    virtual bool clips() const { return false; }
    // What it covers and, if it clips, shows of its children.
    virtual Rect reach() const { return {0, 0, extent.width, extent.height}; }
    std::vector<Ref<Node>> drawnOrder();

protected:
    ~Node() override;

    virtual void draw(Canvas &, const Look &) {}
    virtual void drawChildren(Canvas &, const Look &);
    virtual void onEnter() {}
    virtual void onExit() {}
    virtual void onCleanup() {}

private:
    friend class Stage;
    struct Running;

    void enter();
    void exit();
    void sortChildren();
    void watchFrames();
    void addStandIn(std::string_view name, Ref<Node>);

    Vec2 place, pin, stretch{1, 1};
    Size extent;
    double turn = 0, alpha = 255;
    Color tint;
    Blend blend = Blend::Normal;
    bool visible = true, grey = false, cascadeOpacity = true;
    bool running = false, acting = false, touchable = false, passing = false, unsorted = false;

    Node *above = nullptr;
    std::vector<Ref<Node>> below;
    int depth = 0, mark = 0;
    std::string title;

    std::vector<std::shared_ptr<Running>> actions;
    std::vector<Subscription> kept;
    std::vector<std::function<void()>> farewells;
    std::function<void(double)> eachFrame;
    Subscription frames;
    std::function<bool(TouchPhase, const Touch &)> listener;
};
