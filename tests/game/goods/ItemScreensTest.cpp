/*
 * Shows rows, windows and pages that use, sell or hand out goods, taps them as a player would, and
 * checks the texts, the windows and the messages that would go to the server. ItemScreens builds
 * the scene with a sample player. A typical test puts a record into a single row with show(),
 * opens its window with tapRow() and reads the order with sentLast(); others open whole pages or
 * let gains fly. Time is advanced by hand, and much depends on it: windows need a moment to open,
 * a price must have been seen, and waits run out. Two tests at the end check how prizes are laid
 * out.
 */
#include "engine/draw/Pictures.h"
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "engine/widget/ScrollView.h"
#include "engine/widget/Slider.h"
#include "game/app/features.h"
#include "game/app/gallery/sampleHeroes.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/events.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
#include "game/core/global.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/NumberText.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/goods/ItemMgr.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/TimeQueueMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/shops/VIPLT.h"
#include "game/rules/troops/TroopLT.h"
#include "game/samples/shopMessages.h"
#include "game/screens/alliance/shop/AllianceShopBuyLayer.h"
#include "game/screens/boosts/BuffItemController.h"
#include "game/screens/goods/ItemAndResFlight.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/screens/goods/ItemsCell.h"
#include "game/screens/goods/PrizeRows.h"
#include "game/screens/goods/PropGetController.h"
#include "game/screens/goods/PropWindow.h"
#include "game/screens/goods/ResourceGetController.h"
#include "game/screens/goods/ResourceItemCell.h"
#include "game/screens/goods/UseItemsController.h"
#include "game/screens/goods/goodsPages.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/shops/selling.h"
#include "game/screens/tasks/tasksPages.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/TableViewController.h"
#include "proto/AllianceShopPB.pb.h"
#include "proto/BuffPB.pb.h"
#include "proto/BuildPB.pb.h"
#include "proto/ShopPB.pb.h"
#include "proto/StoreHouse.pb.h"
#include "proto/TimeInfoPB.pb.h"
#include "support/PageTest.h"
#include <algorithm>
#include <memory>
#include <string>
#include <tuple>
#include <vector>

namespace
{
// A player with goods and 4,820 gold; the test sees what is sent.
struct ItemScreens : PageTest {
    ItemScreens()
    {
        for (const char *sheet : {"ui", "icons", "items", "main"})
            pictures().load(sheet);
        installScreens();
        becomeSamplePlayer();
        scene->addChild(pages);
        listen();
    }

    // The latest message, if it is this one.
    template <class Request>
    Request sentLast(int module, int action)
    {
        Request request;
        // A wrong message doesn't end the test: the failure is noted and an empty request
        // returned, whose fields then fail the caller's checks as well.
        if (sent.empty() || sent.back().Cmd() != module || sent.back().Action() != action)
            ADD_FAILURE() << "something else was sent, or nothing";
        else
            EXPECT_TRUE(request.ParseFromString(std::string(sent.back().ReadBinary())));
        // Forgets what was sent, so that the next check sees just what comes after it.
        sent.clear();
        svrconn().close(); // and with the line the wait
        advance(1);
        return request;
    }
    template <class Row, class Record>
    void show(const Record &record)
    {
        // One row at a time: the former one leaves the scene, so names looked up afterwards belong
        // to the new record.
        if (row)
            row->removeFromParent();
        auto cell = make<Row>();
        cell->setData(record);
        scene->addChild(cell);
        row = cell;
    }
    template <class Cell>
    std::vector<Node *> cells()
    {
        // Finds cells of derived classes too, in the order in which the scene is walked. The
        // pointers don't keep the nodes alive; whoever lets time pass has to hold a Ref.
        std::vector<Node *> found;
        scene->forEach([&](Node &node) {
            if (dynamic_cast<Cell *>(&node))
                found.push_back(&node);
        });
        return found;
    }
    void tapRow()
    {
        // Looks for the button inside the row, not in the whole scene, and then gives a window
        // time to open.
        tap(*row->find("btn_buy_new"));
        advance(0.8);
    }

    Ref<UINavigationController> pages = make<UINavigationController>();
    // The row shown last, empty until the first show().
    Ref<Node> row;
};

ShopGoods onSale(int goods)
{
    // A copy that a test may change without touching the table. The number has to be in the table,
    // since the result isn't checked for null.
    return *ShopLT::GetGoods(goods);
}
}

