/*
 * Keeps a throne popup in step with its tile and with the pages opened over it. The constructor
 * notes how many pages are open and whether the world map is shown; each frame compares the
 * present with both and hides, restores or closes the popup. News of the tile replaces the tile
 * and calls show. A subclass must call show once in its own constructor, since it is still pure
 * while this one runs.
 */
#include "game/screens/throne/ThronePopup.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/screens/marches/setup/MarchController.h"
#include "game/screens/marches/tiles/tileActions.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"

namespace
{
int openPages()
{
    return gNavigationController() ? gNavigationController()->GetLayerLength() : 0;
}

bool isWorldMap()
{
    return gNavigationController() && gNavigationController()->isWorldMap();
}
}

ThronePopup::ThronePopup(BlockPtr place, double height)
    : TilePopup(place, {.title = DescriptionLT::GetName(place->blockID),
                        .wType = WindowType::Custom,
                        .Cheight = height,
                        .style = WinBaseStyle::THRONE}),
      pagesBelow(openPages()),
      onWorldMap(isWorldMap())
{
    throneWarMgr().setCurThronePointRecord(tile->point);
    part("img_bg").setTouchEnabled(true); // only a tap beside it closes it
    gViewEvent().on(this, event_throne_block_update, [this](const BlockData &news) { tileChanged(news); });
    gViewEvent().on(this, event_tiaozhuang_world_change, [this] { closeWindow(); });
    everyFrame([this](double) { giveWayToPages(); });
}

void ThronePopup::tileChanged(const BlockData &news)
{
    // News of other tiles, or without throne data, leaves the popup as it is.
    if (news.point != tile->point || !news.throneData)
        return;
    tile = worldMapMgr().GetPointData(news.point);
    show();
}

void ThronePopup::giveWayToPages()
{
    if (isWorldMap() != onWorldMap)
        return closeWindow();
    // Opened over 1 page, the popup hides at 2 and returns at 1.
    const bool uncovered = openPages() <= pagesBelow;
    // isVisible still tells the state of the last frame, so the back key is claimed once at each
    // return and not in each frame. setVisible must therefore come after this test.
    if (uncovered && !isVisible()) // the pages took the back key
        gViewEvent().addBackSecondEventView(this, [this] { closeWindow(); });
    setVisible(uncovered);
}

bool ThronePopup::hasAlliance() const
{
    if (allianceBaseMgr().GetAllianceID())
        return true;
    say(i18n("tip_no_alliance_join"));
    return false;
}

void ThronePopup::rally() const
{
    rallyAgainst(tile);
}

void ThronePopup::attack()
{
    if (!hasAlliance())
        return;
    // The popup may be gone when the march calls back, hence the weak reference.
    const auto close = [popup = Weak<ThronePopup>(this)] {
        if (popup)
            popup.get()->closeWindow();
    };
    MarchController::March({.point = tile->point,
                            .blockData = tile,
                            .throneType = BattleQueue_ThroneBattle,
                            .throneID = record().throneID,
                            .listType = ListType::throneMarch,
                            .callback = close});
}
