/*
 * Plays batches of rewards one at a time. show() puts a batch in the queue, next() takes the
 * oldest and builds a row of cells from it, and the end of that row's animation calls next()
 * again. Queue and current row are shared by all callers, so a batch that comes in during play
 * waits its turn.
 */
#include "game/screens/spare/ShowResource.h"
#include "engine/app/Display.h"
#include "engine/tree/Action.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/ui/effects/nodeEffects.h"
#include <deque>

namespace
{
std::deque<std::vector<Reward>> waiting;
Weak<Node> shown;

void next()
{
    if (shown.get() || waiting.empty())
        return;
    constexpr double Apart = 150, Grow = 0.5, Stay = 0.8, Sink = 0.8;
    const std::vector<Reward> batch = std::move(waiting.front());
    waiting.pop_front();
    auto layer = make<Node>();
    layer->setSize(display().width, Apart);
    layer->setAnchor(0.5, 0.5);
    // Centres the row: with three cells the first stands 150 left of the middle, with one cell
    // exactly on it.
    double x = layer->width() / 2 - double(batch.size() - 1) * Apart / 2;
    for (const Reward &reward : batch) {
        auto cell = make<GetItemCellLayer>(reward);
        cell->setBtnEnable(false);
        cell->setPosition(x, Apart / 2);
        x += Apart;
        layer->addChild(std::move(cell));
    }
    const Vec2 middle{display().cx, display().cy + 40};
    layer->setPosition(middle);
    layer->setScale(0);
    layer->run(sequence(together(ease(Ease::SineOut, scaleTo(Grow, 1)), moveBy(Grow, {0, 40})), wait(Stay),
                        together(ease(Ease::SineIn, scaleTo(Sink, 0)), moveTo(Sink, {middle.x, 0})),
                        call([layer = layer.get()] {
                            layer->removeFromParent();
                            // Must be cleared before next(), which gives up as long as it finds a
                            // row here.
                            shown = {};
                            next();
                        })));
    shown = Weak<Node>(layer.get());
    addWidgetToCurWindow(std::move(layer), Layer::Windows);
}
}

void ShowResource::show(const std::vector<Reward> &batch)
{
    if (batch.empty())
        return;
    waiting.push_back(batch);
    next();
}
