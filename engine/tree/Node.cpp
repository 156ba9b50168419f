/*
 * Keeps a tree of nodes and takes it through entering and leaving the scene, time, touch and
 * drawing. A parent holds its children by Ref while a child points back with a plain pointer, so
 * addChild(), removeFromParent() and the destructor keep the two in step. Callbacks may change the
 * tree or the actions, so enter(), exit(), cleanup() and step() loop over copies. visit() hands
 * transform, opacity and grey down from parent to child.
 */
#include "engine/tree/Node.h"
#include "engine/base/Listeners.h"
#include "engine/time/Scheduler.h"
#include "engine/time/smooth.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include <algorithm>

struct Node::Running {
    ActionPtr action;
    int tag;
    // Cleared when the action is stopped, since step() may still hold it in its copy of the list.
    bool wanted = true;
};

Node::Node() = default;

Node::~Node()
{
    // A child that someone else still holds outlives its parent and must not point to it any more.
    for (const Ref<Node> &child : below)
        child->above = nullptr;
    for (const auto &farewell : farewells)
        guarded(farewell);
}

// --- Place

Affine Node::toParent() const
{
    Affine result = Affine::turned(turn, stretch);
    // The anchor is to land on the position, so the corner is the position less the turned and
    // scaled way to the anchor. Size 100 by 40, anchor 0.5, 0.5, scale 2 and position 200, 100
    // without a turn: 200 - 100 and 100 - 40 put the corner at 100, 60.
    const Vec2 corner = place - result * Vec2{pin.x * extent.width, pin.y * extent.height};
    result.x = corner.x, result.y = corner.y;
    return result;
}

Affine Node::toWorld() const
{
    Affine result = toParent();
    for (const Node *node = above; node; node = node->above)
        result = node->toParent() * result;
    return result;
}

bool Node::covers(Vec2 world) const
{
    const Affine place = toWorld();
    const bool isFlat = place.a * place.d == place.b * place.c; // every point would be its corner
    return !isFlat && reach().contains(place.inverse() * world);
}

// --- Tree

void Node::addChild(Ref<Node> child, int order)
{
    if (!child || child.get() == this)
        return;
    child->removeFromParent(false);
    child->above = this;
    child->depth = order;
    below.push_back(child);
    unsorted = true;
    if (running)
        child->enter();
}

void Node::removeFromParent(bool clean)
{
    if (!above)
        return;
    // The parent's Ref may be the last one, so this one keeps the node alive through the rest of
    // the method.
    const Ref<Node> self(this);
    Node *parent = std::exchange(above, nullptr);
    std::erase(parent->below, self);
    if (running)
        exit();
    if (!clean)
        return;
    cleanup();
    stage().outlive(self);
}

void Node::removeAllChildren(bool clean)
{
    const auto all = below;
    for (const Ref<Node> &child : all)
        child->removeFromParent(clean);
}

void Node::setOrder(int order)
{
    depth = order;
    if (above)
        above->unsorted = true;
}

void Node::sortChildren()
{
    if (!unsorted)
        return;
    unsorted = false;
    std::ranges::stable_sort(below, {}, [](const Ref<Node> &child) { return child->depth; });
}

std::vector<Ref<Node>> Node::drawnOrder()
{
    sortChildren();
    return below;
}

Node *Node::childByTag(int number) const
{
    for (const Ref<Node> &child : below)
        if (child->mark == number)
            return child.get();
    return nullptr;
}

void Node::addStandIn(std::string_view missing, Ref<Node> standIn)
{
    logOnce("the layout \"" + title + "\" has no part \"" + std::string(missing) + "\"");
    standIn->setName(std::string(missing));
    // The part stands inside an unseen node, so it stays out of sight even if the page calls
    // setVisible(true) on it.
    const auto unseen = make<Node>(); // whatever the page does with the part
    unseen->setVisible(false);
    unseen->addChild(std::move(standIn));
    addChild(unseen);
}

void Node::forEach(const std::function<void(Node &)> &visitor)
{
    visitor(*this);
    const auto all = below;
    for (const Ref<Node> &child : all)
        child->forEach(visitor);
}

void Node::enter()
{
    running = true;
    watchFrames();
    onEnter();
    const auto all = below;
    // onEnter() or an earlier child may have removed this one, taken the whole tree out or,
    // through addChild(), entered it already.
    for (const Ref<Node> &child : all)
        if (running && child->above == this && !child->running)
            child->enter();
}

void Node::exit()
{
    const auto all = below;
    for (const Ref<Node> &child : all)
        if (child->running)
            child->exit();
    running = false;
    frames.end();
    onExit();
}

void Node::cleanup()
{
    onCleanup();
    stopActions();
    std::exchange(kept, {});
    // Taken out of the list before the calls, so that neither a second clean-up nor the destructor
    // calls them again.
    for (const auto &farewell : std::exchange(farewells, {}))
        guarded(farewell);
    const auto all = below;
    for (const Ref<Node> &child : all)
        child->cleanup();
}

