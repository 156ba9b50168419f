#pragma once
#include "game/rules/heroes/HeroRecord.h"
#include <optional>
#include <vector>

// One of the player's own heroes. Its post is the city's to tell, and what it wears lies with the forge.
class HeroItem : public HeroRecord
{
public:
    using HeroRecord::HeroRecord;

    City_Position GetPosition() const;
    // Nothing keeps it from being given a post or given up.
    bool isAtLeisure() const { return state == HeroState::Idle && GetPosition() == City_Position::Civilian; }

    // Its share of a bonus at the post that it holds.
    double GetAllPercentage(int bonus) const;
    // What its equipment and the gems in it add to a property.
    double GetEquipPercentage(int property) const;

    // Worked out afresh, with its own stars or with others.
    double getHeroPower(std::optional<int> withStar = {}) const;
    // As it was when the hero or its equipment last changed.
    std::int64_t getHeroAttackValue() const { return heroAttackValue; }

    // For each of its slots: the player has a better piece that the hero could wear there.
    std::vector<bool> isBattleEquipSlot;

    // Came with the game's design; nothing depends on it today.
    // What its skills and its talents add to that share.
    double GetSkillPercentage(int bonus) const { return skillShare(bonus, GetPosition()); }
    double GetTalentPercentage(int bonus) const { return talentShare(bonus, GetPosition()); }

private:
    friend class HeroMgr;
    void updateHeroAttackValue();
    void updateSlotEquipIsBattle();
    bool hasBetterPiece(int slot) const;

    std::int64_t heroAttackValue = 0;
};

// A hero of another player, as that player's city shows it.
struct OtherHero : HeroRecord {
    using HeroRecord::HeroRecord;

    City_Position post = City_Position::Civilian;
    std::vector<std::int64_t> gems; // in all that it wears

    // What its equipment and the gems in it add to a property.
    double GetOtherHeroVal(int property) const;
};
