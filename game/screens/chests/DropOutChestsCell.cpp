#include "game/screens/chests/DropOutChestsCell.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/GlobalLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/chests/ChestsInfoLayer.h"
#include "game/screens/chests/chestLooks.h"
#include "game/screens/marches/marchesPages.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"
#include "game/ui/pages.h"

namespace
{
using enum DorpChestsState;
constexpr int Hopping = 1;

const char *titleOf(const DropChest &slot)
{
    if (!slot.isUnlock)
        return "chest_unlock_tip";
    switch (slot.state()) {
    case not_open:
        return "touch_open_chests";
    case opening:
        return "at_once_open";
    case can_open:
        return "open";
    default:
        return "go_to_get_chests";
    }
}
}

DropOutChestsCell::DropOutChestsCell(int index) : index(index)
{
    UseCSBFile("user_chests_1.csb");
    iconPlace = img_icon->position();
    btn_slot->setName("btn_slot_" + std::to_string(index));
    btn_slot->onTap([this] { chestTapped(); });
    btn_strip->onTap([this] { offerSlot(); });
    chestsMgr().addModuleEventListener(this, [this](auto &) { initData(); });
    every(1, [this] { initData(); });
    initData();
    if (index == 1 && chestsMgr().getDropChest(index).state() == not_open)
        newGuideMgr().SetGuideWidget(GuidePlace::FirstChest, *btn_slot, [this] { chestTapped(); });
}

void DropOutChestsCell::initData()
{
    const DropChest slot = chestsMgr().getDropChest(index);
    const DorpChestsState state = slot.state();
    btn_slot->setPicture(state == opening || state == can_open ? "chest_slot_lit.png" : "panel_slate.png");
    lab_title->setText(i18n(titleOf(slot)));
    lab_name->setText(state == DorpChestsState::empty ? i18n("box_empty")
                      : state == opening              ? getTimeStringBySeconds(slot.countdown)
                                                      : DescriptionLT::GetTip(slot.chestID));
    img_icon->setPicture(slot.chestID ? DescriptionLT::GetIcon(slot.chestID) : "icon_box_empty.png");
    img_icon->setOpacity(slot.chestID ? 255 : 70);
    img_icon->setVisible(!opened);
    ani_glow->setVisible(state == opening || state == can_open);
    panel_price->setVisible(state == opening);
    if (state == opening)
        lab_price->setText(convertkDecimalStyle(slot.instantPrice()));
    hop(state == can_open);
    showStrip(slot);
}

void DropOutChestsCell::showStrip(const DropChest &slot)
{
    const bool runs = slot.slotCountDown > 0;
    btn_strip->setVisible(slot.lockState().has_value());
    img_lock->setVisible(!slot.isUnlock);
    img_hourglass->setVisible(runs);
    lab_strip->setText(runs ? getTimeStringBySecondsWithDays(slot.slotCountDown)
                            : i18n(slot.isUnlock ? "chest_time_out" : "not_unlock"));
}

void DropOutChestsCell::hop(bool on)
{
    if (on == img_icon->isActing(Hopping))
        return;
    img_icon->stopActions(Hopping);
    img_icon->setPosition(iconPlace);
    if (on)
        img_icon->run(forever(sequence(ease(Ease::SineIn, jumpBy(1.2, {}, 20, 3)), wait(2))), Hopping);
}

void DropOutChestsCell::chestTapped()
{
    const DropChest slot = chestsMgr().getDropChest(index);
    if (!slot.isUnlock)
        return offerSlot();
    if (slot.state() == can_open)
        return collect(slot);
    if (slot.chestID)
        return make<ChestsInfoLayer>(index)->open();
    const MessageBox box{.title = i18n("go_to_get_chests"),
                         .content = i18n("get_chests_des"),
                         .btnTitle = i18n("now_go"),
                         .callback = [] { pushPage(FindMonsterPage); }};
    make<SimpleTipWindow>(box, SimpleTipWindow::More{.timeCD = boughtTime(slot)})->open();
}

void DropOutChestsCell::collect(const DropChest &slot)
{
    if (opened)
        return;
    opened = chestAnimation(slot.chestID);
    opened->setPosition(iconPlace);
    opened->setScale(0.6);
    opened->setFlipped(true);
    btn_slot->addChild(opened);
    const auto ask = [this] { chestsMgr().ReqOpenChests(ChestsType::GetDrop, index); };
    liftLid(*opened, "An_BXzi_open", ask, [this] {
        opened->removeFromParent();
        opened = nullptr;
        initData();
    });
    initData();
}

void DropOutChestsCell::offerSlot()
{
    const DropChest slot = chestsMgr().getDropChest(index);
    const auto [live, reduce] = GlobalLT::GetChestLifeAndReduce();
    const bool waits = slot.lockState() == ChestsLockType::STAGING;
    const MessageBox box{.title = i18n("btn_tittle_notity"),
                         .content = waits           ? lossText(slot)
                                    : slot.isUnlock ? i18n("chest_add_time", {{"time", live}})
                                                    : i18n("unLock_chest", {{"time", live}, {"num", reduce}}),
                         .btnTitle = convertkDecimalStyle(DropChest::slotPrice(index)),
                         .costsGold = true,
                         .callback =
                             [index = index] {
                                 WaitingView::startWaiting();
                                 chestsMgr().ReqUnlockChests(index);
                             },
                         // The chest is lost, or an answer has unlocked the slot.
                         .isOver =
                             [index = index, slot] {
                                 const DropChest now = chestsMgr().getDropChest(index);
                                 return now.isUnlock != slot.isUnlock || (slot.chestID && !now.chestID);
                             }};
    const auto window =
        make<SimpleTipWindow>(box, SimpleTipWindow::More{.isGold = true, .timeCD = boughtTime(slot)});
    if (waits)
        window->Settime(slot.slotCountDown, slot.chestID);
    window->open();
}
