#include "game/ui/widgets/Countdown.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"

void follow(Label &label, std::shared_ptr<const TimeInfo> time, std::string_view key,
            std::function<void()> ended)
{
    constexpr const char *Clock = "countdown";
    if (Node *former = label.find(Clock))
        former->removeFromParent();
    const auto show = [&label, time, key = std::string(key)] {
        const std::int64_t left = time ? time->remaining() : 0;
        const std::string text = getTimeStringBySeconds(left);
        label.setText(!time ? "" : key.empty() ? text : i18n(key, {{"time", text}, {"value", text}}));
        return left > 0;
    };
    if (!show())
        return;
    auto clock = make<Node>();
    clock->setName(Clock);
    clock->every(1, [show, ended = std::move(ended), clock = clock.get()] {
        if (show())
            return;
        clock->removeFromParent();
        if (ended)
            ended();
    });
    label.addChild(clock);
}
