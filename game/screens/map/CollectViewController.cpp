/*
 * Fills the page of bookmarks from the collect manager's list, one cell for each record, with a
 * notice in place of an empty list. The page draws at once what is at hand, then asks the manager
 * for its two lists and redraws when the refresh event comes. The cells don't touch the list
 * themselves: they send a map jump or a removal request.
 */
#include "game/screens/map/CollectViewController.h"
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/map/CollectSiteMgr.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/TableCell.h"

namespace
{
const char *pictureOf(collectType kind)
{
    switch (kind) {
    case collectType::cityType:
        return "map_home.png";
    case collectType::monsterType:
        return "map_monster.png";
    default:
        return "map_marks.png";
    }
}

class BookmarkCell : public TableCell
{
public:
    BookmarkCell() { UseCSBFile("bookmark_row.csb"); }

    // Both handlers keep a copy of the record, because they run long after the reference passed in
    // here may be gone.
    void setData(const BookmarkRecord &site)
    {
        img_kind->setPicture(pictureOf(site.dataID));
        lab_remark->setText(site.remark);
        lab_place->setText(i18n("worldmap_pos", {{"X", site.pos.x}, {"Y", site.pos.y}}));
        panel_cell->onTap(
            [site] { gViewEvent().dispatch(event_tiaozhuang_world_change, MapPlace{site.pos}); });
        btn_remove->onTap([site] {
            // The row is not taken out here; it stays until the list is drawn again.
            screens().startWaiting();
            collectSiteMgr().removeCollectSite(site.pos);
        });
    }

private:
    Part<Panel> panel_cell{this, "panel_cell"};
    Part<Sprite> img_kind{this, "img_kind"};
    Part<Label> lab_remark{this, "lab_remark"}, lab_place{this, "lab_place"};
    Part<Button> btn_remove{this, "btn_remove"};
};
}

void CollectViewController::loadView()
{
    setTitle(i18n("collect_title"));
    // The 24 leave a margin of 12 above and below the list.
    const Size free{612, room().height - 24};
    list = make<TableViewController>(free, [this] { return bookmarks(); });
    list->setPosition((room().width - free.width) / 2, 12);
    addChild(list, 100);
    empty = make<EmptyListLayer>(EmptyListLayer::Contents{.text = i18n("collect_none")});
    empty->setPosition((room().width - empty->width()) / 2, room().height - empty->height() - 40);
    addChild(empty, 101);
    const auto show = [this] {
        list->refreshWithLine();
        empty->setVisible(collectSiteMgr().getCollectList().empty());
    };
    // The listener is in place before the requests go out, so no answer can be missed.
    show();
    gViewEvent().on(this, event_refresh_collect_list, show);
    collectSiteMgr().getCollectSiteList();
    collectSiteMgr().getEnemySiteList(); // its answer comes second and redraws the page
}

TableViewController::Rows CollectViewController::bookmarks() const
{
    TableViewController::Rows rows;
    for (const BookmarkRecord &site : collectSiteMgr().getCollectList())
        rows.push_back(tableRow<BookmarkCell>(site));
    return rows;
}
