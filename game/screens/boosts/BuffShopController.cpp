/*
 * Lists the kinds of boosts, with the player's title on top if one is held. A row is known by one
 * number, and the range it lies in decides whether it is a title or a boost, and with that where
 * name, text, icon and time come from. Tapping a boost opens the page for production items or the
 * one for shop items; event_initnotice refreshes the list.
 */
#include "game/screens/boosts/BuffShopController.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/screens/boosts/BuffItemController.h"
#include "game/screens/boosts/BuffResourcesController.h"
#include "game/screens/boosts/boosts.h"
#include "game/screens/throne/throneTexts.h"
#include "game/ui/UINavigationController.h"

namespace
{
// Both ends belong to the range. A boost numbered within it would be taken for a title by
// setData().
constexpr int King = 900, LastTitle = 916;

bool isTitle(int bonus)
{
    return bonus >= King && bonus <= LastTitle;
}

// 0 for a player without a title.
int heldTitle()
{
    const Buff *held = buffMgr().GetKingBuffList();
    // For a title, the second value of the first bonus is the title's number and not a share. A
    // title whose time has run out counts as none.
    return held && held->timeInfo->remaining() > 0 ? int(held->bonuses.front().second) : 0;
}
}

BuffShopCell::BuffShopCell()
{
    UseCSBFile("buff_type_cell.csb");
    panel_cell->onTap([this] { open(); });
}

void BuffShopCell::setData(int shown)
{
    bonus = shown;
    // Boosts and the King's title lead somewhere, other titles don't: 900 can be tapped, 905
    // can't. Switching off touch matters beyond looks, because open() tells just King apart and
    // would send another title to a page for boosts.
    const bool title = isTitle(bonus), leadsOn = !title || bonus == King;
    lab_name->setText(title ? DescriptionLT::GetName(bonus) : boostName(bonus));
    lab_desc->setText(bonus == King ? i18n("tip_throne_king")
                      : title       ? DescriptionLT::GetDes(bonus)
                                    : i18n("buff_desc_" + std::to_string(bonus)));
    img_icon->setPicture(title ? DescriptionLT::GetIcon(bonus) : boostIcon(bonus));
    panel_cell->setTouchEnabled(leadsOn);
    btn_to->setVisible(leadsOn);
    showTimeLeft(*bar_time, title ? buffMgr().GetKingBuffList() : buffMgr().GetBuff(bonus));
}

void BuffShopCell::open()
{
    // Has to come first, as the crown has no page of boosts behind it. After that, a bonus with a
    // production item goes to the page that lists the bag, the others to the shop items.
    if (bonus == King)
        return explainCrown();
    if (productionItem(bonus))
        openOver<BuffResourcesController>(bonus);
    else
        openOver<BuffItemController>(bonus);
}

void BuffShopController::loadView()
{
    setTitle(i18n("buff_shop_title"));
    load("list_page.csb");
    list->setDelegateClass([] {
        TableViewController::Rows rows;
        // 0 means no title and adds no row.
        if (const int title = heldTitle())
            rows.push_back(tableRow<BuffShopCell>(title));
        for (const int bonus : boostKinds())
            rows.push_back(tableRow<BuffShopCell>(bonus));
        return rows;
    });
    gViewEvent().on(this, event_initnotice, [this] { list->refreshWithLine(); });
}
