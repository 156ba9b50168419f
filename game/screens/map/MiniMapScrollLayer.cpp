/*
 * Builds the mini map page with the members' markers on it, and turns the first tap on the land
 * into a short zoom that ends in a jump to the world map. Two switches show or hide the markers
 * and the zones.
 */
#include "game/screens/map/MiniMapScrollLayer.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/screens/map/MiniMapMembers.h"
#include "game/screens/map/MiniMapview.h"

namespace
{
constexpr double KingdomWidth = 600, DiveSeconds = 0.5; // with its shore it fills the screen
}

void MiniMapScrollLayer::loadView()
{
    setTitle(i18n("minimap_title"));
    load("minimap.csb");
    const auto map =
        make<MiniMapview>(KingdomWidth, [this](Vec2 finger, MapPoint tile) { dive(finger, tile); });
    const auto members = make<MiniMapMembers>(*map);
    // A child of the map, so that the markers move and grow with it.
    map->addChild(members, 1);

    map->setAnchor(0.5, 0.5);
    map->setPosition(scroll_map->size().center());
    scroll_map->setContentSize(scroll_map->size());
    scroll_map->content().addChild(map);

    addSwitch("btn_members", [members](bool shown) { members->setVisible(shown); });
    addSwitch("btn_zones", [map](bool shown) { map->showZones(shown); });
    for (const char *forMembers : {"btn_members", "panel_legend"})
        part(forMembers).setVisible(allianceBaseMgr().GetAllianceID() != 0);
}

// What is off is grey.
void MiniMapScrollLayer::addSwitch(const char *name, std::function<void(bool)> show)
{
    Button &button = part<Button>(name);
    button.onTap([&button, show = std::move(show)] {
        // Grey means off, so the state before the tap is just what to show next; only then does
        // the button change.
        show(button.isGrey());
        button.setGrey(!button.isGrey());
    });
}

void MiniMapScrollLayer::dive(Vec2 finger, MapPoint tile)
{
    // Only the first tap counts; another would start a second zoom and a second jump.
    if (std::exchange(isHaveTouch, true))
        return;
    auto arrow = make<Sprite>("icon_word_arrows.png");
    arrow->setName("MiniMapArrow");
    arrow->setAnchor(0.5, 0);
    arrow->setPosition(ownPoint(finger));
    addChild(arrow, 999);

    Node &content = scroll_map->content();
    content.stopActions();
    content.run(scaleTo(DiveSeconds, 2));
    // Runs together with the scaling to keep the tapped place under the finger: at double size a
    // point 100 from the origin moves to 200, and the shift of -100 brings it back.
    content.run(moveBy(DiveSeconds, content.ownPoint(finger) * -1));
    after(DiveSeconds, [tile] { MiniMapview::jumpToMapWorld(tile); });
}
