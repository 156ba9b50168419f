/*
 * Plays the training, healing, unlocking and feeding of troops on a server, mostly with the
 * requests that a phone sends, and checks the answered errors and the lord's stocks. The fixture
 * sets up what a test needs (an exact stock, troops among the wounded), sends the request as
 * `anna` and then reads the result from `lord`, who is the same player. Expected amounts are
 * mostly computed from the rule tables and from counts taken beforehand, so such counts must be
 * read before the request goes out. Tests about time move the clock themselves with pass() or
 * beginDay().
 */
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/items.h"
#include "game/core/constants/troops.h"
#include "game/model/goods/GeneralLogic.h"
#include "game/rules/troops/TroopLT.h"
#include "localserver/boosts/boosts.h"
#include "localserver/marches/armies.h"
#include "localserver/troops/garrison.h"
#include "localserver/troops/orders.h"
#include "support/ServerTest.h"
#include <algorithm>
#include <cmath>

namespace
{
struct TroopsOnServer : ServerTest {
    // Training and healing send different messages with the same two fields, so one template fills
    // both. Request must offer mutable_troop() and set_productionmode(). The result is the error
    // code of the answer, Err_None when the order was taken.
    template <class Request>
    int order(int action, const TroopCounts &troops, ProductionMode way)
    {
        Request request;
        writeTroops(*request.mutable_troop(), troops);
        request.set_productionmode(int(way));
        return anna.ask(CMD_TROOP_MODULE, action, request).err();
    }
    int train(const TroopCounts &troops, ProductionMode way = PM_Resources)
    {
        return order<tutorial::TroopProductPB>(CTS_REQUEST_TROOP_PRODUCT, troops, way);
    }
    int heal(const TroopCounts &troops, ProductionMode way = PM_Resources)
    {
        return order<tutorial::CureTroopPB>(CTS_CURE_TROOP, troops, way);
    }
    // For requests that name one kind of troop and no number, such as unlocking and strengthening.
    int about(int action, std::int64_t troop)
    {
        tutorial::TroopPB request;
        request.mutable_troopid()->set_objectid(int(troop));
        return anna.ask(CMD_TROOP_MODULE, action, request).err();
    }
    // change() takes a difference: with 300 in stock, own(WOOD, 100) changes it by 100 - 300 =
    // -200.
    void own(std::int64_t object, std::int64_t count) { lord.change(object, count - lord.count(object)); }
    // The troops must leave home before they can be lost and wounded, hence the order. When too
    // few are at home, ASSERT_TRUE leaves this helper alone and the calling test goes on.
    void wound(const TroopCounts &troops)
    {
        ASSERT_TRUE(takeTroops(lord, troops));
        loseTroops(lord, troops);
        woundTroops(lord, troops);
    }

    Player &lord = anna.player;
};
}

TEST_F(TroopsOnServer, RefusesTrainingsThatTheRulesRefuse)
{
    // The rows run one after another on the same lord. None of them starts a training, so the last
    // row relies on one that is under way from the beginning.
    const struct {
        const char *why;
        TroopCounts troops;
        int err;
    } cases[] = {
        {"nobody", {}, Err_Train_Cond},
        {"less than nobody", {{Slingers, -5}}, Err_Train_Cond},
        {"no troop", {{GOLD, 5}}, Err_Train_Cond},
        {"locked", {{Archers, 5}}, Err_Train_Cond},
        {"two kinds", {{Slingers, 5}, {Militia, 5}}, Err_Train_Cond},
        {"more than the range holds", {{Slingers, 1'000'000}}, Err_Train_Max},
        {"the barracks are busy", {{Militia, 5}}, Err_Building_Queue_Is_Full},
    };
    // Compared at the very end: a refusal that had already taken the food before it noticed the
    // missing wood or gold would show there.
    const std::int64_t food = lord.count(FOOD);
    for (const auto &each : cases)
        EXPECT_EQ(train(each.troops), each.err) << each.why;
    own(WOOD, 0);
    EXPECT_EQ(train({{Slingers, 5}}), Err_Resource);
    // PM_Replace lets gold stand in for the missing wood, so the gold has to go as well before
    // this order fails.
    own(GOLD, 0);
    EXPECT_EQ(train({{Slingers, 5}}, PM_Replace), Err_Gold);
    EXPECT_EQ(lord.count(FOOD), food);
}

