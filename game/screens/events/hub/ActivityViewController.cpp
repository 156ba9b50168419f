/*
 * Builds the events hub and keeps it current. loadView creates the pager, its dots, the list and
 * the empty notice, then shows what the managers already know before asking them for fresh data.
 * Each later piece of news runs refreshView, which refills the pager, gives the list the room that
 * is left and renews the rows if needed. Rows are first gathered as a name and a maker, so that
 * nodes are created only when the set of names has changed.
 */
#include "game/screens/events/hub/ActivityViewController.h"
#include "game/core/Launcher.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/events/PointEvent.h"
#include "game/screens/events/hub/festivalCells.h"
#include "game/screens/events/hub/hubRows.h"
#include <algorithm>

namespace
{
constexpr double PagerHeight = 230;
}

void ActivityViewController::loadView()
{
    setTitle(i18n("activity_view_title"));
    pager = make<PageView>(Size{width(), PagerHeight}, true);
    pager->setName("festivals");
    pager->setPosition(0, room().height - PagerHeight);
    dots = make<PageSymbol>();
    dots->turnPages(*pager);
    dots->setPosition(width() / 2, pager->position().y + 12);
    list = make<ListView>(room());
    nothing = make<EmptyListLayer>();
    nothing->setAnchor(0.5, 0.5);
    nothing->setPosition(room().center());
    for (const Ref<Node> &part : std::initializer_list<Ref<Node>>{list, pager, dots, nothing})
        addChild(part, 100);

    // Registered before the requests below go out, so that no answer can arrive unheard.
    gViewEvent().on(this,
                    {event_new_year_time_back, event_different_activity_time_back, event_ramadan_refresh},
                    [this] { refreshView(); });
    refreshView();

    for (const soloType kind : {Comment_Star, Solo_Player, Solo_Alliance})
        activityMgr().RequestData(kind);
    throneWarMgr().ReqSendAfterThroneTime();
    activityMgr().ReqFestival();
    cityMgr().DifferentActivities();
}

void ActivityViewController::refreshView()
{
    // Read before addFestivals empties the pager, so that the player can stay on his page.
    const int page = pager->getCurPageIdx();
    addFestivals();
    const bool hasPages = pager->itemCount() > 0;
    pager->setVisible(hasPages);
    pager->reload(page);
    dots->setVisible(hasPages);
    dots->setPageNum(pager->itemCount());
    dots->setCurPageIndex(pager->getCurPageIdx());

    // The scroll place is kept as the distance from the least offset, since resizing and new rows
    // move that limit. With offset -300 and limit -500 it is 200; if the limit becomes -400, the
    // new offset is -200, and within() holds it inside the bounds.
    const double scrolled = list->offset().y - list->leastOffset().y;
    list->setSize(width(), room().height - (hasPages ? PagerHeight : 0));
    showRows();
    list->setOffset(list->within(list->leastOffset() + Vec2{0, scrolled}));
    nothing->setVisible(!hasPages && list->items().empty());
}

void ActivityViewController::addFestivals()
{
    pager->removeAllItems();
    if (!activityMgr().GetNewyearEventList().empty())
        pager->addItem(make<ActivityNewYearCell>());
    // Both ends of the id range count; activities outside it get no banner.
    for (const LimitActivity &activity : cityMgr().getDifferentActivitiesList())
        if (activity.id >= Kill_Monster && activity.id <= Get_Hero_Change)
            pager->addItem(make<LimitActivityCell>(activity));
    if (shopMgr().GetShopOpenLastTime(FASTING_MONTH_SHOP) > 0)
        pager->addItem(make<ActivityFastingMonthCell>());
    if (activityMgr().runningEvent(EventClass::MonsterFestival))
        pager->addItem(make<ActivityFestivalCell>());
}

// As long as the same are due they stay: a finger may lie on one.
void ActivityViewController::showRows()
{
    std::vector<Row> due;
    addEventRows(due, Solo_Player);
    addEventRows(due, Solo_Alliance);
    if (ThroneWarCell::isDue())
        due.push_back({"throne war", [] { return make<ThroneWarCell>(); }});
    if (activityMgr().GetCommentStarStatus() && Launcher.CHID == LauncherCHID::default_)
        due.push_back({"comment", [] { return make<CommentStarCell>(); }});

    // Only names are compared, in order. A row that stays keeps its node, so it has to refresh its
    // own contents.
    if (std::ranges::equal(due, list->items(), {}, &Row::name, &Node::name))
        return;
    list->removeAllItems();
    for (const Row &row : due) {
        const Ref<Node> node = row.make();
        // The next comparison reads this name; without it the rows would be rebuilt on each
        // refresh.
        node->setName(row.name);
        list->addItem(node);
    }
}

void ActivityViewController::addEventRows(std::vector<Row> &due, soloType kind)
{
    // Events whose time is up get no row. RechargeGiveBack is left out too, except among alliance
    // events.
    for (const PointEvent &event : activityMgr().events(kind))
        if (event.remaining() > 0 &&
            (kind == Solo_Alliance || event.eventClass() != EventClass::RechargeGiveBack))
            due.push_back({"event " + std::to_string(event.actID), [this, kind, id = event.actID] {
                               return make<ActivityTypeCell>(kind, id, [this] { refreshView(); });
                           }});
}
