/*
 * Builds phrases by passing values under slot names to i18n(), each under a text key of its own,
 * so a name used here must match the slot in the translated texts.
 */
#include "game/core/text/phrases.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"

std::string labelled(TextValue label, TextValue value)
{
    return i18n("label_value", {{"label", std::move(label)}, {"value", std::move(value)}});
}

std::string outOf(TextValue part, TextValue whole)
{
    return i18n("part_of_whole", {{"part", std::move(part)}, {"whole", std::move(whole)}});
}

std::string outOfInK(std::int64_t part, std::int64_t whole)
{
    // Each side is shortened by itself, so one can be in full while the other is in thousands.
    return outOf(convertThousandToK(double(part)), convertThousandToK(double(whole)));
}

std::string risingTo(TextValue now, TextValue next)
{
    return i18n("value_rises", {{"now", std::move(now)}, {"next", std::move(next)}});
}

std::string severalOf(TextValue name, TextValue count)
{
    return i18n("thing_count", {{"name", std::move(name)}, {"num", std::move(count)}});
}

std::string ofLevel(TextValue level, TextValue name)
{
    return i18n("thing_level", {{"level", std::move(level)}, {"name", std::move(name)}});
}

std::string atLevel(TextValue level, TextValue name)
{
    return i18n("lab_queue_upgrade_desc", {{"level", std::move(level)}, {"name", std::move(name)}});
}

std::string listed(const std::vector<std::string> &things)
{
    std::string list;
    // The list so far becomes the first value of the next round, so three things take two rounds.
    // A single thing comes back unchanged, and no things give an empty text.
    for (const std::string &thing : things)
        list = list.empty() ? thing : i18n("list_next", {{"list", list}, {"next", thing}});
    return list;
}
