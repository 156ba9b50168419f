/*
 * Plays the hero pages through real taps against a local server and compares what the phone knows
 * with the server's own records. The tests start as a prepared player, enter the game and open a
 * page, with pauses before taps so that the screen can settle. What the server must answer is
 * awaited with waitUntil or sees, and the figures are checked after that. The phone's side is read
 * through heroMgr, playerMgr and HeroLogic, the server's through the Player found in server.world.
 */
#include "engine/text/Label.h"
#include "engine/widget/Slider.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/heroes/heroes.h"
#include "support/GameWalk.h"
#include <functional>
#include <vector>

TEST_F(GameWalk, DrawsAHeroAtTheAltar)
{
    startAs("anna");
    enterGame();
    const std::size_t before = heroMgr().count();
    openBuildingLayerByObjID(Build_Cate::Build_HeroExpAltar, true);
    ASSERT_TRUE(sees("draw_gold"));
    // The tap waits for the label to say that the draw is free, so the test doesn't depend on how
    // much gold anna has.
    ASSERT_TRUE(
        waitUntil([&] { return node("draw_gold").find<Label>("lab_time")->text() == i18n("de_free"); }));
    advance(0.5);
    tapAt(node("draw_gold").find("btn_once")->worldBox().center());
    ASSERT_TRUE(sees("PopWindown"));
    EXPECT_EQ(heroMgr().count(), before + 1);
    advance(2);
    tap("btn_sure");
    EXPECT_TRUE(reads(i18n("prison_btn_hero_detail")));
}

TEST_F(GameWalk, SeesWhatAnOrderHasBroughtAlsoWhenTheLineSwallowsTheAnswer)
{
    startAs("veteran");
    enterGame();
    // This is the server's record, not the phone's copy, so it shows that an order has been
    // carried out even if no answer ever arrives.
    Player &me = *server.world.find(global().playerid);
    openBuildingLayerByObjID(Build_Cate::Build_HeroExpAltar, true);
    ASSERT_TRUE(sees("draw_gold"));
    advance(2);
    const std::size_t heroes = heroMgr().count();
    const std::function<void()> orders[] = {
        [this] { tapAt(node("draw_gold").find("btn_ten")->worldBox().center()); },
        [this] { tapAt(node("draw_gold").find("btn_once")->worldBox().center()); }, // it is free
        [] { chestsMgr().ReqOpenChests(ChestsType::AtOnceOpen, 1); },
    };
    // Adds the number of things to the amounts of goods. With 3 things and goods of 10 and 5 it
    // yields 18. The loop below looks for a difference rather than a rise, because a paid order
    // may also lower the sum.
    const auto possessions = [&] {
        std::int64_t sum = me.things().size();
        for (const auto &[object, count] : me.goods())
            sum += count;
        return sum;
    };
    server.makeTrouble("chests", me.id);
    for (const auto &order : orders) {
        const std::int64_t before = possessions();
        // The delay leaves a gap between the server's deed and its answer. The line is dropped
        // within it, as soon as the possessions have changed, and the rewards must then be shown
        // after the new connection. The delay is taken back before that wait.
        server.trouble.slow = 2;
        order();
        ASSERT_TRUE(waitUntil([&] { return possessions() != before; }));
        server.dropLines();
        server.trouble.slow = 0;
        ASSERT_TRUE(reads(i18n("bottom_pop_info_get_item")));
        closeRewards();
    }
    EXPECT_GT(heroMgr().count(), heroes);

    // Changes that no order of this phone has caused: the new balance must arrive with the next
    // connection, but without a reward window.
    me.goods()[GOLD] -= 500; // on another phone
    me.goods()[SENIOR_PORTIAL] += 1;
    server.dropLines();
    ASSERT_TRUE(waitUntil([&] { return playerMgr().GetGoodsCount(GOLD) == me.count(GOLD); }));
    advance(1);
    EXPECT_FALSE(shows("PopWindown")) << "nothing that he has asked for here";
}

TEST_F(GameWalk, AppointsAndTeachesAHero)
{
    startAs("anna");
    enterGame();
    Player &anna = *server.world.find(global().playerid);
    server.world.transaction([&] { addHero(anna, Aurelian); }); // the best stands first
    ASSERT_TRUE(waitUntil([] { return HeroLogic::candidatesFor(City_Position::Aediles).size() > 1; }));
    pushPage(HeroesPage);
    advance(1);
    tap("btn_slot_1");
    advance(1);
    // The second candidate and the second button must mean the same hero. A page that took the
    // first one whatever was tapped would fail here.
    const ObjectId chosen = HeroLogic::candidatesFor(City_Position::Aediles).at(1)->id;
    tap(*all("btn_action").at(1));
    ASSERT_TRUE(sees("hero_1"));
    ASSERT_EQ(heroesAt(anna, City_Position::Aediles), std::vector{chosen});
    // Looks the hero up anew at each call, so later checks see what the server's answers have
    // changed.
    const auto hero = [&] { return heroMgr().GetHeroItemByID(chosen); };
    EXPECT_EQ(hero()->GetPosition(), City_Position::Aediles);

    advance(1);
    tapText(i18n("hero_skillpoint", {{"count", hero()->skillPoint}}));
    advance(1);
    tap("btn_upgrade");
    advance(1);
    EXPECT_TRUE(text("lab_level").starts_with("0/"));
    tap("btn_once");
    ASSERT_TRUE(waitUntil([&] { return hero()->skillPoint == 0; }));
    EXPECT_FALSE(text("lab_level").starts_with("0/")) << "that was another skill";
    // The phone and the server reckon the bonus separately. These are fractions, so a tiny
    // difference is allowed, while the attack value below must match exactly.
    EXPECT_NEAR(heroMgr().GetPercentage(Bonus::Construction, {chosen}),
                heroBonus(anna, chosen, Bonus::Construction), 1e-9);
    EXPECT_EQ(hero()->getHeroAttackValue(), heroPower(anna, chosen));
    for (int step = 0; step < 2; ++step) {
        advance(1);
        back();
    }

    advance(1);
    tap("btn_boost");
    advance(1);
    const std::int64_t pool = heroMgr().getExpPool();
    node<Slider>("slider").slideTo(50);
    tapAt(node("img_bar_bg").parent()->find("btn_use")->worldBox().center());
    EXPECT_TRUE(waitUntil([&] { return heroMgr().getExpPool() < pool && hero()->lv > 5; }));
    // Slider position 50 spends half the pool. The tolerance of 1 covers an odd pool: of 1001
    // either 500 or 501 may remain, and the half is 500.5.
    EXPECT_NEAR(double(heroMgr().getExpPool()), double(pool) / 2, 1);
}
