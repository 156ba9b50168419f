/*
 * Sizes a card by the number of its goods and draws a line for each below the head. heightFor is
 * static, so a list can ask for the height before the card exists, and showLines uses the same
 * sum.
 */
#include "game/screens/shops/GoodsCard.h"
#include "engine/base/whole.h"
#include "game/core/text/NumberText.h"
#include "game/screens/goods/RewardItemCell.h"

namespace
{
constexpr double HeadHeight = 116, Foot = 20, Side = 8, Gap = 3, LineWidth = 600;
}

// Without lines this is 116 + 20 = 136; each line adds RewardItemCell::Height.
double GoodsCard::heightFor(std::size_t lines)
{
    return HeadHeight + RewardItemCell::Height * double(lines) + Foot;
}

void GoodsCard::showLines(const PairList &goods, bool isMonthRecharge)
{
    // Made once and kept; later calls empty and resize it. The order -1 puts it behind the head.
    if (!ground) {
        ground = make<Panel>("panel_slate.png");
        ground->setAnchor(0, 0);
        ground->setPosition(Side, Gap);
        addChild(ground, -1);
    }
    setSize(width(), heightFor(goods.size()));
    head->setAnchor(0, 1);
    head->setPosition(0, height());
    ground->removeAllChildren();
    ground->setSize(width() - 2 * Side, height() - 2 * Gap);

    // y counts from the bottom, so a line's height is taken off before the line is placed.
    double y = ground->height() - HeadHeight;
    for (const IdValue &thing : goods) {
        auto line = make<RewardItemCell>();
        line->setData({.itemId = thing.id,
                       .itemNum = convertkDecimalStyle(whole(thing.value)),
                       .width = LineWidth,
                       .lineIsfalse = true,
                       .bgName = "spr9_txt_pure.png",
                       .isMonthRecharge = isMonthRecharge});
        y -= RewardItemCell::Height;
        line->setPosition((ground->width() - LineWidth) / 2, y);
        ground->addChild(std::move(line));
    }
}
