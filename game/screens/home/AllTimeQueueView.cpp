/*
 * Keeps the list of running queues in step with the queue manager. Each change rebuilds the rows
 * through initAllQueueListView(), which reuses the widgets of queues that go on; then the height
 * follows, at once or in a short animation. Both ways end in updateSizeAndPos(), which places
 * frame, list and tab for a given height. The folded state only matters to target() and the arrow:
 * the rows stay in place.
 */
#include "game/screens/home/AllTimeQueueView.h"
#include "engine/tree/Action.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/tutorial/NewGuideMgr.h"

namespace
{
constexpr double Foot = 145;        // the bottom bar with its chat line ends here
constexpr double MostVisible = 7.5; // rows; more of them scroll
constexpr double ActionTime = 0.1;
constexpr double Gap = 6;  // between two rows, and between them and their frame
constexpr int Growing = 2; // the tag of that action; fading and sliding are the main layer's

bool isMarch(const QueueRecord &record)
{
    return record.queueType == MarchQue;
}
}

AllTimeQueueView::AllTimeQueueView()
{
    UseCSBFile("main_timers.csb");
    btn_close->onTap([this] {
        // Switched first, because both calls below read it.
        isCloset = !isCloset;
        refreshTab();
        animateHeight();
    });
    timeQueueMgr().addModuleEventListener(this, [this](const QueueChange &change) { changed(change); });
    initAllQueueListView();
    updateSizeAndPos(target());
}

// Reaches from the foot of the list's frame to the top of the tab, so a folded list still covers
// the tab's part.
Rect AllTimeQueueView::area() const
{
    const Rect shown = img_list->worldBox(), tab = btn_close->worldBox();
    return isVisible() ? Rect{shown.x, shown.y, shown.width, tab.y + tab.height - shown.y} : Rect{};
}

void AllTimeQueueView::changed(const QueueChange &change)
{
    if (change.queueType == NoDefineQue)
        return;
    initAllQueueListView();
    // A mere change of a queue sets the height directly. A running animation must stop first, or
    // its next frame would put back a height of its own.
    if (change.type == OperateType::CHANGE) {
        stopActions(Growing);
        return updateSizeAndPos(target());
    }
    animateHeight();
    const bool hasEnded = change.type == OperateType::REMOVE;
    NewGuideMgr &guide = newGuideMgr();
    // Only construction moves the tutorial: its end while the guide is at the free finish, any
    // other change that gets here while it waits for the build button.
    if (change.queueType != BuildingProQue ||
        !(hasEnded ? guide.isGuide(GuidePlace::FreeFinish) : guide.isWaitingFor(GuidePlace::BuildButton)))
        return;
    if (hasEnded)
        guide.removeDAndSLayer();
    guide.doNextStep();
}

void AllTimeQueueView::initAllQueueListView()
{
    std::vector<QueueRecord> news = QueueLogic::GetAllTimeQueue();
    // Must come before the next line, which overwrites the old queues that it compares with.
    tellOfArrivedArmies(news);
    queues = std::move(news);

    std::map<RowKey, Ref<TimeLBMainWidget>> before;
    // The old rows move aside, and each queue that still exists takes its widget back. What is
    // left over at the end belongs to queues that are gone.
    before.swap(rows);
    for (std::size_t place = 0; place < queues.size(); ++place) {
        const QueueRecord &record = queues[place];
        const RowKey key{isMarch(record), record.timeInfo->timeID};
        Ref<TimeLBMainWidget> &row = rows[key];
        // For a new queue before[key] creates an empty entry, so row stays empty and a widget is
        // made. For a known one the widget changes sides and leaves an empty entry behind, hence
        // the test when the rest is removed.
        std::swap(row, before[key]);
        const auto speedUp = [](const QueueRecord &queue) { screens().openSpeedUp(queue.timeInfo); };
        if (row)
            row->SetData(record, speedUp);
        else {
            row = make<TimeLBMainWidget>(record, speedUp);
            list->content().addChild(row);
        }
        pitch = row->height() + Gap;
        row->setAnchor(0, 0);
        // The first queue lies at the bottom, the next one a pitch higher.
        row->setPosition(0, double(place) * pitch);
    }
    for (const auto &[key, row] : before)
        if (row)
            row->removeFromParent();
    refreshTab();
}

void AllTimeQueueView::tellOfArrivedArmies(const std::vector<QueueRecord> &news) const
{
    for (const QueueRecord &old : queues) {
        const auto isOld = [&](const QueueRecord &record) {
            return isMarch(record) && record.timeInfo->timeID == old.timeInfo->timeID;
        };
        // An army is home when its march was returning and is no longer in the news. The march
        // test on both sides is needed because another queue may carry the same id.
        if (isMarch(old) && isReturning(old.cate) && std::ranges::none_of(news, isOld))
            screens().showToast(i18n("army_back_title"), i18n("army_back_des"));
    }
}

void AllTimeQueueView::refreshTab()
{
    setVisible(!queues.empty());
    lab_count->setText(std::to_string(queues.size()));
    img_arrow->setRotation(isCloset ? -90 : 90); // where the list will go
}

void AllTimeQueueView::updateSizeAndPos(double height)
{
    shownHeight = height;
    // With a pitch of 50, ten rows are 500 high, of which 7.5 * 50 = 375 show and the rest
    // scrolls. Three rows show in full, at 150.
    const double visible = std::min(height, MostVisible * pitch);
    // Read before the sizes change and put back after, limited to what the new size allows, so the
    // player's place in the list survives an update.
    const Vec2 offset = list->offset(); // from the foot, where the list begins
    img_list->setVisible(height > 0);
    img_list->setSize(img_list->width(), visible + Gap);
    list->setSize(list->width(), visible);
    list->setContentSize({list->width(), height});
    list->setOffset(list->within(offset));
    btn_close->setPosition(btn_close->position().x, Foot + visible);
}

void AllTimeQueueView::animateHeight()
{
    stopActions(Growing);
    // Starts from the height shown now, even halfway through an animation, so a quick second tap
    // turns the list round without a jump.
    const double from = shownHeight, to = target();
    if (from == to)
        return;
    run(during(ActionTime, [this, from, to](double part) { updateSizeAndPos(from + (to - from) * part); }),
        Growing);
}
