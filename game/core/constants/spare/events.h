#pragma once
#include "game/core/ViewEvent.h"

// Nobody sends these yet.
inline constexpr ViewEvent<> enent_second_back, event_Close_HeroSelect_Back, event_firstgetHeroPosition,
    event_growth_open_view_back, event_kill_scheduler, event_limit_challenge_close_button,
    event_SELECT_HERO_BACK, event_select_hero, event_todo_status_change;
