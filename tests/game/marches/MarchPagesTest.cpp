/*
 * Drives the pages for marches, tiles, searches and the map as a player would, and checks both
 * what they show and which orders they send to the server. A test opens a sample page, changes the
 * world through serverSays or through a SampleKingdom that is filled first and made known with
 * tell, and then taps, types or slides. Results are read from nodes found by name and from the
 * recorded requests, which pile up during a test, so their number and the last entry count. Time
 * is moved by hand with advance, where a window has to appear or a march has to go on. The order
 * of steps matters: a tile has to be told before tileAt is asked for its new state, and positions
 * are measured before the change that might shift them.
 */
#include "engine/text/Label.h"
#include "engine/time/Scheduler.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Slider.h"
#include "engine/widget/TextField.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleCity.h"
#include "game/app/gallery/sampleHeroes.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/skills.h"
#include "game/core/constants/tiles.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/ItemMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/model/troops/HospitalLogic.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/rules/troops/TroopLT.h"
#include "game/rules/tutorial/guideOrder.h"
#include "game/screens/heroes/posts/HeroSelectLayer.h"
#include "game/screens/map/MapLayer.h"
#include "game/screens/map/openTile.h"
#include "game/screens/marches/marchesPages.h"
#include "game/screens/marches/setup/AllianceDeclareWindow.h"
#include "game/screens/marches/setup/MarchController.h"
#include "game/screens/marches/tiles/DetectCostWindow.h"
#include "game/troops/TroopsTest.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/TableViewController.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/ArmyPB.pb.h"
#include "proto/BuffPB.pb.h"
#include "proto/CollectSitePB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/StepStatePB.pb.h"
#include "support/PageTest.h"
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

namespace
{
// What the tests share: short ways to close a window, fill in troop counts, read the marches
// ordered so far, and send boosts or protection as if the server had granted them.
struct MarchPages : PageTest {
    void closeWindow()
    {
        // Time passes before the button is looked for, so a test may call this right after the tap
        // that opens a window. A window without btn_close gets a tap near the corner of the scene
        // instead.
        advance(0.5);
        shows("btn_close") ? tap("btn_close") : tapAt({5, 5});
        advance(0.5);
    }
    // Rows count from 0 among the input_count fields, so enter(1, "333") fills the second row.
    void enter(std::size_t row, std::string_view count) { type(nth("input_count", row), count); }
    std::vector<tutorial::ArmyPB> marches() const
    {
        // Gathers the expeditions sent since the test began, not just the newest. Tests that send
        // several take back(), and those that expect a refusal check that the number hasn't grown.
        return requests<tutorial::ArmyPB>(CMD_ARMY_MODULE, CTS_REQUEST_ARMY_EXPEDITION);
    }
    // Takes an offset from the player's own city, not a place on the map, and looks the tile up at
    // the moment of the call. A test that changes the tile has to tell the kingdom first.
    static BlockPtr tileAt(MapPoint fromHome) { return worldMapMgr().GetPointData(homePoint() + fromHome); }
    void tapNth(std::string_view name, std::size_t n) { tap(nth(name, n)); }
    // Whose city nobody may attack yet.
    void beNewcomer()
    {
        // Both bonuses hang on one personal buff with 1000 still to run. The protection comes as a
        // server message, so tests lift it again by sending an empty list the same way.
        tutorial::BuffPropertyListPB list;
        auto &buff = *list.add_bufflist();
        buff.set_bufftype(int(BT_Personal));
        buff.mutable_timeinfo()->set_remaining(1000);
        for (const int bonus : {PropertyAdditionID::NewPlayer, PropertyAdditionID::WarFreeBuff}) {
            auto &addition = *buff.add_addproperty();
            addition.set_addpropertyid(bonus);
            addition.set_value(1);
        }
        serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, list);
    }
    static tutorial::BuffPropertyListPB largerMarches()
    {
        // The list is built but not sent, so that a test chooses when the boost begins. Sending an
        // empty list afterwards ends it.
        tutorial::BuffPropertyListPB boosts;
        auto &boost = *boosts.add_bufflist();
        boost.set_bufftype(int(BT_Personal));
        boost.mutable_timeinfo()->set_remaining(1000);
        boost.add_addproperty()->set_addpropertyid(PropertyAdditionID::MarchAmountAdd);
        // Index 0 is the property that the line above has just added, because the list is new.
        boost.mutable_addproperty(0)->set_value(0.1);
        return boosts;
    }
};
}

TEST_F(MarchPages, KeepsTheChosenTroopsWithinTheLimitAndSendsThem)
{
    open("march_attack");
    // The limit belongs to a hero, so it is taken from the one with the highest level, who is also
    // expected to lead when the page opens.
    const std::int64_t limit = BattleLogic::GetCurCityBattlePeopleLimit(*BattleLogic::GetMaxLvHero());
    const auto chosen = [this] {
        // The label reads like "1,234/5,000". Without its commas it is "1234/5000", and stoll
        // stops at the slash, which leaves 1234. With the commas still in it, the result would be
        // 1.
        std::string count = text("lab_value_1");
        std::erase(count, ',');
        return std::stoll(count);
    };
    EXPECT_EQ(chosen(), limit) << "it opens filled";
    // The same button fills and empties: the page opened full, so the first tap takes everybody
    // out, and an army of nobody can't march.
    tap("btn_all_queue");
    EXPECT_EQ(chosen(), 0);
    EXPECT_FALSE(enabled("btn_march"));

    // The strongest stand first: 60 of one kind, 900 of the next.
    enter(1, "333");
    EXPECT_EQ(chosen(), 333);
    // One more in the first row and one less in the second: 1 + 332 is 333 again. The sum alone
    // wouldn't show this, but the next steps build on these two counts.
    tapNth("btn_up", 0);
    tapNth("btn_down", 1);
    EXPECT_EQ(chosen(), 333);
    // Far more than there is room for. The row is cut to limit - 333 and the rows filled before
    // keep their counts, so the one edited last gives way.
    enter(3, "99999");
    EXPECT_EQ(chosen(), limit);
    EXPECT_EQ(nth<TextField>("input_count", 3).text(), convertkDecimalStyle(limit - 333))
        << "cut to the room that is left";
    // Lowering the second row from 332 to 32 frees 300 places and nothing moves up to fill them: 1
    // + 32 + (limit - 333) is limit - 300.
    enter(1, "32");
    EXPECT_EQ(chosen(), limit - 300);

    tap("btn_march");
    // An assertion, not an expectation, because the lines below read the first order and must not
    // run without one.
    ASSERT_EQ(marches().size(), 1);
    EXPECT_EQ(ObjectId(marches()[0].heroid()), BattleLogic::GetMaxLvHero());
    // The rows 0, 1 and 3 hold troops. The rows left at zero don't travel in the order.
    EXPECT_EQ(marches()[0].troop_size(), 3);
    // The army just sent is also remembered as the last one chosen, with the same number of
    // people.
    EXPECT_EQ(BattleLogic::GetArmyPeopleyCount(BattleLogic::getHistoryArmyList()), limit - 300);
    EXPECT_EQ(pages(), 0);
}

TEST_F(MarchPages, ABeginnerReadsHowASmallHuntWillEnd)
{
    constexpr int MenRow = 3, RamsRow = 8, Pack = 96; // the power of a boar and its like
    open("march_attack");
    tutorial::CityDataPB city = sampleCity();
    // The castle of level 3 makes the player a beginner for this page, and the message arrives
    // while the page is open, so the page has to take up the change without being opened again.
    addBuilding(city, Build_Cate::Build_Castle, 3).set_operation("CHANGE");
    addBuilding(city, Build_Cate::Build_Hospital, 5);
    serverSays(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, city);
    tap("btn_all_queue");
    // Rows keep their counts from one case to the next. The 42 rams bring 84, and each man after
    // that adds 7: 84 + 7 is 91, 84 + 15 * 7 is 189 and 84 + 16 * 7 is 196. Twice the pack's 96 is
    // 192, which lies between the last two, where the words change from hard to won. Changing the
    // order of the cases would change the powers.
    for (const auto &[row, count, power, words] :
         {std::tuple{RamsRow, 42, 84, "rookie_hunt_lost"}, // count half
          {MenRow, 1, 91, "rookie_hunt_hard"},
          {MenRow, 15, 189, "rookie_hunt_hard"},
          {MenRow, 16, 196, "rookie_hunt_won"}}) {
        enter(std::size_t(row), std::to_string(count));
        tap("btn_march");
        EXPECT_EQ(text("lab_tip"), i18n(words, {{"own", power}, {"theirs", Pack}})) << count;
        const bool isWon = std::string_view(words) == "rookie_hunt_won";
        // The green picture marks the suggested answer. It is on the left, away from the hunt,
        // unless the hunt will be won.
        EXPECT_EQ(node<Button>("btn_left").picture()->name, isWon ? "btn_quiet.png" : "btn_green.png");
        EXPECT_EQ(node<Button>("btn_right").picture()->name, isWon ? "btn_green.png" : "btn_quiet.png");
        // Closing the question is no consent: the count at the end of the test shows that none of
        // the four cases sent an army.
        closeWindow();
    }
    // The rows still hold the last case, so the same question comes up once more, and this time
    // the right button sends the army.
    tap("btn_march");
    tap("btn_right");
    EXPECT_EQ(marches().size(), 1);
}

