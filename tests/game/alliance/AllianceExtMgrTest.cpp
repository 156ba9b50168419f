/*
 * Plays server replies into the client's alliance code and checks what it then holds, shows or
 * asks for. The tests build a protobuf notice, hand it to say() under a command and reply id, and
 * read the result from the alliance or embassy managers, from toasts and messages, or from
 * requests counted by asked(). The fixture first puts the player into alliance 7 with members 11
 * and 12, while 99 stays a stranger. Several tests send a second reply, because what an earlier
 * one left behind decides the outcome.
 */
#include "game/model/alliance/AllianceExtMgr.h"
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/technologies.h"
#include "game/core/constants/troops.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/model/alliance/AllianceExtLogic.h"
#include "game/model/alliance/EmbassyMgr.h"
#include "game/model/alliance/activities/AllianceOffer.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/Owner.h"
#include "proto/AllianceHelp.pb.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/AllianceShopPB.pb.h"
#include "proto/AllianceTechnologyPB.pb.h"
#include "proto/AllianceWelfarePB.pb.h"
#include "proto/RedPacketPB.pb.h"
#include "support/AllianceTest.h"
#include "support/CityTest.h"
#include <optional>
#include <tuple>
#include <vector>

namespace
{
constexpr std::int64_t OwnAlliance = 7, Friend = 11, Other = 12, Enemy = 99;

struct AllianceActivity : CityTest {
    AllianceActivity() { joinAlliance(OwnAlliance, AORG_APOS_MEMBER, {{Friend}, {Other}}); }

    // The value is a new balance and not a gain: the purchase test goes from 40,000 to 14,999 and
    // expects the limit to fall to 2.
    void giveLoyalty(std::int64_t points)
    {
        tutorial::LoyaltyDataPB notice;
        notice.mutable_loyaltydata()->set_key(LOYAL_POINT);
        notice.mutable_loyaltydata()->set_value(points);
        say(CMD_ALLIANCE_MEMBER_MODULE, STC_ADD_ALLIANCE_LOYALTY_BACK, notice);
    }
    void giveTechnologies(int level)
    {
        tutorial::AllianceTechnologyListPB list;
        for (const int id : {CommonGranaries, BuildersLodge}) {
            auto &technology = *list.add_atechnologylist();
            technology.set_technologyid(id);
            technology.set_lv(level);
        }
        say(CMD_ALLIANCE_MODULE, STC_REQUEST_ALLIANCE_TECHNOLOGY_BACK, list);
    }
    // The block flag is derived from the cooldown, so the default of 0 reports a donation that
    // leaves donating open, while 61 reports a block with 61 seconds left.
    void donationArrives(int id, int level, std::int64_t cooldown = 0)
    {
        tutorial::AllianceTechnologyPB notice;
        notice.set_technologyid(id);
        notice.set_lv(level);
        notice.mutable_timeinfo()->set_curlefttime(cooldown);
        notice.mutable_timeinfo()->set_ismaxtime(cooldown > 0);
        say(CMD_ALLIANCE_MODULE, STC_ALLIANCE_TECHNOLOGY_DONATE_BACK, notice);
    }

    AllianceExtMgr &alliance = allianceExtMgr();
    const std::int64_t own = playerMgr().GetPlayerid();
};

// Writes OwnAlliance as attacker whichever list the war goes into, so the cases differ in list,
// target and age. The end time is server time minus endedAgo, and the default of 0 makes a war
// that ends now.
void describe(tutorial::DeclarationRecord &war, std::int64_t id, std::int64_t target,
              std::int64_t endedAgo = 0)
{
    war.set_declareid(id);
    war.mutable_atkdata()->set_aid(OwnAlliance);
    war.mutable_defdata()->set_playerid(target);
    war.mutable_timeinfo()->set_endtime(activityMgr().getServerTimeStr(-endedAgo));
}

std::vector<std::int64_t> idsOf(const std::vector<DeclarationRecord> &wars)
{
    std::vector<std::int64_t> ids;
    for (const DeclarationRecord &war : wars)
        ids.push_back(war.declareID);
    return ids;
}
}

