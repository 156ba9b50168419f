/*
 * Gives one player a piece of each ware that the shops list and checks that the ware does what its
 * description promises. wares() gathers the keys, and the test sorts each thing by its category
 * and hands it to useBoost() or open(), which use it up and measure the change. The same player
 * goes through the whole list, so the helpers first clear or measure what earlier wares have left.
 */
#include "localserver/goods/goods.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/shops/ShopLT.h"
#include "localserver/Handlers.h"
#include "support/ServerTest.h"
#include <map>
#include <set>
#include <string>
#include <vector>

namespace
{
struct Goods : ServerTest {
    Goods() { i18n.load(); }

    // What the shops sell, each thing once.
    static std::set<std::int64_t> wares()
    {
        std::set<std::int64_t> things;
        // Both end constants are included. ALLIANCE_FUND_SHOP_ITME gets an empty list and adds
        // nothing.
        for (int shop = SHOP_ITEM; shop <= FASTING_MONTH_SHOP; ++shop)
            for (const int number :
                 shop == ALLIANCE_FUND_SHOP_ITME ? std::vector<int>() : ShopLT::GetShopIDList(shop))
                for (const ObjectResult &part : ShopLT::GetGoods(number)->Result)
                    things.insert(part.key);
        return things;
    }
    static bool says(std::int64_t thing, const std::string &number)
    {
        // A plain substring search, so "5" is also found in a text that says "50".
        return DescriptionLT::GetDes(thing).find(number) != std::string::npos;
    }

    void useBoost(std::int64_t item)
    {
        // Boosts still running from earlier wares end first, else they would be part of the value
        // measured before.
        for (const Timer &boost : player.timers("boost"))
            player.finish(boost.id());
        const std::map<std::int64_t, double> bonuses = ObjectLT::GetBuffResult(item);
        std::map<std::int64_t, double> before;
        for (const auto &[bonus, value] : bonuses)
            before[bonus] = player.bonus(int(bonus));
        // A failed ASSERT leaves this helper only; the test goes on with the next ware.
        ASSERT_EQ(useItems(player, item, 1), Err_None);
        for (const auto &[bonus, value] : bonuses) {
            EXPECT_GT(player.bonus(int(bonus)), before[bonus]);
            // A bonus of exactly 1 needs no number in the text.
            EXPECT_TRUE(value == 1 || says(item, convertPercent(value, 0))) << value;
        }
    }
    // One of what it may hold, and as much as the text says.
    void open(std::int64_t item)
    {
        const std::vector<ObjectResult> content = ObjectLT::GetResult(item);
        const auto held = [&] {
            std::int64_t sum = 0;
            // Summing over the possible contents makes it irrelevant which one comes out: if three
            // things are listed with 5 each, the sum grows by 5 in any case.
            for (const ObjectResult &part : content)
                sum += player.count(part.key);
            return sum;
        };
        player.change(VIP_EXP, -player.count(VIP_EXP));
        const std::int64_t before = held();
        ASSERT_EQ(useItems(player, item, 1), Err_None);
        // The first entry's value stands for them all, so content must not be empty.
        EXPECT_EQ(held() - before, std::int64_t(content.front().value));
    }

    Player &player = anna.player;
};
}

TEST_F(Goods, DoWhatTheirTextSays)
{
    for (const std::int64_t thing : wares()) {
        SCOPED_TRACE(std::to_string(thing) + ", " + DescriptionLT::GetName(thing));
        EXPECT_NE(DescriptionLT::GetDes(thing), "");
        player.change(thing, 1);
        const auto category = ItemLibClassify::GetCateIDOID(thing);
        if (category == BUFF_ITEM) {
            useBoost(thing);
            continue;
        }
        const auto content = category == EXPEDITION_ITEM || thing == GOLD ? std::vector<ObjectResult>()
                                                                          : ObjectLT::GetResult(thing);
        // Just one possible content means that the text can name its amount; with several there is
        // no single number to look for.
        if (content.size() == 1 && category != SEEP_UP_ITEM)
            EXPECT_TRUE(says(thing, convertkDecimalStyle(std::int64_t(content.front().value))));
        if (whyNotUsable(player, thing) == Err_None)
            open(thing);
    }
}
