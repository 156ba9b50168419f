#pragma once
#include "engine/widget/Panel.h"
#include <functional>
#include <map>
#include <optional>
#include <vector>

enum class ScrollEvent {
    Began,        // the finger starts to drag
    Ended,        // the finger that dragged was lifted
    Rested,       // the content stands still again
    BounceTop,    // dragged past an end and let go
    BounceBottom, //
    BounceLeft,   //
    BounceRight,  //
};

// A window onto a larger content, which the player drags, flicks and, where that is allowed, pinches. It
// scrolls though the finger went down on one of its buttons; the button then doesn't hear of a tap.
// The offset is where the content's lower left corner stands in the view, so it is 0 or less on a content
// that is larger than the view. A smaller content stands at the top.
class ScrollView : public Panel
{
public:
    enum class Direction { Vertical, Horizontal, Both };

    ScrollView();

    // What scrolls. Put the children in here. It may be moved directly, which calls nobody.
    Node &content() const { return *inner; }
    void setDirection(Direction way) { direction = way; }
    // What is in view stays in its place, counted from the top (and from the right in a mirrored view).
    void setContentSize(Size);
    void setSize(Size) override;
    using Node::setSize;

    Vec2 offset() const { return inner->position(); }
    // Calls onScroll() at once, or all the way when it takes time. At once, it may lie outside the limits.
    void setOffset(Vec2, double seconds = 0);
    virtual Vec2 leastOffset() const;
    virtual Vec2 mostOffset() const;
    Vec2 within(Vec2 offset) const;
    void jumpToTop(double seconds = 0);
    void jumpToBottom(double seconds = 0);
    void jumpToLeft(double seconds = 0);
    void jumpToRight(double seconds = 0);
    // Scrolls no further than it takes to show the whole box (of the content's space).
    void reveal(const Rect &, double seconds = 0);

    // Two fingers zoom between these. 1 and 1, as at first, is no zoom.
    void setZoomLimits(double least, double most);
    double zoom() const { return inner->scale().x; }
    // About a point of the view, which keeps its place; the middle when none is given.
    void setZoom(double, double seconds = 0, std::optional<Vec2> about = std::nullopt);

    // The part of its speed that a flicked content keeps from one frame to the next (of 60 a second).
    void setInertia(double rate) { inertia = rate; }
    // How far one move of the finger takes the content at most.
    void setLongestStep(double points) { longestStep = points; }
    // For things of which the player chooses one: so far apart they stand, and the content comes to rest on
    // one of them, however it was moved. A notch of the mouse wheel goes to the next.
    void setStep(double points) { step = points; }
    // What is scrolled up stays in view until it is so far above the upper edge.
    void setOverhang(double points) { overhang = points; }
    Rect reach() const override { return {0, 0, width(), height() + overhang}; }
    // Whether the content can be pulled past its ends, to spring back.
    void setBounce(bool on) { bouncing = on; }
    // Where it is, at once.
    void stop();
    bool isDragged() const { return dragged; }
    bool isMoving() const { return dragged || motion.active(); }

    // The content moved, by the player, by itself or by setOffset().
    void onScroll(std::function<void()> callback) { scrolled = std::move(callback); }
    void onEvent(std::function<void(ScrollEvent)> callback) { listener = std::move(callback); }
    // Sees every touch on the view and on what stands in it, before the view acts on it.
    void onTouchEventBack(std::function<void(TouchPhase, const Touch &)> callback)
    {
        watcher = std::move(callback);
    }

    bool touch(TouchPhase, const Touch &) override;
    bool claims(TouchPhase, const Touch &) override;
    bool turnWheel(Vec2 world, Vec2 notches) override;

protected:
    // Something moved the content; the limits are checked by the caller.
    virtual void moved();
    virtual void tell(ScrollEvent);
    // Where a content that was let go with this speed (points a second) comes to rest, for views that snap.
    virtual std::optional<Vec2> restingPlace(Vec2 speed);
    // How far it was turned onwards: down, or to the side on which the content goes on.
    double notchesOn(Vec2 notches) const;
    // Whether a finger that went this way drags the content.
    virtual bool scrolls(Vec2 way) const;
    // The content's points got new places: moves it, and where it is going, without calling anybody.
    void shift(Vec2 by);
    // A child's box as its parent sees it, and placing it by the lower left corner of that box.
    static Rect boxOf(const Node &);
    static void putAt(Node &, Vec2 corner);
    void drawChildren(Canvas &, const Look &) override;
    void onExit() override;
    void onCleanup() override { stop(); }

private:
    struct Finger {
        Vec2 point;
        bool holds; // it drags or zooms, and taps nothing any more
    };
    struct Trace {
        Vec2 by;
        double time;
    };
    std::optional<int> leader() const;
    bool pinches() const;
    void drag(Vec2 by);
    void pinch(int finger, Vec2 to);
    void letGo();
    void coast(double seconds);
    void animate(double seconds, std::function<void(double part)> show);
    void glide(Vec2 offset, double seconds);
    void settle();
    void move(Vec2 offset);

    Ref<Node> inner = make<Node>();
    Direction direction = Direction::Vertical;
    double inertia = 0.95, longestStep = 1e9, step = 0, overhang = 0, leastZoom = 1, mostZoom = 1;
    bool bouncing = true, dragged = false, interrupted = false;
    std::map<int, Finger> fingers; // all that are down on the view and what stands in it
    std::vector<Trace> trail;      // the finger's last steps, for its speed
    Vec2 speed;                    // in points a second
    Vec2 glideFrom, glideTo;
    Subscription motion;
    std::function<void()> scrolled;
    std::function<void(ScrollEvent)> listener;
    std::function<void(TouchPhase, const Touch &)> watcher;
};
