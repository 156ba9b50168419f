/*
 * Moves and zooms a larger content inside a clipped view, by finger, mouse wheel or call. The
 * offset is the inner node's position, and move() sets it and then calls moved(). claims() must
 * see a touch first: it enters the fingers in the map and marks those that hold the content, and
 * touch() drags, pinches or taps by that map. When the last holding finger goes up, letGo() makes
 * a speed of the trail. Coasts, glides and animated zooms share one subscription, motion, and
 * those that run out end in settle(), which brings the content to a permitted place.
 */
#include "engine/widget/ScrollView.h"
#include "engine/time/Scheduler.h"
#include "engine/time/smooth.h"
#include "engine/tree/Action.h"
#include "engine/tree/Stage.h"
#include <algorithm>
#include <cmath>

namespace
{

constexpr double FrameRate = 60;
constexpr double SpeedWindow = 0.1;   // the finger's speed is that of its last moments, in seconds
constexpr double FastestFlick = 6000; // in points a second
constexpr double SlowestCoast = 20;
constexpr double CaughtSpeed = 150; // a finger that stops a content as fast as this taps nothing
constexpr double PullBack = 0.5;    // the part of the finger's way that a content pulled past its end goes
constexpr double EndFriction = 0.7, SlowestOvershoot = 150;
constexpr double ReturnTime = 0.3;
constexpr double WheelWay = 120, WheelTime = 0.15; // for one notch
}

ScrollView::ScrollView()
{
    setClipping(true);
    setTouchEnabled(true);
    addChild(inner);
}

// --- Place

void ScrollView::setContentSize(Size size)
{
    const Size before = inner->size();
    if (size == before)
        return;
    inner->setSize(size);
    // Offsets count from the lower left corner, so that corner has to move for the top to stay: a
    // content that grows from 1000 to 1200 points at zoom 1 goes down by 200.
    shift({isMirrored() ? (before.width - size.width) * zoom() : 0, (before.height - size.height) * zoom()});
}

void ScrollView::setSize(Size size)
{
    const Vec2 grown{isMirrored() ? size.width - width() : 0, size.height - height()};
    Panel::setSize(size);
    shift(grown);
}

void ScrollView::shift(Vec2 by)
{
    // A content that is dragged or springing back may be outside the limits and isn't forced
    // inside here. Both ends of a running glide move along, so it goes on without a jump.
    inner->setPosition(isMoving() ? offset() + by : within(offset() + by));
    glideFrom += by;
    glideTo = within(glideTo + by);
}

Rect ScrollView::boxOf(const Node &node)
{
    return node.toParent().bounds({0, 0, node.width(), node.height()});
}

void ScrollView::putAt(Node &node, Vec2 corner)
{
    const Rect box = boxOf(node);
    node.setPosition(node.position() + corner - Vec2{box.x, box.y});
}

// A view 300 high on a content 1000 high gives -700, where the top shows, and mostOffset() gives
// 0, where the bottom shows. For a content 200 high both give 100, which pins it to the top.
Vec2 ScrollView::leastOffset() const
{
    const double x = width() - inner->width() * zoom(), y = height() - inner->height() * zoom();
    return {x > 0 && !isMirrored() ? 0 : x, y};
}

Vec2 ScrollView::mostOffset() const
{
    const Vec2 least = leastOffset();
    return {std::max(0.0, least.x), std::max(0.0, least.y)};
}

Vec2 ScrollView::within(Vec2 offset) const
{
    const Vec2 least = leastOffset(), most = mostOffset();
    return {std::clamp(offset.x, least.x, most.x), std::clamp(offset.y, least.y, most.y)};
}

void ScrollView::setOffset(Vec2 offset, double seconds)
{
    // glide() starts no motion when it takes no time, so an older one has to end here or it would
    // move the content again at the next frame.
    motion.end();
    glide(offset, seconds);
}

void ScrollView::jumpToTop(double seconds)
{
    setOffset({offset().x, leastOffset().y}, seconds);
}

void ScrollView::jumpToBottom(double seconds)
{
    setOffset({offset().x, mostOffset().y}, seconds);
}

void ScrollView::jumpToLeft(double seconds)
{
    setOffset({mostOffset().x, offset().y}, seconds);
}

void ScrollView::jumpToRight(double seconds)
{
    setOffset({leastOffset().x, offset().y}, seconds);
}

