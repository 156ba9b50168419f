#pragma once
#include "engine/widget/Button.h"
#include "engine/widget/PageView.h"
#include "game/ui/widgets/LayoutNode.h"
#include <functional>
#include <vector>

// Pages that are turned by two arrows, not by the finger. Each is made when it is first turned to, so a
// rally of fifty armies opens as fast as a duel.
class ArrowPager : public LayoutNode
{
public:
    using Maker = std::function<Ref<Node>(int page)>;
    // It fills the holder. Pages count from 0.
    static Ref<ArrowPager> fill(Node &holder, int count, Maker, std::function<void()> turned = nullptr);
    ArrowPager(Size, int count, Maker, std::function<void()> turned);

    int page() const { return current; }

private:
    void onTouchPage(int by);
    void prepare();

    Maker maker;
    std::function<void()> turned;
    std::vector<Ref<Node>> holders;
    int current = 0;
    Part<PageView> pages{this, "pages"};
    Part<Button> btn_before{this, "btn_before"}, btn_next{this, "btn_next"};
};
