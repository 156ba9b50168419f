#pragma once
#include "game/screens/forge/dust/DustComCell.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <memory>
#include <vector>

struct QueueChange;

// The ten slots in which dust becomes materials, under the one that is being made. What is ready goes into
// the bag by itself.
class DustCompromiseLayer : public LayoutNode
{
public:
    explicit DustCompromiseLayer(Size);

private:
    void refreshView();
    void showTime(std::shared_ptr<const TimeInfo>);
    void timeChanged(const QueueChange &);

    std::vector<Ref<DustComCell>> cells;
    Part<Node> lab_desc{this, "lab_desc"}, anim_making{this, "anim_making"};
    Part<Sprite> img_material{this, "img_material"};
    Part<TimeLBSpeedUpAndCancelView> bar_time{this, "bar_time"};
};
