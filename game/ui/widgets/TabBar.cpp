/*
 * Runs a row of tabs found in a layout by their numbers. A tap on a tab that isn't chosen goes
 * through switchTab(), which moves the choice, repaints the tabs and hands the tab's tag to the
 * listener. setTitle() decides which tabs are visible and stretches those over the bar. Positions
 * count from 1, while tags may be changed and are what the listener and setNewIcon() go by.
 */
#include "game/ui/widgets/TabBar.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "game/core/constants/colors.h"
#include "game/ui/widgets/BadgeLayer.h"
#include <algorithm>

namespace
{
// However few they are, they fill the bar.
void spread(const std::vector<Button *> &buttons, double room)
{
    constexpr double Margin = 14, Gap = 6;
    double start = Margin;
    for (Button *button : buttons) {
        // Three buttons in 640 get (640 - 28 + 6) / 3 - 6 = 200 each and start at 14, 220 and 426,
        // so the last ends 14 before the edge.
        const double width = (room - 2 * Margin + Gap) / double(buttons.size()) - Gap;
        // The parts move in proportion while the button still has its old width; after setSize()
        // the ratio would be lost.
        for (const Ref<Node> &part : button->children())
            part->setPosition(part->position().x * width / button->width(), part->position().y);
        button->setSize(width, button->height());
        const double left = layouts().isRightToLeft() ? room - start - width : start;
        button->setPosition(left + button->anchor().x * width, button->position().y);
        start += width + Gap;
    }
}
}

TabBar::TabBar(std::string_view layout)
{
    const Ref<Node> root = layouts().make(layout);
    setSize(root->size());
    addChild(root);
    // The first number without a button or a label ends the bar. Icon and mark may be missing, so
    // they are tested before use.
    for (int i = 1;; ++i) {
        const std::string number = std::to_string(i);
        auto *button = root->find<Button>("btn_" + number);
        auto *label = root->find<Label>("lab_btn" + number);
        if (!button || !label)
            break;
        tabs.push_back(
            {button, label, root->find<Sprite>("img_resource_" + number), root->find("img_new" + number), i});
        button->setPressFeedback(false);
        button->onTap([this, i] {
            if (i != chosen)
                switchTab(i);
        });
    }
    show();
}

void TabBar::show()
{
    for (int i = 0; i < int(tabs.size()); ++i) {
        const Tab &tab = tabs[i];
        const bool on = i + 1 == chosen;
        tab.button->setPicture(on ? "tab_on.png" : "tab_off.png");
        tab.label->setColor(on ? COLOR_NEW_TAB_CLICK_COLOR : COLOR_NEW_TAB_NORMAL_COLOR);
        if (tab.icon)
            tab.icon->setScale(on ? 1 : 0.8);
    }
}

void TabBar::setTitle(const std::vector<std::string> &titles, Listener whenChosen)
{
    listener = std::move(whenChosen);
    std::vector<Button *> shown;
    for (std::size_t i = 0; i < tabs.size(); ++i) {
        // Tabs beyond the end of the titles count as untitled and are hidden.
        const std::string title = i < titles.size() ? titles[i] : "";
        tabs[i].label->setText(title);
        tabs[i].button->setVisible(!title.empty());
        if (!title.empty())
            shown.push_back(tabs[i].button.get());
    }
    spread(shown, width());
}

void TabBar::switchTab(int tab, bool silent)
{
    // A tab the bar doesn't have becomes the first one.
    chosen = tab >= 1 && tab <= int(tabs.size()) ? tab : 1;
    show();
    // Calls a copy, so the listener may replace itself through setTitle() while it runs. Choosing
    // the same tab again from code calls it too.
    if (const auto call = silent || tabs.empty() ? nullptr : listener)
        call(tabs.at(chosen - 1).tag);
}

void TabBar::setButtonTagValue(int tab, int tag)
{
    if (tab <= int(tabs.size()))
        tabs[tab - 1].tag = tag;
}

void TabBar::setNewIcon(int tag, bool shown)
{
    for (const Tab &tab : tabs)
        if (tab.tag == tag && tab.newMark)
            tab.newMark->setVisible(shown);
}

void TabBarThreeBtnLayer::setNotice(int tab, int count)
{
    if (tab <= int(tabs.size()))
        setBadge(*tabs[tab - 1].button, count);
}

void TabBarFiveBtnLayer::setImgTexture(const std::vector<std::string> &pictures)
{
    for (std::size_t i = 0; i < std::min(tabs.size(), pictures.size()); ++i)
        if (tabs[i].icon)
            tabs[i].icon->setPicture(pictures[i]);
}
