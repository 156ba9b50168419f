/*
 * Shows the bag items that raise one production bonus, the time left on a running boost, and a
 * button to the alliance's shop. The rows come from itemsFor(), which reads the bag afresh on each
 * build, so a change in the bag needs no more than a refresh of the list.
 */
#include "game/screens/boosts/BuffResourcesController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/boosts/boosts.h"
#include "game/screens/goods/ItemsCell.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"

namespace
{
TableViewController::Rows itemsFor(int bonus)
{
    TableViewController::Rows rows;
    // An item of the category can be for another bonus, so what it gives is looked up, and it gets
    // a row if Detail is among that.
    for (const BagEntry &item : bagMgr().GetCateBagInfo(BUFF_ITEM))
        if (ObjectLT::GetBuffResult(item.GoodID.ObjectID).contains(bonus))
            rows.push_back(tableRow<ItemsCell>(ItemsRow{.item = item}));
    return rows;
}

void openAllianceShop()
{
    // An ID of 0 means that the player is in no alliance and has no shop to open; the button then
    // leads to the alliance instead.
    if (allianceBaseMgr().GetAllianceID())
        pushPage(AllianceShopListPage);
    else
        jumpToAlliance();
}
}

void BuffResourcesController::loadView()
{
    const std::string name = boostName(Detail);
    // The share named in the text is that of the one item productionItem() gives for this bonus,
    // whatever the bag holds. The page therefore needs a bonus that has such an item, which
    // BuffShopCell::open() checks before it comes here.
    const double add = ObjectLT::GetBuffResult(productionItem(Detail))[Detail];
    setTitle(name);
    load("production_page.csb");
    lab_desc1->setText(i18n("buff_res_desc1", {{"name", name}, {"add", convertPercent(add)}}));
    lab_desc2->setText(i18n("buff_res_desc2", {{"name", name}}));
    bottom->setButtons({{i18n("alliance_shop"), openAllianceShop}});
    list->setDelegateClass([this] { return itemsFor(Detail); });
    list->setWhenEmpty(*nothing);
    bagMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    // Used twice: for the event, and once directly so that the bar is right before the first event
    // comes.
    const auto showRunning = [this] { showTimeLeft(*bar_time, buffMgr().GetBuff(Detail)); };
    gViewEvent().on(this, event_initnotice, showRunning);
    showRunning();
}
