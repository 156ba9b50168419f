/*
 * Offers the throne war's rankings by kills and by honour as menu entries; each entry keeps its
 * kind by value, as the tap comes after loadView has returned.
 */
#include "game/screens/rankings/RankHonorandkillLayer.h"
#include "game/core/text/I18n.h"
#include "game/screens/rankings/rankLooks.h"
#include "game/ui/widgets/MenuCell.h"

void RankHonorandkillLayer::loadView()
{
    const auto entry = [](RankingListType kind, const char *icon) {
        return MenuEntry{rankingTitle(kind), icon, [kind] { openRanking(kind); }};
    };
    setTitle(i18n("StarField_title"));
    load("rank_throne_menu.csb");
    part<MenuScrollView>("menu").setItemList({entry(RL_THRONE_WAR_KILLS_PID, "rank_throne_kills.png"),
                                              entry(PL_THRONE_WAR_HONOR, "rank_throne_honor.png")});
}
