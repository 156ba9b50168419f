/*
 * Fills one row of a ranking from a RankEntry, whose kind decides how the row is read. setData
 * writes the texts, marks the player's own row and sets the tap; showPicture picks a badge or a
 * portrait. Each label is set on every call, if need be to an empty text, so nothing stays behind
 * from an earlier entry.
 */
#include "game/screens/rankings/RankDetailCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/goods/frames.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/rankings/rankingKinds.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/rankings/rankLooks.h"
#include <cmath>

namespace
{
std::string allianceLine(const RankEntry &entry)
{
    const tutorial::RankingPB &row = entry.row;
    if (row.alliancename().empty())
        return i18n("no_alliance");
    // In a ranking of players the head count also needs an alliance id; a ranking of alliances
    // goes without it. A player's row with a count of 30 but id 0 gets "0/0".
    const bool isCounted = row.allianceheadcount() && (ranksAlliances(entry.kind) || row.allianceid());
    const std::string members = isCounted ? outOf(row.allianceheadcount(), AllianceRights::HeadCount) : "0/0";
    return labelled(i18n("alliance_title"),
                    i18n("alliance_player_tag", {{"tag", members}, {"name", row.alliancename()}}));
}

std::string heroLine(std::int64_t kind)
{
    const std::string name = DescriptionLT::GetName(kind);
    return labelled(i18n("rank_row_hero"), name.empty() ? "NULL" : name + " " + characterOf(kind));
}

// Ratios are rounded to two places and shown as per cent. Other scores become whole numbers,
// halves away from zero, so 1234.5 goes on as 1235.
std::string scoreText(const RankEntry &entry)
{
    if (entry.kind == RL_RatioRank || entry.kind == RL_RatioRank_PID)
        return convertPercent(roundTo(entry.row.score(), 2), 0);
    return convertkDecimalStyle(std::llround(entry.row.score()));
}
}

void RankDetailCell::setData(const RankEntry &entry)
{
    const tutorial::RankingPB &row = entry.row;
    const bool isAlliance = ranksAlliances(entry.kind);
    lab_name->setText(isAlliance ? labelled(i18n("alliance_leader"), row.presidentname())
                                 : i18n("rank_name", {{"name", row.name()}}));
    const std::string kingdom = kingdomOf(row);
    lab_kingdom->setText(kingdom.empty() ? "" : i18n("rank_kingdom", {{"name", kingdom}}));
    lab_alliance->setText(entry.kind == RL_HeroPowerRank ? heroLine(row.heroobject().objectid())
                                                         : allianceLine(entry));
    lab_power->setText(entry.hidesScore ? "" : scoreText(entry));
    showPlace(*this, row.ranking());
    showPicture(entry);
    // The row's id belongs to an alliance or to a player according to the kind, so it has to be
    // compared with the own id of the same sort.
    markRow(*this, row.id() == (isAlliance ? allianceBaseMgr().GetAllianceID() : playerMgr().GetPlayerid()));
    // The tap keeps a copy of the row, since entry is only a reference and may be gone by then.
    panel_row->onTap([row, isAlliance] { isAlliance ? openAllianceCard(row) : openPlayerCard(row); });
}

void RankDetailCell::showPicture(const RankEntry &entry)
{
    const tutorial::RankingPB &row = entry.row;
    badge->setVisible(ranksAlliances(entry.kind));
    portrait->setVisible(!badge->isVisible());
    if (badge->isVisible()) {
        badge->setBadge(row.allheraldrybottom(), row.allheraldrytop());
    } else if (entry.kind == RL_HeroPowerRank) {
        const int hero = row.heroobject().objectid();
        portrait->setPictures(getheroQualityFrame(HeroLT::GetHeroQuality(hero)),
                              DescriptionLT::GetIcon(hero));
    } else {
        // For RL_AllianceMemberEvent the portrait is read from allheraldrytop, not from icon.
        portrait->setPortrait(entry.kind == RL_AllianceMemberEvent ? row.allheraldrytop() : row.icon());
    }
}
