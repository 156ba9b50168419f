/*
 * Two windows that turn materials into dust for silver: one lets the player choose the amount of a
 * single material, the other takes all he has of several. Both build a list of ids and counts,
 * price it with totalOf, test it with canPay and send it to the dust manager. The figures on show
 * and the state of the button thus come from the same sum.
 */
#include "game/screens/forge/dust/DustResolveWindow.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/numberColors.h"

namespace
{
// Adds up dust and silver over the list; a material without a resolve row adds nothing. With 5
// dust and 100 silver a piece, a count of 3 adds 15 and 300. Counts are cut to whole numbers
// before they are multiplied.
MaterialResolveRow totalOf(const PairList &materials)
{
    MaterialResolveRow total;
    for (const IdValue &material : materials)
        if (const MaterialResolveRow *row = EquipGemLT::GetMaterialResolve(material.id)) {
            total.dust += row->dust * std::int64_t(material.value);
            total.Demand += row->Demand * std::int64_t(material.value);
        }
    return total;
}

bool canPay(const MaterialResolveRow &total)
{
    // Silver that matches the price exactly is enough.
    return double(total.Demand) <= bagMgr().GetCountByOID(SILVER);
}
}

DustResolveWindow::DustResolveWindow(std::int64_t material)
    : WindowBase({.title = i18n("dust_resolve"), .wType = WindowType::Custom, .Cheight = 400}),
      material(material)
{
    const auto owned = std::int64_t(bagMgr().GetCountByOID(material));
    load("resource_use_cell.csb");
    showGoods(*this, material);
    part<Label>("lab_desc").setText(nameWithLevel(material));
    part<Label>("lab_own").setText(labelled(i18n("troop_lab_own"), owned));
    lab_gold->setIcon("res_coin.png");
    lab_saved->addChild(layouts().make("dust_gain.csb", lab_saved->size()));

    // The number owned at opening is the upper end of the range. The handler is only added after
    // this, so the constructor calls refresh itself to draw the first amount.
    amount.set(1, owned);
    amount.onChange([this] { refresh(); });
    btn_use->onTap([this] { confirm(); });
    refresh();
}

void DustResolveWindow::refresh()
{
    const MaterialResolveRow total = totalOf({{material, double(amount.count())}});
    // An amount of 0 costs nothing and would pass canPay, hence the separate test. The price is
    // then also in the colour for what is missing.
    const bool possible = amount.count() > 0 && canPay(total);
    lab_num->setText(convertThousandToK(double(amount.count())));
    part<Label>("lab_gain").setText("x" + convertkDecimalStyle(total.dust));
    lab_gold->setText(convertkDecimalStyle(total.Demand));
    lab_gold->setColor(possible ? plainColor() : missingColor());
    btn_use->setEnabled(possible);
}

void DustResolveWindow::confirm()
{
    const PairList order{{material, double(amount.count())}};
    // The silver may have changed since the last refresh, so the price is tested once more. The
    // window closes in either case.
    if (canPay(totalOf(order)))
        dustMgr().ReqResolveMaterial(order);
    else
        say(i18n("tip_errdefine_104"));
    closeWindow();
}

DustResolveManyWindow::DustResolveManyWindow(const std::vector<std::int64_t> &materials)
    : WindowBase({.title = i18n("dust_resolve"), .wType = WindowType::Custom, .Cheight = 330})
{
    PairList order;
    // Materials of which the player has none are left out of the order, so it can end up empty.
    for (const std::int64_t material : materials)
        if (const double count = bagMgr().GetCountByOID(material); count > 0)
            order.push_back({material, count});
    const MaterialResolveRow total = totalOf(order);

    load("dust_resolve_many.csb");
    part<Label>("lab_gain").setText(convertkDecimalStyle(total.dust));
    part<Label>("lab_cost").setText(convertkDecimalStyle(total.Demand));
    part<Label>("lab_cost").setColor(canPay(total) ? plainColor() : missingColor());
    Button &button = part<Button>("btn_resolve_all");
    // An empty order has a price of 0, which anyone can pay, so it needs its own test.
    button.setEnabled(canPay(total) && !order.empty());
    // The order is copied into the handler, since the local one is gone when the button is tapped.
    // What is sent is therefore what the window showed.
    button.onTap([this, order] {
        dustMgr().ReqResolveMaterial(order);
        closeWindow();
    });
}
