/*
 * Spreads one to three buttons evenly about the middle of a bar. The layout holds three buttons;
 * setButtons() hides those without an entry and gives the others their width, place, text, picture
 * and callback, so it can be called again with other entries.
 */
#include "game/ui/widgets/CommonBottomLayer.h"
#include "engine/layout/Layouts.h"
#include "game/ui/widgets/BadgeLayer.h"

CommonBottomLayer::CommonBottomLayer(const std::vector<Entry> &entries)
{
    UseCSBFile("common_bottom.csb");
    setButtons(entries);
}

void CommonBottomLayer::setButtons(const std::vector<Entry> &entries)
{
    const int count = int(entries.size());
    const double gap = count == 3 ? 200 : 290;
    for (int i = 0; i < 3; ++i) {
        Button &each = button(i + 1);
        each.setVisible(i < count);
        if (i >= count)
            continue;
        // Three entries stand at -200, 0 and 200 from the middle, two at -145 and 145, a single
        // one at 0. From right to left the sign turns.
        const double fromMiddle = (i - (count - 1) / 2.0) * gap;
        each.setSize(gap - 20, each.height());
        each.setPosition(width() / 2 + (layouts().isRightToLeft() ? -fromMiddle : fromMiddle),
                         each.position().y);
        each.setText(entries[i].text, count == 3 ? "button_small" : "button");
        each.setPicture(entries[i].picture     ? entries[i].picture
                        : count == 1 || i == 1 ? "btn_green.png"
                                               : "btn_quiet.png");
        each.onTap(entries[i].callback);
    }
}

Button &CommonBottomLayer::button(int number) const
{
    // The names fit two entries. With three, btn_right stands in the middle and btn_centre at the
    // end.
    return number == 1 ? *btn_left : number == 2 ? *btn_right : *btn_centre;
}

void CommonBottomLayer::setTipString(int count)
{
    setBadge(*btn_left, count);
}