TEST_F(MarchPages, ABeginnerReadsHowManyBedsAreFreeOnlyIfMoreOfHisMenMayFall)
{
    open("march_attack"); // a pack that is worth 24 militia
    tutorial::CityDataPB city = sampleCity();
    addBuilding(city, Build_Cate::Build_Castle, 3).set_operation("CHANGE");
    addBuilding(city, Build_Cate::Build_Hospital, 5);
    serverSays(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, city);
    // Beds are reckoned with 40 men for each army that is out, and these have to be taken off
    // before the rest can be called free.
    const auto comeHome = 40 * std::int64_t(worldMapMgr().GetArmyList().size());
    // Read after the hospital has been announced and before anybody is wounded, so it is the full
    // number that each case below starts from.
    const std::int64_t free = HospitalLogic::GetHospitalInfo().MarchSize - comeHome;
    // At most 24 militia can fall to this pack, so what counts is the smaller of men and 24
    // against the beds. With 20 beds, 20 men all find one and 21 don't. 100 men count as 24, which
    // is too many for 20 beds but just right for 24.
    for (const auto &[beds, men, isTold] :
         {std::tuple{20, 20, false}, {20, 21, true}, {20, 100, true}, {24, 100, false}}) {
        // Each case starts from an empty troop list. Otherwise the wounded of the case before
        // would take up beds as well.
        city.clear_troopdata();
        // The wounded fill all free beds but the number wanted: free - 20 of them leave 20.
        addGroups(*city.mutable_troopdata(),
                  {{Militia, 200}, {Militia, free - beds, TroopState::Troop_Injured}});
        serverSays(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, city);
        enter(0, std::to_string(men));
        tap("btn_march");
        // The words about beds come at the end of the tip, behind the forecast of the fight, so
        // only the ending is compared. The comparison with isTold also catches words that appear
        // when they shouldn't.
        EXPECT_EQ(text("lab_tip").ends_with(i18n("rookie_hunt_beds", {{"beds", beds}})), isTold)
            << men << " men, " << beds << " beds";
        closeWindow();
    }
}

TEST_F(MarchPages, NameTheRiskOfCaptivityBeforeAPlayersCityOnly)
{
    open("march_attack");
    // The sample page that march_attack opens has another goal, and there the warning must be
    // missing. This shows that the words below come from the siege.
    EXPECT_FALSE(labelWith(i18n("commander_risk_tip")));
    // The goal is passed twice, as a point and as the tile itself. The tile is also where the
    // owner's number is read from below.
    const MarchParam siege{.point = tileAt({5, 5})->point, .blockData = tileAt({5, 5})};
    openOver<MarchController>(siege);
    advance(1);
    EXPECT_TRUE(labelWith(i18n("commander_risk_tip")));

    tutorial::NotityPlayerListPB settlers; // who have never logged in, and take no prisoners
    // The entry carries the player's number and nothing about a login, which is how the page can
    // tell a settler.
    settlers.add_listdata()->set_playerid(siege.blockData->playerID);
    serverSays(CMD_NOTITY_MODULE, STC_NOTITY_PLAYERDATA, settlers);
    // The same siege is opened anew, so the one thing that differs from the first time is what is
    // now known about the owner.
    openOver<MarchController>(siege);
    advance(1);
    EXPECT_FALSE(labelWith(i18n("commander_risk_tip")));
}

TEST_F(MarchPages, PromisesANewcomersQuickLoadToNoSecondArmy)
{
    const std::string quick = getTimeStringBySeconds(FirstGatheringTime);
    open("march_gather");
    tutorial::StepStatePB list;
    // The first load is still to come for this player. Both this and an empty road are needed for
    // the quick time.
    list.add_stepstate()->set_step(int(FirstLoad));
    serverSays(CMD_GAME_GUILD, STC_GUILD_UPDATE_STEP_BACK, list);
    SampleKingdom kingdom;
    // A kingdom with nothing but the player's own city replaces the sample armies, which would
    // otherwise count as a first army.
    kingdom.city(homePoint(), playerMgr().GetPlayerid(), 5);
    kingdom.tell(); // nobody is out
    // This tap empties the choice and the next one fills it, so the same page is seen with no load
    // and with a full one.
    tap("btn_all_queue");
    EXPECT_EQ(text("lab_name_4"), i18n("march_duration")) << "a load so small is no quicker than others";
    tap("btn_all_queue");
    EXPECT_EQ(text("lab_value_4"), quick);
    EXPECT_EQ(text("lab_name_4"), i18n("march_first_gathering")) << "by its speed it would take longer";
    // One army of the player is now on its way, which is enough to make the next one the second.
    kingdom.march(BattleQueue_Battle, homePoint(), homePoint() + MapPoint(5, 5), playerMgr().GetPlayerid(),
                  1);
    kingdom.tell();
    // Two taps lead back to the same full load, so a different time can't come from a different
    // number of troops.
    tap("btn_all_queue");
    tap("btn_all_queue");
    EXPECT_NE(text("lab_value_4"), quick);
    EXPECT_EQ(text("lab_name_4"), i18n("march_duration"));
}

TEST_F(MarchPages, AnArmyNeverOutgrowsABoostThatEnds)
{
    // The two pages show their troops in different labels, so each page comes with the name of its
    // own.
    for (const auto &[page, count] :
         {std::pair{"march_attack", "lab_value_1"}, std::pair{"alliance_support_troops", "lab_troops"}}) {
        open(page);
        const std::string full = text(count);
        // The first round leaves the page as it opened. In the second the player empties and fills
        // it himself while the boost lasts, because troops chosen by hand are otherwise left alone
        // and could stay above the limit.
        for (const bool isChosen : {false, true}) {
            serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, largerMarches());
            EXPECT_NE(text(count), full) << page << " offers more";
            if (isChosen) {
                tap("btn_all_queue");
                tap("btn_all_queue");
            }
            // An empty list is the end of the boost. The whole text is compared, so both the
            // troops and the limit beside them have to be back where they were.
            serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, tutorial::BuffPropertyListPB());
            EXPECT_EQ(text(count), full) << page << ": the server would refuse more";
        }
    }
}

TEST_F(MarchPages, WhatIsExplainedLastStandsAlone)
{
    open("march_attack");
    // Without a boost there would be nothing added for row_1 to explain.
    serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, largerMarches());
    // The flag says whether words are expected, or else the list of what is added. Going from
    // row_2 to row_1 and back checks both changes, since either explanation could be left standing
    // under the other.
    for (const auto &[row, words] : {std::pair{"row_2", true}, {"row_1", false}, {"row_2", true}}) {
        tap(row);
        advance(0.3);
        EXPECT_EQ(shows("unLockLayer"), words);
        EXPECT_EQ(shows("lab_add"), !words) << "what the boost adds";
    }
}

