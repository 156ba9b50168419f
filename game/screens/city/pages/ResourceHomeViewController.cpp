/*
 * Builds the table on a producing building's page, one ResourceRow for a figure.
 * GetAllResourceCell takes one snapshot from GetFarmInfo, hands it to the row functions and turns
 * their records into cells. The table is rebuilt through refreshWithLine, which a timer, a gather
 * event and two player counts set off. What a tap does is bound to a row when the row is made, so
 * a switch between button and boost badge shows at the next rebuild.
 */
#include "game/screens/city/pages/ResourceHomeViewController.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/BuildingLogic.h"
#include "game/model/city/CityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/city/producers.h"
#include "game/screens/boosts/BuffItemController.h"
#include "game/screens/boosts/BuffResourcesController.h"
#include "game/screens/city/buildings/LevelTable.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/screens/city/pages/CityWallController.h"
#include "game/screens/city/pages/ResourceShowCell.h"
#include "game/screens/city/pages/boostTip.h"
#include "game/ui/UINavigationController.h"
#include <algorithm>
#include <cmath>

namespace
{
using Figures = BuildingLogic::FarmInfo;

std::string partOf(std::int64_t part, std::int64_t whole)
{
    return outOf(convertNumberWithUnit(double(part)), convertNumberWithUnit(double(whole)));
}

void explain(Ref<PopBuffTipLayer> tip)
{
    // The page is looked up when the player taps, not when the row is made. With no controller on
    // top the tip is dropped unseen.
    if (UIViewController *page = gNavigationController()->topViewController())
        popBoostTip(*page, std::move(tip));
}

// The culture may lower it, else a boost may raise it.
ResourceRow outputRow(ObjectId building, int boost, const Figures &figures)
{
    ResourceRow row{.detail = i18n("lab_hourlyincome_title"),
                    .val = outOf(figures.OutPut, figures.TotalOutPut)};
    // Culture is tested first, so while it is down a running boost gets no badge in this row.
    if (BuildingLogic::IsCultureDown()) {
        row.fontColor = COLOR_NEW_LABEL_NOT_DO_COLOR;
        row.isFalling = true;
        row.button = "culture_recovery";
        row.callback = CityWallController::openCulture;
    } else if (buffMgr().GetBuff(boost)) {
        // button stays null here, so the badge alone is left to take the tap.
        row.badge = boost;
        // figures belongs to the caller and is gone by the time of a tap, so the total is copied
        // now. The base output is asked for at the tap.
        row.callback = [=, total = double(figures.OutPut)] {
            explain(PopBuffTipLayer::production(boost, BuildingLogic::GetBaseOutput(building), total));
        };
    } else {
        row.button = "speed_up";
        row.callback = [boost] { openOver<BuffResourcesController>(boost); };
    }
    return row;
}

ResourceRow storedRow(ObjectId building, const Figures &figures)
{
    // Full counts from equality on: 500 of 500 is red, 499 of 500 green. With nothing to fetch the
    // button stays in sight but is disabled.
    return {
        .detail = outOf(i18n("resource_OwnValue"), i18n("respirce_MaxValue")),
        .val = partOf(figures.CanGet, figures.MaxCanGet),
        .sign = "Icon_resource_volume.png",
        .fontColor = figures.CanGet >= figures.MaxCanGet ? COLOR_RED : COLOR_NEW_LABEL_GREEN_COLOR,
        .button = "bonus_get_reward",
        .isEnabled = figures.CanGet > 0,
        .callback = [building] { cityMgr().sendGetBuildingResource(building.ObjectID, building.PrivateID); }};
}

ResourceRow stockRow(std::int64_t resource, const Figures &figures)
{
    // Red starts above the capacity here, unlike in storedRow: 500 of 500 is still green, 501 of
    // 500 is red. The stock is shown as it is, not cut off at the limit.
    const std::int64_t stock = playerMgr().GetGoodsCount(resource);
    return {.detail = i18n("lab_cityfoodcapacity_title"),
            .val = partOf(stock, figures.Capacity),
            .sign = "Icon_resource_quantity.png",
            .fontColor = stock > figures.Capacity ? COLOR_RED : COLOR_NEW_LABEL_GREEN_COLOR,
            .button = "bonus_get_add",
            .leadsToMore = true,
            .callback = [resource] { screens().openGetResource(int(resource)); }};
}

ResourceRow upkeepRow(const Figures &figures)
{
    constexpr int Boost = PropertyAdditionID::ReduceUpKeep;
    ResourceRow row{.detail = i18n("lab_totalhourlyupkeep_title"),
                    .val = convertkDecimalStyle(std::llround(figures.UpKeep)),
                    .sign = "Icon_resource_consume.png"};
    // Compares the unrounded upkeep: 1200.4 against an output of 1200 changes the colour, though
    // the text is made from 1200.
    if (figures.UpKeep > double(figures.TotalOutPut))
        row.fontColor = COLOR_NEW_LABEL_NOT_DO_COLOR;
    // Searches the buffs for one that gives this property, whereas outputRow asks for a boost by
    // its number.
    if (std::ranges::any_of(buffMgr().GetBuffList(), [](const Buff &buff) { return buff.gives(Boost); })) {
        row.badge = Boost;
        row.callback = [] { explain(PopBuffTipLayer::upkeep(barracksMgr().GetTroopUpKeep())); };
    } else {
        row.button = "items_lab_buy";
        // int(Boost) makes a temporary, so the lambda can use the constant without capturing it.
        row.callback = [] { openOver<BuffItemController>(int(Boost)); };
    }
    return row;
}
}

