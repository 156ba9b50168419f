/*
 * Keeps the player's heroes in step with the entries of the store and ranks them for those who
 * show them. AddData and UpdateData change herolist, work out the hero's power again and only then
 * tell the listeners, so that these read finished values. Removals from both, and from keepOnly,
 * end in remove. The recommended equipment follows the highest level, so UpdateData and remove
 * look at GetMaxHeroLV before they change anything.
 */
#include "game/model/heroes/HeroMgr.h"
#include "engine/base/find.h"
#include "engine/time/Scheduler.h"
#include "game/core/gViewEvent.h"
#include "game/core/screens.h"
#include "game/core/text/I18n.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/player/LvUpMgr.h"
#include "game/rules/forge/EquipGemLT.h"
#include "proto/StoreHouse.pb.h"
#include <set>
#include <tuple>

void HeroMgr::Refresh()
{
    herolist.clear();
    otherHeroList.clear();
    newGetHeroList.clear();
    beCatchheroList.clear();
    recommEquipList.clear();
    expPool.reset();
    isEquip = false;
    // A notice still waiting would otherwise name a hero that is no longer in the list.
    ransomNotice.end();
}

void HeroMgr::AddData(const tutorial::StoreItemPB &entry)
{
    const ObjectId id(entry.objectid());
    if (entry.count() < 0)
        return remove({id});
    if (const HeroItem *known = find(id)) {
        // An entry for a known hero that brings equal data changes nothing, and nobody is told.
        if (HeroRecord(id, entry.herodata()) != *known)
            UpdateData(entry);
        return;
    }
    HeroItem &hero = herolist.emplace(id, HeroItem(id, entry.herodata())).first->second;
    newGetHeroList.push_back(id);
    tellOfRansomSoon(hero);
    hero.updateHeroAttackValue();
    tell({OperateType::ADD, id});
}

void HeroMgr::UpdateData(const tutorial::StoreItemPB &entry)
{
    const ObjectId id(entry.objectid());
    HeroItem *hero = find(id);
    if (!hero)
        return;
    if (entry.count() < 0)
        return remove({id});
    // The old state is copied because the assignment below overwrites it, while the capture check
    // and the level-up layer need both sides.
    const HeroItem before = *hero;
    const int bestBefore = GetMaxHeroLV();
    static_cast<HeroRecord &>(*hero) = HeroRecord(id, entry.herodata());

    // With a best level of 20, a hero going from 18 to 21 renews the list; one going from 18 to 19
    // does not.
    if (hero->lv > bestBefore)
        updateRecommEquipList();
    if (before.state == HeroState::Idle && hero->state == HeroState::BeCaptured) {
        // The post comes from what setBeCatchHeroInfo noted, so that has to run before this entry
        // arrives; without a note, Vindicator is reported.
        const auto *lost = findIn(beCatchheroList, id);
        captured.tell({id, lost ? *lost : City_Position::Vindicator});
    }
    tellOfRansomSoon(*hero);
    if (hero->GetPosition() != City_Position::Civilian)
        hero->updateSlotEquipIsBattle();
    hero->updateHeroAttackValue();
    lvUpMgr().addLvUpLayer(LvUp{.type = LvUpType::Hero,
                                .id = id,
                                .lv = {before.lv, hero->lv},
                                .power = {before.heroAttackValue, hero->heroAttackValue},
                                .position = hero->GetPosition()});
    tell({OperateType::CHANGE, id});
}

void HeroMgr::tell(const HeroChange &change) const
{
    dispatchModuleEvent(change);
    gViewEvent().dispatch(event_heroSkill_Update);
}

void HeroMgr::keepOnly(const std::set<ObjectId> &heroes)
{
    // The ids are collected first, because remove erases from the very map that this loop walks
    // through.
    std::vector<ObjectId> gone;
    for (const auto &[id, hero] : herolist)
        if (!heroes.contains(id))
            gone.push_back(id);
    remove(gone);
}

void HeroMgr::remove(const std::vector<ObjectId> &heroes)
{
    const int bestBefore = GetMaxHeroLV();
    for (const ObjectId id : heroes)
        if (herolist.erase(id))
            tell({OperateType::REMOVE, id});
    if (GetMaxHeroLV() != bestBefore)
        updateRecommEquipList();
}

// Of several demands that come close together, the last one is told.
void HeroMgr::tellOfRansomSoon(const HeroItem &hero)
{
    constexpr double Delay = 10;
    // The name is copied into the callback, as the hero may be gone before the delay is over.
    if (hero.awaitsRansom())
        ransomNotice = scheduler().after(Delay, [name = hero.GetName()] {
            screens().showToast(i18n("text_email_extortion_title"),
                                i18n("extortion_strDesc", {{"name", name}}));
        });
}

