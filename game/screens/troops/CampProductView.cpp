/*
 * Builds and refreshes the page on which a building's troops are picked, trained or unlocked. The
 * constructor loads the layout, then addWheel() turns the wheel to the remembered troop, which
 * calls selectItem() and so fills the page for the first time; only then does listen() subscribe
 * to news. selectItem() sets curTroopID, and the refresh methods read it. News that may change a
 * lock goes through refreshCircle() to the grey heads and on to initData(), while news of queues
 * or of the bag redraws smaller parts.
 */
#include "game/screens/troops/CampProductView.h"
#include "engine/files/Preferences.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/troops.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/troops/BarracksLogic.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/goods/frames.h"
#include "game/rules/troops/TroopLT.h"
#include "game/screens/forge/fragments/DebrisManageInfoLayer.h"
#include "game/screens/troops/ArmFragmentLayer.h"
#include "game/screens/troops/CircleScroll.h"
#include "game/screens/troops/TroopFigure.h"
#include "game/screens/troops/troopJumps.h"
#include "game/ui/ResLoadMgr.h"
#include "game/ui/WaitingView.h"
#include <algorithm>

namespace
{
constexpr std::int64_t TutorialAmount = 100;
constexpr double HeadSize = 124, FigureHeight = 215, LargestFigure = 1.6;

// The tutorial has lent the player some troops for its battle, who aren't counted.
std::int64_t shownCount(std::int64_t troop)
{
    const std::int64_t idle = barracksMgr().GetIdleTroopCount(troop);
    // While the guide runs, 450 idle troops are shown as 400, and 400 or fewer are shown as they
    // are.
    return newGuideMgr().isGuideing() && idle > 400 ? idle - 50 : idle;
}
}

CampProductView::CampProductView(std::int64_t buildingKind, Size room)
    : buildingKind(buildingKind),
      troopsID(BarracksLogic::GetTroopList(buildingKind)),
      notOpenTroops(TroopLT::GetNotOpenTroopID())
{
    resLoadMgr().loadUITexturePacker("ArmyResModule");
    UseCSBFile("camp_product2.csb", room);
    if (buildingKind == Build_Cate::Build_Siege) {
        img_baseBottom->setPicture("person_base_chariot.png");
        effect_workshop->setVisible(true);
    }
    btn_army_info->onTap([this] { openTroopInfo(curTroopID); });
    btn_strengthen->onTap([this] { make<ArmFragmentLayer>(curTroopID)->open(Layer::UpperWindows); });
    btn_goto_unlock->onTap([this] { btnGotoUnlock(); });

    training->setBuilding(buildingKind);
    // This has to come before addWheel(), which reads the remembered key to choose where the wheel
    // stops. The preset, too, is then in place before the first setTroop().
    if (newGuideMgr().stepDone(GuidePlace::Barracks)) {
        preferences().set(rememberedKey(), Militia);
        training->setPreset(TutorialAmount);
    }
    addWheel();
    listen();
}

void CampProductView::addWheel()
{
    auto wheel = make<CircleScroll>(panel_wheel->size(), "bg_Spin.png");
    wheel->setName("wheel");
    for (const std::int64_t troop : troopsID) {
        auto head = make<TroopIcon>(troop);
        head->setName("head_" + std::to_string(troop));
        head->setSize(HeadSize, HeadSize);
        head->setGrey(!barracksMgr().CheckTroopLock(troop));
        wheel->pushItem(head);
        armyCellList.push_back(head);
    }
    panel_wheel->addChild(wheel);
    // The listener must be set before the wheel is turned below, because rotationToIndex() reports
    // the choice at once and that call fills the page.
    wheel->setSelectCallBack([this](int position) { selectItem(position); });
    const auto last = std::ranges::find(troopsID, preferences().integer(rememberedKey()));
    // Wheel positions count from 1: a remembered troop at index 2 gives position 3, and one that
    // isn't in the list gives position 1.
    wheel->rotationToIndex(last == troopsID.end() ? 1 : int(last - troopsID.begin()) + 1);
}

void CampProductView::listen()
{
    gViewEvent().on(this, {event_Operate_Army_Back, event_ArmyCount_Change, event_arm_strengthen_back},
                    [this] { initData(); });
    // Also when the academy, to which this page leads, has unlocked a kind.
    barracksMgr().addModuleEventListener(this, [this](auto &) { refreshCircle(); });
    gViewEvent().on(this, event_new_troop_unlock_back, [this] { refreshCircle(); });
    timeQueueMgr().addModuleEventListener(this, [this](auto &) { refreshEffects(); });
    // The bag holds the fragments, so showLock() counts them anew and refreshEffects() asks again
    // whether the troop can be strengthened.
    bagMgr().addModuleEventListener(this, [this](auto &) {
        showLock();
        refreshEffects();
    });
}

void CampProductView::onCleanup()
{
    resLoadMgr().unloadUITexturePacker("ArmyResModule");
}

// The wheel also calls this when it comes to rest at the troop already chosen. The figure is then
// kept and the preference isn't written again, but initData() still runs.
void CampProductView::selectItem(int position)
{
    const std::int64_t before = std::exchange(curTroopID, troopsID[position - 1]);
    if (curTroopID != before)
        showFigure();
    initData();
    if (preferences().integer(rememberedKey()) != curTroopID) {
        preferences().set(rememberedKey(), curTroopID);
        preferences().flush();
    }
}

