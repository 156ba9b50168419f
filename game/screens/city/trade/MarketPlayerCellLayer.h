#pragma once
#include "engine/text/Label.h"
#include "engine/widget/CheckBox.h"
#include "game/ui/widgets/LayoutNode.h"
#include <vector>

// Where the player asks the alliance for one or two resources, and sees how long that request stands.
class MarketPlayerCellLayer : public LayoutNode
{
public:
    MarketPlayerCellLayer();

private:
    void showRequest();
    std::vector<std::int64_t> ticked() const;
    void ask() const;

    std::vector<Ref<CheckBox>> boxes;
    std::vector<std::int64_t> asked; // what the request that stands asks for
    Part<Label> lab_desc{this, "lab_desc"};
    Part<Button> btn_need{this, "btn_need"};
};
