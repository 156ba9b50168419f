#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "engine/widget/Slider.h"
#include "engine/widget/TextField.h"
#include "game/screens/troops/TroopIcon.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

using TroopCountCallback = std::function<void(std::int64_t troopID, std::int64_t count)>;

struct MarchTroopRowData {
    std::int64_t troopID = 0;
    std::int64_t totalCount = 0, curCount = 0; // at home, and chosen
    TroopCountCallback callback;
};

// How many of one kind of troops are to march. It knows no limit but how many there are.
class MarchTroopCell : public LayoutNode
{
public:
    static constexpr double Height = 127;

    MarchTroopCell();
    void setData(const MarchTroopRowData &);

private:
    void sliderCallback(int percent);
    void typed();
    void choose(std::int64_t);
    void showSlider();
    std::int64_t typedCount() const;

    MarchTroopRowData row;

    Part<TroopIcon> img_head{this, "img_head"};
    Part<Label> lab_name{this, "lab_name"}, lab_lv{this, "lab_lv"}, lab_total{this, "lab_total"};
    Part<Button> btn_down{this, "btn_down"}, btn_up{this, "btn_up"};
    Part<Slider> slider{this, "slider"};
    Part<TextField> input_count{this, "input_count"};
};
