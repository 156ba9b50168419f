/*
 * Fills one row of the recharge list, either with a gold pack or with a way to somewhere else, by
 * the type of the row. A pack that isn't found changes nothing but the tap handler.
 */
#include "game/screens/shops/recharge/FirstPayCell.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"

void FirstPayCell::setData(const Entry &entry)
{
    btn_pay->onTap([this, tapped = entry.tapped] { tapped(*btn_pay); });
    if (entry.row.rechargeType == RechargeRow::Offline)
        showWay("recharge_offline.png", i18n("more_recharge_offline"), i18n("recharge_offline_tip"),
                i18n("now_go"));
    else if (entry.row.rechargeType == RechargeRow::GrowthFund)
        showWay("Icon_activity_chongzhi.png", i18n("gold_grow"), i18n("one_way_one_get"), i18n("go_to_buy"));
    else if (const RechargeData *pack = rechargeMgr().GetRechargeInfo(entry.row.id))
        showPack(*pack, entry.place);
}

// Place 1 takes Icon_recharge_4, place 4 takes Icon_recharge_1, and 5 or beyond takes
// Icon_recharge_5.
void FirstPayCell::showPack(const RechargeData &pack, int place)
{
    const bool hasBonus = pack.scalesAmount > 0;
    // Seen only together with a bonus, as the other text has no room for it.
    const std::string limit = pack.maxCount <= 1 ? "   " + i18n("first_xiangou") : "";
    img_hot->setVisible(false);
    img_ribbon->setVisible(hasBonus);
    // From Icon_recharge_4, the richest, down to 1; the smallest is 5.
    img_icon->setPicture("Icon_recharge_" + std::to_string(place < 5 ? 5 - place : 5) + ".png");
    lab_name->setText(convertkDecimalStyle(pack.toAmount));
    lab_detail->setText(hasBonus ? "+" + convertkDecimalStyle(pack.scalesAmount) + limit
                                 : i18n("recharge_pack_gold"));
    btn_pay->setPrice(true);
    btn_pay->setText(pack.priceStr);
}

// Sets the same parts as showPack(), so a cell that changes from one kind of row to the other
// keeps no trace of the old one.
void FirstPayCell::showWay(const char *icon, const std::string &title, const std::string &text,
                           const std::string &button)
{
    img_hot->setVisible(true);
    img_ribbon->setVisible(false);
    img_icon->setPicture(icon);
    lab_name->setText(title);
    lab_detail->setText(text);
    btn_pay->setPrice(false, "btn_gold.png");
    btn_pay->setText(button);
}
