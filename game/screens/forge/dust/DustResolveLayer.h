#pragma once
#include "game/screens/marches/search/FindBottomLayer.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TableViewController.h"
#include <vector>

// The player's materials, of all grades or of one: those that are marked become dust.
class DustResolveLayer : public LayoutNode
{
public:
    explicit DustResolveLayer(Size);
    // Nothing is marked any more.
    void refreshView(bool fromTop = true);

private:
    TableViewController::Rows GetAllResourceCell();
    void toggle(std::int64_t material);
    void showButton();
    void btnResolveCallback() const;

    int filter = 0; // a grade, or 0 for all
    std::vector<std::int64_t> selection;
    Ref<FindBottomLayer> bottom;
    Part<TableViewController> list{this, "list"};
    Part<EmptyListLayer> nothing{this, "nothing"};
};
