/*
 * Plays a veteran's alliance activities on the game's pages while a local server answers. A test
 * presses something on a page, waits until the client's managers hold the server's answer, and
 * then compares them or the page with values read beforehand. What other players do, and time that
 * goes by, is brought about inside transactions on the server's world. Since answers come later
 * than the presses, the waits between the steps can't be left out.
 */
#include "engine/widget/Slider.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/technologies.h"
#include "game/core/global.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/rules/alliance/AllianceLT.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/alliance/packets/RedPacketLayer.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "game/ui/widgets/TableViewController.h"
#include "localserver/Player.h"
#include "localserver/alliance/activities.pb.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "support/Sitting.h"
#include <algorithm>
#include <string>
#include <vector>

namespace
{
// A veteran among the server's own members.
struct ActivitiesWalk : Sitting {
    // The technologies must have arrived before a test starts. If they don't, the failed assertion
    // here keeps the test's body from running at all.
    void SetUp() override
    {
        sitDown("veteran", {{LOYAL_POINT, 100'000}});
        ASSERT_TRUE(waitUntil([] { return !allianceExtMgr().getAllianceTechList().empty(); }));
    }
};
}

TEST_F(ActivitiesWalk, HelpsAlliesAndIsHelped)
{
    // Read before the first help, so the 60 expected below cover the single help as well as those
    // given together afterwards.
    const std::int64_t loyalty = AllianceExtLogic::GetAllianceLoyalty();
    open(AllianceHelpPage);
    ASSERT_TRUE(waitUntil([] { return allianceExtMgr().AllianceHelpList().size() == 3; }));
    // The second request is remembered by its time ID, because its place in the list belongs to
    // another one as soon as it is gone.
    const std::int64_t chosen = allianceExtMgr().AllianceHelpList()[1].timeID;
    press("btn_help", 1);
    ASSERT_TRUE(waitUntil([] { return allianceExtMgr().AllianceHelpList().size() == 2; }));
    EXPECT_EQ(std::ranges::count(allianceExtMgr().AllianceHelpList(), chosen, &HelpRequest::timeID), 0);
    advance(0.5);
    tapText(i18n("alliance_help_all"));
    ASSERT_TRUE(waitUntil([&] { return AllianceExtLogic::GetAllianceLoyalty() == loyalty + 60; }));

    const auto study = researchInstituteMgr().underWay()->timeInfo;
    ASSERT_TRUE(QueueLogic::CheckQueueIsHelp(*study));
    allianceExtMgr().GetAllianceRequestHelp(study->timeID, TechProQue);
    ASSERT_TRUE(waitUntil([&] { return !QueueLogic::CheckQueueIsHelp(*study); }));
    // Taken after the request was accepted. The drop of more than 60 asked for below is larger
    // than the 7 that the world skips, so the passing of time alone doesn't meet it.
    const std::int64_t left = study->remaining();
    server.world.transaction([&] { server.world.skip(7); });
    EXPECT_TRUE(
        waitUntil([&] { return researchInstituteMgr().underWay()->timeInfo->remaining() < left - 60; }));
    EXPECT_TRUE(reads(i18n("alliance_alliance_help_back", {{"name", "Layla"}})));
}

TEST_F(ActivitiesWalk, TheOpenMarketListsWhoeverIsAMemberNow)
{
    openBuilding(Build_Cate::Build_Market);
    const auto listed = [&] { return node<TableViewController>("list").rows().size(); };
    ASSERT_TRUE(waitUntil([&] { return listed() > 0; }));
    // The list is compared with its own length at the start, so the test needs no fixed number of
    // members. It has to be filled by then, or the first rows to arrive would be taken for Anna.
    const std::size_t before = listed();
    Player &anna = *server.world.rolesOf("anna").front();
    server.world.transaction([&] { enterAlliance(anna, allianceOf(me())); });
    EXPECT_TRUE(waitUntil([&] { return listed() == before + 1; }));
    server.world.transaction([&] { leaveAlliance(anna, opType_Quit, anna.id); });
    EXPECT_TRUE(waitUntil([&] { return listed() == before; }));
}

TEST_F(ActivitiesWalk, StocksTheShopAndBuysFromIt)
{
    // Both are the client's numbers from before the purchases. The shields are compared with the
    // server's count at the end, which shows that the goods really reached the player's record
    // there.
    const std::int64_t shields = playerMgr().GetGoodsCount(IronWill1D),
                       fund = AllianceExtLogic::GetAllianceFund();
    open(AllianceShopListPage);
    tapText(i18n("items_menu"));
    ASSERT_TRUE(reads("6,000"));
    const std::int64_t stock = allianceExtMgr().GetShopItemCount(121005);
    const auto own = [](std::int64_t count) {
        return i18n("items_lab_alliance_own") + ": " + std::to_string(count);
    };
    advance(1);
    tapText("6,000");
    advance(1);
    tap("btn_up");
    advance(0.3);
    // One press on btn_up goes from one piece to two, so 2 times 6,000 must be shown, and the same
    // 12,000 must leave the fund.
    EXPECT_EQ(text("lab_total"), "12,000");
    tap("btn_buy");
    ASSERT_TRUE(
        waitUntil([&] { return !shows("btn_buy") && AllianceExtLogic::GetAllianceFund() == fund - 12'000; }));
    EXPECT_TRUE(reads(own(stock + 2)));

    open(AllianceShopListPage);
    press("@contribution_shop");
    const auto &stocks = allianceExtMgr().AllianceShopItemList();
    // The goods that are always on sale stand above the alliance's stock. With 4 of those, the
    // stock's third entry at place 2 would be row 6. The row is brought into sight first, so that
    // its button can be pressed.
    const auto place = std::ranges::find(stocks, 121005, &AllianceShop::Stock::shopID) - stocks.begin();
    node<TableViewController>("list").tableView().showRow(int(AllianceLT::GetAlwaysOnSale().size()) +
                                                          int(place));
    ASSERT_TRUE(reads(own(stock + 2)));
    press("btn_exchange", rowOf(DescriptionLT::GetName(IronWill1D), "btn_exchange"));
    press("btn_up");
    press("btn_buy");
    EXPECT_TRUE(waitUntil([&] { return me().count(IronWill1D) == shields + 2; }));
    // The two pieces that the fund paid for are bought again with loyalty, so the stock is back
    // where it began.
    EXPECT_TRUE(reads(own(stock)));
}

TEST_F(ActivitiesWalk, DonatesToATechnologyAndSwitchesItOn)
{
    // The offer is changed on the server and sent before the page opens, so the page starts out
    // with the larger donation and the test doesn't depend on luck.
    server.world.transaction([&] { // luck offers him a larger donation, for gold
        (*me().state<saved::Donor>().mutable_offers())[BuildersLodge].set_high(1);
        sendTechnologies(me());
    });
    open(AllianceTechPage);
    // Buttons of the same name stand in other rows too, so this one is looked up inside the row of
    // its technology.
    tapAt(node("technology_60002").find("btn_upgrade")->worldBox().center());
    const std::int64_t large = AllianceTechLT::GetDonation(BuildersLodge, 2).AcquireExp;
    press("btn_donate_2");
    ASSERT_TRUE(reads(std::to_string(large) + "/4,000"));
    // The whole experience equals this one donation, so the technology must have had none before.
    EXPECT_EQ(allianceExtMgr().getAllianceTech(BuildersLodge)->curExp, large);
    back();
    advance(0.5);

    tapAt(node("technology_60002").find("btn_activate")->worldBox().center());
    press("btn_activate_2");
    ASSERT_TRUE(reads(i18n("activity_had")));
    const double weekly = AllianceTechLT::GetEffect(BuildersLodge, 1, AllianceBuffKind::super)->value;
    // The bonus must equal the weekly effect exactly, so no other bonus of the alliance may count
    // for construction here.
    EXPECT_DOUBLE_EQ(buffMgr().getDetailBuffList(PropertyAdditionID::Construction).allianceBoosts, weekly);
    EXPECT_TRUE(
        reads(DescriptionLT::GetName(PropertyAdditionID::Construction) + " " + convertPercent(weekly)));
}

TEST_F(ActivitiesWalk, OpensAGiftAndClaimsTheDaysReward)
{
    const std::int64_t gold = playerMgr().GetGoodsCount(GOLD);
    const auto boxes = [] {
        std::vector<int> all;
        for (const GiftBox &box : allianceExtMgr().GetAllianceGiftList())
            all.push_back(box.index);
        return all;
    };
    open(AllianceGiftPage);
    press("btn_open");
    ASSERT_TRUE(waitUntil([&] { return boxes().empty(); }));
    EXPECT_EQ(playerMgr().GetGoodsCount(GOLD), gold + 10);
    closeRewards();
    for (int packs = 0; packs < 3; ++packs)
        meet("gift");
    std::vector<int> left = boxes();
    // The next line erases the second box, which would be undefined with fewer than two.
    ASSERT_GT(left.size(), 1u);
    // Opening the second of, say, 4, 5 and 6 must leave 4 and 6. Comparing the whole list also
    // catches a wrong box or a changed order, which a count would miss.
    left.erase(left.begin() + 1);
    press("btn_open", 1);
    EXPECT_TRUE(waitUntil([&] { return boxes() == left; }));
    closeRewards();

    const int unclaimed = allianceExtMgr().getUnclaimedWelfare();
    ASSERT_GT(unclaimed, 1);
    open(AllianceConstructionPage);
    // The button's name ends in the step's own index, which needn't be its place in the list, so
    // it is read from the rules of the welfare.
    const int step = allianceExtMgr().getWelfare(alliancePayType::contributionType).steps.at(0).index;
    press("btn_gift_" + std::to_string(step));
    EXPECT_TRUE(waitUntil([&] { return allianceExtMgr().getUnclaimedWelfare() == unclaimed - 1; }));
    EXPECT_EQ(std::as_const(me()).state<saved::AllianceRewards>().claimed(0), step);
}

TEST_F(ActivitiesWalk, SendsARedPacketAndSeesWhoTookFromIt)
{
    const std::int64_t gold = playerMgr().GetGoodsCount(GOLD);
    make<RedPacketLayer>()->open();
    advance(1);
    node<Slider>("slider_2").slideTo(5);
    tap("btn_down_1");
    // The packet is cut into three shares, and the record below must then read 2/3 once two of
    // them are taken.
    EXPECT_EQ(text("lab_value_1"), "3");
    tap("btn_send");
    ASSERT_TRUE(
        waitUntil([&] { return !shows("btn_send") && playerMgr().GetGoodsCount(GOLD) == gold - 700; }));

    // Others need time to take their shares, so the world moves on before the page with the record
    // is opened.
    server.world.transaction([&] { server.world.skip(30); });
    open(RedAndHomerPage);
    tapText(i18n("red_send_recode"));
    ASSERT_TRUE(reads("2/3"));
    advance(0.5);
    tap("btn_detail");
    EXPECT_TRUE(reads("Gareth"));
}

TEST_F(ActivitiesWalk, KeepsNeitherBonusesNorBadgesOfAnAllianceThatWasDissolved)
{
    // Both badges have to count something first, or the zeros at the end would prove nothing.
    ASSERT_TRUE(
        waitUntil([] { return allianceExtMgr().getAllianceHelpNum() && allianceExtMgr().getResHelpNum(); }));
    server.world.transaction([&] { leaveAlliance(me(), opType_Dismiss_Alliance, 0); });
    ASSERT_TRUE(waitUntil([] { return allianceExtMgr().getAllianceTechList().empty(); }));
    EXPECT_EQ(allianceExtMgr().getAllianceHelpNum(), 0);
    EXPECT_EQ(allianceExtMgr().getResHelpNum(), 0);
}