void ScrollView::reveal(const Rect &box, double seconds)
{
    // A box that is too large or reaches past the far edge is laid with its far end on that edge;
    // otherwise only a hidden near end changes the offset. In a view of 300, a box from 400 to 500
    // gives -200 at offset 0, and -400 at offset -450.
    const auto nearest = [](double offset, double low, double high, double view) {
        return high - low > view || high + offset > view ? view - high : std::max(offset, -low);
    };
    const double k = zoom();
    setOffset(within({nearest(offset().x, box.x * k, (box.x + box.width) * k, width()),
                      nearest(offset().y, box.y * k, (box.y + box.height) * k, height())}),
              seconds);
}

void ScrollView::setZoomLimits(double least, double most)
{
    leastZoom = least;
    mostZoom = std::max(least, most);
}

void ScrollView::setZoom(double factor, double seconds, std::optional<Vec2> about)
{
    const Vec2 still = about.value_or(size().center());
    const double before = zoom();
    // Keeps the content's point under still in place: from zoom 1 to 2 about 100, an offset of -50
    // becomes 100 - 150 * 2 = -200. The ratio is to the zoom of the moment, so each frame of an
    // animation builds on the last.
    const auto show = [this, still](double now) {
        const double ratio = now / zoom();
        inner->setScale(now);
        move(within(still + (offset() - still) * ratio));
    };
    stop();
    if (seconds <= 0)
        return show(factor);
    animate(seconds, [show, before, factor](double part) { show(before + (factor - before) * part); });
}

// --- Movement

void ScrollView::stop()
{
    speed = {};
    motion.end();
}

void ScrollView::animate(double seconds, std::function<void(double)> show)
{
    motion = scheduler().everyFrame(
        [self = Weak<ScrollView>(this), seconds, show = std::move(show), passed = 0.0](double time) mutable {
            const auto held = self.lock();
            if (!held)
                return;
            passed += time;
            if (passed < seconds)
                return show(eased(Ease::SineOut, passed / seconds));
            // settle() does nothing while a motion is active, so this one ends first. A callback
            // run by show() may start another, which settle() then leaves alone.
            held->motion.end();
            show(1);
            held->settle();
        });
}

void ScrollView::glide(Vec2 to, double seconds)
{
    speed = {};
    if (seconds <= 0)
        return move(to);
    glideFrom = offset();
    glideTo = to;
    // Both ends are read anew at each frame, since shift() may change them. At part 1 the sum is
    // glideTo itself, without a rounding error that settle() would take for another place.
    animate(seconds, [this](double part) { move(glideTo + (glideFrom - glideTo) * (1 - part)); });
}

void ScrollView::move(Vec2 offset)
{
    inner->setPosition(offset);
    moved();
}

void ScrollView::moved()
{
    keepSmooth();
    const auto callback = scrolled;
    if (callback)
        callback();
}

void ScrollView::tell(ScrollEvent event)
{
    const auto callback = listener;
    if (callback)
        callback(event);
}

void ScrollView::coast(double seconds)
{
    // A frame of 1/30 s counts as two, so an inertia of 0.95 leaves 0.9025 of the speed, and it
    // falls alike at any frame rate.
    const double frames = seconds * FrameRate;
    speed = speed * std::pow(inertia, frames);
    Vec2 to = offset() + speed * seconds;
    const Vec2 inside = within(to);
    if (!bouncing) {
        speed = {to.x == inside.x ? speed.x : 0, to.y == inside.y ? speed.y : 0};
        to = inside;
    }
    const bool out = to != inside;
    if (out)
        speed = speed * std::pow(EndFriction, frames);
    const bool ended = speed.length() < (out ? SlowestOvershoot : SlowestCoast);
    if (ended)
        motion.end();
    move(to);
    if (ended)
        settle();
}

std::optional<Vec2> ScrollView::restingPlace(Vec2)
{
    if (step <= 0)
        return std::nullopt;
    // The nearest multiple, whatever the speed: with a step of 100, -130 goes to -100 and -160 to
    // -200. A limit that is no multiple can be a resting place too.
    return within({std::round(offset().x / step) * step, std::round(offset().y / step) * step});
}

// Goes from where it was left to where it may stay.
void ScrollView::settle()
{
    if (isMoving())
        return;
    const Vec2 now = offset(), inside = within(now), target = restingPlace({}).value_or(inside);
    // Rested is told only by the call that finds the content on its target. Otherwise a glide
    // starts, whose end calls this method again.
    if (now == target)
        return tell(ScrollEvent::Rested);
    glide(target, ReturnTime);
    if (now.y != inside.y)
        tell(now.y < inside.y ? ScrollEvent::BounceTop : ScrollEvent::BounceBottom);
    if (now.x != inside.x)
        tell(now.x > inside.x ? ScrollEvent::BounceLeft : ScrollEvent::BounceRight);
}

