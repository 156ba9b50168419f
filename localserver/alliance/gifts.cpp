// When a member buys gold, all members get boxes, and the alliance's gifts grow.
#include "game/core/constants/ErrDefine.h"
#include "game/core/messageParts.h"
#include "game/rules/alliance/AllianceLT.h"
#include "game/rules/shops/RechargeLT.h"
#include "localserver/Handlers.h"
#include "localserver/alliance/activityRules.h"
#include "localserver/alliance/membership.h"
#include "localserver/eraseIf.h"
#include "localserver/events/endings.h"
#include "localserver/goods/goods.h"
#include "proto/AllianceWelfarePB.pb.h"
#include <algorithm>

namespace
{
using Box = saved::AllianceRewards::Box;

// BoxTime is in seconds and also the interval shown to the phone. Each piece of gold is worth 100
// gift experience, so 50 gold give 5000.
constexpr std::int64_t BoxTime = 86400, ExpForGold = 100;

// Cut to whole seconds; 0 or less means that the box is over, and every check here goes by that.
std::int64_t secondsLeft(const Box &box, const World &world)
{
    return std::int64_t(box.until() - world.now());
}

void sendGifts(Player &player)
{
    tutorial::AllianceGiftListPB list;
    // A player without an alliance gets no level or experience, but still the boxes he holds.
    if (const saved::Alliance *alliance = findAlliance(player.world, allianceOf(player))) {
        list.set_lv(std::max(1, alliance->record().giftlevel()));
        list.set_exp(alliance->record().giftexp());
    }
    for (const Box &box : std::as_const(player).state<saved::AllianceRewards>().boxes()) {
        // A box that has run out may still be stored until closeBoxes takes it, so it is left out
        // here.
        if (secondsLeft(box, player.world) <= 0)
            continue;
        auto &gift = *list.add_giftlist();
        gift.set_index(box.index());
        write(*gift.add_reward(), {box.item(), 1});
        gift.mutable_timeinfo()->set_remaining(secondsLeft(box, player.world));
        gift.mutable_timeinfo()->set_interval(BoxTime);
    }
    player.send(CMD_ALLIANCE_MEMBER_MODULE, STC_ALLIANCE_GIFT_DATA_BACK, list);
}

int openBox(Player &player, const tutorial::AllianceGiftPB &order)
{
    auto &boxes = *player.state<saved::AllianceRewards>().mutable_boxes();
    const auto box = std::ranges::find(boxes, order.index(), &Box::index);
    // A box that has run out is refused like one that isn't there, and the phone gets a fresh list
    // in which it no longer stands.
    if (box == boxes.end() || secondsLeft(*box, player.world) <= 0) {
        sendGifts(player);
        return Err_Aready_Done;
    }
    // The item is read before the erasing, after which the iterator may not be used any more.
    const std::int64_t item = box->item();
    boxes.erase(box);
    useUp(player, item, 1);
    sendGifts(player);
    return Err_None;
}

// Adds experience and climbs as many levels as it pays for. If level 1 needs 100 and level 2 needs
// 300, a gain of 450 from nothing ends at level 3 with 50 left.
void gainExperience(tutorial::AllianceInfoPB &alliance, std::int64_t gained)
{
    int level = std::max(1, alliance.giftlevel());
    std::int64_t exp = alliance.giftexp() + gained;
    // The level is compared first, so that at the highest level the needed experience isn't read
    // through an empty optional.
    for (; level < AllianceLT::GetMaxGiftLevel() && exp >= *AllianceLT::GetEXP(level); ++level)
        exp -= *AllianceLT::GetEXP(level);
    alliance.set_giftlevel(level);
    // Below the highest level the rest is already smaller than the need. At the highest it is held
    // at that level's figure, or at 0 if there is none.
    alliance.set_giftexp(std::min(exp, AllianceLT::GetEXP(level).value_or(0)));
}

// With all set, every box is closed, as when a member leaves; without it, just those whose time is
// over. The items are returned to whoever closes them.
template <bool all>
PairList closeBoxes(Player &player)
{
    PairList items;
    const auto isOver = [&](const Box &box) { return all || secondsLeft(box, player.world) <= 0; };
    for (const Box &box : std::as_const(player).state<saved::AllianceRewards>().boxes())
        if (isOver(box))
            items.push_back({box.item(), 1});
    // The state is opened for changes just when there is something to erase.
    if (!items.empty())
        eraseIf(*player.state<saved::AllianceRewards>().mutable_boxes(), isOver);
    return items;
}

void addBoxes(Player &member, std::int64_t item, int count)
{
    World &world = member.world;
    auto &boxes = *member.state<saved::AllianceRewards>().mutable_boxes();
    for (int made = 0; made < count; ++made) {
        Box &box = *boxes.Add();
        // A fresh ID for each box, since openBox finds the box by its index.
        box.set_index(int(world.newID()));
        box.set_item(item);
        box.set_until(world.now() + BoxTime);
    }
}

void giftsHear(Player &player, const Deed &deed)
{
    // The deed's subject is the pack and its amount the gold.
    if (deed.kind == Deed::Recharged)
        shareGifts(player, int(deed.subject), deed.amount);
}
}

void shareGifts(Player &buyer, int pack, std::int64_t gold)
{
    const std::int64_t aid = allianceOf(buyer);
    if (!aid)
        return;
    auto &alliance = *changeAlliance(buyer.world, aid).mutable_record();
    // The experience comes first: the number of boxes below follows the level that this very
    // purchase may have raised.
    gainExperience(alliance, gold * ExpForGold);
    // A pack without other rewards gives no boxes, yet the experience and the notice remain.
    // Otherwise the first of these rewards is the box for every member, the buyer included.
    if (const RechargePack *bought = RechargeLT::GetPack(pack); bought && !bought->ROther.empty())
        for (Player *member : membersOf(buyer.world, aid))
            addBoxes(*member, bought->ROther.front().id, AllianceLT::GetGiftCount(alliance.giftlevel()));
    notifyMembers(buyer.world, aid, Notify_Gift, buyer.id);
}

void giftRules(Handlers &on)
{
    on.deeds(giftsHear);
    // The same function serves twice: the Ending takes boxes that have run out, the Farewell takes
    // all of them.
    on.add(Ending{LeftAllianceGifts, closeBoxes<false>});
    on.add(Farewell{{LeftAllianceGifts, closeBoxes<true>}});
    on.trouble(
        "gift", +[](Player &buyer) {
            constexpr int Pack = 123003, ItsGold = 5600;
            shareGifts(buyer, Pack, ItsGold);
        });
    on.on(CMD_ALLIANCE_MEMBER_MODULE, CTS_ALLIANCE_GIFT_DATA, sendGifts);
    on.order(CMD_ALLIANCE_MEMBER_MODULE, CTS_GET_ALLIANCE_GIFT, openBox);
}
