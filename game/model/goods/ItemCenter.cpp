/*
 * Takes in what the server tells of the player's goods and hands each entry to the manager of its
 * category, or to the ItemMgr when no Keeper claims it. Whole libraries arrive in LibraryBack and
 * replace what was known; single gains and losses arrive as notices and pass through a Notice,
 * which applies them one by one before it shows the gains together. When the line loses an order,
 * lastKnown holds an account of the goods; once the pending libraries have come again,
 * tellOfUnheardOrder compares it with the present and tells the difference.
 */
#include "game/model/goods/ItemCenter.h"
#include "engine/base/find.h"
#include "game/core/ErrHandle.h"
#include "game/core/constants/events.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/constants/times.h"
#include "game/core/gViewEvent.h"
#include "game/core/global.h"
#include "game/core/net/Svrconn.h"
#include "game/core/net/tellLineIsDown.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/chat/ChatCmd.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/goods/ItemMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/login/DataLoadMgr.h"
#include "game/model/player/LvUpMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/research/ResearchInstituteMgr.h"
#include "game/model/troops/BarracksMgr.h"
#include "game/rules/shops/VIPLT.h"
#include "proto/StoreHouse.pb.h"
#include "proto/globalcmd.h"
#include <algorithm>
#include <array>

namespace
{
using Entry = tutorial::StoreItemPB;

// Managers that keep their own kinds of objects; all others lie in the ItemMgr.
struct Keeper {
    // Entries find their row by this category. A null `update` sends updates down the ItemMgr's
    // path in Notice::take, a null `keepOnly` means that a whole library removes nothing here, and
    // a null `set` falls back to `add`.
    std::int64_t category;
    void (*add)(const Entry &);
    void (*update)(const Entry &);
    bool dressesHeroes = false;                             // who wears what may have changed
    void (*keepOnly)(const std::set<ObjectId> &) = nullptr; // all others are gone
    void (*set)(const Entry &) = nullptr;                   // in place of `add`, when it is told whole
};
void research(const Entry &entry)
{
    researchInstituteMgr().AddData(entry);
}
void researchUpdate(const Entry &entry)
{
    researchInstituteMgr().UpdateData(entry);
}
// A city is known by the id of its entry.
tutorial::CityDataPB cityOf(const Entry &entry)
{
    tutorial::CityDataPB data = entry.citydata();
    *data.mutable_cityid() = entry.objectid();
    return data;
}
void troops(const Entry &entry)
{
    barracksMgr().AddData(entry);
}
constexpr Keeper keepers[] = {
    {HERO, [](const Entry &entry) { heroMgr().AddData(entry); },
     [](const Entry &entry) { heroMgr().UpdateData(entry); }, true,
     [](const std::set<ObjectId> &heroes) { heroMgr().keepOnly(heroes); }},
    {EQUIPMENT, [](const Entry &entry) { equipCardMgr().AddData(entry); },
     [](const Entry &entry) { equipCardMgr().UpdateData(entry); }, true,
     [](const std::set<ObjectId> &pieces) { equipCardMgr().keepOnly(pieces); }},
    {CITY, [](const Entry &entry) { cityMgr().AddData(cityOf(entry)); },
     [](const Entry &entry) { cityMgr().UpdateData(cityOf(entry)); }, true, nullptr,
     [](const Entry &entry) { cityMgr().SetData(cityOf(entry)); }},
    {ARMY_TECH, research, researchUpdate},
    {FORTIFICATION_TECH, research, researchUpdate},
    {ECONOMY_TECH, research, researchUpdate},
    {RESOURCE_TECH, research, researchUpdate},
    {ARMY, troops, [](const Entry &entry) { barracksMgr().updateTroopLv(entry); }},
    {TRAP_ARMY, troops, nullptr},
};

void askFor(int library)
{
    tutorial::StoreHouseMsg message;
    message.set_cate(library);
    fetch(CMD_STORE_HOUSE, CTS_REQUEST_ITEM_STORE_HOUSE, message);
}

// Gains of these are worth a word to the player.
constexpr std::int64_t announced[] = {
    GOLD,          EQUIPMENT,     MATERIAL,       GEM,          ITEM,
    PRIVATE_ITEM,  BUFF_ITEM,     SEEP_UP_ITEM,   FOOD_PACKAGE, WOOD_PACKAGE,
    STONE_PACKAGE, ORE_PACKAGE,   SLIVER_PACKAGE, GOLD_PACKAGE, ANOTHER_PACKAGE,
    CHIP_COIN,     ARMY_PIECE,    HERO_PIECE,     HONOR_MEDAL,  ALLIANCE_GIFT_PACKAGE,
    ARM_MONEY,     Dust_COUNT,    CARRIER_PIGEON, Red_Count,    CASINO_TOKEN_PACKAGE,
    CHAT_RADIO,    RAMADAN_LIGHT, EXPEDITION_ITEM};

bool isWorthAWord(std::int64_t object)
{
    // Three objects are also matched by their own id, whatever category they fall in.
    return std::ranges::count(announced, ItemLibClassify::GetCateIDOID(object)) > 0 ||
           std::ranges::count(std::array{HONOR_MEDAL, CHAT_RADIO, RAMADAN_LIGHT}, object) > 0;
}

// The same for what orders bring without a notice of their own.
bool isBroughtUnheard(std::int64_t object)
{
    return std::ranges::count(std::array{HERO, ARMY, TRAP_ARMY}, ItemLibClassify::GetCateIDOID(object)) > 0;
}

// All VIP points that the player ever got, also those that went into levels.
std::int64_t vipPoints()
{
    std::int64_t points = playerMgr().GetGoodsCount(VIP_EXP);
    // The cap keeps the loop within the levels of the table. At level 3 with 50 points the sum is
    // GetEXP(1) + GetEXP(2) + 50; at level 0 or 1 nothing is added.
    const auto level = std::min<std::int64_t>(playerMgr().GetGoodsCount(VIP_LV), VIPLT::GetMaxLv());
    for (int lv = 1; lv < level; ++lv)
        points += VIPLT::GetEXP(lv);
    return points;
}

void tellOfPower(std::int64_t before)
{
    // The caller must read `before` ahead of the change and call this after it, as the new power
    // is read here.
    lvUpMgr().setBuildOldPower(before);
    lvUpMgr().setBuildNewPower(playerMgr().GetGoodsCount(POWER));
    gViewEvent().dispatch(event_Power_Update);
}

// Takes one notice in, entry by entry, and then tells the screens what came of it.
class Notice
{
public:
    void take(const Entry &entry, bool update)
    {
        const ObjectId id(entry.objectid());
        const std::int64_t category = ItemLibClassify::GetCateIDOID(id.ObjectID);
        const Keeper *keeper = findBy(keepers, category, &Keeper::category);
        // Null without a keeper, and also for an update of TRAP_ARMY, whose row has none; such an
        // entry goes on below like a plain item.
        const auto apply = keeper ? update ? keeper->update : keeper->add : nullptr;
        dressHeroes = dressHeroes || (keeper && keeper->dressesHeroes);
        if (apply) {
            apply(entry);
            if (category == EQUIPMENT && !update)
                tell(id, entry);
            return;
        }
        if (category == POWER)
            return powerChanged(id, entry.count());

        // The points must be counted before AddItem changes them. A level gained in the same
        // notice swallows points, so its entry corrects the gain: if GetEXP(1) is 100, 80 points
        // at level 1 that become 30 at level 2 give 130 - 80 = 50. This needs the VIP_EXP entry to
        // stand ahead of the VIP_LV one.
        if (category == VIP_EXP && !update) {
            vipGain = entry.count();
            vipBefore = vipPoints();
        }
        // An update changes only what the player has.
        if (!update || itemMgr().GetItem(id))
            itemMgr().AddItem(id, entry.count());
        if (category == VIP_LV && vipGain)
            vipGain = vipPoints() - vipBefore;
        tell(id, entry);
    }