TEST_F(AllianceActivity, SaysThatTheAlliesAreAskedOrHelpedOnceTheyAre)
{
    alliance.GetAllianceRequestHelp(5, BuildingProQue);
    EXPECT_TRUE(toasts.empty()) << "the line may fall before";
    say(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_REQUEST_HELP_BACK, tutorial::AllianceRequestHelpPB());
    EXPECT_EQ(toasts, std::vector{i18n("bottom_pop_info_alliance_help")});

    toasts.clear();
    alliance.AcceptAllAllianceHelp();
    EXPECT_TRUE(toasts.empty()) << "nobody is helped yet";
    say(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK, tutorial::AllianceHelpListPB());
    EXPECT_EQ(toasts, std::vector{i18n("help_complete")});
}

TEST_F(AllianceActivity, CountsThoseWhomThePlayerCanStillHelp)
{
    tutorial::CityDataPB home = city();
    home.mutable_goldmine()->set_restdonatetime(1);
    // Friend is entered in dailydonatelist with one donation left, so the asker list below loses
    // Friend and keeps own and Other.
    home.mutable_goldmine()->add_dailydonatelist()->set_key(Friend);
    cityMgr().AddData(home);
    tutorial::AllianceHelpListPB lists;
    lists.add_helplist()->set_playerid(Friend);
    lists.add_saveherolist()->set_playerid(Friend);
    for (const std::int64_t asker : {Friend, own, Other})
        lists.add_slavehelplist(asker);
    say(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK, lists);
    EXPECT_EQ(alliance.AllianceSlaveHelpList(), (std::vector{own, Other}));
    EXPECT_EQ(alliance.getAllianceHelpNum(), 2);

    // Going from one remaining donation to none takes exactly one off the count, from 2 to 1,
    // although two askers were listed before.
    home.mutable_goldmine()->set_restdonatetime(0);
    say(CMD_CITY_MODULE, STC_UPDATE_BUILDING_DATA, home);
    say(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK, lists);
    EXPECT_EQ(alliance.getAllianceHelpNum(), 1);
}

TEST_F(AllianceActivity, ShowsOnlyWarsThatStillConcernTheAlliance)
{
    // A declared war stays unless its target is a member, which drops 2; target 0 is no member and
    // stays. A received one needs a member as target and an end no more than three hours ago: 6 at
    // exactly 10,800 seconds stays, 4 at 10,801 and 5 at 14,400 go, and 7 goes because 99 is no
    // member.
    tutorial::DeclareBattleListDB wars;
    describe(*wars.add_declarelist(), 1, Enemy);
    describe(*wars.add_declarelist(), 2, Friend);
    describe(*wars.add_declarelist(), 3, 0); // a monster
    describe(*wars.add_bedeclarelist(), 4, Friend, 3 * 3600 + 1);
    describe(*wars.add_bedeclarelist(), 5, Friend, 4 * 3600);
    describe(*wars.add_bedeclarelist(), 6, Friend, 3 * 3600);
    describe(*wars.add_bedeclarelist(), 7, Enemy);
    say(CMD_ALLIANCE_MODULE, STC_ALLIANCE_DECLARE_BATTLE_DATA_BACK, wars);
    EXPECT_EQ(idsOf(AllianceExtLogic::GetDeclareList()), (std::vector<std::int64_t>{1, 3}));
    EXPECT_EQ(idsOf(AllianceExtLogic::GetBeDeclareList()), (std::vector<std::int64_t>{6}));
}

