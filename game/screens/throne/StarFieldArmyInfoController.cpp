/*
 * Follows one building of the throne while its page is open. tile holds its latest state and
 * garrisons the armies known to stand in it; loadView draws both, and listen then keeps them up to
 * date. News of the building goes through follow, which replaces tile and strikes out armies that
 * left, while a report of armies goes through take. The show methods read record(), so tile must
 * have its throneData from the start.
 */
#include "game/screens/throne/StarFieldArmyInfoController.h"
#include "game/core/constants/rankings.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/throne/ThroneLT.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/screens/throne/DetectThroneCostWindow.h"
#include "game/screens/throne/StarFieldArmylistcell.h"
#include "game/screens/throne/throneTexts.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/CommonBottomLayer.h"
#include "game/ui/widgets/MoreInformation.h"
#include "game/ui/widgets/SubTitle.h"
#include "game/ui/widgets/rowsOf.h"
#include <algorithm>

namespace
{
// A building without a row in the table gets a default ThroneBuilding, so callers need no null
// check.
ThroneBuilding rowOf(const ThroneRecord &record)
{
    const ThroneBuilding *row = WorldMapLT::getThroneInfoBlockID(record.throneID);
    return row ? *row : ThroneBuilding();
}

// The division is done in double, so 90 seconds give 1.5.
std::string minutesText(double seconds)
{
    return i18n("alliance_declare_time", {{"time", seconds / 60}});
}

CommonBottomLayer::Entry rankingButton(const char *title, RankingListType kind)
{
    return {i18n(title), [kind] { pushPage(RankDetailPage, {kind}); }};
}
}

StarFieldArmyInfoController::StarFieldArmyInfoController(BlockPtr building, const ThroneArmies *known)
    : tile(std::move(building))
{
    // take only stores the list and touches no widget, as the layout is not loaded until loadView.
    if (known)
        take(*known);
}

void StarFieldArmyInfoController::loadView()
{
    throneWarMgr().ReqThroneRankingAward(); // the ranking of kills leads to them
    setTitle(DescriptionLT::GetName(record().throneID));
    load("wangzuozhuangtai.csb");
    part<SubTitleBase>("head_state").setData(i18n("occupy_state"), [this] { explain(); });
    part<SubTitleBase>("head_troops").setData(i18n("title_troop_detail"));
    part<CommonBottomLayer>("bottom").setButtons({rankingButton("throne_btn_kills", RL_THRONE_WAR_KILLS_PID),
                                                  rankingButton("throne_btn_honour", PL_THRONE_WAR_HONOR)});
    list->setDelegateClass([this] { return rowsOf<StarFieldArmylistcell>(garrisons); });
    showHolder();
    showYield();
    showArmies();
    listen();
}

void StarFieldArmyInfoController::listen()
{
    every(1, [this] { showYield(); });
    otherMgr().addModuleEventListener(this, [this](auto &) {
        showHolder();
        list->refreshData();
    });
    gViewEvent().on(this, event_throne_block_update, [this](const BlockData &news) {
        // record() dereferences throneData unchecked, so news without it must stop here and never
        // become the tile.
        if (!news.throneData || news.throneData->throneID != record().throneID)
            return;
        follow(news);
    });
    gViewEvent().on(this, event_throne_invest_success, [this](const ThroneArmies &armies) {
        if (armies.throneID != record().throneID)
            return;
        take(armies);
        showArmies();
    });
}

// Armies that were beaten or called home leave the list, and the guards once others hold the building.
void StarFieldArmyInfoController::follow(const BlockData &news)
{
    // The old and the new state are compared here, before tile is replaced and record() turns to
    // the new one.
    const bool changesHands = !news.isStill(*tile) || news.throneData->status != record().status;
    tile = std::make_shared<BlockData>(news);
    showHolder();
    showYield();
    // Guards have the armyID 0 and so cannot be looked for by id; they go when changesHands is
    // set.
    const auto hasGone = [&](const Garrison &army) {
        return army.armyID ? !std::ranges::count(record().throneArmyData, army.armyID, &ArmyInfo::armyID)
                           : changesHands;
    };
    // erase_if stands first because || would skip it if changesHands were tested first and true.
    if (std::erase_if(garrisons, hasGone) > 0 || changesHands)
        showArmies();
}

