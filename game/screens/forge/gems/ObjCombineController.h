#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/screens/forge/SmithyPage.h"
#include "game/screens/forge/forgeLook.h"
#include "game/ui/widgets/TableViewController.h"

// Four gems become one of the next level, four materials one of the next colour.
class ObjCombineController : public SmithyPage
{
public:
    explicit ObjCombineController(int category);

private:
    void loadView() override;
    void onCleanup() override;
    TableViewController::Rows GetAllResourceCell();
    // Nothing: the bag is empty.
    void showItem(std::int64_t ObjectID);
    void showSlots(std::int64_t ingredients, std::int64_t result);
    void btnCombineCallback();
    void combine(std::int64_t item, std::int64_t count);
    void removeShield();

    const bool isGems;
    GridChoice choice;
    std::int64_t shown = 0;
    Ref<Node> shield; // nothing reacts while four become one
    Part<TableViewController> list{this, "list"};
    Part<Label> lab_name{this, "lab_name"}, lab_level{this, "lab_level"}, lab_prompt{this, "lab_prompt"},
        lab_result{this, "lab_result"};
    Part<Node> panel_slots{this, "panel_slots"};
    Part<Panel> panel_obj_combine{this, "panel_obj_combine"};
    Part<Button> btn_info{this, "btn_info"}, btn_combine{this, "btn_combine"}, btn_buy{this, "btn_buy"};
};