TEST_F(ItemScreens, LetThePlayerChooseHowMany)
{
    std::int64_t chosen = 0;
    make<ResourceUseLayer>(
        ResourceUseLayer::Contents{.itemId = Food50K,
                                   .buyType = ResourceUseLayer::Use,
                                   .count = 7,
                                   .maxNum = 7,
                                   .callback = [&](std::int64_t count) { chosen = count; }})
        ->open();
    advance(0.8);
    // The slider rounds down: 50 % of 7 is 3.5 and gives 3, 58 % is 4.06 and gives 4. At 0 there
    // is nothing to use, so the button is off.
    for (const auto &[percent, shown] : {std::pair{50, "3/7"}, {58, "4/7"}, {100, "7/7"}, {0, "0/7"}}) {
        node<Slider>("slider_train_num").slideTo(percent);
        EXPECT_EQ(text("lab_num"), shown);
        EXPECT_EQ(enabled("btn_use"), percent > 0);
    }
    tap("btn_down");
    EXPECT_EQ(text("lab_num"), "0/7");
    // One tap more than there are pieces, to see that the amount stops at 7; the tap on btn_down
    // above did the same at 0.
    for (int i = 0; i < 8; ++i)
        tap("btn_up");
    EXPECT_EQ(text("lab_num"), "7/7");
    tap("btn_down");
    tap("btn_use");
    EXPECT_EQ(chosen, 6);
    EXPECT_FALSE(shows("btn_use"));
}

TEST_F(ItemScreens, UseWhatThePlayerHasAndBuyTheRest)
{
    // 3 packages of food in the bag.
    show<ResourceItemCell>(ResourceItemRow{.goods = onSale(120036), .itemType = FOOD});
    tapRow();
    tap("btn_use");
    const auto use = sentLast<tutorial::UsePB>(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT);
    // What is in the bag is used under the number of the item; what must be bought goes by the
    // number of the goods, with a mark to use it at once.
    EXPECT_EQ(use.useid(), Food50K);
    EXPECT_EQ(use.count(), 1);

    // None of these; the gold pays for one.
    show<ResourceItemCell>(ResourceItemRow{.goods = onSale(120037), .itemType = FOOD});
    tapRow();
    tap("btn_use");
    const auto buy = sentLast<tutorial::ShopPB>(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY);
    EXPECT_EQ(buy.shopid(), 120037);
    EXPECT_TRUE(buy.use());

    // Too dear.
    show<ResourceItemCell>(ResourceItemRow{.goods = onSale(120039), .itemType = FOOD});
    tapRow();
    // The order is never sent; an error window comes instead.
    EXPECT_TRUE(sent.empty());
    EXPECT_EQ(text("lab_title"), i18n("tip_error_title"));
}

TEST_F(ItemScreens, TellWhereThingsAreUsedThatTheBagCantUse)
{
    for (const auto &[item, place] :
         {std::pair{CARRIER_PIGEON, "lab_redAndhomer_homer_tip"}, {Red_Count, "lab_redAndhomer_red_tip"}}) {
        show<ItemsCell>(ItemsRow{.item = {item, 1}});
        tapRow();
        EXPECT_EQ(text("lab_tip"), i18n(place));
        // Taken away by hand, so that the next text is read from the next window.
        foremostWindow()->removeFromParent();
    }
    EXPECT_TRUE(sent.empty());
}

TEST_F(ItemScreens, OfferNoMoreThanDoesAnything)
{
    constexpr int Points = VipExp100;
    const ObjectId hero{Corvin, 90};
    SampleHero{.id = hero, .lv = 1}.give();
    // Far more books than the hero can read, so the bag isn't what limits the amount.
    itemMgr().AddItem(HeroExp200K, 5000);
    const std::int64_t books = heroMgr().GetHeroItemByID(hero)->itemsTo(HeroLogic::levelCap(), HeroExp200K);
    // The case says something only if the hero needs more than one book and far fewer than he has.
    ASSERT_GT(books, 1);
    ASSERT_LT(books, 100);
    show<ResourceItemCell>(ResourceItemRow{.goods = onSale(127103), .heroid = hero});
    tapRow();
    EXPECT_TRUE(text("lab_num").ends_with("/" + std::to_string(books)));
    tap("btn_close");

    // Adds just what is missing to the highest level, whatever level the sample player has.
    itemMgr().AddItem(VIP_LV, VIPLT::GetMaxLv() - playerMgr().GetGoodsCount(VIP_LV));
    itemMgr().AddItem(Points, 3);
    sent.clear();
    show<ItemsCell>(ItemsRow{.item = {{Points, 0}, 3}});
    tapRow();
    // At the highest level the points would do nothing, so a hint comes instead of a window and
    // nothing is sent.
    EXPECT_TRUE(labelWith(i18n("vip_lv_max_tip")));
    EXPECT_TRUE(sent.empty() && !shows("btn_use"));
}

