/*
 * Shows the five stores with icon and count, and opens the matching page when one is tapped. One
 * table ties each object id to its three parts, and the methods look the id up there. Counts come
 * from playerMgr at the start and after event_Update_AllResource_back.
 */
#include "game/main/ResourceBarLayer.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/player/PlayerMgr.h"
#include "game/text/NumberText.h"

ResourceBarLayer::Resource::Resource(Parts *owner, int id, const char *button, const char *icon,
                                     const char *count)
    : id(id), button(owner, button), icon(owner, icon), count(owner, count)
{
}

ResourceBarLayer::ResourceBarLayer()
    : resources{{this, FOOD, "Button_food", "ImageView_food", "lab_food"},
                {this, WOOD, "Button_wood", "ImageView_wood", "lab_wood"},
                {this, STONE, "Button_stone", "ImageView_stone", "lab_stone"},
                {this, ORE, "Button_ore", "ImageView_ore", "lab_ore"},
                {this, SILVER, "Button_silver", "ImageView_silver", "lab_silver"}}
{
    const Ref<Node> root = layouts().make("resource_bar.csb");
    // The bar is as large as its layout, and MainLayer relies on that size to place it.
    setSize(root->size());
    addChild(root);
    bind(*root);
    for (Resource &resource : resources)
        resource.button->onTap([id = resource.id] { screens().openGetResource(id); });
    refreshResource();
    gViewEvent().on(this, event_Update_AllResource_back, [this] { refreshResource(); });
}

void ResourceBarLayer::refreshResource()
{
    // While isAutorefresh is off, the labels keep what they show, even when new counts arrive.
    if (isAutorefresh)
        for (Resource &resource : resources)
            resource.count->setText(convertNumberWithUnit(double(playerMgr().GetGoodsCount(resource.id))));
}

// Null for an id that isn't one of the five; both callers check for it.
ResourceBarLayer::Resource *ResourceBarLayer::find(int id)
{
    const auto found = std::ranges::find(resources, id, &Resource::id);
    return found == std::end(resources) ? nullptr : found;
}

Node *ResourceBarLayer::getResImg(int id)
{
    Resource *resource = find(id);
    return resource ? &*resource->icon : nullptr;
}

void ResourceBarLayer::showFlyResource(int id, std::int64_t maxValue, std::int64_t curValue)
{
    // The store already holds the whole gain, so the part still in flight is taken off: with 1000
    // in store, maxValue 300 and curValue 100 the label shows 800, and at curValue 300 it shows
    // 1000.
    if (Resource *resource = find(id))
        resource->count->setText(
            convertNumberWithUnit(double(playerMgr().GetGoodsCount(id) - maxValue + curValue)));
}
