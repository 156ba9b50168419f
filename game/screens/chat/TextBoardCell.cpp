/*
 * Queues banners and shows them one by one over the current window. addShowTips only queues;
 * showNextTips puts up a cell, which either unfolds and stays a while or runs its words across the
 * bar. Both ways finish in end(), which calls showNextTips again, so the chain goes on until the
 * queues are empty. The queues and the cell on show are shared by all cells, in board.
 */
#include "game/screens/chat/TextBoardCell.h"
#include "engine/anim/Armature.h"
#include "engine/app/Display.h"
#include "engine/effect/ClipBox.h"
#include "engine/layout/Layouts.h"
#include "engine/text/Label.h"
#include "engine/text/TextLayout.h"
#include "game/model/player/CommentMgr.h"
#include "game/screens/home/AttackAlarm.h"
#include "game/ui/effects/nodeEffects.h"
#include <algorithm>
#include <deque>

namespace
{
struct {
    std::deque<Banner> showPeopleList, showList;
    Weak<TextBoardCell> showing;
} board;

constexpr Size Bar{540, 50};
constexpr double FurtherLine = 30, TextWidth = 440, Margin = 20, AboveCentre = 380, Gap = 6;
constexpr double UnfoldTime = 0.2, StayTime = 7, BytesASecond = 5;
constexpr int MostLines = 3; // as many as words fill
}

void TextBoardCell::addShowTips(const Banner &banner)
{
    (banner.showType == Banner::ShowType::staying ? board.showPeopleList : board.showList).push_back(banner);
}

void TextBoardCell::showNextTips()
{
    // Checked here and not when queued, so a speaker who was blacklisted while his words waited is
    // dropped too.
    std::erase_if(board.showPeopleList,
                  [](const Banner &each) { return commentMgr().CheckInBlackList(each.speaker); });
    auto &queue = board.showPeopleList.empty() ? board.showList : board.showPeopleList;
    if (board.showing || queue.empty())
        return;
    const auto cell = make<TextBoardCell>(queue.front());
    queue.pop_front();
    board.showing = cell;
    addWidgetToCurWindow(cell, Layer::Banners);
}

void TextBoardCell::Onclean()
{
    // Staying banners keep their place in the other queue. Forgetting the cell on show lets
    // showNextTips go on even if that cell never reaches end().
    board.showList.clear();
    board.showing = {};
}

TextBoardCell::TextBoardCell(const Banner &banner) : Panel("bg_reward_figure.png")
{
    setName("TextBoardCell");
    setSize(Bar);
    setAnchor(0.5, 0.5);
    everyFrame([this](double) { keepClear(); });
    keepClear();
    if (banner.showType == Banner::ShowType::staying)
        stay(banner.content);
    else
        move(banner.content);
}

// Of who marches on the player.
void TextBoardCell::keepClear()
{
    const Vec2 centre = display().size.center();
    // The top edge stays at least 6 below the height that AttackAlarm leaves free; the cell's own
    // height counts, since stay() changes it.
    const double highest = AttackAlarm::freeBelow() - Gap - height() / 2;
    setPosition(centre.x, std::min(centre.y + AboveCentre, highest));
}

void TextBoardCell::stay(const std::string &text)
{
    auto label = make<Label>(text);
    label->setAlignment(TextAlign::Center);
    label->setWidth(TextWidth);
    label->setMaxLines(MostLines);
    const std::size_t lines = std::max<std::size_t>(1, label->layout().lines().size());
    // One line fits the bar's 50; three lines need 50 + 2 * 30 = 110.
    setSize(Bar.width, Bar.height + FurtherLine * double(lines - 1));
    label->setPosition(size().center());
    addChild(std::move(label));
    setScale({1, 0});
    run(sequence(ease(Ease::SineOut, scaleTo(UnfoldTime, 1)),
                 call([this, lines] { addHorns(lines > 1 ? 1.5 : 1); })));
}

void TextBoardCell::addHorns(double scale)
{
    for (const bool left : {true, false}) {
        auto horn = make<Armature>("Laba");
        horn->setPosition(left ? Margin : width() - Margin, height() / 2);
        horn->setScale(scale);
        horn->setFlipped(!left);
        // Only the left horn starts the folding, so that end() runs once and not twice.
        if (left)
            horn->onComplete([this](const std::string &) {
                run(sequence(wait(StayTime), ease(Ease::SineOut, scaleTo(UnfoldTime, Vec2{1, 0})),
                             call([this] { end(); })));
            });
        horn->play("Animation1", Play::Once);
        addChild(std::move(horn));
    }
}

// It comes in until its end is to be seen, and then crosses the bar.
void TextBoardCell::move(const std::string &text)
{
    constexpr double Rim = 8, Overrun = 1.3;
    auto band = make<ClipBox>(Size{Bar.width - 2 * Rim, Bar.height});
    band->setPosition(Rim, 0);
    auto label = make<Label>(text);
    const bool rightwards = layouts().isRightToLeft();
    // Bytes are counted, not letters: 50 bytes take 10 seconds for each of the two legs.
    const double way = rightwards ? 1 : -1, seconds = double(text.size()) / BytesASecond;
    label->setAnchor(rightwards, 0.5);
    label->setPosition(rightwards ? -Margin : Bar.width + Margin, Bar.height / 2);
    // Words 400 wide that run left start at 560 and go 1.3 * 400 + 20 = 540, to stand between 20
    // and 420. Then they go 540 more, until their right edge is at -120, out of sight.
    label->run(sequence(moveBy(seconds, {way * (Overrun * label->width() + Margin), 0}),
                        moveBy(seconds, {way * Bar.width, 0}), call([this] { end(); })));
    band->addChild(std::move(label));
    addChild(std::move(band));
}

void TextBoardCell::end()
{
    removeFromParent();
    // showNextTips returns while a cell is on show, so this is cleared first.
    board.showing = {};
    showNextTips();
}
