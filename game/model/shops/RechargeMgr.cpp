/*
 * Holds the packs that the server offers, derives the offers and the rows of the page from them,
 * and starts purchases. Each list reply replaces the packs, rebuilds both derived lists and
 * restarts a timer, which asks again once a countdown has run out. A purchase is first noted with
 * the receipts, then handed to the phone's store; the server's notice ends it and fetches the list
 * anew. Refresh drops all of this state.
 */
#include "game/model/shops/RechargeMgr.h"
#include "engine/base/find.h"
#include "engine/files/Preferences.h"
#include "engine/net/Http.h"
#include "engine/phone/Phone.h"
#include "engine/time/Scheduler.h"
#include "game/core/ErrHandle.h"
#include "game/core/gNetAddress.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/messageParts.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/login/DataAnalysisMgr.h"
#include "game/model/login/ServerMgr.h"
#include "game/model/player/GetRechargeHelpShift.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/Receipts.h"
#include "proto/RechargePB.pb.h"
#include "proto/globalcmd.h"
#include <nlohmann/json.hpp>
#include <set>
#include <tuple>

namespace
{
constexpr int Unlimited = 9999, OfflineLineCastle = 10;

RechargeData packOf(const tutorial::RechargeDataPB &sent)
{
    RechargeData pack{.id = sent.id(),
                      .productID = sent.productid(),
                      .type = RechargeKind(sent.type()),
                      .fixed = sent.fixed(),
                      .isFeatured = sent.activityflag() == 1,
                      .originalAmount = sent.originalamount(),
                      .toAmount = std::max<std::int64_t>(0, sent.toamount()),
                      .scalesAmount = sent.scalesamount(),
                      .scales = sent.scales(),
                      .count = std::max(0, sent.limitdata().count()),
                      .maxCount = std::max(0, sent.limitdata().maxcount()),
                      .activityID = sent.timeinfo().activityid(),
                      .time = TimeInfo(sent.timeinfo())};
    // The amount sent for a row includes the bonus: 1200 with a bonus of 200 is kept as 1000.
    // Other kinds keep the amount as sent.
    if (pack.type == RechargeKind::Row && pack.scalesAmount > 0)
        pack.toAmount -= pack.scalesAmount;
    pack.other = pairsOf(sent.other());
    return pack;
}

// The analytics calls read the pending purchase, so they must run before it is reset. The reset
// puts every field back to its default except the receipt.
void endPendingPurchase(bool isCredited)
{
    Global::Purchase &paid = global().purchase;
    if (paid.isAppleRecharge && isCredited) {
        dataAnalysisMgr().firstPaySuccess();
        dataAnalysisMgr().onPravikEvent(paid.ApplePruductID, paid.ApplePrice, paid.AppleReceipt,
                                        global().moneyCode);
        dataAnalysisMgr().FBRechargeEvent(paid.ApplePrice, global().moneyCode);
    }
    paid = {.AppleReceipt = paid.AppleReceipt};
}
}

RechargeMgr::RechargeMgr()
{
    on(CMD_SHOP_MODULE, STC_RECHARGE_LIST_BACK, &RechargeMgr::ReqRechargeListRsp);
    on(CMD_GAME_MOREMONEY, STC_MOREMONEY_RECHARGE_BACK, &RechargeMgr::RechargeRsp);
}

void RechargeMgr::Refresh()
{
    // The request and the timer end before the state is cleared, so that neither works on behalf
    // of the state that was dropped.
    request.end();
    watch.end();
    forgetPrices();
    packs.clear();
    offers.clear();
    rows.clear();
    activity = {};
    exp = 0;
    isOpenRechargeLine = hasOfflineRow = hasGrowthRow = false;
}

void RechargeMgr::ReqRechargeList()
{
    fetch(CMD_SHOP_MODULE, CTS_RECHARGE_LIST);
}

void RechargeMgr::ReqRechargeListRsp(const tutorial::RechargeListPB &reply)
{
    readPrices();
    // Moves the old packs out and copies the rest, so that the end of this method can tell whether
    // anything has changed.
    const auto before = std::tuple(std::exchange(packs, {}), offers, rows, exp);
    for (const auto &sent : reply.rechargedata())
        packs.push_back(packOf(sent));
    SplitRecharge();

    activity = {};
    for (RechargeData &pack : packs) {
        pack.priceStr = priceText(pack.productID, pack.originalAmount);
        if (pack.maxCount == 0)
            pack.maxCount = Unlimited;
        // The last pack that isn't fixed sets the time of the activity; without one it stays at
        // the empty value from above.
        if (!pack.fixed)
            activity = pack.time;
    }
    // False sorts before true, so the packs of the activity lead, and the stable sort keeps the
    // server's order within both groups.
    std::ranges::stable_sort(packs, {}, &RechargeData::fixed);
    exp = reply.exp();

    // Once a second the countdowns still running are counted. When 3 become 2 the list is asked
    // for once, since 2 is then the number to compare with; the next reply starts a new watch.
    watch = scheduler().every(1, [this, running = runningTimes()]() mutable {
        if (const int before = std::exchange(running, runningTimes()); running < before)
            ReqRechargeList();
    });
    // Pages are told only of a real difference, so a reply that repeats the last one causes no
    // redraw.
    if (std::tuple(packs, offers, rows, exp) != before)
        dispatchModuleEvent();
    preferences().set("RechargeName", std::string(GetRechargeHelpShift(GetRechargeExp())));
    preferences().set("RechargeExp", exp);
}

