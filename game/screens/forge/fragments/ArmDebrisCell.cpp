/*
 * Draws the fragments of one kind of troops in one of three states: unlocked with progress to the
 * next level, locked but to be had for fragments, or shut. setData first lets showFragment undo
 * what an earlier state left on the cell, then adds what the new state needs. Taps ask the
 * barracks again instead of remembering the state, so they follow an unlocking that came after the
 * drawing.
 */
#include "game/screens/forge/fragments/ArmDebrisCell.h"
#include "engine/tree/Action.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/goods/frames.h"
#include "game/rules/troops/FragmentLT.h"
#include "game/screens/forge/fragments/DebrisManageInfoLayer.h"
#include "game/screens/troops/ArmFragmentLayer.h"
#include "game/screens/troops/troopJumps.h"

ArmDebrisCell::ArmDebrisCell()
{
    UseCSBFile("arm_debris_cell.csb");
    // Kept before the arrow ever jumps, so that showFragment can put it back.
    arrowRest = img_up->position();
    btn_icon->onTap([this] { iconTapped(); });
    bar_count->onTap([this] { barTapped(); });
}

void ArmDebrisCell::setData(const TroopLT::Entry &troop)
{
    entry = troop;
    // CheckTroopLock is true for a kind that is already unlocked, whatever its name suggests.
    const bool isUnlocked = barracksMgr().CheckTroopLock(entry.id);
    showFragment(entry.debris, entry.rank, isUnlocked);
    if (isUnlocked)
        showStrengthening();
    else if (waitsForFragments())
        showUnlocking();
    else
        showShut();
}

void ArmDebrisCell::showFragment(std::int64_t debris, int rank, bool isUnlocked)
{
    btn_icon->setPicture(getArmRankFrame(rank));
    btn_icon->setGrey(false);
    img_icon->setPicture(DescriptionLT::GetIcon(debris));
    img_lock->setVisible(!isUnlocked);
    lab_level->setVisible(isUnlocked);
    img_shine->setVisible(false);
    img_up->setVisible(false);
    // Stopped before the arrow is moved back; a jump still running would carry it away from its
    // rest again.
    img_up->stopActions();
    img_up->setPosition(arrowRest);
    bar_count->setPercent(0);
    bar_count->setGrey(false);
    bar_count->setTouchEnabled(true);
}

void ArmDebrisCell::showShut()
{
    btn_icon->setGrey(true);
    bar_count->setGrey(true);
    lab_value->setText(i18n("not_unlock"));
}

void ArmDebrisCell::showUnlocking()
{
    // The cost of level 1 is the price of unlocking.
    const TroopCond cost = TroopLT::GetTroopCond(entry.id, 1);
    const auto owned = std::int64_t(bagMgr().GetCountByOID(cost.fragment));
    // At least one fragment is needed even if the cost is 0.
    const bool enough = owned > 0 && owned >= cost.fragments;
    // The bar knows only full and empty here: with 7 of 10 fragments it is empty and grey, and the
    // text tells the count.
    bar_count->setPercent(enough ? 100 : 0);
    bar_count->setGrey(!enough);
    lab_value->setText(enough ? i18n("can_unlock") : outOf(owned, cost.fragments));
}

void ArmDebrisCell::showStrengthening()
{
    const int level = barracksMgr().getTroopLv(entry.id);
    lab_level->setText("LV." + std::to_string(level));
    // At the top level there is no next cost to look up. The bar stays at the 0 that showFragment
    // set and takes no taps.
    if (level >= TroopLT::GetTroopTopLv(entry.id)) {
        bar_count->setTouchEnabled(false);
        return lab_value->setText(i18n("hero_lv_max"));
    }
    const TroopCond cost = TroopLT::GetTroopCond(entry.id, level + 1);
    const double owned = bagMgr().GetCountByOID(entry.debris), needed = double(cost.fragments);
    lab_value->setText(outOf(convertNumberWithUnit(owned), convertNumberWithUnit(needed)));
    // 30 of 40 fragments give 75. A need of 0 counts as full, which also avoids dividing by zero.
    bar_count->setPercent(needed > 0 ? 100 * owned / needed : 100);

    // The next level takes slaves as well, which the bar does not show: a full bar without shine
    // and arrow means that slaves are short.
    if (owned < needed || cityMgr().city().GetResourceCount(SLAVE_COUNT) < double(cost.slaves))
        return;
    img_shine->setVisible(true);
    img_up->setVisible(true);
    // The jump has no offset of its own, so each round ends where it began.
    img_up->run(forever(sequence(wait(3), jumpBy(1, {}, 10, 3))));
}

bool ArmDebrisCell::waitsForFragments() const
{
    return !barracksMgr().CheckTroopLock(entry.id) &&
           FragmentLT::GetTroopFragmentShow(entry.debris) == FragmentShow::ByFragments;
}

void ArmDebrisCell::openInfo() const
{
    make<DebrisManageInfoLayer>(DebrisInfo{DebrisManageType::armDebris, entry.debris, entry.id, entry.rank})
        ->open();
}

void ArmDebrisCell::iconTapped() const
{
    // Kinds that are unlocked or wait for fragments have details to show; for the others the
    // message leads to the academy.
    if (barracksMgr().CheckTroopLock(entry.id) || waitsForFragments())
        return openInfo();
    screens().showMessage({.content = i18n("troop_lab_lock_tips"),
                           .btnTitle = i18n("troop_btn_academy"),
                           .callback = openAcademy});
}

void ArmDebrisCell::barTapped() const
{
    // Unlike the icon, the bar opens the strengthening layer for unlocked and for shut kinds
    // alike.
    if (waitsForFragments())
        openInfo();
    else
        make<ArmFragmentLayer>(entry.id)->open(Layer::UpperWindows);
}

NotOpenArmDebrisCell::NotOpenArmDebrisCell()
{
    btn_icon->onTap([] { say(i18n("not_open_yet")); });
}

void NotOpenArmDebrisCell::setData(std::int64_t debris)
{
    showFragment(debris, 1, false);
    showShut();
    // showFragment has just switched touch on. It must go off again, because barTapped works with
    // the troop entry, which is not filled here.
    bar_count->setTouchEnabled(false);
}