TEST_F(ItemScreens, SellNothingThatIsOfNoUseInAnyShop)
{
    constexpr std::tuple<const char *, int, const char *> cases[] = {
        {"shops_goblin", 19, "vip_lv_max_tip"},
        {"alliance_shop_medals", 0, "troop_lv_max_tip"},
        {"shops_tokens", 1, "troop_lv_max_tip"}, // below the title of their grade
    };
    for (const auto &[page, place, why] : cases) {
        open(page);
        // Pays for what is sold for these tokens, so that a lack of them isn't the reason for a
        // refusal.
        itemMgr().AddItem(ShopLT::GetGoods(136100)->Cond.front().id, 5);
        itemMgr().AddItem(VIP_LV, VIPLT::GetMaxLv() - playerMgr().GetGoodsCount(VIP_LV));
        tutorial::StoreItemPB troop;
        troop.mutable_objectid()->set_objectid(Militia);
        troop.mutable_troopdata()->set_lv(TroopLT::GetTroopTopLv(Militia));
        barracksMgr().updateTroopLv(troop);

        auto &list = node<TableViewController>("list");
        // The page was opened before the levels were raised, so its rows have to be filled again.
        list.refreshWithLine();
        // The row is brought into view first, since the cell is used below without asking whether
        // it exists.
        list.tableView().showRow(place);
        advance(1);
        press(*list.getCellAtIndex(place)->find("btn_exchange"));
        EXPECT_TRUE(labelWith(i18n(why))) << page;
        // The reason has to come in place of the choice of an amount, not beside it.
        EXPECT_FALSE(shows("lab_num")) << page;
    }
}

TEST_F(ItemScreens, SellAnAllyNoMorePointsThanLeadToTheLastLevel)
{
    constexpr int Points = 121016; // 300 a piece; his loyalty pays for three
    open("alliance_shop_loyalty");
    tutorial::AllianceShopPB shop;
    write(*shop.add_shopitemlist(), {Points, 5});
    serverSays(CMD_ALLIANCE_MODULE, STC_REQUEST_ALIIANCE_SHOP_BACK, shop);
    const int level = VIPLT::GetMaxLv() - 1;
    itemMgr().AddItem(VIP_LV, level - playerMgr().GetGoodsCount(VIP_LV));
    // Leaves 500 points to the last level. Two pieces of 300 cover that, so the window offers two,
    // although the loyalty pays for three and the shop has five.
    itemMgr().AddItem(VIP_EXP, VIPLT::GetEXP(level) - 500 - playerMgr().GetGoodsCount(VIP_EXP));
    make<AllianceShopBuyLayer>(AllianceOffer::forLoyalty(Points))->open();
    EXPECT_EQ(text("lab_num"), "1/2");
}

TEST_F(ItemScreens, TakeNoSecondTapWhereAPriceHasComeInstead)
{
    show<ResourceItemCell>(ResourceItemRow{.goods = onSale(120036), .itemType = FOOD}); // in the bag
    const Vec2 finger = row->find("btn_buy_new")->worldBox().center();
    stage().touch(TouchPhase::Began, 0, finger);
    // The same row gets other goods while the finger is down, as when an answer comes in between.
    // What was free to use now costs gold.
    static_cast<ResourceItemCell &>(*row).setData({.goods = onSale(120037), .itemType = FOOD}); // not there
    stage().touch(TouchPhase::Ended, 0, finger);
    // The first tap comes right after the price and must do nothing. A second later the price has
    // been on view long enough, and the same tap opens the window.
    for (const bool isSeen : {false, true}) {
        tapAt(finger);
        advance(1);
        EXPECT_EQ(shows("btn_use"), isSeen);
    }
}

