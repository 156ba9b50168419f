#pragma once
#include "engine/widget/Button.h"
#include "game/core/TimeInfo.h"
#include "game/ui/widgets/LoadingBarBase.h"
#include <functional>
#include <memory>
#include <optional>
#include <string>

// A bar for something that takes its time: it fills while the time runs and says how much is left.
//   addChild(make<TimeLoadingBarBase>(order.timeInfo, LoadingBarBase::conTypeNew, Size{288, 20}));
class TimeLoadingBarBase : public LoadingBarBase
{
public:
    using LoadingBarBase::LoadingBarBase;
    explicit TimeLoadingBarBase(std::shared_ptr<const TimeInfo>, ConfigType = conTypeBase, Size = {});

    // Shows another time, or none.
    void setTimeInfo(std::shared_ptr<const TimeInfo>);
    const std::shared_ptr<const TimeInfo> &timeInfo() const { return time; }
    // Words in place of the time that is left.
    void setFixedText(std::optional<std::string>);

    // Once, when the time is over; not from a bar that never ran.
    void addLBFinishEventListener(std::function<void()> listener) { finished = std::move(listener); }
    // Each second while it runs.
    void addLBUpdateEventListener(std::function<void()> listener) { updated = std::move(listener); }

protected:
    // Draws what the time is now.
    virtual void refreshTime();
    void loadView(Size) override;
    void onEnter() override;
    void onCleanup() override { ticking.end(); }

private:
    void tick();

    std::shared_ptr<const TimeInfo> time;
    std::optional<std::string> fixedText;
    std::function<void()> finished, updated;
    Subscription ticking;
};

// The same with what the player can do about it: make the time shorter, or call it off.
class TimeLBSpeedUpAndCancelView : public TimeLoadingBarBase
{
public:
    explicit TimeLBSpeedUpAndCancelView(std::shared_ptr<const TimeInfo> = nullptr);

    // A line over the bar, with a number at its end.
    void setTitleData(const std::string &title, const std::string &number = "");
    // For pages that have a panel for it.
    void hideBackground();
    // What the player is asked before it is called off.
    void setCancelTip(std::string text) { cancelTip = std::move(text); }

protected:
    void loadView(Size) override;

private:
    void bindWidget();
    void btnCancelCallback();

    Part<Panel> img_bg{this, "img_bg"};
    Part<Node> panel_10{this, "panel_10"};
    Part<Label> lab_title{this, "lab_title"}, lab_title_num{this, "lab_title_num"};
    Part<Button> btn_speed_up{this, "btn_speed_up"}, btn_cancel{this, "btn_cancel"};
    std::string title, number, cancelTip;
    bool hasBackground = true;
};
