#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/rules/player/PlayerLT.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

// A title and who holds it. The king's own stands twice, with his levies and with his flag.
class TempleMeminfoCell : public LayoutNode
{
public:
    enum class Kind { Levy = 1, Title = 2, Flag = 3 };
    struct Row {
        ThroneTitle data;
        Kind stype = Kind::Title;
        std::int64_t otherPlayerID = 0; // who is to get a title; without one the king first looks for him
    };

    TempleMeminfoCell();
    void setData(const Row &);

private:
    void offer(const char *button, const std::string &description, std::function<void()> action);
    void showWayTo(std::int64_t holder);

    Part<Panel> img_frame{this, "img_frame"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_desc{this, "lab_desc"};
    Part<Button> btn_action{this, "btn_action"}, btn_goto{this, "btn_goto"};
};
