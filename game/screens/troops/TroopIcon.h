#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/ui/widgets/LayoutNode.h"
#include <string>
#include <string_view>

// The head of a kind of troops, or a trap, in the frame of its rank. It stands at its centre. In a layout:
// <widget class="TroopIcon" name="icon" width="96" height="96"/>, at any size.
class TroopIcon : public LayoutNode
{
public:
    explicit TroopIcon(std::int64_t troopID = 0);

    void setTroop(std::int64_t troopID);
    // A kind of monster instead.
    void setMonster(std::int64_t blockID);
    // A few signs at its foot, such as a count or a level.
    void setCaption(std::string_view text) { lab_caption->setText(text); }
    void setSize(Size) override;
    using Node::setSize;

    // The file of the head alone.
    static std::string headOf(std::int64_t troopID);

private:
    Part<Node> square{this, "square"};
    Part<Sprite> img_frame{this, "img_frame"}, img_head{this, "img_head"};
    Part<Label> lab_caption{this, "lab_caption"};
};
