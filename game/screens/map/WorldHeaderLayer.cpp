/*
 * Wires the buttons over the map to their pages and jumps, shows the tile in view and slides two
 * panels outwards for the full screen. The panels' resting places are noted once in the
 * constructor and each slide is reckoned from them, so repeated taps can't make them drift. The
 * home button keeps a reference to the map, which must still be there when it is tapped.
 */
#include "game/screens/map/WorldHeaderLayer.h"
#include "engine/tree/Action.h"
#include "game/core/text/I18n.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/map/MapLayer.h"
#include "game/screens/map/MiniMapScrollLayer.h"
#include "game/screens/marches/marchesPages.h"
#include "game/screens/marches/search/GotoPositionLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"

WorldHeaderLayer::WorldHeaderLayer(MapLayer &map)
{
    UseCSBFile("worldmap_head.csb");
    part<Button>("btn_my").onTap([&map] { map.jumpToHome(); });
    part<Button>("btn_search").onTap([] { make<GotoPositionLayer>()->open(Layer::UpperWindows); });
    part<Button>("btn_army").onTap([] { pushPage(ArmyListPage); });
    part<Button>("btn_collect").onTap([] { openPage(CollectPage); });
    part<Button>("btn_scroll").onTap([] { openOver<MiniMapScrollLayer>(); });
    const auto search = [] { pushPage(FindMonsterPage); };
    part<Button>("btn_fine").onTap(search);
    // The guide gets the same action as the button, so both ways open the same page.
    newGuideMgr().SetGuideWidget(GuidePlace::SearchButton, part("btn_fine"), search);
    btn_zoom->onTap([this] { setFullScreen(!full); });
    img_waiting->run(forever(rotateBy(1, 300)));
    for (Node *panel : {&*Panel_slide, &*Panel_20})
        sides.emplace_back(panel, panel->position());
}

void WorldHeaderLayer::setPos(MapPoint tile)
{
    // Since shown starts at (-1, -1), the first tile on the map is written; the same tile again
    // costs no new text.
    if (tile != std::exchange(shown, tile))
        lab_pos->setText(i18n("worldmap_pos", {{"X", tile.x}, {"Y", tile.y}}));
}

void WorldHeaderLayer::setFullScreen(bool on)
{
    full = on;
    btn_zoom->setPicture(full ? "btn_world_exitfull.png" : "btn_world_full.png");
    if (MainLayer *screen = gMainLayer())
        screen->showToolbar(!full);
    for (const auto &[panel, place] : sides) {
        // Out at the side where it stands, and back.
        const double away = !full ? 0 : place.x > width() / 2 ? 120 : -120;
        // A slide still under way would go on pulling towards its old goal.
        panel->stopActions();
        panel->run(ease(Ease::SineInOut, moveTo(0.5, place + Vec2{away, 0})));
    }
}

void WorldHeaderLayer::setWaiting(bool waiting)
{
    img_waiting->setVisible(waiting);
}