// --- Touch

bool ScrollView::scrolls(Vec2 way) const
{
    const double x = std::abs(way.x), y = std::abs(way.y);
    const bool canX = direction != Direction::Vertical && (bouncing || inner->width() * zoom() > width());
    const bool canY = direction != Direction::Horizontal && (bouncing || inner->height() * zoom() > height());
    // When one axis scrolls, the finger must go mainly along it, so a sideways move in a vertical
    // list drags nothing. When both do, either may pass the slack.
    return (canX && x >= Touch::Slack && (x >= y || canY)) || (canY && y >= Touch::Slack && (y >= x || canX));
}

bool ScrollView::claims(TouchPhase phase, const Touch &touch)
{
    if (!isTouchEnabled() || !isEnabled()) {
        fingers.clear();
        if (std::exchange(dragged, false))
            settle();
        return false;
    }
    if (const auto callback = watcher)
        callback(phase, touch);

    if (phase == TouchPhase::Began) {
        std::erase_if(fingers, [](const auto &each) { return !stage().isDown(each.first); });
        const bool caught = motion.active() && speed.length() > CaughtSpeed;
        // Remembered so that lifting the finger without a drag still calls settle() for the motion
        // it stopped.
        interrupted = interrupted || motion.active();
        stop();
        trail.clear();
        // Entered before pinches() is asked, which counts the fingers in the map.
        Finger &finger = fingers[touch.finger] = {ownPoint(touch.point), caught};
        finger.holds = caught || pinches();
        return finger.holds;
    }
    const auto finger = fingers.find(touch.finger);
    if (finger == fingers.end())
        return false;
    if (finger->second.holds)
        return true;
    if (phase == TouchPhase::Moved) {
        const bool holds = pinches() || scrolls(ownPoint(touch.point) - ownPoint(touch.start));
        // touch() measures its first step from here; from the point where the finger went down,
        // the content would jump by the whole slack.
        finger->second = {ownPoint(touch.previous), holds};
        return holds;
    }
    fingers.erase(finger);
    if (fingers.empty() && std::exchange(interrupted, false))
        settle();
    return false;
}

// The finger that drags: the first of those that hold the content.
std::optional<int> ScrollView::leader() const
{
    const auto found = std::ranges::find_if(fingers, [](const auto &each) { return each.second.holds; });
    return found == fingers.end() ? std::nullopt : std::optional(found->first);
}

bool ScrollView::pinches() const
{
    return leastZoom < mostZoom && fingers.size() > 1;
}

bool ScrollView::touch(TouchPhase phase, const Touch &touch)
{
    if (!Node::touch(phase, touch))
        return false;
    if (phase == TouchPhase::Began)
        return isEnabled();
    const auto finger = fingers.find(touch.finger);
    if (finger == fingers.end()) {
        if (phase == TouchPhase::Ended && isTouchEnabled() && isEnabled() && !touch.dragged())
            tapped(touch);
        return true;
    }
    if (!finger->second.holds)
        return true;
    if (phase == TouchPhase::Moved) {
        const Vec2 before = finger->second.point, now = ownPoint(touch.point);
        if (!std::exchange(dragged, true))
            tell(ScrollEvent::Began);
        if (pinches())
            pinch(touch.finger, now);
        else if (leader() == touch.finger)
            drag(now - before);
        if (const auto still = fingers.find(touch.finger); still != fingers.end())
            still->second.point = now;
        return true;
    }
    fingers.erase(finger);
    if (leader())
        trail.clear(); // the other finger goes on at its own speed
    else
        letGo();
    return true;
}

static bool isAside(Vec2 notches)
{
    return std::abs(notches.x) > std::abs(notches.y);
}

double ScrollView::notchesOn(Vec2 notches) const
{
    return !isAside(notches) ? -notches.y : isMirrored() ? -notches.x : notches.x;
}

