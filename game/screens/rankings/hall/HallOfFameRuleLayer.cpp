/*
 * Lays out one of two sets of rules as titled sections in a list. The constructor picks the set by
 * RulesOf; addHallRules or addThroneRules then calls addSection for each part, some with tables or
 * prizes built by the helpers above. The sections appear in the order of these calls, and the list
 * is put back to its top at the end.
 */
#include "game/screens/rankings/hall/HallOfFameRuleLayer.h"
#include "game/core/constants/times.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/events/prizeCells.h"
#include "game/screens/rankings/hall/hallLooks.h"
#include "game/ui/widgets/InfoTable.h"
#include "game/ui/widgets/SubTitle.h"
#include "game/ui/widgets/textLabels.h"
#include <algorithm>

namespace
{
std::vector<Ref<Node>> twoColumns(const InfoSection &table)
{
    // Each column is given by its centre and width: a SectionWidth of 600 puts them at 150 and
    // 450, both 300 wide. Head and body share them, so they line up.
    const std::vector<TableColumn> halves{{SectionWidth / 4, SectionWidth / 2},
                                          {SectionWidth * 3 / 4, SectionWidth / 2}};
    return {make<MoreInfoTab>(SectionWidth, table.tbHead, halves),
            make<NewForm>(table.tbData, NewForm::Look{.viewWidth = SectionWidth}, halves)};
}

InfoSection honorByBuilding()
{
    // The interval is turned from seconds into minutes: 300 is shown as 5.
    const auto earned = [](const ThroneBuilding &building) {
        return outOf(building.Exploit,
                     i18n("alliance_declare_time", {{"time", building.AddExploitInterval / ONE_MINUTE_SEC}}));
    };
    // The two buildings are told apart by position alone, so their order in the table matters; at
    // throws if it holds fewer than two.
    const std::vector<ThroneBuilding> &buildings = WorldMapLT::throneBuildings();
    return {.tbHead = {i18n("position_value"), i18n("honor_value")},
            .tbData = {{i18n("StarField_title"), earned(buildings.at(0))},
                       {i18n("holy_palace"), earned(buildings.at(1))}}};
}

std::vector<Ref<Node>> rewardsForTheFallen()
{
    constexpr int Columns = 4;
    constexpr double RowHeight = 110;
    // The awards of all bands go into one list, so the grid doesn't tell which band gives what.
    PairList newBornList;
    for (const ThroneReward &band : throneWarMgr().getDeathTroopList())
        std::ranges::copy(band.award, std::back_inserter(newBornList));
    return {make<MoreInfoTab>(SectionWidth, std::vector{i18n("may_get")}),
            prizeGrid(countsOf(newBornList), SectionWidth, Columns, RowHeight)};
}
}

HallOfFameRuleLayer::HallOfFameRuleLayer(RulesOf what)
{
    setTitle(i18n("rule"));
    load("hall_rules.csb");
    what == RulesOf::ThroneWar ? addThroneRules() : addHallRules();
    sections->jumpToTop();
}

void HallOfFameRuleLayer::addHallRules()
{
    addSection("about_honor_score", i18n("rule_desc_1"));
    addSection("about_time_rank", i18n("rule_desc_2"), twoColumns(pointsByPlace()));
    addSection("about_play_time", i18n("rule_desc_3"));
    addSection("about_HallOfFame", i18n("rule_desc_4"));
}

void HallOfFameRuleLayer::addThroneRules()
{
    const ThroneNpc &camp = WorldMapLT::throneGuards().at(0);
    addSection("win_lose_judge", i18n("win_lose_content"));
    addSection("about_honor", i18n("honor_content"), twoColumns(honorByBuilding()));
    addSection("about_city_kill", i18n("city_kill_content"), rewardsForTheFallen());
    addSection("about_guardian",
               i18n("starField_infoNPCDes", {{"A", camp.AtttackInterval}, {"B", camp.RefreshInterval}}));
    addSection("about_relive", i18n("relive_content"));
}

void HallOfFameRuleLayer::addSection(const char *title, const std::string &text, std::vector<Ref<Node>> more)
{
    // The vector is this call's own, so the text can go in front of any tables; with none, the
    // panel holds just the text.
    more.insert(more.begin(), paragraph(text, "message", SectionWidth));
    sections->addItem(make<SubTitleWidget>(i18n(title)));
    sections->addItem(sectionPanel("panel_parchment.png", more));
}
