/*
 * Builds a stretch of map around the sample player's city, with marches and armies on it, and
 * opens the pages that deal with them: march setup, tile windows, searches and bookmarks. Places
 * are constants counted from home; place turns them into map points, and tileAt fetches what the
 * map manager holds there. So giveArmies must have run before a page asks for a tile or a march.
 * Further steps add what a page needs besides, such as commanders or a title, and then open it.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleCity.h"
#include "game/app/gallery/sampleHeroes.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/tiles.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/map/MapSearchMgr.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/map/MapLayer.h"
#include "game/screens/map/openTile.h"
#include "game/screens/marches/armies/DispatchLayer.h"
#include "game/screens/marches/armies/armyActions.h"
#include "game/screens/marches/bookmarks/CollectRemarkWindow.h"
#include "game/screens/marches/marchesPages.h"
#include "game/screens/marches/search/FindMonsterController.h"
#include "game/screens/marches/search/GotoPositionLayer.h"
#include "game/screens/marches/setup/AllianceDeclareWindow.h"
#include "game/screens/marches/setup/BarracksPicker.h"
#include "game/screens/marches/setup/MarchController.h"
#include "game/screens/marches/tiles/DetectCostWindow.h"
#include "game/screens/marches/tiles/TransmitWindow.h"
#include "game/screens/spare/WorldIntroducedWindow.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/TabBar.h"
#include "proto/AllianceThroneWarPB.pb.h"
#include "proto/CollectSitePB.pb.h"
#include "proto/PlayInfoPB.pb.h"
#include "proto/globalcmd.h"
#include <tuple>

namespace
{
// Where things lie, from the sample player's city.
constexpr MapPoint Monster{-3, 1}, Wanderer{3, 3}, Field{2, -2}, OwnField{-2, -3}, TakenField{1, 4},
    Camp{4, 1}, OwnCamp{-4, -4}, Land{1, 1}, StrangersTile{5, 5}, AllysTile{-5, -2};
// One stranger owns the foreign city, the camp, the taken field and the march on the player's
// city, and he is also the enemy in the bookmarks, so the pages agree about him.
constexpr std::int64_t Rival = FirstSampleStranger;

MapPoint place(MapPoint fromHome)
{
    // Reads home anew at each call and so follows a change of the city's position. Before
    // giveArmies has run, home may still be the zero point.
    return homePoint() + fromHome;
}

BlockPtr tileAt(MapPoint fromHome)
{
    // The point must be one that the map has been told of, by giveTiles or by a search.
    return present(worldMapMgr().GetPointData(place(fromHome)));
}

void giveTiles(SampleKingdom &kingdom, std::int64_t self)
{
    // Every point in a square of 29 by 29 is made first, 841 in all, so that bare ground is known
    // to the map too. The calls below fill single points; Land at (1, 1) gets nothing and stays
    // bare for the pages that need empty land.
    for (int x = -14; x <= 14; ++x)
        for (int y = -14; y <= 14; ++y)
            kingdom.at(place({x, y}));
    kingdom.city(homePoint(), self, 8);
    kingdom.city(place(StrangersTile), Rival, 14);
    // The last argument sets this city apart from the stranger's; tile_scout_shielded opens on it.
    kingdom.city(place(AllysTile), FirstSampleAlly, 21, true);
    kingdom.monster(place(Monster), Boar);
    auto &wanderer = kingdom.monster(place(Wanderer), WanderingMonster);
    wanderer.set_progress(0.456);
    fillTime(*wanderer.mutable_timeinfo(), 1, NoDefineQue, 1500, 3600);
    // A free field is made with field, one with somebody on it with gathered, which also takes the
    // player.
    kingdom.field(place(Field), WildFields + 3);
    kingdom.gathered(place(OwnField), OldForest + 2, self, 3);
    kingdom.gathered(place(TakenField), RockyHill + 2, Rival, 21);
    kingdom.camp(place(Camp), Rival, 22);
    kingdom.camp(place(OwnCamp), self, 2);
    kingdom.garrison(EastBarrack, self, 1);
}

void giveArmies()
{
    // They listen from now on.
    armyMgr();
    collectSiteMgr();
    mapSearchMgr();
    worldMapMgr();
    // A position that is already set is kept, so running this twice, as march_map does, doesn't
    // move the city. It must be settled before giveTiles, which counts everything from home.
    if (homePoint() == MapPoint())
        cityMgr().SetCityPos(300, 340);
    const std::int64_t self = playerMgr().GetPlayerid();
    SampleKingdom kingdom;
    giveTiles(kingdom, self);
    // Two marches are the player's own, one out to the boar and one back from the field; the third
    // is the rival's and heads for the player's city. Some pages take the first entry of the army
    // list and need at least one to be there.
    kingdom.march(BattleQueue_Battle, homePoint(), place(Monster), self, 5, 4000, 5000);
    kingdom.march(BattleQueue_BackCity, place(Field), homePoint(), self, 4, 130);
    kingdom.march(BattleQueue_Battle, place(StrangersTile), homePoint(), Rival, 23);
    // The remainder by 3 spreads the first number: armies 1 to 5 get 12001, 14001, 10001, 12001
    // and 14001. The second number runs from 901 to 905.
    for (int army = 1; army <= 5; ++army)
        hearArmy(army, {10000 + 2000 * (army % 3) + 1, 900 + army});
    // Told last, when all tiles and marches are in.
    kingdom.tell();
}

void showBookmarks()
{
    tutorial::CollectSitePB sites;
    // The first entry fixes the tuple's type for all four, so its last number is cast to 64 bits;
    // the others, among them the rival's id, are then converted to that. Bare land has no such
    // number and gets -1.
    for (const auto &[where, name, what] : {std::tuple{Monster, "Boar", std::int64_t(Boar)},
                                            {Field, "Wheat", WildFields + 3},
                                            {StrangersTile, "Revenge", Rival},
                                            {Land, "New home", -1}}) {
        auto &site = *sites.add_sitelist();
        write(*site.mutable_pos(), place(where));
        site.set_remark(name);
        site.set_dataid(what);
    }
    hear(CMD_GAME_INIT, STC_SET_COLLECT_SITE_LIST_BACK, sites);
    tutorial::EnemyRemainingPB times;
    // Only the rival gets a time, and it is heard before the list of enemies, so it is already
    // known when that list arrives.
    times.add_remaininglist()->set_playerid(Rival);
    times.mutable_remaininglist(0)->set_time(fromNow(90000));
    hear(CMD_GAME_INIT, STC_REMAINING_BACK, times);
    tutorial::PersonListPB enemies;
    enemies.add_playerlistid(Rival + 1); // nobody knows his city, or when he'll be forgotten
    enemies.add_playerlistid(Rival);
    hear(CMD_GAME_INIT, STC_GET_ENEMYLIST_BACK, enemies);
    // Opened after all three messages; the next step of the page picks the tab.
    pushPage(CollectPage);
}

// So only some of those that he finds are too strong for him.
void beatMonster()
{
    tutorial::PlayInfoPB self;
    // The message carries his present name along with the new level, so hearing it leaves the name
    // as it was.
    self.set_name(playerMgr().GetName());
    self.set_beatedlevel(1);
    hear(CMD_GAME_INIT, STC_PLAYER_PROPERTY_BACK, self);
}

void showSearch(FindBottomLayer::Mode mode)
{
    // The page is opened first and the answer heard last, as when a server replies to a page that
    // is waiting.
    push(make<FindMonsterController>(mode));
    SampleKingdom found;
    for (int i = 0; i < 5; ++i) {
        // The first find lies on a place near home, the boar's for monsters and the player's own
        // field otherwise. The other four lie in a row further out, at (11, 9), (14, 9), (17, 9)
        // and (20, 9) from home.
        const MapPoint point = place(i                                   ? MapPoint(8 + 3 * i, 9)
                                     : mode == FindBottomLayer::Monsters ? Monster
                                                                         : OwnField);
        // The index varies what is found. Monsters are Boar twice, the next number twice and the
        // one after that once. Cities belong by turns to allies and strangers, with levels 5, 10,
        // 15, 20 and 25, and only the third is made with true. Of the fields, the first is held by
        // the player and the second by the rival; the last three are free, at SilverVein plus 13,
        // 19 and 25.
        if (mode == FindBottomLayer::Monsters)
            found.monster(point, Boar + i / 2);
        else if (mode == FindBottomLayer::Cities)
            found.city(point, (i % 2 ? Rival : FirstSampleAlly) + 1 + i, 5 + 5 * i, i == 2);
        else if (i < 2)
            found.gathered(point, SilverVein + 2 + 6 * i, i ? Rival : playerMgr().GetPlayerid(), i);
        else
            found.field(point, SilverVein + 1 + 6 * i);
    }
    found.tell(); // the map knows them, too
    // The mode less one is the index here, so the order must be that of the modes: monsters,
    // resources, cities. A new mode needs its answer added, or the index runs past the end.
    const int answers[] = {STC_REQUEST_NEARBY_MONSTER_BACK, STC_REQUEST_NEARBY_RESOURCE_BACK,
                           STC_REQUEST_NEARBY_CITY_BACK};
    hear(CMD_WORLD_MAP_MODULE, answers[mode - 1], found.message());
}

void showFallenCity()
{
    // This kingdom is a temporary that ends with the statement, so nothing may hold on to its city
    // afterwards.
    setOnFire(SampleKingdom().city(place(StrangersTile), Rival, 14));
    openTile(tileAt(StrangersTile));
}

void showCityToKing()
{
    tutorial::AllianceThroneWarPB titles;
    // The title goes to the player himself, and the tile is opened only after it has been heard,
    // so the window is built for a king.
    write(*titles.mutable_titledata()->add_titlelist(), {playerMgr().GetPlayerid(), ThroneWarMgr::King});
    // Called for its effect alone: the manager has to exist before the message comes.
    throneWarMgr();
    hear(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK, titles);
    openTile(tileAt(StrangersTile));
}

void giveCommanders()
{
    // Both heroes hold the Commander position and are told apart by their ids, 801 and 802.
    // march_commander_away gives only the first, and with the state InMarch.
    SampleHero{{Yasmin, 801}, 24, 3, City_Position::Commander}.give();
    SampleHero{{Nizam, 802}, 12, 2, City_Position::Commander}.give();
}

void showMarchPage(MapPoint fromHome)
{
    // The tile is passed along with its point, so the page knows what stands at the target.
    push(make<MarchController>(MarchParam{.point = place(fromHome), .blockData = tileAt(fromHome)}));
}

void showThroneMarch()
{
    // The throne's point is looked up by its id and not counted from home. It lies outside the
    // tiles made here, so no blockData is passed; throneType and listType mark the march instead.
    push(make<MarchController>(MarchParam{.point = *WorldMapLT::getThronePos(Throne),
                                          .throneType = BattleQueue_ThroneBattle,
                                          .throneID = Throne,
                                          .listType = ListType::throneMarch}));
}

void chooseRally()
{
    // Needs the boar's tile from giveTiles.
    make<AllianceDeclareWindow>(tileAt(Monster))->open();
}

void chooseNewHome()
{
    make<TransmitWindow>(place(Land))->open();
}

// What a caravan carries.
void showLoad()
{
    // A copy, so turning it into a caravan leaves the march in the manager's list as it was.
    MarchRecord caravan = worldMapMgr().GetArmyList().at(0);
    caravan.cate = BattleQueue_Business;
    showArmyData(caravan);
}

// Taking the place by reference works only for objects that last for the whole program, such as
// the constants above. A place made on the spot can't be an argument, which is why the player's
// own city is opened through a lambda.
template <const MapPoint &where>
void showTile()
{
    openTile(tileAt(where));
}
}

Samples marchesSamples()
{
    // march_map lists giveArmies again after the map layer, so that the new layer hears of the
    // tiles and marches. Elsewhere a step that gives something stands before the one that opens
    // the page, which reads it when it is made.
    return {giveArmies,
            {
                {"march_map", [] { addWidgetToCurWindow(make<MapLayer>(), Layer::Scene); }, giveArmies},
                {"march_attack", giveCommanders, [] { showMarchPage(Monster); }},
                {"march_gather", giveCommanders, [] { showMarchPage(Field); }},
                {"march_throne", giveCommanders, showThroneMarch},
                {"march_commander_away",
                 [] {
                     // The same hero as in giveCommanders, but already on a march, and no second
                     // one is given to take his place.
                     SampleHero{{Yasmin, 801}, 24, 3, City_Position::Commander, HeroState::InMarch}.give();
                     showMarchPage(Monster);
                 }},
                {"march_full_rally",
                 [] {
                     // A maxCount of 0 is what makes the rally full.
                     push(make<MarchController>(MarchParam{
                         .point = place(AllysTile), .mType = BattleQueue_AllianceHelp, .maxCount = 0}));
                 }},
                {"march_barracks", [] { make<BarracksPicker>()->open(); }},
                {"march_rally", giveCommanders, chooseRally},
                {"march_armies", [] { pushPage(ArmyListPage); }},
                {"march_army", [] { make<DispatchLayer>(worldMapMgr().GetArmyList().at(0))->open(); }},
                {"march_army_details", [] { showArmyData(worldMapMgr().GetArmyList().at(0)); }},
                {"march_army_load", showLoad},
                {"march_caravans", [] { pushPage(RobberyPage); }},
                {"tile_own_city", [] { openTile(tileAt({})); }},
                {"tile_city", showTile<StrangersTile>},
                {"tile_city_fallen", showFallenCity},
                {"tile_city_king", showCityToKing},
                {"tile_ally", showTile<AllysTile>},
                {"tile_monster", showTile<Monster>},
                {"tile_wanderer", showTile<Wanderer>},
                {"tile_field", showTile<Field>},
                {"tile_field_taken", showTile<TakenField>},
                {"tile_camp", showTile<Camp>},
                {"tile_land", giveCommanders, showTile<Land>},
                {"tile_scout", [] { make<DetectCostWindow>(place(StrangersTile))->open(); }},
                {"tile_scout_shielded", [] { make<DetectCostWindow>(place(AllysTile))->open(); }},
                {"tile_teleport", giveThings<SENIOR_PORTIAL>, chooseNewHome},
                {"tile_bookmark",
                 [] {
                     make<CollectRemarkWindow>(BookmarkRecord{place(Land), "Oasis"})->open();
                 }},
                {"tile_introduction", [] { make<WorldIntroducedWindow>(i18n("minimap_title"))->open(); }},
                {"find_monsters", beatMonster, [] { showSearch(FindBottomLayer::Monsters); }},
                {"find_monsters_near", giveSmallCastle, [] { showSearch(FindBottomLayer::Monsters); }},
                {"find_fields", [] { showSearch(FindBottomLayer::Resources); }},
                {"find_cities", [] { showSearch(FindBottomLayer::Cities); }},
                {"find_position", [] { make<GotoPositionLayer>()->open(); }},
                {"find_bookmarks", showBookmarks, showTab<1>},
                {"find_enemies", showBookmarks, showTab<2>},
            }};
}
