/*
 * Shows the bonuses that the altar's level gives and counts down the time for which the last
 * execution still works. refreshView() writes the bonuses and then the time. updateTime() also
 * runs on a timer and on the refresh event, and switches between the running and the idle state.
 */
#include "game/screens/city/pages/BuildingHieronController.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/CityMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/ui/screenJumps.h"

void BuildingHieronController::loadView()
{
    setTitle(i18n("hieron"));
    load("shen_miao.csb");
    bottom->setButtons({{i18n("execute_hero"), [] { openBuildingLayerByObjID(Build_Cate::Build_Prison); }}});
    gViewEvent().on(this, enven_refresh_execute_time, [this] { updateTime(); });
    every(1, [this] { updateTime(); });
    startGuide(op_Hieron);
}

void BuildingHieronController::refreshView()
{
    BuildingBaseController::refreshView();
    using Bonus = PropertyAdditionID;
    const BuildingItem *altar = cityMgr().GetBuilding(building);
    // Without the building, level 0 is looked up.
    const PairList shares = BuildLT::GetExecuteBuff(building.ObjectID, altar ? altar->Lv : 0);
    int row = 0;
    // The order here decides the rows: the first bonus goes to lab_name_1 and lab_value_1, the
    // fourth to those ending in 4.
    for (const int bonus :
         {Bonus::TroopAttack, Bonus::TroopAndTrapDefense, Bonus::TroopAndTrapHealth, Bonus::MarchSpeed}) {
        const std::string number = std::to_string(++row);
        part<Label>("lab_name_" + number).setText(DescriptionLT::GetName(bonus));
        part<Label>("lab_value_" + number).setText(convertPercent(valueOf(shares, bonus)));
    }
    updateTime();
}

void BuildingHieronController::updateTime()
{
    const std::int64_t left = cityMgr().city().GetExecutionBuffTime();
    lab_time->setText(getTimeStringBySecondsWithDays(left));
    // Exactly one of the two nodes is visible; at 0 the effect counts as over.
    panel_state_true->setVisible(left > 0);
    lab_state_false->setVisible(left <= 0);
}
