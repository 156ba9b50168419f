/*
 * Shows a tile's level and name side by side on a plate fitted to them. A call of show sets the
 * texts first, then measures them, sizes the plate and places the parts last, since the plate's
 * size and the places depend on the measured widths.
 */
#include "game/screens/map/TileLabel.h"
#include "engine/layout/Layouts.h"
#include <algorithm>

namespace
{
constexpr double Height = 38, Margin = 14, Gap = 8, LongestName = 380;
const TextStyle letters{.size = 26, .outlineWidth = 2};
}

TileLabel::TileLabel()
{
    setAnchor(0.5, 0.5);
    plate = make<Panel>("bg_word_buildingLV1.png");
    addChild(plate);
    level = make<Label>("", letters);
    level->setColor({255, 217, 122});
    addChild(level);
    name = make<Label>("", letters);
    name->setMaxLines(1);
    addChild(name);
}

void TileLabel::show(const Text &text)
{
    plate->setPicture(text.plate);
    level->setText(text.level ? std::to_string(text.level) : "");
    // Lifts the limit that a longer name may have left, so that the new one is measured at its own
    // width.
    name->setWidth(0);
    name->setText(text.name);
    if (name->width() > LongestName)
        name->setWidth(LongestName);
    name->setColor(text.color);
    setVisible(text.level || !text.name.empty());

    const bool both = text.level && !text.name.empty();
    // A level 20 wide and a name 100 wide give 20 + 100 + 8 + 28 = 156.
    const double width = std::max(Height + 4, level->width() + name->width() + (both ? Gap : 0) + 2 * Margin);
    setSize(width, Height);
    plate->setSize(size());
    const auto place = [&](Node &part, double fromStart) {
        const double x = fromStart + part.width() / 2;
        part.setPosition(layouts().isRightToLeft() ? width - x : x, Height / 2);
    };
    place(*level, both ? Margin : (width - level->width()) / 2);
    place(*name, both ? Margin + level->width() + Gap : (width - name->width()) / 2);
}
