#include "game/screens/alliance/ListTab.h"
#include "engine/layout/Layouts.h"

void ListTab::load(std::string_view layout, Size room, const EmptyListLayer::Contents &whenEmpty)
{
    setSize(room);
    const Ref<Node> root = layouts().make(layout, room);
    addChild(root);
    bind(*root);
    nothing->setContents(whenEmpty);
    list->setDelegateClass([this] { return GetAllResourceCell(); });
    list->loadView(list->size());
    nothing->setVisible(isEmpty());
}

void ListTab::reload()
{
    list->refreshWithLine();
    nothing->setVisible(isEmpty());
}