// Counts each timed offer that still runs, and the activity as one more.
int RechargeMgr::runningTimes() const
{
    const auto runs = [this](int id) { return getTopRechargeRemainByID(id) > 0; };
    return int(std::ranges::count_if(offers, runs)) + (GetActivityTime() > 0);
}

void RechargeMgr::SplitRecharge()
{
    offers.clear();
    for (const bool featured : {true, false})
        for (const RechargeData &pack : packs)
            if (pack.type == RechargeKind::Offer && pack.isFeatured == featured)
                offers.push_back(pack.id);

    // The flag from isCanOpenRechargeInfo counts only from castle level 10, and reaches the rows
    // with the next list reply, as they are built nowhere else.
    const bool isOfflineOn = isOpenRechargeLine && cityMgr().castleLevel() >= OfflineLineCastle;
    hasOfflineRow = hasOfflineRow || (isOfflineOn && !offers.empty());
    // While the offline line is on, one offer is not enough for the growth fund: 1 offer gives
    // only the offline row, 2 give both. With the line off, 1 offer is enough. Once set, both
    // flags hold until Refresh.
    hasGrowthRow = hasGrowthRow || offers.size() > (isOfflineOn ? 1u : 0u);
    rows.clear();
    if (hasGrowthRow)
        rows.push_back({RechargeRow::GrowthFund});
    addPackRows();
    if (isOfflineOn && hasOfflineRow)
        rows.push_back({RechargeRow::Offline});
}

// Those with a bonus come first, and take the place of the plain pack of their price.
void RechargeMgr::addPackRows()
{
    std::set<double> listed;
    // Two passes, so that every bonus pack has entered its price before a plain one is looked at.
    // With a bonus pack and a plain one at 5 dollars, only the first is listed.
    for (const bool withBonus : {true, false})
        for (const RechargeData &pack : packs) {
            const bool isDue = withBonus ? pack.scalesAmount > 0
                                         : pack.scalesAmount == 0 && !listed.contains(pack.originalAmount);
            // A pack that is sold out is passed over before its price is noted, so a bonus pack
            // that is used up makes room for the plain one.
            if (pack.type != RechargeKind::Row || pack.left() == 0 || !isDue)
                continue;
            rows.push_back({RechargeRow::Pack, pack.id});
            listed.insert(pack.originalAmount);
        }
}

// The pointer leads into packs: it is null for an unknown id and must not be kept beyond the next
// list reply or Refresh.
const RechargeData *RechargeMgr::GetRechargeInfo(int id) const
{
    return findBy(packs, id, &RechargeData::id);
}

std::int64_t RechargeMgr::getTopRechargeRemainByID(int id) const
{
    const RechargeData *pack = GetRechargeInfo(id);
    return pack && pack->type == RechargeKind::Offer ? pack->time.remaining() : 0;
}

// True means that the pack could be bought, not that it was paid: the call below may still stop
// with a message.
bool RechargeMgr::Recharge(int id)
{
    const RechargeData *pack = GetRechargeInfo(id);
    if (!pack || pack->left() == 0)
        return false;
    Recharge(pack->productID, id);
    return true;
}

void RechargeMgr::Recharge(const std::string &productID, int id)
{
    if (productID.empty())
        return say(i18n("tip_error_title"), i18n("tip_error_recharge_fail"));
    // Must come before either call of pay, because the store's answer needs an entry that names
    // the payer.
    if (!receipts().expect(id))
        return;
    const int server = serverMgr().GetCurrentServerID();
    // iOS gets the bare product id. Android gets four parts joined by commas, in this order: the
    // store's id, the player, the pay address and the server. On other phones nothing opens.
    if (phone().isIos())
        phone().store.pay(productID, id);
    else if (phone().isAndroid())
        phone().store.pay(storeID(productID) + "," + std::to_string(playerMgr().GetPlayerid()) + "," +
                              serverMgr().payAddress(server) + "," + std::to_string(server),
                          id);
}

// The first byte is the result, and only after a failure is a second one read, as the error code.
// Any other result shows no message, but still ends the purchase and reloads the list.
void RechargeMgr::RechargeRsp(CommandMessage &notice)
{
    enum Result { Failed = 0, Credited = 1 };
    const int result = notice.ReadByte();
    receipts().told();
    if (result == Credited) {
        gViewEvent().dispatch(event_refresh_recharge_person);
        gViewEvent().dispatch(event_UpdateSupShop);
    } else if (result == Failed)
        ErrHandle::Handle(notice.ReadByte(), i18n("tip_error_recharge_fail"));
    endPendingPurchase(result == Credited);
    ReqRechargeList();
    activityMgr().RequestData(soloType::Solo_Player);
    gViewEvent().dispatch(event_recharge_data_back);
}

void RechargeMgr::purchaseRefused()
{
    ErrHandle::Handle(Err_ToAmount_Error, i18n("tip_error_recharge_fail"));
    endPendingPurchase(false);
}

void RechargeMgr::isCanOpenRechargeInfo()
{
    const std::string address = gNetAddress::HTTP_OFFLINESOMEFUN(
        gNetAddress::REQUEST_RECHARGE_LINE, playerMgr().GetPlayerid(), playerMgr().GetKingdom());
    // A failed request, a body that can't be parsed, null and 0 all leave the flag as it was; only
    // Refresh turns it off again.
    request = httpPost(address, {}, [this](const HttpResponse &answer) {
        const auto said = nlohmann::json::parse(answer.body, nullptr, false);
        if (answer.ok() && !said.is_discarded() && !said.is_null() && said != 0)
            isOpenRechargeLine = true;
    });
}
