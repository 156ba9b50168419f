/*
 * Lists the packs on sale and turns a confirmed store payment into goods or a growth plan. A
 * confirmation is deciphered, matched with a buyer and a product, checked by its receipt, and
 * entered in the world's table of receipts before anything is given, so that one receipt credits
 * once. Packs and plans part ways there, but both end with a mail and with notePurchase. What a
 * player has bought is reached through rechargesOf, which first clears the offers' counts when a
 * new week has begun.
 */
#include "engine/phone/Cipher.h"
#include "engine/phone/StoreReceipt.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/rules/shops/RechargeLT.h"
#include "game/samples/shopMessages.h"
#include "localserver/Handlers.h"
#include "localserver/mail/mail.h"
#include "localserver/shops/shops.h"
#include "localserver/shops/shops.pb.h"
#include "proto/RechargePB.pb.h"
#include <algorithm>
#include <sstream>
#include <string>

namespace
{
constexpr std::int64_t Week = 7 * 86400;

std::int64_t weekOf(const World &world)
{
    // Whole weeks since the clock's zero, so they needn't turn on a Monday: 1209700 seconds are in
    // week 2, which began at 1209600.
    return std::int64_t(world.now()) / Week;
}

// The offers' limits begin anew each week.
saved::Recharges &rechargesOf(Player &player)
{
    auto &recharges = player.state<saved::Recharges>();
    // Done at the first use in a week, with no timer. The counts of packs that are not offers are
    // kept.
    if (recharges.week() != weekOf(player.world))
        for (const RechargePack &pack : RechargeLT::GetPacks())
            if (pack.Rtype == RechargeKind::Offer)
                recharges.mutable_bought()->erase(pack.Id);
    recharges.set_week(weekOf(player.world));
    return recharges;
}

// What is always on sale stands from dear to cheap, as the phone begins with the pack that has a bonus, and
// that is the dearest. Half of the offers, small ones first, stand in one week, the others in the next.
tutorial::RechargeListPB packList(Player &player)
{
    const saved::Recharges &recharges = rechargesOf(player);
    tutorial::RechargeListPB reply;
    reply.set_first(recharges.dollars() == 0);
    reply.set_lv(1);
    reply.set_exp(recharges.dollars());
    // A copy, so that sorting leaves the table's own order alone.
    auto packs = RechargeLT::GetPacks();
    // All that is not an offer has the key 0 and so comes first, and the stable sort keeps those
    // packs in the table's order. The offers follow by rising price.
    std::ranges::stable_sort(packs, {}, [](const RechargePack &pack) {
        return pack.Rtype == RechargeKind::Offer ? pack.ROriginalAmount : 0;
    });
    for (const RechargePack &pack : packs) {
        const int bought = valueIn(recharges.bought(), pack.Id);
        // Pack 7 shows in week 2001, as 2008 is even, and is hidden in week 2002. An offer bought
        // up to its limit is hidden too.
        const bool isItsWeek = (pack.Id + recharges.week()) % 2 == 0;
        if (pack.Rtype != RechargeKind::Offer || (isItsWeek && bought < pack.LimitCount))
            addPack(reply, pack, bought, Week - std::int64_t(player.world.now()) % Week);
    }
    return reply;
}

void notePurchase(Player &player, int id, std::int64_t gold, int dollars)
{
    // Last week's counts must go before this purchase is added, or it would be wiped with them at
    // the next look.
    saved::Recharges &recharges = rechargesOf(player);
    recharges.set_dollars(recharges.dollars() + dollars);
    ++(*recharges.mutable_bought())[id];
    player.did({Deed::Recharged, id, gold, dollars});
    player.send(CMD_GAME_MOREMONEY, STC_MOREMONEY_RECHARGE_BACK, [=](CommandMessage &notice) {
        notice.WriteByte(1);
        notice.WriteInt(id);
        notice.WriteInt(gold);
    });
}

void thank(Player &player, const PairList &given)
{
    tutorial::Mail thanks = newMail(MAIL_RECHARGE_SUCCEED, given);
    // Both callers have given the goods by now, so the mail only tells of them.
    thanks.clear_attachmentstatus();
    sendMail(player, thanks);
}

// What is paid for is given, also when its offer has ended on the receipt's way.
void credit(Player &player, const RechargePack &pack)
{
    PairList goods{{GOLD, double(pack.RToAmount)}};
    // Alliance packages are left out of the goods and so out of the mail as well.
    for (const IdValue &extra : pack.ROther)
        if (ItemLibClassify::GetCateIDOID(extra.id) != ALLIANCE_GIFT_PACKAGE)
            goods.push_back(extra);
    player.give(goods);
    thank(player, goods);
    notePurchase(player, pack.Id, pack.RToAmount, pack.ROriginalAmount);
}

struct Confirmation {
    std::int64_t player = 0, pack = 0;
    std::string receipt;
};

// "player,receipt,pack,price". The price is the phone's word, and counts for nothing.
Confirmation confirmationIn(const HttpServer::Request &request)
{
    // A text that can't be deciphered is read as an empty one: the receipt is empty and both ids
    // are 0.
    std::istringstream text(decipher(valueIn(request.form, "p")).value_or(""));
    std::string player, receipt, pack;
    // The parts are read in the order of the text, where the receipt comes second, though it
    // stands last in Confirmation. What follows the third comma is never read.
    for (std::string *part : {&player, &receipt, &pack})
        std::getline(text, *part, ',');
    return {std::atoll(player.c_str()), std::atoll(pack.c_str()), receipt};
}

HttpServer::Response confirm(World &world, const HttpServer::Request &request)
{
    const Confirmation paid = confirmationIn(request);
    Player *buyer = world.find(paid.player);
    const RechargePack *pack = RechargeLT::GetPack(paid.pack);
    const GrowPlanRow *plan = RechargeLT::GetPlan(paid.pack);
    // A plan counts only with a cond above 0; those for gold have no price in the store. An id
    // that names both a pack and a plan is taken as the pack.
    if (!buyer || !(pack || (plan && plan->cond > 0)))
        return {.status = 400};
    // Anybody may send one in a player's name: he hears nothing.
    if (!isReceiptFor(paid.receipt, pack ? pack->productID : plan->productID, paid.pack))
        return {.status = RechargeLT::WorthlessReceipt};
    // The table is the world's, so a receipt is used up for everybody, whichever player it names.
    // It is entered only after the checks above, so a refused request doesn't spend it.
    if (!world.state<saved::StoreReceipts>().mutable_buyers()->insert({paid.receipt, buyer->id}).second)
        return {.body = "credited before"};

    if (pack)
        credit(*buyer, *pack);
    else {
        const std::int64_t gold = startPaidPlan(*buyer, *plan);
        thank(*buyer, {{GOLD, double(gold)}});
        // For a plan from the store, cond is its price in dollars.
        notePurchase(*buyer, plan->shopID, gold, plan->cond);
    }
    return {.body = "credited"};
}

HttpServer::Response offlineLine(World &, const HttpServer::Request &)
{
    return {.body = "<h1>Other ways to pay</h1><p>This kingdom sells its gold in the phone's store only.</p>",
            .type = "text/html"};
}
}

void rechargeRules(Handlers &on)
{
    on.on(CMD_SHOP_MODULE, CTS_RECHARGE_LIST, packList);
    on.web("/qelphp/GetGameMoneyDispatchfromGooglePlay.php", confirm);
    on.web("/qelphp/GetGameMoneyDispatchfromarbhw.php", confirm);
    on.web("/qelphp/verifyIAPReceipt.v2.php", confirm);
    on.web("/mobile_index.html", offlineLine);
}
