/*
 * Builds the bar from its layout, binds its parts and keeps the gold in it up to date. Both a
 * change of the player's gold and event_huodejinbi_tiaodong lead to refreshGold, which reads the
 * amount anew. A tap on the button and the guide both end in backButtonCallback, so either way the
 * page is popped and the guide's step reported.
 */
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
    // Only the bar inside is moved up to the display's upper edge; the layer itself keeps its
    // place.
    bar->setPosition(0, display().height - TopLayerHeight);
    setSize(bar->size());
    addChild(bar);
    // Ties the parts to the nodes of the bar, so nothing may use them earlier.
    bind(*bar);

    btn_return->onTap([this] { backButtonCallback(); });
    btn_recharge->onTap([this] { btnRechargeCallback(); });
    lab_gold.show(double(playerMgr().GetGoodsCount(GOLD)));
    playerMgr().addObjectIDEventListener(this, GOLD, 0, [this](auto &) { refreshGold(); });
    gViewEvent().on(this, event_huodejinbi_tiaodong, [this] { refreshGold(); });

    newGuideMgr().SetGuideWidget(GuidePlace::BackButton, *btn_return, [this] { backButtonCallback(); });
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
    newGuideMgr().stepDone(GuidePlace::BackButton);
}

void TopLayer::btnRechargeCallback()
{
    screens().openRecharge();
}
