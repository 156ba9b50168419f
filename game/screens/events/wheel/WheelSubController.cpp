/*
 * Runs the draw on one reel: a tap starts the disc turning and sends the request, and the answer
 * comes back through updateWheelData, which stores the winning slot in rewardIndex. actionCallBack
 * picks that slot up at the end of a full turn and replaces the endless turn with a slowing one,
 * after which removeRewardItem shows the gain. Slots count from 1, while the prize list and
 * itemList count from 0. The Android back key is off during a draw, so each way out of it has to
 * switch the key on again.
 */
#include "game/screens/events/wheel/WheelSubController.h"
#include "engine/time/smooth.h"
#include "engine/tree/Action.h"
#include "game/core/ErrHandle.h"
#include "game/core/Wish.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/sound.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/events/WheelLogic.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/events/prizeCells.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/WaitingView.h"
#include <numbers>

namespace
{
// With ten slots SlotAngle is 36 degrees.
constexpr double SlotAngle = 360.0 / WheelLogic::Slots, Radius = 196, PrizeSide = 88;
constexpr double TurnTime = 0.5; // of the disc while the answer is awaited, in seconds

// Besides answering, it reports the lack of gold to the player, so callers just return on false.
bool hasGold(std::int64_t price)
{
    if (playerMgr().GetGoodsCount(GOLD) >= price)
        return true;
    ErrHandle::Handle(Err_Gold, i18n("tip_errdefine_102"));
    return false;
}

Screens::Gain gainOf(const Reel::Prize &prize)
{
    return {prize.reward.id, prize.reward.count, int(WheelSys)};
}

// The rotation that brings a slot under the pointer. Slot 1 needs none; with ten slots, slot 3
// needs -36 * 2 = -72 degrees.
double angleOf(int slot)
{
    return -SlotAngle * (slot - 1);
}
}

void WheelSubController::loadView()
{
    setTitle(i18n("magic_wheel"));
    load("wheel_goblin_shop2.csb");
    part<Label>("lab_startGoldNum").setText(convertkDecimalStyle(reel.cost));
    showPriceOfAll(reel.allCost);
    part<Label>("lab_turn").setText(i18n("all_to_get"));
    btn_start->onTap([this] { btnStartPushCallBack(); });
    btn_select->onTap([this] { btnRightCallBack(); });
    btn_reward->setText(i18n("btn_title_reset"));
    btn_reward->setPicture("btn_quiet.png");
    btn_reward->setTakes(reel.index); // he has paid for it, and "Enter" was here
    btn_reward->onTap([this] {
        WaitingView::startWaiting(&*btn_reward);
        rouletteMgr().ReqResetWheel();
    });
    addPrizes();
    rouletteMgr().addModuleEventListener(this,
                                         [this](const WheelChange &change) { updateWheelData(change); });
    gViewEvent().on(this, event_getWheelList_success, [this] { followReel(); });
}

// An order whose answer was lost may have brought prizes, or all that were left.
void WheelSubController::followReel()
{
    // With no chosen reel, or another one than this page was opened for, there is nothing left to
    // draw here and the page closes.
    const Reel *chosen = rouletteMgr().getSingeWheelData();
    if (!chosen || chosen->index != reel.index) {
        closePage(*this);
        return;
    }
    // The cells are kept and just shown or hidden, so this counts on the prizes keeping their
    // places in the list.
    reel = *chosen;
    showPriceOfAll(reel.allCost);
    showPrizesLeft();
}

void WheelSubController::onCleanup()
{
    if (UINavigationController *pages = gNavigationController()) // also when it goes in the middle of a draw
        pages->SetAndroidReturnIsOff(false);
    gViewEvent().dispatch(event_wheel_add_reward_to_bage);
    PlacePage::onCleanup();
}

void WheelSubController::showPriceOfAll(std::int64_t gold)
{
    // The price is stored as well as shown, because btnRightCallBack checks the player's gold
    // against it.
    reel.allCost = gold;
    part<Label>("lab_goldNum").setText(convertkDecimalStyle(gold));
}

void WheelSubController::addPrizes()
{
    for (const Reel::Prize &prize : reel.wheelRewardList) {
        // The disc has no room for more than Slots prizes; further ones get no cell.
        if (itemList.size() == WheelLogic::Slots)
            break;
        // The first prize lies at offset (0, 196) from the centre. With ten slots the second is at
        // 36 degrees, about (115, 159).
        const double angle = double(itemList.size()) * SlotAngle * std::numbers::pi / 180;
        const auto cell = prizeCell(prize.reward, PrizeSide, true);
        cell->setPosition(Panel_combine->size().center() +
                          Vec2{Radius * std::sin(angle), Radius * std::cos(angle)});
        Panel_combine->addChild(itemList.emplace_back(cell));
    }
    showPrizesLeft();
}

void WheelSubController::showPrizesLeft()
{
    // A prize stays visible while it is still in the list and its rewardFlag is not set. The index
    // check covers a new list that is shorter than the old one.
    for (std::size_t i = 0; i < itemList.size(); ++i)
        itemList[i]->setVisible(i < reel.wheelRewardList.size() && !reel.wheelRewardList[i].rewardFlag);
}

