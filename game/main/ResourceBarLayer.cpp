#include "game/main/ResourceBarLayer.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/player/PlayerMgr.h"
#include "game/text/NumberText.h"

ResourceBarLayer::ResourceBarLayer()
{
    const Ref<Node> root = layouts().make("resource_bar.csb");
    setSize(root->size());
    addChild(root);
    bind(*root);
    refreshResource();
    gViewEvent().on(this, event_Update_AllResource_back, [this] { refreshResource(); });
}

void ResourceBarLayer::refreshResource()
{
    const auto show = [](Label &label, int resource) {
        label.setText(convertNumberWithUnit(double(playerMgr().GetGoodsCount(resource))));
    };
    show(*lab_food, FOOD);
    show(*lab_wood, WOOD);
    show(*lab_stone, STONE);
    show(*lab_ore, ORE);
    show(*lab_silver, SILVER);
}