void HeroMgr::setBeCatchHeroInfo(City_Position post, const std::vector<ObjectId> &before,
                                 const std::vector<ObjectId> &now)
{
    // With A and B before and B now, A is noted; a later loss overwrites its earlier post.
    for (const ObjectId hero : before)
        if (std::ranges::count(now, hero) == 0)
            beCatchheroList[hero] = post;
}

const HeroItem *HeroMgr::GetHeroItemByID(ObjectId id) const
{
    return findIn(herolist, id);
}

int HeroMgr::GetLevel(ObjectId id) const
{
    const HeroItem *hero = GetHeroItemByID(id);
    return hero ? hero->lv : 0;
}

HeroMgr::Heroes HeroMgr::GetSelfHeroItemList() const
{
    using Rank = std::tuple<City_Position, HeroState, int, int, int, std::int64_t, ObjectId>;
    // Keys compare from left to right, the greatest first. The id at the end keeps otherwise equal
    // heroes apart; without it one would replace the other in the map.
    std::map<Rank, const HeroItem *, std::greater<>> ranked;
    for (const auto &[id, hero] : herolist)
        ranked[{hero.GetPosition(), hero.state, hero.quality(), hero.star, hero.lv, hero.exp, id}] = &hero;
    Heroes heroes;
    for (const auto &[rank, hero] : ranked)
        heroes.push_back(hero);
    return heroes;
}

HeroMgr::Heroes HeroMgr::GetHeroListByState(HeroState state) const
{
    Heroes heroes = GetSelfHeroItemList();
    std::erase_if(heroes, [&](const HeroItem *hero) { return hero->state != state; });
    return heroes;
}

HeroMgr::Heroes HeroMgr::GetSelfHeroBattleList() const
{
    Heroes waiting = GetSelfHeroItemList();
    // Starts with a null for each open slot, but no more than postList has, since one index reads
    // both.
    Heroes slots(std::min(std::size_t(HeroLogic::openSlots()), std::size(postList)));
    Heroes commanders;
    for (std::size_t slot = 0; slot < slots.size(); ++slot) {
        const auto holder = std::ranges::find(waiting, postList[slot], &HeroItem::GetPosition);
        if (holder == waiting.end())
            continue;
        slots[slot] = *holder;
        if (postList[slot] == City_Position::Commander)
            commanders.push_back(*holder);
        // Taken out so that the next slot of the same post finds another hero; holder is invalid
        // from here on.
        waiting.erase(holder);
    }
    std::ranges::stable_sort(commanders, std::greater(),
                             [](const HeroItem *hero) { return std::pair(hero->lv, hero->exp); });
    // As many slots hold a commander as were collected, so next can't be read past the end.
    // Commanders of levels 10 and 15, found in that order, end up as 15 and 10.
    auto next = commanders.begin();
    for (std::size_t slot = 0; slot < slots.size(); ++slot)
        if (slots[slot] && postList[slot] == City_Position::Commander)
            slots[slot] = *next++;
    return slots;
}

int HeroMgr::GetMaxHeroLV() const
{
    int best = 0;
    for (const auto &[id, hero] : herolist)
        best = std::max(best, hero.lv);
    return best;
}

std::int64_t HeroMgr::getHeroPower() const
{
    std::int64_t power = 0;
    for (const HeroItem *hero : GetSelfHeroBattleList())
        power += hero ? hero->getHeroAttackValue() : 0;
    return power;
}

double HeroMgr::GetPercentage(int bonus, const std::vector<ObjectId> &heroes) const
{
    double sum = 0;
    for (const ObjectId id : heroes)
        if (const HeroItem *hero = GetHeroItemByID(id))
            sum += hero->GetAllPercentage(bonus);
    return sum;
}

// The store may bring the equipment after the heroes who wear it, so their power is looked at again, too.
void HeroMgr::setHeroEquipWithPosition()
{
    for (auto &[id, hero] : herolist)
        if (hero.GetPosition() != City_Position::Civilian) {
            hero.updateSlotEquipIsBattle();
            hero.updateHeroAttackValue();
        }
}

void HeroMgr::updateHeroPower(ObjectId id)
{
    if (HeroItem *hero = find(id))
        hero->updateHeroAttackValue();
}

void HeroMgr::updateRecommEquipList()
{
    recommEquipList = EquipGemLT::GetRecommEquip(GetMaxHeroLV());
}

bool HeroMgr::findHeroInfo(std::int64_t kind) const
{
    // Needs ids that are ordered by ObjectID first: then the first id not below the bare kind is
    // one of that kind, if the player has any.
    const auto first = herolist.lower_bound(kind);
    return first != herolist.end() && first->first.ObjectID == kind;
}
