#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/ViewEvent.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/ui/widgets/LayoutNode.h"

// The player wants to see this monster; or it isn't there any more.
inline constexpr ViewEvent<FoundTile> event_Monster_tiaozhuan, event_FindMonster_NoFind_Back;

// A monster that a search has found: how far it is, and the ways to attack it or look at it.
class FindMonsterCell : public LayoutNode
{
public:
    FindMonsterCell();
    void setData(const FoundTile &);

    Button &attackButton() const { return *btn_attack; }
    void attack() const;

private:
    // Tells its list when it isn't.
    bool isStillThere() const;
    void goThere() const;

    FoundTile found;

    Part<Panel> panel_icon{this, "panel_icon"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_pos{this, "lab_pos"}, lab_time{this, "lab_time"},
        lab_tip{this, "lab_tip"};
    Part<Button> btn_attack{this, "btn_attack"}, btn_go{this, "btn_go"};
};

// The card of a field: how far it is, and who is there.
class FindResourceCell : public LayoutNode
{
public:
    FindResourceCell() { UseCSBFile("zi_yuan_sou_suo.csb"); }
    void setData(const FoundTile &);

private:
    void showOccupant(const FoundTile &);

    Part<Panel> panel_card{this, "panel_card"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_time{this, "lab_time"}, lab_owner{this, "lab_owner"};
};

// The card of a city: whose it is and how strong.
class FindCityCell : public LayoutNode
{
public:
    FindCityCell() { UseCSBFile("cheng_chi_sou_suo.csb"); }
    void setData(const FoundTile &);

private:
    Part<Panel> panel_card{this, "panel_card"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Node> shield{this, "shield"};
    Part<Label> lab_name{this, "lab_name"}, lab_alliance{this, "lab_alliance"}, lab_power{this, "lab_power"};
};
