/*
 * Declares a row whose own state is just a hero's id, which setData must set before a tap can lead
 * anywhere.
 */
#pragma once
#include "game/core/ObjectId.h"
#include "game/screens/heroes/HeroIconCell.h"

// A dead hero in the cemetery's list.
class CemeteryCellLayer : public LayoutNode
{
public:
    CemeteryCellLayer();
    void setData(ObjectId hero);

private:
    ObjectId hero;
    Part<HeroIconCell> icon{this, "icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_hero_level{this, "lab_hero_level"},
        lab_position{this, "lab_position"}, lab_time{this, "lab_time"};
};