// The prizes stay upright.
void WheelSubController::turnDisc(double degrees)
{
    keepSmooth();
    img_wheel_bk->setRotation(degrees);
    Panel_combine->setRotation(degrees);
    // Each prize turns back by the angle its parent has turned.
    for (const auto &item : itemList)
        item->setRotation(-degrees);
}

// No tap counts before the prize is there.
void WheelSubController::waitFor(double seconds)
{
    // The wait ends by its seconds, but the back key stays off until removeRewardItem, the end of
    // a draw without a prize, or onCleanup turns it on.
    gNavigationController()->SetAndroidReturnIsOff(true);
    WaitingView::startWaitingHideCircle(seconds);
}

void WheelSubController::btnStartPushCallBack()
{
    img_shine->setVisible(false);
    // The prize won last is still on the disc until now, since removeRewardItem does not hide it.
    showPrizesLeft();
    // The turning disc is checked first, so a tap during a draw neither sends a second request nor
    // complains about gold.
    if (Panel_combine->isActing() || !hasGold(reel.cost))
        return;
    waitFor(WaitingView::DefaultTime);
    playSoundDeffect(Sound::magicroulette2);
    // Part runs from 0 to 1, so every turn ends at the angle it began with, and the landing can
    // start from angleOf(lastIndex) without a jump.
    const auto turn = [this](double part) { turnDisc(angleOf(lastIndex) + 360 * part); };
    Panel_combine->run(forever(sequence(during(TurnTime, turn), call([this] { actionCallBack(); }))));
    rouletteMgr().ReqGetWheelReward();
    // If a slot is waiting in rewardIndex, the turning disc will land on it by itself and must not
    // be stopped here.
    whenOver(this, [this] {
        if (rewardIndex != 0)
            return;
        Panel_combine->stopActions(); // there is no prize
        turnDisc(angleOf(lastIndex));
        gNavigationController()->SetAndroidReturnIsOff(false);
    });
}

void WheelSubController::actionCallBack()
{
    if (rewardIndex == 0)
        return;
    // The angle has to be worked out before lastIndex is overwritten on the next line.
    const double from = angleOf(lastIndex), angle = WheelLogic::finalTurn(lastIndex, rewardIndex);
    // Clearing rewardIndex marks the win as taken, so it is not landed on twice.
    lastIndex = std::exchange(rewardIndex, 0);
    const auto turn = [=, this](double part) { turnDisc(from + angle * eased(Ease::ExponentialOut, part)); };
    // The landing takes a second for each full turn: 1800 degrees last 5 seconds. Taps are held
    // off for as long.
    waitFor(angle / 360);
    // The endless turn has to go first, or two actions would set the rotation at once.
    Panel_combine->stopActions();
    Panel_combine->run(sequence(during(angle / 360, turn), call([this] { removeRewardItem(); })));
}

void WheelSubController::removeRewardItem()
{
    // Leaves the disc at the plain angle of the slot, where the next draw begins.
    turnDisc(angleOf(lastIndex));
    gNavigationController()->SetAndroidReturnIsOff(false);
    img_shine->setVisible(true);
    screens().showGains({gainOf(reel.wheelRewardList.at(std::size_t(lastIndex - 1)))});
    if (reel.isSpent())
        closePage(*this);
}

void WheelSubController::btnRightCallBack()
{
    // Nothing is given here; the prizes are shown when the cleanWheel change arrives in
    // updateWheelData.
    if (!hasGold(reel.allCost))
        return;
    WaitingView::startWaiting(&*btn_select);
    rouletteMgr().ReqCleanWheel();
}

void WheelSubController::updateWheelData(const WheelChange &change)
{
    std::vector<Screens::Gain> rest;
    switch (change.type) {
    case WheelChange::setRewardback: {
        const int won = change.wheelreward.rewardIndex;
        reel.wheelRewardList = change.wheelreward.wheelRewardList;
        showPriceOfAll(change.wheelreward.allCost);
        // Slots outside the list or the disc are turned away here, because the number later serves
        // as an index into the prizes. rewardIndex then keeps its value.
        if (won < 1 || won > std::min(WheelLogic::Slots, int(reel.wheelRewardList.size())))
            return;
        rewardIndex = won;
        waitFor(TurnTime);              // the disc ends its turn first
        if (!Panel_combine->isActing()) // the answer came late
            actionCallBack();
        return;
    }
    case WheelChange::cleanWheel:
        // Gathers what was not yet won before the page closes; prizes with rewardFlag set were
        // shown when they were drawn.
        for (const Reel::Prize &prize : reel.wheelRewardList)
            if (!prize.rewardFlag)
                rest.push_back(gainOf(prize));
        screens().showGains(rest);
        [[fallthrough]];
    case WheelChange::resetWheel:
        closePage(*this);
        return;
    case WheelChange::refused:
    case WheelChange::getNewWheel:
        return;
    }
}
