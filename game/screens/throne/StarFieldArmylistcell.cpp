/*
 * Shows one garrison and keeps a copy, which both taps read later.
 */
#include "game/screens/throne/StarFieldArmylistcell.h"
#include "game/core/text/I18n.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/screens/throne/throneTexts.h"
#include "game/ui/UINavigationController.h"

StarFieldArmylistcell::StarFieldArmylistcell()
{
    UseCSBFile("throne_garrison_cell.csb");
    panel_cell->onTap([this] { showTroopDetails(garrison); });
    btn_recall->onTap([this] {
        armyMgr().ReqCallBackArmy(garrison.armyID);
        // The page is left as soon as the request is sent, without waiting for an answer.
        gNavigationController()->popViewController();
    });
}

void StarFieldArmylistcell::setData(const Garrison &shown)
{
    garrison = shown;
    lab_name->setText(garrison.playerID ? otherMgr().nameOf(garrison.playerID) : i18n("starField_npc"));
    lab_count->setText(i18n("lab_army_count", {{"count", countOf(garrison.troopDataList)}}));
    portrait->setPlayer(garrison.playerID); // guards have the first one
    // Guards have the playerID 0; the first test keeps them from counting as the player's own if
    // GetPlayerid gives 0 too.
    const bool own = garrison.playerID != 0 && garrison.playerID == playerMgr().GetPlayerid();
    btn_recall->setVisible(own);
    // The arrow shows only where the button does not.
    img_arrow->setVisible(!own);
}