TEST_F(ItemScreens, HastenNoFurtherThanTheEnd)
{
    const auto time = cityMgr().GetQueueOrders(BuildingProQue).front().timeInfo; // 9,900 s
    // Tells the limit that the window offers. A window without a number stands for a single piece,
    // and no window at all means that the tap needed no choice.
    const auto most = [&](const UseItemRow &record) {
        show<UseItemCell>(record);
        tapRow();
        if (!shows("btn_use"))
            return std::string("no choice");
        const std::string count = shows("lab_num") ? text("lab_num") : "1/1";
        tap("btn_close");
        return count;
    };
    // 9,900 seconds are 2.75 hours, so the third hour is needed though not used up. In pieces of
    // 15 minutes they are exactly 11.
    EXPECT_EQ(most({.item = {SpeedUp1H, 3}, .timeInfo = time}), "1/3") << "3 of an hour are needed";
    EXPECT_EQ(most({.goods = onSale(120016), .timeInfo = time}), "1/11") << "12 of 15 minutes in the bag";
    const auto warns = [&] {
        // The text is compared just as far as the tens of minutes, because the time runs on while
        // the windows open and close.
        return row->find<Label>("lab_detail")->text().starts_with("More than you need: only 02:4");
    };
    EXPECT_FALSE(warns());
    EXPECT_EQ(most({.goods = onSale(120018), .timeInfo = time}), "1/1") << "8 hours for less than 3";
    EXPECT_TRUE(warns());
    EXPECT_EQ(most({.item = {SpeedUp3H, 1}, .timeInfo = time}), "no choice")
        << "the only one is used at once";
    // With no window to confirm, the tap itself must have sent the order.
    const auto order = sentLast<tutorial::SpeedUpPB>(CMD_TIMEUPDATE_MODULE, CTS_TIME_SPEED_UP);
    EXPECT_EQ(order.timeinfo().timeid(), time->timeID);
    EXPECT_EQ(order.speeditem().objectid(), SpeedUp3H);
    EXPECT_EQ(order.count(), 1);
}

TEST_F(ItemScreens, FollowTheTimeThatTheyMakeShorter)
{
    const auto time = cityMgr().GetQueueOrders(BuildingProQue).front().timeInfo;
    screens().openSpeedUp(time);
    advance(0.1);
    ASSERT_EQ(gNavigationController()->GetLayerLength(), 1);

    // Another object with the same id and queue takes the place of the time that the page was
    // opened with. The page has to follow the id; if it kept to the old object, it would still
    // wait for hours.
    TimeInfo shorter(5);
    shorter.timeID = time->timeID;
    shorter.queueCate = BuildingProQue;
    cityMgr().UpdateTimeQueue(shorter);
    advance(1);
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 1);
    EXPECT_TRUE(enabled("btn_buy_new")) << "VIPs finish it for nothing";

    // Seven seconds after the change the five are over, and the page closes by itself.
    advance(6);
    EXPECT_EQ(gNavigationController()->GetLayerLength(), 0) << "it is over";
}

TEST_F(ItemScreens, SellNothingForATimeThatHasPassedMeanwhile)
{
    const auto time = cityMgr().GetQueueOrders(BuildingProQue).front().timeInfo; // 9,900 s
    show<UseItemCell>(UseItemRow{.goods = onSale(120016), .timeInfo = time});
    tapRow();
    dynamic_cast<Slider &>(node("slider_train_num")).slideTo(100);
    EXPECT_EQ(text("lab_num"), "11/11");
    // The clock jumps on by 9,000 of the 9,900 seconds. The window is open with 11 chosen and has
    // to lower both the choice and the limit to the one piece that 900 seconds still need.
    scheduler().setUnixTime(scheduler().unixTime() + 9000);
    advance(1);
    EXPECT_EQ(text("lab_num"), "1/1") << "15 minutes are left";
    // Now nothing is left to hasten, so the window goes away and can't sell.
    scheduler().setUnixTime(scheduler().unixTime() + 900);
    advance(1);
    EXPECT_FALSE(shows("btn_use"));
}