TEST_F(TroopsOnServer, GoldPaysForTheTimeAndForWhatIsMissing)
{
    // Too little for 50 slingers, so that a part of the wood has to be bought.
    own(WOOD, 100);
    const std::int64_t gold = lord.count(GOLD), power = lord.count(POWER),
                       before = troopsAtHome(lord)[Slingers];
    ASSERT_EQ(train({{Slingers, 50}}, PM_Replace), Err_None);
    // If one slinger cost 10 wood, 50 would need 500, and 400 would be missing beside the 100 in
    // stock.
    const double missing = 50 * valueOf(TroopLT::GetRecruitCond(Slingers), WOOD) - 100;
    // The time and the missing wood are turned into gold separately and then added. Wood alone is
    // on the list, so the other resources must be in stock in sufficient number.
    EXPECT_EQ(gold - lord.count(GOLD), GeneralLogic::GetMinGlod(50 * TroopLT::GetRecruitTime(Slingers)) +
                                           GeneralLogic::ExchangeCoin({{WOOD, missing}}).gold);
    // The stock is used up first; gold pays for the rest.
    EXPECT_EQ(lord.count(WOOD), 0);
    // No time has passed since the order: paid this way, the troops are there at once.
    EXPECT_EQ(troopsAtHome(lord)[Slingers], before + 50);
    EXPECT_EQ(lord.count(POWER), power + 50 * TroopLT::GetPower(Slingers));
}

TEST_F(TroopsOnServer, TheWallCountsTrapsThatAreBeingBuilt)
{
    beginDay(4); // which makes troops cheaper
    const std::int64_t wood = lord.count(WOOD);
    // Leaves room for 30 traps. With 20 being built, 11 more would make 31 and are refused, while
    // 10 fit exactly.
    gainTroops(lord, {{Caltrops, capacityOf(lord, Build_Cate::Build_Wall) - 30}});
    EXPECT_EQ(train({{Caltrops, 20}}), Err_None);
    EXPECT_EQ(wood - lord.count(WOOD), 20 * valueOf(TroopLT::GetRecruitCond(Caltrops), WOOD))
        << "they cost the same each day";
    EXPECT_EQ(train({{Caltrops, 11}}, PM_Instant), Err_Train_Max);
    EXPECT_EQ(train({{Caltrops, 10}}, PM_Instant), Err_None);
    EXPECT_FALSE(troopsAtHome(lord).contains(Caltrops)) << "traps don't march";
}

TEST_F(TroopsOnServer, ATrainingThatIsCalledOffGivesBackWhatWasPaid)
{
    beginDay(4); // which makes troops cheaper
    const std::int64_t wood = lord.count(WOOD);
    ASSERT_EQ(train({{Slingers, 7}}), Err_None);
    EXPECT_LT(lord.count(WOOD), wood);
    // The price on this day may differ from the one that was paid, so what comes back has to
    // follow from the payment and not from a price worked out anew.
    beginDay(5);
    for (const Timer &training : lord.timers("training"))
        lord.cancel(training.id());
    EXPECT_EQ(lord.count(WOOD), wood);
}

TEST_F(TroopsOnServer, NobodyLeavesUnlessAllAreThere)
{
    gainTroops(lord, {{Rams, 5}});
    const TroopCounts before = troopsAtHome(lord);
    // There are enough militia but one ram too few. Comparing the whole list afterwards would
    // reveal militia that had been taken before the rams were counted.
    EXPECT_FALSE(takeTroops(lord, {{Militia, 10}, {Rams, 6}}));
    EXPECT_EQ(troopsAtHome(lord), before);
    EXPECT_TRUE(takeTroops(lord, {{Militia, 10}, {Rams, 5}}));
}

