#pragma once
#include "engine/widget/Button.h"
#include "game/screens/goods/ItemCellLayer.h"
#include <functional>
#include <string>
#include <vector>

struct RewardRow {
    std::int64_t itemId = 0;
    std::string itemNum; // as it is shown; a loss begins with "-"
    double width = 618;
    bool lineIsfalse = false;     // no line under the row
    std::string bgName;           // a picture behind the row
    bool isMonthRecharge = false; // the count right behind the name
};

// One thing that the player gets, in a line: picture, name and count.
class RewardItemCell : public LayoutNode
{
public:
    static constexpr double Height = 57;

    RewardItemCell() { loadView(RewardRow().width); }
    void setData(const RewardRow &);
    void setCountLabColor(Color color) { lab_val->setColor(color); }

private:
    void loadView(double width);
    void showIcon(const RewardRow &);

    Ref<TaskItemcell> fragment;
    Part<Panel> img_bgframe{this, "img_bgframe"}, img_sbg{this, "img_sbg"};
    Part<Node> img_box{this, "img_box"};
    Part<Sprite> img_icon{this, "img_icon"}, img_Line{this, "img_Line"};
    Part<Label> lab_name{this, "lab_name"}, lab_val{this, "lab_val"};
};

// All that one step of a series brings, with the button that fetches it.
class RewardListWidget : public LayoutNode
{
public:
    enum Status { NotYet = 0, Claimable = 1, Claimed = 2 };
    struct Contents {
        std::string title;
        std::vector<Reward> list;
        Status status = NotYet;
        std::function<void()> listener; // without it there is no button
    };
    explicit RewardListWidget(const Contents &);

private:
    void show(Status);

    Part<Label> lab_title{this, "lab_title"};
    Part<Node> rows{this, "rows"};
    Part<Button> btn_get_reward{this, "btn_get_reward"};
};
