/*
 * Fills a row of privileges in one of two ways: a bonus gets its name and percentage, a skin gets
 * a line of text by its kind and its picture.
 */
#include "game/screens/rankings/hall/HallPrivilegeInfocell.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include <algorithm>

HallPrivilegeInfocell::HallPrivilegeInfocell(IdValue bonus)
{
    UseCSBFile("hall_privilege_row.csb");
    part<Label>("lab_name").setText(DescriptionLT::GetName(bonus.id));
    part<Label>("lab_value").setText(convertPercent(bonus.value));
}

HallPrivilegeInfocell::HallPrivilegeInfocell(ExteriorKind kind, int skin)
{
    UseCSBFile("hall_privilege_row.csb");
    const char *name = kind == ExteriorKind::CityType   ? "city_title"
                       : kind == ExteriorKind::IconType ? "exterior_Icon"
                                                        : "exterial_haddle";
    part<Label>("lab_name").setText(i18n("text_moreinfo_technology_unlock", {{"name", i18n(name)}}));

    Node &place = part("panel_icon");
    // Fits a picture into the panel without distorting it, then applies share. In a panel of 100
    // by 100, one of 200 by 150 gets min(0.5, 0.67) = 0.5, and with a share of 0.82 it gets 0.41.
    const auto put = [&](const std::string &picture, double share) {
        auto sprite = make<Sprite>(picture);
        sprite->setScale(share *
                         std::min(place.width() / sprite->width(), place.height() / sprite->height()));
        sprite->setPosition(place.size().center());
        place.addChild(sprite);
    };
    // The background goes in first, so that the smaller icon lies over it.
    if (kind == ExteriorKind::IconType)
        put(PlayerLT::GetIconBg(skin), 1);
    put(DescriptionLT::GetIcon(skin), kind == ExteriorKind::IconType ? 0.82 : 1);
}