    void end()
    {
        if (!gains.empty())
            screens().showGains(gains);
        // Waits for the last entry, since a hero and what he wears may come in one notice.
        if (dressHeroes)
            heroMgr().setHeroEquipWithPosition();
    }
    void tellOfVip() const
    {
        if (vipGain)
            screens().showToast("VIP", i18n("vip_exp_add", {{"num", *vipGain}}));
    }

private:
    static void powerChanged(ObjectId id, std::int64_t change)
    {
        const std::int64_t before = playerMgr().GetGoodsCount(POWER);
        itemMgr().AddItem(id, change);
        tellOfPower(before);
    }

    void tell(ObjectId id, const Entry &entry)
    {
        // Who listens to the bag asks for the count again, so it has to be changed before this
        // call.
        playerMgr().dispatchIDEvent(id);
        bagMgr().dispatchIDEvent(id);
        // What a tap takes without a question has words for what it has brought.
        if (const std::string brought = "taken_" + std::to_string(id.ObjectID);
            entry.count() < 0 && i18n.has(brought))
            screens().showTip(i18n(brought, {{"left", std::int64_t(bagMgr().GetCountByOID(id.ObjectID))}}));
        if (isWorthAWord(id.ObjectID) && entry.count() > 0 && entry.sourcetype() != int(WheelSys))
            gains.push_back({id.ObjectID, entry.count(), entry.sourcetype()});
    }

