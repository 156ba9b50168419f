/*
 * Shows the player's portrait, name, VIP level, power and gold, and keeps them current. The
 * constructor binds the layout, gives both counters their first value with show, and from then on
 * refresh redraws the whole header. Changed objects and view events both lead to refresh, which
 * reads everything from playerMgr again.
 */
#include "game/main/MainHeaderLayer.h"
#include "engine/app/Display.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/player/PlayerMgr.h"

MainHeaderLayer::MainHeaderLayer()
{
    setSize(display().size);
    const Ref<Node> root = layouts().make("main_header.csb");
    addChild(root);
    bind(*root);
    lab_power_value.show(double(playerMgr().GetGoodsCount(POWER)));
    lab_gold.show(double(playerMgr().GetGoodsCount(GOLD)));
    refresh();
    for (const int own : {GOLD, VIP_LV, ICON})
        playerMgr().addObjectIDEventListener(this, own, 0, [this](const ObjectChange &) { refresh(); });
    // POWER isn't among the objects listened to above; its changes come through
    // event_Power_Update.
    for (const auto event : {event_Power_Update, event_change_name_success, event_exteriorBuy_successBack})
        gViewEvent().on(this, event, [this] { refresh(); });
}

void MainHeaderLayer::refresh()
{
    const PlayerMgr &player = playerMgr();
    img_head->setPicture(player.GetIconPng());
    lab_name->setText(player.GetName());
    lab_vip->setText("VIP " + std::to_string(player.GetGoodsCount(VIP_LV)));
    lab_power_value.refresh(double(player.GetGoodsCount(POWER)));
    lab_gold.refresh(double(player.GetGoodsCount(GOLD)));
}