// --- Time

void Node::run(std::unique_ptr<Action> action, int tag)
{
    // acting stays true until the stage has looked at the node again, so the node is put on the
    // stage's list once, however many actions it runs.
    if (!std::exchange(acting, true))
        stage().acts(*this);
    actions.push_back(std::make_shared<Running>(std::move(action), tag));
}

void Node::stopActions()
{
    for (const auto &action : actions)
        action->wanted = false;
    actions.clear();
}

void Node::stopActions(int tag)
{
    std::erase_if(actions, [tag](const auto &action) {
        if (action->tag == tag)
            action->wanted = false;
        return action->tag == tag;
    });
}

bool Node::isActing(int tag) const
{
    return std::ranges::any_of(actions, [tag](const auto &action) { return action->tag == tag; });
}

void Node::step(double seconds)
{
    constexpr double Scenery = 60; // seconds: what takes longer goes on for ever, or nearly so
    const auto now = actions;      // an action may start or stop others
    for (const auto &each : now) {
        if (!each->wanted)
            continue;
        if (each->action->length() < Scenery)
            keepSmooth();
        bool ended = true; // so is one that fails
        guarded([&] { ended = each->action->step(*this, seconds).has_value(); });
        if (ended)
            std::erase(actions, each);
    }
}

void Node::every(double seconds, std::function<void()> callback)
{
    keep(scheduler().every(seconds, heldBy(this, std::move(callback))));
}

void Node::everyFrame(std::function<void(double)> callback)
{
    keep(scheduler().everyFrame(heldBy(this, std::move(callback))));
}

void Node::after(double seconds, std::function<void()> callback)
{
    keep(scheduler().after(seconds, heldBy(this, std::move(callback))));
}

void Node::keep(Subscription subscription)
{
    // Timers that have run out leave here, else a node that calls after() again and again would
    // gather them.
    std::erase_if(kept, [](const Subscription &each) { return !each.active(); });
    kept.push_back(std::move(subscription));
}

void Node::whenGone(std::function<void()> callback)
{
    farewells.push_back(std::move(callback));
}

void Node::whileShown(std::function<void(double)> callback)
{
    eachFrame = std::move(callback);
    if (running)
        watchFrames();
}

void Node::watchFrames()
{
    if (eachFrame)
        frames = scheduler().everyFrame(eachFrame);
}

// --- Touch

void Node::onTouch(std::function<bool(TouchPhase, const Touch &)> callback)
{
    listener = std::move(callback);
    touchable = bool(listener);
}

bool Node::touch(TouchPhase phase, const Touch &touch)
{
    const auto held = listener; // it may be replaced by its own call
    // Without a listener a touch-enabled node takes the touch, and so shields what is behind it
    // unless it passes touches on.
    return !held || held(phase, touch);
}

bool Node::turnWheel(Vec2, Vec2)
{
    return false;
}

// --- Look

void Node::setOpacity(double from0to255)
{
    alpha = std::clamp(from0to255, 0.0, 255.0);
}

void Node::visit(Canvas &canvas, const Look &from)
{
    if (!visible)
        return;
    // Additive blending asked for by the caller wins over the node's own, and grey holds from the
    // first grey node downwards.
    Look look{from.at * toParent(), tint * from.color, from.blend == Blend::Add ? Blend::Add : blend,
              grey || from.grey};
    // An alpha of 200 under an opacity of 127 gives 99.6, and the added 0.5 makes that 100 rather
    // than 99.
    if (alpha < 255)
        look.color.a = std::uint8_t(look.color.a * alpha / 255 + 0.5);
    if (below.empty()) {
        if (look.color.a)
            draw(canvas, look);
        return;
    }
    Look inner = look;
    // Children get opacity but no tint; with cascading off they start at 255 again, whatever the
    // ancestors had.
    inner.color = White.withAlpha(cascadeOpacity ? look.color.a : 255);
    inner.blend = from.blend;

    const bool clipping = clips();
    if (clipping) {
        const Rect shown = reach();
        const double right = shown.x + shown.width, top = shown.y + shown.height;
        // Four corners rather than a Rect, for a turned node's box isn't upright on the canvas.
        // Pushed before the node's own drawing, so that is clipped too.
        canvas.pushClip(look.at, {{shown.x, shown.y}, {right, shown.y}, {right, top}, {shown.x, top}});
    }
    sortChildren();
    // Children of an order below 0 stand behind their parent.
    for (const Ref<Node> &child : below) {
        if (child->depth >= 0)
            break;
        child->visit(canvas, inner);
    }
    // With opacity 0 only the node's own drawing is left out: its children may still be opaque
    // when cascading is off.
    if (look.color.a)
        draw(canvas, look);
    drawChildren(canvas, inner);
    if (clipping)
        canvas.popClip();
}

void Node::drawChildren(Canvas &canvas, const Look &look)
{
    for (const Ref<Node> &child : below)
        if (child->depth >= 0)
            child->visit(canvas, look);
}
