/*
 * Shows what a draw has brought and lets the player draw the same again. show() picks the popup by
 * the prizes and puts it in the place of an earlier one, which it finds by a shared tag. Each
 * popup brings in its prizes in loadItem() and then calls offerAgain(), unless the guide holds it
 * back. againCallback() checks hero, room and money anew before it sends the request, whose answer
 * comes back through show().
 */
#include "game/screens/heroes/rewards/DrawPopWindows.h"
#include "engine/tree/Stage.h"
#include "game/core/constants/objectCateID.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/core/text/phrases.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/goods/ItemCellLayer.h"
#include "game/screens/goods/PrizeRows.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/heroes/recruit/drawChecks.h"
#include "game/ui/WaitingView.h"
#include "game/ui/pages.h"
#include "game/ui/payGold.h"

namespace
{
constexpr int DrawTag = 55278;

bool isHero(const ObjectCount &prize)
{
    return ItemLibClassify::GetCateIDOID(prize.id) == HERO;
}
}

void DrawPopWindown::show(const Prizes &prizes, const HeroDraw &draw)
{
    if (prizes.empty() || !stage().scene())
        return;
    if (Node *earlier = stage().scene()->childByTag(DrawTag))
        earlier->removeFromParent();
    Ref<PopWindownBase> popup;
    // The number decides before the kind: two prizes or more go to the list, even if all are
    // heroes.
    if (prizes.size() > 1)
        popup = make<DebrisTenPopWindown>(prizes, draw);
    else if (isHero(prizes.front()))
        popup = make<HeroOnePopWindown>(prizes, draw);
    else
        popup = make<DebrisOnePopWindown>(prizes, draw);
    popup->setTag(DrawTag);
    popup->open();
}

DrawPopWindown::DrawPopWindown(PopWindownType type, Prizes won, const HeroDraw &draw)
    : PopWindownBase(type), prizes(std::move(won)), draw(draw)
{
    // This has to read the member, since the parameter has been moved from by now.
    for (const ObjectCount &prize : prizes)
        shineFor(prize.id);
    showPrice();
    whenPricesChange(*this, [this] { showPrice(); });
    btn_again->onTap([this] { againCallback(); });
}

void DrawPopWindown::showPrice()
{
    const DrawPrice price = buyHeroMgr().getRecruitMoney(draw.LType);
    Label &lab_price = btn_again->part<Label>("lab_price");
    lab_price.setIcon(DescriptionLT::GetIcon(price.key));
    lab_price.setText(convertkDecimalStyle(price.forDraws(draw.TType)));
}

void DrawPopWindown::offerAgain()
{
    showTip(i18n("monster_close_tip"));
    const double readingTime = draw.isFree ? 1.6 : 0.8; // who hasn't paid yet expects no price
    btn_again->setVisible(true);
    // The button is seen at once but doesn't work yet. Both switches are turned together when the
    // time is up, so that a tap on the working button doesn't also reach the popup behind it.
    btn_again->setEnabled(false);
    btn_again->setPassTouches(true); // until then a tap there closes the popup
    after(readingTime, [this] {
        btn_again->setEnabled(true);
        btn_again->setPassTouches(false);
    });
}

void DrawPopWindown::againCallback()
{
    // The hero on offer was noted when the popup was made, so a popup left open into another event
    // closes instead of drawing for a different hero.
    if (draw.LType == BuyHeroType::vipType && featured != buyHeroMgr().getRewardHeroID())
        return removeFromParent(); // the event has another hero by now
    if (!hasRoomFor(draw.TType))
        return;
    // Without the means the popup closes, as canPay() has put up its own message. Lack of room,
    // above, leaves it open.
    if (!canPay(buyHeroMgr().getRecruitMoney(draw.LType), draw.TType, i18n("tip_default_title")))
        return removeFromParent();
    WaitingView::startWaiting(&*btn_again);
    buyHeroMgr().RequestBuyHero({draw.LType, draw.TType});
    buyHeroMgr().RequestBuyHeroFreeTime();
}

void DrawPopWindown::seeHeroInfoCallback(std::int64_t kind, int which)
{
    // The count goes down only at heroes of the right kind, because && stops before it otherwise.
    // With which = 1 and new heroes A, B, A, looking for A, the first A lowers it to 0, B is
    // passed over and the second A is opened. If none fits, nothing happens.
    for (const ObjectId hero : heroMgr().getNewHero())
        if (hero.ObjectID == kind && which-- == 0) {
            pushPage(HeroInfoPage, HeroNo(hero));
            return removeFromParent();
        }
}

HeroOnePopWindown::HeroOnePopWindown(const Prizes &won, const HeroDraw &draw)
    : DrawPopWindown(PopWindownType::HeroOne, won, draw)
{
    btn_sure->setVisible(!newGuideMgr().isGuideing()); // which has plans of its own with him
    btn_sure->onTap([this] { seeHeroInfoCallback(prizes.front().id); });
}

