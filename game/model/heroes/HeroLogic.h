#pragma once
#include "game/core/InfoSection.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/heroes.h"
#include "game/rules/heroes/SkillRules.h"
#include <optional>
#include <vector>

struct EquipCardItem;
struct HeroRecord;
class HeroItem;

// What a hero may wear and become, and what it brings to its post.
struct HeroLogic : SkillRules {
    // The player's equipment, good until its next change. Slots count from 1; without one, of all slots.
    using Pieces = std::vector<const EquipCardItem *>;
    static Pieces GetEquipList(std::optional<int> slot = {});
    static bool isMadeFor(const EquipCardItem &, City_Position);
    // What is made for a post, in the order of sortEquipList.
    static Pieces GetEquipListWithPosition(std::optional<int> slot, City_Position);
    // What is worn comes first, then the best.
    static void sortEquipList(Pieces &);
    struct FreePiece {
        bool exists = false;   // nobody wears it, and it is made for the slot and the post
        bool wearable = false; // by a hero of that level
    };
    static FreePiece isCanGetEquipList(int heroLv, int slot, City_Position);

    // Its properties as numbers and the bonuses of its skills as texts. Of the player's own heroes (player 0)
    // also those that don't count at the post.
    struct Addition {
        int key = 0;
        InfoValue value;
    };
    struct Additions {
        std::vector<Addition> valid, invalid;
    };
    static Additions GetHeroAdditionList(ObjectId hero, std::int64_t playerID = 0);

    // Who may take a post, perhaps in another's place, the fittest first. No post is held by two of a kind.
    static std::vector<const HeroItem *> candidatesFor(City_Position, ObjectId replaced = {});
    // How many slots of postList are open in the city.
    static int openSlots();

    // The highest level that the castle allows.
    static int levelCap();
    // The level that so much more experience would bring.
    static int levelWith(const HeroRecord &, std::int64_t experience);
    // The share of its experience that the altar keeps for a dead hero; 0 without an altar.
    static double inheritedShare();
};
