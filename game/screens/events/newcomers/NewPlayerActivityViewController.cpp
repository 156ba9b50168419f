/*
 * Shows the newcomers' events one kind at a time, with a picture, texts, a countdown and a list of
 * rows. The arrows and swipes call turn, which changes indexType and runs initData; news from the
 * server runs initData as well. It chooses the panels for the kind and either refreshes the
 * present list or builds another one when the kind has changed. For kinds with points it also
 * rebuilds the ladder, where giftOf makes a present for each stage. A tick each second renews only
 * the countdown.
 */
#include "game/screens/events/newcomers/NewPlayerActivityViewController.h"
#include "engine/base/find.h"
#include "engine/tree/Action.h"
#include "game/core/constants/colors.h"
#include "game/core/constants/times.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/screens/events/newcomers/newcomerRows.h"
#include "game/screens/events/points/Ladder.h"
#include "game/screens/rankings/rankingsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/BadgeLayer.h"
#include "game/ui/widgets/SubTitle.h"
#include "game/ui/widgets/TableViewController.h"
#include <algorithm>

namespace
{
// Ordered by event kind, the first entry being kind 1. A new kind needs its entry at the matching
// place, since initData reads the table at kind minus one.
struct TabLook {
    const char *title, *detail, *info, *picture;
} constexpr TabLooks[] = {
    {"newevent_login", "newevent_login_tip_2", "newevent_login_tip_2", "advertisement_VIP.png"},
    {"newevent_pow", "newevent_pow_tip", "newevent_pow_tip_2", "bg_aciticity_power.png"},
    {"newevent_city", "newevent_city_tip", "newevent_city_tip_2", "advertisement_4.png"},
    {"newevent_money", "newevent_money_tip", "newevent_money_tip_2", "bg_aciticity_recharge.png"},
    {"newevent_achievement", "newevent_achievement_tip", "newevent_achievement_tip_2",
     "bg_aciticity_beat.png"},
};

// Neighbours rest for different times, so that they don't shake in step.
ActionPtr shake(int id)
{
    const auto swing = [] { return sequence(rotateTo(0.1, -20), rotateTo(0.2, 20), rotateTo(0.1, 0)); };
    // The rest is 3 seconds plus the remainder of id * 3 by 5: ids 1, 2, 3, 4 and 5 wait 6, 4, 7,
    // 5 and 3 seconds.
    return forever(sequence(swing(), swing(), wait(3 + id * 3 % 5)));
}
}

void NewPlayerActivityViewController::loadView()
{
    constexpr double Swipe = 25;
    setTitle(i18n("new_player_Activies"));
    load("new_act_point.csb");
    // Read once, so the set of tabs stays the same while the page is open.
    tabs = activityMgr().getEventKinds();
    for (const auto &[name, by] : {std::pair{"btn_left", -1}, {"btn_right", 1}}) {
        Button &arrow = part<Button>(name);
        arrow.setVisible(tabs.size() > 1);
        arrow.onTap([this, step = by] { turn(step); });
    }
    panel_top->setPressFeedback(false);
    img_top_bg->setTouchEnabled(true);
    img_top_bg->onTouch([this](TouchPhase phase, const Touch &touch) {
        const Vec2 way = touch.point - touch.start;
        // A swipe counts only when it ends, is longer than 25 and goes more sideways than up or
        // down. A move of 30 right and 10 up turns forward, like the right arrow; 30 right and 40
        // up does nothing.
        if (phase == TouchPhase::Ended && std::abs(way.x) > Swipe && std::abs(way.x) > std::abs(way.y))
            turn(way.x > 0 ? 1 : -1);
        return true;
    });
    dots->setPageNum(int(tabs.size()));
    dots->setPosition(width() / 2, 14);
    panel_top->addChild(dots);
    part<Button>("btn_rank").onTap([] { pushPage(HallOfFamePage); });

    gViewEvent().on(this, event_new_event_data_back, [this] { initData(); });
    every(1, [this] { refreshTimeView(); });
    initData();
    // Closing waits until loadView has returned, as the page is still being set up here.
    if (tabs.empty())
        after(0, [this] { closePage(*this); });
}

void NewPlayerActivityViewController::turn(int by)
{
    // At least 1, because the remainder by zero below would be undefined.
    const int count = std::max(1, int(tabs.size()));
    // Adding count keeps the sum from going negative: of five tabs, going back from 0 gives 4, and
    // going forward from 4 gives 0.
    indexType = (indexType + by + count) % count;
    initData();
}

