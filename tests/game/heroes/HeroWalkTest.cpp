#include "engine/text/Label.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/chests/ChestsMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/heroBonuses.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/heroes/heroes.h"
#include "support/GameWalk.h"

TEST_F(GameWalk, DrawsAHeroAtTheAltar)
{
    startAs("anna");
    enterGame();
    const std::size_t before = heroMgr().count();
    openBuildingLayerByObjID(Build_Cate::Build_HeroExpAltar, true);
    ASSERT_TRUE(sees("draw_gold"));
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

TEST_F(GameWalk, SeesWhatHeHasPaidForAlsoWhenTheLineSwallowsTheAnswer)
{
    startAs("veteran");
    enterGame();
    const Player &me = *server.world.find(global().playerid);
    openBuildingLayerByObjID(Build_Cate::Build_HeroExpAltar, true);
    ASSERT_TRUE(sees("draw_gold"));
    advance(2);
    const std::size_t heroes = heroMgr().count();
    const std::function<void()> orders[] = {
        [this] { tapAt(node("draw_gold").find("btn_ten")->worldBox().center()); },
        [] { chestsMgr().ReqOpenChests(ChestsType::AtOnceOpen, 1); },
    };
    server.makeTrouble("chests", me.id);
    for (const auto &order : orders) {
        const std::int64_t gold = me.count(GOLD);
        server.trouble.slow = 2;
        order();
        ASSERT_TRUE(waitUntil([&] { return me.count(GOLD) < gold; }));
        server.dropLines();
        server.trouble.slow = 0;
        ASSERT_TRUE(reads(i18n("bottom_pop_info_get_item")));
        closeRewards();
    }
    EXPECT_GT(heroMgr().count(), heroes);
}

TEST_F(GameWalk, AppointsAndTeachesAHero)
{
    startAs("anna");
    enterGame();
    Player &anna = *server.world.find(global().playerid);
    pushPage("HeroViewController");
    advance(1);
    tap("btn_slot_1");
    advance(1);
    tap("btn_action");
    ASSERT_TRUE(sees("hero_1"));
    const ObjectId chosen = heroesAt(anna, City_Position::Aediles).at(0);
    const auto hero = [&] { return heroMgr().GetHeroItemByID(chosen); };
    EXPECT_EQ(hero()->GetPosition(), City_Position::Aediles);

    advance(1);
    tapText(i18n("hero_skillpoint", {{"count", hero()->skillPoint}}));
    advance(1);
    tap("btn_upgrade");
    advance(1);
    tap("btn_once");
    ASSERT_TRUE(waitUntil([&] { return hero()->skillPoint == 0; }));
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
    tapAt(node("img_bar_bg").parent()->find("btn_use")->worldBox().center());
    EXPECT_TRUE(waitUntil([&] { return heroMgr().getExpPool() < pool && hero()->lv > 5; }));
}
