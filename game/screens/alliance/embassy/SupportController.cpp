/*
 * Lets the player pick troops for an ally's embassy and sends them off. Show checks the travel
 * time and opens the page; loadView starts with an automatic selection, which sliders or
 * btn_all_queue then change. selectedTroopList is the shared state: the rows, the totals and the
 * march request all read it. After each change the list is refreshed first and refreshView second,
 * because refreshView looks at the list's rows. Changes in troops, buffs or the city's capacity go
 * through ArmyCountChange, which fits the selection to the new limit.
 */
#include "game/screens/alliance/embassy/SupportController.h"
#include "engine/base/inOrderOf.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/screens/marches/setup/BarracksPicker.h"
#include "game/screens/marches/setup/MarchTroopCell.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include "game/ui/screenJumps.h"

void SupportController::Show(const OtherCity &targetCity)
{
    const MapPoint tile(targetCity.x, targetCity.y);
    if (BattleLogic::CheckMoveTime(tile, BattleQueue_Help))
        return openOver<SupportController>(targetCity);
    refuseWay(i18n("tip_over_limit_distance"), tile);
}

void SupportController::loadView()
{
    setTitle(i18n("march"));
    load("alliance_reinforce_page.csb");
    btn_all_queue->onTap([this] { btnAllQueueCallback(); });
    btn_march->onTap([this] { btnMarchCallback(); });

    // The selection comes first because the rows read their counts from it, and the row source
    // comes before refreshView, which asks the list for its rows.
    selectedTroopList = BattleLogic::GetAutoArmy(limit());
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    refreshView();

    gViewEvent().on(this, {event_ArmyCount_Change, event_call_buff_back}, [this] { ArmyCountChange(); });
    gViewEvent().on(this, event_other_city_data_receive, [this] {
        const OtherCity *city = otherMgr().GetCityData(targetCity.playerID, targetCity.cityID);
        // The event can concern other cities, so only a changed capacity of this one matters here.
        if (!city || city->embassyCapacity == targetCity.embassyCapacity)
            return;
        targetCity = *city; // other allies send troops, too
        ArmyCountChange();
    });
}

TableViewController::Rows SupportController::GetAllResourceCell()
{
    // Without room there are no rows, and refreshView shows the reason instead.
    if (targetCity.embassyCapacity <= 0)
        return {};
    idleTroops = inOrderOf(idleTroops, BattleLogic::GetCutCityIdleTroop(), &ObjectCount::id);
    return rowsOf<MarchTroopCell>(idleTroops, [this](const ObjectCount &idle) {
        return MarchTroopRowData{
            idle.id, idle.count, countOf(selectedTroopList, idle.id),
            [this](std::int64_t kind, std::int64_t count) { sliderCallback(kind, count); }};
    });
}

void SupportController::refreshView()
{
    const bool hasTroops = !list->rows().empty();
    panel_choice->setVisible(hasTroops);
    panel_bottom->setVisible(hasTroops);
    nothing->setVisible(!hasTroops);
    // Two reasons leave the list empty: there is room but no troops at home, or the embassy has no
    // capacity.
    if (!hasTroops)
        nothing->setContents(targetCity.embassyCapacity > 0
                                 ? helpWithoutTroops()
                                 : EmptyListLayer::Contents{i18n("tip_embassy_capacity_not_enough")});

    const std::int64_t chosen = BattleLogic::GetArmyPeopleyCount(selectedTroopList);
    lab_troops->setText(outOf(chosen, limit()));
    // The first colour marks a full march: with a limit of 500, it appears at 500 but not at 499.
    // Requiring a choice above 0 keeps 0 of 0 in the normal colour.
    lab_troops->setColor(chosen > 0 && chosen >= limit() ? Color{168, 45, 34} : Color{58, 42, 22});
    lab_time->setText(getTimeStringBySeconds(moveTime()));
    btn_march->setEnabled(chosen > 0);
}

