/*
 * Helpers for the smithy's pages: they arrange cells in a grid, keep track of the chosen entry and
 * fill the parts that several layouts share. The functions keep nothing between calls; a choice
 * lives in the GridChoice that its caller holds. Those that take a layout rely on its part names,
 * such as "panel_post" and "panel_info".
 */
#include "game/screens/forge/forgeLook.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/rules/forge/EquipGemLT.h"
#include "game/rules/goods/frames.h"
#include "game/screens/heroes/HeroIconCell.h"
#include "game/ui/widgets/TableViewController.h"
#include <algorithm>

std::vector<TableRow> fourInARow(std::vector<TableRow> cells)
{
    return gridRows(std::move(cells), {.numofLines = 4, .cellHeight = 150, .cellWidth = 150});
}

const BagEntry *GridChoice::among(const std::vector<BagEntry> &entries)
{
    if (!thing.ObjectID && !entries.empty())
        thing = entries.front().GoodID;
    // The place is only updated while the thing is found, so it keeps the last position once the
    // thing is gone. If it lay at place 2 of three and two entries are left, the smaller of 2 and
    // 1 picks the last one.
    const auto same = std::ranges::find(entries, thing, &BagEntry::GoodID);
    if (same != entries.end())
        place = std::size_t(same - entries.begin());
    // The result points into the caller's vector and is only good while that stays unchanged.
    return entries.empty() ? nullptr : &entries[std::min(place, entries.size() - 1)];
}

void moveMark(TableViewController &grid)
{
    // The data comes first: a row can carry its mark from the moment it is built, as in
    // DustResolveLayer, and cells filled from older rows would show the older mark.
    grid.RefreshOnlyData();
    grid.refreshData();
}

std::vector<std::string> postTabs()
{
    return {i18n("equipment_war"), i18n("equipment_knowledge"), i18n("equipment_guard")};
}

void showPost(Node &layout, std::int64_t equipment)
{
    showPostBadge(layout.part("panel_post"), City_Position(EquipGemLT::GetHeroCate(equipment)));
}

std::string postNameOf(std::int64_t equipment)
{
    return City_Position_Name(City_Position(EquipGemLT::GetHeroCate(equipment)));
}

std::string levelAndName(int level, std::int64_t ObjectID)
{
    return ofLevel(i18n("Goods_LV", {{"lv", level}}), DescriptionLT::GetName(ObjectID));
}

void showDescription(Node &layout, const BagEntry &entry)
{
    const std::int64_t id = entry.GoodID.ObjectID;
    Node &strip = layout.part("panel_info");
    showFramed(strip.part<Panel>("img_frame"), id);
    // Goods with level 0 are shown by name alone.
    strip.part<Label>("lab_name").setText(entry.LV ? levelAndName(entry.LV, id) : DescriptionLT::GetName(id));
    strip.part<Label>("lab_desc").setText(DescriptionLT::GetDes(id));
}

void showFramed(Panel &frame, std::int64_t ObjectID)
{
    const std::string quality = getQualityFrame(ObjectID);
    // Goods without a quality frame get the plain material one, and an id of 0 leaves the icon
    // empty.
    frame.setPicture(quality.empty() ? "icon_material.png" : quality);
    frame.part<Sprite>("img_icon").setPicture(ObjectID ? DescriptionLT::GetIcon(ObjectID) : "");
}
