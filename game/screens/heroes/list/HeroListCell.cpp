/*
 * One row about a hero, used in the hero list and, when row.appoint is set, in the choice for a
 * post. setData fills what both uses share and then calls showForList or showForPost. Each of
 * these sets the plate and both buttons again, so nothing stays from the hero that the cell showed
 * before.
 */
#include "game/screens/heroes/list/HeroListCell.h"
#include "game/core/constants/items.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/screens/goods/goodsLook.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroLooks.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/pages.h"

namespace
{
bool isAway(const HeroItem &hero)
{
    return hero.state == HeroState::BeCaptured || hero.state == HeroState::Dead;
}

std::string plateText(const HeroItem &hero)
{
    switch (hero.state) {
    case HeroState::InMarch:
        return i18n("hero_state_inmarch");
    case HeroState::BeCaptured:
        return i18n("hero_becaptured");
    case HeroState::Dead:
        return i18n("hero_dead");
    case HeroState::Pray:
        return i18n("pray_hero_state");
    case HeroState::Idle:
        // Only an idle hero gets here, and its plate names its post.
        break;
    }
    return City_Position_Name(hero.GetPosition());
}
}

HeroListCell::HeroListCell()
{
    UseCSBFile("ying_xiong_lie_biao.csb");
    // Set once, but right for each hero: the lambda reads the member at the tap, not now.
    icon->onTap([this] { pushPage(HeroInfoPage, HeroNo(hero)); });
    btn_upgrade->onTap([this] {
        // Without a talent id there is no page to open, and the tap does nothing.
        if (!HeroLT::GetHeroTalentID(hero.ObjectID).empty())
            pushPage(HeroTalentPage, HeroNo(hero));
    });
}

void HeroListCell::setData(const HeroRow &row)
{
    const HeroItem *shown = heroMgr().GetHeroItemByID(row.data);
    // A hero can be gone by the time its row is filled. The cell then hides and keeps its old
    // contents, and it shows again with the next hero that is found.
    setVisible(shown);
    if (!shown)
        return;
    hero = row.data;
    btn_action->setTakes(hero.PrivateID);
    icon->setData(*shown);
    showHeroTitle(*lab_name, *shown);
    lab_power->setText(convertSousandToK(double(shown->getHeroAttackValue())));
    lab_position->setText(plateText(*shown));
    // Captured and dead heroes share one picture. The one named for capture is for a hero on the
    // march.
    img_position->setPicture(isAway(*shown)                       ? "bg_hero_die.png"
                             : shown->state == HeroState::InMarch ? "bg_hero_capture.png"
                                                                  : "bg_hero_position.png");
    row.appoint ? showForPost(*shown, row) : showForList(*shown);
    // Passed each time, with 0 for no item, so that a cell which showed a dead hero doesn't keep
    // RELIVE for the next one.
    showTaken(*btn_action, !row.appoint && shown->state == HeroState::Dead ? RELIVE : 0);
}

void HeroListCell::showForList(const HeroItem &shown)
{
    img_position->setVisible(true);
    btn_upgrade->setVisible(!isAway(shown));
    // A captive can only be acted on while it awaits a ransom; otherwise the button is hidden,
    // though its text is still set below.
    btn_action->setVisible(shown.state != HeroState::BeCaptured || shown.awaitsRansom());
    if (shown.state == HeroState::BeCaptured)
        setAction("btn_extortionPayment", true, [this] { askToPayRansom(hero); });
    else if (shown.state == HeroState::Dead)
        setAction("cemetery_btn_relive", true, [this] { reviveAtOnce(hero); });
    else
        setAction("hero_skill_title", false, [this] { pushPage(HeroSkillPage, HeroNo(hero)); });
}

void HeroListCell::showForPost(const HeroItem &shown, const HeroRow &row)
{
    // The plate warns that the hero already holds a post, so a Civilian has none.
    img_position->setVisible(shown.GetPosition() != City_Position::Civilian);
    btn_upgrade->setVisible(false);
    btn_action->setVisible(true);
    setAction("hero_go_fight", false, row.appoint);
    if (!row.isBest)
        return;
    // The guide runs the same action as a tap. The widget is registered before the step is
    // reported, which a short timer does.
    newGuideMgr().SetGuideWidget(GuidePlace::BestCommander, *btn_action, row.appoint);
    after(0.1, [] { newGuideMgr().stepDone(GuidePlace::CommandersPlace); });
}

void HeroListCell::setAction(const char *text, bool isPrice, std::function<void()> action)
{
    btn_action->setText(i18n(text), "button_small");
    btn_action->setPrice(isPrice);
    btn_action->onTap(std::move(action));
}
