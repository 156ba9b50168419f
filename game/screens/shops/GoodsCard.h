#pragma once
#include "engine/widget/Panel.h"
#include "game/core/tables/TableCell.h"
#include "game/ui/widgets/LayoutNode.h"

// A row of a list that is as high as what it brings: a head with its button, and a line for each thing.
class GoodsCard : public LayoutNode
{
public:
    static double heightFor(std::size_t lines);

protected:
    // The head is loaded first.
    void showLines(const PairList &goods, bool isMonthRecharge = false);

private:
    Part<Node> head{this, "head"};
    Ref<Panel> ground;
};
