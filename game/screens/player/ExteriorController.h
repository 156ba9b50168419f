/*
 * Declares a page whose tabs switch both the list of skins and the panel that previews them.
 */
#pragma once
#include "engine/anim/Armature.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/rules/player/PlayerLT.h"
#include "game/ui/UIViewController.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TabPages.h"

// How the player looks to others: portraits, chat bubbles and cities to try on, to buy and to use.
class ExteriorController : public SimpleControllerBase
{
public:
    ExteriorController();

private:
    void viewDidLoad() override;
    void onCleanup() override;
    // Tabs count from 1.
    void tabBarCallBack(int tab);
    // The cells call this through the callback they get when they are built.
    void preview(ExteriorKind, const ExteriorRow &);
    void playSovraneAction(int bubble);

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TabPages> panel_content{this, "panel_content"};
    Part<Node> Panel_icon{this, "Panel_icon"}, Panel_qipao{this, "Panel_qipao"},
        Panel_city{this, "Panel_city"};
    Part<Sprite> img_icon{this, "img_icon"}, img_icon_bg{this, "img_icon_bg"}, img_qipao{this, "img_qipao"},
        img_show_city{this, "img_show_city"};
    Part<Label> lab_qipao{this, "lab_qipao"};
    // The animation of the bubble being tried on, kept so that the next choice can remove it; null
    // when that bubble has none.
    Ref<Armature> armature;
};
