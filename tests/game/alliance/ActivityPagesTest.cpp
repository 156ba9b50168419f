/*
 * Opens alliance pages on sample data and plays the server by hand. serverSays brings in a message
 * as if it had just arrived, asked counts the requests of one kind that the page has sent, and
 * advance lets time pass for waits and animations. Most tests open a page, press a button or
 * deliver news, and then read labels, rows and buttons. The helpers of the fixture build the
 * messages about an ally's embassy, and those about a rally come from rallyIs.
 */
#include "engine/time/Scheduler.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/Slider.h"
#include "game/app/gallery/sampleAlliance.h"
#include "game/app/gallery/samplePages.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/gViewEvent.h"
#include "game/core/messageParts.h"
#include "game/core/net/Svrconn.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/marches/ArmyMgr.h"
#include "game/model/marches/BattleLogic.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/screens/alliance/embassy/SupportController.h"
#include "game/screens/alliance/shop/AllianceShopBuyLayer.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/widgets/TabBar.h"
#include "game/ui/widgets/TableViewController.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/AllianceShopPB.pb.h"
#include "proto/AllianceTechnologyPB.pb.h"
#include "proto/ArmyPB.pb.h"
#include "proto/BuildPB.pb.h"
#include "proto/NotityDataPB.pb.h"
#include "support/PageTest.h"
#include <string>

namespace
{
struct ActivityPages : PageTest {
    std::size_t rows() { return node<TableViewController>("list").rows().size(); }
    // A part of a row of the list, counted from 0.
    Node &inRow(int row, const char *part)
    {
        return *node<TableViewController>("list").getCellAtIndex(row)->find(part);
    }
    void tapInRow(int row, const char *part) { press(inRow(row, part)); }
    // To an ally whose embassy has room for 300.
    void openReinforcements()
    {
        open("alliance_support");
        // A copy is changed and handed to the page, so the sample's own city keeps its capacity.
        OtherCity city = *otherMgr().getCityPoint(FirstSampleAlly);
        city.embassyCapacity = 300;
        SupportController::Show(city);
        advance(1);
    }
    // Other allies have sent troops to him.
    void leaveRoomFor(std::int64_t troops)
    {
        // The capacity in this message is the room still left, not the size of the embassy. The
        // city's other data are repeated from what is known, so that nothing but the room changes.
        const OtherCity host = *otherMgr().getCityPoint(FirstSampleAlly);
        tutorial::NotityCityListPB cities;
        auto &city = *cities.add_listdata();
        city.set_playerid(host.playerID);
        write(*city.mutable_cityid(), host.cityID);
        write(*city.mutable_point(), {host.x, host.y});
        city.set_citylv(host.cityLv);
        city.set_embassycapacity(troops);
        serverSays(CMD_NOTITY_MODULE, STC_NOTITY_CITYDATA, cities);
    }
    // Sends reinforcements, and hears the answer. That they fill the embassy may be told before it.
    void march(int answer)
    {
        press("btn_march");
        // On success the news that the embassy is full comes before the answer. A page that took
        // the 0 for a lack of room would miss the success of its own march.
        if (answer == Err_None)
            leaveRoomFor(0);
        tutorial::ArmyPB reply;
        reply.set_cate(int(BattleQueue_Help));
        reply.set_err(answer);
        serverSays(CMD_ARMY_MODULE, STC_REQUEST_ARMY_EXPEDITION_BACK, reply);
    }
};

// The sample's rally as the server tells of it anew.
void rallyIs(std::int64_t leader, int slots, int wait)
{
    tutorial::DeclareBattleListDB wars;
    auto &war = *wars.add_declarelist();
    // The rally known already lends its ID, so the message changes that one and adds none. The
    // leader's army is the only one in it, which later leaves a single row. At least one rally
    // must be known when this is called.
    war.set_declareid(allianceExtMgr().getAllDeclared().front().declareID);
    war.mutable_atkdata()->set_playerid(leader);
    war.mutable_timeinfo()->set_remaining(wait);
    war.set_maxarmycount(slots);
    war.add_armylist()->set_playerid(leader);
    serverSays(CMD_ALLIANCE_MODULE, STC_ALLIANCE_DECLARE_BATTLE_DATA_BACK, wars);
}
}

