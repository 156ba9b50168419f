#pragma once
#include "game/model/queues/QueueLogic.h"
#include "game/ui/widgets/TimeLoadingBarBase.h"
#include "game/ui/widgets/hurry.h"
#include <functional>
#include <optional>

// A row of the running times: what is under way, how long it takes, and the one thing that helps now: to
// finish it for nothing, to ask the alliance for help, or to make it shorter.
class TimeLBMainWidget : public TimeLoadingBarBase
{
public:
    using SpeedUp = std::function<void(const QueueRecord &)>;

    explicit TimeLBMainWidget(const QueueRecord & = {}, SpeedUp = nullptr);
    void SetData(const QueueRecord &, SpeedUp);

private:
    void refreshTime() override;
    void updateState();
    void btnStateCallback();
    void finishForNothing();
    void showIcon();
    void runTipAction();

    QueueRecord queue;
    SpeedUp speedUpCallback;
    std::optional<Hurry> state;
    Part<Button> btn_state{this, "btn_state"};
    Part<Label> lab_tip{this, "lab_tip"};
    Part<Sprite> img_icon{this, "img_icon"};
    std::size_t tipIndex = 0;
};
