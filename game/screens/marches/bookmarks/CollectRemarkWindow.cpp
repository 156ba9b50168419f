/*
 * Asks for a bookmark's name and sends the bookmark off. The window works on its own copy of the
 * record: typing changes that copy, and nothing is sent to collectSiteMgr() until btn_sure is
 * tapped.
 */
#include "game/screens/marches/bookmarks/CollectRemarkWindow.h"
#include "game/core/text/I18n.h"
#include "game/screens/marches/marchTexts.h"
#include "game/ui/guardTyping.h"

CollectRemarkWindow::CollectRemarkWindow(BookmarkRecord place)
    : WindowBase({.title = i18n("collect_title"), .wType = WindowType::Small}), site(std::move(place))
{
    load("collect_remark.csb");
    lab_pos->setText(site.remark + "  " + placeText(site.pos));
    guardTyping(*input_name, {.masked = false, .tidy = withoutPercent}, [this] { changed(); });
    btn_cancel->onTap([this] { closeWindow(); });
    btn_sure->onTap([this] {
        collectSiteMgr().sendCollectSite(site);
        closeWindow();
    });
}

void CollectRemarkWindow::changed()
{
    const std::string &name = input_name->text();
    // A lone space enables the button too, but leaves the remark as it was.
    if (!name.empty() && name != " ")
        site.remark = name;
    btn_sure->setEnabled(!name.empty());
}
