/*
 * Draws a row of resource slots and colours each amount by whether the player has enough.
 * setResources() builds the slots, and show() then fills them in for one cost after another. A tap
 * goes to getMore(), which explains slaves in a tip and opens a screen for getting other
 * resources.
 */
#include "game/screens/troops/CostBar.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/player/PlayerMgr.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/effects/nodeEffects.h"

void CostBar::setResources(const std::vector<int> &resources, Inks colors)
{
    inks = colors;
    const Size room{width() / double(resources.size()), height()};
    for (const int resource : resources) {
        const Ref<Node> slot = layouts().make("troop_cost.csb", room);
        const double x = room.width * double(slots.size());
        slot->setAnchor(0, 0);
        // Four resources in a bar 600 wide get 150 each. The first stands at 0, or at 450 from
        // right to left.
        slot->setPosition(layouts().isRightToLeft() ? width() - room.width - x : x, 0);
        addChild(slot);

        auto &icon = slot->part<Sprite>("img_resource");
        icon.setPicture(DescriptionLT::GetIcon(resource));
        auto &button = slot->part<Widget>("btn_resource");
        button.setName("btn_resource_" + std::to_string(resource));
        button.onTap([this, &icon, resource] { getMore(icon, resource); });
        slots.push_back({resource, &slot->part<Label>("lab_resource")});
        slots.back().amount->setName("lab_resource_" + std::to_string(resource));
    }
}

bool CostBar::show(const PairList &cost)
{
    bool covered = true;
    for (const auto &[resource, amount] : slots) {
        const double need = valueOf(cost, resource);
        const bool enough = double(playerMgr().GetGoodsCount(resource)) >= need;
        amount->setText(convertNumberWithUnit(need));
        // A shortage of slaves is red whatever inks were given.
        amount->setColor(enough ? inks.covered : resource == SLAVE_COUNT ? COLOR_ARROW_RED : inks.lacking);
        // The loop runs on after a shortage, so that later slots get their amounts too.
        covered = covered && enough;
    }
    return covered;
}

void CostBar::getMore(Node &icon, int resource)
{
    if (resource == SLAVE_COUNT)
        return popUnlockTip(i18n("click_slave_prompt"), {SLAVE_COUNT});
    addHighLightSprite(icon, DescriptionLT::GetIcon(resource));
    // The delay lets the highlight show before the screen opens.
    after(0.4, [resource] { screens().openGetResource(resource); });
}
