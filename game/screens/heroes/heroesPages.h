/*
 * Typed keys by which pages open each other without including the other's class. The type in
 * brackets is the argument that the page needs. A key only works once heroesScreens() has tied it
 * to a class.
 */
#pragma once
#include "game/core/ViewEvent.h"
#include "game/core/constants/heroes.h"
#include "game/ui/pages.h"

inline constexpr Page<> HeroesPage{"HeroViewController"};
// That page, which is open, shows the first post that nobody holds.
inline constexpr ViewEvent<> event_show_free_post;
inline constexpr Page<PlayerNo> OtherHeroesPage{"OtherHeroController"};
inline constexpr Page<City_Position> HeroGoFightPage{"HeroGoFightLayer"};
inline constexpr Page<> HeroListPage{"HeroListController"};
inline constexpr Page<HeroNo> HeroInfoPage{"HeroInfoController"};
inline constexpr Page<HeroNo> HeroTalentPage{"HeroTalentView"};
inline constexpr Page<HeroNo> HeroSkillPage{"HeroSkillController"};
inline constexpr Page<HeroNo> DeadHeroInfoPage{"DeadHeroInfoController"};