TEST_F(MarchPages, FillsItselfWhenACommanderComesHome)
{
    open("march_attack");
    // Copied before anybody leaves. Asked again later, with the heroes out, the call couldn't name
    // the same one.
    const ObjectId best = *BattleLogic::GetMaxLvHero();
    const auto tell = [](ObjectId id, HeroState state) {
        // Level and star are taken from the hero as he is, so the message changes his state and
        // not who is the best.
        const HeroItem &hero = *heroMgr().GetHeroItemByID(id);
        heroMgr().UpdateData(SampleHero{id, hero.lv, hero.star, City_Position::Commander, state}.entry());
    };
    for (const ObjectId hero : BattleLogic::GetCurCityIdleHeroList())
        tell(hero, HeroState::InMarch);
    EXPECT_FALSE(enabled("btn_march"));
    // The best hero comes home second on purpose: the page has filled itself for the first one by
    // then, and has to give him up for the better one as long as the player has touched nothing.
    tell({Nizam, 802}, HeroState::Idle);
    tell(best, HeroState::Idle);
    EXPECT_TRUE(enabled("btn_march")) << "as if it had just been opened";
    const std::string filled = text("lab_value_1");
    const std::int64_t limit = BattleLogic::GetCurCityBattlePeopleLimit(best);
    EXPECT_TRUE(filled.ends_with("/" + convertkDecimalStyle(limit))) << "the best one leads";
    // He leaves again so that his return below is news to the page while the player is busy.
    tell({Nizam, 802}, HeroState::InMarch);

    // What the player does by hand stays, also a number that he is typing.
    enter(1, "32");
    const std::string chosen = text("lab_value_1");
    EXPECT_NE(chosen, filled);
    auto &field = nth<TextField>("input_count", 0);
    // The second row has a settled count and the first is still being typed in. Erasing a
    // character leaves text that the total doesn't reckon with yet, so a redraw would be seen in
    // the field and a refill in the total.
    field.open();
    stage().keyboard().erase();
    const std::string typed = field.text();
    tell({Nizam, 802}, HeroState::Idle);
    EXPECT_EQ(text("lab_value_1"), chosen);
    EXPECT_EQ(field.text(), typed);
    field.close();

    // The player takes his own choice of hero back. After that a change among the heroes must not
    // choose one for him, unlike at the start of the test when the page was untouched.
    tap("img_check");
    EXPECT_FALSE(enabled("btn_march"));
    tell({Nizam, 802}, HeroState::InMarch);
    EXPECT_FALSE(enabled("btn_march")) << "he has chosen nobody";
}

TEST_F(MarchPages, TroopsStayInPlaceWhenAStrongerCommanderLeavesOrComesHome)
{
    open("march_attack");
    const auto tell = [](int hero, int level, HeroState state = HeroState::Idle) {
        // The hero is given first and the event sent after it, because listeners look the heroes
        // up when they hear it.
        SampleHero{{Nizam, hero}, level, 2, City_Position::Commander, state}.give();
        gViewEvent().dispatch(event_Select_Hero_Post, {});
    };
    // A weak hero joins, so that the choice made next isn't simply the one that the page would
    // make.
    tell(803, 1);
    tap("img_check");
    // Index 2 is the third hero in the list. With a hero chosen by hand, a stronger one may come
    // and go without taking his place.
    tapNth("panel_march_hero_cell", 2);
    node<TableViewController>("list").tableView().jumpToBottom();
    // The last row that is built after the jump to the bottom. A change in the height of what
    // stands above it would move it most visibly. The reference is used after each update, so this
    // relies on the page keeping the very same field.
    auto &field = dynamic_cast<TextField &>(*all("input_count").back());
    const double place = field.worldBox().y;
    field.open();
    for (const HeroState state : {HeroState::InMarch, HeroState::Idle}) {
        // Level 12 is above the level 1 given before, so both his leaving and his return touch the
        // list of heroes above the troops.
        tell(802, 12, state);
        EXPECT_TRUE(field.isOpen()) << "he is typing in it";
        EXPECT_EQ(field.worldBox().y, place);
    }
}

TEST_F(MarchPages, WhoeverComesHomeLeavesTheTroopsUnderTheFinger)
{
    struct Case {
        const char *page;
        int typed; // or 0 when he only scrolls through them
        // Who has to lead in the end. It is empty for troops sent to help an ally, who go without
        // a hero.
        ObjectId leader;
    };
    for (const auto &[page, typed, leader] : {Case{"march_attack", 0, {Yasmin, 801}},
                                              {"alliance_support_troops", 0, {}},
                                              {"march_attack", 7, {Yasmin, 801}},
                                              {"alliance_support_troops", 8, {}}}) {
        SCOPED_TRACE(page);
        open(page);
        // Kept from before the new troops arrive. Its second entry is the kind that the player is
        // looking at, whichever row it has later.
        const ObjectCounts before = BattleLogic::GetCutCityIdleTroop();
        auto &field = nth<TextField>("input_count", 1);
        // Two ways of being busy: a field that is open for typing, or a list that has been moved
        // by 90. Neither has changed a count yet.
        typed ? tap(field) : drag("list", {0, 90});
        advance(1);
        // The label is searched for by its words each time, as the rows may have been laid out
        // anew since the last look.
        const auto place = [&] { return labelWith(DescriptionLT::GetName(before[1].id))->worldBox().y; };
        const double seen = place();
        // At level 30 with 5 stars he would be offered first on a fresh page, and yet 801 has to
        // remain the leader.
        SampleHero{{Yasmin, 803}, 30, 5, City_Position::Commander}.give();
        // 9000 of a new kind are put before the old troops, whose numbers stay the same. A new row
        // above would push the others down unless the list makes up for it.
        std::vector<Squadron> troops{{Axemen, 9000}};
        for (const auto &[kind, count] : before)
            troops.push_back({kind, count});
        tutorial::CityDataPB city = sampleCity();
        addGroups(*city.mutable_troopdata(), troops);
        serverSays(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, city);
        EXPECT_EQ(place(), seen);
        if (typed) {
            // The field still belongs to the same kind of troops. What is typed into it now has to
            // end up with that kind in the order, not with the one that has taken its old row
            // number.
            field.setText("");
            field.type(std::to_string(typed));
            field.close();
        }
        tap("btn_march");
        // The orders of earlier cases are still in the list, so the last one is taken. It is
        // copied, because the list lives only until the end of this line.
        const tutorial::ArmyPB march = marches().back();
        EXPECT_EQ(ObjectId(march.heroid()), leader);
        // After scrolling the expected number is 0: the second kind must not have slipped into the
        // army when the page was redrawn.
        EXPECT_EQ(countOf(countsOf(march.troop()), before[1].id), typed);
    }
}

TEST_F(MarchPages, SendWhoHasOnlyWoundedToTheHospital)
{
    for (const char *page : {"march_attack", "alliance_support_troops"}) {
        open(page);
        tutorial::CityDataPB city = sampleCity();
        addBuilding(city, Build_Cate::Build_Hospital, 5);
        // The hospital has to stand before the wounded are announced, as they are sent to it
        // below.
        serverSays(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, city);
        // Militia are there, but wounded, so the page must not say that there are no troops: it
        // counts the 120 and leads to their beds.
        addGroups(*city.mutable_troopdata(), {{Militia, 120, TroopState::Troop_Injured}});
        serverSays(CMD_TROOP_MODULE, STC_UPDATE_TROOP_CENTER, city);
        EXPECT_EQ(text("lab_empty"), i18n("heal_troops_tip", {{"count", 120}})) << page;
        tap("btn_empty");
        advance(0.5);
        EXPECT_TRUE(shows("lab_heal_total")) << page;
    }
}

