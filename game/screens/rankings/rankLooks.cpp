/*
 * Holds what the ranking pages share: titles, ways to other pages, the cards behind a row and the
 * looks of a row. The functions keep no state of their own. They take a row of the server's list
 * or a node whose layout has the named parts, and read the rest from the managers. The cards copy
 * what they need from the row into a small description before the window is made.
 */
#include "game/screens/rankings/rankLooks.h"
#include "engine/base/find.h"
#include "engine/tree/Sprite.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/rules/rankings/rankingKinds.h"
#include "game/screens/alliance/RankAllianceWindow.h"
#include "game/screens/player/PlayerInfoWindow.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/pages.h"
#include "proto/RankingListPB.pb.h"
#include <map>

std::string rankingTitle(RankingListType kind)
{
    // Indexed by the number of the measure, so the order here must stay that of the enum that
    // measureOf returns.
    constexpr const char *measures[] = {"rank_power",  "rank_kill", "rank_destroy",
                                        "rank_attack", "rank_win",  "rank_winrate"};
    // Player and alliance rankings of the same measure share one title. The other kinds are looked
    // up in the map below.
    if (isAllianceMeasure(kind) || isPlayerMeasure(kind))
        return i18n(measures[int(measureOf(kind))]);
    static const std::map<RankingListType, const char *> others = {
        {RL_THRONE_WAR_WIN_AID, "rank_Castle"},
        {RL_THRONE_WAR_WIN_PID, "rank_Castle"},
        {RL_THRONE_WAR_KILLS_PID, "StarField_killRank"},
        {PL_THRONE_WAR_HONOR, "StarField_honorRank"},
        {RL_HeroPowerRank, "rank_hero"},
        {RL_HallOfFameRank, "honor_place"}};
    const auto *title = findIn(others, kind);
    // A kind that is neither a measure nor in the map gets this general title.
    return i18n(title ? *title : "alliance_sp_rank_title");
}

void openRanking(RankingListType kind)
{
    // Just the kind is given, so the event of the Ranking stays 0.
    pushPage(RankDetailPage, {kind});
}

void gotoLastRanklayer(RankingListType kind)
{
    if (rankingMgr().hasLastRanking())
        pushPage(LastRankDetailPage, kind);
    else
        say(i18n("tip_error_title"), i18n("no_last_rank"));
}

std::string kingdomOf(const tutorial::RankingPB &row)
{
    const auto server = serverMgr().GetServerInfoByID(row.kingdom());
    // The lookup may find nothing, so the result is tested before its name is read.
    return server ? server->Name : "";
}

void openPlayerCard(const tutorial::RankingPB &row)
{
    const PlayerInfoWindow::About about{row.id(), row.name(), Vec2(row.cityx(), row.cityy()), row.icon()};
    // The window gets the kingdom as a name, already looked up, because the row carries just its
    // number.
    make<RankPlayerInfoWindow>(about, kingdomOf(row))->open();
}

void openAllianceCard(const tutorial::RankingPB &row)
{
    const AllianceInfo about{.aid = row.id(),
                             .name = row.alliancename(),
                             .topUrl = row.allheraldrytop(),
                             .bottomUrl = row.allheraldrybottom(),
                             .isAutoJoin = row.isautojoin(),
                             .headCount = row.allianceheadcount()};
    // The second argument is true for an alliance of another kingdom than the server that the
    // player is on now.
    make<RankAllianceWindow>(about, row.kingdom() != serverMgr().GetCurrentServerID())->open();
}

std::string placeMedal(int place)
{
    return "num" + std::to_string(place) + ".png";
}

void bindArrows(Node &layout, const std::function<void(int step)> &turn)
{
    // Each button keeps its own copy of turn, so the caller's function may be gone by the time of
    // a tap. Whatever turn captures must live as long as the buttons.
    layout.part<Button>("btn_previous").onTap([turn] { turn(-1); });
    layout.part<Button>("btn_next").onTap([turn] { turn(1); });
}

void showPlace(Node &row, int place)
{
    // Places 1 to 3 have a picture. Place 4 is written as "4", and so is 0 or less as its number.
    const bool hasMedal = place >= 1 && place <= 3;
    // Both parts are set in either case, so a row that is filled again keeps neither the medal nor
    // the number of its last place.
    row.part<Sprite>("img_rank").setPicture(hasMedal ? placeMedal(place) : "");
    row.part<Label>("lab_rank").setText(hasMedal ? "" : std::to_string(place));
}

void markRow(Node &row, bool isOwn)
{
    // The common picture is set as well, so a row filled again for another player loses the mark.
    row.part<Panel>("panel_row").setPicture(isOwn ? "rank_own_row.png" : "panel_slate.png");
}
