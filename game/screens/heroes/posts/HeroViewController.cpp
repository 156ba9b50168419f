/*
 * Runs the player's own page of posted heroes on top of HeroPageBase. Events about posts, skills,
 * buildings and marches come in through listen(); depending on what changed, they rebuild the
 * slots, refresh the looks or only update the state line. slotsOfCity() supplies the current order
 * of heroes and tries to keep each where the player last saw him. Buttons act on curHeroItem as it
 * is when they are tapped.
 */
#include "game/screens/heroes/posts/HeroViewController.h"
#include "engine/tree/Action.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/constants/colors.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/core/text/NumberText.h"
#include "game/model/city/CityMgr.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/heroes/postNames.h"
#include "game/model/map/WorldMapMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/forge/wear/HeroEquipSlots.h"
#include "game/screens/heroes/heroActions.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/screens/heroes/posts/HeroGoFightLayer.h"
#include "game/screens/heroes/posts/HeroSelectLayer.h"
#include "game/screens/heroes/posts/heroMarch.h"
#include "game/ui/UINavigationController.h"
#include "game/ui/pages.h"
#include <algorithm>

namespace
{
// Numbers the bottom buttons from 1 and must follow the order in which loadView() passes them to
// setButtons().
enum BottomButton { btn_property = 1, btn_change, btn_skillpoint };

struct StateLook {
    const char *text;
    Color color;
};

StateLook hero_state(HeroState state)
{
    switch (state) {
    case HeroState::InMarch:
        return {"hero_state_inmarch", COLOR_PROGRESS_BLUE};
    case HeroState::BeCaptured:
        return {"hero_state_becaptured", COLOR_YELLOW};
    case HeroState::Dead:
        return {"hero_state_dead", COLOR_RED};
    case HeroState::Pray:
        return {"pray_hero_state", COLOR_PROGRESS_BLUE};
    case HeroState::Idle:
        break;
    }
    // Idle leaves the switch and ends here, as would a value outside the enumeration.
    return {"hero_state_idle", COLOR_PROGRESS_GREEN};
}
}

void HeroViewController::loadView()
{
    // The order matters: build() creates the strip and the equipment that setSlots() uses, and
    // guide() needs the hero that setSlots() has selected.
    build(true);
    // The 0 is only a first text; loadHeroInfo() puts in the real number of points as soon as a
    // hero is shown.
    bottom->setButtons({{i18n("hero_property"), [this] { pushPage(HeroInfoPage, HeroNo(curHeroItem)); }},
                        {i18n("alliance_change"), [this] { changeHero(); }},
                        {i18n("hero_skillpoint", {{"count", 0}}), [this] { openSkills(); }}});
    btn_boost->onTap([this] { openExperiencePage(curHeroItem); });
    btn_state->onTap([this] { openStateWindow(); });
    // After 3 seconds the button hops by 30 and then by 20. Each move is undone by the next, so it
    // does not drift however long this repeats.
    btn_state->run(forever(sequence(wait(3), moveBy(0.2, {0, 30}), moveBy(0.2, {0, -30}),
                                    moveBy(0.2, {0, 20}), moveBy(0.2, {0, -20}))));
    listen();
    heroMgr().sendUpdateExpPool();
    setSlots(slotsOfCity());
    guide();
}

void HeroViewController::listen()
{
    gViewEvent().on(this, event_Select_Hero_Post, [this](const ObjectId &hero) { postChanged(hero); });
    gViewEvent().on(this, event_heroSkill_Update, [this] { heroesChanged(); });
    cityMgr().addModuleEventListener(this, [this](const BuildingChange &change) {
        if (change.ObjectID == Build_Cate::Build_HeroExpAltar) // a higher one opens slots
            heroesChanged();
    });
    gViewEvent().on(this, event_worldmap_data, [this] { marchesChanged(); });
    gViewEvent().on(this, event_UpdateHeroPower, [this](const ObjectId &hero) {
        if (hero == curHeroItem)
            loadHeroInfo();
    });
}

void HeroViewController::guide()
{
    NewGuideMgr &tutorial = newGuideMgr();
    tutorial.SetGuideWidget(GuidePlace::BoostButton, *btn_boost, [this] { openExperiencePage(curHeroItem); });
    tutorial.stepDone(GuidePlace::Portrait);
    // The lesson about skills starts only if no other is running and there is a hero whose skills
    // can be opened.
    if (tutorial.isGuideing() || !curHeroItem.ObjectID)
        return;
    tutorial.SetGuideWidget(GuidePlace::SkillsButton, bottom->button(btn_skillpoint),
                            [this] { openSkills(); });
    tutorial.startGuide(op_HeroSkill);
}

const HeroRecord *HeroViewController::recordOf(ObjectId id) const
{
    return heroMgr().GetHeroItemByID(id);
}

