#include "game/screens/city/buildings/LevelTable.h"

#include "engine/widget/ListView.h"
#include "game/model/city/CityMgr.h"
#include "game/model/city/MoreInfoLogic.h"
#include "game/ui/widgets/InfoTable.h"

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
    if (std::exchange(shownLevel, level) == level)
        return;
    removeAllChildren();

    constexpr double Margin = 10;
    const InfoSection levels = MoreInfoLogic::GetMoreInfo(building.ObjectID, building.PrivateID).front();
    const double inner = width() - 2 * Margin;
    auto head = make<MoreInfoTab>(inner, levels.tbHead);
    head->setAnchor(0, 1);
    head->setPosition(Margin, height() - Margin);
    auto list = make<ListView>(Size{inner, height() - head->height() - 2 * Margin});
    list->setPosition(Margin, Margin);
    const std::int64_t current = levels.currLv.value_or(0);
    auto form = make<NewForm>(levels.tbData, NewForm::Look{.viewWidth = inner, .curLv = current});
    const double row = form->height() / double(levels.tbData.size());
    const double top = form->height() - double(current - 1) * row;
    list->addItem(std::move(form));
    list->jumpToTop();
    list->reveal({0, top - 5 * row, inner, 5 * row}); // with the levels that come next
    addChild(std::move(head));
    addChild(std::move(list));
}
