/*
 * Measures opening the hero list and asking for bonuses when the player owns the full number of
 * heroes. Both benchmarks fill the hero manager first. The second also keeps the ids of the heroes
 * with a post and asks about them for each skill bonus of three posts.
 */
#include "game/app/gallery/sampleHeroes.h"
#include "game/model/heroes/HeroMgr.h"
#include "game/rules/heroes/HeroLT.h"
#include "game/rules/heroes/heroBonuses.h"
#include "game/screens/heroes/heroesPages.h"
#include "game/ui/pages.h"
#include "tools/benchmark/measure.h"
#include <vector>

namespace
{
// As many as a player may have, with all stars and skills; the first of them fill every post.
std::vector<ObjectId> ownAllHeroes()
{
    showSample();
    std::vector<std::int64_t> kinds;
    for (const int quality : {3, 2, 1})
        for (const HeroLT::Shard &shard : HeroLT::HeroManage(quality))
            for (const std::int64_t kind : HeroLT::GetHeroesOfDebris(shard.debris))
                kinds.push_back(kind);
    SampleHero hero{.lv = HeroMaxLv, .star = MaxStarNum, .skills = {}};
    for (const std::int64_t skill : HeroLT::GetHeroSkillList())
        hero.skills.emplace_back(skill, HeroLT::GetHeroSkillMaxLv(skill));

    std::vector<ObjectId> posted;
    // The manager's own count ends the loop, so it has to grow as heroes are given.
    for (std::size_t which = 0; heroMgr().count() < hero_max; ++which) {
        // The kinds start again when their list is used up, so it must not be empty, and the
        // second number keeps heroes of one kind apart. With 30 kinds, which = 30 takes the first
        // kind again, with number 1030.
        hero.id = {kinds[which % kinds.size()], std::int64_t(1000 + which)};
        hero.post = which < std::size(postList) ? postList[which] : City_Position::Civilian;
        hero.give();
        // Civilians only fill up the number and stay out of the result.
        if (hero.post != City_Position::Civilian)
            posted.push_back(hero.id);
    }
    return posted;
}
}

static void OpenTheListOf80Heroes(benchmark::State &state)
{
    ownAllHeroes();
    measureOpening(state, [] { pushPage(HeroListPage); });
}
BENCHMARK(OpenTheListOf80Heroes)->Unit(benchmark::kMillisecond);

static void AskAllPostedHeroesForAllBonuses(benchmark::State &state)
{
    const std::vector<ObjectId> posted = ownAllHeroes();
    for (auto _ : state)
        for (const auto post : {City_Position::Commander, City_Position::Aediles, City_Position::Vindicator})
            for (const BonusRow &bonus : bonusesAt(post).skills)
                benchmark::DoNotOptimize(heroMgr().GetPercentage(bonus.value, posted));
    against(state, "a tenth of a millisecond", 0.1, 1);
}
BENCHMARK(AskAllPostedHeroesForAllBonuses)->Unit(benchmark::kMicrosecond);
