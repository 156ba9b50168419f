#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/alliance/activities/AllianceWars.h"
#include "game/screens/alliance/PlayerRow.h"
#include <functional>

// An army that has joined a rally, and when it will be there.
class SupportArmyCell : public PlayerRow
{
public:
    struct Data {
        int index = 0;
        DeclarationRecord::Army army;
    };
    SupportArmyCell() { UseCSBFile("lian_meng_zhan_zhen_huandong_4.csb"); }
    void setData(const Data &);

private:
    void fill(const PlayerData *) override;

    Part<Label> lab_index{this, "lab_index"}, lab_name{this, "lab_name"}, lab_troops{this, "lab_troops"},
        lab_state{this, "lab_state"};
};

// A slot that can be joined, or unlocked.
class RallySlotCell : public LayoutNode
{
public:
    struct Data {
        int index = 0;
        bool locked = false;
        std::function<void()> tapped;
    };
    RallySlotCell() { UseCSBFile("alliance_rally_slot.csb"); }
    void setData(const Data &);

private:
    Part<Label> lab_index{this, "lab_index"}, lab_slot{this, "lab_slot"};
    Part<Button> btn_slot{this, "btn_slot"};
};
