/*
 * Fills the storehouse page from the rules for its present level: the level table once on loading,
 * the titles at a refresh. If the building or its level isn't found, the titles keep the text they
 * had.
 */
#include "game/screens/city/pages/StoreHouseViewController.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/screens/city/buildings/LevelTable.h"

void StoreHouseViewController::loadView()
{
    LevelTable::fill(load("cangku.csb").part("panel_levels"), building);
}

void StoreHouseViewController::refreshView()
{
    BuildingBaseController::refreshView();
    const BuildingItem *item = cityMgr().GetBuilding(building);
    const BuildingLevel *level = item ? BuildLT::GetBaseInfo(building.ObjectID, item->Lv) : nullptr;
    if (!level)
        return;
    const auto line = [](const char *key, const std::string &value) { return labelled(i18n(key), value); };
    // A level without a limit counts as 0.
    const std::string capacity = convertNumberWithUnit(double(level->ResourceLimit.value_or(0)));
    lab_capsilver_title->setText(line("store_house_lab_res_capacity", capacity));
    // Both capacity titles carry the same text, so it is made once.
    lab_capres_title->setText(lab_capsilver_title->text());
    lab_topres_title->setText(
        line("store_house_lab_res_protected", convertNumberWithUnit(valueOf(level->ResourceAmount, FOOD))));
    // The first benefit is the one shown, as a percentage. Without benefits this title is left as
    // it was.
    if (!level->Benefits.empty())
        lab_topsilver_title->setText(
            line("store_house_lab_res_protected_sliver", convertPercent(level->Benefits.front().value)));
}