// The same button may ask for gold after a donation of food.
TEST_F(ActivityPages, ADonationThatTurnsIntoGoldTakesNoHastyTap)
{
    open("alliance_tech_donate");
    const auto donates = [this] { return asked(CMD_TECHNOLOGY, CTS_REQUEST_ALLIANCE_DONATE); };
    // Sends all technologies the same three tiers, and only the second takes the given way, where
    // 1 asks for gold. The notice is used again for each technology, so its tiers are cleared
    // first; otherwise the second technology would carry six.
    const auto offer = [](int way) {
        tutorial::AllianceTechnologyPB notice;
        for (const AllianceTechnology &technology : allianceExtMgr().getAllianceTechList()) {
            notice.set_technologyid(int(technology.technologyID));
            notice.set_lv(technology.lv);
            notice.clear_donatepb();
            for (int tier = 1; tier <= 3; ++tier) {
                notice.add_donatepb()->set_donatetype(tier);
                notice.mutable_donatepb(tier - 1)->set_researchway(tier == 2 ? way : 0);
                notice.mutable_donatepb(tier - 1)->set_isactive(true);
            }
            serverSays(CMD_ALLIANCE_MODULE, STC_ALLIANCE_TECHNOLOGY_DONATE_BACK, notice);
        }
    };
    offer(0);
    press("btn_donate_2");
    advance(2); // he waits for the answer
    // The answer ends the waiting, and right after it the second tier turns to gold under the
    // player's finger.
    serverSays(CMD_TECHNOLOGY, STC_REQUEST_ALLIANCE_DONATE_BACK, tutorial::AllianceTechnologyPB());
    offer(1);
    for (int taps = 0; taps < 3; ++taps) // before he can have read it
        tapAt(node("btn_donate_2").worldBox().center());
    EXPECT_EQ(donates(), 1);
    // The button takes no tap for a while after its price has changed, and 1.1 is long enough for
    // that to be over.
    advance(1.1);
    press("btn_donate_2");
    EXPECT_EQ(donates(), 2);
}

TEST_F(ActivityPages, ATechnologyAtItsTopOffersNoUpgrade)
{
    open("alliance_tech");
    int offers = 0, atTop = 0;
    for (const AllianceTechnology &technology : allianceExtMgr().getAllianceTechList()) {
        Node *row = scene->find("technology_" + std::to_string(technology.technologyID));
        // Rows out of sight have no node, so the technologies are counted as they are met. The two
        // counts at the end make sure that the loop saw both an offer and a technology at its top.
        if (!row)
            continue; // it stands further down
        const bool offered = row->part("btn_upgrade").isVisible();
        offers += offered;
        if (technology.lv >= AllianceTechLT::MaxLevel) {
            ++atTop;
            EXPECT_FALSE(offered) << technology.technologyID;
        }
    }
    EXPECT_GT(offers, 0);
    EXPECT_GT(atTop, 0);
}

TEST_F(ActivityPages, TheSliderOfAPurchaseRunsFromOneToTheLimit)
{
    open("alliance_shop_buy");
    // The way runs from 1 to 7, so half of it is 1 + 0.5 × 6 = 4, and its lower end is 1 and not
    // 0.
    for (const auto &[percent, count] : {std::pair{100, "7/7"}, {50, "4/7"}, {0, "1/7"}}) {
        node<Slider>("slider_count").slideTo(percent);
        EXPECT_EQ(text("lab_num"), count);
    }
    tap("btn_down");
    advance(0.5);
    tap("btn_up");
    EXPECT_EQ(text("lab_total"), "10,000");

    advance(0.5);
    tap("btn_buy");
    tutorial::AllianceShopPB reply;
    // Even an empty answer is a success and closes the purchase.
    serverSays(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_SHOP_ITEM_BACK, reply);
    EXPECT_EQ(asked(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_SHOP_ITEM), 1);
    EXPECT_FALSE(shows("btn_buy"));
}

