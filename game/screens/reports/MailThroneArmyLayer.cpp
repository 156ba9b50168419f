/*
 * Fills the side panel for one side of a throne battle: a heading, the players in pages of two,
 * and a button to the details. The first army decides the heading and what the button opens, so
 * the side must have at least one army. The heading is drawn at once and again when that player's
 * data changes, while the pages are filled once.
 */
#include "game/screens/reports/MailThroneArmyLayer.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/reports/ArrowPager.h"
#include "game/screens/reports/MailArmyDetailsWin.h"
#include "game/screens/reports/MailThroneArmyDetailsWin.h"
#include "game/ui/UINavigationController.h"

namespace
{
constexpr int PlayersAPage = 2;

// Wounded count like dead: 10 dead and 5 wounded at a power of 4 make 60.
std::int64_t powerLost(const ReportArmy &army)
{
    std::int64_t power = 0;
    for (const auto &[troop, total] : army.totalTroops)
        power += TroopLT::GetPower(troop, total.lv) * (total.death + total.wounded);
    return power;
}

class mailThroneArmyListcell : public LayoutNode
{
public:
    explicit mailThroneArmyListcell(const ReportArmy &army)
    {
        UseCSBFile("mail_throne_hero.csb");
        lab_player_name->setText(isThroneComplex(army.id) ? i18n("starField_npc") : army.name);
        lab_power->setText("-" + convertNumberWithUnit(double(powerLost(army))));
        showFighter(*portrait, army.id);
    }

private:
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Label> lab_player_name{this, "lab_player_name"}, lab_power{this, "lab_power"};
};
}

MailThroneArmyLayer::MailThroneArmyLayer(BattleReportPtr report, bool own)
    : ReportSidePanel(std::move(report), own)
{
    load("mail_army_throne.csb");
    initData();
    otherMgr().addModuleEventListener(this, [this](const PlayerChange &change) {
        if (change.PlayerID == armies().front().id)
            initData();
    });
    btn_look->onTap([this] { btnLookCheck(); });
    // The division rounds up, so five players make (5 + 1) / 2 = 3 pages, the last with one
    // player.
    ArrowPager::fill(*panel_players, (int(armies().size()) + PlayersAPage - 1) / PlayersAPage,
                     [this](int page) { return addPageViewCell(page); });
}

// Runs again on every change of the first player, so each visibility is set both ways. Without
// player data or an alliance the heading falls back to the name of the guards or of the first
// army.
void MailThroneArmyLayer::initData()
{
    const ReportArmy &first = armies().front();
    const bool guards = isThroneComplex(first.id);
    const PlayerData *leader = guards ? nullptr : otherMgr().GetPlayerData(first.id);
    const bool allied = leader && leader->InAlliance;
    img_alliance->setVisible(guards);
    panel_badge->setVisible(allied);
    if (!allied)
        return lab_tittle_army->setText(guards ? info().name : first.name);
    panel_badge->setBadge(leader->AllHeraldryBottom, leader->AllHeraldryTop);
    lab_tittle_army->setText(
        i18n("alliance_player_tag", {{"tag", leader->allianceTay}, {"name", leader->allianceName}}));
}

Ref<Node> MailThroneArmyLayer::addPageViewCell(int page) const
{
    auto rows = make<Node>();
    double y = panel_players->height();
    // With three armies, page 1 runs from 2 to min(3, 4) and gets a single row.
    for (int i = page * PlayersAPage; i < std::min(int(armies().size()), (page + 1) * PlayersAPage); ++i) {
        auto row = make<mailThroneArmyListcell>(armies()[i]);
        // The row's height is taken off before it is placed, so the first row hangs from the
        // panel's top edge.
        y -= row->height();
        row->setPosition((panel_players->width() - row->width()) / 2, y);
        rows->addChild(std::move(row));
    }
    return rows;
}

// Guards get the troops of their first army directly, players get the list of all armies on their
// side.
void MailThroneArmyLayer::btnLookCheck()
{
    if (!isThroneComplex(armies().front().id))
        openOver<MailThroneArmyDetailsWin>(armies());
    else
        openOver<MailArmyDetailsWin>(armies().front().totalTroops);
}
