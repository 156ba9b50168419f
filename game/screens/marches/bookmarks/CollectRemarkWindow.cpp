#include "game/screens/marches/bookmarks/CollectRemarkWindow.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TextRules.h"
#include "game/screens/marches/marchTexts.h"

CollectRemarkWindow::CollectRemarkWindow(BookmarkRecord place)
    : WindowBase({.title = i18n("collect_title"), .wType = WindowType::Small}), site(std::move(place))
{
    load("collect_remark.csb");
    lab_pos->setText(site.remark + "  " + placeText(site.pos));
    input_name->onChange([this] { changed(); });
    btn_cancel->onTap([this] { closeWindow(); });
    btn_sure->onTap([this] {
        collectSiteMgr().sendCollectSite(site);
        closeWindow();
    });
}

void CollectRemarkWindow::changed()
{
    if (!haveEmoji(input_name->text()))
        accepted = input_name->text();
    std::ranges::replace(accepted, '%', '*');
    input_name->setText(accepted);
    if (!accepted.empty() && accepted != " ")
        site.remark = accepted;
    btn_sure->setEnabled(!accepted.empty());
}
