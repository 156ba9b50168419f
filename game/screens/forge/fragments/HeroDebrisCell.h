/*
 * Declares a cell whose constructor loads its layout and whose setData then fills it; the parts
 * are bound by name, so the names here and in hero_debris_cell.csb must change together.
 */
#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/ui/widgets/LayoutNode.h"

// The shards of a hero that the player has.
class HeroDebrisCell : public LayoutNode
{
public:
    HeroDebrisCell() { UseCSBFile("hero_debris_cell.csb"); }
    void setData(const HeroLT::Shard &);

private:
    Part<Button> btn_shard{this, "btn_shard"};
    Part<Sprite> img_frame{this, "img_frame"}, img_icon{this, "img_icon"};
    Part<Label> lab_count{this, "lab_count"};
};