TEST_F(AllianceActivity, LimitsAPurchaseByBalanceAndStock)
{
    constexpr int AlwaysOnSale = 121000, InStock = 121017, SoldOut = 121021; // 5,000 each
    tutorial::AllianceShopPB shop;
    shop.add_shopitemlist()->set_key(InStock);
    shop.mutable_shopitemlist(0)->set_value(3);
    say(CMD_ALLIANCE_MODULE, STC_REQUEST_ALIIANCE_SHOP_BACK, shop);
    // The limit is the smaller of stock and balance divided by price, rounded down. 40,000 / 5,000
    // gives 8, cut to 3 by a stock of three; 14,999 / 5,000 gives 2, below the stock. SoldOut is
    // absent from the shop reply and counts as 0.
    const std::tuple<std::int64_t, int, int> cases[] = {{40'000, AlwaysOnSale, 8},
                                                        {40'000, InStock, 3},
                                                        {14'999, InStock, 2},
                                                        {40'000, SoldOut, 0},
                                                        {40'000, 1, 0}};
    for (const auto &[loyalty, goods, limit] : cases) {
        giveLoyalty(loyalty);
        EXPECT_EQ(AllianceOffer::forLoyalty(goods).limit(), limit) << goods << " with " << loyalty;
    }

    shop.Clear();
    shop.set_err(Err_Not_Enough);
    say(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_SHOP_ITEM_BACK, shop);
    EXPECT_EQ(alliance.GetShopItemCount(InStock), 3) << "a refusal changes nothing";
    EXPECT_EQ(messages.size(), 1u);
}

TEST_F(AllianceActivity, AsksForTheGiftsAgainWhenTheFirstExpires)
{
    // The shorter time stands second, so going by the first entry's 50 seconds would fail.
    tutorial::AllianceGiftListPB gifts;
    for (const int seconds : {50, 10})
        gifts.add_giftlist()->mutable_timeinfo()->set_remaining(seconds);
    say(CMD_ALLIANCE_MEMBER_MODULE, STC_ALLIANCE_GIFT_DATA_BACK, gifts);
    const auto asks = [this] { return asked(CMD_ALLIANCE_MEMBER_MODULE, CTS_ALLIANCE_GIFT_DATA); };
    const int before = asks();
    // The bool compares as 0 or 1, so this demands no request up to second 9 and exactly one from
    // second 10 to 12; a repeat on each later tick would fail.
    for (int second = 1; second <= 12; ++second) {
        scheduler().advance(1);
        EXPECT_EQ(asks() - before, second >= 10) << second;
    }
}

TEST_F(AllianceActivity, ADonationChangesOnlyItsOwnTechnology)
{
    // The second full list must overwrite the 2 that the donation left, giving 5, and the last
    // donation must lift BuildersLodge to 6 without touching that 5.
    giveTechnologies(1);
    donationArrives(CommonGranaries, 2);
    giveTechnologies(5);
    donationArrives(BuildersLodge, 6);
    EXPECT_EQ(alliance.getAllianceTech(CommonGranaries)->lv, 5);
    EXPECT_EQ(alliance.getAllianceTech(BuildersLodge)->lv, 6);
}

TEST_F(AllianceActivity, OnlyBaseTechnologiesWorkByThemselves)
{
    constexpr int FoodProduction = 417, ConstructionSpeed = 415;
    giveTechnologies(4);
    EXPECT_DOUBLE_EQ(buffMgr().getDetailBuffList(FoodProduction).allianceTechnology, 0.04);
    EXPECT_DOUBLE_EQ(buffMgr().getDetailBuffList(ConstructionSpeed).allianceTechnology, 0);
}

TEST_F(AllianceActivity, TheBlockOnDonationsEndsWithItsTimeOrItsPlayer)
{
    donationArrives(CommonGranaries, 1, 61);
    EXPECT_TRUE(alliance.getAllianceDonateIsMaxTime());
    EXPECT_EQ(AllianceExtLogic::GetRemoveCDPrice(alliance.getAllianceTechTimer()), 14);
    scheduler().advance(61);
    EXPECT_FALSE(alliance.getAllianceDonateIsMaxTime());

    // The second block is cut short by Refresh with all 61 seconds still to run, so the clock
    // can't be what ends it.
    donationArrives(CommonGranaries, 1, 61);
    alliance.Refresh();
    EXPECT_FALSE(alliance.getAllianceDonateIsMaxTime());
}

TEST_F(AllianceActivity, AClaimMarksOnlyItsOwnStep)
{
    // Both kinds of reward use index 3, so marking by index alone would also set the login step.
    // The refused claim comes first and must leave both steps unclaimed, which is why the count is
    // still 2.
    tutorial::AllianceWelfarePB welfare, claim;
    welfare.mutable_loginwelfarepb()->add_reward()->set_index(3);
    welfare.mutable_loyalpb()->add_reward()->set_index(3);
    say(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WELFARE_DATA_BACK, welfare);
    claim.mutable_loyalpb()->add_reward()->set_index(3);
    claim.set_err(Err_Aready_Done);
    say(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WRLFARE_REWARD_BACK, claim);
    EXPECT_EQ(alliance.getUnclaimedWelfare(), 2);

    claim.clear_err();
    say(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WRLFARE_REWARD_BACK, claim);
    EXPECT_FALSE(alliance.getWelfare(alliancePayType::loginType).steps.at(0).isGet);
    EXPECT_TRUE(alliance.getWelfare(alliancePayType::contributionType).steps.at(0).isGet);
}

TEST_F(AllianceActivity, RemembersAnOpenedPacketAndShowsItInPlaceOfARefusal)
{
    std::optional<RedPacket> shown;
    const Subscription watching = gViewEvent().on(
        event_redPacket_successOpen, [&](const RedPacketOpened &opened) { shown = opened.data; });
    tutorial::OpenRedPacketPB refusal, success;
    refusal.set_redpacketid(5);
    refusal.set_err(Err_Red_Packet_Overdue);
    say(CMD_ALLIANCE_MODULE, STC_REQUEST_OPEN_RED_PACKET_BACK, refusal);
    EXPECT_FALSE(shown);
    EXPECT_EQ(messages, std::vector{i18n("tip_errdefine_1417")});

    success.mutable_data()->set_redpacketid(5);
    success.mutable_data()->add_memberlist()->set_memberid(own);
    // The order matters: packet 5 is refused while unknown and leaves a message, then opened, then
    // refused again. The second refusal must add no message, so the count stays at 1.
    say(CMD_ALLIANCE_MODULE, STC_REQUEST_OPEN_RED_PACKET_BACK, success);
    say(CMD_ALLIANCE_MODULE, STC_REQUEST_OPEN_RED_PACKET_BACK, refusal);
    ASSERT_TRUE(shown);
    EXPECT_TRUE(shown->shareOf(own));
    EXPECT_EQ(messages.size(), 1u);
}

TEST_F(AllianceActivity, TheCityFeedsOnlyAlliesWhoHaveArrived)
{
    cityMgr().AddData(city());
    tutorial::CityDataPB embassy = city();
    // Of the three groups, the first both targets the player and has arrived. The second is still
    // under way and the third went out to Friend, so 100 militia are fed and not 200 or 300.
    for (const auto &[from, to, arrived] :
         {std::tuple{Friend, own, true}, {Other, own, false}, {own, Friend, true}}) {
        auto &detail = *embassy.mutable_embassydata()->add_embassydetaillist();
        detail.set_playerid(from);
        detail.set_targetplayerid(to);
        detail.set_isarrived(arrived);
        auto &troop = *detail.add_troopdatalist();
        troop.set_troopid(Militia);
        troop.set_lv(1);
        troop.set_count(100);
    }
    EXPECT_EQ(embassyMgr().GetReinforceTroopUpKeep(), 0);
    say(CMD_CITY_MODULE, STC_REQUEST_EMBASSY_LIST_BACK, embassy);
    EXPECT_DOUBLE_EQ(embassyMgr().GetReinforceTroopUpKeep(), 100 * TroopLT::GetUpKeep(Militia, 1));
    EXPECT_TRUE(embassyMgr().isReinforcing(Friend));
    EXPECT_FALSE(embassyMgr().isReinforcing(Other));
}
