/*
 * Builds three gallery sections that show shared widgets with fixed sample data: bars and
 * counters, rows and grids, texts and pickers. Each class loads its own layout file and then fills
 * the widgets it reaches by name through its Part fields. The functions at the end return the
 * sections as plain nodes, which keeps the classes private here.
 */
#include "game/app/gallery/sections.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/rules/goods/frames.h"
#include "game/ui/widgets/CountControls.h"
#include "game/ui/widgets/Countdown.h"
#include "game/ui/widgets/EmptyListLayer.h"
#include "game/ui/widgets/IconCellLayer.h"
#include "game/ui/widgets/MenuCell.h"
#include "game/ui/widgets/NumJump.h"
#include "game/ui/widgets/PageSymbol.h"
#include "game/ui/widgets/PlayerPortrait.h"
#include "game/ui/widgets/SingleTableCon.h"
#include "game/ui/widgets/StarTextWidget.h"
#include "game/ui/widgets/SubTitle.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TimeLBMainWidget.h"
#include "game/ui/widgets/TitleLayer.h"
#include <memory>
#include <string>
#include <vector>

namespace
{

// Takes the seconds left first and the whole length second. Building queues get time id 1 and all
// others share id 2, so the id does not tell a cure from a march.
std::shared_ptr<TimeInfo> sampleTime(QueueType type, std::int64_t left, std::int64_t whole)
{
    auto time = std::make_shared<TimeInfo>(left);
    time->timeID = type == BuildingProQue ? 1 : 2;
    time->queueCate = type;
    time->interval = whole;
    return time;
}

std::string nameOf(std::int64_t id)
{
    return DescriptionLT::GetName(id);
}

class Bars : public LayoutNode
{
public:
    explicit Bars(Size room)
    {
        // The Part fields are constructed before this body runs, but their widgets come from this
        // layout, so it has to be loaded before a field is used. The names in the fields must
        // match those in the file.
        UseCSBFile("gallery_bars.csb", room);
        tabs->setTitle({nameOf(FOOD), nameOf(WOOD), nameOf(STONE)}, [](int) {});
        tabs->setNotice(2, 7);
        tabs->setNewIcon(3, true);

        bar_order->setTimeInfo(sampleTime(BuildingProQue, 4210, 9900));
        bar_order->setTitleData(nameOf(REGRET_PORTIAL), "8 / 30");
        // 90061 seconds are one day, one hour, one minute and one second, so each unit of the time
        // text has a value to show.
        bar_time->setTimeInfo(sampleTime(TechProQue, 90061, 1020000));
        bar_exp->refreshView(62, "62%");
        bar_full->refreshView(100, "1,200 / 1,200");

        const QueueRecord records[] = {
            queue(BuildingProQue, 120, 3600, {i18n("lab_queue_create"), nameOf(REGRET_PORTIAL)}),
            queue(CureProQue, 3000, 3600, {i18n("speedup_cure")}), queue(MarchQue, 700, 900, {nameOf(FOOD)})};
        // Stacks rows from the top down: y starts at the container's height and drops by a row's
        // height plus 4 before each row is placed. In a container 300 high, rows of 60 land at
        // 236, 172 and 108.
        double y = queues->height();
        for (const QueueRecord &record : records) {
            auto row = make<TimeLBMainWidget>(record, [](const QueueRecord &) { screens().openSpeedUp({}); });
            y -= row->height() + 4;
            // Done before the row is added, because the move below gives the row away.
            row->setPosition((queues->width() - row->width()) / 2, y);
            queues->addChild(std::move(row));
        }
        lab_gold.refresh(4820);
        // Swings between a small and a large number: 4820 is not above 5000, so 1284900 follows,
        // and that is above it, so 4820 comes back. The number thus rolls both up and down.
        every(3, [this] { lab_gold.refresh(lab_gold.number() > 5000 ? 4820 : 1284900); });
        dots->setPageNum(4);
        dots->setCurPageIndex(2);
    }

private:
    static QueueRecord queue(QueueType type, std::int64_t left, std::int64_t whole,
                             std::vector<std::string> lines)
    {
        // Holds its time through a shared pointer, so the copied records in the array above go on
        // pointing to the same time.
        QueueRecord record;
        record.timeInfo = sampleTime(type, left, whole);
        record.Desc = std::move(lines);
        return record;
    }