void StarFieldArmyInfoController::showHolder()
{
    // Without an occupant there is no lookup. While leader is null the building is shown as
    // unheld, and the listener on otherMgr draws it again when player data changes.
    const PlayerData *leader =
        record().occupant ? otherMgr().GetPlayerData(record().occupantKingID) : nullptr;
    lab_occupant->setText(allianceOf(leader));
    img_unheld->setVisible(!leader);
    badge->setVisible(leader);
    if (leader)
        badge->setBadge(leader->AllHeraldryBottom, leader->AllHeraldryTop);
}

void StarFieldArmyInfoController::showYield()
{
    const bool held = record().occupant != 0;
    const std::int64_t toHonour = secondsLeft(record().addHonorTimeInfo),
                       toEnd = isWar() ? secondsLeft(record().warTimeInfo) : 0;
    const ThroneBuilding row = rowOf(record());
    // Unheld, this tells the points and their interval, 600 seconds as 10 minutes. Held, it counts
    // down to the next points while both they and the end of the war lie ahead, and otherwise
    // shows the points alone.
    lab_next_honor->setText(
        !held ? outOf(row.Exploit, i18n("CD_time", {{"time", row.AddExploitInterval / 60}}))
        : toHonour > 0 && toEnd > 0 ? outOf(row.Exploit, "(" + getTimeStringBySeconds(toHonour) + ")")
                                    : std::to_string(row.Exploit));
    lab_honor->setText(convertkDecimalStyle(held ? record().occupantHonor : 0));
    lab_revival->setText(
        convertPercent(held ? ThroneLT::getThroneResurreRate(record().occupantInterval) / 100 : 0));
    lab_end->setText(timeLeftText(toEnd));
}

void StarFieldArmyInfoController::take(const ThroneArmies &armies)
{
    // Set by an empty report too, so that showArmies can tell a building already reported on from
    // one that is not.
    told = true;
    if (!armies.troopListData.empty())
        garrisons = armies.troopListData;
}

void StarFieldArmyInfoController::showArmies()
{
    // It reads the record at the tap, not now, so a change of holder in the meantime counts.
    const auto scout = [this] {
        if (isOurs(record()))
            throneWarMgr().ReqGetThroneArmyInfo(record().throneID); // it tells its holders for nothing
        else
            make<DetectThroneCostWindow>(tile->cate, record().throneID)->open(Layer::UpperWindows);
    };
    list->refreshWithLine();
    nothing->setVisible(garrisons.empty());
    // Out of war nothing is offered. In war, an unheld building that was reported on brings the
    // hint to occupy it, and any other case the button to scout.
    if (!isWar())
        nothing->setContents({});
    else if (told && !record().occupant)
        nothing->setContents({i18n("StarField_occupyTip")});
    else
        nothing->setContents({i18n("StarField_detectTip"), scout, i18n("btn_title_detect")});
}

void StarFieldArmyInfoController::explain() const
{
    const ThroneBuilding row = rowOf(record());
    const ThroneWarConfig &rules = WorldMapLT::getThronefiginfo();
    InfoSection gains{.desc = i18n("occupy_throne", {{"name", title()}, {"pname", title()}}),
                      .subTitle = i18n("details"),
                      .tbHead = {i18n("StarField_occupyTime"), i18n("task_reward")}};
    gains.tbData.push_back(
        {minutesText(row.AddExploitInterval), i18n("occupy_honor", {{"point", row.Exploit}})});
    gains.tbData.push_back({minutesText(rules.AddResurrectionRateInterval),
                            labelled(i18n("occupy_revivarate"), convertPercent(rules.AddResurrectionRate))});
    const WindowFrame frame{.title = title(), .wType = WindowType::Custom, .Cheight = 500};
    make<MoreInformation>(MoreInformation::Contents{.frame = frame, .info = {gains}, .evenColumns = true})
        ->open();
}
