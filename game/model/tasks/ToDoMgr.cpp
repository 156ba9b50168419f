/*
 * Decides when the adviser or the merchant speaks, and about what. popTodoLayer picks an advice
 * about heroes or alliances, the two revenge methods offer a shop, and both ways end in an event
 * with the Advice. Once it is seen, said() stores until when that loss stays quiet, and isOffered
 * reads this before the next offer.
 */
#include "game/model/tasks/ToDoMgr.h"
#include "engine/files/Preferences.h"
#include "game/core/constants/times.h"
#include "game/core/gViewEvent.h"
#include "game/model/alliance/AllianceBaseMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"

namespace
{
// When the merchant may speak of this loss again, by the server's clock; for each player of the phone.
std::string nextOfferKey(int loss)
{
    // Player 42 and loss 10 give "revenge_offer42_10", so players and losses don't silence one
    // another.
    return "revenge_offer" + std::to_string(playerMgr().GetPlayerid()) + "_" + std::to_string(loss);
}

bool isOffered(int loss)
{
    const std::int64_t quiet =
        preferences().integer(nextOfferKey(loss)) - activityMgr().getServerTimeSeconds();
    // With 5000 stored, the offer is quiet at 4000, with 1000 seconds left, and free again from
    // 5000 on.
    return quiet > 0 && quiet <= ONE_DAY_SEC; // a longer one comes from a clock that was ahead then
}
}

void ToDoMgr::Refresh()
{
    commanderAlliance.reset();
    greetedOn.clear();
}

ToDoMgr::ToDoMgr()
    : recommendation(gViewEvent().on(event_AllianceCommandData_back,
                                     [this](const AllianceInfo &alliance) { commanderAlliance = alliance; }))
{
}

void ToDoMgr::popTodoLayer()
{
    if (!tipTag || newGuideMgr().isGuideing())
        return;
    if (const std::optional<Advice> advice = getRandomTodo())
        dispatchModuleEvent(*advice);
}

// An empty post is worth one word; an alliance a few, ever more rarely.
std::optional<Advice> ToDoMgr::getRandomTodo()
{
    // The exchange comes first, so this chance is used up even if no post is empty.
    if (std::exchange(isFirstIn, false) && isWorthSaying({Advice::heroEmpty}))
        return Advice{Advice::heroEmpty};
    // A recommendation is dropped once the player has an alliance, and doesn't return if he leaves
    // it, unless the server sends another.
    if (allianceBaseMgr().GetAllianceID())
        commanderAlliance.reset();
    if (!commanderAlliance)
        return {};
    // The first time counts only once there is a recommendation, because the return above leaves
    // the flag alone. After that, only chances 2, 5 and 10 speak.
    if (std::exchange(isFirstalliance, false) || tipTime == 2 || tipTime == 5 || tipTime == 10)
        return Advice{Advice::allianceCommander, *commanderAlliance};
    return {};
}

void ToDoMgr::RevengepopTodoLayer(int loss)
{
    if (tipTag && greetedOn == activityMgr().today() && !isOffered(loss))
        dispatchModuleEvent({.cate = Advice::Cate(loss)});
}

void ToDoMgr::DailyRevengepopTodoLayer()
{
    const std::string today = activityMgr().today();
    const auto *revenge = shopMgr().openRevengeShop();
    // The day is marked before the offer, since RevengepopTodoLayer speaks only if greetedOn is
    // today. It is marked without an open shop too, so that a shop which opens later can speak.
    if (std::exchange(greetedOn, today) != today && revenge)
        RevengepopTodoLayer(revenge->loss);
}

void ToDoMgr::said(const Advice &advice)
{
    const auto *revenge = shopMgr().openRevengeShop();
    if (!advice.isRevenge() || !revenge)
        return;
    // Quiet lasts until midnight or until the shop closes, whichever is sooner. At 20:00 midnight
    // is 14400 seconds away; a shop open for 3600 more is quiet for 3600.
    const std::int64_t untilMidnight = ONE_DAY_SEC - activityMgr().secondOfDay();
    preferences().set(nextOfferKey(revenge->loss),
                      activityMgr().getServerTimeSeconds() +
                          std::min(untilMidnight, shopMgr().GetShopOpenLastTime(revenge->shop)));
    preferences().flush();
}

bool ToDoMgr::isWorthSaying(const Advice &advice) const
{
    // An empty post is a null entry in the battle list.
    if (advice.cate == Advice::heroEmpty)
        return std::ranges::count(heroMgr().GetSelfHeroBattleList(), nullptr) > 0;
    if (advice.cate == Advice::allianceCommander)
        return !allianceBaseMgr().GetAllianceID();
    constexpr int ShortestOffer = 10; // seconds
    const auto *revenge = shopMgr().openRevengeShop();
    // The loss is compared because another shop may have opened since the advice was given.
    return revenge && revenge->loss == advice.cate &&
           shopMgr().GetShopOpenLastTime(revenge->shop) > ShortestOffer;
}
