/*
 * Builds a row of places that can be free, taken or locked, and reports each selection to its
 * host. refreshHeroList() adds places where needed, fills them all and selects a hero; taps and
 * scrollToEvent() end in the same select(), differing only in isClick. Only the player's own strip
 * reacts to taps on free places, listens for post events and serves the tutorial.
 */
#include "game/screens/heroes/posts/HeroSelectLayer.h"
#include "engine/layout/Layouts.h"
#include "engine/tree/Action.h"
#include "engine/tree/Sprite.h"
#include "game/core/constants/Build_Cate.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/DescriptionLT.h"
#include "game/core/text/I18n.h"
#include "game/model/city/CityItem.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/model/tutorial/NewGuideMgr.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/UnlockTip.h"
#include "game/ui/pages.h"
#include <algorithm>

namespace
{
constexpr double SlotWidth = 102, Gap = 3, SlotY = 8;
constexpr int LeastPlaces = 5;

void openMoreHeroListEvent()
{
    pushPage(HeroListPage);
}
}

HeroSelectLayer::HeroSelectLayer(bool isOwn) : isOwn(isOwn)
{
    UseCSBFile("hero_select.csb", {"scroll_heroes", "panel_more"});
    scroll_heroes->setMirrored(false); // it grows to the right in every language
    // These first places must exist before the tutorial is given the third one below.
    addPlaces(LeastPlaces);
    scroll_heroes->jumpToLeft();
    btn_more->onTap(openMoreHeroListEvent);
    btn_more->setEnabled(isOwn);
    if (!isOwn)
        return;

    gViewEvent().on(this, event_update_hero_post,
                    [](const ObjectId &hero) { gViewEvent().dispatch(event_Select_Hero_Post, hero); });
    gViewEvent().on(this, event_show_free_post, [this] { pointAtFreePost(); });
    constexpr int FirstCommander = 3;
    newGuideMgr().SetGuideWidget(GuidePlace::MoreHeroes, *btn_more, openMoreHeroListEvent);
    newGuideMgr().SetGuideWidget(GuidePlace::CommandersPlace, *places[FirstCommander - 1].empty,
                                 [this] { goFightHeroEvent(FirstCommander); });
}

// Only adds what is lacking and never removes a place: from 5 places a count of 7 makes slots 6
// and 7, a count of 4 nothing. Slot 6 starts at 5 * 105 = 525. The handlers capture the slot
// number, not the Place, since places may move its elements when it grows.
void HeroSelectLayer::addPlaces(int count)
{
    for (int slot = int(places.size()) + 1; slot <= count; ++slot) {
        const Ref<Node> cell = layouts().make("hero_empty_cell.csb");
        cell->setPosition((slot - 1) * (SlotWidth + Gap), SlotY);
        scroll_heroes->content().addChild(cell);
        Panel *empty = &cell->part<Panel>("btn_slot");
        empty->setName("btn_slot_" + std::to_string(slot));
        if (isOwn)
            empty->onTap([this, slot] { goFightHeroEvent(slot); });
        places.push_back({empty, nullptr});
    }
    // The last place has no gap after it: five places are 5 * 105 - 3 = 522 wide.
    scroll_heroes->setContentSize({places.size() * (SlotWidth + Gap) - Gap, scroll_heroes->height()});
}

void HeroSelectLayer::refreshHeroList(const Slots &heroes, int wanted)
{
    unlocked = int(heroes.size());
    // isOwn counts as 1 here, so the player sees one locked place beyond the open ones, up to the
    // length of postList; another's strip gets none on this account.
    addPlaces(std::min(unlocked + isOwn, int(std::size(postList)))); // the next one that the altar opens
    // The last hero up to the wanted slot wins, else the first of all. With heroes in slots 2, 4
    // and 6, wanted 5 gives 4 and wanted 1 gives 2. Without heroes nothing is selected and the
    // host hears nothing.
    int chosen = 0;
    for (int slot = 1; slot <= std::ssize(places); ++slot) {
        const auto hero = slot <= unlocked ? heroes[slot - 1] : std::nullopt;
        fill(slot, hero);
        if (hero && (slot <= wanted || chosen == 0))
            chosen = slot;
    }
    if (chosen)
        select(chosen, true);
}

