/*
 * Turns the state of the shops, the growth fund and the roulette into plain Entry values, which
 * the table shows as cells. Each event and a one-second timer lead to refresh(), which builds the
 * entries anew and compares their names with the last ones to choose between new rows and new data
 * in the old rows. An entry carries its own way on as a function: most push a page at once, while
 * the roulette, and the magic wheel if its state isn't there yet, ask the server first and open
 * their page from whenGranted().
 */
#include "game/screens/shops/merchant/GoblinShopController.h"
#include "engine/tree/Sprite.h"
#include "engine/widget/Panel.h"
#include "game/core/Wish.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/TimeText.h"
#include "game/model/events/RouletteMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/alliance/alliancePages.h"
#include "game/screens/events/eventsPages.h"
#include "game/screens/shops/merchant/merchantShops.h"
#include "game/screens/shops/shopsPages.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/widgets/LayoutNode.h"
#include "game/ui/widgets/rowsOf.h"
#include <algorithm>

namespace
{
using Entry = GoblinShopController::Entry;

class GoblinEntryCell : public LayoutNode
{
public:
    GoblinEntryCell() { UseCSBFile("goblinshop.csb"); }

    void setData(const Entry &entry)
    {
        panel->setName(entry.name);
        // An empty function converts to false, so an entry without a way on is greyed by the same
        // field that would open it.
        panel->setEnabled(bool(entry.open));
        panel->onTap(entry.open);
        img_icon->setPicture(entry.icon);
        lab_name->setText(entry.title);
        lab_detail->setText(entry.text);
        lab_line->setText(entry.line);
        shine->setVisible(entry.shines);
    }

private:
    Part<Panel> panel{this, "panel"};
    Part<Sprite> img_icon{this, "img_icon"};
    Part<Label> lab_name{this, "lab_name"}, lab_detail{this, "lab_detail"}, lab_line{this, "lab_line"};
    Part<Node> shine{this, "shine"};
};

// Its picture bears its name.
Entry entryOf(const std::string &name, const char *title, const char *text, std::function<void()> open)
{
    // For "magic" this gives the panel "panl_magic" and the picture "merchant_magic.png". The line
    // stays empty and shines false until the caller sets them.
    return {"panl_" + name, "merchant_" + name + ".png", i18n(title), i18n(text), "", std::move(open)};
}

// About is deduced from the page alone; type_identity_t keeps the second argument out of it, so a
// shop constant converts and the argument can be left out. The lambda copies both, as it outlives
// this call.
template <class About>
std::function<void()> opener(Page<About> page, std::type_identity_t<About> about = {})
{
    return [=] { pushPage(page, about); };
}

// The time left must be above 1, so a shop in its last second already counts as closed.
bool isOpen(int shop)
{
    return shopMgr().GetShopOpen(shop) && shopMgr().GetShopOpenLastTime(shop) > 1;
}

// Of a shop that is there for a time.
Entry shopEntry(int number)
{
    // The number must have a row in merchantShops, because the pointer found is used at once.
    const MerchantShop &shop = *findBy(merchantShops, number, &MerchantShop::shop);
    // The closed entry keeps the name of the open one, so refresh() sees no change in the list
    // when a shop that is listed either way closes.
    if (!isOpen(number))
        return entryOf(shop.name, shop.title, "goblin_shop_close", nullptr);
    Entry open = entryOf(shop.name, shop.title, shop.text, opener(shop.page, shop.shop));
    const std::string time = getTimeStringBySeconds(shopMgr().GetShopOpenLastTime(number));
    open.line = i18n("goblin_shop_time", {{"time", time}});
    return open;
}

Entry growthEntry()
{
    Entry entry = entryOf("growth", "gold_grow", "one_way_one_get", opener(GrowthPage));
    // Without an active fund the general offer stays. With one, its first plan gives title, days
    // and shine, so an active fund needs at least one plan.
    if (const GrowUpData *fund = shopMgr().getGrowUpData(); fund && fund->isActive) {
        const GrowUpData::Plan &plan = fund->growPlanList.front();
        entry.title = DescriptionLT::GetName(plan.shopID);
        entry.line = i18n("remain_get_time", {{"day", plan.num}});
        entry.shines = plan.status == GrowPlanStatus::NotClaim;
    }
    return entry;
}
}

