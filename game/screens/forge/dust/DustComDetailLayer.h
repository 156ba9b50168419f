#pragma once
#include "engine/text/Label.h"
#include "engine/widget/ListView.h"
#include "game/screens/forge/SmithyPage.h"
#include "game/screens/forge/dust/DustComCell.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include <vector>

// The player chooses what the free slots shall make of dust, grade by grade, as far as dust and slaves go.
class DustComDetailLayer : public SmithyPage
{
    struct Cost {
        std::int64_t dust = 0, slaves = 0;
    };
    static Cost costOf(int position);

    void loadView() override;
    void addCells();
    void turnLevel(int by);
    void refreshView();
    void choose(int position);
    void remove(std::size_t choice);
    void confirm();
    int positionOf(int button) const;
    // When all that is chosen has been paid.
    Cost left() const;

    int level = 1;
    std::vector<int> choices;            // positions of materials
    std::vector<Ref<DustComCell>> cells; // one for each free slot
    Part<Label> lab_level{this, "lab_level"}, lab_dust{this, "lab_dust"}, lab_slave{this, "lab_slave"},
        lab_chosen{this, "lab_chosen"};
    Part<ListView> list_chosen{this, "list_chosen"};
    Part<Button> btn_lower{this, "btn_lower"}, btn_higher{this, "btn_higher"};
    Part<CommonBottomLayer> bottom{this, "bottom"};
};
