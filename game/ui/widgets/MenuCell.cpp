/*
 * Turns menu entries into rows and puts them into a scrolling list. The list holds whatever is
 * added to it, while cells keeps just the entries' rows, so cell(1) is the first entry even when
 * another row stands before it.
 */
#include "game/ui/widgets/MenuCell.h"
#include "engine/widget/PushButton.h"
#include "game/core/text/I18n.h"
#include "game/ui/widgets/BadgeLayer.h"

MenuCell::MenuCell(const MenuEntry &entry)
{
    UseCSBFile("buff_jianli_huadong.csb");
    panel_cell->setPressFeedback(true);
    setData(entry);
}

void MenuCell::setData(const MenuEntry &entry)
{
    lab_obj_name->setText(entry.title);
    img_obj->setPicture(entry.icon);
    panel_cell->onTap(entry.callback);
    setBadgeCount(entry.count);
}

void MenuCell::setBadgeCount(int count)
{
    // The badge sits on the picture, not on the row, and a count of 0 takes it off.
    setBadge(*img_obj, count);
}

MenuScrollView::MenuScrollView(Size size) : ListView(size)
{
    setGap(8);
}

void MenuScrollView::setItemList(const std::vector<MenuEntry> &entries, Ref<Node> top,
                                 std::function<void()> more)
{
    removeAllItems();
    // Emptied together with the list, or cell() would still give the old rows.
    cells.clear();
    if (top)
        addItem(std::move(top));
    for (const MenuEntry &entry : entries) {
        cells.push_back(make<MenuCell>(entry));
        addItem(cells.back());
    }
    if (more) {
        auto button = make<PushButton>("button_confirm_normal.png", std::move(more));
        button->setSize(300, 64);
        button->setText(i18n("btn_title_moreinfo"), "button_small");
        addItem(std::move(button));
    }
}
