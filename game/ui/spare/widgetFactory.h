#pragma once
#include "engine/widget/ListView.h"
#include "engine/widget/PushButton.h"
#include <string>

class Label;

// What pages put together by hand, in one go. Plain nodes, labels and pictures need no more than
// make<Node>(), make<Label>(text) and make<Sprite>(name).

struct ButtonLook {
    std::string normal, pressed, disabled;
    std::string text;
    double fontSize = 24;
};
Ref<PushButton> newButton(const ButtonLook &);

struct ScrollLook {
    Rect viewRect;
    ScrollView::Direction direction = ScrollView::Direction::Vertical;
    Size innerSize; // shown from its top
};
Ref<ScrollView> newScrollView(const ScrollLook &);
Ref<ListView> newListView(const ScrollLook &);
