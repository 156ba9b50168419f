#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/core/ObjectId.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include <algorithm>
#include <string>
#include <vector>

// Portraits in rows of three that the player ticks, over two buttons that do something with what is ticked.
class HeroGrid : public LayoutNode
{
public:
    bool isSelected(ObjectId id) const { return std::ranges::count(select, id) > 0; }
    void toggle(ObjectId);

protected:
    HeroGrid(Size, const std::string &whenEmpty);
    // Once the buttons are there.
    void fill(double rowHeight);
    // Nothing is ticked any more.
    void refreshData();
    // What is ticked stays.
    void refreshRows();

    virtual std::vector<TableRow> cells() = 0;
    virtual void showBottomCallback() = 0;

    std::vector<ObjectId> select; // in the order of the taps
    Part<CommonBottomLayer> bottom{this, "bottom"};

private:
    Part<TableViewController> grid{this, "grid"};
    Part<EmptyListLayer> empty{this, "empty"};
};

struct GridItem {
    ObjectId data;
    HeroGrid *grid = nullptr; // owns the cell
};

// One of those portraits.
class HeroGridCell : public LayoutNode
{
protected:
    HeroGridCell();
    void show(const GridItem &, int quality, bool isShard);

    Part<Panel> btn_select{this, "btn_select"};
    Part<Label> lab_name{this, "lab_name"};

private:
    Part<Sprite> img_frame{this, "img_frame"}, img_icon{this, "img_icon"};
    Part<Node> img_select{this, "img_select"};
};