TEST_F(TroopsOnServer, AHealingThatIsCalledOffLeavesTheWoundedAndTheResources)
{
    const std::int64_t food = lord.count(FOOD), before = troopsAtHome(lord)[Slingers];
    wound({{Slingers, 100}});
    // One more than the wounded there are.
    EXPECT_EQ(heal({{Slingers, 101}}), Err_Not_Enough);
    const std::int64_t beds = freeBeds(lord);
    ASSERT_EQ(heal({{Slingers, 60}}), Err_None);
    EXPECT_EQ(freeBeds(lord), beds) << "they get up when they are healed";
    // One healing at a time, even though 40 wounded are still waiting.
    EXPECT_EQ(heal({{Slingers, 10}}), Err_Building_Queue_Is_Full);
    EXPECT_LT(lord.count(FOOD), food);

    lord.cancel(lord.timers("healing").front().id());
    // The full price comes back. No time has passed meanwhile, so nobody has eaten from the stock
    // either.
    EXPECT_EQ(lord.count(FOOD), food);
    // This is accepted only if the 60 lie among the wounded again; otherwise 40 would be left and
    // the order would fail like the one for 101.
    ASSERT_EQ(heal({{Slingers, 100}}), Err_None);
    pass(3600);
    EXPECT_EQ(troopsAtHome(lord)[Slingers], before);
}

