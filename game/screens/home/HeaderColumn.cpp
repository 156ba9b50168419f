/*
 * Builds entries from one shared layout and stacks the visible ones from the column's upper edge
 * downward. Adding an entry or changing its visibility lays out the whole column again, so callers
 * need not place entries themselves.
 */
#include "game/screens/home/HeaderColumn.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include <algorithm>

HeaderEntry::HeaderEntry(const Look &look, std::function<void()> tapped) : text(look.text)
{
    UseCSBFile("main_entry.csb");
    setAnchor(0.5, 0); // it turns about its middle
    btn_entry->setName(look.name);
    btn_entry->onTap(std::move(tapped));
    img_icon->setPicture(look.picture);
    showTime(0);
}

void HeaderEntry::showTime(std::int64_t seconds)
{
    lab_entry->setText(seconds > 0 ? getTimeStringBySecondsWithDays(seconds) : i18n(text));
}

HeaderEntry &HeaderColumn::add(const HeaderEntry::Look &look, std::function<void()> tapped)
{
    auto entry = make<HeaderEntry>(look, std::move(tapped));
    addChild(entry);
    arrange();
    return *entry;
}

void HeaderColumn::show(HeaderEntry &entry, bool shown)
{
    if (entry.isVisible() == shown)
        return;
    entry.setVisible(shown);
    arrange();
}

void HeaderColumn::arrange()
{
    const auto shown = std::ranges::count_if(children(), [](auto &entry) { return entry->isVisible(); });
    double y = height();
    for (const Ref<Node> &entry : children())
        if (entry->isVisible()) {
            // With a height of 400 and five visible entries of 100, the step is min(100, 80) = 80:
            // neighbours overlap by 20 and the last stands at 0. With three, the step stays 100.
            y -= std::min(entry->height(), height() / double(shown));
            entry->setPosition(width() / 2, y);
        }
}