TEST_F(MarchPages, ChoosesTroopsWithTheSlider)
{
    open("march_attack");
    const auto leaders = BattleLogic::GetCurCityIdleHeroList();
    // A comparison used as an index: if the best hero stands first it is true, so 1, the one after
    // him. Otherwise it is 0, where somebody else stands. Either way the chosen hero isn't the
    // best one.
    const std::size_t other = leaders.at(0) == BattleLogic::GetMaxLvHero();
    tap("img_check"); // not the best one, who is offered: his row folds up
    tapNth("panel_march_hero_cell", other);
    tap("btn_all_queue");
    // Measured after the hero's row has folded up, since that moves the troops below it.
    const Rect way = nth<Slider>("slider", 0).worldBox();
    const auto slide = [&](double from, double to) {
        // Turns a part of the slider's length into a point on its middle line: 0 is the left end,
        // 1 the right end and 1.1 a little beyond it.
        const auto at = [&](double part) { return Vec2{way.x + way.width * part, way.center().y}; };
        stage().touch(TouchPhase::Began, 0, at(from));
        // The finger moves in ten small steps with time between them, as a real one does, and not
        // in one leap that might be taken for a tap.
        for (int step = 1; step <= 10; ++step) {
            stage().touch(TouchPhase::Moved, 0, at(from + (to - from) * step / 10));
            advance(0.02);
        }
        stage().touch(TouchPhase::Ended, 0, at(to));
        return std::stoi(nth<TextField>("input_count", 0).text());
    };
    // There are 60 of the strongest kind, so half the way is 30. Two more or less are allowed for
    // the place where the finger took hold.
    EXPECT_NEAR(slide(0.02, 0.5), 30, 2);
    // Dragging beyond the end gives all 60 and no more.
    EXPECT_EQ(slide(0.5, 1.1), 60);
    tap("btn_march");
    ASSERT_EQ(marches().size(), 1);
    EXPECT_EQ(marches()[0].troop(0).value(), 60);
    EXPECT_EQ(ObjectId(marches()[0].heroid()), leaders.at(other));
}

TEST_F(MarchPages, AFullRallyDoesntShrinkTheNextArmy)
{
    open("march_attack");
    const std::string whole = text("lab_value_1");
    // This rally has room for 70 and the army fills it. The 70 belong to this one march, and must
    // not be remembered as the player's own choice for the next.
    openOver<MarchController>(
        MarchParam{.point = homePoint() + MapPoint(5, 5), .mType = BattleQueue_AllianceHelp, .maxCount = 70});
    tap("btn_march");
    ASSERT_EQ(marches().size(), 1);
    open("march_attack");
    EXPECT_EQ(text("lab_value_1"), whole);
}

TEST_F(MarchPages, StaysWhenTheArmyWouldBeLateOrCarryNothing)
{
    open("tile_land");
    closeWindow();
    serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK,
               tutorial::BuffPropertyListPB()); // no shield
    // The march takes 66 seconds and the rally sets out in 120, so the page opens without
    // complaint. After 60 seconds of choosing 60 are left, fewer than the 66 needed, and the check
    // has to be made again at the tap.
    MarchController::March({.point = homePoint() + MapPoint(5, 5),
                            .mType = BattleQueue_AllianceHelp,
                            .maxCount = 70,
                            .moveTime = TimeInfo(120)});
    EXPECT_EQ(text("lab_value_1"), "70/70");
    EXPECT_EQ(text("lab_time"), "00:01:06");
    advance(60); // he takes his time to choose troops
    tap("btn_march");
    EXPECT_EQ(text("lab_tip"), i18n("march_too_long"));
    closeWindow();
    gNavigationController()->popViewController();

    // A limit of 0 means a rally with no room left. It must not be read as no limit at all.
    MarchController::March(
        {.point = homePoint() + MapPoint(5, 5), .mType = BattleQueue_AllianceHelp, .maxCount = 0});
    EXPECT_EQ(text("lab_empty"), i18n("rally_full_tip"));
    EXPECT_FALSE(enabled("btn_march"));
    gNavigationController()->popViewController();

    SampleKingdom kingdom;
    kingdom.field(homePoint() + MapPoint(1, 1), GoldVein);
    // Told before the march is set up, because the parameters take the tile as it is at that
    // moment.
    kingdom.tell();
    // Five men can't carry even one piece of gold, so the march would bring nothing home and is
    // stopped with a tip.
    MarchController::March(
        {.point = homePoint() + MapPoint(1, 1), .blockData = tileAt({1, 1}), .maxCount = 5});
    EXPECT_FALSE(shows("btn_add_3")) << "no boost helps to gather it";
    tap("btn_march");
    EXPECT_EQ(text("lab_tip"), i18n("march_tip")) << "gold is heavy";
    EXPECT_TRUE(marches().empty());
    // The page is still open, so the player can take more troops along.
    EXPECT_EQ(pages(), 1);
}

TEST_F(MarchPages, NoRallyWaitsUntilItsMonsterHasLeft)
{
    open("tile_wanderer");
    tapAt({5, 5});
    // The window is made directly on the monster's tile, with no page of its own in between.
    make<AllianceDeclareWindow>(tileAt({3, 3}))->open(); // it stays for 25 minutes
    // The longer wait is tried first, since it is refused and leaves the window open for the
    // second choice. A rally that may begin leads on to the choice of troops.
    for (const auto &[card, begins] : {std::pair{"panel_time_4", false}, {"panel_time_3", true}}) {
        press(card);
        press("btn_setup");
        EXPECT_EQ(isOpen("MarchController"), begins) << card;
        // Only the refusal puts a question in the way, which has to go before the next card can be
        // pressed.
        if (!begins)
            press("btn_left");
    }
}

TEST_F(MarchPages, SendsNobodyToAPlaceThatHasChanged)
{
    open("tile_land");
    closeWindow();
    serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, tutorial::BuffPropertyListPB());
    const MapPoint place = homePoint() + MapPoint(1, 1);
    const auto free = [place](SampleKingdom &kingdom) { kingdom.field(place, SilverVein); };
    // Each change is a new kingdom with just this one description in it, so nothing of the state
    // before is left in the message.
    const auto becomes = [](auto what) {
        SampleKingdom kingdom;
        what(kingdom);
        kingdom.tell();
    };
    becomes(free);
    // Taken while the field is free, and used once more at the end of the test when the place is
    // empty. The page has to go by the map as it is then, not by the tile it was given.
    const MarchParam param{.point = place, .blockData = tileAt({1, 1})};
    MarchController::March(param);
    EXPECT_TRUE(shows("btn_add_3")) << "a boost helps with all but gold";
    // A stranger now gathers on the field while the page is open. The tap is answered with a tip
    // and no order leaves.
    becomes([&](SampleKingdom &kingdom) { kingdom.gathered(place, SilverVein, FirstSampleStranger, 31); });
    tap("btn_march");
    EXPECT_EQ(text("lab_tip"), i18n("tip_errdefine_89001"));
    EXPECT_TRUE(marches().empty());
    closeWindow();
    // The field is free again, though a stranger is marching towards it. He hasn't arrived, so the
    // player may still try to be first.
    becomes([&](SampleKingdom &kingdom) {
        free(kingdom);
        kingdom.march(BattleQueue_Battle, place + MapPoint(9, 0), place, FirstSampleStranger, 32);
    });
    tap("btn_march");
    EXPECT_EQ(marches().size(), 1) << "others may be on their way there";

    // A bare tile: the field itself has gone. Here the refusal comes when the page would open, so
    // no page is left behind.
    becomes([&](SampleKingdom &kingdom) { kingdom.at(place); });
    MarchController::March(param);
    advance(1);
    EXPECT_EQ(text("lab_tip"), i18n("tip_errdefine_89001"));
    EXPECT_EQ(pages(), 0);
}

TEST_F(MarchPages, OffersToGiveUpTheProtectionOnlyWhenItIsInTheWay)
{
    open("tile_land");
    closeWindow();
    // The newcomer's protection lasts through the whole first half of the test. Each refusal below
    // has to be named before it, or the player would give it up for a march that can't take place.
    beNewcomer();

    MarchController::March({.point = {0, 0}});
    EXPECT_EQ(text("lab_tip"), i18n("tip_max_move_time"));
    closeWindow();
    // After this no hero is left, as the next tip shows.
    heroMgr().Refresh();
    MarchController::March({.point = homePoint() + MapPoint(5, 5)});
    advance(1);
    EXPECT_EQ(text("lab_tip"), i18n("no_hero_tip")) << "nobody could march, so nothing is given up";
    closeWindow();
    SampleHero{{Yasmin, 801}, 24, 3, City_Position::Commander}.give();
    // One second until the rally sets out is less than the hero needs for the way, however he
    // hurries.
    MarchController::March({.point = homePoint() + MapPoint(5, 5), .moveTime = TimeInfo(1)});
    advance(1);
    EXPECT_EQ(text("lab_tip"), i18n("march_too_long")) << "nor for a rally that sets out without him";
    closeWindow();
    const MapPoint rally = homePoint() + MapPoint(5, 5);
    // Exactly the time that hero 801 needs, so he has nothing to spare. Hero 802, given next with
    // ForcedMarch at 5, needs less.
    const TimeInfo wait(std::int64_t(BattleLogic::GetMoveTime({Yasmin, 801}, rally, BattleQueue_Battle)));
    SampleHero{.id = {Yasmin, 802}, .post = City_Position::Commander, .skills = {{ForcedMarch, 5}}}.give();
    MarchController::March({.point = rally, .moveTime = wait});
    advance(1);
    EXPECT_EQ(text("lab_tip"), i18n("tip_my_deleteprotection")) << "a faster hero would be in time";
    EXPECT_EQ(pages(), 0);
    tap("btn_left");
    EXPECT_EQ(requests<tutorial::BuffPropertyListPB>(CMD_BUFF_MODULE, CTS_DEL_FREEWAR).size(), 1);
    // The order alone changes nothing on this side. The protection ends when the server sends the
    // list without it, and then the march can be sent.
    serverSays(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, tutorial::BuffPropertyListPB());
    tap("btn_march");
    ASSERT_EQ(marches().size(), 1);
    // The page puts the hero in front who arrives in time, though 801 has the higher level among
    // those described here.
    EXPECT_EQ(ObjectId(marches()[0].heroid()), ObjectId(Yasmin, 802)) << "he is offered first";
}

