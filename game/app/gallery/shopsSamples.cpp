/*
 * Plays the shops' server answers to the client and opens the pages that show them. Goods, packs
 * and fund plans are read from the game's tables and change with them; times, states and the
 * prizes of the wheel are set here. A show function that brings data sends it before it opens its
 * page, and the give functions are steps that the table at the end puts in front of a page. The
 * ordinary shop is filled for the player in advance.
 */
#include "game/app/gallery/Samples.h"
#include "game/app/gallery/samplePlayers.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/heroes.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/troops.h"
#include "game/core/messageParts.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/events/RouletteMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/samples/shopMessages.h"
#include "game/screens/shops/gifts/LVGiftLayer.h"
#include "game/screens/shops/merchant/RouletteRewardWin.h"
#include "game/screens/shops/recharge/RechargeCell.h"
#include "game/screens/shops/shopsPages.h"
#include "game/screens/shops/vip/VIPLVDetailController.h"
#include "game/ui/pages.h"
#include "proto/DailyPB.pb.h"
#include "proto/GameTask.pb.h"
#include "proto/GrowPlanPB.pb.h"
#include "proto/RechargePB.pb.h"
#include "proto/RoulettePB.pb.h"
#include "proto/globalcmd.h"

namespace
{
void openShop(int shop)
{
    // The question goes out before its answer is played, as it would with a real server.
    shopMgr().ReqShopInfo(shop);
    tutorial::ShopPB reply;
    reply.set_managerid(shop);
    reply.set_systime(activityMgr().getServerTimeStr());
    // 26670 seconds from now are 7 hours, 24 minutes and 30 seconds.
    reply.set_endtime(activityMgr().getServerTimeStr(fromNow(26670)));
    for (const int number : ShopLT::GetShopIDList(shop)) {
        // A copy, so that lifting the limit below leaves the table as it is.
        ShopGoods goods = *ShopLT::GetGoods(number);
        // True when the reply holds one item and the second is about to be added. That one gets
        // limit 0, and the others keep the limit of the table.
        if (reply.shopitem_size() == 1) // as often as he likes
            goods.LimitCount = 0;
        addGoods(reply, goods, 0);
    }
    hear(CMD_SHOP_MODULE, STC_REQUEST_SHOP_DATA_BACK, reply);
}

void showShop(Page<objectCateID> page, objectCateID shop)
{
    openShop(shop);
    pushPage(page, shop);
}

void givePacks()
{
    // The manager is fetched before its message goes out, and so is activityMgr below for the
    // second one.
    rechargeMgr();
    tutorial::RechargeListPB list;
    list.set_exp(135);
    for (const RechargePack &pack : RechargeLT::GetPacks())
        addPack(list, pack, 0, fromNow(200000));
    hear(CMD_SHOP_MODULE, STC_RECHARGE_LIST_BACK, list);

    activityMgr();
    tutorial::ActivityEventListPB events;
    auto &month = *events.add_activityeventlist();
    month.set_actid(700000000);
    // The tiers below have the ids 10, 30, 60 and 100, so 35 lies between the second and the
    // third. Only the first is marked as claimed.
    month.set_activation(35);
    month.set_remainingtime(fromNow(900000));
    for (const int dollars : {10, 30, 60, 100}) {
        auto &tier = *month.add_claimprizegroup();
        tier.set_prizeid(dollars);
        tier.set_isclaimed(dollars <= 10);
        // The reward grows with the tier: 10 gives 1 and 100, 60 gives 6 and 600.
        write(*tier.mutable_reward(), {{SpeedUp1H, dollars / 10.0}, {CHIP_COIN, dollars * 10.0}});
    }
    hear(CMD_GAME_TASK, STC_TASK_GET_SOLO_LIST_BACK, events);
}

// The state is a template argument and not a parameter, so that each variant is a function without
// arguments and can stand in the table of pages as a step.
template <GrowPlanStatus status, bool hadOne = false>
void giveFund()
{
    tutorial::GrowPlanListPB plans;
    // The last time is 91000 seconds ago, a little over 25 hours. Without hadOne the field stays
    // unset.
    if (hadOne)
        plans.mutable_lastdata()->set_lasttime(activityMgr().getServerTimeStr(fromNow(-91'000)));
    for (const GrowPlanRow &plan : RechargeLT::GetPlans())
        addPlan(plans, plan).set_status(int(status));
    hear(CMD_SHOP_MODULE, STC_GET_GROWPLAN_DATA_BACK, plans);
}

void showFund()
{
    pushPage(GrowthPage);
}

void showBonus()
{
    tutorial::DailyPB series;
    *series.add_dailylogininfolist() = loginSeries(DailyLogin_Bonus, 4, false);
    hear(CMD_GAME_INIT, STC_REQUEST_DAILY_LOGIN_INFO_BACK, series);
    pushPage(BonusPage);
}

void showCastleGifts()
{
    openShop(CITY_LV_REWARD_SHOP_ITEM);
    // The player needs a city with a castle by now, as the castle's id is read straight away.
    // becomeSamplePlayer gives the city among its first gifts.
    const ObjectId castle = cityMgr().GetCurrentCityItem()->GetHighestBuilding(Build_Cate::Build_Castle)->id;
    auto page = make<SimpleControllerBase>();
    page->addChild(make<LVGiftLayer>(castle, Size{page->width(), page->height() - 120}), 100);
    push(page);
}

void showMerchant()
{
    // Both shops get their goods before the one page opens.
    openShop(PVPLOST_SHOP_ITEM);
    openShop(GOBLIN_SHOP_ITEM);
    pushPage(GoblinShopPage);
}

void showRoulette()
{
    rouletteMgr();
    tutorial::RoulettePB wheel;
    wheel.set_id(1);
    write(*wheel.mutable_basecost(), {CHIP_COIN, 100});
    write(*wheel.mutable_excost(), {GOLD, 350});
    // The type of the list is written out so that constants of different types become int; a bare
    // list would need them all to have one type.
    for (const int prize :
         std::initializer_list<int>{GOLD, SpeedUp15M, Food20K, PrinceFragment, CHIP_COIN, VipExp100, GemBox,
                                    Peace8H, SlingersFragment, Wood20K, SENIOR_PORTIAL, HeroExp10K}) {
        auto &cell = *wheel.add_roulettelist();
        // The cell is already in the list, so the size counts it and the indexes run from 1 to 12.
        cell.set_index(wheel.roulettelist_size());
        write(*cell.mutable_reward(), {prize, 200});
    }
    hear(CMD_ROULETTE_MODULE, STC_REQUEST_ROULETTE_LIST_BACK, wheel);
    pushPage(RoulettePage);
}
}

Samples shopsSamples()
{
    // The first function is the gift for the player, whichever page is shown. After it stand the
    // pages with their steps in order: a fund page gets the packs, then the plans, and is opened
    // last.
    return {[] { openShop(SHOP_ITEM); },
            {
                {"shops_recharge", givePacks, [] { pushPage(FirstPayPage); }},
                {"shops_offer", givePacks, [] { make<RechargeCell>(123108)->open(); }},
                {"shops_offer_feast", givePacks, [] { make<RechargeCell>(123105)->open(); }},
                {"shops_give_back", givePacks, [] { pushPage(RechargeGiveBackPage); }},
                {"shops_fund", givePacks, giveFund<GrowPlanStatus::Can_Buy>, showFund},
                {"shops_fund_again", givePacks, giveFund<GrowPlanStatus::Can_Buy, true>, showFund},
                {"shops_fund_bought", givePacks, giveFund<GrowPlanStatus::NotClaim>, showFund},
                {"shops_vip", giveVip, [] { pushPage(VIPPage); }},
                {"shops_vip_levels", [] { push(make<VIPLVDetailController>(12)); }},
                {"shops_login_bonus", showBonus},
                {"shops_castle_gifts", showCastleGifts},
                {"shops_merchant", giveFund<GrowPlanStatus::NotClaim>, showMerchant},
                {"shops_goblin", [] { showShop(ExchangeShopPage, GOBLIN_SHOP_ITEM); }},
                {"shops_tokens", [] { showShop(ExchangeShopPage, ARM_MONEY_SHOP); }},
                {"shops_festival", [] { showShop(ExchangeShopPage, ACTIVITY_SHOP_ITEM); }},
                {"shops_lanterns", [] { showShop(ExchangeShopPage, FASTING_MONTH_SHOP); }},
                {"shops_revenge", [] { showShop(RevengeShopPage, PVPLOST_SHOP_ITEM); }},
                {"shops_roulette", showRoulette},
                {"shops_roulette_card",
                 [] {
                     make<RouletteBaseRewardWin>(ObjectCount{SpeedUp1H, 3}, 2)->open();
                 }},
                {"shops_roulette_cards",
                 [] {
                     make<RouletteExRewardWin>(ObjectCount{GOLD, 900}, 4)->open();
                 }},
            }};
}
