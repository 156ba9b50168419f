#include "game/screens/alliance/ListTab.h"

void ListTab::load(std::string_view layout, Size room, const EmptyListLayer::Contents &whenEmpty)
{
    UseCSBFile(layout, room);
    list->setWhenEmpty(*nothing, whenEmpty);
    list->setDelegateClass([this] { return GetAllResourceCell(); });
}
