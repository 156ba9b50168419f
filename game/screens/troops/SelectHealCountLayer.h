#pragma once
#include "game/rules/troops/TroopItem.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/ui/widgets/CountControls.h"
#include <functional>

// The wounded of one kind in the hospital's list, and how many of them the player wants healed.
class SelectHealCountLayer : public LayoutNode
{
public:
    struct Data {
        std::int64_t troopID = 0, troopCount = 0;
        const TroopCounts *CureList = nullptr; // the page's choice, which outlives its rows
        std::function<void(std::int64_t count)> choose;
    };
    SelectHealCountLayer();
    void setData(const Data &);

private:
    void refresh();

    Data shown;
    CountControls amount{this};
    Part<TroopIcon> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_count{this, "lab_count"}, lab_time{this, "lab_row_time"};
    Part<Button> btn_dismiss{this, "btn_dismiss"};
};