TEST_F(ItemScreens, SayHowManyPiecesAreSoldTogether)
{
    itemMgr().AddItem({PrisonPlan, 0}, 7);
    // Counted after the gift, since the sample player may have had some before. The label counts
    // single pieces, also beside a pack of ten.
    const std::int64_t owned = std::int64_t(bagMgr().GetCountByOID(PrisonPlan));
    const std::string name = DescriptionLT::GetName(PrisonPlan);
    for (const auto &[goods, shown] : {std::pair{126500, name}, {126501, name + " x10"}}) {
        show<ItemsCell>(ItemsRow{.goods = *ShopLT::GetGoods(goods)});
        EXPECT_EQ(row->find<Label>("lab_desc")->text(), shown);
        EXPECT_EQ(row->find<Label>("lab_own")->text(), i18n("items_own") + ": " + std::to_string(owned));
    }
    // The row is still the pack of ten from the last round; its window has to name the ten as
    // well.
    tapRow();
    EXPECT_EQ(text("lab_desc"), name + " x10");
    tap("btn_close");

    // The window for an amount is opened from a shop's list here, not from a row, and must name
    // the ten too.
    const ShopGoods bundles = onSale(126022);
    tutorial::ShopPB goblin;
    goblin.set_managerid(GOBLIN_SHOP_ITEM);
    addGoods(goblin, bundles, 0);
    shopMgr().ReqShopInfo(GOBLIN_SHOP_ITEM);
    serverSays(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, goblin);
    chooseAmountAndBuy(GOBLIN_SHOP_ITEM, bundles.Index);
    EXPECT_EQ(text("lab_desc"), DescriptionLT::GetName(bundles.Result.front().key) + " x10");
}

// Whoever has the game of another build pays for what the host sells by now, under a number of before or a
// new one.
TEST_F(ItemScreens, NameWhatTheServerSells)
{
    tutorial::ShopPB shop;
    shop.set_managerid(SHOP_ITEM);
    // The first number is in the client's own table with other contents, the second isn't. In both
    // cases the name has to come from what the server sent.
    for (const int number : {120001, 120199}) {
        ShopGoods box = onSale(120001); // VIP for a week
        box.Index = number;
        box.Result = {{SmallGemBox, 1}};
        addGoods(shop, box, 0);
    }
    shopMgr().ReqShopInfo(SHOP_ITEM);
    serverSays(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, shop);
    for (const ShopGoods &goods : shopMgr().GetShopInfo(SHOP_ITEM)) {
        show<ItemsCell>(ItemsRow{.goods = goods});
        EXPECT_EQ(row->find<Label>("lab_desc")->text(), DescriptionLT::GetName(SmallGemBox)) << goods.Index;
        tapRow();
        EXPECT_EQ(text("lab_desc"), DescriptionLT::GetName(SmallGemBox));
        tap("btn_close");
    }

    // So do the pages that sell more of one thing.
    shop.set_managerid(VIP_ACTIVITY_SHOP_ITEM);
    // The same message serves for another shop, with the first goods under a number of that shop.
    shop.mutable_shopitem(0)->set_shopid(127251);
    shopMgr().ReqShopInfo(VIP_ACTIVITY_SHOP_ITEM);
    openGetMore(VIP_ACTIVITY_SHOP_ITEM);
    serverSays(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, shop);
    advance(1);
    EXPECT_EQ(node<TableViewController>("list").getCellAtIndex(1)->find<Label>("lab_desc")->text(),
              DescriptionLT::GetName(SmallGemBox));
}

TEST_F(ItemScreens, LeaveATimeThatEndedUnderAnotherPage)
{
    auto time = std::make_shared<TimeInfo>(3);
    time->queueCate = BuildingProQue;
    pages->pushViewController(make<UseItemsController>(time));
    pages->pushViewController(make<SimpleControllerBase>());
    // The time ends after 3 seconds, while the upper page covers its page. That page has to remove
    // itself from below and leave the one on top alone.
    advance(5);
    EXPECT_EQ(pages->GetLayerLength(), 1) << "only what lay over it";
}

