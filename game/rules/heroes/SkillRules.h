#pragma once
#include <cstdint>
#include <optional>

struct HeroRecord;

// What a hero can learn.
struct SkillRules {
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
};
