#pragma once
#include "engine/widget/ScrollView.h"
#include <algorithm>
#include <functional>
#include <vector>

// Items one under the other (or side by side), each as large as it likes. What the player sees stays in its
// place when items come and go outside the view.
class ListView : public ScrollView
{
public:
    explicit ListView(Size = {});

    // At an index counted from 0, or at the end.
    void addItem(Ref<Node>, int index = -1);
    void removeItem(Node &);
    void removeAllItems();
    void exchangeItems(int index, int other);
    const std::vector<Ref<Node>> &items() const { return rows; }
    int indexOf(const Node &) const;

    void setDirection(Direction);
    void setGap(double points);
    // Across the list: 0 left or at the foot, 0.5 in the middle, 1 right or at the top.
    void setAlignment(double);
    void setSize(Size) override;
    using Node::setSize;
    // After items have changed their sizes.
    void arrange();

    // How far it is scrolled up from its end; 0 there.
    double fromBottom() const { return std::max(0.0, mostOffset().y - offset().y); }

    // A tap on an item that took no touch itself.
    void onTapItem(std::function<void(int index)> callback) { itemTapped = std::move(callback); }

protected:
    void tapped(const Touch &) override;

private:
    bool horizontal() const { return way == Direction::Horizontal; }

    std::vector<Ref<Node>> rows;
    Direction way = Direction::Vertical;
    double gap = 0, alignment = 0.5;
    const Node *fresh = nullptr; // has no place yet
    std::function<void(int)> itemTapped;
};
