/*
 * Turns raw ids and amounts into rows that a list can draw without knowing what kind of thing each
 * one is. Each maker fills in the icon and words, sets isMet for conditions but not for rewards,
 * and adds an action where there is a place to go. The jump words are set along with go, so a
 * button with words has something to call. busyUntil supplies the text that a row for a full queue
 * carries.
 */
#include "game/screens/city/buildings/Need.h"
#include "game/core/TimeInfo.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/shops/ShopLogic.h"
#include "game/rules/city/producers.h"
#include "game/screens/goods/PropGetController.h"
#include "game/screens/settings/FBSharedController.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/screenJumps.h"

namespace
{
// Cuts off any fraction, so 12.9 is written as 12. Whether a need is met is decided by the amounts
// themselves, not by these figures.
std::string figure(double number)
{
    return convertkDecimalStyle(std::int64_t(number));
}

// The page on which the player gets an item that a level needs.
void openItemSource(std::int64_t item)
{
    // The seal is tested first and leads to its own page; other items are looked up in the shops.
    if (item == FriendshipSeal)
        openOver<FBSharedController>(FBSharedController::REWARD);
    else if (const auto shop = ShopLogic::GetManagerIDByPropID(item))
        openOver<PropGetController>(PropGetController::Shop{*shop});
}
}

// An item goes through cost(), so it keeps the count and the way to get more, and only its brief
// text is replaced. For the rest, the needed level is part of the name and count stays empty.
Need Need::level(std::int64_t id, const GeneralLogic::Amount &amount)
{
    const std::int64_t category = ItemLibClassify::GetCateIDOID(id);
    if (category == ITEM) {
        Need need = cost(id, amount);
        need.brief =
            i18n("need_prop_count",
                 {{"name", need.name}, {"count", figure(amount.have)}, {"needCount", figure(amount.need)}});
        return need;
    }
    Need need{.icon = DescriptionLT::GetIcon(id),
              .name = i18n("need_building_level",
                           {{"name", DescriptionLT::GetName(id)}, {"level", figure(amount.need)}}),
              .isMet = amount.have >= amount.need};
    need.brief = need.name;
    // Only buildings get a way to go. Another kind, such as a technology, has no jump and can
    // merely be marked as met or not.
    if (category == BUILDING) {
        need.jump = "btn_title_goto";
        // The id and level are copied, because the tap comes long after amount has gone out of
        // scope. The main page has to be in front before the building is sought there.
        need.go = [id, level = int(amount.need)] {
            popToMain();
            buildBuildingToLevel(id, level);
        };
    }
    return need;
}

Need Need::cost(std::int64_t id, const GeneralLogic::Amount &amount)
{
    Need need{.icon = DescriptionLT::GetIcon(id),
              .name = DescriptionLT::GetName(id),
              .count = outOf(figure(amount.need), figure(amount.have)),
              .brief = figure(amount.need),
              .isMet = amount.have >= amount.need};
    // Resources that some producer makes are caught first and open the resource page; only then
    // are items considered. Anything else keeps an empty go and therefore gets no button words.
    if (producerOf(&Producer::resource, id))
        need.go = [id] { screens().openGetResource(int(id)); };
    else if (ItemLibClassify::GetCateIDOID(id) == ITEM)
        need.go = [id] { openItemSource(id); };
    if (need.go)
        need.jump = "btn_title_getresource";
    return need;
}

Need Need::reward(const IdValue &reward)
{
    const bool isHero = ItemLibClassify::GetCateIDOID(reward.id) == HERO;
    // isMet is left unset, which tells the row to show neither a tick nor a missing mark. Hero
    // experience has a fixed picture, and heroes take the avatar form of their icon.
    Need row{.icon = reward.id == HERO_EXP
                         ? "Icon_hero_xp.png"
                         : DescriptionLT::GetIcon(reward.id, {.prefix = isHero ? "avatar_" : ""}),
             .name = DescriptionLT::GetName(reward.id),
             .count = "+" + figure(reward.value)};
    row.brief = labelled(row.name, row.count);
    return row;
}

// Always an unmet condition. The action shares ownership of the work, so its time stays readable
// for as long as the row may be tapped.
Need Need::queue(const std::string &busyWith, std::shared_ptr<const TimeInfo> work)
{
    return {.icon = "icon_building_queue.png",
            .name = busyWith,
            .brief = busyWith,
            .isMet = false,
            .jump = "btn_title_speedup",
            .go = [work = std::move(work)] { screens().openSpeedUp(work); }};
}

std::string busyUntil(const TimeInfo &work)
{
    // Both texts come from the same server clock, so the part before the first blank can be
    // compared as text. If now begins with the same date, only the rest is shown, such as 18:30;
    // otherwise only the date. With no blank in it, either branch gives the whole text.
    const std::string now = activityMgr().getServerTimeStr();
    const std::string end = activityMgr().getServerTimeStr(work.remaining());
    const std::size_t blank = end.find(' ');
    const std::string date = end.substr(0, blank);
    return i18n("build_queue_full") + "\n" +
           i18n("build_queue_endtime", {{"time", now.starts_with(date) ? end.substr(blank + 1) : date}});
}
