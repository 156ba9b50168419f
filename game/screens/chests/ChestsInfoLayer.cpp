#include "game/screens/chests/ChestsInfoLayer.h"
#include "game/core/ErrHandle.h"
#include "game/core/Wish.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/sounds.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/chests/DropChest.h"
#include "game/screens/chests/chestLooks.h"
#include "game/ui/WaitingView.h"

namespace
{
bool takesGold(const DropChest &slot)
{
    return slot.state() == DorpChestsState::opening ||
           (slot.state() == DorpChestsState::not_open && chestsMgr().isActiveEnabled());
}

bool canAfford(const DropChest &slot)
{
    return playerMgr().GetGoodsCount(GOLD) >= slot.instantPrice();
}
}

ChestsInfoLayer::ChestsInfoLayer(int index)
    : WindowBase({.wType = WindowType::Custom, .Cheight = 560}), index(index)
{
    const DropChest slot = chestsMgr().getDropChest(index);
    load("chests_info.csb");
    setWindowTitle(DescriptionLT::GetName(slot.chestID));
    describe(DescriptionLT::GetDes(slot.chestID), "1");
    describe(DescriptionLT::GetMoreInfo(slot.chestID), "2");

    Node &stage = part("panel_stage");
    chest = chestAnimation(slot.chestID);
    chest->setPosition(stage.size().center());
    chest->play("An_BXzi_start", Play::Once);
    stage.addChild(chest);
    after(0.5, [] { playSoundDeffect(Sound::ChestsJump); });
    if (const std::int64_t seconds = boughtTime(slot)) {
        auto strip = make<WinbaseTimeLayer>(seconds);
        strip->setAnchor(0.5, 1);
        strip->setPosition(getViewSize().width / 2, -30);
        addToWindow(strip);
    }

    btn_open->onTap([this] { btnCallback(); });
    chestsMgr().addModuleEventListener(this, [this](auto &) { initData(); });
    every(1, [this] { initData(); });
    initData();
}

void ChestsInfoLayer::playOver()
{
    for (const GuidePlace place : {GuidePlace::BeginToOpen, GuidePlace::OpenAtOnce})
        newGuideMgr().SetGuideWidget(place, *btn_open, [this] { btnCallback(); });
    newGuideMgr().stepDone(GuidePlace::FirstChest);
}

// "Heading:text"
void ChestsInfoLayer::describe(const std::string &text, const std::string &number)
{
    const std::size_t colon = text.find(':');
    part<Label>("lab_heading_" + number).setText(text.substr(0, colon));
    part<Label>("lab_text_" + number).setText(colon == text.npos ? "" : text.substr(colon + 1));
}

void ChestsInfoLayer::initData()
{
    const DropChest slot = chestsMgr().getDropChest(index);
    if (!slot.chestID)
        return closeWindow();
    const bool ready = slot.state() == DorpChestsState::can_open, forGold = takesGold(slot);
    const bool blocked = forGold && !slot.isActivate;
    lab_warning->setVisible(blocked);
    panel_time->setVisible(!blocked && !ready);
    lab_time->setText(getTimeStringBySeconds(slot.countdown));
    btn_open->setPrice(forGold);
    btn_open->setText(forGold ? "" : i18n(ready ? "open" : "open_slot_btn_text"));
    panel_price->setVisible(forGold);
    lab_price->setText(convertkDecimalStyle(slot.instantPrice()));
    lab_price->setNote(i18n("at_once_open"));
    lab_price->setColor(canAfford(slot) ? COLOR_WHITE : COLOR_RED);
}

void ChestsInfoLayer::btnCallback()
{
    const DropChest slot = chestsMgr().getDropChest(index);
    if (takesGold(slot) && !canAfford(slot)) {
        ErrHandle::PopGoToRecharge();
        return closeWindow();
    }
    if (takesGold(slot))
        return liftLid(
            *chest, "An_BXzi_open", [this] { take(ChestsType::AtOnceOpen); },
            [this] { chest->play("close", Play::Once); });
    WaitingView::startWaiting(&*btn_open);
    if (slot.isActivate)
        return take(ChestsType::GetDrop);
    chestsMgr().ReqOpenChests(ChestsType::ActiveDrop, index);
}

void ChestsInfoLayer::take(ChestsType type)
{
    chestsMgr().ReqOpenChests(type, index);
    whenGranted(this, [this] { closeWindow(); });
}