TEST_F(ItemScreens, AskBeforeABoostTakesThePlaceOfAnother)
{
    struct Case {
        const char *name;
        std::int64_t item;
        bool asks;
    };
    // Called for its effect: the manager has to be there before the server's message about the
    // boosts arrives.
    buffMgr();
    tutorial::BuffPropertyListPB running;
    // Two boosts are running, and the items below either add to one of them or would replace it.
    for (const auto &[bonus, share] : {std::pair{431, 0.3}, {455, 1.0}}) {
        auto &boost = *running.add_bufflist();
        boost.set_bufftype(int(BT_Personal));
        boost.mutable_timeinfo()->set_remaining(3600);
        auto &addition = *boost.add_addproperty();
        addition.set_addpropertyid(bonus);
        addition.set_value(share);
    }
    serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, running);
    for (const Case &c : {Case{"food, of another strength", MasterCook4D, true},
                          {"food, which adds up", FieldKitchen7D, false},
                          {"peace, which adds up", Peace2H, false}}) {
        SCOPED_TRACE(c.name);
        show<ItemsCell>(ItemsRow{.item = {c.item, 1}});
        advance(1); // he reads what it is
        tapRow();
        // A use that needs a question is held back until the answer. The others are sent with the
        // tap on the row itself.
        EXPECT_EQ(sent.empty(), c.asks);
        if (c.asks)
            tap("btn_left"); // "OK"
        // Asked or not, in the end the same request goes out for the item.
        EXPECT_EQ(sentLast<tutorial::UsePB>(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT).useid(), c.item);
    }

    ShopGoods other = onSale(120036);
    // Only the contents are exchanged, so the boost is sold at the price of goods 120036.
    other.Result = {{MasterCook4D, 1}};
    show<BuffItemCell>(other);
    advance(1.1); // he reads the price
    tapRow();
    EXPECT_EQ(node<Button>("btn_left").picture()->name, "btn_gold.png") << "it is bought with this tap";
}

TEST_F(ItemScreens, ListWhatAPackHolds)
{
    ShopGoods pack = onSale(120036);
    pack.Result = {{FOOD, 100}, {WOOD, 50, 0.5}, {SpeedUp1M, 2}};
    const ItemsRow record{.goods = pack};
    // Two of the three rewards get a row. The wood comes with a chance of 0.5 and gets none.
    EXPECT_EQ(record.height(), GoodsRow::Height + 2 * RewardItemCell::Height) << "the wood isn't sure";
    show<ItemsCell>(record);
    EXPECT_EQ(row->height(), record.height());
    // The same cell is filled again, as a list does with its cells. It has to shrink and drop the
    // rows of the pack, or they would lie over its neighbours.
    static_cast<ItemsCell &>(*row).setData({.goods = onSale(120036)});
    EXPECT_EQ(row->height(), GoodsRow::Height);
    EXPECT_FALSE(shows("lab_val"));
}

TEST_F(ItemScreens, AFragmentFillsItsFrameAndKeepsItsMarkThere)
{
    for (const Ref<ItemCellLayer> &cell :
         {make<ItemCellLayer>(Reward{PrincessFragment, 1}),
          Ref<ItemCellLayer>(make<TaskItemcell>(Reward{PrincessFragment, 1}))}) {
        scene->addChild(cell);
        const Rect frame = cell->part("img_frame").worldBox(), mark = cell->part("img_debris").worldBox();
        // The upper left corner of the mark, as y grows upwards. It has to lie within the frame.
        EXPECT_TRUE(frame.contains({mark.x, mark.y + mark.height}));
        // Measured at the lower edges: the picture may start at most a tenth of the frame's height
        // above the bottom.
        EXPECT_LT(cell->part("img_icon").worldBox().y - frame.y, 0.1 * frame.height) << "its shoulders float";
    }
}

TEST_F(ItemScreens, GetAPropForAnAction)
{
    int used = 0, bought = 0;
    // The window chooses between the two: useCallback runs when the prop is in the bag, funUse
    // when it has to be bought.
    const PropWindow::Prop prop{
        .objID = TOWN_PORTIAL, .useCallback = [&] { ++used; }, .funUse = [&] { ++bought; }};
    const auto act = [&] {
        make<PropWindow>(prop)->open();
        advance(1.1); // he reads its price
        return Ref<Node>(&node("btn_use"));
    };
    act();
    EXPECT_TRUE(node<Label>("lab_gold").layout().shownText().ends_with(i18n("items_buy_and_use")));
    tap("btn_use");
    EXPECT_EQ(bought, 1);
    act();
    // No event tells the window of this, so it has to look into the bag when the button is tapped
    // and not rely on what it saw when it opened.
    itemMgr().AddItem(TOWN_PORTIAL, 1); // got elsewhere, while the window is open
    tap("btn_use");
    EXPECT_EQ(used, 1);
    act();
    itemMgr().AddItem(TOWN_PORTIAL, -1);
    // This time the bag tells of the change. The window was opened for a prop that was owned, so
    // it closes rather than turn into a purchase.
    bagMgr().dispatchIDEvent(TOWN_PORTIAL);
    EXPECT_FALSE(shows("btn_use")) << "it would take gold, and names no price";
}

