#pragma once
#include "engine/anim/Armature.h"
#include "engine/layout/Parts.h"
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/core/ViewEvent.h"
#include "game/ui/widgets/NumJump.h"
#include <string>

inline constexpr ViewEvent<> event_huodejinbi_tiaodong; // the gold jumps

// The bar across the top of every page: its title, the way back, and the player's gold with the way to more.
class TopLayer : public Node, public Parts
{
public:
    TopLayer();

    void setTitle(const std::string &);
    // Off while a page shows the web.
    void setRechargeEnabled(bool);

private:
    void refreshGold();
    void backButtonCallback();
    void btnRechargeCallback();

    Part<Button> btn_return{this, "btn_return"}, btn_recharge{this, "btn_recharge"};
    Part<Label> lab_title{this, "lab_title"};
    Part<Armature> coin{this, "coin"};
    NumJump lab_gold{this, "lab_gold"};
};
