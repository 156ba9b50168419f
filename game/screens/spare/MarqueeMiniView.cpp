/*
 * Runs lines of text across the screen one at a time. runMarqueeMiniView starts a request after
 * its delay, and the view it makes calls runNextMarquee when its text has passed, which takes the
 * next from the queue. The flag, the queue and the pending start are shared by all views, so a
 * view needs no link to the one before it.
 */
#include "game/screens/spare/MarqueeMiniView.h"
#include "engine/app/Display.h"
#include "engine/effect/ClipBox.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Action.h"
#include "engine/widget/Panel.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>
#include <cmath>

namespace
{
struct {
    bool isMarqueeRunning = false;
    std::deque<MarqueeRequest> marqueeListData;
    // The start that still waits for its delay; ResetData ends it so that no old line appears
    // afterwards.
    Subscription start;
} state;

constexpr double Band = 400, Edge = 50, Height = 40;
}

void MarqueeMiniView::ResetData()
{
    state.isMarqueeRunning = false;
    state.marqueeListData.clear();
    state.start.end();
}

// Only queues. A request is taken from here when a running line ends, so adding one while nothing
// runs doesn't start it.
void MarqueeMiniView::waittingInMainView(const MarqueeRequest &request)
{
    state.marqueeListData.push_back(request);
}

void MarqueeMiniView::runMarqueeMiniView(const MarqueeRequest &request)
{
    // The flag is set before the delay, so a line still waiting to start counts as running.
    // Requests that aren't forced are dropped meanwhile.
    if (state.isMarqueeRunning) {
        if (request.isForceRun)
            waittingInMainView(request);
        return;
    }
    state.isMarqueeRunning = true;
    // A repeating line puts itself in the empty queue, where runNextMarquee will find it again.
    if (request.isRepeat && state.marqueeListData.empty())
        waittingInMainView(request);
    state.start = scheduler().after(request.delayTime, [request] {
        addWidgetToCurWindow(make<MarqueeMiniView>(request), Layer::Windows);
    });
}

void MarqueeMiniView::runNextMarquee()
{
    state.isMarqueeRunning = false;
    if (state.marqueeListData.empty())
        return;
    MarqueeRequest next = state.marqueeListData.front();
    // Alone in the queue, a repeating line stays there and returns after 5 seconds. If F waits
    // behind R, R is taken out and runs once more, then F follows and R doesn't come back.
    if (next.isRepeat && state.marqueeListData.size() == 1)
        next.delayTime = 5;
    else
        state.marqueeListData.pop_front();
    runMarqueeMiniView(next);
}

MarqueeMiniView::MarqueeMiniView(const MarqueeRequest &request)
{
    setSize(Band + 2 * Edge, Height);
    setAnchor(0.5, 0.5);
    setPosition(display().cx, display().size.height - 210);
    auto ground = make<Panel>("panel_slate.png");
    ground->setSize(Band, Height);
    ground->setPosition(size().center());
    addChild(std::move(ground));
    auto band = make<ClipBox>(Size{Band, Height});
    band->setPosition(Edge, 0);

    auto text = make<Label>(request.contentStr, "section");
    text->setAnchor(0, 0.5);
    const bool isArab = layouts().isRightToLeft();
    // Both ends lie just outside the band: at -width the text has fully left it, at Band it has
    // yet to enter. Right-to-left layouts swap them.
    const Vec2 left{-text->width(), Height / 2}, right{Band, Height / 2};
    const Vec2 from = isArab ? left : right, to = isArab ? right : left;
    text->setPosition(from);
    // Six seconds for each band width begun: a text 300 wide takes 6, one 900 wide takes 6 * 3 =
    // 18.
    const double seconds = 6 * std::max(1.0, std::ceil(text->width() / Band));
    // Runs at least once, even if times is 0. After each pass the band stays empty for a second
    // before the text returns to its start.
    text->run(sequence(repeat(std::max(1, request.times),
                              sequence(moveTo(seconds, to), wait(1),
                                       call([line = text.get(), from] { line->setPosition(from); }))),
                       call([this] {
                           removeFromParent();
                           runNextMarquee();
                       })));
    band->addChild(std::move(text));
    addChild(std::move(band));
}
