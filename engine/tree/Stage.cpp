/*
 * Runs the scene that is shown: lets time pass for it, draws it and finds the nodes that touches
 * and the mouse wheel are meant for. A touch that begins goes through the tree from front to back
 * and gathers its receivers, which then get the rest of it unless a node around them claims it.
 * Callbacks may remove nodes or change scenes, so nodes are held by Ref while they are called, and
 * cleaned-up ones wait in gone, as a rule until the next advance().
 */
#include "engine/tree/Stage.h"
#include "engine/app/Display.h"
#include "engine/base/Log.h"
#include "engine/time/Scheduler.h"
#include <ranges>

Stage &stage()
{
    static Stage instance;
    return instance;
}

void Stage::show(Ref<Node> scene)
{
    if (scene)
        logLine("scene " + scene->name());
    // First, while the old scene still runs: deliver() passes over nodes that don't.
    cancelTouches();
    if (const Ref<Node> before = std::exchange(current, std::move(scene))) {
        before->exit();
        before->cleanup();
        outlive(before);
    }
    if (current)
        current->enter();
    else
        std::exchange(gone, {});
}

void Stage::advance(double seconds)
{
    // The list is emptied before the nodes go, as their farewells may remove others and so add to
    // it.
    std::exchange(gone, {});
    scheduler().advance(seconds);
    const auto now = std::exchange(acting, {});
    acting.reserve(now.size());
    for (const Weak<Node> &each : now) {
        const Ref<Node> node = each.lock();
        if (!node)
            continue;
        // A node outside the scene isn't stepped but stays listed, so its actions go on when it
        // comes back.
        if (node->isRunning())
            node->step(seconds);
        node->acting = !node->actions.empty();
        if (node->acting)
            acting.push_back(each);
    }
}

void Stage::draw(Canvas &canvas, const Affine &toPixels)
{
    if (const Ref<Node> scene = current)
        scene->visit(canvas, {toPixels, White});
}

// Rather than in a border of a wider or higher window, where nodes may wait unseen.
static bool isOnScreen(Vec2 point)
{
    return Rect{0, 0, display().width, display().height}.contains(point);
}

void Stage::touch(TouchPhase phase, int number, Vec2 point)
{
    if (phase == TouchPhase::Began) {
        if (!isOnScreen(point))
            return;
        if (typing.isOpen() && !typing.input()->place().contains(point))
            typing.close();
        Finger finger{{number, point, point, point}, {}};
        touchListeners.tell({phase, finger.touch});
        if (const Ref<Node> scene = current)
            begin(*scene, finger);
        // Entered before the nodes around are asked, so that fingersOn() counts this finger
        // already, and again afterwards since a claim changes the receivers.
        fingers[number] = finger;
        guarded([&] { offer(finger, phase); });
        fingers[number] = std::move(finger);
        return;
    }
    const auto found = fingers.find(number);
    if (found == fingers.end())
        return;
    // A copy, for the calls below may change fingers and make found invalid, which is why the
    // finger is looked up again by number.
    Finger finger = found->second;
    finger.touch.previous = finger.touch.point;
    finger.touch.point = point;
    if (phase == TouchPhase::Moved) {
        ++finger.touch.moves;
        found->second.touch = finger.touch;
    } else {
        fingers.erase(found);
    }
    touchListeners.tell({phase, finger.touch});
    deliver(finger, phase);
    if (phase == TouchPhase::Moved)
        if (const auto still = fingers.find(number);
            still != fingers.end() && !still->second.receivers.empty()) // else they have just lost it
            still->second.receivers = std::move(finger.receivers);
}

// From the foremost node backwards, until one takes the touch and doesn't pass it on.
bool Stage::begin(Node &node, Finger &finger)
{
    const Ref<Node> held(&node);
    const Vec2 point = finger.touch.point;
    if (!node.isVisible() || (node.clips() && !node.covers(point)))
        return false;
    // Children come before the node itself, also those of an order below 0 that are drawn behind
    // it.
    const auto children = node.drawnOrder();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (begin(**child, finger))
            return true;
    if (!node.isTouchEnabled() || !node.isRunning() || !node.covers(point))
        return false;

    bool taken = false;
    guarded([&] { taken = node.touch(TouchPhase::Began, finger.touch); });
    if (taken)
        finger.receivers.push_back(held);
    return taken && !node.passesTouches();
}

static Rect common(const Rect &one, const Rect &other)
{
    const double left = std::max(one.x, other.x), bottom = std::max(one.y, other.y);
    // Rects that don't meet give a negative width or height, which gatherTargets() rejects: 0 to
    // 100 and 120 to 170 give 100 - 120 = -20.
    return {left, bottom, std::min(one.x + one.width, other.x + other.width) - left,
            std::min(one.y + one.height, other.y + other.height) - bottom};
}

