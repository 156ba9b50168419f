/*
 * Checks, questions and requests for heroes, shared by several pages. The functions that depend on
 * a hero's state look it up in heroMgr() by id, say why something can't be done, or open a window
 * whose callback sends the request. Those callbacks hold ids, amounts and times instead of the
 * HeroItem pointer, and look the hero up again when they need its state. offerRevival and
 * reviveAtOnce share openRevivalWindow and differ in when they ask.
 */
#include "game/screens/heroes/heroActions.h"
#include "game/core/constants/items.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/screens.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/TimeText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/goods/BagMgr.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/map/allies.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/rules/heroes/heroRules.h"
#include "game/screens/goods/PropGetController.h"
#include "game/screens/goods/PropWindow.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"
#include "game/ui/widgets/Countdown.h"

namespace
{
// Otherwise says that it is alive again.
bool isStillDead(ObjectId id)
{
    // A hero that is no longer found counts as not dead, so it brings the notice as well.
    const HeroItem *hero = heroMgr().GetHeroItemByID(id);
    const bool isDead = hero && hero->state == HeroState::Dead;
    if (!isDead)
        say(i18n("notice"), i18n("hero_is_relive"));
    return isDead;
}

// The window with the item that revives it. It says, too, when the hero comes back without.
void openRevivalWindow(ObjectId id, PropWindow::Prop revival)
{
    // Callers give the title and the callback; the item and the end condition are set here, so
    // both ways to revive agree on them.
    revival.objID = RELIVE;
    // The check speaks as well: the same call that ends the window tells the player that the hero
    // is alive again.
    revival.isOver = [id] { return !isStillDead(id); };
    const auto window = make<PropWindow>(revival);
    // Without an interval there is no time to show, and lab_detail stays as the window made it.
    if (const HeroItem *hero = heroMgr().GetHeroItemByID(id); hero && hero->reviveTime->interval > 0)
        follow(window->part<Label>("lab_detail"), [time = hero->reviveTime] { // one may come meanwhile
            return i18n(bagMgr().GetCountByOID(RELIVE) ? "relive_now_or_later" : "relive_buy_first",
                        {{"time", getTimeStringBySeconds(time->remaining())}});
        });
    window->open();
}
}

void openExperiencePage(ObjectId id)
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(id);
    if (!hero)
        return;
    if (hero->state == HeroState::BeCaptured || hero->state == HeroState::Dead)
        return say(i18n("tip_error_title"), i18n("hero_add_exp_err"));
    // The fixed maximum comes before the present cap, so a hero at HeroMaxLv gets the final
    // message even when levelCap() is just as high.
    if (hero->lv >= HeroMaxLv)
        return say(i18n("hero_reach_max_exp"));
    if (hero->lv >= HeroLogic::levelCap())
        return say(i18n("hero_reach_castle"));
    openOver<PropGetController>(PropGetController::Shop{.managerid = HERO_GET_EXP_SHOP_ITEM,
                                                        .title = i18n("exp_pool_title"),
                                                        .isCanUse = true,
                                                        .heroid = id});
}

bool isExecutionAllowed(std::int64_t otherPlayer)
{
    // Null for a city that isn't known; then only the alliance and the player's own castle level
    // count.
    const OtherCity *theirs = otherMgr().getCityPoint(otherPlayer);
    return !isAlly(otherPlayer) && cityMgr().castleLevel() >= CastleLvToExecute &&
           (!theirs || theirs->cityLv >= CastleLvToExecute);
}

void askToPayRansom(ObjectId id, std::function<void()> paid)
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(id);
    if (!hero || !hero->awaitsRansom())
        return;
    // Copied now, because the text and the callback are used later, when the HeroItem may be gone.
    // What is paid is therefore the sum that the question shows.
    const std::int64_t captor = hero->capturedPlayerID, money = hero->blackmailmoney;
    const auto question = [=, release = hero->releaseTime, execution = hero->executedTime] {
        std::string text =
            i18n("extortion_tip", {{"money", money}, {"time", getTimeStringBySeconds(release->remaining())}});
        // A reprieve of 0 picks the text for an execution that can come now. The other share is
        // what is left of the inherited one: 0.3 inherited passes 0.7 to convertPercent.
        if (const std::int64_t reprieve = execution->remaining(); isExecutionAllowed(captor))
            text += "\n" + i18n(reprieve ? "execution_tip" : "execution_now_tip",
                                {{"time", getTimeStringBySeconds(reprieve)},
                                 {"share", convertPercent(1 - HeroLogic::inheritedShare())}});
        return text;
    };
    const auto pay = [=] {
        cityMgr().extortionPayment(captor, money, id);
        // Who passes a callback takes over from here, the waiting view included; it starts only
        // for the default nullptr.
        paid ? paid() : WaitingView::startWaiting();
    };
    const auto isOver = [id] { // it may come free, or be executed, while the window is open
        const HeroItem *captive = heroMgr().GetHeroItemByID(id);
        return !captive || !captive->awaitsRansom();
    };
    const auto window = make<SimpleTipWindow>(
        MessageBox{.altertype = BtnAlter_YesNo, .costsGold = true, .callback = pay, .isOver = isOver});
    follow(window->part<Label>("lab_tip"), question); // the captor may leave the alliance meanwhile
    window->open();
}

bool offerRevival(ObjectId id)
{
    if (!isStillDead(id))
        return false;
    const auto revive = [id] {
        heroMgr().ReqReviveHero(id);
        WaitingView::startWaiting();
    };
    // Without an inherited share there is only a notice, but the result is still true: it tells
    // that the hero is dead, not that a window opened.
    if (HeroLogic::inheritedShare() == 0)
        say(i18n("notice"), i18n("cemetery_not_build_altar"));
    else
        openRevivalWindow(id, {.useCallback = revive});
    return true;
}

void reviveAtOnce(ObjectId id)
{
    // No waiting view here, unlike in offerRevival; the window is told so by its waits field
    // instead.
    const auto revive = [id] { heroMgr().ReqReviveHero(id); };
    if (bagMgr().GetCountByOID(RELIVE) >= 1)
        return revive();
    openRevivalWindow(id, {.title = DescriptionLT::GetName(RELIVE), .useCallback = revive, .waits = true});
}

void askToConvert(std::vector<ObjectId> things, std::int64_t count, std::int64_t silver,
                  std::int64_t experience)
{
    // The callback owns the list, so a later change to the caller's selection doesn't alter what
    // is converted.
    const auto convert = [things = std::move(things)] {
        WaitingView::startWaiting();
        heroMgr().ChangeHero(things);
    };
    const std::string title = i18n("transfer_exp", {{"count", count}});
    make<SimpleTipWindow>(MessageBox{.title = title, .altertype = BtnAlter_YesNo, .callback = convert},
                          SimpleTipWindow::More{.coinNum = silver,
                                                .expNum = experience,
                                                .ownerCoin = playerMgr().GetGoodsCount(SILVER)})
        ->open();
}
