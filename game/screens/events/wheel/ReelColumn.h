#pragma once
#include "engine/text/Label.h"
#include "game/model/events/RouletteMgr.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <vector>

// One reel in the column: its value and its first four prizes.
class WheelSingleLayer : public LayoutNode
{
public:
    WheelSingleLayer();
    void refreshLayer(const Reel &);
    void setTappable(bool);

private:
    std::vector<Ref<GetItemCellLayer>> cells;
    Part<Label> lab_point{this, "lab_point"};
};

// The reels on their drum. The row that leaves at the foot comes back at the top, so a spin makes no views.
class ReelColumn : public Node
{
public:
    ReelColumn(Size, std::vector<Reel>, int chosen);

    void spin();
    // A few more fast steps, then ever slower until this reel stands in the centre.
    void stopAt(int reel, std::function<void()> stopped);
    // At once, with this reel in the centre; 0 for none.
    void rest(int reel);
    int centre() const;

private:
    // So many steps from where it rested.
    void turnTo(double steps);
    void slowDown(int reel, std::function<void()> stopped);

    const std::vector<Reel> reels;
    int restedAt = 0;
    double turned = 0;
    struct Row {
        Ref<WheelSingleLayer> view;
        int wheelID = 0;
    };
    std::vector<Row> rows;
};
