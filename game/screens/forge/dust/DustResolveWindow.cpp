#include "game/screens/forge/dust/DustResolveWindow.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/forge/DustMgr.h"
#include "game/model/forge/EquipGemLT.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/goods/frames.h"
#include "game/screens/forge/forgeLook.h"
#include "game/screens/goods/goodsLook.h"
#include "game/ui/messages.h"
#include <cmath>

namespace
{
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
    return double(total.Demand) <= bagMgr().GetCountByOID(SILVER);
}
}

DustResolveWindow::DustResolveWindow(std::int64_t material)
    : WindowBase({.title = i18n("dust_resolve"), .wType = WindowType::Custom, .Cheight = 400}),
      material(material),
      owned(std::int64_t(bagMgr().GetCountByOID(material)))
{
    load("resource_use_cell.csb");
    find<Panel>("img_item_bg")->setPicture(getQualityFrame(material));
    find<Sprite>("img_item_icon")->setPicture(DescriptionLT::GetIcon(material));
    find<Label>("lab_desc")->setText(getGoodsLevel(material) + " " + DescriptionLT::GetName(material));
    find<Label>("lab_detail")->setText(DescriptionLT::GetDes(material));
    find<Label>("lab_own")->setText(i18n("troop_lab_own") + " " + convertkDecimalStyle(owned));
    lab_gold->setIcon("res_coin.png");
    lab_saved->addChild(layouts().make("dust_gain.csb", lab_saved->size()));

    slider_train_num->onChange([this](int percent) {
        amount = std::int64_t(std::ceil(double(owned) * percent / 100 - 0.5));
        refresh();
    });
    btn_down->onTap([this] { setAmount(amount - 1); });
    btn_up->onTap([this] { setAmount(amount + 1); });
    btn_use->onTap([this] { confirm(); });
    setAmount(1);
}

void DustResolveWindow::setAmount(std::int64_t wanted)
{
    wanted = std::clamp<std::int64_t>(wanted, 0, owned);
    if (owned > 0)
        slider_train_num->setPercent(int(100 * wanted / owned));
    amount = wanted;
    refresh();
}

void DustResolveWindow::refresh()
{
    const MaterialResolveRow total = totalOf({{material, double(amount)}});
    const bool possible = amount > 0 && canPay(total);
    lab_num->setText(convertThousandToK(double(amount)));
    find<Label>("lab_gain")->setText("x" + convertkDecimalStyle(total.dust));
    lab_gold->setText(convertThousandToK(double(total.Demand)));
    lab_gold->setColor(possible ? EnoughColor : MissingColor);
    btn_use->setEnabled(possible);
}

void DustResolveWindow::confirm()
{
    const PairList order{{material, double(amount)}};
    if (canPay(totalOf(order)))
        dustMgr().ReqResolveMaterial(order);
    else
        make<WindowWithALabel>(i18n("tip_errdefine_104"),
                               WindowFrame{.title = i18n("tip_default_title"), .wType = WindowType::Small})
            ->open();
    closeWindow();
}

DustResolveManyWindow::DustResolveManyWindow(const std::vector<std::int64_t> &materials)
    : WindowBase({.title = i18n("dust_resolve"), .wType = WindowType::Custom, .Cheight = 330})
{
    PairList order;
    for (const std::int64_t material : materials)
        if (const double count = bagMgr().GetCountByOID(material); count > 0)
            order.push_back({material, count});
    const MaterialResolveRow total = totalOf(order);

    load("dust_resolve_many.csb");
    find<Label>("lab_gain")->setText(convertkDecimalStyle(total.dust));
    find<Label>("lab_cost")->setText(convertkDecimalStyle(total.Demand));
    find<Label>("lab_cost")->setColor(canPay(total) ? EnoughColor : MissingColor);
    Button &button = *find<Button>("btn_resolve_all");
    button.setEnabled(canPay(total) && !order.empty());
    button.onTap([this, order] {
        dustMgr().ReqResolveMaterial(order);
        closeWindow();
    });
}
