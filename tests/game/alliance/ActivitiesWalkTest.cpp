#include "engine/widget/Slider.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/global.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/queues/QueueLogic.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/screens/alliance/packets/RedPacketLayer.h"
#include "game/ui/pages.h"
#include "game/ui/screenJumps.h"
#include "localserver/Player.h"
#include "localserver/alliance/membership.h"
#include "support/GameWalk.h"

namespace
{
// A veteran among the server's own members.
struct ActivitiesWalk : GameWalk {
    void SetUp() override
    {
        startAs("veteran");
        enterGame();
        ASSERT_TRUE(waitUntil([] { return !allianceExtMgr().getAllianceTechList().empty(); }));
    }
    void open(const char *page)
    {
        pushPage(page);
        advance(0.5);
    }
    Player &onServer() { return *server.world.find(global().playerid); }
};
}

TEST_F(ActivitiesWalk, HelpsAlliesAndIsHelped)
{
    const std::int64_t loyalty = AllianceExtLogic::GetAllianceLoyalty();
    open("AllianceHelpController");
    ASSERT_TRUE(waitUntil([] { return allianceExtMgr().AllianceHelpList().size() == 3; }));
    tap("btn_help");
    ASSERT_TRUE(waitUntil([] { return allianceExtMgr().AllianceHelpList().size() == 2; }));
    advance(0.5);
    tapText(i18n("alliance_help_all"));
    ASSERT_TRUE(waitUntil([&] { return AllianceExtLogic::GetAllianceLoyalty() == loyalty + 60; }));

    const auto study = researchInstituteMgr().underWay()->timeInfo;
    ASSERT_TRUE(QueueLogic::CheckQueueIsHelp(*study));
    allianceExtMgr().GetAllianceRequestHelp(study->timeID, TechProQue);
    ASSERT_TRUE(waitUntil([&] { return !QueueLogic::CheckQueueIsHelp(*study); }));
    const std::int64_t left = study->remaining();
    server.world.transaction([&] { server.world.skip(7); });
    EXPECT_TRUE(
        waitUntil([&] { return researchInstituteMgr().underWay()->timeInfo->remaining() < left - 60; }));
    EXPECT_TRUE(reads(i18n("alliance_alliance_help_back", {{"name", "Layla"}})));
}

TEST_F(ActivitiesWalk, StocksTheShopAndBuysFromIt)
{
    constexpr int Shield = 42003;
    const std::int64_t shields = playerMgr().GetGoodsCount(Shield),
                       fund = AllianceExtLogic::GetAllianceFund();
    open("AllianceShopListController");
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
    EXPECT_EQ(text("lab_total"), "12,000");
    tap("btn_buy");
    ASSERT_TRUE(
        waitUntil([&] { return !shows("btn_buy") && AllianceExtLogic::GetAllianceFund() == fund - 12'000; }));
    EXPECT_TRUE(reads(own(stock + 2)));

    allianceExtMgr().GetAllianceShopItem(121005, 1);
    EXPECT_TRUE(waitUntil([&] { return playerMgr().GetGoodsCount(Shield) == shields + 1; }));
    EXPECT_TRUE(reads(own(stock + 1)));
}

TEST_F(ActivitiesWalk, DonatesToATechnologyAndSwitchesItOn)
{
    constexpr int Lodge = 60002, ConstructionSpeed = 415;
    server.world.transaction([&] { onServer().change(WOOD, 50'000); });
    open("AllianceTechController");
    tapAt(node("technology_60002").find("btn_upgrade")->worldBox().center());
    advance(1);
    tap("btn_donate_1");
    ASSERT_TRUE(reads("10/4,000"));
    EXPECT_EQ(allianceExtMgr().getAllianceTech(Lodge)->curExp, 10);
    back();
    advance(0.5);

    tapAt(node("technology_60002").find("btn_activate")->worldBox().center());
    advance(1);
    tap("btn_activate_1");
    ASSERT_TRUE(reads(i18n("activity_had")));
    EXPECT_DOUBLE_EQ(buffMgr().getDetailBuffList(ConstructionSpeed).allianceBoosts, 0.02);
}

TEST_F(ActivitiesWalk, OpensAGiftAndClaimsTheDaysReward)
{
    const std::int64_t gold = playerMgr().GetGoodsCount(GOLD);
    open("AllianceGiftController");
    ASSERT_TRUE(sees("btn_open"));
    tap("btn_open");
    ASSERT_TRUE(waitUntil([] { return allianceExtMgr().GetAllianceGiftList().empty(); }));
    EXPECT_EQ(playerMgr().GetGoodsCount(GOLD), gold + 10);
    closeRewards();

    ASSERT_EQ(allianceExtMgr().getUnclaimedWelfare(), 2);
    open("AllianceConstructionController");
    tap("btn_gift_1");
    EXPECT_TRUE(waitUntil([] { return allianceExtMgr().getUnclaimedWelfare() == 1; }));
}

TEST_F(ActivitiesWalk, SendsARedPacketAndSeesWhoTookFromIt)
{
    const std::int64_t gold = playerMgr().GetGoodsCount(GOLD);
    make<RedPacketLayer>()->open();
    advance(1);
    node<Slider>("slider_2").slideTo(5);
    tap("btn_down_1");
    EXPECT_EQ(text("lab_value_1"), "3");
    tap("btn_send");
    ASSERT_TRUE(
        waitUntil([&] { return !shows("btn_send") && playerMgr().GetGoodsCount(GOLD) == gold - 700; }));

    server.world.transaction([&] { server.world.skip(30); });
    open("redAndhomerController");
    tapText(i18n("red_send_recode"));
    ASSERT_TRUE(reads("2/3"));
    advance(0.5);
    tap("btn_detail");
    EXPECT_TRUE(reads("Gareth"));
}

TEST_F(ActivitiesWalk, KeepsNeitherBonusesNorBadgesOfAnAllianceThatWasDissolved)
{
    ASSERT_TRUE(
        waitUntil([] { return allianceExtMgr().getAllianceHelpNum() && allianceExtMgr().getResHelpNum(); }));
    server.world.transaction([&] { leaveAlliance(onServer(), opType_Dismiss_Alliance, 0); });
    ASSERT_TRUE(waitUntil([] { return allianceExtMgr().getAllianceTechList().empty(); }));
    EXPECT_EQ(allianceExtMgr().getAllianceHelpNum(), 0);
    EXPECT_EQ(allianceExtMgr().getResHelpNum(), 0);
}
