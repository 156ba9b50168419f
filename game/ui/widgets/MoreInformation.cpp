/*
 * Turns the sections of an explanation into a window that is no higher than it needs to be. The
 * pieces, such as descriptions, heads and tables, are made first, so that their heights can set
 * the frame before WindowBase is built from it; the same nodes are then placed in the window. With
 * one section everything but the table stands still above the list, while with several sections
 * all of it scrolls. A lone description without subtitle or table is centred instead, and its
 * frame isn't fitted.
 */
#include "game/ui/widgets/MoreInformation.h"
#include "engine/widget/ListView.h"
#include "game/core/constants/Build_Cate.h"
#include "game/ui/widgets/InfoTable.h"
#include "game/ui/widgets/SubTitle.h"
#include "game/ui/widgets/tableColumns.h"
#include <algorithm>

namespace
{
// A window's view area: how wide it is, and how much lower than WindowFrame::Cheight, with a little room at
// its foot.
constexpr double ViewWidth = 540, AroundView = 48;

// The label gets its width before its height is read, since the height depends on how the text
// wraps. At a width of 540 the words have 512.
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

std::vector<TableColumn> columnsOf(const MoreInformation::Contents &contents, const InfoSection &section)
{
    // Without a head the first row of data gives the number of columns, so the section must have
    // one or the other.
    const int count = int(section.tbHead.empty() ? section.tbData.front().size() : section.tbHead.size());
    const bool pictured = !section.tbData.empty() && !section.tbData.front().front().picture.empty();
    if (contents.oid == Build_Cate::Build_HeroExpAltar && count == 4)
        return {{55, 110}, {175, 135}, {310, 135}, {450, 167}};
    // Each pair is a centre and a width: at 540 the columns stand at 135 and 405, each 270 wide.
    if (contents.evenColumns && count == 2)
        return {{ViewWidth / 4, ViewWidth / 2}, {ViewWidth * 3 / 4, ViewWidth / 2}};
    if (pictured && count == 3)
        return besidePictures(ViewWidth);
    // With even columns a table of three turns its reversal round; other counts take the section's
    // flag as it is.
    return getGap(ViewWidth, count,
                  contents.evenColumns && count == 3 ? !section.isReversal : section.isReversal);
}

bool isPlainText(const MoreInformation::Contents &contents)
{
    return contents.info.size() == 1 && contents.info.front().tbData.empty() &&
           contents.info.front().subTitle.empty();
}

}

// The pieces live until the private constructor is done, so it can measure them for the frame and
// then place the same nodes.
MoreInformation::MoreInformation(const Contents &contents) : MoreInformation(contents, piecesOf(contents)) {}

MoreInformation::MoreInformation(const Contents &contents, const std::vector<Piece> &pieces)
    : WindowBase(frameOf(contents, pieces))
{
    if (isPlainText(contents)) {
        addToWindowCenter(description(contents.info.front().desc, ViewWidth));
        return;
    }
    const Size view = getViewSize();
    auto list = make<ListView>();
    double top = view.height;
    for (const auto &[node, scrolls] : pieces) {
        if (scrolls) {
            list->addItem(node);
            continue;
        }
        // Heights count from the foot, so top sinks with each fixed piece: in a view 500 high, one
        // of 100 stands at 400 and leaves the list 400.
        top -= node->height();
        node->setAnchor(0, 0);
        node->setPosition((view.width - node->width()) / 2, top);
        addToWindow(node);
    }
    list->setSize(view.width, std::max(0.0, top));
    addToWindow(list);
    list->jumpToTop();
}

WindowFrame MoreInformation::frameOf(const Contents &contents, const std::vector<Piece> &pieces)
{
    WindowFrame frame = contents.frame;
    frame.paper = true;
    if (contents.oid == Build_Cate::Build_HeroCemetery) {
        frame.wType = WindowType::Custom;
        frame.Cheight = 320;
    } else if (frame.wType == WindowType::Default) {
        frame.wType = WindowType::Large;
    }
    if (isPlainText(contents))
        return frame;
    double needed = AroundView;
    for (const Piece &piece : pieces)
        needed += piece.node->height();
    // The cap has to be read before the type becomes Custom and Cheight is overwritten. If the
    // pieces need more than this, the list takes up the difference by scrolling.
    const double most = windowHeight(frame.wType, frame.Cheight, WinBaseStyle::NOT_BUTTON); // as Cheight
    frame.wType = WindowType::Custom;
    frame.Cheight = std::min(most, needed);
    return frame;
}

std::vector<MoreInformation::Piece> MoreInformation::piecesOf(const Contents &contents)
{
    const bool single = contents.info.size() == 1;
    // Stands in for the level of sections that have none of their own.
    const std::int64_t level = contents.info.empty() ? 0 : contents.info.front().currLv.value_or(0);
    std::vector<Piece> pieces;
    for (const InfoSection &section : contents.info) {
        if (!section.desc.empty())
            pieces.push_back({description(section.desc, ViewWidth), !single});
        if (!section.subTitle.empty()) {
            auto title = make<SubTitleWidget>(section.subTitle);
            title->setPicture("info_title.png");
            title->setSize(ViewWidth, 54);
            pieces.push_back({title, !single});
        }
        if (!section.tbHead.empty())
            pieces.push_back(
                {make<MoreInfoTab>(ViewWidth, section.tbHead, columnsOf(contents, section)), !single});
        if (!section.tbData.empty())
            pieces.push_back({make<NewForm>(section.tbData,
                                            NewForm::Look{.viewWidth = ViewWidth,
                                                          .curLv = section.currLv.value_or(level),
                                                          .invalid = section.invalid},
                                            columnsOf(contents, section)),
                              true});
    }
    return pieces;
}