// The server wants it only for a fight against players or for the throne.
TEST_F(MarchPages, ARallyAgainstAMonsterCostsNoProtection)
{
    // The kind of the target decides whether the question is asked. Block_Ldle stands for a goal
    // that is a bare tile by now, and it counts with the monsters, not with the players.
    for (const auto &[target, isAsked] : {std::pair{Block_Monster, false},
                                          {Block_Ldle, false}, // it has been killed
                                          {Block_City, true},
                                          {Block_Throne, true}}) {
        SCOPED_TRACE(int(target));
        open("alliance_rally");
        beNewcomer();
        tutorial::DeclareBattleListDB wars;
        auto &rally = *wars.add_declarelist();
        // The entry takes the number of a rally that the page already shows, so it replaces that
        // one and doesn't add a second.
        rally.set_declareid(allianceExtMgr().getAllDeclared().front().declareID);
        rally.mutable_atkdata()->set_playerid(FirstSampleAlly);
        write(*rally.mutable_atkdata()->mutable_point(), homePoint() + MapPoint(5, 5));
        rally.mutable_defdata()->set_blockcate(int(target));
        rally.mutable_timeinfo()->set_remaining(1000);
        // There is room for 1000 men and one army, so a full rally can't be the reason why the
        // page stays closed.
        rally.set_maxcapacity(1000);
        rally.set_maxarmycount(1);
        serverSays(CMD_ALLIANCE_MODULE, STC_ALLIANCE_DECLARE_BATTLE_DATA_BACK, wars);
        press("btn_slot");
        // One of the two has to be there and not the other: either the question about the
        // protection or the page for the troops.
        EXPECT_EQ(shows("btn_left"), isAsked);
        EXPECT_EQ(shows("btn_march"), !isAsked);
    }
}

// The question's button lies over a part of the one that opens it.
TEST_F(MarchPages, ASecondTapOnOccupyGivesUpNoProtection)
{
    const auto openTile = [this] {
        open("tile_land");
        beNewcomer();
    };
    openTile();
    // The first round is there for measuring. It opens the question once to learn where its button
    // lies.
    Vec2 place = node("btn_occupied").worldBox().center();
    tapAt(place);
    advance(0.7);
    // Halfway between the two centres is a spot that both buttons cover, so a finger that taps
    // there twice first meets one and then the other.
    place = (place + node("btn_left").worldBox().center()) * 0.5;

    openTile();
    // The number of times that the protection has been given up after each tap. The first tap
    // opens the question. The second comes 0.3 seconds later, before it could have been read, and
    // is ignored. The third is an answer.
    for (const int givenUp : {0, 0, 1}) {
        tapAt(place);
        advance(0.3);
        EXPECT_EQ(asked(CMD_BUFF_MODULE, CTS_DEL_FREEWAR), givenUp);
    }
}

TEST_F(MarchPages, SpeakOfAPostOnlyWhileItIsEmpty)
{
    open("march_commander_away");
    // Two lines with two hopes: the hero who is away will return, and an altar of level 5 would
    // make room for another.
    EXPECT_EQ(text("lab_empty"), i18n("hero_returns_tip") + "\n" + i18n("room_for_hero_tip", {{"lv", 5}}));
    EXPECT_FALSE(shows("btn_empty")) << "no other hero may take the post";
    tutorial::CityDataPB city = sampleCity();
    addBuilding(city, Build_Cate::Build_HeroExpAltar, 5);
    cityMgr().UpdateData(city);
    // The city was changed directly and not by a message, so the event is sent by hand to make the
    // page look again.
    gViewEvent().dispatch(event_ArmyCount_Change);
    EXPECT_EQ(text("lab_empty"), i18n("no_hero_tip"));
    // Now that a place is free, the button appears and leads to the choice of a hero for just this
    // post.
    tap("btn_empty");
    advance(0.5);
    EXPECT_EQ(text("lab_post"),
              i18n("prison_position", {{"name", City_Position_Name(City_Position::Commander)}}));
}

TEST_F(MarchPages, MovesTheChosenGarrisonFromWhereItStands)
{
    open("march_throne");
    SampleKingdom kingdom;
    // Two armies of the player stand in the same barrack, so the place alone doesn't tell which of
    // them is meant.
    for (const int army : {1, 6})
        kingdom.garrison(EastBarrack, playerMgr().GetPlayerid(), army);
    hearArmy(6, {Nizam, 906});
    kingdom.tell();

    // The choice is used without a page, so the numbers and the order can be checked without any
    // taps.
    MarchChoice choice(
        {.point = *WorldMapLT::getThronePos(Throne), .throneID = Throne, .listType = ListType::throneMarch});
    choice.select(armyMgr().GetArmyData(1)->GetHeroID());
    EXPECT_EQ(choice.troopCount(), 900);
    EXPECT_EQ(choice.moveTime(), 120);
    choice.send();
    const auto moves = requests<tutorial::ThroneDataPB>(CMD_WORLD_MAP_MODULE, CTS_MOVE_TO_OTHER_THRONE);
    ASSERT_EQ(moves.size(), 1);
    // Army 1 goes and not army 6, its neighbour. The order names where it stands first and its
    // goal second.
    EXPECT_EQ(moves[0].thronearmydata(0).armyid(), 1);
    EXPECT_EQ(std::pair(moves[0].throneid(), moves[0].otherthroneid()),
              std::pair(int(EastBarrack), int(Throne)));

    // The barrack is told again without army 1. The choice learns of it in follow and drops an
    // army that it can no longer send, with its troops.
    SampleKingdom left;
    left.garrison(EastBarrack, playerMgr().GetPlayerid(), 6);
    left.tell();
    choice.follow();
    EXPECT_FALSE(choice.selected()) << "it has gone home";
    EXPECT_EQ(choice.troopCount(), 0);
}