    std::vector<Screens::Gain> gains;
    bool dressHeroes = false;
    std::optional<std::int64_t> vipGain;
    std::int64_t vipBefore = 0;
};
}

ItemCenter::ItemCenter()
{
    on(CMD_STORE_HOUSE, STC_REQUEST_ITEM_STORE_HOUSE_BACK, &ItemCenter::LibraryBack);
    on(CMD_STORE_HOUSE, STC_USE_OR_ADD_OBJECT_BACK, &ItemCenter::UseOrAddNotify);
    on(CMD_STORE_HOUSE, STC_USE_UPDATE_OBJECT_BACK, &ItemCenter::UseUpdateNotify);
    onGranted(CMD_STORE_HOUSE, STC_REQUIST_USE_BOJECT_BACK, &ItemCenter::ItemUseRsp);
    onGranted(CMD_STORE_HOUSE, STC_USE_MARQUEE_BACK, &ItemCenter::chatRadioRsp);
    line = svrconn().addEventListener([this](Svrconn::Event event) {
        // While the game loads, not all has come, and the player has ordered nothing.
        if (event != Svrconn::ORDER_LOST || global().gameStatus == gameStatusEnum::Connecting)
            return;
        // Only the first loss writes the account: a second one, before the player has read the
        // outcome, would record goods that the first order may already have changed.
        if (!lastKnown)
            lastKnown = {playerMgr().GetPlayerid(), svrconn().firstOrdered(), owned(),
                         barracksMgr().trainings()};
    });
}

ItemCenter::Goods ItemCenter::owned()
{
    // Heroes and pieces count one each, heaps of one object under different private ids add up,
    // and troops are summed over the city and its armies, so moving between the two changes
    // nothing.
    Goods goods;
    for (const HeroItem *hero : heroMgr().GetSelfHeroItemList())
        ++goods[hero->id.ObjectID];
    for (const auto &[id, piece] : equipCardMgr().equiplist())
        ++goods[id.ObjectID];
    for (const auto &[id, count] : itemMgr().all())
        goods[id.ObjectID] += count;
    const auto add = [&goods](const std::vector<TroopGroup> &troops) {
        for (const TroopGroup &group : troops) // the wounded, too
            for (const Troop &troop : group.troopData)
                goods[troop.troopID] += troop.count;
    };
    add(cityMgr().city().troops);
    for (const CityArmy &army : cityMgr().city().armyList)
        add(army.troopData);
    return goods;
}

void ItemCenter::ReqInitGameData()
{
    // Against another player's account every difference would look like the result of an order.
    if (lastKnown && lastKnown->player != playerMgr().GetPlayerid())
        lastKnown.reset();
    if (lastKnown)
        doubtEnds = scheduler().now() + 15; // seconds: the answers may never come
    for (int library : ItemLibClassify::GetLibraryList())
        request(library);
}

void ItemCenter::request(int library)
{
    // LibraryBack takes libraries off this set to know when the load is complete; asking again for
    // one that is still awaited leaves a single entry.
    pending.insert(library);
    askFor(library);
}

void ItemCenter::LibraryBack(const tutorial::StoreHouseMsg &library)
{
    // When no further try is granted the library stays pending, so the others can't complete the
    // load without it.
    if (library.err() != Err_None) {
        if (dataLoadMgr().askAgain(library.cate()))
            request(library.cate());
        return;
    }
    std::vector<ItemMgr::Item> goods;
    std::set<ObjectId> all;
    for (const Entry &entry : library.item())
        all.emplace(entry.objectid());
    // Goes by the library of the keeper and not by the entries, so that an empty answer also
    // clears the heroes or pieces that are gone.
    for (const Keeper &keeper : keepers)
        if (keeper.keepOnly && ItemLibClassify::GetLibraryCID(keeper.category) == library.cate())
            keeper.keepOnly(all);
    bool dressHeroes = false;
    for (const Entry &entry : library.item()) {
        const ObjectId id(entry.objectid());
        const std::int64_t category = ItemLibClassify::GetCateIDOID(id.ObjectID);
        if (const Keeper *keeper = findBy(keepers, category, &Keeper::category)) {
            (keeper->set ? keeper->set : keeper->add)(entry);
            dressHeroes = dressHeroes || keeper->dressesHeroes;
        } else
            goods.push_back({id, entry.count()});
    }
    // Has to be read before SetLibrary puts the new power in, or tellOfPower would get the same
    // number twice.
    const std::int64_t power = playerMgr().GetGoodsCount(POWER);
    for (const ObjectId changed : itemMgr().SetLibrary(library.cate(), goods)) {
        playerMgr().dispatchIDEvent(changed);
        bagMgr().dispatchIDEvent(changed);
        if (changed.ObjectID == POWER)
            tellOfPower(power);
    }
    if (dressHeroes)
        heroMgr().setHeroEquipWithPosition();

    dataLoadMgr().libraryArrived();
    // erase gives 0 for a library that wasn't awaited, so a stray answer doesn't finish the load a
    // second time.
    if (pending.erase(library.cate()) && pending.empty()) {
        dataLoadMgr().ItemCenterCallBack();
        tellOfUnheardOrder();
    }
}

