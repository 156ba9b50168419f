#pragma once
#include <optional>
#include <vector>

#include "game/core/InfoSection.h"
#include "game/core/ObjectId.h"
#include "game/core/constants/heroes.h"

struct EquipCardItem;
struct HeroRecord;
class HeroItem;

// What a hero may wear, learn and become, and what it brings to its post.
struct HeroLogic {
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

    // For a skill's next level; for a skill that isn't open yet, what opens it. At the top level nothing is
    // missing.
    struct SkillCheck {
        struct Need {
            int have = 0, need = 0;
            std::int64_t skill = 0;

            bool isMet() const { return have >= need; }
        };
        bool ok = true;
        std::optional<Need> SkillPoint, HeroLv;
        std::optional<Need> SkillLv; // only when it is missing
    };
    static SkillCheck IsCanUpgradeHeroSkill(const HeroRecord &, std::int64_t skill);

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