TEST_F(MarchPages, OffersWhatFitsEachTile)
{
    open("tile_land");
    closeWindow();
    const std::int64_t self = playerMgr().GetPlayerid();
    SampleKingdom kingdom;
    // These tiles add what the sample page lacks: an ally's camp, two equal veins held by
    // different owners, a strong monster and two burning cities.
    kingdom.camp(homePoint() + MapPoint(9, 0), FirstSampleAlly, 30);
    kingdom.gathered(homePoint() + MapPoint(9, 1), SilverVein, FirstSampleAlly, 31);
    kingdom.gathered(homePoint() + MapPoint(9, 2), SilverVein, self, 32);
    kingdom.monster(homePoint() + MapPoint(9, 3), LionKing);
    setOnFire(kingdom.city(homePoint() + MapPoint(9, 5), FirstSampleStranger + 1, 9));
    setOnFire(kingdom.city(homePoint(), self, 9));
    kingdom.tell();
    // The wanted strings must name the buttons in this order, with a space after each, because the
    // texts are compared as a whole. A button listed here that no case names has to be hidden on
    // all these tiles.
    const std::vector<std::string> buttons{"btn_attack",   "btn_assembly", "btn_declare", "btn_detect",
                                           "btn_enter",    "btn_help",     "btn_levy",    "btn_mark",
                                           "btn_occupied", "btn_scout",    "panel_fallen"};
    // The veins at (9, 1) and (9, 2) differ in their owner alone: an ally's can just be marked,
    // while the player's own also has btn_occupied.
    const std::pair<MapPoint, std::string> cases[] = {
        {{0, 0}, "btn_enter panel_fallen "},
        {{5, 5}, "btn_attack btn_assembly btn_detect btn_mark "},
        {{9, 5}, "btn_attack btn_assembly btn_detect btn_mark panel_fallen "},
        {{-5, -2}, "btn_help btn_mark "},
        {{-3, 1}, "btn_attack btn_declare btn_mark "},
        {{9, 3}, "btn_mark "}, // too strong as yet
        {{2, -2}, "btn_mark btn_occupied "},
        {{1, 4}, "btn_mark btn_occupied btn_scout "},
        {{9, 1}, "btn_mark "},
        {{9, 2}, "btn_mark btn_occupied "},
        {{4, 1}, "btn_attack btn_detect "},
        {{9, 0}, "btn_detect "},
    };
    for (const auto &[where, wanted] : cases) {
        openTile(tileAt(where));
        std::string offered;
        for (const std::string &button : buttons)
            offered += shows(button) ? button + " " : "";
        EXPECT_EQ(offered, wanted) << where.x << ", " << where.y;
        closeWindow();
    }
}

// While the line was down, an army has hastened. The phone then asks only for the land around the player.
TEST_F(MarchPages, AMarchGoesByTheTileThatHasJustCome)
{
    open("march_army");
    // A copy of the army as it was known before, from which the hastened one takes all but its
    // time.
    const MarchRecord march = worldMapMgr().GetArmyList().front();
    SampleKingdom hastened;
    // This kingdom is never told. It serves to build the tile at the goal, which is sent alone, so
    // the new time of 30 has to be found there and not at the army's starting point.
    hastened.march(march.cate, march.out, march.target, march.armyInfo.playerID, march.armyInfo.armyID, 30);
    tutorial::MapDataPB news;
    *news.add_blockdata() = hastened.at(march.target);
    serverSays(CMD_WORLD_MAP_MODULE, STC_UPDATE_MAPDATA, news);
    EXPECT_EQ(text("lab_time"), i18n("last_time_go", {{"value", "00:00:30"}}));
}

TEST_F(MarchPages, FollowsAFieldUntilItIsUsedUp)
{
    open("tile_field_taken");
    const MapPoint field = homePoint() + MapPoint(1, 4);
    EXPECT_EQ(text("btn_occupied"), i18n("btn_title_attack"));
    // No message arrives in between: the page counts on by itself.
    advance(5.1);
    EXPECT_EQ(text("lab_time_num"), "1,010/6,000");

    // First the gatherer goes and the field stays, which changes the words on the button and takes
    // the count away. Then the field goes too, and with it the button.
    SampleKingdom freed;
    freed.field(field, RockyHill + 2);
    freed.tell();
    EXPECT_EQ(text("btn_occupied"), i18n("btn_title_occupied"));
    EXPECT_FALSE(shows("lab_time_num"));
    SampleKingdom empty;
    empty.at(field);
    empty.tell();
    EXPECT_FALSE(shows("btn_occupied"));
}

TEST_F(MarchPages, TellsThatScoutsSeeNothingUnderAShieldBeforeTheyArePaid)
{
    for (const auto &[page, words] :
         {std::pair{"tile_scout", "detect_desc"}, {"tile_scout_shielded", "detect_shielded"}}) {
        open(page);
        EXPECT_EQ(text("lab_desc"), i18n(words));
    }
    const MapPoint camp = homePoint() + MapPoint(1, 1);
    SampleKingdom kingdom;
    // The army stands away from its owner's shielded city. The shield still covers it, so the
    // warning has to look at the owner and not at the tile.
    kingdom.camp(camp, FirstSampleAlly, 31);
    kingdom.tell();
    closeWindow();
    make<DetectCostWindow>(camp)->open();
    advance(0.1);
    EXPECT_EQ(text("lab_desc"), i18n("detect_shielded")) << "nor of an army of his";
}

TEST_F(MarchPages, BuysOneTeleportOnceAllArmiesAreHomeHoweverOftenItIsTapped)
{
    open("tile_land");
    // Adding the negative of what he owns brings the number to 0, so the teleport has to be
    // bought. The gold is plenty, so that it can't be the reason for a refusal.
    itemMgr().AddItem(SENIOR_PORTIAL, -playerMgr().GetGoodsCount(SENIOR_PORTIAL));
    itemMgr().AddItem(GOLD, 10000);
    tap("btn_deliver");
    advance(1);
    EXPECT_TRUE(text("lab_desc").starts_with(i18n("transmit_buy", {{"move", i18n("transmit_song")}})));
    // Kept as a place, because later taps fall there whatever lies over the button by then.
    const Vec2 button = node("btn_transmit").worldBox().center();
    tapAt(button);
    EXPECT_TRUE(labelWith(i18n("tip_errdefine_89008"))) << "the city couldn't move";
    EXPECT_EQ(asked(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY), 0);
    closeWindow();
    SampleKingdom freed;
    // Each point in use becomes a bare tile, which takes the armies off the map as well. This has
    // to be told before the next tap, as the armies were what forbade the purchase.
    for (const MapPoint point : worldMapMgr().GetUsedPoints())
        freed.at(point);
    freed.tell();
    tapAt(button);
    // The second tap comes while the first purchase is still unanswered, and must not become a
    // second one.
    tapAt(button);
    EXPECT_EQ(asked(CMD_SHOP_MODULE, CTS_REQUEST_SHOP_BUY), 1);

    svrconn().close(); // and with the line the wait
    advance(1);
    global().gameStatus = gameStatusEnum::Home;
    screens().showGains({{.objectid = SENIOR_PORTIAL, .count = 1}});
    advance(1.5);
    tap("panel_veil"); // what was bought is shown over the window
}

TEST_F(MarchPages, NamesABookmarkAndSharesAPlace)
{
    open("tile_monster");
    const MapPoint monster = homePoint() + MapPoint(-3, 1);
    tap("btn_mark");
    advance(1);
    // The tile's own window has made way for the bookmark's.
    EXPECT_FALSE(shows("btn_attack"));
    type("input_name", "5%");
    node<TextField>("input_name").open();
    // The field is opened before the emoji is typed so that it passes through the same filter as
    // typed text. What the field shows, "5*", is also what the order carries below.
    node<TextField>("input_name").type("😀");
    EXPECT_EQ(node<TextField>("input_name").text(), "5*");
    node<TextField>("input_name").close();
    tap("btn_sure");
    // at(0) ends the test with an exception if no order was sent, rather than reading beyond the
    // list.
    const auto site = requests<tutorial::SitePB>(CMD_GAME_INIT, CTS_SET_COLLECT_SITE).at(0);
    EXPECT_EQ(std::tuple(MapPoint(site.pos()), site.remark(), site.dataid()),
              std::tuple(monster, "5*", Boar));

    openTile(tileAt({-3, 1}));
    // The place is put into the chat as text, with a space at the end after which the player can
    // go on writing.
    tap("btn_jumpToChat");
    EXPECT_EQ(node<TextField>("editbox_name").text(),
              "Boar ( X:" + std::to_string(monster.x) + " Y:" + std::to_string(monster.y) + " ) ");
}

