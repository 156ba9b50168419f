#pragma once
#include "engine/anim/Armature.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/NumJump.h"

class HeaderColumn;
class MainLayer;

// Who the player is, over the city: portrait, name, power, VIP level and gold, each leading to its page.
class MainHeaderLayer : public LayoutNode
{
public:
    static constexpr double Height = 92;

    explicit MainHeaderLayer(const MainLayer &);
    ~MainHeaderLayer() override;

    // Where gold flies that the player has got.
    Node &getGoldImg() { return *img_gold; }
    // Nothing in this place of the screen lies under the bars or the buttons beside the city.
    bool leavesFree(const Rect &) const;
    // More power flies from a place of the screen to its number, which then counts to what there is by now.
    void showPowerEffect(Vec2 point);

private:
    void addPages();
    void listen(const MainLayer &);
    void refreshHeroIcon();
    void refreshPower();
    void celebratePower();
    void setVIPState();
    void addVipLight();

    Ref<HeaderColumn> column;
    std::int64_t locpower = 0;   // as the server last told it
    std::int64_t shownPower = 0; // or on its way to its number
    Subscription rising;

    Part<Node> btn_avatar{this, "btn_avatar"}, btn_power{this, "btn_power"},
        Panel_Ramadan{this, "Panel_Ramadan"};
    Part<Sprite> img_head{this, "img_head"}, img_head_bg{this, "img_head_bg"}, img_gold{this, "img_gold"};
    Part<Button> btn_vip{this, "btn_vip"};
    Part<Armature> vip_light{this, "vip_light"}, coin{this, "coin"};
    Part<Label> lab_name{this, "lab_name"}, lab_vip{this, "lab_vip"};
    NumJump lab_power_value{this, "lab_power_value"}, lab_gold{this, "lab_gold"};
};
