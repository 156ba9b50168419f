#pragma once
#include "engine/text/Label.h"
#include "engine/widget/Button.h"
#include "game/model/city/CityMgr.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>

// A page of the hub's pager: a banner with a title, a few words, a running time and a button.
class FestivalBanner : public LayoutNode
{
protected:
    FestivalBanner(const std::string &picture, const std::string &title, const std::string &description);
    void setButton(const char *text, std::function<void()> action);
    // Now, and from now on each second.
    void keepShowing(const std::function<void()> &);

    Part<Label> lab_own{this, "lab_own"}, lab_time{this, "lab_time"}, lab_window{this, "lab_window"};
    Part<Button> btn_festival{this, "btn_festival"}, btn_more{this, "btn_more"};
};

// The festival with boxes.
class ActivityNewYearCell : public FestivalBanner
{
public:
    ActivityNewYearCell();

private:
    void initData();
    bool wasOpen = false;
};

// For a while something is cheaper or brings more.
class LimitActivityCell : public FestivalBanner
{
public:
    explicit LimitActivityCell(const LimitActivity &);
};

// The fasting month's shop.
class ActivityFastingMonthCell : public FestivalBanner
{
public:
    ActivityFastingMonthCell();
};

// The festival whose monsters roam the kingdom.
class ActivityFestivalCell : public FestivalBanner
{
public:
    ActivityFestivalCell();

private:
    void initData();
};
void showFestivalInfo();