TEST_F(MarchPages, RecallsAMarchOnlyForAnItem)
{
    open("march_armies");
    const auto recalls = [this] {
        return requests<tutorial::BackCityArmyPB>(CMD_ARMY_MODULE, CTS_BACK_BATTLEQUEUE);
    };
    // The player starts with none of the items that call an army back.
    itemMgr().AddItem(TOWN_PORTIAL, -playerMgr().GetGoodsCount(TOWN_PORTIAL));
    EXPECT_EQ(all("btnBackCity").size(), 3) << "not for an army that is coming home";
    // The second button belongs to gatherers, who need no item, so the order goes out at once.
    tapNth("btnBackCity", 1);
    ASSERT_EQ(recalls().size(), 1) << "gatherers come for nothing";
    // The first button belongs to an army that does need one. The number of orders stays at 1 and
    // a window offers to buy the item.
    tapNth("btnBackCity", 0);
    EXPECT_EQ(recalls().size(), 1);
    EXPECT_TRUE(labelWith(i18n("bottom_pop_info_use_prop"))) << "as for an item that he has";
    EXPECT_TRUE(node<Label>("lab_gold").layout().shownText().ends_with("\n" + i18n("items_lab_buy")))
        << "he only buys one";
    closeWindow();
    // With one in the bag the same button sends the order without a window. It is the second in
    // the list, and names army 5.
    itemMgr().AddItem(TOWN_PORTIAL, 1);
    tapNth("btnBackCity", 0);
    ASSERT_EQ(recalls().size(), 2);
    EXPECT_EQ(recalls()[1].armyid(), 5);

    // The way back also leads through the tile where an army stands. The same buttons that would
    // attack or occupy a place recall the army there.
    for (const auto &[place, button, army] :
         {std::tuple{MapPoint(-4, -4), "btn_attack", 2}, {MapPoint(-2, -3), "btn_occupied", 3}}) {
        openTile(tileAt(place));
        advance(1);
        tap(button);
        EXPECT_EQ(recalls().back().armyid(), army) << "who stands there";
        advance(1);
    }
}

TEST_F(MarchPages, SellsNoHornForAnArmyThatHasArrived)
{
    open("march_armies");
    tapNth("btnBackCity", 0);
    advance(1);
    ASSERT_TRUE(shows("btn_use"));
    // The new kingdom holds the player's city and no marches, as when the army has come home while
    // the offer was open. The button has to vanish by itself.
    SampleKingdom later;
    later.city(homePoint(), playerMgr().GetPlayerid(), 1);
    later.tell();
    advance(0.1);
    EXPECT_FALSE(shows("btn_use"));
}

TEST_F(MarchPages, HastensTheChosenArmy)
{
    open("march_armies");
    for (const int army : {5, 4}) {
        // The comparison serves as a row number: army 5 has the first button, so 0, and army 4 the
        // second, so 1.
        press(nth("btnSpeedUp", army == 4));
        press("btn_buy_new");
        const auto order = request<tutorial::SpeedUpBattleQueuePB>(CMD_ARMY_MODULE, CTS_SPEED_UP_BATTLEQUEUE);
        EXPECT_EQ(order.armyid(), army);
        EXPECT_EQ(order.queueid(), SampleKingdom::queueOf(army));
        // The order is sent back as the server's answer, since both are the same kind of message.
        serverSays(CMD_ARMY_MODULE, STC_SPEED_UP_BATTLEQUEUE_BACK, order);
        gNavigationController()->popViewController();
        advance(1);
    }
}

TEST_F(MarchPages, SearchesOnlyWhatAndWhenItMay)
{
    open("find_fields");
    const auto searches = [this](int action) {
        return requests<tutorial::MapDataPB>(CMD_WORLD_MAP_MODULE, action);
    };
    tap("img_sub");
    EXPECT_EQ(text("lab_name"), i18n("silver_farm"));
    tap("img_bg");
    EXPECT_FALSE(enabled("img_add"));
    tap("wood_farm");
    tap("btn_search");
    // What is asked for is the material, WOOD, and not the name of the button.
    EXPECT_EQ(searches(CTS_REQUEST_NEARBY_RESOURCE).back().request(), WOOD);
    serverSays(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_RESOURCE_BACK, tutorial::MapDataPB());
    EXPECT_EQ(text("lab_empty"), i18n("find_empty_resource"));
    // A new search has to wait. One second more than the limit keeps the test off the very edge of
    // it.
    advance(SearchAgainTime + 1);
    tap("img_bg");
    tap("gold_farm"); // it lies near the throne only
    // The same empty answer gets other words for gold, because searching again from here wouldn't
    // help.
    tap("btn_search");
    serverSays(CMD_WORLD_MAP_MODULE, STC_REQUEST_NEARBY_RESOURCE_BACK, tutorial::MapDataPB());
    EXPECT_NE(text("lab_empty"), i18n("find_empty_resource"));

    tap("btn_1");
    // Changing to another list neither searches by itself nor ends the wait, which the search for
    // gold has just begun.
    EXPECT_TRUE(searches(CTS_REQUEST_NEARBY_MONSTER).empty());
    EXPECT_FALSE(enabled("btn_search"));
    advance(SearchAgainTime + 1);
    type("input_level", "99");
    // 99 is cut to 20, the highest level that the field takes.
    EXPECT_EQ(node<TextField>("input_level").text(), "20");
    tap("btn_search"); // no overlay has stood in the way
    // Level 20 can be typed but is beyond this player as yet: the tip names level 1, and no
    // request goes out.
    EXPECT_EQ(text("lab_tip"), i18n("find_tip", {{"num", 1}}));
    EXPECT_TRUE(searches(CTS_REQUEST_NEARBY_MONSTER).empty());
    closeWindow();

    tap("btn_3");
    advance(SearchAgainTime + 1);
    type("input_level", "12");
    tap("btn_search");
    // The level typed in travels as the request itself.
    EXPECT_EQ(searches(CTS_REQUEST_NEARBY_CITY).back().request(), 12);
}

TEST_F(MarchPages, ForgetsAnEnemyOnceWhenHisTimeIsUp)
{
    open("find_enemies");
    tutorial::EnemyRemainingPB times;
    times.add_remaininglist()->set_playerid(FirstSampleStranger);
    times.mutable_remaininglist(0)->set_time(10);
    serverSays(CMD_GAME_INIT, STC_REMAINING_BACK, times);
    advance(3);
    tap("btn_1");
    tap("btn_2");
    // 3 of the 10 seconds went by before the two changes of list. The clock reads 6 and not 10, so
    // it runs from the message and not from the drawing.
    EXPECT_TRUE(text("lab_time").starts_with("00:00:06")) << "a redraw doesn't restart it";
    // More than enough for the clock to run out and stay there, and still the order to delete him
    // is sent just once.
    advance(10);
    EXPECT_EQ(requests<tutorial::PersonInfoPB>(CMD_GAME_INIT, CTS_DEL_ENEMY).size(), 1);
}

TEST_F(MarchPages, RefusesPlacesBeyondTheKingdom)
{
    open("find_position");
    // 699 is the last place inside the kingdom, so it is taken and the field for the other number
    // stays. 700 is one too many: the window closes and the tip names the limit.
    type("input_x", "699");
    EXPECT_TRUE(shows("input_y"));
    type("input_y", "700");
    EXPECT_FALSE(shows("input_y"));
    EXPECT_EQ(text("lab_tip"), i18n("content_input_limit", {{"pos", 699}}));
}

TEST_F(MarchPages, OpensNoPopupOverWhatCameUpSinceTheTap)
{
    open("march_map");
    const Vec2 home = scene->size().center();
    // The map opens on the player's city, so the middle of the scene hits it. The page is pushed
    // in the same moment, before the popup has come up.
    tapAt(home);
    pushPage(ArmyListPage);
    advance(1);
    EXPECT_FALSE(shows("btn_enter"));
    gNavigationController()->popViewController();
    advance(1);
    // The same tap without the page does open the popup. This shows that the first one was held
    // back and hadn't missed.
    tapAt(home);
    advance(1);
    EXPECT_TRUE(shows("btn_enter"));
}

TEST_F(MarchPages, LetsAHastenedArmyLeapAhead)
{
    open("march_map");
    MapLayer &map = node<MapLayer>("map");
    SampleKingdom kingdom;
    const MapPoint from = homePoint() + MapPoint(8, 0);
    // 100 tiles in 1000 seconds, with all of them still to go, so the army stands at its start.
    kingdom.march(BattleQueue_Business, from, from + MapPoint(0, 100), playerMgr().GetPlayerid(), 40, 1000,
                  1000);
    kingdom.tell();
    tutorial::SpeedUpBattleQueuePB faster;
    *faster.mutable_armydata() = kingdom.at(from).battlelist(0);
    // Half the time is left, so the army has to be half the way along: 50 of 100 tiles, without
    // any news about the tiles themselves.
    faster.mutable_armydata()->mutable_timeinfo()->set_remaining(500);
    serverSays(CMD_ARMY_MODULE, STC_SPEED_UP_BATTLEQUEUE_BACK, faster);
    map.gotoArmyPos(SampleKingdom::queueOf(40));
    EXPECT_EQ(map.centerTile(), from + MapPoint(0, 50));
    *kingdom.at(from).mutable_battlelist(0) = faster.armydata();
    *kingdom.at(from + MapPoint(0, 100)).mutable_atklist(0) = faster.armydata();
    // The march is written down at its start and at its goal, and both have been given the new
    // time. If one kept the old time, this message would set the army back.
    kingdom.tell();
    advance(0.1);
    tapAt(scene->size().center());
    advance(1);
    EXPECT_TRUE(shows("btn_boost"));
    // The 500 seconds that were left have passed, so there is no march to hasten any more.
    advance(500);
    EXPECT_FALSE(shows("btn_boost")) << "the window ends with the march";
}