TEST_F(ItemScreens, LetGainsFlyOneAfterTheOther)
{
    global().gameStatus = gameStatusEnum::Home;
    for (const int resource : {FOOD, WOOD, STONE})
        screens().showGains({{resource, 300, int(ResourceGet)}}); // each in a notice of its own
    advance(0.3);
    // The three notices make cells at once, but those that wait their turn have no size yet.
    // Counting the cells alone would show nothing.
    EXPECT_EQ(
        std::ranges::count_if(cells<FlyItemCellLayer>(), [](Node *cell) { return cell->scale().x > 0; }), 1);
}

TEST_F(ItemScreens, ShowTheStoresWhileSomethingFliesThere)
{
    open("home");
    global().gameStatus = gameStatusEnum::Home;
    pushPage(HeroListPage);
    // Pages below may have such labels of their own, so the test looks for one more than before.
    const std::size_t before = all("lab_food").size();
    screens().showGains({{FOOD, 300, int(ResourceGet)}});
    advance(0.7);
    EXPECT_EQ(all("lab_food").size(), before + 1);
    pushPage(ShopBagPage);
    advance(0.1);
    // The stores must go while another page covers the flight, and come back when that page is
    // left.
    EXPECT_EQ(all("lab_food").size(), before) << "they lie over the next page";
    gNavigationController()->popViewController();
    advance(0.1);
    EXPECT_EQ(all("lab_food").size(), before + 1);
    advance(2);
    // Once the flight is over, the bar isn't needed any longer.
    EXPECT_EQ(all("lab_food").size(), before);
}

TEST_F(ItemScreens, LetFoodFlyToTheTabThatCountsIt)
{
    open("home");
    global().gameStatus = gameStatusEnum::Home;
    pushPage(ResourceGetPage, objectCateID(WOOD));
    const std::size_t before = all("lab_food").size();
    screens().showGains({{FOOD, 300, int(ResourceGet)}});
    ASSERT_TRUE(waitUntil([this] { return !cells<FlyItemCellLayer>().empty(); }));
    // Held by a Ref, because the cell may leave the scene once it has landed, and its place is
    // read after that.
    const Ref<Node> food(cells<FlyItemCellLayer>().front());
    ASSERT_TRUE(waitUntil([&] { return !food->isVisible(); }));
    // The page was opened for wood, yet the food has to find its own tab, and no bar with the
    // stores may appear on top of it.
    EXPECT_TRUE(node("img_resource_4").worldBox().contains(food->position()));
    EXPECT_EQ(all("lab_food").size(), before) << "the stores hide the tabs";
}

TEST_F(ItemScreens, LetThingsFlyToABagThatHidesNoButton)
{
    open("home");
    global().gameStatus = gameStatusEnum::Home;
    pushPage(HeroesPage);
    screens().showGains({{RELIVE, 1, int(TaskSys)}});
    ASSERT_TRUE(waitUntil([this] { return !cells<FlyItemCellLayer>().empty(); }));
    const Ref<Node> feather(cells<FlyItemCellLayer>().front());
    ASSERT_TRUE(waitUntil([&] { return !feather->isVisible(); }));
    // Goes through what can be touched at this moment. The place where the thing lands may not lie
    // on any button, or the bag would cover it.
    for (const Stage::Target &target : stage().targets())
        if (dynamic_cast<Button *>(target.node))
            EXPECT_FALSE(target.place.contains(feather->position())) << target.node->name();
}

TEST_F(ItemScreens, CountWhatIsClaimedAsItLands)
{
    open("home");
    global().gameStatus = gameStatusEnum::Home;
    pushPage(TasksPage);
    const std::size_t before = all("lab_food").size();
    for (const int claimed : {20'000, 10'000}) { // one after the other
        screens().showGains({{FOOD, claimed, int(TaskSys)}});
        advance(0.4);
    }
    std::vector<std::string> seen;
    // Looks at the bar twenty times a second while it is there and notes a text just when it
    // differs from the one before. What remains is the series of sums the player saw.
    for (; all("lab_food").size() > before; advance(0.05))
        if (const std::string food = text(*all("lab_food").back()); seen.empty() || seen.back() != food)
            seen.push_back(food);
    std::vector<std::string> sums;
    // The player's count is the final one and the bar runs behind it: less 30,000 while both fly,
    // less 10,000 when the first has landed, then in full.
    for (const int stillFlying : {30'000, 10'000, 0})
        sums.push_back(convertNumberWithUnit(double(playerMgr().GetGoodsCount(FOOD) - stillFlying)));
    EXPECT_EQ(seen, sums);
}