TEST_F(ActivityPages, WhoBuysFromTheStockSeesWhatAlliesLeave)
{
    open("alliance_shop_loyalty");
    constexpr int Goods = 121009;
    const auto stock = [](int left) {
        tutorial::AllianceShopPB shop;
        write(*shop.add_shopitemlist(), {Goods, left});
        serverSays(CMD_ALLIANCE_MODULE, STC_REQUEST_ALIIANCE_SHOP_BACK, shop);
    };
    stock(5);
    make<AllianceShopBuyLayer>(AllianceOffer::forLoyalty(Goods))->open();
    node<Slider>("slider_count").slideTo(100);
    // The count was 5 and is cut to the 3 that are left, then to 0, which also locks the button.
    // When 2 come back it starts at 1 again, not at the most there is.
    for (const auto &[left, count] : {std::pair{3, "3/3"}, {0, "0/0"}, {2, "1/2"}}) {
        stock(left);
        EXPECT_EQ(text("lab_num"), count);
        EXPECT_EQ(enabled("btn_buy"), left > 0);
    }
}

TEST_F(ActivityPages, OnlyADonationThatWasTakenEndsARequestForSlaves)
{
    open("alliance_help_slaves");
    // Copied before the events, since the second one takes this request off the list.
    const std::int64_t asker = allianceExtMgr().AllianceSlaveHelpList().front();
    gViewEvent().dispatch(event_Donate_Sliave_Back, DonationBack{false, asker});
    EXPECT_EQ(rows(), 2u);
    gViewEvent().dispatch(event_Donate_Sliave_Back, DonationBack{true, asker});
    EXPECT_EQ(rows(), 1u);
}

TEST_F(ActivityPages, ANewDayBringsNewDonations)
{
    open("alliance_help_slaves");
    tutorial::CityDataPB city;
    write(*city.mutable_cityid(), cityMgr().GetCurrentCityID());
    city.mutable_goldmine()->set_restdonatetime(9);
    serverSays(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, city);
    // The page reads the number of donations anew on this event, after the message has put 9 into
    // the city.
    gViewEvent().dispatch(event_refresh_alliance_helplist);
    EXPECT_EQ(text("lab_slave_num"), i18n("request_slave_num", {{"num", 9}}));
}

TEST_F(ActivityPages, TheWarHallLeadsToARallyOrToReinforcing)
{
    open("alliance_war_hall");
    EXPECT_FALSE(shows("btn_help"));
    tapInRow(0, "btn_detail");
    EXPECT_TRUE(shows("panel_banner"));
    tap("btn_return");
    advance(1);
    // The second tab lists what calls for reinforcing, so btn_detail disappears there and btn_help
    // takes its place.
    node<TabBar>("tabs").switchTab(2);
    EXPECT_FALSE(shows("btn_detail"));
    tapInRow(0, "btn_help");
    EXPECT_TRUE(shows("btn_march"));
}

TEST_F(ActivityPages, ARallyShowsLockedSlotsToItsLeaderAndOnlyArmiesOnceItSetsOut)
{
    open("alliance_rally");
    EXPECT_EQ(rows(), std::size_t(MaxHelpSlot));
    // The first slot beyond the free ones, counted from 0, is BaseHelpSlot, so this one is surely
    // locked. The player leads the sample's rally and is therefore offered to open it.
    tapInRow(BaseHelpSlot + 1, "btn_slot");
    EXPECT_FALSE(enabled("btn_open")) << "the player has no banners";

    // Now an ally leads, so the locked slots are gone and only the free ones remain. The wait of 5
    // runs out during the 6 that pass below, and after that empty slots aren't shown either, just
    // the leader's army.
    rallyIs(FirstSampleAlly, BaseHelpSlot, 5);
    EXPECT_FALSE(shows("btn_open"));
    EXPECT_EQ(rows(), std::size_t(BaseHelpSlot));
    advance(6);
    EXPECT_EQ(rows(), 1u);
    EXPECT_EQ(text("lab_time"), i18n("army_attack"));

    // A list without the rally means that it is over, and its page closes.
    serverSays(CMD_ALLIANCE_MODULE, STC_ALLIANCE_DECLARE_BATTLE_DATA_BACK, tutorial::DeclareBattleListDB());
    EXPECT_FALSE(shows("panel_banner"));
}