void NewPlayerActivityViewController::initData()
{
    const TabLook &look = TabLooks[int(kind()) - 1];
    const bool ofLogin = kind() == NewEvent_Login, ofRank = kind() == NewEvent_Achievement;
    img_top_bg->setPicture(look.picture);
    lab_firstTitle->setText(i18n(look.title));
    lab_activityDetail->setText(i18n(look.detail));
    lab_info->setText(i18n(look.info));
    dots->setCurPageIndex(indexType + 1);
    Node &next = part("btn_right"); // leads to the presents on all other pages
    setBadge(next, activityMgr().countPresents(kind()), Vec2{next.width() / 2, next.height()});
    refreshTimeView();

    panel_down->setVisible(!ofLogin);
    panel_points->setVisible(!ofRank);
    panel_rank->setVisible(ofRank);
    const auto hall = taskMgr().getMyHallPointInfo();
    // A player without a hall record, or with ranking 0, sees a dash.
    lab_ranknum->setText(hall && hall->ranking > 0 ? std::to_string(hall->ranking) : "-");
    if (!ofLogin && !ofRank)
        setPointBarPos();

    // For the same kind the list is refreshed in place. The kind must be compared too, since a
    // list made for another tab would show the wrong rows.
    if (list && listed == kind())
        return list->refreshWithLine();
    listed = kind();
    // The login tab hides panel_down, so its list takes over that height.
    Size view{width(), panel_list->height() + (ofLogin ? panel_down->height() : 0)};
    panel_list->removeAllChildren();
    if (ofRank) {
        auto title = make<SubTitleWidget>(i18n("task_reward"));
        // Lowers the view's height and places the title in one step: with a height of 400 and a
        // title of 40, the title sits at 360 and the list fills the 360 below.
        title->setPosition(0, view.height -= title->height());
        panel_list->addChild(title);
    }
    // The kind is captured by value, so this list goes on making rows for the kind it was built
    // for.
    list = make<TableViewController>(view, [kind = kind()] { return newcomerRows(kind); });
    panel_list->addChild(list);
}

// The last day is only for claiming. Once all presents for coming are there, they wait for good.
void NewPlayerActivityViewController::refreshTimeView()
{
    // With 90000 seconds until the end the label shows 3600; during the last day the value is 0 or
    // less and the label says that it is over.
    const std::int64_t left = activityMgr().getEventEndTime(kind()) - ONE_DAY_SEC;
    const auto &[day, presents, time] = activityMgr().getEventListValueByType(NewEvent_Login);
    // Takes the last present as the one for the latest day, so presents must be in rising order of
    // stage. The check for empty must come first, because back() needs an element.
    const bool allThere = kind() == NewEvent_Login && !presents.empty() && day >= presents.back().stage;
    lab_secondTime->setVisible(!allThere);
    lab_secondTime->setText(left > 0 ? getTimeStringBySeconds(left) : i18n("Throne_war_end"));
    lab_secondTime->setColor(left > 0 ? COLOR_NEW_SMALL_GREEN_COLOR : COLOR_REPLACE_RED);
}

void NewPlayerActivityViewController::setPointBarPos()
{
    const std::vector<NewEventRow> stages = ActivityLT::GetNewEventRewardByType(kind());
    const std::int64_t value = activityMgr().getEventListValueByType(kind()).value;
    std::vector<std::int64_t> thresholds;
    for (const NewEventRow &stage : stages)
        thresholds.push_back(stage.Value);
    const auto ladder = make<Ladder>(*panel_bar, thresholds, Ladder::Even, unitOf(kind()));
    ladder->setPoints(value);
    for (const NewEventRow &stage : stages) {
        const auto gift = giftOf(stage);
        gift->setPosition(ladder->placeOf(stage.Value), ladder->height() + 30);
        ladder->addChild(gift);
    }
    // initData runs again on each news, so the former ladder and its gifts are taken out before
    // the new one goes in.
    panel_bar->removeAllChildren();
    panel_bar->addChild(ladder);
    lab_curPoint->setText(unitOf(kind()) + convertkDecimalStyle(value));
}

Ref<Button> NewPlayerActivityViewController::giftOf(const NewEventRow &stage)
{
    const NewPlayerProgress &progress = activityMgr().getEventListValueByType(kind());
    // A stage without a record counts as not taken.
    const auto *record = findBy(progress.stages, stage.ID, &NewPlayerProgress::Stage::id);
    const bool taken = record && record->receive, reached = progress.value >= stage.Value;
    // The tap remembers whether the stage was reached when the gift was made; this holds because
    // new data builds new gifts.
    auto gift = make<Button>(taken ? "btn_alliance_gift_open.png" : "btn_alliance_gift.png",
                             [reached, id = stage.ID] {
                                 if (reached)
                                     return claimStage(id);
                                 say(i18n("tip_errdefine_2761"));
                             });
    gift->setName("btn_reward_" + std::to_string(stage.from));
    gift->setSize(64, 64);
    // A gift not yet reached stays enabled, so that a tap can tell the player why he can't have
    // it.
    gift->setEnabled(!taken && progress.time.remaining() > 0);
    if (taken)
        gift->setDisabledPicture("btn_alliance_gift_open.png"); // opened, but not grey
    // Only a gift that can be claimed now shakes.
    if (gift->isEnabled() && reached)
        gift->run(shake(stage.ID));
    return gift;
}
