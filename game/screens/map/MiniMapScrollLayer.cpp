#include "game/screens/map/MiniMapScrollLayer.h"
#include "engine/text/Label.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/Panel.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/map/WorldMapLT.h"
#include "game/screens/map/MiniMapMembers.h"
#include "game/screens/map/MiniMapview.h"

namespace
{
// The lowest and the highest level in a zone.
std::string levelsIn(int zone, const std::vector<WorldTileRow> &rows)
{
    int least = 0, most = 0;
    for (const WorldTileRow &row : rows)
        // All resources are spread like silver, but for gold.
        if ((row.TotalResource.empty() || row.TotalResource.front().id == SILVER) &&
            std::ranges::find(row.zones, zone, &IdValue::id) != row.zones.end()) {
            least = least ? std::min(least, row.Lv) : row.Lv;
            most = std::max(most, row.Lv);
        }
    return std::to_string(least) + " - " + std::to_string(most);
}
}

void MiniMapScrollLayer::loadView()
{
    setTitle(i18n("minimap_title"));
    Node &layout = load("minimap.csb");
    Node &place = *layout.find("panel_map");
    const auto map = make<MiniMapview>(place.width());
    const auto members = make<MiniMapMembers>(*map);
    map->addChild(members, 2);
    place.addChild(map);
    layout.find("panel_legend")->setVisible(allianceBaseMgr().GetAllianceID() != 0);
    layout.find<CheckBox>("check_members")->onChange([members](bool shown) { members->setVisible(shown); });
    for (int zone = 1; zone <= 6; ++zone) {
        const std::string number = std::to_string(zone);
        layout.find<Panel>("color_" + number)->setBackColor(MiniMapview::zoneColor(zone));
        layout.find<Label>("lab_zone_" + number)->setText(i18n("map_zone", {{"zone", zone}}));
        layout.find<Label>("lab_fields_" + number)->setText(levelsIn(zone, WorldMapLT::resources()));
        layout.find<Label>("lab_monsters_" + number)->setText(levelsIn(zone, WorldMapLT::monsters()));
    }
}
