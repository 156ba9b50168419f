/*
 * Puts the first eight rewards on a strip, slides it up and takes the whole layer away again,
 * after a wait of three seconds or at a tap.
 */
#include "game/screens/spare/UpPopItemLayer.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/screens/goods/ItemCellLayer.h"
#include <algorithm>

namespace
{
constexpr int ItemsInARow = 4, Lines = 2;
constexpr Size Slot{160, 60};
}

UpPopItemLayer::UpPopItemLayer(const std::vector<Reward> &rewards)
{
    setSize(display().size);
    setPressFeedback(false);
    const int count = std::min(int(rewards.size()), ItemsInARow * Lines),
              lines = count > ItemsInARow ? Lines : 1;
    strip = make<Panel>("spr9_text_base.png");
    strip->setSize(width(), lines * Slot.height);
    for (int i = 0; i < count; ++i) {
        auto cell = make<UpPopItemCellLayer>(rewards[std::size_t(i)]);
        cell->setBtnEnable(false);
        cell->setScale(0.42);
        // Columns lie a quarter of the width apart: at a width of 800 the first cell stands at 0.4
        // * 800 / 4 = 80, or at 720 when mirrored.
        const double x = (i % ItemsInARow + 0.4) * width() / ItemsInARow;
        cell->setPosition(layouts().isRightToLeft() ? width() - x : x,
                          strip->height() - (i / ItemsInARow + 0.5) * Slot.height);
        strip->addChild(std::move(cell), 2);
    }
    strip->setPosition(0, -strip->height());
    strip->run(sequence(moveTo(0.2, {0, 0}), wait(3), call([this] { slideAway(); })));
    addChild(strip);
    after(0.2, [this] { onTap([this] { slideAway(); }); });
    setTouchEnabled(true);
}

void UpPopItemLayer::slideAway()
{
    // The tap handler and the pending actions go first, or a second tap or the end of the wait
    // would start the slide anew.
    onTap(nullptr);
    strip->stopActions();
    strip->run(sequence(moveTo(0.2, {0, -strip->height()}), call([this] { removeFromParent(); })));
}