TEST_F(ActivityPages, ReinforcementsFitIntoTheEmbassyAndLeaveOnlyWhenSent)
{
    openReinforcements();
    // The page opens with as many troops as the embassy can take. The button then clears the
    // choice, and a touch on one slider fills it up to the 300 again, never beyond.
    EXPECT_EQ(text("lab_troops"), "300/300");
    tap("btn_all_queue");
    EXPECT_FALSE(enabled("btn_march"));
    tapInRow(1, "slider");
    EXPECT_EQ(text("lab_troops"), "300/300");

    // This event tells that some army was sent, but not which one, so by itself it mustn't close
    // the page.
    gViewEvent().dispatch(event_send_army_back);
    EXPECT_TRUE(shows("btn_march")) << "that was another march";

    leaveRoomFor(200);
    EXPECT_EQ(text("lab_troops"), "200/200") << "another ally was faster";

    march(Err_None);
    EXPECT_FALSE(isOpen("SupportController"));
    EXPECT_EQ(text("lab_tip"), i18n("alliance_reinfoce_success"));
    // The room of 200 held the last choice down. That limit must not stay behind for armies that
    // go elsewhere.
    EXPECT_EQ(BattleLogic::GetAutoArmy(1000), BattleLogic::GetMaxArmy(1000))
        << "the next army is whole again";
}

TEST_F(ActivityPages, ReinforcementsFitIntoTheRoomThatIsLeftWhenHeHasReadHowMuchThereIs)
{
    open("alliance_support");
    tapInRow(0, "btn_manage");
    // The news arrives between the dialog and its confirmation, so the page that opens next has to
    // ask for the room again and not use what the dialog had read.
    leaveRoomFor(200);
    tap("btn_sure");
    advance(1);
    EXPECT_EQ(text("lab_troops"), "200/200");
}

TEST_F(ActivityPages, WhomOtherHelpersLeaveNoRoomReadsSoUntilThereIsSome)
{
    open("alliance_support_troops");
    leaveRoomFor(0);
    EXPECT_FALSE(shows("btn_march"));
    EXPECT_EQ(text("lab_empty"), i18n("tip_embassy_capacity_not_enough"));
    // The page has to listen on even while it shows nothing but the text, or it would stay empty
    // when there is room again.
    leaveRoomFor(200);
    EXPECT_TRUE(shows("btn_march"));
    EXPECT_EQ(text("lab_troops"), "200/200");
}

TEST_F(ActivityPages, ARefusedReinforcementWaitsForNoSuccess)
{
    openReinforcements();
    march(Err_Once_Reinforce);
    // The refusal has put something in front of the page, which has to go first.
    ASSERT_TRUE(gViewEvent().backToWindow());
    // With no troops left the page shows that it has nothing to send, but it stays open. Closing
    // would mean that it still counted on the march that was refused.
    barracksMgr().UpdateData({}); // a raid
    advance(1);
    EXPECT_TRUE(shows("nothing"));
    EXPECT_TRUE(isOpen("SupportController"));
}

TEST_F(ActivityPages, TheEmbassySendsAlliesHomeAndRecallsThePlayersOwn)
{
    open("alliance_embassy");
    EXPECT_FALSE(inRow(2, "btn_action").isVisible()) << "they are still on their way";
    for (const auto &[row, action] :
         {std::pair{1, CTS_EMBASSY_REQUEST_CALLBACK_ARMY}, {4, CTS_EMBASSY_CALLBACK_ARMY}}) {
        tapInRow(row, "btn_action");
        // The first press only asks whether he means it. The request may go out after btn_left and
        // not before.
        EXPECT_EQ(asked(CMD_CITY_MODULE, action), 0);
        tap("btn_left");
        advance(1);
        EXPECT_EQ(asked(CMD_CITY_MODULE, action), 1);
    }
}

TEST_F(ActivityPages, TheMiniMapMarksTheMembersUntilTheyAreHidden)
{
    open("alliance_minimap");
    EXPECT_EQ(node("MiniMapMembers").children().size(), allianceExtMgr().GetAllMemberCityList().size());
    tap("btn_members");
    EXPECT_FALSE(shows("MiniMapMembers"));
    advance(0.5);
    // Shown again, because the marker of a city can be tapped only while the members are visible.
    tap("btn_members");
    advance(0.5);
    tap("city_106");
    advance(1);
    EXPECT_EQ(text("lab_owner"), i18n("worldmap_owner", {{"owner", "Bjorn"}}));
}
