/*
 * Works out what a hero gains from its post and its equipment, for the player's own heroes and for
 * those of others. An own hero holds only the ids of what it wears: the post is looked up in the
 * city and the pieces in the forge at each call. Two results are kept, the power and the marks for
 * better pieces, and they stay as they are until the update methods run again.
 */
#include "game/model/heroes/HeroItem.h"
#include "engine/base/find.h"
#include "game/core/gViewEvent.h"
#include "game/core/tables/ItemLibClassify.h"
#include "game/model/city/CityMgr.h"
#include "game/model/forge/EquipCardMgr.h"
#include "game/model/heroes/HeroLogic.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/forge/EquipGemLT.h"
#include <algorithm>
#include <cmath>
#include <functional>

// Goes through the city's posts and takes the first that lists the hero.
City_Position HeroItem::GetPosition() const
{
    for (const auto &[post, heroes] : cityMgr().city().positions)
        if (std::ranges::count(heroes, id) > 0)
            return post;
    return City_Position::Civilian;
}

double HeroItem::GetAllPercentage(int bonus) const
{
    return wholeShare(bonus, GetPosition(), std::bind_front(&HeroItem::GetEquipPercentage, this));
}

double HeroItem::GetEquipPercentage(int property) const
{
    double sum = 0;
    // Empty slots and pieces that the forge doesn't know add nothing.
    for (const Slot &slot : equipSlot)
        if (const EquipCardItem *piece = slot.isEmpty() ? nullptr : equipCardMgr().GetEquipInfo(slot.Object))
            sum += valueIn(piece->GetProperty(), property);
    return sum;
}

double HeroItem::getHeroPower(std::optional<int> withStar) const
{
    return power(withStar.value_or(star), std::bind_front(&HeroItem::GetEquipPercentage, this));
}

void HeroItem::updateHeroAttackValue()
{
    // Rounded up, so 1200.2 is kept as 1201; changes that vanish in the rounding send no event.
    const auto power = std::int64_t(std::ceil(getHeroPower()));
    if (std::exchange(heroAttackValue, power) != power)
        gViewEvent().dispatch(event_UpdateHeroPower, id);
}

void HeroItem::updateSlotEquipIsBattle()
{
    isBattleEquipSlot.clear();
    // Slots count from 1 while both lists count from 0, so the mark for slot 1 is at index 0.
    for (int slot = 1; slot <= std::ssize(equipSlot); ++slot)
        isBattleEquipSlot.push_back(!equipSlot[slot - 1].isEmpty() && hasBetterPiece(slot));
}

bool HeroItem::hasBetterPiece(int slot) const
{
    const ObjectId wornId = equipSlot[slot - 1].Object;
    const EquipCardItem *worn = equipCardMgr().GetEquipInfo(wornId);
    // An empty slot counts as level 0, so nearly anything suitable beats it.
    const int wornLv = worn ? worn->lv : 0;
    const auto isBetter = [&, post = GetPosition()](const EquipCardItem *piece) {
        if (piece->wearer || !HeroLogic::isMadeFor(*piece, post))
            return false;
        // At equal level the better colour wins.
        if (piece->lv == wornLv)
            return GetPropertyColor(piece->id.ObjectID) > GetPropertyColor(wornId.ObjectID);
        // With a level 10 piece on a level 20 hero, a 15 counts as better and a 25 doesn't, being
        // above the hero.
        return piece->lv > wornLv && piece->lv <= lv;
    };
    return std::ranges::any_of(HeroLogic::GetEquipList(slot), isBetter);
}

double OtherHero::GetOtherHeroVal(int property) const
{
    double sum = 0;
    // Takes the pieces' values from the tables by kind, and the gems from the list that HeroMgr
    // gathered for this hero.
    for (const Slot &slot : equipSlot)
        if (!slot.isEmpty())
            sum += valueIn(EquipGemLT::GetEquipProperty(slot.Object.ObjectID), property);
    for (const std::int64_t gem : gems)
        sum += valueIn(EquipGemLT::GetGemProperty(gem), property);
    return sum;
}
