#include "game/ui/widgets/MoreInformation.h"
#include "engine/widget/ListView.h"
#include "game/core/constants/Build_Cate.h"
#include "game/ui/widgets/InfoTable.h"
#include "game/ui/widgets/SubTitle.h"
#include <algorithm>

namespace
{

WindowFrame frameOf(const MoreInformation::Contents &contents)
{
    WindowFrame frame = contents.frame;
    if (contents.oid == Build_Cate::Build_HeroCemetery)
        return {.title = frame.title, .wType = WindowType::Custom, .Cheight = 320, .paper = true};
    if (frame.wType == WindowType::Default)
        frame.wType = WindowType::Large;
    frame.paper = true;
    return frame;
}

Ref<Node> description(const std::string &text, double width)
{
    constexpr double Margin = 14;
    auto box = make<Node>();
    auto words = make<Label>(text, "ink");
    words->setAlignment(TextAlign::Center);
    words->setWidth(width - 2 * Margin);
    box->setSize(width, words->height() + 2 * Margin);
    words->setPosition(box->size().center());
    box->addChild(std::move(words));
    return box;
}

}

MoreInformation::MoreInformation(const Contents &contents)
    : WindowBase(frameOf(contents)), oid(contents.oid), evenColumns(contents.evenColumns)
{
    const Size view = getViewSize();
    const bool single = contents.info.size() == 1;
    auto list = make<ListView>();
    double top = view.height;
    const auto put = [&](Ref<Node> node, bool scrolls) {
        if (scrolls)
            return list->addItem(std::move(node));
        top -= node->height();
        node->setAnchor(0, 0);
        node->setPosition((view.width - node->width()) / 2, top);
        addToWindow(std::move(node));
    };

    if (single && contents.info.front().tbData.empty() && contents.info.front().subTitle.empty()) {
        addToWindowCenter(description(contents.info.front().desc, view.width));
        return;
    }

    const std::int64_t level = contents.info.empty() ? 0 : contents.info.front().currLv.value_or(0);
    for (const InfoSection &section : contents.info) {
        if (!section.desc.empty())
            put(description(section.desc, view.width), !single);
        if (!section.subTitle.empty()) {
            auto title = make<SubTitleWidget>(section.subTitle);
            title->setPicture("info_title.png");
            title->setSize(view.width, 54);
            put(std::move(title), !single);
        }
        if (!section.tbHead.empty())
            put(make<MoreInfoTab>(view.width, section.tbHead,
                                  columns(int(section.tbHead.size()), section.isReversal)),
                !single);
        if (!section.tbData.empty())
            put(make<NewForm>(section.tbData,
                              NewForm::Look{.viewWidth = view.width,
                                            .curLv = section.currLv.value_or(level),
                                            .invalid = section.invalid},
                              columns(int(section.tbData.front().size()), section.isReversal)),
                true);
    }
    list->setSize(view.width, std::max(0.0, top));
    addToWindow(list);
    list->jumpToTop();
}

std::vector<TableColumn> MoreInformation::columns(int count, bool isReversal) const
{
    const double width = getViewSize().width;
    if (oid == Build_Cate::Build_HeroExpAltar && count == 4)
        return {{55, 110}, {175, 135}, {310, 135}, {450, 167}};
    if (evenColumns && count == 2)
        return {{width / 4, width / 2}, {width * 3 / 4, width / 2}};
    return getGap(width, count, evenColumns && count == 3 ? !isReversal : isReversal);
}
