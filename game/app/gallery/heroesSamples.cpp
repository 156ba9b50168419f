/*
 * Sets up an invented lord for the hero pages: a city with a prison, nine heroes in different
 * states, a neighbour with heroes of his own, and the data for draws and an event. gatherHeroes is
 * the common step; it builds the city, gives the heroes and calls the functions that send the rest
 * as messages. Steps such as showMarchingHero and buryForGood alter or extend that state, so they
 * come after it in an entry. The ObjectId constants join the data to the pages that are opened on
 * it.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleCity.h"
#include "game/app/gallery/sampleHeroes.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/app/gallery/samplePlayers.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/equipment.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/skills.h"
#include "game/core/constants/troops.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/LvUpMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/screens/heroes/details/HeroInfoController.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/heroes/list/heroResolveWindow.h"
#include "game/screens/heroes/posts/HeroGoFightLayer.h"
#include "game/screens/heroes/posts/HeroSelectLayer.h"
#include "game/screens/heroes/posts/ShowheroState.h"
#include "game/screens/heroes/posts/heroMarch.h"
#include "game/screens/heroes/prison/PrisonKillWindow.h"
#include "game/screens/heroes/prison/PrisonerInfoController.h"
#include "game/screens/heroes/prison/RecommendHeroLayer.h"
#include "game/screens/heroes/recruit/VIPBuyHeroWindow.h"
#include "game/screens/heroes/rewards/DrawPopWindows.h"
#include "game/screens/heroes/rewards/ItemPopWindown.h"
#include "game/screens/heroes/rewards/RecruitHeroPopWindown.h"
#include "game/screens/heroes/skills/HeroTechPopLayer.h"
#include "game/screens/player/GainViewController.h"
#include "game/screens/player/HeroStarUpWindown.h"
#include "game/screens/player/LvUpWindows.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "proto/GameTask.pb.h"
#include "proto/RankingListPB.pb.h"
#include "proto/RoulettePB.pb.h"
#include "proto/globalcmd.h"
#include <string>
#include <vector>

namespace
{
using enum City_Position;
using Kind = Build_Cate;

// The second number is the private id and must stay unique. The player's heroes run from 801 to
// 809, with 810 and 811 added by single samples, and the other lord's from 901 to 904, of which
// tellOfNeighbour uses 902 and 903.
const ObjectId Princess{Amara, 801}, Maiden{Sigrid, 802}, Emperor{Aurelian, 803}, King{Aldric, 804},
    Knight{Alban, 805}, Fallen{Isolde, 806}, Hostage{Adrian, 807}, Foreigner{Tariq, 901}, Doomed{Sophia, 904};
// OtherLord is the player that SampleHero names as Captor, so prisoners and neighbour belong to
// the same lord. VipEvent ties the event to its ranking in tellOfDraws.
constexpr std::int64_t OtherLord = SampleHero::Captor, VipEvent = 9001;

// The great buildings, and two prisoners: one whose time is nearly up, and one who may be executed.
void buildCity()
{
    tutorial::CityDataPB city = sampleCity();
    // The last argument depends on the kind: 16 for the castle, 1 for the cemetery and 12 for the
    // other three.
    for (const int kind : {Kind::Build_Castle, Kind::Build_HeroExpAltar, Kind::Build_Prison,
                           Kind::Build_Altar, Kind::Build_HeroCemetery})
        addBuilding(city, kind, kind == Kind::Build_HeroCemetery ? 1 : kind == Kind::Build_Castle ? 16 : 12);
    // index is both the position and the switch between the two cases. Foreigner, at 0, gets level
    // 21, no blackmail and 4000 on the execution clock; Doomed, at 1, gets level 20, blackmail and
    // 0. The prison samples pick the prisoners by these positions.
    for (int index = 0; const ObjectId hero : {Foreigner, Doomed}) {
        auto &prisoner = *city.mutable_prisondata()->add_prisondata();
        write(*prisoner.mutable_heroid(), hero);
        prisoner.set_herolv(21 - index);
        prisoner.set_herostartlv(2);
        prisoner.set_playerid(OtherLord);
        prisoner.set_blackmail(index > 0);
        fillTime(*prisoner.mutable_releasetime(), 83, NoDefineQue, 7600, 90000);
        fillTime(*prisoner.mutable_executedtime(), 84, NoDefineQue, index ? 0 : 4000, 86400);
        // Raised in the last statement, since the lines above use the old value to tell the
        // prisoners apart.
        prisoner.set_index(index++);
    }
    cityMgr().UpdateData(city);
}

void tellOfDraws()
{
    // The results are dropped; the calls make sure that the three managers have been reached
    // before the messages go out.
    buyHeroMgr();
    activityMgr();
    rankingMgr();
    tutorial::TavernLotteryRefreshTimePB times;
    times.set_goldremainingtime(fromNow(51300));
    times.set_rewardheroid(Darius);
    times.set_isopenvip(true);
    times.set_needviplv(3);
    hear(CMD_ROULETTE_MODULE, STC_REQUEST_TAVERNLOTTERY_TIME_BACK, times);
    tutorial::ActivityEventListPB events;
    events.add_activityeventlist()->set_actid(VipEvent);
    events.mutable_activityeventlist(0)->set_remainingtime(fromNow(200000));
    hear(CMD_GAME_TASK, STC_TASK_GET_SOLO_LIST_BACK, events);

    tutorial::RankingListPB ranking;
    ranking.set_rankingtype(int(RL_SOLO_EVENT));
    ranking.set_extraid(VipEvent);
    for (int rank = 1; rank <= 5; ++rank) {
        auto &tier = *ranking.add_rankingrewardinfo();
        tier.set_ranking(std::to_string(rank));
        for (const auto &[thing, count] :
             {std::pair{EmperorFragment, 60}, {int(GOLD), 3000}, {HeroExp10K, 12}}) {
            // Whole division makes the lower ranks poorer: 60 fragments become 60, 30, 20, 15 and
            // 12, and the 12 experience items end at 12 / 5 = 2. A count below 5 would reach zero
            // at the last rank.
            write(*tier.add_rewardlist(), {thing, count / rank});
        }
    }
    hear(CMD_RANK_MODULE, STC_REQUEST_RANKING_LIST_BACK, ranking);
}

void tellOfNeighbour()
{
    tutorial::HeroDetailListPB list;
    list.set_playerid(OtherLord);
    // SampleHero serves as a builder here: its entry supplies the id and the data, and the post is
    // copied separately because this record keeps it in a field of its own. The heroes go out
    // under OtherLord instead of through give, which is for the player's own.
    for (const SampleHero &hero :
         {SampleHero{{Hakim, 902}, 18, 3, Aediles}, SampleHero{{Sinan, 903}, 31, 4, Commander}}) {
        auto &record = *list.add_herolist();
        *record.mutable_heroid() = hero.entry().objectid();
        *record.mutable_herodata() = hero.entry().herodata();
        record.set_post(int(hero.post));
    }
    hear(CMD_HERO_MODULE, STC_OTHER_HEORLIST_DATA_BACK, list);
}

// Only for these samples: those of other features bring the heroes that they need.
void gatherHeroes()
{
    buildCity();
    // The list covers the cases that the samples ask for. Knight has HeroMaxLv and five stars for
    // heroes_all_stars, Fallen is dead, Hostage is captured with a ransom, and King and Knight,
    // named in heroes_dismiss, are given no post. Princess has CropRotation but not
    // PatronOfScholars, which heroes_skill_locked relies on.
    const SampleHero heroes[] = {
        {.id = Princess,
         .lv = 14,
         .star = 2,
         .post = Aediles,
         .skills = {{BattleCry, 0},
                    {DrillYard, 0},
                    {Foreman, 5},
                    {CropRotation, 2},
                    {Forestry, 1},
                    {Stonecutting, 0},
                    {Prospecting, 0}},
         .skillPoint = 5,
         .exp = 31000},
        {Maiden, 18, 3, Vindicator},
        {.id = Emperor,
         .lv = 22,
         .star = 4,
         .post = Commander,
         .skills = {{BattleCry, 5}, {Foragers, 2}, {DrillYard, 0}, {Foreman, 0}}},
        {King, 9, 1},
        {Knight, HeroMaxLv, 5},
        {{Tancred, 808}, 1, 1},
        {{Titus, 809}, 6, 2},
        {Fallen, 11, 2, Civilian, HeroState::Dead},
        {.id = Hostage, .lv = 16, .star = 1, .state = HeroState::BeCaptured, .ransom = 2800},
    };
    for (const SampleHero &hero : heroes)
        hero.give();
    giveGoods({{PrincessFragment, 34}, {BlackKnightFragment, 7}, {KingFragment, 21}, {PaladinFragment, 2}});
    tutorial::HeroExpPoolPB pool;
    pool.set_expcount(640000);
    hear(CMD_HERO_MODULE, STC_SEND_HEROEXPBOOL_DATA_BACK, pool);
    tellOfDraws();
    tellOfNeighbour();
}

// The commander attacks somewhere.
void showMarchingHero()
{
    constexpr std::int64_t Army = 31;
    // Puts a new record in place of the emperor from gatherHeroes, with the same level, stars and
    // post but the state InMarch. The skills are not repeated in it.
    heroMgr().UpdateData(SampleHero{Emperor, 22, 4, Commander, HeroState::InMarch}.entry());
    // The army number joins two halves: this call puts the emperor into the army, and the march
    // below carries the same number. heroes_march then looks the march up by the emperor, so it
    // needs both.
    hearArmy(Army, Emperor);
    SampleKingdom kingdom;
    kingdom.march(BattleQueue_Battle, homePoint(), homePoint() + MapPoint(6, 2), playerMgr().GetPlayerid(),
                  Army);
    kingdom.tell();
    pushPage(HeroesPage);
    // Dispatched after the page is pushed, so that the page is there to hear which hero to select.
    gViewEvent().dispatch(event_Select_Hero_Post, Emperor);
}

// Beside one who comes back by himself.
void buryForGood()
{
    auto dead = SampleHero{{Hakim, 810}, 4, 5, Civilian, HeroState::Dead}.entry();
    // The cleared revive time is what sets him apart from Fallen, whose entry is used unchanged.
    // He is new under id 810, hence AddData and not UpdateData as for the marching emperor.
    dead.mutable_herodata()->mutable_baseproperty()->clear_revivetime();
    heroMgr().AddData(dead);
}

void openBuilding(std::int64_t kind)
{
    // The page is used at once, so kind must be one that pageOf has a page for.
    pageOf(kind)->open({kind, kind});
}

void showStarUp()
{
    // For display only: Maiden keeps the 3 stars that gatherHeroes gave her. The talent name is
    // looked up for 4 stars and must match the new count above it, while the figures are fixed and
    // not worked out.
    const StarUp risen{Maiden,
                       3,
                       4,
                       DescriptionLT::GetName(HeroLT::GetHeroTalentIDByStar(Maiden.ObjectID, 4)),
                       {{i18n("player_info_title_power"), "61,204", "74,890"},
                        {DescriptionLT::GetName(HeroBasePropID[0]), "331.80", "415.80"}}};
    addWidgetToCurWindow(make<HeroStarUpWindown>(risen), Layer::Windows);
}

// Ten entries make up a draw of ten. Matilda and Rayan stand among fragments, so the window has
// both sorts of prize to show.
const DrawPopWindown::Prizes ten = {
    {MinisterFragment, 3}, {BlackKnightFragment, 5}, {Matilda, 1}, {PrincessFragment, 2},
    {QueenFragment, 1},    {GeneralFragment, 4},     {Rayan, 1},   {EmperorFragment, 1},
    {KingFragment, 2},     {EmirFragment, 3}};
const HeroDraw gold{BuyHeroType::goldType};
}

Samples heroesSamples()
{
    // The place for a common step is left null, so heroes_none and heroes_no_choice can open
    // without gatherHeroes, and entries that need the heroes name it themselves. Within an entry
    // the order counts: gatherHeroes, then additions, then the page, and last showTab, which acts
    // on the open page.
    return {
        nullptr,
        {
            {"heroes", gatherHeroes, [] { pushPage(HeroesPage); }},
            {"heroes_marching", gatherHeroes, showMarchingHero},
            {"heroes_march", gatherHeroes, showMarchingHero,
             [] { make<ShowheroState>(Emperor, present(marchOf(Emperor))->data)->open(); }},
            {"heroes_none", [] { pushPage(HeroesPage); }},
            {"heroes_of_another", gatherHeroes, [] { pushPage(OtherHeroesPage, PlayerNo(OtherLord)); }},
            {"heroes_choice", gatherHeroes,
             [] {
                 // The same kind as Emperor under a private id of its own, so it is a second hero
                 // and not a change to the first. It must be given before the page is made.
                 SampleHero{{Emperor.ObjectID, 811}}.give(); // not offered beside the emperor
                 push(make<HeroGoFightLayer>(Commander));
             }},
            {"heroes_protector", gatherHeroes,
             [] { push(make<HeroGoFightLayer>(City_Position::Vindicator)); }},
            {"heroes_no_choice", [] { push(make<HeroGoFightLayer>(Aediles)); }},
            {"heroes_list", gatherHeroes, [] { pushPage(HeroListPage); }},
            {"heroes_shards", gatherHeroes, [] { pushPage(HeroListPage); }, showTab<2>},
            {"heroes_spare", gatherHeroes, [] { pushPage(HeroListPage); }, showTab<3>},
            {"heroes_dismiss", gatherHeroes,
             [] {
                 make<heroResolveWindow>(std::vector{King, Knight})->open();
             }},
            {"heroes_convert", [] { askToConvert({}, 120, 12000, 48000); }},
            {"heroes_details", gatherHeroes, [] { pushPage(HeroInfoPage, HeroNo(Princess)); }},
            {"heroes_details_captured", gatherHeroes, [] { pushPage(HeroInfoPage, HeroNo(Hostage)); }},
            {"heroes_details_of_another", gatherHeroes,
             [] { push(make<HeroInfoController>(ObjectId(Sinan, 903), OtherLord)); }},
            {"heroes_experience", gatherHeroes, [] { openExperiencePage(Princess); }},
            {"heroes_stars", gatherHeroes, [] { pushPage(HeroTalentPage, HeroNo(Maiden)); }},
            {"heroes_all_stars", gatherHeroes, [] { pushPage(HeroTalentPage, HeroNo(Knight)); }},
            {"heroes_new_star", gatherHeroes, showStarUp},
            {"heroes_new_level", gatherHeroes,
             [] {
                 // The pairs run from old to new. The level ends at 22, which is what gatherHeroes
                 // gave the emperor, so window and hero agree.
                 addWidgetToCurWindow(
                     make<HeroLvUpWindown>(LvUp{LvUpType::Hero, Emperor, {21, 22}, {88410, 89230}}),
                     Layer::Windows);
             }},
            {"heroes_skills", gatherHeroes, [] { pushPage(HeroSkillPage, HeroNo(Princess)); }},
            {"heroes_skills_commander", gatherHeroes, giveThings<REGRET_PORTIAL>,
             [] { pushPage(HeroSkillPage, HeroNo(Emperor)); }},
            {"heroes_skills_vindicator", gatherHeroes, [] { pushPage(HeroSkillPage, HeroNo(Maiden)); }},
            {"heroes_skill", gatherHeroes, [] { make<HeroTechPopLayer>(Princess, CropRotation)->open(); }},
            {"heroes_skill_locked", gatherHeroes,
             [] { make<HeroTechPopLayer>(Princess, PatronOfScholars)->open(); }},
            {"heroes_gains", gatherHeroes, [] { push(make<GainViewController>()); }},
            {"heroes_altar", gatherHeroes, giveVip, [] { openBuilding(Kind::Build_HeroExpAltar); }},
            {"heroes_altar_figures", gatherHeroes, [] { openBuilding(Kind::Build_HeroExpAltar); },
             showTab<2>},
            {"heroes_vip_event", gatherHeroes, [] { make<VIPBuyHeroWindow>()->open(); }},
            {"heroes_drawn_hero",
             [] {
                 // The inner braces are a prize and the outer ones the list, so a single draw
                 // takes the same path as the ten in heroes_drawn_ten.
                 DrawPopWindown::show({{Godfrey, 1}}, gold);
             }},
            {"heroes_drawn_shards",
             [] {
                 DrawPopWindown::show({{KingFragment, 3}}, gold);
             }},
            {"heroes_drawn_ten", [] { DrawPopWindown::show(ten, gold); }},
            {"heroes_called", [] { make<RecruitHeroPopWindown>(Sophia)->open(); }},
            {"heroes_new_troops", [] { make<RecruitHeroPopWindown>(Lancers)->open(); }},
            {"heroes_got_experience", [] { make<ConverExpPopWindown>(48000)->open(); }},
            {"heroes_got_goods",
             [] {
                 make<ItemPopWindown>(
                     std::vector<Reward>{
                         {GOLD, 250}, {PineWood, 2}, {SpeedUp1H, 3}, {PrinceFragment, 10}, {HeroExp10K, 1}})
                     ->open();
             }},
            {"heroes_got_few",
             [] {
                 // Three entries against the five in heroes_got_goods show the same window with a
                 // shorter list.
                 make<ItemPopWindown>(
                     std::vector<Reward>{{SwordsmenFragment, 3}, {PrinceFragment, 10}, {RecruitsRobe, 1}})
                     ->open();
             }},
            {"heroes_prison", gatherHeroes, [] { openBuilding(Kind::Build_Prison); }},
            {"heroes_prisoner", gatherHeroes,
             [] { push(make<PrisonerInfoController>(Captive::prisoners().at(0))); }},
            {"heroes_hostage", gatherHeroes,
             [] { push(make<PrisonerInfoController>(Captive::ownHeroes().at(0))); }},
            {"heroes_execution", gatherHeroes,
             [] {
                 // Position 1 is meant for Doomed, the second prisoner that buildCity writes, so
                 // gatherHeroes has to run first.
                 const Captive doomed = Captive::prisoners().at(1);
                 // The captive is captured by value because the window can call back after this
                 // function has returned and its local is gone.
                 make<PrisonKillWindow>(doomed, [=] { cityMgr().ExecuteHero(doomed.index); })->open();
             }},
            {"heroes_captured", gatherHeroes, [] { captureNotices().addShowTips({Hostage}); }},
            {"heroes_cemetery", gatherHeroes, [] { openBuilding(Kind::Build_HeroCemetery); }},
            {"heroes_graves", gatherHeroes, buryForGood, [] { openBuilding(Kind::Build_HeroCemetery); }},
            {"heroes_dead", gatherHeroes, giveThings<RELIVE>,
             [] { pushPage(DeadHeroInfoPage, HeroNo(Fallen)); }},
        }};
}
