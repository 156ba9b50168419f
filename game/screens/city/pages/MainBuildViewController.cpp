/*
 * Switches the castle's page between the details and the level gifts, and keeps a count of waiting
 * gifts on the second tab. The tab bar calls tabBarCallBack(), which builds the chosen page anew.
 * Shop changes, upgrades and view refreshes lead to refreshNotice().
 */
#include "game/screens/city/pages/MainBuildViewController.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/city/pages/MainDetailLayer.h"
#include "game/screens/shops/gifts/LVGiftLayer.h"
#include <algorithm>

void MainBuildViewController::loadView()
{
    load("building_tabs.csb");
    tabs->setTitle({i18n("details"), i18n("main_gift")}, [this](int tab) { tabBarCallBack(tab); });
    // Comes after setTitle(), which hands over the callback that fills the panel.
    tabs->switchTab(Details);
    shopMgr().addModuleEventListener(this, [this](auto &) { refreshNotice(); });
    gViewEvent().on(this, event_buildingUpgrade_Back, [this] { refreshNotice(); });
    // btn_2 is the tab of the value Gifts, so the two must change together.
    newGuideMgr().SetGuideWidget(GuidePlace::CastleGifts, tabs->part<Button>("btn_2"),
                                 [this] { tabs->switchTab(Gifts); });
    startGuide(op_MainBuild);
}

void MainBuildViewController::refreshView()
{
    BuildingBaseController::refreshView();
    refreshNotice();
}

void MainBuildViewController::tabBarCallBack(int tab)
{
    panel_tab->removeAllChildren();
    panel_tab->addChild(tab == Gifts ? Ref<Node>(make<LVGiftLayer>(building, panel_tab->size()))
                                     : Ref<Node>(make<MainDetailLayer>(building, panel_tab->size())));
}

void MainBuildViewController::refreshNotice()
{
    const BuildingItem *castle = cityMgr().GetBuilding(building);
    // Counts a gift that can still be bought and whose castle level is reached. At level 10, a
    // gift for level 8 bought 0 of 1 times counts, one for level 12 doesn't. Without a castle the
    // level is 0 and no gift passes.
    const auto waits = [level = castle ? castle->Lv : 0](const ShopGoods &gift) {
        const double needed = valueOf(gift.Cond, Build_Cate::Build_Castle);
        return gift.bought < gift.LimitCount && needed > 0 && needed <= level;
    };
    tabs->setNotice(Gifts,
                    int(std::ranges::count_if(shopMgr().GetShopInfo(CITY_LV_REWARD_SHOP_ITEM), waits)));
}
