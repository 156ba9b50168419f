/*
 * Shows the tools for a free tile, with a bookmark under the tile's name, and closes as it leads
 * on to a march there or to the window that moves the city to that point.
 */
#include "game/screens/marches/tiles/ClearingInfoLayer.h"
#include "game/core/text/I18n.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/screens/marches/tiles/TransmitWindow.h"
#include "game/screens/marches/tiles/tileActions.h"

ClearingInfoLayer::ClearingInfoLayer(BlockPtr land)
    : TilePopup(std::move(land), {.title = i18n("worldmap_idle_block"), .wType = WindowType::GotoPosition})
{
    loadTile("sjdt_tan_chu_kuang2.csb");
    addTools(BookmarkRecord{tile->point, tileName(*tile)});
    closeOn(*btn_occupied, [this] { marchTo(tile); });
    closeOn(*btn_deliver, [this] { make<TransmitWindow>(tile->point)->open(); });
}