void HeroOnePopWindown::loadItem()
{
    addHero(prizes.front().id);
    fadeContentIn([this] {
        // During the guide there is no second draw to tempt the player away; he can only close the
        // popup, and onCleanup() then moves the guide on.
        if (newGuideMgr().isGuideing())
            showTip(i18n("monster_close_tip"));
        else
            offerAgain();
    });
}

void HeroOnePopWindown::onCleanup()
{
    if (newGuideMgr().isWaitingFor(GuidePlace::GoldDraw))
        newGuideMgr().doNextStep();
}

DebrisOnePopWindown::DebrisOnePopWindown(const Prizes &won, const HeroDraw &draw)
    : DrawPopWindown(PopWindownType::DebrisOne, won, draw)
{
}

void DebrisOnePopWindown::loadItem()
{
    const auto [key, count] = prizes.front();
    auto cell = make<BuyHeroItemCellLayer>(Reward{key, count});
    cell->setPosition(panel_content->size().center());
    cell->present(panel_content->size(), severalOf(DescriptionLT::GetName(key), count));
    panel_content->addChild(cell);
    popIn(*cell, 0, [this] {
        settle();
        // Only the guide's silver step holds the button back here, while the popup for one hero
        // does so during any step.
        if (newGuideMgr().isWaitingFor(GuidePlace::SilverDraw))
            showTip(i18n("monster_close_tip"));
        else
            offerAgain();
    });
}

void DebrisOnePopWindown::onCleanup()
{
    // Done on the way out, so the guide goes on only when the popup no longer covers the screen.
    if (newGuideMgr().isWaitingFor(GuidePlace::SilverDraw))
        newGuideMgr().doNextStep();
}

DebrisTenPopWindown::DebrisTenPopWindown(const Prizes &won, const HeroDraw &draw)
    : DrawPopWindown(PopWindownType::DebrisTen, won, draw)
{
    btn_sure->onTap([this] {
        pushPage(HeroListPage);
        removeFromParent();
    });
}

void DebrisTenPopWindown::loadItem()
{
    auto grid = make<Panel>();
    grid->setSize(panel_content->size());
    grid->setPressFeedback(false);
    grid->setTouchEnabled(true); // a tap that misses a hero doesn't close the popup
    panel_content->addChild(grid);

    const PrizeRows rows(prizes.size(), panel_content->size());
    double delay = 0.2;
    std::map<std::int64_t, int> met; // heroes, by kind
    // Each prize starts 0.1 seconds after the one before, and a hero adds 0.5, the length of its
    // whirl. With a hero first, it starts at 0.2 and the next prize at 0.8.
    for (std::size_t i = 0; i < prizes.size(); ++i, delay += 0.1) {
        const std::int64_t key = prizes[i].id;
        auto cell = make<BuyHeroItemCellLayer>(Reward{key, prizes[i].count});
        cell->setPosition(rows.placeOf(i));
        cell->setScale(isHero(prizes[i]) ? 0.92 : 0.82);
        grid->addChild(cell);
        // Each prize gets this callback, but only the last one acts on it, so the buttons come
        // once and after all prizes have started.
        const auto then = [this, isLast = i + 1 == prizes.size()] {
            if (!isLast)
                return;
            settle();
            btn_sure->setVisible(true);
            offerAgain();
        };
        if (!isHero(prizes[i])) {
            cell->showCount();
            popIn(*cell, delay, then);
            continue;
        }
        // Counts heroes of the same kind as they are met: the first gets 0, the second 1, and each
        // tap finds its own hero in seeHeroInfoCallback().
        cell->part<Widget>("img_bg").onTap(
            [this, key, which = met[key]++] { seeHeroInfoCallback(key, which); });
        whirlIn(*cell, delay, then);
        delay += 0.5;
    }
}

void DebrisTenPopWindown::whirlIn(Node &cell, double delay, std::function<void()> then)
{
    // Read before the scale is set to 0, as it is what the cell returns to. A hero at 0.92 grows
    // to 1.72, bursts into sparks and drops back to 0.92.
    const double scale = cell.scale().x;
    const auto burst = [this, place = cell.position()] {
        const auto flying = sparks("hdwp_1", place);
        flying->setVanishing(true);
        panel_content->addChild(flying, 1);
    };
    cell.setScale(0);
    // Lifts the hero above its neighbours, which it overlaps while it is too large.
    cell.setOrder(1);
    cell.run(sequence(wait(delay), together(scaleTo(0.4, scale + 0.8), rotateBy(0.3, 360)), call(burst),
                      scaleTo(0.1, scale), call(std::move(then))));
}