static void gatherTargets(Node &node, Rect open, std::vector<Stage::Target> &found)
{
    if (!node.isVisible())
        return;
    // The upright box around a turned node, so it may be larger than what the node covers. What
    // lies in front isn't taken off.
    const Rect reached = node.toWorld().bounds(node.reach());
    if (node.clips())
        open = common(open, reached);
    for (const Ref<Node> &child : node.drawnOrder() | std::views::reverse)
        gatherTargets(*child, open, found);
    if (!node.isTouchEnabled())
        return;
    if (const Rect place = common(open, reached); place.width > 0 && place.height > 0)
        found.push_back({&node, place});
}

std::vector<Stage::Target> Stage::targets() const
{
    std::vector<Target> found;
    constexpr double Far = 1e6;
    if (current)
        gatherTargets(*current, {-Far, -Far, 2 * Far, 2 * Far}, found);
    return found;
}

static bool isWithin(const Node *node, const Node &place)
{
    // The place itself counts as within; past the root node is null and the answer false.
    while (node && node != &place)
        node = node->parent();
    return node;
}

int Stage::fingersOn(const Node &place) const
{
    return int(std::ranges::count_if(fingers, [&](const auto &finger) {
        return std::ranges::any_of(finger.second.receivers,
                                   [&](const Ref<Node> &each) { return isWithin(each.get(), place); });
    }));
}

// Asks the receivers and all that they stand in, each once and the innermost first, who claims the touch.
void Stage::offer(Finger &finger, TouchPhase phase)
{
    std::vector<Node *> asked;
    const auto receivers = finger.receivers;
    for (const Ref<Node> &receiver : receivers)
        for (Ref<Node> node = receiver; node && node->isRunning(); node = node->parent()) {
            // Whatever this one stands in was asked along with it.
            if (std::ranges::find(asked, node.get()) != asked.end())
                break;
            asked.push_back(node.get());
            if (node->claims(phase, finger.touch))
                return handOver(finger, phase, node);
        }
}

void Stage::handOver(Finger &finger, TouchPhase phase, const Ref<Node> &claimer)
{
    const auto before = finger.receivers;
    const bool had = std::ranges::find(before, claimer) != before.end();
    if (!had)
        finger.receivers.insert(finger.receivers.begin(), claimer);
    for (const Ref<Node> &receiver : before) {
        // From the parent on, so that a claimer which had the touch already isn't cancelled
        // itself. Receivers elsewhere in the tree keep the touch.
        if (!isWithin(receiver->parent(), *claimer))
            continue;
        std::erase(finger.receivers, receiver);
        receiver->touch(TouchPhase::Cancelled, finger.touch);
    }
    // A claim at the beginning comes after begin() has told the receivers, so the claimer gets its
    // Began here. In later phases deliver() calls it right after, and its first event may be a
    // Moved.
    if (!had && phase == TouchPhase::Began)
        claimer->touch(phase, finger.touch);
}

void Stage::deliver(Finger &finger, TouchPhase phase)
{
    guarded([&] { offer(finger, phase); });
    const auto receivers = finger.receivers;
    for (const Ref<Node> &receiver : receivers)
        if (receiver->isRunning())
            guarded([&] { receiver->touch(phase, finger.touch); });
}

void Stage::cancelTouches()
{
    auto lost = fingers;
    // The fingers stay known without receivers, so their later moves reach touchListeners but no
    // node until they are lifted and set down again.
    for (auto &[number, finger] : fingers)
        finger.receivers.clear(); // it is still down
    for (auto &[number, finger] : lost)
        deliver(finger, TouchPhase::Cancelled);
}

void Stage::key(std::string_view name)
{
    // Back only closes an open keyboard; the listeners hear the next one.
    if (name == "back" && typing.isOpen())
        return typing.close();
    keyListeners.tell(name);
}

// True when nothing behind the node may have the wheel any more.
static bool wheelEndsAt(Node &node, Vec2 point, Vec2 notches)
{
    const Ref<Node> held(&node);
    if (!node.isVisible() || (node.clips() && !node.covers(point)))
        return false;
    const auto children = node.drawnOrder();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (wheelEndsAt(**child, point, notches))
            return true;
    if (!node.isTouchEnabled() || !node.covers(point))
        return false;
    // The foremost node under the pointer asks its way up to the root. If none wants the wheel,
    // the node still keeps it from those behind, unless it passes touches on.
    for (Ref<Node> each = held; each; each = each->parent())
        if (each->turnWheel(point, notches))
            return true;
    return !node.passesTouches();
}

void Stage::turnWheel(Vec2 point, Vec2 notches)
{
    if (const Ref<Node> scene = current; scene && isOnScreen(point))
        guarded([&] { wheelEndsAt(*scene, point, notches); });
}
