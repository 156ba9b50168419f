/*
 * Draws the two kinds of row in the lists of places: a kept tile and an attacker. A row is built
 * first and gets its record through setData(), which stores the key and draws what is known by
 * then. What is known of other players may come later, so each row listens to otherMgr() and draws
 * itself again when its own player changes. Removals are asked of collectSiteMgr(); a row doesn't
 * take itself out of the list.
 */
#include "game/screens/marches/bookmarks/SiteCells.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/core/text/TimeText.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/player/PlayerLT.h"
#include "game/screens/marches/marchTexts.h"
#include "game/screens/player/playerPages.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/placing.h"
#include "game/ui/screenJumps.h"

SiteCell::SiteCell()
{
    UseCSBFile("enemy_site_cell.csb");
}

void SiteCell::showName(std::string name)
{
    // The text comes from players, so its percent signs are replaced before it goes into the
    // translated sentence: "50%" becomes "50*".
    std::ranges::replace(name, '%', '*');
    lab_name->setText(i18n("collect_name", {{"name", filterEmoji(name)}}));
}

void SiteCell::showIcon(const std::string &picture, const std::string &ground)
{
    img_ground->setPicture(ground);
    showFitted(*img_icon, picture);
}

void SiteCell::showPortrait(std::int64_t playerID)
{
    if (const PlayerData *player = otherMgr().GetPlayerData(playerID))
        showIcon(PlayerLT::GetIcon(player->icon), PlayerLT::GetIconBg(player->icon));
    else
        showIcon("avatar_10001.png", "icon_hero_brown.png");
}

// --- A bookmark

CollectSiteCell::CollectSiteCell()
{
    btn_info->setVisible(false);
    panel_time->setVisible(false);
    btn_goto->onTap([this] { jumpToTile(site.pos); });
    btn_remove->onTap([this] {
        WaitingView::startWaiting(&*btn_remove);
        collectSiteMgr().removeCollectSite(site.pos);
    });
    // dataID is read as a player's ID for a city alone. For another kind, an equal number merely
    // draws the same icon again.
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == site.dataID)
            showKind();
    });
}

void CollectSiteCell::setData(const BookmarkRecord &record)
{
    site = record;
    showName(site.remark);
    lab_pos->setText(placeText(site.pos));
    // One number per tile as long as y stays below 1000: 12, 34 gives 12034.
    btn_remove->setTakes(site.pos.x * 1000 + site.pos.y);
    showKind();
}

void CollectSiteCell::showKind()
{
    constexpr const char *Plain = "icon_material.png";
    // The kind decides how dataID is read: as a row of WorldMapLT, a description or a player. A
    // field's row needs at least one resource, since the first one picks the icon.
    switch (site.kind()) {
    case collectType::emptyType:
        return showIcon("icon_stationed.png", Plain);
    case collectType::resType:
        return showIcon(ResourceIcon(WorldMapLT::resource(site.dataID)->TotalResource.at(0).id), Plain);
    case collectType::monsterType:
        return showIcon(DescriptionLT::GetIcon(site.dataID), "icon_hero_brown.png");
    case collectType::cityType:
        return showPortrait(site.dataID);
    }
}

// --- An enemy

EnemySiteCell::EnemySiteCell()
{
    btn_goto->onTap([this] { goThere(); });
    btn_info->onTap([this] { pushPage(PlayerInfoPage, PlayerNo(enemy)); });
    btn_remove->onTap([this] {
        WaitingView::startWaiting(&*btn_remove);
        collectSiteMgr().removeEnemySite(enemy);
    });
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == enemy)
            showPortrait(enemy);
    });
    // The event doesn't say whose data came, so the row looks for its enemy in getTempData().
    gViewEvent().on(this, event_other_city_data_receive, [this] {
        if (std::ranges::count(otherMgr().getTempData(), enemy, &OtherCity::playerID))
            show();
    });
    every(1, [this] { tick(); });
}

void EnemySiteCell::setData(std::int64_t playerID)
{
    enemy = playerID;
    btn_remove->setTakes(enemy);
    show();
    // Without this the countdown would wait up to a second for the timer.
    tick();
}

void EnemySiteCell::show()
{
    const OtherCity *city = otherMgr().getCityPoint(enemy);
    showName(city ? city->cityName : "...");
    lab_pos->setText(city ? placeText({city->x, city->y}) : "");
    showPortrait(enemy);
}

void EnemySiteCell::tick()
{
    const auto left = collectSiteMgr().getRemoveEnemyTime(enemy);
    panel_time->setVisible(left.has_value());
    if (!left)
        return;
    lab_time->setText(i18n("after_dissapear", {{"time", getTimeStringBySeconds(*left)}}));
    // The row itself asks for the removal when its countdown reaches 0.
    if (*left == 0)
        collectSiteMgr().removeEnemySite(enemy);
}

void EnemySiteCell::goThere() const
{
    if (const OtherCity *city = otherMgr().getCityPoint(enemy))
        jumpToTile({city->x, city->y});
    else
        say(i18n("not_position_exite"));
}
