#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/CheckBox.h"
#include "game/model/mail/MailItem.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

struct MailRow {
    std::int64_t mailID = 0;
    bool select = false;
    std::function<void(bool ticked)> checklisten;
};

// A mail in the list: from whom, about what and when, or where a battle was and who fought it. A tap opens
// it.
class MailCellLayer : public LayoutNode
{
public:
    MailCellLayer();
    void setData(const MailRow &);

private:
    void showIcon(const MailItem &);
    void showBattle(const BattleReport &);

    Part<Panel> body{this, "Panel_1326"};
    Part<CheckBox> btn_check{this, "btn_check"};
    Part<Label> lab_tittle{this, "lab_tittle"}, lab_content{this, "lab_content"}, lab_time{this, "lab_time"},
        lab_place{this, "lab_place"}, lab_atkinfo{this, "lab_atkinfo"}, lab_definfo{this, "lab_definfo"};
    Part<Sprite> img_gift{this, "img_gift"};
    Part<Node> img_read{this, "img_read"}, panel_battle{this, "panel_battle"};
    Vec2 besideIcon; // where the title stands when there is a picture
};

// Android's labels are given a line break where a subject gets too long for the row.
std::string withRowBreak(const std::string &subject);
