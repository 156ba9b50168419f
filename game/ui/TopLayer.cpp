#include "game/ui/TopLayer.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/measures.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/ui/UINavigationController.h"

TopLayer::TopLayer()
{
    const Ref<Node> bar = layouts().make("shouhang.csb", Size{display().width, TopLayerHeight});
    bar->setPosition(0, display().height - TopLayerHeight);
    setSize(bar->size());
    addChild(bar);
    bind(*bar);

    btn_return->onTap([this] { backButtonCallback(); });
    btn_recharge->onTap([this] { btnRechargeCallback(); });
    lab_gold.show(double(playerMgr().GetGoodsCount(GOLD)));
    playerMgr().addObjectIDEventListener(this, GOLD, 0, [this](auto &) { refreshGold(); });
    gViewEvent().on(this, event_huodejinbi_tiaodong, [this] { refreshGold(); });

    using enum newGuideID;
    for (const auto &[guide, step] : {std::pair{op_GoldLottery, 7},
                                      {op_Produce, 7},
                                      {op_FreeChests, 7},
                                      {op_HeroSYN, 8},
                                      {op_Battle, 8},
                                      {op_Forge, 9},
                                      {op_Forge, 16},
                                      {op_Forge, 18},
                                      {op_Bag, 8},
                                      {op_ExpPool, 7},
                                      {op_ExpPool, 8}})
        newGuideMgr().SetGuideWidget(guide, step, *btn_return, [this] { backButtonCallback(); });
    every(6, [this] { coin->play(); });
}

void TopLayer::setTitle(const std::string &text)
{
    lab_title->setText(text);
}

void TopLayer::setRechargeEnabled(bool on)
{
    btn_recharge->setTouchEnabled(on);
}

void TopLayer::refreshGold()
{
    lab_gold.refresh(double(playerMgr().GetGoodsCount(GOLD)));
}

void TopLayer::backButtonCallback()
{
    if (!gNavigationController())
        return;
    gNavigationController()->popViewController();
    NewGuideMgr &guide = newGuideMgr();
    for (int step : {9, 16, 17})
        if (guide.isGuide(newGuideID::op_Forge, step))
            return guide.doNextStep();
}

void TopLayer::btnRechargeCallback()
{
    if (gNavigationController() && !gNavigationController()->getLayerIsOpend("FirstPayLayer"))
        screens().openRecharge();
}
