#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/ListView.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>
#include <vector>

// An entry of a menu.
struct MenuEntry {
    std::string title, icon;
    std::function<void()> callback;
    int count = 0; // of what waits behind it
};

// A menu's row: a picture, a title, and an arrow that says that more comes. As a row of a table, too:
//   rows.push_back(tableRow<MenuCell>(MenuEntry{i18n("alliance_shop"), "icon_shop.png", [] { openShop();
//   }}));
class MenuCell : public LayoutNode
{
public:
    explicit MenuCell(const MenuEntry & = {});
    void setData(const MenuEntry &);
    void setBadgeCount(int count);

private:
    Part<Panel> panel_cell{this, "panel_cell"};
    Part<Label> lab_obj_name{this, "lab_obj_name"};
    Part<Sprite> img_obj{this, "img_obj"};
};

// A whole menu. Other rows can join it with addItem().
class MenuScrollView : public ListView
{
public:
    explicit MenuScrollView(Size = {});

    // In place of the old entries; with a row before them and a button for more information at the end, if
    // they are given.
    void setItemList(const std::vector<MenuEntry> &, Ref<Node> top = nullptr,
                     std::function<void()> more = nullptr);
    // Entries count from 1.
    MenuCell &cell(int entry) const { return *cells.at(entry - 1); }

private:
    std::vector<Ref<MenuCell>> cells;
};
