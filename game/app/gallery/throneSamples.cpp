/*
 * Feeds made-up throne war messages into the game and opens the screens that show them. The give
 * functions build a sample kingdom or protobuf messages and deliver them through tell or hear; the
 * show functions then open a popup, a page or the map. Steps that go through tileOf read the tile
 * back from the world map manager, so the kingdom has to be told first. The table at the end joins
 * these steps under sample names, and templates turn site ids and times into functions without
 * arguments that fit it.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleKingdom.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/throne/ThroneArmies.h"
#include "game/model/throne/ThroneWarMgr.h"
#include "game/rules/map/WorldMapLT.h"
#include "game/screens/events/hub/ActivityViewController.h"
#include "game/screens/map/MapLayer.h"
#include "game/screens/map/openTile.h"
#include "game/screens/throne/DetectThroneCostWindow.h"
#include "game/screens/throne/SetFlagLayer.h"
#include "game/screens/throne/StarFieldArmyInfoController.h"
#include "game/screens/throne/thronePages.h"
#include "game/screens/throne/throneTexts.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include "proto/AllianceThroneWarPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
enum class Times { War, Peace };
constexpr MapPoint Centre{MapMaxX / 2, MapMaxY / 2};

// Reads the site's tile from the world map manager and not from a SampleKingdom, so giveThrone has
// to be listed before a step that calls this.
BlockPtr tileOf(int id)
{
    return present(worldMapMgr().GetPointData(*WorldMapLT::getThronePos(id)));
}

// Writes the same id as block id and throne id on the tile where WorldMapLT places that site. The
// result refers to data inside the kingdom, so callers fill it before tell and must not keep it
// after the kingdom is gone.
tutorial::ThroneRecord &addSite(SampleKingdom &kingdom, int id, MapBlockCate cate)
{
    SampleKingdom::Tile &tile = kingdom.at(*WorldMapLT::getThronePos(id));
    tile.set_cate(int(cate));
    tile.set_blockid(id);
    tile.mutable_thronedata()->set_throneid(id);
    return *tile.mutable_thronedata();
}

// Serves both as the armies in the throne's wartime record and as the data behind the garrison and
// troop screens, so a change here shows in all of them.
tutorial::ThroneDataPB sampleGarrisons()
{
    tutorial::ThroneDataPB armies;
    armies.set_throneid(Throne);
    armies.add_npctrooplist()->set_troopid(Spearmen);
    armies.mutable_npctrooplist(0)->set_count(7875);
    for (int army = 0; army < 3; ++army) {
        auto &garrison = *armies.add_thronearmydata();
        // Army 1 belongs to the sample player and has id 1. Armies 0 and 2 belong to
        // FirstSampleAlly and the ally two ids further on, with army ids 30 and 32.
        garrison.set_playerid(army == 1 ? playerMgr().GetPlayerid() : FirstSampleAlly + army);
        garrison.set_armyid(army == 1 ? 1 : 30 + army);
        for (int kind = 0; kind < 3; ++kind) {
            auto &troop = *garrison.add_troopdatalist();
            troop.set_troopid(Spearmen + kind);
            troop.set_lv(2);
            // The divisor runs from 1 to 5 and divides 4200 evenly. Army 0 gets 4200, 2100 and
            // 1400 troops; army 2 gets 1400, 1050 and 840.
            troop.set_count(4200 / (1 + army + kind));
        }
    }
    return armies;
}

// In war an ally holds the throne, and guards the barracks; in peace the sample player is king.
void addBuilding(SampleKingdom &kingdom, int id, Times times)
{
    const bool war = times == Times::War;
    auto &record = addSite(kingdom, id, id == Throne ? Block_Throne : Block_ThroneBarracks);
    record.set_status(war);
    record.set_flagid(700);
    fillTime(*record.mutable_wartimeinfo(), 1, NoDefineQue, war ? 5400 : 400000, war ? 14400 : 518400);
    // A barracks in war stops here with status, flag and time but no occupant. In peace it goes on
    // and gets the same occupant data as the throne.
    if (war && id != Throne)
        return;
    // Only the throne gets this far in war, so the armies end up on its record alone. In peace no
    // site has army data.
    if (war)
        *record.mutable_thronearmydata() = sampleGarrisons().thronearmydata();
    record.set_occupant(SampleAlliance);
    record.set_occupantkingid(war ? FirstSampleAlly : playerMgr().GetPlayerid());
    record.set_occupanthonor(280);
    record.set_occupantinterval(4300);
    record.set_curthronemailcount(7);
    fillTime(*record.mutable_addhonortimeinfo(), 2, NoDefineQue, 200, 300);
}

// The times are a template argument so that each version is a plain function that can stand in the
// sample table.
template <Times times>
void giveThrone()
{
    SampleKingdom kingdom;
    // Asks for 25 by 25 tiles, 625 in all, around the centre and drops the results. The sites are
    // filled in afterwards.
    for (int x = -12; x <= 12; ++x)
        for (int y = -12; y <= 12; ++y)
            kingdom.at(Centre + MapPoint(x, y));
    for (const ThroneBuilding &building : WorldMapLT::throneBuildings())
        addBuilding(kingdom, int(building.BlockID), times);
    for (const ThroneNpc &camp : WorldMapLT::throneGuards()) {
        auto &record = addSite(kingdom, int(camp.ID), Block_NPCCity);
        // The flag runs opposite to the one in addBuilding: a camp has status 1 in peace and 0 in
        // war.
        record.set_status(times == Times::Peace);
        fillTime(*record.mutable_wartimeinfo(), 3, NoDefineQue, 700, 1200);
    }
    // Comes last because the records above are filled through references into the kingdom, and it
    // is the complete kingdom that should be told.
    kingdom.tell();
}

void giveTitles()
{
    SampleKingdom kingdom;
    kingdom.city(Centre + MapPoint(14, 3), FirstSampleAlly, 20);
    kingdom.city(Centre + MapPoint(-9, 11), FirstSampleAlly + 1, 14);
    tutorial::AllianceThroneWarPB titles;
    // The pairs hold the title first, while the message row below takes the holder first. One
    // player may hold several titles: FirstSampleAlly has 901, 908 and 909.
    for (const auto &[title, holder] : {std::pair{ThroneWarMgr::King, playerMgr().GetPlayerid()},
                                        {901, FirstSampleAlly},
                                        {908, FirstSampleAlly},
                                        {909, FirstSampleAlly},
                                        {911, FirstSampleAlly + 1},
                                        {912, FirstSampleAlly + 1}}) {
        write(*titles.mutable_titledata()->add_titlelist(), {holder, title});
    }
    titles.set_taxcount(3);
    hear(CMD_WORLD_MAP_MODULE, STC_REQUEST_THRONE_WAR_TITLE_LIST_BACK, titles);
}

void giveRewards()
{
    tutorial::ThroneRankAwardPB rewards;
    // Ranks are text because a band can be a single place, a range such as 4-5 or open at the end
    // such as 51+.
    for (const auto &[rank, gold] : {std::pair{"1", 7000}, {"2", 6300}, {"4-5", 4900}, {"51+", 350}}) {
        auto &band = *rewards.add_awardlist();
        band.set_rank(rank);
        // The other two counts follow from the gold. 7000 gold gives 20 of the hero item and 100
        // medals, and 350 gold gives 1 and 5. Keep gold a multiple of 350, or the integer division
        // drops the rest.
        for (const auto &[item, count] :
             {std::pair{int(GOLD), gold}, {HeroExp200K, gold / 350}, {HONOR_MEDAL, gold / 70}}) {
            write(*band.add_award(), {item, count});
        }
    }
    // The result is dropped. The call makes sure the manager has been reached before the two
    // messages below are heard, so it stays above them.
    throneWarMgr();
    hear(CMD_THRONE_WAR_PLAYER_MODULE, STC_THRONE_KILL_RANKREWARD_BACK, rewards);
    // Removes two bands starting at index 0, so the second message carries only 4-5 and 51+. The
    // first message must be heard before this, as both use the same object.
    rewards.mutable_awardlist()->DeleteSubrange(0, 2);
    hear(CMD_THRONE_WAR_PLAYER_MODULE, STC_THRONE_TD_REWARD_BACK, rewards);
}

template <int id>
void showPopup()
{
    openTile(tileOf(id));
}

// Needs only the site's position from WorldMapLT and not its tile, so it can be listed before
// giveThrone.
template <int id>
void showOnMap()
{
    addWidgetToCurWindow(make<MapLayer>(Vec2(*WorldMapLT::getThronePos(id))), Layer::Scene);
}

// Puts the map up first and tells it about the cities afterwards. Their owners are the three
// players to whom giveTitles hands titles.
void showTitledCities()
{
    addWidgetToCurWindow(make<MapLayer>(), Layer::Scene);
    SampleKingdom kingdom;
    kingdom.city(homePoint(), playerMgr().GetPlayerid(), 22);
    kingdom.city(homePoint() + MapPoint(-2, -4), FirstSampleAlly, 14);
    kingdom.city(homePoint() + MapPoint(3, 4), FirstSampleAlly + 1, 9);
    kingdom.tell();
}

// The controller gets the address of a local that ends with this function, so it may read the
// armies while it is built and pushed but not later.
void showGarrisons()
{
    const ThroneArmies armies(sampleGarrisons());
    push(make<StarFieldArmyInfoController>(tileOf(Throne), &armies));
}
}

Samples throneSamples()
{
    // The map samples list their layer before the data, the popups list the data first.
    // throne_unscouted builds the same controller as throne_garrisons but passes no armies.
    return {giveRewards,
            {
                {"throne_map_war", showOnMap<Throne>, giveThrone<Times::War>},
                {"throne_map_peace", showOnMap<Throne>, giveThrone<Times::Peace>},
                {"throne_map_barracks", showOnMap<WestBarrack>, giveThrone<Times::Peace>},
                {"throne_map_titles", showTitledCities, giveTitles},
                {"throne_war", giveThrone<Times::War>, showPopup<Throne>},
                {"throne_barracks", giveThrone<Times::War>, showPopup<WestBarrack>},
                {"throne_in_events", giveThrone<Times::War>, [] { push(make<ActivityViewController>()); }},
                {"throne_peace", giveThrone<Times::Peace>, showPopup<Throne>},
                {"throne_camp", giveThrone<Times::War>, showPopup<EastGuardian>},
                {"throne_scouts", [] { make<DetectThroneCostWindow>(Block_Throne, Throne)->open(); }},
                {"throne_garrisons", giveThrone<Times::War>, showGarrisons},
                {"throne_unscouted", giveThrone<Times::War>,
                 [] { push(make<StarFieldArmyInfoController>(tileOf(WestBarrack))); }},
                {"throne_troops", [] { showTroopDetails(ThroneArmies(sampleGarrisons()).troopListData[2]); }},
                {"throne_dynasty", giveTitles, [] { pushPage(TitleListPage); }},
                {"throne_confer", giveTitles, [] { pushPage(TitleListPage, PlayerNo(FirstSampleStranger)); }},
                {"throne_crown", explainCrown},
                {"throne_flags", [] { push(make<SetFlagLayer>()); }},
                {"throne_rewards", [] { pushPage(ThroneRankAwardListPage); }},
            }};
}
