/*
 * Builds a table with a row for each reel, in the order that sortWheelInfo gives them. A row
 * combines the reel's points with two chances and shows its prizes as a grid. The rows are made in
 * a callback that reads the wheel data anew when the table asks.
 */
#include "game/screens/events/wheel/WheelInfoLayer.h"
#include "engine/text/Label.h"
#include "game/core/ObjectCount.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/events/RouletteMgr.h"
#include "game/model/events/WheelLogic.h"
#include "game/screens/events/prizeCells.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"

namespace
{
class WheelInfoLayerCell : public LayoutNode
{
public:
    WheelInfoLayerCell() { UseCSBFile("wheel_info_cell.csb"); }
    void setData(const Reel &reel)
    {
        // Each as likely as the next.
        const auto one = [](const auto &of) { return convertPercent(1 / double(of.size()), 0); };
        // Both chances are one divided by the length of a list: with 8 reels on the wheel a reel
        // has 1/8, and with 10 prizes on it a prize has 1/10.
        lab_value->setText(i18n("average_price_item", {{"reel", one(rouletteMgr().getWheelData().wheelList)},
                                                       {"chance", one(reel.wheelRewardList)},
                                                       {"points", reel.point}}));
        ObjectCounts prizes;
        for (const Reel::Prize &prize : reel.wheelRewardList)
            prizes.push_back(prize.reward);
        // setData may run again on the same cell, and without this the grid of the previous reel
        // would stay under the new one.
        place_prizes->removeAllChildren();
        place_prizes->addChild(prizeGrid(prizes, place_prizes->width(), 5, 100));
    }

private:
    Part<Label> lab_value{this, "lab_value"};
    Part<Node> place_prizes{this, "place_prizes"};
};
}

WheelInfoLayer::WheelInfoLayer()
    : WindowBase({.title = i18n("activity_reward_title"), .wType = WindowType::Large})
{
    addToWindowCenter(make<TableViewController>(Size{520, getViewSize().height - 16}, [] {
        return rowsOf<WheelInfoLayerCell>(WheelLogic::sortWheelInfo(rouletteMgr().getWheelData().wheelList));
    }));
}
