#include "game/screens/chests/SystemChestCell.h"
#include "game/core/constants/colors.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/chests/chestLooks.h"
#include "game/screens/marches/marchesPages.h"
#include "game/ui/pages.h"

SystemChestCell::SystemChestCell(ChestsType type, Look look)
    : type(type), movements(look.movements), chest(make<Armature>(look.animation))
{
    UseCSBFile("system_chests.csb");
    part<Label>("lab_name").setText(i18n(look.name));
    img_icon->setPicture(look.icon);
    chest->setPosition(img_icon->position());
    chest->setScale(0.8);
    btn_chest->addChild(chest);
    btn_chest->onTap([this] { tapped(); });
    chestsMgr().addModuleEventListener(this, [this](auto &) { initData(); });
    every(1, [this] { initData(); });
}

void SystemChestCell::initData()
{
    isCanOpen = showCondition();
    if (isOpening)
        return;
    img_icon->setVisible(!isCanOpen);
    chest->setVisible(isCanOpen);
    if (isCanOpen && chest->movement() != movements + "jump")
        chest->play(movements + "jump", Play::Loop);
}

void SystemChestCell::tapped()
{
    if (!isCanOpen)
        return tappedTooEarly();
    if (std::exchange(isOpening, true))
        return;
    const auto ask = [this] {
        chest->play("light_Loop", Play::Loop);
        chestsMgr().ReqOpenChests(type);
    };
    liftLid(*chest, movements + "open", ask, [this] {
        chest->onComplete([this](auto &) {
            isOpening = false;
            initData();
        });
        chest->play(movements + "close", Play::Once);
    });
}

FreeChestsCell::FreeChestsCell()
    : SystemChestCell(ChestsType::Free, {"free_chests", "chest_free.png", "baoxiang_Zyin", "An_bx_yin_"})
{
    btn_chest->setName("btn_free_chest");
    initData();
    newGuideMgr().SetGuideWidget(GuidePlace::FreeChest, *btn_chest, [this] { tapped(); });
}

bool FreeChestsCell::showCondition()
{
    const bool ready = chestsMgr().isFreeCanOpen();
    lab_condition->setText(ready ? i18n("open") : getTimeStringBySeconds(chestsMgr().getFreeCountDown()));
    return ready;
}

// There will be no reward whose closing leads the guide on.
void FreeChestsCell::tappedTooEarly()
{
    newGuideMgr().stepDone(GuidePlace::FreeChest);
}

IntegralChestsCell::IntegralChestsCell()
    : SystemChestCell(ChestsType::Integral,
                      {"integral_chests", "chest_points.png", "baoxiang_Zhuangjin", "An_bx_huangjin_"})
{
    btn_chest->setName("btn_integral_chest");
    initData();
    newGuideMgr().SetGuideWidget(GuidePlace::PointsChest, *btn_chest, nullptr);
}

bool IntegralChestsCell::showCondition()
{
    constexpr Color Purple{226, 155, 255};
    const ChestsMgr &chests = chestsMgr();
    const bool ready = chests.isIntegralCanOpen(), cooling = chests.getCoolingCountDown() > 0;
    const std::string points = outOf(chests.getIntegralChest(), chests.integralLimit());
    lab_condition->setText(ready     ? i18n("open")
                           : cooling ? getTimeStringBySeconds(chests.getCoolingCountDown())
                                     : points);
    lab_condition->setColor(ready || cooling ? COLOR_WHITE : Purple);
    return ready;
}

void IntegralChestsCell::tappedTooEarly()
{
    if (chestsMgr().getCoolingCountDown() > 0)
        return say(i18n("get_integral_title"), i18n("get_integral_des_2"));
    screens().showMessage({.title = i18n("get_integral_title"),
                           .content = i18n("get_integral_des"),
                           .btnTitle = i18n("now_go"),
                           .callback = [] { pushPage(FindMonsterPage); }});
}