void GoblinShopController::loadView()
{
    setTitle(DescriptionLT::GetName(Build_Cate::Build_GoblinShop));
    setDescription(DescriptionLT::GetDes(Build_Cate::Build_GoblinShop));
    load("shop_list_page.csb");
    // Filled before the table gets its delegate, which reads listed, and before the first
    // refresh() compares names with it.
    listed = entries();
    list->setDelegateClass([this] { return rowsOf<GoblinEntryCell>(listed); });

    shopMgr().addModuleEventListener(this, [this](auto &) { refresh(); });
    gViewEvent().on(this, event_growup_plan_refresh, [this] { refresh(); });
    gViewEvent().on(this, event_roulettedata_success, [this] {
        // Before this answer an id of 0 says nothing about the roulette, so its entry stays open
        // until then.
        isRouletteKnown = true;
        refresh();
    });
    // Keeps the remaining times running and takes a shop off the list when its time ends without
    // an event.
    every(1, [this] { refresh(); });

    // Asked only after the listeners above are set, so that no answer goes unheard.
    shopMgr().GetGrowUpPlanContent();
    shopMgr().ReqShopInfo(GOBLIN_SHOP_ITEM);
    rouletteMgr().RequestRouletteList();
    newGuideMgr().startGuide(op_GoblinShop);
}

// While the same entries are listed their cells stay, also under a finger.
void GoblinShopController::refresh()
{
    // entries() runs first, then its result replaces the old list, which moves into before. A
    // countdown going from 10 to 9 seconds leaves the names equal and the cells in place; an event
    // shop that closes changes them and the rows are rebuilt.
    const std::vector<Entry> before = std::exchange(listed, entries());
    if (!std::ranges::equal(before, listed, {}, &Entry::name, &Entry::name))
        return list->refreshWithLine();
    list->RefreshOnlyData();
    list->refreshData();
}

// The shops that come and go are tested with isOpen() here and left out when closed.
// GOBLIN_SHOP_ITEM is added without a test, so it alone can appear through shopEntry() as closed.
std::vector<Entry> GoblinShopController::entries()
{
    std::vector<Entry> all;
    if (isOpen(FASTING_MONTH_SHOP))
        all.push_back(shopEntry(FASTING_MONTH_SHOP));
    all.push_back(entryOf("magic", "magic_wheel", "goblin_magic_dec", [this] { openMagicWheel(); }));
    all.push_back(growthEntry());
    for (const int shop :
         {ACTIVITY_SHOP_ITEM, TROOP_DEATH_SHOP_ITEM, HERO_DEATH_SHOP_ITEM, PVPLOST_SHOP_ITEM})
        if (isOpen(shop))
            all.push_back(shopEntry(shop));
    all.push_back(entryOf("daily", "bonus_title", "goblin_daily_dec", opener(BonusPage)));
    all.push_back(rouletteEntry());
    all.push_back(shopEntry(GOBLIN_SHOP_ITEM));
    all.push_back(
        entryOf("army_token", "token_title_name", "token_desc", opener(ExchangeShopPage, ARM_MONEY_SHOP)));
    all.push_back(entryOf("carrier_pigeon", "red_pigeon", "goblin_pigeon_dec", opener(RedAndHomerPage)));
    return all;
}

Entry GoblinShopController::rouletteEntry()
{
    Entry entry = entryOf("bet", "roulette_title", "goblin_bet_dec", [] {
        WaitingView::startWaiting();
        rouletteMgr().RequestRouletteList();
        whenGranted(openRoulette);
    });
    // Closed only once the data has come and its id is 0.
    if (isRouletteKnown && rouletteMgr().getRouletteData().id == 0) {
        entry.open = nullptr;
        entry.line = i18n("not_open_yet");
    }
    return entry;
}

void GoblinShopController::openRoulette()
{
    // Looked at again after the request, since the entry can be tapped before the first data or
    // after the roulette has ended.
    if (rouletteMgr().getRouletteData().id == 0)
        popUnlockTip(i18n("Throne_war_end"), {1});
    else
        pushOnce(RoulettePage);
}

void GoblinShopController::openMagicWheel()
{
    // With the state already there no request is needed. Otherwise the page waits for the wheel's
    // list, so that it doesn't open without it.
    if (rouletteMgr().getWheelBackState())
        return pushOnce(WheelPage);
    WaitingView::startWaiting();
    rouletteMgr().ReqGetWheelList();
    whenGranted([] { pushOnce(WheelPage); });
}
