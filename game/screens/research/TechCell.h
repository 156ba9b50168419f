#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/ProgressBar.h"
#include "game/core/TimeInfo.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <memory>
#include <vector>

// What a tree tells of a technology or of a hero's skill.
struct TechNode {
    std::int64_t id = 0;
    int lv = 0, MaxLv = 0;
    bool UnLock = false;
    std::shared_ptr<const TimeInfo> research; // while it is under way
    std::vector<std::int64_t> after;          // those that lead to it
};

// One place in a tree.
class TechCell : public LayoutNode
{
public:
    explicit TechCell(std::function<void()> tapped);
    void resetData(const TechNode &);
    void sethightLight(bool on) { img_tech_light->setVisible(on); }

private:
    void refreshProgress();

    std::shared_ptr<const TimeInfo> research;
    Part<Panel> btn_tech{this, "btn_tech"};
    Part<Sprite> img_tech_light{this, "img_tech_light"}, img_tech_bk{this, "img_tech_bk"},
        img_tech_lock{this, "img_tech_lock"};
    Part<Node> ani_research{this, "ani_research"};
    Part<ProgressBar> progress{this, "progress"};
    Part<Label> lab_tech_progress{this, "lab_tech_progress"}, lab_name{this, "lab_name"};
};
