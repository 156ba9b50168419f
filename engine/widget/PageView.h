#pragma once
#include "engine/widget/ScrollView.h"
#include <functional>
#include <optional>
#include <vector>

// Shows one page at a time, which the player turns by dragging it aside. A circular one goes on from its
// last page to its first. Pages and items count from 1.
class PageView : public ScrollView
{
public:
    explicit PageView(Size = {}, bool circular = false);

    // Off: only turned by code, and drags go to what lies around it.
    void setSwipe(bool on) { swipes = on; }
    // Several items a page, row by row from the upper left.
    void setGrid(int columns, int rows, Vec2 gaps = {}, Insets margins = {});

    // An empty panel as large as an item.
    Ref<Panel> newItem() const;
    void addItem(Ref<Node>);
    void removeAllItems();
    int itemCount() const { return int(items.size()); }
    // Shows a page (the last one for a number that is too high) without telling anybody.
    void reload(int page = 1);

    int pageCount() const;
    int getCurPageIdx() const;
    // A page out of range, or the one shown, changes nothing. Forward goes on past the end of a circle.
    void gotoPage(int page, bool smooth = false, bool forward = false);
    // A page has settled, be it the same one again.
    void onPage(std::function<void(int page)> callback) { pageSettled = std::move(callback); }
    // A tap on an item that took no touch itself.
    void onTapItem(std::function<void(int item)> callback) { itemTapped = std::move(callback); }

    void setSize(Size) override;
    using Node::setSize;
    bool touch(TouchPhase, const Touch &) override;
    bool turnWheel(Vec2 world, Vec2 notches) override;
    Vec2 leastOffset() const override;
    Vec2 mostOffset() const override;

protected:
    void moved() override;
    void tell(ScrollEvent) override;
    void tapped(const Touch &) override;
    std::optional<Vec2> restingPlace(Vec2 speed) override;
    bool scrolls(Vec2 way) const override;

private:
    Vec2 offsetOf(int place) const;
    Rect cellBox(int index) const;
    void arrange();
    void tellPage();

    std::vector<Ref<Node>> items, pages;
    int columns = 1, rows = 1;
    Vec2 gaps;
    Insets margins;
    bool circular = false, swipes = true, turning = false;
    int place = 0;        // of the page shown, from 0; a circular view counts on in both directions
    double fingerWay = 0; // the farthest that it was from where it was put down
    double stroke = 0, strokeAt = 0; // how far the wheel was turned without a pause, and when last
    std::function<void(int)> pageSettled, itemTapped;
};
