#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>

// A medal beside the city that leads to something to have or to do now.
class HeaderEntry : public LayoutNode
{
public:
    struct Look {
        const char *name, *picture, *text; // the text is a key
    };
    HeaderEntry(const Look &, std::function<void()> tapped);

    // In place of its name, while there is any.
    void showTime(std::int64_t seconds);
    void setPicture(const char *picture) { img_icon->setPicture(picture); }
    Node &medal() const { return *img_icon; }
    Node &badgeHolder() const { return *badge; }

private:
    const char *text;
    Part<Panel> btn_entry{this, "btn_entry"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_entry{this, "lab_entry"};
    Part<Node> badge{this, "badge"};
};

// One under the other. One that is hidden leaves no gap, and where there is no room for all they close up.
class HeaderColumn : public Node
{
public:
    explicit HeaderColumn(Size size) { setSize(size); }

    HeaderEntry &add(const HeaderEntry::Look &, std::function<void()> tapped);
    void show(HeaderEntry &, bool shown);

private:
    void arrange();
};