    Part<TabBarThreeBtnLayer> tabs{this, "tabs"};
    Part<TimeLBSpeedUpAndCancelView> bar_order{this, "bar_order"};
    Part<TimeLoadingBarBase> bar_time{this, "bar_time"};
    Part<LoadingBarBase> bar_exp{this, "bar_exp"}, bar_full{this, "bar_full"};
    Part<Node> queues{this, "queues"};
    NumJump lab_gold{this, "lab_gold"};
    Part<PageSymbol> dots{this, "dots"};
};

class Rows : public LayoutNode
{
public:
    explicit Rows(Size room)
    {
        UseCSBFile("gallery_rows.csb", room);
        // Returns a callback holding its own copy of the id, so it still works after this
        // constructor has ended.
        const auto tip = [](std::int64_t id) {
            return [id] { screens().showTip(DescriptionLT::GetDes(id)); };
        };
        head->setData(nameOf(REGRET_PORTIAL), tip(REGRET_PORTIAL), true);
        // The fourth value is optional, so the menu shows entries both with a count, here 3 and
        // 120, and without one.
        menu->setItemList({{nameOf(341), "icon_castle.png", tip(341), 3},
                           {nameOf(357), "icon_food.png", tip(357)},
                           {nameOf(358), "icon_wood.png", tip(358), 120},
                           {nameOf(359), "icon_stone.png", tip(359)}},
                          nullptr, tip(REGRET_PORTIAL));
        plain->setTitleText(nameOf(270));
        title->setData({nameOf(FOOD), nameOf(WOOD), nameOf(STONE)});
        content_1->setData({"120,000", "96,400", "51,000"});
        // The empty middle text keeps the third value in its own column.
        content_2->setData({nameOf(401), "", "+8.5%"});
        mail->setData({nameOf(100), "", "12"});
        GridRow row{
            .numofLines = 4, .cellHeight = 150, .cellWidth = 150, .sinTableWidth = portraits->width()};
        // Counts up with the icons, so the four portraits get the frames for qualities 1 to 4, and
        // only the second has the flag set.
        int quality = 0;
        for (const char *icon :
             {"avatar_10001.png", "avatar_10011.png", "avatar_10021.png", "avatar_12001.png"}) {
            ++quality;
            row.data.push_back(tableRow<IconCellLayer>(
                PortraitChoice{quality, icon, getheroQualityFrame(quality, true), quality == 2, [](int) {}}));
        }
        // Handed over once all four cells are in the row, whose width was taken from this same
        // widget.
        portraits->setData(row);
    }

private:
    Part<SubTitleBase> head{this, "head"};
    Part<MenuScrollView> menu{this, "menu"};
    Part<SubTitleWidget> plain{this, "plain"};
    Part<TitleLayer> title{this, "title"};
    Part<ContentLayer> content_1{this, "content_1"}, content_2{this, "content_2"};
    Part<MailTitleLayer> mail{this, "mail"};
    Part<SingleTableCon> portraits{this, "portraits"};
};

class Texts : public LayoutNode
{
public:
    explicit Texts(Size room)
    {
        UseCSBFile("gallery_texts.csb", room);
        empty_button->setContents({DescriptionLT::GetDes(REGRET_PORTIAL),
                                   [] { screens().showTip(nameOf(REGRET_PORTIAL)); },
                                   i18n("btn_title_speedup")});
        stars->refreshView({DescriptionLT::GetDes(Peace2H), DescriptionLT::GetDes(REGRET_PORTIAL),
                            DescriptionLT::GetDes(341)});
        portrait->setPortrait(1);
        follow(*lab_time, sampleTime(BuildingProQue, 4210, 9900), "after_over");
        // Sets 30 out of at most 120 before the listener is added, so the label is filled by the
        // direct showAmount call below and by the listener from then on.
        amount.set(30, 120);
        amount.onChange([this] { showAmount(); });
        showAmount();
    }

private:
    // Reads both numbers from the controls each time, so the label keeps no count of its own that
    // could drift.
    void showAmount() { lab_count->setText(outOf(amount.count(), amount.most())); }

    CountControls amount{this};
    Part<PlayerPortrait> portrait{this, "portrait"};
    Part<Label> lab_count{this, "lab_count"}, lab_time{this, "lab_time"};
    Part<EmptyListLayer> empty_button{this, "empty_button"};
    Part<StarTextWidget> stars{this, "stars"};
};

}

Ref<Node> barsSection(Size room)
{
    return make<Bars>(room);
}

Ref<Node> rowsSection(Size room)
{
    return make<Rows>(room);
}

Ref<Node> textsSection(Size room)
{
    return make<Texts>(room);
}
