/*
 * Shows the player's name, portrait, VIP level, gold and power above the city, and keeps them
 * current by listening to the managers and to gViewEvent(). Gold, portrait and VIP level are
 * redrawn as soon as a change is heard. A gain in power takes a longer path: refreshPower() notes
 * the new sum, a half-second timer waits for the city to be in view, celebratePower() hands the
 * gain to celebrations(), and its callback sends a comet to the number through showPowerEffect().
 * locpower and shownPower carry the state between these steps.
 */
#include "game/screens/home/MainHeaderLayer.h"
#include "engine/tree/Action.h"
#include "game/core/constants/PropertyAdditionID.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/gViewEvent.h"
#include "game/model/boosts/BuffMgr.h"
#include "game/model/city/CityMgr.h"
#include "game/model/events/ActivityMgr.h"
#include "game/model/heroes/BuyHeroMgr.h"
#include "game/model/player/OtherMgr.h"
#include "game/model/player/PlayerMgr.h"
#include "game/model/rankings/RankingMgr.h"
#include "game/model/shops/RechargeMgr.h"
#include "game/model/shops/ShopMgr.h"
#include "game/model/shops/VipLogic.h"
#include "game/model/tasks/TaskMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/home/HeaderDuties.h"
#include "game/screens/home/HeaderOffers.h"
#include "game/screens/home/MainLayer.h"
#include "game/screens/player/Celebrations.h"
#include "game/screens/player/playerPages.h"
#include "game/screens/shops/shopsPages.h"
#include "game/screens/tutorial/guideOverlays.h"
#include "game/ui/effects/nodeEffects.h"
#include "game/ui/pages.h"
#include <algorithm>

namespace
{
// Whoever plays on past midnight sees the new day's gifts and events, too. The phone, which knows whole
// seconds, may be ahead of the server by one.
void askAtMidnight(Node &header)
{
    // The second of the day grows until midnight and then starts again, so a value below the last
    // one means a new day: 86399 followed by 0 passes the test, 100 followed by 101 doesn't. The
    // lambda keeps the last value itself, hence mutable.
    header.every(1, [&header, before = activityMgr().secondOfDay()]() mutable {
        const std::int64_t now = activityMgr().secondOfDay();
        if (now < std::exchange(before, now))
            header.after(1, [] {
                playerMgr().RequestDailyLoginData();
                shopMgr().GetGrowUpPlanContent();
                cityMgr().DifferentActivities();
                buyHeroMgr().RequestBuyHeroFreeTime();
                activityMgr().RequestGameNotice(); // which greets him again
            });
    });
}
}

MainHeaderLayer::MainHeaderLayer(const MainLayer &mainLayer)
{
    activityMgr().RequestTutorialSteps();
    cityMgr().DifferentActivities();

    UseCSBFile("main_header.csb");
    addPages();
    Node &side = part("Panel_Right");
    column = make<HeaderColumn>(side.size());
    side.addChild(column);
    addChild(make<HeaderOffers>(*column));
    addChild(make<HeaderDuties>(*column));

    const PlayerMgr &player = playerMgr();
    lab_name->setText(player.GetName());
    // Both start at the same sum, so power the player already had isn't celebrated as a gain on
    // entering.
    locpower = shownPower = player.GetGoodsCount(POWER);
    lab_power_value.show(double(locpower));
    lab_gold.show(double(player.GetGoodsCount(GOLD)));
    refreshHeroIcon();
    setVIPState();
    every(6, [this] { coin->play(); });
    listen(mainLayer);
    askAtMidnight(*this);

    taskMgr().RequestHonorDetailList(player.GetPlayerid());
    rankingMgr().ReqRankingList(RL_HallOfFameRank);
    activityMgr().ReqFestival();
}

MainHeaderLayer::~MainHeaderLayer()
{
    // The flag sits in buffMgr(), not in the header, and would keep its value when the header
    // goes.
    buffMgr().isShowBuffWithRevenge = false;
}

void MainHeaderLayer::addPages()
{
    const auto openHeroes = [] { openPage(HeroesPage); };
    part<Widget>("btn_avatar").onTap(openHeroes);
    newGuideMgr().SetGuideWidget(GuidePlace::Portrait, *btn_avatar, openHeroes);
    part<Widget>("btn_power").onTap([] { openPage(PlayerInfoPage, PlayerNo(playerMgr().GetPlayerid())); });
    btn_vip->onTap([] { openPage(VIPPage); });
    part<Widget>("btn_recharge").onTap([] {
        rechargeMgr().ReqRechargeList();
        openPage(FirstPayPage);
    });
}

