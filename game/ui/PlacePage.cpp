#include "game/ui/PlacePage.h"
#include "engine/app/Display.h"
#include "engine/widget/ScrollView.h"

namespace
{
constexpr double ShortestScreen = 960, Margin = 24;
}

PlacePage::PlacePage(std::string_view place) : PlacePage(place, (display().size.height - ShortestScreen) / 4)
{
}

Size PlacePage::room() const
{
    const Size whole = SimpleControllerBase::room();
    return {whole.width, whole.height - view};
}

// The rows of a list with which the page begins vanish at the bar, not in mid-air.
void PlacePage::onEnter()
{
    SimpleControllerBase::onEnter();
    forEach([this](Node &node) {
        auto *list = dynamic_cast<ScrollView *>(&node);
        const double top = list ? ownPoint(list->worldPoint({0, list->height()})).y : 0;
        if (top > room().height - Margin)
            list->setOverhang(SimpleControllerBase::room().height - top);
    });
}
