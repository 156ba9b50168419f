/*
 * Sets up five tabs, each tagged with its resource, and writes the player's amounts on them.
 * Listeners get the tag instead of the tab's position, and resource and getResImg go by the tag as
 * well.
 */
#include "game/screens/goods/ResourceGetTab.h"
#include "engine/base/find.h"
#include "engine/text/Label.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/player/PlayerMgr.h"
#include <algorithm>

namespace
{
// The order must match the pictures in the constructor, since tab and picture are paired by
// position alone.
constexpr int resources[] = {STONE, WOOD, ORE, FOOD, SILVER};
}

ResourceGetTab::ResourceGetTab(int resource, Listener listener)
{
    setTitle({" ", " ", " ", " ", " "}, [this, listener = std::move(listener)](int tag) {
        refreshPlayerProperty();
        listener(tag);
    });
    setImgTexture({"res_stone.png", "res_wood.png", "res_iron.png", "res_grain.png", "res_coin.png"});
    for (std::size_t i = 0; i < std::size(resources); ++i)
        setButtonTagValue(int(i) + 1, resources[i]);
    const auto wanted = std::ranges::find(resources, resource);
    // Tabs count from 1, the array from 0: ORE is at index 2 and so opens tab 3.
    switchTab(wanted == std::end(resources) ? 1 : int(wanted - resources) + 1, true);
    refreshPlayerProperty();
}

int ResourceGetTab::resource() const
{
    return tabs.empty() ? 0 : tabs[std::size_t(selected()) - 1].tag;
}

Node *ResourceGetTab::getResImg(int resource) const
{
    // Gives null for a resource without a tab, so callers have to check.
    const Tab *tab = findBy(tabs, resource, &Tab::tag);
    return tab ? tab->icon.get() : nullptr;
}

void ResourceGetTab::refreshPlayerProperty()
{
    for (std::size_t i = 0; i < tabs.size(); ++i) {
        Label &amount = *tabs[i].label;
        amount.setText(convertNumberWithUnit(double(playerMgr().GetGoodsCount(tabs[i].tag))));
        // Red goes before the colours for chosen and not chosen, so the warning shows on the open
        // tab too.
        if (BuildingLogic::CheckResourceCapacity(tabs[i].tag, true))
            amount.setColor(COLOR_REPLACE_RED);
        else
            amount.setColor(int(i) + 1 == selected() ? COLOR_WHITE : COLOR_NEW_TAB_NORMAL_COLOR);
    }
}
