#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/ui/widgets/TableCell.h"

class TimeInfo;

// One thing that a new building brings or needs; it is set once. What is missing is red, with a button that
// leads to where there is more.
class RequestAndReward : public TableCell
{
public:
    explicit RequestAndReward(double width, std::string_view layout = "request_and_reward.csb");

    void setReward(std::int64_t id, std::int64_t value);
    void setCondition(std::int64_t resource, std::int64_t need);
    // The level of a building or technology, or a number of items.
    void setBuildCondition(std::int64_t id, std::int64_t current, std::int64_t level);
    void setRealTime(std::int64_t seconds);
    // All builders are busy, and this work ends first.
    static Ref<RequestAndReward> buildQueue(double width, std::shared_ptr<const TimeInfo>);

private:
    void setItem(std::int64_t item, std::int64_t need);
    void show(const std::string &text, bool isMet = true);

    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"};
    Part<Button> btn_getresource{this, "btn_getresource"};
};
