/*
 * Shows an army's camp and fits its buttons to whose it is. For the player's own army the attack
 * button turns into the one that calls it back, and profile and scouting are hidden. For others
 * those two stay, and the attack button is hidden if the camp belongs to an ally.
 */
#include "game/screens/marches/tiles/CampsLayer.h"
#include "game/core/text/I18n.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/screens/marches/tiles/tileActions.h"
#include "game/ui/placing.h"

CampsLayer::CampsLayer(BlockPtr camp)
    : TilePopup(std::move(camp), {.title = i18n("camps_title"), .wType = WindowType::OwnCity})
{
    loadTile("yin_di_jie_mian.csb");
    constexpr const char *Picture = "30100.png";
    const PlayerData *owner = tile->playerID ? otherMgr().GetPlayerData(tile->playerID) : nullptr;
    showPicture(Picture);
    showOwner(owner);
    addTools(std::nullopt);

    const bool own = tile->armyInfo.isOwn();
    btn_data->setVisible(!own);
    btn_detect->setVisible(!own);
    closeOn(*btn_data, [this] { showProfile(); });
    closeOn(*btn_detect, [this] { scout(Picture); });
    if (own) {
        btn_attack->setText(i18n("btn_title_dispatch_callback"));
        btn_attack->setPicture("btn_quiet.png");
        closeOn(*btn_attack, [this] { armyMgr().ReqCallBackArmy(tile->armyInfo.armyID); });
    } else {
        btn_attack->setVisible(!tile->belongsToAlly());
        // Without a known owner the button stays in sight but can't be tapped.
        btn_attack->setEnabled(owner != nullptr);
        closeOn(*btn_attack, [this] { marchTo(tile); });
    }
    // Has to wait until it is settled which buttons are visible.
    closeGaps(*btn_attack->parent());
}