// Called after each selection, and also when there is no hero. The change button then stays usable
// under another text, so that a first hero can be appointed, while the other two are disabled.
void HeroViewController::loadHeroInfo()
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(curHeroItem);
    bottom->button(btn_property).setEnabled(hero);
    bottom->button(btn_skillpoint).setEnabled(hero);
    bottom->button(btn_change).setText(i18n(hero ? "alliance_change" : "hero_go_fight"), "button_small");
    if (!hero)
        return equipment->clear();
    bottom->button(btn_skillpoint)
        .setText(i18n("hero_skillpoint", {{"count", hero->skillPoint}}), "button_small");
    showHero(*hero, hero->GetPosition());
    showState(*hero);
    loading_exp->show(*hero);
    lab_attack->setText(convertSousandToK(double(hero->getHeroAttackValue())));
    equipment->setHero(hero->id);
}

void HeroViewController::showState(const HeroItem &hero)
{
    const StateLook look = hero_state(hero.state);
    // An idle hero shows his post and no march button. Any other shows the title of his march if
    // one is found, else the text for his state; the colour comes from the state in both cases.
    const auto march = hero.state == HeroState::Idle ? std::nullopt : marchOf(hero.id);
    lab_state->setText(hero.state == HeroState::Idle ? City_Position_Name(hero.GetPosition())
                       : march                       ? march->titleName
                                                     : i18n(look.text));
    lab_state->setColor(look.color);
    btn_state->setVisible(march.has_value());
    if (march) {
        img_state->setPicture(march->icon);
        img_state->setFlipped(march->data.isReturning());
    }
}

// Who still holds a slot's post stays there, and the others take what is free.
HeroViewController::Slots HeroViewController::slotsOfCity() const
{
    // An empty slot keeps its entry with an empty id, so that indices go on matching postList.
    Slots slots;
    for (const HeroItem *hero : heroMgr().GetSelfHeroBattleList())
        slots.push_back(hero ? hero->id : ObjectId());
    // Suppose slots 3 and 4 share a post and showed A and B, but the new list has B and A: at slot
    // 3, A is found in slot 4 and the two are swapped back. A hero whose new slot belongs to a
    // different post is not moved back. On the first call heroList is empty and the order stays as
    // it came.
    for (std::size_t slot = 0; slot < std::min(slots.size(), heroList.size()); ++slot) {
        const auto now = std::ranges::find(slots, heroList[slot]);
        if (heroList[slot].ObjectID && now != slots.end() && postList[now - slots.begin()] == postList[slot])
            std::swap(slots[slot], *now);
    }
    return slots;
}

void HeroViewController::postChanged(ObjectId id)
{
    const Slots slots = slotsOfCity();
    // If the hero is not among the slots, this is one past the end, and the strip selects the last
    // hero there is.
    setSlots(slots, int(std::ranges::find(slots, id) - slots.begin()) + 1);
}

// Has three outcomes. The same heroes in the same slots only get new looks; as many heroes or more
// rebuild the page; fewer bring up a message, after which the page closes.
void HeroViewController::heroesChanged()
{
    const auto taken = [](const Slots &slots) {
        return std::ranges::count_if(slots, [](ObjectId held) { return held.ObjectID != 0; });
    };
    const Slots slots = slotsOfCity();
    if (slots == heroList)
        return refreshHeroes();
    // The flag is set only when heroes have been lost, because || stops at the first true. If 5
    // become 4, the message appears and heroList keeps the old five; a further event then finds
    // the flag set and rebuilds the page. slotOf() still searches the old list, so the selection
    // stays at the same slot or near it.
    if (taken(slots) >= taken(heroList) || std::exchange(isTipSuccess, true))
        return setSlots(slots, slotOf(curHeroItem));
    // The message may outlast the page, so it holds only a Weak, and leaving does nothing once the
    // page is gone.
    const auto leave = [page = Weak<UIViewController>(this)] {
        if (const auto held = page.lock())
            closePage(*held);
    };
    screens().showMessage({.title = i18n("btn_tittle_notity"),
                           .content = i18n("hero_tip_heroChangeTip"),
                           .callback = leave,
                           .isCloseCallback = leave});
}

void HeroViewController::marchesChanged()
{
    if (const HeroItem *hero = heroMgr().GetHeroItemByID(curHeroItem))
        showState(*hero);
    // The window is held weakly: it can close by itself, and then there is nothing to update.
    if (const auto window = showHerostate.lock(); window && window->isRunning())
        window->follow();
}

void HeroViewController::openStateWindow()
{
    // The march may have ended by the time of the tap, and then no window opens.
    if (const auto march = marchOf(curHeroItem)) {
        const auto window = make<ShowheroState>(curHeroItem, march->data);
        showHerostate = Weak<ShowheroState>(window.get());
        window->open();
    }
}

// Without a hero at any post, it is about the first one.
void HeroViewController::changeHero() const
{
    const HeroItem *hero = heroMgr().GetHeroItemByID(curHeroItem);
    const City_Position post = hero ? hero->GetPosition() : postList[0];
    // A hero shown as Civilian holds none of the posts to fill, so the choice is for a Commander.
    // HeroGoFightLayer then finds that his post differs and does not name him as replaced.
    openOver<HeroGoFightLayer>(post == City_Position::Civilian ? City_Position::Commander : post,
                               curHeroItem);
}

void HeroViewController::openSkills() const
{
    pushPage(HeroSkillPage, HeroNo(curHeroItem));
}
