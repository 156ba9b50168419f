/*
 * Asks the player to confirm a scouting trip, with the target's picture, its position and the fee
 * for his castle level. The description warns of a shield but doesn't block the trip; on
 * confirming, CheckCanInvestigate() decides between the request and an error message.
 */
#include "game/screens/marches/tiles/DetectCostWindow.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/city/BuildLT.h"
#include "game/ui/numberColors.h"
#include "game/ui/placing.h"
#include "game/ui/widgets/Countdown.h"

DetectCostWindow::DetectCostWindow(MapPoint point, const std::string &cityIcon)
    : WindowBase({.title = i18n("detect_title"), .wType = WindowType::OwnCity})
{
    load("zhen_cha.csb");
    showFitted(*img_block, cityIcon);
    lab_pos->setText(i18n("worldmap_position", {{"X", point.x}, {"Y", point.y}}));
    // A castle level for which the table has no fee shows 0.
    lab_fee->setText(convertkDecimalStyle(
        BuildLT::GetInvestigateFee(Build_Cate::Build_Castle, cityMgr().castleLevel()).value_or(0)));
    // Tile and ruler are looked up again at each run instead of being kept, so the text can follow
    // a shield that starts or ends. If either is unknown, the usual description stands.
    follow(*lab_desc, [this, point] {
        // No scout sees what belongs to a ruler under a shield, his armies outside included.
        const BlockPtr tile = worldMapMgr().GetPointData(point);
        const OtherCity *city = tile ? otherMgr().knownCity(tile->playerID) : nullptr;
        const bool isShielded = city && city->warFree > 0;
        lab_desc->setColor(isShielded ? missingColor() : plainColor());
        return i18n(isShielded ? "detect_shielded" : "detect_desc");
    });
    btn_cancel->onTap([this] { closeWindow(); });
    btn_sure->onTap([this, point] {
        closeWindow();
        if (worldMapMgr().CheckCanInvestigate())
            worldMapMgr().ReqInvestigate(point);
        else
            say(i18n("tip_error_title"), i18n("tip_error_detect_fail"));
    });
}
