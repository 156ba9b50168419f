#pragma once
#include "engine/widget/Button.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <string>
#include <vector>

// One to three things to do, at the foot of a page:
//   bottom->setButtons({{i18n("btn_delete_mail"), [this] { btnDeleteClick(); }}});
class CommonBottomLayer : public LayoutNode
{
public:
    struct Entry {
        std::string text;
        std::function<void()> callback;
        const char *picture = nullptr; // when it isn't what the page is mainly for
    };
    explicit CommonBottomLayer(const std::vector<Entry> & = {});

    void setButtons(const std::vector<Entry> &);
    // In the order of their entries, from 1.
    Button &button(int number) const;
    // A count on the first button; 0 for none.
    void setTipString(int count);

private:
    Part<Button> btn_left{this, "btn_left"}, btn_right{this, "btn_right"}, btn_centre{this, "btn_centre"};
};
