/*
 * Lets the player choose an amount from the experience pool and pours it into one hero. Each
 * change of the amount runs update(), which previews the level; use() sends the order, and the
 * events that answer it reload the pool through initData(). The hero is looked up by its id each
 * time, as its record may change or go.
 */
#include "game/screens/heroes/details/HeroExpCell.h"
#include "engine/anim/FrameAnimation.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/phrases.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/ui/WaitingView.h"

HeroExpCell::HeroExpCell(ObjectId hero) : hero(hero)
{
    UseCSBFile("ying_xiong_jing_yan.csb", {"btn_reduce", "slider", "btn_add"});
    lightHall(*this);
    SpineAnimationCreate::standIn(*panel_role, hero.ObjectID);

    part<Slider>("slider").setMirrored(false);
    amount.onChange([this] { update(); });
    btn_use->onTap([this] { use(); });
    btn_info->onTap([] { say(i18n("exp_description")); });
    gViewEvent().on(this, {event_Update_Exp_Pool_Back, event_use_Exp_Back}, [this] {
        initData();
        playPoolEffect();
    });
    gViewEvent().on(this, event_heroSkill_Update, [this] { update(); });
    initData();

    // The tutorial's step runs the same use() as the button, so both obey the same limits.
    newGuideMgr().SetGuideWidget(GuidePlace::UseExperience, *btn_use, [this] { use(); });
    newGuideMgr().stepDone(GuidePlace::BoostButton);
}

void HeroExpCell::initData()
{
    const std::int64_t pool = heroMgr().getExpPool();
    const std::int64_t first = newGuideMgr().isGuideing() ? pool / 2 : pool;
    // A choice of everything follows the pool: 500 of 500 becomes 800 of 800 when the pool grows
    // to 800, while 200 of 500 stays 200. During the tutorial everything means half, here 400.
    const bool isAll = amount.count() == amount.most(); // and goes on with what comes in
    amount.set(isAll ? first : amount.count(), pool);
    btn_use->setTakes(pool);
    update();
}

void HeroExpCell::playPoolEffect()
{
    auto shine = make<FrameAnimation>("Jingyanchi_0000%d.png", 1, 8, 0.125);
    shine->setPosition(img_pool->size().center());
    // A plain pointer, because a Ref held in the animation's own callback would keep the animation
    // alive.
    shine->onComplete([shine = shine.get()] { shine->removeFromParent(); });
    shine->play(false);
    img_pool->addChild(shine);
}

void HeroExpCell::update()
{
    lab_amount->setText(outOf(amount.count(), amount.most()));
    btn_use->setEnabled(amount.count() > 0);
    // If the hero is gone, the level texts stay as they were.
    if (const HeroItem *item = heroMgr().GetHeroItemByID(hero)) {
        lab_level->setText(heroLevelText(item->lv));
        lab_next->setText(heroLevelText(HeroLogic::levelWith(*item, amount.count())));
    }
}

// What goes beyond the castle's cap stays in the pool.
void HeroExpCell::use() const
{
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    if (!item)
        return;
    // Checked before the castle's cap, so that a hero at both limits is told of the final one.
    if (item->lv >= HeroMaxLv)
        return say(i18n("tip_hero_max_lv"));
    if (item->lv >= HeroLogic::levelCap())
        return say(i18n("hero_reach_castle"));
    WaitingView::startWaiting(&*btn_use);
    heroMgr().UseExpPool(hero, amount.count());
}
