/*
 * Loads the showcase layout, stands the podium in it, and fills in the medal and the player's name
 * for the place in view.
 */
#include "game/screens/rankings/Showcase.h"
#include "engine/tree/Sprite.h"
#include "game/core/text/I18n.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/rankings/rankLooks.h"
#include "game/ui/widgets/CommonBottomLayer.h"

void Showcase::loadView()
{
    setTitle(rankingTitle(kind));
    Node &layout = load("ying_xiong_pai_hang.csb");
    part<CommonBottomLayer>("bottom").setButtons(
        {{i18n("res_home_btn_moreinfo"), [this] { openPlayerCard(selected()); }},
         {i18n("more_rank"), [this] { openRanking(kind); }}});
    lightHall(layout);
    // Comes after load, since it needs the layout's "podium"; a name panel 120 high puts the feet
    // at 160.
    buildPodium(layout, part("panel_name").height() + 40); // above the name
}

void Showcase::showSelected()
{
    part<Sprite>("img_place").setPicture(placeMedal(selectedPlace()));
    part<Label>("lab_player").setText(selected().name());
}
