#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/core/ObjectCount.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

// A prize of the lucky wheel. Gold and chips show their amount, fragments their sign.
class ItemIconCellLayer : public LayoutNode
{
public:
    explicit ItemIconCellLayer(const ObjectCount &, std::function<void()> tapped = nullptr);
    void setSelected(bool on) { img_select->setVisible(on); }

private:
    Part<Panel> Panel_Data{this, "Panel_Data"};
    Part<Sprite> img_icon{this, "img_icon"}, img_select{this, "img_select"},
        img_fragment{this, "img_fragment"};
    Part<Label> bmf_count{this, "bmf_count"};
};
