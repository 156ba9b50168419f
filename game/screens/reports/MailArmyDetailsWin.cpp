/*
 * Lists an army's troops kind by kind and, if any resources are left after filtering, also what
 * was won or lost. The constructor drops empty entries first, because loadView() picks the layout
 * by whether the list is empty.
 */
#include "game/screens/reports/MailArmyDetailsWin.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/screens/goods/RewardItemCell.h"
#include "game/screens/reports/MailArmyCellLayer.h"
#include "game/ui/widgets/rowsOf.h"

MailArmyDetailsWin::MailArmyDetailsWin(TroopTotals troops, ObjectCounts resources, bool win)
    : troops(std::move(troops)), resourceList(std::move(resources)), win(win)
{
    std::erase_if(resourceList, [](const ObjectCount &pair) { return pair.id == 0 || pair.count <= 0; });
}

void MailArmyDetailsWin::loadView()
{
    setTitle(i18n("mail_look"));
    Node &page = load(resourceList.empty() ? "report_troops.csb" : "report_troops_and_goods.csb");
    list->setDelegateClass([this] { return rowsOf<MailArmyCellLayer>(troops); });
    if (auto *goods = page.find<ListView>("list_goods"))
        setResource(*goods);
}

void MailArmyDetailsWin::setResource(ListView &goods) const
{
    for (const auto &[key, value] : resourceList) {
        // After a defeat 500 of a plain resource is shown as -500 in COLOR_SERVER_FULL.
        // SLAVE_COUNT and HERO_EXPPOOL stay as they are and white, while CULTURE_LEVEL takes the
        // loss colour but keeps its sign.
        const bool lost = !win && key != SLAVE_COUNT && key != HERO_EXPPOOL;
        auto row = make<RewardItemCell>();
        row->setData({.itemId = key,
                      .itemNum = convertNumberWithUnit(double(lost && key != CULTURE_LEVEL ? -value : value)),
                      .width = goods.width()});
        row->setCountLabColor(lost ? COLOR_SERVER_FULL : COLOR_WHITE);
        goods.addItem(std::move(row));
    }
    goods.jumpToTop();
}
