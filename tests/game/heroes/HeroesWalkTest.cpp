/*
 * Checks that the hero pages act on the entry the player has picked and leave its neighbours
 * alone. The tests set up a situation with meet or a server transaction, press the second of
 * several like buttons, and then look in the server's records for the chosen hero and for the
 * others. Ids are noted beforehand, since positions in a list shift once an entry is gone. The
 * last test instead changes the world while the line is down and compares open pages with freshly
 * opened ones.
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/skills.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroRules.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroesPages.h"
#include "localserver/alliance/activities.pb.h"
#include "localserver/eraseIf.h"
#include "localserver/heroes/heroParts.h"
#include "proto/HeroData.pb.h"
#include "support/Sitting.h"
#include <functional>
#include <regex>
#include <string>
#include <vector>

namespace
{
struct HeroesWalk : Sitting {
    void SetUp() override { sitDown("veteran"); }
    // A reference into the server's live city record, so the waits below see the list shrink
    // without fetching it again.
    const auto &prisoners() { return me().city().prisondata().prisondata(); }
    // Returns a copy, which stays as it was when the server goes on. The hero must exist; where
    // one may be gone, heroRecord is asked directly.
    HeroRecord hero(ObjectId id) { return *heroRecord(me(), id); }
};
}

TEST_F(HeroesWalk, DecidesOverThePrisonerWhomHeHasChosen)
{
    for (int i = 0; i < 3; ++i)
        meet("prisoner");
    ASSERT_EQ(prisoners().size(), 3);
    // The three heroes are looked up under the owner of the first prisoner, so the scene must
    // bring prisoners of one and the same player.
    const Player &owner = *server.world.find(prisoners()[0].playerid());
    std::vector<ObjectId> heroes;
    for (const auto &prisoner : prisoners())
        heroes.emplace_back(prisoner.heroid());
    pass(ONE_DAY_SEC);

    openBuilding(Build_Cate::Build_Prison);
    press("btn_goto", 1);
    press("btn_extortion");
    press("@btn_title_sure");
    EXPECT_TRUE(prisoners()[1].blackmail());
    // The neighbours on both sides must be untouched, and the button must be dead once the demand
    // has been made.
    EXPECT_FALSE(prisoners()[0].blackmail() || prisoners()[2].blackmail() || enabled("btn_extortion"));
    press("@prison_btn_kill");
    press("btn_kill");
    ASSERT_TRUE(waitUntil([&] { return prisoners().size() == 2; }));
    EXPECT_EQ(heroRecord(owner, heroes[1])->state, HeroState::Dead);
    press("@btn_title_sure"); // the altar glows

    // The same position now means another man: of heroes 0, 1 and 2 the middle one is dead, so the
    // second row holds heroes[2].
    press("btn_goto", 1);
    press("@prison_btn_release");
    press("btn_left");
    ASSERT_TRUE(waitUntil([&] { return prisoners().size() == 1; }));
    EXPECT_EQ(ObjectId(prisoners()[0].heroid()), heroes[0]);
    EXPECT_EQ(heroRecord(owner, heroes[2])->state, HeroState::Idle);
    EXPECT_TRUE(waitUntil([&] { return all("btn_goto").size() == 1; }));
}

TEST_F(HeroesWalk, RevivesAndRansomsTheHeroWhomHeHasChosen)
{
    meet("fallen");
    const auto dead = heroMgr().GetHeroListByState(HeroState::Dead);
    ASSERT_EQ(dead.size(), 2u);
    // The second of the two is revived, because a page that mixed up its rows would most likely
    // take the first.
    const ObjectId revived = dead[1]->id, other = dead[0]->id;
    openBuilding(Build_Cate::Build_HeroCemetery);
    press("btn_goto", 1);
    press("@cemetery_btn_relive");
    press("btn_use");
    ASSERT_TRUE(waitUntil([&] { return hero(revived).state == HeroState::Idle; }));
    EXPECT_EQ(hero(other).state, HeroState::Dead);
    EXPECT_TRUE(waitUntil([&] { return all("btn_goto").size() == 1; }));

    std::vector<ObjectId> captives;
    for (int i = 0; i < 2; ++i) {
        meet("captive");
        ASSERT_TRUE(sees("RecommendHeroLayer")) << "which tells of it";
        advance(1);
        back();
    }
    // The ids come from the phone's own list, whose order has to agree with the rows of the
    // prison: captives[1] belongs to the second button.
    for (const HeroItem *captive : heroMgr().GetHeroListByState(HeroState::BeCaptured))
        captives.push_back(captive->id);
    openBuilding(Build_Cate::Build_Prison);
    press("btn_captive", 1);
    press("btn_extortion");
    const auto &asked = std::as_const(me()).state<saved::Pleas>().heroes();
    ASSERT_TRUE(waitUntil([&] { return asked.size() == 1; }));
    EXPECT_EQ(ObjectId(asked[0].heroid()), captives[1]);

    // Both sums are noted before the payment, so that the gold can be checked against exactly this
    // ransom.
    const std::int64_t gold = me().count(GOLD), ransom = hero(captives[1]).blackmailmoney;
    press("@btn_extortionPayment");
    // Just under a day is left, because a few seconds have passed since the countdown of 24 hours
    // began.
    EXPECT_NE(text("lab_tip").find(" 23:59:"), std::string::npos) << "when he may be executed";
    press("btn_left");
    ASSERT_TRUE(waitUntil([&] { return hero(captives[1]).state == HeroState::Idle; }));
    EXPECT_EQ(me().count(GOLD), gold - ransom);
    EXPECT_EQ(hero(captives[0]).state, HeroState::BeCaptured);
    EXPECT_TRUE(waitUntil([&] { return all("btn_captive").size() == 1; }));
}

TEST_F(HeroesWalk, RaisesTheHeroWhomHeHasChosen)
{
    const ObjectId chosen = heroesAt(me(), City_Position::Commander).at(1);
    // Copies of the records of his other heroes. Taken before and after, they prove at the end
    // that resetting, teaching and promoting the chosen one has changed nobody else.
    const auto others = [&] {
        std::vector<HeroRecord> all;
        for (const ObjectId id : heroesOf(me()))
            if (id != chosen)
                all.push_back(hero(id));
        return all;
    };
    const auto before = others();
    for (const std::int64_t items : {1, 0}) { // without one he buys it
        server.world.transaction([&] {
            // The difference sets the stock to an exact number whatever he had: with 3 in store
            // and 1 wanted, the change is -2.
            me().change(REGRET_PORTIAL, items - me().count(REGRET_PORTIAL));
            // One level in this skill is what the reset has to give back, hence the expected gain
            // of one point in both rounds.
            for (auto &skill : *findHero(me(), chosen)->mutable_skilllist()->mutable_skilldata())
                if (skill.key() == BattleCry)
                    skill.set_value(1);
            tellHero(me(), chosen);
        });
        const int points = hero(chosen).skillPoint;
        open(HeroSkillPage, HeroNo(chosen));
        press("@btn_title_reset_skill");
        if (items == 0)
            press("btn_use");
        EXPECT_TRUE(waitUntil([&] { return hero(chosen).skillPoint == points + 1; }));
        advance(0.5);
        // The message that none is left belongs to the round in which he used his own piece. In
        // the round in which he bought one it must not appear. Either way the stock ends at 0.
        EXPECT_EQ(bool(labelWith(i18n("taken_102000", {{"left", 0}}))), items == 1);
        EXPECT_EQ(me().count(REGRET_PORTIAL), 0);
        advance(1);
    }

    // Pairs compare the level first and the experience second. A hero who goes from level 5 with
    // 900 to level 6 with 10 has therefore learnt something, although the second number fell.
    const auto learnt = [&] { return std::pair(hero(chosen).lv, hero(chosen).exp); };
    const auto ignorant = learnt();
    openExperiencePage(chosen);
    press("btn_buy_new");
    press("btn_up");
    const std::int64_t gold = me().count(GOLD);
    // The price has to be read before the purchase. Afterwards the gold spent goes through
    // convertkDecimalStyle, because the label holds a formatted text and not a plain number.
    const std::string price = text("lab_gold");
    press("btn_use");
    EXPECT_TRUE(waitUntil([&] { return learnt() > ignorant; }));
    EXPECT_EQ(convertkDecimalStyle(gold - me().count(GOLD)), price) << "of two pieces";

    // A large stock of this hero's own fragments, so that the promotion can't fail for want of
    // them.
    server.world.transaction([&] { me().change(*HeroLT::GetHeroDebris(chosen.ObjectID), 1000); });
    closeRewards();
    const int stars = hero(chosen).star;
    open(HeroTalentPage, HeroNo(chosen));
    press("btn_upgrade");
    press("btn_left");
    EXPECT_TRUE(waitUntil([&] { return hero(chosen).star == stars + 1; }));
    EXPECT_EQ(others(), before);
}

TEST_F(HeroesWalk, RecruitsAndGivesUpWhatHeHasChosen)
{
    constexpr std::int64_t Best = PrinceFragment, Chosen = PrincessFragment;
    server.world.transaction([&] {
        // Sets the stocks to exactly 50 and 40. The two amounts differ, so the checks can tell
        // which kind has been spent.
        me().change({{Best, 50 - me().count(Best)}, {Chosen, 40 - me().count(Chosen)}});
        for (int count = 0; count < 2; ++count)
            addHero(me(), Brandt);
    });
    closeRewards();
    const auto heroes = heroesOf(me()).size();
    open(HeroListPage);
    press("@hero_chip");
    press("btn_select", 1);
    press("@hero_recruit");
    press("btn_left");
    EXPECT_TRUE(waitUntil([&] { return heroesOf(me()).size() == heroes + 1; }));
    // The first kind must still be whole; the second has paid for the recruit.
    EXPECT_EQ(me().count(Best), 50);
    EXPECT_EQ(me().count(Chosen), 40 - ShardsForHero);
    closeRewards();

    press("btn_select");
    press("@hero_change_title");
    press("btn_left");
    // Exchanging takes the whole stock of the first kind, and what was left of the second after
    // recruiting must remain.
    EXPECT_TRUE(waitUntil([&] { return me().count(Best) == 0; }));
    EXPECT_EQ(me().count(Chosen), 40 - ShardsForHero);

    // The leisured heroes in the phone's order, which the page for giving up must share: its
    // second entry has to be idle[1].
    std::vector<ObjectId> idle;
    for (const HeroItem *each : heroMgr().GetSelfHeroItemList())
        if (each->isAtLeisure())
            idle.push_back(each->id);
    press("@hero_resolve");
    press("btn_select", 1);
    press("@hero_resolve", 1);
    press("btn_sure");
    // The recruit made one more and this takes one away, so the number is back where it began.
    EXPECT_TRUE(waitUntil([&] { return heroesOf(me()).size() == heroes; }));
    EXPECT_FALSE(heroRecord(me(), idle.at(1)));
}

TEST_F(HeroesWalk, SeesOnOpenPagesWhatHasHappenedWhileTheLineWasDown)
{
    server.world.transaction([&] {
        me().change(PrinceFragment, 50);
        addHero(me(), Brandt);
    });
    meet("prisoner");
    closeRewards();
    const ObjectId governor = heroesAt(me(), City_Position::Aediles).at(0);
    std::vector<ObjectId> spare;
    for (const HeroItem *each : heroMgr().GetSelfHeroItemList())
        if (each->isAtLeisure())
            spare.push_back(each->id);
    // One of them will take over the governor's post and the other will vanish, so two are needed.
    ASSERT_GE(spare.size(), 2u);

    const std::function<void()> pages[] = {
        [] { pushPage(HeroesPage); },
        [&] { pushPage(HeroTalentPage, HeroNo(governor)); },
        [&] { openExperiencePage(governor); },
        [] { openBuildingLayerByObjID(Build_Cate::Build_Prison, true); },
        [this] { pushPage(HeroListPage), advance(1), tapText(i18n("hero_chip")); },
        [this] { pushPage(HeroListPage), advance(1), tapText(i18n("hero_resolve")); },
    };
    // Gathers the text of the labels on the topmost page. A label counts only if it and its
    // ancestors are visible: the climb stops at the first hidden node, or runs out above the root.
    // Clock times are cut out, since they go on between two readings: "Ready in 0:12:30" becomes
    // "Ready in ".
    const auto read = [] { // but for the times
        std::string words;
        gNavigationController()->topViewController()->forEach([&](Node &node) {
            const Node *hidden = &node;
            while (hidden && hidden->isVisible())
                hidden = hidden->parent();
            if (const auto *label = dynamic_cast<const Label *>(&node); label && !hidden)
                words += label->text() + " ";
        });
        return std::regex_replace(words, std::regex("[0-9]+:[0-9:]+"), "");
    };
    popToMain();
    // The pages are stacked and stay open, so those lying underneath must follow the news as well.
    for (const auto &open : pages)
        open(), advance(1);
    server.dropLines();
    server.world.transaction([&] {
        // With the connection cleared, the changes are made while nobody can be told of them. The
        // wait below takes its return as the sign that the phone is back.
        me().toPhone = nullptr;
        me().change(PrinceFragment, -me().count(PrinceFragment));
        // As with the goods, this is a difference: from a pool of 5000 it is -4000, which leaves
        // 1000.
        changePool(me(), 1000 - heroMgr().getExpPool());
        findHero(me(), governor)->mutable_baseproperty()->set_startlevel(hero(governor).star + 1);
        // The governor has to leave first, so that the post is vacant when the spare hero is
        // appointed.
        leavePost(me(), governor);
        appoint(me(), spare[0], City_Position::Aediles);
        eraseBy(me().things(), spare[1], idOfThing);
        me().city().mutable_prisondata()->clear_prisondata();
        for (auto &building : *me().city().mutable_buildinglist())
            if (building.buildingid().objectid() == Build_Cate::Build_HeroExpAltar)
                building.mutable_mapblock()->set_lv(30);
    });
    ASSERT_TRUE(waitUntil([&] { return bool(me().toPhone); }));
    ASSERT_TRUE(sees("panel_veil")) << "a new star is celebrated";
    advance(1);
    // The celebration lies over the page and has to be tapped away before the reading starts.
    tapAt({20, 20});
    advance(1);
    std::vector<std::string> followed;
    for (std::size_t page = 0; page < std::size(pages); ++page, advance(1)) {
        // The page opened last is on top and is read first. Inserting at the front turns the order
        // round, so followed[0] belongs to pages[0] again.
        followed.insert(followed.begin(), read());
        gNavigationController()->popViewController();
    }
    for (std::size_t page = 0; page < std::size(pages); ++page) {
        // Reopening needs no popping in between, because read looks at the topmost page alone.
        pages[page](), advance(1);
        EXPECT_EQ(followed[page], read()) << page;
    }
}
