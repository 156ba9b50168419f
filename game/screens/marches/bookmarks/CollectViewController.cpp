/*
 * Fills its page with a SiteLists sized to the page's room, opened on the bookmarks.
 */
#include "game/screens/marches/bookmarks/CollectViewController.h"
#include "game/core/text/I18n.h"
#include "game/screens/marches/bookmarks/SiteLists.h"

void CollectViewController::loadView()
{
    setTitle(i18n("collect_title"));
    addChild(make<SiteLists>(room()), 100);
}