void MainHeaderLayer::listen(const MainLayer &mainLayer)
{
    PlayerMgr &player = playerMgr();
    player.addObjectIDEventListener(this, ICON, 0, [this](auto &) { refreshHeroIcon(); });
    player.addObjectIDEventListener(this, VIP_LV, 0, [this](auto &) { setVIPState(); });
    player.addObjectIDEventListener(
        this, GOLD, 0, [this](auto &) { lab_gold.refresh(double(playerMgr().GetGoodsCount(GOLD))); });
    gViewEvent().on(this, event_exteriorBuy_successBack, [this] { refreshHeroIcon(); });
    gViewEvent().on(this, event_Power_Update, [this] { refreshPower(); });
    // Back at the root, a waiting gain is tried at once instead of at the next half-second tick.
    gViewEvent().on(this, event_navigation_controller_pop_to_root, [this] {
        if (rising.active())
            celebratePower();
    });
    gViewEvent().on(this, event_change_name_success, [this](const NewPlayerName &change) {
        if (!change.newPlayName.empty()) // else the city was renamed
            lab_name->setText(change.newPlayName);
    });
    // The event carries no value, so the flag is read when it arrives; MainLayer sets
    // isOpenRamadan before it dispatches. The reference holds because the header belongs to that
    // layer.
    gViewEvent().on(this, event_is_open_ramadan, [this, &mainLayer] {
        if (mainLayer.isOpenRamadan)
            Panel_Ramadan->setVisible(true);
    });
    buffMgr().addModuleEventListener(this, [this](const BuffChange &change) {
        if (change.addPropertyID != PropertyAdditionID::VipActiveBuff)
            return;
        otherMgr().reqPlayerByID(playerMgr().GetPlayerid());
        addVipLight();
    });
    buffMgr().setDataWithRevengeBuffList();
}

void MainHeaderLayer::refreshHeroIcon()
{
    img_head->setPicture(playerMgr().GetIconPng());
    img_head_bg->setPicture(playerMgr().GetIconPngBg());
}

// What a tap or a moment brings is told as one sum, in the city, where no window speaks of it.
void MainHeaderLayer::refreshPower()
{
    locpower = playerMgr().GetGoodsCount(POWER);
    // A loss is shown at once. A gain starts the timer only if none runs, so gains that follow
    // while it waits just raise locpower: from 1000, +50 and +30 end up as one celebration of 80.
    if (locpower <= shownPower) {
        shownPower = locpower;
        lab_power_value.refresh(double(locpower));
    } else if (!rising.active()) {
        rising = scheduler().every(0.5, [this] { celebratePower(); });
    }
}

void MainHeaderLayer::celebratePower()
{
    // Returning before rising.end() leaves the timer running, so the attempt is repeated until the
    // city is in view with no window in front.
    if (!looksAtCity() || foremostWindow())
        return;
    rising.end();
    // Takes the gain and marks it as shown in one step: with shownPower 1000 and locpower 1080,
    // risen is 80 and the next gain counts from 1080.
    const std::int64_t risen = locpower - std::exchange(shownPower, locpower);
    const auto celebrated = [self = Weak<MainHeaderLayer>(this)](Vec2 from) {
        const auto header = self.lock();
        if (header && looksAtCity())
            header->showPowerEffect(from);
        else if (header) // the player is elsewhere by now
            header->lab_power_value.show(double(header->locpower));
    };
    if (!celebrations().addPowerUpLayer(risen, celebrated))
        lab_power_value.refresh(double(locpower));
}

bool MainHeaderLayer::leavesFree(const Rect &place) const
{
    constexpr double Bars = 195; // the player and his resources above, the menu and the next task below
    const Rect city{0, Bars, width(), height() - 2 * Bars};
    // Two opposite corners inside the strip prove that the whole upright rectangle lies inside. On
    // a screen 1136 high the strip runs from 195 to 941.
    return city.contains({place.x, place.y}) &&
           city.contains({place.x + place.width, place.y + place.height}) &&
           std::ranges::none_of(column->children(), [&](const Ref<Node> &entry) {
               return entry->isVisible() && entry->worldBox().meets(place);
           });
}

void MainHeaderLayer::showPowerEffect(Vec2 point)
{
    auto flight = playing("wulitisheng", point, 1, "trailer");
    Armature *comet = flight.get();
    const Vec2 target = lab_power_value->worldBox().center();
    // The lower the start, the longer the flight: 1.67 seconds from the bottom edge, 0.83 from
    // mid-height. The floor of 0.1 keeps the time positive at or above the top edge.
    const double seconds = std::max(0.1, (height() - point.y) / (0.6 * height()));
    letSee(*comet);
    comet->run(sequence(ease(Ease::SineIn, moveTo(seconds, target)), call([this, comet] {
                            comet->onComplete([comet](auto &) { comet->removeFromParent(); });
                            comet->play("Explosion", Play::Once);
                            btn_power->run(sequence(wait(0.1), ease(Ease::SineOut, scaleTo(0.12, 1.25)),
                                                    ease(Ease::SineIn, scaleTo(0.12, 1)), call([this] {
                                                        // Comes 0.34 seconds after the impact (0.1 + 0.12 +
                                                        // 0.12) and reads locpower only then, so sums that
                                                        // arrived during the flight are included.
                                                        lab_power_value.refresh(double(locpower));
                                                    })));
                        })));
    addChild(std::move(flight), 99);
}

void MainHeaderLayer::setVIPState()
{
    lab_vip->setText("VIP " + std::to_string(playerMgr().GetGoodsCount(VIP_LV)));
    addVipLight();
}

// A VIP level counts only while it is active: then its button shines.
void MainHeaderLayer::addVipLight()
{
    const bool active = VipLogic::IsVipActive();
    btn_vip->setPicture(active ? "btn_gold.png" : "btn_off.png");
    vip_light->setVisible(active);
}
