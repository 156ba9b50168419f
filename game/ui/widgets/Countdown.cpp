/*
 * Renews a label's text each second. Both follow() functions wrap their source in a function that
 * writes the text and says whether more is to come, and keepShowing() runs it from a timer on a
 * child node of the label. That child has a fixed name, so a later call finds and removes it
 * before the new source starts.
 */
#include "game/ui/widgets/Countdown.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"

namespace
{
// Shows it now and each second, until there is nothing more to come.
void keepShowing(Label &label, std::function<bool()> show, std::function<void()> ended)
{
    constexpr const char *Clock = "countdown";
    if (Node *former = label.find(Clock))
        former->removeFromParent();
    // When nothing is left at the outset, the text is still written once, but no clock is made and
    // ended isn't called.
    if (!show())
        return;
    auto clock = make<Node>();
    clock->setName(Clock);
    // The clock holds this function, so the function keeps a bare pointer to it; a Ref would make
    // a circle.
    clock->every(1, [show = std::move(show), ended = std::move(ended), clock = clock.get()] {
        if (show())
            return;
        clock->removeFromParent();
        if (ended)
            ended();
    });
    label.addChild(clock);
}
}

void follow(Label &label, std::shared_ptr<const TimeInfo> time, std::string_view key,
            std::function<void()> ended)
{
    const auto show = [&label, time = std::move(time), key = std::string(key)] {
        const std::int64_t left = time ? time->remaining() : 0;
        const std::string text = getTimeStringBySeconds(left);
        // The text may name the time either way, as {time} or as {value}.
        label.setText(!time ? "" : key.empty() ? text : i18n(key, {{"time", text}, {"value", text}}));
        return left > 0;
    };
    keepShowing(label, show, std::move(ended));
}

void follow(Label &label, std::function<std::string()> words)
{
    const auto show = [&label, words = std::move(words)] {
        label.setText(words());
        return true;
    };
    keepShowing(label, show, nullptr);
}
