#pragma once
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/model/forge/DustMgr.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

// A slot in which dust becomes a material: locked, empty, or with an order that its minus takes out.
class DustComCell : public LayoutNode
{
public:
    explicit DustComCell(std::function<void()> takeOut);
    void setData(const DustSlot &);

private:
    void tapped() const;

    DustSlot slot;
    Part<Button> btn_slot{this, "btn_slot"}, btn_minus{this, "btn_minus"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Node> img_add{this, "img_add"}, img_lock{this, "img_lock"}, anim_chest{this, "anim_chest"};
};
