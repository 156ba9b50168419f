#include "game/screens/marches/search/FindLists.h"
#include "engine/layout/Layouts.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/marches/search/FindBottomLayer.h"
#include "game/screens/marches/search/FindCells.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/widgets/SingleTableCon.h"
#include "game/ui/widgets/rowsOf.h"
#include <algorithm>

namespace
{
using Rows = TableViewController::Rows;
constexpr double StripHeight = 76;

Rows inPairs(Rows cards)
{
    return gridRows(std::move(cards), {.numofLines = 2, .cellHeight = 260, .cellWidth = 296});
}

// Monsters are never far for a young city, and a strip over their list says so.
double stripHeight()
{
    return cityMgr().castleLevel() < NearMonsters_lv ? StripHeight : 0;
}

void waitFor(bool sent)
{
    if (sent)
        screens().startWaiting();
}
}

FindListLayer::FindListLayer(Size room, const std::string &nothingFound, Rows (*rows)())
{
    UseCSBFile("rows_or_nothing.csb", room);
    nothing->setContents({nothingFound});
    list->setDelegateClass(rows);
}

void FindListLayer::reload()
{
    list->refreshWithLine();
    nothing->setVisible(list->rows().empty() && !mapSearchMgr().isSearching());
}

// --- Monsters

FindMonsterLayer::FindMonsterLayer(Size room, std::function<void()> popCallback)
    : FindListLayer({room.width, room.height - stripHeight()}, i18n("find_empty_des"),
                    [] { return rowsOf<FindMonsterCell>(mapSearchMgr().getMapMonsterList()); }),
      popCallback(std::move(popCallback))
{
    if (stripHeight() > 0) {
        const Ref<Node> strip = layouts().make("monster_top.csb", Size{width(), StripHeight});
        strip->setAnchor(0, 0);
        strip->setPosition(0, height());
        addChild(strip);
    }
    // What the last player on this phone has hunted would be too strong for the tutorial.
    const int level =
        newGuideMgr().isGuideing() ? 0 : FindBottomLayer::storedLevel(FindBottomLayer::Monsters);
    if (mapSearchMgr().ReqMonsterData(homePoint(), level)) {
        screens().startWaiting();
        reload();
    } else {
        refresh(); // what was found a moment ago
    }
    gViewEvent().on(this, {event_Find_Monster_Back, event_send_army_back, event_Atk_Monster_Back},
                    [this] { refresh(); });
    gViewEvent().on(this, event_worldmap_data, [this] { reload(); }); // who is on his way there
    gViewEvent().on(this, event_FindMonster_NoFind_Back, [](const FoundTile &gone) {
        mapSearchMgr().updateMapMonsterList(true, gone.tile->point);
        popUnlockTip(i18n("search_monster_beat"));
    });
}

void FindMonsterLayer::refresh()
{
    if (newGuideMgr().isGuide(GuidePlace::MarchButton) || newGuideMgr().isWaitingFor(GuidePlace::MarchButton))
        return popCallback();
    reload();
    FindMonsterCell *first = list->getCellAtIndex<FindMonsterCell>(0);
    if (!first)
        return;
    newGuideMgr().SetGuideWidget(GuidePlace::NearestMonster, first->attackButton(),
                                 [first] { first->attack(); });
    newGuideMgr().stepDone(GuidePlace::SearchButton);
}

// --- Fields and cities

namespace
{
// The outermost zone with fields of this resource, or of any.
int firstZoneOf(int resource)
{
    std::int64_t first = 6;
    for (const WorldTileRow &field : WorldMapLT::resources())
        if (resource == 0 || valueOf(field.TotalResource, resource) > 0)
            for (const IdValue &zone : field.zones)
                first = std::min(first, zone.id);
    return int(first);
}

std::string noFieldFound()
{
    const int zone = firstZoneOf(mapSearchMgr().wantedResource());
    return zone > 1 ? i18n("find_empty_zone", {{"zone", zone}}) : i18n("find_empty_resource");
}
}

FindResourceLayer::FindResourceLayer(Size room)
    : FindListLayer(room, i18n("find_empty_resource"),
                    [] { return inPairs(rowsOf<FindResourceCell>(mapSearchMgr().getMapResourceList())); })
{
    waitFor(mapSearchMgr().ReqResourceData(homePoint(), 0, true));
    reload();
    gViewEvent().on(this, {event_Find_Resource_Back, event_worldmap_data, event_send_army_back}, [this] {
        nothing->setContents({noFieldFound()});
        reload();
    });
}

FindCityLayer::FindCityLayer(Size room)
    : FindListLayer(room, i18n("no_city_nearby"),
                    [] { return inPairs(rowsOf<FindCityCell>(mapSearchMgr().getMapCityList())); })
{
    waitFor(
        mapSearchMgr().ReqCityData(homePoint(), FindBottomLayer::storedLevel(FindBottomLayer::Cities), true));
    reload();
    // The second one tells who their owners are.
    gViewEvent().on(this, {event_Find_City_Back, event_Find_Resource_Back}, [this] { reload(); });
}