// The smaller of what the player may send and what the embassy takes: 500 and 300 give 300. It is
// worked out anew on each call, so it follows changes of either.
std::int64_t SupportController::limit() const
{
    return std::min(BattleLogic::GetCurCityBattlePeopleLimit(), targetCity.embassyCapacity);
}

double SupportController::moveTime() const
{
    return BattleLogic::GetMoveTime({}, targetPoint(), BattleQueue_Help);
}

// Replaces the entry for a kind. A count of 0 or less leaves no entry at all, so an empty list
// means that nothing is chosen; btnAllQueueCallback relies on this.
void SupportController::choose(std::int64_t kind, std::int64_t count)
{
    std::erase_if(selectedTroopList, [kind](const ObjectCount &troop) { return troop.id == kind; });
    if (count > 0)
        selectedTroopList.push_back({kind, count});
}

void SupportController::sliderCallback(std::int64_t kind, std::int64_t count)
{
    isChosen = true;
    const std::int64_t before = countOf(selectedTroopList, kind);
    // Room for this kind is the limit less all other kinds. With a limit of 1000 and 800 chosen,
    // 100 of them of this kind, the room is 300; a slider moved to 400 is cut to 300.
    const std::int64_t room = limit() - (BattleLogic::GetArmyPeopleyCount(selectedTroopList) - before);
    // Only an increase is cut. Moving a slider down passes as it is, even while the selection
    // exceeds the limit.
    const bool tooMany = count > before && count > room;
    choose(kind, tooMany ? room : count);
    list->RefreshOnlyData();
    // After a cut the slider stands at another count than the one stored, so the rows have to be
    // brought back in line.
    if (tooMany)
        list->refreshData();
    refreshView();
}

void SupportController::btnAllQueueCallback()
{
    isChosen = true;
    // Works as a switch: it fills an empty selection up to the limit and clears any other. As
    // isChosen is set, a cleared selection isn't filled again by the next change in troops.
    selectedTroopList = selectedTroopList.empty() ? BattleLogic::GetMaxArmy(limit()) : ObjectCounts();
    list->refreshWithLine();
    refreshView();
}

void SupportController::btnMarchCallback()
{
    // Checked again although Show did so, since the travel time may have changed while the page
    // was open.
    if (moveTime() > Max_Limit_distance)
        return say(i18n("tip_over_limit_distance"));
    playSoundDeffect(Sound::EXPEDITION);
    BattleLogic::UpdateHistoryArmyList(selectedTroopList, targetCity.embassyCapacity);
    // A player who already has a reinforcement from here can't be sent a second one.
    if (embassyMgr().isReinforcing(targetCity.playerID))
        return say(i18n("have_reinforced_tip"));
    WaitingView::startWaiting(&*btn_march);
    // The answer may come after the page is gone, so the callback holds a weak reference and then
    // does nothing.
    armyMgr().ReqToBattle({.troop = selectedTroopList,
                           .targetPos = targetPoint(),
                           .cate = BattleQueue_Help,
                           .playerID = targetCity.playerID,
                           .cityID = targetCity.cityID},
                          [page = Weak<SupportController>(this)] {
                              if (const auto self = page.lock())
                                  self->sendSuccessBack();
                          });
}

void SupportController::ArmyCountChange()
{
    // This must look at the rows before the refresh below, while they still show the state before
    // the change.
    if (list->rows().empty()) // there was nothing to choose from
        isChosen = false;
    // The player's own choice is kept as far as troops and limit still allow; otherwise a new
    // automatic selection replaces the old one.
    selectedTroopList = isChosen ? BattleLogic::stillPossible(std::move(selectedTroopList), limit())
                                 : BattleLogic::GetAutoArmy(limit());
    list->refreshWithLine();
    refreshView();
}

void SupportController::sendSuccessBack()
{
    // The message appears only if closePage reports that it closed this page.
    if (closePage(*this))
        say(i18n("alliance_reinfoce"), i18n("alliance_reinfoce_success"));
}
