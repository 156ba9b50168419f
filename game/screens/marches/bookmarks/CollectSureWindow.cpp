/*
 * The tap opens the naming window before it removes the popup, because that removal may take this
 * button along.
 */
#include "game/screens/marches/bookmarks/CollectSureWindow.h"
#include "game/screens/marches/bookmarks/CollectRemarkWindow.h"

CollectSureWindow::CollectSureWindow(BookmarkRecord site, Node &popup) : PushButton("btn_store_up.png")
{
    setName("btn_mark");
    onTap([site = std::move(site), &popup] {
        make<CollectRemarkWindow>(site)->open(Layer::UpperWindows);
        popup.removeFromParent();
    });
}
