/*
 * Draws a building's levels as a table and scrolls to the present one. fill() decides whether
 * there is room and content, and the table then listens to the city and redraws itself when the
 * level changes.
 */
#include "game/screens/city/buildings/LevelTable.h"
#include "engine/widget/ListView.h"
#include "game/model/city/CityMgr.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/screens/heroes/paperTable.h"

// Both emptiness tests matter to show(), which takes the first section unasked and divides by its
// number of rows.
void LevelTable::fill(Node &frame, ObjectId building)
{
    constexpr double Lowest = 150;
    const auto info = MoreInfoLogic::GetMoreInfo(building.ObjectID, building.PrivateID);
    if (frame.height() >= Lowest && !info.empty() && !info.front().tbData.empty())
        frame.addChild(make<LevelTable>(building, frame.size()));
}

LevelTable::LevelTable(ObjectId building, Size size) : Panel("panel_parchment.png"), building(building)
{
    setSize(size);
    cityMgr().addModuleEventListener(this, [this](auto &) { show(); });
    show();
}

void LevelTable::show()
{
    const BuildingItem *item = cityMgr().GetBuilding(building);
    const int level = item ? item->Lv : 0;
    // Starts at -1, so the first call draws even at level 0. Later city events that leave the
    // level alone return here and keep the player's scroll position.
    if (std::exchange(shownLevel, level) == level)
        return;
    const InfoSection levels = MoreInfoLogic::GetMoreInfo(building.ObjectID, building.PrivateID).front();
    ListView &list = fillPaper(*this, levels);
    const Node &form = *list.items().front();
    const double row = form.height() / double(levels.tbData.size());
    // Heights count from the bottom. With 25 rows in 1000 each is 40; at level 10 top is 640, and
    // the strip from 440 to 640 shows levels 10 to 14.
    const double top = form.height() - double(levels.currLv.value_or(0) - 1) * row;
    list.reveal({0, top - 5 * row, form.width(), 5 * row}); // with the levels that come next
}
