#include "game/screens/heroes/details/HeroExpCell.h"

#include "engine/anim/FrameAnimation.h"
#include "game/core/gViewEvent.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/core/text/NumberText.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/SpineAnimationCreate.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/ui/WaitingView.h"
#include "game/ui/messages.h"

namespace
{
void explain(const char *text)
{
    make<WindowWithALabel>(i18n(text),
                           WindowFrame{.title = i18n("tip_default_title"), .wType = WindowType::Small})
        ->open();
}
}

HeroExpCell::HeroExpCell(ObjectId hero) : hero(hero)
{
    UseCSBFile("ying_xiong_jing_yan.csb", {"btn_reduce", "slider", "btn_add"});
    lightHall(*this);
    find<Sprite>("img_arrow")->setFlipped(isArabLanguageVersion());
    auto figure = make<SpineAnimationCreate>(hero.ObjectID);
    figure->fitInto(panel_role->height());
    figure->setPosition(panel_role->width() / 2, 0);
    panel_role->addChild(figure);

    slider->setMirrored(false);
    slider->onChange([this](int percent) {
        amount = pool * percent / 100;
        update();
    });
    btn_reduce->onTap([this] { step(-1); });
    btn_add->onTap([this] { step(1); });
    btn_use->onTap([this] { use(); });
    btn_info->onTap([] { explain("exp_description"); });
    for (const auto event : {event_Update_Exp_Pool_Back, event_use_Exp_Back})
        gViewEvent().on(this, event, [this] {
            initData();
            playPoolEffect();
        });
    gViewEvent().on(this, event_heroSkill_Update, [this] { update(); });
    initData();

    newGuideMgr().SetGuideWidget(op_ExpPool, 5, *btn_use, [this] { use(); });
    newGuideMgr().stepDone(op_ExpPool, 3);
}

void HeroExpCell::initData()
{
    const int percent = newGuideMgr().isGuideing() ? 50 : 100;
    pool = heroMgr().getExpPool();
    slider->setPercent(percent);
    slider->setEnabled(pool > 0);
    amount = pool * percent / 100;
    update();
}

void HeroExpCell::playPoolEffect()
{
    auto shine = make<FrameAnimation>("Jingyanchi_0000%d.png", 1, 8, 0.125);
    shine->setPosition(img_pool->size().center());
    shine->onComplete([shine = shine.get()] { shine->removeFromParent(); });
    shine->play(false);
    img_pool->addChild(shine);
}

// The slider knows only whole percents.
void HeroExpCell::step(int by)
{
    const std::int64_t wanted = std::clamp<std::int64_t>(amount + by, 0, pool);
    if (wanted == amount)
        return;
    slider->setPercent(int(wanted * 100 / pool));
    amount = wanted;
    update();
}

void HeroExpCell::update()
{
    lab_amount->setText(convertkDecimalStyle(amount) + "/" + convertkDecimalStyle(pool));
    btn_use->setEnabled(amount > 0);
    if (const HeroItem *item = heroMgr().GetHeroItemByID(hero)) {
        lab_level->setText(heroLevelText(item->lv));
        lab_next->setText(heroLevelText(HeroLogic::levelWith(*item, amount)));
    }
}

// What goes beyond the castle's cap is kept by the hero.
void HeroExpCell::use() const
{
    const HeroItem *item = heroMgr().GetHeroItemByID(hero);
    if (!item)
        return;
    if (item->lv >= HeroMaxLv)
        return explain("tip_hero_max_lv");
    if (item->lv >= HeroLogic::levelCap())
        return explain("hero_reach_castle");
    WaitingView::startWaiting(&*btn_use);
    heroMgr().UseExpPool(hero, amount);
}
