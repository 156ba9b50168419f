#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/colors.h"
#include "game/ui/widgets/TableCell.h"

// One figure of a building that makes something, and what the player can do about it.
struct ResourceRow {
    enum class Action {
        None,
        Output,  // the boost that raises it, or the culture that lowers it
        Upkeep,  // the boost that lowers what the troops eat
        GetMore, // the callback, on a quiet button
        Collect, // the callback, on the main button
    };
    std::string icon, detail, val;
    Color fontColor = COLOR_NEW_LABEL_GREEN_COLOR;
    Action funcType = Action::None;
    std::function<void()> callback;
    bool isEnabled = true; // Collect

    // Output
    ObjectId building;
    int buffID = PropertyAdditionID::FoodProduction;
    bool isCultrueDown = false, haveBuff = false;
};

class ResourceShowCell : public TableCell
{
public:
    ResourceShowCell();
    void setData(const ResourceRow &);

private:
    void showOutput(const ResourceRow &);
    void showUpkeep();
    void showButton(Button &, const char *title, std::function<void()> action);
    void showBadge(int bonus, std::function<void()> action);
    void showArrow();

    Part<Sprite> img_icon{this, "img_icon"}, img_icon_2{this, "img_icon_2"};
    Part<Label> lab_detail{this, "lab_detail"}, lab_val{this, "lab_val"};
    Part<Button> btn_get{this, "btn_get"}, btn_help{this, "btn_help"}, img_buff{this, "img_buff"},
        btn_down_arrow{this, "btn_down_arrow"};
};
