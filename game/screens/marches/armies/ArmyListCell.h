#pragma once
#include "engine/widget/Button.h"
#include "game/model/map/BlockData.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <functional>
#include <string>
#include <string_view>

// What the army does, in a word.
std::string marchTitle(const MarchRecord &);

struct ArmyRow {
    MarchRecord data;
    std::function<void()> callback; // the player has gone to the army
};

// One of the player's armies outside the city: what it does, where and how long still.
class ArmyCell : public LayoutNode
{
protected:
    void loadRow(std::string_view layout);
    // Shows all but the title and the buttons.
    void show(const ArmyRow &);

    ArmyRow row;
    Part<Label> lab_title{this, "lab_title"};
    Part<Button> btnBackCity{this, "btnBackCity"};

private:
    std::string icon() const;
    std::string extra() const;

    Ref<TimeLoadingBarBase> bar;
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_count{this, "lab_count"}, lab_extra{this, "lab_extra"};
    Part<Node> panel_bar{this, "panel_bar"};
    Part<Button> btnGoTo{this, "btnGoTo"};
};

// In a list of all of them.
class ArmyListCell : public ArmyCell
{
public:
    ArmyListCell();
    void setData(const ArmyRow &);

private:
    std::string heroLine() const;

    Part<Node> img_ring{this, "img_ring"};
    Part<Label> lab_hero{this, "lab_hero"};
    Part<Button> btnArmyData{this, "btnArmyData"}, btnSpeedUp{this, "btnSpeedUp"};
};

// Under its hero, who needs no naming; 520 by 150.
class herostateArmyInfocell : public ArmyCell
{
public:
    herostateArmyInfocell();
    void setData(const ArmyRow &);

private:
    Part<Label> lab_pos{this, "lab_pos"};
};
