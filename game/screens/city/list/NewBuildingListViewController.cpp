/*
 * Fills the page for choosing and ordering a new building. The wheel reports a kind to select(),
 * which stores it in buildingID, writes the texts and calls refresh(). That asks BuildingLogic
 * what the kind still lacks, sets the buttons and passes the data to showNeeds(). Changes in
 * queues, goods, resources and prices lead to refresh() as well, so it must work at any time and
 * for the same kind again. order() sends the request and closes the page, and onCleanup() ends the
 * preview that select() began.
 */
#include "game/screens/city/list/NewBuildingListViewController.h"
#include "engine/layout/Layouts.h"
#include "game/core/constants/citySlots.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/sounds.h"
#include "game/core/gViewEvent.h"
#include "game/core/sound.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/city/buildings/buildingPicture.h"
#include "game/screens/city/list/BuildingWheel.h"
#include "game/screens/city/list/RequestAndReward.h"
#include "game/ui/payGold.h"
#include "game/ui/screenJumps.h"
#include <algorithm>

namespace
{
// False once the city has as many of the kind as it may, which turns off both order buttons and
// colours the count red.
bool hasRoomFor(std::int64_t kind)
{
    return BuildingLogic::GetBuildingNum(kind) < BuildingLogic::GetBuildingMaxNum(kind);
}

void addHeading(ListView &list, const char *key)
{
    const Ref<Node> band = layouts().make("request_heading.csb", Size{list.width(), 0});
    band->part<Label>("lab_heading").setText(i18n(key));
    list.addItem(band);
}
}

NewBuildingListViewController::NewBuildingListViewController(int slot, std::int64_t task_buildID)
    : slot(slot), task_buildID(task_buildID)
{
}

void NewBuildingListViewController::loadView()
{
    setTitle(i18n("building_list"));
    load("jian_zhu_lie_biao.csb");
    btn_build->onTap([this] { order(PM_Resources); });
    // mode is read at the tap, so the order follows the latest refresh().
    btn_instant_build->onTap([this] { order(mode); });
    btn_more->onTap([this] { showBuildingInfo(buildingID); });

    const auto offers = BuildingLogic::GetCreateBuildingList(CitySlot::isInner(slot));
    wheel = make<BuildingWheel>(panel_wheel->size(), offers, [this](std::int64_t kind) { select(kind); });
    panel_wheel->addChild(wheel);
    // Comes after the wheel is stored and attached, because the listener leads through select() to
    // refresh(), which uses the wheel member.
    wheel->choose(firstChoice(offers));

    // The player comes back from buying what was missing, or a builder has finished.
    timeQueueMgr().addModuleEventListener(this, [this](auto &) { refresh(); });
    bagMgr().addModuleEventListener(this, [this](auto &) { refresh(); });
    gViewEvent().on(this, event_Update_AllResource_back, [this] { refresh(); });
    whenPricesChange(*this, [this] { refresh(); });
}

void NewBuildingListViewController::onCleanup()
{
    // Sent however the page closes. isBuilding tells the receiver whether an order was given.
    gViewEvent().dispatch(event_cancel_preview, PreviewEnd{slot, isBuilding});
}

// What the task asks for, else the tutorial's farm, else the first kind of which the city may have another.
std::size_t NewBuildingListViewController::firstChoice(const std::vector<BuildingLogic::Offer> &offers)
{
    using Offer = BuildingLogic::Offer;
    // A task_buildID of 0 means that no task asks for a kind. The search then ends at offers.end()
    // and the later choices get their turn.
    auto choice = std::ranges::find(offers, task_buildID, &Offer::BuildID);
    if (const auto farm = std::ranges::find(offers, Build_Cate::Build_Farm, &Offer::BuildID);
        farm != offers.end()) {
        NewGuideMgr &guide = newGuideMgr();
        // The tutorial gets the build button whenever a farm is on offer, even if a task decides
        // which kind comes first.
        guide.SetGuideWidget(GuidePlace::BuildButton, *btn_build, [this] { order(PM_Resources); });
        if (guide.stepDone(GuidePlace::FirstFarm) && choice == offers.end())
            choice = farm;
    }
    if (choice == offers.end())
        choice = std::ranges::find_if(offers, hasRoomFor, &Offer::BuildID);
    // If nothing fits, the wheel starts at its top entry.
    return choice == offers.end() ? 0 : std::size_t(choice - offers.begin());
}

