/*
 * Shows the five stored resources and leads from each to the page for getting more. Counts
 * normally come from refreshResource(), less what the optional callback says is still on its way.
 * During a harvest holdCounts() stops those refreshes, and showFlyResource() raises the number
 * piece by piece instead.
 */
#include "game/screens/home/ResourceBarLayer.h"
#include "engine/base/find.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/goods/goodsPages.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include <algorithm>

ResourceBarLayer::Resource::Resource(Parts *owner, int id, const char *picture, const char *button,
                                     const char *icon, const char *count)
    : id(id), picture(picture), button(owner, button), icon(owner, icon), count(owner, count)
{
}

void ResourceBarLayer::Resource::show(std::int64_t amount)
{
    shown = amount;
    count->setText(convertNumberWithUnit(double(amount)));
}

ResourceBarLayer::ResourceBarLayer(std::function<std::int64_t(int resource)> onItsWay)
    : coming(std::move(onItsWay)),
      resources{{this, FOOD, "res_grain.png", "Button_food", "ImageView_food", "lab_food"},
                {this, WOOD, "res_wood.png", "Button_wood", "ImageView_wood", "lab_wood"},
                {this, STONE, "res_stone.png", "Button_stone", "ImageView_stone", "lab_stone"},
                {this, ORE, "res_iron.png", "Button_ore", "ImageView_ore", "lab_ore"},
                {this, SILVER, "res_coin.png", "Button_silver", "ImageView_silver", "lab_silver"}}
{
    UseCSBFile("resource_bar.csb");
    for (Resource &resource : resources)
        resource.button->onTap([this, &resource] { getMore(resource); });
    refreshResource();
    // What is on its way changes without an event, so with a callback the counts are worked out
    // each frame.
    if (coming)
        everyFrame([this](double) { refreshResource(); });
    gViewEvent().on(this, event_Update_AllResource_back, [this] { refreshResource(); });
}

void ResourceBarLayer::refreshResource()
{
    if (harvests > 0)
        return;
    for (Resource &resource : resources) {
        const std::int64_t owned = playerMgr().GetGoodsCount(resource.id);
        // With 500 owned and 120 on the way, 380 is shown; with 100 owned and 120 on the way, 0
        // instead of -20.
        resource.show(coming ? std::max<std::int64_t>(0, owned - coming(resource.id)) : owned);
    }
}

void ResourceBarLayer::getMore(Resource &resource)
{
    addHighLightSprite(*resource.icon, resource.picture);
    after(0.4, [id = resource.id] { openPage(ResourceGetPage, objectCateID(id)); });
}

Node *ResourceBarLayer::getResImg(int id)
{
    Resource *resource = findBy(resources, id, &Resource::id);
    return resource ? &*resource->icon : nullptr;
}

void ResourceBarLayer::showFlyResource(int id, std::int64_t maxValue, std::int64_t curValue)
{
    const std::int64_t owned = playerMgr().GetGoodsCount(id);
    // The owned amount already includes the harvest: with 1000 owned, a harvest of 300 and 100
    // arrived, 800 is shown. A bar that already shows 1000 is left alone, so it never counts
    // backwards from the full sum.
    if (Resource *resource = findBy(resources, id, &Resource::id); resource && resource->shown != owned)
        resource->show(owned - maxValue + curValue);
}

void ResourceBarLayer::holdCounts(double seconds)
{
    // A counter, not a flag, because harvests may overlap: the counts are free again only when the
    // last hold has run out.
    ++harvests;
    after(seconds, [this] { --harvests; });
}
