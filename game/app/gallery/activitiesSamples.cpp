/*
 * Fills the sample player's alliance and opens its pages: help, shops, gifts, technologies,
 * packets, wars, map and embassy. The functions build protobuf messages and pass them to hear(),
 * so the managers take them in as if from the server; pages are then opened from what the managers
 * hold. A manager is often called by name just before, so that it exists when its message arrives.
 * activitiesSamples() at the end ties it together, giving each page a name and its steps. Times go
 * through fromNow(), so they stay the same moments for a test that runs later.
 */
#include "game/app/gallery/activitiesSamples.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/sampleCity.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/technologies.h"
#include "game/core/constants/tiles.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/embassy/AllianceReinfoceWin.h"
#include "game/screens/alliance/embassy/SupportController.h"
#include "game/screens/alliance/packets/RedPacketLayer.h"
#include "game/screens/alliance/packets/RedPacketRewardLayer.h"
#include "game/screens/alliance/shop/AllianceShopBuyLayer.h"
#include "game/screens/alliance/shop/AllianceShopMarkView.h"
#include "game/screens/alliance/shop/shopPages.h"
#include "game/screens/alliance/technology/AllianceTechActivate.h"
#include "game/screens/alliance/technology/AllianceTechRuleLayer.h"
#include "game/screens/alliance/technology/AllianceTechUpGrade.h"
#include "game/screens/alliance/war/AllianceBattleInfoController.h"
#include "game/screens/alliance/war/OpenHelpSlotWindow.h"
#include "game/screens/map/MiniMapCityInfoLayer.h"
#include "game/screens/map/MiniMapScrollLayer.h"
#include "game/ui/pages.h"
#include "proto/AllianceHelp.pb.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/AllianceShopPB.pb.h"
#include "proto/AllianceTechnologyPB.pb.h"
#include "proto/AllianceWelfarePB.pb.h"
#include "proto/BuffPB.pb.h"
#include "proto/BuildPB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "proto/RedPacketPB.pb.h"
#include "proto/ShopPB.pb.h"
#include "proto/globalcmd.h"

namespace
{
constexpr std::int64_t Ally = FirstSampleAlly, Stranger = FirstSampleStranger;

std::int64_t own()
{
    return playerMgr().GetPlayerid();
}

void place(tutorial::MapPoint &point, int x, int y)
{
    point.set_x(x);
    point.set_y(y);
}

void nameCity(tutorial::ObjectIDPB &city, std::int64_t player)
{
    // All cities share one object id; only the player's id tells them apart.
    city.set_objectid(CityOnMap);
    city.set_privateid(player);
}

void openBuilding(std::int64_t kind)
{
    tutorial::CityDataPB city = sampleCity();
    addBuilding(city, kind, 8);
    // The city with this building must have arrived before the building's page is opened.
    hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, city);
    pageOf(kind)->open({kind, kind});
}

