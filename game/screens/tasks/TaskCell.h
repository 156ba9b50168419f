#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/ui/widgets/LayoutNode.h"

struct QuestList;

// One kind of task: how many are done, what runs, and when new ones come. A tap opens its list.
class TaskCell : public LayoutNode
{
public:
    static constexpr double Height = 155;

    TaskCell();
    void setData(int category);

private:
    void showCount(const QuestList &);
    void showTimes();
    void open() const;

    int cateid = 0;
    Part<Panel> btn_category{this, "btn_category"};
    Part<Node> icon_place{this, "icon_place"}, line_reset{this, "line_reset"}, line_carry{this, "line_carry"},
        lab_about{this, "lab_about"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_done{this, "lab_done"}, lab_reset{this, "lab_reset"},
        lab_carry{this, "lab_carry"};
};
