#pragma once
#include "engine/text/Label.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Button.h"
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Tabs in a row, of which one is chosen. Their order is theirs on the screen; what a tab stands for is its
// tag, which is its number unless it was given another.
class TabBar : public Node
{
public:
    using Listener = std::function<void(int tag)>;

    TabBar() = default; // without tabs

    // Tabs without a title aren't shown. Nobody is called before the first tap.
    void setTitle(const std::vector<std::string> &titles, Listener);
    // As if the player had tapped it; tabs count from 1. Silently, the listener isn't called.
    void switchTab(int tab, bool silent = false);
    int selected() const { return chosen; }
    void setButtonTagValue(int tab, int tag);
    // Something new waits behind the tabs with this tag.
    void setNewIcon(int tag, bool shown);

protected:
    explicit TabBar(std::string_view layout);

    struct Tab {
        Ref<Button> button;
        Ref<Label> label;
        Ref<Sprite> icon; // some bars have none
        Ref<Node> newMark;
        int tag = 0;
    };
    std::vector<Tab> tabs;

private:
    void show();

    int chosen = 1;
    Listener listener;
};

// Up to three tabs under a page's top bar:
//   tabs->setTitle({i18n("shop_title"), i18n("bag_title")}, [this](int tag) { show(tag); });
class TabBarThreeBtnLayer : public TabBar
{
public:
    TabBarThreeBtnLayer() : TabBar("zhu_chen_shen_ji_li_bao_1.csb") {}
    // The count of news behind a tab; 0 for none.
    void setNotice(int tab, int count);
};

// Up to five tabs with pictures, often under a bar of three.
class TabBarFiveBtnLayer : public TabBar
{
public:
    TabBarFiveBtnLayer() : TabBar("shang_dian_1.csb") {}
    void setImgTexture(const std::vector<std::string> &pictures);
};
