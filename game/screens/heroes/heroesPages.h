#pragma once
#include "game/core/constants/heroes.h"
#include "game/ui/pages.h"

inline constexpr Page<> HeroesPage{"HeroViewController"};
inline constexpr Page<PlayerNo> OtherHeroesPage{"OtherHeroController"};
inline constexpr Page<City_Position> HeroGoFightPage{"HeroGoFightLayer"};
inline constexpr Page<> HeroListPage{"HeroListController"};
inline constexpr Page<HeroNo> HeroInfoPage{"HeroInfoController"};
inline constexpr Page<HeroNo> HeroTalentPage{"HeroTalentView"};
inline constexpr Page<HeroNo> HeroSkillPage{"HeroSkillController"};
inline constexpr Page<HeroNo> DeadHeroInfoPage{"DeadHeroInfoController"};
