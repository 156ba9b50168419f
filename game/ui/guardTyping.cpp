/*
 * Each change of a text field is corrected against the last accepted text, which the event handler
 * keeps between events. The corrected text goes back into the field before the callbacks hear of
 * it, so they read only what the rules let through.
 */
#include "game/ui/guardTyping.h"
#include "engine/widget/TextField.h"
#include "game/core/text/TextRules.h"
#include "game/rules/player/PlayerLT.h"
#include <algorithm>
#include <memory>

namespace
{
std::string corrected(std::string text, const std::string &accepted, const TypingRules &rules)
{
    // An emoji throws away the whole change, yet the accepted text still passes the steps below.
    if (haveEmoji(text))
        text = accepted;
    if (rules.tidy)
        text = rules.tidy(std::move(text));
    if (rules.masked)
        text = PlayerLT::maskLeachKeyWord(std::move(text));
    // Width is judged last, as tidying and masking may alter it. With a width of 10, six foreign
    // letters count 12 and the old text stays.
    return rules.width > 0 && getStringByByteNum(text) > rules.width ? accepted : text;
}
}

void guardTyping(TextField &field, TypingRules rules, std::function<void()> changed,
                 std::function<void()> ended)
{
    if (rules.letters > 0)
        field.setMaxLength(int(rules.letters));
    const auto latest = std::make_shared<std::string>(field.text());
    field.onEvent(
        [&field, rules, changed = std::move(changed), ended = std::move(ended), latest](TextEvent event) {
            std::string &accepted = *latest;
            // The text may have been set from elsewhere since the last event, so typing starts
            // from what stands there now.
            if (event == TextEvent::Began)
                accepted = field.text();
            if (event != TextEvent::Changed && event != TextEvent::Ended)
                return;
            accepted = corrected(field.text(), accepted, rules);
            if (accepted != field.text())
                field.setText(accepted);
            if (changed)
                changed();
            if (ended && event == TextEvent::Ended)
                ended();
        });
}

std::string withoutPercent(std::string text)
{
    std::ranges::replace(text, '%', '*');
    return text;
}
