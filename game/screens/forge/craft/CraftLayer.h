#pragma once
#include "engine/anim/Armature.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/screens/forge/craft/EquipQualityRateView.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include <vector>

// The anvil: one design with its materials, whose colours the player may change to set the odds. It is forged
// in its time, while the fires burn, or at once for gold.
class CraftLayer : public SimpleControllerBase
{
public:
    explicit CraftLayer(std::int64_t design);
    // Lets the player choose one of its colours.
    void selectMaterial(std::size_t slot);

private:
    void loadView() override;
    void onEnter() override;
    void onCleanup() override;
    void addGuide();

    void refreshGoods();
    void layOut(const PairList &materials);
    void showSlots();
    void setGoods(std::size_t slot);
    void setCraftBtn();
    void setBottom();
    void showFires(bool burning);

    void btnClickCheck(std::size_t slot);
    void forge(bool isInstant);
    void order(bool isInstant, ObjectId source = {});

    PairList getMaterialList() const;
    Button &slotButton(std::size_t slot);

    DesignEntry design;
    Ref<EquipQualityRateView> odds;
    std::vector<Ref<Armature>> fires;
    int forgeSound = 0;
    Part<Panel> img_equip{this, "img_equip"};
    Part<Label> lab_name{this, "lab_name"}, lab_hero{this, "lab_hero"}, lab_level{this, "lab_level"},
        lab_time{this, "lab_time"}, lab_silver{this, "lab_silver"}, lab_gold{this, "lab_gold"};
    Part<Node> lab_quality_info{this, "lab_quality_info"}, panel_rate{this, "panel_rate"},
        panel_buttons{this, "panel_buttons"};
    Part<Button> btn_craft{this, "btn_craft"}, btn_craft_now{this, "btn_craft_now"};
    Part<TimeLBSpeedUpAndCancelView> bar_time{this, "bar_time"};
};
