/*
 * Shows the picture of a place and the fee for scouting it, then sends the request on a yes and
 * closes.
 */
#include "game/screens/throne/DetectThroneCostWindow.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/ui/placing.h"

DetectThroneCostWindow::DetectThroneCostWindow(MapBlockCate cate, int throneID)
    : WindowBase({.title = i18n("detect_title"), .wType = WindowType::Custom, .Cheight = 348})
{
    load("throne_scouts.csb");
    showFitted(part<Sprite>("img_block"), DescriptionLT::GetIcon(throneID));
    const auto fee = BuildLT::GetInvestigateFee(Build_Cate::Build_Castle, cityMgr().castleLevel());
    // Without a fee in the table for this castle level, the label shows 0.
    part<Label>("lab_fee").setText(convertkDecimalStyle(fee.value_or(0)));
    part<Button>("btn_cancel").onTap([this] { closeWindow(); });
    // cate and throneID are captured by value, since the tap comes after the constructor has
    // returned.
    part<Button>("btn_sure").onTap([this, cate, throneID] {
        if (cate == Block_NPCCity)
            worldMapMgr().ReqGetInvestigateNpcArmyInfo(throneID);
        else
            worldMapMgr().ReqGetInvestigateThroneArmyInfo(throneID);
        closeWindow();
    });
}