// The food comes in a notice of its own, and would fly unseen behind the window.
TEST_F(ItemScreens, ShowAllThatALetterBroughtAndThenLetTheFoodFly)
{
    global().gameStatus = gameStatusEnum::Home;
    screens().showGains({{FOOD, 2000, int(ResourceGet)}});
    screens().showGains({{GOLD, 100}, {SENIOR_PORTIAL, 1}});
    advance(3);
    // The window also lists the food that was announced before it, and until it is closed nothing
    // flies.
    EXPECT_EQ(cells<GetItemCellLayer>().size(), 3u);
    EXPECT_TRUE(cells<FlyItemCellLayer>().empty());

    tapAt(cells<GetItemCellLayer>().front()->worldBox().center());
    advance(0.6);
    EXPECT_TRUE(cells<GetItemCellLayer>().empty());
    // Just the food flies now; the gold and the other thing were already seen in the window.
    EXPECT_EQ(cells<FlyItemCellLayer>().size(), 1u);
}

TEST_F(ItemScreens, TellTheNamesOfManyGainsWhenTapped)
{
    global().gameStatus = gameStatusEnum::Home;
    // Nine notices, one for each thing, to fill the window with more than a few cells.
    for (const int thing : std::initializer_list<int>{GOLD, FOOD, WOOD, STONE, ORE, SILVER, SENIOR_PORTIAL,
                                                      SpeedUp1H, SpeedUp15M})
        screens().showGains({{thing, 100}});
    advance(3);
    tap(*cells<GetItemCellLayer>().front()->find("img_bg"));
    EXPECT_TRUE(shows("unLockLayer")) << "a thing says what it is";
    // A corner away from the things, so this tap closes the explanation and doesn't open another.
    tapAt({20, 20});
    EXPECT_FALSE(shows("unLockLayer")) << "on the page below";
}

TEST_F(ItemScreens, AskTheFullPriceOnceAnActivityIsOver)
{
    open("shop");
    tutorial::LimitActivityListPB activities;
    auto &sale = *activities.add_data();
    sale.set_id(int(ActivitiesType::Get_Consume));
    // Half the price, from ten seconds ago until ten seconds from now.
    sale.set_result(-0.5);
    sale.set_begintime(activityMgr().getServerTimeStr(-10));
    sale.set_endtime(activityMgr().getServerTimeStr(10));
    serverSays(CMD_CITY_MODULE, STC_REQUEST_LIMIT_ACTIVITY_BACK, activities);
    advance(2);
    Node &goods = *node<TableViewController>("list").getCellAtIndex(0);
    const auto price = [&] { return goods.find<Label>("lab_gold_new")->text(); };
    const std::string onSale = price();
    tap(*goods.find("btn_buy_new"));
    advance(1);
    EXPECT_TRUE(shows("btn_use"));
    // 15 seconds have passed since the activity began to count, five more than it had left. The
    // row must show its new price without being opened again.
    advance(12);
    EXPECT_NE(price(), onSale);
    // A window that was open over the end of the activity must not sell for what it showed.
    EXPECT_FALSE(shows("btn_use")) << "with the old price";
}

TEST(Prizes, StandInTheMiddleAlsoInTheLastRow)
{
    const auto places = [](int count) {
        std::vector<double> all;
        for (int prize = 0; prize < count; ++prize)
            all.push_back(PrizeRows(count, {300, 300}).placeOf(prize).x);
        return all;
    };
    EXPECT_EQ(places(3), (std::vector<double>{50, 150, 250}));
    // Three columns of 100 in a width of 300 have their middles at 50, 150 and 250. The two left
    // over in the last row move to 100 and 200, so they stand in the middle as well.
    EXPECT_EQ(places(5), (std::vector<double>{50, 150, 250, 100, 200}));
    EXPECT_EQ(places(9), (std::vector<double>{50, 150, 250, 50, 150, 250, 50, 150, 250}));
}

// A ribbon lies right below them.
TEST(Prizes, AreAllInViewUpToADozen)
{
    ScrollView view;
    view.setSize(400, 350);
    // From none to one more than a dozen: with 12 the content still fits into the height of 350,
    // with the 13th it has to scroll.
    for (int count = 0; count <= 13; ++count) {
        PrizeRows(count, view.size()).prepare(view);
        EXPECT_EQ(view.content().height() > view.height(), count > 12) << count;
    }
}
