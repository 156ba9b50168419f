#include "game/screens/city/pages/ResourceShowCell.h"

#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "game/core/text/I18n.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/screens/boosts/BuffItemController.h"
#include "game/screens/boosts/BuffResourcesController.h"
#include "game/screens/boosts/boosts.h"
#include "game/screens/city/pages/CityWallController.h"
#include "game/screens/city/pages/boostTip.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/UnlockTip.h"

namespace
{
using Kind = ResourceRow::Action;

const char *signOf(Kind action)
{
    switch (action) {
    case Kind::Upkeep:
        return "Icon_resource_consume.png";
    case Kind::GetMore:
        return "Icon_resource_quantity.png";
    case Kind::Collect:
        return "Icon_resource_volume.png";
    default:
        return "Icon_resource_output.png";
    }
}

void explain(Ref<PopBuffTipLayer> tip)
{
    if (UIViewController *page = gNavigationController()->topViewController())
        popBoostTip(*page, std::move(tip));
}
}

ResourceShowCell::ResourceShowCell()
{
    UseCSBFile("resource_show_cell.csb");
    img_buff->run(forever(sequence(jumpBy(0.8, {}, 10, 2), wait(2))));
    btn_down_arrow->onTap([] { popUnlockTip(i18n("Tip_Cultrue_Down"), {1, 0}); });
}

void ResourceShowCell::setData(const ResourceRow &row)
{
    img_icon->setPicture(row.icon);
    img_icon_2->setPicture(signOf(row.funcType));
    lab_detail->setText(row.detail);
    lab_val->setText(row.val);
    lab_val->setColor(row.fontColor);
    for (Button *control : {&*btn_get, &*btn_help, &*img_buff, &*btn_down_arrow})
        control->setVisible(false);
    btn_get->setEnabled(row.isEnabled);

    switch (row.funcType) {
    case Kind::Output:
        return showOutput(row);
    case Kind::Upkeep:
        return showUpkeep();
    case Kind::GetMore:
        return showButton(*btn_help, "bonus_get_add", row.callback);
    case Kind::Collect:
        return showButton(*btn_get, "bonus_get_reward", row.callback);
    case Kind::None:
        return;
    }
}

void ResourceShowCell::showOutput(const ResourceRow &row)
{
    const int bonus = row.buffID;
    if (row.isCultrueDown) {
        lab_val->setColor(COLOR_NEW_LABEL_NOT_DO_COLOR);
        showArrow();
        showButton(*btn_get, "culture_recovery", CityWallController::openCulture);
    } else if (row.haveBuff) {
        showBadge(bonus, [bonus, id = row.building] {
            const auto total = BuildingLogic::GetFarmInfo(id.ObjectID, id.PrivateID).OutPut;
            explain(PopBuffTipLayer::production(bonus, BuildingLogic::GetBaseOutput(id), double(total)));
        });
    } else {
        showButton(*btn_get, "speed_up",
                   [bonus] { openOver<BuffResourcesController>("BuffResourcesController", bonus); });
    }
}

void ResourceShowCell::showUpkeep()
{
    constexpr int Bonus = PropertyAdditionID::ReduceUpKeep;
    if (std::ranges::any_of(buffMgr().GetBuffList(), [](const Buff &buff) { return buff.gives(Bonus); }))
        return showBadge(Bonus, [] { explain(PopBuffTipLayer::upkeep(barracksMgr().GetTroopUpKeep())); });
    showButton(*btn_get, "items_lab_buy",
               [] { openOver<BuffItemController>("BuffItemController", int(Bonus)); });
}

void ResourceShowCell::showButton(Button &button, const char *title, std::function<void()> action)
{
    button.setVisible(true);
    button.setText(i18n(title), "button_small");
    button.onTap(std::move(action));
}

void ResourceShowCell::showBadge(int bonus, std::function<void()> action)
{
    img_buff->setVisible(true);
    img_buff->setPicture(boostIcon(bonus));
    img_buff->onTap(std::move(action));
}

// Right after the number.
void ResourceShowCell::showArrow()
{
    const double gap = btn_down_arrow->width() / 2;
    const double begin = lab_val->textOrigin().x;
    const double x = layouts().isRightToLeft() ? begin - gap : begin + lab_val->layout().size().width + gap;
    const Vec2 place = lab_val->worldPoint({x, lab_val->height() / 2});
    btn_down_arrow->setAnchor(0.5, 0.5);
    btn_down_arrow->setPosition(btn_down_arrow->parent()->ownPoint(place));
    btn_down_arrow->setVisible(true);
}
