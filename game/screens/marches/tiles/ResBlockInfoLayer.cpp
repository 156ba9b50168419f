/*
 * Shows a resource field and whoever gathers on it, and keeps this up to date while the window is
 * open. The constructor sets what stays the same; showOwnerSection() redraws the rest from the
 * tile, at the start, after map news about this point and after news about players. tileChanged()
 * puts the new tile in place before that redraw. The main button calls back the player's own army,
 * or else marches to the field, to attack a stranger or to occupy it.
 */
#include "game/screens/marches/tiles/ResBlockInfoLayer.h"
#include "engine/base/whole.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/marches/marchTexts.h"
#include "game/screens/marches/tiles/tileActions.h"
#include "game/ui/messages.h"
#include "game/ui/numberColors.h"
#include "game/ui/placing.h"
#include "game/ui/widgets/Countdown.h"
#include <algorithm>

namespace
{
// A player who isn't known yet shows as Play and his ID, such as Play17, until news of players
// redraws the section. Otherwise the alliance tag stands in brackets before the name, if he has
// one.
std::string gathererName(std::int64_t playerID)
{
    const PlayerData *player = otherMgr().GetPlayerData(playerID);
    if (!player)
        return "Play" + std::to_string(playerID);
    return (player->allianceTay.empty() ? "" : "(" + player->allianceTay + ") ") + player->playerName;
}
}

ResBlockInfoLayer::ResBlockInfoLayer(BlockPtr field, bool isGo)
    : TilePopup(std::move(field), {.wType = WindowType::Custom, .Cheight = 400})
{
    loadTile("sjdt_tan_chu_kuang4.csb");
    const std::string picture = DescriptionLT::GetIcon(tile->blockID);
    setWindowTitle(ofLevel(levelText(WorldMapLT::GetLV(tile->blockID)), tileName(*tile)));
    showPicture(picture);
    addTools(BookmarkRecord{tile->point, tileName(*tile), tile->blockID}, isGo);
    // Starts without a time; showOwnerSection() gives it the gatherer's.
    bar = make<TimeLoadingBarBase>(nullptr, LoadingBarBase::conTypeNew, panel_bar->size());
    panel_bar->addChild(bar);

    closeOn(*btn_player_info, [this] { showProfile(); });
    closeOn(*btn_scout, [this, picture] { scout(picture); });
    btn_occupied->onTap([this] { btnOccupiedCallback(); });
    btn_info->onTap([] { explain(i18n("block_info_title"), i18n("block_info_content")); });
    showOwnerSection();

    gViewEvent().on(this, event_worldmap_data, [this](const WorldMapData &news) {
        if (std::ranges::count(news.pointList, tile->point))
            tileChanged();
    });
    otherMgr().addModuleEventListener(this, [this](auto &) { showOwnerSection(); });
}

void ResBlockInfoLayer::tileChanged()
{
    // If the point is unknown now or holds another kind of block, title, picture and bookmark no
    // longer fit, so the window closes. With the same block only the owner section can differ.
    const BlockPtr now = worldMapMgr().GetPointData(tile->point);
    if (!now || now->blockID != tile->blockID)
        return closeWindow();
    tile = now;
    showOwnerSection();
}

void ResBlockInfoLayer::showOwnerSection()
{
    const GatherRecord *gathering = tile->gatherData.get();
    // At most one of these three is true, and none on a field where nobody gathers. Own is settled
    // first, so that the player's army never counts as an ally's.
    const bool own = gathering && gathering->armyInfo.isOwn();
    const bool ally = gathering && !own && tile->belongsToAlly();
    const bool stranger = gathering && !own && !ally;
    const WorldTileRow *kind = WorldMapLT::resource(tile->blockID);

    lab_res_num->setText(i18n("worldmap_res_num", {{"res", DescriptionLT::GetName(tile->lastResource.id)},
                                                   {"num", whole(tile->lastResource.value)}}));
    lab_owner->setText(labelled(i18n("worldmap_owner_lab"), gathering
                                                                ? gathererName(gathering->armyInfo.playerID)
                                                                : i18n("worldmap_no_owner")));
    // A stranger's name gets the warning color only if the player is in an alliance himself.
    lab_owner->setColor(stranger && allianceBaseMgr().GetAllianceID() ? missingColor() : plainColor());
    // The reward is announced only while nobody gathers and the table has one for this block.
    lab_reward->setVisible(!gathering && kind && !kind->Reward.empty());
    panel_gather->setVisible(gathering != nullptr);
    bar->setTimeInfo(gathering ? gathering->timeInfo : nullptr);
    // The record itself is captured, not the bare pointer above, because tileChanged() may replace
    // the tile while the label still counts.
    if (gathering)
        follow(*lab_time_num, [gathering = tile->gatherData] {
            return outOf(std::int64_t(gathering->gathered()), std::int64_t(gathering->maxGather));
        });

    btn_occupied->setVisible(!ally);
    btn_occupied->setText(own        ? i18n("btn_title_back_to_city")
                          : stranger ? i18n("btn_title_attack")
                                     : i18n("btn_title_occupied"));
    btn_occupied->setPicture(stranger ? "btn_danger.png" : "btn_green.png");
    btn_scout->setVisible(stranger);
    btn_player_info->setVisible(ally || stranger);
    closeGaps(*btn_occupied->parent(), 8);
}

void ResBlockInfoLayer::btnOccupiedCallback()
{
    // Holds on to the record, as the army's ID is read after the window has closed.
    const auto gathering = tile->gatherData;
    const bool own = gathering && gathering->armyInfo.isOwn();
    // Only a march against another player needs this permission; calling back or occupying
    // doesn't. A refusal leaves the window open.
    if (gathering && !own && !mayAttackPlayers())
        return;
    closeWindow();
    if (own)
        armyMgr().ReqCallBackArmy(gathering->armyInfo.armyID);
    else
        marchTo(tile);
}
