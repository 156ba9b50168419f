/*
 * Fills a window with the picture and facts of a place, and sends the place as a bookmark before
 * closing if the player asks.
 */
#include "game/screens/map/WorldInfoWindow.h"
#include "game/model/map/CollectSiteMgr.h"

WorldInfoWindow::WorldInfoWindow(const Info &info)
    : WindowBase({.title = info.name, .wType = WindowType::OtherCity})
{
    Node &layout = load("world_tile.csb");
    constexpr double Room = 160;
    img_block->setPicture(info.picture);
    // Only shrinks: 320 by 200 is scaled by 160 / 320 = 0.5, while 100 by 80 keeps its size.
    img_block->setScale(std::min(1.0, Room / std::max(img_block->width(), img_block->height())));
    for (std::size_t row = 0; Node *panel = layout.find("fact_" + std::to_string(row + 1)); ++row) {
        panel->setVisible(row < info.facts.size());
        if (!panel->isVisible())
            continue;
        panel->find<Label>("lab_what_" + std::to_string(row + 1))->setText(info.facts[row].what);
        panel->find<Label>("lab_value_" + std::to_string(row + 1))->setText(info.facts[row].value);
    }
    // Holds its own copy of info, as the caller's may be gone by the time of the tap.
    btn_mark->onTap([this, info] {
        collectSiteMgr().sendCollectSite(info.point, info.name, info.kind);
        closeWindow();
    });
}
