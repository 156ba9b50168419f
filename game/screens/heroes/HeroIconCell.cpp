/*
 * Draws a hero's portrait from a HeroFace, which faceOf() takes from a full record. The post badge
 * is drawn by a free function, so that other layouts with the same two sprites can use it.
 */
#include "game/screens/heroes/HeroIconCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/rules/goods/frames.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/HeroRecord.h"
#include "game/screens/heroes/heroLooks.h"

HeroFace faceOf(const HeroRecord &hero)
{
    return {hero.id.ObjectID, hero.lv, hero.star};
}

HeroIconCell::HeroIconCell()
{
    UseCSBFile("hero_icon_cell.csb");
}

void HeroIconCell::setData(const HeroFace &hero)
{
    // The kind starts at -1, so the first call loads the pictures; later calls for the same kind
    // set only level and stars.
    if (std::exchange(kind, hero.kind) != hero.kind) {
        img_icon->setPicture(DescriptionLT::GetIcon(kind));
        img_frame->setPicture(getheroQualityFrame(HeroLT::GetHeroQuality(kind)));
    }
    lab_level->setText(std::to_string(hero.lv));
    showStars(*panel_star, hero.star);
}

void HeroIconCell::setPost(City_Position post)
{
    showPostBadge(*panel_post, post);
}

void showPostBadge(Node &badge, City_Position post)
{
    // Every post but these two gets the purple badge.
    const auto [ground, sign] =
        post == City_Position::Aediles      ? std::pair("hero_post_green.png", "icon_aediles.png")
        : post == City_Position::Vindicator ? std::pair("hero_post_blue.png", "icon_civilian.png")
                                            : std::pair("hero_post_purple.png", "icon_commander.png");
    badge.part<Sprite>("img_post_bg").setPicture(ground);
    badge.part<Sprite>("img_post").setPicture(sign);
    badge.setVisible(true);
}