void CampProductView::refreshCircle()
{
    for (std::size_t i = 0; i < troopsID.size(); ++i)
        armyCellList[i]->setGrey(!barracksMgr().CheckTroopLock(troopsID[i]));
    initData();
}

// Sorts the chosen troop into one of three states. One that isn't open shows no info button, count
// or stars; one that is open but locked shows those and the locked panel; an unlocked one shows
// training and strengthening instead of that panel. CheckTroopLock() is true for an unlocked
// troop.
void CampProductView::initData()
{
    const bool open = !std::ranges::count(notOpenTroops, curTroopID);
    const bool trainable = open && barracksMgr().CheckTroopLock(curTroopID);
    for (Node *part : std::initializer_list<Node *>{&*btn_army_info, &*panel_number, &*panel_star})
        part->setVisible(open);
    btn_strengthen->setVisible(trainable);
    training->setVisible(trainable);
    panel_locked->setVisible(!trainable);

    panel_star->setTroop(curTroopID);
    lab_solider_num->setText(convertkDecimalStyle(shownCount(curTroopID)));
    refreshLevel();
    training->setTroop(curTroopID);
    showLock();
    refreshEffects();
}

void CampProductView::showFigure()
{
    auto figure = make<TroopFigure>(curTroopID);
    // A panel 258 high gives 258 / 215 = 1.2. From 344 upwards the scale stays at 1.6.
    figure->setScale(std::min(panel_figure->height() / FigureHeight, LargestFigure));
    figure->setFlipped(layouts().isRightToLeft());
    figure->setPosition(panel_figure->width() / 2, 0);
    panel_figure->removeAllChildren();
    panel_figure->addChild(figure);
}

void CampProductView::refreshLevel()
{
    lab_army->setText(DescriptionLT::GetName(curTroopID));
    lab_level->setText(barracksMgr().CheckTroopLock(curTroopID)
                           ? labelled(i18n("level"), barracksMgr().getTroopLv(curTroopID))
                           : "");
}

// Fills the locked panel whether or not it is visible, which initData() decides. A troop that
// isn't open gets the plain condition text even if it needs fragments, and btn_notOpen takes the
// place of the unlock button.
void CampProductView::showLock()
{
    const bool open = !std::ranges::count(notOpenTroops, curTroopID);
    const bool byFragments = open && TroopLT::needsFragments(curTroopID);
    btn_notOpen->setVisible(!open);
    btn_goto_unlock->setVisible(open);
    Panel_newTroop->setVisible(byFragments);
    panel_cond->setVisible(!byFragments);
    if (byFragments)
        return showFragments();
    label_cond->setText(i18n(open ? "troop_lab_lock_tips" : "high_level_not_open"));
    // Both ways through this method set the shared button's text; otherwise it would keep that of
    // the troop shown before.
    btn_goto_unlock->setText(i18n("troop_goToUnlock"));
}

void CampProductView::showFragments()
{
    const TroopCond cost = TroopLT::GetTroopCond(curTroopID);
    const std::string count = std::to_string(cost.fragments);
    img_icon->setPicture(DescriptionLT::GetIcon(cost.fragment));
    img_icon_bg->setPicture(getArmRankFrame(TroopLT::GetRank(curTroopID)));
    // For 30 fragments the value reads X30, or 30X from right to left.
    lab_newTroopDesc->setText(
        i18n("equip_need", {{"name", DescriptionLT::GetName(cost.fragment)},
                            {"value", layouts().isRightToLeft() ? count + "X" : "X" + count}}));
    lab_newTroopNeed->setText(
        labelled(i18n("transmit_own"), std::int64_t(bagMgr().GetCountByOID(cost.fragment))));
    // btnGotoUnlock() makes the same test, so the text agrees with what the tap does.
    btn_goto_unlock->setText(
        i18n(BarracksLogic::IsCanStrengthen(curTroopID) ? "open_slot_btn_text" : "btn_title_getresource"));
}

void CampProductView::refreshEffects()
{
    effect_training->setVisible(training->isTrainingIt());
    effect_strengthen->setVisible(BarracksLogic::IsCanStrengthen(curTroopID));
}

// A troop that needs no fragments leads to the academy, and one that can't be strengthened yet
// opens the layer about its fragment. Otherwise the unlock is requested; nothing is redrawn here,
// as that is left to the listeners set in listen().
void CampProductView::btnGotoUnlock()
{
    if (!TroopLT::needsFragments(curTroopID))
        return openAcademy();
    if (!BarracksLogic::IsCanStrengthen(curTroopID))
        return make<DebrisManageInfoLayer>(DebrisInfo{DebrisManageType::armDebris,
                                                      TroopLT::GetTroopCond(curTroopID).fragment, curTroopID,
                                                      TroopLT::GetRank(curTroopID)})
            ->open();
    WaitingView::startWaiting(&*btn_goto_unlock);
    barracksMgr().ReqUnLockTroop(curTroopID);
}