// Can be called again for the same slot: the hero's cell is made once, then only gets new data,
// and is removed when the slot has no hero any more.
void HeroSelectLayer::fill(int slot, const std::optional<HeroFace> &face)
{
    auto &[empty, hero] = places[slot - 1];
    Node &cell = *empty->parent();
    const bool locked = slot > unlocked;
    cell.part("img_lock").setVisible(locked);
    cell.part("img_add").setVisible(!locked && isOwn);
    if (!locked)
        showPostBadge(cell.part("panel_post"), postList[slot - 1]);
    empty->setVisible(!face);
    if (!face) {
        if (hero)
            std::exchange(hero, nullptr)->removeFromParent();
        return;
    }
    if (!hero) {
        hero = make<HeroIconCell>();
        hero->setName("hero_" + std::to_string(slot));
        // The hero's cell is a sibling of the empty cell, not its child, so it takes over that
        // cell's position and is drawn above it.
        hero->setPosition(empty->parent()->position());
        hero->setPost(postList[slot - 1]);
        hero->onTap([this, slot] {
            if (slot != current)
                select(slot, true);
        });
        scroll_heroes->content().addChild(hero, 1);
    }
    hero->setData(*face);
}

void HeroSelectLayer::scrollToEvent(int slot)
{
    // Nothing needs to turn after this: the host asked for the slot itself, so it is told isClick
    // false.
    autoScroll_(slot);
    select(slot, false);
}

void HeroSelectLayer::select(int slot, bool isClick)
{
    current = slot;
    for (int each = 1; each <= std::ssize(places); ++each)
        if (const auto &hero = places[each - 1].hero)
            hero->setSelected(each == slot);
    if (selected)
        selected(slot, isClick);
}

// Slots 1 to 5 scroll to the left end and those from 7 on to the right. Slot 6 goes to the right
// if it is the last of six places, otherwise to the middle.
void HeroSelectLayer::autoScroll_(int slot)
{
    constexpr int Middle = 6;
    constexpr double Seconds = 0.5;
    if (slot < Middle)
        scroll_heroes->jumpToLeft(Seconds);
    else if (slot > Middle || std::ssize(places) == Middle)
        scroll_heroes->jumpToRight(Seconds);
    else
        scroll_heroes->setOffset((scroll_heroes->leastOffset() + scroll_heroes->mostOffset()) * 0.5, Seconds);
}

void HeroSelectLayer::goFightHeroEvent(int slot) const
{
    if (slot <= unlocked)
        return pushPage(HeroGoFightPage, postList[slot - 1]);
    // The level is looked up by the number of open slots, whichever locked place was tapped; if
    // there is none, 0 is shown.
    popUnlockTip(i18n("build_unlock_cond", {{"name", DescriptionLT::GetName(Build_Cate::Build_HeroExpAltar)},
                                            {"lv", CityItem::GetArmyUnlockLv(unlocked - 1).value_or(0)}}),
                 {slot, 0});
}

// Until a hero takes it. A lesson that begins here points elsewhere, and comes first.
void HeroSelectLayer::pointAtFreePost()
{
    // If all places are taken, free is the end and slot is one past the last place. That is more
    // than unlocked, so the return below also keeps free from being dereferenced.
    const auto free = std::ranges::find(places, nullptr, &Place::hero);
    const int slot = int(free - places.begin()) + 1;
    if (slot > unlocked)
        return;
    auto finger = make<Sprite>("guide_finger.png");
    finger->setName("post_finger");
    finger->setAnchor(0, 1);
    finger->setScale(0.5); // else the strip cuts it off
    finger->setPosition(free->empty->size().center());
    finger->run(forever(sequence(moveBy(0.4, {10, -10}), moveBy(0.4, {-10, 10}))));
    // The handler holds a plain pointer, because a Ref to the finger inside its own handler would
    // keep it alive for good.
    finger->everyFrame([finger = finger.get()](double) { finger->setVisible(!newGuideMgr().isGuideing()); });
    // As a child of the empty panel the finger disappears with it when fill() puts a hero there.
    free->empty->addChild(finger);
    autoScroll_(slot);
}
