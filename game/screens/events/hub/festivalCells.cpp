/*
 * Fills the banners in the hub's pager. FestivalBanner loads the shared layout and sets picture,
 * title and description; each cell then adds its button, if it has one, and a function that
 * keepShowing runs at once and each second. The two shop cells also listen to the bag, so the
 * number of owned tokens follows a change without waiting for the tick. Cells read times and
 * counts from the managers whenever they draw.
 */
#include "game/screens/events/hub/festivalCells.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/core/text/phrases.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/rules/events/PointEvent.h"
#include "game/screens/events/hub/ActivityNewYearInfoLayer.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/messages.h"
#include "game/ui/pages.h"

namespace
{
std::string ownedText(int token)
{
    return i18n("geb_activity_own", {{"num", std::int64_t(bagMgr().GetCountByOID(token))}});
}

std::string timeLeftText(std::int64_t seconds)
{
    return i18n("goblin_shop_time", {{"time", getTimeStringBySeconds(seconds)}});
}

// Joins the activity's description with its bonus. For Get_Hero_Change the first entry of other
// names the hero, whose name goes in front; if other is empty, the description stands alone.
std::string descriptionOf(const LimitActivity &activity)
{
    const double bonus = cityMgr().getSingleActivites(activity.id);
    const bool namesHero = activity.id == Get_Hero_Change && !activity.other.empty();
    const std::string what = DescriptionLT::GetDes(int(activity.id));
    // Only a bonus above zero gets a plus sign here.
    return labelled(namesHero ? DescriptionLT::GetName(activity.other.front()) + " " + what : what,
                    (bonus > 0 ? "+" : "") + convertPercent(bonus));
}
}

FestivalBanner::FestivalBanner(const std::string &picture, const std::string &title,
                               const std::string &description)
{
    // The layout must be loaded first, as the parts filled below are looked up in it.
    UseCSBFile("activity_banner.csb");
    part<Sprite>("img_banner").setPicture(picture);
    part<Label>("lab_festival").setText(title);
    part<Label>("lab_desc").setText(description);
}

void FestivalBanner::setButton(const char *text, std::function<void()> action)
{
    btn_festival->setVisible(true);
    btn_festival->setText(i18n(text), "button_small");
    btn_festival->onTap(std::move(action));
}

void FestivalBanner::keepShowing(const std::function<void()> &show)
{
    // Without this first call the labels would keep the layout's text until the first tick.
    show();
    every(1, show);
}

ActivityNewYearCell::ActivityNewYearCell()
    : FestivalBanner("banner_boxes.png", i18n("new_year_box_celebrate"), i18n("new_year_box_desc"))
{
    setButton("activity_detail", [] { openOnce<ActivityNewYearInfoLayer>(); });
    keepShowing([this] { initData(); });
}

void ActivityNewYearCell::initData()
{
    // The festival may vanish from the list while this page is still in the pager.
    if (activityMgr().GetNewyearEventList().empty())
        return;
    const PointEvent &festival = activityMgr().GetNewyearEventList().front();
    lab_own->setText(i18n("remain_open_box_times", {{"num", festival.openChance()}}));
    lab_time->setText(timeLeftText(festival.remaining()));
    // Fires once, on the tick when the time runs out: exchange returns the old state and stores
    // the new one, so the condition needs open before and closed now. A cell made after the end
    // never asks, since wasOpen starts as false.
    if (std::exchange(wasOpen, festival.remaining() > 0) && !wasOpen)
        activityMgr().ReqFestival();
}

LimitActivityCell::LimitActivityCell(const LimitActivity &activity)
    : FestivalBanner("Activity_" + std::to_string(int(activity.id)) + ".png",
                     DescriptionLT::GetName(int(activity.id)), descriptionOf(activity))
{
    // The added second keeps the whole of endTime inside the activity: with endTime 1000, server
    // time 990 gives 11 and 1000 gives 1, and only 1001 gives 0.
    const auto left = [end = activity.endTime + 1] {
        return std::max<std::int64_t>(0, end - activityMgr().getServerTimeSeconds());
    };
    keepShowing([this, left] { lab_time->setText(timeLeftText(left())); });
    // Asks for the activities again when this one ends. One that is already over doesn't ask,
    // because the hub makes new cells on each refresh and each of them would send another request.
    if (left() > 0)
        after(double(left()), [] { cityMgr().DifferentActivities(); });
}

ActivityFastingMonthCell::ActivityFastingMonthCell()
    : FestivalBanner("banner_lanterns.png", i18n("celebrate_ramadan"), i18n("roast_duck_des"))
{
    setButton("geb_activity_exchange", [] { pushPage(ExchangeShopPage, FASTING_MONTH_SHOP); });
    // Captures only this, so the tick and the bag listener can each hold a copy after the
    // constructor has returned.
    const auto show = [this] {
        lab_own->setText(ownedText(RAMADAN_LIGHT));
        lab_time->setText(timeLeftText(shopMgr().GetShopOpenLastTime(FASTING_MONTH_SHOP)));
    };
    keepShowing(show);
    bagMgr().addModuleEventListener(this, [show](auto &) { show(); });
}

ActivityFestivalCell::ActivityFestivalCell()
    : FestivalBanner("banner_flock.png", i18n("geb_activity_title"), i18n("geb_activity_desc"))
{
    setButton("geb_activity_exchange", [] { pushPage(ExchangeShopPage, ACTIVITY_SHOP_ITEM); });
    btn_more->setVisible(true);
    btn_more->onTap(showFestivalInfo);
    keepShowing([this] { initData(); });
    bagMgr().addModuleEventListener(this, [this](auto &) { initData(); });
}

void ActivityFestivalCell::initData()
{
    const std::int64_t left = activityMgr().GetLastTime(Solo_Player, activityMgr().GetSignByGEB());
    lab_own->setText(ownedText(GIGOT));
    lab_time->setText(i18n("geb_activity_countdown_title", {{"time", getTimeStringBySecondsWithDays(left)}}));
    // Without a refresh time the line is hidden. Otherwise isInWindow chooses whether the seconds
    // count down to the window's end or to the next refresh.
    const auto next = activityMgr().GetGEBRefreshTime();
    lab_window->setVisible(next.has_value());
    if (next)
        lab_window->setText(
            i18n(next->isInWindow ? "geb_activity_refresh_end_time" : "geb_activity_refresh_time",
                 {{"time", getTimeStringBySeconds(next->seconds)}}));
}

void showFestivalInfo()
{
    const WindowFrame frame{
        .title = i18n("geb_activity_shop_title"), .wType = WindowType::Custom, .Cheight = 500};
    make<WindowWithALabel>(i18n("geb_activity_info"), frame)->open();
}
