/*
 * Shows how a portrait, a bubble or a city would look, above lists of cells to choose from. A cell
 * reports its skin to preview as soon as it is built and again at each choice, so the pictures are
 * filled before the first tap. Buying and using are left to the cells. The constructor loads the
 * pictures and onCleanup releases them, and the two have to stay paired.
 */
#include "game/screens/player/ExteriorController.h"
#include "engine/widget/ListView.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/skins.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/screens/player/ExteriorInfoCell.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/effects/nodeEffects.h"

namespace
{

constexpr const char *Pictures = "exteriorModule";

// What moves about the portrait of who wears a bubble, and the colour of the words in it.
struct {
    int skin;
    const char *AnimeName;
    Color diaWordColor;
    // Added to the position of the portrait's frame: {-2, 19} shifts x by -2 and y by 19, and {}
    // leaves it in place.
    Vec2 offset;
} constexpr qipaoAnime[] = {
    {CrownBubble, "Chat", COLOR_NEW_DETAIL_COLOR, {-2, 19}},
    {JewelBubble, "Chat_Path", COLOR_NEW_PurpleBg_COLOR, {}},
    {FireworkBubble, "FireWork_Chat", COLOR_NEW_Sec_TITLE_COLOR, {0, 15}},
    {SnowBubble, "Chat_Snow", COLOR_QIPAO_GREEN, {}},
    {OasisBubble, "Chat_Leaf", COLOR_QIPAO_GREEN, {}},
    {MoonlightBubble, "TouXiang_Eff", COLOR_NEW_PurpleBg_COLOR, {}},
};

}

ExteriorController::ExteriorController()
{
    setTitle(i18n("Exterior_title"));
    resLoadMgr().loadUITexturePacker(Pictures);
    buffMgr().ReqExteriorList();
}

void ExteriorController::onCleanup()
{
    resLoadMgr().unloadUITexturePacker(Pictures);
}

void ExteriorController::viewDidLoad()
{
    load("exteriortop.csb");
    lab_qipao->setText(i18n("exterial_haddle"));
    tabs->setTitle({i18n("exterior_Icon"), i18n("city_title")}, [this](int tab) { tabBarCallBack(tab); });
    // This has to follow load, because the cells built here call preview at once, and that writes
    // to pictures of the layout.
    tabBarCallBack(1);
}

void ExteriorController::tabBarCallBack(int tab)
{
    panel_content->show(tab, [&](Size room) {
        auto list = make<ListView>(room);
        list->setBounce(false);
        // The first tab gets two cells, one for portraits and one for bubbles; the second gets a
        // single cell for cities.
        for (const ExteriorKind kind : tab == 1
                                           ? std::vector{ExteriorKind::IconType, ExteriorKind::BuddleType}
                                           : std::vector{ExteriorKind::CityType})
            list->addItem(make<ExteriorInfoCell>(
                kind, [this](ExteriorKind of, const ExteriorRow &skin) { preview(of, skin); }));
        list->jumpToTop();
        return list;
    });
    Panel_icon->setVisible(tab == 1);
    Panel_qipao->setVisible(tab == 1);
    Panel_city->setVisible(tab == 2);
}

void ExteriorController::preview(ExteriorKind kind, const ExteriorRow &skin)
{
    const std::string picture = DescriptionLT::GetIcon(skin.Id);
    switch (kind) {
    case ExteriorKind::IconType:
        img_icon->setPicture(picture);
        return img_icon_bg->setPicture(PlayerLT::GetIconBg(skin.Id));
    case ExteriorKind::BuddleType:
        img_qipao->setPicture(picture);
        return playSovraneAction(skin.Id);
    case ExteriorKind::CityType:
        return img_show_city->setPicture(picture);
    }
}

void ExteriorController::playSovraneAction(int bubble)
{
    // The previous animation goes first, so no two play over each other.
    if (armature)
        armature->removeFromParent();
    // Cleared because a bubble without a row in the table sets no new one, and the next call would
    // otherwise remove the old node again.
    armature = nullptr;
    for (const auto &anime : qipaoAnime) {
        if (anime.skin != bubble)
            continue;
        lab_qipao->setColor(anime.diaWordColor);
        // The position is that of the frame, so it fits only as long as the frame is a direct
        // child of Panel_icon too.
        armature = playing(anime.AnimeName, img_icon_bg->position() + anime.offset);
        Panel_icon->addChild(armature, 10);
    }
}
