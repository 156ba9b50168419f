/*
 * Builds the page for one running time: a bar that counts down, a free row if it is a building,
 * and a list of items that shorten it. The three share the same time object, so a new one has to
 * reach them all, which setTimeInfo sees to. updateQueue listens to the queues and either passes
 * on the renewed time or closes the page when its record is gone. Changes of bag, shop or prices
 * only rebuild the list.
 */
#include "game/screens/goods/UseItemsController.h"
#include "game/core/constants/measures.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/text/I18n.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/model/shops/ShopMgr.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/payGold.h"

static std::string speedTitle(QueueType type)
{
    switch (type) {
    case BuildingProQue:
        return i18n("speedup_build");
    case ArmyProQue:
    case HoresProQue:
    case ShootingRangeProQue:
    case SiegeProQue:
        return i18n("speedup_product_troop");
    case TechProQue:
        return i18n("speedup_research");
    case TrapProQue:
        return i18n("speedup_build_trap");
    case EquipMergeProQue:
    case DustQue:
        return i18n("speedup_merge");
    case MarchQue:
        return i18n("speedup_march");
    case CureProQue:
        return i18n("speedup_cure");
    case DailyQuestProQue:
        return i18n("speedup_daily_task");
    case AllianceQuestProQue:
        return i18n("speedup_alliance_task");
    // Named instead of covered by a default, so a compiler that checks enums can point out a type
    // added later. These have an empty title.
    case NoDefineQue:
    case OnlineQuestProQue:
    case MoonBayProQue:
        break;
    }
    return "";
}

UseItemsController::UseItemsController(std::shared_ptr<const TimeInfo> wanted) : time(std::move(wanted))
{
    // Read once, before loadView needs the building's ids and the rows need the army. Without a
    // record the owner keeps its default values.
    if (auto record = QueueLogic::GetTimeQueue(time->queueCate, time->timeID))
        owner = std::move(*record);
    setTitle(speedTitle(time->queueCate));
}

void UseItemsController::loadView()
{
    constexpr double Margin = 16, BarHeight = 40;
    // y is the lower edge of what has been placed so far and moves down the page. In a room 800
    // high the bar sits at 800 - 16 - 40 = 744, and the next part starts below 736.
    double y = room().height - Margin - BarHeight;
    bar = make<TimeLoadingBarBase>(time, LoadingBarBase::conTypeBase, Size{width() - 4 * Margin, BarHeight});
    bar->setClock(true);
    bar->setPosition(2 * Margin, y);
    bar->addLBFinishEventListener([this] { closePage(*this); });
    addChild(bar, 104);
    y -= Margin / 2;

    // For other queues freeRow stays null, which setTimeInfo checks.
    if (time->queueCate == BuildingProQue) {
        freeRow = make<FreeSpeedUpCell>(time, ObjectId(owner.ObjectID, owner.PrivateID));
        y -= freeRow->height();
        freeRow->setPosition((width() - freeRow->width()) / 2, y);
        addChild(freeRow, 102);
        auto line = make<Sprite>("bg_tab_base.png");
        line->setPosition(width() / 2, y - 2);
        addChild(line, 103);
        y -= 6;
    }
    // Made last, because it gets the height that the bar and the free row leave above the bottom
    // strip.
    list =
        make<TableViewController>(Size{width(), y - BgBottomHeight}, [this] { return GetAllResourceCell(); });
    list->setName("list");
    list->setPosition(0, BgBottomHeight);
    addChild(list, 101);
}

// The listeners use the list, so loadView must have run before.
void UseItemsController::viewDidLoad()
{
    bagMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    shopMgr().addModuleEventListener(this, [this](auto &) { list->refreshWithLine(); });
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) { updateQueue(change); });
    whenPricesChange(*this, [this] { list->refreshWithLine(); });
}

TableViewController::Rows UseItemsController::GetAllResourceCell() const
{
    // Marches are shortened by items of a category of their own.
    const int category = time->queueCate == MarchQue ? EXPEDITION_ITEM : SEEP_UP_ITEM;
    TableViewController::Rows rows;
    // Items that aren't for sale come first, then the shop's at today's price. The army goes along
    // because the request for a march needs it.
    for (const BagEntry &item : ShopLogic::GetItemsNotForSaleByCate(category))
        rows.push_back(
            tableRow<UseItemCell>(UseItemRow{.item = item, .timeInfo = time, .armyID = owner.armyID}));
    for (ShopGoods &goods : ShopLogic::GetItemsByCate(category))
        rows.push_back(tableRow<UseItemCell>(
            UseItemRow{.goods = ShopLogic::atTodaysPrice(goods), .timeInfo = time, .armyID = owner.armyID}));
    return rows;
}

void UseItemsController::updateQueue(const QueueChange &change)
{
    if (change.queueType != time->queueCate)
        return;
    const auto record = QueueLogic::GetTimeQueue(change.queueType, time->timeID);
    // Tested before the change's id is compared: whichever entry of this queue type changed, the
    // page closes if its own record is gone.
    if (!record)
        closePage(*this);
    else if (change.timeID == time->timeID || change.queueType == MarchQue) // which names none of them
        setTimeInfo(record->timeInfo);
}

void UseItemsController::setTimeInfo(std::shared_ptr<const TimeInfo> other)
{
    // Set before the list is refreshed, as the rows are built from it.
    time = std::move(other);
    bar->setTimeInfo(time);
    if (freeRow)
        freeRow->setTimeInfo(time);
    list->refreshWithLine();
}