void ItemCenter::tellOfUnheardOrder()
{
    // LibraryBack may call this before the player is in the game; the account then stays for a
    // later call.
    if (!pending.empty() || global().gameStatus != gameStatusEnum::Home)
        return;
    if (!lastKnown)
        return tellLineIsBack();
    // Taking the account out means that it is told of once, and lets the next lost order write a
    // new one.
    const Account before = *std::exchange(lastKnown, std::nullopt);
    doubtEnds = scheduler().now() + 1; // he reads it first
    // Who has been away for long may have played elsewhere: what differs then tells nothing of his order.
    if (before.time + 10 * ONE_MINUTE_SEC < scheduler().unixTime())
        return tellLineIsBack(true);
    // Now minus then: 450 of a thing that stood at 500 leave -50, and a thing gone altogether
    // comes out negative too, since the map starts it at 0.
    Goods changes = owned();
    for (const auto &[object, count] : before.goods)
        changes[object] -= count;
    // Troops whose training has ended since would have come without the order: 100 of them raise
    // the present count by 100 and are taken off again.
    for (const QueueOrder &training : before.trainings)
        if (training.timeInfo->remaining() == 0)
            changes[training.ObjectID] -= training.count;
    // Lost heroes and troops stay untold, as isBroughtUnheard is asked only for gains.
    std::vector<Screens::Gain> gains;
    std::vector<std::string> costs;
    for (const auto &[object, change] : changes)
        if (change > 0 && (isBroughtUnheard(object) || isWorthAWord(object)))
            gains.push_back({object, change});
        else if (change < 0 && isWorthAWord(object))
            costs.push_back(severalOf(DescriptionLT::GetName(object), -change));
    if (!gains.empty())
        screens().showGains(gains);
    if (!costs.empty())
        screens().showToast(i18n("order_was_obeyed"), i18n("order_has_cost", {{"goods", listed(costs)}}));
    tellLineIsBack(gains.empty() && costs.empty());
}

void ItemCenter::UseOrAddNotify(const tutorial::StoreHouseMsg &message)
{
    Notice notice;
    for (const Entry &entry : message.item())
        notice.take(entry, false);
    // Moves the old account along with the notice, or the same gain would be told a second time: 5
    // held and 2 brought make 7 on both sides, a difference of 0.
    if (lastKnown)
        for (const Entry &entry : message.item())
            lastKnown->goods[entry.objectid().objectid()] += entry.count(); // which he sees by itself
    notice.end();
    gViewEvent().dispatch(event_craft_equip_finish);
    // Comes after all entries, as a VIP_LV entry may still have corrected the gain.
    notice.tellOfVip();
}

// Updates never set vipGain, so there is no VIP message to show here, and no craft event is sent.
void ItemCenter::UseUpdateNotify(const tutorial::StoreHouseMsg &message)
{
    Notice notice;
    for (const Entry &entry : message.item())
        notice.take(entry, true);
    notice.end();
}

// Changes no count itself; the goods change when the server's notice comes.
void ItemCenter::UseItem(std::int64_t ObjectID, std::int64_t count)
{
    tutorial::UsePB use;
    use.set_useid(int(ObjectID));
    use.set_count(count);
    send(CMD_STORE_HOUSE, CTS_REQUEST_USE_OBJECT, use);
}

void ItemCenter::sendCahrRadio(ChatType type, const std::string &content, ChatFormal form, int messageID)
{
    ChatCmd::sendRadio(ChatCmd::ownLine(type, content, form, messageID));
}

void ItemCenter::chatRadioRsp(const tutorial::UsePB &)
{
    gViewEvent().dispatch(event_Radio_successBack);
}