void NewBuildingListViewController::select(std::int64_t kind)
{
    // Must be set before refresh(), which reads the kind from this member.
    buildingID = kind;
    lab_name->setText(DescriptionLT::GetName(kind));
    lab_des->setText(DescriptionLT::GetDes(kind));
    showBuilding(*panel_building, kind, 1);
    refresh();
    // Here and not in refresh(), so that an update for the same kind doesn't move a list that the
    // player is reading.
    needs->jumpToTop();
    playSoundDeffect(Sound::BUILDING_CHANGE);
    gViewEvent().dispatch(event_build_preview, BuildPreview{kind, slot});
}

void NewBuildingListViewController::refresh()
{
    using enum OperateState;
    // A listener may call before the wheel has reported its first kind.
    if (!buildingID)
        return;
    const auto [state, data] = BuildingLogic::IsCanUpgradeBuilding(buildingID);
    const bool hasRoom = hasRoomFor(buildingID);
    wheel->show(buildingID);
    // The button for gold has two meanings: if resources are lacking, the order goes out as
    // PM_Replace, otherwise as PM_Instant.
    mode = state == ResourceLack ? PM_Replace : PM_Instant;
    // The plain order needs the state NotCond. The order for gold also goes through in other
    // states, but not without the buildings that must come first, nor without data.
    btn_build->setEnabled(hasRoom && state == NotCond);
    btn_instant_build->setEnabled(hasRoom && data && state != PrepositionLack);
    lab_count->setText(labelled(i18n("have_building"), outOf(BuildingLogic::GetBuildingNum(buildingID),
                                                             BuildingLogic::GetBuildingMaxNum(buildingID))));
    lab_count->setColor(hasRoom ? COLOR_WHITE : COLOR_RED);
    if (!data)
        return;
    lab_free->setText(data->RealTime <= VipLogic::GetBuildingSpeedUpTime() ? i18n("build_free_to_finish")
                                                                           : "");
    lab_gold->setText(convertkDecimalStyle(data->InstantCraft));
    showNeeds(*data);
}

// Rows that stay are only written anew: a finger may be on one of them.
void NewBuildingListViewController::showNeeds(const BuildingLogic::Upgrade &data)
{
    // The order of the rows must match the order in which the cells are added below, since they
    // are paired by index. One reward, three resources and two required buildings give 1 + 3 + 2
    // rows, and the time makes 7; a busy queue adds an eighth.
    std::vector<Need> rows;
    for (const IdValue &reward : data.Reward)
        rows.push_back(Need::reward(reward));
    for (const auto &[id, amount] : data.ResourceCond)
        rows.push_back(Need::cost(id, amount));
    for (const auto &[id, amount] : data.Preposition)
        rows.push_back(Need::level(id, amount));
    rows.push_back({.icon = "hourglass.png", .brief = getTimeStringBySeconds(data.RealTime)});
    if (data.EndTime)
        rows.push_back(Need::queue(busyUntil(*data.EndTime), data.EndTime));

    // Compares the names of the rows with those that the cells last showed. A new amount alone
    // keeps the cells, while another name or another number of rows builds the list again.
    if (!std::ranges::equal(rows, cells, {}, &Need::name, &RequestAndReward::name)) {
        cells.clear();
        needs->removeAllItems();
        addHeading(*needs, "build_reward");
        addCells(data.Reward.size(), 2);
        addHeading(*needs, "build_request");
        addCells(data.ResourceCond.size(), 4);
        // The extra one is the cell for the building time, which shares the grid with the required
        // buildings.
        addCells(data.Preposition.size() + 1, 2);
        if (data.EndTime)
            addCells(1, 1, "request_queue.csb");
    }
    for (std::size_t row = 0; row < rows.size(); ++row)
        cells[row]->show(rows[row]);
}

// Each call starts on a new line, because place 0 falls in column 0. With 3 cells in 2 columns,
// places 0 and 1 share a line and place 2 opens the next.
void NewBuildingListViewController::addCells(std::size_t count, std::size_t columns, const char *layout)
{
    const double width = needs->width() / double(columns);
    for (std::size_t place = 0; place < count; ++place) {
        auto cell = make<RequestAndReward>(width, layout);
        const std::size_t column = place % columns;
        if (column == 0) {
            auto line = make<Node>();
            line->setSize(needs->width(), cell->height());
            needs->addItem(std::move(line));
        }
        // Right to left, the columns are mirrored: of 4, column 0 takes the place of column 3.
        cell->setPosition(width * double(layouts().isRightToLeft() ? columns - 1 - column : column), 0);
        // The last item is the line that column 0 has just added, so nothing else may be put in
        // the list during this loop.
        needs->items().back()->addChild(cell);
        cells.push_back(std::move(cell));
    }
}

void NewBuildingListViewController::order(ProductionMode way)
{
    cityMgr().CreateBuilding(buildingID, slot, way);
    // Must come before popToMain(), as closing the page makes onCleanup() report this flag.
    isBuilding = true;
    popToMain();
}