TEST_F(TroopsOnServer, TheHealedBringThePowerBackButItIsNoDeed)
{
    const std::int64_t power = lord.count(POWER);
    const auto deeds = [this] { // the newcomers' event hears of each
        return std::ranges::count_if(anna.heard, [](const CommandMessage &message) {
            return message.Cmd() == CMD_EVENT_MODULE && message.Action() == STC_SYN_NEWPLAYEREVENT;
        });
    };
    wound({{Slingers, 100}});
    EXPECT_LT(lord.count(POWER), power);
    // Counted after the wounding, so that messages caused by the preparation don't matter.
    const auto before = deeds();
    own(GOLD, 100'000);
    ASSERT_EQ(heal({{Slingers, 100}}, PM_Instant), Err_None);
    EXPECT_EQ(lord.count(POWER), power);
    EXPECT_EQ(deeds(), before);
    // The counterpart: a single trained slinger does raise the count, which shows that it would
    // have noticed the healed.
    ASSERT_EQ(train({{Slingers, 1}}, PM_Instant), Err_None);
    EXPECT_GT(deeds(), before);
}

TEST_F(TroopsOnServer, FragmentsUnlockAndStrengthen)
{
    const auto unlock = [this](std::int64_t troop) { return about(CTS_UNLOCK_TROOP, troop); };
    const auto strengthen = [this] { return about(CTS_UPGRADE_TROOP, Axemen); };
    // What unlocking costs, and what the step to level 2 costs.
    const TroopCond first = TroopLT::GetTroopCond(Axemen), second = TroopLT::GetTroopCond(Axemen, 2);
    // Plenty of fragments, so that their lack can't be the reason for the refusal.
    own(TroopLT::GetFragment(Champions), 999);
    EXPECT_EQ(unlock(Champions), Err_Train_Cond) << "not open yet";
    EXPECT_EQ(unlock(Archers), Err_Train_Cond) << "that is the academy's";
    // One fragment short. The troop stays locked, and a locked troop can't be strengthened.
    own(first.fragment, first.fragments - 1);
    EXPECT_EQ(unlock(Axemen), Err_Not_Enough_Debris);
    EXPECT_EQ(strengthen(), Err_Train_Cond);

    // Exactly enough for both steps. If the repeated unlocking below took fragments too, the
    // strengthening would fail; at the end none may be left.
    own(first.fragment, first.fragments + second.fragments);
    EXPECT_EQ(unlock(Axemen), Err_None);
    EXPECT_EQ(unlock(Axemen), Err_Aready_Done);
    EXPECT_EQ(strengthen(), Err_None);
    EXPECT_EQ(strengthen(), Err_Up_Not_Enough);
    EXPECT_EQ(troopLevel(lord, Axemen), 2);
    EXPECT_EQ(lord.count(first.fragment), 0);
}

TEST_F(TroopsOnServer, ResearchUnlocksItsKind)
{
    // For a troop of the academy, this field holds the id of a technology instead of that of a
    // fragment.
    const std::int64_t technology = TroopLT::GetTroopCond(Archers).fragment;
    lord.addThing(technology, 1).mutable_technologydata()->set_lv(1);
    lord.did({.kind = Deed::Researched, .subject = technology, .level = 1});
    EXPECT_EQ(troopLevel(lord, Archers), 1);
    // The next kind has a condition of its own and stays locked at level 0.
    EXPECT_EQ(troopLevel(lord, Archers + 1), 0);
}

TEST_F(TroopsOnServer, TroopsEatWhileTheirLordIsAwayButNeverMoreThanThereIs)
{
    own(FOOD, 1000);
    pass(3600);
    lord.did({Deed::LoggedIn});
    const std::int64_t left = lord.count(FOOD);
    EXPECT_LT(left, 1000);
    EXPECT_GT(left, 0);
    // A day's meals exceed what is left, and the stock has to stop at zero instead of going below
    // it.
    pass(86400);
    lord.did({Deed::LoggedIn});
    EXPECT_EQ(lord.count(FOOD), 0);
}

TEST_F(TroopsOnServer, TroopsEatWhileTheirLordPlaysAsHisPhoneShows)
{
    constexpr std::int64_t Plenty = 10'000'000;
    pass(ONE_HOUR_SEC); // until nobody is in training
    gainTroops(lord, {{Rams, 1}, {Archers, 1}, {Archers + 1, 1}, {Axemen, 1}});
    double anHour = 0;
    // Rounding happens per kind: two kinds that eat 1.2 and 0.4 an hour take 2 + 1 = 3, not the 2
    // that their sum of 1.6 would give.
    for (const auto &[troop, count] : troopsAtHome(lord))
        anHour += std::ceil(double(count) * TroopLT::GetUpKeep(troop, troopLevel(lord, troop)));
    own(FOOD, Plenty);
    // No login is reported here, unlike in the test above: the passing of time alone must take the
    // food.
    pass(ONE_HOUR_SEC);
    EXPECT_NEAR(double(Plenty - lord.count(FOOD)), anHour, 1) << "each kind's share is rounded up";
}

TEST_F(TroopsOnServer, ALordFeedsTheAlliesWhoGuardHisCity)
{
    constexpr std::int64_t Plenty = 10'000'000, Guests = 500;
    // Fills the stock again before it measures, so that both measurements start from the same
    // amount.
    const auto eatenInAnHour = [&] {
        own(FOOD, Plenty);
        pass(3600);
        return double(Plenty - lord.count(FOOD));
    };
    const double alone = eatenInAnHour();
    world.transaction([&] {
        // The army belongs to ben but stands in the lord's city as his guest, which is what moves
        // its upkeep to the host.
        Army guests = armyOf(world, ben.player.id, homeOf(world, lord.id), {{Militia, 1, Guests}});
        guests.set_host(lord.id);
        guests.set_cate(int(BattleQueue_Help));
        stay(world, guests, Army::GUARDS);
    });
    EXPECT_NEAR(eatenInAnHour() - alone, Guests * TroopLT::GetUpKeep(Militia, 1), 8)
        << "those in training come on top";
}

// Whoever buys a kitchen for a day and comes back later has fed his troops from it all the while.
TEST_F(TroopsOnServer, AFieldKitchenCountsForTheTimeThatItRan)
{
    constexpr std::int64_t Plenty = 10'000'000, Day = 86400;
    const auto eatenIn = [&](double seconds) {
        own(FOOD, Plenty);
        pass(seconds);
        lord.did({Deed::LoggedIn});
        return double(Plenty - lord.count(FOOD));
    };
    pass(3600);
    const double usual = eatenIn(2 * Day);
    startBuff(lord, FieldKitchen1D);
    // One day at the usual rate and one at the usual divided by 1.3. If 2600 is usual, that makes
    // 1300 + 1000 = 2300, give or take 65. A kitchen that was ignored (2600) or that counted for
    // both days (2000) would fall outside.
    EXPECT_NEAR(eatenIn(2 * Day), usual / 2 + usual / 2 / 1.3, usual / 40);
}