// This one has been driven off the map.
void giveCitiesAndExile(std::int64_t exile)
{
    // The sample player must have a current city by now, as the others are placed around it.
    const CityItem &home = *cityMgr().GetCurrentCityItem();
    tutorial::AllianceSupportListPB members;
    tutorial::NotityCityListPB cities;
    for (const std::int64_t player :
         {own(), Ally, Ally + 1, Ally + 2, Ally + 3, Ally + 4, Ally + 5, Stranger, Stranger + 1}) {
        // The distance grows with the player's id, so the cities don't lie on one spot: id 107 is
        // 7 away and lands 25 to the left (315 % 290) and 190 lower in y (490 % 300). The player's
        // own city stays at home.
        const int away = player == own() ? 0 : int(player - 100);
        auto &city = *cities.add_listdata();
        city.set_playerid(player);
        nameCity(*city.mutable_cityid(), player);
        city.set_cityname("Greyhaven");
        city.set_citylv(12);
        city.set_embassymarchsize(20'000);
        city.set_embassycapacity(12'500);
        if (player == exile)
            place(*city.mutable_point(), -1, -1);
        else
            place(*city.mutable_point(), home.x - 45 * away % 290, home.y - 70 * away % 300);
        // Strangers have a city on the map but aren't listed as members who can be supported.
        if (player == Stranger || player == Stranger + 1)
            continue;
        auto &member = *members.add_list();
        member.set_playerid(player);
        nameCity(*member.mutable_city(), player);
    }
    allianceExtMgr();
    hear(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_SUPPORT_LIST_BACK, members);
    hear(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
}

void giveCities()
{
    // 0 is taken as nobody's id, so every city gets a place on the map.
    giveCitiesAndExile(0);
}

void openHelp()
{
    giveCities();
    tutorial::CityDataPB mine = sampleCity();
    mine.mutable_goldmine()->set_restdonatetime(4);
    hear(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, mine);

    tutorial::AllianceHelpListPB lists;
    int asked = 0;
    for (const QueueType queue : {BuildingProQue, TechProQue, CureProQue, BuildingProQue}) {
        auto &request = *lists.add_helplist();
        request.set_playerid(Ally + asked);
        request.set_type(int(queue));
        // The count goes up here, after it has chosen the player: the first request is Ally's with
        // 2 helps, the last is from Ally + 3 with 8. None reaches the 10 it may have.
        request.set_helptime(2 * ++asked);
        request.set_maxtime(10);
    }
    // Ally + 6 is one more than giveCities() gives a city to, so the list has one player with a
    // known city and one without.
    lists.add_slavehelplist(Ally + 4);
    lists.add_slavehelplist(Ally + 6);
    for (const int place : {0, 1, 2}) { // nobody knows where the last one is held
        auto &rescue = *lists.add_saveherolist();
        rescue.set_playerid(Ally + 3 - place);
        rescue.mutable_herodata()->set_playerid(Stranger + place);
        // The three rescues end 20,000, 20,900 and 21,800 seconds from then, so they can be told
        // apart by their time.
        rescue.mutable_herodata()->set_endtime(activityMgr().getServerTimeStr(fromNow(20'000 + 900 * place)));
    }
    hear(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK, lists);
    pushPage(AllianceHelpPage);
}

void giveShop()
{
    tutorial::AllianceShopPB shop;
    for (const auto &[goods, count] : {std::pair{121005, 12}, {121008, 3}, {121031, 250}}) {
        write(*shop.add_shopitemlist(), {goods, count});
    }
    // Three others have marked this offer and the player hasn't; the next one is marked by him
    // alone. So both states of a mark are seen.
    auto &mark = *shop.add_favesmarklist();
    mark.set_shopid(124001);
    for (const std::int64_t member : {Ally, Ally + 2, Ally + 4})
        mark.add_playerlist(member);
    auto &mine = *shop.add_favesmarklist();
    mine.set_shopid(124000);
    mine.add_playerlist(own());
    allianceExtMgr();
    hear(CMD_ALLIANCE_MODULE, STC_REQUEST_ALIIANCE_SHOP_BACK, shop);
}

void openMedalShop()
{
    tutorial::ShopPB shop;
    shop.set_managerid(THRONE_SHOP);
    for (const int number : ShopLT::GetShopIDList(THRONE_SHOP)) {
        auto &goods = *shop.add_shopitem();
        goods.set_shopid(number);
        goods.mutable_limitdata()->set_maxcount(3);
        // Each offer of this shop in the table must have at least one result, or front() has
        // nothing to give.
        goods.add_result()->set_key(ShopLT::GetGoods(number)->Result.front().key);
        goods.add_cond()->set_key(HONOR_MEDAL);
        // Writes to the condition that the line before has added. The price becomes a whole number
        // here.
        goods.mutable_cond(0)->set_value(std::int64_t(ShopLT::GetGoods(number)->price()));
    }
    giveGoods({{HONOR_MEDAL, 5000}});
    // The question goes out before its answer is heard, as in play.
    shopMgr().ReqShopInfo(THRONE_SHOP);
    hear(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, shop);
    push(make<AllianceShopBaseController>(HONOR_MEDAL));
}

void openGifts()
{
    tutorial::AllianceGiftListPB gifts;
    gifts.set_lv(3);
    gifts.set_exp(5'600'000);
    // The gaps give different boxes: indexes 1, 2 and 5, rewards 99000, 99100 and 99400, with
    // 9,000, 30,000 and 93,000 seconds left of 172,800.
    for (const int gift : {0, 1, 4}) {
        auto &box = *gifts.add_giftlist();
        box.set_index(gift + 1);
        box.add_reward()->set_key(99000 + 100 * gift);
        fillTime(*box.mutable_timeinfo(), 0, NoDefineQue, 9000 + 21'000 * gift, 172'800);
    }
    allianceExtMgr();
    hear(CMD_ALLIANCE_MEMBER_MODULE, STC_ALLIANCE_GIFT_DATA_BACK, gifts);
    pushPage(AllianceGiftPage);
}

void openWelfare()
{
    tutorial::AllianceWelfarePB welfare;
    welfare.mutable_loginwelfarepb()->set_loginmembercount(30);
    // The first reward is already taken; the second only gets its index, so the page shows both
    // kinds.
    welfare.mutable_loginwelfarepb()->add_reward()->set_isget(true);
    welfare.mutable_loginwelfarepb()->add_reward()->set_index(2);
    welfare.mutable_loyalpb()->set_loyalpoint(41'500);
    allianceExtMgr();
    hear(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WELFARE_DATA_BACK, welfare);
    pushPage(AllianceConstructionPage);
}

const AllianceTechnology &activeTechnology()
{
    // Works only once giveTechnologies() or giveTechnologiesAfter() has run, as the list must
    // reach at least this place.
    return allianceExtMgr().getAllianceTechList().at(3);
}

void giveTechnologiesAfter(bool manyDonations)
{
    constexpr int Count = 13;
    tutorial::AllianceTechnologyListPB list;
    list.mutable_timeinfo()->set_curlefttime(fromNow(2400));
    // The only difference between the two kinds of sample: it says whether the player has donated
    // as often as he may for now.
    list.mutable_timeinfo()->set_ismaxtime(manyDonations);
    for (int place = 0; place < Count; ++place) {
        auto &technology = *list.add_atechnologylist();
        technology.set_technologyid(CommonGranaries + place);
        // Mixes the levels without a random number: 10, 3, 6, 9, 2 and so on. The remainder is at
        // most 9, so no level falls below 1.
        technology.set_lv(10 - place * 7 % 10);
        technology.set_curexp(2600);
        // The first two are active for long, the third has only its buff active and the others are
        // idle, so one list shows all three cases.
        technology.set_state(
            int(place < 2 ? allianceSienceState::activity_long : allianceSienceState::inactive));
        technology.set_isbuffactive(place == 2);
        // Of the three ways to donate the first two are open and the third is not.
        for (int tier = 1; tier <= 3; ++tier)
            technology.add_donatepb()->set_isactive(tier < 3);
    }
    tutorial::BuffPropertyListPB buffs;
    auto &buff = *buffs.add_bufflist();
    buff.set_bufftype(int(BT_AllianceTech));
    auto &addition = *buff.add_addproperty();
    addition.set_addpropertyid(PropertyAdditionID::Construction);
    addition.set_value(0.07);
    fillTime(*buff.mutable_timeinfo(), 901, NoDefineQue, 51'000, 86'400);
    allianceExtMgr();
    // Both managers must be there before the two messages, since a message that nobody hears is
    // only logged.
    buffMgr();
    hear(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_TECHNOLOGY_BACK, list);
    hear(CMD_BUFF_MODULE, STC_REQUEST_BUFF_PROPERTY_LIST_BACK, buffs);
}

void giveTechnologies()
{
    giveTechnologiesAfter(false);
}

void openDonation()
{
    make<AllianceTechUpGrade>(activeTechnology())->open();
}

void givePackets()
{
    tutorial::RedPacketRecordListPB records;
    // The oldest comes first: packet 3 was sent 100,000 seconds ago with 4,200, packet 2 50,000
    // ago with 2,800, and packet 1 just then with 1,400.
    for (int age = 2; age >= 0; --age) {
        auto &packet = *records.add_data();
        packet.set_redpacketid(age + 1);
        packet.set_playerid(Ally);
        packet.set_playername("Layla");
        packet.set_sendtime(activityMgr().getServerTimeStr(fromNow(-50'000 * age)));
        packet.set_size(5 + age);
        packet.set_money(1400 * (age + 1));
        for (const auto &[member, name] :
             {std::pair{Ally + 1, "Gareth"}, {own(), "Aria"}, {Ally + 2, "赵子龙"}}) {
            auto &share = *packet.add_memberlist();
            share.set_memberid(member);
            share.set_membername(name);
            // The player gets 520 and is the lucky one. The others get their own id as the amount,
            // which is enough to make the shares differ.
            share.set_membermoney(member == own() ? 520 : member);
            share.set_isluckkings(member == own());
        }
    }
    allianceExtMgr();
    // The same records go out twice with only the type changed, so the sent and the received page
    // show the same packets.
    for (const RedPacketRecords kind : {RedPacketRecords::sent, RedPacketRecords::received}) {
        records.set_type(int(kind));
        hear(CMD_GAME_INIT, STC_REQUEST_REDPACKET_RECORD_LIST_BACK, records);
    }
}

void openPackets()
{
    pushPage(RedAndHomerPage);
}

void describe(tutorial::DeclarationRecord &war, std::int64_t attacker, std::int64_t target, int wait)
{
    // The attacker's id serves as the war's id, too, so each war of a sample needs another
    // attacker.
    war.set_declareid(attacker);
    war.mutable_atkdata()->set_playerid(attacker);
    war.mutable_atkdata()->set_aid(SampleAlliance);
    war.mutable_defdata()->set_playerid(target);
    nameCity(*war.mutable_defdata()->mutable_city(), target);
    // The place follows from the target's id, so targets lie apart: id 107 gives y = 94, and 0
    // gives 87.
    place(*war.mutable_defdata()->mutable_point(), 212, 87 + int(target % 50));
    fillTime(*war.mutable_timeinfo(), 0, NoDefineQue, wait, 1800);
    // The same moment once more, as a time of the server; it has to agree with what fillTime() was
    // given.
    war.mutable_timeinfo()->set_endtime(activityMgr().getServerTimeStr(fromNow(wait)));
    war.set_maxcapacity(150'000);
    war.set_maxarmycount(BaseHelpSlot + 1);
    // The two marches show an army that has arrived and one with 340 of 600 seconds to go. The
    // first is from Ally + 2 with 24,000 troops, the second from Ally + 6 (340 % 7 is 4) with
    // 27,400. Together they stay below the capacity of 150,000.
    for (const int march : {0, 340}) {
        auto &army = *war.add_armylist();
        army.set_playerid(Ally + 2 + march % 7);
        army.set_troopcount(24'000 + 10 * march);
        fillTime(*army.mutable_timeinfo(), 0, NoDefineQue, march, 600);
    }
}

void giveWars()
{
    // The cities come first, so that the sides of a war are already known when the wars arrive.
    giveCities();
    tutorial::DeclareBattleListDB wars;
    describe(*wars.add_declarelist(), own(), Stranger, 1250);
    auto &hunt = *wars.add_declarelist();
    // A hunt has no player as its target, so it passes 0; the block's kind and id say what is
    // attacked instead. Its wait of 0 means that the time to gather is over.
    describe(hunt, Ally, 0, 0);
    hunt.mutable_defdata()->set_blockcate(int(Block_Monster));
    hunt.mutable_defdata()->set_blockid(GiantSpider);
    // This one goes to the other list, of wars declared on the alliance: here the stranger attacks
    // and a member is the target.
    describe(*wars.add_bedeclarelist(), Stranger + 1, Ally + 1, 480);
    hear(CMD_ALLIANCE_MODULE, STC_ALLIANCE_DECLARE_BATTLE_DATA_BACK, wars);
}

void openWarHall()
{
    openBuilding(Build_Cate::Build_WarHalls);
}

tutorial::CityDataPB reinforcements()
{
    tutorial::CityDataPB city = sampleCity();
    city.mutable_embassydata()->set_count(3000);
    // Two members send troops to the player and he sends some to a third, so both directions are
    // seen. Only those from Ally + 2 are still on their way.
    for (const auto &[from, to] : {std::pair{Ally, own()}, {Ally + 2, own()}, {own(), Ally + 1}}) {
        auto &detail = *city.mutable_embassydata()->add_embassydetaillist();
        detail.set_playerid(from);
        detail.set_targetplayerid(to);
        detail.set_isarrived(from != Ally + 2);
        auto &troop = *detail.add_troopdatalist();
        troop.set_troopid(Militia);
        troop.set_lv(1);
        troop.set_count(1500);
    }
    return city;
}

void openEmbassy(const tutorial::CityDataPB &city)
{
    embassyMgr();
    // The list is told before the building's page opens, so the page finds the troops at once.
    hear(CMD_CITY_MODULE, STC_REQUEST_EMBASSY_LIST_BACK, city);
    openBuilding(Build_Cate::Build_Embassy);
}
}

std::vector<Samples::Page> activitiesSamples()
{
    // The steps of a page run from left to right: what it shows is given first, then it is opened,
    // and showTab() comes last because it works on the page in front. The minimap is the other way
    // round: it opens first and the cities arrive while it is in view. A step may count on what
    // those before it gave, but not on another page's steps.
    return {
        {"alliance_help", openHelp, showTab<1>},
        {"alliance_help_slaves", openHelp, showTab<2>},
        {"alliance_help_rescue", openHelp, showTab<3>},
        {"alliance_shops", [] { pushPage(AllianceShopListPage); }},
        {"alliance_shop_loyalty", giveShop, [] { push(make<AllianceShopBaseController>(LOYAL_POINT)); }},
        {"alliance_shop_catalogue", giveShop, [] { push(make<AllianceShopBaseController>(ALLIANCE_FUND)); }},
        {"alliance_shop_wishes", obeySampleAlliance, giveShop,
         [] { push(make<AllianceShopBaseController>(ALLIANCE_FUND)); }},
        {"alliance_shop_medals", openMedalShop},
        {"alliance_shop_buy", [] { make<AllianceShopBuyLayer>(AllianceOffer::forLoyalty(121000))->open(); }},
        {"alliance_shop_stars", giveShop,
         [] { make<AllianceShopMarkView>(AllianceOffer::forFund(124001, true))->open(); }},
        {"alliance_gifts", openGifts},
        {"alliance_welfare", openWelfare},
        {"alliance_tech", giveTechnologies, [] { pushPage(AllianceTechPage); }},
        {"alliance_tech_donate", giveTechnologies, openDonation},
        {"alliance_tech_tired", [] { giveTechnologiesAfter(true); }, openDonation},
        {"alliance_tech_activate", giveTechnologies,
         [] { make<AllianceTechActivate>(activeTechnology())->open(); }},
        {"alliance_tech_rules", [] { push(make<AllianceTechRuleLayer>()); }},
        {"alliance_packets", givePackets, openPackets, showTab<1>},
        {"alliance_packets_sent", givePackets, openPackets, showTab<2>},
        {"alliance_packets_received", givePackets, openPackets, showTab<3>},
        {"alliance_packet_send", [] { make<RedPacketLayer>()->open(); }},
        {"alliance_packet", givePackets,
         [] {
             // Takes the first of the sent packets, so givePackets() has to run before it.
             make<RedPacketRewardLayer>(allianceExtMgr().getRedRecordListData(RedPacketRecords::sent).at(0))
                 ->open();
         }},
        {"alliance_war_hall", giveWars, openWarHall, showTab<1>},
        {"alliance_war_defence", giveWars, openWarHall, showTab<2>},
        {"alliance_rally", giveWars,
         [] { push(make<AllianceBattleInfoController>(AllianceExtLogic::GetDeclareList().at(0))); }},
        {"alliance_rally_slot", giveThings<RallyBanner, 6>,
         [] { make<OpenHelpSlotWindow>(RallyBanner, 5)->open(); }},
        {"alliance_minimap", [] { push(make<MiniMapScrollLayer>()); }, giveCities},
        {"alliance_minimap_city", giveCities,
         [] { make<MiniMapCityInfoLayer>(*present(otherMgr().getCityPoint(Ally)))->open(); }},
        {"alliance_embassy", [] { openEmbassy(reinforcements()); }},
        {"alliance_embassy_alone", giveNoAlliance, [] { openEmbassy(sampleCity()); }},
        {"alliance_support", [] { giveCitiesAndExile(Ally + 5); }, [] { pushPage(AllianceSupportPage); }},
        {"alliance_support_confirm", [] { make<AllianceReinfoceWin>(1200, 5000, [] {})->open(); }},
        {"alliance_support_troops", giveCities,
         [] { SupportController::Show(*present(otherMgr().getCityPoint(Ally))); }},
    };
}
