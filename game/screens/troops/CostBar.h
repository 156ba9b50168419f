#pragma once
#include "engine/text/Label.h"
#include "game/core/constants/colors.h"
#include "game/core/tables/TableCell.h"
#include <vector>

// What an order costs, resource by resource. A tap on one leads to where there is more of it.
class CostBar : public Node
{
public:
    struct Inks {
        Color covered = COLOR_ORANGE, lacking = COLOR_NEW_LABEL_NOT_DO_COLOR;
    };
    // Once, when it has its size.
    void setResources(const std::vector<int> &resources, Inks);
    // True when the player has all of it.
    bool show(const PairList &cost);

private:
    void getMore(Node &icon, int resource);

    struct Slot {
        int resource = 0;
        Ref<Label> amount;
    };
    std::vector<Slot> slots;
    Inks inks;
};