void ResourceHomeViewController::loadView()
{
    // The farm has a layout of its own; the other kinds share one.
    Node &body = load(building.ObjectID == Build_Cate::Build_Farm ? "farm.csb" : "ziyuan.csb");
    Node &rows = body.part("panel_rows");
    // The table takes the size of panel_rows and gets its rows from this page. The callback holds
    // a bare this, so it must not be called after the page is gone.
    list = make<TableViewController>(rows.size(), [this] { return GetAllResourceCell(); });
    list->tableView().setBounce(false);
    rows.addChild(list);
    LevelTable::fill(body.part("panel_levels"), building);

    every(1, [this] { list->refreshWithLine(); }); // many things change the output, and many troops eat
    // What the player does about it himself shows at once.
    gViewEvent().on(this, event_Update_Resource_back, [this](const ObjectId &changed) {
        if (changed == building)
            list->refreshWithLine();
    });
    // The cast gives both elements one type, without which the braces could not form a list to
    // loop over. A change of either count redraws the rows without waiting for the next tick.
    for (const std::int64_t count :
         {BuildingLogic::BuildToResource(building.ObjectID), std::int64_t(CULTURE_LEVEL)})
        playerMgr().addObjectIDEventListener(this, count, 0, [this](auto &) { list->refreshWithLine(); });
}

void ResourceHomeViewController::refreshView()
{
    BuildingBaseController::refreshView();
    // Needs the list, so loadView has to have run before.
    list->refreshWithLine();
}

TableViewController::Rows ResourceHomeViewController::GetAllResourceCell() const
{
    // The building's kind must have an entry among the producers, as the pointer is dereferenced
    // at once.
    const Producer &producer = *producerOf(&Producer::kind, building.ObjectID);
    // One snapshot serves the whole table, so output, waiting goods and upkeep belong to the same
    // moment.
    const Figures figures = BuildingLogic::GetFarmInfo(building.ObjectID, building.PrivateID);
    std::vector records = {outputRow(building, producer.output, figures), storedRow(building, figures),
                           stockRow(producer.resource, figures)};
    // The upkeep is counted in food, so a farm gets four rows and the others three.
    if (producer.resource == FOOD)
        records.push_back(upkeepRow(figures));

    // The main picture is the same down the whole page and is set here, which leaves the small
    // sign to the row functions.
    for (ResourceRow &record : records)
        record.icon = resourcePicture(producer.resource);
    return rowsOf<ResourceShowCell>(records);
}
