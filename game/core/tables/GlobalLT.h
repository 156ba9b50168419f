#pragma once
#include <cstdint>
#include <optional>
#include <vector>

// Loose numbers of the game's balance that several features share.
struct GlobalLT {
    // A city's output under its culture, which is given as a share of the most it can have.
    static double GetOutputPunish(double culture, double output);
    struct Recovery {
        int seconds = 0, points = 0;
    };
    static Recovery GetResumeTimeAndNum();
    // Gold that refills so many missing points of culture.
    static std::int64_t GetResumeNeedGold(std::int64_t missing);

    // Heroes and their shards: star 1 to 5, quality 1 (green) to 3 (purple).
    static double GetHeroGrow(int star);
    static int GetHeroResolveNum(int star); // shards of a dismantled hero
    static int GetNeedChip(int star);       // shards for the next star; 0 at the highest
    struct Shards {
        int quality = 1;
        std::int64_t Count = 0;
    };
    static std::int64_t GetDebrisToExp(const std::vector<Shards> &);
    static std::int64_t GetDebrisToCoin(const std::vector<Shards> &);
    struct Hero {
        int star = 1, quality = 1;
    };
    static std::int64_t GetHeroToExp(const std::vector<Hero> &);
    static std::int64_t GetHeroToCoin(const std::vector<Hero> &);
    // Gold for drawing heroes; kind 2 is the gold draw, 3 the VIP draw, others aren't paid in gold.
    static std::optional<std::int64_t> GetBuyheroOnceGold(int kind);
    static std::optional<std::int64_t> GetBuyheroTensGold(int kind);

    // The castle's level that unlocks a kind of building; nothing for those without such a level.
    static std::optional<int> GetBuildUnlockCond(std::int64_t building);

    // Chests: quality 1 to 4, grade 1 to 12, places 1 to 10.
    static int GetChestsWaitTime(int quality);
    static double GetWaitConsumeGold(int quality); // a minute
    static double GetGrade(int grade);             // factor of that price
    static std::optional<std::int64_t> GetChestOpenGold(int place);
    struct ExtraPlace {
        int live = 0;   // hours
        int reduce = 0; // speed-up shown with it
    };
    static ExtraPlace GetChestLifeAndReduce();
};
