/*
 * Makes the page's room lower by the strip left in view, and lets a list that begins at the top of
 * that room run on above it.
 */
#include "game/ui/PlacePage.h"
#include "engine/app/Display.h"
#include "engine/widget/ScrollView.h"
#include <algorithm>

// A display 1280 high keeps (1280 - 960) / 4 = 80 in view, one of 960 nothing.
PlacePage::PlacePage(std::string_view place) : PlacePage(place, (display().size.height - 960) / 4) {}

Size PlacePage::room() const
{
    const Size whole = SimpleControllerBase::room();
    return {whole.width, whole.height - view};
}

void PlacePage::onEnter()
{
    constexpr double Margin = 24; // above a list
    SimpleControllerBase::onEnter();
    forEach([this](Node &node) {
        auto *list = dynamic_cast<ScrollView *>(&node);
        const double top = list ? ownPoint(list->worldPoint({0, list->height()})).y : 0;
        if (top > room().height - Margin)
            list->setOverhang(std::max(0.0, SimpleControllerBase::room().height - top));
    });
}
