/*
 * Fills what the panels of both sides of a battle report share, and helps them to show fighters
 * and heroes. load() comes first, as it brings the layout whose parts it then fills from info(),
 * the data of the side the panel stands for.
 */
#include "game/screens/reports/ReportSidePanel.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/goods/frames.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/ui/screenJumps.h"

void ReportSidePanel::load(std::string_view layout)
{
    UseCSBFile(layout);
    if (!own)
        band->setPicture("report_band_enemy.png");
    lab_point_my->setText(i18n("mail_point", {{"x", info().pos.x}, {"y", info().pos.y}}));
    lab_power_my->setText(i18n("mail_power", {{"power", convertNumberWithUnit(double(info().power))}}));
    // The lambda keeps its own copy of the position, so a tap needs nothing from the report.
    btn_tiaozhuan->onTap([point = info().pos] { jumpToTile(point); });
}

void showFighter(PlayerPortrait &portrait, std::int64_t id)
{
    // Other ids take their icon from the description table, where the whole throne complex shares
    // that of Throne.
    if (id == playerMgr().GetPlayerid() || isPlayerSide(id))
        portrait.setPlayer(id);
    else
        portrait.setPictures("", DescriptionLT::GetIcon(isThroneComplex(id) ? std::int64_t(Throne) : id));
}

void showHero(PlayerPortrait &portrait, std::int64_t kind)
{
    portrait.setPictures(getheroQualityFrame(HeroLT::GetHeroQuality(kind)), DescriptionLT::GetIcon(kind));
}

std::string heroNameOrNone(std::int64_t kind)
{
    const std::string name = DescriptionLT::GetName(kind);
    return name.empty() ? i18n("troop_lab_no_strongvs") : name;
}