bool ScrollView::turnWheel(Vec2, Vec2 notches)
{
    const Vec2 least = leastOffset(), most = mostOffset();
    const bool upright = direction != Direction::Horizontal && least.y < most.y && !isAside(notches);
    if (!isTouchEnabled() || !isEnabled() ||
        !(upright || (direction != Direction::Vertical && least.x < most.x)))
        return false;
    if (isDragged())
        return true;
    const double way = (step > 0 ? step : WheelWay) * notchesOn(notches);
    const Vec2 by = upright ? Vec2{0, way} : Vec2{isMirrored() ? way : -way, 0};
    // Without a step, two quick notches down from -700 aim at -580 and then at -460, wherever the
    // first has got to. A coast has a speed and a glide has none.
    const bool gliding = motion.active() && speed == Vec2{}; // the next notch adds to the one before
    setOffset(within((gliding ? glideTo : offset()) + by), WheelTime);
    return true;
}

void ScrollView::drag(Vec2 by)
{
    if (direction == Direction::Vertical)
        by.x = 0;
    if (direction == Direction::Horizontal)
        by.y = 0;
    if (const double step = by.length(); step > longestStep)
        by = by * (longestStep / step);
    const Vec2 from = offset(), inside = within(from);
    Vec2 to = from + by;
    // Ten points past an upper limit of 0, a step of 8 outwards leads to 14 and one of 8 inwards
    // to 2.
    if (bouncing) {
        // The way past an end is harder, the way back isn't.
        if (from.x != inside.x && (by.x > 0) == (from.x > inside.x))
            to.x = from.x + by.x * PullBack;
        if (from.y != inside.y && (by.y > 0) == (from.y > inside.y))
            to.y = from.y + by.y * PullBack;
    } else {
        to = within(to);
    }
    const double now = scheduler().now();
    std::erase_if(trail, [now](const Trace &each) { return each.time < now - SpeedWindow; });
    trail.push_back({by, now});
    move(to);
}

// Needs two fingers in the map, which pinches() has checked. If they go from 100 to 150 apart at
// zoom 1 and mostZoom is 1.2, the ratio is 1.2; the content between them follows their middle.
void ScrollView::pinch(int number, Vec2 now)
{
    const auto other =
        std::ranges::find_if(fingers, [number](const auto &each) { return each.first != number; });
    const Vec2 still = other->second.point, before = fingers[number].point;
    const double reach = std::max(1.0, (before - still).length());
    const double wanted = std::clamp(zoom() * (now - still).length() / reach, leastZoom, mostZoom);
    const double ratio = wanted / zoom();
    const Vec2 middle = (before + still) * 0.5, after = (now + still) * 0.5;
    inner->setScale(wanted);
    move(within(after + (offset() - middle) * ratio));
}

void ScrollView::letGo()
{
    interrupted = false;
    if (!std::exchange(dragged, false))
        return settle();
    const double now = scheduler().now();
    std::erase_if(trail, [now](const Trace &each) { return each.time < now - SpeedWindow; });
    Vec2 way;
    for (const Trace &each : trail)
        way += each.by;
    // 30 points in 0.05 s make 600 points a second. A finger that rested longer than SpeedWindow
    // before it was lifted leaves an empty trail and no speed. The divisor is at least one frame,
    // so a single fresh step can't give a huge speed.
    speed = trail.empty() ? Vec2{} : way * (1 / std::max(now - trail.front().time, 1 / FrameRate));
    if (speed.length() > FastestFlick)
        speed = speed * (FastestFlick / speed.length());
    trail.clear();

    // A content let go outside its limits, with no resting place given, doesn't coast; resting is
    // then true and settle() pulls it back.
    if (const auto place = restingPlace(speed))
        glide(*place, ReturnTime);
    else if (speed.length() > SlowestCoast && offset() == within(offset()))
        motion = scheduler().everyFrame([self = Weak<ScrollView>(this)](double seconds) {
            if (const auto held = self.lock())
                held->coast(seconds);
        });
    const bool resting = !motion.active();
    // Whoever hears of it may stop the content where it is.
    tell(ScrollEvent::Ended);
    if (resting)
        settle();
}

void ScrollView::drawChildren(Canvas &canvas, const Look &look)
{
    // On whole pixels, so that what was scrolled is as sharp as before.
    const Affine at = look.at * inner->toParent();
    // Only the drawing shifts, by at most half a pixel each way; offset() keeps its fraction.
    Look snapped = look;
    snapped.at.x += std::round(at.x) - at.x;
    snapped.at.y += std::round(at.y) - at.y;
    Panel::drawChildren(canvas, snapped);
}

void ScrollView::onExit()
{
    // Asked before stop() clears the answer. The content is then put inside its limits directly,
    // since move() would call the scroll callback.
    const bool moving = isMoving();
    stop();
    fingers.clear();
    dragged = false;
    if (moving)
        inner->setPosition(within(offset()));
    Panel::onExit();
}