TEST_F(MarchPages, AnArmyReachesItsGoalAndFightsBesideIt)
{
    open("march_map");
    MapLayer &map = node<MapLayer>("map");
    const std::int64_t self = playerMgr().GetPlayerid();
    const MapPoint prey = homePoint() + MapPoint(8, 0), field = homePoint() + MapPoint(0, 8);
    // Near and far, straight and slanting, from all sides: where the army ends up must not depend
    // on where it came from.
    constexpr MapPoint ways[] = {{1, 0}, {0, 2}, {3, -3}, {4, 4}, {-4, -4}, {-5, 1}, {-30, 20}};
    SampleKingdom kingdom;
    kingdom.monster(prey, Boar);
    kingdom.field(field, WildFields + 3);
    // Seven ways make the armies 40 to 46 for the monster and 60 to 66 for the field, so no number
    // is used twice.
    for (int army = 40; const MapPoint way : ways) {
        // Those who fight have 2 of 20 seconds left and those who gather 1 of 1000. Both are close
        // to their goals, but a fighter has to stop short.
        kingdom.march(BattleQueue_Battle, prey + way, prey, self, army, 2, 20);
        kingdom.march(BattleQueue_Battle, field + way, field, self, army + 20, 1, 1000);
        ++army;
    }
    kingdom.tell();
    // Measures an army through the view: it is centred on the goal and then on the army, and the
    // difference is how far the army stands from the goal.
    const auto placeFrom = [&](MapPoint goal, int army) {
        map.jumpToTilePos(goal);
        const Vec2 middle = map.seenPart().center();
        map.gotoArmyPos(SampleKingdom::queueOf(army));
        return map.seenPart().center() - middle;
    };
    for (int army = 40; const MapPoint way : ways) {
        const Vec2 fights = placeFrom(prey, army), gathers = placeFrom(field, army + 20);
        // A fighter stands about 150 to the left or right at the monster's own height, so only the
        // size of x counts. A gatherer goes right onto his field.
        EXPECT_NEAR(std::abs(fights.x), 150, 5) << "from " << way.x << ", " << way.y;
        EXPECT_NEAR(fights.y, 0, 5) << "from " << way.x << ", " << way.y;
        EXPECT_LT(gathers.length(), 10) << "from " << way.x << ", " << way.y;
        ++army;
    }
}

TEST_F(MarchPages, LetsAnArmyStrikeUntilItsWayHomeIsKnown)
{
    open("march_map");
    MapLayer &map = node<MapLayer>("map");
    const std::int64_t self = playerMgr().GetPlayerid();
    const MapPoint from = homePoint() + MapPoint(8, 0), prey = from + MapPoint(0, 4);
    const auto place = [&](int army) {
        map.jumpToTilePos(prey);
        const Vec2 before = map.seenPart().center();
        map.gotoArmyPos(SampleKingdom::queueOf(army));
        return map.seenPart().center() - before;
    };
    SampleKingdom fight, over;
    fight.monster(prey, Boar);
    fight.march(BattleQueue_Battle, from, prey, self, 40, 5, 20);
    fight.tell();
    // The march had 5 seconds to go, so it ended 3 seconds ago and no news has come since.
    advance(8);
    const Vec2 stand = place(40);
    EXPECT_GT(stand.length(), 100) << "before the beast";

    over.march(BattleQueue_MonsterBack, prey, from, self, 40, 20, 20);
    // The way home has a queue number of its own, while the army is still 40. Both records of the
    // march, at its start and at its goal, have to carry it.
    for (auto *march : {over.at(prey).mutable_battlelist(0), over.at(from).mutable_atklist(0)})
        march->set_queueid(SampleKingdom::queueOf(41));
    over.tell();
    // The way home begins where the army was fighting. From the middle of the monster's tile it
    // would be seen to jump.
    EXPECT_LT((place(41) - stand).length(), 5);

    // The outward march is told once more. Its 5 seconds pass and then 15 without news, after
    // which the army is gone and the view stays on the goal.
    fight.tell(); // and then nothing more
    advance(20);
    EXPECT_EQ(place(40).length(), 0) << "nobody strikes for ever";
}

TEST_F(MarchPages, OpensWhatAFingerTouchesOverFreeLand)
{
    open("march_map");
    MapLayer &map = node<MapLayer>("map");
    const MapPoint lair = homePoint() + MapPoint(9, 0), throne = *WorldMapLT::getThronePos(Throne);
    SampleKingdom kingdom;
    // The nine tiles around the lair are laid bare, so that a finger beside the dragon finds free
    // land and not something of the sample map.
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y)
            kingdom.at(lair + MapPoint(x, y));
    kingdom.monster(lair, Dragon);
    kingdom.garrison(Throne, playerMgr().GetPlayerid(), 1);
    // Free land behind the throne, where its roof reaches over. A tap there has to open the throne
    // and not this tile.
    kingdom.at(throne - MapPoint(1, 3));
    kingdom.tell();
    // The ways are measured from the middle of the tile, and y grows upwards: 45 is on the chest,
    // -36 on the name and -55 below it. So the picture decides what was touched, not the tile
    // under the finger.
    const std::tuple<MapPoint, Vec2, const char *, const char *> taps[] = {
        {lair, {0, 45}, "img_monster", "its chest"},
        {lair, {70, 30}, "btn_occupied", "beside it"},
        {lair, {0, -36}, "img_monster", "its name"},
        {lair, {0, -55}, "btn_occupied", "below its name"},
        {throne, {-120, 116}, "panel_peace", "a golden roof"}};
    for (const auto &[middle, way, opened, what] : taps) {
        // The tile is brought to the middle of the scene first, since the ways are added to that
        // point.
        map.jumpToTilePos(middle);
        advance(1);
        tapAt(scene->size().center() + way);
        advance(1);
        EXPECT_TRUE(shows(opened)) << what;
        closeWindow();
    }
}

TEST_F(MarchPages, OpensANeighboursCastleAlsoWhereTheOwnNameLiesOverIt)
{
    open("march_map");
    SampleKingdom kingdom;
    kingdom.city(homePoint(), playerMgr().GetPlayerid(), 25);
    // Both castles are of level 25 and stand close together, so that the name below the player's
    // own reaches over his neighbour's.
    kingdom.city(homePoint() + MapPoint(2, 1), FirstSampleAlly, 25);
    kingdom.tell();
    advance(1);
    // Two taps at the same height, 45 apart: the left one has to open the ally's city and the one
    // near the middle the player's own.
    for (const auto &[way, opened] : {std::pair{Vec2{-50, -24}, "btn_award"}, {Vec2{-5, -24}, "btn_enter"}}) {
        tapAt(scene->size().center() + way);
        advance(1);
        EXPECT_TRUE(shows(opened));
        closeWindow();
    }
}

TEST_F(MarchPages, AFestivalsMonsterIsCaughtByTheTapItself)
{
    open("march_map");
    const MapPoint place = homePoint() + MapPoint(6, 1);
    SampleKingdom kingdom;
    kingdom.monster(place, FestivalMonster);
    kingdom.tell();
    // Opening the tile is all that is done here. The request has to leave at once, with the
    // monster's place in it, and without a button to confirm it.
    openTile(worldMapMgr().GetPointData(place));
    const auto caught = requests<tutorial::MapDataPB>(CMD_WORLD_MAP_MODULE, CTS_SEIZE_ACTIVITY_MONSTER);
    ASSERT_EQ(caught.size(), 1u);
    EXPECT_EQ(MapPoint(caught[0].point()), place);
}
