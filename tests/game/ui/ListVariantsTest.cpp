/*
 * Checks lists that refresh, page, load lazily or pass on taps, by feeding and touching them and
 * comparing the tags they hold with a string. Items are bare nodes 50 high, so positions can be
 * worked out by hand. World y grows upwards while items run down from the top, so the first item
 * has the highest y.
 */
#include "game/ui/spare/AsyncLoadListView.h"
#include "game/ui/spare/CustomerListView.h"
#include "game/ui/spare/DynamicLoadingScrollView.h"
#include "game/ui/spare/UIListViewEx.h"
#include "game/ui/spare/widgetFactory.h"
#include "phone/Hand.h"
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace
{

struct Lists : Hand {
    static Ref<Node> item(int tag)
    {
        auto node = make<Node>();
        node->setSize(100, 50);
        node->setTag(tag);
        return node;
    }
    static std::vector<Ref<Node>> items(std::initializer_list<int> tags)
    {
        std::vector<Ref<Node>> result;
        for (const int tag : tags)
            result.push_back(item(tag));
        return result;
    }
    static std::string tags(const ListView &list)
    {
        std::string text;
        for (const Ref<Node> &each : list.items())
            text += std::to_string(each->tag()) + " ";
        return text;
    }
    template <class List>
    Ref<List> shown(Ref<List> list)
    {
        scene->addChild(list);
        return list;
    }
};

}

TEST_F(Lists, KeepItemsThatFreshDataStillWants)
{
    const auto list = shown(make<CustomerListView>(Size{100, 200}));
    // One refresh: ask by id and one-based place whether an item is needed, add just those, then
    // let RemoveItems drop whatever is not in ids. Gives what was made, a bar and what the list
    // now holds.
    const auto show = [&](std::vector<std::int64_t> ids) {
        std::string made;
        for (int i = 0; i < int(ids.size()); ++i)
            if (list->CheckItemNeedCreate(ids[i], i + 1)) {
                made += std::to_string(ids[i]) + " ";
                list->pushBackCustomItem(item(int(ids[i])), ids[i], i + 1);
            }
        list->RemoveItems(ids);
        return made + "| " + tags(*list);
    };
    EXPECT_EQ(show({1, 2, 3}), "1 2 3 | 1 2 3 ");
    EXPECT_EQ(show({3, 4, 1}), "4 | 3 4 1 ");
    EXPECT_EQ(list->content().height(), 150);
    // In the 200 high list 3 lies at 150 to 200 and 4 at 100 to 150, so 125 selects 4. The second
    // removal finds nothing selected and takes nothing.
    tap({50, 125});
    list->removeSelectedOneItem();
    list->removeSelectedOneItem();
    EXPECT_EQ(tags(*list), "3 1 ");
    list->RemoveItems({});
    EXPECT_EQ(tags(*list), "");
}

TEST_F(Lists, LoadTheNextPageWhenPulledPastAnEnd)
{
    const auto list = shown(make<DynamicLoadingScrollView>(Size{100, 100}, 2));
    std::string asked;
    list->addTopEventListener([&](std::optional<int> tag) {
        asked += tag ? std::to_string(*tag) : "none";
        list->insertItemToTop(items({9, 8}));
    });
    drag({{50, 50}, {50, 10}});
    EXPECT_EQ(asked, "none");
    list->initWithItem(items({1, 2, 10, 11, 12, 13}));
    EXPECT_EQ(tags(*list), "10 11 12 13 ");
    // Asks with the tag of the first item, 10. Since 9 and then 8 go in at the top, they read 8 9,
    // and 12 and 13 drop out at the far end.
    drag({{50, 80}, {50, 10}});
    advance(0.5);
    EXPECT_EQ(asked, "none10");
    EXPECT_EQ(tags(*list), "8 9 10 11 ");
    EXPECT_EQ(list->getItemByTag(10)->worldPoint({0, 50}).y, 100) << "what was seen stayed";
    list->insertItemToBottom(items({14}), false);
    EXPECT_EQ(tags(*list), "8 9 10 11 14 ");
}

TEST_F(Lists, LoadItemsAsTheyComeNear)
{
    const auto list = shown(make<AsyncLoadListView>(Size{100, 100}));
    int asked = 0;
    const auto give = [&asked](int tag) {
        ++asked;
        return tag >= 1 && tag <= 100 ? item(tag) : nullptr;
    };
    list->setCountListener([] { return 100; });
    list->setInitListener(give);
    list->setBeforeListener([&](int tag) { return give(tag - 1); });
    list->setBehindListener([&](int tag) { return give(tag + 1); });
    list->reload();
    EXPECT_EQ(tags(*list), "1 2 3 4 5 ");
    // Twenty steps of at most 90 make 1800, or 36 items; within keeps the offset in range as the
    // content changes.
    for (int i = 0; i < 20; ++i) {
        list->setOffset(list->within(list->offset() + Vec2{0, 90}));
        advance(0.3);
    }
    EXPECT_GT(list->items().front()->tag(), 20);
    EXPECT_LE(list->items().size(), 9u);
    list->jumpToTop();
    advance(0.3);
    EXPECT_LT(asked, 200);
}

TEST_F(Lists, TellARowThatItWasTapped)
{
    struct Row : Node, UIListViewEx::TapListener {
        void listenerHandler(UIListViewEx &, std::string_view tag, Vec2) override { log += tag; }
        std::string log;
    };
    const auto list = shown(make<UIListViewEx>(Size{100, 300}));
    list->setRowHeight(50);
    std::string filled;
    // Fill indices start at 1 but cell() starts at 0. Rows of 50 in a height of 300 mean that six
    // of the 100 are filled.
    list->setDelegateClass({[] { return 100; },
                            [](int) {
                                auto row = make<Row>();
                                row->setSize(100, 50);
                                return row;
                            },
                            [&](Node &, int index) { filled += std::to_string(index) + " "; }, nullptr});
    EXPECT_EQ(filled, "1 2 3 4 5 6 ");
    filled.clear();
    list->UpdateOneItemByIndex(3);
    list->UpdateOneItemByIndex(50);
    EXPECT_EQ(filled, "3 ");
    // The second row covers 200 to 250, so 220 falls on cell(1).
    tap({50, 220});
    EXPECT_EQ(static_cast<Row *>(list->cell(1))->log, "Clicked");
    EXPECT_EQ(static_cast<Row *>(list->cell(0))->log, "");
}

TEST_F(Lists, ComeReadyFromTheFactory)
{
    const auto scroll = shown(newScrollView({.viewRect = {0, 0, 100, 80}, .innerSize = {100, 200}}));
    EXPECT_EQ(scroll->offset().y, scroll->leastOffset().y) << "it shows its top";
    const auto list = shown(newListView({.viewRect = {10, 20, 100, 80}}));
    // The list's top is at 20 + 80 = 100, so an item 50 high has its lower edge at 50.
    list->addItem(item(1));
    EXPECT_EQ(list->items().front()->worldBox().y, 50) << "items begin at the top";
}
