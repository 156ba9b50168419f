/*
 * Sends an alliance's requests to a server that runs within the test and checks its replies, the
 * players' goods and the lists pushed to other members. Most helpers build one request and return
 * the reply or its error code, while last() reads what a phone was told, often without having
 * asked. Time stands still until pass() moves it, so waits, cooldowns and midnights can be checked
 * to the second. Tests that need company settle residents first, who then join, help, donate and
 * buy by themselves.
 */
#include "game/core/constants/ErrDefine.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/technologies.h"
#include "game/rules/alliance/AllianceTechLT.h"
#include "game/rules/city/BuildLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/heroes/heroes.h"
#include "localserver/mail/mail.h"
#include "localserver/mail/mail.pb.h"
#include "proto/AllianceBasePB.pb.h"
#include "proto/AllianceLogic.pb.h"
#include "proto/AllianceTechnologyPB.pb.h"
#include "proto/AllianceWelfarePB.pb.h"
#include "proto/GameTask.pb.h"
#include "proto/RedPacketPB.pb.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <string>
#include <vector>

using namespace tutorial;

namespace
{
// Anna leads an alliance in which Ben is a plain member; Carl has none.
class AllianceActivities : public ServerTest
{
protected:
    AllianceActivities()
    {
        AllianceInfoPB record;
        record.set_name("Lions");
        record.set_sign("LNS");
        record.set_alliancefund(20'000);
        aid = foundAlliance(anna.player, record);
        enterAlliance(ben.player, aid);
    }

    Player &enterResident()
    {
        settleResidents(world);
        // Each call finds another resident, since the one before now has an alliance. One without
        // an alliance must be left, for the result is dereferenced unchecked.
        const auto &[id, resident] = *std::ranges::find_if(world.everybody(), [](const auto &entry) {
            return isResident(*entry.second) && !allianceOf(*entry.second);
        });
        enterAlliance(*resident, aid);
        return *resident;
    }
    static void buildMarket(const Phone &phone)
    {
        auto &market = *phone.player.city().add_buildinglist();
        market.mutable_buildingid()->set_objectid(Build_Cate::Build_Market);
        market.mutable_mapblock()->set_lv(1);
        // The deed follows once the building is in the city's record. Telling the server this way
        // matters: a later test expects anna to receive a waiting request as soon as she has a
        // market.
        phone.player.did({.kind = Deed::Built, .subject = Build_Cate::Build_Market, .level = 1});
    }
    static std::int64_t loyalty(const Phone &phone)
    {
        return phone.player.state<saved::Membership>().loyalty();
    }

    static std::int64_t beginWork(Phone &phone, QueueType queue)
    {
        // The number returned names this wait; requests for help and the help itself carry it as
        // their timeid.
        return phone.player.start({.kind = "resident's chore", .queue = queue, .seconds = 10'000});
    }
    static void askForHelp(Phone &phone, std::int64_t timeID)
    {
        AllianceRequestHelpPB request;
        request.set_timeid(timeID);
        phone.ask(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_HELP, request);
    }
    static AllianceHelpListPB help(Phone &helper, const Phone &asker, std::int64_t timeID)
    {
        AllianceHelpListPB request;
        request.add_helplist()->set_playerid(asker.player.id);
        request.mutable_helplist(0)->set_timeid(timeID);
        return helper.ask<AllianceHelpListPB>(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_ACCEPT_HELP, request,
                                              STC_GET_ALLIANCE_HELP_LIST_BACK);
    }
    static std::int64_t timesHelped(const Phone &phone)
    {
        // Counts in everything the phone has heard so far, not just since the last request.
        return std::ranges::count_if(phone.heard, [](const CommandMessage &message) {
            return message.Cmd() == CMD_TIMEUPDATE_MODULE && message.Action() == STC_ALLIANCE_HELP_FEEDBACK;
        });
    }
    static AllianceHelpListPB helpLists(Phone &phone)
    {
        return phone.ask(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_HELP_LIST, AllianceHelpListPB());
    }
    static AllianceShopPB buy(Phone &phone, int shopID, std::int64_t count)
    {
        AllianceShopPB request;
        request.add_item()->set_key(shopID);
        request.mutable_item(0)->set_value(count);
        return phone.ask(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_SHOP_ITEM, request);
    }
    // Returns the error code only; Err_None means that the donation was accepted.
    static int donate(Phone &phone, int technology, int tier = 1, int way = 0)
    {
        AllianceTechnologyPB request;
        request.set_technologyid(technology);
        request.set_curdonatetype(tier);
        request.set_researchway(way);
        return phone.ask(CMD_TECHNOLOGY, CTS_REQUEST_ALLIANCE_DONATE, request).err();
    }
    static int claimContribution(Phone &phone, int step)
    {
        AllianceWelfarePB request;
        // The index runs on across both scales of rewards: 1 is the first for attendance, 4 the
        // first for loyalty.
        request.mutable_loyalpb()->add_reward()->set_index(step);
        return phone.ask(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WRLFARE_REWARD, request).err();
    }
    // What his alliance has earned in its event.
    static std::int64_t points(Phone &phone)
    {
        return phone.ask(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_EVENT_LIST, ActivityEventListPB())
            .activityeventlist(0)
            .activation();
    }
    std::int64_t sendPacket(std::int64_t money, int size)
    {
        // Gives anna just what the packet costs, so sending it leaves her gold as it was before
        // the call.
        anna.player.change({{Red_Count, 1}, {GOLD, money}});
        SendRedPacketPB request;
        request.set_money(money);
        request.set_size(size);
        anna.ask(CMD_ALLIANCE_MODULE, CTS_REQUEST_SEND_RED_PACKET, request);
        // The number comes from the list that the server pushes to ben. He must therefore be a
        // member, and the newest packet must be the first in it.
        return ben.last<RedPacketListPB>(CMD_ALLIANCE_MODULE, STC_REQUEST_RED_PACKET_List_BACK)
            .data(0)
            .redpacketid();
    }
    static OpenRedPacketPB openPacket(Phone &phone, std::int64_t id)
    {
        OpenRedPacketPB request;
        request.set_redpacketid(id);
        return phone.ask(CMD_ALLIANCE_MODULE, CTS_REQUEST_OPEN_RED_PACKET, request);
    }

    Phone carl{world, "carl"};
    std::int64_t aid = 0;
};
}

TEST_F(AllianceActivities, EachAllyShortensAWaitOnce)
{
    const std::int64_t work = beginWork(anna, TechProQue);
    const auto left = [&] { return anna.player.timeInfo(work).remaining(); };
    help(ben, anna, work);
    EXPECT_EQ(left(), 10'000) << "nobody was asked yet";

    askForHelp(anna, work);
    EXPECT_EQ(anna.last<AllianceHelpListPB>(CMD_ALLIANCE_MODULE, STC_ALLIANCE_REQUEST_HELP_LIST_BACK)
                  .helplist_size(),
              1);
    EXPECT_EQ(
        ben.last<AllianceHelpListPB>(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK).helplist_size(),
        1);
    // Neither the asker herself nor somebody from outside the alliance can shorten the wait.
    help(anna, anna, work);
    help(carl, anna, work);
    EXPECT_EQ(left(), 10'000);

    // The reply lists what ben can still help with, which is nothing now. Asking again for the
    // same work doesn't give him a second turn.
    EXPECT_EQ(help(ben, anna, work).helplist_size(), 0);
    askForHelp(anna, work);
    help(ben, anna, work);
    // One help takes 100 of the 10,000 seconds. Ben tried three times, once too early and once too
    // often, and is paid 20 loyalty for the one that counted.
    EXPECT_EQ(left(), 9'900);
    EXPECT_EQ(loyalty(ben), 20);
    EXPECT_EQ(
        anna.last<AllianceHelpFeedbackPB>(CMD_TIMEUPDATE_MODULE, STC_ALLIANCE_HELP_FEEDBACK).helpername(),
        ben.player.name());
}

TEST_F(AllianceActivities, WhoHelpsWithSeveralWorksIsToldOfOnce)
{
    AllianceHelpListPB all;
    for (const QueueType queue : {BuildingProQue, TechProQue, CureProQue}) {
        const std::int64_t work = beginWork(anna, queue);
        askForHelp(anna, work);
        all.add_helplist()->set_playerid(anna.player.id);
        // The entry added last, the one that got its player in the line before.
        all.mutable_helplist()->rbegin()->set_timeid(work);
    }
    ben.ask(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_ACCEPT_HELP, all, STC_GET_ALLIANCE_HELP_LIST_BACK);
    // Three works in a single message earn three times the loyalty, but anna's phone gets one
    // notice and not three.
    EXPECT_EQ(loyalty(ben), 3 * 20);
    EXPECT_EQ(timesHelped(anna), 1);
}

TEST_F(AllianceActivities, ResidentsComeOneAfterAnotherAndHelpWithAllWorks)
{
    constexpr int Share = 100, Pause = 6;
    // Five residents are the ones who will help; anna and ben do nothing here, so every shortening
    // below is theirs.
    for (int resident = 0; resident < 5; ++resident)
        enterResident();
    const std::int64_t first = beginWork(anna, BuildingProQue);
    askForHelp(anna, first);
    pass(2 * Pause);
    const std::int64_t second = beginWork(anna, TechProQue);
    askForHelp(anna, second);
    pass(3 * Pause);
    // A resident comes every 6 seconds. By now 30 seconds have passed and all five have helped
    // with the first work: 10,000 - 30 - 500 = 9470. The second was begun 12 seconds later and has
    // met three of them: 10,000 - 18 - 300 = 9682.
    EXPECT_EQ(anna.player.timeInfo(first).remaining(), 10'000 - 5 * (Pause + Share));
    EXPECT_EQ(anna.player.timeInfo(second).remaining(), 10'000 - 3 * (Pause + Share));
    // The last three visits served both works at once and still count as one notice each.
    EXPECT_EQ(timesHelped(anna), 5);
    pass(2 * Pause);
    // The two who came before the second work was begun come again for it, which makes five helps
    // in 30 seconds.
    EXPECT_EQ(anna.player.timeInfo(second).remaining(), 10'000 - 5 * (Pause + Share));
}

TEST_F(AllianceActivities, TheAlliesHearWhenAWaitNeedsNoHelpAnyMore)
{
    const auto bensWaits = [&] {
        // Reads the list that was pushed last; ben never asks, so a missing push would show as an
        // old number.
        return ben.last<AllianceHelpListPB>(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK)
            .helplist_size();
    };
    const std::int64_t research = beginWork(anna, TechProQue), healing = beginWork(anna, CureProQue);
    askForHelp(anna, research);
    askForHelp(anna, healing);
    EXPECT_EQ(bensWaits(), 2);
    // Ends the wait early, the way a speed-up would; the other one is left to run out by itself
    // one second after its 10,000.
    world.transaction([&] { anna.player.finish(healing); });
    EXPECT_EQ(bensWaits(), 1);
    pass(10'001);
    EXPECT_EQ(bensWaits(), 0);
}

TEST_F(AllianceActivities, NobodyHelpsWithAMarch)
{
    const std::int64_t march = beginWork(anna, MarchQue);
    // A march is a wait as well, but asking for help with it must have no effect, so ben's help
    // finds nothing.
    askForHelp(anna, march);
    help(ben, anna, march);
    EXPECT_EQ(anna.player.timeInfo(march).remaining(), 10'000);
}

TEST_F(AllianceActivities, ResidentsAskForHelpAndGiveIt)
{
    // settleResidents returns the number of one of the residents' alliances, which carl can join
    // directly.
    enterAlliance(carl.player, settleResidents(world));
    const auto lists = carl.last<AllianceHelpListPB>(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK);
    EXPECT_EQ(lists.helplist_size(), 3);

    const std::int64_t work = beginWork(carl, BuildingProQue);
    askForHelp(carl, work);
    pass(100);
    // At least 100 seconds of time and five helps of 100 each are gone, so at most 9400 remain.
    // More residents may have come, hence no exact number.
    EXPECT_LE(carl.player.timeInfo(work).remaining(), 10'000 - 100 - 5 * 100);
}

TEST_F(AllianceActivities, ResidentsNeedHelpAsLongAsSomebodyPlays)
{
    enterAlliance(carl.player, settleResidents(world));
    int helped = 0;
    for (int minute = 0; minute < 60; ++minute) {
        // The list of pleas has the form in which help is sent, so it goes back to the server
        // unchanged and helps with everything in it.
        const AllianceHelpListPB pleas = helpLists(carl);
        helped += pleas.helplist_size();
        carl.ask<AllianceHelpListPB>(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_ACCEPT_HELP, pleas,
                                     STC_GET_ALLIANCE_HELP_LIST_BACK);
        pass(60);
    }
    EXPECT_GE(helped, 20);
}

TEST_F(AllianceActivities, OnlyLeadersStockTheShopAndMembersBuyNoMoreThanItHolds)
{
    // The same goods have two numbers: leaders buy the first into the shop, members buy the second
    // out of it.
    constexpr int InCatalogue = 124000, InShop = 121005;
    ben.player.change(LOYAL_POINT, 40'000);
    // Ben has loyalty enough, so his rank is what stands in the way here, and in the next line the
    // empty shop.
    EXPECT_NE(buy(ben, InCatalogue, 1).err(), Err_None);
    EXPECT_EQ(buy(ben, InShop, 1).err(), Err_Count);
    EXPECT_NE(buy(anna, InCatalogue, 4).err(), Err_None) << "more than the fund pays for";
    EXPECT_NE(buy(anna, InCatalogue, -1).err(), Err_None);

    EXPECT_EQ(buy(anna, InCatalogue, 2).shopitemlist(0).value(), 2);
    // Two pieces took 12,000 of the fund's 20,000, so one costs 6000 and the four tried above
    // would have cost 24,000.
    EXPECT_EQ(allianceRecord(world, aid).alliancefund(), 8000);
    // Three are more than the two in the shop; the order is refused as a whole instead of being
    // cut to two.
    EXPECT_NE(buy(ben, InShop, 3).err(), Err_None);
    const std::int64_t before = ben.player.count(IronWill1D);
    EXPECT_EQ(buy(ben, InShop, 2).shopitemlist(0).value(), 0);
    EXPECT_EQ(ben.player.count(IronWill1D), before + 2);
    // 24,000 of the 40,000 loyalty were spent on two pieces; the refused orders cost nothing.
    EXPECT_EQ(loyalty(ben), 16'000);
}

TEST_F(AllianceActivities, LeadersStockWhatIsWishedForFirstAndAllTheRestInTime)
{
    constexpr int Dearest = 124008, InShop = 121013;
    const std::int64_t largest = settleResidents(world);
    const auto comeWithFund = [&](std::int64_t fund) {
        // Sets the fund by hand and then reports a login, upon which the leaders stock the shop.
        // The shop's list is returned as it stands afterwards.
        changeAlliance(world, largest).mutable_record()->set_alliancefund(fund);
        carl.player.did({Deed::LoggedIn});
        return commonsOf(carl.player).shop().shopitemlist();
    };
    // An empty fund keeps the leaders from buying anything before carl has made his wish.
    changeAlliance(world, largest).mutable_record()->set_alliancefund(0);
    enterAlliance(carl.player, largest);
    AllianceShopPB wish;
    wish.add_item()->set_key(Dearest);
    carl.ask(CMD_ALLIANCE_MODULE, CTS_MARK_FEAVES_SHOP_ITEM, wish);
    // The three calls build on each other: the shop keeps what was bought, so carl's wish is the
    // second entry in the next line and the large fund then fills it up to 30.
    EXPECT_EQ(comeWithFund(60'000).size(), 1) << "after a resident's wish the fund is saved for his";
    EXPECT_EQ(comeWithFund(90'000)[1].key(), InShop);
    EXPECT_EQ(comeWithFund(2'000'000).size(), 30);
}

TEST_F(AllianceActivities, DonationsAddUpUntilTheCooldownIsFullAndGoldEndsIt)
{
    ben.player.change(FOOD, 100'000);
    EXPECT_NE(donate(ben, CommonGranaries, 3), Err_None) << "it isn't offered";
    EXPECT_NE(donate(carl, CommonGranaries), Err_None);
    for (int made = 0; made < 12; ++made)
        ASSERT_EQ(donate(ben, CommonGranaries), Err_None);
    const auto notice =
        ben.last<AllianceTechnologyPB>(CMD_ALLIANCE_MODULE, STC_ALLIANCE_TECHNOLOGY_DONATE_BACK);
    // Twelve donations at 10 each for the technology and 100 loyalty each for ben; the one after
    // them is refused because the cooldown is full.
    EXPECT_EQ(notice.curexp(), 120);
    EXPECT_TRUE(notice.timeinfo().ismaxtime());
    EXPECT_EQ(loyalty(ben), 1200);
    EXPECT_NE(donate(ben, CommonGranaries), Err_None);

    const std::int64_t gold = ben.player.count(GOLD);
    // Adds exactly the price of 1680, so an unchanged balance afterwards proves that this much was
    // taken.
    ben.player.change(GOLD, 240 * 7);
    ben.ask(CMD_ALLIANCE_MEMBER_MODULE, CTS_ELIMINATE_DONATE_COOL_TIME, AllianceTechnologyListPB());
    EXPECT_EQ(ben.player.count(GOLD), gold);
    ben.player.change(FOOD, 100'000);
    (*ben.player.state<saved::Donor>().mutable_offers())[CommonGranaries].set_super(0);
    // The offer of the third tier was put into ben's record just before. He makes five small
    // donations first, and it must still stand after them.
    for (int made = 0; made < 5; ++made)
        ASSERT_EQ(donate(ben, CommonGranaries), Err_None);
    EXPECT_EQ(donate(ben, CommonGranaries, 3), Err_None) << "the small ones took nothing away";
}

TEST_F(AllianceActivities, ABoostWorksByTheAlliancesLevelAndNotByTheOneNamed)
{
    const double before = ben.player.bonus(PropertyAdditionID::Construction);
    AllianceTechnologyPB request;
    request.set_technologyid(BuildersLodge);
    request.set_activebufftype(1);
    // The request claims level 10; the bonus of 0.02 below shows that the server doesn't go by it.
    request.set_lv(10);
    const auto activate = [&] {
        return ben.ask(CMD_ALLIANCE_MEMBER_MODULE, CTS_ACTIVE_ALLIANCE_TECHNOLOGY, request);
    };
    ben.player.change(WOOD, 40'000);
    const std::int64_t wood = ben.player.count(WOOD);
    // The wood would suffice but the loyalty is missing. The boost is refused and the wood isn't
    // taken.
    EXPECT_FALSE(activate().isbuffactive());
    EXPECT_EQ(ben.player.count(WOOD), wood);

    ben.player.change(LOYAL_POINT, 4000);
    // Run twice on purpose: if the boosts added up, the bonus would rise by 0.04 instead of 0.02.
    activate();
    EXPECT_TRUE(activate().isbuffactive());
    EXPECT_DOUBLE_EQ(ben.player.bonus(PropertyAdditionID::Construction), before + 0.02)
        << "the second replaces the first";
    // One second more than a day, after which the boost has ended and the bonus is back at its old
    // value.
    pass(86'401);
    EXPECT_DOUBLE_EQ(ben.player.bonus(PropertyAdditionID::Construction), before);
}

TEST_F(AllianceActivities, AReachedRewardIsPaidOnceADayAndTwiceOverToTheLeader)
{
    constexpr int FirstStep = 4;
    EXPECT_NE(claimContribution(ben, FirstStep), Err_None);
    // Ben alone earns the loyalty, yet anna can claim as well: the step is reached by the
    // alliance, not by the member.
    ben.player.change(LOYAL_POINT, 60'000);
    for (const auto &[phone, gain] : {std::pair{&ben, 10}, {&anna, 20}}) {
        const std::int64_t before = phone->player.count(SpeedUp1M);
        EXPECT_EQ(claimContribution(*phone, FirstStep), Err_None);
        EXPECT_NE(claimContribution(*phone, FirstStep), Err_None);
        EXPECT_EQ(phone->player.count(SpeedUp1M), before + gain);
    }
    // A day later the loyalty of yesterday no longer counts, so the refusal isn't about having
    // claimed before.
    pass(86'400);
    EXPECT_NE(claimContribution(ben, FirstStep), Err_None) << "the scale has begun anew";
}

TEST_F(AllianceActivities, ADonationRightAfterMidnightPaysNobodyTheFormerDayAnew)
{
    constexpr int FirstStep = 4;
    // Goes to the last second before midnight. If the day were 100 seconds old, 86,299 would pass:
    // 86,400 - 100 - 1.
    pass(double((world.today() + 1) * ONE_DAY_SEC) - world.now() - 1);
    ben.player.did({Deed::LoggedIn});
    ben.player.change(LOYAL_POINT, 60'000);
    EXPECT_EQ(claimContribution(ben, FirstStep), Err_None);
    pass(2); // the server closes the day within some seconds
    // This falls into the second after midnight, before the old day has been closed. It mustn't
    // make ben's claimed reward look unclaimed.
    anna.player.change(LOYAL_POINT, 60'000);
    pass(10);
    // Unclaimed rewards of a day come in a letter with this title; ben claimed his in time, so
    // none may be there.
    for (const Mail &mail : std::as_const(ben.player).state<saved::MailBox>().mails())
        EXPECT_NE(mail.title(), std::to_string(LeftOfAlliancesDay));
}

TEST_F(AllianceActivities, WhatHasBeenEarnedComesByLetterWhicheverWayAMemberLeaves)
{
    constexpr int FirstStep = 4, Pack = 123003;
    const auto leaveBy = [&](Phone &phone, OpType how) {
        AllianceBasePB order;
        order.set_pid(phone.player.id);
        // A member quits by himself, whereas being put out and the end of the alliance are orders
        // of its leader.
        if (how == opType_Quit)
            phone.ask(CMD_GAME_ALLIANCE, CTS_ALLIANCE_QUIT, order);
        else
            anna.ask(CMD_GAME_ALLIANCE,
                     how == opType_BeOut ? CTS_ALLIANCE_REMOVE_MEMBER : CTS_ALLIANCE_DISMISS, order);
        EXPECT_EQ(allianceOf(phone.player), 0);
    };
    const auto sent = [](const Phone &phone, GiftMail gift) {
        PairList goods;
        // Such letters carry the number of their kind as the title, in digits. Goods from several
        // letters of one kind end up in one list.
        for (const Mail &mail : std::as_const(phone.player).state<saved::MailBox>().mails())
            if (mail.title() == std::to_string(gift))
                for (const auto &part : mail.item())
                    goods.push_back({part.key(), double(part.value())});
        return goods;
    };
    Phone dora{world, "dora"}, emil{world, "emil"};
    for (Phone *phone : {&carl, &dora, &emil})
        enterAlliance(phone->player, aid);
    ben.player.change(LOYAL_POINT, 60'000);
    // Emil takes his reward before he goes, so he is the one who mustn't get it again by letter.
    EXPECT_EQ(claimContribution(emil, FirstStep), Err_None);
    // Her purchase leaves a gift for the members that nobody opens, so each of the five has
    // something to be sent after leaving.
    anna.player.did({Deed::Recharged, Pack, 1400});

    leaveBy(ben, opType_Quit);
    leaveBy(carl, opType_BeOut);
    leaveBy(emil, opType_BeOut);
    // Comes last, as it ends the alliance for anna and dora together.
    leaveBy(dora, opType_Dismiss_Alliance);
    for (Phone *phone : {&anna, &ben, &carl, &dora, &emil}) {
        const PairList gifts = sent(*phone, LeftOfAlliancesDay);
        const auto speedUps = std::ranges::find(gifts, SpeedUp1M, &IdValue::id);
        // Ten speed-ups for a member, twice as many for the leader and none for emil, who has had
        // his.
        const double wanted = phone == &emil ? 0 : phone == &anna ? 20 : 10;
        EXPECT_EQ(speedUps == gifts.end() ? 0 : speedUps->value, wanted);
        EXPECT_FALSE(sent(*phone, LeftAllianceGifts).empty());
    }

    // A new alliance on the same day reaches the same step, but ben was already paid by letter.
    enterAlliance(ben.player, foundAlliance(anna.player, {}));
    ben.player.change(LOYAL_POINT, 60'000);
    EXPECT_NE(claimContribution(ben, FirstStep), Err_None) << "nobody gets the same twice a day";
    pass(2 * 86'400);
    // Two midnights later there is still the one letter's worth: the refused claim must not come
    // by letter either.
    EXPECT_EQ(std::ranges::count(sent(ben, LeftOfAlliancesDay), SpeedUp1M, &IdValue::id), 1);
}

TEST_F(AllianceActivities, WhoCameTodayCountsUntilMidnightAlsoWhenHeHasLeft)
{
    const auto came = [&] {
        return anna.ask(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WELFARE_DATA, AllianceWelfarePB())
            .loginwelfarepb()
            .loginmembercount();
    };
    Player &resident = enterResident();
    // Anna, ben and the resident; carl isn't in the alliance yet.
    EXPECT_EQ(came(), 3);
    leaveAlliance(ben.player, opType_Quit, ben.player.id);
    leaveAlliance(resident, opType_BeOut, anna.player.id);
    EXPECT_EQ(came(), 3);
    enterAlliance(carl.player, aid);
    pass(86'400);
    // The count starts anew at midnight with those who are members then, anna and carl.
    EXPECT_EQ(came(), 2) << "who plays past midnight has come, whatever his phone asks";
}

TEST_F(AllianceActivities, TheLargestAllianceGrowsUntilEachGiftForAttendanceIsReached)
{
    const std::int64_t largest = settleResidents(world);
    enterAlliance(carl.player, largest);
    const auto gifts = [&] {
        return carl.ask(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WELFARE_DATA, AllianceWelfarePB())
            .loginwelfarepb()
            .reward_size();
    };
    // The number grows from one to three over 21 days, because residents keep joining by
    // themselves.
    EXPECT_EQ(gifts(), 1);
    pass(7 * 86'400);
    EXPECT_EQ(gifts(), 2);
    pass(14 * 86'400);
    EXPECT_EQ(gifts(), 3);

    constexpr int LastForLoyalty = 6;
    EXPECT_EQ(claimContribution(carl, LastForLoyalty - 1), Err_None);
    EXPECT_NE(claimContribution(carl, LastForLoyalty), Err_None) << "not without the player's own part";
    // Ben has to leave his old alliance before he can enter the largest one.
    leaveAlliance(ben.player, opType_Quit, ben.player.id);
    enterAlliance(ben.player, largest);
    // The step asks for loyalty of the player's own besides the alliance's sum, and these 2000
    // supply it.
    carl.player.change(LOYAL_POINT, 2000);
    // Neither phone asks again: the new state must be pushed to ben too, although carl earned the
    // loyalty. The three rewards are the steps 4 to 6.
    for (Phone *member : {&carl, &ben})
        EXPECT_EQ(member->last<AllianceWelfarePB>(CMD_ALLIANCE_MEMBER_MODULE, STC_REQUEST_WELFARE_DATA_BACK)
                      .loyalpb()
                      .reward_size(),
                  3)
            << "each sees at once what they have reached";
    EXPECT_EQ(claimContribution(carl, LastForLoyalty), Err_None);
}

TEST_F(AllianceActivities, TheSmallAlliancesGrowUntilTheirFirstGiftsAreReached)
{
    settleResidents(world);
    // Looks the alliance up by its sign, since settleResidents returns the number of the largest
    // only.
    for (const auto &alliance : alliancesByPower(world))
        if (alliance.sign() == "SQR")
            enterAlliance(carl.player, alliance.aid());
    beginDay(5);
    pass(3600);
    constexpr int FirstForComing = 1, FirstForLoyalty = 4;
    AllianceWelfarePB request;
    request.mutable_loginwelfarepb()->add_reward()->set_index(FirstForComing);
    // Carl gives nothing during the test, so the residents must have reached both first steps on
    // their own.
    EXPECT_EQ(carl.ask(CMD_ALLIANCE_MEMBER_MODULE, CTS_REQUEST_WRLFARE_REWARD, request).err(), Err_None);
    EXPECT_EQ(claimContribution(carl, FirstForLoyalty), Err_None);
}

TEST_F(AllianceActivities, NobodyGetsALetterForEachResidentWhoJoins)
{
    enterAlliance(carl.player, settleResidents(world));
    const auto letters = [&] {
        return std::ranges::count_if(std::as_const(carl.player).state<saved::MailBox>().mails(),
                                     &tutorial::Mail::has_alliancemessage);
    };
    // Taken after carl has joined, so that letters from his own arrival don't count.
    const auto before = letters();
    beginDay(5);
    pass(3600);
    EXPECT_EQ(letters(), before);
    // Somebody who is no resident does bring a letter, which shows that the silence above is no
    // general one.
    enterAlliance(*world.rolesOf("dora")[0], allianceOf(carl.player));
    EXPECT_EQ(letters(), before + 1);
}

TEST_F(AllianceActivities, ResidentsRaiseATechnologyEveryFewDays)
{
    enterAlliance(carl.player, settleResidents(world));
    const auto levels = [&] {
        const auto list =
            carl.ask(CMD_ALLIANCE_MODULE, CTS_REQUEST_ALLIANCE_TECHNOLOGY, AllianceTechnologyListPB());
        // Adds up the levels of all technologies, as it doesn't matter which of them the residents
        // raise.
        int sum = 0;
        for (const auto &technology : list.atechnologylist())
            sum += technology.lv();
        return sum;
    };
    const int before = levels();
    for (int day = 0; day < 30; ++day)
        pass(86'400);
    // Between 6 and 15 levels in 30 days means one every two to five days.
    EXPECT_GE(levels(), before + 6);
    EXPECT_LE(levels(), before + 15);
}

TEST_F(AllianceActivities, APurchaseOfGoldBringsEveryMemberABoxThatOpensOnce)
{
    constexpr int Pack = 123005, ItsGift = 5;
    anna.player.did({Deed::Recharged, Pack, 1400});
    const auto list = ben.ask(CMD_ALLIANCE_MEMBER_MODULE, CTS_ALLIANCE_GIFT_DATA, AllianceGiftListPB());
    ASSERT_EQ(list.giftlist_size(), 1);
    // 100 points of experience for each of the purchase's 1400.
    EXPECT_EQ(list.exp(), 140'000);
    const std::int64_t before = ben.player.count(GOLD);
    // The same box twice: the first time it opens, the second time it must be refused. The gold
    // below confirms that it paid once.
    for (const bool opens : {true, false})
        EXPECT_EQ(ben.ask<AllianceGiftPB>(CMD_ALLIANCE_MEMBER_MODULE, CTS_GET_ALLIANCE_GIFT, list.giftlist(0))
                          .err() == Err_None,
                  opens);
    EXPECT_EQ(ben.player.count(GOLD), before + ItsGift);
}

TEST_F(AllianceActivities, ARedPacketIsSharedOutWholeAmongMembersOnly)
{
    // Three shares for three takers: ben, anna, who may draw from her own packet, and carl once he
    // has joined.
    const std::int64_t id = sendPacket(350, 3);
    EXPECT_NE(openPacket(carl, id).err(), Err_None);
    EXPECT_EQ(openPacket(ben, id).err(), Err_None);
    EXPECT_NE(openPacket(ben, id).err(), Err_None);
    openPacket(anna, id);
    enterAlliance(carl.player, aid);
    const RedPacketRecord emptied = openPacket(carl, id).data();

    std::int64_t gold = 0, kings = 0;
    for (const auto &share : emptied.memberlist()) {
        EXPECT_GT(share.membermoney(), 0);
        gold += share.membermoney();
        kings += share.isluckkings();
    }
    // The shares are random but must add up to the whole 350, and exactly one is marked as the
    // luckiest.
    EXPECT_EQ(gold, 350);
    EXPECT_EQ(kings, 1);
}

// What nobody takes comes back, and would have bought festival boxes for nothing.
TEST_F(AllianceActivities, GoldInARedPacketIsNotSpent)
{
    const auto festival = [&] {
        return anna.ask(CMD_GAME_TASK, CTS_TASK_GET_FESTIVAL_EVENT_LIST, ActivityEventListPB());
    };
    // Festivals don't run all the time; waits for one day by day, but gives up after 30 days.
    for (int day = 0; day < 30 && festival().activityeventlist().empty(); ++day)
        pass(86'400);
    ASSERT_EQ(festival().activityeventlist_size(), 1);
    sendPacket(14'000, 3);
    // The packet took 14,000 gold during the festival and must not count as spending there.
    EXPECT_EQ(festival().activityeventlist(0).activation(), 0);
}

TEST_F(AllianceActivities, WhatNobodyTookGoesBackAfterADay)
{
    // Read after the packet is paid for, as declarations run from left to right.
    const std::int64_t id = sendPacket(1000, 5), before = anna.player.count(GOLD);
    const std::int64_t taken = openPacket(ben, id).data().memberlist(0).membermoney();
    pass(86'401);
    // The rest isn't credited directly but lies in the letter below: if ben drew 200, it holds
    // 800.
    EXPECT_EQ(anna.player.count(GOLD), before);
    const auto mail = anna.last<tutorial::MailList>(CMD_GAME_MAIL, STC_NOTICE_NEW_MAIL).mail(0);
    EXPECT_EQ(mail.messagetype(), int(MAIL_REDPACKET_BACK));
    EXPECT_EQ(mail.item(0).value(), 1000 - taken);
    EXPECT_EQ(openPacket(anna, id).err(), Err_Red_Packet_Overdue);
}

TEST_F(AllianceActivities, SlavesGoOnlyToAnAllyWhoAsksAndOnceADay)
{
    const auto give = [this](Phone &donor, std::int64_t slaves) {
        GoldMineDonatePB request;
        request.set_playerid(anna.player.id);
        request.set_slavecount(slaves);
        // Fresh slaves before every try, so a refusal is never for want of slaves.
        donor.player.change(SLAVE_COUNT, 1000);
        return donor.ask(CMD_CITY_MODULE, CTS_DONATE_SLAVE_TO_OTHER, request).err();
    };
    EXPECT_NE(give(ben, 10), Err_None);
    // The first request of the day is granted, the second is not.
    for (const bool granted : {true, false})
        EXPECT_EQ(anna.ask(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_SLAVEHELP, AllianceRequestHelpPB())
                          .err() == Err_None,
                  granted);
    EXPECT_NE(give(carl, 10), Err_None);
    EXPECT_NE(give(ben, -10), Err_None);
    EXPECT_NE(give(ben, 900), Err_None) << "more than his mine allows";
    // Anna's mine lacks 4 slaves. Ben offers 10, and the reply shows that just the 4 were taken.
    const std::int64_t missing = 4;
    anna.player.city().mutable_goldmine()->set_accumulativeslave(
        BuildLT::GetGoldOreNeedSlave(Build_Cate::Build_Gold, 1) - missing);
    EXPECT_EQ(give(ben, 10), Err_None);
    EXPECT_EQ(ben.last<GoldMineDonatePB>(CMD_CITY_MODULE, STC_DONATE_SLAVE_TO_OTHER_BACK).slavecount(),
              missing);
    EXPECT_GT(points(ben), 0) << "that was help";
    EXPECT_NE(give(ben, 10), Err_None);
}

TEST_F(AllianceActivities, EachDayFiveResidentsNeedSlaves)
{
    enterAlliance(carl.player, settleResidents(world));
    // What one gift at mine level 1 may hold; the day's five askers get exactly that much each.
    const std::int64_t gift = *BuildLT::GetGoldOreDonateAmount(Build_Cate::Build_Gold, 1);
    for (int day = 0; day < 8; ++day) {
        carl.player.change(SLAVE_COUNT, 5 * gift);
        const auto asking = helpLists(carl).slavehelplist();
        EXPECT_EQ(asking.size(), 5) << day;
        for (const std::int64_t resident : asking) {
            GoldMineDonatePB request;
            request.set_playerid(resident);
            request.set_slavecount(gift);
            EXPECT_EQ(carl.ask(CMD_CITY_MODULE, CTS_DONATE_SLAVE_TO_OTHER, request).err(), Err_None) << day;
        }
        pass(86'400);
    }
    // Forty gifts were made by now, and they must have brought carl's own mine forward as well.
    EXPECT_GE(carl.player.level(Build_Cate::Build_Gold), 3);
}

TEST_F(AllianceActivities, TheAlliesHearAtMidnightThatNobodyAsksForSlavesAnyMore)
{
    const auto asking = [&] {
        return ben.last<AllianceHelpListPB>(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK)
            .slavehelplist_size();
    };
    anna.ask(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_SLAVEHELP, AllianceRequestHelpPB());
    EXPECT_EQ(asking(), 1);
    // Ben's phone sends nothing in between, so the empty list must have been pushed to him when
    // the day changed.
    pass(86'400);
    EXPECT_EQ(asking(), 0);
}

TEST_F(AllianceActivities, ARescueIsAskedOnlyForTheOwnPrisonerAndLapsesAfterADay)
{
    handlers().troubleNamed("captive")(world, anna.player.id);
    // Finds whoever holds a prisoner after the trouble has been made; there must be one, as the
    // result is dereferenced.
    Player &captor = *std::ranges::find_if(world.everybody(), [](const auto &entry) {
                          return entry.second->city().prisondata().prisondata_size() > 0;
                      })->second;
    const auto &prisoner = captor.city().prisondata().prisondata(0);
    SaveHeroHelpPB request;
    request.mutable_herodata()->set_playerid(captor.id);
    *request.mutable_herodata()->mutable_heroid() = prisoner.heroid();
    // A false level: the list must show the one in the captor's prison, not what the phone claims.
    request.mutable_herodata()->set_herolv(999);
    const auto ask = [&](Phone &phone) {
        return phone.ask(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_HEROHELP, request).err();
    };
    EXPECT_NE(ask(ben), Err_None);
    EXPECT_EQ(ask(anna), Err_None);
    // Asking twice is no error, but the list below still has a single entry.
    EXPECT_EQ(ask(anna), Err_None);
    ASSERT_EQ(helpLists(ben).saveherolist_size(), 1);
    EXPECT_EQ(helpLists(ben).saveherolist(0).herodata().herolv(), prisoner.herolv());
    EXPECT_EQ(helpLists(carl).saveherolist_size(), 0);
    // The request is only hidden while the captor is an ally; once he leaves it is back without
    // being asked anew.
    enterAlliance(captor, allianceOf(anna.player));
    EXPECT_EQ(helpLists(ben).saveherolist_size(), 0) << "allies can't attack him";
    EXPECT_EQ(ask(anna), Err_Target_Ally);
    leaveAlliance(captor, opType_Quit, captor.id);
    EXPECT_EQ(helpLists(ben).saveherolist_size(), 1);
    pass(86'401);
    EXPECT_EQ(helpLists(ben).saveherolist_size(), 0);
}

TEST_F(AllianceActivities, AResidentAsksForTheRescueOfHisHero)
{
    enterAlliance(carl.player, settleResidents(world));
    handlers().troubleNamed("rescue")(world, carl.player.id);
    ASSERT_EQ(helpLists(carl).saveherolist_size(), 1);
    const std::int64_t captor = helpLists(carl).saveherolist(0).herodata().playerid();
    // Freeing the hero takes the request off the list and counts for the alliance's event.
    freePrisoners(*world.find(captor), carl.player);
    EXPECT_EQ(helpLists(carl).saveherolist_size(), 0);
    EXPECT_GT(points(carl), 0) << "that was help";
}

TEST_F(AllianceActivities, AMemberAsksForTwoResourcesAtMostAndOnceInSixHours)
{
    const auto ask = [](Phone &phone, std::vector<int> kinds) {
        ResourceHelpPB request;
        request.mutable_resourceidlist()->Assign(kinds.begin(), kinds.end());
        return phone.ask<ResourceHelpListPB>(CMD_ALLIANCE_MODULE, CTS_ADD_RESOURCEHELP, request).err();
    };
    // No resource at all, one that can't be asked for, and one too many.
    for (const std::vector<int> &wrong : {std::vector<int>{}, {GOLD}, {WOOD, STONE, ORE}})
        EXPECT_NE(ask(ben, wrong), Err_None);
    EXPECT_NE(ask(carl, {WOOD}), Err_None);

    // Without a market anna wouldn't be told of ben's request.
    buildMarket(anna);
    EXPECT_EQ(ask(ben, {WOOD, ORE}), Err_None);
    const auto told = anna.last<ResourceHelpListPB>(CMD_ALLIANCE_MODULE, STC_GET_RESOURCEHELP_LIST_BACK);
    ASSERT_EQ(told.resourcehelplist_size(), 1);
    EXPECT_EQ(told.resourcehelplist(0).playerid(), ben.player.id);
    EXPECT_EQ(told.resourcehelplist(0).resourceidlist_size(), 2);
    EXPECT_NE(ask(ben, {FOOD}), Err_None);
    // Exactly six hours are enough for the next request; the one in between was refused.
    pass(6 * 3600);
    EXPECT_EQ(ask(ben, {FOOD}), Err_None);
}

TEST_F(AllianceActivities, TheAlliesHearWhoseRequestsComeAndGoWithHim)
{
    ResourceHelpPB wood;
    wood.add_resourceidlist(WOOD);
    ben.ask<ResourceHelpListPB>(CMD_ALLIANCE_MODULE, CTS_ADD_RESOURCEHELP, wood);
    ben.ask(CMD_ALLIANCE_MODULE, CTS_GET_ALLIANCE_REQUEST_SLAVEHELP, AllianceRequestHelpPB());
    const auto asking = [&] {
        // Both numbers are what anna was last told: requests for resources first, for slaves
        // second.
        return std::pair(anna.last<ResourceHelpListPB>(CMD_ALLIANCE_MODULE, STC_GET_RESOURCEHELP_LIST_BACK)
                             .resourcehelplist_size(),
                         anna.last<AllianceHelpListPB>(CMD_ALLIANCE_MODULE, STC_GET_ALLIANCE_HELP_LIST_BACK)
                             .slavehelplist_size());
    };
    EXPECT_EQ(asking(), std::pair(0, 1)) << "without a market she can't send any";
    buildMarket(anna);
    EXPECT_EQ(asking(), std::pair(1, 1));
    leaveAlliance(ben.player, opType_Quit, ben.player.id);
    EXPECT_EQ(asking(), std::pair(0, 0));
    enterAlliance(ben.player, aid);
    // Back in the alliance, ben is listed for slaves again, as he asked today, but his request for
    // resources is gone.
    EXPECT_EQ(asking(), std::pair(0, 1));
}

TEST_F(AllianceActivities, ThreeResidentsSendWhatAMemberAsksFor)
{
    constexpr auto Market = Build_Cate::Build_Market;
    enterAlliance(carl.player, settleResidents(world));
    const std::int64_t wood = carl.player.count(WOOD), ore = carl.player.count(ORE);
    ResourceHelpPB request;
    for (const int resource : {WOOD, ORE})
        request.add_resourceidlist(resource);
    carl.ask<ResourceHelpListPB>(CMD_ALLIANCE_MODULE, CTS_ADD_RESOURCEHELP, request);
    pass(2 * 3600);
    const double load = double(*BuildLT::GetHelpCapacity(Market, 1)) * (1 - *BuildLT::GetTax(Market, 1));
    // Each sender splits the load after tax in halves and rounds them down before the three are
    // added: from a load of 1001 come 500 of each resource, 1500 in all.
    EXPECT_EQ(carl.player.count(WOOD), wood + std::int64_t(load / 2) * 3);
    EXPECT_EQ(carl.player.count(ORE), ore + std::int64_t(load / 2) * 3);
}

TEST_F(AllianceActivities, AStarCountsOnceAndGoesWhenItsWishIsMet)
{
    constexpr int Shield = 124000;
    const auto stars = [](Phone &phone, int action) {
        AllianceShopPB request;
        request.add_item()->set_key(Shield);
        const auto shop = phone.ask(CMD_ALLIANCE_MODULE, action, request);
        // The number of players who have marked the item; no list at all counts as none.
        return shop.favesmarklist().empty() ? 0 : shop.favesmarklist(0).playerlist_size();
    };
    EXPECT_EQ(stars(ben, CTS_MARK_FEAVES_SHOP_ITEM), 1);
    EXPECT_EQ(stars(ben, CTS_MARK_FEAVES_SHOP_ITEM), 1);
    EXPECT_EQ(stars(carl, CTS_MARK_FEAVES_SHOP_ITEM), 0);
    EXPECT_EQ(stars(anna, CTS_MARK_FEAVES_SHOP_ITEM), 2);
    EXPECT_EQ(stars(anna, CTS_CANCEL_FEAVES_SHOP_ITEM_MARKER), 1);
    // Buying the item for the shop meets the wish, so ben's remaining star goes with it.
    EXPECT_EQ(buy(anna, Shield, 1).favesmarklist_size(), 0);
}
